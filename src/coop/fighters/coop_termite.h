#pragma once

#include <string_view>

#include "platform/stage/component.h"
#include "units/path.h"

class Body;

/// One of those who live in the halls of king and queen. It goes one way and comes back another, and takes no notice of
/// any fight. Each game has its own.
class CoopTermite : public Component {
public:
    CoopTermite(std::string_view there, std::string_view back) : ways{there, back} {}
    void Created() override;
    void Started() override;
    void Frame() override;

private:
    void DrawSpeed();

    const std::string_view ways[2];
    Ref<Body> body;
    Path path;
    bool returning = false;
};

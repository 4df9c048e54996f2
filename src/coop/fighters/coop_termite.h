#pragma once

#include <string_view>

#include "platform/stage/component.h"
#include "units/path.h"

class Body;

/// A termite that lives in the hall of the king or the queen. It goes one way and comes back another, and ignores the
/// fight. It walks differently in each game.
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

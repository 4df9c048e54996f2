#pragma once

#include <functional>
#include <string>

#include "platform/stage/single.h"

/// Asks before somebody has to go, or the clan gets another queen. What cannot be undone takes a typed "yes".
class ClanQuestion : public Single<ClanQuestion> {
public:
    enum About { Kick, Disband, Leave, Transfer };

    /// `confirm` answers whether it was done; otherwise the question stays.
    void Ask(About about, const std::string& nick, std::function<Answer<bool>()> confirm);
    void Close();

private:
    /// Whether "yes" stands in the field; anything else is taken away.
    bool SaysYes();
};

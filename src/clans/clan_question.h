#pragma once

#include <functional>
#include <string>

#include "platform/stage/single.h"

/// Asks for confirmation before a member is kicked or leaves, the clan is ended, or another member becomes queen. For
/// the last two, the player has to type "yes".
class ClanQuestion : public Single<ClanQuestion> {
public:
    enum About { Kick, Disband, Leave, Transfer };

    /// `confirm` returns whether it was done; if not, the question stays open. For `warning`, see Question.
    void Ask(About about, const std::string& nick, std::function<Answer<bool>()> confirm,
             std::function<std::string()> warning = {});
    void Close();

private:
    /// Whether "yes" was typed; anything else is cleared.
    bool SaysYes();
};

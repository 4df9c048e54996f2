#pragma once

#include <string>

#include "clans/clan_part.h"
#include "coop/framework/chat_log.h"
#include "platform/services/database.h"
#include "texts/text.h"

class TextField;

/// The chat page of the social window: what the clan talks about. Who has none reads there which clans look for
/// members.
class ClanTalk : public ClanPart {
public:
    void Created() override;
    /// Yesterday's and today's lines, then those that come.
    void Entered() override;
    void Alone() override;
    void Frame() override;

    void SendChat();
    /// The queen calls for members, once a visit.
    Handler ClickShout();

private:
    Handler LoadChat();
    void AddDay(Text name, const DataMap& lines, size_t most, bool tellsWhen);
    void CheckChat();
    void GetChat(const Data& value);
    void CheckRecr();
    /// Empty when the clan would not take the player.
    static std::string DecodeRecruit(std::string_view shout);

    void Forget();

    Ref<Object> chatpanel;
    ChatLog chat, shouts;
    Ref<TextField> entrada;
    Listener live, called;
    int visit = 0;         ///< grows with every clan, and whenever its past is loaded
    bool firsttx = false;  ///< the last line of the past was heard
    bool loaded = false;   ///< what was said before is there
    bool unread = false;
};

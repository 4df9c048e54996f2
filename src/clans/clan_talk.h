#pragma once

#include <string>
#include <vector>

#include "clans/clan_part.h"
#include "coop/framework/chat_log.h"
#include "platform/services/database.h"
#include "texts/text.h"

class TextField;

/// The chat page of the social window. Players without a clan see there which clans are looking for members.
class ClanTalk : public ClanPart {
public:
    void Created() override;
    /// Shows yesterday's and today's messages, and then new ones.
    void Entered() override;
    void Alone() override;
    void Frame() override;

    void SendChat();
    /// The queen calls for new members, once per visit to the home map.
    Handler ClickShout();

private:
    Handler LoadChat();
    void AddDay(Text name, const std::vector<DataMap::const_pointer>& lines, bool tellsWhen);
    void CheckChat();
    void GetChat(const Data& value);
    void CheckRecr();
    /// Empty if the player doesn't meet the clan's requirements.
    static std::string DecodeRecruit(std::string_view shout);

    void Forget();

    Ref<Object> chatpanel;
    ChatLog chat, shouts;
    Ref<TextField> entrada;
    Listener live, called;
    int visit = 0;         ///< grows whenever the chat is cleared or loaded, so that older answers are ignored
    bool firsttx = false;  ///< the listener has reported the message that was there before
    bool loaded = false;   ///< earlier messages are in the chat
    bool unread = false;
};

#pragma once

#include <deque>
#include <string>

#include "clans/clan_part.h"
#include "platform/services/database.h"
#include "texts/text.h"

class List;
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
    void Add(List& list, std::string text);

    Ref<Object> chatpanel;
    Ref<List> chat, shouts;
    Ref<TextField> entrada;
    Listener live, called;
    int visit = 0;         ///< grows from one clan to the next
    bool firsttx = false;  ///< the last line of the past was heard
    bool loaded = false;   ///< what was said before is there
    bool unread = false;

    struct Line {
        Ref<List> list;
        std::string text;
    };
    std::deque<Line> unwritten;
};

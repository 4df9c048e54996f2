#pragma once

#include <string>

#include "coop/framework/chat_log.h"
#include "coop/framework/room_part.h"
#include "platform/services/database.h"
#include "server/room_forms.h"

class GameWindow;
class TextField;

/// What the players say to each other, in the room and in their clan, and the lines by which the leader ends a run. The
/// record holds only the last line, so nothing that matters may hang on one line having been read.
class RoomChat : public OnlyPart<RoomChat> {
public:
    void Created() override;
    void Entered() override;
    void Frame() override;
    void Leaving() override;

    /// What was typed, without markup and forbidden words.
    void SendChat();
    void SendClanChat();
    /// Nobody can say anything any more: the boss is dead.
    void Close();

private:
    /// One of the two chats in the window.
    struct Page {
        Ref<Object> object;
        ChatLog lines;
        Ref<TextField> entrada;
    };
    Page FindPage(const char* name, void (RoomChat::*send)());
    static std::string Typed(const Page& page);
    void ShowUnread(bool unread) const;

    void GetChat(const RoomLine& line);
    void End(int why);
    /// Today's lines of the clan, then those that come.
    Routine LoadTodayChat();
    void GetCChat();
    void GetClanChat(const Data& value);
    void LeaveClan();

    Page room, clan;
    Ref<GameWindow> chatpanel;
    Listener live;
    bool firsttx = false;  ///< the clan's last line of the past was heard
};

#pragma once

#include <deque>
#include <string>

#include "coop/framework/chat_log.h"
#include "coop/framework/room_part.h"
#include "platform/services/database.h"
#include "server/room_forms.h"

class GameWindow;
class TextField;

/// What the players say to each other, in the room and in their clan, and the messages by which the leader ends a run.
/// The record holds only the last message, so nothing important may depend on a particular one being read.
class RoomChat : public OnlyPart<RoomChat> {
public:
    void Created() override;
    void Entered() override;
    void Frame() override;
    void Leaving() override;

    /// Sends what was typed, without markup and forbidden words.
    void SendChat();
    void SendClanChat();
    /// The boss is dead: nothing can be typed into the room's chat any more.
    void Close();

private:
    /// One of the two chats in the window.
    struct Page {
        Ref<Object> object;
        ChatLog lines;
        Ref<TextField> entrada;
    };
    Page FindPage(const char* name, void (RoomChat::*send)());
    static std::string Typed(Page& page);
    void ShowUnread(bool unread) const;

    /// Sends the lines one by one. After an outage the friends would otherwise only hear the last of them.
    Routine SendLines();
    void GetChat(const RoomLine& line);
    void End(int why);
    /// Shows the clan's messages of today.
    Routine LoadTodayChat();
    /// Listens for new ones.
    void GetCChat();
    void GetClanChat(const Data& value);
    /// The player was thrown out of the clan.
    void LeaveClan();

    Page room, clan;
    std::deque<RoomLine> unsent;  ///< in the room's chat
    RoutineHandle sending, loading;
    Ref<GameWindow> chatpanel;
    Listener live, member;
    bool firsttx = false;  ///< the first message heard, which is an old one, was skipped
};

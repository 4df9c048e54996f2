#pragma once

#include <deque>
#include <functional>
#include <string>

#include "platform/stage/single.h"

/// Tells the player something: a toast that fades by itself, or a window with an icon. A toast takes the place of the
/// one before; the window shows its messages one after another. While the army fights, and always in the fire ants'
/// nest, its messages are toasts, so that the enemies stay in sight. Those with a `read` function still need the
/// window; in the nest they wait until the player has left it.
class Alerts : public Single<Alerts> {
public:
    /// `Outcome` (an upgrade is complete, the ant is dead) has the largest letters. It makes no sound, since its own
    /// was heard just before.
    enum Kind { Guidance, News, Outcome };

    bool showfull = false;  ///< `ShowAlertFull` has been shown already

    void Created() override;
    static void ShowAlert(const std::string& message);
    /// Shows `Lang::armyfull`, but only once until a creature is captured or harvested.
    static void ShowAlertFull();
    /// `icon` is a picture's name. `read` is called once the player has closed the message.
    static void ShowAlertWindow(Kind kind, const std::string& message, std::string_view icon,
                                std::function<void()> read = {});
    /// Shows the messages that waited while the player was in the fire ants' nest.
    void ShowWhatWaits();
    void CloseWin();

private:
    struct Message {
        Kind kind;
        std::string text;
        std::string icon;
        std::function<void()> read;
    };

    void Say(const std::string& message, std::string_view icon = {});
    Routine ShowToast();
    void Add(Message message);
    void ShowMessage();

    Ref<Object> toast, guide, window;
    std::deque<Message> messages;  // the first one is being shown
    float shown = 0;               // for how many seconds the toast has been visible
};

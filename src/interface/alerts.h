#pragma once

#include <deque>
#include <functional>
#include <string>

#include "platform/stage/single.h"

/// Tells the player something: a toast that fades by itself, or a window with an icon. A toast takes the place of the
/// one before; the window shows its messages one after another. In the fire ants' nest all are toasts, since the player
/// must see his enemies; only a message that leads to something waits until he is above again.
class Alerts : public Single<Alerts> {
public:
    /// An outcome has large letters and no ring, since it has just been heard: an upgrade is complete, the ant is dead.
    enum Kind { Guidance, News, Outcome };

    bool showfull = false;

    void Created() override;
    static void ShowAlert(const std::string& message);
    /// Once, until a creature was captured or harvested.
    static void ShowAlertFull();
    /// `icon` is a picture's name. What the message leads to, `read` does once the player has closed it.
    static void ShowAlertWindow(Kind kind, const std::string& message, std::string_view icon,
                                std::function<void()> read = {});
    /// The player has left the fire ants' nest.
    void ShowWhatWaits();
    void CloseWin();

private:
    struct Message {
        Kind kind;
        std::string text;
        std::string icon;
        std::function<void()> read;
    };

    void Say(const std::string& message);
    Routine ShowToast();
    void Add(Message message);
    void ShowMessage();

    Ref<Object> toast, guide, window;
    std::deque<Message> messages;  // the first one shows
    float shown = 0;               // seconds, of the toast
};

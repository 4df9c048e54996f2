#pragma once

#include <deque>
#include <string>

#include "platform/stage/single.h"

/// Tells the player something: a toast that fades by itself, a window with an icon, a window for a used-up source. A
/// toast takes the place of the one before; a window shows its messages one after another.
class Alerts : public Single<Alerts> {
public:
    bool showfull = false;

    void Created() override;
    static void ShowAlert(const std::string& message);
    /// Once, until a creature was captured or harvested.
    static void ShowAlertFull();
    /// `icon` is a picture's name.
    static void ShowAlertWindow(const std::string& message, int fontsize, std::string_view icon);
    static void ShowAlertWindowResDep(const std::string& message, std::string_view icon);
    void CloseWin();
    void CloseResWin();

private:
    struct Message {
        std::string text;
        std::string icon;
        int fontsize = 0;  ///< 0: as the window's layout says
        bool operator==(const Message&) const = default;
    };
    struct Window {
        Ref<Object> window;
        std::deque<Message> messages;  ///< the first one shows

        void Add(Message message);
        /// The player has read one. False when that was the last.
        bool GoOn();
        void Show();
    };

    void Say(const std::string& message);
    Routine ShowToast();
    Ref<Object> toast, guide;
    Window window, resWindow;
    float shown = 0;  // seconds, of the toast
};

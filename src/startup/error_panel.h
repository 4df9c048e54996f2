#pragma once

#include <functional>

#include "platform/stage/component.h"

/// Tells that the world cannot be reached, or that something in it cannot be read, and offers another try.
/// The title, the loading scene and the home map have one each: `panels/loading_error`.
class ErrorPanel : public Component {
public:
    /// What another try is; it comes a second after the press.
    std::function<void()> again;

    /// By its code; 0 is that of a missing connection.
    void Show(int netcode);
    /// Before anything is loaded there is no code to tell.
    void ShowNetError();
    /// A second control beside the one for another try.
    void OfferGuest(std::function<void()> enter);

    void Created() override;
    Handler RetryBT();

private:
    void Open(const std::string& title, std::string_view first, std::string_view second);
};

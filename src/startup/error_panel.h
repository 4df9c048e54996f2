#pragma once

#include <functional>

#include "platform/services/database.h"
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

    // --- While something is loaded: a step that cannot go on never comes back, and the scene waits for the player ---
    /// Shows the code, or that the connection is gone if that is what led to it. Of several troubles the first counts.
    Handler Stop(int netcode);
    bool Stopped() const { return stopped; }
    /// Seconds for one answer, while the world is there.
    static constexpr float patience = 30;
    /// What stands there.
    Answer<Data> Read(DataNode node, int netcode);
    /// Stops as soon as the link is gone. Whoever loads starts this.
    Routine CheckNet();
    static Answer<bool> IsConnected();

    /// A second control beside the one for another try.
    void OfferGuest(std::function<void()> enter);

    void Created() override;
    Handler RetryBT();

private:
    void Open(const std::string& title, std::string_view first, std::string_view second);
    bool stopped = false;
};

#pragma once

#include <functional>

#include "platform/services/database.h"
#include "platform/stage/component.h"

/// Tells the player that the server can't be reached or that its data can't be read, and offers to try again.
/// The title, the loading scene and the home map have one each: `panels/loading_error`.
class ErrorPanel : public Component {
public:
    /// Tries again; called a second after the press.
    std::function<void()> again;

    /// Shows an error with its code; 0 means that there is no connection.
    void Show(int netcode);
    /// Tells that there is no connection, without a code: for use before anything is loaded.
    void ShowNetError();

    // --- While something is loaded: a step that can't go on never returns, and the scene waits for the player ---
    /// Shows the error, or that the connection is lost if that was the cause. Only the first error is shown.
    Handler Stop(int netcode);
    bool Stopped() const { return stopped; }
    /// Seconds to wait for one answer while there is a connection.
    static constexpr float patience = 30;
    /// Reads the node; stops with the code if that fails.
    Answer<Data> Read(DataNode node, int netcode);
    /// Stops as soon as the connection is lost. Start it before loading.
    Routine CheckNet();
    static Answer<bool> IsConnected();

    /// Adds a button for playing as a guest, beside the one for trying again.
    void OfferGuest(std::function<void()> enter);

    void Created() override;
    Handler RetryBT();

private:
    void Open(const std::string& title, std::string_view first, std::string_view second);
    bool stopped = false;
};

#pragma once

#include "platform/stage/single.h"

/// The tab of the social window with the three rooms: what each requires and pays, and how many wins still pay today. A
/// card opens into its room's panel; at most one is open.
class EntryPanel : public Single<EntryPanel> {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;

    void OpenCard(int room);
    void CloseCards();
    /// Reads the current prices and rewards from the server.
    Handler ReadPrices();

private:
    Object& Panel(int room) const;
    void Show();

    double shown = 0;  // real seconds
};

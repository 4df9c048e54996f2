#pragma once

#include "platform/stage/single.h"

/// The tab of the social window with the three rooms: what each asks and gives, how many wins still pay today, and the
/// ways in. A card opens into its room's panel; at most one is open.
class EntryPanel : public Single<EntryPanel> {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;

    void OpenCard(int room);
    void CloseCards();
    /// Prices and rewards, as the world has them now.
    Handler ReadPrices();

    /// Today's win pays again, for gems.
    void ClickReset(int room);
    /// The crab or the frog that many wins have earned joins the army.
    Handler AddEarned(int room);
    void TogglePractice(bool on);

private:
    Object& Panel(int room) const;
    void PreparePanel(int room);
    void ClickCoopCreate(int room);
    void ClickCoopJoin(int room);
    Handler JoinByCode();
    Handler ForgetChoices();

    void Show();
    void ShowCard(Object& card, int room) const;
    void ShowPanel(int room) const;

    int room = 1;      ///< whose panel is open, or was last
    double shown = 0;  // real seconds
};

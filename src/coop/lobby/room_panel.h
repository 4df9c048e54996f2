#pragma once

#include "platform/stage/component.h"

/// The window of one room of friends, which its layout names with `room="2"`: what the room requires and pays, the ways
/// in, and what gems can buy for it. All choices are reset when the window closes.
class RoomPanel : public Component {
public:
    /// A row of RoomRules.
    explicit RoomPanel(int room) : room(room) {}
    void Created() override;
    void Enabled() override { Show(); }
    void Frame() override;
    void Show();

    /// Today's win pays again, for gems.
    void ClickReset();
    /// The crab or the frog that many wins have earned joins the army.
    Handler AddEarned();
    void TogglePractice(bool on);

    /// Fills in what a room requires and what a win there pays, in any panel that lists both.
    static void ShowTerms(const Object& price, const Object& win, int room);

private:
    void FillBoosters();
    void ShowBoosters() const;
    void ShowEarned() const;
    void ClickCoopCreate();
    void ClickCoopJoin();
    Handler JoinByCode();
    void Closed();

    const int room;
    double shown = 0;  // real seconds
};

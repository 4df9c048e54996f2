#pragma once

#include "clans/clan_part.h"

class Image;
class Label;

/// The list of members in the clan's tab. The chosen order is saved on this device.
class MemberList : public ClanPage {
public:
    void Created() override;
    void Enabled() override;

    /// Switches to the next order: by name, rating, donated goods, experience, queen's chamber, time last online, rank,
    /// and then by name again.
    void RearrangeClanMembersBt();

    /// Shows a rank's icon and name; empty if the number is no rank.
    static void ShowRank(int number, Image& sign, Label& name);

protected:
    void Show() override;

private:
    int sortmode = 0;  ///< 0: unsorted
};

#pragma once

#include "clans/clan_part.h"

class Image;
class Label;

/// The list of members in the clan's tab. Its order stays on this device.
class MemberList : public ClanPage {
public:
    void Created() override;
    void Enabled() override;

    /// The next order: name, rating, what was given, experience, chamber, last seen, rank, and from the start again.
    void RearrangeClanMembersBt();

    /// A rank's sign and name; nothing for what is none.
    static void ShowRank(int number, Image& sign, Label& name);

protected:
    void Show() override;

private:
    int sortmode = 0;  ///< 0: as they came
};

#include "clans/clan_part.h"

#include "clans/clan_mirror.h"

void ClanPage::Enabled() {
    seen = ClanMirror::The()->Changes();
    Show();
}

void ClanPage::Frame() {
    if (std::exchange(seen, ClanMirror::The()->Changes()) != seen) Show();
}

#include "clans/clan_part.h"

#include "clans/clan_mirror.h"

void ClanPage::Enabled() {
    seen = ClanMirror::The()->Changes();
    Show();
}

void ClanPage::Frame() {
    const auto before = std::exchange(seen, ClanMirror::The()->Changes());
    if (seen != before) Show();
}

#include "state/clan.h"

#include "persistence/lists.h"
#include "texts/typed.h"

namespace {

Data Banned() {
    std::string names;
    for (const std::string& clan : Puntos.clan.clanskicked) names += (names.empty() ? "" : "-") + clan;
    return names;
}
void ReadBanned(const Data& stored) {
    const std::string text = PlainText(stored);
    Puntos.clan.clanskicked.clear();
    if (text.size() < 2) return;
    const Cells names(text, '-');
    for (size_t i = 0; i < names.Count(); ++i) Puntos.clan.clanskicked.push_back(Decoder(names.Text(i)));
}

// Saved together with the stocks from which the bill was paid.
Data LastBill() { return Puntos.clan.clpaid ? Data(Puntos.clan.clpaid) : Data(); }
void ReadLastBill(const Data& stored) { Puntos.clan.clpaid = LongOf(stored); }

}  // namespace

// The player's place in the clan ("has", "name", "rank", "color", "lastday") is read by the home map.
std::vector<Key> ClanKeys() {
    using enum Writer;
    return {
        {"Clan/Dons", &Puntos.clan.cldons, Optional, Becomes(0), ClanDons},
        {"Clan/Ask", &Puntos.clan.clask, Optional, Becomes(0), ClanAsk},
        {"Clan/paid", {LastBill, ReadLastBill}, Optional, Stays, ResForced},
        {"Clan/banned", {Banned, ReadBanned}, Optional, Becomes(""), ClanBans},
    };
}

#include "pvp/defence/ranking.h"

#include "interface/sound_fxs.h"
#include "persistence/keys.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/leagues.h"
#include "state/list_of.h"
#include "texts/lang.h"
#include "texts/raids.h"
#include "texts/typed.h"

static const Behaviour known("Ranking", Behaviour::Adds<Ranking>);

struct Ranking::Board {
    const char* button;
    const League* league;  ///< null for all players
    ListOf<Ranker>* rankers;
    bool* loaded;
};

namespace {

const Ranking::Board boards[] = {
    {nullptr, nullptr, &Puntos.leagues.rankers, &Puntos.leagues.loadedranking},
    {"btb", &leagues[1], &Puntos.leagues.rankersbro, &Puntos.leagues.loadedrankingbro},
    {"bts", &leagues[2], &Puntos.leagues.rankerssil, &Puntos.leagues.loadedrankingsil},
    {"btg", &leagues[3], &Puntos.leagues.rankersgol, &Puntos.leagues.loadedrankinggol},
    {"btp", &leagues[4], &Puntos.leagues.rankerspla, &Puntos.leagues.loadedrankingpla},
    {"btd", &leagues[5], &Puntos.leagues.rankersdia, &Puntos.leagues.loadedrankingdia},
};
constexpr const Ranking::Board& global = boards[0];

Query QueryFor(const Ranking::Board& board) {
    constexpr int rows = 85;
    Query query{.by = "Rating", .last = rows};
    if (!board.league) return query;
    query.from = board.league->start;
    if (board.league + 1 != std::end(leagues)) query.to = board.league[1].start - 1;
    return query;
}

/// Null when the entry cannot be read, so that one bad row doesn't hide the others.
std::shared_ptr<Ranker> Read(const Listing::Entry& entry) try {
    std::string rating = PlainText(entry.value["Rating"]);
    std::erase(rating, '!');
    const Data& clan = entry.value["Clan"];
    return std::make_shared<Ranker>(Ranker{.nick = Decoder(entry.key),
                                           .elo = WholeOf(Data(rating)),
                                           .wins = WholeOr(0, entry.value["Wins"]),
                                           .clan = clan.Exists() ? Decoder(PlainText(clan)) : ""});
} catch (const Unreadable&) {
    return nullptr;
}

/// On the board of all players those without a league are bronze too.
Colour ColourOf(const Ranker& ranker) { return LeagueOf(std::max(ranker.elo, LeagueState::brostart)).colour; }

}  // namespace

void Ranking::Created() {
    for (const Board& board : boards) {
        if (!board.button) continue;
        auto& button = owner.Need<Button>(board.button);
        button.Icon().Show(board.league->badge);
        button.pressed = [this, &board] { Click(board); };
    }
}

/// Each board is read anew when it is next shown.
void Ranking::Enabled() {
    for (const Board& board : boards) *board.loaded = false;
    Show(shown ? *shown : global);
}

/// A second click on the same league goes back to all players.
void Ranking::Click(const Board& board) {
    SoundFxs::MenuClick();
    Show(shown == &board ? global : board);
}

void Ranking::Show(const Board& board) {
    shown = &board;
    for (const Board& each : boards) {
        if (each.button) owner.Need<Button>(each.button).selected = &each == &board;
    }
    owner.Need<Label>("ranktx").SetText(board.league ? NameOf(*board.league) : Lang::global);
    StopRoutines();
    if (*board.loaded) return ShowRanking();
    LoadData(board);
    Start(DropRows());
}

/// The rows of the previous board stay until the answer arrives, but for a second at most, since the player may be
/// offline.
Routine Ranking::DropRows() {
    co_await RealSeconds(1);
    if (*shown->loaded) co_return;
    owner.Need<List>("rankcontainer").Fill(0, {});
    owner.Need("rankload").SetActive(true);
}

Handler Ranking::LoadData(const Board& board) {
    const Listing answer = co_await (Outbox::Shared() / "Ranking").Find(QueryFor(board));
    if (!answer) co_return;
    auto& rankers = *board.rankers;
    rankers.clear();
    for (const auto& entry : answer.children) {
        auto ranker = Read(entry);
        // Ratings that are stored as text come after all numbers, so every query without an upper limit finds them.
        const bool belongs = ranker && (!board.league || &LeagueOf(ranker->elo) == board.league);
        if (belongs) rankers.push_back(std::move(ranker));
    }
    std::ranges::stable_sort(rankers, std::greater(), &Ranker::elo);
    *board.loaded = true;
    if (shown == &board) ShowRanking();
}

void Ranking::ShowRanking() const {
    owner.Need("rankload").SetActive(false);
    const auto& rankers = *shown->rankers;
    auto& list = owner.Need<List>("rankcontainer");
    list.ScrollTo(0);
    list.Fill(static_cast<int>(rankers.size()), [&](const Object& row, int number) {
        const Ranker& ranker = *rankers[static_cast<size_t>(number)];
        row.Need<Image>("selfimg").tint = ColourOf(ranker);
        row.Need<Label>("pos").SetText(std::to_string(number + 1));
        row.Need<Label>("name").SetText(ranker.nick);
        row.Need<Label>("clan").SetText(ranker.clan);
        row.Need<Label>("winstext").SetText(std::to_string(ranker.wins));
        row.Need<Label>("elotext").SetText(std::to_string(ranker.elo));
    });
}

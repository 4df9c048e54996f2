#pragma once

#include "server/world.h"

/// Adds so many players to the lists that all players share: opponents and their colonies, the leaderboard, and
/// nicknames.
inline void FillLists(const std::filesystem::path& folder, int players) {
    Data matches, colonies, ranking, names;
    for (int i = 0; i < players; ++i) {
        const std::string number = std::to_string(i);
        const int rating = 700 + i * 7 % 3000;
        for (const char* value : {"elo", "log", "pvps"}) matches.Put("player" + number + '/' + value, rating);
        colonies.Put("player" + number + "/DefVars/Workers", 5);
        for (const char* value : {"Rating", "Wins"}) ranking.Put("Ant" + number + '/' + value, rating);
        names.Put("ant" + number, "player" + number + "_46000");
    }
    World world(folder);
    world.Put("bdm", "Match", matches);
    world.Put("bdp", "PVP", colonies);
    world.Put("us1", "Ranking", ranking);
    world.Put("us1", "SocNicks", names);
}

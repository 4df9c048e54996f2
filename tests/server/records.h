#pragma once

#include "rights_fixture.h"
#include "server/clan_texts.h"

// What games write into the shared data.

inline ClanMember Larva(const std::string& nick) {
    return {.nick = nick, .rank = ClanRank::Larva, .elo = 1000, .qc = 5, .col = "ACECEF", .last = seconds};
}

inline ClanRecords::Founding FoundingOf(const std::string& id, const std::string& nick, int64_t now) {
    ClanMember queen{.id = id, .nick = nick, .rank = ClanRank::Queen, .elo = 1200, .qc = 5, .col = "5D5D5D"};
    queen.last = now;
    return {queen, "Welcome!", "AA5500", "FFFFFF", 3, now / 86'400};
}

/// Anna's report of a raid, with some of its members changed.
inline Data Report(std::initializer_list<std::pair<const char*, Data>> changes = {}) {
    Data report = *Data::FromJson(R"({"Enemy":"Anna","Percentage":60,"EloChanged":-8,
        "ResLost":{"Food":10,"Leaves":10,"Seeds":10,"InsectParts":0}})");
    report.Put("TimeStamp", seconds);
    for (const auto& [member, value] : changes) report.Put(member, value);
    return report;
}

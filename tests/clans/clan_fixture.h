#pragma once

#include "clans/clan_mirror.h"
#include "clans/clan_start.h"
#include "interface/game_window.h"
#include "interface/tabs.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/services/server_time.h"
#include "platform/stage/letters.h"
#include "platform/widgets/button.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/leagues.h"
#include "tests/coop/room_fixture.h"

/// Anna's home map and the clans on her server, where the test writes what other players do.
class ClanTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        Puntos.clan.clanon = 1;
        Puntos.chambers[Chamber::Queen].level = 5;
        Puntos.leagues.elorating = 1200;
        Services::Put("cl1", "Clans", {});
        Services::Put("cl1", "PubClans", {});
        Services::Put("cl1", "names", {});
        Services::Put("cl1", "Notis", {});
        Outbox::Colony().At("Clan").Remove();  // otherwise the map would read there that she is in a clan
        Settings::Set("clansort", 0);
        Stage::OpenScene("Scene01");
        Run(0.1);
        Online::SaveSrvTime();
        Soon(ServerTime::Known);
        Soon([] { return Puntos.account.nettime > 0; });
    }

    static ClanMember Ben(int rank = ClanRank::Queen) {
        return {.id = "ben888",
                .nick = "Ben",
                .rank = rank,
                .elo = 1000,
                .qc = 5,
                .col = "5D5D5D",
                .last = ServerTime::Seconds()};
    }
    /// Makes a clan that is open to everybody, with Ben as its queen.
    static void Found(const std::string& name) {
        const ClanRecords::Founding founding{Ben(), "Welcome!", "AA5500", "FFFFFF", 3, ServerTime::Day()};
        const Data record = founding.Written();
        Services::Put("cl1", "Clans/" + name, record);
        Services::Put("cl1", "PubClans/" + name, ClanRecords::PublicEntry(record));
        Services::Put("cl1", "names/" + LowerCase(name), name);
    }
    /// Makes Anna a member, both in her colony's data and in the clan's.
    static void BeIn(const std::string& name, int rank = ClanRank::Larva) {
        Say(name, rank);
        ClanMember anna = Ben(rank);
        anna.nick = "Anna";
        anna.elo = 1200;
        Services::Put("cl1", "Clans/" + name + "/Membs/" + Puntos.account.fbid, ClanRecords::Written(anna));
    }
    static void Say(const std::string& name, int rank = ClanRank::Larva) {
        Puntos.clan.hasclan = true;
        Puntos.clan.clanname = name;
        Puntos.clan.clanrank = rank;
    }
    /// Opens the clan's tab, with Anna in a rank. If she is the queen, Ben is a larva; otherwise he is the queen.
    static void Rule(int rank) {
        Found("Antlords");
        BeIn("Antlords", rank);
        if (rank == ClanRank::Queen) {
            Services::Put("cl1", "Clans/Antlords/Upds/Leader", Puntos.account.fbid);
            Services::Put("cl1", "Clans/Antlords/Membs/ben888/rank", int{ClanRank::Larva});
        }
        Load();
        Soon([] { return ClanMirror::Find("ben888"); });
        Social().Need<GameWindow>("").Open();
        Social().Need<Tabs>("").Show("clan");
        Run(0.1);
    }
    static Object& Social() { return *Stage::FindAlsoInactive("socialpanel"); }
    static void Press(const char* button) { Social().Need<Button>(button).Press(); }

    static void Load() {
        ClanStart::The()->Init();
        Soon([] { return ClanMirror::The()->Loaded() && ClanMirror::Find(Puntos.account.fbid); });
    }

    static Data Clans(const std::string& path) { return Services::Look("cl1", path); }
    static Data Colony(const std::string& path) {
        const DataNode node = Outbox::Colony().At(path);
        return Services::Look(node.Instance(), node.Path());
    }
};

#include "coop/framework/room_address.h"

#include "coop/framework/room_rules.h"
#include "state/account.h"
#include "texts/lang.h"

static std::string InstanceOf(int64_t number) {
    if (number == RoomAddress::hidden || number == RoomAddress::listedForAll) return Puntos.account.bdcp;
    return number == 1 ? Puntos.account.bdcf : Fill(Puntos.account.bdctemplate, {{"$num", number}});
}

DataNode RoomAddress::Records(const RoomRules& kind, int64_t number) {
    return Database::Open(kind.LiesApart() ? Puntos.account.bdxc : InstanceOf(number)) / kind.root;
}

DataNode RoomAddress::ClansRecords(const RoomRules& kind) { return Database::Open(Puntos.account.bdc) / kind.root; }

DataNode RoomAddress::Lobbies(const RoomRules& kind) {
    return (kind.LiesApart() ? Database::Open(Puntos.account.bdxc) / "List" : Database::Open(Puntos.account.bdclist)) /
           kind.root;
}

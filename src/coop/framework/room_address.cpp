#include "coop/framework/room_address.h"

#include "state/puntos.h"
#include "texts/lang.h"

static bool LieApart() { return Puntos.xcrabcoop || Puntos.frogpractice; }

DataNode RoomAddress::Records(int64_t number) {
    if (LieApart()) return Database::Open(Puntos.bdxc);
    if (number == hidden || number == listedForAll) return Database::Open(Puntos.bdcp);
    if (number == 1) return Database::Open(Puntos.bdcf);
    return Database::Open(Fill(Puntos.bdctemplate, {{"$num", number}}));
}

DataNode RoomAddress::ClansRecords() { return Database::Open(Puntos.bdc); }

DataNode RoomAddress::Lobbies() {
    return LieApart() ? Database::Open(Puntos.bdxc) / "List" : Database::Open(Puntos.bdclist);
}

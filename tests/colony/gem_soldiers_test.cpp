/*
 * Checks what a confirmed offer to fill up the soldiers for gems buys when the colony or the purse
 * has changed since it was made. Each row makes the same offer, alters the numbers behind the open
 * window and then confirms.
 */
#include "colony/queen_ant.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"

namespace {

class GemSoldiersTest : public SignedInTest {};

// The colony changes while the player thinks the offer over.
TEST_F(GemSoldiersTest, OnlyThoseStillMissingArePaidFor) {
    struct Case {
        const char* name;
        int soldiers, inEggs, gems, left;
    };
    // The offer is made at 40 of 50 soldiers: 10 for 30 gems. In the first row 43 and 2 in eggs
    // leave 5 to buy, for 15 gems; in the last 20 are missing, but only the 10 offered are bought.
    for (const Case& row : {Case{"two are on their way", 43, 2, 20, 5},
                            {"too dear by now", 40, 0, 29, 29},
                            {"all are there", 48, 2, 20, 20},
                            {"more have fallen", 30, 0, 90, 60}}) {
        SCOPED_TRACE(row.name);
        Puntos.chambers[Chamber::Queen].level = 2;
        Puntos.colony.antsoldierpop = 40;
        Puntos.colony.soldiersbreeding = 0;
        Puntos.stock.gems = 30;
        QueenAnt::The()->ClickBornWithGems();
        Frame();
        Puntos.colony.antsoldierpop = row.soldiers;
        Puntos.colony.soldiersbreeding = row.inEggs;
        Puntos.stock.gems = row.gems;
        const int before = Stage::CountTag("BlackSoldier");
        Press("confirm");
        Run(1);
        EXPECT_EQ(Puntos.stock.gems, row.left);
        const int born = (row.gems - row.left) / 3;
        EXPECT_EQ(Puntos.colony.antsoldierpop, row.soldiers + born);
        EXPECT_EQ(Stage::CountTag("BlackSoldier"), before + born);
        if (Sees("cancel")) Press("cancel");
    }
}

}  // namespace

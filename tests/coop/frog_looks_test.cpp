#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "state/coop.h"
#include "tests/coop/frog_fixture.h"
#include "units/steering.h"

TEST_F(FrogRoomTest, ItsEyesFollowThePlayer) {
    Begin(true);
    const Object& pupil = Frog().owner.Need("picture/lefteye/pupil");
    for (const Vec2 way : {Vec2{0, 6}, Vec2{6, 0}, Vec2{-6, -6}}) {
        Steering::The()->PutAt(Frog().owner.Position() + way);
        Run(1);
        EXPECT_GT(Dot(pupil.Position() - pupil.Parent()->Position(), way), 0) << way.x << " " << way.y;
    }
}

TEST_F(FrogRoomTest, WhatMeetsItsShieldOnlyRings) {
    Begin(true);
    const Sprite& ring = Frog().owner.Need<Sprite>("picture/ring");
    const struct {
        int shield;
        bool rings;
    } cases[] = {{600, true}, {0, false}};
    for (const auto& row : cases) {
        Puntos.coop.frogshieldhp = row.shield;
        Frog().GettingBall();
        Run(0.1);
        EXPECT_EQ(ring.alpha > 0, row.rings) << row.shield;
        Run(1);
    }
}

// An ant there would be hidden, and few attacks would reach it.
TEST_F(FrogRoomTest, NoAntGetsBelowIt) {
    Begin(true);
    Steering& ant = *Steering::The();
    ant.PutAt(Frog().owner.Position() + Vec2{4, 0});
    Run(0.1);
    ant.WalkTo(Frog().owner.Position());
    Run(3);
    EXPECT_GT(Distance(ant.owner.Position(), Frog().owner.Position()), 2);
    EXPECT_LT(Distance(ant.owner.Position(), Frog().owner.Position()), 3);
}

TEST_F(FrogRoomTest, IsSeenFromAllCannonsOfItsSecondArena) {
    Begin(false);
    Put("/King/atk", "3_90_700");
    Soon([] { return Frog().owner.Position() == Vec2(5, -24); });
    const Vec2 frog = Frog().owner.Position(), half{2, 2};
    for (const Object* cannon : Stage::Find("canns")->Children()) {
        const Vec2 place = cannon->Position() + (cannon->Position() - frog).Unit();
        Steering::The()->PutAt(place);
        Run(6);
        const Area seen = Camera::The()->View();
        EXPECT_TRUE(seen.Has(frog - half) && seen.Has(frog + half) && seen.Has(place)) << cannon->Name();
    }
}

#include "colony/player_egg_borner.h"

#include "colony/egg_borner.h"
#include "homemap/move_player.h"
#include "interface/sound_fxs.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

static const Behaviour known("PlayerEggBorner", Behaviour::Adds<PlayerEggBorner>);

void PlayerEggBorner::Enabled() { Start(Hatch()); }

// The egg trembles, and at each quarter the crack is longer.
Routine PlayerEggBorner::Hatch() {
    for (int quarter = 1; quarter <= 4; ++quarter) {
        owner.Get<Sprite>()->Show("egg/player" + std::to_string(quarter));
        EggBorner::Tremble(owner, 0.75f);
        co_await Seconds(0.75);
    }
    SoundFxs::From(owner.Position(), "hatch");
    if (MovePlayer* player = MovePlayer::The()) player->Dead() ? player->AfterBorn() : player->SpawnFromEgg();
    owner.SetActive(false);
}

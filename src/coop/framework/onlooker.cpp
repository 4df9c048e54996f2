#include "coop/framework/onlooker.h"

#include "coop/fighters/move_other.h"
#include "coop/framework/room_mates.h"
#include "coop/rooms/coop3_manager.h"
#include "homemap/follow_player.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"

static const Behaviour known("Onlooker", Behaviour::Adds<Onlooker>);

void Onlooker::Created() {
    owner.Need<Button>("cambt").pressed = [this] {
        SoundFxs::MenuClick();
        ChangeCam();
    };
}

void Onlooker::ChangeCam() {
    const auto all = Coop3Manager::The()->Hunters();
    if (all.empty()) return;
    curcamix = (curcamix + 1) % all.size();
    if (Object* ant = Coop3Manager::The()->AntOf(all[curcamix].id)) AssignCam(*ant);
}

void Onlooker::AssignCam(Object& ant) {
    followcam = ant;
    FollowPlayer::Watch(&ant, smoothcam);
}

void Onlooker::Return() {
    followcam = nullptr;
    curcamix = 0;
    FollowPlayer::Watch(nullptr);
}

void Onlooker::Left(RoomMate& mate) {
    if (mate.ant && followcam.Get() == &mate.ant->owner) Return();
}

#include "persistence/restored_world.h"

#include <utility>

#include "persistence/outbox.h"
#include "platform/services/notifications.h"
#include "platform/services/services.h"
#include "platform/stage/stage.h"

static bool untold = false;

void RestoredWorld::LeaveColony() {
    if (!Services::WorldWasRestored() || Outbox::Shut()) return;
    // A backup may name the device that played before this one. Without this, the game would close itself.
    Outbox::BeReplaced();
    Notifications::CancelAll();
    untold = true;
    Stage::OpenScene("Intro");
}

bool RestoredWorld::MustBeTold() { return std::exchange(untold, false); }

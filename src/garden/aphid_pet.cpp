#include "garden/aphid_pet.h"

#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/label.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "texts/lang.h"

static const Behaviour known("AphidPet", Behaviour::Adds<AphidPet>);

void AphidPet::AssignPlayer(Object& ant, std::function<float()> speedOfAnt) {
    player = ant;
    speed = std::move(speedOfAnt);
}

void AphidPet::Dress(const Pet& pet) {
    const bool named = pet.name.size() > 1;
    owner.Need<Sprite>("skin").tint = TintOf(pet);
    owner.Need("label").SetActive(named);
    owner.Need<Label>("label/name").SetText(named ? Join({"< ", pet.name, " >"}) : "");
}

void AphidPet::Created() { animator = owner.Need<Animator>("skin"); }

void AphidPet::Frame() {
    constexpr float near = 2, far = 6;
    if (!player || !player->InScene() || !speed) return;
    const Vec2 ant = player->Position();
    if (!gotPos) SetOut(ant);

    const Vec2 place = StepToward(owner.Position(), target, moveSpeed * Clock::Frame());
    const float heading = TurnOf(target - owner.Position());
    if (place != target) owner.SetTurn(LerpTurn(owner.Turn(), heading, moveSpeed * Clock::Frame()));
    owner.SetPosition(place);
    if (place == target) Walk(false);

    const float away = Distance(place, ant);
    if (away > far) {
        owner.SetPosition(ant);
        TakeSpeed(9);
    }
    if (away > near) gotPos = false;
}

void AphidPet::SetOut(Vec2 around) {
    constexpr float rangomovimiento = 1.2f;
    target = Random::Around(around, {rangomovimiento, rangomovimiento});
    gotPos = true;
    if (walking) return;
    Walk(true);
    TakeSpeed(10);
}

void AphidPet::Walk(bool on) {
    walking = on;
    animator->SetFlag("walking", on);
}

void AphidPet::TakeSpeed(float fastest) { moveSpeed = std::clamp(speed(), 3.0f, fastest); }

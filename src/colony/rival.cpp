/*
 * Runs the part of an enemy ant's life that workers and soldiers share: looking for prey, taking
 * orders, hunting and passing doorways. In a frame, a living ant looks around, takes a waiting
 * order, and then either chases its prey or does one step of its job through Act. The end of a
 * hunt, a new order and a doorway lead back to SetOut, where the subclass starts the job again.
 */
#include "colony/rival.h"

#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"
#include "units/caste.h"
#include "units/landmarks.h"

// --- Life ---

void Rival::Created() {
    body = owner.Get<Body>();
    body->agility = 8;
    fighter = owner.Get<Fighter>();
    blows = owner.Get<Blows>();
}

void Rival::Enabled() {
    caste = &Caste::Of(*fighter);
    caste->Raise(*fighter, *body, sight);
    hunting = patrolling = goingup = false;
    door = nullptr;
    // The subclass has set `changedstatus` before calling this, so SetOut starts the first job of
    // this life and no order is left waiting.
    status = changedstatus;
    SetOut();
}

void Rival::Frame() {
    if (fighter->dead) return;
    if (Free()) LookAround();
    if (changedstatus != status && Free()) TakeOrder();
    // HeadFor sets this again while the ant is on its way to a doorway; otherwise FadeAt gets
    // null.
    door = nullptr;
    if (!body->ComesOut()) {
        Fighter* prey = Prey();
        prey ? Chase(*prey) : Act();
    }
    body->FadeAt(door);
}

void Rival::TakeOrder() {
    if (!Obeys()) {
        changedstatus = status;
        return;
    }
    status = changedstatus;
    // Besides ending a hunt, this calls SetOut, which starts the new job.
    EndHunt();
}

void Rival::Stop() {
    hunting = false;
    sight.LetGo();
    blows->Stop();
    body->Walk(false);
    StopRoutines();
}

void Rival::Fall(Text) { body->Die(); }

// --- The hunt ---

bool Rival::InsideNest() const { return body->place == Place::RedNest; }

Fighter* Rival::Prey() const {
    Fighter* prey = hunting ? sight.Prey() : nullptr;
    if (!prey || prey->dead) return nullptr;
    const Body* others = prey->owner.Get<Body>();
    // An enemy that has gone to another place counts as lost, and the next LookAround ends the
    // hunt.
    return others && others->place != body->place ? nullptr : prey;
}

void Rival::LookAround() {
    if (hunting && !Prey()) EndHunt();
    if (!sight.Look(*fighter)) return;
    sight.Prey() ? Hunt(*sight.Prey()) : EndHunt();
}

void Rival::Hunt(Fighter& enemy) {
    hunting = true;
    sight.Notice(enemy);
    if (blows->Enemy() != &enemy) blows->Stop();  // the ant that it was fighting is saved
    body->Bite(false);
    body->Walk(true);
}

void Rival::Chase(const Fighter& prey) {
    if (blows->Fighting()) return blows->StayClose();
    body->StepTo(prey.owner.Position());
}

void Rival::EndHunt() {
    hunting = false;
    sight.LetGo();
    blows->Stop();
    SetOut();
}

void Rival::ContactStay(const Touch& touch) {
    Fighter* other = Fighter::Of(touch.otherCollider);
    if (other && other == Prey()) blows->Begin(*other);
}

void Rival::BoutOver(Fighter*) { EndHunt(); }

void Rival::Pace(float speed) { body->speed = caste->SpeedFrom(speed); }

// --- Its nest ---

void Rival::HeadFor(std::string_view area) {
    door = Portal::Of(area);
    // Once it is through, InsideNest may have changed, so SetOut picks the next leg of the job.
    if (!body->HeadFor(*door)) return;
    door = nullptr;
    SetOut();
}

void Rival::PatrolNest(float aside, float fastest) {
    if (!InsideNest()) {
        patrolling = false;
        return HeadFor("INredanthill");
    }
    if (!patrolling) {
        // Drawn once for each trip: on each step, it would keep changing the ant's goal and speed.
        // With `aside` at 2, the post lies at most 2 to the left or right of the landmark.
        post = Landmark(goingup ? "anthilltop" : "anthillbot") + Vec2{Random::Between(-aside, aside), 0};
        Pace(Random::Between(1, fastest));
        patrolling = true;
    }
    if (!body->StepTo(post, 0.5f)) return;
    patrolling = false;
    goingup = !goingup;
}

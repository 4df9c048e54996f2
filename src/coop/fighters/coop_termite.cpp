/*
 * Walks a termite along its two paths in turn, starting with a random one, and draws a new speed
 * at the start and at each point it reaches.
 */
#include "coop/fighters/coop_termite.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "units/body.h"

static const Behaviour known[] = {
    {"CoopTermite", [](Object& object) { object.Add<CoopTermite>("waypgo1", "waypre1"); }},
    {"CoopTermiteQ", [](Object& object) { object.Add<CoopTermite>("waypgoQ", "waypreQ"); }},
};

void CoopTermite::Created() { body = owner.Need<Body>(""); }

void CoopTermite::Started() {
    returning = Random::Chance(0.5f);
    DrawSpeed();
    body->Walk(true);
}

void CoopTermite::Frame() {
    constexpr float jitter = 0.6f;
    // The flag serves as the index: false takes the first path given to the constructor, true the
    // second.
    const Path::Progress progress = path.Step(*body, ways[returning], jitter);
    if (progress == Path::Walking) return;
    DrawSpeed();
    if (progress == Path::NextPoint) return;
    returning = !returning;
    path.Leave();
}

void CoopTermite::DrawSpeed() { body->speed = Random::Between(2, 3); }

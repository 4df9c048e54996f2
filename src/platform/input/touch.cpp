#include "platform/input/touch.h"

#include <algorithm>

std::function<bool(Vec2)> Touches::isInterfaceAt;

namespace {

// Everything since the last frame, in order. An event that comes too early for its finger waits for the next frame.
struct Event {
    enum { Press, Move, Lift } what;
    int id;
    Vec2 place;
};
std::vector<Event> events;

std::vector<Finger> fingers;
Vec2 pointer, pointerMoved;

// The wheel is played by two fingers 200 pixels apart, which move until `pinch` is used up.
constexpr int firstOfWheel = -1000;
constexpr float pinchPerTurn = 8, pinchPerFrame = 3;
float wheel = 0, pinch = 0;

Finger* Find(int id) {
    const auto found = std::ranges::find(fingers, id, &Finger::id);
    return found == fingers.end() ? nullptr : &*found;
}

/// The first one on the map, if any: a thumb on the joystick must not keep the other hand from tapping the ground.
const Finger* First() {
    const Finger* first = nullptr;
    for (const Finger& finger : fingers) {
        if (finger.id <= firstOfWheel + 1) continue;
        if (!finger.onInterface) return &finger;
        if (!first) first = &finger;
    }
    return first;
}

void MovePointer(int id, Vec2 place) {
    if (First() && First()->id != id) return;
    pointerMoved += place - pointer;
    pointer = place;
}

// Applies an event, or answers false if it must wait for the next frame: in the first one, a finger stays where it came
// down, so that it meets what the player has touched, however long the frame was.
// Pressing a finger that is already down moves it.
bool Happens(const Event& event) {
    Finger* finger = Find(event.id);
    if (event.what == Event::Press && finger && finger->lifted) return false;
    if (event.what == Event::Press && !finger) {
        fingers.push_back({event.id, event.place, {}, true, false, false});
        fingers.back().onInterface = Touches::isInterfaceAt && Touches::isInterfaceAt(event.place);
        if (First()->id == event.id) pointer = event.place;
        return true;
    }
    if (finger && finger->pressed && event.what != Event::Press) return false;
    MovePointer(event.id, event.place);
    if (!finger) return true;
    finger->moved += event.place - finger->place;
    finger->place = event.place;
    finger->lifted = event.what == Event::Lift;
    return true;
}

void PinchByWheel() {
    pinch += std::exchange(wheel, 0.0f) * pinchPerTurn;
    if (pinch == 0) return;
    const Vec2 way{std::clamp(pinch, -pinchPerFrame, pinchPerFrame), 0};
    pinch -= way.x;
    const Vec2 apart{100, 0};
    fingers.push_back({firstOfWheel, pointer - apart - way, -way, false, false, false});
    fingers.push_back({firstOfWheel + 1, pointer + apart + way, way, false, false, false});
}

}  // namespace

void Touches::Advance() {
    std::erase_if(fingers, [](const Finger& finger) { return finger.lifted || finger.id <= firstOfWheel + 1; });
    for (Finger& finger : fingers) {
        finger.pressed = false;
        finger.moved = {};
    }
    pointerMoved = {};
    std::vector<Event> later;
    for (const Event& event : std::exchange(events, {})) {
        const bool waits = std::ranges::find(later, event.id, &Event::id) != later.end();
        if (waits || !Happens(event)) later.push_back(event);
    }
    events.insert(events.begin(), later.begin(), later.end());
    PinchByWheel();
}

const std::vector<Finger>& Touches::All() { return fingers; }
int Touches::Count() { return static_cast<int>(std::ranges::count(fingers, false, &Finger::lifted)); }

bool Touches::Pressed() { return First() && First()->pressed; }
bool Touches::Held() { return First() && !First()->lifted; }
Vec2 Touches::Place() { return pointer; }
Vec2 Touches::Moved() { return pointerMoved; }
bool Touches::OverInterface() { return (First() && First()->onInterface) || (isInterfaceAt && isInterfaceAt(pointer)); }

void Touches::Press(int id, Vec2 place) { events.push_back({Event::Press, id, place}); }
void Touches::Move(int id, Vec2 place) { events.push_back({Event::Move, id, place}); }
void Touches::Lift(int id) {
    // The finger is lifted at the last place that was reported.
    const Finger* finger = Find(id);
    Vec2 place = finger ? finger->place : pointer;
    for (const Event& event : events) {
        if (event.id == id) place = event.place;
    }
    events.push_back({Event::Lift, id, place});
}

void Touches::Keep(int id) {
    if (Finger* finger = Find(id)) finger->onInterface = true;
}

void Touches::Forget() {
    fingers.clear();
    events.clear();
    wheel = pinch = 0;
}

void Touches::Turn(float turns) { wheel += turns; }
bool Touches::HasWheel() { return wheel != 0; }
float Touches::TakeWheel() { return std::exchange(wheel, 0.0f); }

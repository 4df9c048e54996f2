#include "platform/stage/pool.h"

#include <list>

#include "platform/stage/stage.h"
#include "platform/stage/tween.h"

namespace {

// Marks every copy. `waiting`: it was taken but not activated yet, so it must not be handed out again.
struct Taken : Component {
    bool waiting = false;
    void Enabled() override { waiting = false; }
};

struct Entry {
    Ref<Object> original;
    std::string name, tag, layer;
    bool grows;
    std::vector<Ref<Taken>> copies;

    Taken& Grow() {
        Object& copy = original->CopyInactive();
        copies.emplace_back(copy.Add<Taken>());
        return *copies.back();
    }

    // The first free copy, in the order in which they were made.
    Taken* Free() {
        for (const Ref<Taken>& copy : copies) {
            if (copy && !copy->owner.InScene() && !copy->waiting && !copy->owner.Destroyed()) return copy.Get();
        }
        return grows ? &Grow() : nullptr;
    }
};

// In the order of their declaration: a tag may have several templates.
std::list<Entry> entries;

Entry& EntryOf(Object& original, bool grows) {
    for (Entry& entry : entries) {
        if (entry.original == &original) return entry;
    }
    return entries.emplace_back(Entry{original, original.Name(), original.Tag(), original.Layer(), grows, {}});
}

// Otherwise, tweens of its last life would go on in the new one.
void BeginLife(Living& part) {
    Tweens::CancelAll(part);
    part.BeginLife();
}

Object* TakeFrom(Entry& entry) {
    Taken* copy = entry.Free();
    if (!copy) return nullptr;
    Object& object = copy->owner;
    for (Object* part : object.Everything()) {
        BeginLife(*part);
        for (Component* component : part->Components()) BeginLife(*component);
    }
    object.SetActive(false);
    object.Detach();
    object.SetName(entry.name);
    object.SetTag(entry.tag);
    object.SetLayer(entry.layer);
    copy->waiting = true;
    return &object;
}

template <class Matches>
Object* TakeWhere(Matches matches) {
    for (Entry& entry : entries) {
        if (!entry.original || !matches(entry)) continue;
        if (Object* object = TakeFrom(entry)) return object;
    }
    return nullptr;
}

}  // namespace

void Pool::Declare(Object& original, int amount, bool grows) {
    std::erase_if(entries, [](const Entry& entry) { return !entry.original; });  // their scene has ended
    Prepare(original, amount, grows);
}

void Pool::Prepare(Object& original, int amount, bool grows) {
    Entry& entry = EntryOf(original, grows);
    while (static_cast<int>(entry.copies.size()) < amount) entry.Grow();
}

Object* Pool::Take(std::string_view name) {
    return TakeWhere([name](const Entry& entry) { return entry.name == name; });
}

Object* Pool::TakeByTag(std::string_view tag) {
    return TakeWhere([tag](const Entry& entry) { return entry.tag == tag; });
}

Object* Pool::Template(std::string_view name) {
    for (const Entry& entry : entries) {
        if (entry.original && entry.name == name) return entry.original.Get();
    }
    return nullptr;
}

void Pool::Clear() { entries.clear(); }

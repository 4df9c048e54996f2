/*
 * Lets references notice that their target is gone, through a counted Memory that can outlive it.
 * The first Hold makes the Memory, and it goes with its last holder even if the target lives on.
 * While a Copying exists, references that are constructed or assigned are also noted in one shared
 * list, so that they can be redirected.
 */
#include "platform/stage/ref.h"

#include <stdexcept>
#include <vector>

namespace {
std::vector<RefBase*>* noted = nullptr;

void Note(RefBase* ref) {
    if (noted) noted->push_back(ref);
}
}  // namespace

Living::~Living() {
    if (!memory) return;
    memory->target = nullptr;
    if (memory->holders == 0) delete memory;
}

RefBase::RefBase(Living* target) {
    Hold(target);
    Note(this);
}

RefBase::RefBase(const RefBase& other) : memory(other.memory), life(other.life) {
    if (memory) ++memory->holders;
    Note(this);
}

RefBase::RefBase(RefBase&& other) noexcept : memory(std::exchange(other.memory, nullptr)), life(other.life) {
    Note(this);
}

RefBase::~RefBase() {
    // Temporaries and moved vector elements die while a copy is made; the list must not keep
    // pointers to them.
    if (noted) std::erase(*noted, this);
    Release();
}

RefBase& RefBase::operator=(const RefBase& other) {
    // Counted up before Release, or assigning a reference to itself could delete the Memory it is
    // about to take.
    if (other.memory) ++other.memory->holders;
    Release();
    memory = other.memory;
    life = other.life;
    Note(this);
    return *this;
}

RefBase& RefBase::operator=(RefBase&& other) noexcept {
    std::swap(memory, other.memory);
    std::swap(life, other.life);
    Note(this);
    return *this;
}

void RefBase::Gone() { throw std::runtime_error("used an object that no longer exists"); }

void RefBase::Hold(Living* target) {
    if (!target) return;
    if (!target->memory) target->memory = new Living::Memory{target, 0};
    memory = target->memory;
    ++memory->holders;
    life = target->Life();
}

void RefBase::Release() {
    if (memory && --memory->holders == 0) {
        if (memory->target) memory->target->memory = nullptr;
        delete memory;
    }
    memory = nullptr;
}

Copying::Copying() { noted = new std::vector<RefBase*>; }

Copying::~Copying() { delete std::exchange(noted, nullptr); }

void Copying::Point(RefBase& ref, Living* target) {
    ref.Release();
    ref.Hold(target);
}

std::span<RefBase*> Copying::Noted() { return *noted; }

#pragma once

#include <cstdint>
#include <span>
#include <utility>

class RefBase;

/// The base of everything that a Ref can point to: objects and components of the stage.
class Living {
public:
    Living() = default;
    Living(const Living&) {}  // No reference points to the copy yet.
    Living& operator=(const Living&) { return *this; }
    virtual ~Living();

    /// Counts how often a pool has handed the object out: a reference from an earlier life can tell (see SameLife).
    uint32_t Life() const { return life; }
    void BeginLife() { ++life; }

private:
    friend class RefBase;
    struct Memory {
        Living* target;
        uint32_t holders;
    };
    Memory* memory = nullptr;
    uint32_t life = 0;
};

/// The part of a reference that does not depend on the target's type.
class RefBase {
public:
    RefBase() = default;
    explicit RefBase(Living* target);
    RefBase(const RefBase& other);
    RefBase(RefBase&& other) noexcept;
    RefBase& operator=(const RefBase& other);
    RefBase& operator=(RefBase&& other) noexcept;
    ~RefBase();

    /// True if the target still exists, and no pool has handed it out again since this reference was taken.
    bool SameLife() const { return Target() && Target()->Life() == life; }
    bool operator==(const RefBase& other) const { return Target() == other.Target(); }

protected:
    Living* Target() const { return memory ? memory->target : nullptr; }
    /// Throws, since the target was deleted: that ends the handler which followed the reference, but not the game.
    [[noreturn]] static void Gone();

private:
    friend class Copying;
    void Hold(Living* target);
    void Release();

    Living::Memory* memory = nullptr;
    uint32_t life = 0;
};

/// Points to an object or component, and to nothing once that is deleted. Following it then throws; `Get` returns null.
/// T may be incomplete where the reference is only stored.
template <class T>
class Ref : public RefBase {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : RefBase(target) {}
    Ref(T& target) : RefBase(&target) {}

    T* Get() const { return static_cast<T*>(Target()); }
    T* operator->() const { return Target() ? Get() : (Gone(), nullptr); }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Target() != nullptr; }
    bool operator==(const Ref& other) const { return Target() == other.Target(); }
    bool operator==(const T* other) const { return Get() == other; }
};

/// While one exists, it notes every reference that is made or copied. `Redirect` then makes those that point to an
/// original point to its copy. This is how a copied template refers to its own parts.
class Copying {
public:
    Copying();
    ~Copying();
    /// `copyOf` returns the copy of an original, or null if it was not copied.
    template <class CopyOf>
    void Redirect(CopyOf&& copyOf) {
        for (RefBase* ref : Noted()) {
            if (Living* copy = ref->Target() ? copyOf(ref->Target()) : nullptr) Point(*ref, copy);
        }
    }

private:
    static void Point(RefBase& ref, Living* target);
    static std::span<RefBase*> Noted();
};

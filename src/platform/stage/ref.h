#pragma once

#include <cstdint>
#include <span>
#include <utility>

class RefBase;

/// What can be remembered across frames: objects and components of the stage.
class Living {
public:
    Living() = default;
    Living(const Living&) {}  // A copy is somebody else: nobody remembers it yet.
    Living& operator=(const Living&) { return *this; }
    virtual ~Living();

    /// Counts the lives of a pooled object: a reference taken in an earlier one can tell.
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

/// The part of a reference that needs to know nothing about its target.
class RefBase {
public:
    RefBase() = default;
    explicit RefBase(Living* target);
    RefBase(const RefBase& other);
    RefBase(RefBase&& other) noexcept;
    RefBase& operator=(const RefBase& other);
    RefBase& operator=(RefBase&& other) noexcept;
    ~RefBase();

    /// True when the target still leads the life in which it was remembered.
    bool SameLife() const { return Target() && Target()->Life() == life; }
    bool operator==(const RefBase& other) const { return Target() == other.Target(); }

protected:
    Living* Target() const { return memory ? memory->target : nullptr; }
    /// Throws: whoever follows a reference to somebody who is gone ends its handler, not the game.
    [[noreturn]] static void Gone();

private:
    friend class Copying;
    void Hold(Living* target);
    void Release();

    Living::Memory* memory = nullptr;
    uint32_t life = 0;
};

/// Remembers an object or component and reads as "none" once it is gone. Following it then throws; `Get` answers null.
/// T may be incomplete where the reference is only kept.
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

/// While it lives, references that are copied are noted; afterwards those that point at an original
/// can be pointed at its copy. This is how a copied template refers to its own parts.
class Copying {
public:
    Copying();
    ~Copying();
    /// `copyOf` answers with the copy of an original, or null when it was not copied.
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

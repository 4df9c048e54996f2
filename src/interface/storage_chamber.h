#pragma once

#include <string_view>

#include "platform/stage/component.h"
#include "state/stocks.h"

class MapBar;
struct StorageKind;

/// A chamber that stores goods. Seven chambers share this class and differ in their row of the storage kinds.
class StorageChamber : public Component {
public:
    void Created() override;

    /// The chamber with this number, or null while it is not built.
    static StorageChamber* Of(int chamber);

    /// Handles a piece that the player's ant has just dropped: it is stored here after a while, passed on, or fades.
    void CheckDropped(Object& piece);
    /// Stores what one of the colony's workers brings, at once, if there is room.
    void Deliver(const Object& piece);

private:
    bool Takes(const Object& piece) const;
    bool IsTreasure(const Object& piece) const;
    /// What the hive's treasure is worth today.
    Goods Treasure() const;
    Handler TakeTreasure(Ref<Object> treasure);
    void Book(const Object& treasure);
    void PassOn(Object& piece);
    Routine Store(Ref<Object> piece);
    void Add(int amount, Vec2 where);
    /// The "+" above what was stored.
    void ShowPlus(Vec2 where) const;

    const StorageKind* kind = nullptr;
    Ref<MapBar> bar;
    bool processing = false;
};

struct FoodChamber {
    /// Call it after fungus was added by other means, such as a gift.
    static void StoreFood();
    /// Call it when a piece with this tag has become fungus. The running seasonal event counts its own pieces, even if
    /// there was no room for the fungus.
    static void RaiseActivity(std::string_view piece);
};

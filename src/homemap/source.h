#pragma once

#include "platform/stage/component.h"

struct SourceKind;

/// A thing that the colony gathers from: leaves, seeds, resin, water, an event's item or a carcass. What differs stands
/// in its row of the source kinds, found by the object's tag.
class Source : public Component {
public:
    float currentammount = 0;
    float totalammount = 20;

    void Created() override;

    /// Takes one unit. A source that runs dry is full again elsewhere at once; the player is told when the workers
    /// gathered from it. What never runs dry loses nothing.
    void GetResource();
    /// A piece as an ant carries it, switched on; null when the pool has none.
    Object* getRes() const;
    /// After a saved amount was written into `currentammount`.
    void UpdateWhenStart();
    /// The day of an event's item is over.
    void Depleted();

    const SourceKind& Kind() const;

private:
    void ShowAmount();
    void TellDepleted();
    void Respawn();
    Vec2 FreeSpotInMeadow() const;
};

#pragma once

#include <string_view>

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
    /// The same for an ant that carries it home, as the piece that this kind gives or as another one, switched on. Null
    /// when the pool has none: then nothing is taken.
    Object* TakePiece(std::string_view piece);
    Object* TakePiece();
    /// What is saved of it: with all that is still on its way home, but never more than when it is full.
    float Kept() const;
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

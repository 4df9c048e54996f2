#pragma once

#include <string_view>

#include "platform/stage/component.h"

struct SourceKind;

/// A thing that the colony gathers from: leaves, seeds, resin, water, an event's item or a carcass. Its `SourceKind`,
/// found by the object's tag, tells how it differs from the others.
class Source : public Component {
public:
    float currentammount = 0;
    float totalammount = 20;

    void Created() override;

    /// Takes one unit. When leaves, seeds or resin run dry, the source moves to a new spot and is full again; an empty
    /// carcass disappears. The player is told if the workers were gathering there. Other sources never run dry.
    void GetResource();
    /// Takes one unit and returns it as an active object for an ant to carry: the usual piece of this source, or one
    /// with the given tag. Null if the pool has none left; then nothing is taken.
    Object* TakePiece(std::string_view piece);
    Object* TakePiece();
    /// The amount to be saved. It includes pieces that are still on their way home, but never exceeds a full source.
    float Kept() const;
    /// To be called after a saved amount was written into `currentammount`.
    void UpdateWhenStart();
    /// Called when the day of an item is over that began at this server second.
    void Depleted(int64_t since);

    const SourceKind& Kind() const;

private:
    void ShowAmount();
    void TellDepleted();
    void Respawn();
    Vec2 FreeSpotInMeadow() const;
};

#pragma once

#include <string_view>

#include "platform/stage/ref.h"
#include "texts/text.h"

class Object;
struct Species;

/// How one kind of source differs from the others.
struct SourceKind {
    enum Refill { Never, InMeadow, OnTree };

    std::string_view tag;
    std::string_view piece;   ///< pool tag of what an ant carries away
    Text title;               ///< of the source, when the player touches it
    Text pieceTitle;          ///< of the piece in the ant's mouth
    std::string_view icon;    ///< of the touch menu, and of messages about it
    int (*full)() = nullptr;  ///< units after a refill; `nullptr` if it never runs dry
    Refill refill = Never;
    std::string_view pictures = {};      ///< followed by 1 (full) to 4 (nearly gone)
    Ref<Object>& (*chosen)() = nullptr;  ///< where the workers gather this kind
    bool* (*flag)() = nullptr;           ///< set while one is chosen
    int event = 0;                       ///< number of the seasonal event that it belongs to
};

/// By the tag of the source; null for other objects. All carcasses ("Dead...") share one row.
const SourceKind* SourceKindOf(std::string_view tag);
/// By what an ant carries away from it.
const SourceKind* SourceKindOfPiece(std::string_view tag);
/// "DeadSpider" is a spider's carcass; null for everything else.
const Species* SpeciesOfCarcass(std::string_view tag);

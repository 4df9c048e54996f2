#pragma once

#include <string_view>

#include "platform/stage/component.h"

class Sprite;
struct Clip;

/// A body of many pieces that winds along the way of its head: each piece stays 0.4 behind the one before it. It sits
/// on the object that walks, which is the head.
class LongBody : public Component {
public:
    static constexpr float spacing = 0.4f;

    /// Takes the pieces that are drawn for a kind of creature, from the neck to the tail: its clips "piece1", "piece2"
    /// and so on, each of them a whole stride. If it has none, the body is as short as any other.
    void Wear(std::string_view kind);
    /// Lays the pieces behind the head: straight, or curled by so many degrees from piece to piece.
    void LieDown(float curl = 0);

    /// The direction from the tail to the head, of length 1.
    Vec2 Along() const;
    /// Where it ends.
    Vec2 Tail() const;

    void Enabled() override { LieDown(); }
    void LateFrame() override;

private:
    struct Piece {
        Ref<Object> object;
        Ref<Sprite> sprite;
        const Clip* stride = nullptr;
        Vec2 place;  // on the map, not relative to the head
    };
    void Grow(size_t length);
    /// Gives a piece the head's skin and opacity.
    void Show(const Piece& piece, const Sprite& head, size_t frame) const;

    std::vector<Piece> pieces;  // the last one is the neck, so that those in front lie over those behind
    size_t length = 0;          // how many of them are in use
    float walked = 0;
    Vec2 before;  // where the head was
};

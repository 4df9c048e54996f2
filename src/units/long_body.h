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
    /// and so on, each of them a whole stride. None: the body is as short as any other.
    void Wear(std::string_view kind);
    /// Lies behind its head, straight or, with so many degrees from piece to piece, rolled up.
    void LieDown(float curl = 0);

    /// The way from the tail to the head, of length 1.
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
        Vec2 place;  // on the map, whatever the head does
    };
    void Grow(size_t length);
    /// Looks as the head does: its skin, how faint it is.
    void Show(const Piece& piece, const Sprite& head, size_t frame) const;

    std::vector<Piece> pieces;  // the last one is the neck, so that those in front lie over those behind
    size_t length = 0;          // so many of them are worn
    float walked = 0;
    Vec2 before;  // where the head was
};

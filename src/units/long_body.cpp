/*
 * Draws a long body as a row of pieces that trail behind the owner. Wear counts the pieces that a
 * kind has, lets Grow add objects if there are too few, and has LieDown lay them out. After that
 * LateFrame drags each piece behind the one before it, and Show picks its picture. `pieces` runs
 * from the tail to the head, with spare pieces switched off at its front.
 */
#include "units/long_body.h"

#include <ranges>

#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

static const Behaviour known("LongBody", Behaviour::Adds<LongBody>);

namespace {
constexpr float bends = 38;     // degrees at most, from piece to piece
constexpr float stride = 1.2f;  // map units
}  // namespace

void LongBody::Wear(std::string_view kind) {
    std::vector<const Clip*> drawn;
    for (const Animation::Row& row : Animation::Of(kind).rows) {
        if (row.flag.starts_with("piece")) drawn.push_back(row.clip);
    }
    length = drawn.size();
    Grow(length);
    for (size_t i = 0; i < pieces.size(); ++i) {
        // Counted from the back, as the last piece is the one next to the head. With 6 pieces and
        // a length of 4, pieces[5] to pieces[2] are worn, and pieces[2] is the tail.
        Piece& piece = pieces[pieces.size() - 1 - i];
        piece.object->SetActive(i < length);
        piece.stride = i < length ? drawn[i] : nullptr;
    }
    LieDown();
}

void LongBody::Grow(size_t wanted) {
    const Sprite& head = *owner.Below<Sprite>();
    while (pieces.size() < wanted) {
        Object& object = head.owner.AddChild("piece");
        Sprite& sprite = object.Add<Sprite>();
        sprite.layer = head.layer;
        sprite.order = head.order - 1;
        sprite.shadow = head.shadow;
        sprite.rim = head.rim;
        sprite.ShareTint("ants");
        pieces.push_back({object, sprite});
    }
}

void LongBody::LieDown(float curl) {
    const Vec2 apart{spacing * owner.Scale().x, 0};
    // Setting `before` as well keeps a jump to a new place out of `walked`, so the legs don't run
    // on.
    Vec2 place = before = owner.Position();
    float turn = owner.Turn();
    // Each piece turns by `curl` degrees more than the one before it, so 0 gives a straight body.
    for (Piece& piece : std::views::reverse(pieces)) piece.place = place -= Turned(apart, turn += curl);
    LateFrame();
}

Vec2 LongBody::Tail() const { return length ? pieces[pieces.size() - length].place : owner.Position(); }
Vec2 LongBody::Along() const { return length ? (owner.Position() - Tail()).Unit() : owner.Forward(); }

void LongBody::LateFrame() {
    if (!length) return;
    Vec2 leader = owner.Position();
    float turn = owner.Turn();
    walked += Distance(leader, before);
    before = leader;
    const Sprite& head = *owner.Below<Sprite>();
    const Vec2 apart{spacing * owner.Scale().x, 0};
    for (size_t i = 0; i < length; ++i) {
        Piece& piece = pieces[pieces.size() - 1 - i];
        const float bend = TurnBetween(turn, TurnOf(leader - piece.place));
        // The limit counts from the piece before, not from the head: if the head is at 0 and the
        // first piece would need 50, it gets 38, and the second may reach 76.
        turn += std::clamp(bend, -bends, bends);
        // The piece is pulled to a fixed distance behind its leader, and is then the leader of the
        // next one.
        piece.place = leader = leader - Turned(apart, turn);
        piece.object->SetPosition(piece.place);
        piece.object->SetTurn(turn);
        const auto frames = piece.stride->frames.size();
        // One stride plays all frames once, and each piece is a frame ahead of the one before it.
        // After 0.65 units with 8 frames, the first piece shows frame 4 and the second frame 5.
        Show(piece, head, (static_cast<size_t>(walked / stride * static_cast<float>(frames)) + i) % frames);
    }
}

void LongBody::Show(const Piece& piece, const Sprite& head, size_t frame) const {
    Sprite& sprite = *piece.sprite;
    if (sprite.Skin() != head.Skin()) sprite.SetSkin(head.Skin());
    if (&sprite.Shown() != piece.stride->frames[frame]) sprite.Show(*piece.stride->frames[frame]);
    sprite.alpha = head.alpha;
}

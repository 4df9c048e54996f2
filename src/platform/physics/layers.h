#pragma once

#include <string_view>

/// A table of which physics layers meet. All layers meet each other, unless a row says otherwise:
///
///     <layer name="Ants" passes="Ants Walls"/>   ants don't touch or notice ants or walls; Walls needn't list Ants
///     <layer name="HitBoxes" passes="all"/>
///     <layer name="Ground" finger="last"/>       found by Physics::At only where nothing else lies
///     <layer name="Areas" finger="never"/>
///
/// The game's rows stand in a layout of their own: `Layout::Load("layers")` once, at the start.
class Layers {
public:
    /// Lets two layers pass through each other unnoticed; "all" means every layer, including those without a row.
    static void Pass(std::string_view layer, std::string_view other);
    enum class Finger : unsigned char { First, Last, Never };
    static void SetFinger(std::string_view layer, Finger finger);
    static void Clear();

private:
    friend class PhysicsWorld;
    static int Row(std::string_view layer);
    static bool Meet(int row, int other);
    static Finger FingerOf(int row);
};

#pragma once

#include <string_view>

/// Which layers meet, as one table. Everybody meets everybody, unless a row says otherwise:
///
///     <layer name="Ants" passes="Ants Walls"/>   neither touch nor notice each other; one of the two rows is enough
///     <layer name="HitBoxes" passes="all"/>
///     <layer name="Ground" finger="last"/>       found by Physics::At only where nothing else lies
///     <layer name="Areas" finger="never"/>
///
/// The game's rows stand in a layout of their own: `Layout::Load("layers")` once, at the start.
class Layers {
public:
    /// These two pass through each other, unnoticed; "all" is everybody, also those without a row.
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

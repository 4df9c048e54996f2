#pragma once

#include <functional>

/// What a widget calls when something was done to it. It belongs to that widget alone: a copy of the widget (see
/// Object::Copy) begins without, since the function knows the things around the original.
template <class Signature>
class Callback : public std::function<Signature> {
    using Function = std::function<Signature>;

public:
    Callback() = default;
    Callback(const Callback&) : Function() {}
    using Function::operator=;
    Callback& operator=(const Callback& other) = default;

    /// To be called later, whatever the widget is told meanwhile.
    Function Kept() const { return static_cast<const Function&>(*this); }
};

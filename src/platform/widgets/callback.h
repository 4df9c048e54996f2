#pragma once

#include <functional>

/// A function that a widget calls, such as `pressed` or `changed`. A copy of the widget (see Object::CopyInactive)
/// begins without one, since the function refers to the objects around the original.
template <class Signature>
class Callback : public std::function<Signature> {
    using Function = std::function<Signature>;

public:
    Callback() = default;
    Callback(const Callback&) : Function() {}
    using Function::operator=;
    Callback& operator=(const Callback& other) = default;

    /// A copy, which can still be called after the widget was given another function.
    Function Kept() const { return static_cast<const Function&>(*this); }
};

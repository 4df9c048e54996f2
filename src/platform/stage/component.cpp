#include "platform/stage/component.h"

#include <cxxabi.h>

#include "platform/stage/object.h"
#include "platform/stage/stage.h"

Component::Component() : owner(*Object::adding) {}

Component::Component(const Component& other)
    : Living(other), HandlerHome(other), owner(*Object::adding), switchedOn(other.switchedOn) {}

namespace {
Routine CallLater(double seconds, std::function<void()> then) {
    co_await Seconds(seconds);
    then();
}
}  // namespace

RoutineHandle Component::After(double seconds, std::function<void()> then) {
    return Start(CallLater(seconds, std::move(then)));
}

void Component::SetSwitchedOn(bool on) {
    if (switchedOn == on) return;
    switchedOn = on;
    if (enabled) Stage::ListHandlers(*this, on);
}

void Component::LogError() const { Stage::LogError(*this, "a waiting handler"); }

const char* Component::TypeName() const {
    static std::unordered_map<std::type_index, std::string> names;
    std::string& name = names[typeid(*this)];
    if (name.empty()) {
        int status = 0;
        char* readable = abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, &status);
        name = readable ? readable : typeid(*this).name();
        std::free(readable);
    }
    return name.c_str();
}

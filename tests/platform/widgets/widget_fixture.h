#pragma once

#include <gmock/gmock.h>

#include <gtest/gtest.h>

#include "platform/input/keyboard.h"
#include "platform/input/touch.h"
#include "platform/picture/canvas.h"
#include "platform/stage/stage.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/widget.h"

/// Widgets on a canvas of 1280 by 720 points, and functions that touch them as a finger does.
class WidgetTest : public testing::Test {
protected:
    void SetUp() override {
        Stage::Clear();
        Touches::Forget();
        Interface::Open();
    }
    void TearDown() override {
        Stage::Clear();
        Stage::hooks.input = nullptr;
        Canvas::drawInterface = nullptr;
    }

    template <class T>
    static T& Put(Vec2 at, Vec2 size = {}, Object* in = nullptr, std::string_view name = "widget") {
        Object& object = in ? in->AddChild(name) : Stage::Add(name);
        object.SetLocalPosition(at);
        T& widget = object.Add<T>();
        widget.size = size;
        return widget;
    }

    static void RunFrames(int amount) {
        for (int i = 0; i < amount; ++i) Stage::RunFrame(1.0 / 60);
    }
    // Places are points of the canvas.
    static void Press(Vec2 at, int finger = 0) {
        while (!Interface::Hears(Canvas::ToScreen(at))) RunFrames(1);
        Touches::Press(finger, Canvas::ToScreen(at));
        RunFrames(1);
    }
    static void Move(Vec2 to, int finger = 0) {
        Touches::Move(finger, Canvas::ToScreen(to));
        RunFrames(1);
    }
    static void Lift(int finger = 0) {
        Touches::Lift(finger);
        RunFrames(1);
    }
    static void Tap(Vec2 at) {
        Press(at);
        Lift();
    }
};

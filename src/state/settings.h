#pragma once

#include <string>

#include "platform/stage/vec.h"
#include "state/puntos.h"

/// What the player has set on this device, and the news shown on it.
struct SettingsState {
    // 1 is on.
    int music = 1;
    int sfx = 1;
    int shownoti = 1;
    int showcompletedq = 0;  // claimed quests stay in the list

    bool joystickmode = false;
    bool zoomlock = false;

    // Where the player has moved the controls (see ChosenPlace).
    Vec2 joypos;
    Vec2 atkpospvp;    // attack buttons in raids
    Vec2 recpospvp;    // recruiting buttons in raids
    Vec2 atkposcoop1;  // attack buttons in the three co-op rooms
    Vec2 atkposcoop2;
    Vec2 atkposcoop3;

    // News, shown once per version.
    int infover = 0;  // their version
    std::string infotitle;
    std::string infotext;
    std::string infoimg1;  // base64
};

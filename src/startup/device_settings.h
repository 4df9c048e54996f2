#pragma once

/// Takes what the player chose on this device into `Puntos`: language, sounds, controls. Damaged values fall back.
void ReadDeviceSettings();

#pragma once

/// Reads what the player chose on this device into `Puntos`: language, sounds, controls. Damaged settings get their
/// defaults.
void ReadDeviceSettings();

#pragma once

/// Writes the labels of the scene in the current language.
class LoadText {
public:
    static void ChangeText();
};

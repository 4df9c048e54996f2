#pragma once

#include "platform/stage/component.h"
#include "platform/widgets/callback.h"

/// A panel that the player opens and closes, and the button that does it, which may stand anywhere around:
///
///     <panel name="armypanel" title="army" closes="yes" dims="yes" active="no" does="Window"> ... </panel>
///     <button name="armybt" opens="armypanel"/>
///
/// One is open at a time: whoever opens closes the others. A window in another one lies on it, and goes with it. The
/// map stands apart (`does="SideWindow"`): it stays open beside the others, and meanwhile the ant can be steered.
/// One that asks on behalf of any other lies over them all (`does="TopWindow"`) and goes with whichever closes.
/// `Puntos.map.menuopen` follows by itself.
class GameWindow : public Component {
public:
    enum class Stands { Alone, Apart, OnTop };
    explicit GameWindow(Stands stands = Stands::Alone) : stands(stands) {}

    /// What opening and closing set off, in whatever way it came about; given by the class that fills the window.
    Callback<void()> opened, closed;

    void Open();
    void Close();
    /// As its buttons do, with their sound.
    void Toggle();
    bool IsOpen() const;
    /// While it waits for an answer it can't be closed, nor can the window on which it lies. Whoever tried to is heard
    /// when the wait is over.
    void Wait(bool waits);

    /// All but those that stand apart.
    static void CloseAll();

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    /// Taps on the map belong to an open window.
    static void TellPlayer();
    bool IsApart() const { return stands == Stands::Apart; }
    bool GoesWith(const GameWindow& other) const;

    Stands stands;
    bool waiting = false, leaving = false;
};

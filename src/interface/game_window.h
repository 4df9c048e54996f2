#pragma once

#include "platform/stage/component.h"
#include "platform/widgets/callback.h"

/// A panel that the player opens and closes, and the button for it. One of the objects around the button must contain
/// the panel:
///
///     <panel name="armypanel" title="army" closes="yes" dims="yes" active="no" does="Window"> ... </panel>
///     <button name="armybt" opens="armypanel"/>
///
/// One window is open at a time: opening one closes the others. A window inside another one lies on top of it and
/// closes with it. A `SideWindow`, such as the map, stands apart: it stays open beside the others, and the ant can be
/// steered while it is open. A `TopWindow` asks a question on behalf of any other window: it lies over them all, and
/// closes as soon as one of them closes, but not with another question. `Puntos.map.menuopen` is updated automatically.
class GameWindow : public Component {
public:
    enum class Stands { Alone, Apart, OnTop };
    explicit GameWindow(Stands stands = Stands::Alone) : stands(stands) {}

    /// Called when the window has opened or closed, for whatever reason; set by the class that fills the window.
    Callback<void()> opened, closed;

    void Open();
    void Close();
    /// Opens or closes it as its buttons do, with their sound.
    void Toggle();
    bool IsOpen() const;
    /// While the window waits for an answer, neither it nor the window below it can be closed. If the player tried to,
    /// they close when the wait is over.
    void Wait(bool waits);

    /// The window as the player sees it now, until it is closed or opened anew. Whatever waits for an answer remembers
    /// it and closes only this one: by then, the player may look at something else in the same window.
    class Opening {
    public:
        explicit Opening(GameWindow& window) : window(window), number(window.openings) {}
        bool Lasts() const { return window && window->IsOpen() && window->openings == number; }
        void Close() const {
            if (Lasts()) window->Close();
        }

    private:
        Ref<GameWindow> window;
        int number;
    };

    /// Closes all windows except those that stand apart. Those that wait for an answer close, too, so that they don't
    /// cover the next one; what was confirmed in them goes on.
    static void CloseAll();

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    /// Updates `Puntos.map.menuopen`: while it is set, all taps belong to the open window.
    static void TellPlayer();
    bool IsApart() const { return stands == Stands::Apart; }
    bool GoesWith(const GameWindow& other) const;

    Stands stands;
    int openings = 0;  // so far
    bool waiting = false, leaving = false;
};

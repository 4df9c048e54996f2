#pragma once

#include <functional>

#include "platform/picture/pixels.h"
#include "platform/stage/vec.h"

/// Pages on the graphics card, named by number. They are loaded when first drawn, and again after the window was closed
/// and another opened.
class Textures {
public:
    enum class Use { Once, Repeated, Letters, Painted };
    /// `instead` is a page that is no longer needed: its number is used again.
    static int Add(std::function<Pixels()> load, Use use = Use::Once, int instead = -1);
    /// Begins to load a page that will be drawn soon: `load` runs in a thread of its own.
    /// Does nothing without a window.
    static void Prepare(int page);
    /// Whether a page is loaded, so that it can be drawn without waiting.
    static bool Ready(int page);
    /// Whether a page is on the card already. If not, it is loaded and put there, but only one page a frame: large ones
    /// take a while.
    static bool AtHand(int page);
    /// Waits for all that are being loaded, and puts them on the card.
    static void FinishLoading();
    /// Puts letters on a page.
    static void Write(int page, int x, int y, const Pixels& part);

    // --- Pages that the game paints by itself, `Use::Painted`: their first row is the lowest ---
    static int AddPainted() { return Add({}, Use::Painted); }
    /// Frees what was painted; the page can be painted again.
    static void Clear(int page) { Add({}, Use::Painted, page); }
    /// Everything drawn from now on goes to this page, until PaintOnWindow.
    static void PaintOn(int page, int width, int height);
    static void PaintOnWindow();
    /// Whether neighbouring pixels are mixed when the page is drawn, as they are by default. A page whose pixels lie
    /// exactly on those of the screen looks the same without, and is drawn faster if there is no graphics card.
    static void Smooth(int page, bool smooth);
    /// False once what was painted or written on a page is lost: because the window was closed, or because the page
    /// wasn't drawn for long.
    static bool Holds(int page);

    static void Bind(int page);
    /// In pixels, once it is bound.
    static Vec2 SizeOf(int page);
    /// Binds the copy of the page that was halved so often, for pictures that are drawn smaller than they are. The
    /// driver could choose a copy by itself, but does so for every pixel: without a graphics card that takes long.
    static void BindCopy(int page, int halvings);
    /// Frees pages that were not drawn for a while; they are loaded again when needed. Letters stay: no file has them.
    static void DropUnused();
    /// The scene ends: pages that the next one doesn't use are freed a moment later.
    static void LeaveScene();
    /// The window is being closed: frees everything on the card.
    static void Forget();
};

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
    /// Begins to load a page beside the game, since it will be drawn soon: `load` runs in a thread of its own.
    /// Does nothing without a window.
    static void Prepare(int page);
    /// It can be drawn without waiting for it.
    static bool Ready(int page);
    /// The same for what waits until all its pages are on the card. One a frame goes there: large ones take a while.
    static bool AtHand(int page);
    /// Waits for all that are being loaded, and puts them on the card.
    static void FinishLoading();
    /// Puts letters on a page.
    static void Write(int page, int x, int y, const Pixels& part);

    // --- Pages that the game paints by itself, `Use::Painted`: their first row is the lowest ---
    static int AddPainted() { return Add({}, Use::Painted); }
    /// Frees what was painted; the page can be painted again.
    static void Clear(int page) { Add({}, Use::Painted, page); }
    /// Whatever is drawn from now on goes to this page, until PaintOnWindow.
    static void PaintOn(int page, int width, int height);
    static void PaintOnWindow();
    /// Whether neighbouring pixels are mixed when the page is drawn; they are unless told otherwise. What lies pixel on
    /// pixel looks the same without, and is drawn faster where there is no graphics card.
    static void Smooth(int page, bool smooth);
    /// False once what was painted or written is lost: with the window, or since nobody looked at it for long.
    static bool Holds(int page);

    static void Bind(int page);
    /// In pixels, once it is bound.
    static Vec2 SizeOf(int page);
    /// The same halved so often, for what is drawn smaller than it is. A driver could choose by itself, but does it for
    /// every pixel: without a graphics card that takes long.
    static void BindCopy(int page, int halvings);
    /// Frees what was not drawn for a while; it is loaded again when it is needed. Letters stay: nobody has a copy.
    static void DropUnused();
    /// What was only seen in the scene that ends is freed a moment later.
    static void LeaveScene();
    /// The window is gone.
    static void Forget();
};

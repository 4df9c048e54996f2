#pragma once

#include <vector>

#include "platform/stage/colour.h"
#include "platform/widgets/widget.h"

struct Picture;

/// A window or another area with widgets on it. It pops open when its object becomes active, and closes quickly when
/// that becomes inactive: for the game it is closed at once, only its picture stays for a moment.
///
///     <panel name="BuildWindow" size="900 560" title="upgrade" closes="yes" dims="yes"> ... </panel>
///
/// The picture is `ui/paper` unless another is named; `picture=""` only groups, `colour="#000000"` is a plain area.
/// `title` is a key and becomes the label "title"; `closes` adds the button "close", which makes the panel inactive.
/// With `pops="no"` it opens and closes without an animation.
class Panel : public Widget {
public:
    const Picture* picture = nullptr;
    /// Fills the panel, behind its picture; transparent by default. With neither of them, fingers go through.
    Colour colour{0, 0, 0, 0};
    /// Darkens everything below it and lets no finger through.
    bool dims = false;
    bool pops = true;

    Panel();
    Panel(const Panel& other);
    ~Panel() override;
    Vec2 OwnSize() const override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    Stand StandIn(const Stand& outer) const override;
    float Opacity() const override;
    bool Has(Vec2 inside, Vec2 full) const override;
    void Enabled() override;
    void Disabled() override;

    /// It was opened, but is not drawn until its pictures are loaded.
    bool awaited = false;

    /// Closed panels whose pictures are still seen.
    static const std::vector<Panel*>& Closing();
    static bool IsClosing(const Object& object);

private:
    float open = 1;  // grows a little beyond 1 while it pops open
    unsigned long madeIn;
};

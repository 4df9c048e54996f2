#include "platform/picture/map_drawing.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/events.h"

namespace {

/// The crab's beach: at Christmas it lies in snow.
class CrabBeach : public Component {
public:
    void Enabled() override {
        for (const char* part : {"tilesnow", "snow"}) owner.Need(part).SetActive(Puntos.events.xcrabcoop);
        MapDrawing::snow = Puntos.events.xcrabcoop ? 1 : 0;
    }
    void Disabled() override { MapDrawing::snow = 0; }
};
const Behaviour known("CrabBeach", Behaviour::Adds<CrabBeach>);

}  // namespace

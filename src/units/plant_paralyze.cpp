#include "platform/stage/layout.h"
#include "platform/stage/object.h"

namespace {

constexpr double stands = 7;  // real seconds

/// The plant that the player places to paralyse creatures: it withers on the real clock.
class PlantParalyze : public Component {
public:
    void Enabled() override { Start(AutoDis()); }

private:
    Routine AutoDis() {
        co_await RealSeconds(stands);
        owner.SetActive(false);
    }
};
const Behaviour known("PlantParalyze", Behaviour::Adds<PlantParalyze>);

}  // namespace

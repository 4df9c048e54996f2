#include "pvp/defence/dragger.h"

#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/list.h"
#include "pvp/defence/battle_defense_menu.h"
#include "state/raid.h"

static const Behaviour known("Dragger", Behaviour::Adds<Dragger>);

namespace {

constexpr float inArea = 0.54f;  // of its size in the list

/// By `position`, from 1 on.
struct Area {
    const char* name;
    std::array<int, 12>* taken;
};
constexpr Area areas[] = {{"outcollider", &Puntos.raid.defposout},
                          {"incollider", &Puntos.raid.defposin},
                          {"queencollider", &Puntos.raid.defpos}};

const Object& AreaOf(int pos) { return BattleDefenseMenu::The()->owner.Need(areas[pos - 1].name); }

}  // namespace

void Dragger::Created() {
    origpos = owner.Parent();
    listScale = owner.LocalScale();
    auto& drag = owner.Need<Drag>("");
    drag.dragged = [this](Vec2 way) { owner.SetLocalPosition(owner.LocalPosition() + way); };
    drag.dropped = [this] { Drop(); };
}

void Dragger::Drop() {
    const Vec2 middle = owner.Get<Widget>()->Place().middle;
    Clear();
    if (!owner.InScene()) return;
    Puntos.raid.defchanged = true;
    for (int pos = 1; pos <= std::ssize(areas); ++pos) {
        if (AreaOf(pos).Get<Widget>()->Place().Has(middle)) AssignPos(pos);
    }
    if (position != 0) SoundFxs::MenuClick();
}

void Dragger::AssignPos(int pos) {
    if (pos < 1 || pos > std::ssize(areas)) return Clear();
    auto& taken = *areas[pos - 1].taken;
    const auto free = std::ranges::find(taken, 0);
    if (free == taken.end()) return;
    *free = 1;
    Settle(*AreaOf(pos).Need<List>("slots").Entries().at(static_cast<size_t>(free - taken.begin())), inArea, pos);
}

void Dragger::Clear() { Settle(*origpos, 1, 0); }

void Dragger::Settle(Object& place, float size, int pos) {
    position = pos;
    owner.Attach(&place, false);
    owner.SetLocalPosition({});
    owner.SetLocalScale(listScale * size);
    owner.Get<Widget>()->pressable = pos == 0;
    owner.Need("creature/text").SetActive(pos == 0);  // too small to be read there
}

void Dragger::AssignUnit() {
    if (creature) creature->pos = position;
}

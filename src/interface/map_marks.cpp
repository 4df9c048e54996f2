#include "interface/map_marks.h"

#include "colony/def_point.h"
#include "homemap/move_player.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "platform/widgets/map_view.h"
#include "state/home_map.h"
#include "units/landmarks.h"

static const Behaviour known("MapMarks", Behaviour::Adds<MapMarks>);

namespace {
struct SourceMark {
    const char* tag;
    const char* picture;
    float size;
};
constexpr SourceMark sources[] = {
    {"Leaves", "marker/source", 28},  {"SeedSource", "icon/seed", 22},   {"WaterSource", "icon/water", 18},
    {"Fruit", "icon/strawberry", 24}, {"Pumpkin", "icon/pumpkin", 24},   {"Cane", "icon/cane", 24},
    {"Cake", "icon/cake", 24},        {"Easter", "icon/easter_egg", 24}, {"Acake", "icon/birthday_cake", 24},
    {"Pine", "icon/pineapple", 24},
};
}  // namespace

void MapMarks::Frame() {
    used = 0;
    for (const SourceMark& row : sources) {
        for (const Object* source : Stage::WithTag(row.tag)) Mark(row.picture, row.size, source->Position());
    }
    for (const auto& body : Puntos.map.deadresinsects) {
        if (body->obj && body->obj->InScene()) Mark("icon/parts", 20, body->pos);
    }
    Mark("marker/nest", 30, Landmark("anthill"));
    const Object* creature = Puntos.map.insectinmap.Get();
    if (creature && creature->InScene()) Mark("marker/creature", 30, creature->Position());
    for (const Object* vine : Stage::WithTag("Vinegar")) Mark("marker/vine", 30, vine->Position());
    if (Puntos.map.aphidfarminmap) Mark("marker/aphid", 30, Puntos.map.aphidfarmpos);
    if (const DefPoint* point = DefPoint::The(); point && point->Placed())
        Mark("marker/defence", 28, point->owner.Position());
    if (const MovePlayer* player = MovePlayer::The())
        Mark("marker/player", 26, player->owner.Position(), player->owner.Turn());
    for (size_t i = used; i < marks.size(); ++i) marks[i]->shown = false;
}

/// What lies beyond the edges, such as an ant in its nest, has no mark.
void MapMarks::Mark(std::string_view picture, float size, Vec2 place, float turn) {
    const auto& map = *owner.Get<MapView>();
    const Vec2 full = map.FullSize(), point = (place - map.middle) * (full.y / 2 / map.reach);
    if (!Area{{}, full}.Has(point)) return;
    if (used == marks.size()) marks.push_back(owner.AddChild("mark").Add<Image>());
    Image& mark = *marks[used++];
    mark.Show(picture);
    mark.size = {size, size};
    mark.shown = true;
    mark.owner.SetLocalPosition(point);
    mark.owner.SetLocalTurn(turn);
}

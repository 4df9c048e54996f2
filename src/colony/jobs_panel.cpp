#include "colony/jobs_panel.h"

#include "colony/black_worker.h"
#include "economy/deeds.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "persistence/time_away.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/slider.h"
#include "state/chambers.h"
#include "state/colony.h"
#include "state/dungeon.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/map.h"

static const Behaviour known("JobsPanel", Behaviour::Adds<JobsPanel>);

namespace {

/// A job with a slider, in the order in which workers are handed out.
struct JobRow {
    Job job;
    int* amount;
    int* needs;  ///< the slider moves once this chamber is built
};
constexpr JobRow rows[] = {
    {LeavesToStore, &Puntos.colony.behav1ammount, &Puntos.chambers[Chamber::Leaf].level},
    {LeavesToFungus, &Puntos.colony.behav2ammount, &Puntos.chambers[Chamber::Food].level},
    {Seeds, &Puntos.colony.behav6ammount, &Puntos.chambers[Chamber::Seed].level},
    {BodyParts, &Puntos.colony.behav7ammount, &Puntos.chambers[Chamber::Parts].level},
    {Resin, &Puntos.colony.behav8ammount, &Puntos.chambers[Chamber::Resin].level},
    {Water, &Puntos.colony.behav9ammount, &Puntos.chambers[Chamber::Water].level},
    {FeedQueen, &Puntos.colony.behav4ammount, &Puntos.chambers[Chamber::Food].level},
};
constexpr size_t feeding = 6;

std::vector<BlackWorker*> Workers() {
    std::vector<BlackWorker*> workers;
    for (Object* object : Stage::WithTag("BlackWorker")) {
        if (auto* worker = object->Get<BlackWorker>()) workers.push_back(worker);
    }
    return workers;
}

}  // namespace

void JobsPanel::Created() {
    panel = owner.Need("behaviourpanel");
    for (size_t i = 0; i < jobs; ++i) {
        Slider& slider = panel->Need<Slider>("job" + std::to_string(rows[i].job) + "/slider");
        sliders[i] = slider;
        slider.changed = [this, &slider](float) { SliderMoved(slider); };
    }
    panel->Need<Button>("confirm").pressed = [this] { ConfirmButton(); };
    panel->Need<GameWindow>("").opened = [this] {
        AssignValuesAccordingToMap();
        Happened(Deed::JobsOpened);
    };
    homeMap.gather = [](int64_t itemSince) {
        if (!SaveData::AtHome() || SaveData::MapCloses() || Puntos.dungeon.dungeon) return;
        Puntos.colony.secsoff = TimeAway::Take();
        if (Puntos.colony.secsoff == 0) return;
        The()->IdleGather(itemSince, false);
        SaveData::SaveResources();  // with the time up to which the workers are paid
    };
}

void JobsPanel::Started() { ReCheckMaxValues(); }

void JobsPanel::AssignValuesAccordingToMap() {
    std::map<int, int> counts;
    for (const BlackWorker* worker : Workers()) ++counts[worker->changedstatus];
    ReCheckMaxValues();
    // All at once: one by one, each would see the others' old values.
    for (size_t i = 0; i < jobs; ++i) sliders[i]->SetSilently(static_cast<float>(counts[rows[i].job]));
    ReCheckMaxValues();
}

int JobsPanel::Free() const {
    int free = Puntos.colony.antworkerpop;
    for (const auto& slider : sliders) free -= Round(slider->Value());
    return free;
}

void JobsPanel::ReCheckMaxValues() {
    for (size_t i = 0; i < jobs; ++i) {
        sliders[i]->SetLimits(0, static_cast<float>(i == feeding ? 1 : Puntos.colony.antworkerpop));
        Object& row = *panel->Child("job" + std::to_string(rows[i].job));
        const bool open = sliders[i]->pressable || *rows[i].needs > 0;
        sliders[i]->pressable = open;
        row.Get<Widget>()->alpha = open ? 1 : 0.45f;
        row.Need<Label>("number").SetText(std::to_string(Round(sliders[i]->Value())));
    }
    panel->Need<Label>("idlenumber").SetText(Join({Lang::idleworkers, Free()}));
    panel->Need<Label>("totalnumber").SetText(Join({Lang::totalworkers, Puntos.colony.antworkerpop}));
    panel->Need<Label>("exclamtext").SetText(Free() >= 1 ? "!" : "");
}

/// No slider takes more workers than are free.
void JobsPanel::SliderMoved(Slider& slider) {
    if (Free() < 0) slider.SetSilently(slider.Value() + static_cast<float>(Free()));
    ReCheckMaxValues();
}

// --- Handing out ---

void JobsPanel::ConfirmButton() {
    SoundFxs::MenuClick2();
    Puntos.colony.idleants = std::max(Free(), 0);
    for (size_t i = 0; i < jobs; ++i) *rows[i].amount = Round(sliders[i]->Value());
    if (Puntos.colony.behav2ammount >= 1) Happened(Deed::LeavesForFungus);
    Assign();
    Outbox::Save(Writer::Jobs);
    Alerts::ShowAlert(Lang::behaviourupdated);
    if (Menus* menus = Menus::The()) menus->ConfirmBehav();
    Menus::UpdateResources();
}

void JobsPanel::Assign() {
    std::array<int, jobs> wanted;
    for (size_t i = 0; i < jobs; ++i) wanted[i] = *rows[i].amount;
    std::vector<BlackWorker*> workers = Workers();
    // A worker that already feeds the queen goes on feeding her.
    const auto feeder = std::ranges::find(workers, FeedQueen, &BlackWorker::changedstatus);
    if (wanted[feeding] > 0 && feeder != workers.end()) {
        wanted[feeding] = 0;
        workers.erase(feeder);
    }
    int idle = Puntos.colony.idleants;
    for (BlackWorker* worker : workers) {
        const auto job = std::find_if(wanted.begin(), wanted.end() - 1, [](int amount) { return amount > 0; });
        if (job != wanted.end() - 1) {
            --*job;
            worker->AssignJob(rows[job - wanted.begin()].job);
        } else if (idle > 0) {
            --idle;
            worker->AssignJob(Idle);
        } else if (wanted[feeding] > 0) {
            --wanted[feeding];
            worker->AssignJob(FeedQueen);
        }
    }
}

#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/garden.h"

/// The tab with up to 20 plants that defend the nest, and the four places in front of it from which they shoot in
/// raids. The player drags a plant to its place, which is saved at once and works offline. Raising a level and
/// discarding a plant need the server.
class DefencePlants : public Single<DefencePlants> {
public:
    void Created() override;
    void Enabled() override { Show(); }
    /// Refreshes the tab, with nothing selected.
    void Show();

    static constexpr int places = 4;

private:
    using Plant = std::shared_ptr<Defplant>;

    void ShowEntry(Object& entry, const Plant& plant);
    void ShowPlaces();
    void ShowChoice();
    void ShowDetails(const Defplant& plant);
    void Drop(Object& card);
    void AssignFlowerPos(const Plant& plant, int pos);
    void ClearFlowerSlots();
    void OpenDefLvup();
    void OpenDefDiscard();

    Choice<Defplant> chosen{1, Choice<Defplant>::Replaces};
    Plant dragging;
};

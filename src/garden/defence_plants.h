#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/garden.h"

/// Up to 20 plants that defend the nest, and the four places before it where they shoot in raids. A plant is dragged
/// to its place. Levels and refunds are deals; placing needs no connection, and is kept at once.
class DefencePlants : public Single<DefencePlants> {
public:
    void Created() override;
    void Enabled() override { Show(); }
    /// Writes it anew, with nothing chosen.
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

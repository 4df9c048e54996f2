#pragma once

#include <functional>
#include <memory>

#include "interface/choice.h"
#include "state/creatures.h"
#include "state/list_of.h"

class List;
class Object;
struct Picture;

/// Writes a creature on a card (`parts/creature`): its picture, its short name, its stars. Of a species that does not
/// exist only the stars show.
void ShowCreature(Object& card, const DefInsect& creature);

/// The picture of a species by its id, in its skin; null for one that does not exist.
const Picture* CreatureIcon(int species, int skin = 0);

/// A grid of so many places, each with a card for its creature; without one, the print below it is seen.
void ShowCreatures(List& grid, const ListOf<DefInsect>& creatures, size_t places,
                   const std::function<void(const std::shared_ptr<DefInsect>&)>& pressed);
/// Marks the chosen ones among them.
void ShowChosen(List& grid, const ListOf<DefInsect>& creatures, const Choice<DefInsect>& chosen);

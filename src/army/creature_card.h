#pragma once

#include <functional>
#include <memory>

#include "interface/choice.h"
#include "state/creatures.h"
#include "state/list_of.h"

class List;
class Object;
struct Picture;

/// Shows a creature on a card (`parts/creature`): its picture, its short name, its stars. If its species does not
/// exist, only the stars are shown.
void ShowCreature(Object& card, const DefInsect& creature);

/// The picture of a species by its id, in its skin; null for one that does not exist.
const Picture* CreatureIcon(int species, int skin = 0);

/// Fills a grid of so many places with the creatures' cards. Free places show the beetle printed on them.
void ShowCreatures(List& grid, const ListOf<DefInsect>& creatures, size_t places,
                   const std::function<void(const std::shared_ptr<DefInsect>&)>& pressed);
/// Marks the chosen ones among them.
void ShowChosen(List& grid, const ListOf<DefInsect>& creatures, const Choice<DefInsect>& chosen);

/*
 * Names a league by its row in `leagues`, so a copied League won't do.
 */
#include "state/leagues.h"

#include "texts/raids.h"

Text NameOf(const League& league) {
    static constexpr Text names[] = {{}, Lang::bronze, Lang::silver, Lang::gold, Lang::platinum, Lang::diamond};
    static_assert(std::size(names) == std::size(leagues));
    return names[&league - leagues];
}

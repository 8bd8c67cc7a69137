/*
 * Translates between props and resource types in both directions by searching one table, so a new
 * pair has to be added only there.
 */
#include "model/shop/Treasures.h"

#include <algorithm>
#include <iterator>

namespace {

struct Treasure {
    int prop;
    RsType type;
};
// No prop and no type may stand here twice, as both searches stop at the first match.
constexpr Treasure kTreasures[] = {{15010, RsType::Soul}, {15012, RsType::Coin}, {15013, RsType::Diamond}};

}  // namespace

std::optional<RsType> getTreasureOf(int prop) {
    const auto* found = std::ranges::find(kTreasures, prop, &Treasure::prop);
    return found != std::end(kTreasures) ? std::optional(found->type) : std::nullopt;
}

int getPropOf(RsType treasure) {
    const auto* found = std::ranges::find(kTreasures, treasure, &Treasure::type);
    return found != std::end(kTreasures) ? found->prop : 0;
}

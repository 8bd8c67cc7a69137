/*
 * Maps the name of a thing in a land to the text told of it. findTale settles empty names and
 * farms first, then searches kTales for the name and the land, and falls back on the name's
 * prefix. The table is constant and nothing is stored between calls.
 */
#include "map/Tales.h"

#include <algorithm>
#include <iterator>

#include "localdb/Texts.h"

namespace {

// These are compared directly with the land given to findTale, so they must match its numbering; 0
// is taken as the mark for all lands.
constexpr int kSnow = 1;
constexpr int kMeadows = 2;
constexpr int kSand = 3;

struct Tale {
    std::string_view thing;
    Text words;
    /// Elsewhere something else stands there; 0 for all lands.
    int land = 0;
};
// A name may stand here more than once if the lands differ, as sight_0 does for snow and sand. The
// first match wins, so an entry for all lands would hide later ones of the same name.
constexpr Tale kTales[] = {{"find_0", Text::OldPlace},
                           {"find_1", Text::SignpostTale},
                           {"find_2", Text::ShyGhost},
                           {"find_3", Text::CairnTale},
                           {"find_4", Text::BrokenCartTale},
                           {"find_5", Text::OldTreasure},
                           {"marvel_0", Text::FallenCastle},
                           {"marvel_1", Text::WaterfallTale},
                           {"marvel_2", Text::GiantsBones},
                           {"marvel_3", Text::WillowsTale, kMeadows},
                           {"marvel_4", Text::ReedsTale, kMeadows},
                           {"marvel_5", Text::ScarecrowTale, kMeadows},
                           {"marvel_6", Text::OldChapel, kMeadows},
                           {"marvel_7", Text::NestTale, kMeadows},
                           {"marvel_8", Text::MilestoneTale, kMeadows},
                           {"mountains_4", Text::BearCaveTale},
                           {"mountains_7", Text::VolcanoTale},
                           {"pasture_0", Text::CattleTale},
                           {"pasture_1", Text::OrchardTale},
                           {"pasture_2", Text::FlockTale},
                           {"sight_0", Text::FrozenShipTale, kSnow},
                           {"sight_1", Text::HotSpringsTale, kSnow},
                           {"sight_2", Text::SnowKingTale, kSnow},
                           {"sight_0", Text::OasisTale, kSand},
                           {"sight_1", Text::SphinxTale, kSand},
                           {"sight_2", Text::CanyonTale, kSand}};

}  // namespace

Text findTale(std::string_view thing, int land) {
    if (thing.empty()) return Text::None;
    // Any name that begins so is answered here, and an entry for it in the table would never be
    // reached.
    if (thing.starts_with("farm")) return Text::FarmerWaves;
    // For sight_0 in land 3 the snow entry fails on the land and the later one gives OasisTale. In
    // land 2 neither fits, and the answer is None.
    const auto* tale = std::ranges::find_if(
        kTales, [&](const Tale& one) { return one.thing == thing && (one.land == 0 || one.land == land); });
    if (tale != std::end(kTales)) return tale->words;
    // A marvel without a tale for this land still gets words: marvel_3 outside the meadows gives
    // ShyGhost.
    return thing.starts_with("marvel") ? Text::ShyGhost : Text::None;
}

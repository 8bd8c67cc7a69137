#include "map/Tales.h"

#include <algorithm>
#include <iterator>

#include "localdb/Texts.h"

namespace {

struct Tale {
    std::string_view thing;
    Text words;
    /// In snow and sand something else stands there.
    bool isOfMeadows = false;
};
constexpr Tale kTales[] = {{"find_0", Text::OldPlace},
                           {"find_1", Text::SignpostTale},
                           {"find_2", Text::ShyGhost},
                           {"find_3", Text::CairnTale},
                           {"find_4", Text::BrokenCartTale},
                           {"find_5", Text::OldTreasure},
                           {"marvel_0", Text::FallenCastle},
                           {"marvel_1", Text::WaterfallTale},
                           {"marvel_2", Text::GiantsBones},
                           {"marvel_3", Text::WillowsTale, true},
                           {"marvel_4", Text::ReedsTale, true},
                           {"marvel_5", Text::ScarecrowTale, true},
                           {"marvel_6", Text::OldChapel, true},
                           {"marvel_7", Text::NestTale, true},
                           {"marvel_8", Text::MilestoneTale, true},
                           {"pasture_0", Text::CattleTale},
                           {"pasture_1", Text::OrchardTale},
                           {"pasture_2", Text::FlockTale}};

}  // namespace

Text findTale(std::string_view thing, int land) {
    if (thing.empty()) return Text::None;
    if (thing.starts_with("farm")) return Text::FarmerWaves;
    constexpr int kSnow = 1;
    constexpr int kSand = 3;
    const auto* tale = std::ranges::find(kTales, thing, &Tale::thing);
    const bool isKnown = tale != std::end(kTales) && !(tale->isOfMeadows && (land == kSnow || land == kSand));
    return isKnown ? tale->words : Text::ShyGhost;
}

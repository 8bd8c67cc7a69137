#include "training/WarGround.h"

#include <algorithm>

#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

namespace {

// As on the real map.
constexpr Color kFriendly = kOnBoard.good;
constexpr Color kNeutralName = kOnCloth.caption;
constexpr Color kFoe = kOnBoard.bad;
constexpr Color kOwnName = kOnBoard.ofQuality(3);

/// The four texts of each place follow one another.
struct Known {
    Point cell;
    int texts;
    RaceType race;
};
constexpr Known kKnown[] = {{kAllysCity, 214, RaceType{0}}, {kOwnCity, 218, RaceType{2}},
                            {kFoesCity, 222, RaceType{1}},  {kMarketCity, 226, RaceType{2}},
                            {kFortress, 230, RaceType{2}},  {kLakeCity, 234, RaceType{2}},
                            {kVillage, 238, RaceType{2}}};

}  // namespace

const std::vector<WarCity>& getWarCities() {
    static const std::vector<WarCity> cities{{kAllysCity, RaceType{0}, 202, kFriendly},
                                             {kOwnCity, RaceType{2}, 204, kOwnName},
                                             {kFoesCity, RaceType{1}, 203, kFoe},
                                             {kMarketCity, RaceType{2}, 206, kNeutralName},
                                             {kFortress, RaceType{2}, 207, kNeutralName, true},
                                             {kLakeCity, RaceType{2}, 205, kNeutralName}};
    return cities;
}

tNodeData getWarNode(Point cell) {
    const auto* found = std::ranges::find(kKnown, cell, &Known::cell);
    const Known& known = found != std::end(kKnown) ? *found : *std::prev(std::end(kKnown));
    return {.strName = getWarText(known.texts),
            .strDetail1 = getWarText(known.texts + 1),
            .strDetail2 = getWarText(known.texts + 2),
            .strDetail3 = getWarText(known.texts + 3),
            .eRace = known.race,
            .cell = cell,
            .bIsCity = known.cell != kVillage};
}

std::string getWarText(int entry) {
    return TextConfig::getText(TextFile::WarGuide, entry);
}

std::string getWarTitle(WgType type) {
    constexpr int kFirstTitle = 208;
    return getWarText(kFirstTitle + static_cast<int>(type));
}

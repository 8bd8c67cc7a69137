/*
 * Holds the fixed facts of the training's land and makes from them what windows and maps show. Two
 * tables are joined by cell: the cities give the side, the other one the texts and the race. The
 * village is only in the second, and stands in for every place without a city.
 */
#include "training/WarGround.h"

#include <algorithm>

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "uikit/GameTerms.h"

namespace {

/// The four texts of each place follow one another.
struct Known {
    Point cell;
    Text texts;
    RaceType race;
};
// The village has to stay last, as getWarNode falls back on the last entry.
constexpr Known kKnown[] = {
    {kAllysCity, Text::AboutAldenfort, RaceType{0}}, {kOwnCity, Text::AboutLearnersCity, RaceType{2}},
    {kFoesCity, Text::AboutGrimhold, RaceType{1}},   {kMarketCity, Text::AboutMarston, RaceType{2}},
    {kFortress, Text::AboutStonewatch, RaceType{2}}, {kLakeCity, Text::AboutLakeview, RaceType{2}},
    {kVillage, Text::AboutVillage, RaceType{2}}};

}  // namespace

const std::vector<WarCity>& getWarCities() {
    // The same list serves each lesson, so whoever wants to change a city works on a copy.
    static const std::vector<WarCity> cities{{kAllysCity, RaceType{0}, Text::Aldenfort, FlagType::Green},
                                             {kOwnCity, RaceType{2}, Text::LearnersCity, FlagType::Blue},
                                             {kFoesCity, RaceType{1}, Text::Grimhold, FlagType::Red},
                                             {kMarketCity, RaceType{2}, Text::Marston, FlagType::Yellow},
                                             {kFortress, RaceType{2}, Text::Stonewatch, FlagType::Yellow, true},
                                             {kLakeCity, RaceType{2}, Text::Lakeview, FlagType::Yellow}};
    return cities;
}

const char* getWarCastle(RaceType race, FlagType side) {
    // For the blue side the race given is ignored.
    return getPngCastleByRaceType(side == FlagType::Blue ? getMyHouse() : race);
}

tNodeData getWarNode(Point cell) {
    const auto* found = std::ranges::find(kKnown, cell, &Known::cell);
    // For {5, 5}, which isn't in the table, this takes the village's entry; the node still keeps
    // {5, 5} as its cell.
    const Known& known = found != std::end(kKnown) ? *found : *std::prev(std::end(kKnown));
    // Looks for the cell of the entry found. The village isn't among the cities, so such a place
    // comes out yellow, and below as no city.
    const auto city = std::ranges::find(getWarCities(), known.cell, &WarCity::cell);
    return {.strName = TranslateUI(known.texts),
            .strDetail1 = TranslateUI(known.texts + 1),
            .strDetail2 = TranslateUI(known.texts + 2),
            .strDetail3 = TranslateUI(known.texts + 3),
            .eRace = known.race,
            .eSide = city != getWarCities().end() ? city->side : FlagType::Yellow,
            .cell = cell,
            .bIsCity = known.cell != kVillage};
}

Ref<Sprite> createWarPicture(const tNodeData& place) {
    if (!place.bIsCity) return Sprite::create("vista/battle_village.png");
    const std::string name = std::string("vista/") + getWarCastle(place.eRace, place.eSide);
    return Sprite::create(findCastle(name, place.eSide, kWarCityLevel));
}

std::string getWarTitle(WgType type) {
    // The titles follow one another in the order of WgType.
    return TranslateUI(Text::FirstLesson + static_cast<int>(type));
}

/*
 * Builds the file names of building pictures from a plain name, a level, the player's house and
 * the land. getStageOf() does the main work: it adds the house to a hall and puts the stage before
 * the file's ending. The other functions wrap its result in a folder, a variant or the winter
 * mark, and findStage() looks the picture up.
 */
#include "uikit/BuildingStage.h"

#include <algorithm>
#include <utility>

#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"

namespace {

/// The levels from which on a building looks larger than before.
constexpr int kStages[] = {2, 3, 4, 12};

constexpr std::string_view kHall = "inner_hall";

/// Below the roofs of the player's house. Those of Corvane have pictures without a name.
std::string getOwnHall(std::string_view picture) {
    constexpr const char* kHouses[] = {"_ambrel", "", "_sidrath"};
    std::string own(picture);
    const auto house = static_cast<size_t>(getMyHouse());
    // "inner_hall.png" becomes "inner_hall_ambrel.png" for house 0. A house outside the table
    // leaves the name as it is; a negative one does too, since the cast makes it huge.
    if (picture.starts_with(kHall) && house < std::size(kHouses)) own.insert(kHall.size(), kHouses[house]);
    return own;
}

/// A lord's seat has a picture for each level, wherever it is shown.
bool isSeat(std::string_view picture) {
    return picture.ends_with("hall.png") || picture.find("_city_") != picture.npos;
}

}  // namespace

int getStage(int level) {
    // Counts the bounds reached: level 1 gives 0, level 3 gives 2, levels 4 to 11 give 3, and from
    // 12 on it is 4.
    return static_cast<int>(std::ranges::count_if(kStages, [level](int from) { return level >= from; }));
}

std::string getStageOf(std::string_view picture, int level) {
    // Asks the plain name, before the house is added: "inner_hall_ambrel.png" no longer ends with
    // "hall.png" and would lose its picture for each level.
    const int grown = isSeat(picture) ? level : getStage(level);
    std::string stage = getOwnHall(picture);
    // A name without a dot gives npos, which min() turns into its length, so the stage goes to the
    // end. Stage 0 adds nothing.
    if (grown > 0) stage.insert(std::min(stage.rfind('.'), stage.size()), "_" + std::to_string(grown));
    return stage;
}

std::string getFieldOf(std::string picture, int64_t place, int level) {
    constexpr const char* kOthers[] = {"", "_b", "_c"};
    constexpr int kRich = 18;
    const auto number = static_cast<uint64_t>(place);
    // Adding number / 3 shifts the variants by one after every three places: 0, 1, 2 give variants
    // 0, 1, 2, while 3, 4, 5 give 1, 2, 0. The unsigned number keeps the index within the table
    // for a negative place too.
    const std::string other = kOthers[(number + number / 3) % std::size(kOthers)];
    const bool isRich = level >= kRich;
    picture.insert(std::min(picture.rfind('.'), picture.size()), isRich ? other + "_5" : other);
    // A rich field has its "_5" already and must not get a stage as well. At place 1, level 12
    // gives "_b_4" and level 18 gives "_b_5".
    return isRich ? picture : getStageOf(picture, level);
}

bool liesInSnow(int land) {
    constexpr int kSnowLand = 1;
    return land == kSnowLand;
}

bool liesInSnow() {
    return liesInSnow(getLandIdOfMyCity());
}

std::string inSeason(std::string picture, int land) {
    if (liesInSnow(land)) picture.insert(std::min(picture.rfind('.'), picture.size()), "~winter");
    return picture;
}

std::string inSeason(std::string picture) {
    return inSeason(std::move(picture), getLandIdOfMyCity());
}

std::string getFrontOf(std::string_view picture, int level) {
    // The stage goes in first, so that the winter mark stands behind it, right before the ending.
    return inSeason("level/" + getStageOf(picture, level));
}

std::string getGainOf(std::string_view picture, int level) {
    return "gain/" + getStageOf(picture, level);
}

std::string getGainOnMap(std::string_view picture, int level) {
    return "gain/map/" + getStageOf(picture, level);
}

Ref<SpriteFrame> findStage(std::string_view picture, int level) {
    const Ref<SpriteFrame> stage = pictures().find(getStageOf(picture, level));
    return stage != nullptr ? stage : pictures().find(picture);
}

void showStage(Sprite& building, std::string_view picture, int level) {
    building.setFrame(findStage(picture, level));
}

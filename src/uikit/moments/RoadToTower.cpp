/*
 * Draws the first missions as signs along a path that ends at a tower, and answers which of them
 * are still ahead. Everything rests on findNext, which picks the station for the first mission
 * that is left to do; the signs, the bearer, the name and the list of missions all follow from it.
 * Stations are handled as pointers into kStations, so their order in the table is also their order
 * on the road.
 */
#include "uikit/moments/RoadToTower.h"

#include <algorithm>
#include <iterator>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/NamePlate.h"

namespace {

struct Station {
    /// He passes it when nothing is left to do for this mission, and it has its name. None leads to the last one.
    int mission;
    const char* picture;
};
// Has to be larger than any mission's number, so that findNext always finds at least the tower.
constexpr int kAim = 1'000'000;
// The tower has to stay last, as the loops stop there and getX leaves it out of its spacing. The
// numbers should rise along the road, since findNext takes the first one that isn't below the
// current mission.
constexpr Station kStations[] = {
    {kRaiseHall, "thornvale/zjmzhuchengn.png"},
    {kFirstHero, "thornvale/zjmyingxiongn.png"},
    {kFoundFirstTroop, "thornvale/zjmbuduin.png"},
    {kWinFirstBattle, "road/rebels.png"},
    {kWinNextBattle, "road/camp.png"},
    {kStopRiders, "road/raiders.png"},
    {kWinThirdBattle, "road/captain.png"},
    {kHireRiders, "road/riders.png"},
    {kJoinAlliance, "thornvale/zjmlianmengn.png"},
    {kRaiseWall, "road/wall.png"},
    {kAim, "road/tower.png"},
};

// In the pixels of pictures.
constexpr float kHeight = 216;
constexpr float kPathHeight = 84;
constexpr float kPathY = 62;
constexpr float kNameY = 20;
constexpr float kNextSize = 82;
constexpr float kOtherSize = 44;
/// It ends below the signs on the meadow.
constexpr float kTowerHeight = 160;
constexpr float kBearerHeight = 120;
/// He stands behind the sign of what comes next.
constexpr float kBearerY = 96;

// Of the width.
constexpr float kFirst = 0.06f;
constexpr float kLast = 0.7f;
constexpr float kNameWidth = 0.44f;
constexpr float kTower = 0.87f;
/// How far he comes in sight of the player.
constexpr float kWay = 0.07f;
constexpr Color kStillAhead{150, 156, 172};

// A mission between two stations leads to the later one. Whoever is in an alliance already is sent
// on to the station after kJoinAlliance.
const Station* findNext() {
    const int mission = MissionManager::sharedInstance()->getFirstToDo();
    // Nobody is told to find the friends whom he has.
    const bool hasFriends = getMyRole()->getAllianceId() != 0;
    return std::ranges::find_if(kStations, [=](const Station& one) {
        return one.mission >= mission && (one.mission != kJoinAlliance || !hasFriends);
    });
}

// The index comes from the address, so this needs an element of kStations itself and not a copy.
// Eleven entries make nine gaps before the tower: the first sign is at 0.06, the fourth at 0.06 +
// 0.64 * 3 / 9, about 0.27, and the tenth at 0.7.
float getX(const Station& station) {
    constexpr auto kStops = static_cast<float>(std::size(kStations) - 2);
    return kFirst + (kLast - kFirst) * static_cast<float>(&station - kStations) / kStops;
}

class Road final : public Node {
public:
    static Ref<Road> create(float width) { return make<Road>(width); }
    bool init(float width);

private:
    Sprite* addStation(const Station& station, float size);
    void addBearer(float next);
};

bool Road::init(float width) {
    setContentSize({width, BMLayout::toUnits(kHeight)});
    setAnchor({0.5f, 0});
    setPassesOpacity(true);
    if (Sprite* path = add(Sprite::create("road/path.png"), {.at = {width / 2, BMLayout::toUnits(kPathY)}}))
        path->setScale(width / path->getWidth(), BMLayout::toUnits(kPathHeight) / path->getHeight());
    const Station* const tower = std::prev(std::end(kStations));
    const Station* const next = findNext();
    // Signs before the next one are marked as won, those after it are darkened, and the next one
    // is larger and pulses. If only the tower is left, all are won and none pulses.
    for (const Station* one = kStations; one != tower; ++one) {
        Sprite* sign = addStation(*one, one == next ? kNextSize : kOtherSize);
        if (sign == nullptr) continue;
        if (one < next) sign->add(Sprite::create("state/won.png"), {.at = sign->at(0.85f, 0.8f)});
        if (one > next) sign->setColor(kStillAhead);
        // The two factors cancel each other out, so the sign doesn't grow from round to round.
        if (one == next) sign->run(forever(sequence(scaleBy(0.45f, 1.12f), scaleBy(0.45f, 1 / 1.12f))));
    }
    // Placed by kTower and not by getX, as it stands apart from the evenly spaced signs.
    add(Sprite::create(tower->picture), {.at = {kTower * width, BMLayout::toUnits(kNameY)},
                                         .anchor = {0.5f, 0},
                                         .height = BMLayout::toUnits(kTowerHeight)});
    // In the middle of the signs, at 0.38 of the width, and with a higher z than theirs.
    add(NamePlate::create(nameNextOnRoad(), {.size = 28, .color = kOnBoard.value, .maxWidth = kNameWidth * width}),
        {.at = {(kFirst + kLast) / 2 * width, BMLayout::toUnits(kNameY)}, .z = 2});
    addBearer(getX(*next));
    return true;
}

Sprite* Road::addStation(const Station& station, float size) {
    return add(
        Sprite::create(station.picture),
        {.at = {getX(station) * getWidth(), BMLayout::toUnits(kPathY)}, .z = 1, .height = BMLayout::toUnits(size)});
}

// Takes the share of the width where the next sign stands. He starts 0.07 before it but never left
// of the first sign, so at the first station he leaps on the spot.
void Road::addBearer(float next) {
    constexpr int kLeaps = 6;
    constexpr float kLeap = 0.13f;
    constexpr int kAxeman = 50;
    const Role* lord = getMyRole();
    if (lord == nullptr) return;
    const float start = std::max(next - kWay, kFirst);
    // The house goes into the thousands: a house of value 2 gives 1000 * 122 + 50 = 122050.
    const int soldier = 1000 * (120 + static_cast<int>(getMyHouse())) + kAxeman;
    Sprite* bearer =
        add(Sprite::create(formatStr("battle/leader_%d.png", getLooks(lord->getName(), soldier, Colours::Own))),
            {.at = {start * getWidth(), BMLayout::toUnits(kBearerY)},
             .anchor = {0.55f, 0.04f},
             .height = BMLayout::toUnits(kBearerHeight)});
    if (bearer == nullptr) return;
    // Half a leap. Six leaps have twelve halves, which add up to the whole way, and the rise of
    // one half is undone by the other. With a width of 600 and a way of 0.07 each half is 3.5, and
    // he arrives after 0.5 + 6 * 0.26 = 2.06 seconds.
    const Point half{(next - start) * getWidth() / (2 * kLeaps), 0};
    const Point up{0, BMLayout::toUnits(9)};
    bearer->run(sequence(
        delay(0.5f), repeat(kLeaps, sequence(sineOut(moveBy(kLeap, half + up)), sineIn(moveBy(kLeap, half - up))))));
}

}  // namespace

Ref<Node> createRoadToTower(float width) {
    return Road::create(width);
}

// From the next station on, in the order of the road and without the tower, so it is empty when
// only that is left.
std::vector<int> getStationsAhead() {
    std::vector<int> missions;
    for (const Station* one = findNext(); one->mission != kAim; ++one) missions.push_back(one->mission);
    return missions;
}

// 0 stands for no mission left before the tower.
int getNextOnRoad() {
    const std::vector<int> ahead = getStationsAhead();
    return ahead.empty() ? 0 : ahead.front();
}

std::string nameNextOnRoad() {
    const Ref<MissionPrimaryCfg> next = rowsOf<MissionPrimaryCfg>().find(getNextOnRoad());
    // Empty when no row is found for the mission.
    return next != nullptr ? formatStr(TranslateUI(Text::FirstOnRoad), next->getHint()) : "";
}

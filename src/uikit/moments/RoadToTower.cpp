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
    const char* figure = "road/tower.png";
};
constexpr int kAim = 1'000'000;
constexpr Station kStations[] = {
    {kRaiseHall, "thornvale/zjmzhuchengn.png"},
    {kFirstHero, "thornvale/zjmyingxiongn.png"},
    {kFoundFirstTroop, "thornvale/zjmbuduin.png"},
    {kWinFirstBattle, "road/rebels.png"},
    {kWinNextBattle, "road/camp.png"},
    {kStopRiders, "road/raiders.png"},
    {kWinThirdBattle, "road/captain.png", "road/kell.png"},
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
constexpr float kOtherSize = 50;
/// It ends below the signs on the meadow.
constexpr float kTowerHeight = 160;
constexpr float kBearerHeight = 130;

// Of the width.
constexpr float kLast = 0.08f;
constexpr float kNext = 0.4f;
constexpr float kNameWidth = 0.44f;
constexpr float kTower = 0.84f;
/// What comes later, and has room before the tower.
constexpr float kLater[] = {0.515f, 0.605f, 0.695f};
/// From where to where he goes.
constexpr float kSetsOut = 0.16f;
constexpr float kArrives = 0.29f;
constexpr Color kStillAhead{150, 156, 172};

const Station* findNext() {
    const int mission = MissionManager::sharedInstance()->getFirstToDo();
    // Nobody is told to find the friends whom he has.
    const bool hasFriends = getMyRole()->getAllianceId() != 0;
    return std::ranges::find_if(kStations, [=](const Station& one) {
        return one.mission >= mission && (one.mission != kJoinAlliance || !hasFriends);
    });
}

/// The same as on the banner, on whatever stretch of the road he is.
std::string nameNextStep() {
    const Ref<MissionPrimaryCfg> mission =
        rowsOf<MissionPrimaryCfg>().find(MissionManager::sharedInstance()->getFirstToDo());
    return mission != nullptr ? mission->getHint() : "";
}

class Road final : public Node {
public:
    static Ref<Road> create(float width) { return make<Road>(width); }
    bool init(float width);

private:
    Sprite* addStation(const Station& station, float x, float size);
    void addName(const std::string& name, float x, Color color);
    void addBearer();
};

bool Road::init(float width) {
    setContentSize({width, BMLayout::toUnits(kHeight)});
    setAnchor({0.5f, 0});
    setPassesOpacity(true);
    if (Sprite* path = add(Sprite::create("road/path.png"), {.at = {width / 2, BMLayout::toUnits(kPathY)}}))
        path->setScale(width / path->getWidth(), BMLayout::toUnits(kPathHeight) / path->getHeight());
    const Station* const tower = std::prev(std::end(kStations));
    const Station* const next = findNext();
    if (next != kStations) {
        if (Sprite* last = addStation(*std::prev(next), kLast, kOtherSize))
            last->add(Sprite::create("state/won.png"), {.at = last->at(0.85f, 0.8f)});
    }
    if (next != tower) {
        if (Sprite* sign = addStation(*next, kNext, kNextSize)) {
            const float size = sign->getScale();
            sign->run(forever(sequence(scaleTo(0.45f, 1.12f * size), scaleTo(0.45f, size))));
        }
        addName(nameNextStep(), kNext, kOnBoard.good);
        const Station* one = std::next(next);
        for (const float x : kLater) {
            if (one == tower) break;
            if (Sprite* sign = addStation(*one++, x, kOtherSize)) sign->setColor(kStillAhead);
        }
    }
    add(Sprite::create(tower->picture), {.at = {kTower * width, BMLayout::toUnits(kNameY)},
                                         .anchor = {0.5f, 0},
                                         .height = BMLayout::toUnits(kTowerHeight)});
    addName(TranslateUI(Text::DawnTower), kTower, kOnBoard.value);
    addBearer();
    return true;
}

Sprite* Road::addStation(const Station& station, float x, float size) {
    return add(Sprite::create(station.picture),
               {.at = {x * getWidth(), BMLayout::toUnits(kPathY)}, .height = BMLayout::toUnits(size)});
}

void Road::addName(const std::string& name, float x, Color color) {
    add(NamePlate::create(name, {.size = 28, .color = color, .maxWidth = kNameWidth * getWidth()}),
        {.at = {x * getWidth(), BMLayout::toUnits(kNameY)}, .z = 2});
}

void Road::addBearer() {
    constexpr int kLeaps = 6;
    constexpr float kLeap = 0.13f;
    constexpr int kAxeman = 50;
    const Role* lord = getMyRole();
    if (lord == nullptr) return;
    const int soldier = 1000 * (120 + static_cast<int>(getMyHouse())) + kAxeman;
    Sprite* bearer =
        add(Sprite::create(formatStr("battle/leader_%d.png", getLooks(lord->getName(), soldier, Colours::Own))),
            {.at = {kSetsOut * getWidth(), BMLayout::toUnits(kPathY)},
             .z = 1,
             .anchor = {0.55f, 0.04f},
             .height = BMLayout::toUnits(kBearerHeight)});
    if (bearer == nullptr) return;
    const Point half{(kArrives - kSetsOut) * getWidth() / (2 * kLeaps), 0};
    const Point up{0, BMLayout::toUnits(9)};
    bearer->run(sequence(
        delay(0.5f), repeat(kLeaps, sequence(sineOut(moveBy(kLeap, half + up)), sineIn(moveBy(kLeap, half - up))))));
}

}  // namespace

Ref<Node> createRoadToTower(float width) {
    return Road::create(width);
}

RoadStation getNextOnRoad() {
    const Station* next = findNext();
    if (next->mission == kAim) return {};
    return {nameNextStep(), next->mission, next->figure};
}

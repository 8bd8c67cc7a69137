#include "uikit/moments/RoadToTower.h"

#include <algorithm>
#include <iterator>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"

namespace {

struct Station {
    /// He passes it when this mission's reward is his. None leads to the last one.
    int mission;
    Text name;
    const char* picture;
};
constexpr int kAim = 1'000'000;
/// It has fallen from its tower.
constexpr const char* kSun = "story/broken_sun.png";
constexpr Station kStations[] = {
    {kFindCastle, Text::RoadCastle, "thornvale/zjmzhuchengn.png"},
    {kFirstHero, Text::RoadHero, "thornvale/zjmyingxiongn.png"},
    {kFoundFirstTroop, Text::RoadArmy, "thornvale/zjmbuduin.png"},
    {kWinThirdBattle, Text::RoadCaptain, "road/captain.png"},
    {kHireRiders, Text::RoadRiders, "road/riders.png"},
    {kJoinAlliance, Text::RoadAllies, "thornvale/zjmlianmengn.png"},
    {kRaiseWall, Text::RoadWall, "road/wall.png"},
    {kAim, Text::DawnTower, kSun},
};

// In pixels of the widest device.
constexpr float kStripHeight = 150;
/// Left and right of all stations.
constexpr float kMargin = 12;
constexpr float kStationY = 92;
constexpr float kStationSize = 66;
/// Of the ring around the next one, as a share of it.
constexpr float kShine = 1.5f;
constexpr float kTowerSize = 112;
/// It is larger than the others.
constexpr float kTowerSteps = 2.3f;
constexpr float kStationNameY = 26;
constexpr float kWayHeight = 10;
constexpr Color kStillAhead{120, 128, 150};
constexpr float kRaySize = 48;

/// Each step on the road gives the sun back some of its light: from a dull disc to one in a wide shine.
void lightUp(Sprite& sun, int passed) {
    constexpr float kDullest = 0.45f;
    constexpr float kShines = 12;
    constexpr float kWidest = 2;
    constexpr float kSteps = std::size(kStations) - 1;
    const float share = std::min(static_cast<float>(passed) / kSteps, 1.0f);
    const auto light = static_cast<uint8_t>(255 * (kDullest + (1 - kDullest) * share));
    sun.setColor({light, light, light});
    const Point middle = sun.at(0.5f, 0.5f);
    sun.add(makeRays(0, kShines), {.at = middle, .z = -1, .width = (1 + (kWidest - 1) * share) * sun.getWidth()});
    if (Sprite* shine = sun.add(Sprite::create(kSun), {.at = middle})) {
        shine->setBlend(Blend::Add);
        shine->setOpacity(static_cast<uint8_t>(255 * share));
    }
}

/// From what he has just achieved a star flies to the sun, which flares up.
void sendRay(Node& road, Point achieved, Sprite& sun) {
    constexpr float kWaits = 0.9f;
    constexpr float kFlies = 0.5f;
    const Point to = sun.getPosition();
    const Point over{0, 0.45f * road.getHeight()};
    if (Sprite* ray = road.add(Sprite::create("emblem/star.png"),
                               {.at = achieved, .z = 2, .height = BMLayout::toUnits(kRaySize)})) {
        ray->setVisible(false);
        ray->run(sequence(delay(kWaits), ::show(),
                          together(curveTo(kFlies, {achieved + over, to + over, to}), rotateBy(kFlies, 360)),
                          removeSelf()));
    }
    const float size = sun.getScale();
    sun.run(sequence(delay(kWaits + kFlies), scaleTo(0.12f, 1.25f * size), scaleTo(0.3f, size)));
}

/// The reward that he has just taken was that of a step on the road.
bool hasJustGoneOn() {
    const int passed = Mission::getMissionPrimary()->getId() - 1;
    return std::ranges::find(kStations, passed, &Station::mission) != std::end(kStations);
}

bool isTower(const Station& station) {
    return station.mission == kAim;
}

class Road final : public Node {
public:
    static Ref<Road> create(float width) { return make<Road>(width); }
    bool init(float width);

private:
    bool isPassed(const Station& station) const { return &station < m_pNext; }
    float getRoom(const Station& station) const { return (isTower(station) ? kTowerSteps : 1) * m_fStep; }
    Point getPlace(const Station& station) const;
    /// From the one before.
    void addWayTo(const Station& station);
    void addStation(const Station& station);
    void addTower(Sprite& sun);
    void addName(const Station& station);

    const Station* m_pNext = nullptr;
    /// Between two stations.
    float m_fStep = 0;
};

bool Road::init(float width) {
    setContentSize({width, BMLayout::toUnits(kStripHeight)});
    setAnchor({0.5f, 0.5f});
    setPassesOpacity(true);
    add(NineSlice::create("SpecialUI/tile.png", getContentSize()), {.at = at(0.5f, 0.5f), .z = -2});
    const int mission = Mission::getMissionPrimary()->getId();
    m_pNext = std::ranges::find_if(kStations, [mission](const Station& one) { return one.mission >= mission; });
    m_fStep = (width - 2 * BMLayout::toUnits(kMargin)) / (static_cast<float>(std::size(kStations)) - 1 + kTowerSteps);
    for (const Station& station : kStations) {
        if (&station != kStations) addWayTo(station);
        addStation(station);
    }
    // Of what lies between, he hears when it is there.
    if (!isTower(*m_pNext)) addName(*m_pNext);
    addName(*std::prev(std::end(kStations)));
    return true;
}

Point Road::getPlace(const Station& station) const {
    const auto before = static_cast<float>(&station - kStations);
    return {BMLayout::toUnits(kMargin) + before * m_fStep + getRoom(station) / 2, BMLayout::toUnits(kStationY)};
}

void Road::addWayTo(const Station& station) {
    const float length = (m_fStep + getRoom(station)) / 2;
    Sprite* way = add(Sprite::create("vista/gain_has.png"), {.at = getPlace(station) - Point{length / 2, 0}, .z = -1});
    if (way == nullptr) return;
    way->setScale(length / way->getWidth(), BMLayout::toUnits(kWayHeight) / way->getHeight());
    if (&station > m_pNext) way->setColor(kStillAhead);
}

void Road::addStation(const Station& station) {
    const Point place = getPlace(station);
    const float side = BMLayout::toUnits(isTower(station) ? kTowerSize : kStationSize);
    Sprite* picture = add(Sprite::create(station.picture), {.at = place, .width = side, .height = side});
    if (picture == nullptr) return;
    if (isTower(station)) addTower(*picture);
    if (isPassed(station)) {
        add(Sprite::create("state/won.png"), {.at = place + Point{0.38f, 0.3f} * side, .scale = 0.5f});
    } else if (&station == m_pNext) {
        add(Sprite::create("guide/ring.png"), {.at = place, .z = -1, .width = kShine * side, .height = kShine * side});
        const float size = picture->getScale();
        picture->run(forever(sequence(scaleTo(0.45f, 1.2f * size), scaleTo(0.45f, size))));
    } else if (!isTower(station)) {
        picture->setColor(kStillAhead);
    }
}

void Road::addTower(Sprite& sun) {
    const auto passed = m_pNext - kStations;
    lightUp(sun, static_cast<int>(passed));
    if (passed > 0 && hasJustGoneOn()) sendRay(*this, getPlace(*std::prev(m_pNext)), sun);
}

void Road::addName(const Station& station) {
    const TextStyle style{.font = "Title", .size = 26, .color = isTower(station) ? kOnBoard.value : kOnBoard.good};
    Label* name = add(Label::create(TranslateUI(station.name), style));
    name->setScale(std::min(1.0f, kTowerSteps * m_fStep / name->getWidth()));
    // The tower's own has all the room below it.
    const float margin = BMLayout::toUnits(kMargin);
    const float end = getWidth() - margin - (isTower(station) ? 0 : kTowerSteps * m_fStep);
    const float half = name->getScale() * name->getWidth() / 2;
    name->setPosition({std::clamp(getPlace(station).x, margin + half, end - half), BMLayout::toUnits(kStationNameY)});
}

}  // namespace

Ref<Node> createRoadToTower(float width) {
    return Road::create(width);
}

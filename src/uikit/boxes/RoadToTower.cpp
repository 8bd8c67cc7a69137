/*
 * Draws the player's progress as a strip of stations that ends at a tower with a sun. The id of
 * the primary mission decides what is passed, what comes next and how bright the sun is. The strip
 * is laid out once, from left to right, and has to be created again to show a later mission. If
 * the mission just finished belongs to a station, a star also flies from there to the sun.
 */
#include "uikit/boxes/RoadToTower.h"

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
// Larger than the id of any mission on the road, so that the search for the next station ends at
// the tower at the latest.
constexpr int kAim = 1'000'000;
/// It has fallen from its tower.
constexpr const char* kSun = "story/broken_sun.png";
// Must stay in ascending order of missions with the tower last: whatever stands before the next
// station is drawn as passed, and the star's start is known only once the loop has reached the
// tower.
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
    // The tower itself is no step, so 7 passed stations give the full share. After 3 of them the
    // share is about 0.43 and the grey value 174; with none it is 114.
    const float share = std::min(static_cast<float>(passed) / kSteps, 1.0f);
    const auto light = static_cast<uint8_t>(255 * (kDullest + (1 - kDullest) * share));
    sun.setColor({light, light, light});
    const Point middle = sun.at(0.5f, 0.5f);
    sun.add(makeRays(0, kShines), {.at = middle, .z = -1, .width = (1 + (kWidest - 1) * share) * sun.getWidth()});
    // A tint can't make a picture brighter than it is, so the same picture is added on top, the
    // more opaque the further he has come.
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
        // It exists from the start but stays hidden while it waits, or it would lie on the station
        // until it flies.
        ray->setVisible(false);
        ray->run(sequence(delay(kWaits), ::show(),
                          together(curveTo(kFlies, {achieved + over, to + over, to}), rotateBy(kFlies, 360)),
                          removeSelf()));
    }
    // The sun has already been scaled to its place on the road, so the flare must return to that
    // scale and not to 1. It begins after 1.4 seconds, just when the star arrives.
    const float size = sun.getScale();
    sun.run(sequence(delay(kWaits + kFlies), scaleTo(0.12f, 1.25f * size), scaleTo(0.3f, size)));
}

}  // namespace

// True while the mission directly after a station's is the primary one, as ids are taken to follow
// each other without gaps.
bool hasJustGoneOn() {
    const int passed = Mission::getMissionPrimary()->getId() - 1;
    return std::ranges::find(kStations, passed, &Station::mission) != std::end(kStations);
}

Ref<Node> createRoadToTower(float width) {
    Ref<Node> road = Node::create();
    road->setContentSize({width, BMLayout::toUnits(kStripHeight)});
    road->setAnchor({0.5f, 0.5f});
    road->setPassesOpacity(true);
    road->add(NineSlice::create("SpecialUI/tile.png", road->getContentSize()), {.at = road->at(0.5f, 0.5f), .z = -2});
    const int mission = Mission::getMissionPrimary()->getId();
    // A station whose mission is still the current one is not passed yet; it is the next.
    const auto* next =
        std::ranges::find_if(kStations, [mission](const Station& one) { return one.mission >= mission; });
    const float margin = BMLayout::toUnits(kMargin);
    // Seven stations take one step each and the tower 2.3, which makes 9.3 steps. With a width of
    // 954 and margins of 12, a step is 100 and the tower has 230.
    const float step = (width - 2 * margin) / (static_cast<float>(std::size(kStations)) - 1 + kTowerSteps);
    const float y = BMLayout::toUnits(kStationY);
    Point lastPassed;
    for (const Station& station : kStations) {
        const bool isTower = station.mission == kAim;
        const float room = (isTower ? kTowerSteps : 1) * step;
        const Point place{margin + static_cast<float>(&station - kStations) * step + room / 2, y};
        const bool isPassed = &station < next;
        if (&station != kStations) {
            // From the middle of the station before to the middle of this one. With steps of 100
            // that is 100, and 165 for the last stretch to the wider tower.
            const float length = (step + room) / 2;
            if (Sprite* way =
                    road->add(Sprite::create("vista/gain_has.png"), {.at = place - Point{length / 2, 0}, .z = -1})) {
                way->setScale(length / way->getWidth(), BMLayout::toUnits(kWayHeight) / way->getHeight());
                // The way to the next station is bright already; those beyond it are dimmed.
                if (&station > next) way->setColor(kStillAhead);
            }
        }
        Sprite* picture = road->add(Sprite::create(station.picture), {.at = place});
        if (picture == nullptr) continue;
        const float size = BMLayout::toUnits(isTower ? kTowerSize : kStationSize) /
                           std::max(picture->getWidth(), picture->getHeight());
        picture->setScale(size);
        // The tower is left out, since lightUp gives it a colour of its own.
        if (!isPassed && &station != next && !isTower) picture->setColor(kStillAhead);
        if (isTower) {
            lightUp(*picture, static_cast<int>(next - kStations));
            // The tower comes last, so lastPassed now holds the place of the station just
            // achieved.
            if (hasJustGoneOn()) sendRay(*road, lastPassed, *picture);
        }
        if (isPassed) lastPassed = place;
        if (&station == next) {
            const float shine = kShine * BMLayout::toUnits(kStationSize);
            road->add(Sprite::create("guide/ring.png"), {.at = place, .z = -1, .width = shine, .height = shine});
        }
        if (&station == next) picture->run(forever(sequence(scaleTo(0.45f, 1.2f * size), scaleTo(0.45f, size))));
        if (isPassed)
            road->add(Sprite::create("state/won.png"),
                      {.at = place + Point{0.38f, 0.3f} * BMLayout::toUnits(kStationSize), .scale = 0.5f});
        // Of what lies between, he hears when it is there.
        if (&station != next && !isTower) continue;
        const TextStyle style{.font = "Title", .size = 26, .color = isTower ? kOnBoard.value : kOnBoard.good};
        Label* name = road->add(Label::create(TranslateUI(station.name), style));
        // The tower's own has all the room below it.
        const float end = width - margin - (isTower ? 0 : kTowerSteps * step);
        name->setScale(std::min(1.0f, kTowerSteps * step / name->getWidth()));
        const float half = name->getScale() * name->getWidth() / 2;
        // Keeps the name within the strip and, for a station, clear of the tower's room. With
        // steps of 100, a name 230 wide under the first station at 62 moves to 127.
        name->setPosition({std::clamp(place.x, margin + half, end - half), BMLayout::toUnits(kStationNameY)});
    }
    return road;
}

/*
 * Stages on a map how land is freed from robbers and how it is lost. Both scenes start their
 * actions at once and are ordered by delays alone. The loss turns on kRide: then the old place
 * fades and what was given to comeAfterLoss appears, so that call belongs to the same moment as
 * showLoss. Passing sprites remove themselves, while the add functions for blight, sentry and
 * freed place return theirs to the caller.
 */
#include "city/FreedLand.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/VarMgr.h"
#include "model/DataModel.h"
#include "model/world/Coord.h"
#include "uikit/BuildingStage.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// Before all that lives on the map.
constexpr int kSoilZ = -2;
constexpr int kFlockZ = -1;

// The blight's fading and the bloom's spreading share this time, so both end at 0.4 + 1.6 = 2
// seconds.
constexpr float kGrowsGreen = 1.6f;

Sprite* addToMap(Node& map, const char* picture, Point place, int z) {
    Sprite* thing = map.add(Sprite::create(picture), {.at = place, .z = z, .anchor = {0.5f, 0.5f}});
    if (thing != nullptr) thing->setDecoration(true);
    return thing;
}

/// The people come, and plant their flag with a thud.
void arrive(Sprite& place) {
    place.setScale(0.96f, 0);
    place.run(sequence(delay(0.2f), sineOut(scaleTo(0.16f, 0.94f, 1.2f)), sineInOut(scaleTo(0.12f, 1.05f, 0.92f)),
                       sineInOut(scaleTo(0.12f, 1, 1))));
}

/// Away from where robbers are.
void sendHome(Node& map, Point from, Point way, float wait, const char* picture = "growth/sheep.png", float stays = 2) {
    constexpr int kLeaps = 6;
    constexpr Point kUp{0, 14};
    constexpr float kLeap = 0.13f;
    Sprite* sheep = addToMap(map, picture, from, kFlockZ);
    if (sheep == nullptr) return;
    sheep->setFlipX(way.x < 0);
    // A leap is two halves whose up and down cancel, so the twelve halves of 6 leaps add up to the
    // whole way. For {-125, 60} a half is about {-10.4, 5}.
    const Point half = way / (2 * kLeaps);
    sheep->run(sequence(hide(), delay(0.3f + wait), show(),
                        repeat(kLeaps, sequence(sineOut(moveBy(kLeap, half + kUp)), sineIn(moveBy(kLeap, half - kUp)))),
                        delay(stays), fadeOut(0.5f), removeSelf()));
}

/// Until they have taken the place.
constexpr float kRide = 1.5f;

void addRiders(Node& map, int nodeId) {
    constexpr float kFar = 6;
    constexpr float kLarge = 1.5f;
    constexpr int kRidersZ = 9;
    const Point goal = getCell(nodeId);
    // Each from beyond the land's nearer edge.
    const float side = goal.x > 15 ? 1.0f : -1.0f;
    for (const Point aside : {Point{0, 0}, Point{1.8f, 1.3f}, Point{2.2f, -1.3f}}) {
        const Point from = goal + Point{side * (kFar + aside.x), aside.y};
        // The speed follows from the time the ride may take: the first rider's 6 cells give 6 /
        // 1.5 = 4 times the ratio. It is cut to a whole number, and the lower bound of 1 keeps it
        // from becoming 0.
        const float speed = (from - goal).length() * VarMgr::sm_fMarchingRatio / kRide;
        map.add(createMarch({.path = {from, goal + Point{0.6f * side * aside.x, aside.y}},
                             .speed = std::max(static_cast<int>(speed), 1),
                             .millisBegin = getMillisServer(),
                             .toPosition = getPosiFromCoordWild},
                            getColorByFlagType(FlagType::Red)),
                {.z = kRidersZ, .scale = kLarge});
    }
}

}  // namespace

void showLoss(Node& map, int nodeId, Point place, int look) {
    constexpr Point kPole{-92, -66};
    constexpr float kFlag = 170;
    constexpr float kFallen = -88;
    addRiders(map, nodeId);
    if (Sprite* before = addFreedPlace(map, place, look))
        before->run(sequence(delay(kRide), fadeOut(0.3f), removeSelf()));
    const std::string flag = formatStr("battle/banner_%d1.png", static_cast<int>(getMyHouse()) + 1);
    // The anchor at the foot makes the flag topple round the end of its pole. It starts to fall at
    // 1.2 seconds, and fades from kRide until 1.9.
    if (Sprite* banner =
            map.add(Sprite::create(flag), {.at = place + kPole, .z = kCampsZ, .anchor = {0, 0}, .height = kFlag}))
        banner->run(sequence(delay(kRide - 0.3f),
                             together(sineIn(rotateTo(0.6f, kFallen)), sequence(delay(0.3f), fadeOut(0.4f))),
                             removeSelf()));
    for (const Point way : {Point{-150, -50}, Point{130, -40}}) sendHome(map, place, way, 0.5f, "life/fear_0.png", 0);
}

void comeAfterLoss(Node& part) {
    part.run(sequence(hide(), delay(kRide), show()));
}

Sprite* addBlight(Node& map, Point place, int wildId) {
    return addToMap(map, inSeason(formatStr("growth/blight_%d.png", getWildBand(wildId))).c_str(), place, kSoilZ);
}

Sprite* addSentry(Node& map, Point camp) {
    constexpr Point kBeside{-100, -64};
    constexpr float kTalks = 1.3f;
    return map.add(createAnimated("life/robber_%d.png", 2, kTalks),
                   {.at = camp + kBeside, .z = kCampsZ - 1, .anchor = {0.5f, 0.06f}, .scale = 0.72f});
}

Sprite* addFreedPlace(Node& map, Point place, int look) {
    // The last digit is the look and what stands before it the house: house 2 with look 3 gives
    // 23. A look of 10 would run into the next house's pictures.
    const int kind = 10 * static_cast<int>(getMyHouse()) + look;
    return addToMap(map, inSeason(formatStr("growth/freed_%d.png", kind)).c_str(), place, kFlockZ);
}

void celebrateFreedom(Sprite& place, int wildId) {
    // The place must already hang on the map, because its parent takes the other pictures and its
    // position is where they are laid.
    Node& map = *place.getParent();
    const Point at = place.getPosition();
    arrive(place);
    if (Sprite* blight = addBlight(map, at, wildId))
        blight->run(sequence(delay(0.4f), fadeOut(kGrowsGreen), removeSelf()));
    if (Sprite* bloom = addToMap(map, "growth/bloom.png", at, kSoilZ)) {
        bloom->setScale(0.1f);
        bloom->run(sequence(hide(), delay(0.4f), show(),
                            together(sineOut(scaleTo(kGrowsGreen, 2.2f)), sequence(delay(0.7f), fadeOut(0.9f))),
                            removeSelf()));
    }
    // Those that go left set out at 0.3 seconds and the one that goes right at 0.5, so they do not
    // all leap in step.
    for (const Point way : {Point{-125, 60}, Point{110, 30}, Point{-40, -95}})
        sendHome(map, at, way, way.x < 0 ? 0.0f : 0.2f);
}

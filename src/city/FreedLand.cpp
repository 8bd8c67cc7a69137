#include "city/FreedLand.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/Records.h"
#include "uikit/maps/WildLook.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// Before all that lives on the map.
constexpr int kSoilZ = -2;
constexpr int kFlockZ = -1;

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

/// Away from where robbers had locked them up.
void sendHome(Node& map, Point from, Point way, float wait) {
    constexpr int kLeaps = 6;
    constexpr Point kUp{0, 14};
    constexpr float kLeap = 0.13f;
    Sprite* sheep = addToMap(map, "growth/sheep.png", from, kFlockZ);
    if (sheep == nullptr) return;
    sheep->setFlipX(way.x < 0);
    const Point half = way / (2 * kLeaps);
    sheep->run(sequence(hide(), delay(0.3f + wait), show(),
                        repeat(kLeaps, sequence(sineOut(moveBy(kLeap, half + kUp)), sineIn(moveBy(kLeap, half - kUp)))),
                        delay(2), fadeOut(0.5f), removeSelf()));
}

}  // namespace

Sprite* addBlight(Node& map, Point place, int wildId) {
    return addToMap(map, formatStr("growth/blight_%d.png", getWildBand(wildId)).c_str(), place, kSoilZ);
}

Sprite* addSentry(Node& map, Point camp) {
    constexpr Point kBeside{-100, -64};
    constexpr float kTalks = 1.3f;
    return map.add(createAnimated("life/robber_%d.png", 2, kTalks),
                   {.at = camp + kBeside, .z = kCampsZ, .anchor = {0.5f, 0.06f}, .scale = 0.72f});
}

Sprite* addFreedPlace(Node& map, Point place, int look) {
    const int kind = 10 * static_cast<int>(getMyHouse()) + look;
    return addToMap(map, formatStr("growth/freed_%d.png", kind).c_str(), place, kFlockZ);
}

void celebrateFreedom(Sprite& place, int wildId) {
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
    for (const Point way : {Point{-125, 60}, Point{110, 30}, Point{-40, -95}})
        sendHome(map, at, way, way.x < 0 ? 0.0f : 0.2f);
}

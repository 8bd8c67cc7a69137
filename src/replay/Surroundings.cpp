/*
 * Sets the pictures of a place into the field: the scenery of its look, a house for a village, a
 * wall, and a boulder thrown before the first fight among rocks. They become children of the
 * field, not of this node, so that they are sorted by depth among those who fight. For that reason
 * m_vecThings remembers them, and leave takes them out one by one.
 */
#include "replay/Surroundings.h"

#include <span>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "replay/Fray.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"

namespace {

/// What stands on a ground, as the defenders see it.
struct Scenery {
    FieldLook look;
    const char* picture;
    /// As if it stood in front.
    float size;
    std::span<const Point> places;
};

constexpr Point kGraves[] = {{-62, 296}, {-166, 262}, {-276, 312}, {-352, 236}, {132, 330}, {262, 306}};
/// They leave the place in sight that is fought for.
constexpr Point kTrees[] = {{-70, 560}, {-390, 545}, {210, 570}};
/// One fights between the first trees of the wood.
constexpr Point kBeeches[] = {{-372, 300}, {398, 310}, {30, 600}};
constexpr Point kStooks[] = {{-40, 560}, {90, 520}, {-120, 540}};
// A look may have several rows, as init goes through the whole table: Woods gets three oaks and
// three beeches.
constexpr Scenery kSceneries[] = {{FieldLook::Tombs, "field/gravestone.png", 0.9f, kGraves},
                                  {FieldLook::Woods, "field/oak.png", 1.6f, kTrees},
                                  {FieldLook::Woods, "field/beech.png", 1.25f, kBeeches},
                                  {FieldLook::Corn, "field/stook.png", 1, kStooks}};

/// As people build in that land.
const char* getHouse(FieldLook look) {
    return look == FieldLook::Snow   ? "field/cottage_1.png"
           : look == FieldLook::Sand ? "field/cottage_3.png"
                                     : "field/cottage.png";
}

}  // namespace

bool Surroundings::init(const Options& options) {
    m_oOptions = options;
    for (const Scenery& scenery : kSceneries) {
        if (scenery.look != options.look) continue;
        for (const Point place : scenery.places) stand(scenery.picture, place, scenery.size);
    }
    // One fights before its houses.
    if (options.isVillage) stand(getHouse(options.look), {-370, 505}, 1.9f);
    if (options.wall != nullptr) addWall(*options.wall);
    if (options.look == FieldLook::Rocks && options.isFirst) hurlBoulder();
    return true;
}

void Surroundings::leave() {
    for (const Weak<Node>& thing : m_vecThings) {
        // The boulder removes itself when it has rolled past, so a remembered thing may be gone
        // already.
        if (thing != nullptr) thing->removeFromParent();
    }
    removeFromParent();
}

Sprite* Surroundings::stand(const char* picture, Point place, float size, Point anchor) {
    const Ground& ground = m_oOptions.ground;
    // Nothing hides those who fight.
    constexpr float kBehindAll = 500;
    const Point at = ground.at(BattleSide::Defence, place);
    // The lower a thing stands on the screen, the higher its z, so nearer ones cover those farther
    // off. Places beyond 500 start from Fray::kZ instead of 0: the house at 505 and the oaks do,
    // while the two beeches at 300 and 310 are sorted with the fighters.
    Sprite* thing = m_oOptions.field->add(
        Sprite::create(picture), {.at = at,
                                  .z = (place.y > kBehindAll ? Fray::kZ : 0) - toInt(at.y),
                                  .anchor = anchor,
                                  .scale = Ground::toUnits(size * ground.getSize(place.y) * BMLayout::factor().value)});
    if (thing == nullptr) return nullptr;
    thing->setColor(seenFrom(m_oOptions.light, place.y));
    m_vecThings.emplace_back(thing);
    return thing;
}

void Surroundings::hurlBoulder() {
    constexpr float kFlight = 0.55f;
    constexpr float kRolls = 0.6f;
    // It lands between both sides, and rolls past behind the nearest of those who have come.
    constexpr Point kStart{-470, 120};
    constexpr Point kLands{60, 62};
    constexpr Point kBeyond{520, 62};
    const auto at = [&ground = m_oOptions.ground](Point place) { return ground.at(BattleSide::Defence, place); };
    const Point from = at(kStart);
    const Point lands = at(kLands);
    // The empty place only gives it the size and light of the front; its real position and depth
    // are set below. The anchor is its middle, about which it spins.
    Sprite* missile = stand("field/boulder.png", {}, 0.75f, {0.5f, 0.5f});
    if (missile == nullptr) return;
    // Its middle stays this far above the ground, so that it rolls on it and not in it: 42 for a
    // boulder that is shown 100 high.
    const Point up{0, 0.42f * missile->getHeight() * missile->getScale()};
    missile->setPosition(from);
    // It keeps the depth of its landing place all the way, in flight as well as when it rolls.
    missile->setZOrder(-toInt(lands.y));
    missile->setVisible(false);
    // Over the heads of those who stand between.
    const Point high{0, Ground::toUnits(420)};
    // When the fight begins it is gone.
    const float wait = m_oOptions.begins - kFlight - kRolls;
    missile->run(sequence(delay(wait), ::show(),
                          curveTo(kFlight, {from + high, (from + lands * 2) / 3 + high, lands + up}),
                          moveTo(kRolls, at(kBeyond) + up), removeSelf()));
    // This has no end and can't be a step of the sequence above; it runs beside it until the
    // boulder is removed.
    missile->run(forever(rotateBy(0.5f, -300)));
    // It waits for the landing, and lies one step in front of the boulder.
    Sprite* dust = m_oOptions.field->add(
        makeEffect({.animation = m_oOptions.ground.dust, .secondsPerFrame = 0.1f, .wait = wait + kFlight}),
        {.at = lands, .z = -toInt(lands.y) + 1, .anchor = {0.5f, 0.16f}, .scale = 2});
    if (dust != nullptr) m_vecThings.emplace_back(dust);
}

void Surroundings::addWall(const Formation::Wall& wall) {
    // Of its picture, below its foot.
    constexpr float kBelow = 0.14f;
    constexpr float kLarger = 1.38f;
    const Ground& ground = m_oOptions.ground;
    Sprite* thing = m_oOptions.field->add(Sprite::create(wall.picture),
                                          {.at = ground.at(BattleSide::Defence, wall.place), .anchor = {0.5f, kBelow}});
    if (thing == nullptr) return;
    const float size = kLarger * Ground::toUnits(ground.closeness) * BMLayout::factor().value;
    thing->setScale(size, size * ground.depth);
    const float top = thing->getHeight() * thing->getScaleY();
    // A wall that hides feet is sorted by its foot, another one by its upper edge. With the foot
    // at 100 and a height of 60, that gives -100 or -160: whoever stands at 130 and is sorted as
    // -130 is behind the first wall, but in front of the second.
    thing->setZOrder(-toInt(thing->getPosition().y + (wall.hidesFeet ? 0 : top)));
    thing->setColor(seenFrom(m_oOptions.light, wall.place.y));
    m_vecThings.emplace_back(thing);
}

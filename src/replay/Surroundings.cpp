#include "replay/Surroundings.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"

bool Surroundings::init(const Options& options) {
    m_oOptions = options;
    if (options.look == FieldLook::Tombs) addGraves();
    if (options.look == FieldLook::Rocks && options.isFirst) addMissiles("field/boulder.png");
    if (options.look == FieldLook::Woods && options.isFirst) addMissiles("field/log.png");
    return true;
}

void Surroundings::leave() {
    for (const Weak<Node>& thing : m_vecThings) {
        if (thing != nullptr) thing->removeFromParent();
    }
    removeFromParent();
}

Sprite* Surroundings::stand(const char* picture, Point place, float size, Point anchor) {
    const Ground& ground = m_oOptions.ground;
    const Point at = ground.at(BattleSide::Defence, place);
    Sprite* thing = m_oOptions.field->add(
        Sprite::create(picture), {.at = at,
                                  .z = -toInt(at.y),
                                  .anchor = anchor,
                                  .scale = Ground::toUnits(size * ground.getSize(place.y) * BMLayout::factor().value)});
    if (thing == nullptr) return nullptr;
    thing->setColor(seenFrom(m_oOptions.light, place.y));
    m_vecThings.emplace_back(thing);
    return thing;
}

void Surroundings::addMissiles(const char* picture) {
    hurl(picture, BattleSide::Defence, m_oOptions.begins, {300, 30});
    if (m_oOptions.beaten == BattleSide::Defence) hurl(picture, BattleSide::Attack, m_oOptions.blow - 0.3f, {250, 40});
}

void Surroundings::hurl(const char* picture, BattleSide side, float wait, Point end) {
    constexpr float kFlight = 0.55f;
    constexpr float kRolls = 0.5f;
    constexpr Point kStart{-470, 120};
    const Ground& ground = m_oOptions.ground;
    const Point from = ground.at(side, kStart);
    const Point lands = ground.at(side, end);
    Sprite* missile = stand(picture, {}, 1.1f, {0.5f, 0.5f});
    if (missile == nullptr) return;
    const float radius = 0.42f * missile->getHeight() * missile->getScale();
    missile->setPosition(from);
    missile->setZOrder(-toInt(lands.y));
    missile->setVisible(false);
    // Over the heads of those who stand between.
    const Point high{0, Ground::toUnits(420)};
    const Point up{0, radius};
    const Point beyond = ground.at(side, {end.x + 260, end.y}) + up;
    missile->run(sequence(delay(wait), ::show(),
                          curveTo(kFlight, {from + high, (from + lands * 2) / 3 + high, lands + up}),
                          moveTo(kRolls, beyond), removeSelf()));
    missile->run(forever(rotateBy(0.5f, forward(side, 300))));
    Sprite* dust =
        m_oOptions.field->add(makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f, .wait = wait + kFlight}),
                              {.at = lands, .z = -toInt(lands.y) + 1, .anchor = {0.5f, 0.16f}, .scale = 2});
    if (dust != nullptr) m_vecThings.emplace_back(dust);
}

void Surroundings::addGraves() {
    constexpr Point kPlaces[] = {{-62, 296}, {-166, 262}, {-276, 312}, {-352, 236}, {132, 330}, {262, 306}};
    for (const Point place : kPlaces) stand("field/gravestone.png", place, 0.9f);
}

#include "replay/Surroundings.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"

bool Surroundings::init(const Options& options) {
    m_oOptions = options;
    if (options.look == FieldLook::Tombs) addGraves();
    if (options.look == FieldLook::Rocks && options.isFirst) addBoulders();
    if (options.look == FieldLook::Woods && options.isFirst) {
        swingLog(BattleSide::Defence, options.begins);
        swingLog(other(options.beaten), options.blow - 0.55f);
    }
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

void Surroundings::addBoulders() {
    throwBoulder(BattleSide::Defence, m_oOptions.begins, {300, 30});
    if (m_oOptions.beaten == BattleSide::Defence) throwBoulder(BattleSide::Attack, m_oOptions.blow - 0.3f, {250, 40});
}

void Surroundings::throwBoulder(BattleSide side, float wait, Point end) {
    constexpr float kFlight = 0.55f;
    constexpr float kRolls = 0.5f;
    constexpr Point kStart{-470, 120};
    const Ground& ground = m_oOptions.ground;
    const Point from = ground.at(side, kStart);
    const Point lands = ground.at(side, end);
    Sprite* boulder = stand("field/boulder.png", {}, 1.1f, {0.5f, 0.5f});
    if (boulder == nullptr) return;
    const float radius = 0.42f * boulder->getHeight() * boulder->getScale();
    boulder->setPosition(from);
    boulder->setZOrder(-toInt(lands.y));
    // Over the heads of those who stand between.
    const Point high{0, Ground::toUnits(420)};
    const Point up{0, radius};
    const Point beyond = ground.at(side, {end.x + 260, end.y}) + up;
    boulder->run(sequence(delay(wait), curveTo(kFlight, {from + high, (from + lands * 2) / 3 + high, lands + up}),
                          moveTo(kRolls, beyond), removeSelf()));
    boulder->run(forever(rotateBy(0.5f, forward(side, 300))));
    Sprite* dust =
        m_oOptions.field->add(makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f, .wait = wait + kFlight}),
                              {.at = lands, .z = -toInt(lands.y) + 1, .anchor = {0.5f, 0.16f}, .scale = 2});
    if (dust != nullptr) m_vecThings.emplace_back(dust);
}

void Surroundings::addGraves() {
    constexpr Point kPlaces[] = {{-62, 296}, {-166, 262}, {-276, 312}, {-352, 236}, {132, 330}, {262, 306}};
    for (const Point place : kPlaces) stand("field/gravestone.png", place, 0.9f);
}

void Surroundings::swingLog(BattleSide from, float wait) {
    constexpr float kSeconds = 0.95f;
    constexpr float kRope = 590;
    constexpr Point kBranch{0, 790};
    constexpr float kWidest = 66;
    constexpr float kBetweenRopes = 79;
    const Ground& ground = m_oOptions.ground;
    Node* swing = m_oOptions.field->add(
        Node::create(),
        {.at = ground.at(from, kBranch), .z = -toInt(ground.at(from, {0, -20}).y), .scale = Ground::toUnits(1)});
    m_vecThings.emplace_back(swing);
    Sprite* log = swing->add(Sprite::create("field/log.png"), {.at = {0, -kRope}, .anchor = {0.5f, 0.05f}});
    if (log == nullptr) return;
    log->setScale(BMLayout::factor().value);
    for (const float x : {-kBetweenRopes, kBetweenRopes})
        swing->add(ColorLayer::create({128, 100, 62, 255}, {5, kRope - 90}), {.at = {x - 2.5f, 90 - kRope}, .z = -1});
    // Clockwise is to the left down there.
    const float side = forward(from, kWidest);
    swing->setRotation(side);
    swing->setVisible(false);
    swing->run(sequence(delay(wait), ::show(), sineInOut(rotateTo(kSeconds, -side)), removeSelf()));
}

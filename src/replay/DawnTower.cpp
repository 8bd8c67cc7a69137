#include "replay/DawnTower.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/ProgressBar.h"
#include "replay/Ground.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// About which the upper part turns as it falls, as a share of its picture.
constexpr Point kHinge{0.62f, 0.38f};

// In the pixels of pictures, from its foot.
constexpr Point kSunsFoot{0, 372};
/// Above its door.
constexpr Point kCrackFoot{2, 158};
/// The eaves of the turrets beside it.
constexpr Point kBurningRoofs[] = {{100, 150}, {-100, 150}};

constexpr float kSunScale = 0.236f;
/// Of its picture: where it stands on the tower.
constexpr Point kSunAnchor{0.5f, 0.12f};

// After the blow, in seconds.
constexpr float kCrackRuns = 0.45f;
constexpr float kCrackSeconds = 0.6f;
constexpr float kSunLeans = 0.75f;
constexpr float kFalls = 1.25f;
constexpr float kFallSeconds = 0.8f;

Point inUnits(Point pixels) {
    return pixels * BMLayout::toUnits(1);
}

/// It falls before the tower, and leaps up once.
Ref<Action> getWayDown(const Node& window, float scale) {
    constexpr float kDrops = 0.4f;
    constexpr float kLeaps = 0.3f;
    const Curve leap{window.at(0.05f, 0.08f), window.at(0.1f, 0.08f), window.at(0.1f, -0.02f)};
    return sequence(
        powerIn(together(moveTo(kDrops, window.at(0.64f, 0.3f)), scaleTo(kDrops, scale), rotateBy(kDrops, 80)), 2),
        together(curveBy(kLeaps, leap), rotateBy(kLeaps, 60)));
}

/// It rolls until it fills the window, and looks at us.
Ref<Action> getWayToUs(const Node& window, float scale) {
    constexpr float kRolls = 1.3f;
    return powerIn(together(moveTo(kRolls, window.at(0.5f, 0.48f)), scaleTo(kRolls, scale), rotateTo(kRolls, 720)),
                   1.7f);
}

}  // namespace

bool DawnTower::init() {
    add(Sprite::create("siege/foot.png"), {.anchor = {0.5f, 0}});
    m_pTop = add(Node::create(), {.z = 1});
    if (Sprite* top = m_pTop->add(Sprite::create("siege/top.png"), {.anchor = kHinge}))
        m_pTop->setPosition({(kHinge.x - 0.5f) * top->getWidth(), kHinge.y * top->getHeight()});
    const Point sunsFoot = inUnits(kSunsFoot) - m_pTop->getPosition();
    m_pRays = m_pTop->add(makeRays(430, 60), {.at = sunsFoot + inUnits({0, 60}), .z = -1, .anchor = {0.5f, 0.5f}});
    m_pSun = m_pTop->add(Sprite::create("story/sun.png"),
                         {.at = sunsFoot, .z = 1, .anchor = kSunAnchor, .scale = kSunScale});
    for (const Point roof : kBurningRoofs)
        add(createAnimated("roof_burning"), {.at = inUnits(roof), .z = 2, .anchor = {0.5f, 0.16f}});
    return true;
}

void DawnTower::sway() {
    if (m_pSun == nullptr) return;
    constexpr float kSwing = 0.12f;
    m_pSun->run(sineInOut(
        sequence(rotateBy(kSwing, 9), rotateBy(2 * kSwing, -15), rotateBy(2 * kSwing, 9), rotateBy(kSwing, -3))));
}

void DawnTower::fall(Node& front) {
    run(sequence(delay(kCrackRuns), call({this, &DawnTower::crack}), delay(kFalls - kCrackRuns),
                 call({this, &DawnTower::breakDown})));
    if (m_pSun == nullptr) return;
    m_pSun->run(sequence(delay(kSunLeans), powerIn(rotateBy(kFalls - kSunLeans, 34), 2), delay(0.12f),
                         call({this, [this, &front] { rollSun(front); }})));
}

void DawnTower::crack() {
    ProgressBar* crack = add(ProgressBar::create("siege/crack.png"), {.at = inUnits(kCrackFoot), .z = 2});
    if (crack == nullptr) return;
    // It runs upwards.
    crack->setRotation(-90);
    crack->setPosition(crack->getPosition() + Point{0, crack->getWidth() / 2});
    crack->run(sequence(percentTo(kCrackSeconds, 100), delay(kFalls - kCrackRuns - kCrackSeconds), removeSelf()));
}

void DawnTower::breakDown() {
    AudioMgr::sharedInstance().musicFallen();
    if (m_pRays != nullptr) m_pRays->run(fadeOut(0.2f));
    for (const auto& [fire, scale] :
         {std::pair{Point{-50, -36}, 2.2f}, {Point{-104, -70}, 1.2f}, {Point{6, -80}, 1.3f}})
        add(createAnimated("city_burning"), {.at = m_pTop->getPosition() + inUnits(fire), .z = 1, .scale = scale});
    m_pTop->setZOrder(3);
    m_pTop->run(powerIn(
        together(rotateBy(kFallSeconds, 104), moveBy(kFallSeconds, inUnits({-6, -196})), scaleTo(kFallSeconds, 1.15f)),
        2));
    const auto land = [this] {
        run(shake(18));
        add(Sprite::create("siege/rubble.png"), {.at = inUnits({40, -40}), .z = 4, .anchor = {0.5f, 0.5f}});
        for (const float x : {-90.0f, 10.0f, 100.0f, 190.0f})
            add(makeEffect({.animation = Ground::kSnow, .secondsPerFrame = 0.16f}),
                {.at = inUnits({x, 30}), .z = 5, .scale = 2.2f});
    };
    run(sequence(delay(kFallSeconds), call({this, land})));
}

void DawnTower::rollSun(Node& front) {
    // With it the light goes.
    front.add(ColorLayer::create({18, 24, 58, 0}))->run(fadeTo(0.9f, 165));
    if (m_pSun == nullptr) return;
    const Affine place = m_pSun->getWorldTransform();
    const float width = (place.apply(Point{m_pSun->getWidth(), 0}) - place.apply(Point{})).length();
    Sprite* sun =
        front.add(Sprite::create("story/sun.png"),
                  {.at = place.apply(m_pSun->at(0.5f, 0.5f)), .z = 1, .anchor = {0.5f, 0.5f}, .width = width});
    if (sun == nullptr) return;
    sun->setRotation(m_pSun->getRotation());
    m_pSun->removeFromParent();
    m_pSun = nullptr;
    const auto breaks = [sun, &front] {
        AudioMgr::sharedInstance().musicFallen();
        sun->setPicture("story/broken_sun.png");
        front.run(shake(22));
        front.add(ColorLayer::create({255, 244, 210, 255}), {.z = 2})->run(sequence(fadeTo(0.25f, 0), removeSelf()));
    };
    const float large = 1.5f * front.getWidth() / sun->getWidth();
    sun->run(sequence(getWayDown(front, 1.3f * sun->getScale()), getWayToUs(front, large), call({sun, breaks})));
}

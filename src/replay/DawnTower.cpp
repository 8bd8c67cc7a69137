/*
 * Lets a tower lean and break, while the sun on its roof slips off and leaps towards the viewer.
 * init builds a fixed foot and an upper part, m_pTop, which turns about a hinge and carries the
 * sun and its rays. fall cracks the walls at once and sets the timers: rollSun while the top still
 * leans, and breakDown when it has leant far enough. rollSun swaps the tower's sun for one in the
 * front node, which hits the snow twice and ends in breakSun. From then on m_pSun is null, and
 * sway does nothing.
 */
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
/// Where its wall breaks.
constexpr float kBreak = 220;
/// The eaves of the turrets beside it.
constexpr Point kBurningRoofs[] = {{100, 150}, {-100, 150}};

constexpr float kSunScale = 0.236f;
/// Of its picture: where it stands on the tower.
constexpr Point kSunAnchor{0.5f, 0.12f};

// After the blow, in seconds.
constexpr float kLeans = 0.7f;
// Has to come before the top has fallen, at 1.9 + 0.5 seconds, for then m_pTop is hidden with
// whatever it still carries.
constexpr float kSunSlips = 1.6f;
constexpr float kBreaks = 1.9f;
constexpr float kFallSeconds = 0.5f;

Point inUnits(Point pixels) {
    return pixels * BMLayout::toUnits(1);
}

/// One way of the sun: in a bow, while it turns and comes nearer.
struct Leap {
    float seconds;
    Point end;
    // Of the sun when the leap ends, as a share of the window's width: the last one, 1.5, reaches
    // beyond both sides.
    float width;
    float degrees;
};

/// Shares of the window. It hits the snow twice, and then it is before us.
constexpr Leap kLeaps[] = {{0.5f, {0.7f, 0.4f}, 0.34f, 160}, {0.45f, {0.36f, 0.25f}, 0.56f, 200}};
constexpr Leap kToUs{0.8f, {0.5f, 0.48f}, 1.5f, 360};

// The scale follows from the width that is wanted: in a window 1000 wide, a picture of 200 and a
// share of 0.34 give 1.7. It is a final size and no factor, so the leaps don't multiply. picture
// is the width before any scaling, and from must be a point of the window.
Ref<Action> leapTo(const Node& window, const Leap& leap, Point from, float picture) {
    const Point end = window.at(leap.end.x, leap.end.y);
    const Point up{0, 0.16f * window.getHeight()};
    return together(curveTo(leap.seconds, {from + up, end + up, end}), rotateBy(leap.seconds, leap.degrees),
                    scaleTo(leap.seconds, leap.width * window.getWidth() / picture));
}

}  // namespace

bool DawnTower::init() {
    add(Sprite::create("siege/foot.png"), {.anchor = {0.5f, 0}});
    m_pTop = add(Node::create(), {.z = 1});
    // The node is put where the hinge lies in the picture, and the picture hangs from it by that
    // same point. So it stands as if centred on the foot, but turns about the hinge: a picture of
    // 300 by 500 puts the node at 36, 190.
    if (Sprite* top = m_pTop->add(Sprite::create("siege/top.png"), {.anchor = kHinge}))
        m_pTop->setPosition({(kHinge.x - 0.5f) * top->getWidth(), kHinge.y * top->getHeight()});
    // Children of m_pTop count from the hinge, so a point that is given from the tower's foot
    // loses the node's position.
    const Point sunsFoot = inUnits(kSunsFoot) - m_pTop->getPosition();
    m_pRays = m_pTop->add(makeRays(430, 60), {.at = sunsFoot + inUnits({0, 60}), .z = -1, .anchor = {0.5f, 0.5f}});
    m_pSun = m_pTop->add(Sprite::create("story/sun.png"),
                         {.at = sunsFoot, .z = 1, .anchor = kSunAnchor, .scale = kSunScale});
    for (const Point roof : kBurningRoofs)
        add(createAnimated("roof_burning"), {.at = inUnits(roof), .z = 2, .anchor = {0.5f, 0.16f}});
    return true;
}

// The turns add up to nought, 9 - 15 + 9 - 3, so the sun ends as it stood, after 0.72 seconds.
void DawnTower::sway() {
    if (m_pSun == nullptr) return;
    constexpr float kSwing = 0.12f;
    m_pSun->run(sineInOut(
        sequence(rotateBy(kSwing, 9), rotateBy(2 * kSwing, -15), rotateBy(2 * kSwing, 9), rotateBy(kSwing, -3))));
}

// front is held by reference until the sun breaks, so it must last at least that long: 1.6 + 0.5 +
// 0.45 + 0.8 = 3.35 seconds.
void DawnTower::fall(Node& front) {
    constexpr float kDegrees = 21;
    crack();
    m_pTop->run(
        sequence(delay(kLeans), powerIn(rotateBy(kBreaks - kLeans, kDegrees), 2), call({this, &DawnTower::breakDown})));
    run(sequence(delay(kSunSlips), call({this, [this, &front] { rollSun(front); }})));
}

void DawnTower::crack() {
    constexpr float kSeconds = 0.5f;
    struct Crack {
        Point foot;
        float height;
        float wait;
    };
    // From above its door up to its battlements.
    for (const auto& [foot, height, wait] : {Crack{{4, 158}, 62, 0},
                                             {{42, 150}, 70, 0.15f},
                                             {{-2, kBreak}, 130, 0.3f},
                                             {{-38, kBreak}, 84, 0.5f},
                                             {{36, kBreak}, 96, 0.4f}}) {
        // Cracks that begin below the break stay on the tower. The others belong to m_pTop, so
        // they lean, fall and vanish with it.
        Node* wall = foot.y < kBreak ? static_cast<Node*>(this) : m_pTop;
        // The bar is placed by its middle: a crack that begins at 158 and is 62 high gets 189.
        const Point middle = inUnits(foot + Point{0, height / 2}) - (wall == m_pTop ? m_pTop->getPosition() : Point());
        // The fires burn before the lower part.
        ProgressBar* crack =
            wall->add(ProgressBar::create("siege/crack.png"), {.at = middle, .z = wall == m_pTop ? 2 : 0});
        if (crack == nullptr) return;
        // It runs upwards.
        crack->setRotation(-90);
        // Once the bar is turned, its width runs upwards, so the height is divided by the width.
        crack->setScale(inUnits({height, 0}).x / crack->getWidth());
        crack->run(sequence(delay(wait), percentTo(kSeconds, 100)));
    }
}

// The fires are placed by the hinge before the top moves away from it. Then the top rises to 3,
// above these fires and the burning roofs, and rubble and snow later lie over it at 4 and 5. Its
// 83 degrees come on top of the 21 from fall.
void DawnTower::breakDown() {
    AudioMgr::sharedInstance().musicFallen();
    if (m_pRays != nullptr) m_pRays->run(fadeOut(0.2f));
    for (const auto& [fire, scale] :
         {std::pair{Point{-50, -36}, 2.2f}, {Point{-104, -70}, 1.2f}, {Point{6, -80}, 1.3f}})
        add(createAnimated("city_burning"), {.at = m_pTop->getPosition() + inUnits(fire), .z = 1, .scale = scale});
    m_pTop->setZOrder(3);
    m_pTop->run(powerIn(
        together(rotateBy(kFallSeconds, 83), moveBy(kFallSeconds, inUnits({-6, -196})), scaleTo(kFallSeconds, 1.15f)),
        2));
    // Runs when the fall's time is up, so that the rubble replaces the top in one step.
    const auto land = [this] {
        run(shake(18));
        m_pTop->setVisible(false);
        add(Sprite::create("siege/rubble.png"), {.at = inUnits({40, -40}), .z = 4, .anchor = {0.5f, 0.5f}});
        for (const float x : {-90.0f, 10.0f, 100.0f, 190.0f})
            add(makeEffect({.animation = Ground::kSnow, .secondsPerFrame = 0.16f}),
                {.at = inUnits({x, 30}), .z = 5, .scale = 2.2f});
    };
    run(sequence(delay(kFallSeconds), call({this, land})));
}

// Place and size are read before the old sun is removed. Two points put through its transform give
// the width on the screen, whatever its tilt, and the centre is taken because the new sun turns
// about its middle. These world values go straight into front, which must therefore share the
// world's origin and scale.
void DawnTower::rollSun(Node& front) {
    if (m_pSun == nullptr) return;
    const Affine place = m_pSun->getWorldTransform();
    const float width = (place.apply(Point{m_pSun->getWidth(), 0}) - place.apply(Point{})).length();
    Point from = place.apply(m_pSun->at(0.5f, 0.5f));
    Sprite* sun =
        front.add(Sprite::create("story/sun.png"), {.at = from, .z = 1, .anchor = {0.5f, 0.5f}, .width = width});
    m_pSun->removeFromParent();
    m_pSun = nullptr;
    if (sun == nullptr) return;
    std::vector<Ref<Action>> way;
    for (const Leap& leap : kLeaps) {
        way.push_back(leapTo(front, leap, from, sun->getWidth()));
        way.push_back(call({sun, [sun, &front] { hitSnow(*sun, front); }}));
        // The next leap begins where this one ends.
        from = front.at(leap.end.x, leap.end.y);
    }
    way.push_back(powerIn(leapTo(front, kToUs, from, sun->getWidth()), 1.3f));
    way.push_back(call({sun, [sun, &front] { breakSun(*sun, front); }}));
    sun->run(sequence(way));
}

void DawnTower::hitSnow(const Node& sun, Node& front) {
    AudioMgr::sharedInstance().musicSwordCollide();
    front.getParent()->run(shake(14));
    // The sun is anchored at its middle, so this lies near its lower edge at its present size.
    const Point foot = sun.getPosition() - Point{0, 0.4f * sun.getScale() * sun.getHeight()};
    front.add(makeEffect({.animation = Ground::kSnow, .secondsPerFrame = 0.12f}), {.at = foot, .z = 2, .scale = 3});
}

void DawnTower::breakSun(Sprite& sun, Node& front) {
    constexpr float kShines = 0.5f;
    AudioMgr::sharedInstance().musicFallen();
    sun.setPicture("story/broken_sun.png");
    // The leaps turn it by 160 + 200 + 360 degrees, two full turns, so it arrives upright and
    // doesn't jump here.
    sun.setRotation(0);
    front.run(shake(22));
    // Beyond the window's edges, for they shake, too.
    const auto cover = [&front](ColorAlpha color, int z) {
        return front.add(ColorLayer::create(color, front.getContentSize() * 1.2f),
                         {.at = front.at(-0.1f, -0.1f), .z = z});
    };
    // The flash lies over the dark layer and is gone after 0.25 seconds. The dark begins to grow
    // after 0.5 and stays.
    cover({255, 244, 210, 255}, 3)->run(sequence(fadeTo(0.25f, 0), removeSelf()));
    // With it the light goes.
    cover({18, 24, 58, 0}, 2)->run(sequence(delay(kShines), fadeTo(0.6f, 150)));
}

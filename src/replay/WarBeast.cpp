/*
 * Plays a mammoth in battle, with a rider on it if there is one: it comes, strikes, reels, rages,
 * triumphs or falls. The node itself holds the place, the size and the side, while the body inside
 * it tilts, shifts and changes pictures, so that the same numbers serve both sides. Whoever is
 * thrown off or down is added to the parent, and the parent is also what shakes, so the beast must
 * be in a scene before it strikes or falls.
 */
#include "replay/WarBeast.h"

#include "base/ToInt.h"
#include "engine/render/Pictures.h"
#include "replay/BattleField.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/Steps.h"

namespace {

// Places are those of the ground.
/// Behind whoever stands nearest, so that all of it is seen above him.
constexpr Point kHome{-196, 62};
/// Where its trunk reaches.
constexpr Point kReach{-20, 10};

/// Of its picture: where it stands there, and where somebody sits on it.
constexpr Point kFeet{0.42f, 0.058f};
constexpr Point kSaddle{0.41f, 0.505f};
constexpr float kTall = 0.92f;
// A share of the body's picture, like the saddle.
constexpr float kRidersHeight = 0.54f;

// The part of the whole fall in which it still stands; the drop takes the rest.
constexpr float kSways = 0.9f;

}  // namespace

std::string WarBeast::getPicture(Pose pose) {
    return formatStr("battle/mammoth_%d.png", static_cast<int>(pose));
}

bool WarBeast::init(const Options& options) {
    m_oOptions = options;
    const Point at = options.ground.at(options.side, kHome);
    const float size = kTall * Ground::toUnits(options.ground.getSize(kHome.y) * BMLayout::factor().value);
    setPosition(at);
    // The lower somebody stands on the ground, the nearer he is, and the later he is drawn.
    setZOrder(-toInt(at.y));
    setScale(forward(options.side, size), size);
    // Read now, so that a change of pose in the middle of a movement needn't wait for its picture.
    for (const Pose pose : {kStrikes, kReels, kLies}) pictures().readAhead(getPicture(pose));
    add(Sprite::create("battle/shadow.png"), {.z = -2, .width = BMLayout::toUnits(520)});
    m_pBody = add(Sprite::create(getPicture(kTrumpets)), {.anchor = kFeet});
    // Without its picture the beast stays a bare shadow. The movements therefore ask for the body
    // first.
    if (m_pBody == nullptr) return true;
    m_pBody->setColor(options.light);
    if (options.rider) {
        m_pRider = m_pBody->add(Sprite::create(options.rider->getInDuel("cheers")),
                                {.at = m_pBody->at(kSaddle.x, kSaddle.y),
                                 .z = -1,
                                 .anchor = {0.48f, 0.05f},
                                 .height = kRidersHeight * m_pBody->getHeight()});
        for (const char* pose : {"reels", "beaten"}) pictures().readAhead(options.rider->getInDuel(pose));
    }
    stir();
    return true;
}

Ref<Action> WarBeast::taking(Pose pose) {
    // The picture changes when a sequence gets here, not when the sequence is made. The body must
    // exist by then.
    return call({this, [this, pose] { m_pBody->setPicture(getPicture(pose)); }});
}

void WarBeast::stir() {
    constexpr float kBreath = 1.1f;
    // Touches nothing but the scale, so it can go on beneath the movements that tilt and shift the
    // body. The body is anchored at its feet, which stay on the ground.
    m_pBody->run(forever(sequence(sineInOut(scaleTo(kBreath, 1, 1.02f)), sineInOut(scaleTo(kBreath, 1)))));
}

void WarBeast::quake(float strength) {
    if (getParent() != nullptr) getParent()->run(shake(strength));
}

void WarBeast::come(float seconds) {
    constexpr int kSteps = 3;
    const Point way{forward(m_oOptions.side, 0.7f * BMLayout::size().width), 0};
    const float step = seconds / kSteps;
    // Starts back by the whole way, so that it ends at the place that init gave it. Called twice
    // at once, it would start from a wrong one.
    setPosition(getPosition() - way);
    run(moveBy(seconds, way));
    // A quake ends each step: at 0.5, 1 and 1.5 seconds if it comes within 1.5.
    run(repeat(kSteps, sequence(delay(step), call({this, [this] { quake(9); }}))));
    if (m_pBody != nullptr) m_pBody->run(takeSteps(kSteps, seconds, 22));
}

void WarBeast::strike(float wait) {
    constexpr float kDrawsBack = 0.22f;
    constexpr float kSwings = 0.12f;
    constexpr float kHolds = 0.35f;
    if (m_pBody == nullptr) return;
    const Point way{BMLayout::toUnits(46), 0};
    const auto hit = [this] {
        quake(16);
        throwFoe();
    };
    // Back by one way, forward by two and back by one: the body ends where it began, without any
    // tilt. The foe is hit 0.34 seconds after the wait, when the swing is over.
    m_pBody->run(sequence(delay(wait), sineOut(together(rotateTo(kDrawsBack, -7), moveBy(kDrawsBack, way * -1))),
                          taking(kStrikes), sineIn(together(rotateTo(kSwings, 6), moveBy(kSwings, way * 2))),
                          call({this, hit}), delay(kHolds), taking(kTrumpets),
                          sineInOut(together(rotateTo(kHolds, 0), moveBy(kHolds, way * -1)))));
}

void WarBeast::rage() {
    constexpr float kRears = 0.3f;
    constexpr float kLands = 0.18f;
    constexpr float kHolds = 0.25f;
    if (m_pBody == nullptr) return;
    const Point way{BMLayout::toUnits(-40), BMLayout::toUnits(14)};
    // Goes on until calmDown or fall stops it. Each round ends at its starting place, or the beast
    // would wander off.
    m_pBody->run(forever(sequence(taking(kReels), sineOut(together(rotateTo(kRears, -9), moveBy(kRears, way))),
                                  delay(kHolds), taking(kTrumpets),
                                  sineIn(together(rotateTo(kLands, 0), moveBy(kLands, way * -1))), delay(kHolds))));
}

void WarBeast::calmDown() {
    if (m_pBody == nullptr) return;
    // This may stop a leap halfway, so picture, tilt and place are set back by hand. It ends the
    // breathing too, which has to be started again.
    m_pBody->stopAllActions();
    m_pBody->setPicture(getPicture(kTrumpets));
    m_pBody->setRotation(0);
    m_pBody->setPosition({});
    stir();
}

void WarBeast::throwFoe() {
    // Where he lands, further back than the trunk's reach, where he is caught.
    constexpr Point kSeat{-130, 10};
    if (m_oOptions.foes == 0) return;
    // More of them would hide its face.
    Fighter* man = getParent()->add(Fighter::create({.side = other(m_oOptions.side),
                                                     .ground = m_oOptions.ground,
                                                     .home = kReach,
                                                     .looks = m_oOptions.foes + kNeighbour,
                                                     .light = m_oOptions.light}));
    man->take(Fighter::kReels);
    man->fall(0, kSeat, Hit::Storm, false);
}

void WarBeast::reel(float wait) {
    constexpr float kRears = 0.16f;
    constexpr float kHolds = 0.3f;
    constexpr float kBack = 0.25f;
    if (m_pBody == nullptr) return;
    const Point way{BMLayout::toUnits(-30), 0};
    // One way back and the same way forward again; the ground shakes as it begins to come down.
    m_pBody->run(sequence(delay(wait), taking(kReels), sineOut(together(rotateTo(kRears, -6), moveBy(kRears, way))),
                          delay(kHolds), taking(kTrumpets), call({this, [this] { quake(12); }}),
                          sineIn(together(rotateTo(kBack, 0), moveBy(kBack, way * -1)))));
}

void WarBeast::fall() {
    constexpr float kDrops = kFalls - kSways;
    if (m_pBody == nullptr) return;
    // Ends the breathing and whatever else was going on, which could have left the body stretched
    // or out of its place.
    m_pBody->stopAllActions();
    m_pBody->setScale(1);
    m_pBody->setPosition({});
    // Three sways of 0.3 seconds each, then the rider flies off as the drop begins. The tilt goes
    // back to 0 along with the last picture, in which the beast lies already.
    m_pBody->run(sequence(taking(kReels), sineInOut(rotateTo(kSways / 3, -9)), sineInOut(rotateTo(kSways / 3, 7)),
                          sineInOut(rotateTo(kSways / 3, -11)), call({this, &WarBeast::throwRider}),
                          sineIn(rotateTo(kDrops, 8)), taking(kLies), rotateTo(0, 0), call({this, &WarBeast::land})));
}

void WarBeast::throwRider() {
    constexpr float kFlies = 0.8f;
    constexpr float kHigh = 300;
    constexpr Point kSeat{-330, 20};
    if (m_pRider == nullptr) return;
    // He is hidden, and another picture of him flies in his stead, which no longer sways with the
    // body.
    m_pRider->setVisible(false);
    // From the tilted body into the parent's space, so that he sets out from where he was just
    // seen.
    const Point start = getParent()->toNode(m_pBody->toWorld(m_pRider->getPosition()));
    const Point seat = m_oOptions.ground.at(m_oOptions.side, kSeat);
    const Point high{0, BMLayout::toUnits(kHigh)};
    Sprite* rider = getParent()->add(Sprite::create(m_oOptions.rider->getInDuel("reels")),
                                     {.at = start, .z = -toInt(seat.y), .anchor = {0.48f, 0.05f}});
    if (rider == nullptr) return;
    // The body's own scale can be left out, because fall has set it to 1.
    const float size = getScaleY() * m_pRider->getScaleY();
    rider->setScale(forward(m_oOptions.side, size), size);
    // Keeps the name itself, so that the change of picture asks nothing of the beast any more.
    const auto sit = [rider, name = m_oOptions.rider->getInDuel("beaten")] { rider->setPicture(name); };
    rider->run(sequence(curveTo(kFlies, {start + high, seat + high, seat}), call({rider, sit}), leap(0.24f, 30)));
}

void WarBeast::land() {
    constexpr int kClouds = 7;
    constexpr float kApart = 78;
    m_pBody->stopAllActions();
    for (int i = 0; i < kClouds; ++i) {
        // Seven clouds from -234 to 234 around the feet, large and small by turns.
        const Point aside{BMLayout::toUnits(kApart * static_cast<float>(i - kClouds / 2)), 0};
        add(makeEffect({.animation = m_oOptions.ground.dust, .secondsPerFrame = 0.13f}),
            {.at = aside, .z = 1, .anchor = {0.5f, 0.16f}, .scale = i % 2 == 0 ? 3.0f : 2.2f});
    }
    AudioMgr::sharedInstance().musicFallen();
    quake(44);
}

void WarBeast::triumph() {
    constexpr float kStamps = 0.4f;
    if (m_pBody == nullptr) return;
    // Three times 0.8 seconds. The ground shakes in the moment in which it comes down again.
    m_pBody->run(repeat(3, sequence(taking(kReels), delay(kStamps), taking(kTrumpets),
                                    call({this, [this] { quake(18); }}), delay(kStamps))));
}

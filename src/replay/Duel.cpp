#include "replay/Duel.h"

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/visuals/ColorLayer.h"
#include "replay/Formation.h"
#include "replay/LostTool.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"

namespace {

constexpr float kRun = 0.55f;
/// All hold their breath.
constexpr float kStill = 0.3f;
constexpr float kThrown = 0.5f;
static_assert(kRun + kStill + kThrown == Duel::kUntilDecided);

/// Light falls on the winner, and all can be seen again.
constexpr float kOpens = 0.4f;
constexpr float kLastSteps = 0.15f;
constexpr float kCloseness = 1.2f;
constexpr ColorAlpha kDusk{8, 10, 26, 0};
constexpr uint8_t kDark = 160;
/// Of the window: up to its title, and so far beyond the other edges that no shock bares them.
constexpr float kDuskTop = 0.91f;
constexpr float kDuskBeyond = 0.1f;

// In the pixels of the widest screen.
/// Of their pictures, and where they stand there.
constexpr float kPicture = 480;
constexpr Point kStandsAt{0.484f, 0.05f};
/// From the middle to their feet, when their weapons touch.
constexpr float kReach = 128;
/// Of the winner, with his blow.
constexpr float kLunge = 26;
/// Where his horse stands, he is smaller.
constexpr float kFarSize = 0.75f;
constexpr float kSeat = 232;
constexpr Point kBlow{0, 290};
/// Of the loser's, behind the middle.
constexpr Point kHand{60, 240};
constexpr Point kToolLands{88, -14};
constexpr Point kHead{150, 330};
constexpr Point kHeadBelow{226, 196};
constexpr float kHat = 150;

enum DuelOrder : int { kLoser = 1, kWinner, kThings, kBlowZ };

Ref<Action> hop(int times, float seconds, float height) {
    const float half = seconds / static_cast<float>(2 * times);
    return repeat(times, sequence(sineOut(moveBy(half, {0, height})), sineIn(moveBy(half, {0, -height}))));
}

}  // namespace

bool Duel::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_oWinner = {options.winner, options.winners};
    m_oLoser = {options.loser, other(options.winners)};
    m_oLight = options.light;
    m_oHorse = {-kLeadersPlace.x, kLeadersPlace.y * options.ground.depth};
    m_pDusk =
        add(ColorLayer::create(kDusk, {(1 + 2 * kDuskBeyond) * getWidth(), (kDuskTop + kDuskBeyond) * getHeight()}),
            {.at = at(-kDuskBeyond, -kDuskBeyond)});
    m_pStage = add(Node::create(), {.at = at(0.5f, options.ground.feet), .z = 1, .scale = Ground::toUnits(1)});
    for (const char* name : {"crosses", "horse", "strikes", "cheers"}) pictures().readAhead(m_oWinner.getPicture(name));
    for (const char* name : {"crosses", "horse", "reels", "sits", "hat", "tool", "stuck"})
        pictures().readAhead(m_oLoser.getPicture(name));
    return true;
}

void Duel::begin(int onlooker) {
    m_pDusk->run(fadeTo(kRun / 2, kDark));
    enter(m_oLoser);
    enter(m_oWinner);
    if (onlooker != 0) addOnlooker(onlooker);
    m_pStage->run(sequence(delay(kRun - kLastSteps), sineIn(scaleBy(kLastSteps, kCloseness)), call({this, &Duel::meet}),
                           delay(kStill), call({this, &Duel::decide}), sineInOut(scaleBy(kThrown, 1 / kCloseness))));
    m_pDusk->run(sequence(delay(kUntilDecided), fadeTo(kOpens, 0)));
}

void Duel::leave() {
    constexpr float kSinks = 0.4f;
    run(sequence(sineIn(moveBy(kSinks, {0, -0.6f * getHeight()})), removeSelf()));
}

void Duel::enter(Duellist& one) {
    leaveHorse(one);
    one.body =
        m_pStage->add(Sprite::create(one.getPicture("crosses")), {.at = one.at(m_oHorse.x, m_oHorse.y),
                                                                  .z = one.side == m_oWinner.side ? kWinner : kLoser,
                                                                  .anchor = kStandsAt,
                                                                  .height = kPicture});
    if (one.body == nullptr) return;
    const float size = one.body->getScaleY();
    one.body->setColor(m_oLight);
    one.body->setScale(forward(one.side, kFarSize * size), kFarSize * size);
    one.body->run(together(moveBy(kRun, one.at(kReach - m_oHorse.x, -m_oHorse.y)),
                           scaleTo(kRun, forward(one.side, size), size), hop(3, kRun, 26)));
}

void Duel::leaveHorse(const Duellist& one) {
    constexpr float kShies = 0.15f;
    constexpr float kBolts = 0.8f;
    constexpr float kHorse = 320;
    Sprite* horse = m_pStage->add(Sprite::create(one.getPicture("horse")),
                                  {.at = one.at(m_oHorse.x, m_oHorse.y), .anchor = kStandsAt, .height = kHorse});
    if (horse == nullptr) return;
    horse->setScaleX(forward(one.side, -horse->getScaleY()));
    horse->run(sequence(delay(kShies), sineIn(moveBy(kBolts, one.at(Ground::kWidth))), removeSelf()));
}

void Duel::addOnlooker(int looks) {
    constexpr Point kCorner{264, -30};
    constexpr float kHigh = 270;
    Sprite* one = m_pStage->add(
        Sprite::create(formatStr("battle/tremble_%d.png", looks)),
        {.at = m_oWinner.at(kCorner.x, kCorner.y), .z = kThings, .anchor = {0.46f, 0.05f}, .height = kHigh});
    if (one == nullptr) return;
    one->setScaleX(forward(m_oWinner.side, one->getScaleY()));
    const auto cheer = [one, looks] { one->setPicture(formatStr("battle/cheer_%d.png", looks)); };
    one->run(sequence(delay(kUntilDecided), call({one, cheer}), hop(5, 1.2f, 36)));
}

void Duel::meet() {
    AudioMgr::sharedInstance().musicSwordCollide();
    // It leaves their weapons to be seen.
    m_pStage->add(makeEffect({.animation = "bao1", .secondsPerFrame = 0.03f}),
                  {.at = kBlow, .z = kBlowZ, .scale = 0.8f});
    constexpr float kRaysWidth = 480;
    constexpr float kTurn = 8;
    m_pRays = m_pStage->add(makeRays(kRaysWidth, kTurn), {.at = kBlow, .z = -1});
    m_pStage->run(shake(14));
}

void Duel::decide() {
    strike();
    const auto startle = [this] {
        m_pStage->run(shake(7));
        if (m_oLoser.body != nullptr) m_oLoser.body->run(hop(1, 0.24f, 42));
    };
    loseTool(*m_pStage, m_oLoser.look,
             {.from = m_oLoser.at(kHand.x, kHand.y),
              .to = m_oLoser.at(kToolLands.x, kToolLands.y),
              .order = kThings,
              .behind = kLoser - 1,
              .landed = {this, startle}});
    loseHat();
    throwBack();
}

void Duel::strike() {
    if (m_oWinner.body == nullptr) return;
    constexpr float kStrikes = 0.08f;
    // His blow lifts the other one off his feet.
    m_oWinner.body->setPicture(m_oWinner.getPicture("strikes"));
    const auto cheer = [this] { m_oWinner.body->setPicture(m_oWinner.getPicture("cheers")); };
    m_oWinner.body->run(sequence(sineOut(moveBy(kStrikes, m_oWinner.at(-kLunge))), delay(kThrown - kStrikes),
                                 call({this, cheer}), hop(5, 1.5f, 30)));
    if (m_pRays != nullptr) m_pRays->run(sequence(fadeOut(kThrown), removeSelf()));
}

void Duel::throwBack() {
    if (m_oLoser.body == nullptr) return;
    m_oLoser.body->setPicture(m_oLoser.getPicture("reels"));
    const Point way = m_oLoser.at(kSeat - kReach);
    const Point up{0, 130};
    const auto land = [this] {
        m_oLoser.body->setPicture(m_oLoser.getPicture("sits"));
        m_pStage->add(makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f}),
                      {.at = m_oLoser.at(kSeat), .z = kLoser - 1, .anchor = {0.5f, 0.16f}, .scale = 2});
        AudioMgr::sharedInstance().musicFallen();
    };
    if (Sprite* shadow = m_pStage->add(Sprite::create("battle/shadow.png"), {.at = m_oLoser.at(kReach)}))
        shadow->run(sequence(moveBy(kThrown, way), removeSelf()));
    m_oLoser.body->run(
        sequence(curveBy(kThrown, {way * 0.8f + up, way + up, way}), call({this, land}), hop(1, 0.16f, 16)));
}

void Duel::loseHat() {
    Sprite* hat = m_pStage->add(Sprite::create(m_oLoser.getPicture("hat")),
                                {.at = m_oLoser.at(kHead.x, kHead.y), .z = kThings, .height = kHat});
    if (hat == nullptr) return;
    hat->setScaleX(forward(m_oLoser.side, hat->getScaleY()));
    // It sails down, and back on his head.
    const Point top = m_oLoser.at(kHeadBelow.x - 30, kHead.y + 190);
    const float turn = forward(m_oLoser.side, 24);
    const Point sway = m_oLoser.at(46);
    const Point end = m_oLoser.at(kHeadBelow.x, kHeadBelow.y);
    hat->run(
        sequence(together(sineOut(moveTo(0.45f, top)), rotateBy(0.45f, forward(m_oLoser.side, -360))),
                 together(sineInOut(moveTo(0.3f, top + sway + (end - top) * 0.3f)), sineInOut(rotateTo(0.3f, turn))),
                 together(sineInOut(moveTo(0.3f, top - sway + (end - top) * 0.65f)), sineInOut(rotateTo(0.3f, -turn))),
                 together(sineIn(moveTo(0.22f, end)), rotateTo(0.22f, turn / 2))));
}

/*
 * Plays a single combat between two leaders as one timed chain of actions. init() picks how it
 * ends, reads pictures ahead and builds a stage whose origin lies between the fighters' feet;
 * begin(), which has to come after it, makes the bodies and starts the clock. The stage's sequence
 * then calls meet() at 0.5 and decide() at 0.88 seconds. decide() hands over to bury() if a gate
 * stands, otherwise to strike(), throwBack(), loseArms() and later settle(). Fighters' places are
 * distances behind the middle, mirrored by Duellist::at(), so either side can win.
 */
#include "replay/Duel.h"

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/visuals/ColorLayer.h"
#include "replay/Belongings.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"

namespace {

constexpr float kRun = 0.5f;
/// Weapon against weapon, all hold their breath.
constexpr float kStill = Duel::kUntilBlow - kRun;
/// The picture stands still as the blow lands.
constexpr float kHit = 0.09f;
// 1.35 - 0.88 - 0.09 leaves 0.38 seconds, so a loser thrown back lands just as kUntilDecided is
// over.
constexpr float kThrown = Duel::kUntilDecided - Duel::kUntilBlow - kHit;

/// Light falls on the winner, and all can be seen again.
constexpr float kOpens = 0.4f;
// Starts with an alpha of 0; begin() fades it up to kDark and back.
constexpr ColorAlpha kDusk{8, 10, 26, 0};
constexpr uint8_t kDark = 160;
/// Of the window: up to its title, and so far beyond the other edges that no shock bares them.
constexpr float kDuskTop = 0.91f;
// With 0.1 on both sides the layer is 1.2 windows wide and starts at -0.1.
constexpr float kDuskBeyond = 0.1f;

// In the pixels of the widest screen.
/// Of their pictures, and where they stand there.
constexpr float kPicture = 480;
constexpr Point kStandsAt{0.484f, 0.05f};
/// From the middle to their feet, when their weapons touch.
constexpr float kReach = 162;
/// Where his horse stands, he is smaller.
constexpr float kFarSize = 0.75f;
/// Of the loser, behind the middle.
constexpr Point kHead{180, 380};
/// What he loses comes down on both sides of where he sits: nothing crosses his face.
constexpr Point kToolFlies{-130, 560};
// Counted from his seat, and less than zero is towards the middle: with a seat of 160 the tool
// lands at 160 - 190 = -30, just across the middle.
constexpr Point kToolLands{-190, 110};
constexpr Point kHatFlies{70, 590};
constexpr Point kHatLands{90, 40};
constexpr float kHat = 150;

// Order on the stage. The standing gate takes kLoser - 1 and the rays -1, so both stay behind the
// fighters.
enum DuelOrder : int { kLoser = 1, kWinner, kThings, kBlowZ };

// Each hop is two moves, up and down by the same height, so it ends where it began and can run
// along with a moveBy. Three hops in 0.5 seconds make six moves of about 0.083 seconds.
Ref<Action> hop(int times, float seconds, float height) {
    const float half = seconds / static_cast<float>(2 * times);
    return repeat(times, sequence(sineOut(moveBy(half, {0, height})), sineIn(moveBy(half, {0, -height}))));
}

}  // namespace

/// How their weapons meet: what each of them does, and where that is, as the winner sees it.
struct Duel::Clash {
    // Names of pictures: what each shows from the run until the blow.
    const char* winner;
    const char* loser;
    Point blow;
};

/// Places are behind the middle, as each of them sees it.
struct Duel::Finish {
    // Only a reference, so the Clash must outlive the Finish; those used here are static.
    const Clash& clash;
    const char* winner;
    float stands;
    float seat;
    float closeness;
};

// The remainder of the picture's number picks the row: picture 7 gives 7 % 5 = 2, the third one,
// with its winner at 150 and its seat at 170.
const Duel::Finish& Duel::chooseFinish(const HeroLook& loser) {
    static constexpr Clash kFaceToFace{"crosses", "crosses", {16, 316}};
    static constexpr Clash kOnHisKnee{"blocks", "smites", {7, 361}};
    static constexpr Clash kFromAbove{"smites", "flinches", {-28, 379}};
    // Leaders whose numbers follow one another lose differently.
    static constexpr std::array kFinishes{
        Finish{kFromAbove, "helps", 100, 160, 1.25f}, Finish{kFaceToFace, "cheers", 102, 232, 1},
        Finish{kFromAbove, "helps", 150, 170, 1}, Finish{kOnHisKnee, "cheers", 166, 186, 1},
        Finish{kFaceToFace, "cheers", 102, 232, 1}};
    return kFinishes[static_cast<size_t>(loser.picture) % kFinishes.size()];
}

const Duel::Finish& Duel::getFinishBelowGate() {
    // The blow's place stays at zero: while the gate stands, meet() and bury() draw nothing there.
    static constexpr Clash kTooFarBack{"flinches", "smites", {}};
    static constexpr Finish kBelowGate{kTooFarBack, "cheers", 190, 150, 1};
    return kBelowGate;
}

bool Duel::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_oWinner = {options.winner, options.winners};
    m_oLoser = {options.loser, other(options.winners)};
    m_pFinish = options.hasGate ? &getFinishBelowGate() : &chooseFinish(options.loser);
    m_oLight = options.light;
    // The sign turns because x comes in as his side sees it, while m_oHorse counts backwards from
    // the middle: -200 becomes 200 behind, times the closeness.
    m_oHorse = Point{-options.horse.x, options.horse.y * options.ground.depth} * options.ground.closeness;
    m_pDusk =
        add(ColorLayer::create(kDusk, {(1 + 2 * kDuskBeyond) * getWidth(), (kDuskTop + kDuskBeyond) * getHeight()}),
            {.at = at(-kDuskBeyond, -kDuskBeyond)});
    m_oFeet = at(0.5f, options.ground.feet);
    m_pDust = options.ground.dust;
    m_pStage = add(Node::create(), {.at = m_oFeet, .z = 1, .scale = Ground::toUnits(1)});
    pictures().readAhead("duel/sparks.png");
    // Which pictures are needed depends on m_pFinish, so it has to be chosen before this.
    for (const char* name : {m_pFinish->clash.winner, "horse", "strikes", m_pFinish->winner})
        pictures().readAhead(m_oWinner.getPicture(name));
    for (const char* name : {m_pFinish->clash.loser, "horse", "reels", "sits", "beaten", "hat", "tool"})
        pictures().readAhead(m_oLoser.getPicture(name));
    // Uses the stage, the loser and the light, and so comes after all three are set.
    if (options.hasGate) addGate();
    return true;
}

void Duel::begin(int onlooker) {
    m_pDusk->run(fadeTo(kRun / 2, kDark));
    enter(m_oLoser);
    enter(m_oWinner);
    if (onlooker != 0) addOnlooker(onlooker);
    if (m_pGate != nullptr) {
        // Keeps the size that addGate() gave it, flattens the gate to no height and lets it grow
        // back while they run.
        const float size = m_pGate->getScaleX();
        m_pGate->setScale(size, 0);
        m_pGate->setVisible(true);
        m_pGate->run(sineOut(scaleTo(kRun, size, size)));
    }
    constexpr float kLastSteps = 0.15f;
    // Only they are seen.
    const float clash = m_pGate != nullptr ? 1.2f : 1.65f;
    constexpr float kShins = 55;
    // The stage waits 0.35 seconds and comes near in 0.15, so meet() falls on the end of the run
    // at 0.5. After 0.38 more decide() is called at 0.88, the picture holds for 0.09, and the last
    // move ends at 1.35. A changed length here must be matched in kRun, kStill, kHit or kThrown,
    // which the fighters' own actions use.
    m_pStage->run(sequence(delay(kRun - kLastSteps), sineIn(comeNear(clash, kShins, kLastSteps)),
                           call({this, &Duel::meet}), delay(kStill), call({this, &Duel::decide}), delay(kHit),
                           // He stays in sight.
                           sineOut(comeNear(m_pFinish->closeness, 0, kThrown))));
    m_pDusk->run(sequence(delay(kUntilDecided), fadeTo(kOpens, 0)));
}

bool Duel::answer(Point world) {
    constexpr float kSparks = 190;
    constexpr float kSeconds = 0.14f;
    constexpr float kPress = 7;
    // The bodies are null until begin(), so touches before it are refused as well as those after
    // decide().
    if (m_bIsDecided || m_oWinner.body == nullptr || m_oLoser.body == nullptr) return false;
    if (Sprite* sparks = m_pStage->add(Sprite::create("duel/sparks.png"),
                                       {.at = m_pStage->toNode(world), .z = kBlowZ, .height = kSparks}))
        sparks->run(
            sequence(together(scaleBy(kSeconds, 1.6f), rotateBy(kSeconds, 50)), fadeOut(kSeconds), removeSelf()));
    for (const Duellist& one : {m_oWinner, m_oLoser}) {
        const float press = forward(one.side, kPress);
        // The two turns cancel each other out, so several quick touches may overlap and still
        // leave both as upright as before.
        one.body->run(sequence(rotateBy(kSeconds / 2, press), rotateBy(kSeconds, -press)));
    }
    AudioMgr::sharedInstance().musicSwordCollide();
    run(shake(9));
    return true;
}

void Duel::leave() {
    constexpr float kSinks = 0.4f;
    run(sequence(sineIn(moveBy(kSinks, {0, -0.6f * getHeight()})), removeSelf()));
}

Ref<Action> Duel::comeNear(float closeness, float foot, float seconds) const {
    const float scale = Ground::toUnits(closeness);
    // The stage grows about the fighters' feet and sinks by the scaled foot, which brings the
    // point that far above their feet down to m_oFeet. For 55 it sinks by 55 * toUnits(closeness).
    return together(scaleTo(seconds, scale), moveTo(seconds, m_oFeet - Point{0, foot * scale}));
}

void Duel::enter(Duellist& one) {
    // Sends off the horse from the same spot where the body is about to appear.
    leaveHorse(one);
    const bool isWinner = one.side == m_oWinner.side;
    one.body =
        m_pStage->add(Sprite::create(one.getPicture(isWinner ? m_pFinish->clash.winner : m_pFinish->clash.loser)),
                      {.at = one.at(m_oHorse.x, m_oHorse.y),
                       .z = isWinner ? kWinner : kLoser,
                       .anchor = kStandsAt,
                       .height = kPicture});
    // Without a picture body stays null, and the later steps test for that before they touch him.
    if (one.body == nullptr) return;
    const float size = one.body->getScaleY();
    one.body->setColor(m_oLight);
    // Width and height are set apart, because forward() turns the width negative for one side and
    // so mirrors the picture. He starts at 0.75 of his size and reaches the whole of it as he
    // arrives.
    one.body->setScale(forward(one.side, kFarSize * size), kFarSize * size);
    // The way is the difference between his place at the clash and his horse: from 300 behind the
    // middle he moves by 162 - 300 = -138, which is forwards. It brings him to height 0, and the
    // hops add nothing to that.
    one.body->run(together(moveBy(kRun, one.at(kReach - m_oHorse.x, -m_oHorse.y)),
                           scaleTo(kRun, forward(one.side, size), size), hop(3, kRun, 26)));
}

// Needs a body; callers have to make sure of it.
void Duel::pose(const Duellist& one, const char* name) {
    one.body->setPicture(one.getPicture(name));
    // Some are painted finer, as they are seen from nearby.
    const float size = kPicture / one.body->getHeight();
    // Worked out anew for each picture, so that changing it does not change his size: one 960 high
    // is scaled by 480 / 960 = 0.5.
    one.body->setScale(forward(one.side, size), size);
}

void Duel::leaveHorse(const Duellist& one) {
    constexpr float kShies = 0.15f;
    constexpr float kBolts = 0.8f;
    constexpr float kHorse = 360;
    Sprite* horse = m_pStage->add(Sprite::create(one.getPicture("horse")),
                                  {.at = one.at(m_oHorse.x, m_oHorse.y), .anchor = kStandsAt, .height = kHorse});
    if (horse == nullptr) return;
    // The opposite sign to its rider's turns it away from the foe, the way it then bolts.
    horse->setScaleX(forward(one.side, -horse->getScaleY()));
    horse->run(sequence(delay(kShies), sineIn(moveBy(kBolts, one.at(Ground::kWidth))), removeSelf()));
}

void Duel::addOnlooker(int looks) {
    constexpr float kMostBehind = 264;
    constexpr float kHalf = 64;
    constexpr float kDown = -30;
    constexpr float kHigh = 270;
    // All of him is in the picture.
    const float behind = std::min(kMostBehind, Ground::kWidth / 2 / m_pFinish->closeness - kHalf);
    Sprite* one =
        m_pStage->add(Sprite::create(formatStr("battle/cheer_%d.png", looks)),
                      {.at = m_oWinner.at(behind, kDown), .z = kThings, .anchor = {0.46f, 0.05f}, .height = kHigh});
    if (one == nullptr) return;
    one->setScaleX(forward(m_oWinner.side, one->getScaleY()));
    // Those who fight fill the picture until then.
    one->setVisible(false);
    // The delay counts from begin(), which calls this, so he appears as the loser lands.
    one->run(sequence(delay(kUntilDecided), ::show(), hop(5, 1.2f, 36)));
}

void Duel::addGate() {
    constexpr float kBehind = 290;
    constexpr float kUp = 40;
    constexpr float kHigh = 560;
    pictures().readAhead(m_oLoser.getPicture("buried"));
    m_pGate =
        m_pStage->add(Sprite::create("duel/gate.png"),
                      {.at = m_oLoser.at(kBehind, kUp), .z = kLoser - 1, .anchor = {0.5f, 0.05f}, .height = kHigh});
    if (m_pGate == nullptr) return;
    m_pGate->setColor(m_oLight);
    // Stays hidden until begin() raises it.
    m_pGate->setVisible(false);
}

void Duel::bury() {
    constexpr float kFall = 0.22f;
    constexpr float kFlat = 0.2f;
    constexpr int kClouds = 5;
    constexpr float kApart = 80;
    // The swaying from meet() is endless and would go on while the gate falls.
    m_pGate->stopAllActions();
    // From behind the loser to in front of both, as it comes down over him.
    m_pGate->setZOrder(kThings);
    const Point seat = m_oLoser.at(m_pFinish->seat);
    // Runs later, when bury() has returned, so it takes the seat by value.
    const auto land = [this, seat] {
        pose(m_oLoser, "buried");
        m_oLoser.body->setPosition(seat);
        for (int i = 0; i < kClouds; ++i) {
            // i - 2 runs from -2 to 2, which puts the clouds at -160, -80, 0, 80 and 160 around
            // the seat.
            const Point aside{kApart * static_cast<float>(i - kClouds / 2), 0};
            m_pStage->add(makeEffect({.animation = m_pDust, .secondsPerFrame = 0.1f}),
                          {.at = seat + aside, .z = kThings, .anchor = {0.5f, 0.16f}, .scale = 2.4f});
        }
        AudioMgr::sharedInstance().musicFallen();
        run(shake(30));
        pose(m_oWinner, m_pFinish->winner);
        m_oWinner.body->run(hop(3, 0.9f, 30));
    };
    // It keeps its width and shrinks to a fifth of its height while it moves onto the seat. Both
    // take 0.22 seconds, and then land() swaps the pictures under it.
    m_pGate->run(sequence(together(sineIn(scaleTo(kFall, m_pGate->getScaleX(), kFlat * m_pGate->getScaleX())),
                                   sineIn(moveTo(kFall, seat))),
                          call({this, land}), removeSelf()));
    // The sprite is still falling and removes itself; forgetting it now means nobody reaches for
    // it afterwards.
    m_pGate = nullptr;
}

void Duel::meet() {
    AudioMgr::sharedInstance().musicSwordCollide();
    // What he has hit behind him begins to sway.
    if (m_pGate != nullptr) {
        // A swing takes 0.38 / 4 = 0.095 seconds, so four of them fit in before decide().
        m_pGate->run(forever(sequence(sineInOut(rotateTo(kStill / 4, 4)), sineInOut(rotateTo(kStill / 4, -4)))));
        return;
    }
    addSparks();
    constexpr float kRaysWidth = 480;
    constexpr float kTurn = 8;
    // Kept, because strike() fades them out.
    m_pRays = m_pStage->add(makeRays(kRaysWidth, kTurn), {.at = getBlow(), .z = -1});
    run(shake(14));
    pushBack();
}

Point Duel::getBlow() const {
    return m_oWinner.at(m_pFinish->clash.blow.x, m_pFinish->clash.blow.y);
}

void Duel::addSparks() {
    constexpr float kSparks = 135;
    constexpr int kFlashes = 6;
    constexpr float kFlash = kStill / kFlashes;
    Sprite* sparks =
        m_pStage->add(Sprite::create("duel/sparks.png"), {.at = getBlow(), .z = kBlowZ, .height = kSparks});
    if (sparks == nullptr) return;
    // Moves along with the fighters and is gone after kStill, just when decide() is due.
    sparks->run(sequence(moveBy(kStill, getPush()), removeSelf()));
    // 1.2 and 1 / 1.2 cancel out, so six flashes leave the size as it was. The turn takes no time
    // and makes each flash look different.
    sparks->run(repeat(kFlashes, sequence(scaleBy(kFlash / 2, 1.2f), scaleBy(kFlash / 2, 1 / 1.2f), rotateBy(0, 37))));
}

Point Duel::getPush() const {
    constexpr float kPushed = 24;
    // Behind the winner, so the same step takes him backwards and the loser forwards.
    return m_oWinner.at(kPushed);
}

void Duel::pushBack() {
    for (Sprite* one : {m_oWinner.body, m_oLoser.body}) {
        if (one != nullptr) one->run(moveBy(kStill, getPush()));
    }
}

void Duel::decide() {
    // Set before anything else, so that answer() adds no more sparks or turns.
    m_bIsDecided = true;
    if (m_pGate != nullptr && m_oWinner.body != nullptr && m_oLoser.body != nullptr) return bury();
    AudioMgr::sharedInstance().musicSwordCollide();
    // The weapons have moved with the push: face to face they met 16 behind the middle, and are
    // now at 16 + 24 = 40.
    const Point hand = getBlow() + getPush();
    m_pStage->add(makeEffect({.animation = "bao1", .secondsPerFrame = 0.05f}),
                  {.at = hand, .z = kBlowZ - 1, .scale = 0.8f});
    run(shake(20));
    strike();
    throwBack();
    loseArms(hand);
    // settle() has to come after throwBack() has landed him, 0.47 seconds after the blow, or
    // "sits" would replace "beaten".
    run(sequence(delay(Flight::kSeconds), call({this, &Duel::settle})));
}

void Duel::loseArms(Point hand) {
    // Adds the seat, so the things fall around him wherever this finish puts him. kHead is not
    // passed through it, as it counts from the middle.
    const auto aroundHim = [this](Point place) { return m_oLoser.at(m_pFinish->seat + place.x, place.y); };
    fling(*m_pStage, m_oLoser.getPicture("tool"),
          {hand, aroundHim(kToolFlies), aroundHim(kToolLands), kThings, kPicture});
    fling(*m_pStage, m_oLoser.getPicture("hat"),
          {m_oLoser.at(kHead.x, kHead.y), aroundHim(kHatFlies), aroundHim(kHatLands), kThings, kHat});
    spill(*m_pStage, m_oLoser.look, hand, kLoser - 1);
}

void Duel::strike() {
    if (m_oWinner.body == nullptr) return;
    // His blow lifts the other one off his feet.
    pose(m_oWinner, "strikes");
    // The push has left him 162 + 24 = 186 behind the middle; with a stand of 100 he follows his
    // blow 86 forwards.
    m_oWinner.body->run(sequence(delay(kHit), sineOut(moveTo(kThrown, m_oWinner.at(m_pFinish->stands))),
                                 call({this, [this] { pose(m_oWinner, m_pFinish->winner); }}), hop(3, 0.9f, 30)));
    if (m_pRays != nullptr) m_pRays->run(sequence(fadeOut(kThrown), removeSelf()));
}

void Duel::throwBack() {
    if (m_oLoser.body == nullptr) return;
    pose(m_oLoser, "reels");
    const Point seat = m_oLoser.at(m_pFinish->seat);
    // Where the push has left him, not where he first stood; the way to his seat is measured from
    // here.
    const Point from = m_oLoser.body->getPosition();
    const Point way = seat - from;
    const Point up{0, 130};
    const auto land = [this, seat] {
        pose(m_oLoser, "sits");
        m_pStage->add(makeEffect({.animation = m_pDust, .secondsPerFrame = 0.1f}),
                      {.at = seat, .z = kLoser - 1, .anchor = {0.5f, 0.16f}, .scale = 2});
        AudioMgr::sharedInstance().musicFallen();
    };
    // Takes the same times as the body but goes straight, so it stays on the ground below him and
    // ends at his seat.
    if (Sprite* shadow = m_pStage->add(Sprite::create("battle/shadow.png"), {.at = from}))
        shadow->run(sequence(delay(kHit), moveBy(kThrown, way), removeSelf()));
    // Points are relative to where he is. The first two lift the curve, and the last is the bare
    // way, so he comes down exactly on the seat.
    m_oLoser.body->run(sequence(delay(kHit), curveBy(kThrown, {way * 0.8f + up, way + up, way}), call({this, land})));
}

void Duel::settle() {
    run(shake(7));
    if (m_oLoser.body == nullptr) return;
    pose(m_oLoser, "beaten");
    // A single hop, as if the things landing had jolted him.
    m_oLoser.body->run(hop(1, 0.24f, 30));
}

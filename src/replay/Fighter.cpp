/*
 * Plays one man, leader or engine of a battle as a node that stands on the ground, with a body
 * picture and a shadow as its children. The node's actions carry him over the ground and time many
 * of his poses, while the body's actions leap, lean and duck above it, so that both can run at
 * once. take() records a pose and shows it; show() alone only feigns one, and goingOn() returns to
 * the recorded one. Orders such as runTo() begin with stop(), which ends both sets of actions.
 * Once he is a sheep, take() does nothing more.
 */
#include "replay/Fighter.h"

#include <algorithm>

#include "base/ToInt.h"
#include "engine/render/Pictures.h"
#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Steps.h"

namespace {

/// Where a hero stands on his picture.
constexpr Point kHoofs{0.5f, 0};

constexpr float kStep = 0.1f;
/// Of a rider's picture, which shows him smaller.
constexpr float kOnFoot = 0.92f;

/// How a blow throws somebody.
struct Throw {
    Fighter::Pose pose;
    float height;
    float leansBack;
    /// Round himself, and not only back.
    bool whirls;
};
const Throw& getThrow(Hit hit) {
    // The rows stand in the order of Hit, whose value is the index without a check, so a new kind
    // of hit needs its own row here.
    static const Throw kThrows[] = {{Fighter::kReels, 30, 34, false},
                                    {Fighter::kReels, 84, 12, false},
                                    {Fighter::kReels, 44, 20, true},
                                    {Fighter::kTumbles, 110, 24, false},
                                    {Fighter::kTumbles, 300, 60, false}};
    return kThrows[static_cast<size_t>(hit)];
}

/// Whose picture has no shadow of its own.
constexpr bool isInAir(Fighter::Pose pose) {
    return pose == Fighter::kRuns || pose == Fighter::kStrides || pose == Fighter::kReels || pose == Fighter::kTumbles;
}

}  // namespace

bool Fighter::init(const Options& options) {
    m_eSide = options.side;
    m_oGround = options.ground;
    m_oHome = options.home;
    m_iLooks = options.looks;
    m_oHero = options.hero;
    m_fTall = options.tall;
    m_bIsOnTerrace = options.isOnTerrace;
    m_pShadow = add(Sprite::create("battle/shadow.png"), {.z = -1});
    m_pBody = add(Sprite::create(getPicture(kStands)), {.anchor = m_oHero ? kHoofs : kFeet});
    if (m_pBody != nullptr) m_pBody->setColor(seenFrom(options.light, m_oHome.y));
    if (!m_oHero && getArms(m_iLooks % kNeighbour).isMagic) addSpell();
    // After addSpell(), because taking the pose also hides the light until he strikes.
    take(kStands);
    stand(m_oHome);
    return true;
}

void Fighter::addSpell() {
    constexpr float kSwells = 0.35f;
    constexpr float kAlongStaff = -64;
    /// Of his picture, and of the spell: where its light is.
    constexpr Point kEndOfStaff{0.82f, 0.88f};
    constexpr Point kLight{0.75f, 0.5f};
    if (m_pBody == nullptr) return;
    m_pSpell = m_pBody->add(Sprite::create("shot/spell.png"),
                            {.at = m_pBody->at(kEndOfStaff.x, kEndOfStaff.y), .anchor = kLight});
    if (m_pSpell == nullptr) return;
    m_pSpell->setRotation(kAlongStaff);
    m_pSpell->run(forever(sequence(sineInOut(scaleTo(kSwells, 1.7f)), sineInOut(scaleTo(kSwells, 1.1f)))));
}

void Fighter::letPicturesGo() {
    for (const char* folder : {"battle/", "duel/", "deed/", "field/"}) pictures().dropFolder(folder);
}

std::string Fighter::getPicture(int looks, Pose pose) {
    // In the order of Pose, which is the index. An engine gets the first name for each pose, so
    // that its picture stays the same whatever it takes.
    constexpr const char* kNames[] = {"warrior", "run",   "swing",   "strike", "parry", "reel",  "tumble",
                                      "fallen",  "cheer", "tremble", "laugh",  "lies",  "stride"};
    // Engines only stand there.
    return formatStr("battle/%s_%d.png", kNames[isManned(looks % kNeighbour) ? pose : 0], looks);
}

std::string Fighter::getPicture(Pose pose) const {
    if (!m_oHero) return getPicture(m_iLooks, pose);
    // His horse rears for joy.
    if (pose == kCheers) return m_oHero->getRider();
    return pose == kStands ? m_oHero->getHomecomer() : m_oHero->getCharge();
}

void Fighter::prepare(std::initializer_list<Pose> poses) const {
    for (const Pose pose : poses) {
        pictures().readAhead(getPicture(pose));
        if (pose == kRuns) pictures().readAhead(getPicture(kStrides));
    }
}

void Fighter::prepareToFall() const {
    prepare({kReels, kTumbles, kSits});
    prepareLosses(m_iLooks);
}

// The recorded pose is what goingOn() brings back. A sheep keeps its picture, since this returns
// before another is shown.
void Fighter::take(Pose pose) {
    if (m_bIsSheep) return;
    m_ePose = pose;
    show(pose);
}

void Fighter::show(Pose pose) {
    if (m_pBody != nullptr) m_pBody->setPicture(getPicture(pose));
    if (m_pShadow != nullptr) m_pShadow->setVisible(!m_oHero && isInAir(pose));
    if (m_pSpell != nullptr) m_pSpell->setVisible(pose == kStrikes);
}

Ref<Action> Fighter::taking(Pose pose) {
    return call({this, [this, pose] { take(pose); }});
}

Ref<Action> Fighter::feigning(Pose pose) {
    return call({this, [this, pose] { show(pose); }});
}

Ref<Action> Fighter::goingOn() {
    // Read when the action runs, not when it is made, so that a pose taken in the meantime is
    // kept.
    return call({this, [this] { show(m_ePose); }});
}

void Fighter::face(bool foe) {
    const float scale = getScaleY();
    setScaleX(forward(m_eSide, foe ? scale : -scale));
}

void Fighter::stand(Point place) {
    m_oPlace = place;
    const Point at = m_oGround.at(m_eSide, place);
    setPosition(at);
    setZOrder(-toInt(at.y));
    setScale(Ground::toUnits(m_fTall * m_oGround.getSize(place.y) * BMLayout::factor().value));
    face(true);
}

void Fighter::stop() {
    stopAllActions();
    settle();
}

// Only the body is reset: whatever carries the node goes on, and the recorded pose stays as it is.
void Fighter::settle() {
    if (m_pBody == nullptr) return;
    m_pBody->stopAllActions();
    m_pBody->setPosition({});
    m_pBody->setRotation(0);
    m_pBody->setScale(1);
}

void Fighter::stagger() {
    constexpr float kFalls = 0.3f;
    constexpr float kOnSeat = 0.3f;
    if (m_pBody == nullptr || m_bIsSheep) return;
    stop();
    // A horse only shies.
    take(rides() ? kParries : kReels);
    m_pBody->run(leap(kFalls, rides() ? 20 : 50));
    // The poses run on the node and the leap on the body, in step: he lands after 0.3 seconds, and
    // stands again after 0.6.
    run(sequence(delay(kFalls), taking(rides() ? kParries : kSits), delay(kOnSeat), taking(kStands)));
}

void Fighter::rise(float wait) {
    constexpr float kSeconds = 0.5f;
    if (m_pBody == nullptr) return;
    // Flat at once, so that nothing of him is seen while he waits; later he shoots up to 1.06 and
    // sinks back to 1.
    m_pBody->setScaleY(0);
    m_pBody->run(sequence(delay(wait), sineOut(scaleTo(kSeconds, 1, 1.06f)), scaleTo(0.1f, 1)));
    add(makeEffect({.animation = m_oGround.dust, .secondsPerFrame = 0.12f, .wait = wait}),
        {.z = 1, .anchor = {0.5f, 0.16f}, .scale = 1.2f});
}

void Fighter::hop(float seconds, float height) {
    if (m_bIsSheep) return;
    // A hop takes 0.2 seconds, so one second gives 5, and a very short time still gives one.
    if (m_pBody != nullptr) m_pBody->run(repeat(std::max(toInt(seconds / kStep / 2), 1), leap(2 * kStep, height)));
}

void Fighter::takeStrides(float seconds) {
    constexpr float kLeap = 0.22f;
    constexpr float kOnFoot = 0.08f;
    constexpr float kHigh = 14;
    if (m_bIsSheep || m_pBody == nullptr) return;
    const auto change = [this](Pose pose) {
        // Until he does something else.
        const auto show = [this, pose] {
            // Only the picture changes, not the recorded pose, and only while that is kRuns:
            // whoever has not taken it merely leaps. The this-> is needed, since the lambda bears
            // the method's name.
            if (m_ePose == kRuns && pictures().isAtHand(getPicture(pose))) this->show(pose);
        };
        return call({this, show});
    };
    // Each bound of 0.22 seconds shows the run for 0.14 and the stride for 0.08; 0.9 seconds hold
    // 4 bounds.
    m_pBody->run(
        repeat(std::max(toInt(seconds / kLeap), 1),
               together(leap(kLeap, kHigh), sequence(change(kRuns), delay(kLeap - kOnFoot), change(kStrides)))));
}

void Fighter::cheer(float seconds) {
    if (m_bIsSheep) return;
    stop();
    face(m_oPlace.x <= 0);
    take(kCheers);
    hop(seconds, 24);
}

void Fighter::await(int number) {
    constexpr float kPatience = 1.4f;
    constexpr float kMore = 0.7f;
    if (m_pBody == nullptr || m_bIsSheep || (!m_oHero && !isManned(m_iLooks % kNeighbour))) return;
    waitOnFeet(*m_pBody, number);
    if (!m_oHero && !rides()) return;
    prepare({kCheers});
    // Neighbours 0, 1 and 2 rear every 1.4, 2.1 and 2.8 seconds, and number 3 begins again at 1.4.
    const float between = kPatience + kMore * static_cast<float>(number % 3);
    m_pBody->run(forever(sequence(delay(between), call({this, &Fighter::rear}))));
}

bool Fighter::isTouched(Point world) const {
    // Beside and above him his picture has room for his weapon.
    constexpr Rect kHimself{0.27f, 0, 0.4f, 0.75f};
    if (m_pBody == nullptr) return false;
    const Point at = m_pBody->toNode(world);
    return kHimself.contains({at.x / m_pBody->getWidth(), at.y / m_pBody->getHeight()});
}

Fighter::Pose Fighter::chooseAnswer(int looks, bool isOwn) {
    const Pose pose = isOwn ? kCheers : kLaughs;
    return pictures().isAtHand(getPicture(looks, pose)) ? pose : kParries;
}

void Fighter::answer(bool isOwn) {
    constexpr float kSeconds = 0.6f;
    if (m_bIsSheep || m_pBody == nullptr) return;
    if (m_oHero) return rear();
    // Nobody leaps higher from the air.
    if (hasActions() && m_pBody->hasActions()) return;
    settle();
    m_pBody->run(leap(kSeconds / 2, isOwn ? 52 : 8));
    // Whoever strikes or runs does so with his weapon.
    if (hasActions()) return;
    m_pBody->run(sequence(feigning(chooseAnswer(m_iLooks, isOwn)), delay(kSeconds), goingOn()));
}

void Fighter::lunge(float wait, float way) {
    constexpr float kLeaps = 0.13f;
    constexpr float kHolds = 0.17f;
    constexpr float kBack = 0.22f;
    if (m_bIsSheep || m_pBody == nullptr) return;
    settle();
    // The node's scale multiplies this again. His height and the window's factor are divided out,
    // but not the size at his depth, so that the way is scaled like the ground he stands on.
    const Point there{way / (m_fTall * BMLayout::factor().value), 0};
    m_pBody->run(sequence(delay(wait), feigning(kRuns), together(leap(kLeaps, 40), ::moveBy(kLeaps, there)),
                          feigning(kStrikes), delay(kHolds), goingOn(),
                          together(leap(kBack, 14), ::moveBy(kBack, there * -1))));
}

void Fighter::flinch(float wait, int dice) {
    constexpr float kFalls = 0.26f;
    constexpr float kStays = 0.35f;
    constexpr float kDucks = 0.08f;
    if (m_bIsSheep || m_pBody == nullptr || !isManned(m_iLooks % kNeighbour)) return;
    if (m_oHero) return rear();
    settle();
    // Until then he can only duck.
    prepare({kReels, kSits});
    const auto isAtHand = [this](Pose pose) { return pictures().isAtHand(getPicture(pose)); };
    // Dice 5 ducks, since 5 % 3 is 2; 3 and 4 fall on the seat, and 4 may also cost the helmet.
    // Riders duck whatever the dice say, and so does everybody whose pictures are still being
    // read.
    if (rides() || dice % 3 == 2 || !isAtHand(kReels) || !isAtHand(kSits))
        return static_cast<void>(m_pBody->run(
            sequence(delay(wait), feigning(kParries), together(scaleTo(kDucks, 1.06f, 0.8f), rotateTo(kDucks, -9)),
                     delay(kStays), together(scaleTo(kDucks, 1), rotateTo(kDucks, 0)), goingOn())));
    if (dice % 3 == 1 && isHelmetAtHand(m_iLooks)) loseHelmet(asStruck(), false);
    const Point back{BMLayout::toUnits(-40), 0};
    m_pBody->run(sequence(delay(wait), feigning(kReels), together(leap(kFalls, 50), ::moveBy(kFalls, back)),
                          feigning(kSits), delay(kStays), goingOn(),
                          together(leap(kFalls / 2, 20), ::moveBy(kFalls / 2, back * -1))));
}

// Works on the body without asking whether there is one, so callers must have checked that.
void Fighter::rear() {
    constexpr float kDegrees = -17;
    constexpr float kLeaders = -5;
    // As long as the rearing beside it: 0.14 + 0.12 + 0.12 = 0.38 seconds.
    if (m_oHero) m_pBody->run(sequence(feigning(kCheers), delay(0.38f), goingOn()));
    m_pBody->run(sequence(sineOut(rotateTo(0.14f, m_oHero ? kLeaders : kDegrees)), delay(0.12f),
                          sineIn(rotateTo(0.12f, 0)),
                          call({this, [this] {
                                    add(makeEffect({.animation = m_oGround.dust, .secondsPerFrame = 0.08f}),
                                        {.z = 1, .anchor = {0.5f, 0.16f}, .scale = 1.4f});
                                }})));
}

void Fighter::catchArrow() {
    if (m_bIsSheep || m_pBody == nullptr) return;
    // Of his picture: there is his shield, whatever he does with it.
    constexpr Point kShield{0.49f, 0.43f};
    // His home serves as the dice, so that the same man gets the same arrow each time: at x = -310
    // the remainder is 1, which puts it 0.03 higher and turns it to -23 degrees.
    const int dice = std::abs(toInt(m_oHome.x));
    const float higher = 0.03f * static_cast<float>(dice % 3);
    Sprite* stuck = m_pBody->add(Sprite::create("shot/stuck_arrow.png"),
                                 {.at = m_pBody->at(kShield.x, kShield.y + higher), .anchor = {0, 0.5f}});
    if (stuck == nullptr) return;
    // It came from the foe.
    stuck->setFlipX(true);
    stuck->setRotation(-14 - 9 * static_cast<float>(dice % 3));
}

void Fighter::moveTo(Point place, float seconds) {
    const Point end = m_oGround.at(m_eSide, place);
    const float scale = Ground::toUnits(m_fTall * m_oGround.getSize(place.y) * BMLayout::factor().value);
    // From now on his place is where he is going, though he is still on the way, and whoever
    // calculates from m_oPlace starts there.
    m_oPlace = place;
    setZOrder(-toInt(end.y));
    // The sign of the width is kept, so that he does not turn round on the way. The :: picks the
    // free function, which the member would hide.
    run(together(::moveTo(seconds, end), scaleTo(seconds, getScaleX() < 0 ? -scale : scale, scale)));
}

void Fighter::runTo(Point place, float seconds, Pose then) {
    if (m_bIsSheep) return;
    constexpr float kStepBack = 120;
    stop();
    // Nobody turns his back on his foe for a few steps.
    const bool goesBack = place.x < m_oPlace.x - kStepBack;
    // Judged by the old place, before moveTo() replaces it: from 0 to -100 he steps back facing
    // his foe, and to -200 he turns round.
    face(!goesBack);
    take(kRuns);
    if (getParent() != nullptr)
        getParent()->add(makeEffect({.animation = m_oGround.dust, .secondsPerFrame = 0.09f}),
                         {.at = getPosition(), .z = getZOrder() - 1, .anchor = {0.5f, 0.16f}, .scale = 0.9f});
    moveTo(place, seconds);
    takeStrides(seconds);
    run(sequence(delay(seconds), call({this, [this, then] {
                                           face(true);
                                           take(then);
                                       }})));
}

void Fighter::runHome(float seconds) {
    // Whoever comes in his place runs past before him.
    constexpr Point kAside{-60, 64};
    constexpr float kStepsAside = 0.16f;
    if (m_bIsSheep) return;
    stop();
    face(false);
    take(kRuns);
    // The step aside takes 16 percent of the time, 0.19 of 1.2 seconds, and the way home the rest.
    // On a terrace he spends it on the spot.
    moveTo(m_bIsOnTerrace ? m_oPlace : m_oPlace + kAside, kStepsAside * seconds);
    const auto run = [=, this] { moveTo({m_oPlace.x - Ground::kWidth, m_oPlace.y}, (1 - kStepsAside) * seconds); };
    this->run(sequence(delay(kStepsAside * seconds), call({this, run})));
    takeStrides(seconds);
}

void Fighter::fight(float wait) {
    constexpr int kBlows = 3;
    constexpr float kSwing = 0.2f;
    constexpr float kStrike = 0.26f;
    constexpr float kParry = 0.24f;
    if (m_bIsSheep) return;
    // A blow lasts 0.2 + 0.26 + 0.24 = 0.7 seconds, and three of them 2.1. The body's sequence
    // below has the same lengths and must keep them, or his leaning would drift away from his
    // pictures.
    run(sequence(delay(wait), repeat(kBlows, sequence(taking(kSwings), delay(kSwing), taking(kStrikes), delay(kStrike),
                                                      taking(kParries), delay(kParry)))));
    if (m_pBody == nullptr || m_oHero) return;
    // He leans back for his blow, and follows it.
    constexpr float kFast = 0.08f;
    const Point reach{BMLayout::toUnits(22), 0};
    m_pBody->run(sequence(
        delay(wait),
        repeat(kBlows, sequence(sineOut(rotateTo(kSwing, -9)),
                                sineOut(together(rotateTo(kFast, 11), ::moveBy(kFast, reach))), delay(kStrike - kFast),
                                sineInOut(together(rotateTo(kParry, 0), ::moveBy(kParry, reach * -1)))))));
}

void Fighter::strike(const Impact& impact) {
    constexpr float kDegrees = 5;
    constexpr float kFollows = 0.12f;
    constexpr float kBack = 0.2f;
    if (m_bIsSheep || m_pBody == nullptr) return;
    run(sequence(delay(kUntilHit), call({this, [=, this] { showImpact(*getParent(), m_oGround, impact, m_eSide); }})));
    // All his weight is behind it, also when his foe is gone.
    const Point way{BMLayout::toUnits(16), 0};
    // 16 units to the hit, 16 more after the hold and 32 back, so that he ends where he began; the
    // turn of 5 degrees is undone likewise.
    m_pBody->run(sequence(taking(kStrikes), ::moveBy(kUntilHit, way), delay(Impact::kHolds),
                          sineOut(together(::moveBy(kFollows, way), rotateBy(kFollows, kDegrees))), delay(kFollows),
                          taking(kParries), together(::moveBy(kBack, way * -2), rotateBy(kBack, -kDegrees))));
}

bool Fighter::rides() const {
    return !m_oHero && isOnHorse(m_iLooks % kNeighbour);
}

void Fighter::loseHorse() {
    constexpr float kBolts = 0.9f;
    // Before the looks change below, for the horse's picture goes by those of the rider.
    Sprite* horse = getParent()->add(Sprite::create(formatStr("battle/horse_%d.png", m_iLooks)),
                                     {.at = getPosition(), .z = getZOrder(), .anchor = kFeet});
    // From now on he is one of those who go on foot, and as tall.
    m_iLooks += kFromRidersToFoot;
    // Nothing is redrawn here: the new height counts from the next moveTo() or stand(), the new
    // looks from the next pose.
    m_fTall *= kOnFoot;
    if (horse == nullptr) return;
    // Away from the foe.
    horse->setScale(-getScaleX(), getScaleY());
    const Point home{forward(m_eSide, -Ground::toUnits(Ground::kWidth)), 0};
    horse->run(sequence(::moveBy(kBolts, home), removeSelf()));
}

void Fighter::tumble(Point end, Hit hit) {
    const Throw& flies = getThrow(hit);
    const bool isRider = rides();
    // Whoever sits on a horse is high enough. The higher, the longer.
    const float height = isRider ? 0 : flies.height;
    // From 0.36 seconds for a rider to 0.36 + 0.0016 * 300 = 0.84 for the highest throw.
    const float flight = 0.36f + 0.0016f * height;
    constexpr float kRolls = 0.3f;
    constexpr float kFlees = 1.2f;
    constexpr float kSaddle = 90;
    const float saddle = isRider ? BMLayout::toUnits(kSaddle) : 0;
    if (isRider) loseHorse();
    take(flies.pose);
    moveTo(end, flight);
    if (m_pBody != nullptr) {
        // The node travels on the ground, so the body starts at the saddle's height and sinks by
        // the same amount during the flight.
        m_pBody->setPosition(m_pBody->getPosition() + Point{0, saddle});
        m_pBody->run(
            together(leap(flight, height), sineIn(::moveBy(flight, {0, -saddle})),
                     sequence(sineOut(rotateBy(flight / 2, -flies.leansBack)), rotateBy(flight / 2, flies.leansBack))));
        if (flies.whirls) m_pBody->run(sequence(scaleTo(flight / 4, -1, 1), scaleTo(flight / 4, 1)));
    }
    // The higher he flies, the smaller and paler it is.
    if (m_pShadow != nullptr)
        m_pShadow->run(sequence(sineOut(together(scaleTo(flight / 2, 0.5f), fadeTo(flight / 2, 120))),
                                sineIn(together(scaleTo(flight / 2, 1), fadeTo(flight / 2, 255)))));
    const float sits = 1.3f + 0.2f * static_cast<float>(std::abs(toInt(m_oHome.x + m_oHome.y)) % 4);
    // He turns over at 0.6 of the flight, and sits 0.3 seconds after he has landed: in a flight of
    // 0.84 seconds, at about 0.5 and 1.14.
    run(sequence(delay(0.6f * flight), taking(kTumbles), delay(0.4f * flight + kRolls), taking(kSits), delay(sits),
                 call({this, [this] { runHome(kFlees); }}), delay(kFlees), removeSelf()));
}

void Fighter::breakDown(float wait) {
    constexpr float kSinks = 0.25f;
    constexpr float kDust = 0.1f;
    if (m_pBody != nullptr) m_pBody->run(sequence(delay(wait), sineIn(scaleTo(kSinks, 1.1f, 0)), hide()));
    // On the node, because the body is squeezed flat and hidden. The node stays for a second after
    // the wait, which leaves the dust some time.
    add(makeEffect({.animation = m_oGround.dust, .secondsPerFrame = kDust, .wait = wait}),
        {.z = 1, .anchor = {0.5f, 0.16f}, .scale = 2});
    run(sequence(delay(wait + 1), removeSelf()));
}

void Fighter::fall(float wait, Point end, Hit hit, bool toArrow) {
    if (m_bIsSheep) return;
    if (!isManned(m_iLooks % kNeighbour)) return breakDown(wait);
    // Until the blow he goes on with what he does. The timer for it runs on the node, so an order
    // that calls stop() before then ends it too.
    const auto reel = [=, this] {
        stop();
        // A horse shies first.
        take(rides() ? kParries : kReels);
        loseHelmet(asStruck(), toArrow);
        loseArms(asStruck());
        // He reels for as long as the blow holds in strike(), and only then flies.
        run(sequence(delay(Impact::kHolds), call({this, [=, this] { tumble(end, hit); }})));
    };
    // Earlier than the blow by the arrow's flight, or at once if the wait is shorter.
    if (toArrow)
        run(sequence(delay(std::max(wait - kArrowFlies, 0.0f)), call({this, [this] { awaitArrow(asStruck()); }})));
    run(sequence(delay(wait), call({this, reel})));
}

void Fighter::becomeSheep() {
    constexpr float kWonders = 0.8f;
    constexpr float kTrots = 3;
    stop();
    if (rides()) loseHorse();
    if (m_pBody != nullptr) {
        m_pBody->removeAll();
        // removeAll() took the light away with the body's other children, and show() would still
        // use the pointer.
        m_pSpell = nullptr;
        m_pBody->setPicture(formatStr("battle/sheep_%d.png", m_iLooks / inColours(0, Colours::Own)));
        m_pBody->run(leap(0.3f, 60));
    }
    if (m_pShadow != nullptr) m_pShadow->setVisible(false);
    Sprite* poof = add(Sprite::create("shot/poof.png"), {.at = {0, BMLayout::toUnits(90)}, .z = 1, .scale = 0.4f});
    if (poof != nullptr)
        poof->run(sequence(sineOut(scaleTo(0.16f, 1.4f)), delay(0.1f), together(scaleTo(0.4f, 1.8f), fadeOut(0.4f)),
                           removeSelf()));
    const auto trot = [this] {
        face(false);
        moveTo({m_oPlace.x - 0.8f * Ground::kWidth, m_oPlace.y}, kTrots);
        // hop() turns sheep away, so the leaps are made here: 3 / 2 / 0.1 = 15 of 0.2 seconds
        // each, as long as the way.
        if (m_pBody != nullptr) m_pBody->run(repeat(toInt(kTrots / 2 / kStep), leap(2 * kStep, 16)));
    };
    run(sequence(delay(kWonders), call({this, trot}), delay(kTrots), removeSelf()));
    // From here on take() and the orders that ask for this flag return at once; the trot still
    // works, since face() and moveTo() do not ask.
    m_bIsSheep = true;
}

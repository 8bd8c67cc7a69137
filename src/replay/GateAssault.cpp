/*
 * Plays the storming of the player's own gate, from the ram's approach until the gate stands open.
 * init() builds the stage, and begin() queues the whole course as delayed actions: the approach, a
 * volley if shotDown asks for one, then the blows. A blow passes through ram(), hitGate() and
 * throwDown(); the last one, or a timer of begin() where isSafe is set, leads to open(), which
 * calls back. The ram is one picture until flee() swaps it for fighters who have waited unseen.
 * The counters m_iSteps, m_iThrown and m_iShots run on through the whole scene, so that poses,
 * targets and the spread of shots vary.
 */
#include "replay/GateAssault.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/touch/Touch.h"
#include "localdb/Texts.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "replay/BattleField.h"
#include "replay/Herald.h"
#include "replay/Volley.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/Steps.h"

namespace {

// Of the window.
constexpr Point kOwnWall{0.56f, 0.395f};
// Around 0.56 this reaches from -0.15 to 1.27 of the window's width, so both ends of the wall lie
// outside.
constexpr float kOwnWallWidth = 1.42f;
constexpr float kOwnRoadWidth = 0.8f;
constexpr Point kOwnHall{0.27f, 0.5f};
constexpr float kOwnHallWidth = 0.62f;

/// Of the pictures of the town: where it touches the ground.
constexpr float kWallsFoot = 0.24f;

/// Of the wall's picture: where people look over it.
constexpr Point kOnWall[] = {{0.15f, 0.45f}, {0.22f, 0.43f}, {0.29f, 0.42f}, {0.71f, 0.335f}, {0.78f, 0.32f}};
constexpr float kOnWallHeight = 0.3f;

// The blow with this number opens the gate. The blows before it need a call in ram() and a picture
// of the damaged gate in hitGate(), so a greater number needs more of both.
constexpr int kRams = 3;
constexpr float kTheyCome = 1.7f;
constexpr float kBetweenRams = 2.3f;
/// Until all have seen what that has done.
constexpr float kWallShoots = 2.4f;
// Running up, the pause at the gate and drawing back take 0.3 + 0.35 + 0.75 = 1.4 seconds, which
// has to stay below kBetweenRams.
constexpr float kDrawsBack = 0.75f;
constexpr float kRunsUp = 0.3f;
constexpr float kPlanksFly = 0.8f;
/// Of what lies before the gate, so that those who fight there are seen.
constexpr float kLies = 1.2f;
constexpr float kFades = 0.5f;

// From the gate's foot, as shares of the width: where they stand as their ram hits it, and before they run up.
constexpr Point kAtGate{-0.08f, -0.035f};
constexpr Point kBackFromGate{-0.22f, -0.085f};
constexpr Point kFromAfar{-0.62f, -0.21f};
/// Of the ram and its men, as a share of the width, and where they stand on their picture.
constexpr float kRamHeight = 0.3f;
constexpr Point kRamsFoot{0.5f, 0.26f};
// flee() has places for four, two beside two: a fifth would stand exactly where the third does.
constexpr int kMen = 4;

std::string nameRam(int men, int step) {
    return formatStr("siege/ram_%s_%d.png", step % 2 == 0 ? "a" : "b", men);
}

// From back to front. The guards are behind the wall, whose picture covers them below its edge,
// and whatever flies is before all others.
enum AssaultOrder : int { kHallZ = 1, kTownZ, kGuardsZ, kGateZ, kWallZ, kMenZ, kThrownZ };

}  // namespace

// Anchor and position are both the gate's foot, so the scaling in begin() and open() goes on
// around the gate. Without the wall's picture there are neither guards nor a ram, yet begin()
// still runs its course and calls back: the other methods have to bear null pointers and an empty
// list of guards.
bool GateAssault::init(const Options& options) {
    setContentSize(BMLayout::size());
    setAnchor(kOwnWall);
    setPosition(at(kOwnWall.x, kOwnWall.y));
    m_oOptions = options;
    addTown();
    if (m_pWall == nullptr) return true;
    addGuards(options.guards);
    addRam();
    return true;
}

void GateAssault::addTown() {
    const float width = kOwnWallWidth * getWidth();
    const Building* wall = CityHelper::getBuildingByType(iTYPE_MILITARY_WALL);
    add(Sprite::create(getFrontOf("inner_hall.png", CityHelper::getHallLevel())),
        {.at = at(kOwnHall.x, kOwnHall.y), .z = kHallZ, .anchor = {0.5f, 0.1f}, .width = kOwnHallWidth * getWidth()});
    const Point foot = at(kOwnWall.x, kOwnWall.y);
    add(Sprite::create(inSeason("siege/home_road.png")),
        {.at = foot, .anchor = {0.62f, 0.97f}, .width = kOwnRoadWidth * getWidth()});
    add(Sprite::create(inSeason("siege/home_town.png")),
        {.at = foot, .z = kTownZ, .anchor = {0.5f, kWallsFoot}, .width = width});
    // Where the city has no wall, level 1 picks the picture.
    m_pWall = add(
        Sprite::create(inSeason(formatStr("siege/home_wall_%d.png", getStage(wall != nullptr ? wall->getLevel() : 1)))),
        {.at = foot, .z = kWallZ, .anchor = {0.5f, kWallsFoot}, .width = width});
    if (m_pWall == nullptr) return;
    // It shares the wall's foot and anchor, and takes over its scale rather than its width, so
    // that both pictures keep their proportion to each other.
    m_pGate = add(Sprite::create("siege/home_gate_0.png"),
                  {.at = foot, .z = kGateZ, .anchor = {0.5f, kWallsFoot}, .scale = m_pWall->getScale()});
}

// The place is a share of the wall's picture. The guard is a child of the stage and not of the
// wall, or he couldn't stand between the town and the gate; therefore the wall's transform has to
// bring his place over, and its scale goes into his height. The wall must be there before.
Sprite* GateAssault::standOnWall(Point place, int looks) {
    Sprite* guard = add(Sprite::create(Fighter::getPicture(looks, Fighter::kStands)),
                        {.at = m_pWall->getTransform().apply(m_pWall->at(place.x, place.y)),
                         .z = kGuardsZ,
                         .anchor = Fighter::kFeet,
                         .height = kOnWallHeight * m_pWall->getHeight() * m_pWall->getScaleY()});
    if (guard != nullptr) guard->setFlipX(true);
    return guard;
}

// With a ballista, places 1 and 3 of the five are its own and three guards remain. Ballistas stay
// out of m_vecGuards, so they neither leap nor strike, and the looks move on for guards alone.
void GateAssault::addGuards(int looks) {
    int who = looks;
    for (size_t i = 0; i < std::size(kOnWall); ++i) {
        // Between two men.
        if (m_oOptions.ballista != 0 && i % 2 == 1) {
            standOnWall(kOnWall[i], m_oOptions.ballista);
            continue;
        }
        Sprite* guard = standOnWall(kOnWall[i], who);
        if (guard == nullptr) continue;
        if (m_oOptions.shot != nullptr) guard->setPicture(Fighter::getPicture(who, Fighter::kStrikes));
        who += kNeighbour;
        waitOnFeet(*guard, static_cast<int>(m_vecGuards.size()));
        m_vecGuards.push_back(guard);
    }
}

// The fighters are made now and hidden, since the ram's picture already shows those who carry it.
// Their looks start from the same m_oOptions.men that names this picture, so that those who run
// away later resemble them.
void GateAssault::addRam() {
    // Among themselves they stand one before the other.
    Node* field = add(Node::create(), {.z = kMenZ});
    for (int i = 0; i < kMen; ++i) {
        Fighter* man = field->add(Fighter::create({.side = BattleSide::Attack,
                                                   .ground = m_oOptions.ground,
                                                   .home = {},
                                                   .looks = m_oOptions.men + kNeighbour * i,
                                                   .tall = 0.8f}));
        man->prepare({Fighter::kRuns});
        man->setVisible(false);
        m_vecMen.push_back(man);
    }
    m_pRam = add(Sprite::create(nameRam(m_oOptions.men, 0)), {.at = at(kOwnWall.x, kOwnWall.y) + kFromAfar * getWidth(),
                                                              .z = kMenZ,
                                                              .anchor = kRamsFoot,
                                                              .height = kRamHeight * getWidth()});
}

// Two actions run side by side: the way itself, and a change of the picture every 0.14 seconds. An
// approach of 1.7 seconds gets 12 changes, and however short a way is, it gets one.
void GateAssault::carry(Point place, float seconds) {
    constexpr float kStep = 0.14f;
    if (m_pRam == nullptr) return;
    const auto step = [this] { m_pRam->setPicture(nameRam(m_oOptions.men, ++m_iSteps)); };
    // An earlier way may still be going on, and two of them would pull at the ram together. A
    // stumble that is cut off halfway would leave it tilted, so the rotation goes back to 0 as
    // well.
    m_pRam->stopAllActions();
    m_pRam->setRotation(0);
    m_pRam->run(moveTo(seconds, at(kOwnWall.x, kOwnWall.y) + place * getWidth()));
    m_pRam->run(repeat(std::max(toInt(seconds / kStep), 1), sequence(call({this, step}), delay(kStep))));
}

// The ram without its men lies there for 1.3 seconds and then fades, while the hidden fighters
// appear around it and run home with the same kFlee.
void GateAssault::flee() {
    constexpr float kFlee = 1.3f;
    if (m_pRam == nullptr) return;
    m_pRam->stopAllActions();
    m_pRam->setRotation(0);
    m_pRam->setPicture("siege/ram_left.png");
    // Nobody fights in it.
    m_pRam->run(sequence(delay(kFlee), fadeOut(kFades), hide()));
    const Point middle = m_pRam->getPosition();
    const Ground& ground = m_oOptions.ground;
    for (size_t i = 0; i < m_vecMen.size(); ++i) {
        // As the ground tells places.
        const Point near = ground.at(BattleSide::Attack, {0, 0});
        const float unit = Ground::toUnits(ground.closeness);
        const Point aside{0.07f * getWidth() * (i % 2 == 0 ? -1.0f : 1.0f),
                          0.03f * getWidth() * (i < 2 ? -1.0f : 1.0f)};
        // The stage measures in its own points, a fighter in units from the origin of his side's
        // ground. So the origin is taken off and the rest divided by the size of a unit, and y by
        // the depth, too.
        const Point feet = middle + aside - near;
        m_vecMen[i]->stand({feet.x / unit, feet.y / (unit * ground.depth)});
        m_vecMen[i]->setVisible(true);
        m_vecMen[i]->runHome(kFlee);
    }
}

// Without a volley the blows start after 1.7, 4.0 and 6.3 seconds; a volley puts all of them off
// by 2.4. Where isSafe is set there is one blow at 1.7, and open() takes the moment of the second.
// Everything is queued here at once, so a second call would play the scene twice over.
void GateAssault::begin() {
    setTouchEnabled(true);
    constexpr float kNear = 1.05f;
    // One stands close to the gate until it bursts.
    run(sineInOut(scaleTo(kTheyCome, kNear)));
    carry(kBackFromGate, kTheyCome);
    AudioMgr::sharedInstance().musicFlight();
    float start = kTheyCome;
    if (m_oOptions.shotDown > 0) {
        run(sequence(delay(start), call({this, &GateAssault::shootFromWall})));
        start += kWallShoots;
    }
    const int rams = m_oOptions.isSafe ? 1 : kRams;
    for (int blow = 1; blow <= rams; ++blow) {
        const auto strike = [this, blow] { ram(blow); };
        run(sequence(delay(start + kBetweenRams * static_cast<float>(blow - 1)), call({this, strike})));
    }
    // A single blow doesn't reach kRams, so hitGate() won't open the gate here.
    if (m_oOptions.isSafe) run(sequence(delay(start + kBetweenRams), call({this, &GateAssault::open})));
}

void GateAssault::shootFromWall() {
    constexpr float kFly = 0.8f;
    constexpr Rect kFrom{0.15f, 0.52f, 0.75f, 0.06f};
    constexpr Rect kOnThem{0.62f, 0.24f, 0.38f, 0.13f};
    m_oOptions.herald->shout(BattleSide::Defence, "AdrMain/nupao.png", Text::BoltsFromTheWall);
    AudioMgr::sharedInstance().musicShots();
    Node* sky = add(Node::create(), {.z = kThrownZ});
    sky->setContentSize(getContentSize());
    rainShots(*sky, {.side = BattleSide::Defence, .from = kFrom, .to = kOnThem, .high = 0.12f});
    // The stumble and the losses wait for the same kFly, so the ram staggers as the losses are
    // counted.
    stumble(kFly);
    const auto fall = [this] {
        m_oOptions.herald->countLosses(BattleSide::Attack, m_oOptions.shotDown, false);
        m_oOptions.struck();
    };
    run(sequence(delay(kFly), call({this, fall})));
}

// The gate is hit after 0.3 seconds, and the guards answer after 0.6. The last blow has no call,
// and nobody draws back from it: open() has run by then, and another carry() would stop the
// actions with which flee() fades out the ram.
void GateAssault::ram(int blow) {
    constexpr Text kCalls[] = {Text::TheyRamOurGate, Text::OurGateIsBreaking};
    if (blow < kRams) m_oOptions.herald->shout(BattleSide::Defence, "emblem/wall.png", kCalls[blow - 1]);
    carry(kAtGate, kRunsUp);
    const auto drawBack = [this] { carry(kBackFromGate, kDrawsBack); };
    if (blow < kRams) run(sequence(delay(kRunsUp + 0.35f), call({this, drawBack})));
    run(sequence(delay(kRunsUp), call({this, [this, blow] { hitGate(blow); }}), delay(0.3f),
                 call({this, [this, blow] { throwDown(blow); }})));
}

// The shake grows from 16 to 22 and 28. Three planks fly off at the first blow and six at the
// second, and the gate's picture takes the blow's number; the last one leaves its planks to
// open(). Where isSafe is set the gate trembles but stays whole.
void GateAssault::hitGate(int blow) {
    AudioMgr::sharedInstance().musicFallen();
    run(shake(10 + 6 * static_cast<float>(blow)));
    add(makeEffect({.animation = Ground::kEarth, .secondsPerFrame = 0.1f}),
        {.at = at(kOwnWall.x, kOwnWall.y), .z = kThrownZ, .anchor = {0.5f, 0.16f}, .scale = 1.8f});
    for (Sprite* guard : m_vecGuards) guard->run(leap(0.25f, 10));
    if (blow == kRams) return open();
    if (!m_oOptions.isSafe) throwPlanks(3 * blow);
    if (m_pGate == nullptr) return;
    if (!m_oOptions.isSafe) m_pGate->setPicture(formatStr("siege/home_gate_%d.png", blow));
    m_pGate->run(sequence(rotateTo(0.05f, 3), rotateTo(0.08f, -3), rotateTo(0.08f, 2), rotateTo(0.06f, 0)));
}

// Three strikes follow each other by 0.12 seconds, and the blow shifts who begins: of five guards
// the first blow takes 1, 2 and 3, the second 2, 3 and 4. Where there are fewer than three,
// somebody strikes again. After the last blow the ram is dropped already.
void GateAssault::throwDown(int blow) {
    constexpr float kBetween = 0.12f;
    constexpr size_t kThrowers = 3;
    if (blow == kRams || m_vecGuards.empty()) return;
    for (size_t i = 0; i < kThrowers; ++i)
        strike(*m_vecGuards[(i + static_cast<size_t>(blow)) % m_vecGuards.size()], kBetween * static_cast<float>(i));
}

void GateAssault::strike(const Sprite& guard, float wait) {
    // Of their picture.
    constexpr Point kHeads[] = {{0.3f, 0.66f}, {0.56f, 0.6f}, {0.45f, 0.78f}};
    if (m_pRam == nullptr) return;
    const Point head = kHeads[m_iThrown++ % std::size(kHeads)];
    // Fixed at this moment: whoever still has to wait aims at where the ram was when he was told
    // to strike.
    const Point man = m_pRam->getTransform().apply(m_pRam->at(head.x, head.y));
    m_oOptions.shot != nullptr ? shoot(guard, man, wait) : throwStone(guard, man, wait);
}

// It stops nothing, so the ram may stagger while it runs, and it ends upright. A later carry() or
// flee() cuts it off.
void GateAssault::stumble(float wait) {
    if (m_pRam == nullptr) return;
    m_pRam->run(sequence(delay(wait), rotateTo(0.06f, -5), rotateTo(0.12f, 3), rotateTo(0.08f, 0)));
}

// Needs a picture in m_oOptions.shot, which both callers test first. Both ends are places on the
// stage. Three arrows leave 0.09 seconds apart, and m_iShots moves on with each, so that they
// spread around the man.
void GateAssault::shoot(const Sprite& archer, Point man, float wait) {
    constexpr int kArrows = 3;
    constexpr float kBetween = 0.09f;
    constexpr float kFlies = 0.32f;
    const Point from = archer.getPosition() + Point{0, 0.05f * getHeight()};
    for (int i = 0; i < kArrows; ++i) {
        const Point end =
            man + Point{0.04f * scatter(m_iShots) * getWidth(), 0.02f * scatter(m_iShots + 3) * getHeight()};
        ++m_iShots;
        Sprite* arrow = add(Sprite::create(m_oOptions.shot), {.at = from, .z = kThrownZ, .scale = 1.1f});
        if (arrow == nullptr) return;
        const Point way = end - from;
        // From radians to degrees, and the other way around: a way of {1, -1} gives 45. At 0 the
        // picture has to point to the right.
        arrow->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
        arrow->setVisible(false);
        arrow->run(
            sequence(delay(wait + kBetween * static_cast<float>(i)), ::show(), moveTo(kFlies, end), removeSelf()));
    }
    stumble(wait + kFlies);
}

void GateAssault::shootOn() {
    // While the player is asked in between, no arrow hangs in the air.
    constexpr float kVolleys[] = {0.8f, 1.4f, 2.8f, 3.5f, 4.2f, 4.9f};
    // As the foes see them.
    constexpr Point kAmongThem{-190, 250};
    constexpr float kFarther = -70;
    if (m_oOptions.shot == nullptr) return;
    AudioMgr::sharedInstance().musicShots();
    const auto shootAll = [=, this] {
        for (size_t i = 0; i < m_vecGuards.size(); ++i) {
            const Point man = kAmongThem + Point{kFarther * static_cast<float>(i), 0};
            // The ground tells places outside of this stage, so the inverse transform brings them
            // in. It has to be taken anew at each volley, because open() scales and moves the
            // stage meanwhile. Guard 0 aims at -190, the next one at -260.
            shoot(*m_vecGuards[i], getTransform().inverse().apply(m_oOptions.ground.at(BattleSide::Attack, man)), 0);
        }
    };
    for (const float wait : kVolleys) run(sequence(delay(wait), call({this, shootAll})));
}

// The stone flies to the man in 0.5 seconds, bounces, rolls on for 0.35 and stays there: nothing
// here removes it. Its number decides where it comes to lie and how far it turns.
void GateAssault::throwStone(const Sprite& thrower, Point man, float wait) {
    constexpr float kFlies = 0.5f;
    constexpr float kRolls = 0.35f;
    const Point from = thrower.getPosition() + Point{0, 0.06f * getHeight()};
    const Point high{0, 0.1f * getHeight()};
    Sprite* stone = add(Sprite::create("field/boulder.png"), {.at = from, .z = kThrownZ, .scale = 0.15f});
    if (stone == nullptr) return;
    const int number = m_iShots++;
    const Point ground =
        man + Point{0.11f * scatter(number) * getWidth(), (0.02f * scatter(number + 3) - 0.07f) * getHeight()};
    const Point bounce{0, 0.03f * getHeight()};
    const float turns = 200 * scatter(number + 1);
    // They stand before it.
    const auto land = [stone] { stone->setZOrder(kWallZ); };
    // land() comes between flight and bounce: in the air the stone is above everything, and it is
    // behind the men once it rolls.
    stone->run(sequence(delay(wait), together(curveTo(kFlies, {from + high, man + high, man}), rotateBy(kFlies, 400)),
                        call({stone, land}),
                        together(curveTo(kRolls, {man + bounce, ground + bounce, ground}), rotateBy(kRolls, turns))));
    stumble(wait + kFlies);
}

// Taps count from begin() until open(). The thrower is taken from m_iThrown before strike() moves
// it on, so taps go around: with three guards 0, 1, 2 and 0 again. The cheer sounds even where
// there are none.
bool GateAssault::touchBegan(const Touch& /*touch*/) {
    AudioMgr::sharedInstance().musicCheer();
    if (m_vecGuards.empty()) return false;
    Sprite* thrower = m_vecGuards[m_iThrown % m_vecGuards.size()];
    thrower->run(leap(0.25f, 26));
    strike(*thrower, 0);
    return false;
}

// A plank flies for 0.8 seconds, lies for 1.2, fades for 0.5 and is then removed. They start
// turned by 0, 50, 100 degrees and so on, so that they don't cover each other as one.
void GateAssault::throwPlanks(int count) {
    const Point gate = at(kOwnWall.x, kOwnWall.y + 0.05f);
    for (int i = 0; i < count; ++i) {
        const Point end =
            gate + Point{0.2f * scatter(i) * getWidth(), -(0.085f + 0.03f * scatter(i + 2)) * getHeight()};
        const Point high{0, (0.15f + 0.05f * scatter(i + 5)) * getHeight()};
        Sprite* beam = add(Sprite::create("field/beam.png"), {.at = gate, .z = kThrownZ, .scale = 0.36f});
        if (beam == nullptr) break;
        beam->setRotation(50.0f * static_cast<float>(i));
        const auto land = [beam] { beam->setZOrder(kWallZ); };
        beam->run(sequence(
            together(curveTo(kPlanksFly, {gate + high, (gate + end) / 2 + high, end}), rotateBy(kPlanksFly, 420)),
            call({beam, land}), delay(kLies), fadeOut(kFades), removeSelf()));
    }
}

void GateAssault::open() {
    // What is left of the gate lies before it.
    constexpr int kPlanks = 9;
    constexpr float kBehindAll = 462;
    constexpr float kFar = 0.85f;
    if (!m_oOptions.isSafe) throwPlanks(kPlanks);
    if (m_pGate != nullptr) m_pGate->setVisible(false);
    // Those who fight have their ground before the wall.
    const Point foot = m_oOptions.ground.at(BattleSide::Defence, {0, kBehindAll});
    // As the anchor is the gate's foot, this sets the gate on the line kBehindAll of the
    // defenders' ground, and x stays as it was.
    run(sineInOut(together(scaleTo(kPlanksFly, kFar), moveTo(kPlanksFly, {getPosition().x, foot.y}))));
    flee();
    shootOn();
    setTouchEnabled(false);
    // Called at once: the stage still draws back for 0.8 seconds, and the men have just begun to
    // run.
    m_oOptions.opened();
}

/*
 * Plays a scripted battle in two rounds and leaves one order in each to the player. Timed actions
 * pass control on: the cards call obey, then attack, withstand or suffer, count and charge follow,
 * and after the first round the horde arrives and the cards are laid out again. m_iRound picks the
 * piece and the row of losses, and m_bIsStopped carries the last order to whatever depends on it,
 * from the losses to the flight. Armies wait in m_arrWaiting until a ReplayRound takes over their
 * places. Both outcomes end with the broken tower, the dark and the closed screen.
 */
#include "replay/SiegeLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "replay/Army.h"
#include "replay/DawnTower.h"
#include "replay/OrderCards.h"
#include "replay/ReplayRound.h"
#include "replay/Volley.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Siege.h"
#include "uikit/moments/HeroCut.h"
#include "uikit/people/HeroLook.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/Steps.h"

namespace {

// In the pixels of the painted field, which is higher than the men need: places count from its middle.
constexpr Point kTowerFoot{0, -160};

/// From the orders up to the middle of the armies.
constexpr float kAboveOrders = 0.206f;
constexpr float kStageOfFight = 0.35f;
/// When they fight.
constexpr float kNearer = 1.14f;

constexpr int kOwnFoot = 126150;
/// A handful against a host. Whoever gives the right orders saves as many as wait for him in his village.
constexpr int kMen = 32;
// Must stay above the foes in the first row of kLeft, for count writes that number as it is and
// subtracts nothing: 2000 become 1950 or 1700.
constexpr int kBows = 2000;
constexpr int kRiders = 125030;
constexpr int kFresh = 9000;
/// Who is left after a round: of a hundred of his men, and of all who attack them.
struct Left {
    // Percent, cut down to whole men: 24 men at 60 leave 1440 / 100 = 14.
    int ofHundred;
    int foes;
};
/// Of archers and of riders, after a wrong order and after the right one.
constexpr Left kLeft[][2] = {{{60, 1950}, {98, 1700}}, {{30, 8950}, {98, 8200}}};
constexpr float kArrival = 2;
/// The first ranks leave room for the orders.
constexpr float kFeetOfSiege = 0.305f;
// Deeper than kDepthOfOrders on the same line of feet, so places must be converted whenever men
// pass between a waiting army and a round.
constexpr float kDepthOfSiege = 0.74f;
/// While orders lie before them. The tower's fires burn between both.
constexpr float kDepthOfOrders = 0.4f;
constexpr float kApartWhileAsked = 40;

Ground getGround(float depth) {
    return {kFeetOfSiege, depth, Ground::kOfHosts, Ground::kSnow};
}

constexpr const char* kDrawnCatapult = "siege/catapult.png";

constexpr float kBandY = 0.565f;
// In the sky, on both sides of the tower's sun.
constexpr float kHeadlineY = 0.945f;

/// They are seen from afar before anybody knows whose they are.
constexpr float kHordeComes = 1.3f;
/// Of the field: where they ride along the horizon.
constexpr float kHordeY = 0.501f;
/// When his last men have met the riders.
constexpr float kLastStone = 1.75f;
// The flight, the swaying, the bursting wall and the fall in breakTower all wait this long, on
// timers of their own. If one of them changes alone, the tower falls before or after it is hit.
constexpr float kStoneFlies = 0.55f;
/// They look up to the tower, and then they run. Some still tap because of the fight: only then he may tap it away.
constexpr float kLookUp = 1.0f;
constexpr float kRunAway = 1.2f;
// Counted from the hit. It is a little more than kLookUp, so they have just begun to run when the
// first tap counts.
constexpr float kUntilTap = 1.1f;
constexpr float kNightfall = 0.5f;

// From back to front. The dusk is last because it must cover the headline and the falling tower
// too.
enum SiegeOrder : int { kStageZ = 1, kStonesZ, kFallZ, kHeadlineZ, kDuskZ };

/// The player hasn't chosen his house yet: a sun is on his flags.
constexpr RaceType kSun{3};

ItemPiece makeTeam(int64_t id, int soldierType, int before, int after) {
    constexpr int64_t kOwnTeam = 1;
    ItemPiece team;
    team.teamId = id;
    team.house = id == kOwnTeam ? kSun : kWolves;
    team.roleName = TranslateUI(id == kOwnTeam ? Text::You : Text::LordVarn);
    team.soldierType = soldierType;
    team.countBefore = before;
    team.countAfter = after;
    return team;
}

/// Archers await him, and then the riders come. What it comes to follows from his orders.
std::vector<BattlePiece> writeStory() {
    constexpr int kArchers = 125040;
    std::vector<BattlePiece> story(2);
    story[0] = {BattleStage::Melee, makeTeam(1, kOwnFoot, kMen, kMen), makeTeam(2, kArchers, kBows, kBows)};
    story[1] = {BattleStage::Melee, makeTeam(1, kOwnFoot, kMen, kMen), makeTeam(3, kRiders, kFresh, kFresh)};
    return story;
}

}  // namespace

// The order matters: addArmy reads the pieces that writeStory makes and stands on the stage that
// addField builds, and muster needs the fray.
bool SiegeLayer::init(const Siege& siege) {
    constexpr float kDrawn = 0.2f;
    if (!Layer::init()) return false;
    setMirrored(*this, false);
    m_vecPieces = writeStory();
    m_oStopped = siege.stopped;
    addField();
    AudioMgr::sharedInstance().musicBgReplay();
    m_pDusk = add(ColorLayer::create({0, 0, 0, 255}), {.z = kDuskZ});
    m_pDusk->run(fadeTo(kNightfall, 0));
    for (const BattleSide side : kBothSides) addArmy(side)->march(kNightfall);
    const BattlePiece& first = m_vecPieces.front();
    m_pFray = Ref(m_pArena->add(Fray::create(), {.z = Fray::kZ}));
    muster(first);
    askForOrder();
    // After 0.5 + 0.2 = 0.7 seconds the archers still wait, even if he taps a card at once: the
    // charge that sends them away comes 0.6 + 0.65 + 1.4 = 2.65 seconds after the order.
    run(sequence(delay(kNightfall + kDrawn),
                 call({this, [this] { getWaiting(BattleSide::Defence)->raiseWeapons(); }})));
    return true;
}

// Only the foes of the second round come riding in; those of the first are there from the start.
// So m_iRound must be set before this is called.
void SiegeLayer::muster(const BattlePiece& piece) {
    m_pFray->muster({Fray::Side{piece.attacker, Colours::Own, piece.attacker.countBefore},
                     Fray::Side{.team = piece.defender,
                                .colours = Colours::Foe,
                                .men = piece.defender.countBefore,
                                .comes = m_iRound > 0}},
                    getGround(kDepthOfOrders), 0);
}

void SiegeLayer::askForOrder() {
    m_pChoice = add(OrderCards::create({.looks = getLooks(TranslateUI(Text::You), kOwnFoot, Colours::Own),
                                        .ground = FieldLook::Snow,
                                        .given = {this, &SiegeLayer::obey}}),
                    {.z = kStonesZ});
    announce(TranslateUI(Text::WhatIsYourOrder), Colours::Own);
    // The tower is hit as long as he thinks.
    m_pChoice->run(forever(sequence(delay(0.3f), call({this, &SiegeLayer::hitTower}), delay(1.9f))));
}

// The former headline goes before the new one comes, so two never overlap. The text hangs on the
// band and grows with it.
void SiegeLayer::announce(const std::string& headline, Colours colours) {
    constexpr float kComes = 0.25f;
    if (m_pHeadline != nullptr) m_pHeadline->removeFromParent();
    Sprite* band = add(createInColours("call", colours), {.at = at(0.5f, kHeadlineY), .z = kHeadlineZ, .scale = 0.7f});
    m_pHeadline = band;
    if (band == nullptr) return;
    const TextStyle style{.font = "Title", .size = 46, .maxWidth = 0.84f * band->getWidth()};
    band->add(Label::create(headline, style), {.at = band->at(0.5f, 0.5f)});
    band->run(sineOut(scaleTo(kComes, 1)));
}

// Once the cards are gone a second tap does nothing, so one question gets one answer.
void SiegeLayer::obey(Command command) {
    constexpr float kUntilBlow = 0.6f;
    if (m_pChoice == nullptr) return;
    m_pChoice->removeFromParent();
    m_pChoice = nullptr;
    const std::optional<Dilemma> dilemma = findMenace(m_vecPieces[m_iRound].defender.soldierType);
    if (!dilemma) return;
    const bool isRight = command == dilemma->right;
    // Read long after this call: count, getWinners, meetRiders and getAway go by it until the next
    // order.
    m_bIsStopped = isRight;
    announce(TranslateUI(tellCommand(command)), Colours::Own);
    getWaiting(BattleSide::Attack)->take(getPose(command));
    // The dilemma is copied into the action, for the local one is gone when the blow falls.
    run(sequence(delay(kUntilBlow), call({this, [=, this] { attack(*dilemma, isRight); }})));
}

// First the threat is seen, after 0.65 seconds how his order meets it, and 1.4 seconds later the
// charge begins. A volley is drawn on a layer of its own, while riders move forward themselves.
void SiegeLayer::attack(const Dilemma& dilemma, bool isStopped) {
    constexpr float kComes = 0.65f;
    constexpr float kSeen = 1.4f;
    if (dilemma.threat == Threat::Volley) {
        AudioMgr::sharedInstance().musicShots();
        rainShots(*add(Layer::create(), {.z = kStonesZ}), {.side = BattleSide::Defence,
                                                           .from = {0, 0.3f, 0.4f, 0.1f},
                                                           .to = {0.58f, 0.3f, 0.4f, 0.14f},
                                                           .high = 0.3f});
    } else {
        AudioMgr::sharedInstance().musicTroopReady();
        getWaiting(BattleSide::Defence)->winGround(kComes);
    }
    // suffer must come before count, because it takes men from countBefore, on which count
    // reckons. With the wrong order against the archers 32 men become 24, and then 24 * 60 / 100 =
    // 14; the right one leaves 32 * 98 / 100 = 31.
    run(sequence(delay(kComes), call({this, [=, this] { isStopped ? withstand(dilemma) : suffer(dilemma); }}),
                 call({this, &SiegeLayer::count}), delay(kSeen), call({this, &SiegeLayer::charge})));
}

void SiegeLayer::withstand(const Dilemma& dilemma) {
    const bool isVolley = dilemma.threat == Threat::Volley;
    announce(TranslateUI(isVolley ? Text::ShieldsStopArrows : Text::SpearsStopRiders), Colours::Own);
    if (isVolley) return getWaiting(BattleSide::Attack)->catchArrows();
    AudioMgr::sharedInstance().musicSwordCollide();
    getWaiting(BattleSide::Defence)->stepBack(false);
    getWaiting(BattleSide::Defence)->loseHeart();
}

void SiegeLayer::suffer(const Dilemma& dilemma) {
    getWaiting(BattleSide::Attack)->loseHeart();
    run(shake(14));
    AudioMgr::sharedInstance().musicFallen();
    announce(formatStr(TranslateUI(Text::BetterOrder), TranslateUI(tellCommand(dilemma.right))), Colours::Foe);
    // Some of them fall before they have struck a blow.
    int& men = m_vecPieces[m_iRound].attacker.countBefore;
    // The quarter is rounded down: 32 lose 8, 14 lose 3, and fewer than 4 would lose none.
    men -= men / 4;
}

void SiegeLayer::count() {
    BattlePiece& round = m_vecPieces[m_iRound];
    const Left& left = kLeft[m_iRound][m_bIsStopped ? 1 : 0];
    round.attacker.countAfter = round.attacker.countBefore * left.ofHundred / 100;
    round.defender.countAfter = left.foes;
    // Whoever is left of the first round is all he has for the second: 31 men or 14.
    if (m_iRound == 0) m_vecPieces[1].attacker.countBefore = round.attacker.countAfter;
}

// Ends both questions alike; m_iRound then tells whether riders are still to come or the tower is
// next. showRound must come first, for awaitRiders asks the new round for its length.
void SiegeLayer::charge() {
    // No orders lie before them any more.
    m_pStage->run(
        sineInOut(together(moveTo(Fray::kDeepens, at(0.5f, kStageOfFight)), scaleTo(Fray::kDeepens, kNearer))));
    showRound();
    m_iRound == 0 ? awaitRiders() : meetRiders();
}

// Each delay is as long as what is seen before it: the whole round, the ride along the horizon,
// the banner.
void SiegeLayer::awaitRiders() {
    run(sequence(delay(m_pRound->getLength()), call({this, &SiegeLayer::showHorde}), delay(kHordeComes),
                 call({this, &SiegeLayer::showArrival}), delay(kArrival), call({this, &SiegeLayer::askForOrder})));
}

// The callback is for the second order alone; how the first went doesn't matter. The tower breaks
// either way.
void SiegeLayer::meetRiders() {
    if (m_bIsStopped)
        m_oStopped();
    else
        overrun();
    // The dark begins kNightfall before the tower has finished falling, so it is complete just
    // when the fall ends and the screen closes.
    run(sequence(delay(kLastStone), call({this, &SiegeLayer::breakTower}),
                 delay(kStoneFlies + DawnTower::kFall - kNightfall), on(m_pDusk, fadeTo(kNightfall, 255)),
                 call({this, &SiegeLayer::end})));
}

void SiegeLayer::overrun() {
    constexpr float kRide = 1.3f;
    // So many that the field is full.
    m_pRiders = m_pStage->add(Sprite::create(formatStr("battle/host_%d.png", inColours(kRiders, Colours::Foe))),
                              {.at = placeOfRiders(1.4f), .z = 1, .anchor = {0.5f, 0}, .width = 0.5f * getWidth()});
    if (m_pRiders == nullptr) return;
    m_pRiders->setFlipX(true);
    m_pRiders->run(sineOut(moveTo(kRide, placeOfRiders(0.76f))));
}

void SiegeLayer::addField() {
    // A little larger than the window, for it shakes.
    m_pField = add(Sprite::create("siege/field.png"), {.at = at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    if (m_pField == nullptr) m_pField = add(Node::create(), {.at = at(0.5f, 0.5f)});
    // The greater ratio makes the picture cover the window: 1000 by 800 in a window of 1280 by 720
    // gives 1.28 and 0.9, so it grows by 1.28 * 1.03. The bare node that stands in for a missing
    // picture may have no width, and dividing by 0 must not happen.
    if (m_pField->getWidth() > 0)
        m_pField->setScale(1.03f * std::max(getWidth() / m_pField->getWidth(), getHeight() / m_pField->getHeight()));
    m_pTower = m_pField->add(DawnTower::create(),
                             {.at = m_pField->at(0.5f, 0.5f) + kTowerFoot * BMLayout::toUnits(1), .z = 2});
    addCatapult();
    m_pStage = add(Node::create(), {.at = placeAboveOrders(), .z = kStageZ, .anchor = {0.5f, 0.5f}});
    m_pStage->setContentSize(getContentSize());
    m_pArena = m_pStage->add(Node::create(), {.z = 2});
    m_pAbove = m_pStage->add(Node::create(), {.z = 3});
}

// The cards' height is in pixels, so it becomes units and then a share of the window before it is
// added. addField and showArrival both use this place, so the stage returns to where it began.
Point SiegeLayer::placeAboveOrders() const {
    return at(0.5f, OrderCards::kY + BMLayout::toUnits(OrderCards::kHeight) / getHeight() + kAboveOrders);
}

BattleSide SiegeLayer::getWinners() const {
    return m_bIsStopped ? BattleSide::Attack : BattleSide::Defence;
}

// Good only between addArmy and showRound, which sends the armies away; afterwards it may give
// null. The pointer doesn't keep the army alive.
Army* SiegeLayer::getWaiting(BattleSide side) const {
    return m_arrWaiting[side == BattleSide::Attack ? 0 : 1].lock().get();
}

// Waiting armies have a depth of 0.4 and the round one of 0.74, and y is a share of it. A man at y
// = 1 gets 0.4 / 0.74 = 0.54, and 0.54 * 0.74 is 0.4 again, so he stays where he stood.
Survivors SiegeLayer::findStanding() const {
    Survivors standing{.fray = m_pFray};
    for (size_t i = 0; i < m_arrWaiting.size(); ++i) {
        const Ref<Army> army = m_arrWaiting[i].lock();
        if (army == nullptr) continue;
        for (Army::Survivor man : army->getSurvivors()) {
            man.place.y *= kDepthOfOrders / kDepthOfSiege;
            getSide(standing.inFront, kBothSides[i]).push_back(man);
        }
    }
    return standing;
}

void SiegeLayer::showRound() {
    // Must be taken before the armies leave, as they are asked for their survivors.
    const Survivors standing = findStanding();
    for (const Weak<Army>& army : m_arrWaiting) {
        if (army != nullptr) army->leave();
    }
    // They stand there already.
    const BattlePiece& before = m_vecPieces[m_iRound];
    // Both pointers lead into m_vecPieces, which keeps its size after init, so they stay good as
    // long as the layer.
    m_pRound = m_pStage->add(ReplayRound::create({.piece = m_vecPieces[m_iRound],
                                                  .before = &before,
                                                  .survivors = standing,
                                                  // It never ends: the tower does.
                                                  .after = &m_vecPieces.back(),
                                                  .winners = getWinners(),
                                                  .field = m_pArena,
                                                  .above = m_pAbove,
                                                  .ground = getGround(kDepthOfSiege),
                                                  .areNamed = true}));
}

Army* SiegeLayer::addArmy(BattleSide side, const std::vector<Army::Survivor>& standing) {
    const BattlePiece& piece = m_vecPieces[m_iRound];
    Army* army = m_pStage->add(Army::create({.side = side,
                                             .colours = getColours(side, BattleSide::Attack),
                                             .team = getSide(piece, side),
                                             .foe = getSide(piece, other(side)),
                                             .field = m_pArena,
                                             .ground = getGround(kDepthOfOrders),
                                             .formation = Formation({.apart = kApartWhileAsked}),
                                             .survivors = standing,
                                             .light = getLight(FieldLook::Meadow),
                                             .isNamedAbove = true}),
                               {.z = 1});
    m_arrWaiting[side == BattleSide::Attack ? 0 : 1] = army;
    return army;
}

// The horde is a mere picture on the field, behind tower and catapult; the army itself comes with
// showArrival. If it can't be loaded the battle still goes on, since awaitRiders keeps the time.
void SiegeLayer::showHorde() {
    AudioMgr::sharedInstance().musicTroopReady();
    run(repeat(3, shake(5)));
    // Whoever is left of his archers makes room for them.
    if (m_pRound != nullptr) m_pRound->withdraw(BattleSide::Defence, kHordeComes);
    m_pFray->fallBack(BattleSide::Attack);
    if (m_pHeadline != nullptr) m_pHeadline->removeFromParent();
    Sprite* horde = m_pField->add(Sprite::create("siege/horde.png"),
                                  {.at = m_pField->at(1.02f, kHordeY), .z = 1, .anchor = {0, 0}});
    if (horde == nullptr) return;
    // Its left edge crosses the whole field in the very time that awaitRiders waits.
    horde->run(powerOut(moveTo(kHordeComes, m_pField->at(-0.02f, kHordeY)), 2));
    horde->run(takeSteps(14, 2.5f, 5));
}

// The steps have a fixed order: survivors are read before the old round leaves, then m_iRound
// becomes 1, and only then are the armies and the fray made from the second piece.
void SiegeLayer::showArrival() {
    // They take the place of those who have fallen, in a cloud of dust.
    const float camp = mirror(BattleSide::Defence, Army::kCampX);
    constexpr float kRide = 1.3f;
    std::vector<Army::Survivor> own = m_pRound->getSurvivors().inFront[0];
    // The reverse of findStanding: 0.74 / 0.4 = 1.85 brings a man from 0.54 back to 1.
    for (Army::Survivor& man : own) man.place.y *= kDepthOfSiege / kDepthOfOrders;
    m_pRound->leave();
    m_pStage->run(sineInOut(together(moveTo(Fray::kDeepens, placeAboveOrders()), scaleTo(Fray::kDeepens, 1))));
    m_iRound = 1;
    addArmy(BattleSide::Attack, own);
    Army* riders = addArmy(BattleSide::Defence);
    riders->march(kRide);
    riders->countUp(kRide);
    muster(m_vecPieces[m_iRound]);
    // Two clouds at each of three places: 0.07 left of the camp, on it and 0.07 right of it. The
    // last starts after one second.
    for (int i = 0; i < 6; ++i)
        m_pStage->add(
            makeEffect({.animation = Ground::kSnow, .secondsPerFrame = 0.12f, .wait = 0.2f * static_cast<float>(i)}),
            {.at = at(camp + 0.07f * static_cast<float>(i % 3 - 1), kFeetOfSiege + 0.03f), .z = -1, .scale = 1.7f});
    add(HeroCut::create({.side = BattleSide::Defence,
                         .colours = Colours::Foe,
                         .figure = HeroLook(kLordVarn).getFigure(HeroLook::Mood::Fierce),
                         .title = TranslateUI(Text::VarnsRiders),
                         .text = std::to_string(kFresh) + " " + TranslateUI(Text::Soldiers),
                         .sign = formatStr("CardSoldier/s_%d.pvr.ccz", inColours(kRiders, Colours::Foe)),
                         .seconds = kArrival}),
        {.at = at(0.5f, kBandY), .z = kStonesZ});
    run(shake(5));
}

Point SiegeLayer::placeOfRiders(float x) const {
    // Behind all whose faces are seen.
    return at(x, kFeetOfSiege + 0.225f);
}

void SiegeLayer::addCatapult() {
    constexpr Point kFoot{0.81f, 0.485f};
    constexpr float kHeight = 0.2f;
    m_pCatapult = m_pField->add(
        Sprite::create(kDrawnCatapult),
        {.at = m_pField->at(kFoot.x, kFoot.y), .z = 2, .anchor = {0.5f, 0}, .height = kHeight * m_pField->getHeight()});
}

// Throws while he thinks, and once more for the last stone. What follows the hit runs on the layer
// and the tower, as the stone removes itself on landing.
void SiegeLayer::hitTower() {
    constexpr float kUntilDrawn = 0.9f;
    if (m_pCatapult == nullptr) return;
    m_pCatapult->setPicture("siege/thrown_catapult.png");
    m_pCatapult->run(
        sequence(delay(kUntilDrawn), call({m_pCatapult, [this] { m_pCatapult->setPicture(kDrawnCatapult); }})));
    const Point camp = toNode(m_pCatapult->toWorld(m_pCatapult->at(0.45f, 0.85f)));
    const Point end = m_pTower->toWorld({0, BMLayout::toUnits(270)});
    run(sequence(delay(kStoneFlies), call({m_pTower, &DawnTower::sway})));
    Sprite* stone = add(Sprite::create("shot/stone.png"), {.at = camp, .z = kStonesZ, .scale = 1.3f});
    if (stone == nullptr) return;
    stone->setFlipX(true);
    const Point high{0, BMLayout::toUnits(260)};
    // A third and two thirds of the way, both lifted by 260 pixels, bend the flight into a high
    // arc.
    const Point third = (end - camp) / 3;
    stone->run(sequence(curveTo(kStoneFlies, {camp + third + high, end - third + high, end}), removeSelf()));
    run(sequence(delay(kStoneFlies), call({this, [this, end] { breakOff(end); }})));
}

void SiegeLayer::breakOff(Point from) {
    constexpr float kBursts = 0.5f;
    constexpr float kFalls = 0.7f;
    constexpr float kDown = 250;
    struct Stone {
        Point burst;
        float height;
        float turns;
    };
    constexpr Stone kStones[] = {
        {{-130, 40}, 40, -420}, {{-64, 96}, 28, -250}, {{10, 60}, 50, 160}, {{76, 110}, 34, 330}, {{140, 30}, 46, 540}};
    Sprite* cloud = add(Sprite::create("shot/mortar.png"), {.at = from, .z = kStonesZ, .scale = 0.4f});
    if (cloud != nullptr)
        cloud->run(sequence(together(sineOut(scaleTo(kBursts, 1.4f)), fadeOut(kBursts)), removeSelf()));
    for (const auto& [burst, height, turns] : kStones) {
        Sprite* stone =
            add(Sprite::create("shot/ashlar.png"), {.at = from, .z = kStonesZ, .height = BMLayout::toUnits(height)});
        if (stone == nullptr) return;
        const Point way = burst * BMLayout::toUnits(1);
        // Half as far again sideways as it burst: the stone of {-130, 40} is flung 130 left and 40
        // up, and ends 195 left and 250 below the hit.
        const Point ground = from + Point{1.5f * way.x, -BMLayout::toUnits(kDown)};
        stone->run(sequence(together(curveTo(kFalls, {from + way, from + way, ground}), rotateBy(kFalls, turns)),
                            removeSelf()));
    }
}

void SiegeLayer::breakTower() {
    hitTower();
    const auto fall = [this] {
        run(shake(16));
        announce(TranslateUI(Text::DawnTowerFalls), Colours::Foe);
        Node* front = add(Layer::create(), {.z = kFallZ});
        m_pTower->fall(*front);
        getAway();
        // At -0.6 the picture, half a window wide, is wholly beyond the left edge.
        if (m_pRiders != nullptr) m_pRiders->run(sequence(delay(kLookUp), moveTo(kRunAway, placeOfRiders(-0.6f))));
        // Nothing is written any more.
        m_pAbove->removeAll();
        m_pStage->run(sequence(delay(kLookUp + kRunAway), hide()));
    };
    // The layer takes touches only from here, 0.55 + 1.1 = 1.65 seconds after the throw.
    run(sequence(delay(kStoneFlies), call({this, fall}), delay(kUntilTap), call({this, [this] { takeTouches(); }})));
}

// After a wrong order the round lets the riders chase his men, with both times handed over. After
// the right one only his own men go, and the wait for kLookUp is made here.
void SiegeLayer::getAway() {
    if (m_pRound == nullptr) return;
    if (!m_bIsStopped) return m_pRound->chase(BattleSide::Defence, kLookUp, kRunAway);
    // The riders have had enough: nobody comes after his men.
    const auto run = [this] { m_pRound->withdraw(BattleSide::Attack, kRunAway); };
    // Without this-> the name would mean the lambda above, which hides the layer's own run.
    this->run(sequence(delay(kLookUp), call({this, run})));
}

void SiegeLayer::touchEnded(const Touch& /*touch*/) {
    end();
}

// Reached by a tap or when the dark is complete. The pictures go last, after the screen that shows
// them has been closed.
void SiegeLayer::end() {
    closeScreen(this);
    Fighter::letPicturesGo();
}

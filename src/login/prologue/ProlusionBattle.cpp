/*
 * Plays a battle in a fixed order that ends in defeat whatever the player does. init puts land,
 * tower, gate, ram and company in place and offers a ring; tapping it starts callGarrison, where
 * arrows fly at the ram and a second ring appears. That one leads through callAttack to fight,
 * whose siege screen ends in callAlertFailed, and from there callContinue tells the listener that
 * it is over. Delayed sequences on the layer carry the story between these steps. Until m_bIsLost
 * is set, touches beside the ring are only answered with words.
 */
#include "login/prologue/ProlusionBattle.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/Host.h"
#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "login/prologue/RamAtGate.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Siege.h"
#include "uikit/WindowArea.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/Marches.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Shake.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// How far the player has come, as the server counts it.
constexpr int kGarrisoned = 6;
constexpr int kAttacked = 7;
constexpr int kBattleLost = 8;
constexpr int kRetreated = 11;

// The places of the story.
constexpr Point kTower{10, 9};
constexpr Point kGate{10, 11};

constexpr float kGateScale = 0.41f;
constexpr float kTowerScale = 0.88f;
/// Beside it, over the river, in pixels of the land.
constexpr Point kToName{128, 92};
constexpr float kNameScale = 0.66f;
/// How wide the picture of the land around both is.
constexpr float kTowerLand = 840;
/// Behind it, where the ram strikes, in pixels of the land.
constexpr float kBeforeGate = 98;
constexpr float kRamScale = 0.32f;
/// From the middle of the gate to that of the wall on each side of it, in pixels of the land.
constexpr float kToWall = 166;
/// The eaves of the turrets beside the besieged tower, in pixels from its foot.
constexpr Point kBurningRoofs[] = {{-45, 14}, {45, 14}};
constexpr float kRingScale = 1.6f;
/// From the gate's foot, in pixels of the land: the tops of its towers, and those who ram it when they run up.
constexpr float kToTowers = 46;
constexpr float kTowersTop = 104;
constexpr Point kToRam{-126, 120};
constexpr float kArrowFlies = 0.4f;
constexpr float kSeenToFlee = 0.5f;
/// How much nearer than a map the land is seen, and the battle on it.
constexpr float kNearBattle = 1.95f;
/// The sign of a lost battle, in the sky above its scene.
constexpr float kSignScale = 0.8f;
/// Of the window's middle on the land.
constexpr Point kBattlefield{0.5f, 0.517f};
// From the foot of what stands there to what is seen of it, in pixels of the land.
constexpr Point kToCastle{-2, 26};
constexpr Point kToSun{0, 50};

// These numbers are compared within two parents: gate, march and name are children of the land,
// while light, button and siege belong to the layer. So the flash at 2 covers even the name at 4,
// because the land as a whole lies below it.
constexpr int kGateZ = 1;
constexpr int kLightZ = 2;
constexpr int kMarchZ = 3;
constexpr int kNameZ = 4;
constexpr int kButtonZ = 5;
constexpr int kSiegeZ = 6;

/// Rows count downwards.
Point getPosiFromCoordNovice(Point cell, float factor) {
    // With a factor of 1 the gate's cell {10, 11} comes to {1000, 900} and the tower's {10, 9} to
    // {1000, 1100}, higher by 200.
    return {100 / factor * cell.x, 100 / factor * (20 - cell.y)};
}

Point toLand(Point cell) {
    return getPosiFromCoordNovice(cell, BMLayout::factor().value);
}

void logEvent(const std::string& event) {
    jntFBLogEvent(event);
    jntAFLogEvent(event);
}

/// The tower burns, smoke drifts from it, and Lord Varn's banner flies beside it.
void addFires(Sprite& scene) {
    constexpr Size kScene{768, 1024};
    struct Fire {
        Point foot;
        float height;
    };
    constexpr Fire kFires[] = {{{208, 522}, 96}, {{333, 516}, 104}, {{273, 456}, 170}};
    constexpr int kPuffs = 4;
    constexpr float kRises = 4;
    // Places are given in pixels from the picture's top, but at() takes fractions from its bottom:
    // {273, 400} becomes 0.36 and 1 - 0.39 = 0.61.
    const auto place = [&](Point pixels) { return scene.at(pixels.x / kScene.width, 1 - pixels.y / kScene.height); };
    const float unit = scene.getHeight() / kScene.height;
    for (int i = 0; i < kPuffs; ++i) {
        Sprite* puff = scene.add(Sprite::create("shot/mortar.png"), {.at = place({273, 400})});
        if (puff == nullptr) break;
        puff->setColor({70, 50, 66});
        puff->setOpacity(0);
        // moveBy starts from wherever the puff is, so each round first restores its place, size
        // and opacity; without this it would drift ever further away and stay unseen after the
        // first fade.
        const auto begin = [puff, from = puff->getPosition()] {
            puff->setPosition(from);
            puff->setScale(0.5f);
            puff->setOpacity(150);
        };
        // The four puffs begin 4 / 4 = 1 second apart and each rises for 4, so once the last has
        // begun they are spread evenly over the way up.
        puff->run(sequence(delay(kRises / kPuffs * static_cast<float>(i)),
                           forever(sequence(call({puff, begin}), together(moveBy(kRises, Point{60, 150} * unit),
                                                                          scaleTo(kRises, 2), fadeOut(kRises))))));
    }
    for (const auto& [foot, height] : kFires)
        scene.add(createAnimated("roof_burning"),
                  {.at = place(foot), .anchor = {0.5f, 0.16f}, .height = height * unit});
    constexpr float kWaves = 0.7f;
    Sprite* banner = scene.add(createFlags("banner", Colours::Foe, "", kWolves),
                               {.at = place({150, 560}), .anchor = {0.1f, 0}, .height = 150 * unit});
    if (banner == nullptr) return;
    const float scale = banner->getScaleY();
    banner->run(forever(
        sequence(sineInOut(scaleTo(kWaves, 0.86f * scale, scale)), sineInOut(scaleTo(kWaves, 1.04f * scale, scale)))));
}

void turnForEver(Node* node, float degrees) {
    if (node != nullptr) node->run(forever(rotateBy(2, degrees)));
}

void addSignOfDefeat(Node& front) {
    const Point sign = front.at(0.5f, 0.885f);
    turnForEver(front.add(Sprite::create("AdrMain/copyFightBg.png"), {.at = sign, .scale = kSignScale}), -180);
    turnForEver(front.add(Sprite::create("AdrMain/copyFightLose.png"), {.at = sign, .scale = kSignScale}), 180);
    front.add(Sprite::create("AdrMain/loseWord.png"), {.at = sign, .scale = kSignScale});
}

}  // namespace

bool ProlusionBattle::init(const Listener& listener) {
    if (!Layer::init()) return false;
    setMirrored(*this, false);
    m_oListener = listener;
    for (const char* sheet :
         {"AdrMain/battle_little", "BattleMap/battle_not_city", "BattleMap/battle_nodes", "BattleMap/battle_icons"}) {
        pictures().loadSheet(std::string(sheet) + ".plist", std::string(sheet) + ".pvr.ccz");
    }
    addLand();
    if (m_pLand == nullptr) return false;
    addBattle();
    takeTouches();
    return true;
}

void ProlusionBattle::addLand() {
    m_pLand = add(Sprite::create("battle_little.png"), {.at = at(0.5f, 0.5f), .anchor = kBattlefield});
    if (m_pLand == nullptr) return;
    // It grows from 0.94 * 1.95 = 1.83 to 1.95 around kBattlefield, which is its anchor and so
    // stays in the middle of the window.
    m_pLand->setScale(0.94f * kNearBattle);
    m_pLand->run(scaleTo(0.8f, kNearBattle));
    // It is a flash, through which the land is seen from the first moment on.
    const auto light = add(ColorLayer::create({255, 255, 255, 120}), {.z = kLightZ});
    light->run(sequence(powerOut(sineOut(fadeTo(2, 0)), 4), removeSelf()));
}

// The land enlarges its children by kNearBattle, so the width of the finer picture is divided by
// it, to come out at kTowerLand once the land has grown.
void ProlusionBattle::addBattle() {
    // So near, it is drawn more finely.
    m_pLand->add(Sprite::create("story/tower_land.png"), {.at = m_pLand->at(kBattlefield.x, kBattlefield.y),
                                                          .width = BMLayout::toUnits(kTowerLand) / kNearBattle});
    addSpMiracle();
    addGate();
    m_oCompany.join(*m_pLand, toLand(kGate));
    addMenuCircle(Text::GarrisonTower, kGate, kToCastle, {this, &ProlusionBattle::callGarrison});
}

void ProlusionBattle::addGate() {
    // It stands in a long wall, below which the river runs.
    for (const auto& [side, picture] : {std::pair{-1.0f, "story/wall.png"}, {1.0f, "story/wall_over_river.png"}})
        m_pLand->add(Sprite::create(picture), {.at = toLand(kGate) + Point{BMLayout::toUnits(side * kToWall), 0},
                                               .anchor = {0.5f, 0.25f},
                                               .scale = kGateScale});
    m_pRam = m_pLand->add(RamAtGate::create({this, &ProlusionBattle::shakeGate}),
                          {.at = toLand(kGate) + Point{0, BMLayout::toUnits(kBeforeGate)}, .scale = kRamScale});
    m_pGate = m_pLand->add(Sprite::create("story/gate.png"),
                           {.at = toLand(kGate), .z = kGateZ, .anchor = {0.5f, 0.25f}, .scale = kGateScale});
}

void ProlusionBattle::shakeGate() {
    m_pLand->add(makeEffect({.animation = "chuchang", .secondsPerFrame = 0.1f}),
                 {.at = toLand(kGate) + Point{0, BMLayout::toUnits(kBeforeGate)}, .z = 1, .scale = 0.6f});
    if (m_pGate == nullptr) return;
    m_pGate->run(sequence(scaleTo(0.05f, 1.07f * kGateScale, 0.97f * kGateScale), scaleTo(0.2f, kGateScale)));
    m_pGate->run(shake(5));
}

void ProlusionBattle::addSpMiracle() {
    m_pTower = m_pLand->add(Sprite::create("story/wonder_6.png"),
                            {.at = toLand(kTower), .anchor = {0.5f, 0.22f}, .scale = kTowerScale});
    for (const Point roof : kBurningRoofs)
        m_pLand->add(
            createAnimated("roof_burning"),
            {.at = toLand(kTower) + roof * BMLayout::toUnits(1), .z = 1, .anchor = {0.5f, 0.16f}, .scale = 0.42f});
    m_pTowersName =
        m_pLand->add(NamePlate::create(TranslateUI(Text::DawnTower), {.size = 25, .color = kOnCloth.caption}),
                     {.at = toLand(kTower) + kToName * BMLayout::toUnits(1), .z = kNameZ, .scale = kNameScale});
}

void ProlusionBattle::addAnimBattling(Point cell) {
    m_pLand->add(createBattle(), {.at = toLand(cell), .z = kMarchZ});
}

void ProlusionBattle::addAnimBurning(Point cell) {
    m_pLand->add(createAnimated("city_burning"), {.at = toLand(cell)});
}

// The ring belongs to the layer and not to the land, so the cell is turned into a place of the
// layer: its distance from kBattlefield, enlarged by kNearBattle and counted from the middle. That
// is where the cell lies once addLand's growing has ended, not during the 0.8 seconds before.
// m_pButton keeps a single ring, so the old one has to be gone before another is added.
void ProlusionBattle::addMenuCircle(Text text, Point cell, Point shift, const Callback<>& act) {
    const Point middle{kBattlefield.x * m_pLand->getWidth(), kBattlefield.y * m_pLand->getHeight()};
    const Point place = at(0.5f, 0.5f) + (toLand(cell) + shift * BMLayout::toUnits(1) - middle) * kNearBattle;
    // press is made before the button exists, so it finds it through m_pButton, which is set at
    // the end of this method.
    const auto press = [this, act](MenuItem*) {
        // What it pointed at is over.
        if (m_pButton != nullptr) m_pButton->removeFromParent();
        act();
    };
    const auto ring = makeButton({.normal = "guide/ring.png"}, {this, press});
    MenuItem* button = uiAddButton(this, ring, place.x / getWidth(), place.y / getHeight());
    button->getParent()->setZOrder(kButtonZ);
    // All of the goal lies in it.
    const float size = kRingScale * button->getScale();
    button->setScale(size);
    // The finger taps it, and it gives way.
    constexpr float kLifts = 0.45f;
    constexpr float kTaps = 0.12f;
    constexpr float kGivesWay = 0.08f;
    constexpr float kSwings = 0.3f;
    constexpr float kRests = 0.15f;
    // This round and the hand's must last equally long, or the tap and the giving way drift apart:
    // 0.57 + 0.08 + 0.15 + 0.15 + 0.15 = 1.1 seconds here, 0.45 + 0.12 + 0.53 = 1.1 there. The
    // hand is down at 0.57, just when the ring begins to shrink.
    button->run(forever(sequence(delay(kLifts + kTaps), scaleTo(kGivesWay, 0.88f * size),
                                 sineOut(scaleTo(kSwings / 2, 1.08f * size)), sineInOut(scaleTo(kSwings / 2, size)),
                                 delay(kRests))));
    addSignpost(*button, TranslateUI(text));
    // Beside it, so that all of it is seen.
    Sprite* hand = button->add(Sprite::create("SecondUIIcon/finger_point.png"),
                               {.at = button->at(0.82f, 0.68f), .anchor = {0.2f, 0.07f}});
    const Point way = button->at(0.2f, 0.2f);
    hand->run(forever(sequence(sineInOut(moveBy(kLifts, way)), sineIn(moveBy(kTaps, way * -1)),
                               delay(kGivesWay + kSwings + kRests))));
    m_pButton = button;
}

void ProlusionBattle::addSignpost(Node& ring, const std::string& text) {
    // The board's top hangs 0.2 * 0.6 = 0.12 of the ring's height below it and bobs up by 0.15 *
    // 0.6 = 0.09, so it does not reach the ring.
    const float height = 0.6f * ring.getHeight();
    Sprite* board = ring.add(Sprite::create("guide/signpost.png"),
                             {.at = ring.at(0.5f, 0) - Point{0, 0.2f * height}, .anchor = {0.5f, 1}});
    if (board == nullptr) return;
    const TextStyle style{
        .font = "Helvetica-Bold", .size = 27, .color = {135, 72, 0}, .maxWidth = 0.84f * board->getWidth()};
    board->add(Label::create(text, style), {.at = board->at(0.5f, 0.34f)});
    const Point dip{0, 0.15f * height};
    board->run(forever(sequence(moveBy(0.4f, dip), moveBy(0.4f, dip * -1))));
}

void ProlusionBattle::callGarrison() {
    logEvent("garrison");
    m_oListener.reached(kGarrisoned);
    const auto free = [this] {
        addMenuCircle(Text::AttackTower, kTower, kToSun, {this, &ProlusionBattle::callAttack});
        // The ring lies on it.
        m_pTowersName->setVisible(false);
    };
    // runToGate is called while the sequence is built, so the men set off at once and the shots
    // wait for them. The last arrow starts after 0.4 * 13 / 14 = 0.37 seconds and lands at 0.77,
    // within the 2 * kArrowFlies = 0.8 that pass before giveUp. Whoever changes the flight or the
    // spacing must keep it so.
    run(sequence(delay(m_oCompany.runToGate()), call({this, &ProlusionBattle::shootAtRam}), delay(2 * kArrowFlies),
                 call({m_pRam, &RamAtGate::giveUp}), delay(kSeenToFlee), call({this, free})));
}

void ProlusionBattle::shootAtRam() {
    constexpr int kArrows = 14;
    AudioMgr::sharedInstance().musicShots();
    m_pRam->stepBack();
    const float unit = BMLayout::toUnits(1);
    const Point high{0, 40 * unit};
    for (int i = 0; i < kArrows; ++i) {
        const auto number = static_cast<float>(i);
        // 5 and 14 share no divisor, so i * 5 % 14 takes each value from 0 to 13 once, in
        // scattered order: aside begins with -7, -2, 3, -6. At 6 pixels each, the arrows land from
        // 42 left to 36 right of kToRam.
        const float aside = static_cast<float>(i * 5 % kArrows) - kArrows / 2.0f;
        const Point from = toLand(kGate) + Point{i % 2 == 0 ? -kToTowers : kToTowers, kTowersTop} * unit;
        const Point to = toLand(kGate) + (kToRam + Point{6 * aside, 0}) * unit;
        Sprite* arrow = m_pLand->add(Sprite::create("shot/arrow.png"), {.at = from, .z = kMarchZ, .scale = 0.6f});
        if (arrow == nullptr) return;
        arrow->setFlipX(true);
        arrow->setRotation(40);
        arrow->setVisible(false);
        // Each arrow stays hidden until its turn. The second point of the curve lies straight
        // above the target, so that it comes down from above, turning from 40 to -50 degrees on
        // the way.
        arrow->run(sequence(
            delay(kArrowFlies * number / kArrows), show(),
            together(curveTo(kArrowFlies, {from + (to - from) / 3 + high, to + high, to}), rotateTo(kArrowFlies, -50)),
            removeSelf()));
    }
}

void ProlusionBattle::callAttack() {
    logEvent("attack");
    m_oListener.reached(kAttacked);
    // The last step of callGarrison hid the name under the ring, which is gone now.
    m_pTowersName->setVisible(true);
    AudioMgr::sharedInstance().musicTroopReady();
    if (m_pGate != nullptr) m_pGate->setPicture("story/gate_open.png");
    if (m_pGate != nullptr) m_pGate->run(shake(4));
    run(sequence(delay(m_oCompany.runThrough()), call({this, &ProlusionBattle::fight})));
}

void ProlusionBattle::touchEnded(const Touch& touch) {
    if (m_bIsLost) return callContinue();
    m_pRam->startle(touch.location);
    say(findAnswer(touch.location), touch.location);
}

bool ProlusionBattle::isAtTower(Point ofWindow) const {
    /// Of its picture, which has snow on both sides.
    constexpr float kWall = 0.8f;
    if (m_pTower == nullptr) return false;
    const Rect area = getAreaInWindow(*m_pTower);
    // Narrower than the picture's rectangle: at a width of 200, a touch counts up to 80 from the
    // middle, and the outer 20 on each side do not.
    const float fromMiddle = std::abs(ofWindow.x - area.x - area.width / 2);
    return area.contains(ofWindow) && fromMiddle < kWall * area.width / 2;
}

// The first match wins: below the gate's foot, then the company, then the tower; for all other
// places the state of the ram decides. A man who stands before the tower thus answers in its
// stead.
Text ProlusionBattle::findAnswer(Point ofWindow) const {
    const bool isBehindWall = ofWindow.y < m_pLand->toWorld(toLand(kGate)).y;
    if (isBehindWall || m_oCompany.isAt(ofWindow)) return Text::HoldTheLine;
    if (isAtTower(ofWindow)) return Text::TowerCalls;
    // Whoever has dropped the ram sits in his tent.
    return m_pRam->isLeft() ? Text::CampHides : Text::IsThatAllOfYou;
}

// There is at most one plate: an earlier one is removed before its time is up, and m_pWords, being
// weak, is empty if it has gone by itself.
void ProlusionBattle::say(Text words, Point ofWindow) {
    constexpr float kSeconds = 1.6f;
    constexpr float kAboveFinger = 110;
    if (Node* before = m_pWords.get()) before->removeFromParent();
    const Ref<NamePlate> plate = NamePlate::create(TranslateUI(words), {.size = 28});
    const float half = plate->getWidth() / 2;
    const Point place = toNode(ofWindow) + Point{0, BMLayout::toUnits(kAboveFinger)};
    // Kept within the sides: on a layer 640 wide, a plate of 200 gets its middle between 100 and
    // 540. It must not be wider than the layer, or the lower bound of clamp would exceed the
    // upper.
    m_pWords = add(plate, {.at = {std::clamp(place.x, half, getWidth() - half), place.y}, .z = kSiegeZ});
    plate->run(sequence(delay(kSeconds), removeSelf()));
}

// The outcome comes back in two callbacks: stopped sets m_bAreSaved, and closed calls
// callAlertFailed, which reads that flag, so stopped has to come first. If the screen can't be
// opened, lost is called directly, so that the story goes on, with the plain defeat.
void ProlusionBattle::fight() {
    addAnimBattling(kTower);
    addAnimBurning(kTower);
    const Callback<> lost{this, &ProlusionBattle::callAlertFailed};
    const auto remember = [this] { m_bAreSaved = true; };
    if (openScreen("SiegeLayer", Siege{.stopped = {this, remember}}, {.in = this, .z = kSiegeZ, .closed = lost}) ==
        nullptr)
        lost();
}

// m_bAreSaved chooses between two endings of the same scene. Title and words differ, and only the
// plain defeat gets the sign, at 0.885 of the height, for which its title stands at 0.765 instead
// of 0.93. The button and, once m_bIsLost is set, a touch of the layer both lead to callContinue.
void ProlusionBattle::callAlertFailed() {
    logEvent("fight_fail");
    m_oListener.reached(kBattleLost);
    AudioMgr::sharedInstance().musicBattleFailed();
    m_pTowersName->setVisible(false);
    m_bIsLost = true;
    const auto front = add(Layer::create(), {.z = kButtonZ});
    uiDim(front);
    if (Sprite* scene = uiAddWholePicture(*front, "guide/fallen_sun.png")) addFires(*scene);
    const float room = 0.9f * getWidth();
    front
        ->add(PanelTitle::create(TranslateUI(m_bAreSaved ? Text::TowerIsLost : Text::Defeat),
                                 {.size = 72, .maxWidth = room}),
              {.at = front->at(0.5f, m_bAreSaved ? 0.93f : 0.765f)})
        ->setMetal(kSteelLetters);
    if (!m_bAreSaved) addSignOfDefeat(*front);
    const TextStyle style{.font = "Title", .size = 32, .color = kOnBoard.value, .box = {room, 0}};
    const Text words = m_bAreSaved ? Text::MenAreSafe : Text::RidersBrokeThrough;
    front->add(Label::create(TranslateUI(words), style), {.at = front->at(0.5f, 0.19f), .anchor = {0.5f, 0.5f}});
    uiAddButton(front, TranslateUI(Text::GoOn), 0.5f, 0.07f, {this, &ProlusionBattle::callContinue}, ButtonSize::LLL,
                ButtonRank::Main);
}

// over comes last, after the step has been told; nothing here uses the layer after it.
void ProlusionBattle::callContinue() {
    logEvent("retreat_in_defeat");
    m_oListener.reached(kRetreated);
    m_oListener.over();
}

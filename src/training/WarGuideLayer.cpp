/*
 * Plays one lesson on a land of its own: it carries out the deeds of the scenario and decides
 * which taps move it on. The stage is the heart of it: startStep plays the deeds of that step,
 * then a tap on the target, a read speech, a deed or an event calls eventMoveForward, which raises
 * the stage and schedules startStep again. Past the last step the layer closes. The first
 * completion is posted once as an event, either by the last step or when the player leaves with no
 * order left to give.
 */
#include "training/WarGuideLayer.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "base/BMLog.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "net/Notices.h"
#include "training/FakeInfoLayer.h"
#include "training/WgAlertLayer.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Skirmish.h"
#include "uikit/boxes/TipsLayer.h"
#include "uikit/maps/MapView.h"
#include "uikit/moments/LevelUpLayer.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

constexpr int kBarsZ = 1;
constexpr int kTipsZ = 2;
// Above the adviser, so that the player can leave while he speaks; a battle covers both.
constexpr int kBackZ = 3;
constexpr int kBattleZ = 4;

/// In front of the adviser, who takes all other touches.
constexpr int kBackPriority = iTOUCH_TIPS - 1;

constexpr float kBannerSeconds = 2;

/// Smaller than other maps, so that all neighbours are seen with their names.
constexpr float kLandScale = 0.8f;
constexpr float kFlight = 0.45f;
/// A whole city burns.
constexpr float kFireScale = 1.25f;
// What is shown lies above whoever speaks, with its neighbours, and below the title.
constexpr float kAboveSpeech = 0.37f;
constexpr float kBelowBar = 0.92f;

}  // namespace

bool WarGuideLayer::init(WgType type, WgAwardStatus status) {
    if (!Layer::init()) return false;
    m_eWgType = type;
    m_eAwardStatus = status;
    const Ref<WarLand> land = WarLand::create();
    if (land == nullptr) return false;
    land->setScale(kLandScale * BMLayout::factor().value);
    m_pLand = land.get();
    // Of a height of 1000 this leaves the strip from 370 to 920, so a place shown in its middle
    // lies at 645 and not behind the adviser.
    const Rect free{0, kAboveSpeech * getHeight(), getWidth(), (kBelowBar - kAboveSpeech) * getHeight()};
    m_pView = add(MapView::create(land, {.findFree = [free] { return free; },
                                         .tapped = {this, &WarGuideLayer::callPlace},
                                         .moved = {this, &WarGuideLayer::refresh}}));
    // Until the scenario plays letMove.
    m_pView->setMovable(false);
    addFrame();
    // Needs the land and the view, which the deeds use. The layer isn't on stage yet, so the
    // locate below jumps there instead of flying.
    play(getScenario(m_eWgType).opening);
    locate(kOwnCity);
    observe(this, "event_move_forward", &WarGuideLayer::eventMoveForward);
    observe(this, "event_locate_focus", &WarGuideLayer::locateFocus);
    // The first step begins on stage.
    scheduleOnce({this, &WarGuideLayer::startStep}, 0);
    return true;
}

void WarGuideLayer::addFrame() {
    add(Sprite::create("SecondUIBG/dididi_top.png"),
        {.at = at(0.5f, 1), .z = kBarsZ, .anchor = {0.5f, 1}, .height = kPageHead});
    const Node* bottom =
        add(Sprite::create("SecondUIBG/dididi_bot.png"), {.at = at(0.5f, 0), .z = kBarsZ, .anchor = {0.5f, 0}});
    // Without the picture the adviser simply stands at the lower edge.
    m_fBottomHeight = bottom != nullptr ? bottom->getHeight() : 0;
    uiAddTitleBig(this, getWarTitle(m_eWgType))->setZOrder(kBarsZ);
    const MenuItemLooks looks{.normal = "SecondUIBtn/btn_back_n.png", .pressed = "SecondUIBtn/btn_back_p.png"};
    auto* menu = add(Menu::create({.priority = kBackPriority}), {.z = kBackZ});
    auto* back = menu->add(makeButton(looks, {this, &WarGuideLayer::callBack}),
                           {.at = {getWidth(), getHeight() - kPageTitleDown}, .anchor = {1, 0.5f}});
    setCaption(back, TranslateUI(Text::LeaveLesson), 24);
}

void WarGuideLayer::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    // The map is switched along with the layer, or it would go on taking taps while the layer is
    // meant to rest.
    m_pView->setTouchEnabled(enabled);
}

void WarGuideLayer::locate(Point cell) {
    // A flight still under way would go on pulling the land to its old goal.
    m_pLand->stopAllActions();
    const Point from = m_pLand->getPosition();
    // The view is moved to the goal at once, which finds the position that the edges allow. That
    // is read as the end of the flight, and then the land is put back to where it was.
    m_pView->showPoint(m_pLand->toPoint(cell));
    // Has to happen while the view stands at the goal, so that the land there is filled in before
    // the flight gets to it.
    refresh();
    if (!isRunning()) return;
    // The player sees where it lies.
    const Point to = m_pLand->getPosition();
    m_pLand->setPosition(from);
    m_pLand->run(sineInOut(moveTo(kFlight, to)));
}

void WarGuideLayer::callBack() {
    // Whoever has given his last order need not wait for the closing words to have the lesson
    // counted.
    if (isWon()) report();
    closeScreen(this);
}

void WarGuideLayer::refresh() {
    m_pLand->showAround(m_pLand->toCell(m_pView->getShownPoint()));
}

void WarGuideLayer::setIsMovable(bool movable) {
    m_pView->setMovable(movable);
}

void WarGuideLayer::addTipsLayer(Text text, bool forward) {
    // There is one speech at a time.
    rmvTipsLayer();
    TipsLayer* tips = add(TipsLayer::create(), {.z = kTipsZ});
    tips->show(m_fBottomHeight, TranslateUI(text), forward);
    // The player may tap the place that the words speak of instead of reading on. If it is the
    // target of the next step, this is remembered, and startStep then treats the place as tapped.
    if (forward) tips->setIsAsked([this](Point place) { return m_bForestalled = isAskedFor(place); });
}

void WarGuideLayer::rmvTipsLayer() {
    removeByTag(TipsLayer::kTag);
}

void WarGuideLayer::addMarchingTroop(const MarchOrder& order, const Deeds& arrived) {
    m_pLand->march(order, {this, [this, arrived] { play(arrived); }});
}

void WarGuideLayer::doAnimBattling(Point cell, bool shown, FlagType attackers) {
    shown ? m_pLand->showFight(cell, attackers) : m_pLand->mark(WarLand::kFights, cell, nullptr);
}

void WarGuideLayer::showBattle(const Skirmish& battle, const Deeds& won) {
    const Callback<> seen{this, [this, won] { play(won); }};
    // If the battle can't be shown it counts as seen. Its deeds hold the goOn, without which the
    // lesson would stand still.
    if (openScreen("SkirmishLayer", battle, {.in = this, .z = kBattleZ, .closed = seen}) == nullptr) seen();
}

void WarGuideLayer::doAnimChaos(Point cell, bool shown) {
    m_pLand->mark(WarLand::kChaos, cell, shown ? createAnimated("anim_hun_luan") : nullptr);
}

void WarGuideLayer::doAnimOnFire(Point cell, bool shown) {
    // The pots burst; water turns to steam.
    const Ref<Sprite> fire = shown ? createAnimated("city_burning") : makeEffect({.animation = "chuchang"});
    if (fire != nullptr) {
        fire->setScale(kFireScale);
        if (shown) fire->add(makeEffect({.animation = "bao1"}), {.at = fire->at(0.5f, 0.4f), .scale = 0.8f});
    }
    m_pLand->mark(WarLand::kFires, cell, fire, {0.5f, 0.3f});
}

void WarGuideLayer::doIconTroop(Point cell, bool shown) {
    m_pLand->mark(WarLand::kTroops, cell, shown ? Sprite::create("zhufangyouyingxiong.png") : nullptr, {1.25f, 0});
}

void WarGuideLayer::playLater(float seconds, const Deeds& deeds) {
    scheduleOnce({this, [this, deeds] { play(deeds); }}, seconds);
}

void WarGuideLayer::moveOwnCity() {
    // A copy, since the list is shared by all lessons and the city has to be back in its place for
    // the next.
    WarCity city = *std::ranges::find(getWarCities(), kOwnCity, &WarCity::cell);
    m_pLand->removeCity(kOwnCity);
    doIconTroop(kOwnCity, false);
    // Set by showNode, so a step that asks for land has to come before this deed.
    city.cell = m_oPicked;
    m_pLand->addCity(city);
    m_pLand->mark(WarLand::kCovers, city.cell, Sprite::create("BattleMap/protect.png"), {0.5f, 0.38f});
    doIconTroop(city.cell, true);
    refresh();
}

void WarGuideLayer::missionComplete() {
    if (const auto banner = LevelUpLayer::create(LevelUpLayer::MissionComplete)) {
        banner->setPosition(at(0.5f, 0.7f));
        banner->setPassTime(kBannerSeconds);
    }
    // Doesn't depend on the banner: the lesson counts even if that couldn't be made.
    report();
}

void WarGuideLayer::report() {
    // Posts at most once for each layer, and not at all if the lesson was finished before it was
    // opened. So missionComplete and a later tap on the way back don't count it twice.
    if (m_eAwardStatus != WgAwardStatus::NotCompleted || std::exchange(m_bReported, true)) return;
    post("event_commit_training_local", static_cast<int>(m_eWgType));
}

bool WarGuideLayer::isWon() const {
    const auto& steps = getScenario(m_eWgType).steps;
    // Looks at the current step and all after it. In the defence lesson the last target is in step
    // 7, counted from 0, so leaving counts from step 8 on, while the relief is still marching.
    return std::ranges::none_of(steps | std::views::drop(m_eWgStage),
                                [](const Step& step) { return step.target.kind != Target::Nothing; });
}

void WarGuideLayer::play(const Deeds& deeds) {
    for (const Deed& deed : deeds) deed(*this);
}

void WarGuideLayer::eventMoveForward() {
    // From here on getTarget already speaks of the new step, though its deeds are played only
    // later.
    ++m_eWgStage;
    m_bStageShown = false;
    // Whoever calls may have more to do in this step.
    scheduleOnce({this, &WarGuideLayer::startStep}, 0);
}

void WarGuideLayer::startStep() {
    const auto& steps = getScenario(m_eWgType).steps;
    // Several starts may be scheduled for one step, if the lesson was moved on twice before the
    // first ran. The deeds are played by the first alone.
    if (std::exchange(m_bStageShown, true)) return;
    if (m_eWgStage >= std::ssize(steps)) return closeScreen(this);
    play(steps[static_cast<size_t>(m_eWgStage)].deeds);
    // After the deeds, so that the window opens over the place as this step shows it. The flag is
    // cleared in any case, or it would answer a later step.
    if (std::exchange(m_bForestalled, false)) showNode(getTarget().cell);
}

Target WarGuideLayer::getTarget(WgStage ahead) const {
    const auto& steps = getScenario(m_eWgType).steps;
    const WgStage stage = m_eWgStage + ahead;
    // Past the last step nothing is asked for.
    return stage < std::ssize(steps) ? steps[static_cast<size_t>(stage)].target : Target{};
}

bool WarGuideLayer::isAskedFor(Point place) const {
    const Target next = getTarget(1);
    // The touch is turned into the land's own coordinates first, since the land is scaled and
    // moved. Even where any land would do, only the cell named in the target counts here.
    return next.kind != Target::Nothing && m_pLand->toCell(m_pLand->toNode(place)) == next.cell;
}

bool WarGuideLayer::isExpected(Point cell) const {
    const Target target = getTarget();
    switch (target.kind) {
        case Target::City:
        case Target::Land:
            return cell == target.cell;
        case Target::AnyLand:
            // Any cell will do that holds neither a city nor a portal; the target's own cell is
            // only where the pointer stands.
            return !m_pLand->isCity(cell) && !m_pLand->isPortal(cell);
        case Target::Nothing:
            break;
    }
    return false;
}

void WarGuideLayer::callPlace(const TouchSprite* place) {
    AudioMgr::sharedInstance().musicButtonClick();
    // The tag of the touched piece holds its cell.
    const Point cell = WarLand::getCell(place->getTag());
    if (isExpected(cell)) return showNode(cell);
    // Where no city is asked for, a tap on one is only a look at it.
    const Target::Kind asked = getTarget().kind;
    // With a city or any land asked for, the wrong city brings up the alert. Otherwise a tap on a
    // city does nothing, while one on open land still brings the alert.
    if (m_pLand->isCity(cell) && asked != Target::City && asked != Target::AnyLand) return;
    openScreen(WgAlertLayer::create(), {.in = this});
}

void WarGuideLayer::showNode(Point cell) {
    // Kept for moveOwnCity, and so set before the lesson can move on.
    m_oPicked = cell;
    // The order is taken as given, without the window.
    if (getTarget().isKnown) return eventMoveForward();
    tNodeData node = getWarNode(m_pLand->isCity(cell) ? cell : kVillage);
    // Who holds the place now, by the flag raised in the lesson; eSide keeps the owner from the
    // beginning.
    node.eHolder = m_pLand->getFlag(cell);
    // What was looked up may be the village's; the window has to speak of the cell that was
    // tapped.
    node.cell = cell;
    node.eWgType = m_eWgType;
    node.eWgStage = m_eWgStage;
    openScreen(FakeInfoLayer::create(node), {.in = this});
}

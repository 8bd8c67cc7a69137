/*
 * Shows what is running in a panel that slides in from the left edge. updateScrollView takes a
 * fresh copy of the timers, notes how many can be helped and what their queues cost, and fits the
 * frame to the rows. Notices and countdowns call it, and followQueues does so when a look each
 * second finds those notes out of date. The rows' buttons ask the alliance, lead to a place or
 * troop, or offer to end a rest for diamonds. m_bOpen tells where the frame is heading, so it
 * changes before the slide is over.
 */
#include "queues/EventCoolingLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/SceneTable.h"
#include "base/TimeText.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Control.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CoolingManager.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/world/MarchHelper.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "queues/MemberHelp.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/people/HeroCard.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

using Kind = RunningTimer::Kind;

/// It hears touches before any button does, and leaves them to it.
constexpr int kTouchPriority = Control::kPriority - 1;
/// Behind the buttons of its rows, and in front of the city.
constexpr int kListPriority = -2;
constexpr float kSlideSeconds = 0.2f;

// Pixels on the widest screen.
constexpr float kRowHeight = 115;
constexpr float kTextX = 178;
constexpr float kRowEnd = 630;
/// Between a caption and its countdown.
constexpr float kGap = 8;
/// It is as high as its rows, between the mission's banner and the maps' tabs.
constexpr float kWidth = 660;
constexpr float kBorder = 15;
constexpr float kCorner = 60;
// With kBelowTop this is the height that the frame must leave free; updateScrollView limits the
// list by both.
constexpr float kAboveFoot = 252;
constexpr float kBelowTop = 212;
/// Of the switch, above the lower edge.
constexpr float kSwitchHeight = 116;
/// Of the panel: beside its title.
constexpr float kClockX = 0.83f;
// Of the switch, whose left end lies outside.
constexpr float kSwitchMiddle = 0.45f;
constexpr float kHourglass = 0.72f;
/// Where its name begins: within the window.
constexpr float kNameX = 0.12f;
// Of a row.
constexpr float kTextHeight = 0.77f;
constexpr float kCountdownHeight = 0.43f;
constexpr float kTimeBarHeight = 0.17f;
constexpr float kThinBar = 0.8f;
constexpr float kButtonX = 0.85f;
constexpr float kButtonHeight = 0.37f;
constexpr float kLongCaption = 20;
/// Of the button.
constexpr float kCaptionRoom = 0.84f;
/// Of what stands beside a button.
constexpr float kTextRight = 0.71f;
/// Of what it shares with its countdown.
constexpr float kCaptionWidth = 0.52f;

/// Without a bar below them, texts stand in the middle.
float getLower(const RunningTimer& timer) {
    // A share of the row's height, taken off both lines alike: the text goes from 0.77 to 0.69 and
    // the countdown from 0.43 to 0.35, so the gap between them stays the same.
    return timer.whole > 0 ? 0 : 0.08f;
}

/// Its button asks the alliance.
bool canBeHelped(const RunningTimer& timer) {
    return timer.kind == Kind::Build && mayAskForHelp(timer.queue);
}

/// Builders are never woken for nothing.
CoolingManager::QueueClear findClear(Kind kind, int queue) {
    const bool isBuild = kind == Kind::Build;
    // Every kind but Build is looked up as a research queue, so this is only for timers that stand
    // for one of the two.
    auto clear = CoolingManager::sharedInstance()->getQueueClear(isBuild ? QueueKind::Build : QueueKind::Tech, queue);
    if (isBuild) clear.price = std::max(clear.price, 1);
    return clear;
}

/// As soon as somebody is at work. Free actions come back by themselves.
bool isNeeded() {
    const auto isWork = [](const RunningTimer& timer) { return timer.kind != Kind::FreeAction; };
    return !isLedByHand() && std::ranges::any_of(getRunningTimers(), isWork);
}

/// They fall while he looks.
int64_t addPrices(const std::vector<RunningTimer>& timers) {
    int64_t sum = 0;
    // A timer with queue 0 belongs to no queue and has no price.
    for (const RunningTimer& timer : timers)
        if (timer.queue != 0) sum += findClear(timer.kind, timer.queue).price;
    return sum;
}

}  // namespace

bool EventCoolingLayer::init() {
    if (!Layer::init()) return false;
    // One row high for now, 115 + 2 * 15 = 145 pixels; updateScrollView sets the height that the
    // rows need.
    const Size size{BMLayout::toUnits(kWidth), BMLayout::toUnits(kRowHeight + 2 * kBorder)};
    // Anchored at its middle and half its width left of the edge, the frame starts just out of
    // sight: its middle is at -330 pixels and its right edge at 0.
    m_pFrame = add(NineSlice::create("mainBg/shijiantishidi02.png", size, Insets::all(BMLayout::toUnits(kCorner))),
                   {.at = {-0.5f * size.width, BMLayout::toUnits(kAboveFoot)}, .anchor = {0.5f, 0}});
    nameThing(*m_pFrame, Thing::Bar);
    m_pSwitch = uiAddButton(m_pFrame,
                            makeButton({.normal = "SecondUIBtn/shijiantishianniun.png", .pressedOpacity = 153},
                                       {this, &EventCoolingLayer::callScrollSwitch}),
                            1, BMLayout::toUnits(kSwitchHeight) / size.height);
    m_pSwitch->setScale(0.9f);
    // Beyond the frame's right edge, the switch can still be reached while the frame itself is
    // outside the window.
    m_pSwitch->setPositionX(size.width + 0.41f * m_pSwitch->getWidth());
    m_pSwitch->add(Sprite::create("emblem/hourglass.png"),
                   {.at = m_pSwitch->at(kSwitchMiddle, 0.66f), .width = kHourglass * m_pSwitch->getWidth()});
    m_pArrow = m_pSwitch->add(Sprite::create("vista/arrow.png"), {.at = m_pSwitch->at(kSwitchMiddle, 0.28f)});
    m_pName = m_pSwitch->add(NamePlate::create(TranslateUI(Text::TimerQueues), {.size = 19}),
                             {.at = m_pSwitch->at(kNameX, 0), .anchor = {0, 0.5f}});
    m_pSwitch->setWords(m_pName);
    const Size row{size.width, BMLayout::toUnits(kRowHeight)};
    m_pList = m_pFrame->add(
        TableView::create(
            {.size = row, .cellSize = row, .fill = {this, &EventCoolingLayer::fillRow}, .priority = kListPriority}),
        {.at = {0, BMLayout::toUnits(kBorder)}});
    m_pList->setSwallowsTouches(true);
    m_pNothing = m_pFrame->add(Label::create(TranslateUI(Text::QueueFreeAgain), {.font = "Title", .size = 30}));
    m_pTitle = m_pFrame->add(NamePlate::create(TranslateUI(Text::TimerQueues), {.size = 32}));
    m_pClock = m_pFrame->add(NamePlate::create("", {.size = 20}));
    m_pClock->setVisible(isExpert());
    m_pList->setVisible(false);
    setTouchPriority(kTouchPriority);
    setTouchEnabled(true);
    observe(this, "event_refresh_event_hint", &EventCoolingLayer::updateScrollView);
    observe(this, "event_refresh_by_force", &EventCoolingLayer::updateScrollView);
    observe(this, "event_refresh_military_build_layer", &EventCoolingLayer::updateScrollView);
    observe(this, "event_refresh_heroes", &EventCoolingLayer::updateScrollView);
    // Must come before followQueues is scheduled, which compares the present with what is noted
    // here.
    updateScrollView();
    schedule({this, &EventCoolingLayer::followQueues}, {.every = 1, .delay = 0});
    return true;
}

bool EventCoolingLayer::touchBegan(const Touch& touch) {
    // The switch is left out because its button gets the same touch: the panel would close here
    // and open again there.
    const bool isOnPanel = m_pList->containsWorldPoint(touch.location) || m_pSwitch->containsWorldPoint(touch.location);
    // During a slide nothing is switched, so quick touches don't send the panel back and forth.
    if (m_bOpen && !m_pFrame->hasActions() && !isOnPanel) callScrollSwitch();
    // The touch is not claimed, so what lies beside the panel still gets it.
    return false;
}

int EventCoolingLayer::getClearCount() const {
    // The timers are those shown, but mayAskForHelp is asked anew for each. So the count can
    // change while the list stays the same, and followQueues relies on that.
    return static_cast<int>(std::count_if(m_vecTimers.begin(), m_vecTimers.end(), canBeHelped));
}

void EventCoolingLayer::setClearCooling() {
    // Queues are counted from 1, since 0 in a timer means that it has none.
    for (int queue = 1; queue <= CoolingQueues::kCount; ++queue) {
        if (CoolingManager::sharedInstance()->isBuildBusy(queue)) askForHelp(queue);
    }
}

void EventCoolingLayer::updateScrollView() {
    // The timers come first: the count and the sum below are both taken from them.
    m_vecTimers = getRunningTimers();
    m_iHelped = getClearCount();
    m_lPrices = addPrices(m_vecTimers);
    const float row = BMLayout::toUnits(kRowHeight);
    const float border = BMLayout::toUnits(2 * kBorder);
    const float room = getHeight() - BMLayout::toUnits(kAboveFoot + kBelowTop) - border;
    // Three rows take 345 pixels, and an empty list still keeps one row's height for the words in
    // its place. More rows than fit the room have to be scrolled. The room must not be less than
    // one row, or std::clamp is undefined: the layer needs at least 252 + 212 + 30 + 115 = 609
    // pixels.
    const float length = std::clamp(row * static_cast<float>(m_vecTimers.size()), row, room);
    m_pList->setContentSize({m_pFrame->getWidth(), length});
    m_pFrame->setContentSize({m_pFrame->getWidth(), length + border});
    // Title, clock and words are placed by shares of the frame, so they are set again after each
    // change of its size.
    m_pTitle->setPosition(m_pFrame->at(0.5f, 1));
    m_pClock->setPosition(m_pFrame->at(kClockX, 1));
    m_pNothing->setPosition(m_pFrame->at(0.5f, 0.5f));
    m_pNothing->setVisible(m_vecTimers.empty());
    // The number of rows must be that of m_vecTimers, as fillRow uses the index unchecked.
    m_pList->reload(static_cast<int>(m_vecTimers.size()));
}

void EventCoolingLayer::followQueues() {
    // An open panel stays even when nobody is at work; a closed one disappears together with its
    // switch.
    m_pFrame->setVisible(m_bOpen || isNeeded());
    m_pClock->setText(TranslateUI(Text::TimeBefore) + " " + getTimeFormat(getMillisServer()));
    const auto hasChanged = [](const RunningTimer& timer) {
        // Such a queue takes work again, so its row no longer tells the truth.
        return timer.queue != 0 && !isQueueFull(timer.kind, timer.queue);
    };
    // Comparing the sum keeps the prices on the buttons up to date: with 5 and 3 noted as 8, a
    // fall to 5 and 2 gives 7 and fills the rows anew.
    if (m_iHelped != getClearCount() || m_lPrices != addPrices(m_vecTimers) ||
        std::ranges::any_of(m_vecTimers, hasChanged))
        updateScrollView();
}

void EventCoolingLayer::fillRow(TableCell* row, int index) {
    const RunningTimer& timer = m_vecTimers[static_cast<size_t>(index)];
    const float left = BMLayout::toUnits(kTextX);
    row->add(Sprite::create(timer.picture), {.at = row->at(0.5f, 0.5f)});
    row->add(Label::create(
                 timer.text,
                 {.font = "Title", .size = 30, .color = kOnPanel.value, .maxWidth = BMLayout::toUnits(kRowEnd) - left}),
             {.at = {left, (kTextHeight - getLower(timer)) * row->getHeight()}, .anchor = {0, 0.5f}});
    addCountdown(row, timer);
    if (timer.whole > 0) addBar(row, timer);
    const auto addAction = [row](Text name, const MenuItem::Call& act, ButtonRank rank = ButtonRank::Act) {
        return uiAddButton(row, TranslateUI(name), kButtonX, kButtonHeight, act, ButtonSize::M, rank);
    };
    // The order of these cases matters. A build queue that the alliance can help offers that
    // first; once it can't be helped any more, the count in followQueues changes, and the row gets
    // the button for diamonds instead.
    if (canBeHelped(timer)) {
        // The calls of all these buttons copy what they need from the timer, because
        // updateScrollView replaces m_vecTimers and a reference into it would dangle.
        MenuItem* ask = addAction(Text::AskForHelp, {this, [queue = timer.queue] { askForHelp(queue); }});
        // In one line, nearly from end to end.
        auto* caption = ask->child<Label>(kCaptionTag);
        caption->setMaxWidth(kCaptionRoom * ask->getWidth());
        caption->setFontSize(kLongCaption);
    } else if (timer.kind == Kind::Troop) {
        addAction(Text::View, {this, [this, troop = timer.troop] { callGotoTroop(troop); }});
    } else if (timer.visit) {
        // The panel gets out of the way before the visit begins.
        addAction(Text::View, {this, [this, visit = timer.visit] {
                                   callScrollSwitch();
                                   visit();
                               }});
    } else if (timer.kind != Kind::FreeAction) {
        MenuItem* rest = addAction(
            Text::FullRest, {this, [this, kind = timer.kind, queue = timer.queue] { callClearCooling(kind, queue); }},
            ButtonRank::Main);
        // Only for show: callClearCooling looks the price up again when the button is tapped,
        // since it may have fallen by then.
        const int64_t price = findClear(timer.kind, timer.queue).price;
        setPricedCaption(rest, TranslateUI(Text::FullRest), RsType::Diamond, price, getMyRole()->getMoney() >= price);
    }
}

void EventCoolingLayer::addCountdown(TableCell* row, const RunningTimer& timer) {
    const float height = (kCountdownHeight - getLower(timer)) * row->getHeight();
    const bool isRed = timer.kind == Kind::Troop || timer.queue != 0;
    const bool hasButton = timer.kind != Kind::FreeAction;
    // Beside a button the line ends at 0.71 of the row, about 469 of 660 pixels; a free action has
    // no button and may use the row up to 630.
    const float right = hasButton ? kTextRight * row->getWidth() : BMLayout::toUnits(kRowEnd);
    float left = BMLayout::toUnits(kTextX);
    if (timer.caption != Text::None) {
        const Color color = timer.queue != 0 ? kOnPanel.bad : kOnPanel.caption;
        const Label* caption =
            row->add(Label::create(TranslateUI(timer.caption),
                                   {.size = 21, .color = color, .maxWidth = kCaptionWidth * (right - left)}),
                     {.at = {left, height}, .anchor = {0, 0.5f}});
        // The countdown begins where the caption really ends, and its greatest width is reckoned
        // from there. As the caption takes 0.52 of the line at most, nearly half is left for the
        // time.
        left = caption->getBoundingBox().right() + BMLayout::toUnits(kGap);
    }
    auto* countdown = row->add(
        ReverseTimeLayer::createUntil(
            timer.end,
            {.font = "Title", .size = 29, .color = isRed ? kOnPanel.bad : kOnPanel.value, .maxWidth = right - left}),
        {.at = {left, height}, .anchor = {0, 0.5f}});
    countdown->setCallBack({this, &EventCoolingLayer::updateScrollView});
}

void EventCoolingLayer::addBar(TableCell* row, const RunningTimer& timer) {
    // The bar begins below the text and ends where the button's part of the row starts, about 291
    // pixels for a row of 660.
    const float left = BMLayout::toUnits(kTextX);
    row->add(GroovedBar::create({.groove = "vista/gain.png", .bar = "vista/gain_has.png"},
                                kTextRight * row->getWidth() - left, kThinBar),
             {.at = {left, kTimeBarHeight * row->getHeight()}, .anchor = {0, 0.5f}})
        ->fillUntil(timer.end, timer.whole);
}

void EventCoolingLayer::callScrollSwitch() {
    // Changed first, as the arrow, the name, the target and what lies below all go by the new
    // state.
    m_bOpen = !m_bOpen;
    // Its arrow tells which way the list goes.
    m_pArrow->setRotation(m_bOpen ? 180.0f : 0.0f);
    m_pName->setVisible(!m_bOpen);
    // For the frame's middle: 330 pixels bring its left edge to the window's edge, and -330 hide
    // it entirely.
    const float x = (m_bOpen ? 0.5f : -0.5f) * m_pFrame->getWidth();
    // Ends a slide that is still under way, along with its closing call. It also drops a troop
    // that callGotoTroop was about to show.
    m_pFrame->stopAllActions();
    // The list is visible while it slides, both in and out; the call at the end of the slide hides
    // it if the panel is closed by then.
    m_pList->setVisible(true);
    // Nobody taps what lies below it.
    for (Node* below : {getParent()->getChildByTag(iTAG_EVENT_HINTS), findOnStage(Thing::MapOrders)}) {
        // Either of the two may be absent at the moment.
        if (below != nullptr) below->setVisible(!m_bOpen);
    }
    m_pFrame->run(sequence(moveTo(kSlideSeconds, {x, m_pFrame->getPosition().y}),
                           call({this, [this] { m_pList->setVisible(m_bOpen); }})));
}

void EventCoolingLayer::callGotoTroop(const Ref<Troop>& troop) {
    // Has to come before the delay is started below, because it stops all actions of the frame and
    // would take the delay with them.
    callScrollSwitch();
    // The troop is held by the call itself, as the row that was tapped may be gone when the delay
    // ends.
    const auto show = [troop] {
        // Looked up again, since the march may have ended during the slide.
        if (MarchHelper::getMarchingByTroopId(troop->getId()) != nullptr) showTroop(troop);
    };
    // The map shows it in the room that is free, which is more without the list.
    m_pFrame->run(sequence(delay(kSlideSeconds), call({this, show})));
}

void EventCoolingLayer::callClearCooling(Kind kind, int queue) {
    // The offer and the request that follows it use this one result, so the price doesn't change
    // between them.
    const CoolingManager::QueueClear clear = findClear(kind, queue);
    offerDiamonds(
        {.price = clear.price, .after = TranslateUI(Text::ToFinishNow), .reason = TranslateUI(Text::RestedWorkAtOnce)},
        {this, [this, clear] { reqClearCoolQueue(clear); }});
}

void EventCoolingLayer::reqClearCoolQueue(const CoolingManager::QueueClear& clear) {
    // callScrollSwitch turns the state round, so without this test a panel that was closed
    // meanwhile would slide in again.
    if (m_bOpen) callScrollSwitch();
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Somebody may have woken up while the player thought about the price.
    if (clear.kind == QueueKind::Build ? cooling.buildQueueIsFree() : cooling.techQueneIsFree())
        return showToast(TranslateUI(Text::QueueFreeAgain));
    cooling.clearQueue(clear, {this, &EventCoolingLayer::respClearCoolQueue});
}

void EventCoolingLayer::respClearCoolQueue(int status) {
    // The rows are not touched here; the notices and followQueues bring them up to date.
    status == iSUCCESS ? showToast(TranslateUI(Text::QueueFreeAgain)) : alertRespInfo(status);
}

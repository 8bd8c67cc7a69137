#include "guide/NoviceMissionMainLayer.h"

#include <algorithm>
#include <utility>

#include "base/BMLog.h"
#include "base/SceneTable.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Mirror.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"
#include "guide/GuidePointer.h"
#include "guide/GuideVeil.h"
#include "guide/NoviceMissionDialogLayer.h"
#include "guide/TomorrowLayer.h"
#include "guide/Unasked.h"
#include "guide/VarnsLetter.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/BuildingSites.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Roots.h"
#include "uikit/WindowArea.h"
#include "uikit/moments/Riders.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/RookieGuide.h"
#include "uikit/widgets/TalkText.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

constexpr float kLookSeconds = 0.1f;

bool isPageOpen() {
    return findWayOut() != nullptr;
}

/// She doesn't ask for what stands there, or what he did before.
bool isDoneAlready(int mission) {
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission);
    const bool asksForBuilding = row != nullptr && row->getType() == static_cast<int>(MissionJudge::State) &&
                                 row->getFinishType() == static_cast<int>(StateCondition::Buildings);
    return Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished &&
           (asksForBuilding || MissionManager::sharedInstance()->wasDoneBefore());
}

/// A button, or a place on a map.
bool isControl(const Node* tapped) {
    return dynamic_cast<const MenuItem*>(tapped) != nullptr || dynamic_cast<const TouchSprite*>(tapped) != nullptr;
}

/// He is only told the way when he asks for it.
bool isGrown() {
    return getMyRole()->getLevel() > kLastPointedLevel;
}

/// The mission's own, wherever he points: it leads to where it is done. A grown lord just takes his reward there.
bool asksForWay(const Node* tapped) {
    if (isGrown() && Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished) return false;
    constexpr Thing kAsking[] = {Thing::Banner, Thing::BannerOnPage, Thing::MissionLink};
    return tapped != nullptr && std::ranges::any_of(kAsking, [=](Thing thing) { return tapped == findThing(thing); });
}

}  // namespace

bool NoviceMissionMainLayer::init() {
    if (!Layer::init()) return false;
    // It points at places in the window.
    setMirrored(*this, false);
    m_pVeil = add(GuideVeil::create());
    m_pDialog = add(NoviceMissionDialogLayer::create(), {.z = 1});
    m_pPointer = add(GuidePointer::create(), {.z = 2});
    setTouchPriority(iTOUCH_GUIDE);
    setSwallowsTouches(true);
    setTouchEnabled(true);
    listenToNews();
    schedule({this, &NoviceMissionMainLayer::look}, {.every = kLookSeconds});
    schedule({this, "clock", [this](float seconds) {
                  m_dNow += seconds;
                  follow();
              }});
    return true;
}

void NoviceMissionMainLayer::listenToNews() {
    observe(this, "event_open_novice_mission", [this] {
        const int id = Mission::getMissionPrimary()->getId();
        const Text answer = isDoneAlready(id) ? Text::None : getExplanation(id);
        openMission(!isVarnsLetterKept(id) && showVarnsLetter(id, answer));
    });
    // All mails that are being stored come first.
    observe(this, "event_refresh_icon_count", [this] {
        scheduleOnce({this, "mail", [](float) { showVarnsMail(); }}, 0);
    });
    observe(this, "event_click_event", &NoviceMissionMainLayer::look);
    observe(this, "event_local_mission_is_finish", &NoviceMissionMainLayer::look);
    observe(this, "event_del_click_event_listenter", &NoviceMissionMainLayer::rest);
    observe(this, "event_add_click_event_listenter", &NoviceMissionMainLayer::goOn);
    observe(this, "event_refresh_building_level", [this] { m_oWay.forgetRefusals(); });
}

void NoviceMissionMainLayer::onEnter() {
    Layer::onEnter();
    showVarnsThreat();
    showVarnsMail();
    if (Mission::getMissionPrimary()->getStatus() != MissionStatus::Finished) openMission(false);
}

void NoviceMissionMainLayer::openMission(bool isTold) {
    const int id = Mission::getMissionPrimary()->getId();
    const Text text = getExplanation(id);
    // His reward and her words reach him in his city, or on his land.
    const GuidedMission* guided = findGuidedMission(id);
    if (isRunning() && isPageOpen() && guided != nullptr && !guided->isUsual) uncoverRoot();
    if (isDoneAlready(id)) {
        m_bShowsFirst = false;
        if (m_oTalk.getWords() != Text::None) endExplanation();
        return;
    }
    // What she hasn't said of the last one is over.
    if (m_oTalk.isWaiting()) m_oTalk.prepare(Text::None);
    if (isTold) MissionWay::setTold();
    const bool isLed = isTold || isLedAtOnce(id);
    if ((text == Text::None && !isLed) || id <= sm_iNoviceGuideMissionID) return;
    sm_iNoviceGuideMissionID = id;
    const bool isThere = id == kWinFirstBattle && getTagOfRootLayer() == iTAG_LAYER_OUTER_CITY;
    m_bShowsFirst = isLed && !isThere;
    if (isLed) return;
    LOG_DEBUG("The mission %d begins", id);
    show({});
    hush();
    m_oTalk.prepare(text);
    look();
}

void NoviceMissionMainLayer::explain() {
    m_oTalk.begin();
    m_pDialog->setString(TranslateUI(m_oTalk.getWords()), true);
}

void NoviceMissionMainLayer::hush() {
    if (!m_oTalk.isTelling()) return;
    m_oTalk.breakOff();
    m_pDialog->setVisible(false);
}

void NoviceMissionMainLayer::endExplanation() {
    m_oTalk.end();
    m_oLull.interrupt();
    m_pDialog->setVisible(false);
}

void NoviceMissionMainLayer::leadOn() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const GuidedMission* guided = findGuidedMission(mission->getId());
    if (guided == nullptr || guided->isStrict || mission->getStatus() == MissionStatus::Finished) return;
    if (mission->getId() == kHireRiders) welcomeRiders(this, Text::RidersJoin);
    MissionWay::setFollowed(true);
}

void NoviceMissionMainLayer::rest() {
    m_bRests = true;
    setVisible(false);
}

void NoviceMissionMainLayer::goOn() {
    m_bRests = false;
    setVisible(true);
    if (m_oTalk.isTelling()) explain();
}

void NoviceMissionMainLayer::look() {
    if (m_bRests || !isRunning()) return;
    claimSeenReward();
    m_oLull.look();
    // A new school opens by itself.
    if (Lull::isFightAtHand() || isPageOpen()) hush();
    const bool isToldAll = m_oLull.isToldAll();
    if (isToldAll && m_oLull.isStill()) useLull();
    GuideSight next = m_oWay.findNext();
    if (next.thing != Thing::None && isGrown() && !MissionWay::isFollowed()) next = {};
    if (isToldAll) m_oTalk.followHim(next, m_oPatience.getIdleSeconds());
    if (isToldAll && mayExplain()) explain();
    show(Lull::isWatching() ? GuideSight{} : next);
}

void NoviceMissionMainLayer::useLull() {
    // His allies come when he has greeted them.
    if (awaitsAllies()) {
        m_bHasHelp = true;
        welcomeRiders(this, Text::AlliesRideIn, true);
    }
    if (std::exchange(m_bShowsFirst, false)) leadOn();
}

void NoviceMissionMainLayer::show(const GuideSight& sight) {
    // Whatever else there is to tell comes first.
    const bool isBusy = isExplainedFirst() || awaitsAllies() || m_oLull.isInterrupted();
    m_eThing = sight.thing;
    m_bIsStrict = sight.isStrict;
    m_bSpeaks = sight.isSpeech && !isBusy;
    if (!(m_pShown == sight.node)) {
        m_pShown = sight.node;
        m_oPatience.noteNew();
        if (sight.node != nullptr) m_pVeil->light(*sight.node);
    }
    if (isBusy) m_oPatience.noteWaiting();
    m_pVeil->setVisible(sight.isStrict && !isBusy && !m_oPatience.isOnOwnWay() && !isThingThere(Thing::CloseHelp));
    const bool isSilent = isBusy || sight.isPressedForHim() || MissionWay::isHeard(sight.line);
    // What the adviser explains has to be read.
    if (!m_oTalk.isTelling()) m_pDialog->advise(isSilent ? Text::None : sight.line, sight.reason, m_bSpeaks);
    follow();
    // His hand keeps off her words.
    const GuideSight shown = isBusy ? GuideSight{} : sight;
    m_pPointer->show(shown, m_oPatience.getHelp(shown, m_oTalk.isCalling()));
    // No page opens below them.
    if (!m_oTalk.isTelling() && !m_oPatience.isAnswering(shown.node) && pressForHim(shown)) look();
}

void NoviceMissionMainLayer::follow() {
    if (m_pShown != nullptr) m_pVeil->follow(*m_pShown.get());
    // Camps lie all over the land: there she leaves that free, and else the buttons at the foot.
    m_pDialog->findPlace(m_eThing, findShownAreas(), isAdvising() && m_eThing == Thing::Banner);
}

bool NoviceMissionMainLayer::mayExplain() const {
    // What he reads on a page is his, and what waits to be built comes first.
    return m_oTalk.isWaiting() && !isPageOpen() && getNextSite() == nullptr;
}

bool NoviceMissionMainLayer::isExplainedFirst() const {
    // Whoever has opened a page before she could tell him is helped there.
    return (m_bShowsFirst && !isPageOpen()) || mayExplain();
}

bool NoviceMissionMainLayer::awaitsAllies() const {
    // Most have chosen their name before.
    return !m_bHasHelp && (isMissionOpen(kChooseName) || isMissionOpen(kDrawFirstPrize)) && !isPageOpen();
}

bool NoviceMissionMainLayer::isAdvising() const {
    const bool isWayOut = m_eThing == Thing::Banner || m_eThing == Thing::Robbers;
    return isWayOut && m_pDialog->getAdvice() != Text::None && !m_oTalk.isTelling() && !m_bIsStrict && !isPageOpen();
}

std::vector<Rect> NoviceMissionMainLayer::findShownAreas() const {
    std::vector<Rect> shown = m_pPointer->getOfferedAreas();
    if (m_pShown != nullptr && !isExplainedFirst()) shown.push_back(getPointedArea(*m_pShown.get()));
    if (const Node* writing = findOnStage(Thing::Writing)) shown.push_back(getPointedArea(*writing));
    for (const Node* button : findMainButtons()) shown.push_back(getAreaInWindow(*button));
    return shown;
}

bool NoviceMissionMainLayer::touchBegan(const Touch& touch) {
    if (m_bRests) return false;
    m_oPatience.noteTouch();
    m_oWay.noteTouch();
    // What he points at may just have gone.
    look();
    if (isAdvising()) MissionWay::setHeard(m_pDialog->getAdvice());
    // What she says beside the mission's banner is what it leads to.
    const bool isOnSpeech = m_pDialog->covers(touch.location);
    const bool isOnAdvice = isOnSpeech && !m_oTalk.isTelling() && m_eThing == Thing::Banner && m_pShown != nullptr;
    if (isShown(touch.location) || isOnAdvice) return pressShown(touch.location);
    // Whatever he presses does what it always does, but nobody presses what lies behind her words.
    const Node* tapped = findTapped(touch.location);
    const bool isAnswered = !isOnSpeech && isControl(tapped);
    if (m_bSpeaks && !isAnswered) return true;
    if (std::exchange(m_bSpeaks, false)) MissionWay::goOn();
    if (!m_oTalk.isTelling() && (isOnSpeech || (m_bIsStrict && !isAnswered))) remind();
    if (isOnSpeech) return true;
    if (isAnswered) m_oPatience.noteOwnWay();
    letGo(tapped, touch.location);
    return m_oTalk.isTelling() && !isAnswered;
}

void NoviceMissionMainLayer::letGo(const Node* tapped, Point place) {
    // Whoever goes his own way is left alone, but for what he was offered.
    m_oTalk.stopCalling();
    const bool isOnWay = asksForWay(tapped);
    if (isOnWay) {
        m_oWay.notePress(Thing::Banner);
        m_bShowsFirst = false;
    }
    MissionWay::setFollowed(isOnWay || m_pPointer->offers(place));
    if (!m_oTalk.isTelling() || !isControl(tapped)) return;
    endExplanation();
    if (!isOnWay) MissionWay::setStrayed(true);
}

bool NoviceMissionMainLayer::isShown(Point place) const {
    const Node* shown = m_pShown.get();
    return shown != nullptr &&
           (getTapArea(*shown).contains(place) || (m_pVeil->isLit(*shown, place) && isTapped(*shown, place)));
}

bool NoviceMissionMainLayer::pressShown(Point place) {
    m_bShowsFirst = false;
    m_oTalk.stopCalling();
    m_oWay.notePress(m_eThing);
    MissionWay::setFollowed(true);
    m_oPatience.notePress(m_pShown.get(), m_eThing);
    // Whoever does what she explains has understood.
    if (m_oTalk.isTelling()) endExplanation();
    // The round button at its end would push it away.
    auto* banner = m_eThing == Thing::Banner ? dynamic_cast<MenuItem*>(m_pShown.get()) : nullptr;
    if (banner == nullptr || findTapped(place) == banner) return false;
    banner->activate();
    return true;
}

void NoviceMissionMainLayer::remind() {
    m_pPointer->hop();
    m_pDialog->nod();
}

void NoviceMissionMainLayer::touchEnded(const Touch& /*touch*/) {
    if (m_oTalk.isTelling()) {
        TalkText* text = m_pDialog->getTalkText();
        if (text != nullptr && !text->getIsTalkFinish()) return text->goNextPage();
        endExplanation();
        return leadOn();
    }
    if (std::exchange(m_bSpeaks, false)) MissionWay::goOn();
    look();
}

#include "guide/NoviceMissionMainLayer.h"

#include <algorithm>
#include <limits>
#include <set>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "base/SceneTable.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"
#include "engine/touch/TouchDispatcher.h"
#include "guide/GuideVeil.h"
#include "guide/NoviceMissionDialogLayer.h"
#include "guide/TomorrowLayer.h"
#include "guide/VarnsLetter.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/results/BattleNews.h"
#include "session/results/NextFight.h"
#include "uikit/BMLayout.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Roots.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/Riders.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/RookieGuide.h"
#include "uikit/widgets/TalkText.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

constexpr float kLookSeconds = 0.1f;
/// As long the hand keeps away from what was pressed: the answer may change what it does.
constexpr float kAnswerSeconds = 1;
/// Whoever has tapped nothing for so long waits for what comes.
constexpr float kStillSeconds = 0.8f;
/// Until the player has seen what he has pressed, or what was pressed for him.
constexpr float kEffectSeconds = 3;
/// Until the mission's banner has come to an open page: then nobody has to leave it.
constexpr float kArrivalSeconds = 0.25f;
/// Until those who march off in a window have gone: it closes by itself.
constexpr float kLeavingSeconds = 2.5f;
/// Whoever does nothing for so long has forgotten how it goes.
constexpr float kHesitationSeconds = 5;
/// Whoever knows what is shown on a map, and has turned away from it, has something else to do.
constexpr float kOwnWaySeconds = 20;
/// Whoever has come back and does nothing for so long wonders what comes next.
constexpr float kBackSeconds = 2;
/// Whoever goes on sooner hasn't read her words: he hears them once more, but not before she was silent for a while.
constexpr float kReadSeconds = 1.5f;
constexpr float kSilentSeconds = 8;
/// She begins nothing when a fight is so near, and breaks off just before it.
constexpr float kAwaitedSeconds = 20;
constexpr float kHushSeconds = 2;
/// A reward that waits on a page is no riddle.
constexpr float kRewardSeconds = 8;

// Of the window.

constexpr float kAboveBanner = 0.27f;
/// On the map of the world, which has no banner.
constexpr float kAboveBars = 0.168f;
constexpr float kAbovePagesFoot = 0.21f;
constexpr float kBelowPortrait = 0.79f;
/// The strip on top of a page whose cards have to be read as a whole.
constexpr float kAboveCards = 0.752f;
constexpr float kCardsStrip = 0.163f;

/// In pixels: below the cards of those who sit in the tavern.
constexpr float kTavernFoot = 190;
/// Until the banner has come back to an open page.
constexpr float kBannerSeconds = 0.6f;

/// What the player has pressed under the hand.
std::set<Thing>& getLearnt() {
    static std::set<Thing>& learnt = ofSession<std::set<Thing>>();
    return learnt;
}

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

/// How long a fight of the player's takes to begin, in seconds. Without any, very long.
float getSecondsToFight() {
    constexpr int64_t kDecides = 10'000;
    const Marching* next = findNextFight(kDecides);
    return next != nullptr ? static_cast<float>(next->getMillisEnd() - getMillisServer()) / 1000
                           : std::numeric_limits<float>::max();
}

/// A place on a map of which a good part lies beyond the window.
bool isCutOff(const Node& place) {
    constexpr float kLeastSeen = 0.8f;
    if (dynamic_cast<const BuildSprite*>(&place) == nullptr) return false;
    const Rect area = getPointedArea(place);
    const Rect seen = area.intersection({0, 0, stage().size().width, stage().size().height});
    return seen.width * seen.height < kLeastSeen * area.width * area.height;
}

/// Until the answer is there, nothing hears a tap.
bool isAsking() {
    const Scene* scene = stage().getScene();
    return scene != nullptr && scene->getChildByTag(iTAG_WAIT_LAYER) != nullptr;
}

}  // namespace

bool NoviceMissionMainLayer::init() {
    if (!Layer::init()) return false;
    // It points at places in the window.
    setMirrored(*this, false);
    m_pVeil = add(GuideVeil::create());
    m_pPointer = add(RookieGuide::create(), {.z = 2});
    m_pDialog = add(NoviceMissionDialogLayer::create(), {.z = 1});
    setTouchPriority(iTOUCH_GUIDE);
    setSwallowsTouches(true);
    setTouchEnabled(true);
    observe(this, "event_open_novice_mission", [this] {
        const int id = Mission::getMissionPrimary()->getId();
        openMission(showVarnsLetter(id, isDoneAlready(id) ? Text::None : getExplanation(id)));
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
    schedule({this, &NoviceMissionMainLayer::look}, {.every = kLookSeconds});
    schedule({this, &NoviceMissionMainLayer::follow});
    return true;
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
        if (m_eExplanation != Text::None) endExplanation();
        return;
    }
    // What she hasn't said of the last one is over.
    if (!m_bExplains) m_eExplanation = Text::None;
    if (isTold) MissionWay::setTold();
    const bool isLed = isTold || isLedAtOnce(id);
    if ((text == Text::None && !isLed) || id <= sm_iNoviceGuideMissionID) return;
    sm_iNoviceGuideMissionID = id;
    const bool isThere = id == kWinFirstBattle && getTagOfRootLayer() == iTAG_LAYER_OUTER_CITY;
    m_bShowsFirst = isLed && !isThere;
    if (isLed) return;
    LOG_DEBUG("The mission %d begins", id);
    show({});
    m_eExplanation = text;
    m_bExplains = false;
    look();
}

void NoviceMissionMainLayer::explain() {
    m_bExplains = true;
    m_fExplains = 0;
    m_pDialog->setString(TranslateUI(m_eExplanation), true);
}

void NoviceMissionMainLayer::recall(const GuideSight& sight) {
    const bool isElsewhere = isPageOpen() || findThing(Thing::Missions) != nullptr;
    if (isElsewhere) m_fBack = 0;
    if (isElsewhere && !MissionWay::isFollowed()) MissionWay::setStrayed(true);
    const Ref<Mission> mission = Mission::getMissionPrimary();
    if (isElsewhere || !MissionWay::hasStrayed() || m_eExplanation != Text::None ||
        std::min(m_fIdle, m_fBack) < kBackSeconds || sight.node == nullptr ||
        mission->getStatus() == MissionStatus::Finished)
        return;
    m_bCalls = true;
    if (m_fSilent < kSilentSeconds) return;
    MissionWay::setStrayed(false);
    const int id = mission->getId();
    if (sight.line == Text::None && !MissionWay::isTold() && !isLedAtOnce(id)) m_eExplanation = getExplanation(id);
    if (m_eExplanation != Text::None) explain();
}

void NoviceMissionMainLayer::leadOn() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const GuidedMission* guided = findGuidedMission(mission->getId());
    if (guided == nullptr || guided->isStrict || mission->getStatus() == MissionStatus::Finished) return;
    if (mission->getId() == kHireRiders) welcomeRiders(this, Text::RidersJoin);
    MissionWay::setFollowed(true);
}

void NoviceMissionMainLayer::takeUnasked() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const int id = mission->getId();
    const bool comesAlong = id == kHireRiders || id == MissionManager::sharedInstance()->getSeenReward();
    if (!comesAlong || mission->getStatus() != MissionStatus::Finished || isMomentShown()) return;
    // Whether a part of it may be lost is his to decide.
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(id);
    const bool hasRoom = row != nullptr && !checkStorageOverbrim(RsType::Grain, row->getGrain()) &&
                         !checkStorageOverbrim(RsType::Iron, row->getIron());
    auto* banner = hasRoom && !MissionWay::isPressed(Thing::Banner) ? findThing(Thing::Banner) : nullptr;
    if (banner == nullptr) return;
    MissionWay::setPressed(Thing::Banner);
    dynamic_cast<MenuItem&>(*banner).activate();
}

bool NoviceMissionMainLayer::isPressedFor(const GuideSight& sight) {
    return sight.isClear && isPageOpen() && MissionWay::isFollowed() && !MissionWay::isPressed(sight.thing);
}

void NoviceMissionMainLayer::pressFor(const GuideSight& sight) {
    // Where a way leads through several pages, he only sees where it begins and where it ends.
    if (m_pShown == nullptr || m_pPressed == m_pShown.get() || !isPressedFor(sight)) return;
    MissionWay::setPressed(sight.thing);
    auto* button = dynamic_cast<MenuItem*>(m_pShown.get());
    if (button == nullptr) return;
    button->activate();
    look();
}

void NoviceMissionMainLayer::endExplanation() {
    if (m_bExplains && m_fExplains > kReadSeconds) MissionWay::setTold();
    m_eExplanation = Text::None;
    m_bExplains = false;
    m_fQuiet = 0;
    m_fSilent = 0;
    m_pDialog->setVisible(false);
}

void NoviceMissionMainLayer::hush() {
    m_bExplains = false;
    m_pDialog->setVisible(false);
}

void NoviceMissionMainLayer::rest() {
    m_bRests = true;
    setVisible(false);
}

void NoviceMissionMainLayer::goOn() {
    m_bRests = false;
    setVisible(true);
    if (m_bExplains) explain();
}

void NoviceMissionMainLayer::look() {
    if (m_bRests || !isRunning()) return;
    takeUnasked();
    if (isMomentShown() || isAnnounced() || isInFlight()) m_fQuiet = 0;
    // What he has just gained comes first.
    const float fight = getSecondsToFight();
    // Whoever waits for a fight that he has chosen isn't told of others.
    if (m_bExplains && fight < kHushSeconds) hush();
    const bool isOnHisWay = isThingThere(Thing::SettingOut) || fight < kAwaitedSeconds;
    const bool isWatching = isThingThere(Thing::Replay) || areRidersAtGate() || (isOnHisWay && !isPageOpen());
    // Nothing begins just when he taps something else.
    const bool isStill = touches().getRest() > kStillSeconds && !isPageOpen();
    const bool isToldAll =
        m_fQuiet > 0 && Toast::getShown().empty() && !isWatching && !isAsking() && fight > kAwaitedSeconds;
    // His allies come when he has greeted them.
    if (awaitsHelp() && isToldAll && isStill && m_fQuiet > kLookSeconds) {
        m_bHasHelp = true;
        welcomeRiders(this, Text::AlliesRideIn, true);
    }
    // What he reads on a page is his.
    if (m_eExplanation != Text::None && !m_bExplains && isToldAll && !isPageOpen()) explain();
    if (m_bShowsFirst && isToldAll && isStill) {
        m_bShowsFirst = false;
        leadOn();
    }
    GuideSight next = m_oWay.findNext();
    if (next.thing != Thing::None && isGrown() && !MissionWay::isFollowed()) next = {};
    if (isToldAll) recall(next);
    // Nobody disturbs a battle, nor whoever watches his men on their way to one.
    show(isWatching ? GuideSight{} : next);
}

void NoviceMissionMainLayer::show(const GuideSight& sight) {
    m_bIsStrict = sight.isStrict;
    // Whatever else there is to tell comes first, and on a page the banner takes her place when she has spoken.
    const bool isBusy =
        isExplainedFirst() || awaitsHelp() || isAsking() || m_fQuiet < (isPageOpen() ? kBannerSeconds : kLookSeconds);
    m_bSpeaks = sight.isSpeech && !isBusy;
    m_pVeil->setVisible(sight.isStrict && !isBusy && m_fOwnWay <= 0 && !isThingThere(Thing::CloseHelp));
    const bool isNew = !(m_pShown == sight.node);
    m_pShown = sight.node;
    m_eThing = sight.thing;
    if (isNew) m_fHesitates = 0;
    if (isNew || isBusy) m_fIdle = 0;
    if (isNew && sight.node != nullptr) m_pVeil->light(*sight.node);
    // What the adviser explains has to be read.
    const bool isSilent = isBusy || isPressedFor(sight) || MissionWay::isHeard(sight.line);
    if (!m_bExplains) say(isSilent ? Text::None : sight.line, sight.reason);
    follow(0);
    // His hand keeps off her words.
    Help help = isBusy || m_pPressed == sight.node ? Help::None : getHelp(sight);
    if (help == Help::Hand && isCutOff(*sight.node)) {
        // It comes into view first. The player may look elsewhere then.
        if (std::exchange(m_eBrought, sight.thing) != sight.thing) showThing(sight.thing);
        help = Help::Glow;
    }
    m_pPointer->setGlow(help == Help::Glow);
    m_pPointer->pointAt(help != Help::None ? sight.node : nullptr);
    std::vector<Node*> offers;
    if (sight.isChoice && !isBusy) {
        offers = findThings(sight.thing);
        const std::vector<Node*> others = findThings(sight.orElse);
        offers.insert(offers.end(), others.begin(), others.end());
    }
    offer(offers);
    // No page opens below her words.
    if (!isBusy && !m_bExplains) pressFor(sight);
}

void NoviceMissionMainLayer::offer(const std::vector<Node*>& things) {
    while (m_vecOffers.size() < things.size()) {
        m_vecOffers.push_back(add(RookieGuide::create(), {.z = 2}));
        m_vecOffers.back()->hideHand();
    }
    for (size_t i = 0; i < m_vecOffers.size(); ++i) m_vecOffers[i]->pointAt(i < things.size() ? things[i] : nullptr);
}

bool NoviceMissionMainLayer::awaitsHelp() const {
    // Most have chosen their name before.
    return !m_bHasHelp && (isMissionOpen(kChooseName) || isMissionOpen(kDrawFirstPrize)) && !isPageOpen();
}

bool NoviceMissionMainLayer::isExplainedFirst() const {
    // Whoever has opened a page before she could tell him is helped there.
    return !isPageOpen() && (m_bShowsFirst || (m_eExplanation != Text::None && !m_bExplains));
}

NoviceMissionMainLayer::Help NoviceMissionMainLayer::getHelp(const GuideSight& sight) const {
    if (sight.isChoice || isPressedFor(sight)) return Help::None;
    if (sight.thing == Thing::SoughtPlot) return Help::Hand;
    // He looks where the arrow stands that he has asked for.
    if (!sight.isStrict && isThingThere(Thing::SoughtPlace)) return Help::None;
    // What has been pressed for him may still show its effect.
    if (MissionWay::isPressed(sight.thing) && m_fHesitates < kEffectSeconds) return Help::None;
    if (sight.thing == Thing::Back && m_fHesitates < kArrivalSeconds) return Help::None;
    // Nobody is sent away from free prizes.
    if (sight.thing == Thing::Back && isThingThere(Thing::FreeDraw)) return Help::None;
    if (sight.thing == Thing::Close && m_fHesitates < kLeavingSeconds) return Help::None;
    // A page gives way to her words first.
    if (sight.line != Text::None && isPageOpen() && m_fHesitates < kBannerSeconds) return Help::None;
    const bool isKnown = sight.thing != Thing::None && getLearnt().contains(sight.thing);
    const bool isReward = sight.thing == Thing::Banner && isPageOpen() &&
                          Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished;
    const bool isSought = !isKnown && MissionWay::isFollowed() && !isReward;
    const bool isLeft = isKnown && !isPageOpen() && !MissionWay::isFollowed();
    const float patience = isReward ? kRewardSeconds : isLeft ? kOwnWaySeconds : kHesitationSeconds;
    const bool isCalled = m_bCalls && !isLeft;
    return sight.isStrict || isSought || isCalled || m_fIdle > patience ? Help::Hand : Help::Glow;
}

bool NoviceMissionMainLayer::isAdvising() const {
    const bool isWayOut = m_eThing == Thing::Banner || m_eThing == Thing::Robbers;
    return isWayOut && m_eLine != Text::None && !m_bExplains && !m_bIsStrict && !isPageOpen();
}

void NoviceMissionMainLayer::say(Text line, const std::string& reason) {
    if (std::exchange(m_eLine, line) == line) return;
    // He hears for the first time what he is called.
    const std::string address = line == Text::GuideWelcome ? getMyRole()->getName() + "! " : "";
    const std::string words = !reason.empty() ? reason : line != Text::None ? TranslateUI(line) : "";
    m_pDialog->setString(address + words, m_bSpeaks);
    m_pDialog->setVisible(line != Text::None);
}

void NoviceMissionMainLayer::follow(float seconds) {
    m_fHesitates += seconds;
    m_fIdle += seconds;
    m_fQuiet += seconds;
    m_fSilent += seconds;
    m_fExplains += seconds;
    m_fBack += seconds;
    m_fOwnWay -= seconds;
    m_oWay.passTime(seconds);
    if (m_pShown != nullptr) m_pVeil->follow(*m_pShown.get());
    placeWords();
}

void NoviceMissionMainLayer::placeWords() {
    const float foot = BMLayout::toUnits(kTavernFoot);
    const Node* guest = m_eThing == Thing::Recruit && isPageOpen() ? findOnStage(Thing::Recruit) : nullptr;
    if (guest != nullptr && guest->toWorld({0, 0}).y >= foot) return m_pDialog->takeStrip(0, foot);
    const bool isAmongCards =
        m_eThing == Thing::Recruit || m_eThing == Thing::FirstSoldiers || m_eThing == Thing::FirstArchers;
    if (isAmongCards && isPageOpen()) return m_pDialog->takeStrip(kAboveCards * getHeight(), kCardsStrip * getHeight());
    const bool isOnWorldMap = getTagOfRootLayer() == iTAG_LAYER_WORLD_MAP;
    const float higher = isPageOpen() ? kAbovePagesFoot : isOnWorldMap ? kAboveBars : kAboveBanner;
    std::vector<float> heights{0, higher * getHeight(), kAboveBanner * getHeight(),
                               kBelowPortrait * getHeight() - m_pDialog->getHeightOfBox()};
    // Advice leaves him the buttons at the foot, if there is room elsewhere.
    if (isAdvising()) std::ranges::rotate(heights, heights.begin() + 1);
    const std::vector<Rect> shown = findShownAreas();
    for (const float y : heights) {
        if (m_pDialog->speakAt(y, shown)) break;
    }
}

std::vector<Rect> NoviceMissionMainLayer::findShownAreas() const {
    std::vector<Rect> shown;
    if (m_pShown != nullptr && !isExplainedFirst()) shown.push_back(getPointedArea(*m_pShown.get()));
    for (const RookieGuide* offer : m_vecOffers) shown.push_back(offer->getShownArea());
    if (const Node* writing = findOnStage(Thing::Writing)) shown.push_back(getPointedArea(*writing));
    for (const Node* button : findMainButtons()) shown.push_back(getAreaInWindow(*button));
    return shown;
}

bool NoviceMissionMainLayer::touchBegan(const Touch& touch) {
    if (m_bRests) return false;
    m_fIdle = 0;
    m_oWay.noteTouch();
    // What he points at may just have gone.
    look();
    if (isAdvising()) MissionWay::setHeard(m_eLine);
    if (isShown(touch.location)) return pressShown(touch.location);
    // Whatever he presses does what it always does, but nobody presses what lies behind her words.
    const bool isOnSpeech = m_pDialog->covers(touch.location);
    // What she says beside the mission's banner is what it leads to.
    if (isOnSpeech && !m_bExplains && m_eThing == Thing::Banner && m_pShown != nullptr)
        return pressShown(touch.location);
    const Node* tapped = findTapped(touch.location);
    const bool isAnswered = !isOnSpeech && isControl(tapped);
    if (m_bSpeaks && !isAnswered) return true;
    if (std::exchange(m_bSpeaks, false)) MissionWay::goOn();
    if (!m_bExplains && (isOnSpeech || (m_bIsStrict && !isAnswered))) remind();
    if (isOnSpeech) return true;
    m_bCalls = false;
    // What that brings him shall shine.
    if (isAnswered) m_fOwnWay = kEffectSeconds;
    // Whoever goes his own way is left alone, but for what he was offered.
    const auto isOffer = [&touch](const RookieGuide* offer) { return offer->shows(touch.location); };
    const bool isOnWay = asksForWay(tapped);
    if (isOnWay) {
        m_oWay.notePress(Thing::Banner);
        m_bShowsFirst = false;
    }
    MissionWay::setFollowed(isOnWay || std::ranges::any_of(m_vecOffers, isOffer));
    if (!m_bExplains) return false;
    if (!isAnswered) return true;
    endExplanation();
    if (!isOnWay) MissionWay::setStrayed(true);
    return false;
}

bool NoviceMissionMainLayer::isShown(Point place) const {
    const Node* shown = m_pShown.get();
    return shown != nullptr &&
           (getTapArea(*shown).contains(place) || (m_pVeil->isLit(*shown, place) && isTapped(*shown, place)));
}

bool NoviceMissionMainLayer::pressShown(Point place) {
    m_bCalls = false;
    m_bShowsFirst = false;
    m_oWay.notePress(m_eThing);
    MissionWay::setFollowed(true);
    getLearnt().insert(m_eThing);
    m_pPressed = m_pShown.get();
    scheduleOnce({this, &NoviceMissionMainLayer::forgetPress}, kAnswerSeconds);
    // Whoever does what she explains has understood.
    if (m_bExplains) endExplanation();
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

void NoviceMissionMainLayer::forgetPress() {
    m_pPressed = nullptr;
}

void NoviceMissionMainLayer::touchEnded(const Touch& /*touch*/) {
    if (m_bExplains) {
        TalkText* text = m_pDialog->getTalkText();
        if (text != nullptr && !text->getIsTalkFinish()) return text->goNextPage();
        endExplanation();
        return leadOn();
    } else if (std::exchange(m_bSpeaks, false)) {
        MissionWay::goOn();
    }
    look();
}

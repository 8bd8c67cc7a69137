/*
 * Fills the bar's layer with panels that depend on the root layer it hangs on, and keeps the
 * mission button current. On entering, the world map gets only the mission hint; elsewhere the
 * menu and panels come first and a request for the running activities follows shortly after. The
 * answer updates the invasion and may start a repeated check, which opens the daily recharge once
 * the player is at rest in his city. RegionSwitch::sm_bIsReady is shared state: lowered on
 * entering, and raised when the request is answered or given up.
 */
#include "city/CityMenuLayer.h"

#include <algorithm>
#include <utility>

#include "base/SceneTable.h"
#include "city/FeatureMenu.h"
#include "city/GoalPlate.h"
#include "city/LordStrip.h"
#include "engine/render/Sprite.h"
#include "engine/touch/Touch.h"
#include "engine/touch/TouchDispatcher.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/activities/DailyOffer.h"
#include "model/activities/Invasion.h"
#include "model/guide/DailyMissions.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/moments/Announcement.h"
#include "uikit/panels/SlidingPanel.h"
#include "uikit/people/ItemCards.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Behind the menus, and in front of the city.
constexpr int kMenuTouchPriority = -2;
/// The lower edge of the picture lets touches through.
constexpr float kTouchedHeight = 0.8f;
// Compared with activityid() in the answer to getActivity.
constexpr int kDailyRecharge = 10;
/// The mission's banner lies close above the lower bar, and leaves the town's middle free.
constexpr float kHintX = 0.94f;
constexpr float kHintHeight = 0.2f;
/// Of its button: beside it, and above it.
constexpr float kNameEnd = 0.1f;
// In heights of the button, so the name's middle lies about a third of a button above its upper
// edge.
constexpr float kNameRise = 1.32f;

/// The guide is speaking.
bool isTutorialShowing() {
    const int mission = Mission::getMissionPrimary()->getId();
    // Ids are compared as numbers: every mission up to kRaiseHall counts as guided, and
    // kSeeFamousTown is named singly.
    return mission <= kRaiseHall || mission == kSeeFamousTown;
}

// Being in the list isn't enough here, the status must also differ from 0. An empty list gives
// false.
bool hasActivity(const getActivity& list, int id) {
    const auto isRunning = [id](const auto& one) { return one.activityid() == id && one.status() != 0; };
    return std::any_of(list.activity().begin(), list.activity().end(), isRunning);
}

}  // namespace

bool CityMenuLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_TOP_BAR);
    m_pStrip = add(LordStrip::create());
    m_pStrip->setPosition({0, getHeight() - m_pStrip->getHeight()});
    nameThing(*m_pStrip, Thing::Bar);
    takeTouches(kMenuTouchPriority);
    return true;
}

void CityMenuLayer::onEnter() {
    Layer::onEnter();
    // On the map of the whole world he still finds his way.
    if (getParent()->getTag() == iTAG_LAYER_WORLD_MAP) return addMissionHint();
    m_pMenu = add(FeatureMenu::create());
    addPanels();
    // They may have changed while he was away.
    keepLoaded(this, [] { Responser::sharedInstance()->reqGetZhuHouInfo(); });
    // Lowered before the request goes out, because respActivities reads it to learn whether its
    // answer came in time.
    RegionSwitch::sm_bIsReady = false;
    scheduleOnce({this, &CityMenuLayer::checkActivities}, 0.1f);
}

bool CityMenuLayer::touchBegan(const Touch& touch) {
    // On the world map onEnter returns before it creates the menu, so the pointer stays null
    // there.
    if (m_pMenu != nullptr && m_pMenu->covers(touch.location)) return true;
    // It makes room for whatever else the player wants.
    if (m_pMenu != nullptr) m_pMenu->fold();
    // Heights count from the bottom. With a window 960 high and a strip of 100, touches from 880
    // upwards are taken, and the strip's lowest 20 pass through.
    return touch.location.y >= getHeight() - kTouchedHeight * m_pStrip->getHeight();
}

void CityMenuLayer::addPanels() {
    const int root = getParent()->getTag();
    if (root == iTAG_LAYER_INNER_CITY) {
        if (const Ref<Layer> events = makeScreen("EventHintLayer")) add(events, {.tag = iTAG_EVENT_HINTS});
    }
    if (getMyRole()->getLevel() > kLastGuidedLevel) m_pGoal = add(GoalPlate::create());
    // They slide over the hints.
    if (const Ref<Layer> queues = makeScreen("EventCoolingLayer")) add(queues, {.tag = iTAG_QUEUES});
    // Must come after m_pGoal is set: the hint chooses the place of its name by whether there is a
    // goal.
    addMissionHint();
}

void CityMenuLayer::addMissionHint() {
    // Without a row for the current mission there is neither banner nor button, and the check
    // below is never scheduled.
    if (rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId()) == nullptr) return;
    if (const Ref<Layer> banner = makeScreen("MissionHintLayer")) {
        add(banner, {.at = {getWidth() - 0.6f * banner->getWidth(), kHintHeight * getHeight()}, .tag = iTAG_MAIN_TASK});
    }
    m_pMissionHint = uiAddButton(this,
                                 makeButton({.normal = "SecondUIBG/portrait_selected.png", .pressedOpacity = 153},
                                            {this, [] { openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS}); }}),
                                 kHintX, kHintHeight);
    // Where the banner begins when it is there: it hides no sign above. A grown lord's goal needs that place.
    const bool isBeside = m_pGoal == nullptr;
    NamePlate* name =
        m_pMissionHint->add(NamePlate::create(TranslateUI(Text::Missions), {.size = 22}), {.z = isBeside ? -1 : 1});
    const float half = name->getWidth() / 2;
    // How far a name centred on the button would stick out at the right. In a window 640 wide 38.4
    // are left beside the button's middle, so a name 100 wide moves 11.6 to the left; a short one
    // stays centred.
    const float beyondWindow = std::max(half - (1 - kHintX) * getWidth(), 0.0f);
    name->setPosition(isBeside ? m_pMissionHint->at(kNameEnd, 0.5f) - Point{half, 0}
                               : m_pMissionHint->at(0.5f, kNameRise) - Point{beyondWindow, 0});
    // Where the banner is, it leads to the mission itself.
    schedule({this, "banner", [this](float) {
                  // Looked up by its tag each time, since the banner may never have been made.
                  // Then the button counts as the only way to the missions and is shown.
                  const auto* banner = child<SlidingPanel>(iTAG_MAIN_TASK);
                  const bool isOut = banner == nullptr || !banner->isInSight();
                  if (m_pGoal != nullptr) m_pGoal->setVisible(isOut);
                  const int mission = Mission::getMissionPrimary()->getId();
                  // The row is looked up again because the mission can change while this layer
                  // stands.
                  m_pMissionHint->setVisible(isOut && rowsOf<MissionPrimaryCfg>().find(mission) != nullptr);
                  const bool isDone = Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished;
                  const int finished = DailyMissions::sharedInstance()->countFinished() + (isDone ? 1 : 0);
                  // The number is redrawn only when it changes. Two finished daily missions and a
                  // finished main one give 3; a first count of 0 equals the initial value and
                  // draws nothing.
                  if (std::exchange(m_iFinished, finished) != finished) showMessageCount(m_pMissionHint, finished);
              }});
}

void CityMenuLayer::checkActivities() {
    request(this, "getActivity", {getMyRoleId()}, &CityMenuLayer::respActivities,
            {.unanswered = [] { RegionSwitch::sm_bIsReady = true; }});
}

void CityMenuLayer::respActivities(const getActivity& list) {
    // Already true when the request was given up before this answer came. Such a late answer still
    // updates the invasion, but opens nothing.
    const bool isLate = std::exchange(RegionSwitch::sm_bIsReady, true);
    if (list.operatestatus() != iSUCCESS) return alertRespInfo(list.operatestatus());
    // He stays as long as he stands in the list.
    Invasion::get().isOn =
        std::ranges::any_of(list.activity(), [](const auto& one) { return one.activityid() == Invasion::kActivity; });
    // Cleared even if one of the conditions below then forbids the offer, so it isn't tried again
    // on the next entry. An answer with an error returns earlier and leaves it set.
    const bool isFirst = std::exchange(DailyOffer::sm_bNeedOpenMeiRiCZ, false);
    if (!isFirst || isLate || isTutorialShowing() || !hasActivity(list, kDailyRecharge)) return;
    schedule({this, &CityMenuLayer::offerRecharge}, {.every = 0.2f});
}

void CityMenuLayer::offerRecharge() {
    constexpr float kCalmSeconds = 3;
    // Any of these only postpones the offer: the schedule goes on and asks again 0.2 seconds
    // later.
    const bool isOnWay = touches().getRest() < kCalmSeconds || findWayOut() != nullptr || isMomentShown() ||
                         isAnnounced() || isInFlight();
    if (isOnWay || getTagOfRootLayer() != iTAG_LAYER_INNER_CITY) return;
    // Stopped before the screen opens, or the next tick could open it a second time.
    unschedule({this, &CityMenuLayer::offerRecharge});
    openScreen(makeScreen("ActivityMeiRiChongZhi"));
}

/*
 * Lists the running activities and opens the screen of the one that is tapped. The layout file
 * holds an entry for each activity it knows, tagged with its panel number; the first answer from
 * the server removes those that aren't running, and later answers renew only the badges, the
 * states and the order. While an activity's screen is open the list is hidden, and when that
 * closes, returned() decides whether the list closes too, merely reappears, or asks the server
 * again. Panel numbers, text ids and picture names all hang together by the same offset.
 */
#include "activities/ActivityMainUILayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/visuals/Animation.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/world/LandLords.h"
#include "model/world/LandZhuHouInfo.h"
#include "model/world/WorldBoss.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"

namespace {

/// Of an activity's panel, entry, picture and texts: so much more than the server's number.
constexpr int kFirstPanel = 100;
// The tag of the light, by which showBadge() finds and removes it again.
constexpr int kRewardBadge = 10;
// Entries that tell when it begins or ends.
constexpr int kHunt = 106;
constexpr int kContest = 108;

/// Those that go on as long as they stand in the list.
constexpr int kLasting[] = {101, 107, 112};

/// Which screen shows an activity.
struct ActivityPanel {
    int id;
    const char* screen;
};
// An entry whose number has no row here can be listed, but a tap on it opens nothing.
constexpr ActivityPanel kActivityPanels[] = {
    {101, "ActivityChouJiang"},        {102, "ActivityLiBaoDuiHuan"},     {103, "ActivityYueKaHuiKui"},
    {104, "ActivityLeiJiChongZhi"},    {105, "ActivityShouChong"},        {106, "ActivityJuRenMenMa"},
    {107, "ActivityMorvekRuQin"},      {108, "ActivityZhuHouZhengXiong"}, {109, "ActivityMeiZhouChongZhi"},
    {110, "ActivityMeiRiChongZhi"},    {111, "ActivityZhiZunHuiKui"},     {112, "ActivityMeiZhouPaiHang"},
    {113, "ActivityLeiJiXiaoFei"},     {114, "ActivityXianGouDaLi"},      {116, "ActivityShengXingHaoLi"},
    {117, "ActivityDianFengZhiCheng"}, {118, "ActivityYingXiongBiPing"},
};

// Activity 6 belongs to the entry with the tag 106. The result points into the list and is valid
// only as long as that reply lives.
const getActivity_Activity* findActivity(const getActivity& list, const Widget& entry) {
    const auto& activities = list.activity();
    const auto found = std::ranges::find_if(
        activities, [&](const auto& one) { return one.activityid() + kFirstPanel == entry.getTag(); });
    return found != activities.end() ? &*found : nullptr;
}

/// When something begins or ends, in whole days, hours or minutes.
std::string describeTime(bool hasBegun, int64_t millisLeft) {
    // Rounded down to the largest unit that fits: 90000 seconds become 86400, one day, and 5000
    // become 3600, one hour. Less than a minute, or a time already past, still reads as one
    // minute.
    const int64_t seconds = std::max<int64_t>(millisLeft / 1000, 60);
    const int64_t unit = seconds >= 86400 ? 86400 : seconds >= 3600 ? 3600 : 60;
    const std::string left = getDuration(seconds - seconds % unit);
    // The text for the end must directly follow ContestBeginsIn.
    return formatStr(TranslateUI(Text::ContestBeginsIn + (hasBegun ? 1 : 0)), left);
}

/// The beast of the evening, once it is announced.
std::string describeHunt() {
    if (!WorldBoss::isAnnounced()) return "";
    const bool isThere = WorldBoss::isThere();
    // Before the hunt the next moment is its beginning, during it its end.
    const int64_t next = WorldBoss::sm_llBossTime + (isThere ? WorldBoss::sm_llBossDuration : 0);
    return describeTime(isThere, next - getMillisServer());
}

bool isContestOn() {
    return DataModel::sharedInstance()->getZhuHouInfo()->getTimeType() == 1;
}

std::string describeContest() {
    const LandZhuHouInfo& contest = *DataModel::sharedInstance()->getZhuHouInfo();
    // Types 0 and 1 have a time to tell, and 1 means that the contest is on. For others the text
    // stays empty.
    const bool isTimed = contest.getTimeType() >= 0 && contest.getTimeType() <= 1 && contest.getEndTime() > 0;
    return isTimed ? describeTime(isContestOn(), contest.getEndTime()) : "";
}

/// A reward that waits comes first, and last what hasn't begun.
int getDelay(Widget& entry) {
    const Widget* waits = findWidget(entry, "waits");
    if (waits != nullptr && waits->isVisible()) return 0;
    const bool isLater =
        (entry.getTag() == kHunt && !WorldBoss::isThere()) || (entry.getTag() == kContest && !isContestOn());
    return isLater ? 2 : 1;
}

/// A dot while a reward waits behind the entry. The first one of them lies in the light.
void showBadge(Widget& entry, bool isShown, bool isFirst) {
    setShown(entry, "waits", isShown);
    // Removed first, because this runs again with each answer and the lights would pile up.
    entry.removeByTag(kRewardBadge);
    Sprite* light =
        isShown && isFirst
            ? entry.add(Sprite::create("cstudioui/gameAnim/gameAnim.png"),
                        {.at = entry.at(0.5f, 0.5f), .tag = kRewardBadge, .scale = stage().getContentScaleFactor()})
            : nullptr;
    if (light == nullptr) return;
    light->setDecoration(true);
    light->run(forever(sequence({fadeTo(0.8f, 90), fadeTo(0.8f, 255)})));
}

}  // namespace

bool ActivityMainUILayer::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_main.json", Text::ActivitiesTitle)) return false;
    m_pList = findWidget<ScrollWidget>(getRootLayout(), "act_list");
    if (m_pList == nullptr) return false;
    // Hidden until fillList() has taken out what isn't running, or the file's whole list would be
    // seen until the answer comes.
    m_pList->setVisible(false);
    constexpr float kSignRise = 26;
    if (Widget* more = findWidget(getRootLayout(), "downarrow"))
        more->setPositionY(m_pList->getPosition().y + kSignRise);
    m_pList->setScrolled({this, [this](ScrollWidget*) { showScrollHints(); }});
    return true;
}

std::vector<const char*> ActivityMainUILayer::listPanels() {
    std::vector<const char*> screens;
    for (const ActivityPanel& panel : kActivityPanels) screens.push_back(panel.screen);
    return screens;
}

void ActivityMainUILayer::reqGetInfo() {
    request(this, "getActivity", {getMyRoleId()}, &ActivityMainUILayer::respGetOpenIds);
}

void ActivityMainUILayer::respGetOpenIds(const getActivity& reply) {
    if (reply.operatestatus() != iSUCCESS) return alertRespInfo(reply.operatestatus());
    // The order matters: the entries are sorted out first, then refreshBadges() writes or empties
    // the state labels, and only then can the times replace them.
    if (!m_bFilled) fillList(reply);
    refreshBadges(reply);
    showTime(kHunt, describeHunt());
    if (findEntry(kContest) == nullptr) return;
    // The contest's state comes with a second answer. It can change the entry's rank as well as
    // its text, so the list is sorted once more.
    refreshLandLords({this, [this](int status) {
                          if (status != iSUCCESS) return;
                          showTime(kContest, describeContest());
                          putReadyFirst();
                      }});
}

Widget* ActivityMainUILayer::findEntry(int panel) const {
    for (int i = 0; i < m_pList->getItemCount(); ++i) {
        if (m_pList->getItem(i)->getTag() == panel) return m_pList->getItem(i);
    }
    return nullptr;
}

void ActivityMainUILayer::showTime(int panel, std::string_view text) {
    Widget* entry = findEntry(panel);
    if (entry != nullptr) setText(*entry, "state_lb", text);
}

// Runs once for a screen: entries removed here don't come back, so an activity that starts later
// appears when the list is opened anew.
void ActivityMainUILayer::fillList(const getActivity& activities) {
    m_bFilled = true;
    // Backwards, since a removal shifts the entries behind it.
    for (int i = m_pList->getItemCount() - 1; i >= 0; --i) {
        Widget* entry = m_pList->getItem(i);
        if (findActivity(activities, *entry) == nullptr) {
            entry->removeFromParent();
        } else {
            fillEntry(*entry);
        }
    }
    m_pList->arrange();
    m_pList->showPercent(0);
    m_pList->setVisible(true);
    showScrollHints();
}

void ActivityMainUILayer::fillEntry(Widget& entry) {
    const int panel = entry.getTag();
    setPicture(entry, "itemName", "vista/activity_" + std::to_string(panel) + ".png");
    // For the tag 106 the name is the 6th text after ActivitiesTitle and the description the
    // 106th, so these texts must keep their places.
    setText(entry, "nameLabel", TranslateUI(Text::ActivitiesTitle + (panel - kFirstPanel)));
    setText(entry, "descLabel", TranslateUI(Text::ActivitiesTitle + panel));
    entry.setListener({this, [this, panel](Widget* touched, TouchPhase phase) {
                           setShown(*touched, "clickEff", phase == TouchPhase::Began);
                           if (phase == TouchPhase::Ended) openActivityUIByID(panel);
                       }});
}

void ActivityMainUILayer::refreshBadges(const getActivity& activities) {
    bool isFirst = true;
    for (int i = 0; i < m_pList->getItemCount(); ++i) {
        Widget* entry = m_pList->getItem(i);
        const auto* activity = findActivity(activities, *entry);
        if (activity == nullptr) continue;
        const bool waits = activity->status() == 1;
        showBadge(*entry, waits, isFirst);
        // Stays true up to the first entry with a reward, so a single one gets the light. The
        // stable sort in putReadyFirst() keeps it ahead of the others that wait.
        isFirst = isFirst && !waits;
        const bool isLasting = std::ranges::find(kLasting, entry->getTag()) != std::end(kLasting);
        if (!waits && !isLasting) {
            setText(*entry, "state_lb", "");
            continue;
        }
        setText(*entry, "state_lb", TranslateUI(waits ? Text::RewardWaits : Text::ActivityIsOn));
        if (Widget* state = findWidget(*entry, "state_lb")) state->setColor(kOnBoard.good);
    }
    putReadyFirst();
}

void ActivityMainUILayer::putReadyFirst() {
    const std::vector<Ref<Node>>& entries = m_pList->getContent()->getChildren();
    std::vector<Ref<Node>> order = entries;
    std::ranges::stable_sort(order, {}, [](const Ref<Node>& entry) { return getDelay(dynamic_cast<Widget&>(*entry)); });
    // Without a change nothing is touched, so the player keeps his place in the list; a new order
    // scrolls back to the top.
    if (order == entries) return;
    // The values stay as they are; the loop counts on the sequence of calls to line up the
    // entries. It runs over the copy, because the children themselves are being rearranged.
    for (const Ref<Node>& entry : order) entry->setZOrder(entry->getZOrder());
    m_pList->arrange();
    m_pList->showPercent(0);
}

void ActivityMainUILayer::openActivityUIByID(int panel) {
    const auto* found = std::ranges::find(kActivityPanels, panel, &ActivityPanel::id);
    // The list is invisible while a screen opened from it is up, so a second tap can't open
    // another.
    if (found == std::end(kActivityPanels) || !isVisible()) return;
    const Ref<Layer> screen = makeScreen(found->screen);
    // Kept so that returned() can ask the closed screen what happened there. It is null for a
    // screen of another kind, and then the list simply reappears.
    m_pOpen = Ref(dynamic_cast<ActivityCSUILayer*>(screen.get()));
    if (openScreen(screen, {.closed = {this, &ActivityMainUILayer::returned}}) != nullptr) setVisible(false);
}

void ActivityMainUILayer::returned() {
    // Takes the screen out of the member, so it is released at the end of this method.
    const Ref<ActivityCSUILayer> closed = std::exchange(m_pOpen, nullptr);
    if (closed != nullptr && closed->isLeft()) return closeScreen(this);
    setVisible(true);
    if (closed != nullptr && closed->getHasGetReward()) reqGetInfo();
}

// A list 600 high with a content of 1000 hides 400. At the top the content stands at -400, so 400
// lie below and only the down arrow shows; at the bottom it stands at 0 and only the up arrow
// does. The margin of 1 keeps rounding from showing an arrow at either end.
void ActivityMainUILayer::showScrollHints() {
    const float hidden = m_pList->getContent()->getHeight() - m_pList->getHeight();
    const float below = -m_pList->getContent()->getPosition().y;
    setShown(getRootLayout(), "downarrow", hidden > 0 && below > 1);
    setShown(getRootLayout(), "uparrow", hidden > 0 && below < hidden - 1);
}

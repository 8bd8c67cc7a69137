#include "session/results/BattleNews.h"

#include <algorithm>
#include <array>
#include <deque>
#include <utility>

#include "base/BMClock.h"
#include "base/SceneTable.h"
#include "base/SessionSingleton.h"
#include "engine/scene/Stage.h"
#include "engine/touch/TouchDispatcher.h"
#include "model/DataModel.h"
#include "model/battle/GateRaid.h"
#include "model/social/MailStore.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/results/Raiders.h"
#include "uikit/BattleCall.h"
#include "uikit/Openings.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/boxes/Turns.h"
#include "uikit/moments/Announcement.h"

namespace {

constexpr float kBetweenLooks = 0.25f;
constexpr int kLooksAtMost = 12;
/// Older ones are found in the mailbox.
constexpr size_t kMostWaiting = 3;
/// Whoever has just trained his men sees them stand there before riders come.
constexpr int kLooksBeforeRaid = 5;
/// What he has built or won stays before his eyes for a while once it was told.
constexpr int kLooksAround = 8;
/// The battle's own pictures come first.
constexpr float kUntilPrepared = 3;

/// He reads a letter, or looks at what he has gained.
bool isTelling() {
    return isStoryTold() || isMomentShown() || isWindowFilled();
}

/// He plans his next steps there, and isn't thrown out.
bool isOnWorldMap() {
    const Node* root = stage().getRootLayer();
    return root != nullptr && root->getTag() == iTAG_LAYER_WORLD_MAP;
}

/// Where the player could talk to others, nothing is in front of him. Or he waits for the fight: before its place, or
/// at the list of his troops.
bool isFree() {
    const bool isReady = std::ranges::any_of(std::array{Thing::Chat, Thing::Battleground, Thing::BuildTroop},
                                             [](Thing thing) { return findThing(thing) != nullptr; });
    return isReady && !isOnWorldMap() && !isTelling();
}

/// On a page he has his own affairs, and the call would lie on its title.
bool isAbsorbed() {
    return !isBarInFront() || isPlayerAsked() || isTelling() || !Toast::getShown().empty();
}

/// Whatever lies in front: he is going to see it, or to be called to it.
bool isOnMap() {
    return isThingThere(Thing::Chat) || isThingThere(Thing::Battleground);
}

/// Whoever waits before the place of a battle sees it, whatever else lies there.
void clearSight() {
    if (Node* ground = findOnStage(Thing::Battleground); ground != nullptr && !isTelling()) closeInFrontOf(*ground);
}

bool isBattle(const Email& report) {
    return report.getArgs().has_battleend();
}

bool isRaid(const Email& report) {
    return isBattle(report) && isRaidOnGate(report.getArgs().battleend());
}

/// One of the player's battles is over by the clock, and he hears of it any moment.
bool isBattleDue() {
    constexpr int64_t kAnyMoment = 1000;
    return std::ranges::any_of(DataModel::sharedInstance()->getMarchingArray(), [](const Ref<Marching>& march) {
        return march->getIsBattling() && march->getIsAlive() && march->getMillisEnd() < getMillisServer() + kAnyMoment;
    });
}

class BattleNews final : public Object, public SessionSingleton<BattleNews> {
public:
    void add(const Ref<Email>& report) {
        // Nothing comes before riders at the gate, and no scouts before a battle.
        const bool isBehind =
            !m_vecWaiting.empty() && (isRaid(*m_vecWaiting.front()) || (m_bIsNews && !isBattle(*report)));
        m_vecWaiting.insert(m_vecWaiting.begin() + (isBehind ? 1 : 0), report);
        if (m_vecWaiting.size() > kMostWaiting) m_vecWaiting.pop_back();
        if (!isBehind) {
            m_bIsNews = isBattle(*report);
            m_iLooks = m_bIsNews ? 0 : kLooksAtMost;
            setRidersSeen(false);
            m_iLooksAround = kLooksAround;
        }
        hideCall();
        if (isBattle(*report)) clearSight();
        if (isRaid(*report)) readRaidersAhead(report->getArgs().battleend());
        timers().schedule({this, &BattleNews::look}, {.every = kBetweenLooks});
        look();
    }
    void hold(const std::function<void()>& happen) {
        if (m_vecHeld.empty() && m_vecWaiting.empty()) m_iLooks = 0;
        m_vecHeld.push_back(happen);
        timers().schedule({this, &BattleNews::look}, {.every = kBetweenLooks});
    }
    /// Nothing may tell of a battle that he hasn't seen yet.
    bool isHolding() const { return !m_vecHeld.empty() || isUnseen(); }
    bool isRaidUnseen() const { return isUnseen() && isRaid(*m_vecWaiting.front()); }

private:
    /// The first one that waits is news to him.
    bool isUnseen() const { return m_bIsNews && !m_vecWaiting.empty(); }
    /// All that was held back happens, in its order.
    void letHappen();
    void look();
    /// He does nothing else between seeing them and their attack.
    void setRidersSeen(bool areSeen);
    /// Whether the first one that waits is played now.
    bool isTime();
    void call();
    void hideCall();
    void play();
    /// The first one that waits, and its call, are gone.
    void drop();
    /// He doesn't want to see it.
    void dismiss();
    /// Its pictures are read while he looks at the battle.
    void prepareEnd() { m_pEnd = makeScreen("AftermathLayer", m_pPlayed); }
    void tell();
    /// Where he wasn't there to see it, it waits for him again.
    void remind();

    /// The newest one first.
    std::deque<Ref<Email>> m_vecWaiting;
    int m_iLooks = 0;
    /// Since something was told while it waited.
    int m_iLooksAround = 0;
    /// The first one that waits is shown as soon as it can be, without a call.
    bool m_bIsNews = false;
    std::deque<std::function<void()>> m_vecHeld;
    /// Of the raid that waits.
    bool m_bAreRidersSeen = false;
    Weak<Node> m_pCall;
    Ref<Email> m_pPlayed;
    int64_t m_lPlayed = 0;
    /// What it came to; null where that is told in another way.
    Ref<Layer> m_pEnd;
};

void BattleNews::setRidersSeen(bool areSeen) {
    if (std::exchange(m_bAreRidersSeen, areSeen) == areSeen) return;
    timers().schedule({this, &BattleNews::look}, {.every = areSeen ? 0 : kBetweenLooks});
}

void BattleNews::look() {
    // He may have read the one that he is called to in his mailbox, or thrown it away.
    if (std::erase_if(m_vecWaiting, [](const Ref<Email>& report) { return !report->isUnread(); }) > 0) {
        if (!isRaidUnseen()) setRidersSeen(false);
        hideCall();
        letHappen();
    }
    if (m_vecWaiting.empty() && m_vecHeld.empty()) return timers().unschedule({this, &BattleNews::look});
    // What is told just now comes to its end first.
    const bool isTold = isTelling();
    m_iLooksAround = isTold ? 0 : m_iLooksAround + 1;
    if (m_iLooks < kLooksAtMost && !isTold) ++m_iLooks;
    if (isUnseen() && isTime()) return play();
    const bool willSee = isUnseen() && isOnMap();
    if (m_iLooks < kLooksAtMost || (willSee && !isOnWorldMap())) return;
    if (!willSee) letHappen();
    if (m_vecWaiting.empty() || isAbsorbed()) return hideCall();
    if (m_pCall == nullptr) call();
}

void BattleNews::letHappen() {
    // What comes of one may have to wait for the next.
    while (!m_vecHeld.empty()) {
        const std::function<void()> happen = std::move(m_vecHeld.front());
        m_vecHeld.pop_front();
        happen();
    }
}

bool BattleNews::isTime() {
    const Email& report = *m_vecWaiting.front();
    if (m_bAreRidersSeen) return !isPlayerAsked() && !isTelling();
    if (m_iLooksAround < kLooksAround) return false;
    if (!isRaid(report)) return isFree();
    // Nobody reads on while his gate is rammed.
    if (isPlayerAsked() || isTelling() || m_iLooks < kLooksBeforeRaid) return false;
    setRidersSeen(true);
    showRaiders(report.getArgs().battleend());
    return false;
}

void BattleNews::call() {
    const BattleCall call{.report = m_vecWaiting.front(),
                          .more = static_cast<int>(m_vecWaiting.size()) - 1,
                          .watch = {this, &BattleNews::play},
                          .dismiss = {this, &BattleNews::dismiss}};
    const Ref<Layer> layer = makeScreen("BattleCallLayer", call);
    if (layer == nullptr) return drop();
    // Boxes lie in front of it.
    m_pCall = getPopupLayer()->add(layer, {.z = iZ_BOX - 1});
}

void BattleNews::hideCall() {
    if (m_pCall != nullptr) m_pCall->removeFromParent();
}

void BattleNews::drop() {
    m_vecWaiting.pop_front();
    // Those that still wait are no news any more.
    m_bIsNews = false;
    setRidersSeen(false);
    m_iLooks = kLooksAtMost;
    hideCall();
    letHappen();
}

void BattleNews::dismiss() {
    const Ref<Email> report = m_vecWaiting.front();
    drop();
    showSpoils(report->getArgs().battleend());
}

void BattleNews::play() {
    m_pPlayed = m_vecWaiting.front();
    m_lPlayed = getMillisServer();
    drop();
    if (!isBattle(*m_pPlayed)) return openReport(m_pPlayed);
    post("event_watch_battle");
    openScreen("BattleRepLayer", ReplayOrder{.battle = m_pPlayed->getArgs().battleend(), .isReport = false},
               {.closed = {this, &BattleNews::tell}});
    timers().scheduleOnce({this, &BattleNews::prepareEnd}, kUntilPrepared);
}

void BattleNews::tell() {
    // He may have left it at once.
    timers().unschedule({this, &BattleNews::prepareEnd});
    if (m_pEnd == nullptr) prepareEnd();
    if (openScreen(std::exchange(m_pEnd, nullptr), {.closed = {this, &BattleNews::remind}}) == nullptr)
        openReport(m_pPlayed);
}

void BattleNews::remind() {
    if (!m_pPlayed->isUnread()) return;
    // Whoever has touched anything in it has watched it.
    if (touches().getRest() < static_cast<float>(getMillisServer() - m_lPlayed) / 1000) {
        markMailsRead({m_pPlayed});
        return post("event_refresh_icon_count");
    }
    m_vecWaiting.push_front(m_pPlayed);
    timers().schedule({this, &BattleNews::look}, {.every = kBetweenLooks});
}

}  // namespace

void showSpoils(const battleEnd& result) {
    Rewards spoils;
    for (const auto& prop : result.propinfo()) spoils.push_back({prop.id(), prop.count()});
    for (const auto& piece : result.equipmentinfo()) spoils.push_back({EquipmentReward{piece.baseequipmentid()}});
    if (!spoils.empty()) showFlight(spoils, {.heading = result.dstcityname()});
}

void tellOfBattle(const Ref<Email>& report, const std::function<void()>& happen) {
    BattleNews& news = *BattleNews::createInstance();
    if (happen) news.hold(happen);
    news.add(report);
}

void happenAfterBattle(const std::function<void()>& happen) {
    BattleNews& news = *BattleNews::createInstance();
    news.isHolding() || isBattleDue() ? news.hold(happen) : happen();
}

bool areRidersAtGate() {
    const BattleNews* news = BattleNews::sharedInstance();
    return news != nullptr && news->isRaidUnseen();
}

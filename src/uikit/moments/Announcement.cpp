#include "uikit/moments/Announcement.h"

#include <algorithm>
#include <vector>

#include "base/BMClock.h"
#include "base/SessionSingleton.h"
#include "engine/touch/TouchDispatcher.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/world/ActionStart.h"
#include "model/world/Marching.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr float kLookSeconds = 0.1f;
constexpr int kLooksAtPurse = 7;
/// What the player has tapped answers first.
constexpr float kStillSeconds = 1.2f;
/// Whoever has tapped something else since it came looks at that.
constexpr float kCalmSeconds = 2;

struct Waiting {
    Rank rank;
    std::function<Node*(Node&)> show;
    bool waitsForMap;
    int64_t since = getMillisServer();
};

/// Mail that comes to a map interrupts nobody.
bool isWelcome(const Waiting& one) {
    if (one.rank != Rank::Letter || !one.waitsForMap) return true;
    const float rest = touches().getRest();
    const bool isOnHisWay = rest < static_cast<float>(getMillisServer() - one.since) / 1000;
    return rest > (isOnHisWay ? kCalmSeconds : kStillSeconds);
}

/// Somebody whom he has sent out fights before long, or somebody comes to his gate: he watches that, and nothing lies
/// before it.
bool isFightNear() {
    constexpr int64_t kNear = 60'000;
    constexpr int64_t kDecided = 10'000;
    const auto isNear = [](int64_t arrival) {
        const int64_t left = arrival - getMillisServer();
        return left > -kDecided && left < kNear;
    };
    const DataModel* model = DataModel::sharedInstance();
    return model != nullptr &&
           (std::ranges::any_of(model->getMarchingArray(),
                                [&](const Ref<Marching>& march) {
                                    return !march->getIsGoingHome() && isNear(march->getMillisEnd());
                                }) ||
            std::ranges::any_of(model->getActionStartArray(),
                                [&](const Ref<ActionStart>& attack) { return isNear(attack->getMillisEnd()); }));
}

bool hasPlace(const Waiting& one) {
    if (one.waitsForMap) return findWayOut() == nullptr && (one.rank != Rank::Letter || !isFightNear());
    return one.rank == Rank::News ? isNewsRoomFree() : !isPlayerAsked();
}

/// Those that wait go with the session, and so does a moment that is seen.
class Announcements final : public Object, public SessionSingleton<Announcements> {
public:
    ~Announcements() override {
        if (const Ref<Node> moment = m_pMoment.lock()) moment->removeFromParent();
    }
    void add(const Waiting& one) {
        m_vecWaiting.insert(std::ranges::upper_bound(m_vecWaiting, one.rank, {}, &Waiting::rank), one);
        timers().schedule({this, &Announcements::showNext}, {.every = kLookSeconds});
        // What has just earned a reward may not be over yet.
        if (!isTold(Rank::Reward)) showNext();
    }
    bool isWaiting(Rank rank) const {
        return std::ranges::any_of(m_vecWaiting,
                                   [rank](const Waiting& one) { return one.rank == rank && hasPlace(one); });
    }

private:
    void showNext();

    std::vector<Waiting> m_vecWaiting;
    Weak<Node> m_pMoment;
    /// So often it looks again after a flight: the player sees what has come.
    int m_iLooks = 0;
};

void Announcements::showNext() {
    if (m_vecWaiting.empty()) return timers().unschedule({this, &Announcements::showNext});
    m_iLooks = isTold(Rank::Reward) ? kLooksAtPurse : std::max(m_iLooks - 1, 0);
    const auto next = std::ranges::find_if(m_vecWaiting, hasPlace);
    if (next == m_vecWaiting.end()) return;
    // A great moment answers what he has just done, a letter tells what comes next, and a new level hides the purse.
    if (!isWelcome(*next)) return;
    if (next->rank == Rank::Moment || next->rank == Rank::Letter) Toast::makeRoom();
    const bool isPurseRead = m_iLooks == 0 || next->rank != Rank::Level;
    Node* popup = isPurseRead && isTurnOf(next->rank) ? getPopupLayer() : nullptr;
    if (popup == nullptr) return;
    const Waiting announced = *next;
    m_vecWaiting.erase(next);
    Node* shown = announced.show(*popup);
    tell(announced.rank, shown);
    if (announced.rank == Rank::Moment) m_pMoment = shown;
}

bool isDue(Rank rank) {
    const Announcements* announcements = Announcements::sharedInstance();
    return isTold(rank) || (announcements != nullptr && announcements->isWaiting(rank));
}

}  // namespace

void announce(Rank rank, const std::function<Node*(Node& popup)>& show) {
    // A button flies to its bar, or a window opens.
    Announcements::createInstance()->add({rank, show, rank == Rank::Button});
}

void announceOnMap(Rank rank, const std::function<Node*(Node& popup)>& show) {
    Announcements::createInstance()->add({rank, show, true});
}

bool isMomentShown() {
    return isDue(Rank::Moment);
}

bool isAnnounced() {
    return isDue(Rank::Level) || isDue(Rank::Button) || isDue(Rank::Letter);
}

bool isNewsRoomFree() {
    // The city's banner offers what a mission brings: the player takes that first.
    const bool isRewardOffered =
        Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished && findThing(Thing::Banner) != nullptr;
    return isBarInFront() && !isRewardOffered && !isTold(Rank::Toast) && !isTold(Rank::Reward) && !isMomentShown() &&
           !isAnnounced() && !isStoryTold();
}

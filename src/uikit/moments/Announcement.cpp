#include "uikit/moments/Announcement.h"

#include <algorithm>
#include <vector>

#include "base/SessionSingleton.h"
#include "engine/scene/Stage.h"
#include "model/guide/Mission.h"
#include "uikit/Roots.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Moment.h"

namespace {

constexpr float kLookSeconds = 0.1f;
constexpr int kLooksAtPurse = 7;

struct Waiting {
    Rank rank;
    std::function<Node*(Node&)> show;
};

/// Those that wait go with the session.
class Announcements final : public Object, public SessionSingleton<Announcements> {
public:
    void add(const Waiting& one) {
        m_vecWaiting.insert(std::ranges::upper_bound(m_vecWaiting, one.rank, {}, &Waiting::rank), one);
        timers().schedule({this, &Announcements::showNext}, {.every = kLookSeconds});
        // What has just earned a reward may not be over yet.
        if (!isInFlight()) showNext();
    }
    bool isDue() const {
        const bool isWaiting = !m_vecWaiting.empty() && m_vecWaiting.front().rank != Rank::News;
        return isWaiting || (isShown() && m_eShown != Rank::News);
    }
    bool isNewsShown() const { return isShown() && m_eShown == Rank::News; }

private:
    bool isShown() const { return m_pShown != nullptr && m_pShown->isRunning(); }
    void showNext();

    std::vector<Waiting> m_vecWaiting;
    Weak<Node> m_pShown;
    Rank m_eShown = Rank::Level;
    /// So often it looks again after a flight: the player sees what has come.
    int m_iLooks = 0;
};

void Announcements::showNext() {
    if (m_vecWaiting.empty()) return timers().unschedule({this, &Announcements::showNext});
    m_iLooks = isInFlight() ? kLooksAtPurse : std::max(m_iLooks - 1, 0);
    // A new level hides the purse.
    const bool isPurseRead = m_iLooks == 0 || m_vecWaiting.front().rank != Rank::Level;
    const bool isBusy =
        !isPurseRead || isShown() || !Toast::getShown().empty() || isInFlight() || isMomentShown() || isStoryTold();
    Node* popup = isBusy ? nullptr : getPopupLayer();
    if (popup == nullptr || (m_vecWaiting.front().rank == Rank::News && !isNewsRoomFree())) return;
    const auto show = m_vecWaiting.front().show;
    m_eShown = m_vecWaiting.front().rank;
    m_vecWaiting.erase(m_vecWaiting.begin());
    m_pShown = show(*popup);
}

}  // namespace

void announce(Rank rank, const std::function<Node*(Node& popup)>& show) {
    Announcements::createInstance()->add({rank, show});
}

bool isNewsRoomFree() {
    // The city's banner offers what a mission brings: the player takes that first.
    const bool isRewardOffered =
        Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished && findThing(Thing::Banner) != nullptr;
    if (!isBarInFront() || isRewardOffered || isInFlight() || isMomentShown() || isStoryTold()) return false;
    return std::ranges::none_of(getCoveredAreas(stage().getRootLayer()), [](const Rect& covered) {
        // The bar's ground reaches below what stands on it.
        return covered.width < stage().size().width && overlap(covered, getRoomBelowBar());
    });
}

bool isNewsShown() {
    const Announcements* announcements = Announcements::sharedInstance();
    return announcements != nullptr && announcements->isNewsShown();
}

bool isAnnounced() {
    const Announcements* announcements = Announcements::sharedInstance();
    return announcements != nullptr && announcements->isDue();
}

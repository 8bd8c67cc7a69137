/*
 * Waits for a free moment to open the replay of a battle, and opens its report once the replay is
 * closed.
 */
#include "session/results/FirstBattle.h"

#include "base/SessionSingleton.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Openings.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Moment.h"

namespace {

class FirstBattle final : public Object, public SessionSingleton<FirstBattle> {
public:
    void tell(const Ref<Email>& report) {
        m_pReport = report;
        m_iLooks = 0;
        // The timer is set before the first look, because that look may already succeed and has to
        // be able to stop it.
        timers().schedule({this, &FirstBattle::look}, {.every = 0.25f});
        look();
    }

private:
    void look();
    void openReport() { ::openReport(m_pReport); }

    // Kept as a member because the report is needed again after the replay has closed.
    Ref<Email> m_pReport;
    int m_iLooks = 0;
};

void FirstBattle::look() {
    constexpr int kLooksAtMost = 12;
    // Where the player could talk to others, nothing is in front of him.
    const bool isFree = findThing(Thing::Chat) != nullptr && !isStoryTold() && !isMomentShown();
    // Only hindered looks are counted. The first comes at once and the twelfth gives up, so the
    // wait is about 11 times 0.25, or 2.75 seconds.
    if (!isFree && ++m_iLooks < kLooksAtMost) return;
    timers().unschedule({this, &FirstBattle::look});
    if (!isFree) return;
    openScreen("BattleRepLayer", ReplayOrder{.battle = m_pReport->getArgs().battleend(), .isReport = false},
               {.closed = {this, &FirstBattle::openReport}});
}

}  // namespace

void showFirstBattle(const Ref<Email>& report) {
    FirstBattle::createInstance()->tell(report);
}

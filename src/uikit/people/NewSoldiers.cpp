#include "uikit/people/NewSoldiers.h"

#include <algorithm>
#include <utility>

#include "base/SessionSingleton.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopOrders.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/Guards.h"
#include "uikit/people/LeaderChoice.h"
#include "uikit/people/OwnSoldiers.h"

namespace {

/// The only hero will be back, and then they are his.
bool isOnlyHeroOut() {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    return heroes.size() == 1 && std::ranges::any_of(getMyCity()->getTroopArray(), [&heroes](const Ref<Troop>& troop) {
               return troop->getHeroId() == heroes.front()->getId() && !isAtRest(*troop);
           });
}

/// Those whom the player has not been asked about.
class Arrivals final : public Object, public SessionSingleton<Arrivals> {
public:
    void add(int soldierType, int count, int bringer) {
        constexpr float kLookSeconds = 0.25f;
        if (bringer != 0) m_iBringer = bringer;
        m_mapSoldiers[soldierType] += count;
        timers().schedule({this, &Arrivals::look}, {.every = kLookSeconds});
    }

private:
    void look() {
        if (getMyCity() == nullptr || findWayOut() != nullptr || isOnlyHeroOut()) return;
        timers().unschedule({this, &Arrivals::look});
        announce(Rank::Button, [](Node& /*popup*/) {
            Arrivals* arrivals = sharedInstance();
            return arrivals != nullptr ? arrivals->findLeader() : nullptr;
        });
    }
    Node* findLeader() {
        // Some may have gone with somebody meanwhile.
        SoldierCounts guards = countGuards();
        SoldierCounts newcomers = std::exchange(m_mapSoldiers, {});
        for (auto& [type, count] : newcomers) count = std::min(count, guards[type]);
        std::erase_if(newcomers, [](const auto& kind) { return kind.second <= 0; });
        const int bringer = std::exchange(m_iBringer, 0);
        if (newcomers.empty()) return nullptr;
        std::vector<Ref<Hero>> leaders = findLeaders(newcomers);
        const auto hasBroughtThem = [kind = findHeroKind(bringer)](const Ref<Hero>& hero) {
            return kind != nullptr && findHeroKind(hero->getNewId()) == kind;
        };
        const auto captain = std::ranges::find_if(leaders, hasBroughtThem);
        const Ref<Hero> promised = findPromisedHero();
        // Whoever has promised them to one may mean another by now who has none, either.
        const auto waiting = std::ranges::count_if(leaders, [](const Ref<Hero>& hero) { return !hero->getIsGroup(); });
        const bool hasRival = waiting > 1 && std::ranges::find(leaders, promised) != leaders.end();
        const Ref<Hero> sure = captain != leaders.end() ? *captain : hasRival ? nullptr : promised;
        if (sure == nullptr && leaders.size() > 1) {
            std::ranges::stable_partition(leaders, [&](const Ref<Hero>& hero) { return hero == promised; });
            return openScreen(LeaderChoice::create(newcomers, leaders));
        }
        if (sure == nullptr && leaders.empty()) {
            showToast(TranslateUI(Text::TheyHoldGate));
        } else {
            follow(sure != nullptr ? sure : leaders.front(), newcomers);
        }
        return nullptr;
    }

    SoldierCounts m_mapSoldiers;
    int m_iBringer = 0;
};

}  // namespace

void welcomeSoldiers(int soldierType, int count, int bringer) {
    if (count <= 0 || !SoldierKind{soldierType}.isFighter()) return;
    // Those whom he trains against the riders are to hold the gate, and the first ones wait until he forms his troop.
    const bool hasFoundTroop = Mission::getMissionPrimary()->getId() >= kFoundFirstTroop;
    if (isMissionOpen(kStopRiders) || isMissionOpen(kFoundFirstTroop) || !hasFoundTroop) return;
    Arrivals::createInstance()->add(soldierType, count, bringer);
}

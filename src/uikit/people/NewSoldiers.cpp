#include "uikit/people/NewSoldiers.h"

#include <algorithm>
#include <functional>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "base/Lifetime.h"
#include "base/SessionSingleton.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/Supply.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroCommand.h"
#include "model/shop/Backpack.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopOrders.h"
#include "model/world/RebelFight.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/Guards.h"
#include "uikit/people/Hired.h"
#include "uikit/people/Recruits.h"

namespace {

/// The first ones wait until he forms his troop.
bool hasFoundTroop() {
    return Mission::getMissionPrimary()->getId() >= kFoundFirstTroop && !isMissionOpen(kFoundFirstTroop);
}

constexpr int kWelcomed[] = {kHireRiders, kGreetOthers, kChooseName, kDrawFirstPrize};

/// They will be back, and then the soldiers are theirs.
bool areAllHeroesOut() {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    return !heroes.empty() && std::ranges::all_of(heroes, [](const Ref<Hero>& hero) { return isUnderWay(*hero); });
}

/// Whom the player trains them for; 0 for nobody.
int64_t& getChosen() {
    static int64_t& hero = ofSession<int64_t>();
    return hero;
}

bool hasRoom(const Ref<Hero>& hero) {
    const Ref<Troop> troop = getTroopOf(*hero);
    return (troop != nullptr || !hero->getIsGroup()) &&
           (troop != nullptr ? getPopulationOfTroop(*troop) : 0) < getPopulationLed(*hero);
}

/// Whose they are, wherever he is: for whom the player has trained them, or a grown lord's strongest who leads a troop.
Ref<Hero> findFavourite() {
    std::vector<Ref<Hero>> heroes = DataModel::sharedInstance()->getHeroArray();
    std::erase_if(heroes, std::not_fn(hasRoom));
    const auto chosen = std::ranges::find(heroes, getChosen(), [](const auto& hero) { return hero->getId(); });
    if (chosen != heroes.end()) return *chosen;
    std::erase_if(heroes, [](const Ref<Hero>& hero) { return !hero->getIsGroup(); });
    const auto best = std::ranges::min_element(heroes, strongerLess);
    return !areAllLed() && best != heroes.end() ? *best : nullptr;
}

bool isAway(const Hero& hero) {
    const Ref<Troop> troop = hero.getIsGroup() ? getTroopOf(hero) : nullptr;
    return troop != nullptr && !canSetOut(*troop);
}

/// By prop: how many stay in the bag.
using Kept = std::map<int, int>;
Kept listHeld() {
    Kept held;
    for (const Ref<Property>& one : Backpack::sharedInstance()->getMyAllProperty())
        held[one->getId()] = one->getCount();
    return held;
}
Kept& getKept() {
    static std::optional<Kept>& kept = ofSession<std::optional<Kept>>();
    if (!kept) kept = areAllLed() ? Kept() : listHeld();
    return *kept;
}

/// The next who come out of the bag.
std::optional<PropUse> findHired() {
    // The captain's riders and those of new allies are welcomed by the guide.
    if (std::ranges::any_of(kWelcomed, isMissionOpen)) return std::nullopt;
    const auto countHeld = [](int prop) { return Backpack::sharedInstance()->getPropertyCount(prop); };
    Kept& all = getKept();
    for (auto& [prop, kept] : all) kept = std::min(kept, countHeld(prop));
    for (PropUse hired : listHired(CityHelper::getPopuAvailable())) {
        const int prop = hired.prop->getId();
        hired.count = std::min(hired.count, countHeld(prop) - all[prop]);
        if (hired.count > 0) return hired;
    }
    return std::nullopt;
}

/// He forms his troops himself, until others come.
bool& doesPlayerChoose() {
    static bool& chooses = ofSession<bool>();
    return chooses;
}

/// A young lord's, unless he has left some at home himself.
SoldierCounts listLeaderless() {
    return areAllLed() && !isAnyKeptAsChosen() && !doesPlayerChoose() ? countGuards() : SoldierCounts();
}

/// Who has room for all of them, or at least for some. A captain leads those whom he has brought.
Ref<Hero> findLeader(const SoldierCounts& comers, int bringer) {
    std::vector<Ref<Hero>> leaders = findLeaders(comers);
    if (leaders.empty()) leaders = findLeaders({{comers.begin()->first, 1}});
    const auto hasBroughtThem = [kind = findHeroKind(bringer)](const Ref<Hero>& hero) {
        return kind != nullptr && findHeroKind(hero->getNewId()) == kind;
    };
    if (const auto captain = std::ranges::find_if(leaders, hasBroughtThem); captain != leaders.end()) return *captain;
    const Ref<Hero> favourite = findFavourite();
    if (favourite != nullptr && !isAway(*favourite)) return favourite;
    return !leaders.empty() ? leaders.front() : nullptr;
}

/// Whose troop they join now, all of them; null where they stay at home.
Ref<Hero> findNextLeader(const SoldierCounts& comers) {
    const bool canFight = SoldierKind{comers.begin()->first}.isFighter();
    if (!canFight || !hasFoundTroop() || isMissionOpen(kStopRiders)) return nullptr;
    const Ref<Hero> favourite = findFavourite();
    const bool isChosen = favourite != nullptr && favourite->getId() == getChosen();
    if ((!isChosen && !areAllLed()) || (favourite != nullptr && isAway(*favourite))) return nullptr;
    const Ref<Hero> leader = findLeader(comers, 0);
    const std::vector<Ref<Hero>> able = findLeaders(comers);
    return leader != nullptr && leader->getIsGroup() && std::ranges::count(able, leader) > 0 ? leader : nullptr;
}

class Arrivals final : public Object, public SessionSingleton<Arrivals> {
public:
    Arrivals() {
        observe(this, "event_refresh_by_force", &Arrivals::gather);
        observe(this, "event_refresh_property", &Arrivals::gather);
    }
    void gather() {
        if (getMyCity() == nullptr || !hasFoundTroop()) return;
        if (findHired() || !m_mapSoldiers.empty() || !listLeaderless().empty()) await();
    }
    void add(int soldierType, int count, int bringer, bool isTold) {
        if (bringer != 0) m_iBringer = bringer;
        m_mapSoldiers[soldierType] += count;
        m_bAreNew = true;
        if (!isTold) m_iUntold += count;
        doesPlayerChoose() = false;
        await();
    }
    bool areAnyThere() const { return !m_mapSoldiers.empty(); }
    void stayAtHome() {
        m_mapSoldiers.clear();
        forget();
    }
    void await() {
        constexpr float kLookSeconds = 0.25f;
        timers().schedule({this, &Arrivals::look}, {.every = kLookSeconds});
    }

private:
    void look() {
        const Ref<Hero> favourite = findFavourite();
        // Those whom he trains for a hero go to him at once, and a young lord's before his eyes.
        const bool areChosen = favourite != nullptr && favourite->getId() == getChosen();
        const bool areAwaited = m_bAreNew && (areChosen || (areAllLed() && isThingThere(Thing::ScoutsTab)));
        // Those whom he trains against the riders hold the gate until it is over, and are no news then.
        if (isMissionOpen(kStopRiders)) return forget();
        if (m_bAsks || getMyCity() == nullptr || (findWayOut() != nullptr && !areAwaited) || isAnybodyJoining()) return;
        // Whoever has been won is ready to fight at once, even if no hero is at home.
        const std::optional<PropUse> hired = findHired();
        if (!hired && (areAllHeroesOut() || (favourite != nullptr && isAway(*favourite)))) {
            // When a young lord's hero is back nobody remembers who they were.
            if (areAllLed()) forget();
            return;
        }
        timers().unschedule({this, &Arrivals::look});
        if (hired) return call(*hired);
        announce(areAwaited ? Rank::Letter : Rank::Button, [](Node& /*popup*/) -> Node* {
            if (Arrivals* arrivals = sharedInstance()) arrivals->join();
            return nullptr;
        });
    }
    void join() {
        if (m_bAsks || isAnybodyJoining()) return await();
        if (SoldierCounts all = listLeaderless(); !all.empty()) m_mapSoldiers = std::move(all);
        // Some may have gone with somebody meanwhile.
        SoldierCounts guards = countGuards();
        for (auto& [type, count] : m_mapSoldiers) count = std::min(count, guards[type]);
        std::erase_if(m_mapSoldiers, [](const auto& kind) { return kind.second <= 0; });
        const int untold = m_iUntold;
        forget();
        if (m_mapSoldiers.empty()) return;
        const Ref<Hero> leader = findLeader(m_mapSoldiers, std::exchange(m_iBringer, 0));
        getChosen() = 0;
        if (leader == nullptr) {
            m_mapSoldiers.clear();
            return;
        }
        m_bAsks = true;
        // Others who go along would make it a number that he has never read.
        const bool isTold = leader->getIsGroup() && countSoldiers(m_mapSoldiers) != untold;
        const SoldierCounts comers = follow(leader, m_mapSoldiers, isTold, {this, &Arrivals::respJoined});
        // Without a connection nobody has been asked, and they try once more after the next login.
        if (!m_bAsks) return;
        for (const auto& [type, count] : comers) m_mapSoldiers[type] -= count;
    }
    /// Whoever is refused stays where he is.
    void respJoined(int status) {
        m_bAsks = false;
        if (status == kUnanswered) return;
        if (status != iSUCCESS) return m_mapSoldiers.clear();
        await();
    }
    void call(const PropUse& hired) {
        m_bAsks = true;
        // Where only some find beds, each victim of a battle would bring the next one: that is no news.
        const bool areOnlySome = hired.count < Backpack::sharedInstance()->getPropertyCount(hired.prop->getId());
        useProps(hired, {this, [this, hired, areOnlySome](int status, const PropGain& gain) {
                             m_bAsks = false;
                             if (status == kUnanswered) return;
                             if (status != iSUCCESS) {
                                 getKept()[hired.prop->getId()] += hired.count;
                                 return await();
                             }
                             letRecruitsRun(gain.soldierType, gain.soldiers);
                             add(gain.soldierType, gain.soldiers, 0, areOnlySome);
                         }});
    }
    /// They are no news any more.
    void forget() {
        m_bAreNew = false;
        m_iUntold = 0;
    }

    SoldierCounts m_mapSoldiers;
    int m_iBringer = 0;
    /// They have come only now.
    bool m_bAreNew = false;
    /// So many of them the player hasn't seen come: he hears whom they follow.
    int m_iUntold = 0;
    bool m_bAsks = false;
};

void welcome(int soldierType, int count, int bringer, bool isTold) {
    if (count <= 0 || !SoldierKind{soldierType}.isFighter() || !hasFoundTroop()) return;
    Arrivals::createInstance()->add(soldierType, count, bringer, isTold);
}

}  // namespace

void welcomeSoldiers(int soldierType, int count, int bringer) {
    welcome(soldierType, count, bringer, false);
}

void presentSoldiers(int soldierType, int count) {
    const Ref<Hero> leader = findNextLeader({{soldierType, count}});
    showRecruits(soldierType, count, leader != nullptr ? getHeroName(leader->getNewId()) : "");
    welcome(soldierType, count, 0, leader != nullptr);
}

void trainFor(const Hero& hero) {
    getChosen() = hero.getId();
}

void endTrainingFor() {
    const Arrivals* arrivals = Arrivals::sharedInstance();
    const bool areComing = arrivals != nullptr && arrivals->areAnyThere();
    if (!areComing && getMyCity() != nullptr && getMyCity()->getTrainingArray().empty()) getChosen() = 0;
}

void letPlayerChoose(bool chooses) {
    doesPlayerChoose() = chooses;
    if (Arrivals* arrivals = Arrivals::sharedInstance(); arrivals != nullptr && chooses) arrivals->stayAtHome();
}

void gatherSoldiers() {
    if (getMyCity() == nullptr) return;
    getKept();
    Arrivals::createInstance()->gather();
}

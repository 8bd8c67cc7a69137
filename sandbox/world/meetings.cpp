#include <algorithm>
#include <iterator>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroRules.h"
#include "model/world/RebelFight.h"
#include "sandbox/world/League.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

// Those whom a lord meets on his way through the main line.

namespace {

void hearOfSmoke(World& world, Lord& player) {
    sendLetter(
        world, player,
        {"Tilda", "Smoke",
         "I saw smoke over your fields, and then I saw it go out. Well done! If you hear music tonight: that's us. We "
         "are dancing."});
}

/// Enough of them for the next star of any hero that he may have chosen.
void bringSouls(World& world, Lord& player) {
    constexpr int kSouls = 15010;
    int needed = 0;
    for (const auto& hero : player.state.getheroesinfo().heroinfo()) {
        const BaseHeroLevel* step = getStarUpRow(hero.newid());
        if (step != nullptr) needed = std::max<int>(needed, step->getSoulCost());
    }
    const int missing = needed - player.getRole().soulcount();
    if (missing > 0) give(world, player, kSouls, missing);
}

/// The leader writes to him, and an ally has a building that could do with some help.
void welcomeToAlliance(World& world, Lord& player) {
    const League* league = findLeague(world, player);
    if (league == nullptr) return;
    const std::string& name = player.getRole().name();
    const Lord& leader = *listMembers(world, *league).front();
    if (&leader != &player)
        sendLetter(world, player,
                   {leader.getRole().name(), "Welcome",
                    "Welcome among us! When Lord Varn knocks, beat your drum: we shall hear you."});
    if (speakAsAlly(world, player, "Welcome, " + name + "! Will you help me build?")) askForHelp(world, player);
}

/// Where nobody fights there is no battle to win.
void callPeasantsHome(World& world, Lord& player) {
    gatherPeople(world, findPeasant(world, player));
}

void hearFromPeasant(World& world, Lord& player) {
    sendLetter(world, player,
               {findPeasant(world, player).getRole().name(), "My grain", "That was my seed grain. I have cousins."});
}

/// His traps are ready by then, also when he builds more of them than he is asked for.
void meetCousins(World& world, Lord& player) {
    constexpr int kAxemen = 12;
    constexpr int kMillis = 270'000;
    Lord& peasant = findPeasant(world, player);
    TroopInfo& cousins = addTroop(world, peasant, "Hob's Cousins");
    addSoldiers(cousins, getAxemen(peasant), kAxemen, world.makeId());
    sendTroop(world, peasant, cousins, findGoal(world, player, player.getCity().nodeid()), Order::Rob, kMillis);
}

void meetTilda(World& world, Lord& player) {
    const Lord* tilda = findNeighbour(world, "Tilda");
    if (tilda != nullptr) askForFriendship(world, player, *tilda);
}

constexpr int kFreeRiders = 15025;
constexpr int kRidersOfCaptain = 10;

/// Two whom the player has neither recruited nor seen there before.
std::vector<int> findCompany(const Lord& player) {
    constexpr int kStrangers[] = {1101511, 1100711, 1100811, 1101011, 1101611, 1101711, 1101911};
    const auto isKnown = [&player](int guest) {
        return std::ranges::any_of(player.getLogin().drunkeryinfo(),
                                   [=](const auto& one) { return one.baseheroid() / 100 == guest / 100; }) ||
               std::ranges::any_of(player.state.getheroesinfo().heroinfo(),
                                   [=](const auto& one) { return one.newid() / 100 == guest / 100; });
    };
    std::vector<int> company;
    std::ranges::remove_copy_if(kStrangers, std::back_inserter(company), isKnown);
    company.resize(std::min<size_t>(company.size(), 2));
    return company;
}

/// He waits in the tavern, and has company.
void seatCaptain(World& world, Lord& player) {
    const auto isHim = [](const auto& one) { return one.baseheroid() == kVarnsCaptain; };
    auto* offers = player.getLogin().mutable_drunkeryinfo();
    if (findIn(offers, isHim) != nullptr) return;
    std::vector<int> guests = findCompany(player);
    guests.insert(guests.begin(), kVarnsCaptain);
    offers->Clear();
    drunkery news;
    for (const int guest : guests) {
        const BaseHeroEx* variant = rowsOf<BaseHeroEx>().find(guest);
        if (variant == nullptr) continue;
        auto& offer = *offers->Add();
        offer.set_baseheroid(guest);
        offer.set_status(0);
        offer.set_initgrowth(variant->getGrowth());
        auto& told = *news.add_heroinfo();
        told.set_baseheroid(guest);
        told.set_initgrowth(variant->getGrowth());
    }
    if (world.isPlayed(player)) world.tell(player, news);
}

struct Meeting {
    /// It comes when this mission's reward has been taken.
    int mission;
    void (*come)(World& world, Lord& player);
};
constexpr Meeting kMeetings[] = {{kWinFirstBattle, hearOfSmoke},
                                 {kWinFirstBattle, bringSouls},
                                 {kJoinAlliance, welcomeToAlliance},
                                 {kScoutPeasant, callPeasantsHome},
                                 {kRobPeasant, hearFromPeasant},
                                 {17035, meetCousins},
                                 {17040, meetTilda}};

}  // namespace

void visitAfterMission(World& world, Lord& player, int mission) {
    for (const Meeting& meeting : kMeetings) {
        if (meeting.mission == mission) meeting.come(world, player);
    }
}

void prepareMission(World& world, Lord& player) {
    const int mission = getMission(player);
    // In an older world other missions came before the first battle.
    auto* task = mission == kRaiseFirstStar ? player.getLogin().mutable_maintaskinfo(0) : nullptr;
    if (task != nullptr && task->taskstatus() == 0 && !hasLedTroop(player)) task->set_taskid(kWinFirstBattle);
    if (mission == kSecondHero) seatCaptain(world, player);
    // In an older world nobody has sent them.
    if (mission == kHireRiders && player.countProps(kFreeRiders) == 0) player.addProps(kFreeRiders, kRidersOfCaptain);
    if (mission != kScoutPeasant && mission != kRobPeasant) return;
    Lord& peasant = findPeasant(world, player);
    // In an older world he may have joined the player's alliance.
    if (League* league = findLeague(world, peasant)) dismiss(world, *league, peasant);
    if (peasant.getGarrison().teaminfo().empty()) callPeasantsHome(world, player);
}

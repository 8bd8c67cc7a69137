/*
 * Plays the first hours of a new lord in a World that the test owns: requests go in through ask
 * and expect, pass moves the time, and the replies and the lord's own records are checked. The
 * longest test walks the main missions in order, where fulfil turns a mission row into the
 * requests that satisfy it and claim collects the pay. Other tests jump ahead by writing a mission
 * number into maintaskinfo(0), set up troops by hand and then look at robbers, raids, neighbours
 * and visitors. The world reads its clock from m_lNow, so its time stands still until a test moves
 * it. The suite runs once for each of three houses, and the house decides the soldier types.
 */
#include <map>
#include <set>

#include "base/Format.h"
#include "base/NodeId.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/ModelTypes.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/shop/TreasureDraw.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "model/world/WildLoot.h"
#include "model/world/WildNode.h"
#include "model/world/Wonders.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/subjects.h"
#include "tests/DemoPlayer.h"

namespace {

constexpr int kFirst = 17000;
/// Later ones follow a formula.
constexpr int kLast = 17054;

// Kinds are the tens and hundreds digits of a soldier type. From kTraps upwards they are built at
// the wall instead of the camp, and listSoldiers never names them for a troop.
constexpr int kSpearmen = 15;
constexpr int kScouts = 23;
constexpr int kTraps = 40;
constexpr int kDrum = 15026;

// The last three digits of the id are the level and the digits before them the kind. For 1'028'005
// the remainder is 28'005, and the division leaves kind 28.
int getKind(const loginToCp::WildInfo& land) {
    return land.basewildid() % 1'000'000 / 1000;
}
// Kinds up to 20 are lands such as farms, which he can occupy; a camp leaves the list once it is
// beaten.
bool isCamp(const loginToCp::WildInfo& land) {
    return getKind(land) > 20;
}

/// A newcomer of each house, who does what the main line asks, with what it has given him.
class FirstHoursTest : public PackageTest, public testing::WithParamInterface<int> {
protected:
    // The login has to come first, because the lord is looked up by the account name which it
    // sends. All helpers below need m_pLord, and the house must be chosen before any soldier is
    // trained.
    void SetUp() override {
        PackageTest::SetUp();
        logIn();
        m_pLord = m_oWorld.findLord([](const Lord& lord) { return lord.getAccount() == "somebody"; });
        expect("chooseRace", {m_pLord->getId(), GetParam()});
    }

    /// And out: he is followed from afar, so that his marches end by themselves.
    void logIn() {
        args login;
        login.mutable_logintocp()->add_inputmeta("somebody");
        m_oWorld.answer(login);
        m_oWorld.leave();
    }
    args ask(MessageName message, const Operands& operands) { return m_oWorld.ask(*m_pLord, message, operands); }
    // The route of the message knows where its reply keeps the status, so this works for any
    // request. A refusal is recorded as a failure but doesn't stop the caller; where a refusal is
    // allowed, use ask.
    args expect(MessageName message, const Operands& operands) {
        const args reply = ask(message, operands);
        EXPECT_EQ(message.getRoute()->getStatus(reply), kDone) << message.getRoute()->message;
        return reply;
    }
    // Goes second by second and moves the clock before the world acts, so that marches, trainings
    // and visits come due one after the other instead of all in one jump. The news that the world
    // returns is dropped here; a test that wants it has to call the world itself.
    void pass(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            m_lNow += 1000;
            m_oWorld.pass();
        }
    }
    // Returns the status instead of expecting one, since many tests claim a mission too early on
    // purpose and want kNotYet.
    int claim(int mission) {
        const auto reply = ask("getMainTaskAward", {m_pLord->getId(), mission, m_pLord->getCity().id()});
        return reply.getmaintaskaward().operatestatus();
    }

    void fulfil(const MissionPrimaryCfg& mission);

    // What missions ask for.

    void raise(int type, int count, int level);
    void train(int kind, int count);
    /// Those at home, as requests name them.
    std::string listSoldiers(bool areScouts) const;
    void fight(int nodeId, Order order);
    void heal();
    /// The best that the main line has given him.

    int64_t id() const { return m_pLord->getId(); }
    // Gives the first building of the type, or 0 where there is none. Only heal looks for the 0;
    // the others rely on an earlier mission having built what they need.
    int64_t building(int type) const {
        for (const auto& one : m_pLord->getLogin().buildinginfo()) {
            if (one.type() == type) return one.id();
        }
        return 0;
    }
    // There must be a hero already, as the first entry is read without a check. On the main line
    // the tavern provides him before anything asks for one.
    int64_t hero() const { return m_pLord->state.getheroesinfo().heroinfo(0).id(); }
    // In house 1, spearmen of kind 15 are 120'000 + 1000 + 150 = 121'150. The last digit stays 0.
    int soldier(int kind) const { return 120'000 + 1000 * GetParam() + 10 * kind; }
    Lord& hob() { return findPeasant(m_oWorld, *m_pLord); }

    // Must be declared before m_oWorld: members are initialised in this order, and the world's
    // clock reads this value.
    int64_t m_lNow = m_oRobot.getMillis();
    World m_oWorld{{.beginning = sourceFile("sandbox/world"), .clock = [this] { return m_lNow; }}};
    Lord* m_pLord = nullptr;
};

// Upgrades until count buildings of the type have reached the level. Each round takes the highest
// one still below it, so that the fewest upgrades are paid for: with levels 3 and 1, and one
// building of level 4 wanted, only the first is raised, and once. An accepted upgrade must count
// at once, as the loop looks at the levels again without letting time pass.
void FirstHoursTest::raise(int type, int count, int level) {
    const auto countHigh = [&] {
        return std::ranges::count_if(m_pLord->getLogin().buildinginfo(),
                                     [&](const auto& one) { return one.type() == type && one.level() >= level; });
    };
    while (countHigh() < count) {
        const loginToCp::BuildingInfo* next = nullptr;
        for (const auto& one : m_pLord->getLogin().buildinginfo()) {
            if (one.type() == type && one.level() < level && (next == nullptr || one.level() > next->level()))
                next = &one;
        }
        // Without this the next line would read through null. A failed assertion leaves only this
        // function, so callers go on and have to look at HasFailure themselves.
        ASSERT_NE(next, nullptr) << "nothing of type " << type;
        ASSERT_EQ(ask("upgrade", {id(), next->id(), 0}).upgrade().operatestatus(), kDone)
            << type << ": " << next->level() + 1;
    }
}

// Orders the soldiers or traps, shortens the training if he has a drum, and collects them. Traps
// go to the wall and everything else to the camp.
void FirstHoursTest::train(int kind, int count) {
    const int64_t yard = building(kind >= kTraps ? iTYPE_MILITARY_WALL : iTYPE_MILITARY_CAMP);
    const Operands order{id(), yard, soldier(kind), count};
    produceStart begun = ask("produceStart", order).producestart();
    // Only a lack of room is answered, by raising one house by one level and asking a second time.
    // Any other refusal, or a second one, fails the check below.
    if (begun.operatestatus() == kNoRoom) {
        // Whoever has chosen the camp needs more beds one day.
        raise(iTYPE_TOWN_HOUSE, 1, m_pLord->getLevel(iTYPE_TOWN_HOUSE) + 1);
        begun = ask("produceStart", order).producestart();
    }
    EXPECT_EQ(begun.operatestatus(), kDone);
    const int64_t training = begun.producingid();
    // The drum is spent on soldiers only, and only if he owns one, so that missions before he gets
    // it work as well.
    if (kind < kTraps && m_pLord->countProps(kDrum) > 0) expect("reduceTrainTime", {id(), training, kDrum, 0});
    int status = kNotYet;
    // Asks before it waits, so a training that is already over costs no time. Otherwise it waits a
    // minute after each refusal, five at most; a status other than kNotYet ends the loop at once.
    for (int minute = 0; status == kNotYet && minute < 5; ++minute) {
        status = ask("produceEnd", {id(), training}).produceend().operatestatus();
        if (status == kNotYet) pass(60);
    }
    EXPECT_EQ(status, kDone) << count << " of " << soldier(kind);
}

// Builds the list as team id and quantity in turn, joined by colons: team 7 with 20 men and team 9
// with 15 give "7:20:9:15". It takes either the scouts or the fighters, never both, and is empty
// where nobody fits.
std::string FirstHoursTest::listSoldiers(bool areScouts) const {
    std::string list;
    for (const TroopInfo& troop : m_pLord->getLogin().troopinfo()) {
        for (const TeamInfo& team : troop.teaminfo()) {
            // Drops the last digit and the house: 121'230 becomes 12'123 and then 23, a scout.
            // Troops of a type other than 0 are skipped, since their men have already been formed
            // into a troop.
            const int kind = team.soldiertype() / 10 % 100;
            if (troop.type() != 0 || kind >= kTraps || (kind == kScouts) != areScouts) continue;
            list += (list.empty() ? "" : ":") + std::to_string(team.id()) + ":" + std::to_string(team.quantity());
        }
    }
    return list;
}

// Asks only if there is an infirmary with somebody in it, because expect would count a refusal as
// a failure.
void FirstHoursTest::heal() {
    if (building(iTYPE_TOWN_INFIRMARIES) != 0 && !m_pLord->getInfirmary().teaminfo().empty())
        expect("treatSoldier", {id(), building(iTYPE_TOWN_INFIRMARIES), -1, 0, 0});
}

// Sends out a formed troop and waits until it is back. Scouts are the formed troop without a hero,
// fighters the one with a hero, so one of that sort must have been grouped before. The men at home
// are added to fighters only.
void FirstHoursTest::fight(int nodeId, Order order) {
    const bool isScouting = order == Order::Scout;
    const auto isMeant = [&](const TroopInfo& one) { return one.type() == 1 && (one.heroid() == 0) == isScouting; };
    const TroopInfo* troop = findIn(m_pLord->getLogin().mutable_troopinfo(), isMeant);
    ASSERT_NE(troop, nullptr);
    if (!isScouting) {
        // The healed and the new ones come along.
        heal();
        // Listed after heal, so that those who have just got up are named too. If nobody is at
        // home there is nobody to add, and the troop marches as it is.
        const std::string soldiers = listSoldiers(false);
        if (!soldiers.empty()) expect("regroupTroop", {id(), troop->name(), hero(), soldiers, troop->id()});
    }
    expect("actionStart", {id(), troop->id(), nodeId, order, 1});
    // Looks at all his marches, not just this one, so no other may be under way. After ten minutes
    // the wait gives up and the check fails.
    const auto isHome = [this] { return m_pLord->getLogin().actioninfo().empty(); };
    for (int minute = 0; !isHome() && minute < 10; ++minute) pass(60);
    EXPECT_TRUE(isHome());
}

// Finds the request that the mission is judged by and makes it. What the judge values mean depends
// on that request: for a building they are type, count and level, for a battle the order and the
// number of victories. A row without a route has an empty message and asks for nothing here, while
// a message that no branch knows fails at the end. Requests use what earlier missions have given
// him, so the rows have to be done in order.
void FirstHoursTest::fulfil(const MissionPrimaryCfg& mission) {
    const int wanted = mission.getJudgeId1();
    const int count = mission.getJudge1_value1();
    const int detail = mission.getJudge1_value2();
    const Route* route = findRoute(mission.getServiceKey(), mission.getEventKey());
    const std::string_view message = route != nullptr ? route->message : std::string_view();
    if (message == "upgrade") {
        raise(wanted, count, detail);
        // Of two that he chooses from he can pay for one.
        if (mission.getJudgeId2() != 0 && !asksForEither(mission))
            raise(mission.getJudgeId2(), mission.getJudge2_value1(), mission.getJudge2_value2());
    } else if (message == "conscribeHero") {
        // The pair compares the status first and the last two digits of the hero's id second. A
        // guest with (0, 3) is taken before one with (0, 5), and both before one with (1, 1).
        const auto& guests = m_pLord->getLogin().drunkeryinfo();
        // He can't pay for the finest.
        const auto free = std::ranges::min_element(
            guests, {}, [](const auto& guest) { return std::pair(guest.status(), guest.baseheroid() % 100); });
        expect(message, {id(), free->baseheroid(), 0});
    } else if (message == "train") {
        expect(message, {id(), hero(), 1, 0});
    } else if (message == "quicklyTrain") {
        expect(message, {id(), hero(), 0});
    } else if (message == "upgradeLevel") {
        expect(message, {id(), hero(), 1, 0});
    } else if (message == "produceStart" || message == "produceEnd") {
        // Where any will do, spearmen.
        wanted != 0 ? train(wanted, count) : train(kSpearmen, 40);
    } else if (message == "groupTroop") {
        // A troop with a hero gets the fighters, one without gets the scouts and hero 0. By that 0
        // fight tells the two apart later.
        const bool hasHero = detail != 0;
        expect(message, {id(), hasHero ? "Spears" : "Eyes", hasHero ? hero() : 0, listSoldiers(!hasHero)});
    } else if (message == "regroupTroop") {
        const TroopInfo& troop = *std::ranges::find(m_pLord->getLogin().troopinfo(), 1, &TroopInfo::type);
        expect(message, {id(), troop.name(), hero(), listSoldiers(false), troop.id()});
    } else if (message == "lottery") {
        expect(message, {id(), Pool::Folk, 0});
    } else if (message == "commitTraining") {
        expect(message, {id(), 0});
    } else if (message == "levy") {
        expect(message, {id(), true, building(iTYPE_TOWN_HALL)});
    } else if (message == "useProp") {
        constexpr int kBundle = 15014;
        constexpr int kFreeRiders = 15025;
        // Uses all free riders at once if he has any, and one bundle otherwise: 3 riders are sent
        // as a count of 3, none as a count of 1 for the bundle.
        const int riders = m_pLord->countProps(kFreeRiders);
        expect(message, {id(), riders > 0 ? kFreeRiders : kBundle, std::max(riders, 1)});
    } else if (message == "battleEnd" && wanted == static_cast<int>(Order::Wild)) {
        for (int i = 0; i < count; ++i) {
            // Camps come after farms and mines.
            const auto& lands = m_pLord->getLogin().wildinfo();
            // Lord Varn's camp is sought for kWinWithRiders and left out for all other missions,
            // where he would be too weak for it. The search starts anew for each victory, because
            // a beaten camp leaves the list.
            const bool isVarns = mission.getId() == kWinWithRiders;
            const auto free = std::find_if(lands.rbegin(), lands.rend(), [isVarns](const auto& one) {
                return !one.isoccupied() && (getKind(one) == kVarnsOwnCamp) == isVarns;
            });
            ASSERT_NE(free, lands.rend()) << "somebody must be there";
            fight(free->nodeid(), Order::Wild);
        }
    } else if (message == "battleEnd") {
        // Battles with any other order are fought at the peasant's castle; the wanted value is the
        // order itself.
        fight(hob().getCity().nodeid(), static_cast<Order>(wanted));
    } else if (message == "scoutEnd") {
        fight(hob().getCity().nodeid(), Order::Scout);
    } else if (message == "renameCity") {
        expect(message, {id(), m_pLord->getCity().id(), "Larkfield"});
    } else if (message == "changeRoleName") {
        expect(message, {id(), "Lark"});
    } else if (message == "troopInOutCity") {
        const TroopInfo& troop = *std::ranges::find(m_pLord->getLogin().troopinfo(), 1, &TroopInfo::type);
        expect(message, {id(), troop.id(), troop.status()});
    } else if (message == "upgradeTech") {
        expect(message, {id(), wanted, building(iTYPE_TOWN_SEMINARY), 0});
    } else if (message == "upgradeHero") {
        // The reply isn't checked here. Whether the hero's upgrade counted shows when the mission
        // is claimed.
        ask(message, {id(), hero(), 0});
    } else if (message == "applyAddFriend") {
        expect(message, {id(), hob().getId()});
    } else if (message == "createAlliance") {
        // He applies to every league, so some may well refuse him, which is why this is ask and
        // not expect. What counts is that he belongs to one afterwards.
        for (const auto& league : m_oWorld.getLeagues()) ask("applyAddAlliance", {id(), league->getId()});
        EXPECT_NE(m_pLord->getRole().allianceid(), 0) << "somebody takes him at once";
    } else if (message == "startCopy") {
        constexpr int kTwoKinds = 1100;
        // The copy must be made ready before its first gate. The gates then follow in order, from
        // 1 up to the number which the row names.
        expect("readyCopy", {id(), hero(), wanted, count, kTwoKinds, 0});
        for (int gate = 1; gate <= detail; ++gate) expect(message, {id(), gate});
    } else if (message == "sendMessage") {
        // The row and the request count differently, here by 3 and in the two trades below by 1
        // and 2: a detail of 2 goes out as 5 here, as 1 for selling and as 0 for the black market.
        expect(message, {id(), detail + 3, "Good evening!"});
    } else if (message == "resourceSell") {
        expect(message, {id(), building(iTYPE_TOWN_MARKET), detail - 1, "1", 100});
    } else if (message == "blackMarketBuy") {
        expect(message, {id(), building(iTYPE_TOWN_MARKET), 100, detail - 2});
    } else if (message == "getMainTaskAward") {
        // A mission judged by his level. The pay of earlier missions must have brought him there,
        // as nothing is done to help him.
        EXPECT_GE(m_pLord->getRole().level(), detail) << "he needs to do nothing for it";
    } else {
        EXPECT_EQ(message, "") << "nobody knows how to do this";
    }
}

// Walks the whole main line with one lord. For each mission it tries to claim too early, does what
// is asked, and then compares his purse with the pay in the row. Everything builds on the mission
// before, so the first failure ends the walk instead of causing many more.
TEST_P(FirstHoursTest, EachMissionCanBeDoneAndPaysWhatItSays) {
    for (int number = kFirst; number <= kLast && !HasFailure(); ++number) {
        SCOPED_TRACE(number);
        const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(number);
        ASSERT_NE(mission, nullptr);
        EXPECT_EQ(getMission(*m_pLord), number);
        // Only deeds are claimed in advance. What another type of mission asks for may be true
        // already, such as a level he has reached.
        if (mission->getType() == static_cast<int>(MissionJudge::Deed)) {
            EXPECT_EQ(claim(number), kNotYet);
        }
        fulfil(*mission);
        // An assertion that fails inside fulfil or its helpers doesn't leave this test, so it has
        // to be asked for here.
        if (HasFailure()) return;
        // What has grown until now is counted first.
        ask("backGame", {id()});

        // The order must match that of pay below, since the two arrays are added entry by entry:
        // grain, iron, coin, money, exploit, soul. The clock doesn't move between this look and
        // the one after the claim, so the stores can't grow in between and the sums must agree
        // exactly.
        const auto purse = [this] {
            const auto& role = m_pLord->getRole();
            const auto& city = m_pLord->getCity();
            return std::array<int64_t, 6>{city.totalgrain(), city.totaliron(), role.coin(),
                                          role.money(),      role.exploit(),   role.soulcount()};
        };
        // Counted before the claim, because he may already own some of the same prop.
        const int props = m_pLord->countProps(mission->getPropsId());
        std::array<int64_t, 6> wanted = purse();
        const std::array<int64_t, 6> pay = {mission->getGrain(), mission->getIron(),    mission->getCoin(),
                                            mission->getMoney(), mission->getExploit(), mission->getSoul()};
        for (size_t i = 0; i < pay.size(); ++i) wanted[i] += pay[i];
        EXPECT_EQ(claim(number), kDone);
        EXPECT_EQ(purse(), wanted) << "nothing is lost";
        EXPECT_EQ(m_pLord->countProps(mission->getPropsId()), props + mission->getPropsCount());
        const auto countBands = [this] { return std::ranges::count_if(m_pLord->getLogin().wildinfo(), isCamp); };
        if (number == kWinWithRiders) {
            // He enters the world and stays for ten minutes, the time in which new bands could
            // turn up. Afterwards he leaves again, as the missions that follow expect him to be
            // away.
            const auto left = countBands();
            m_oWorld.enter(*m_pLord);
            pass(600);
            EXPECT_EQ(countBands(), left) << "what he has freed is free";
            m_oWorld.leave();
        }
        if (isSentAgainstRobbers(*m_pLord)) EXPECT_GT(countBands(), 0) << "he has somebody to fight";
        // Gives the world half a minute for whatever the claim has set off before the next mission
        // is looked at.
        pass(30);
    }
    EXPECT_EQ(getMission(*m_pLord), kLast + 1);
    constexpr int64_t kEddaId = 1007;
    EXPECT_GT(m_pLord->getRole().currstrength(), 100);
    // After the whole main line he has grown but is still weaker than a lord who has been there
    // from the beginning.
    EXPECT_LT(m_pLord->getRole().currstrength(), m_oWorld.findLord(kEddaId)->getRole().currstrength());
}

// The second levy comes in the same second and must be refused; after 600 seconds the next one is
// granted.
TEST_P(FirstHoursTest, HisPeoplePayHimTwiceInTheFirstQuarterOfAnHour) {
    const Operands levy{id(), 1, 0};
    expect("levy", levy);
    EXPECT_EQ(ask("levy", levy).levy().operatestatus(), kNotYet) << "one after the other";
    pass(600);
    expect("levy", levy);
}

TEST_P(FirstHoursTest, ThreeNewHeroesSitInTheTavern) {
    // Enough to pay for all six rounds of guests, so that none is refused for lack of money.
    m_pLord->getRole().set_money(1000);
    for (int i = 0; i < 6; ++i) {
        expect("drunkery", {id(), true});
        std::set<int> people;
        // Dividing by 100 drops the grade, so that one person in two grades counts once: 1203 and
        // 1207 are both 12. The set reaches three more than his heroes only if no guest is there
        // twice and none is already in his service.
        for (const auto& guest : m_pLord->getLogin().drunkeryinfo()) people.insert(guest.baseheroid() / 100);
        for (const auto& hero : m_pLord->state.getheroesinfo().heroinfo()) people.insert(hero.newid() / 100);
        EXPECT_EQ(people.size(), 3U + m_pLord->state.getheroesinfo().heroinfo_size());
    }
}

// The zone is marked in his records without any event being sent. The second claim succeeds only
// if the mission looks at those records and not just at deeds noted since it was given.
TEST_P(FirstHoursTest, AZoneThatWasWonBeforeTheMissionAskedForItCounts) {
    constexpr int kWinFirstZone = 17039;
    auto& task = *m_pLord->getLogin().mutable_maintaskinfo(0);
    task.set_taskid(kWinFirstZone);
    EXPECT_EQ(claim(kWinFirstZone), kNotYet);
    auto& copies = *m_pLord->getLogin().mutable_copyinfo(0);
    copies.set_copyzoneprogress(0, 2);
    EXPECT_EQ(claim(kWinFirstZone), kDone);
}

// Notes a training and a victory while an earlier mission is still open. When the missions that
// ask for them come, they can be claimed without another deed.
TEST_P(FirstHoursTest, WhatHeHasDoneBeforeItWasAskedForCounts) {
    auto& tasks = *m_pLord->getLogin().mutable_maintaskinfo();
    // A claim moves this first entry on to the next mission, so tasks shows his progress
    // throughout the test.
    tasks[0].set_taskid(kRaiseFirstStar);
    const auto trainSome = [this](int count) {
        noteDeed(m_oWorld, *m_pLord, "produceEnd", {.value = count, .kind = soldier(kSpearmen)});
    };
    trainSome(38);
    const MissionDeed beaten{.value = static_cast<int>(Order::Wild), .kind = 6};
    noteDeed(m_oWorld, *m_pLord, "battleEnd", beaten);

    // Status 1 marks a mission as fulfilled. The two in between have nothing to do with the noted
    // deeds and are passed over this way; the two in the loop get no such help.
    tasks[0].set_taskstatus(1);
    EXPECT_EQ(claim(kRaiseFirstStar), kDone);
    tasks[0].set_taskstatus(1);
    EXPECT_EQ(claim(kRaiseHallAgain), kDone);
    for (const int mission : {kTrainFirstSoldiers, kWinNextBattle}) {
        EXPECT_EQ(getMission(*m_pLord), mission);
        EXPECT_EQ(claim(mission), kDone) << mission;
    }
    // One victory is one mission's, and nobody catches the captain before he has come.
    EXPECT_EQ(tasks.size(), 1);
    // The same victory is noted during an earlier mission than the third battle. It must not be
    // saved up for that one, so the claim at the end stays kNotYet.
    tasks[0].set_taskid(kStopRiders);
    noteDeed(m_oWorld, *m_pLord, "battleEnd", beaten);
    tasks[0].set_taskstatus(1);
    EXPECT_EQ(claim(kStopRiders), kDone);
    EXPECT_EQ(claim(kWinThirdBattle), kNotYet);
}

// Lets the riders attack spearmen and archers, 80 and 140 of each, with 20 led spearmen standing
// at the city. The losses must stay within bounds that depend on the kind, and the report must
// show as many riders as were announced.
TEST_P(FirstHoursTest, WhoeverStopsTheRidersPaysForItAndWins) {
    constexpr int kArchers = 14;
    constexpr int kHiredRider = 15025;
    constexpr int kVeterans = 20;
    EXPECT_TRUE(TranslateUI(Text::GuideChooseSoldiers).starts_with(std::to_string(kRidersAtGate)))
        << "so many come as are announced";
    auto& troops = *m_pLord->getLogin().mutable_troopinfo();
    const auto isFormed = [](const TroopInfo& one) { return one.type() == static_cast<int>(TroopType::Formed); };
    for (const int kind : {kSpearmen, kArchers}) {
        for (const int guards : {80, 140}) {
            SCOPED_TRACE(testing::Message() << guards << " of kind " << kind);
            // Garrison, infirmary, news and led troop are all set up anew in each round, because a
            // raid changes them and the sums below would mix two rounds.
            TroopInfo& garrison = m_pLord->getGarrison();
            garrison.clear_teaminfo();
            m_pLord->getInfirmary().clear_teaminfo();
            m_pLord->missed.clear();
            addSoldiers(garrison, soldier(kind), guards, m_oWorld.makeId());
            eraseFrom(&troops, isFormed);
            TroopInfo& led = *troops.Add();
            led.set_id(m_oWorld.makeId());
            led.set_type(static_cast<int>(TroopType::Formed));
            led.set_nodeid(m_pLord->getCity().nodeid());
            led.set_status(static_cast<int>(TroopStatus::Standing));
            addSoldiers(led, soldier(kSpearmen), kVeterans, m_oWorld.makeId());
            // Earlier rounds may have brought him riders, so only the difference counts. Horses
            // are caught by archers, none by spearmen.
            const int hired = m_pLord->countProps(kHiredRider);
            raidGate(m_oWorld, *m_pLord, soldier(kind));
            EXPECT_EQ(m_pLord->countProps(kHiredRider) - hired, kind == kArchers ? kHorsesCaught : 0);
            ASSERT_EQ(m_pLord->missed.size(), 1U);
            int riders = 0;
            // In a battle report roleinfo(0) is the attacker and roleinfo(1) the defender. A
            // team's count is how many men came and its countex how many of them fell.
            for (const auto& team : m_pLord->missed[0].battleend().roleinfo(0).troopinfo(0).teaminfo())
                riders += team.count();
            EXPECT_EQ(riders, kRidersAtGate);
            // With 80 guards there are 100 men. At least 12 must be lost, and at most 33 for
            // spearmen or 75 for archers, as the divisions round down.
            const int all = guards + kVeterans;
            // Whoever lies in the infirmary is no longer in either troop and counts as lost here.
            // Therefore the check on the infirmary can ask for half of this number.
            const int lost = all - countMen(m_pLord->getGarrison()) - countMen(*std::ranges::find_if(troops, isFormed));
            EXPECT_GE(lost, all / 8) << "nobody stops so many for nothing";
            EXPECT_LE(lost, kind == kSpearmen ? all / 3 : 3 * all / 4) << "horses fear spears";
            EXPECT_GE(countMen(m_pLord->getInfirmary()), lost / 2) << "most of them get up again";
        }
    }
}

// Three formed troops have the city as their node, and only the status tells them apart. Those who
// stand inside or outside must fight beside the garrison, while the one on the march must not
// appear in the report.
TEST_P(FirstHoursTest, WhoeverIsAtHomeHoldsTheGateWithTheNewSoldiers) {
    constexpr int kArchers = 14;
    constexpr int kLed = 40;
    auto& troops = *m_pLord->getLogin().mutable_troopinfo();
    eraseFrom(&troops, [](const TroopInfo& one) { return one.type() == static_cast<int>(TroopType::Formed); });
    for (const auto& [name, status] : {std::pair{"Outside", TroopStatus::Standing},
                                       {"Inside", TroopStatus::StandingInside},
                                       {"Away", TroopStatus::Marching}}) {
        TroopInfo& troop = *troops.Add();
        troop.set_id(m_oWorld.makeId());
        troop.set_name(name);
        troop.set_type(static_cast<int>(TroopType::Formed));
        troop.set_nodeid(m_pLord->getCity().nodeid());
        troop.set_status(static_cast<int>(status));
        addSoldiers(troop, soldier(kSpearmen), kLed, m_oWorld.makeId());
    }
    m_pLord->getGarrison().clear_teaminfo();
    addSoldiers(m_pLord->getGarrison(), soldier(kArchers), kLed, m_oWorld.makeId());
    raidGate(m_oWorld, *m_pLord, soldier(kArchers));
    std::set<std::string> guards;
    // The raid is the latest news, hence the last entry; roleinfo(1) lists the troops that
    // defended.
    for (const auto& troop : m_pLord->missed.back().battleend().roleinfo(1).troopinfo())
        guards.insert(troop.troopname());
    EXPECT_EQ(guards, (std::set<std::string>{m_pLord->getGarrison().name(), "Outside", "Inside"}));
    // 120 men defend: 40 in the garrison and 40 in each standing troop. More than 60 must be left,
    // but fewer than 120, since the fight has to cost something.
    int men = countMen(m_pLord->getGarrison());
    for (const TroopInfo& troop : troops) {
        if (troop.type() == static_cast<int>(TroopType::Formed) && troop.name() != "Away") men += countMen(troop);
    }
    EXPECT_GT(men, 3 * kLed / 2) << "together most of them are left";
    EXPECT_LT(men, 3 * kLed);
}

// Tests the exact border between holding and losing the gate for both kinds: the needed number
// holds it, one man fewer doesn't.
TEST_P(FirstHoursTest, WhereTooFewHoldTheGateTheRidersRobHim) {
    constexpr int kArchers = 14;
    constexpr int kHiredRider = 15025;
    eraseFrom(m_pLord->getLogin().mutable_troopinfo(),
              [](const TroopInfo& one) { return one.type() == static_cast<int>(TroopType::Formed); });
    for (const auto& [kind, needed] : {std::pair{kSpearmen, kSpearmenNeeded}, {kArchers, kArchersNeeded}}) {
        for (const bool areEnough : {true, false}) {
            SCOPED_TRACE(testing::Message() << "kind " << kind << ", enough: " << areEnough);
            m_pLord->getGarrison().clear_teaminfo();
            m_pLord->missed.clear();
            addSoldiers(m_pLord->getGarrison(), soldier(kind), areEnough ? needed : needed - 1, m_oWorld.makeId());
            const int64_t grain = m_pLord->getCity().totalgrain();
            const int hired = m_pLord->countProps(kHiredRider);
            // raidGate answers whether the riders have won, so it is true just where there were
            // too few. Grain is stolen in that case only, and the report must name the same amount
            // that is missing from his stores.
            EXPECT_EQ(raidGate(m_oWorld, *m_pLord, soldier(kind)), !areEnough);
            ASSERT_EQ(m_pLord->missed.size(), 1U);
            const int stolen = m_pLord->missed[0].battleend().roleinfo(0).troopinfo(0).robgrain();
            EXPECT_EQ(stolen > 0, !areEnough);
            EXPECT_EQ(m_pLord->getCity().totalgrain(), grain - stolen);
            // Where the gate falls nobody is left in the garrison, and where it holds somebody is.
            EXPECT_EQ(countMen(m_pLord->getGarrison()) > 0, areEnough);
            if (!areEnough) EXPECT_EQ(m_pLord->countProps(kHiredRider), hired) << "nobody has caught a horse";
        }
    }
}

// Follows the main line to four battles and tries out every camp at each of them. The trial
// attacks use a copy of the lord, so the real one meets each battle with what the missions have
// given him. Checked are the number of camps and men, the share he loses, and whether numbers,
// props and hidden guards make the difference they should.
TEST_P(FirstHoursTest, TheFirstFightIsEasyThenComeAChoiceASurpriseAndLordVarnsCamp) {
    constexpr int kBanner = 15018;
    // The bounds for men count the robbers in one camp, and troops is how many bands they form.
    // Losses are shares of the men sent, so 0.06 means 6 of 100.
    struct Case {
        int mission;
        int camps;
        size_t troops;
        int leastMen;
        int mostMen;
        double leastLosses;
        double mostLosses;
        /// What he has for the fight.
        std::vector<int> props = {};
        /// Who come without warning.
        int hidden = 0;
        /// Whoever has lost most of his men loses.
        bool isClose = false;
    };
    const auto listCamps = [this] {
        std::set<int> nodes;
        for (const auto& land : m_pLord->getLogin().wildinfo())
            if (isCamp(land)) nodes.insert(land.nodeid());
        return nodes;
    };
    // Lives outside the loop over the cases, so that each case goes on where the last one stopped
    // instead of doing missions twice.
    int number = kFirst;
    // known holds the camps which an earlier case has already measured, freed the places of those
    // he has beaten so far. Both grow over all cases.
    std::set<int> known;
    std::set<int> freed;
    for (const Case& c : {Case{kWinFirstBattle, 2, 1, 8, 30, 0.06, 0.23},
                          {kWinNextBattle, 2, 2, 20, 90, 0.3, 0.55, {}, 0, true},
                          {kWinThirdBattle, 2, 2, 40, 130, 0.1, 0.32, {kBanner}, 20, true},
                          {kWinWithRiders, 1, 2, 30, 120, 0.3, 0.5}}) {
        SCOPED_TRACE(c.mission);
        for (; number < c.mission; ++number) {
            // Taken before and after each mission, since the camps that have vanished between the
            // two are the ones he has freed.
            const std::set<int> before = listCamps();
            const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(number);
            fulfil(*mission);
            heal();
            EXPECT_EQ(claim(number), kDone);
            pass(30);
            const std::set<int> after = listCamps();
            const auto left = freed.size();
            // set_difference needs sorted input, which both sets give. With camps 3, 5 and 8
            // before and 3 and 8 after, it adds 5 to freed.
            std::ranges::set_difference(before, after, std::inserter(freed, freed.end()));
            const bool isFight = mission->getJudgeId1() == static_cast<int>(Order::Wild);
            // The bool counts as 1 or 0: a battle frees exactly one camp, any other mission none.
            EXPECT_EQ(freed.size() - left, isFight) << "only those whom he beats leave";
            EXPECT_TRUE(std::ranges::none_of(after, [&freed](int node) { return freed.contains(node); }))
                << "and nobody comes back there";
        }
        const auto attack = [&](int nodeId, const std::vector<int>& props, double part = 1) {
            // The copy takes the losses, so that any number of attacks can start with the same
            // men. The troop is looked up in the copy, because a reference into the real lord
            // would let him bleed.
            Lord lord = *m_pLord;
            TroopInfo& troop = *std::ranges::find(*lord.getLogin().mutable_troopinfo(), 1, &TroopInfo::type);
            // Who has been trained since comes along.
            for (const TeamInfo& team : lord.getGarrison().teaminfo())
                addSoldiers(troop, team.soldiertype(), team.quantity(), team.id());
            // Scales every team and rounds down: with a part of 0.4, a team of 38 becomes 15.
            for (TeamInfo& team : *troop.mutable_teaminfo())
                team.set_quantity(static_cast<int>(part * team.quantity()));
            // What he takes into the fight is kept for each troop under its id, so the id must be
            // that of the troop sent below.
            lord.battleProps[troop.id()] = props;
            // The call below needs its leading colons, because the fixture has a fight of its own
            // which would hide the one of the world.
            battleEnd battle;
            ::fight(m_oWorld, {&lord}, {{lord, troop, static_cast<int>(Order::Wild)}}, findGoal(m_oWorld, lord, nodeId),
                    battle);
            return battle;
        };
        // The sums are doubles, since a division of whole numbers would make 0 of every share
        // below one.
        const auto getLosses = [](const battleEnd& battle) {
            double sent = 0;
            double lost = 0;
            for (const auto& team : battle.roleinfo(0).troopinfo(0).teaminfo()) {
                sent += team.count();
                lost += team.countex();
            }
            return lost / sent;
        };
        // A victory over robbers is told by its loot: the report lists props only for whoever has
        // won.
        const auto hasWon = [](const battleEnd& battle) { return battle.propinfo_size() > 0; };
        int camps = 0;
        int sleepers = 0;
        const auto lands = m_pLord->getLogin().wildinfo();
        for (const auto& land : lands) {
            if (!isCamp(land)) continue;
            SCOPED_TRACE(land.basewildid());
            const battleEnd battle = attack(land.nodeid(), {});
            // Lord Varn's camp belongs to the mission with riders and all other camps to the
            // others, so a camp fits when both sides are true or both false.
            const bool isSent = (getKind(land) == kVarnsOwnCamp) == (c.mission == kWinWithRiders);
            if (!isSent) {
                // Camps he isn't sent to are tried as well: he would beat the ordinary ones, but
                // Lord Varn's is still too strong for him.
                EXPECT_EQ(hasWon(battle), getKind(land) != kVarnsOwnCamp) << "nobody storms Lord Varn's camp yet";
                continue;
            }
            ++camps;
            // Measured with the props of the case, while battle above was fought without any.
            const double losses = getLosses(attack(land.nodeid(), c.props));
            // insert reports whether the camp is new and remembers it at the same time, so it has
            // to come first in the condition. An old camp needs only to have become easy, except
            // where hidden men have joined it.
            if (!known.insert(land.nodeid()).second && c.hidden == 0 && getKind(land) != kVarnsOwnCamp) {
                EXPECT_LT(losses, kFairLoss) << "he has grown since";
                continue;
            }
            int men = 0;
            for (const auto& troop : battle.roleinfo(1).troopinfo()) {
                for (const auto& band : troop.teaminfo()) men += band.count();
            }
            // The sum of the guards that the land shows. Anyone beyond that in the report came
            // without warning.
            int announced = 0;
            for (const WildGuard& guard : getWildGuards(*WildNode::create(land.basewildid()))) announced += guard.count;
            // Where the captain sleeps only half of the hidden men take part: of 20 in the third
            // battle, 10 are added there and 20 in the other camp.
            const bool hasSleeper = c.hidden > 0 && sleepsCaptain(land.basewildid() % 1000);
            sleepers += hasSleeper ? 1 : 0;
            EXPECT_EQ(men, announced + (hasSleeper ? c.hidden / 2 : c.hidden));
            EXPECT_TRUE(hasWon(battle)) << "he has done what he was told";
            EXPECT_GE(losses, c.leastLosses);
            EXPECT_LE(losses, c.mostLosses);
            EXPECT_GE(men, c.leastMen);
            EXPECT_LE(men, c.mostMen);
            EXPECT_EQ(battle.roleinfo(1).troopinfo_size(), c.troops);
            if (!c.isClose) continue;
            // In a close battle he must lose with four tenths of his men. A banner or 1.4 times
            // the men must each lower his losses, so that he has more than one way to prepare.
            EXPECT_FALSE(hasWon(attack(land.nodeid(), {}, 0.4)));
            EXPECT_LT(getLosses(attack(land.nodeid(), {kBanner})), getLosses(battle));
            EXPECT_LT(getLosses(attack(land.nodeid(), {}, 1.4)), getLosses(battle)) << "or he trains more men";
        }
        EXPECT_EQ(camps, c.camps);
        // Just one of the camps may have the sleeping captain, or there would be nothing to
        // choose.
        EXPECT_EQ(sleepers, c.hidden > 0 ? 1 : 0) << "who reads the signs has an easier fight";
    }
}

// Takes his men away one by one and watches how hard each camp looks to him. The judgement may
// stay the same or get worse, but must never improve.
TEST_P(FirstHoursTest, NoFightGetsEasierForWhoHasLostMen) {
    // Three steps are compared and not the losses themselves, so small swings within a step don't
    // matter.
    const auto getPrice = [](double losses) { return losses < kEasyLoss ? 0 : losses < kFairLoss ? 1 : 2; };
    for (const auto& [mission, most] : {std::pair{kWinFirstBattle, 15}, {kWinNextBattle, 60}, {kWinThirdBattle, 80}}) {
        m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(mission);
        // Cleared once for each mission and not in the loop over the men, so he keeps facing the
        // camps which came when he had the most.
        m_pLord->getLogin().clear_wildinfo();
        std::map<int, int> prices;
        // Stops above a quarter of the start: with 60 men it tries 60 down to 16.
        for (int men = most; men > most / 4; --men) {
            m_pLord->getLogin().clear_troopinfo();
            TroopInfo& troop = addTroop(m_oWorld, *m_pLord, "Spears");
            addSoldiers(troop, soldier(kSpearmen), men, m_oWorld.makeId());
            bringRobbers(m_oWorld, *m_pLord);
            for (const auto& land : m_pLord->getLogin().wildinfo()) {
                if (!isCamp(land) || getKind(land) == kVarnsOwnCamp) continue;
                SCOPED_TRACE(formatStr("Mission %d, camp %d, %d men", mission, land.basewildid(), men));
                const int price =
                    getPrice(foreseeLosses(m_oWorld, *m_pLord, troop, findGoal(m_oWorld, *m_pLord, land.nodeid())));
                // exchange stores the new step and returns the one for the man more before it. A
                // camp that is new in the map starts at 0, so its first comparison always holds.
                EXPECT_GE(price, std::exchange(prices[land.nodeid()], price));
            }
        }
    }
}

// He has two heroes but only one troop of 40 spearmen, led by the first. The camps have to be
// measured so that this one troop still gets away with at most 55 of 100 lost.
TEST_P(FirstHoursTest, WhoeverHasSharedHisMenAmongTwoHeroesBeatsRobbersWithOneOfThem) {
    constexpr double kMostLosses = 0.55;
    auto& heroes = *m_pLord->state.mutable_getheroesinfo();
    while (heroes.heroinfo_size() < 2) heroes.add_heroinfo();
    for (const int mission : {kWinNextBattle, kWinThirdBattle}) {
        m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(mission);
        m_pLord->getLogin().clear_wildinfo();
        m_pLord->getLogin().clear_troopinfo();
        TroopInfo& troop = addTroop(m_oWorld, *m_pLord, "Spears");
        troop.set_heroid(1);
        addSoldiers(troop, soldier(kSpearmen), 40, m_oWorld.makeId());
        // Comes after the troop is ready, since this is the lord whom the robbers are brought for.
        // The list of lands was emptied above, so no camp from the mission before remains.
        bringRobbers(m_oWorld, *m_pLord);
        for (const auto& land : m_pLord->getLogin().wildinfo()) {
            if (!isCamp(land) || getKind(land) == kVarnsOwnCamp) continue;
            SCOPED_TRACE(formatStr("Mission %d, camp %d", mission, land.basewildid()));
            EXPECT_LE(foreseeLosses(m_oWorld, *m_pLord, troop, findGoal(m_oWorld, *m_pLord, land.nodeid())),
                      kMostLosses);
        }
    }
}

// The opposite bound: even 250 spearmen must expect to lose at least 15 of 100 in each ordinary
// camp. Lands are cleared for each size, so every round gets camps of its own.
TEST_P(FirstHoursTest, TheCaptainsMenAreNoEasyPreyHoweverManyComeForHim) {
    constexpr double kLeastLosses = 0.15;
    m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(kWinThirdBattle);
    for (const int soldiers : {100, 160, 250}) {
        m_pLord->getLogin().clear_troopinfo();
        m_pLord->getLogin().clear_wildinfo();
        TroopInfo& troop = addTroop(m_oWorld, *m_pLord, "Spears");
        troop.set_heroid(1);
        addSoldiers(troop, soldier(kSpearmen), soldiers, m_oWorld.makeId());
        bringRobbers(m_oWorld, *m_pLord);
        for (const auto& land : m_pLord->getLogin().wildinfo()) {
            if (!isCamp(land) || getKind(land) == kVarnsOwnCamp) continue;
            SCOPED_TRACE(formatStr("Camp %d, %d men", land.basewildid(), soldiers));
            EXPECT_GE(foreseeLosses(m_oWorld, *m_pLord, troop, findGoal(m_oWorld, *m_pLord, land.nodeid())),
                      kLeastLosses);
        }
    }
}

// From one man to 400 there must be several ordinary camps, and the captain must sleep in exactly
// one of them, so that looking for the signs is always worth it.
TEST_P(FirstHoursTest, TheCaptainSleepsInOneCampHoweverWeakHisGuestIs) {
    m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(kWinThirdBattle);
    for (const int soldiers : {1, 20, 60, 100, 400}) {
        SCOPED_TRACE(soldiers);
        m_pLord->getLogin().clear_troopinfo();
        addSoldiers(addTroop(m_oWorld, *m_pLord, "Spears"), soldier(kSpearmen), soldiers, m_oWorld.makeId());
        m_pLord->getLogin().clear_wildinfo();
        bringRobbers(m_oWorld, *m_pLord);
        int camps = 0;
        int sleepers = 0;
        for (const auto& land : m_pLord->getLogin().wildinfo()) {
            if (!isCamp(land) || getKind(land) == kVarnsOwnCamp) continue;
            ++camps;
            // The signs go with the level, which is the last three digits of the land's id.
            sleepers += sleepsCaptain(land.basewildid() % 1000) ? 1 : 0;
        }
        EXPECT_GT(camps, 1);
        EXPECT_EQ(sleepers, 1);
    }
}

// He attacks the camp with the chest twice with too few men and then with enough. Each defeat
// leaves fewer robbers for the next attempt, yet the loot at the end must be what was promised
// before the first one.
TEST_P(FirstHoursTest, WhoeverHasLostToRobbersMeetsThoseWhoAreLeftAndFindsAllThatWasPromised) {
    m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(kWinNextBattle);
    m_pLord->getLogin().clear_troopinfo();
    TroopInfo& troop = addTroop(m_oWorld, *m_pLord, "Spears");
    addSoldiers(troop, soldier(kSpearmen), 80, m_oWorld.makeId());
    bringRobbers(m_oWorld, *m_pLord);
    auto* lands = m_pLord->getLogin().mutable_wildinfo();
    const auto* chest = findIn(lands, [](const auto& land) { return isChestCamp(getKind(land)); });
    ASSERT_NE(chest, nullptr);
    // Reads the land's id through chest each time, so it shows what thinOut has made of the camp.
    // That works only while the list of lands isn't rebuilt.
    const auto countGuards = [&] {
        int guards = 0;
        for (const WildGuard& guard : getWildGuards(*WildNode::create(chest->basewildid()))) guards += guard.count;
        return guards;
    };
    // The troop is filled anew for each attempt, so losses don't carry over. The node is copied
    // when the lambda is made and stays the same for all attempts.
    const auto attack = [&, nodeId = chest->nodeid()](int men, battleEnd& battle) {
        troop.clear_teaminfo();
        addSoldiers(troop, soldier(kSpearmen), men, m_oWorld.makeId());
        return ::fight(m_oWorld, {m_pLord}, {{*m_pLord, troop, static_cast<int>(Order::Wild)}},
                       findGoal(m_oWorld, *m_pLord, nodeId), battle);
    };
    const int level = chest->basewildid() % 1000;
    // Worked out from the level before any attack, because thinning the camp may change its id and
    // with it the level.
    const Rewards promised = getWildLoot(28, level, kWinNextBattle, m_pLord->getLevel(iTYPE_TOWN_HALL));
    // before is counted again after each attempt, so the second defeat is measured against the
    // camp that the first one left.
    for (int before = countGuards(), attempts = 0; attempts < 2; before = countGuards(), ++attempts) {
        battleEnd lost;
        // A third of the robbers' number must not be enough to win; otherwise the rest of the loop
        // would test nothing.
        ASSERT_FALSE(attack(before / 3, lost));
        int left = 0;
        for (const auto& guards : lost.roleinfo(1).troopinfo())
            for (const auto& team : guards.teaminfo()) left += team.count() - team.countex();
        thinOut(m_oWorld, *m_pLord, chest->nodeid(), lost);
        EXPECT_LT(left, before);
        // The camp can't always have exactly as many as survived. It may fall short by up to two
        // men but must never have more.
        EXPECT_LE(countGuards(), left);
        EXPECT_GE(countGuards(), left - 2);
    }
    battleEnd won;
    ASSERT_TRUE(attack(80, won));
    // Only rewards that are props are looked for, each exactly once in the report. Those of
    // another type are skipped, as get_if gives null for them.
    for (const Reward& one : promised) {
        if (const int* prop = std::get_if<int>(&one.what))
            EXPECT_EQ(std::ranges::count(won.propinfo(), *prop, &battleEnd::PropInfo::id), 1) << *prop;
    }
    const auto coins = std::ranges::find(won.propinfo(), 15012, &battleEnd::PropInfo::id);
    ASSERT_NE(coins, won.propinfo().end());
    // The last promised reward is the coins, so their amount is compared with that entry; a change
    // to the order of the loot must be followed here.
    EXPECT_EQ(coins->count(), promised.back().amount);
}

// Camps may depend on the mission but not on his men, neither after they have come nor before.
// Otherwise he would be punished for training.
TEST_P(FirstHoursTest, RobbersStayAsManyWhateverHeTrainsOrLoses) {
    // Calls both ways by which lands may appear before it looks, so a change by either would show
    // up in the comparison.
    const auto listCamps = [this] {
        ask("getWildMapInfo", {id(), m_pLord->getCity().id()});
        bringRobbers(m_oWorld, *m_pLord);
        std::map<int, int> camps;
        for (const auto& land : m_pLord->getLogin().wildinfo()) camps[land.id()] = land.basewildid();
        return camps;
    };
    for (const int mission : {kWinFirstBattle, kWinNextBattle, kWinThirdBattle, kWinWithRiders}) {
        SCOPED_TRACE(mission);
        m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(mission);
        m_pLord->getLogin().clear_wildinfo();
        m_pLord->getLogin().clear_troopinfo();
        TroopInfo& troop = addTroop(m_oWorld, *m_pLord, "Spears");
        addSoldiers(troop, soldier(kSpearmen), 100, m_oWorld.makeId());
        const std::map<int, int> before = listCamps();
        for (const int men : {300, 20}) {
            troop.mutable_teaminfo(0)->set_quantity(men);
            EXPECT_EQ(listCamps(), before) << men;
        }
        // Cleared lands come back as new entries, so here only the ids of the land types are
        // compared, without the keys. The sum is the one of getKind, keeping camps only.
        const auto listKinds = [&] {
            std::vector<int> kinds;
            for (const auto& [id, kind] : listCamps())
                if (kind % 1'000'000 / 1000 > 20) kinds.push_back(kind);
            return kinds;
        };
        const std::vector<int> kinds = listKinds();
        troop.mutable_teaminfo(0)->set_quantity(300);
        m_pLord->getLogin().clear_wildinfo();
        EXPECT_EQ(listKinds(), kinds) << "whoever has trained more before they came doesn't meet more";
    }
}

// Claiming the mission before must already bring lands to see, and logging in must bring back a
// neighbour whom a later mission needs.
TEST_P(FirstHoursTest, WhoeverAMissionSendsHimToIsThere) {
    constexpr int kBeforeRobbers = 17022;
    auto& task = *m_pLord->getLogin().mutable_maintaskinfo(0);
    task.set_taskid(kBeforeRobbers);
    task.set_taskstatus(1);
    m_pLord->getLogin().clear_wildinfo();
    EXPECT_EQ(claim(kBeforeRobbers), kDone);
    EXPECT_FALSE(m_pLord->getLogin().wildinfo().empty());

    // He has moved since, or comes from a time before there were peasants.
    task.set_taskid(kRobPeasant);
    // Far from his old home the peasant is no longer a neighbour. The next login has to notice
    // that and settle a new one, which makes one lord more in the world.
    moveHome(*m_pLord, findFreeNode(m_oWorld, GetParam() + 1), 0);
    const size_t lords = m_oWorld.getLords().size();
    logIn();
    EXPECT_EQ(m_oWorld.getLords().size(), lords + 1);
    EXPECT_FALSE(hob().getGarrison().teaminfo().empty());
}

// Visits every mission that asks for a victory in the wild, with an empty map each time, and
// expects robbers one second later.
TEST_P(FirstHoursTest, WhoHasBeatenAllRobbersBeforeFindsOthersWhereHeIsSent) {
    constexpr int kPlaces = 4;
    addSoldiers(addTroop(m_oWorld, *m_pLord, "Spears"), soldier(kSpearmen), 60, m_oWorld.makeId());
    auto& task = *m_pLord->getLogin().mutable_maintaskinfo(0);
    m_oWorld.enter(*m_pLord);
    int missions = 0;
    // Ends at the first number without a row, so it goes past kLast for as long as the table goes
    // on.
    for (int number = kFirst; const auto mission = rowsOf<MissionPrimaryCfg>().find(number); ++number) {
        const Route* route = findRoute(mission->getServiceKey(), mission->getEventKey());
        const bool isBattle = route != nullptr && route->message == std::string_view("battleEnd");
        if (!isBattle || mission->getJudgeId1() != static_cast<int>(Order::Wild)) continue;
        SCOPED_TRACE(number);
        ++missions;
        task.set_taskid(number);
        m_pLord->getLogin().clear_wildinfo();
        pass(1);
        const auto camps = std::ranges::count_if(m_pLord->getLogin().wildinfo(), isCamp);
        // A mission may ask for more victories than there are places: for 10 of them, 4 camps at
        // once are enough.
        EXPECT_GE(camps, std::min(mission->getJudge1_value1(), kPlaces));
    }
    EXPECT_GT(missions, 10);
    m_oWorld.leave();
}

// Brings Lord Varn's camp for four mixtures of spearmen and riders, the last with riders only. Its
// id holds its kind and level, so equal ids mean that hired riders never change how strong it is.
TEST_P(FirstHoursTest, RidersMakeLordVarnsCampNoWeaker) {
    constexpr int kRiders = 13;
    m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(kWinWithRiders);
    std::vector<int> camps;
    // Those whom he has hired follow his second hero, and may be more than all others.
    for (const auto& [spearmen, riders] : {std::pair{40, 0}, {40, 20}, {40, 60}, {0, 60}}) {
        m_pLord->getLogin().clear_wildinfo();
        m_pLord->getLogin().clear_troopinfo();
        for (const auto& [kind, men] : {std::pair{kSpearmen, spearmen}, {kRiders, riders}}) {
            // An empty troop would be there to be counted although it has nobody in it, so the
            // kind is left out.
            if (men == 0) continue;
            TroopInfo& troop = addTroop(m_oWorld, *m_pLord, kind == kRiders ? "Riders" : "Spears");
            troop.set_heroid(kind);
            addSoldiers(troop, soldier(kind), men, m_oWorld.makeId());
        }
        bringRobbers(m_oWorld, *m_pLord);
        const auto* camp = findIn(m_pLord->getLogin().mutable_wildinfo(),
                                  [](const auto& one) { return getKind(one) == kVarnsOwnCamp; });
        ASSERT_NE(camp, nullptr);
        camps.push_back(camp->basewildid());
    }
    EXPECT_THAT(camps, testing::Each(camps.front()));
}

// Storms each castle nearby once with spearmen and once with riders, 130 men each. At least one
// must be easy, one too strong, and one far cheaper for riders than for spearmen.
TEST_P(FirstHoursTest, OfHisNeighboursOneIsEasyOneFearsRidersAndOneIsTooStrong) {
    constexpr int kRiders = 13;
    constexpr int kMen = 130;
    /// Which part of his men he would lose who takes the castle; 1 where he fails.
    const auto storm = [&](Lord& neighbour, int kind) {
        // The neighbour is the real one and loses men in the fight. His garrison is put back
        // afterwards, or the second attack would find the castle weakened by the first.
        const TroopInfo garrison = neighbour.getGarrison();
        m_pLord->getLogin().clear_troopinfo();
        TroopInfo& troop = addTroop(m_oWorld, *m_pLord, "Stormers");
        addSoldiers(troop, soldier(kind), kMen, m_oWorld.makeId());
        battleEnd battle;
        const bool hasWon =
            ::fight(m_oWorld, {m_pLord, &neighbour}, {{*m_pLord, troop, static_cast<int>(Order::Occupy)}},
                    findGoal(m_oWorld, *m_pLord, neighbour.getCity().nodeid()), battle);
        neighbour.getGarrison() = garrison;
        // With 91 of 130 men left the share is 1 - 0.7 = 0.3. The double keeps the division from
        // rounding down to 0.
        return hasWon ? 1 - double{1} * countMen(troop) / kMen : 1;
    };
    constexpr int kNear = 12;
    int fearRiders = 0;
    std::vector<int> easy;
    std::vector<int> tooStrong;
    for (const auto& lord : m_oWorld.getLords()) {
        const int men = countMen(lord->getGarrison());
        const bool isNear = getLevelNear(*m_pLord, lord->getCity().nodeid()) <= kNear;
        // Leaves out lords with an account, those too far away, empty castles, the big ones above
        // 1000 men, and the peasant, who has missions of his own.
        if (!lord->getAccount().empty() || !isNear || men == 0 || men > 1000 || isPeasant(*lord)) continue;
        const double spears = storm(*lord, kSpearmen);
        // Counts a castle if riders lose less than 0.7 of what spearmen lose there: for 0.5 with
        // spears it must be under 0.35.
        fearRiders += storm(*lord, kRiders) < 0.7 * spears ? 1 : 0;
        if (spears < kEasyLoss) easy.push_back(lord->getCity().totalgrain());
        if (spears == 1) tooStrong.push_back(lord->getCity().totalgrain());
    }
    EXPECT_GE(fearRiders, 1);
    ASSERT_FALSE(easy.empty());
    ASSERT_FALSE(tooStrong.empty());
    // Even the poorest of the strong castles must hold more than twice the grain of the richest
    // easy one.
    EXPECT_GT(std::ranges::min(tooStrong), 2 * std::ranges::max(easy)) << "they are worth coming back for";
}

// He has no troop at all, not even a garrison. Camps must come although there are no men by which
// to measure them.
TEST_P(FirstHoursTest, WhereNobodyHasSoldiersRobbersCampAllTheSame) {
    for (const int mission : {kWinNextBattle, kSeeFamousTown}) {
        m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(mission);
        *m_pLord->getLogin().mutable_troopinfo() = google::protobuf::RepeatedPtrField<TroopInfo>();
        m_pLord->getLogin().clear_wildinfo();
        bringRobbers(m_oWorld, *m_pLord);
        findWild(m_oWorld, *m_pLord);
        EXPECT_TRUE(std::ranges::any_of(m_pLord->getLogin().wildinfo(), isCamp)) << mission;
    }
}

// Long after the main line he is tried with 300, 3000 and 40'000 spearmen, and the level of Lord
// Varn's camp has to rise with each step.
TEST_P(FirstHoursTest, LordVarnIsStrongerTheMoreSoldiersAGrownLordHas) {
    m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(kSeeFamousTown);
    constexpr int64_t kDay = 86'400'000;
    int last = 0;
    for (const int soldiers : {300, 3000, 40'000}) {
        // The lands aren't cleared between the rounds; only a day goes by before findWild is
        // called again.
        m_lNow += kDay;
        m_pLord->getLogin().clear_troopinfo();
        TroopInfo& troop = addTroop(m_oWorld, *m_pLord, "Spears");
        troop.set_heroid(1);
        addSoldiers(troop, soldier(kSpearmen), soldiers, m_oWorld.makeId());
        findWild(m_oWorld, *m_pLord);
        const auto* camp = findIn(m_pLord->getLogin().mutable_wildinfo(),
                                  [](const auto& one) { return getKind(one) == kVarnsOwnCamp; });
        ASSERT_NE(camp, nullptr);
        const int level = camp->basewildid() % 1000;
        EXPECT_GT(level, last) << soldiers;
        last = level;
    }
}

// Does every mission before kWinWithRiders, then compares riders with axemen at Lord Varn's camp,
// and at last fights there and at another camp to see which victory counts.
TEST_P(FirstHoursTest, OnlyLordVarnsCampCountsWhereHeIsSentAgainstHim) {
    for (int number = kFirst; number < kWinWithRiders; ++number) {
        fulfil(*rowsOf<MissionPrimaryCfg>().find(number));
        ASSERT_EQ(claim(number), kDone);
        pass(30);
    }
    const auto& lands = m_pLord->getLogin().wildinfo();
    const auto isVarnsCamp = [](const auto& one) { return getKind(one) == kVarnsOwnCamp; };
    const Goal camp = findGoal(m_oWorld, *m_pLord, std::ranges::find_if(lands, isVarnsCamp)->nodeid());
    constexpr int kCaptainsRiders = 30;
    constexpr int kHiredRider = 123030;
    constexpr int kHiredAxeman = 123050;
    for (const bool ride : {true, false}) {
        // A copy, so that his real troop keeps its men for the fights further down. foreseeLosses
        // only estimates and needs no march.
        TroopInfo troop = *std::ranges::find(m_pLord->getLogin().troopinfo(), 1, &TroopInfo::type);
        troop.clear_teaminfo();
        addSoldiers(troop, ride ? kHiredRider : kHiredAxeman, kCaptainsRiders, m_oWorld.makeId());
        const double losses = foreseeLosses(m_oWorld, *m_pLord, troop, camp);
        EXPECT_EQ(losses < kFairLoss, ride) << "his archers fear riders: " << losses;
    }
    // The ordinary camp must come first. After Lord Varn's the status would be 1 already, and a
    // victory that wrongly counts couldn't be seen.
    for (const bool isVarns : {false, true}) {
        const auto camp = std::ranges::find_if(
            lands, [=](const auto& one) { return isCamp(one) && (getKind(one) == kVarnsOwnCamp) == isVarns; });
        ASSERT_NE(camp, lands.end());
        // Copied before the fight, because the camp leaves the list when it is beaten and the
        // iterator no longer points to it.
        const int node = camp->nodeid();
        fight(node, Order::Wild);
        EXPECT_TRUE(std::ranges::none_of(lands, [=](const auto& one) { return one.nodeid() == node; })) << "he has won";
        EXPECT_EQ(m_pLord->getLogin().maintaskinfo(0).taskstatus(), isVarns ? 1 : 0);
    }
}

// He beats Lord Varn's camp long before he is sent there. The victory has to be kept, so that the
// mission can be claimed as soon as it comes, though the camp is gone by then.
TEST_P(FirstHoursTest, WhoeverHasStormedLordVarnsCampIsNotSentThereAgain) {
    const auto& lands = m_pLord->getLogin().wildinfo();
    const auto isVarnsCamp = [](const auto& one) { return getKind(one) == kVarnsOwnCamp; };
    for (int number = kFirst; number < kWinWithRiders; ++number) {
        if (number == kRaiseCamp) {
            const auto camp = std::ranges::find_if(lands, isVarnsCamp);
            ASSERT_NE(camp, lands.end());
            // Far more men than the main line would give him at this point, as he couldn't take
            // the camp otherwise. They join his troop because fight regroups it with those at
            // home.
            addSoldiers(m_pLord->getGarrison(), soldier(kSpearmen), 1000, m_oWorld.makeId());
            fight(camp->nodeid(), Order::Wild);
            // There is no bed for so many.
            for (TroopInfo& troop : *m_pLord->getLogin().mutable_troopinfo())
                for (TeamInfo& team : *troop.mutable_teaminfo()) team.set_quantity(std::min(team.quantity(), 60));
        }
        fulfil(*rowsOf<MissionPrimaryCfg>().find(number));
        ASSERT_EQ(claim(number), kDone) << number;
        pass(30);
    }
    EXPECT_TRUE(std::ranges::none_of(lands, isVarnsCamp));
    EXPECT_EQ(claim(kWinWithRiders), kDone);
}

// Occupies a farm while a mission sends him against robbers. The land becomes his, but the mission
// must stay open, because only a camp counts.
TEST_P(FirstHoursTest, WhoeverGuardsAFarmIsNoRebel) {
    for (int number = kFirst; number <= kWinThirdBattle; ++number) {
        const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(number);
        if (isSentAgainstRobbers(*m_pLord)) {
            const auto farm = std::ranges::find_if(m_pLord->getLogin().wildinfo(),
                                                   [](const auto& one) { return !isCamp(one) && !one.isoccupied(); });
            ASSERT_NE(farm, m_pLord->getLogin().wildinfo().end());
            // Kept as a number, since the list of lands may change during the march and the
            // iterator with it.
            const int node = farm->nodeid();
            fight(node, Order::Wild);
            EXPECT_TRUE(findGoal(m_oWorld, *m_pLord, node).wild->isoccupied()) << number;
            EXPECT_EQ(claim(number), kNotYet) << number;
            // The first battle is tried this way and then done properly, so that the walk can go
            // on; after the next such mission the test has seen enough.
            if (number > kWinFirstBattle) return;
        }
        fulfil(*mission);
        ASSERT_EQ(claim(number), kDone);
        pass(30);
    }
}

// He stands at a later mission with no victory in his records. Logging in must set him back to the
// first battle.
TEST_P(FirstHoursTest, WhoHasNeverFoughtFightsFirst) {
    m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(kRaiseFirstStar);
    logIn();
    EXPECT_EQ(getMission(*m_pLord), kWinFirstBattle) << "he was on his way when the battle came later";
}

// Neither an invitation nor a call for allies may draw the peasant into a league, since the
// missions need him as a neighbour to rob. The call has to bring one other member instead.
TEST_P(FirstHoursTest, ThePeasantStaysForHimself) {
    constexpr int64_t kIronOath = 9002;
    const int64_t peasant = hob().getId();
    populate(m_oWorld);
    League& league = *m_oWorld.findLeague(kIronOath);
    admit(m_oWorld, league, *m_pLord, Office::Leader);
    const auto members = league.getMembers().size();
    ask("inviteRoleInAlliance", {id(), peasant});
    callAlly(m_oWorld, *m_pLord, "apply");
    pass(30);
    EXPECT_EQ(league.getMembers().size(), members + 1) << "somebody else came";
    EXPECT_EQ(hob().getRole().allianceid(), 0);

    const auto& wonders = getBaseWonderLocArray();
    // Joining as a leader must not put his name on any wonder that the league may hold.
    for (const auto& wonder : wonders) {
        const int node = combine(wonder->getLand(), wonder->getThirdX(), wonder->getThirdY());
        EXPECT_NE(describeHolder(m_oWorld, node).occupyname(), m_pLord->getRole().name()) << "he has only just joined";
    }
}

// Claims four missions and looks for the news that each must bring, a letter, a message or an
// offer of friendship.
TEST_P(FirstHoursTest, SomebodyComesWithAMission) {
    struct Visit {
        int mission;
        // Points to the member function that tells whether a piece of news is of the expected
        // sort, so that one loop can check all four.
        bool (args::*has)() const;
    };
    constexpr int64_t kIronOath = 9002;
    admit(m_oWorld, *m_oWorld.findLeague(kIronOath), *m_pLord, Office::Member);
    for (const Visit& visit : {Visit{kWinFirstBattle, &args::has_sendemail},
                               {17017, &args::has_systemmessage},
                               {17034, &args::has_sendemail},
                               {17040, &args::has_applyaddfriend}}) {
        SCOPED_TRACE(visit.mission);
        m_pLord->missed.clear();
        auto& task = *m_pLord->getLogin().mutable_maintaskinfo(0);
        task.set_taskid(visit.mission);
        // Marks the mission as fulfilled, so that the claim succeeds without any of its work being
        // done.
        task.set_taskstatus(1);
        EXPECT_EQ(claim(visit.mission), kDone);
        EXPECT_TRUE(std::ranges::any_of(m_pLord->missed, visit.has));
    }
}

// Claiming the mission with the traps makes the peasant send a troop. It must be gone 290 seconds
// later without having taken any grain, and the report must wait among the missed news.
TEST_P(FirstHoursTest, ThePeasantsCousinsMeetTraps) {
    constexpr int kTrapsBuilt = 17035;
    auto& task = *m_pLord->getLogin().mutable_maintaskinfo(0);
    task.set_taskid(kTrapsBuilt);
    task.set_taskstatus(1);
    TroopInfo& garrison = m_pLord->getGarrison();
    garrison.clear_teaminfo();
    addSoldiers(garrison, soldier(kTraps), 10, m_oWorld.makeId());
    const auto countTroops = [this] { return hob().getLogin().troopinfo_size(); };
    const int before = countTroops();
    EXPECT_EQ(claim(kTrapsBuilt), kDone);
    EXPECT_EQ(countTroops(), before + 1);
    const int grain = m_pLord->getCity().totalgrain();
    pass(290);
    EXPECT_EQ(countTroops(), before) << "nobody comes home";
    EXPECT_GE(m_pLord->getCity().totalgrain(), grain);
    EXPECT_TRUE(std::ranges::any_of(m_pLord->missed, &args::has_battleend)) << "he can read of it";
}

// Follows the quarrel after a robbery, once with 60 spearmen at home and once with nobody. A
// letter comes first, then one attack, then a second letter, and the attack has to wait while Lord
// Varn's riders are still expected.
TEST_P(FirstHoursTest, WhoeverIsRobbedWritesComesForHisGrainAndWritesOnceMore) {
    constexpr int kStolen = 700;
    struct Result {
        std::vector<std::string> letters;
        std::vector<battleEnd> battles;
        /// For so many seconds his riders were seen on their way.
        int ride = 0;
    };
    const std::string robbed = hob().getRole().name();
    // Does what pass does, but keeps the news: letters, battles, and how long his riders could be
    // seen.
    const auto live = [&](int seconds) {
        Result result;
        for (int i = 0; i < seconds; ++i) {
            m_lNow += 1000;
            for (const args& news : m_oWorld.pass()) {
                if (news.has_sendemail()) result.letters.push_back(news.sendemail().emailinfo(0).content());
                if (news.has_battleend()) result.battles.push_back(news.battleend());
                for (const auto& march : news.getmarchinfo().marchinfo()) {
                    // The last node of a march is where it goes. Each report of a march from the
                    // robbed lord to this city counts for five seconds, so the 35 asked for below
                    // take seven reports.
                    const bool isToGate = *march.pathnodeid().rbegin() == m_pLord->getCity().nodeid();
                    if (isToGate && march.rolename() == robbed) result.ride += 5;
                }
            }
        }
        return result;
    };
    // He looks at the land around his own city, so that the march towards it is among the news he
    // gets.
    m_pLord->watchedLand = resolve(m_pLord->getCity().nodeid()).land;
    auto& task = *m_pLord->getLogin().mutable_maintaskinfo(0);
    // Ends the protection of a newcomer, during which nobody may attack him.
    m_pLord->getCity().set_newprotecttime(0);
    m_oWorld.enter(*m_pLord);
    std::set<std::string> letters;
    for (const bool isAnybodyHome : {true, false}) {
        SCOPED_TRACE(isAnybodyHome);
        task.set_taskid(kStopRiders);
        eraseFrom(m_pLord->getLogin().mutable_troopinfo(), [](const TroopInfo& one) { return one.type() == 1; });
        m_pLord->getGarrison().clear_teaminfo();
        if (isAnybodyHome) addSoldiers(m_pLord->getGarrison(), soldier(kSpearmen), 60, m_oWorld.makeId());
        // Puts the stolen grain into his stores, so that there is enough for the riders to take
        // back.
        m_pLord->earn({.grain = kStolen});
        resentRobbery(m_oWorld, *m_pLord, hob(), {kStolen, 0});
        const Result before = live(300);
        EXPECT_EQ(before.letters.size(), 1U);
        EXPECT_TRUE(before.battles.empty()) << "Lord Varn's riders come first";
        // With this mission Lord Varn's riders are over and done with, and the neighbour may come.
        // The 70 seconds include his ride.
        task.set_taskid(kWinThirdBattle);
        const Result after = live(70);
        ASSERT_EQ(after.battles.size(), 1U) << "nobody waits long for him";
        EXPECT_GE(after.ride, 35);
        const Result later = live(540);
        EXPECT_EQ(later.letters.size(), 1U);
        EXPECT_TRUE(later.battles.empty()) << "he comes once";
        const auto& raiders = after.battles[0].roleinfo(0);
        EXPECT_EQ(raiders.rolename(), robbed);
        EXPECT_EQ(raiders.troopinfo(0).robgrain(), isAnybodyHome ? 0 : kStolen);
        // Two rounds with two letters each leave four in the set only if no text is used twice.
        letters.insert({before.letters[0], later.letters[0]});
    }
    EXPECT_EQ(letters.size(), 4U) << "nobody repeats himself";
    // Where the mission itself sends him to rob the peasant, the same robbery brings no letter.
    task.set_taskid(kRobPeasant);
    resentRobbery(m_oWorld, *m_pLord, hob(), {kStolen, 0});
    EXPECT_TRUE(live(300).letters.empty()) << "he was sent there";
}

// The neighbour's attack is measured so that 38 spearmen alone are robbed, and the same 38 with
// newly trained men hold the gate. Both rounds run alike except for the men who join in time.
TEST_P(FirstHoursTest, WhoeverTrainsMenInTimeJustHoldsTheGateAgainstARobbedNeighbour) {
    constexpr int kDrum = 15026;
    constexpr int kMen = 38;
    m_pLord->getLogin().mutable_maintaskinfo(0)->set_taskid(kWinThirdBattle);
    m_pLord->getCity().set_newprotecttime(0);
    m_oWorld.enter(*m_pLord);
    // A house is added by hand, since he stands far along the main line without having built one
    // and needs room for the new men.
    auto& house = *m_pLord->getLogin().add_buildinginfo();
    house.set_id(m_oWorld.makeId());
    house.set_type(iTYPE_TOWN_HOUSE);
    house.set_cityid(m_pLord->getCity().id());
    house.set_level(1);
    for (const bool doesTrain : {true, false}) {
        SCOPED_TRACE(doesTrain);
        // Gives him what he needs to train, and grain to lose, in each round. What the last round
        // left of marches and troops is cleared, so that both start from the same state.
        m_pLord->earn({.grain = 7000, .iron = 7000});
        m_pLord->addProps(kDrum, 1);
        m_pLord->state.clear_marchend();
        eraseFrom(m_pLord->getLogin().mutable_troopinfo(), [](const TroopInfo& one) { return one.type() == 1; });
        m_pLord->getGarrison().clear_teaminfo();
        addSoldiers(m_pLord->getGarrison(), soldier(kSpearmen), kMen, m_oWorld.makeId());
        // Half of those he could train at once, so holding the gate doesn't take all he has. It is
        // worked out before the robbery, from the men and stores he has now.
        const int trained = countSpearmenAtOnce(*m_pLord) / 2;
        ASSERT_GT(trained, 0);
        resentRobbery(m_oWorld, *m_pLord, hob(), {700, 0});
        std::string calls;
        std::optional<battleEnd> battle;
        for (int i = 0; i < 150 && !battle; ++i) {
            m_lNow += 1000;
            for (const args& news : m_oWorld.pass()) {
                if (news.has_systemmessage()) calls += news.systemmessage().content();
                if (news.has_battleend()) battle = news.battleend();
            }
            // The new men arrive about a minute and a half after the robbery, so the attack has to
            // come later than that for them to count.
            if (i == 90 && doesTrain)
                addSoldiers(m_pLord->getGarrison(), soldier(kSpearmen), trained, m_oWorld.makeId());
        }
        ASSERT_TRUE(battle);
        const auto& raiders = battle->roleinfo(0).troopinfo(0);
        int riders = 0;
        for (const auto& team : raiders.teaminfo()) riders += team.count();
        // The neighbour announces how many cousins he brings, and exactly that many must appear in
        // the battle.
        EXPECT_NE(calls.find(formatStr("all %d cousins", riders)), std::string::npos)
            << "as many as he called: " << calls;
        EXPECT_EQ(raiders.robgrain() == 0, doesTrain);
        // Even where he wins, more than 19 of the 38 in his first team must have fallen.
        EXPECT_GT(battle->roleinfo(1).troopinfo(0).teaminfo(0).countex(), kMen / 2) << "it is a near thing";
    }
}

// The parameter is the house for chooseRace and the thousands digit of the soldier types, so each
// house needs rows for all kinds used above.
INSTANTIATE_TEST_SUITE_P(Houses, FirstHoursTest, testing::Values(0, 1, 2));

}  // namespace

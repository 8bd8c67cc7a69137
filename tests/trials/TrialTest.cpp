#include "model/battle/SoldierCard.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"
#include "model/world/RebelFight.h"
#include "sandbox/world/Goal.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "trials/TempleInfoLayer.h"
#include "trials/TrialRankLayer.h"
#include "trials/TrialScreens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr const char* kRanks = "getTryRankList";
constexpr const char* kClaim = "getTryAwards";

class TrialTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        registerTrialScreens();
    }
    // The default argument is read anew at each call. So open() begins at whatever floor the last
    // tower left in the static, while open(40) overwrites it before the screen is made.
    static Node* open(int stair = TempleInfoLayer::sm_iStairPrev) {
        TempleInfoLayer::sm_iStairPrev = stair;
        return openScreen("TempleInfoLayer");
    }
    // Picks the button to tap and nothing else. Its values are not those the server is told: there
    // a defence is "0", while kDefence is 1.
    enum Trial : uint8_t { kAttack, kDefence };
    void fight(Trial trial) {
        m_oRobot.tap(*m_oRobot.all(trial == kAttack ? "Attack" : "Defend").at(0));
        m_oRobot.awaitReply();
    }
    void openRanks(int stair) {
        open(stair);
        tap("Ranking");
    }
    /// As somebody finds them who is told of so many lords, and so of the three chests.
    void rank(int count, const std::vector<int>& chests) {
        getTryRankList ranks;
        ranks.set_operatestatus(1);
        constexpr std::pair<const char*, int> kLords[] = {
            {"Lord Wolframbert", 1'073'700'000},
            {"Ysolde", 964'200'000},
            {"Captain Thorne", 871'500'000},
            {"Old Barnaby", 640'900'000},
            {"Hedda of Greenford", 512'300'000},
            {"Maren", 498'800'000},
            {"Rurik", 87'100'000},
            {"Sister Agnes", 41'600'000},
            {"Tam the Miller", 9'400'000},
            {"Quill", 812'000},
            {"Little Osric", 64'000},
        };
        // The count must not exceed the 11 entries of kLords. With all 11, entries 0, 3, 6 and 9
        // get trytype 1 and the others 0.
        for (int i = 0; i < count; ++i) {
            auto& entry = *ranks.add_tryinfo();
            entry.set_rolename(kLords[i].first);
            entry.set_trytype(i % 3 == 0 ? 1 : 0);
            entry.set_fightingcapacity(kLords[i].second);
        }
        for (const int chest : chests) ranks.add_awardstatus(chest);
        // The answer is captured by copy, since the handler is still called after this method has
        // returned. It ignores its arguments, so each floor gets the same ranking.
        m_oServer.replace(kRanks, [ranks](const args&) { return World::wrap(ranks); });
    }
    void disbandTroops() {
        std::erase_if(getMyCity()->getTroopArray(),
                      [](const Ref<Troop>& troop) { return troop->getType() == TroopType::Formed; });
    }
};

/// Stands for a screen of another folder while it lives, and keeps what that is opened with.
class Stand {
public:
    explicit Stand(const char* screen) : m_pScreen(screen) {
        // The lambda stores into a static and therefore needs no pointer to the Stand. Two Stands
        // alive at once would share that one place, and the screen opened last would win.
        registerScreen(screen, [](const Ref<Object>& data) {
            sm_pData = data;
            return Layer::create();
        });
    }
    ~Stand() {
        // The data is static and would outlast the test, so it is let go together with the
        // registration.
        registerScreen(m_pScreen, nullptr);
        sm_pData = nullptr;
    }
    // To be called after the screen was opened, with the type it was opened with. The reference
    // points into the held object, so it must not be used once the Stand is gone or the screen has
    // been opened again.
    template <class T>
    const T& get() const {
        return *unbox<T>(sm_pData.get());
    }

private:
    static inline Ref<Object> sm_pData;
    const char* m_pScreen;
};

}  // namespace

TEST_F(TrialTest, ALordClimbsAsHighAsHisLevelAllows) {
    Node* tower = open(40);
    // The refused tap must leave him on floor 40, while the way down to 39 is open.
    tap("Floor 41");
    EXPECT_TRUE(m_oRobot.sees("The next floor opens at lord level 67."));
    EXPECT_TRUE(m_oRobot.sees("Trial tower, floor 40"));
    tap("Floor 39");
    closeScreen(tower);
    open();
    EXPECT_TRUE(m_oRobot.sees("Trial tower, floor 39"));
    tap("Floor 40");
    EXPECT_TRUE(m_oRobot.sees("Trial tower, floor 40"));
    tap("Floor 39");
    logIn("demo");
    open();
    EXPECT_FALSE(m_oRobot.sees("Trial tower, floor 40")) << "the next session begins where he can win";
}

TEST_F(TrialTest, TheHighestFloorWithAGoodFightOpensAndIsOneTapAway) {
    const auto seesGoodFight = [this] { return m_oRobot.sees("Win") || m_oRobot.sees("Easy win"); };
    Node* tower = open();
    EXPECT_TRUE(m_oRobot.sees("Trial tower, floor 8")) << m_oRobot.describeScreen();
    EXPECT_TRUE(seesGoodFight()) << m_oRobot.describeScreen();
    closeScreen(tower);
    open(40);
    // One verdict for the attack and one for the defence.
    EXPECT_EQ(m_oRobot.all("Sure defeat").size(), 2U);
    tap("Floor 8");
    EXPECT_TRUE(m_oRobot.sees("Trial tower, floor 8")) << m_oRobot.describeScreen();
    // The floors are climbed one by one, as a floor offers its direct neighbours. None of the
    // three above floor 8 may promise a win, or floor 8 would not be the highest.
    for (const char* higher : {"Floor 9", "Floor 10", "Floor 11"}) {
        tap(higher);
        EXPECT_FALSE(seesGoodFight()) << m_oRobot.describeScreen();
    }
}

TEST_F(TrialTest, TheLowestFloorLeadsUpAndTheHighestDown) {
    struct Case {
        int stair;
        std::vector<const char*> others;
    };
    // Floor 1 has no lower neighbour and floor 99 no higher one. Floor 99 offers the shortcut to
    // floor 8 besides, and the exact count makes sure that no other button stands there.
    for (const Case& c : {Case{1, {"Floor 2"}}, {2, {"Floor 1", "Floor 3"}}, {99, {"Floor 8", "Floor 98"}}}) {
        SCOPED_TRACE(c.stair);
        Node* tower = open(c.stair);
        const auto buttons = m_oRobot.all(containing("Floor "));
        ASSERT_EQ(buttons.size(), c.others.size()) << m_oRobot.describeScreen();
        for (const char* other : c.others) EXPECT_TRUE(m_oRobot.sees(other));
        // Without neighbours on both sides the first of the listed buttons belongs in the middle:
        // Floor 2 on floor 1, Floor 8 on floor 99.
        if (c.stair != 2) {
            const Node* button = m_oRobot.all(c.others.front())[0]->getParent();
            EXPECT_FLOAT_EQ(button->toWorld(button->at(0.5f, 0.5f)).x, BMLayout::size().width / 2);
        }
        closeScreen(tower);
    }
}

TEST_F(TrialTest, ATrialTellsWhoIsToBeFoughtAndWhatFor) {
    // 264 mages each. The one army withstands with 46 each and its hero's 16.27 %, the other strikes with 38
    // and 14.596 %.
    open(1);
    // 264 * 46 is 12144, and 16.27 % more make 14119.8. 264 * 38 is 10032, and 14.596 % more make
    // 11496.3. The fractions are cut off, so rounding would show 14120 instead of 14119.
    for (const char* text : {"14119", "11496", "22500", "60"}) {
        EXPECT_TRUE(m_oRobot.sees(containing(text))) << m_oRobot.describeScreen();
    }
    const Stand card("ItemInfoLayer");
    m_oRobot.tap(*m_oRobot.all("264").at(0));
    EXPECT_EQ(card.get<SoldierCard>().soldierType, 121020);
    EXPECT_EQ(card.get<SoldierCard>().heroNewId, 1110411);
}

TEST_F(TrialTest, AttemptsOfTheDayAreCounted) {
    open();
    EXPECT_TRUE(m_oRobot.sees("Attempts left today: 3"));
    CoolingManager::sharedInstance()->setTryBattleCount(1);
    post("event_refresh_try_battle_count");
    EXPECT_TRUE(m_oRobot.sees("Attempts left today: 1"));
    // This is the server's record, not the player's. The screen still counts one attempt, so the
    // tap does ask, and the message comes from the refusal.
    auto& fought = lord().getCounter(15);
    fought.set_remaincount(3);
    fought.set_lasttime(m_oRobot.getMillis());
    fight(kAttack);
    EXPECT_TRUE(m_oRobot.sees("No attempts left today."));
}

TEST_F(TrialTest, WhoHasATroopChoosesOne) {
    const Stand troops("SelectTroopLayer");
    open(7);
    fight(kDefence);
    const auto& plan = troops.get<MarchPlan>();
    EXPECT_EQ(plan.node.nodeid(), 5'015'014);
    EXPECT_EQ(plan.action, ActionType::Trial);
    EXPECT_TRUE(plan.isWild);
    EXPECT_EQ(plan.trial, BaseTrial::find(7, 0));
    // The server is told the role, the floor and the kind of trial, in this order. The last is the
    // same 0 with which BaseTrial::find looks up the defence.
    const auto& asked = m_oServer.getRequests().back().preparetrybattle().inputmeta();
    EXPECT_EQ(std::vector<std::string>(asked.begin(), asked.end()),
              (std::vector<std::string>{std::to_string(getMyRoleId()), "7", "0"}));
}

TEST_F(TrialTest, OddsAreThoseOfATroopThatCanGo) {
    Node* tower = open(1);
    EXPECT_TRUE(m_oRobot.sees(containing("come home"))) << m_oRobot.describeScreen();
    closeScreen(tower);
    // The others are scouts.
    getStrongestTroop()->setStatus(TroopStatus::Marching);
    open(1);
    EXPECT_EQ(m_oRobot.all("Aldric: still away").size(), 2U) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(containing("come home")));
    fight(kAttack);
    EXPECT_TRUE(m_oRobot.sees("No troop that can fight is at home. Form one now?"));
}

TEST_F(TrialTest, WhoGuardsAPlaceIsCalledHomeFromHere) {
    constexpr int kVillage = 2'121'140;
    const Ref<Troop> riders = getStrongestTroop();
    riders->setNodeId(kVillage);
    // The server's record is moved along with the player's own troop, so that both sides agree on
    // where he stands before the recall is asked for.
    TroopInfo& known = *lord().findTroop(riders->getId());
    known.set_nodeid(kVillage);
    known.set_status(0);
    open(1);
    ASSERT_EQ(m_oRobot.all("Recall").size(), 2U) << m_oRobot.describeScreen();
    m_oRobot.tap(*m_oRobot.all("Recall").at(0));
    m_oRobot.awaitReply();
    EXPECT_EQ(riders->getStatus(), TroopStatus::Marching);
    m_oRobot.wait(1.1f);
    EXPECT_FALSE(m_oRobot.sees("Recall"));
    EXPECT_EQ(findOccupier(m_oWorld, kVillage), &lord()) << "the village stays his";
}

TEST_F(TrialTest, WhoHasNoTroopFormsOneFirst) {
    const Stand builder("TroopGroupLayer");
    disbandTroops();
    const Node* tower = open();
    fight(kAttack);
    EXPECT_TRUE(m_oRobot.sees("You have no troop yet. Build one now?"));
    tap("OK");
    m_oRobot.wait(1);
    closeScreen(tower->getChildren().back().get());
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("You have no troop yet. Build one now?"));
}

TEST_F(TrialTest, AnEarnedChestIsOpenedOnce) {
    openRanks(40);
    EXPECT_TRUE(m_oRobot.sees("Bertram")) << m_oRobot.describeScreen();
    const int souls = getMyRole()->getSoulCount();
    const int diamonds = getMyRole()->getMoney();
    tap(picture("SecondUIIcon/box_silver.png"));
    EXPECT_EQ(getMyRole()->getMoney(), diamonds + 30);
    EXPECT_EQ(getMyRole()->getSoulCount(), souls + 130);
    EXPECT_EQ(lord().getRole().money(), diamonds + 30);
    EXPECT_EQ(lord().getRole().soulcount(), souls + 130);
    // The claimed chest has another picture. Tapping that one shows what was in it and must not
    // give anything again.
    tap(picture("SecondUIIcon/box_silver_.png"));
    EXPECT_TRUE(m_oRobot.sees("Silver chest"));
    m_oRobot.until([] { return !isInFlight(); });
    m_oRobot.tap("Ranking of floor 40");
    EXPECT_FALSE(m_oRobot.sees("Silver chest"));
    EXPECT_EQ(getMyRole()->getMoney(), diamonds + 30);
    // Asks the server past the screen for the same chest of floor 40. Status 0 shows that the
    // server itself refuses the second claim.
    EXPECT_EQ(ask(kClaim, {getMyRoleId(), 40, 1}).gettryawards().operatestatus(), 0);
}

TEST_F(TrialTest, AwardsAreThePlayersHoweverTheAnswerComes) {
    const int diamonds = getMyRole()->getMoney();
    openRanks(40);
    m_oServer.refuse(kClaim, 11001);
    tap(picture("SecondUIIcon/box_silver.png"));
    EXPECT_TRUE(m_oRobot.sees("No attempts left today."));
    EXPECT_EQ(getMyRole()->getMoney(), diamonds);
    m_oServer.mend(kClaim);
    // The answer is held back for 3000 ms and the ranking is closed meanwhile. The diamonds must
    // be booked without the screen that asked for them.
    m_oServer.delay(kClaim, 3000);
    m_oRobot.tap(picture("SecondUIIcon/box_silver.png"));
    closeScreen(m_oRobot.find<TrialRankLayer>());
    m_oRobot.awaitReply();
    EXPECT_EQ(getMyRole()->getMoney(), diamonds + 30);

    m_oServer.mend(kClaim);
    m_oServer.hangUpAfter(kClaim);
    closeScreen(m_oRobot.find<TempleInfoLayer>());
    // The chest of floor 40 is spent, so this claim needs another floor. Floor 39 gives 29
    // diamonds, which makes 30 + 29 = 59 in all.
    openRanks(39);
    m_oRobot.tap(picture("SecondUIIcon/box_silver.png"));
    ASSERT_TRUE(m_oRobot.until([=] { return getMyRole()->getMoney() == diamonds + 59; }));
}

TEST_F(TrialTest, ARankingWithoutAllChestsDoesNotOpen) {
    // Two states where three chests are expected. The answer counts as a success and still must
    // not open a screen.
    rank(2, {1, 0});
    openRanks(3);
    EXPECT_EQ(m_oRobot.find<TrialRankLayer>(), nullptr);
    m_oServer.refuse(kRanks, 11001);
    tap("Ranking");
    EXPECT_EQ(m_oRobot.find<TrialRankLayer>(), nullptr);
}

TEST_F(TrialTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "trials", [] { return open(40); });
    everywhere(m_oRobot, "trials-first", [] { return open(1); });
    // Each call asks the replaced handler, so rank has to come before show and decides what is
    // seen.
    const auto show = [this] { return openScreen(TrialRankLayer::create(12, ask(kRanks, {}).gettryranklist())); };
    rank(11, {1, 0, 2});
    everywhere(m_oRobot, "trial-ranks", show);
    rank(0, {1, 0, 2});
    everywhere(m_oRobot, "trial-chest", [&] {
        Node* screen = show();
        m_oRobot.tap(picture("SecondUIIcon/box_iron.png"));
        return screen;
    });
}

/*
 * Checks how the lords around the demo player react to him, and that a client which has lived
 * through it ends up with the same model as one that logs in anew. A test prompts a neighbour by a
 * chat word, a request or a direct change to the world's records, lets the robot's clock run, and
 * then looks at the world's record, the client's singletons or both. Changes made directly in the
 * world are often followed by a login, which brings the client up to date. Waits are in seconds,
 * while march times and clock values are in milliseconds. Many steps build on the state the
 * previous one left, so their order matters.
 */
#include <set>

#include "model/alliance/WaitingRequests.h"
#include "model/social/MailStore.h"
#include "model/social/MessageCentre.h"
#include "model/social/MessageSequenceMgr.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchInfo.h"
#include "model/world/MarchTime.h"
#include "model/world/Scouted.h"
#include "model/world/WorldBoss.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/subjects.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/ModelText.h"

namespace {

/// The demo player's neighbours do at once what he says in the chat.
class NeighboursTest : public DemoPlayer {
protected:
    // Channel 4 is the one whose talk is read from the world message sequence; the union's is 5.
    void say(const char* word) { ask("sendMessage", {kMarenId, 4, word}); }
    /// What grows by the second is left out, and what screens pay.
    ModelText describe() {
        // Money is taken from the lord's record instead of being zeroed, so only what the client
        // has counted for itself disappears. These setters write into the live model, so
        // describing it also changes it.
        getMyRole()->setMoney(lord().getRole().money());
        getMyCity()->setTotalGrain(0);
        getMyCity()->setTotalIron(0);
        for (const Ref<Enemy>& enemy : DataModel::sharedInstance()->getEnemyArray()) enemy->setMillisBegin(0);
        return ModelText::describe();
    }
    /// Where the client, who has heard of it all, differs from one who comes anew.
    std::string findDifferences() {
        // The wait lets the last news arrive. The lived model has to be described before the
        // login, because afterwards the client holds what the login brought. An empty result means
        // that both agree. The caller goes on with the newly logged in client.
        m_oRobot.wait(1.1f);
        const ModelText lived = describe();
        logIn("demo");
        m_oRobot.wait(1);
        return compare(lived, describe());
    }
    // Asks the lord's record and not the client's list of enemies, so a test can empty that list
    // without ending a war.
    bool isAtWar() { return lord().getLogin().hostilityinfo_size() > 0; }
};

}  // namespace

// Goes through both ways to peace: accepting an offer of truce, and asking for one until the enemy
// gives in. The demo player has to start out at war, hence the first assertion.
TEST_F(NeighboursTest, WarsBeginAndEnd) {
    ASSERT_TRUE(isAtWar());
    say("war");
    ASSERT_EQ(MessageCentre::sharedInstance().getPushArray().size(), 1U) << "an offer of truce";
    EXPECT_EQ(ask("conformTruceReponse", {kMarenId, kOsricId, 1}).conformtrucereponse().operatestatus(), 1);
    EXPECT_FALSE(isAtWar());
    // Emptied by hand, so that the single enemy counted after the next "war" can only come from
    // that new war.
    DataModel::sharedInstance()->getEnemyArray().clear();
    say("war");
    EXPECT_EQ(DataModel::sharedInstance()->getEnemyArray().size(), 1U);
    EXPECT_EQ(findDifferences(), "");
    // Read after the comparison, so the id comes from the list that the fresh login filled.
    const int64_t enemy = DataModel::sharedInstance()->getEnemyArray()[0]->getRoleId();
    // A request may be refused, so up to 20 are sent. The loop stops with the first one that
    // brings peace.
    for (int i = 0; i < 20 && isAtWar(); ++i) ask("truceRequest", {kMarenId, enemy});
    EXPECT_FALSE(isAtWar()) << "some day he agrees";
    EXPECT_EQ(findDifferences(), "");
}

// The enemy must exist and be unprotected before war is declared on him, or the test would say
// nothing about a war that can be fought. He himself announces it, so the last world message
// carries his name and speaks of Maren.
TEST_F(NeighboursTest, TheRealmHearsOfAWarThatCanBeFought) {
    populate(m_oWorld);
    const Lord* enemy = findNeighbour(m_oWorld, "Aldous");
    ASSERT_NE(enemy, nullptr);
    EXPECT_FALSE(isProtected(*enemy, m_oRobot.getMillis()));
    ask("declareWar", {kMarenId, enemy->getId()});
    const auto& sayings = MessageSequenceMgr::sharedInstance().getWorldMsgSequence();
    ASSERT_FALSE(sayings.empty());
    EXPECT_EQ(sayings.back()->getRoleName(), "Aldous");
    EXPECT_EQ(sayings.back()->getMsgContent(), "Maren has declared war on me!");
}

TEST_F(NeighboursTest, AFireEndsAsItsPanelSays) {
    // The fire that is fought comes first because it leaves the city at kHome. The other round
    // ends with the city elsewhere, and requests naming kHome would then no longer fit it.
    for (const bool isFought : {true, false}) {
        becomeRich();
        lord().getCity().clear_moveprotecttime();
        say("fire");
        EXPECT_NE(getMyCity()->getStatus() & kCityBurning, 0);
        // Enough to burn the city down.
        ask("burnCity", {kMarenId, kHome, 60, 0, 1});
        // Kept as a copy, because both the wear and the time left are compared or used after the
        // clock has moved on.
        const getBurnInfo before = ask("getBurnInfo", {kMarenId, kHome}).getburninfo();
        EXPECT_EQ(before.canburn(), 1);
        EXPECT_GT(before.surplustime(), 0);
        m_oRobot.wait(60);
        EXPECT_LT(ask("getBurnInfo", {kMarenId, kHome}).getburninfo().wear(), before.wear());
        if (isFought) ask("burnCity", {kMarenId, kHome, 0, 100, 1});
        // 60 seconds have already passed since this time was read, so waiting for all of it goes a
        // minute beyond the announced end. With 300 seconds left, the check comes after 360.
        m_oRobot.wait(static_cast<float>(before.surplustime()));
        EXPECT_EQ(getMyCity()->getStatus() & kCityBurning, 0);
        EXPECT_EQ(getMyCity()->getNodeId() == kHome, isFought);
        lord().addProps(15004, -lord().countProps(15004));
        EXPECT_EQ(findDifferences(), "");
    }
}

// The player does nothing about the fire himself. With an alliance the city must still stand at
// kHome after half an hour; without one it must be gone from there. The alliance round comes
// first, since the other one moves the city.
TEST_F(NeighboursTest, AlliesSaveACityThatNobodyHasTimeFor) {
    constexpr int kEnoughForItsHall = 30;
    for (const bool isAlone : {false, true}) {
        SCOPED_TRACE(isAlone);
        lord().getCity().clear_moveprotecttime();
        // An alliance id of 0 means that the lord belongs to none.
        if (isAlone) lord().getRole().set_allianceid(0);
        say("fire");
        burnCity& fire = *lord().state.mutable_burncity();
        // Alters the running fire in the lord's state, without a request. The burn time is then
        // rounded down to a multiple of 4000 and set 1000 earlier, which fixes its remainder:
        // 10,500 becomes 8,000 - 1,000 = 7,000, and 12,300 becomes 11,000. Both leave 3,000 when
        // divided by 4,000.
        fire.set_keroseneporcount(kEnoughForItsHall);
        // An ally sees most of them, and this one.
        fire.set_burntime(fire.burntime() / 4000 * 4000 - 1000);
        m_oRobot.wait(1800);
        EXPECT_FALSE(lord().state.has_burncity());
        EXPECT_EQ(lord().getCity().nodeid() == kHome, !isAlone);
    }
}

// Two events have to overlap: a battle at the city and its burning down. The fire is lit first and
// the raid called after it; once the client shows a troop fighting, the fire is brought to its
// end.
TEST_F(NeighboursTest, TheGarrisonLeavesItsBattleWithACityThatBurnsDown) {
    lord().getCity().clear_moveprotecttime();
    say("fire");
    ask("burnCity", {kMarenId, kHome, 60, 0, 1});
    say("raid");
    const auto isFighting = [](const Ref<Troop>& troop) { return troop->getStatus() == TroopStatus::Battling; };
    const auto isBesieged = [&] { return std::ranges::any_of(getMyCity()->getTroopArray(), isFighting); };
    ASSERT_TRUE(m_oRobot.until(isBesieged, 600));
    // Moves the start of the fire so far into the past that its time is up, instead of waiting for
    // it while the battle might end.
    lord().state.mutable_burncity()->set_burntime(0);
    ASSERT_TRUE(m_oRobot.until([] { return getMyCity()->getNodeId() != kHome; }));
    EXPECT_FALSE(isBesieged());
    // The battle for the old place goes on without them.
    m_oRobot.wait(120);
    EXPECT_EQ(findDifferences(), "");
}

TEST_F(NeighboursTest, ThePlayerHelpsAnAllyWhoIsBesieged) {
    constexpr int64_t kRiders = 4002;
    say("siege");
    // A reference to the live record, so the battle id read from it further down is the one given
    // after the march arrived.
    const auto& siege = m_oWorld.findLord(kOsricId)->getLogin().actioninfo();
    ASSERT_EQ(siege.size(), 1);
    const int castle = siege[0].actionpath(1);
    // The reference leads to the march in the world, which lets its duration be changed below. It
    // becomes 20 seconds longer than that of the siege: if the siege needs 30,000 ms, the help
    // needs 50,000, and the wait after the login is 56 seconds.
    ActionInfo& help =
        sendTroop(m_oWorld, lord(), *lord().findTroop(kRiders), findGoal(m_oWorld, lord(), castle), Order::Garrison);
    // He comes in the middle of the battle.
    help.set_needtime(siege[0].needtime() + 20'000);
    logIn("demo");
    ask("getMapInfo", {kMarenId, 0, kHome, ""});
    m_oRobot.wait(static_cast<float>(help.needtime()) / 1000 + 6);
    ASSERT_NE(siege[0].battleid(), 0);
    EXPECT_EQ(lord().getLogin().actioninfo(0).battleid(), siege[0].battleid());
    EXPECT_TRUE(DataModel::sharedInstance()->getMapBattleInfo().contains(castle));
    m_oRobot.wait(60);
    const TroopInfo* riders = lord().findTroop(kRiders);
    // The riders may all have fallen, in which case there is no troop to find. If any are left,
    // they must stand at the ally's castle.
    EXPECT_TRUE(riders == nullptr || riders->nodeid() == castle);
    EXPECT_EQ(findDifferences(), "");
}

// Gives the attacker a second troop with a longer way and checks that the guard is shown one
// common duration for both marches.
TEST_F(NeighboursTest, WhoGuardsAnAllyKnowsWhenSeveralAttackTogether) {
    constexpr int64_t kRiders = 4002;
    const int castle = findAlly(m_oWorld, lord())->getCity().nodeid();
    // The riders are put into the ally's castle directly, without a march.
    lord().findTroop(kRiders)->set_nodeid(castle);
    lord().findTroop(kRiders)->set_status(kStanding);
    loginToCp& osric = m_oWorld.findLord(kOsricId)->getLogin();
    // His second troop has a longer way.
    TroopInfo far = osric.troopinfo(0);
    // Picks the last troop that consists of soldiers other than spies. It is copied, and the copy
    // is added only after the loop, because adding to the list while walking through it would
    // invalidate the iteration.
    for (const TroopInfo& troop : osric.troopinfo()) {
        const bool isOfSoldiers = troop.type() == 1 && !SoldierKind{troop.teaminfo(0).soldiertype()}.isSpy();
        if (isOfSoldiers) far = troop;
    }
    // The copy needs an id of its own, or it could not be told from the troop it was made from.
    far.set_id(m_oWorld.makeId());
    far.set_nodeid(far.nodeid() + 40'000);
    *osric.add_troopinfo() = far;
    logIn("demo");
    say("siege");
    ASSERT_EQ(osric.actioninfo_size(), 2);
    // The first march's duration is applied to both. The client's end time for each must be that
    // march's start plus this one duration, although the second troop starts farther away.
    const int needed = osric.actioninfo(0).needtime();
    for (const ActionInfo& march : osric.actioninfo()) {
        const ActionStart* attack = MarchHelper::getActionStartByActionId(march.id());
        ASSERT_NE(attack, nullptr);
        EXPECT_EQ(attack->getMillisEnd(), march.starttime() + needed);
    }
    m_oRobot.wait(static_cast<float>(needed) / 1000 + 120);
    EXPECT_EQ(findDifferences(), "");
}

TEST_F(NeighboursTest, ASmallLordIsSparedAndOthersCanDefendThemselves) {
    constexpr int kSpearmen = 60;
    Lord& ann = addLord("Ann");
    ann.getCity().set_newprotecttime(0);
    addSoldiers(ann.getGarrison(), getSpearmen(1), kSpearmen, m_oWorld.makeId());
    // Sums up the people in all marches of the world that lead to Ann's city. Marches from an
    // earlier call would be counted again, so the second result is only meaningful because the
    // first is 0.
    const auto countRaiders = [&] {
        callNeighbour(m_oWorld, ann, "raid");
        int people = 0;
        for (const auto& lord : m_oWorld.getLords()) {
            for (const ActionInfo& march : lord->getLogin().actioninfo()) {
                if (march.actionpath(1) == ann.getCity().nodeid())
                    people += countPeople(*lord->findTroop(march.troopid()));
            }
        }
        return people;
    };
    EXPECT_EQ(countRaiders(), 0);
    // Only her level changes between the two calls, so it alone decides whether raiders come.
    ann.getRole().set_level(kExperienced);
    const int raiders = countRaiders();
    EXPECT_GT(raiders, 0);
    // The raiders are held to a third of her spearmen: with 60 at home, at most 20 may come.
    EXPECT_LE(raiders, kSpearmen / 3);
}

// Takes a wonder from its guards, then lets a neighbour take it back. Each time the talk about it
// has to come late enough for the player to see the fight first, and in the right channel.
TEST_F(NeighboursTest, ATakenWonderIsTalkedAboutAndWantedBack) {
    constexpr int kGoldenOak = 2110109;
    constexpr int64_t kRiders = 4002;
    const Goal wonder = findGoal(m_oWorld, lord(), kGoldenOak);
    // Its guards are a match for a great lord's army.
    addSoldiers(*lord().findTroop(kRiders), 121150, 3000, m_oWorld.makeId());
    const int millis = sendTroop(m_oWorld, lord(), *lord().findTroop(kRiders), wonder, Order::Occupy).needtime();
    logIn("demo");
    m_oRobot.wait(static_cast<float>(millis) / 1000 + 70);
    ASSERT_EQ(findOccupier(m_oWorld, kGoldenOak), &lord());
    const MessageSequenceMgr& talk = MessageSequenceMgr::sharedInstance();
    // Counts the messages of a channel that contain the wonder's name, whoever wrote them.
    const auto count = [&wonder](const std::vector<Ref<MessageInfo>>& channel) {
        return std::ranges::count_if(channel, [&wonder](const Ref<MessageInfo>& message) {
            return message->getMsgContent().find(wonder.name) != std::string::npos;
        });
    };
    EXPECT_EQ(count(talk.getUnionMsgSequence()), 0) << "she still sees how she has won";
    m_oRobot.wait(75);
    EXPECT_EQ(count(talk.getUnionMsgSequence()), 1);
    EXPECT_EQ(count(talk.getWorldMsgSequence()), 0) << "who has lost it tells him so himself";
    const auto isHome = [this] { return lord().findTroop(kRiders)->nodeid() == lord().getCity().nodeid(); };
    EXPECT_TRUE(m_oRobot.until(isHome, 60)) << "it needs no guards";
    // Leaves a weak garrison of 100 in each team, so that the reinforced siege below can beat it.
    for (TeamInfo& team : *lord().findTroop(kRiders)->mutable_teaminfo()) team.set_quantity(100);
    sendTroop(m_oWorld, lord(), *lord().findTroop(kRiders), wonder, Order::Garrison);
    logIn("demo");
    m_oRobot.wait(60);
    say("siege");
    Lord& osric = *m_oWorld.findLord(kOsricId);
    ASSERT_EQ(osric.getLogin().actioninfo_size(), 1);
    // A copy, since its duration and troop are still needed whatever becomes of the march in the
    // record.
    const ActionInfo siege = osric.getLogin().actioninfo(0);
    EXPECT_EQ(siege.actionpath(1), kGoldenOak);
    addSoldiers(*osric.findTroop(siege.troopid()), 121150, 5000, m_oWorld.makeId());
    m_oRobot.wait(static_cast<float>(siege.needtime()) / 1000 + 70);
    EXPECT_NE(findOccupier(m_oWorld, kGoldenOak), &lord());
    m_oRobot.wait(75);
    // The sequences are fetched again here, after another login. One message in the world channel
    // is the one that was missing there after the first conquest.
    EXPECT_EQ(count(MessageSequenceMgr::sharedInstance().getWorldMsgSequence()), 1);
    EXPECT_EQ(findDifferences(), "");
}

// Ten minutes pass in leaps of 60,000 ms, with a short run after each so that the neighbours can
// speak.
TEST_F(NeighboursTest, WhoeverHasJustComeFindsThemTalking) {
    const auto& sayings = MessageSequenceMgr::sharedInstance().getWorldMsgSequence();
    const size_t before = sayings.size();
    for (int minute = 0; minute < 10; ++minute) {
        m_oRobot.setMillis(m_oRobot.getMillis() + 60'000);
        m_oRobot.wait(0.1f);
    }
    ASSERT_GE(sayings.size(), before + 3);
    // Compares new messages only with each other. With 5 messages before and 8 now, the pairs are
    // 6 with 5 and 7 with 6. The assertion above guarantees at least these two.
    for (size_t i = before + 1; i < sayings.size(); ++i)
        EXPECT_NE(sayings[i]->getMsgContent(), sayings[i - 1]->getMsgContent());
}

// An answer must appear in the channel of the question, not within 1.5 seconds but within another
// 4, and must differ from the one before it.
TEST_F(NeighboursTest, WhoeverSaysSomethingIsAnsweredThereAfterAWhile) {
    const MessageSequenceMgr& talk = MessageSequenceMgr::sharedInstance();
    for (const int channel : {4, 5}) {
        SCOPED_TRACE(channel);
        const auto& sayings = channel == 4 ? talk.getWorldMsgSequence() : talk.getUnionMsgSequence();
        std::set<std::string> speakers;
        std::string last;
        for (int i = 0; i < 6; ++i) {
            ask("sendMessage", {kMarenId, channel, "What should I build first?"});
            // Counted after the question was sent, so the player's own message can't pass for an
            // answer.
            const size_t before = sayings.size();
            m_oRobot.wait(1.5f);
            EXPECT_EQ(sayings.size(), before) << "nobody writes so fast";
            ASSERT_TRUE(m_oRobot.until([&] { return sayings.size() > before; }, 4));
            EXPECT_NE(sayings.back()->getMsgContent(), last);
            last = sayings.back()->getMsgContent();
            speakers.insert(sayings.back()->getRoleName());
        }
        // Six answers are collected in a set of names; at least two different lords must be among
        // them.
        EXPECT_GT(speakers.size(), 1) << "others are there, too";
    }
}

// Tilda is addressed at the start of a sentence, and Osric at its end and in lower case. Both must
// be recognised, and the answer must come from the one named.
TEST_F(NeighboursTest, WhoeverIsNamedAnswersHimself) {
    // Gives Osric a grievance first, because his expected answer is about riding out.
    resentRobbery(m_oWorld, lord(), *findNeighbour(m_oWorld, "Osric"), {500, 500});
    const auto& sayings = MessageSequenceMgr::sharedInstance().getWorldMsgSequence();
    const auto isAnswered = [&](const std::string& name, const std::string& words) {
        return std::ranges::any_of(sayings, [&](const Ref<MessageInfo>& one) {
            return one->getRoleName() == name && one->getMsgContent().find(words) != std::string::npos;
        });
    };
    say("Tilda, where do I get soldiers?");
    EXPECT_TRUE(m_oRobot.until([&] { return isAnswered("Tilda", "military camp"); }, 6));
    say("Do you want your grain back, osric?");
    EXPECT_TRUE(m_oRobot.until([&] { return isAnswered("Osric", "saddling"); }, 6));
}

TEST_F(NeighboursTest, WhoeverIsAskedAboutSomethingKnowsIt) {
    struct Case {
        const char* question;
        const char* answer;
    };
    // The first entry names its type so that the type of the whole list can be deduced; the others
    // then need only braces.
    for (const Case& c : {Case{"Who is Lord Varn?", "A wolf is his sign"},
                          {"Does anybody else hear wolves?", "Varn's wolves"},
                          {"What is a star good for?", "leads more soldiers, Maren."},
                          {"Who helps me take the River Throne?", "village"},
                          {"Where do I get soldiers?", "military camp, Maren."}})
        EXPECT_THAT(answerQuestion(lord(), c.question), testing::HasSubstr(c.answer)) << c.question;
    // "start" contains "star", which has an answer of its own above. The word must match as a
    // whole, so this question gets an empty answer.
    EXPECT_EQ(answerQuestion(lord(), "How do we start?"), "") << "that's no star";
    // The letter's text only says "he"; Varn's name stands in the subject, which therefore has to
    // count towards the question.
    ask("sendEmail", {kMarenId, "Tilda", "Varn", "Who is he?", 0});
    const auto isAnswered = [] {
        return std::ranges::any_of(getPersonalEmailArr(), [](const Ref<Email>& mail) {
            return mail->getEmailContent().find("his face") != std::string::npos;
        });
    };
    EXPECT_TRUE(m_oRobot.until(isAnswered, 25));
}

// Answers must come no sooner than 9 seconds after the letter and no later than 21. Tilda is asked
// twice, to show that a second letter is answered as well.
TEST_F(NeighboursTest, WhoeverGetsALetterWritesBack) {
    // Whoever repeats himself has written one.
    const auto countLetters = [](const std::string& writer) {
        // A set keeps equal texts once, so repeating an old letter doesn't raise the count and a
        // second answer has to be worded differently.
        std::set<std::string> letters;
        for (const Ref<Email>& mail : getPersonalEmailArr())
            if (mail->getRoleName() == writer) letters.insert(mail->getEmailContent());
        return letters.size();
    };
    // He plays, but not now.
    addLord("Bo");
    for (const char* reader : {"Tilda", "Tilda", "Osric", "Lord Varn", "Bo"}) {
        const size_t before = countLetters(reader);
        ask("sendEmail", {kMarenId, reader, "Hello", "How are you?", 0});
        m_oRobot.wait(9);
        EXPECT_EQ(countLetters(reader), before) << "he has to find his pen first";
        EXPECT_TRUE(m_oRobot.until([&] { return countLetters(reader) > before; }, 12)) << reader;
    }
}

TEST_F(NeighboursTest, SomebodyWantsToBeAFriend) {
    say("friend");
    ASSERT_EQ(MessageCentre::sharedInstance().getFriendApplyCount(), 1);
    // The id of whoever asks is taken from the request itself, so the test doesn't depend on who
    // it is.
    const int64_t him = ask("getFriendRequestInfo", {kMarenId}).getfriendrequestinfo().requestinfo(0).roleid();
    ask("confirmAddFriend", {kMarenId, him, 0});
    EXPECT_EQ(ask("getFriendRequestInfo", {kMarenId}).getfriendrequestinfo().requestinfo_size(), 0);
    EXPECT_EQ(ask("getSidekickList", {kMarenId}).getsidekicklist().friendinfo_size(), 2);
}

// Five calls bring only three requests, as those who still wait are passed over. Three days then
// go by in steps of an hour, and neither the friend requests nor the requests for help may grow.
TEST_F(NeighboursTest, WhoStillWaitsForAnAnswerDoesntAskAgain) {
    for (int i = 0; i < 5; ++i) say("friend");
    EXPECT_EQ(MessageCentre::sharedInstance().getFriendApplyCount(), 3);
    const int waiting = WaitingRequests::sharedInstance()->getAllianceCoolingHelpCount();
    for (int hour = 0; hour < 72; ++hour) {
        m_oRobot.setMillis(m_oRobot.getMillis() + kHour);
        m_oRobot.wait(0.1f);
    }
    EXPECT_EQ(MessageCentre::sharedInstance().getFriendApplyCount(), 3);
    EXPECT_EQ(WaitingRequests::sharedInstance()->getAllianceCoolingHelpCount(), waiting);
}

TEST_F(NeighboursTest, TheBossComesEveryFewHoursAndGrowsWithTheRealm) {
    // Moves the robot's clock by the distance between the wanted time and the server's time, as
    // the two clocks need not show the same value. If the server is 600,000 ms short of it, the
    // robot's clock goes on by 600,000.
    const auto sleepUntil = [this](int64_t time) {
        m_oRobot.setMillis(m_oRobot.getMillis() + time - getMillisServer());
        m_oRobot.wait(1);
    };
    // The first round plays in a realm opened just now, the second in one that is 370 days old.
    // The boss must fall in the first and survive in the second.
    for (const bool isYoung : {true, false}) {
        SCOPED_TRACE(isYoung);
        EXPECT_GT(WorldBoss::sm_llBossTime, getMillisServer());
        sleepUntil(WorldBoss::sm_llBossTime);
        // Set after the sleep and before the nearest boss is asked for, so that the realm's age
        // counts from the time of his coming.
        lord().getLogin().set_openservertime(getMillisServer() - (isYoung ? 0 : 370 * kMillisOfDay));
        lord().getRole().set_createroletime(lord().getLogin().openservertime());
        const int node = ask("getNearestBoss", {kMarenId, 2001}).getnearestboss().nearestbossnodeid();
        const auto isThere = [&] { return findGoal(m_oWorld, lord(), node).type == NodeType::WorldBoss; };
        EXPECT_TRUE(isThere());
        // Counted before the march, since the second round starts with what the first has won.
        // Only the difference is checked.
        const int chests = Backpack::sharedInstance()->getPropertyCount(15016);
        const int bundles = Backpack::sharedInstance()->getPropertyCount(15014);
        TroopInfo& riders = *lord().findTroop(4002);
        if (isYoung) addSoldiers(riders, 121150, 500, m_oWorld.makeId());
        const ActionInfo march = sendTroop(m_oWorld, lord(), riders, findGoal(m_oWorld, lord(), node), Order::Attack);
        // The battle is fought while the player is away, so the rewards must reach him by the next
        // login. With a march of 60,000 ms, he is gone for 190 seconds.
        logout(false);
        m_oRobot.wait(static_cast<float>(march.needtime()) / 1000 + 130);
        logIn("demo");
        m_oRobot.wait(1);
        EXPECT_EQ(isThere(), !isYoung) << "who has beaten him is rid of him";
        EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(15016), chests + (isYoung ? 4 : 0))
            << "four times what a beginner gets";
        EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(15014), bundles + 12)
            << "a third of his army has fallen, or more";
    }
}

TEST_F(NeighboursTest, TheLandAroundThePlayerIsInhabited) {
    std::map<int, int> counts;
    // Kept in a variable because the loop walks through a list inside the reply, which has to
    // outlive it.
    const args reply = ask("getMapInfo", {kMarenId, 0, kHome, ""});
    for (const auto& node : reply.getmapinfo().nodeinfo()) {
        ++counts[node.nodetype()];
        EXPECT_EQ(node.has_roleid(), node.nodetype() == static_cast<int>(NodeType::City));
        Lord* owner = node.has_roleid() ? m_oWorld.findLord(node.roleid()) : nullptr;
        // Passes over places without a known owner and lords who belong to an alliance. The
        // garrison checks below are for the independent ones.
        if (owner == nullptr || owner->getRole().allianceid() != 0) continue;
        EXPECT_FALSE(owner->getGarrison().teaminfo().empty());
        EXPECT_EQ(owner->getGarrison().nodeid(), node.nodeid()) << "the guards of " << node.cityname();
    }
    EXPECT_GT(counts[static_cast<int>(NodeType::City)], 15);
    EXPECT_GT(counts[static_cast<int>(NodeType::Village)], 15);
    EXPECT_GT(counts[static_cast<int>(NodeType::RebelCamp)], 2);

    auto& marches = DataModel::sharedInstance()->getMarchInfoArray();
    // Empties the client's own list first, so that anything found after 6 seconds is a march it
    // has heard of since. After leaving the map nothing more may arrive.
    const auto seeNew = [&] {
        marches.clear();
        m_oRobot.wait(6);
        return !marches.empty();
    };
    EXPECT_TRUE(seeNew()) << "somebody is always on the road";
    ask("leaveThirdMap", {kMarenId});
    EXPECT_FALSE(seeNew());
}

// Valda's hero must not be Varn, neither in a newly populated world nor in one where he is already
// entered.
TEST_F(NeighboursTest, NobodyIsServedByLordVarn) {
    populate(m_oWorld);
    Lord& valda = *m_oWorld.findLord([](const Lord& one) { return one.getRole().name() == "Valda"; });
    // Points to the live list, so it shows what armSettlers does to it. The size is checked again
    // because the hero is to be replaced, not joined by a second one.
    auto* heroes = valda.state.mutable_getheroesinfo()->mutable_heroinfo();
    ASSERT_EQ(heroes->size(), 1);
    EXPECT_NE(heroes->Get(0).newid(), kVarn);
    heroes->Mutable(0)->set_newid(kVarn);
    armSettlers(m_oWorld);
    ASSERT_EQ(heroes->size(), 1);
    EXPECT_NE(heroes->Get(0).newid(), kVarn) << "in a kept world, too";
}

// Follows one grudge from its beginning to its end: a letter of threat, the march, the fight, an
// answer about it, and at last forgetting.
TEST_F(NeighboursTest, WhoeverWasRobbedAnnouncesHisRidersAndAnswersAsHeFeels) {
    const auto hasLetter = [](const char* words) {
        return std::ranges::any_of(getPersonalEmailArr(), [words](const Ref<Email>& mail) {
            return mail->getRoleName() == "Osric" && mail->getEmailContent().find(words) != std::string::npos;
        });
    };
    resentRobbery(m_oWorld, lord(), *findNeighbour(m_oWorld, "Osric"), {500, 500});
    EXPECT_EQ(MarchHelper::findNextAttack(), nullptr);
    ASSERT_TRUE(m_oRobot.until([] { return MarchHelper::findNextAttack() != nullptr; }, 90));
    EXPECT_TRUE(hasLetter("500 grain gone"));
    // Noted while the march is still under way, to be compared with the time at which it
    // disappears. The two may differ by 1.5 seconds.
    const int64_t arrival = MarchHelper::findNextAttack()->getMillisEnd();
    ask("sendEmail", {kMarenId, "Osric", "Hello", "Come and get it, wolf man", 0});
    EXPECT_EQ(findDifferences(), "") << "whoever comes anew is warned, too";
    EXPECT_TRUE(m_oRobot.until([&] { return hasLetter("saddling"); }, 25));
    ASSERT_TRUE(m_oRobot.until([] { return MarchHelper::findNextAttack() == nullptr; }, 60));
    EXPECT_NEAR(static_cast<double>(getMillisServer() - arrival), 0, 1500) << "he comes when he was to come";
    // Nobody writes of the fight before he has seen who comes.
    m_oRobot.wait(6);
    m_oRobot.tap(Point{stage().size().width, stage().size().height} * 0.5f);
    ask("sendEmail", {kMarenId, "Osric", "Hello", "Well fought", 0});
    EXPECT_TRUE(m_oRobot.until([&] { return hasLetter("eat less than riders"); }, 25));
    // He writes that it is over, and forgets it.
    for (int hour = 0; hour < 2; ++hour) {
        // Two leaps of an hour, each followed by a short run in which his state can be brought up
        // to date.
        m_oRobot.setMillis(m_oRobot.getMillis() + kHour);
        m_oRobot.wait(2);
    }
    EXPECT_FALSE(lord().state.has_marchend()) << "he doesn't speak of it for ever";
}

// The loss of the castle puts an end to the threat. He keeps silent for the first 30 seconds, and
// after 80 he has spoken in the world channel and written one more letter.
TEST_F(NeighboursTest, WhoeverHasLostHisCastleSaysSoOnceThatWasSeenAndSendsNoRiders) {
    populate(m_oWorld);
    const Lord& osric = *findNeighbour(m_oWorld, "Osric");
    // Counts each letter he has written, even those with equal texts.
    const auto countLetters = [] {
        return std::ranges::count(getPersonalEmailArr(), "Osric", [](const auto& mail) { return mail->getRoleName(); });
    };
    const auto speaks = [] {
        const auto& talk = MessageSequenceMgr::sharedInstance().getWorldMsgSequence();
        return std::ranges::any_of(talk, [](const Ref<MessageInfo>& one) {
            return one->getRoleName() == "Osric" && one->getMsgContent().starts_with("Maren");
        });
    };
    // The baseline for the counts below: one more for the threat, and a second when he takes it
    // back.
    const auto before = countLetters();
    resentRobbery(m_oWorld, lord(), osric, {500, 500});
    ASSERT_TRUE(m_oRobot.until([&] { return countLetters() > before; }, 45)) << "he threatens";
    takePlace(m_oWorld, lord(), osric.getCity().nodeid());
    mournCastle(m_oWorld, lord(), osric);
    m_oRobot.wait(30);
    EXPECT_FALSE(speaks());
    EXPECT_EQ(countLetters(), before + 1);
    m_oRobot.wait(50);
    EXPECT_TRUE(speaks());
    EXPECT_EQ(countLetters(), before + 2) << "he takes it back";
    m_oRobot.wait(60);
    EXPECT_EQ(MarchHelper::findNextAttack(), nullptr);
    // Removes what is left of the first grudge, so that it can't be the reason for his silence
    // after the new robbery.
    lord().state.clear_marchend();
    resentRobbery(m_oWorld, lord(), osric, {500, 500});
    m_oRobot.wait(60);
    EXPECT_EQ(countLetters(), before + 2) << "he doesn't threaten any more";
}

/*
 * Lets the other members of the alliance act and checks that the player's model follows the world.
 * The words sent by say() make them donate, learn, change the player's office or start a siege.
 * Leaving is tried with an answer still on its way, and the harvest is compared without and with
 * an alliance that holds land. The world and the model are two separate records, so a test that
 * joins or leaves has to change both.
 */
#include "model/alliance/AllianceTechs.h"
#include "model/city/City.h"
#include "model/city/Tech.h"
#include "model/social/MessageSequenceMgr.h"
#include "session/Responser.h"
#include "tests/alliance/AllianceTest.h"

namespace {

constexpr int64_t kIronOathId = 9002;
constexpr int kCommonGranary = 20'003;

/// What the other members do, and what their alliance is good for.
class AlliesTest : public AllianceTest {
protected:
    /// They do at once what he says.
    void say(const char* word) {
        // Goes straight to the world instead of through the chat screen. What the members then do
        // reaches the client as news, for which the next line waits.
        ask("sendMessage", {kMarenId, 4, word});
        m_oRobot.awaitReply();
    }
    static int getGranary() {
        for (const Ref<Tech>& tech : DataModel::sharedInstance()->getTechArray()) {
            if (tech->getTechId() == kCommonGranary) return tech->getTechLevel();
        }
        // A tech that isn't in the list counts as level 0, as it does after leaving.
        return 0;
    }
    int countBattles(League::Deed deed) {
        // The colon ends the number, so that a deed 1 is not also found in an event that begins
        // with "12:".
        const std::string kind = std::to_string(static_cast<int>(deed)) + ":";
        return static_cast<int>(
            std::ranges::count_if(league().state.getallianceevent().allianceeventinfo(),
                                  [&kind](const auto& event) { return event.eventcontent().starts_with(kind); }));
    }
};

}  // namespace

TEST_F(AlliesTest, ThePlayerSeesWhatTheyDecide) {
    const int coins = league().getInfo().alliancecoin();
    say("donate");
    EXPECT_EQ(league().getInfo().alliancecoin(), coins + 12'000);
    const int comments = league().state.getalliancecomments().alliancecomment_size();
    say("board");
    EXPECT_EQ(league().state.getalliancecomments().alliancecomment_size(), comments + 1);
    const int level = getGranary();
    say("learn");
    EXPECT_EQ(getGranary(), level + 1);

    struct Case {
        const char* word;
        int office;
    };
    // The order matters, since each word acts on the office the one before has left. The first
    // promotion changes nothing for a vice leader, and a leader can't be expelled.
    for (const Case& c : {Case{"promote", Office::ViceLeader},
                          {"demote", Office::Elder},
                          {"promote", Office::ViceLeader},
                          {"lead", Office::Leader},
                          {"expel", Office::Leader}}) {
        say(c.word);
        EXPECT_EQ(getMyOffice(), c.office) << c.word;
        EXPECT_EQ(league().findMember(kMarenId)->alliancegrade(), c.office) << c.word;
    }
}

TEST_F(AlliesTest, WhoHasLeftLearnsNothingMore) {
    // Makes sure that there is something to lose, or the zero at the end would prove nothing.
    ASSERT_GT(getGranary(), 0);
    // The answer comes a second later, when the player has already left. It must not bring the
    // techs back.
    m_oServer.delay("getAllianceTechInfo", 1000);
    reqAllianceTechs();
    leaveAlliance(AllianceTurn::Quit);
    m_oRobot.wait(2);
    EXPECT_EQ(getGranary(), 0);
}

TEST_F(AlliesTest, WhoIsBesiegedCallsHisAllies) {
    const int before = countBattles(League::Deed::IsAttacked);
    say("siege");
    for (const auto& lord : m_oWorld.getLords()) {
        // Shortens the marches to five seconds, so the attack comes soon.
        for (auto& march : *lord->getLogin().mutable_actioninfo()) march.set_needtime(5000);
    }
    ASSERT_TRUE(m_oRobot.until([&] { return countBattles(League::Deed::IsAttacked) > before; }));
    // Neighbours talk at the same time.
    const auto isCalled = [] {
        constexpr int kCallForHelp = 12;
        const MessageInfo* last = MessageSequenceMgr::sharedInstance().getCurrentMsgInfo().get();
        // There may be no message yet, hence the check for null.
        return last != nullptr && last->getType() == kCallForHelp;
    };
    EXPECT_TRUE(m_oRobot.until(isCalled, 2));
}

TEST_F(AlliesTest, TheLordsOfALandHarvestMoreAtOnce) {
    Responser::sharedInstance()->reqGetZhuHouInfo();
    m_oRobot.awaitReply();
    // Taken out of the alliance in the world here and in the model by the next line. With just one
    // of them the two harvests would drift apart.
    dismiss(m_oWorld, league(), lord());
    leaveAlliance(AllianceTurn::Quit);
    const auto harvest = [this] {
        // Both harvests start from the same stores, so their results can be compared.
        own({.grain = 100'000, .iron = 100'000});
        m_oRobot.wait(900);
        ask("backGame", {kMarenId});
        // The model reckons the harvest by itself. It may differ from the world by 60 at most
        // after the fifteen minutes.
        EXPECT_NEAR(getMyCity()->getTotalIron(), lord().getCity().totaliron(), 60);
        EXPECT_NEAR(getMyCity()->getTotalGrain(), lord().getCity().totalgrain(), 60);
        return getMyCity()->getTotalIron();
    };
    const int alone = harvest();
    admit(m_oWorld, *m_oWorld.findLeague(kIronOathId), lord());
    enterAlliance(kIronOathId, "Iron Oath");
    m_oRobot.awaitReply();
    EXPECT_GT(getMyRole()->getZhuHouType(), 0);
    // The gain has to exceed the tolerance of 60, so that rounding can't pass for a bonus.
    EXPECT_GT(harvest(), alone + 100);
}

/*
 * Feeds a logged-in player false login replies and checks that the game takes them in, keeps
 * running and recovers. A table pairs a label with a function that alters the world's truthful
 * reply in place. One round opens many screens, installs the altered reply, drops the connection
 * so that the client logs in again, then opens screens and taps at random. The reply has to be
 * replaced before the first drop and mended before the second, because it is the reconnect that
 * asks for it.
 */
#include <random>

#include "engine/controls/MenuItem.h"
#include "model/city/CityHelper.h"
#include "tests/Absurd.h"
#include "tests/journeys/MarchJourney.h"

namespace {

using Lie = void (*)(loginToCp& login);

/// Whom the login is about stays as it is.
void fillAll(loginToCp& login, const std::function<bool()>& isHighest) {
    // A copy, not a reference: the fill overwrites the login itself, and the four values put back
    // below have to come from before it. Both lists need an element at index 0.
    const loginToCp truth = login;
    fillAbsurdly(login, isHighest);
    login.set_operatestatus(truth.operatestatus());
    login.set_guid(truth.guid());
    login.mutable_roleinfo(0)->set_id(truth.roleinfo(0).id());
    login.mutable_cityinfo(0)->set_id(truth.cityinfo(0).id());
}

struct Case {
    const char* name;
    // A plain function pointer, so the lambdas in the table can't capture anything. State such as
    // the random generator has to be static inside them.
    Lie lie;
};
constexpr Case kLies[] = {
    {"the highest numbers among the lowest",
     [](loginToCp& login) {
         // Default seed, so a new process draws the same sequence: first 48271, which is odd and
         // answers no, then 182605794, which is even and answers yes.
         static std::minstd_rand random;
         fillAll(login, [] { return random() % 2 == 0; });
     }},
    {"kinds that nobody knows",
     [](loginToCp& login) {
         for (auto& building : *login.mutable_buildinginfo()) building.set_type(7);
         for (auto& wild : *login.mutable_wildinfo()) wild.set_basewildid(99'999'999);
         for (auto& tech : *login.mutable_techinfo()) tech.set_techid(7);
         for (auto& troop : *login.mutable_troopinfo()) {
             for (auto& team : *troop.mutable_teaminfo()) team.set_soldiertype(7);
         }
     }},
    {"a lord who owns nothing",
     [](loginToCp& login) {
         login.clear_buildinginfo();
         login.clear_troopinfo();
         login.clear_techinfo();
         login.clear_wildinfo();
         login.clear_traininginfo();
         login.clear_actioninfo();
     }},
};

/// After a lost connection the server says anything, while the player looks at his screens.
class LyingServerTest : public MarchJourney, public testing::WithParamInterface<const char*> {
protected:
    void loseConnection() {
        m_oServer.drop();
        // The session is still ready just after the drop. Waiting for readiness alone could
        // succeed on the old session, before the client has noticed anything.
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        m_oRobot.wait(1.5f);
    }
    /// Those whose subject there is.
    void openAll() {
        // Eleven pages go with a building, four need no subject, and one screen is opened for its
        // pages 0 to 3: up to 19 attempts. A page whose building is missing is passed over, as
        // after a login without buildings.
        constexpr std::pair<const char*, int> kPages[] = {{"HallMainLayer", iTYPE_TOWN_HALL},
                                                          {"StorageMainLayer", iTYPE_TOWN_STORAGE},
                                                          {"HouseMainLayer", iTYPE_TOWN_HOUSE},
                                                          {"MarketMainLayer", iTYPE_TOWN_MARKET},
                                                          {"SeminaryMainLayer", iTYPE_TOWN_SEMINARY},
                                                          {"InfirmaryMainLayer", iTYPE_TOWN_INFIRMARIES},
                                                          {"MilitaryCampLayer", iTYPE_MILITARY_CAMP},
                                                          {"MilitaryWallLayer", iTYPE_MILITARY_WALL},
                                                          {"FarmInfoLayer", iTYPE_RES_FARM},
                                                          {"SmeltInfoLayer", iTYPE_RES_SMELT},
                                                          {"BuildUpgradeLayer", iTYPE_TOWN_INFIRMARIES}};
        for (const auto& [name, type] : kPages) {
            const Ref<Object> building(CityHelper::getBuildingByType(type));
            if (building != nullptr) open(name, building);
        }
        for (const char* name : {"TroopMainLayer", "HeroMainLayer", "TroopGroupLayer", "RoleInfoLayer"}) open(name);
        for (int page = 0; page < 4; ++page) open("OvMainLayer", box(page));
    }
    void open(const char* name, const Ref<Object>& data = nullptr) {
        SCOPED_TRACE(name);
        if (openScreen(name, data, {}) != nullptr) ++m_iOpened;
        m_oRobot.wait(0.03f);
    }

    /// The player goes on as if nothing had happened: he taps where buttons were.
    void tapAround() {
        // The middles are kept as points because a tap can close a screen and destroy its buttons,
        // which would leave node pointers dangling. Without buttons the loop ends at once, so the
        // modulo never divides by zero.
        std::vector<Point> places;
        for (const Node* button : m_oRobot.all(a<MenuItem>())) places.push_back(middleOf(*button));
        for (int i = 0; i < 8 && !places.empty(); ++i) {
            m_oRobot.tap(places[m_oRandom() % places.size()]);
            m_oRobot.wait(0.03f);
        }
    }

    int m_iOpened = 0;
    std::minstd_rand m_oRandom;
};

}  // namespace

// The sanitizers end the test where a number overflows.
TEST_P(LyingServerTest, TheGameGoesOnWhateverItSays) {
    AppLauncher::registerScreens();
    for (const Case& c : kLies) {
        SCOPED_TRACE(c.name);
        ASSERT_TRUE(showRoot(GetParam()));
        m_oRobot.wait(1);
        openAll();
        EXPECT_GE(std::exchange(m_iOpened, 0), 15);
        const ModelText truth = ModelText::describe();
        m_oServer.replace("loginToCp", [&](const args& request) {
            // The world answers truthfully first, so whatever the lie doesn't touch still fits the
            // player. The lambda holds the case by reference and has to be out of use before the
            // round ends.
            args reply = m_oWorld.answer(request).at(0);
            c.lie(*reply.mutable_logintocp());
            return reply;
        });
        loseConnection();
        EXPECT_NE(compare(truth, ModelText::describe()), "") << "it was believed";
        openAll();
        tapAround();
        m_oServer.mend("loginToCp");
        loseConnection();
        ASSERT_NE(getMyRole(), nullptr);
        EXPECT_EQ(getMyRole()->getName(), lord().getRole().name());
        EXPECT_EQ(getMyCity()->getBuildingArray().size(), lord().getLogin().buildinginfo_size() + 1U)
            << "and the plaza";
    }
}

INSTANTIATE_TEST_SUITE_P(All, LyingServerTest, testing::Values("InnerCityLayer", "BattleMapLayer"),
                         [](const auto& root) { return std::string(root.param); });

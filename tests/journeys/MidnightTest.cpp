/*
 * Leaves a screen open over midnight while the world changes, then compares what it shows with the
 * same screen after a new login. The steps are to log in, open, read, sleep, read again, log in
 * and open once more, and read a last time. The world keeps its changes from one screen to the
 * next, so the player grows through the whole list. Two further tests follow the rulers of the
 * lands over midnight, and a newcomer whose first missions are interrupted by nights.
 */
#include <array>
#include <regex>

#include "base/TimeText.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/Weapon.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/world/LandZhuHouInfo.h"
#include "robot/Newcomer.h"
#include "robot/NodeText.h"
#include "sandbox/world/subjects.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"

namespace {

/// A screen, and what it is opened with.
struct OpenScreen {
    const char* name;
    // A function and not an object, because a new login can replace the model's objects. It is
    // called after each login, so the screen gets the present one.
    std::function<Ref<Object>()> getSubject = [] { return Ref<Object>(); };
    /// Where it isn't the first.
    const char* tab = nullptr;
};

/// Whoever was away over midnight finds on the screen that he left open what he would read there after a new start.
class MidnightTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
    }
    /// Nobody speaks, and nothing but the opened screen is there.
    static void clearStage() {
        registerScreen<BareRoot>("InnerCityLayer");
        registerScreen("SysNoticeBoardLayer", nullptr);
        registerScreen("NoviceMissionMainLayer", nullptr);
    }
    static OpenScreen of(const char* name, int building) {
        return {name, [building] { return Ref<Object>(CityHelper::getBuildingByType(building)); }};
    }
    void awaitLogin() {
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        settle();
    }
    void settle() {
        // Two rounds, so that what is asked for in answer to the first reply is awaited as well.
        for (int i = 0; i < 2; ++i) {
            m_oRobot.awaitReply();
            m_oRobot.wait(1.1f);
        }
        // More than a question: it taps away whatever waits for the player, and is repeated until
        // neither a toast nor an announcement is left.
        const auto isCalm = [this] {
            // Letters and victories stay until they were read.
            for (const char* next : {"Tap to go on", "Go on"}) {
                if (m_oRobot.sees(next)) m_oRobot.tap(next);
            }
            return Toast::getShown().empty() && !isAnnounced();
        };
        ASSERT_TRUE(m_oRobot.until(isCalm, 60)) << m_oRobot.describeScreen();
    }
    /// Away over midnight, while this happens.
    void sleep(const std::function<void()>& happen = [] {});
    /// The lord, his soldiers and all that he owns.
    void grow();
    void expectSameAfterANewStart(const std::string& account, const std::vector<OpenScreen>& screens);

private:
    // A multiset ignores the order in which the nodes are found, but notices when a text is shown
    // twice instead of once.
    std::multiset<std::string> read() const;
};

void MidnightTest::sleep(const std::function<void()>& happen) {
    setAway(true);
    m_oRobot.wait(0.5f);
    // One minute into the next game day, whatever the time was. Fifteen hours into a day this
    // moves the clock by nine hours and one minute, so each call crosses one border.
    m_oRobot.setMillis(getStartOfGameDay(m_oRobot.getMillis()) + kMillisOfDay + 60'000);
    // Happens after the clock has moved and before the player returns, so he finds the changes on
    // coming back and isn't told of them while they are made.
    happen();
    setAway(false);
    awaitLogin();
}

void MidnightTest::grow() {
    // These are the world's own records, not the client's model, so nothing here is visible until
    // the client asks again.
    auto& login = lord().getLogin();
    auto& role = lord().getRole();
    role.set_coin(role.coin() + 1111);
    role.set_money(role.money() + 222);
    role.set_exploit(role.exploit() + 333);
    role.set_soulcount(role.soulcount() + 44);
    role.set_level(role.level() + 1);
    role.set_rechargedmoney(role.rechargedmoney() + 7);
    // Each entry in these lists changes, so it doesn't matter which building, troop or prop a
    // screen shows.
    for (auto& building : *login.mutable_buildinginfo()) building.set_level(building.level() + 1);
    for (auto& tech : *login.mutable_techinfo()) tech.set_techlevel(tech.techlevel() + 1);
    for (auto& prop : *login.mutable_knapsackinfo()) prop.set_count(prop.count() + 3);
    for (auto& troop : *login.mutable_troopinfo()) {
        for (auto& team : *troop.mutable_teaminfo()) team.set_quantity(team.quantity() + 5);
    }
    // Heroes and equipment are kept beside the login and not in it, so the client has to ask for
    // them separately to see this.
    for (auto& hero : *lord().state.mutable_getheroesinfo()->mutable_heroinfo()) hero.set_level(hero.level() + 1);
    for (auto& piece : *lord().state.mutable_getequipmentsinfo()->mutable_equipinfo())
        piece.set_reinforcelevel(piece.reinforcelevel() + 1);
}

/// What can be read, but for what goes by the second: times, and stocks.
std::multiset<std::string> MidnightTest::read() const {
    // Turns "Ends in 05:30" into "Ends in *" and "Stock: 1200" into "*". A bare number of exactly
    // five digits is masked too, while one of six digits stays readable.
    static const std::regex time(R"((\d+:)?\d\d:\d\d(:\d\d)?|\d+ (s|min|h|d)\b|Stock: \d+|\b\d{5}\b)");
    std::multiset<std::string> texts;
    const Sight text("a text", [](const Node& node) { return !textOf(node).empty(); });
    // Between two looks another sack of grain may have come.
    const auto isStock = [](const std::string& number) {
        const City& city = *getMyCity();
        // A stock of 1001 hides both "1001" and "1000". Only a text that is nothing but the number
        // is compared, so a stock within a sentence stays as it is.
        return std::ranges::any_of(std::array{city.getTotalGrain(), city.getTotalIron()}, [&number](int64_t stock) {
            return number == std::to_string(stock) || number == std::to_string(stock - 1);
        });
    };
    for (const Node* node : m_oRobot.all(text)) {
        const std::string shown = std::regex_replace(textOf(*node), time, "*");
        texts.insert(isStock(shown) ? "*" : shown);
    }
    return texts;
}

void MidnightTest::expectSameAfterANewStart(const std::string& account, const std::vector<OpenScreen>& screens) {
    for (const OpenScreen& one : screens) {
        SCOPED_TRACE(one.name);
        // Used before the night and again for the new start, so both readings come from the same
        // way of opening, including the tab.
        const auto open = [&] {
            logIn(account);
            const Ref<Object> subject = one.getSubject();
            EXPECT_NE(subject != nullptr ? openScreen(one.name, subject, {}) : openScreen(one.name), nullptr);
            settle();
            if (one.tab != nullptr) tap(one.tab, 1.1f);
        };
        open();
        const auto before = read();
        sleep([this] { grow(); });
        // A hero's new level is celebrated for a while.
        const Sight praise("praise", [](const Node& node) {
            const std::string text = textOf(node);
            return text.starts_with("Level ") && text.ends_with("!");
        });
        // The result isn't asserted: praise that stayed would show up as a difference in the
        // comparison below.
        m_oRobot.until([&] { return !m_oRobot.sees(praise); });
        // A purse that has just changed tells its whole number.
        m_oRobot.wait(2.5f);
        // Whoever goes back to his troop meanwhile is told of, too.
        m_oRobot.until([&] { return !m_oRobot.sees(a<Toast>()); });
        // Read from the screen that has been open since before the night; nothing has opened it
        // again.
        const auto kept = read();
        // Without this, a screen that shows nothing of what grew would pass the comparison below
        // and prove nothing.
        EXPECT_NE(before, kept) << "it follows";
        open();
        EXPECT_EQ(kept, read());
    }
}

}  // namespace

TEST_F(MidnightTest, EveryScreenFollows) {
    clearStage();
    const auto hero = [] { return Ref<Object>(HeroHelper::getHeroById(6001)); };
    const auto weapon = [] { return Ref<Object>(DataModel::sharedInstance()->getWeaponArray()[0]); };
    const auto troop = [] { return Ref<Object>(getMyCity()->getTroopArray()[1]); };
    // The infirmary's beds are soon full.
    expectSameAfterANewStart("demo", {of("InfirmaryMainLayer", iTYPE_TOWN_INFIRMARIES),
                                      {"AccountMgrLayer"},
                                      {"AllianceDonate"},
                                      {"AllianceMemberLayer"},
                                      {"CityMenuLayer"},
                                      {"HeroMainLayer"},
                                      {"OvMainLayer"},
                                      {.name = "OvMainLayer", .tab = "Army"},
                                      {"PropertyMainLayer"},
                                      {"RankMainLayer"},
                                      {"RechargeLayer"},
                                      {"TroopMainLayer"},
                                      {"VipManagerLayer"},
                                      {"HeroTrainingLayer", hero},
                                      {"TroopInfoLayer", troop},
                                      {"WeaponAdvanceLayer", weapon},
                                      {"WeaponStrengLayer", weapon},
                                      of("BuildUpgradeLayer", iTYPE_TOWN_HOUSE),
                                      of("FarmInfoLayer", iTYPE_RES_FARM),
                                      of("HallMainLayer", iTYPE_TOWN_HALL),
                                      of("HouseMainLayer", iTYPE_TOWN_HOUSE),
                                      of("MarketMainLayer", iTYPE_TOWN_MARKET),
                                      of("MilitaryCampLayer", iTYPE_MILITARY_CAMP),
                                      of("MilitaryWallLayer", iTYPE_MILITARY_WALL),
                                      of("SeminaryMainLayer", iTYPE_TOWN_SEMINARY),
                                      of("StorageMainLayer", iTYPE_TOWN_STORAGE)});
}

TEST_F(MidnightTest, TheLordsOfTheLandsAreThoseOfToday) {
    constexpr int64_t kIronOath = 9002;
    constexpr int kLand = 2;
    clearStage();
    getZhuHouInfo& lords = *lord().state.mutable_getzhuhouinfo();
    lords.clear_zhuhouinfo();
    auto& ruler = *lords.add_zhuhouinfo();
    ruler.set_maptype(kLand);
    ruler.set_allianceid(kIronOath);
    // He leaves his alliance before the login, so he starts without a share in any land and the 0
    // below is certain.
    m_oWorld.ask(lord(), "quitAlliance", {kMarenId});
    logIn("demo");
    Node* bar = openScreen("CityMenuLayer");
    settle();
    // Only the rate changes that night. Finding 12 in the model shows that the list was fetched
    // again and not kept from yesterday.
    sleep([&lords] { lords.set_grain(12); });
    EXPECT_EQ(DataModel::sharedInstance()->getZhuHouInfo()->getGrainRate(), 12);
    closeScreen(bar);
    EXPECT_EQ(getMyRole()->getZhuHouType(), 0);
    // In this night he joins the alliance that rules land 2, so his own type has to become 2. The
    // menu is closed by now, so this doesn't depend on an open screen.
    sleep([this] { admit(m_oWorld, *m_oWorld.findLeague(kIronOath), lord()); });
    EXPECT_EQ(getMyRole()->getZhuHouType(), kLand);
}

TEST_F(MidnightTest, ANewcomerGoesOn) {
    constexpr const char* kAccount = "somebody new";
    logIn(kAccount);
    Newcomer::Company company;
    company.wait = [this](const auto& isSo) {
        // Each step moves the clock by a whole second but plays only a tenth, so waiting for a
        // building goes quickly. After 300 steps it gives up, and the last look decides the
        // answer.
        for (int second = 0; second < 300 && !isSo(); ++second) {
            m_oRobot.setMillis(m_oRobot.getMillis() + 1000);
            m_oRobot.wait(0.1f);
        }
        return isSo();
    };
    Newcomer(m_oRobot, company).hearStory();
    Newcomer(m_oRobot, company).becomeLord();
    int deeds = 0;
    // Set only after the story and the founding, which therefore run without a break. From then on
    // every fifth deed is followed by a night: the 5th, the 10th and so on.
    company.disturb = [&] {
        if (++deeds % 5 == 0) sleep();
    };
    Newcomer(m_oRobot, company).playUntil([] { return Mission::getMissionPrimary()->getId() > kRaiseFirstSkill; });
    // Not earlier, because it removes the adviser's screen and the real inner city, which the
    // newcomer needs while he plays.
    clearStage();
    expectSameAfterANewStart(kAccount, {{"CityMenuLayer"},
                                        {"HeroMainLayer"},
                                        {"PropertyMainLayer"},
                                        {"RankMainLayer"},
                                        of("HallMainLayer", iTYPE_TOWN_HALL)});
}

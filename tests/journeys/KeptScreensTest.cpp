/*
 * Puts screens through two troubles: their first answer is lost, and the world changes while the
 * app is away. Each test builds a list of KeptScreen entries, whose functions change the world
 * directly and give back the text that the screen should then show. expectKept takes the entries
 * one by one through the same course and looks for that text after each login. The entries of a
 * list share one world, so what one has changed is still there for the next.
 */
#include "alliance/MemberInfoLayer.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseAllianceShopGoods.h"
#include "localdb/rows/BaseProperty.h"
#include "model/alliance/Alliance.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "sandbox/world/subjects.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/Guided.h"
#include "uikit/lists/TabPages.h"

namespace {

constexpr int64_t kEddaId = 1007;
// An alliance other than the player's, which is visited as a stranger and renamed on the world
// map.
constexpr int64_t kIronOath = 9002;
/// Where Maren holds a city.
constexpr int kHeldCity = 2'123'125;
// The id of the lord. kTilda, used further down, is the node of a place.
constexpr int64_t kTildaId = 1005;

/// A screen that shows what the server has told it.
struct KeptScreen {
    // Names the screen to open as long as open is empty. Otherwise it is just a label for the
    // trace, like "my orders".
    const char* name;
    /// Without it the screen knows nothing.
    const char* message;
    /// Changes the world, for the first or the second time, and gives back what the screen says of it.
    std::function<std::string(int time)> change;
    /// Where its name isn't enough.
    std::function<Node*()> open = {};
};

class KeptScreensTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        readVarnsThreat();
    }
    League& league() { return *m_oWorld.findLeague(lord().getRole().allianceid()); }

    // The two names differ, so the second check can't be met by what the first has left on the
    // screen.
    static std::string getName(int time) { return time == 1 ? "Yvette" : "Zacharias"; }
    /// Somebody who is told of by his name.
    auto rename(int64_t lordId) {
        // Binds the lord now and takes the time later, which gives every entry the same form of
        // change.
        return [this, lordId](int time) {
            m_oWorld.findLord(lordId)->getRole().set_name(getName(time));
            return getName(time);
        };
    }
    static std::function<Node*()> openTab(const char* name, std::initializer_list<int> tabs) {
        // The tabs are copied into a vector, because the array behind an initializer_list is gone
        // by the time the returned function runs.
        return [=, tabs = std::vector(tabs)] {
            Node* screen = openScreen(name);
            for (const int tab : tabs) dynamic_cast<TabPages*>(findPages(*screen))->choose(tab);
            return screen;
        };
    }
    // Searches depth first and tests a child before its own children, so outer pages are found
    // before those nested in them. The given node itself isn't tested, and without any pages the
    // result is nullptr.
    static Node* findPages(const Node& node) {
        for (const Ref<Node>& child : node.getChildren()) {
            if (dynamic_cast<TabPages*>(child.get()) != nullptr) return child.get();
            if (Node* found = findPages(*child)) return found;
        }
        return nullptr;
    }
    // A session that is ready has not filled the screens yet: the requests sent after the login
    // must be answered, and the screen gets a moment to show them.
    void awaitLogin() {
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        m_oRobot.awaitReply();
        m_oRobot.wait(0.5f);
    }

    std::vector<KeptScreen> getAllianceScreens();
    std::vector<KeptScreen> getOtherScreens();
    std::vector<KeptScreen> getOwnScreens();
    std::vector<KeptScreen> getPlaces();
    void expectKept(const std::vector<KeptScreen>& screens);
};

std::vector<KeptScreen> KeptScreensTest::getAllianceScreens() {
    const auto writeBulletin = [this](int64_t id) {
        return [this, id](int time) {
            m_oWorld.findLeague(id)->getInfo().set_alliancebulletin(getName(time));
            return getName(time);
        };
    };
    const auto noteDeed = [this](League::Deed deed) {
        return [this, deed](int time) {
            // The name stands first among the words of the deed, and it is the one looked for.
            // Osric and his place are the same both times.
            note(m_oWorld, league(), deed, {getName(time), "Osric", kOsric});
            m_oRobot.wait(0.1f);
            return getName(time);
        };
    };
    const auto write = [this](int time) {
        // Edda speaks through the world and not through the client, so the player learns of it
        // only from the server.
        m_oWorld.ask(*m_oWorld.findLord(kEddaId), "commentAlliance", {kEddaId, league().getId(), getName(time)});
        m_oRobot.wait(0.1f);
        return getName(time);
    };
    const auto apply = [this](int time) {
        // A new lord applies each time, so at the second time both names are on the list and the
        // later one is looked for.
        Lord& lord = addLord(getName(time));
        m_oWorld.ask(lord, "applyAddAlliance", {lord.getId(), league().getId()});
        return getName(time);
    };
    const auto stock = [this](int time) {
        auto& goods = *league().state.mutable_getalliancemarketinfo()->mutable_allianceprop();
        // The shelf is emptied first, so the name given back belongs to the only good on it: row 1
        // of the shop's table the first time, row 2 the second.
        goods.Clear();
        const int prop = rowsOf<BaseAllianceShopGoods>().find(time)->getGoodsid();
        goods.Add()->set_propid(prop);
        goods.rbegin()->set_propcount(3);
        return rowsOf<BaseProperty>().find(prop)->getName();
    };
    const auto earn = [this](int time) {
        // Gives "7001" and then "7002". The texts are compared as plain digits, so the screen has
        // to show them without separators.
        league().getInfo().set_alliancecoin(7000 + time);
        return std::to_string(7000 + time);
    };
    const auto contribute = [this](int time) {
        league().findMember(kMarenId)->set_contributiontotal(8000 + time);
        return std::to_string(8000 + time);
    };
    // Adds a request and keeps the earlier one, so the second time Zacharias stands beside Yvette.
    const auto need = [this](int time) {
        auto& one = *m_oWorld.findLord(kEddaId)->state.mutable_getresourcetransportinfo()->add_transportrequestinfo();
        one.set_transportrequestid(m_oWorld.makeId());
        one.set_requesterid(kEddaId);
        one.set_requestername(getName(time));
        one.set_grain(100);
        one.set_requesttime(m_oWorld.now());
        return getName(time);
    };
    const auto visit = [] {
        // The alliance handed over knows nothing but its id, so its bulletin can only come from
        // the server's answer.
        const auto alliance = Alliance::create();
        alliance->setId(kIronOath);
        return openScreen("AllianceMainLayer", alliance);
    };
    // AllianceMarket is listed twice, since its goods and its purse come with different messages,
    // and each of these has to be lost on its own.
    return {{"AllianceMainLayer", "getAllianceInfo", writeBulletin(league().getId())},
            {"a visited alliance", "getAllianceInfo", writeBulletin(kIronOath), visit},
            {"AllianceMemberLayer", "getAllianceMemberList", rename(kEddaId)},
            {"a member", "getAllianceRoleInfo", rename(kEddaId),
             [] { return openScreen(MemberInfoLayer::create(kEddaId)); }},
            {"AllianceEventLayer", "getAllianceEvent", noteDeed(League::Deed::Left)},
            {"AllianceMilitaryInfoLayer", "getAllianceEvent", noteDeed(League::Deed::Attacks)},
            {"AllianceMessageLayer", "getAllianceComments", write},
            {"AllianceRequestList", "getAllianceRequestInfo", apply},
            {"AllianceTechLayer", "getAllianceInfo", earn},
            {"AllianceMarket", "getAllianceMarketInfo", stock},
            {"the market's purse", "getAllianceInfo", contribute, [] { return openScreen("AllianceMarket"); }},
            {"AllianceHelpLayer", "getCoolingClearInfo", rename(kEddaId)},
            {"help with resources", "getResourceTransportInfo", need, openTab("AllianceHelpLayer", {1})}};
}

std::vector<KeptScreen> KeptScreensTest::getOtherScreens() {
    const auto surpass = [this](int time) {
        // Strength 900'000'001 and then 900'000'002: the second newcomer surpasses the first, so
        // each is at the top when he is looked for, unless somebody is stronger still.
        addLord(getName(time)).getRole().set_currstrength(900'000'000 + time);
        return getName(time);
    };
    const auto befriend = [this](int time) {
        auto& request = *lord().state.mutable_getfriendrequestinfo()->add_requestinfo();
        request.set_roleid(addLord(getName(time)).getId());
        request.set_rolename(getName(time));
        return getName(time);
    };
    const auto offer = [this](int time) {
        auto& order = *lord().state.mutable_getmyorders()->add_myordersinfo();
        order.set_tradeid(m_oWorld.makeId());
        order.set_count(1230 + time);
        order.set_unitprice(1);
        // A day ahead, so that the order is still running when the screen is read.
        order.set_endtime(m_oWorld.now() + kMillisOfDay);
        return std::to_string(1230 + time);
    };
    // openTab opens a screen by its name alone, but the market has to be given its building.
    const auto openOrders = [] {
        Node* market = openScreen("MarketMainLayer", CityHelper::getBuildingByType(iTYPE_TOWN_MARKET));
        dynamic_cast<TabPages*>(findPages(*market))->choose(2);
        return market;
    };
    // Done while the list is built, before any screen opens: FriendLayer can only show Osric's new
    // name if he is a friend by then.
    ask("applyAddFriend", {kMarenId, kOsricId});
    populate(m_oWorld);
    const auto renameHeld = [this](int time) {
        // The holder is looked up by the node of his city at each call, as no id of his is known
        // here.
        for (const auto& one : m_oWorld.getLords()) {
            if (one->getCity().nodeid() == kHeldCity) one->getRole().set_name(getName(time));
        }
        return getName(time);
    };
    return {{"RankMainLayer", "getRankInfo", surpass},
            {"FriendLayer", "getSidekickList", rename(kOsricId)},
            {"AnswerFriend", "getFriendRequestInfo", befriend},
            {"my orders", "getMyOrders", offer, openOrders},
            {"held places", "getOccupyNode", renameHeld, openTab("OvMainLayer", {2})}};
}

std::vector<KeptScreen> KeptScreensTest::getOwnScreens() {
    const auto recharge = [this](int time) {
        lord().getRole().set_rechargedmoney(3210 + time);
        // Gives "3211 /". The stroke ties the match to a sum that is shown against another one.
        return std::to_string(3210 + time) + " /";
    };
    const auto find = [this](int time) {
        constexpr int kSack = 15000;
        // With an empty bag the sacks number exactly 811, then 812, whatever the player had
        // before.
        lord().getLogin().clear_knapsackinfo();
        lord().addProps(kSack, 810 + time);
        return std::to_string(810 + time);
    };
    // Changes nothing and names the same text twice: it must appear with the login and still be
    // there after the return.
    const auto wheel = [](int) { return "Main prize"; };
    return {{"RechargeLayer", "getFirstRechargeAmount", recharge},
            {"VipManagerLayer", "getFirstRechargeAmount", recharge},
            {"PropertyMainLayer", "useProp", find},
            {"RewardLayer", "getLotteryConfigInfo", wheel}};
}

std::vector<KeptScreen> KeptScreensTest::getPlaces() {
    const auto makeNode = [](int nodeId) {
        getMapInfo_NodeInfo node;
        node.set_nodeid(nodeId);
        return node;
    };
    const auto wonders = ask("getWorldMapInfo", {getMyRoleId()}).getworldmapinfo().wonderinfo();
    // Finds the wonder that bears the name of the player's alliance. There has to be one, because
    // it is dereferenced as soon as the list below is built.
    const auto held =
        std::ranges::find(wonders, league().getName(), [](const auto& one) { return one.alliancename(); });
    const auto baptize = [this](int time) {
        m_oWorld.findLeague(kIronOath)->getInfo().set_alliancename(getName(time));
        return getName(time);
    };
    const auto build = [this](int time) {
        Lord& tilda = *m_oWorld.findLord(kTildaId);
        // All her buildings reach level 31 and then 32, and the screen is expected to show ten for
        // each level: "310 / " and then "320 / ".
        for (auto& building : *tilda.getLogin().mutable_buildinginfo()) building.set_level(30 + time);
        return std::to_string(10 * (30 + time)) + " / ";
    };
    const auto strengthen = [this](int time) {
        lord().getRole().set_currstrength(9'876'000 + time);
        return std::to_string(9'876'000 + time);
    };
    return {{"RoleInfoLayer", "getRoleInfo", strengthen},
            {"WorldMapLayer", "getWorldMapInfo", baptize},
            {"WonderInfoLayer", "getWonderInfo", rename(kTildaId),
             [node = makeNode(held->nodeid())] { return openScreen("WonderInfoLayer", node); }},
            {"BurnCityLayer", "getBurnInfo", build,
             [node = makeNode(kTilda)] { return openScreen("BurnCityLayer", node); }}};
}

// The order carries the test. The world changes before the screen opens, and the answer is lost by
// then, so the text can't be there yet. The message is mended before the connection breaks, so
// that the new login can bring it.
void KeptScreensTest::expectKept(const std::vector<KeptScreen>& screens) {
    for (const KeptScreen& kept : screens) {
        SCOPED_TRACE(kept.name);
        std::string told = kept.change(1);
        m_oServer.lose(kept.message);
        Node* screen = kept.open ? kept.open() : openScreen(kept.name);
        ASSERT_NE(screen, nullptr);
        m_oRobot.wait(1);
        // Shows that the screen really depends on the lost message. Without this, the check after
        // the login could pass on what was there from the start.
        EXPECT_FALSE(m_oRobot.sees(containing(told)));
        m_oServer.mend(kept.message);
        loseConnection();
        awaitLogin();
        EXPECT_TRUE(m_oRobot.sees(containing(told))) << told << m_oRobot.describeScreen();

        setAway(true);
        m_oRobot.wait(1);
        // Changed while the app is away, so the screen can only learn of it after the return.
        told = kept.change(2);
        setAway(false);
        awaitLogin();
        EXPECT_TRUE(m_oRobot.sees(containing(told))) << told << m_oRobot.describeScreen();
        closeScreen(screen);
        m_oRobot.wait(0.5f);
    }
}

}  // namespace

// A screen is filled by the next login when its first answer is lost, and follows what has happened meanwhile.

TEST_F(KeptScreensTest, TheAlliancesOwn) {
    expectKept(getAllianceScreens());
}

TEST_F(KeptScreensTest, ThePlayersOwn) {
    expectKept(getOwnScreens());
}

TEST_F(KeptScreensTest, LordsAndPlaces) {
    expectKept(getPlaces());
}

TEST_F(KeptScreensTest, WhatOthersAreAndDo) {
    expectKept(getOtherScreens());
}

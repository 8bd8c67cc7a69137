/*
 * Follows what an alliance owns: members donate coins and diamonds, leaders spend them on
 * technologies and on goods for the market, and members buy those goods with their contribution.
 * The cases set exact sums on the server, act through the robot, and compare the client's model
 * and the server's stock with the expected remainders. The sums lie right at the price or one
 * short of it, so that the limits themselves are tested. A last group repeats the payments over a
 * failing connection and opens the screens with large figures.
 */
#include "alliance/AllianceDonate.h"
#include "alliance/AllianceMarket.h"
#include "alliance/AllianceTechLayer.h"
#include "base/Search.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "localdb/Texts.h"
#include "model/alliance/AllianceFunds.h"
#include "model/city/Tech.h"
#include "tests/Everywhere.h"
#include "tests/alliance/AllianceTest.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/RewardFlight.h"

namespace {

// The technology that the screen calls "Common Granary". On the screen its button is the third
// "Upgrade", index 2.
constexpr int kGranary = 20'003;

/// What the alliance gets, has and spends.
class TreasuryTest : public AllianceTest {
protected:
    // Expects two boxes, coins first and diamonds second. Each is emptied before typing, so an
    // empty string leaves its box blank.
    void typeAmounts(const char* coins, const char* diamonds) {
        const std::vector<Node*> boxes = m_oRobot.all(a<EditBox>());
        for (size_t i = 0; i < 2; ++i) {
            // Who has nothing can't type either.
            if (dynamic_cast<EditBox*>(boxes[i])->isReadOnly()) continue;
            m_oRobot.tap(*boxes[i]);
            while (!dynamic_cast<EditBox*>(boxes[i])->getText().empty()) m_oRobot.press(Key::Backspace);
            m_oRobot.type(i == 0 ? coins : diamonds);
            m_oRobot.press(Key::Return);
        }
    }
    /// The title may say the same.
    Node& see(const char* button) const { return m_oRobot.see(Sight(button).in(a<MenuItem>())); }
    // The caption must be on the screen, since see() is asked for it without a check. The enabled
    // state belongs to the button around it.
    bool canTap(const char* button) const {
        return dynamic_cast<const MenuItem&>(*see(button).getParent()).isEnabled();
    }
    // Waits for the reply and a moment longer, so that the screen has settled before it is read.
    void give() {
        m_oRobot.tap(see("Donate"));
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
    }
    // Reads the client's model. An unknown id gives -1, which can't be confused with an expected
    // level.
    int getTechLevel(int id) {
        const auto& techs = DataModel::sharedInstance()->getTechArray();
        const auto tech = std::ranges::find(techs, id, [](const Ref<Tech>& one) { return one->getTechId(); });
        return tech != techs.end() ? (*tech)->getTechLevel() : -1;
    }
    /// In the alliance and for its members.
    void setTechLevel(int id, int level) {
        for (auto& tech : *league().state.mutable_getalliancetechinfo()->mutable_alliancetechinfo()) {
            if (tech.techid() == id) tech.set_techlevel(level);
        }
        // The order matters: first the alliance's own entry, then the members' share of it, and at
        // last a new login and load, so that the client starts from the changed level.
        shareTechs(m_oWorld, league());
        logIn("demo");
        load();
    }
    // Reads the server's market. Goods that aren't listed count as 0, as sold-out goods leave the
    // list.
    int getStock(int propId) {
        for (const auto& one : league().state.getalliancemarketinfo().allianceprop()) {
            if (one.propid() == propId) return one.propcount();
        }
        return 0;
    }
};

}  // namespace

TEST_F(TreasuryTest, MembersGiveWhatTheyType) {
    struct Case {
        int64_t ownCoins;
        int ownDiamonds;
        const char* coins;
        const char* diamonds;
        int64_t contribution;
        int64_t coinsLeft;
        int diamondsLeft;
    };
    // A coin counts 1 and a diamond 1000: 500 coins and 3 diamonds make 3500 and leave 1500 and
    // 4997. In the third case 9999 coins are more than the 2000 owned, so they are dropped and the
    // 3 diamonds alone make 3000. In the last the coin box is read-only, as there are none.
    const Case cases[] = {{17'000'001, 5000, "17000001", "", 17'000'001, 0, 5000},
                          {2000, 5000, "500", "3", 3500, 1500, 4997},
                          {2000, 5000, "9999", "3", 3000, 2000, 4997},
                          {0, 5000, "", "5000", 5'000'000, 0, 0}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.contribution);
        own({.coins = c.ownCoins, .diamonds = c.ownDiamonds});
        // The contribution grows from case to case, so the gain is measured from here.
        const int64_t before = getMyAlliance()->getContribute();
        open("AllianceDonate");
        EXPECT_FALSE(canTap("Donate"));
        typeAmounts(c.coins, c.diamonds);
        EXPECT_TRUE(m_oRobot.sees(std::to_string(c.contribution))) << m_oRobot.describeScreen();
        waitForToast();
        give();
        EXPECT_TRUE(m_oRobot.sees("Thank you for your donation!"));
        EXPECT_FALSE(m_oRobot.sees(a<AllianceDonate>()));
        EXPECT_EQ(getMyAlliance()->getContribute(), before + c.contribution);
        EXPECT_EQ(getMyRole()->getCoin(), c.coinsLeft);
        EXPECT_EQ(getMyRole()->getMoney(), c.diamondsLeft);
        expectPurses();
        waitForToast();
    }
}

TEST_F(TreasuryTest, WhatNobodyHasIsNotGiven) {
    own({.coins = 2000, .diamonds = 10});
    open("AllianceDonate");
    // Both amounts are one too many and neither is taken, so there is nothing to donate and the
    // button stays off.
    typeAmounts("2001", "11");
    EXPECT_TRUE(m_oRobot.sees("Please enter a valid number."));
    EXPECT_FALSE(canTap("Donate"));
    typeAmounts("500", "1");
    // The 9999 falls back to the 500 typed before it, not to nothing: 500 coins and 1 diamond make
    // 1500.
    typeAmounts("9999", "1");
    EXPECT_TRUE(m_oRobot.sees("1500")) << "the last amount that he has counts again" << m_oRobot.describeScreen();
}

TEST_F(TreasuryTest, ATechnologyCostsCoinsOrDiamonds) {
    setTechLevel(kGranary, 1);
    open("AllianceTechLayer");
    EXPECT_EQ(m_oRobot.all("Upgrade").size(), 5) << "the others are secret";
    EXPECT_TRUE(m_oRobot.sees(containing("Common Granary")));
    EXPECT_FALSE(m_oRobot.sees(TranslateUI(Text::TechNotInEffect))) << "also those that nobody has raised yet";
    closeScreen(m_oRobot.find<AllianceTechLayer>());
    struct Case {
        int coins;
        int diamonds;
        /// What he taps in the box, if there is one.
        const char* answer;
        int coinsLeft;
        int diamondsLeft;
        int level;
    };
    // The step from level 1 to 2 costs 12,000 coins or 4 diamonds. With enough coins it is paid at
    // once, without a box. One coin short, the box offers diamonds, and "OK" takes all 4 and
    // leaves the coins alone. With 3 diamonds neither is enough, and nothing is spent.
    const Case cases[] = {
        {12'000, 4, nullptr, 0, 4, 2}, {11'999, 4, "OK", 11'999, 0, 2}, {11'999, 3, "Close", 11'999, 3, 1}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.coins + c.diamonds);
        // The case before may have raised the granary, so each one starts again from level 1.
        setTechLevel(kGranary, 1);
        setFunds(c.coins, c.diamonds);
        Node* screen = open("AllianceTechLayer");
        // Brothers in Arms, Battle Hymns, and the granary.
        m_oRobot.tap(*m_oRobot.all("Upgrade")[2]);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
        EXPECT_EQ(m_oRobot.sees(a<BMMessageBox>()), c.answer != nullptr);
        if (c.answer != nullptr) tap(c.answer);
        EXPECT_EQ(getTechLevel(kGranary), c.level);
        EXPECT_EQ(getMyAlliance()->getCoin(), c.coinsLeft);
        EXPECT_EQ(getMyAlliance()->getDiamond(), c.diamondsLeft);
        expectPurses();
        closeScreen(screen);
        waitForToast();
    }
}

TEST_F(TreasuryTest, OfATechnologyIsToldWhetherItIsInEffect) {
    open("AllianceTechLayer");
    // This is the very object in the client's model, not a copy, so changing its status changes
    // what the screen reads.
    const Ref<Tech> granary(findFirst(DataModel::sharedInstance()->getTechArray(),
                                      [](const Tech& tech) { return tech.getTechId() == kGranary; }));
    for (const int state : {0, 1, 2}) {
        granary->setTechStatus(state);
        // Nothing comes from the server here, so the event has to tell the open screen to draw
        // itself anew.
        post("event_alliance_changed");
        m_oRobot.wait(0.1f);
        EXPECT_EQ(m_oRobot.sees(TranslateUI(Text::TechNotInEffect)), state == 0) << state;
        const auto& button = dynamic_cast<const MenuItem&>(*m_oRobot.all("Upgrade")[2]->getParent());
        // Status 0 brings the notice that it isn't in effect, 1 and 2 don't. The button works in
        // status 1 alone.
        EXPECT_EQ(button.isEnabled(), state == 1) << state;
    }
}

TEST_F(TreasuryTest, OnlyTheLeadersSpend) {
    // An elder is stopped in two ways: the technologies show him no "Upgrade" at all, while the
    // shop has its "Buy" but answers with a message and opens no box.
    setOffice(Office::Elder);
    open("AllianceTechLayer");
    EXPECT_TRUE(m_oRobot.sees("Common Granary"));
    EXPECT_FALSE(m_oRobot.sees("Upgrade"));
    closeScreen(m_oRobot.find<AllianceTechLayer>());
    open("AllianceMarket");
    tap("For leaders");
    tap("Buy");
    EXPECT_TRUE(m_oRobot.sees("Only the leader and the vice leaders can buy here."));
    EXPECT_FALSE(m_oRobot.sees(a<BMMessageBox>()));
}

TEST_F(TreasuryTest, GoodsGoFromTheShopOverTheMarketToTheMember) {
    constexpr int kGrain = 15'000;
    const int before = getStock(kGrain);
    // The one diamond pays for exactly one purchase, so the second must be turned down and leave
    // the stock as it is.
    setFunds(3999, 1);
    open("AllianceMarket");
    tap("For leaders");
    tap("Buy");
    EXPECT_TRUE(m_oRobot.sees(containing("Spend 1 alliance diamonds"))) << m_oRobot.describeScreen();
    tap("OK");
    EXPECT_EQ(getStock(kGrain), before + 1);
    expectPurses();
    waitForToast();
    tap("Buy");
    EXPECT_TRUE(m_oRobot.sees("The alliance doesn't have enough diamonds."));
    // The refusal comes with a way out: its "Donate" leads straight to the donation screen.
    tap("Donate");
    EXPECT_TRUE(m_oRobot.sees(a<AllianceDonate>())) << "members can give them";
    closeScreen(m_oRobot.find<AllianceDonate>());
    EXPECT_EQ(getStock(kGrain), before + 1);

    tap("For members");
    const int held = lord().countProps(kGrain);
    const int64_t contribution = getMyAlliance()->getContribute();
    tap("Buy");
    tap("OK");
    EXPECT_EQ(lord().countProps(kGrain), held + 1);
    // Members pay 400 of their contribution here.
    EXPECT_EQ(getMyAlliance()->getContribute(), contribution - 400);
    expectPurses();
    waitForToast();
    EXPECT_TRUE(m_oRobot.sees(std::to_string(contribution - 400))) << m_oRobot.describeScreen();

    // One less than the price of 400. The change is made on the server, and load() brings it to
    // the client before he tries to buy.
    league().findMember(kMarenId)->set_contributiontotal(399);
    load();
    tap("Buy");
    EXPECT_TRUE(m_oRobot.sees("You don't have enough contribution."));
    EXPECT_EQ(lord().countProps(kGrain), held + 1);
}

TEST_F(TreasuryTest, AGainIsCountedInPlaceOfTheTitleAndThingsGoIntoTheBag) {
    constexpr int kAxeman = 15'023;
    // The iron starts from nothing, so that the 700 of the flight are the whole sum to be shown.
    own({.iron = 0});
    open("AllianceMarket");
    ASSERT_TRUE(m_oRobot.sees("Alliance shop"));
    showFlight({{RsType::Iron, 700}, {kAxeman, 1}});
    // Half a second falls within the flight, when the gains and the bag stand where the title was.
    // Afterwards the title has to come back.
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(" 700")) << "the first of its kind isn't counted from nothing"
                                       << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Bag"));
    EXPECT_FALSE(m_oRobot.sees("Alliance shop"));
    m_oRobot.until([] { return !isInFlight(); });
    EXPECT_TRUE(m_oRobot.sees("Alliance shop"));
}

TEST_F(TreasuryTest, WhatIsSoldOutLeavesTheMarket) {
    open("AllianceMarket");
    const size_t goods = m_oRobot.all("Buy").size();
    // The first goods vanish on the server while the open screen still offers them. Buying them
    // must bring the news that they are sold out and shorten the list by one.
    league().state.mutable_getalliancemarketinfo()->mutable_allianceprop()->DeleteSubrange(0, 1);
    tap("Buy");
    tap("OK");
    m_oRobot.until([this] { return m_oRobot.sees("This is sold out."); });
    EXPECT_EQ(m_oRobot.all("Buy").size(), goods - 1);
    expectPurses();
}

TEST_F(TreasuryTest, ABadConnectionLosesNoCoin) {
    struct Case {
        const char* name;
        const char* screen;
        const char* message;
        std::function<void()> act;
    };
    // The fixture's tap opens the box, but the robot's own tap confirms it. "OK" sends the
    // message, and each part of the loop below deals with the reply in its own way.
    const auto buy = [this] {
        tap("Buy");
        m_oRobot.tap("OK");
    };
    const Case cases[] = {
        {"donation", "AllianceDonate", "donateToAlliance",
         [this] {
             typeAmounts("1000", "2");
             waitForToast();
             m_oRobot.tap(see("Donate"));
         }},
        {"technology", "AllianceTechLayer", "upgradeAllianceTech", [this] { m_oRobot.tap("Upgrade"); }},
        {"market", "AllianceMarket", "allianceMarketBuy", buy},
        {"shop", "AllianceMarket", "allianceMarketBuy", [this, buy] {
             tap("For leaders");
             buy();
         }}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        // Taken once for the first two parts: after a refusal the alliance must be exactly as
        // before, after a late answer it must not.
        const std::string before = league().state.DebugString();

        m_oServer.refuse(c.message, 29002);
        Node* screen = open(c.screen);
        c.act();
        m_oRobot.awaitReply();
        EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough")));
        expectPurses();
        EXPECT_EQ(league().state.DebugString(), before);
        closeScreen(screen);
        waitForToast();

        m_oServer.delay(c.message, 2000);
        screen = open(c.screen);
        c.act();
        // The screen is closed while the answer is still on its way. The payment has to be booked
        // all the same, with nobody left to show it.
        closeScreen(screen);
        m_oRobot.awaitReply();
        waitForToast();
        expectPurses();
        EXPECT_NE(league().state.DebugString(), before);

        m_oServer.hangUpAfter(c.message);
        screen = open(c.screen);
        c.act();
        // Waiting for the break first makes sure that the next line sees the new session and not
        // the old one.
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        m_oServer.mend(c.message);
        // The connection broke after the message was sent, so the client loads afresh before the
        // purses are compared. Whether the payment went through isn't checked.
        load();
        expectPurses();
        closeScreen(screen);
        m_oRobot.wait(1);
    }
}

TEST_F(TreasuryTest, AllTextsHaveTheirPlace) {
    setFunds(2'100'000'000, 2'000'000'000);
    own({.coins = 17'000'000, .diamonds = 17'000'000});
    for (const auto& [name, screen] : {std::pair{"donate", "AllianceDonate"},
                                       {"alliance-techs", "AllianceTechLayer"},
                                       {"alliance-market", "AllianceMarket"}}) {
        everywhere(m_oRobot, name, [&] { return open(screen); });
    }
    everywhere(m_oRobot, "donate-all", [&] {
        Node* screen = open("AllianceDonate");
        // Taps this button wherever it stands, so that the screen is also seen with the largest
        // amounts filled in.
        for (Node* most : m_oRobot.all(TranslateUI(Text::MostThereIs))) m_oRobot.tap(*most);
        return screen;
    });
    everywhere(m_oRobot, "alliance-shop", [&] {
        Node* screen = open("AllianceMarket");
        // Looked up in the texts, so that it is found in whatever language is set.
        tap(TextConfig::getText(TextFile::AllianceShop, 3));
        return screen;
    });
}

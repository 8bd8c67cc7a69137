/*
 * Uses, combines and buys what lies in the bag, and checks that the client's model and the sandbox
 * lord agree on the result. Most tests fill the bag, open it, tap a button in a row and then
 * confirm in the dialog, though some things are opened straight from the row. Refusals are told
 * apart by who says no: the count of requests stays the same when the client does, and the server
 * is made to refuse or to answer late where its part is tested.
 */
#include "shop/PropertyMainLayer.h"

#include "engine/controls/EditBox.h"
#include "engine/controls/Slider.h"
#include "localdb/rows/BaseHero.h"
#include "model/city/CityHelper.h"
#include "model/city/Storage.h"
#include "model/heroes/HeroRules.h"
#include "shop/PropertyUseLayer.h"
#include "shop/RechargeLayer.h"
#include "tests/shop/ShopTest.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/maps/LandChart.h"

namespace {

constexpr int kSack = 15000;
// The grain that one sack brings; the expected stores are worked out from it.
constexpr int kInSack = 5000;
constexpr int kWhiteFlag = 15029;
constexpr const char* kUse = "useProp";

class BackpackTest : public ShopTest {
protected:
    Node* openBag() { return open("PropertyMainLayer"); }
    void tapInRow(const char* button = "Use") {
        // What he has just got out of something flies before it.
        m_oRobot.until([] { return !isInFlight(); });
        // Looked for only in the cells of the bag, because the dialog has a button of the same
        // name.
        tap(Sight(button).in(a<PropertyMainLayer>()).in(a<TableCell>()), 0.5f);
    }
    void tapInDialog(const char* button = "Use") {
        // Toasts lie over the panel.
        m_oRobot.wait(3);
        tap(Sight(button).in(a<PropertyUseLayer>()), 0.3f);
    }
    void type(const std::string& count) {
        auto& box = m_oRobot.see<EditBox>();
        m_oRobot.tap(box);
        while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(count);
        // Return ends the editing; the tests read the count in the box only after that.
        m_oRobot.press(Key::Return);
    }
    bool isAsking() const { return m_oRobot.sees(a<PropertyUseLayer>()); }
    static int count(int prop) { return Backpack::sharedInstance()->getPropertyCount(prop); }
    // A number that stays the same shows that the client refused without asking the server.
    auto countRequests() const { return std::ranges::count_if(m_oServer.getRequests(), &args::has_useprop); }
    /// The soul of a hero who can be called.
    static int findSoul() {
        // A soul of 0 means that the hero has none. The first hero with one is taken, and 0 is
        // returned if there is no such hero.
        for (const Ref<BaseHero>& hero : rowsOf<BaseHero>().getRows()) {
            if (hero->getHeroSoulId() != 0) return hero->getHeroSoulId();
        }
        return 0;
    }
};

}  // namespace

/// Of each kind one is used, and then the model is what the next login says.
TEST_F(BackpackTest, EveryKindOfPropWorks) {
    // A row of the table: what is carried, which button is tapped, what is said and what changes.
    // An empty text means that no message is looked for.
    struct Case {
        int prop;
        int owned;
        const char* button;
        std::string said;
        // A function and not a number, because it is read once before the use and once after it.
        std::function<int64_t()> measured;
        int64_t gain;
    };
    const auto diamonds = [] { return getMyRole()->getMoney(); };
    const auto coins = [] { return getMyRole()->getCoin(); };
    const auto soldiers = [] { return CityHelper::getPopuUsed(); };
    const auto heroes = [] { return static_cast<int64_t>(DataModel::sharedInstance()->getHeroArray().size()); };
    const auto vip = [] { return int64_t{getMyRole()->getVipLevel()}; };
    const auto triedVip = [] { return int64_t{getMyRole()->getExpVipLevel()}; };
    // The gain is for all that is used in the row and not for one piece: two of 15047 bring 100
    // diamonds, and 25 souls make one hero. The last row expects the level to stay as it is.
    const Case cases[] = {
        {15014, 2, "Take all", "", coins, 4000},   {15015, 2, "Take all", "", diamonds, 40},
        {15047, 2, "Take all", "", diamonds, 100}, {15050, 2, "Take all", "", coins, 200'000},
        {15025, 3, "Use", "×3", soldiers, 3},      {findSoul(), 25, "Combine", "has joined you!", heroes, 1},
        {15056, 2, "Use", "In effect", vip, 2},    {15061, 1, "Use", "", triedVip, 0},
    };
    fillStores();
    // People need a place to live.
    for (auto& team : *lord().getGarrison().mutable_teaminfo()) team.set_quantity(10);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.prop);
        carryOnly(c.prop, c.owned);
        // Measured when the bag is already filled, so that only the use itself makes a difference.
        const int64_t before = c.measured();
        openBag();
        tapInRow(c.button);
        // Treasures are opened at once.
        if (isAsking()) tapInDialog();
        EXPECT_FALSE(isAsking()) << m_oRobot.describeScreen();
        if (!c.said.empty()) m_oRobot.await(containing(c.said), 2);
        EXPECT_EQ(c.measured() - before, c.gain);
        expectNoNews();
    }
}

TEST_F(BackpackTest, AllPouchesAreOpenedWithOneTapAndTheirContentsAreSeen) {
    constexpr int kPouch = 15047;
    // One pouch is opened with "Use" and several with "Take all", and neither way may ask first.
    // Each holds 50 diamonds, so two must show "+100".
    for (const int owned : {1, 2}) {
        SCOPED_TRACE(owned);
        carryOnly(kPouch, owned);
        const int64_t before = getMyRole()->getMoney();
        openBag();
        tapInRow(owned > 1 ? "Take all" : "Use");
        EXPECT_FALSE(isAsking());
        EXPECT_EQ(getMyRole()->getMoney(), before + 50 * owned);
        m_oRobot.wait(0.5f);
        EXPECT_TRUE(isInFlight() && m_oRobot.sees(formatStr("+%d", 50 * owned))) << m_oRobot.describeScreen();
        closeScreen(m_oRobot.find<PropertyMainLayer>());
        // What flies out of this pouch must be gone before the next round looks for its own.
        m_oRobot.wait(3);
    }
}

TEST_F(BackpackTest, PeaceLengthensTheProtection) {
    constexpr int64_t kHours = 8 * 3'600'000;
    carryOnly(kWhiteFlag, 3);
    // The second flag is added to what is left of the first, so the protection ends 16 hours from
    // now and not 8.
    for (int flags = 1; flags <= 2; ++flags) {
        openBag();
        tapInRow();
        tapInDialog();
        EXPECT_TRUE(m_oRobot.sees("Your city is protected for 8 more hours."));
        closeScreen(m_oRobot.find<PropertyMainLayer>());
        const int64_t end = getMyCity()->getNewbieProtectEndTime();
        // Ten seconds are allowed for the time the robot needs. The ends known to the client and
        // to the server may differ by one second.
        EXPECT_NEAR(static_cast<double>(end - getMillisServer()), static_cast<double>(flags * kHours), 10'000);
        EXPECT_NEAR(static_cast<double>(end), static_cast<double>(lord().getCity().newprotecttime()), 1000);
        m_oRobot.wait(2);
    }
    struct Case {
        const char* refusal;
        std::function<void(bool on)> change;
    };
    City& city = *getMyCity();
    // Each change touches the client's model only and can be taken back. Burning is a single bit
    // of the status, so the other bits are kept.
    const Case cases[] = {
        {"Your city is burning. Put out the fire first.",
         [&](bool on) { city.setStatus(on ? city.getStatus() | kCityBurning : city.getStatus() & ~kCityBurning); }},
        {"Your city is occupied. Free it first.", [&](bool on) { city.setOccupyRoleId(on ? 5 : 0); }},
        {"All your troops must be at home first.",
         [&](bool on) {
             for (const Ref<Troop>& troop : city.getTroopArray()) {
                 if (troop->getType() == TroopType::Formed)
                     troop->setStatus(on ? TroopStatus::Marching : TroopStatus::Standing);
             }
         }},
    };
    // Two of the three flags are used by now; the last one is there for the refusals, and none of
    // them may use it.
    openBag();
    tapInRow();
    const auto asked = countRequests();
    for (const Case& c : cases) {
        // The state lasts only for the tap, so each refusal has one cause and the next case starts
        // from a city at peace.
        c.change(true);
        tapInDialog();
        c.change(false);
        EXPECT_TRUE(m_oRobot.sees(c.refusal)) << m_oRobot.describeScreen();
        EXPECT_TRUE(isAsking());
    }
    EXPECT_EQ(countRequests(), asked);
}

TEST_F(BackpackTest, TheCountStaysWithinWhatThereIs) {
    carryOnly(kSack, 4);
    own({.grain = 1000});
    openBag();
    tapInRow();
    // The count is kept between 1 and what is owned: 99 becomes 4, and 0 becomes 1.
    type("99");
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "4");
    type("0");
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "1");
    type("2");
    tapInDialog();
    EXPECT_EQ(count(kSack), 2);
    EXPECT_EQ(lord().countProps(kSack), 2);
    // Two sacks make 1000 + 2 * 5000 = 11000. The tolerance leaves room for other changes to the
    // store but is far smaller than a sack, so a wrong count would be noticed.
    EXPECT_NEAR(getMyCity()->getTotalGrain(), 1000 + 2 * kInSack, 1000);
    EXPECT_NEAR(lord().getCity().totalgrain(), 1000 + 2 * kInSack, 1000);

    // Somebody else uses the last ones meanwhile.
    tapInRow();
    const auto asked = countRequests();
    // The last two vanish from the client's backpack while the dialog is open, so the dialog must
    // look again when it is confirmed.
    Backpack::sharedInstance()->saveProperty(kSack, -2);
    tapInDialog();
    EXPECT_TRUE(m_oRobot.sees("You don't have this item."));
    EXPECT_EQ(countRequests(), asked);
}

TEST_F(BackpackTest, WhatComesIntoTheStorageIsToldBefore) {
    // saveProperty adds to the count, so the difference makes it 30 whatever was there: with 4 in
    // the bag, 26 are added.
    Backpack::sharedInstance()->saveProperty(kSack, 30 - count(kSack));
    own({.grain = 1000});
    const int64_t held = getMyCity()->getTotalGrain();
    openScreen(PropertyUseLayer::create(Ref(rowsOf<BaseProperty>().find(kSack))));
    m_oRobot.wait(0.5f);
    // The dialog begins with one sack and shows the store as it would be afterwards, 5000 more.
    // With "Max" it is all 30 sacks, which is 150000 more.
    EXPECT_TRUE(m_oRobot.sees(std::to_string(held + kInSack))) << m_oRobot.describeScreen();
    tap("Max");
    EXPECT_TRUE(m_oRobot.sees(std::to_string(held + 30 * kInSack))) << m_oRobot.describeScreen();
}

TEST_F(BackpackTest, NothingIsLostUnasked) {
    carryOnly(kSack, 2);
    const int full = getStorageMax();
    // There is room for 100 only, so 4900 of the 5000 in a sack would be lost.
    own({.grain = full - 100});
    openBag();
    tapInRow();
    EXPECT_TRUE(m_oRobot.sees("Lost: 4900")) << m_oRobot.describeScreen();
    // A picture is saved only if PICTURES names a folder; the checks are the same without it.
    if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/lost.png");
    tapInDialog();
    // Closing the question uses nothing and leads back to the dialog, which the next attempt
    // needs.
    tap(Sight("Close").in(a<BMMessageBox>()), 0.3f);
    EXPECT_EQ(count(kSack), 2);
    EXPECT_TRUE(isAsking());
    // The server says no: the dialog is there again.
    m_oServer.refuse(kUse, 29001);
    tapInDialog();
    tap("Take anyway", 0.3f);
    EXPECT_TRUE(isAsking());
    EXPECT_EQ(count(kSack), 2);
    m_oServer.mend(kUse);
    tapInDialog();
    tap("Take anyway", 0.3f);
    EXPECT_FALSE(isAsking());
    EXPECT_EQ(count(kSack), 1);
    // Filled to the limit and not beyond it: 100 of the 5000 found room.
    EXPECT_EQ(getMyCity()->getTotalGrain(), full);
}

TEST_F(BackpackTest, NothingElseComesToThePlaceOfWhatIsUsedUp) {
    constexpr int kCaptainsChest = 15015;
    carryOnly(kSack, 3);
    // Given to the lord in the world, so the login that follows has to bring it to the client.
    lord().addProps(kCaptainsChest, 1);
    logIn("demo");
    openBag();
    const Point sacks = middleOf(m_oRobot.see("Sack of Grain"));
    // This tap opens the only chest and uses it up. The sacks must then stay where they were and
    // not move up into the gap, where a second tap would hit them.
    tapInRow();
    m_oRobot.until([] { return !isInFlight(); });
    EXPECT_FALSE(m_oRobot.sees("Captain's Chest"));
    EXPECT_EQ(middleOf(m_oRobot.see("Sack of Grain")), sacks);
}

TEST_F(BackpackTest, ACardWithoutAButtonDoesNotUseItsNeighbour) {
    constexpr int kBundle = 15014;
    constexpr int kBanner = 15018;
    carryOnly(kBundle, 2);
    lord().addProps(kBanner, 2);
    logIn("demo");
    openBag();
    // The tap below proves something only if both cards stand in the same row, so this is made
    // sure of first.
    ASSERT_EQ(middleOf(m_oRobot.see("Battle Banner")).y, middleOf(m_oRobot.see("Traveller's Bundle")).y);
    m_oRobot.tap("Helps in close fights");
    m_oRobot.wait(1);
    EXPECT_EQ(countRequests(), 0);
    EXPECT_EQ(count(kBundle), 2);
}

TEST_F(BackpackTest, AsManySoldiersComeAsThereAreBeds) {
    constexpr int kHired = 9000;
    carryOnly(15025, kHired);
    const int64_t beds = CityHelper::getPopuAvailable();
    // There must be more than one bed, but fewer than the hired soldiers; otherwise the beds would
    // not limit the count.
    ASSERT_GT(beds, 1);
    ASSERT_LT(beds, kHired);
    openBag();
    tapInRow();
    if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/beds.png");
    EXPECT_TRUE(m_oRobot.sees("More beds")) << m_oRobot.describeScreen();
    tapInDialog();
    // Each soldier takes one bed, so with 500 beds 8500 of the 9000 would stay in the bag.
    EXPECT_EQ(count(15025), kHired - beds);
    EXPECT_EQ(CityHelper::getPopuAvailable(), 0);
    // They greet him.
    m_oRobot.tap(Point{384, 512});
    m_oRobot.wait(1);
    openBag();
    tapInRow();
    if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/no-beds.png");
    EXPECT_TRUE(m_oRobot.sees(containing("beds taken"))) << "what makes room\n" << m_oRobot.describeScreen();
}

TEST_F(BackpackTest, LostAndLateAnswersCountOnce) {
    const Sight use = Sight("Take all").in(a<PropertyMainLayer>()).in(a<TableCell>());
    carryOnly(15047, 5);
    const int64_t before = getMyRole()->getMoney();
    openBag();
    // Used, but the answer never came.
    m_oServer.hangUpAfter(kUse);
    m_oRobot.tap(use);
    m_oRobot.wait(0.2f);
    m_oServer.mend(kUse);
    // The client has to arrive at the right sum by itself after the connection broke: 5 pouches of
    // 50 make 250.
    ASSERT_TRUE(m_oRobot.until([&] { return getMyRole()->getMoney() == before + 250; }));
    EXPECT_EQ(count(15047), 0);
    carryOnly(15047, 2);
    openBag();
    m_oServer.delay(kUse, 3000);
    m_oRobot.tap(use);
    // The answer is still 3 seconds away, so it finds no window and must count all the same.
    closeScreen(m_oRobot.find<PropertyMainLayer>());
    m_oRobot.wait(5);
    // The 250 from before and 2 * 50 from the late answer. A pouch counted twice in either part
    // would show here.
    EXPECT_EQ(getMyRole()->getMoney(), before + 350);
    EXPECT_EQ(count(15047), 0);
    EXPECT_EQ(lord().countProps(15047), 0);
}

TEST_F(BackpackTest, BuyersFindWhatTheyCanUseAtOnce) {
    carryOnly(kSack, 0);
    openBag();
    EXPECT_TRUE(m_oRobot.sees("Your bag is empty."));
    logIn("demo");
    lord().getRole().set_level(20);
    logIn("demo");
    own({.grain = 1000, .diamonds = 5});
    openBag();
    tapInRow("Buy");
    tapInDialog("Confirm");
    // A sack costs 3 diamonds, so 5 become 2, and 2 are too few for the second purchase below.
    EXPECT_EQ(getMyRole()->getMoney(), 2);
    EXPECT_EQ(lord().getRole().money(), 2);
    EXPECT_NEAR(getMyCity()->getTotalGrain(), 1000 + kInSack, 200);
    // What is bought here is used at once: the grain arrives, and no sack is left in the bag.
    EXPECT_EQ(count(kSack), 0);
    // The next one is too dear: the way to the shop takes the dialog's place.
    tapInRow("Buy");
    tapInDialog("Confirm");
    EXPECT_FALSE(isAsking());
    tap("OK", 0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<RechargeLayer>()));
}

TEST_F(BackpackTest, WhoeverComesForSuppliesFindsAsManyAsHeNeeds) {
    carryOnly(kSack, 12);
    // The flag is in the bag, so its absence from the window shows that only what helps is
    // offered.
    Backpack::sharedInstance()->saveProperty(kWhiteFlag, 1);
    own({.grain = 1000});
    // The amount is what he must have in all, not what he lacks. It lies 9000 above the store, so
    // one sack of 5000 is too little and two are enough.
    openScreen("PropertyMainLayer", Supplies{.grain = getMyCity()->getTotalGrain() + 2 * kInSack - 1000});
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("You still need"));
    EXPECT_FALSE(m_oRobot.sees("White Flag"));
    if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/needed.png");
    tapInRow();
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "2");
    // Fewer than proposed: about 4000 are still missing afterwards, so the window has to stay open
    // for another sack.
    type("1");
    tapInDialog();
    m_oRobot.until([] { return !isInFlight(); });
    EXPECT_TRUE(m_oRobot.sees("You still need")) << "one isn't enough";
    tapInRow();
    tapInDialog();
    m_oRobot.until([] { return !isInFlight(); });
    EXPECT_EQ(m_oRobot.find<PropertyMainLayer>(), nullptr) << "he goes on where he needs it";
}

TEST_F(BackpackTest, LooksRight) {
    everywhere(m_oRobot, "backpack", [&] { return openBag(); });
    for (const int prop : {kSack, 15006, 15007, findSoul()}) {
        everywhere(m_oRobot, "use-" + std::to_string(prop), [&] {
            Backpack::sharedInstance()->saveProperty(prop, 20);
            Node* dialog = openScreen(PropertyUseLayer::create(Ref(rowsOf<BaseProperty>().find(prop))));
            m_oRobot.wait(0.5f);
            // Only some of the dialogs have a chart of the lands; there a land is chosen before
            // the picture is taken.
            if (const auto* chart = m_oRobot.find<LandChart>()) m_oRobot.tap(*chart);
            return dialog;
        });
    }
}

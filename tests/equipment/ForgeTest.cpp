/*
 * Plays the reinforcing and advancing of a piece of equipment through the real dialogs, with a
 * robot that taps and reads the screen. There are two states to keep apart: the player's own model
 * and the world behind the test server. Setters change both at once, attempts go through the
 * dialog and the server, and afterwards the two are compared. Other tests replace the server's
 * answer with a written one, to see what the model makes of it. Refused attempts are checked by
 * counting the messages that the server has heard.
 */
#include <google/protobuf/text_format.h>

#include "base/Search.h"
#include "equipment/EquipmentScreens.h"
#include "equipment/Hammering.h"
#include "equipment/WeaponAdvanceLayer.h"
#include "equipment/WeaponStrengLayer.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/Forge.h"
#include "model/role/Role.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/PassingLayer.h"

namespace {

// The id of the blade, the one piece that is left to the player when a test begins.
constexpr int64_t kPiece = 7001;
// The plus sign on an empty slot for material that can still be filled. It goes away when the slot
// is filled or nothing is there to put in.
const Sight kPlusOfSlot = picture("uiEffects/weapon/yingxiong_zhuangbei_jiahao.png");

/// The demo player at the forge, with a blade that his hero wears. After every attempt he has what the world says.
class ForgeTest : public DemoPlayer {
protected:
    // Every piece but the blade is taken from the world and from the model alike. Otherwise the
    // dialog could offer material that a test hasn't added, and the comparison of both sides would
    // fail.
    void SetUp() override {
        DemoPlayer::SetUp();
        registerEquipmentScreens();
        const auto isOther = [](const auto& one) { return one.id() != kPiece; };
        eraseFrom(lord().state.mutable_getequipmentsinfo()->mutable_equipinfo(), isOther);
        std::erase_if(DataModel::sharedInstance()->getWeaponArray(),
                      [](const auto& one) { return one->getId() != kPiece; });
    }
    // The blade must exist, since the pointer isn't checked. For pieces that may have been used up
    // there is findPiece, which gives null.
    static Weapon& piece() { return *findPiece(kPiece); }
    static Weapon* findPiece(int64_t id) {
        return findFirst(DataModel::sharedInstance()->getWeaponArray(),
                         [id](const Weapon& weapon) { return weapon.getId() == id; });
    }
    static Node* open(const char* screen) { return openScreen(screen, Ref<Object>(&piece()), {}); }
    /// Diamonds come second, or stand behind a button of their own.
    void attempt(const char* caption, bool byDiamonds) {
        const Sight purse = Sight(containing("Diamonds: ")).in(a<MenuItem>());
        // Where the dialog has such a button, it has to be tapped before the ways are looked up,
        // because it may change what the buttons offer.
        if (byDiamonds && m_oRobot.sees(purse)) m_oRobot.tap(purse);
        const auto ways = m_oRobot.all(Sight(containing(caption)).in(a<MenuItem>()));
        // With two buttons of the same caption, the first one takes coins or exploit and the last
        // one diamonds. With a single button both choices lead to it. If there is none, at()
        // throws and the test ends there.
        m_oRobot.tap(*ways.at(byDiamonds ? ways.size() - 1 : 0));
        for (const char* agreement : {"Confirm", "OK"}) {
            // Questions on the way are agreed to, but not the offer to buy diamonds: that one is
            // left standing, so that the caller can read it.
            if (m_oRobot.sees(agreement) && !m_oRobot.sees(containing("Buy some now?"))) m_oRobot.tap(agreement);
        }
        m_oRobot.awaitReply();
    }
    /// The smith is sent away while he hammers, and then what he tells.
    void endHammering(const std::string& outcome) {
        // The layer comes up some time after the reply, so it is waited for. The first tap cuts
        // the hammering short and shows the outcome, the second one closes it.
        ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(a<PassingLayer>()); }));
        m_oRobot.tap(Point{5, 5});
        EXPECT_TRUE(m_oRobot.sees(outcome)) << m_oRobot.describeScreen();
        m_oRobot.tap(Point{5, 5});
        ASSERT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees(a<PassingLayer>()); }));
    }

    getEquipmentsInfo::EquipInfo& pieceInWorld() {
        auto* pieces = lord().state.mutable_getequipmentsinfo()->mutable_equipinfo();
        return *findIn(pieces, [](const auto& one) { return one.id() == kPiece; });
    }
    // Sets the kind on both sides, or the next comparison with the world would fail for a reason
    // that has nothing to do with the test.
    void setKind(int kind) {
        piece().setBaseId(kind);
        pieceInWorld().set_baseequipmentid(kind);
    }
    void setLevel(int level) {
        piece().setLevel(level);
        pieceInWorld().set_reinforcelevel(level);
    }
    // What the player can pay with. Being comparable as a whole, it shows at once if an attempt
    // has taken from the wrong one of the three.
    struct Purse {
        int64_t coin = 0;
        int64_t diamonds = 0;
        int64_t exploit = 0;
        friend bool operator==(const Purse&, const Purse&) = default;
    };
    void setPurse(const Purse& purse) {
        own({.coins = purse.coin, .diamonds = static_cast<int>(purse.diamonds), .exploit = purse.exploit});
    }
    static Purse getPurse() {
        const Role& role = *getMyRole();
        return {role.getCoin(), role.getMoney(), role.getExploit()};
    }
    /// More pieces like the blade, in the model and in the world.
    void addSpares(const std::vector<int>& levels) {
        // Ids go on from 7101 through all calls within a test, so tests can name a spare by its
        // place. Both sides get the spares in the same order, which the comparison relies on. They
        // take the kind that the blade has now, so setKind has to come before.
        for (const int level : levels) {
            const int64_t id = ++m_lLastSpare;
            auto& entry = *lord().state.mutable_getequipmentsinfo()->add_equipinfo();
            entry.set_id(id);
            entry.set_baseequipmentid(piece().getBaseId());
            entry.set_reinforcelevel(level);
            auto spare = Weapon::create();
            spare->setId(id);
            spare->setBaseId(piece().getBaseId());
            spare->setLevel(level);
            DataModel::sharedInstance()->add(spare, false);
        }
    }
    /// The server says this from now on, whatever the world would say.
    void answer(const std::string& text) {
        args reply;
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &reply));
        // The text starts with the name of the message, and everything up to the first blank picks
        // the one to replace. The keys are copied from each request, so that the written answer
        // belongs to the request just made.
        m_oServer.replace(text.substr(0, text.find(' ')), [reply](const args& request) mutable {
            reply.set_servicekey(request.servicekey());
            reply.set_eventkey(request.eventkey());
            return reply;
        });
    }
    // Compares money first and then every piece with its id, kind and level. The pieces are turned
    // into text, so a failure shows both lists in readable form, and their order counts too.
    void expectSameAsWorld() {
        const auto& role = lord().getRole();
        EXPECT_EQ(getPurse(), (Purse{role.coin(), role.money(), role.exploit()}));
        EXPECT_EQ(describe(DataModel::sharedInstance()->getWeaponArray()), describeWorld());
    }

private:
    int64_t m_lLastSpare = 7100;

    static std::string describe(const std::vector<Ref<Weapon>>& pieces) {
        std::string text;
        for (const Ref<Weapon>& one : pieces)
            text += formatStr("%lld: kind %d, level %d\n", one->getId(), one->getBaseId(), one->getLevel());
        return text;
    }
    std::string describeWorld() {
        std::string text;
        for (const auto& one : lord().state.getequipmentsinfo().equipinfo())
            text += formatStr("%lld: kind %d, level %d\n", one.id(), one.baseequipmentid(), one.reinforcelevel());
        return text;
    }
};

}  // namespace

TEST_F(ForgeTest, ReinforcingCostsWhatTheWorldTakes) {
    setPurse({.coin = 1'000'000, .diamonds = 1000});
    open("WeaponStrengLayer");
    // The dialog is already open and still shows the old level. The event makes it read the piece
    // again.
    setLevel(52);
    post("event_refresh_equipment");
    int failures = 0;
    for (int i = 0; i < 16; ++i) {
        const int before = piece().getLevel();
        // Coins and diamonds take turns: even rounds pay with coins, odd ones with diamonds.
        attempt("+1 level", i % 2 == 1);
        expectSameAsWorld();
        failures += piece().getLevel() == before ? 1 : 0;
    }
    // Both outcomes must have come up in the sixteen attempts, or the comparison would have
    // covered just one of them.
    EXPECT_GT(failures, 0);
    EXPECT_GT(piece().getLevel(), 52);
    attempt("To level", false);
    expectSameAsWorld();
}

TEST_F(ForgeTest, TheAnswerTellsWhatReinforcingHasBrought) {
    // The thirteenth level costs 11960 coins or 4 diamonds.
    struct Case {
        const char* name;
        const char* button;
        bool byDiamonds;
        const char* answer;
        Purse left;
        int level;
    };
    constexpr Purse kAll{20'000, 100, 0};
    // A failed attempt costs as much as a successful one: 20000 - 11960 = 8040 coins, or 100 - 4 =
    // 96 diamonds. A refusal costs nothing, and the numbers it carries are ignored. For several
    // levels at once the client doesn't reckon the price itself but takes over what the answer
    // says is left.
    const Case cases[] = {
        {"success",
         "+1 level",
         false,
         "reinforceEquipment { operateStatus: 1 reinforceLevel: 13 }",
         {8040, 100, 0},
         13},
        {"success without the level", "+1 level", true, "reinforceEquipment { operateStatus: 1 }", {20'000, 96, 0}, 12},
        {"failure",
         "+1 level",
         true,
         "reinforceEquipment { operateStatus: 16027 reinforceLevel: 12 }",
         {20'000, 96, 0},
         12},
        {"failure without the level",
         "+1 level",
         false,
         "reinforceEquipment { operateStatus: 16027 }",
         {8040, 100, 0},
         12},
        {"refusal", "+1 level", false, "reinforceEquipment { operateStatus: 29001 reinforceLevel: 99 }", kAll, 12},
        {"several levels",
         "To level",
         false,
         "onekeyReinforceEquipment { operateStatus: 1 reinforceLevel: 17 remainCoin: 3 remainMoney: 99 }",
         {3, 99, 0},
         17},
        {"several levels, and nothing said", "To level", true, "onekeyReinforceEquipment { operateStatus: 1 }", kAll,
         12},
        {"refusal of several levels", "To level", true,
         "onekeyReinforceEquipment { operateStatus: 0 reinforceLevel: 17 remainCoin: 3 remainMoney: 3 }", kAll, 12},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        answer(c.answer);
        // Each case starts from the same money and level, set before the dialog opens so that it
        // shows them.
        setPurse(kAll);
        setLevel(12);
        Node* dialog = open("WeaponStrengLayer");
        attempt(c.button, c.byDiamonds);
        EXPECT_EQ(getPurse(), c.left);
        EXPECT_EQ(piece().getLevel(), c.level);
        // Only the attempts at several levels that weren't refused end with the smith. If the
        // answer names no level, he tells that it stayed at 12.
        if (c.level == 17) endHammering("Lv 12 → Lv 17");
        if (std::string_view(c.name).ends_with("nothing said")) endHammering("Lv 12 → Lv 12");
        // The dialog shows the level to be reached next, so after a success at 13 it says 14.
        EXPECT_TRUE(m_oRobot.sees(formatStr("Level: %d", c.level + 1))) << m_oRobot.describeScreen();
        closeScreen(dialog);
    }
}

TEST_F(ForgeTest, ThePlayerIsToldHowFarHisMoneyLeads) {
    // Two levels cost 440 and 960 coins, and the second one fails once in a hundred times.
    struct Case {
        int64_t coins;
        int level;
        int64_t left;
    };
    setLevel(0);
    // With 10000 coins the first level takes 440. The second takes 960 / 0.99 on average, about
    // 969, so 1409 are spent and 8591 left. With 1000 coins the 560 left after one level are too
    // few for the second, and 400 don't pay for the first.
    for (const Case& c : {Case{10'000, 2, 8591}, {1000, 1, 560}, {400, 0, 400}}) {
        SCOPED_TRACE(c.coins);
        setPurse({.coin = c.coins});
        const ReinforceForecast forecast = foreseeReinforcing(piece(), false, 2);
        EXPECT_EQ(forecast.level, c.level);
        EXPECT_EQ(forecast.left, c.left);
        EXPECT_EQ(forecast.spent, c.coins - c.left);
        EXPECT_LE(forecast.least, forecast.spent);
        EXPECT_GE(forecast.most, forecast.spent);
    }
}

TEST_F(ForgeTest, WhatCantBeReinforcedIsNotTried) {
    struct Case {
        int level;
        Purse purse;
        bool byDiamonds;
        const char* reason;
    };
    // Each case lacks exactly one thing: 11959 is one coin short of the price, 3 is one diamond
    // short, and at level 66 there is plenty of money but the lord's level stands in the way.
    const Case cases[] = {
        {12, {11'959, 1000, 0}, false, "You don't have enough coins."},
        {66, {1'000'000'000, 1000, 0}, false, "The item can't outgrow your lord level."},
        {66, {1'000'000'000, 1000, 0}, true, "The item can't outgrow your lord level."},
        {12, {0, 3, 0}, true, "You don't have enough diamonds. Buy some now?"},
    };
    for (const Case& c : cases) {
        for (const char* button : {"+1 level", "To level"}) {
            SCOPED_TRACE(formatStr("%s at level %d", c.reason, c.level));
            setLevel(c.level);
            setPurse(c.purse);
            Node* dialog = open("WeaponStrengLayer");
            // Taken after the dialog is open, so that whatever opening it sends isn't counted. The
            // attempt itself must not reach the server.
            const size_t heard = m_oServer.getHeardCount();
            attempt(button, c.byDiamonds);
            EXPECT_TRUE(m_oRobot.sees(c.reason)) << m_oRobot.describeScreen();
            EXPECT_EQ(m_oServer.getHeardCount(), heard);
            if (auto* box = m_oRobot.find<BMMessageBox>()) box->callClose();
            closeScreen(dialog);
            // Gives the hint time to go. The next round may expect the same words, and an old hint
            // would then pass for a new one.
            m_oRobot.wait(2);
        }
    }
}

TEST_F(ForgeTest, AdvancingUsesUpThreeOfTheSameKind) {
    setPurse({.diamonds = 100'000, .exploit = 100'000});
    setLevel(66);
    // Fifteen spares with the ids 7101 to 7115 are enough for five attempts, as each uses up
    // three.
    addSpares({5, 1, 3, 0, 2, 4, 9, 9, 9, 9, 9, 9, 9, 9, 9});
    const int quality = piece().getBaseWeapon()->getQuality();
    open("WeaponAdvanceLayer");
    while (piece().getBaseWeapon()->getQuality() == quality) {
        // An attempt may fail, so it is repeated until the quality changes. The last spare stands
        // for the whole supply: once it is gone the test fails here instead of going round for
        // ever.
        ASSERT_NE(findPiece(7115), nullptr);
        for (int place = 0; place < 3; ++place) {
            // The dialog fills slots by itself when it can, so there may be fewer than three to
            // fill, or none.
            if (!m_oRobot.sees(kPlusOfSlot)) break;
            m_oRobot.tap(kPlusOfSlot);
            m_oRobot.tap("Put in");
        }
        attempt("Advance", false);
        expectSameAsWorld();
    }
    // Advancing keeps the level and raises the limit, here to 80.
    EXPECT_TRUE(m_oRobot.sees("Level 66 of 80"));
}

TEST_F(ForgeTest, TheWeakestOnesLieReady) {
    // One that somebody wears is no material, whatever its level.
    addSpares({5, 1, 0, 3, 7});
    // This is the spare of level 0, the third one added. Without the hero it would be the weakest
    // and lie in a slot; so 1, 3 and 5 are taken and 7 stays out.
    findPiece(7103)->setHeroId(6002);
    Node* dialog = open("WeaponAdvanceLayer");
    EXPECT_FALSE(m_oRobot.sees(containing("Put in three items")));
    EXPECT_FALSE(m_oRobot.sees("Lv 7"));
    for (const char* level : {"Lv 5", "Lv 1", "Lv 3"}) EXPECT_TRUE(m_oRobot.sees(level)) << level;

    // The player takes one out, and puts the best one in.
    m_oRobot.tap("Lv 3");
    tap("Remove");
    EXPECT_FALSE(m_oRobot.sees("Lv 3"));
    m_oRobot.tap(kPlusOfSlot);
    // The free ones are now the spare of level 3, just taken out, and that of level 7. The weaker
    // one comes first in the list, so the best is the second.
    m_oRobot.tap(*m_oRobot.all("Put in").at(1));
    EXPECT_TRUE(m_oRobot.sees("Lv 7"));
    closeScreen(dialog);

    // Without the spares of level 5 and 1 just two free ones are left, of level 3 and 7. That is
    // too few for an attempt, so nothing is laid ready and the hint appears.
    DataModel::sharedInstance()->remove(findPiece(7101));
    DataModel::sharedInstance()->remove(findPiece(7102));
    open("WeaponAdvanceLayer");
    EXPECT_TRUE(m_oRobot.sees(containing("Put in three items")));
    EXPECT_FALSE(m_oRobot.sees(kPlusOfSlot));
    // Its level is still too low; whether to go on is decided by the chance.
    EXPECT_TRUE(m_oRobot.sees("Chance: 85%")) << m_oRobot.describeScreen();
    attempt("Advance", true);
    EXPECT_TRUE(m_oRobot.sees("Put an item into each of the three slots first."));
}

TEST_F(ForgeTest, TheAnswerTellsWhatAdvancingHasBrought) {
    // The fourth quality costs 4500 exploit or 270 diamonds.
    struct Case {
        const char* name;
        bool byDiamonds;
        const char* answer;
        Purse left;
        int kind;
        const char* isSaid;
    };
    constexpr Purse kAll{0, 1000, 10'000};
    // Success and failure are paid for alike: 10000 - 4500 = 5500 exploit, or 1000 - 270 = 730
    // diamonds. A refusal, or a result that is neither 0 nor 1, changes nothing, even if a kind
    // comes with it. Cases without a text to be said are the ones that change nothing.
    const Case cases[] = {
        {"success",
         false,
         "upgradeEquipment { operateStatus: 1 upgradeResult: 1 baseEquipmentId: 4 }",
         {0, 1000, 5500},
         4,
         "The item has advanced!"},
        {"failure",
         true,
         "upgradeEquipment { operateStatus: 1 upgradeResult: 0 baseEquipmentId: 3 }",
         {0, 730, 10'000},
         3,
         "The attempt has failed."},
        {"failure without the kind",
         false,
         "upgradeEquipment { operateStatus: 1 upgradeResult: 0 }",
         {0, 1000, 5500},
         3,
         "The attempt has failed."},
        {"refusal", true, "upgradeEquipment { operateStatus: 29001 baseEquipmentId: 9 }", kAll, 3, nullptr},
        {"nonsense", true, "upgradeEquipment { operateStatus: 1 upgradeResult: 2 baseEquipmentId: 9 }", kAll, 3,
         nullptr},
    };
    // Just high enough for kind 3 to advance; at 59 the attempt would be turned down before the
    // server hears of it.
    setLevel(60);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        // The case before may have made it kind 4. It has to be 3 again before the spares are
        // added, because they copy its kind.
        setKind(3);
        addSpares({1, 2, 3});
        // Counted after adding, since spares that an earlier refusal left behind are still there.
        const size_t pieces = DataModel::sharedInstance()->getWeaponArray().size();
        setPurse(kAll);
        answer(c.answer);
        Node* dialog = open("WeaponAdvanceLayer");
        attempt("Advance", c.byDiamonds);
        EXPECT_EQ(getPurse(), c.left);
        EXPECT_EQ(piece().getBaseId(), c.kind);
        // The material is gone after a failure as well as after a success.
        EXPECT_EQ(DataModel::sharedInstance()->getWeaponArray().size(), c.isSaid != nullptr ? pieces - 3 : pieces);
        EXPECT_TRUE(c.isSaid == nullptr || m_oRobot.sees(c.isSaid));
        // What it has gained stands there until the player goes on.
        EXPECT_TRUE(c.kind != 4 || m_oRobot.sees(containing("Attack: 531")));
        closeScreen(dialog);
        m_oRobot.wait(2);
    }
}

TEST_F(ForgeTest, WhatCantAdvanceIsNotTried) {
    struct Case {
        int kind;
        int level;
        Purse purse;
        bool byDiamonds;
        const char* reason;
    };
    // The cases also fix which reason comes first when several apply. At level 59 with 4499
    // exploit the missing exploit is told, while with no diamonds at all the low level is. Lacking
    // diamonds comes up once the level is high enough, with 269 of the 270 needed.
    const Case cases[] = {
        {6, 120, {0, 1000, 10'000}, false, "This item has reached its highest quality."},
        {3, 59, {0, 1000, 4499}, false, "You don't have enough medals."},
        {3, 59, {0, 1000, 4500}, false, "The level of this item is too low. Reinforce it first."},
        {3, 59, {0, 0, 0}, true, "The level of this item is too low. Reinforce it first."},
        {3, 60, {0, 269, 0}, true, "You don't have enough diamonds. Buy some now?"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.reason);
        setKind(c.kind);
        setLevel(c.level);
        setPurse(c.purse);
        // Three spares fill the slots, so that empty slots can't be the reason for the refusal.
        addSpares({0, 0, 0});
        Node* dialog = open("WeaponAdvanceLayer");
        const size_t heard = m_oServer.getHeardCount();
        attempt("Advance", c.byDiamonds);
        EXPECT_TRUE(m_oRobot.sees(c.reason)) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oServer.getHeardCount(), heard);
        if (auto* box = m_oRobot.find<BMMessageBox>()) box->callClose();
        closeScreen(dialog);
        m_oRobot.wait(2);
    }
}

TEST_F(ForgeTest, AnswersCountHoweverTheyCome) {
    setPurse({1'000'000, 10'000, 100'000});
    setLevel(60);
    addSpares({1, 2, 3, 4, 5, 6});
    const std::pair<const char*, const char*> screens[] = {{"WeaponStrengLayer", "+1 level"},
                                                           {"WeaponAdvanceLayer", "Advance"}};
    // The answers come late enough for the dialog to be closed before them.
    for (const char* message : {"reinforceEquipment", "upgradeEquipment"}) m_oServer.delay(message, 3000);
    for (const auto& [screen, button] : screens) {
        SCOPED_TRACE(screen);
        Node* dialog = open(screen);
        // Tapped directly and not through attempt(), which would wait for the reply while the
        // dialog is still open.
        m_oRobot.tap(*m_oRobot.all(Sight(button).in(a<MenuItem>())).at(0));
        closeScreen(dialog);
        m_oRobot.awaitReply();
        // The dialog that asked is gone, yet price, level and material must have arrived in the
        // model.
        expectSameAsWorld();
    }
    for (const char* message : {"reinforceEquipment", "upgradeEquipment"}) {
        // The delay is lifted first; from now on it is the lost connection that is tried.
        m_oServer.mend(message);
        m_oServer.hangUpAfter(message);
    }
    for (const auto& [screen, button] : screens) {
        SCOPED_TRACE(screen);
        const Purse before = getPurse();
        // It may be better by now.
        setKind(3);
        Node* dialog = open(screen);
        m_oRobot.tap(*m_oRobot.all(Sight(button).in(a<MenuItem>())).at(0));
        // There may be no reply to wait for here, so the test waits until the purse has changed by
        // whatever way the news comes.
        ASSERT_TRUE(m_oRobot.until([&before] { return !(getPurse() == before); }));
        m_oRobot.wait(1);
        expectSameAsWorld();
        closeScreen(dialog);
    }
}

TEST_F(ForgeTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "reinforce", [] { return open("WeaponStrengLayer"); });
    everywhere(m_oRobot, "advance-hint", [] { return open("WeaponAdvanceLayer"); });
    // Up to here there was no material, so the dialog showed its hint. With six spares it shows
    // filled slots.
    addSpares({1, 2, 3, 4, 5, 6});
    everywhere(m_oRobot, "advance", [this] {
        Node* dialog = open("WeaponAdvanceLayer");
        // One of the spares lying ready is tapped, so that the texts that appear for a chosen
        // piece are looked at too.
        m_oRobot.tap("Lv 2");
        return dialog;
    });
    setLevel(60);
    everywhere(m_oRobot, "advance-ready", [] { return open("WeaponAdvanceLayer"); });
    // The far end: a very high level and an empty purse.
    setLevel(120);
    setPurse({});
    everywhere(m_oRobot, "reinforce-top", [] { return open("WeaponStrengLayer"); });
    everywhere(m_oRobot, "reinforced", [this] {
        Node* dialog = open("WeaponStrengLayer");
        // The dialog stays open but hidden, so its texts don't mix with those of the hammering. It
        // is still what gets returned.
        dialog->setVisible(false);
        m_oRobot.tap(Point{5, 5});
        m_oRobot.wait(1);
        showHammering({&piece(), 6, RsType::Diamond, 4984, 4192});
        m_oRobot.wait(4);
        return dialog;
    });
}

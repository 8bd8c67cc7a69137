/*
 * Plays through a hero's equipment as a player would: a robot taps on the screens, messages go to
 * a demo server, and the outcome is checked on the screen, in the client's model and in the
 * server's world. A test states its pieces with own, which writes them into the world and logs in
 * so that the model follows. It then opens the tab or the list of a slot, taps, and compares both
 * sides. Where an answer has to fail, come late or get lost, m_oServer is told so by the name of
 * the message, and mend ends it.
 */
#include "base/Search.h"
#include "engine/visuals/NineSlice.h"
#include "equipment/EquipmentScreens.h"
#include "equipment/HeroWeapon_Layer.h"
#include "equipment/Suit.h"
#include "equipment/WeaponListLayer.h"
#include "heroes/HeroMainLayer.h"
#include "heroes/HeroScreens.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/Grant.h"
#include "model/Records.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/troops/TroopPlan.h"
#include "net/Notices.h"
#include "net/SessionState.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "uikit/lists/TabPages.h"
#include "uikit/moments/Announcement.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

namespace {

constexpr int64_t kHero = 6001;
// The names of the messages, by which m_oServer knows what to refuse, delay or lose.
constexpr const char* kWear = "wearEquipment";
constexpr const char* kSell = "sellEquipment";
const Sight kPlus = picture("uiEffects/weapon/yingxiong_zhuangbei_jiahao.png");
const Sight kLock = picture("state/lock.png");

/// The demo player dresses his hero, who can wear everything. Each piece is there once, in the model and in the world.
class WearTest : public DemoPlayer {
protected:
    // The base class comes first, since the lines after it already need the world and the
    // logged-in player. own comes last and logs in once more.
    void SetUp() override {
        DemoPlayer::SetUp();
        registerEquipmentScreens();
        registerHeroScreens();
        // High enough for every slot: the last lock goes at level 65.
        setHeroLevel(70);
        // Slot 1 has piece 1 worn and pieces 2 and 3 spare, slot 2 has piece 4 and slot 5 has
        // piece 5. Slots 3, 4 and 6 have nothing, and some tests count on that.
        own({{1, 3, 12, kHero}, {2, 4, 0}, {3, 2, 30}, {4, 103, 5}, {5, 401, 0}});
    }

    // One piece as both sides know it, so that lists from the model and from the world can be
    // compared with ==.
    struct Piece {
        int64_t id;
        int kind;
        int level;
        // 0 means that nobody wears it.
        int64_t heroId = 0;
        friend bool operator==(const Piece&, const Piece&) = default;
    };
    /// Nothing but these.
    void own(const std::vector<Piece>& pieces) {
        // Only the world is written here. The old entries go first, so a second call in the same
        // test replaces the pieces of the first.
        auto* entries = lord().state.mutable_getequipmentsinfo()->mutable_equipinfo();
        entries->Clear();
        for (const Piece& piece : pieces) {
            auto& entry = *entries->Add();
            entry.set_id(piece.id);
            entry.set_baseequipmentid(piece.kind);
            entry.set_reinforcelevel(piece.level);
            entry.set_heroid(piece.heroId);
        }
        // The model takes over the new pieces by logging in. Screens opened before this should be
        // opened again.
        logIn("demo");
    }
    static std::vector<Piece> getOwned() {
        std::vector<Piece> pieces;
        for (const Ref<Weapon>& piece : DataModel::sharedInstance()->getWeaponArray())
            pieces.push_back({piece->getId(), piece->getBaseId(), piece->getLevel(), piece->getHeroId()});
        return pieces;
    }
    // The lists are compared element by element, so a piece that is missing, doubled or in another
    // order fails as well as a wrong level or wearer. Coins are compared too, because selling
    // changes them.
    void expectSameAsWorld() {
        std::vector<Piece> pieces;
        for (const auto& one : lord().state.getequipmentsinfo().equipinfo())
            pieces.push_back({one.id(), one.baseequipmentid(), one.reinforcelevel(), one.heroid()});
        EXPECT_EQ(getOwned(), pieces);
        EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
    }
    // Asks the model, not the world. An empty slot gives 0, which no piece in these tests has as
    // its id.
    static int64_t getWornId(int slot) {
        const Weapon* worn = findWorn(kHero, slot);
        return worn != nullptr ? worn->getId() : 0;
    }

    // Looked up at each call, so that no test holds on to a hero from before a login. He must be
    // in the model, as nothing checks for null.
    static Hero& hero() { return *HeroHelper::getHeroById(kHero); }
    // Sets the level on both sides, so no login is needed and the model does not fall behind the
    // world.
    void setHeroLevel(int level) {
        findIn(lord().state.mutable_getheroesinfo()->mutable_heroinfo(), [](const auto& one) {
            return one.id() == kHero;
        })->set_level(level);
        hero().setLevel(level);
    }
    /// At home.
    Ref<Troop> leadTroop() {
        // Formed, at rest and at home: from such a troop the hero can be taken for a moment and
        // given back. One of the demo player's cities must have one.
        Ref<Troop> troop(findInCities<Troop>(&City::getTroopArray, [](const Troop& one) {
            return one.getType() == TroopType::Formed && isAtRest(one) && TroopHelper::isTroopAtHome(one);
        }));
        // Name and soldiers stay as they are, only the leader becomes kHero. The reply is awaited
        // so that callers find him in the lead.
        reformTroop(Ref<City>(getMyCity()), troop, {troop->getName(), kHero, countByKind(*troop)}, {});
        m_oRobot.awaitReply();
        return troop;
    }
    Node* openTab() {
        // The list lies over the tab, so it is closed first. Every call thus starts with a fresh
        // tab that shows the present state.
        for (Node* old : {m_oRobot.find(a<WeaponListLayer>()), m_oRobot.find(a<HeroWeapon_Layer>())}) {
            if (old != nullptr) closeScreen(old);
        }
        auto* tab = dynamic_cast<HeroWeapon_Layer*>(openScreen("HeroWeapon_Layer"));
        // The tab is opened by itself here, so it gets a backdrop. Order -1 draws that behind the
        // tab's other parts.
        uiAddSpBgFull(tab)->setZOrder(-1);
        tab->showHero(&hero());
        return tab;
    }
    /// The list of a slot, over the tab.
    Node* openList(int slot) {
        // Goes the player's way, through the tab, so whatever the tab does when it is shown has
        // happened before the list opens.
        openTab();
        // Slots count from 1 and the array from 0: slot 6 is kSlots[5], "zuoqi". A slot outside 1
        // to 6 would read past the array.
        constexpr const char* kSlots[] = {"wuqi", "toukui", "kaijia", "pifeng", "jiezi", "zuoqi"};
        tap(picture(formatStr("uiEffects/weapon/yingxiong_zhuangbei_%s.png", kSlots[slot - 1])));
        return m_oRobot.find<WeaponListLayer>();
    }
    // For the ordinary case. A test that must act while the answer is still on its way calls
    // m_oRobot.tap directly.
    void tap(const Sight& button) { DemoPlayer::tap(button, 0.5f); }
};

}  // namespace

TEST_F(WearTest, WhatAHeroWearsLeadsToHisEquipment) {
    // Who leads a troop comes first.
    for (const Ref<Hero>& one : DataModel::sharedInstance()->getHeroArray()) one->setIsGroup(one->getId() == kHero);
    openScreen("HeroMainLayer");
    const HeroCard& card = m_oRobot.see<HeroCard>();
    // The card gives the slot's place in its own coordinates, while the robot taps in those of the
    // screen.
    m_oRobot.tap(card.toWorld(card.getSlotPlace(1)));
    EXPECT_TRUE(m_oRobot.sees(a<HeroWeapon_Layer>())) << m_oRobot.describeScreen();
}

TEST_F(WearTest, SlotsOpenWithTheHerosLevel) {
    // What the tab must show at a hero level: how many slots have a lock, and how many open and
    // empty ones have a plus.
    struct Case {
        int level;
        size_t locked;
        size_t withPlus;
    };
    // Levels just below and at a limit. From 39 to 40 a slot opens, but the next one takes over
    // the lock, so it stays at 1. At 65 none is left. A plus needs an open, empty slot with a
    // spare piece: only slots 2 and 5 can have one, hence never more than 2.
    for (const Case& c : {Case{39, 1, 0}, {40, 1, 0}, {45, 1, 1}, {64, 1, 2}, {65, 0, 2}}) {
        SCOPED_TRACE(c.level);
        setHeroLevel(c.level);
        Node* tab = openTab();
        EXPECT_EQ(m_oRobot.all(kLock).size(), c.locked) << "only the next one is seen";
        EXPECT_EQ(m_oRobot.all(kPlus).size(), c.withPlus);
        closeScreen(tab);
    }
    // Back below a limit, so that the lock that is seen is the one for level 40.
    setHeroLevel(39);
    openTab();
    tap(kLock);
    EXPECT_TRUE(m_oRobot.sees("This slot opens at hero level 40.")) << m_oRobot.describeScreen();
    setHeroLevel(65);
    openList(6);
    EXPECT_TRUE(m_oRobot.sees("You have no item for this slot.")) << m_oRobot.describeScreen();
}

// The spare pieces rank 1, 2, 3 here, which each step relies on. While 1 is worn, 2 lies on top;
// while 2 is worn, 1 does; with the slot empty, 1 is on top again. So three taps on "Wear" give 2,
// 1 and 1.
TEST_F(WearTest, APieceTakesThePlaceOfTheOneBefore) {
    openList(1);
    // The best one lies on top.
    tap("Wear");
    EXPECT_EQ(getWornId(1), 2);
    expectSameAsWorld();
    // What he wore before lies there now.
    tap("Wear");
    EXPECT_EQ(getWornId(1), 1);
    tap("Take off");
    EXPECT_EQ(getWornId(1), 0);
    EXPECT_TRUE(m_oRobot.sees("Choose an item for this slot: Weapon")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(containing("Weapon: raises")));
    tap("Wear");
    EXPECT_EQ(getWornId(1), 1);
    expectSameAsWorld();
    tap("Back");
    // The tab below shows the level of the piece he wears now, piece 1 with level 12.
    EXPECT_TRUE(m_oRobot.sees("Lv 12")) << m_oRobot.describeScreen();
}

TEST_F(WearTest, APairOfASuitIsCelebratedAndSeenOnItsHero) {
    // Piece 4 is of kind 103 and matches the weapon of kind 3 that he already wears.
    openList(2);
    tap("Wear");
    EXPECT_TRUE(m_oRobot.sees("These match!")) << m_oRobot.describeScreen();
    // Five seconds without a tap must not end the celebration.
    m_oRobot.wait(5);
    EXPECT_TRUE(isMomentShown()) << "it waits until he has read it";
    tap("Tap to go on");
    ASSERT_TRUE(m_oRobot.until([] { return !isMomentShown(); }));
    tap("Back");
    // The expected picture is worked out from the hero, the livery and both pieces, so the tab
    // must have taken in the new helmet.
    const HeroLook look(hero().getNewId(), getOwnLivery(), {.weapon = 1, .helmet = 1});
    EXPECT_TRUE(m_oRobot.sees(picture(look.getScene(HeroLook::Mood::Stern))));
}

TEST_F(WearTest, APairCountsOnlyWithThoseBeforeIt) {
    // Kinds 3, 103, 203, 303, 403 and 503 make one suit. He wears four of them; those for slots 2
    // and 6 lie unused.
    own({{1, 3, 12, kHero}, {2, 103, 5}, {3, 403, 5, kHero}, {4, 503, 0}, {5, 203, 5, kHero}, {6, 303, 5, kHero}});
    // The value that the celebration calls "Leads". It is worked out afresh at each call from what
    // he wears at that moment.
    const auto tellCommand = [] { return getCardValues(hero(), getWorn(kHero))[3]; };
    const int64_t before = tellCommand();
    // Now five of six are worn, but the helmet is missing, so the value may not move.
    openList(6);
    tap("Wear");
    EXPECT_FALSE(isMomentShown()) << "nothing counts before weapon and helmet match";
    EXPECT_EQ(tellCommand(), before);
    // The helmet closes the gap, and all the pieces put on earlier count at once.
    openList(2);
    tap("Wear");
    EXPECT_TRUE(m_oRobot.sees("The set is complete!")) << m_oRobot.describeScreen();
    m_oRobot.wait(2);
    const int64_t now = tellCommand();
    // Both ends of the rise are shown, the old value being 900 below the new one.
    EXPECT_TRUE(m_oRobot.sees(formatStr("Leads %lld → %lld", now - 900, now))) << m_oRobot.describeScreen();
}

TEST_F(WearTest, ABetterPieceIsMarkedUnlessItTearsAPairApart) {
    const Sight better = picture("suit/better.png");
    // Same level, better kind: piece 2 is an improvement as long as the weapon stands alone.
    own({{1, 3, 12, kHero}, {2, 4, 12}});
    openTab();
    EXPECT_TRUE(m_oRobot.sees(better));
    // The helmet of kind 103 pairs with the weapon of kind 3. Wearing piece 2 would break that
    // pair, so the mark must go although the weapons are the same as before.
    own({{1, 3, 12, kHero}, {2, 4, 12}, {3, 103, 5, kHero}});
    openTab();
    EXPECT_FALSE(m_oRobot.sees(better)) << "the pair gives more than the better blade";
}

TEST_F(WearTest, OneTapPutsOnAllThatIsBetter) {
    // For slot 1, piece 3 beats piece 2 by its level, 30 against 12. Piece 6 would fit slot 5, but
    // hero 6002 wears it, so only piece 5 may be taken.
    own({{1, 3, 12, kHero}, {2, 4, 12}, {3, 4, 30}, {4, 103, 5}, {5, 401, 0}, {6, 402, 0, 6002}});
    openTab();
    tap("Wear the best");
    m_oRobot.wait(1);
    EXPECT_EQ(getWornId(1), 3) << "the best of two";
    EXPECT_EQ(getWornId(2), 4);
    EXPECT_EQ(getWornId(5), 5) << "nobody else is undressed";
    EXPECT_FALSE(m_oRobot.sees("Wear the best")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(containing("Attack +"))) << "what it has brought stays beside him";
    expectSameAsWorld();
}

TEST_F(WearTest, TheTabCountsTheSlotsForWhichBetterPiecesLieUnused) {
    // Four pieces lie unused, but 2 and 3 are for the same slot. So slots 1, 2 and 5 count, which
    // makes 3.
    own({{1, 3, 12, kHero}, {2, 4, 12}, {3, 4, 30}, {4, 103, 5}, {5, 401, 0}});
    for (const Ref<Hero>& one : DataModel::sharedInstance()->getHeroArray()) one->setIsGroup(false);
    openScreen("HeroMainLayer");
    m_oRobot.see<HeroMainLayer>().showHero(hero(), HeroMainLayer::Equipment);
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("3")) << m_oRobot.describeScreen();
    tap("Wear the best");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("3")) << m_oRobot.describeScreen();
}

TEST_F(WearTest, WhatWasWonIsMarkedUntilItHasBeenSeen) {
    // The new piece is of the same kind as piece 4, which was there before. Only the id tells them
    // apart.
    grant({{EquipmentReward{.kind = 103, .id = 77}, 1}});
    openTab();
    EXPECT_TRUE(m_oRobot.sees("New!"));
    openList(2);
    // openList passes through the tab again, so seeing the tab does not use up the mark. Just the
    // new one of two helmets has it.
    EXPECT_EQ(m_oRobot.all("New!").size(), 1) << m_oRobot.describeScreen();
    openTab();
    EXPECT_FALSE(m_oRobot.sees("New!"));
}

TEST_F(WearTest, WhatCompletesTheSuitIsTheBest) {
    // A stronger blade lies there, too.
    own({{1, 3, 12, kHero},
         {2, 104, 5, kHero},
         {3, 204, 5, kHero},
         {4, 304, 5, kHero},
         {5, 404, 5, kHero},
         {6, 504, 5, kHero},
         {7, 4, 0},
         {8, 5, 0}});
    // Piece 8 must be the stronger blade by itself. Otherwise choosing piece 7 would prove nothing
    // about the suit, so the test stops here.
    ASSERT_GT(getLeadingValue(*getSpare(1).back()), getLeadingValue(*getSpare(1).front()));
    openTab();
    tap("Wear the best");
    m_oRobot.wait(1);
    EXPECT_EQ(getWornId(1), 7);
    EXPECT_TRUE(m_oRobot.sees("The set is complete!")) << m_oRobot.describeScreen();
}

// To change a piece, the hero leaves his troop and takes it back afterwards. The player should
// notice nothing of that.
TEST_F(WearTest, WhoLeadsATroopAtHomeChangesWhatHeWearsAndLeadsItOn) {
    const Ref<Troop> troop = leadTroop();
    const SoldierCounts soldiers = countByKind(*troop);
    passWall(*troop, {});
    m_oRobot.awaitReply();
    // Taken after the troop has passed the wall, because each change must leave it in exactly this
    // state.
    const TroopStatus stand = troop->getStatus();
    // Run after every change. The first line compares pointers: it must still be the same troop in
    // the model, not a new one in its place.
    const auto expectTroop = [&] {
        EXPECT_EQ(TroopHelper::getTroopById(troop->getId()), troop);
        EXPECT_EQ(troop->getHeroId(), kHero);
        EXPECT_TRUE(hero().getIsGroup());
        EXPECT_EQ(countByKind(*troop), soldiers);
        EXPECT_EQ(troop->getStatus(), stand);
        EXPECT_EQ(lord().findTroop(troop->getId())->heroid(), kHero);
        expectSameAsWorld();
    };
    openList(1);
    tap("Wear");
    EXPECT_EQ(getWornId(1), 2);
    expectTroop();
    tap("Take off");
    EXPECT_EQ(getWornId(1), 0);
    expectTroop();
    openTab();
    tap("Wear the best");
    m_oRobot.wait(1);
    EXPECT_EQ(getWornId(2), 4);
    expectTroop();
}

TEST_F(WearTest, WhoeverHandsHisTroopOverLeadsItAgainWhateverIsAnswered) {
    const Ref<Troop> troop = leadTroop();
    const int64_t id = troop->getId();
    // A refusal is an answer, so the troop goes back to its hero at once, without a new login.
    m_oServer.refuse(kWear, 29003);
    openList(1);
    tap("Wear");
    EXPECT_TRUE(m_oRobot.sees("The level is not high enough for this."));
    EXPECT_EQ(troop->getHeroId(), kHero);
    m_oServer.mend(kWear);

    // The connection breaks once after the troop was handed over and once after the piece was put
    // on. Either way the world has a troop without its hero when the client comes back.
    for (const char* lost : {"regroupTroop", kWear}) {
        SCOPED_TRACE(lost);
        m_oServer.hangUpAfter(lost);
        openList(1);
        // Tapped directly, for the moment without a connection has to be caught.
        m_oRobot.tap("Wear");
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); }));
        // Mended before the client is back, so that the same message gets through when it is sent
        // again.
        m_oServer.mend(lost);
        // Looked up by id each time, because the client has logged in again since the troop was
        // found.
        ASSERT_TRUE(m_oRobot.until([&] { return TroopHelper::getTroopById(id)->getHeroId() == 0; }));
        EXPECT_EQ(findTroopWithoutHero(), nullptr) << "no other hero may take it meanwhile";
        // The world has the hero back first. The wait below lets the answer reach the model.
        ASSERT_TRUE(m_oRobot.until([&] { return lord().findTroop(id)->heroid() == kHero; }));
        m_oRobot.wait(1);
        EXPECT_EQ(TroopHelper::getTroopById(id)->getHeroId(), kHero);
        EXPECT_TRUE(hero().getIsGroup());
    }
}

TEST_F(WearTest, WhoLacksAPieceLeadsHisTroopWhileHePutsItOn) {
    const Ref<Troop> troop = leadTroop();
    // Filling an empty slot takes nothing off, so no regrouping is needed. If one were sent, it
    // would be refused and the piece would not be put on.
    m_oServer.refuse("regroupTroop", 29003);
    openList(2);
    tap("Wear");
    EXPECT_EQ(getWornId(2), 4);
    EXPECT_EQ(troop->getHeroId(), kHero);
}

TEST_F(WearTest, WhoIsAwayWithHisTroopKeepsWhatHeWears) {
    // Set in the model alone, which is enough because the client itself tells the player that the
    // hero is away.
    leadTroop()->setStatus(TroopStatus::Marching);
    openList(1);
    // "Wear" is stopped as well, since it would take off piece 1 to make room.
    for (const char* button : {"Take off", "Wear"}) {
        tap(button);
        EXPECT_TRUE(m_oRobot.sees(getHeroName(hero().getNewId()) + " is away")) << m_oRobot.describeScreen();
        EXPECT_EQ(getWornId(1), 1);
    }
    // But he can put on what he lacks.
    openList(2);
    tap("Wear");
    EXPECT_EQ(getWornId(2), 4);
}

TEST_F(WearTest, PreciousPiecesAreSoldAtTheSecondQuestion) {
    const int64_t coins = getMyRole()->getCoin();
    openList(1);
    tap("Sell");
    EXPECT_TRUE(m_oRobot.sees("Sell this item for 1000 coins?")) << m_oRobot.describeScreen();
    tap("OK");
    EXPECT_TRUE(m_oRobot.sees("This is a precious item. Do you really want to sell it?"));
    // The first "OK" only leads to the second question. Nothing is sold yet.
    EXPECT_EQ(getOwned().size(), 5);
    tap("OK");
    EXPECT_TRUE(m_oRobot.sees("Sold for 1000 coins.")) << m_oRobot.describeScreen();
    EXPECT_EQ(getMyRole()->getCoin(), coins + 1000);
    // Piece 3 is not precious, so one question is enough. With 2 and 3 gone only the worn piece is
    // left in the list, and that has no "Sell".
    tap("Sell");
    tap("OK");
    EXPECT_EQ(getOwned().size(), 3);
    EXPECT_FALSE(m_oRobot.sees("Sell"));
    expectSameAsWorld();
}

// Four ways in turn: both messages refused, the answer late with the list already closed, the
// answer lost with the connection, and finally no hero left to show.
TEST_F(WearTest, AnswersCountHoweverTheyCome) {
    m_oServer.refuse(kWear, 29003);
    m_oServer.refuse(kSell, 11016);
    openList(2);
    tap("Wear");
    EXPECT_TRUE(m_oRobot.sees("The level is not high enough for this."));
    tap("Sell");
    tap("OK");
    EXPECT_EQ(getOwned().size(), 5);
    EXPECT_EQ(getWornId(2), 0);
    expectSameAsWorld();

    m_oServer.mend(kWear);
    m_oServer.delay(kWear, 3000);
    Node* list = openList(2);
    m_oRobot.tap("Wear");
    // The list is gone before the answer comes. The piece must be put on all the same.
    closeScreen(list);
    m_oRobot.awaitReply();
    EXPECT_EQ(getWornId(2), 4);
    expectSameAsWorld();

    m_oServer.mend(kWear);
    m_oServer.hangUpAfter(kWear);
    openList(5);
    m_oRobot.tap("Wear");
    // The answer never came, yet the world had already put the piece on. The model learns of it
    // when the client is back.
    ASSERT_TRUE(m_oRobot.until([] { return getWornId(5) == 5; }));
    m_oServer.mend(kWear);
    // The open screen shows it, and goes on.
    m_oRobot.wait(1);
    tap("Take off");
    EXPECT_EQ(getWornId(5), 0);
    expectSameAsWorld();

    // Nobody is left to wear anything.
    DataModel::sharedInstance()->getHeroArray().clear();
    // A list without a hero must close by itself.
    post("event_refresh_heroes");
    EXPECT_EQ(m_oRobot.find(a<WeaponListLayer>()), nullptr);
}

TEST_F(WearTest, BelowAFewPiecesAWayLeadsToMore) {
    const ScreenThere draw("RewardLayer");
    // One spare helmet lies here, few enough for the button to be shown below it.
    openList(2);
    tap("Find more");
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << m_oRobot.describeScreen();
}

TEST_F(WearTest, OnlyRowsInSightAreMade) {
    std::vector<Piece> pieces;
    // Kinds run from 1 to 24 and levels from 0 to 120. The best kind, 24, reaches level 119 at i =
    // 119, as 119 % 24 is 23. At level 120 it would first appear at i = 2903, beyond the loop. So
    // "Lv 119" must be near the top.
    for (int i = 1; i <= 2000; ++i) pieces.push_back({i, 1 + i % 24, i % 121});
    own(pieces);
    openList(1);
    // Of 2000 pieces only the few rows that fit the screen may have a button.
    EXPECT_LT(m_oRobot.all("Wear").size(), 8);
    EXPECT_TRUE(m_oRobot.sees("Lv 119")) << m_oRobot.describeScreen();
}

TEST_F(WearTest, AllTextsHaveTheirPlace) {
    // Slot 1 has a worn piece and two spare ones, slot 3 is empty with one spare: these are the
    // two lists shown below.
    own({{1, 3, 120, kHero},
         {2, 103, 5, kHero},
         {3, 203, 5},
         {4, 303, 5, kHero},
         {5, 22, 120},
         {6, 23, 12},
         {7, 505, 9, kHero}});
    everywhere(m_oRobot, "hero-equipment", [this] {
        // Who leads a troop is sorted to the front, which brings this hero forward.
        hero().setIsGroup(true);
        Node* heroes = openScreen("HeroMainLayer");
        m_oRobot.find<TabPages>()->choose(1);
        return heroes;
    });
    everywhere(m_oRobot, "equipment-worn", [this] { return openList(1); });
    everywhere(m_oRobot, "equipment-empty", [this] { return openList(3); });
}

TEST_F(WearTest, ACelebratedSuitIsSeenAsAWhole) {
    const auto celebrate = [this] {
        Node* list = openList(1);
        // Hidden, so that nothing but the celebration is checked.
        list->setVisible(false);
        celebratePairs(hero(), 0);
        m_oRobot.wait(2);
        return list;
    };
    // A tap near the corner ends the celebration of the round before, so that two never lie on top
    // of each other.
    const auto endIt = [this] {
        m_oRobot.tap(Point{5, 5});
        m_oRobot.wait(1);
    };
    std::vector<Piece> suit{{1, 3, 120, kHero}, {2, 103, 5, kHero}};
    own(suit);
    // The comma runs endIt first and hands on the node that celebrate returns.
    everywhere(m_oRobot, "pair", [&] { return endIt(), celebrate(); });
    // Each kind serves as its own id, which cannot clash with 1 and 2. With these four the suit
    // has all six pieces.
    for (const int kind : {203, 303, 403, 503}) suit.push_back({kind, kind, 5, kHero});
    own(suit);
    everywhere(m_oRobot, "suit", [&] { return endIt(), celebrate(); });
    // endIt runs only at the start of a round, so the last celebration is still there.
    EXPECT_TRUE(m_oRobot.sees("The set is complete!")) << m_oRobot.describeScreen();
}

/*
 * Checks how a player puts a troop together, changes one he has, and what he is told when it can't
 * be done. Most tests tap and type on the page through a robot and then compare the city's troops
 * by soldier type; others call the draft on its own, where limits and extreme numbers are easier
 * to reach. The helpers find soldiers by the number on their card, so each step of a test depends
 * on the counts the earlier ones left behind. Tests of a second city add it to the player's data
 * and script the server's answer to a regrouping.
 */
#include <algorithm>
#include <limits>
#include <set>

#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/Weapon.h"
#include "model/role/Role.h"
#include "model/troops/TroopHelper.h"
#include "tests/Guided.h"
#include "tests/city/ScreenThere.h"
#include "tests/troops/TroopTest.h"
#include "troops/BuildTroopLayer.h"
#include "troops/TeamEditLayer.h"
#include "troops/TroopGroupLayer.h"
#include "troops/UngroupTeamListLayer.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/people/HeroListLayer.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TroopScene.h"

namespace {

constexpr int kKnight = 121030;
constexpr int kAxeman = 121050;
constexpr int kPikeman = 121150;
constexpr int kScout = 121230;
// The ids of a troop and of two heroes. They have to match the data the fixture starts with, as do
// the counts by which the tests find their cards.
constexpr int64_t kRiders = 4002;
constexpr int64_t kMarkswoman = 6001;
constexpr int64_t kRiderCaptain = 6002;

class FormingTest : public TroopTest {
protected:
    // A page for a new troop comes with proposals, which are cleared here. When a troop is given,
    // its own hero and soldiers stay in place. A test that needs the proposals calls openScreen
    // itself.
    Node* open(Troop* troop = nullptr) {
        Node* page = openScreen("TroopGroupLayer", troop);
        if (troop == nullptr) sendAllBack();
        return page;
    }
    /// Those who are proposed step back: he puts it together himself.
    void sendAllBack() {
        // The button is looked up again for each tap, as every one sends a group away, and the
        // loop ends when none is left.
        const Sight soldiers = picture("SecondUIBtn/guanbin.png").in(a<TroopScene>());
        while (m_oRobot.sees(soldiers)) m_oRobot.tap(soldiers);
        giveHeroBack();
    }
    bool isOpen() const { return m_oRobot.sees(a<TroopGroupLayer>()); }
    // Typing adds to what is there, so the old text is erased key by key first. Return ends the
    // entry.
    void type(EditBox& box, const std::string& text) {
        m_oRobot.tap(box);
        while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    void nameIt(const std::string& name) { type(*m_oRobot.find<EditBox>(), name); }
    void chooseHero(size_t index) {
        m_oRobot.tap(*m_oRobot.all(Sight(a<TableCell>()).in(a<HeroListLayer>())).at(index));
    }
    /// He stands before his soldiers.
    void giveHeroBack() {
        // The leftmost menu item of the scene is the hero. There has to be at least one, because
        // the result of min_element is dereferenced unchecked by the search itself.
        const auto figures = m_oRobot.all(Sight(a<MenuItem>()).in(a<TroopScene>()));
        m_oRobot.tap(**std::ranges::min_element(figures, {}, [](const Node* one) { return one->getPosition().x; }));
    }
    void sendBack(const std::string& soldiers) { m_oRobot.tap(Sight(soldiers).in(a<TroopScene>())); }
    /// Those at home stand in a list that has more than has room.
    bool findAtHome(const std::string& soldiers) {
        const Sight card = Sight(soldiers).in(a<UngroupTeamListLayer>());
        // Looks before each of the two drags and once after them. The first drag goes from 0.8 to
        // 0.05 of the list and uncovers what lies further on, the second goes back, so a card is
        // found from either end.
        for (const auto& [from, to] : {std::pair{0.8f, 0.05f}, {0.05f, 0.8f}}) {
            if (m_oRobot.sees(card)) return true;
            const Node& list = m_oRobot.see(a<UngroupTeamListLayer>());
            m_oRobot.drag(list.toWorld(list.at(from, 0.5f)), list.toWorld(list.at(to, 0.5f)));
            m_oRobot.wait(1);
        }
        return m_oRobot.sees(card);
    }
    /// A card is known by its number: that of a hero's level, or of soldiers.
    void choose(const std::string& soldiers, const std::string& count) {
        EXPECT_TRUE(findAtHome(soldiers)) << m_oRobot.describeScreen();
        m_oRobot.tap(Sight(soldiers).in(a<UngroupTeamListLayer>()));
        // The count is typed as text, so a test can also enter one that is refused. In that case
        // Confirm leaves the box open, and the test has to deal with it.
        type(*dynamic_cast<EditBox*>(m_oRobot.all(Sight(a<EditBox>()).in(a<TeamEditLayer>())).at(0)), count);
        tap("Confirm");
    }

    // No troop gives an empty map. Teams are not added up: if a troop had two of one type, the
    // later would replace the earlier.
    static SoldierCounts getSoldiers(const Troop* troop) {
        SoldierCounts soldiers;
        if (troop == nullptr) return soldiers;
        for (const Ref<Team>& team : troop->getTeamArray()) soldiers[team->getSoldierType()] = team->getQuantity();
        return soldiers;
    }

    /// Of another city of the player, and that city.
    static Ref<Troop> makeTroop(int64_t id, TroopType type, const char* name, const Teams& teams) {
        auto troop = Troop::create();
        troop->setId(id);
        troop->setType(type);
        troop->setName(name);
        // The same id that addHarbour gives its city; the two have to be changed together.
        troop->setCityId(2002);
        // Each entry maps a soldier type to a team id and a quantity: {kKnight, {901, 40}} is team
        // 901 with 40 knights.
        for (const auto& [kind, soldiers] : teams) {
            auto team = Team::create();
            team->setId(soldiers.first);
            team->setTroopId(id);
            team->setSoldierType(kind);
            team->setQuantity(soldiers.second);
            troop->getTeamArray().push_back(team);
        }
        return troop;
    }
    // The city holds references to the very troops passed in, so a test can read the outcome from
    // its own Ref afterwards.
    static void addHarbour(const std::vector<Ref<Troop>>& troops) {
        const auto city = City::create();
        city->setId(2002);
        city->setCityNumer(2);
        city->setName("Harbour");
        city->getTroopArray() = troops;
        DataModel::sharedInstance()->getCityArray().push_back(city);
    }
    /// Lets each troop be formed anew, and says which soldiers went.
    void answerRegroup(std::string& moves, int soldierType, int64_t newId) {
        // The text of moves is written through a reference, so it has to outlive each regrouping
        // of the test. The request and its result share one message: field 3 holds the moves,
        // field 4 the id of the troop, which is sent back as the result.
        m_oServer.replace("regroupTroop", [&moves, soldierType, newId](args reply) {
            regroupTroop& result = *reply.mutable_regrouptroop();
            moves = result.inputmeta(3);
            result.set_operatestatus(iSUCCESS);
            result.set_troopid(string2int64(result.inputmeta(4)));
            // Names the one team at home whose id the player has to learn: soldiers of this type
            // stand there under newId from now on.
            auto* info = result.add_teaminfo();
            info->set_type(soldierType);
            info->set_teamid(newId);
            return reply;
        });
    }
};

}  // namespace

TEST_F(FormingTest, ANewTroopTakesAHeroAndSoldiersAlong) {
    open();
    chooseHero(0);
    choose("300", "120");
    choose("900", "900");
    // What was taken by mistake goes back.
    choose("700", "700");
    sendBack("700");
    // 300 - 120 knights stay at home.
    EXPECT_TRUE(m_oRobot.sees("180"));
    tap("Form the troop");
    EXPECT_FALSE(isOpen()) << m_oRobot.describeScreen();
    // Two troops exist at the start, so the name proposed for this mixed one ends in 3.
    const Troop* troop = TroopHelper::getTroopByName("Troop 3");
    ASSERT_NE(troop, nullptr);
    EXPECT_EQ(getSoldiers(troop), (SoldierCounts{{kKnight, 120}, {kPikeman, 900}}));
    EXPECT_EQ(troop->getHeroId(), kMarkswoman);
    expectNobodyLost();
}

TEST_F(FormingTest, NobodyForgetsTheHero) {
    open();
    tap("Select all");
    // The first of the draft's free heroes is the one the page is expected to propose. His name is
    // needed twice: in the scene, and later in the button that lets him lead after all.
    const Ref<Hero> strongest = TroopDraft(Ref<City>(getMyCity()), nullptr).getFreeHeroes().front();
    const std::string name = TroopScene::describe(strongest.get()).name;
    EXPECT_TRUE(m_oRobot.sees(Sight(name).in(a<TroopScene>()))) << m_oRobot.describeScreen();
    giveHeroBack();
    tap("Form the troop");
    EXPECT_TRUE(m_oRobot.sees("Your troop lacks its hero")) << m_oRobot.describeScreen();
    tap(name + " leads");
    const Troop* troop = TroopHelper::getTroopByName("Troop 3");
    ASSERT_NE(troop, nullptr) << m_oRobot.describeScreen();
    EXPECT_EQ(troop->getHeroId(), strongest->getId());
    expectNobodyLost();
}

TEST_F(FormingTest, ThePageClosesWhenThoseWhoAreTrainedForItsHeroFollowHim) {
    // With nobody at home, the page has only free heroes left to show.
    TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray().clear();
    openScreen("TroopGroupLayer", Ref<Troop>(), {.covers = true});
    m_oRobot.wait(0.5f);
    // A copy of the list, so erase_if does not take heroes from the player. The heroes in it are
    // shared, though, and marking them below changes his own.
    std::vector<Ref<Hero>> free = DataModel::sharedInstance()->getHeroArray();
    std::erase_if(free, [](const Ref<Hero>& hero) { return hero->getIsGroup(); });
    ASSERT_FALSE(free.empty());
    tap("Military Camp");
    EXPECT_TRUE(m_oRobot.sees("Form troop"));
    for (const Ref<Hero>& hero : free) hero->setIsGroup(true);
    // Now there are neither soldiers nor free heroes. The page learns of it through this event and
    // has to close by itself, although another screen was opened from it.
    post("event_refresh_troops");
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees("Form troop")) << m_oRobot.describeScreen();
}

TEST_F(FormingTest, AHeroIsMissedOnlyWhereOneCanBeFound) {
    // With every hero in a troop, nobody is free to be chosen.
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) hero->setIsGroup(true);
    const Sight place = picture("figure/nobody.png");
    const ScreenThere tavern("TavernMainLayer");
    Node* page = openScreen("TroopGroupLayer", Ref<Troop>());
    EXPECT_TRUE(m_oRobot.sees("No free heroes.")) << m_oRobot.describeScreen();
    m_oRobot.tap(place);
    EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr) << m_oRobot.describeScreen();
    closeScreen(page);
    // The empty place leads to the tavern. Without that building it would lead nowhere, so it must
    // not be shown.
    std::erase(getMyCity()->getBuildingArray(), CityHelper::getBuildingByType(iTYPE_TOWN_TAVERN));
    openScreen("TroopGroupLayer", Ref<Troop>());
    EXPECT_FALSE(m_oRobot.sees(place));
}

TEST_F(FormingTest, AHeroTakesAsManyAlongAsHeCanLead) {
    // A million knights are meant to be far more than any hero leads, so that callAll has to stop
    // at his limit and not at the end of the supply.
    TroopHelper::getTeamBySoldierType(*TroopHelper::getTroopUngrouped(getMyCity()), kKnight)->setQuantity(1'000'000);
    TroopDraft draft(Ref<City>(getMyCity()), nullptr);
    draft.callAll();
    ASSERT_NE(draft.getHero(), nullptr);
    EXPECT_GT(draft.getPopulation(), 0);
    EXPECT_LE(draft.getPopulation(), draft.getPopulationLed());
}

TEST_F(FormingTest, WhoeverNeedsMoreRoomThanIsLeftIsNotCalled) {
    // Writes into the table of soldiers itself, not into the draft. What a test sets here stays
    // for whoever reads the table next, so it has to be set back at the end.
    const auto setPopulation = [](int64_t each) {
        database().execute("UPDATE base_soldier SET Population=? WHERE Type=?;", {each, kKnight});
        database().beginEdition();
    };
    auto& home = TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray();
    std::erase_if(home, [](const Ref<Team>& team) { return team->getSoldierType() != kKnight; });
    TroopDraft draft(Ref<City>(getMyCity()), nullptr);
    draft.setHero(Ref<Hero>(draft.getFreeHeroes().front()));
    EXPECT_TRUE(draft.canGrow());
    // One knight now fills all but one of the places. If the hero leads 100, a knight takes 99,
    // and the second finds a single place and must stay at home. The draft reads the new number
    // although it was made before the change.
    setPopulation(draft.getPopulationLed() - 1);
    draft.callAll();
    EXPECT_EQ(draft.getSoldiers(), (SoldierCounts{{kKnight, 1}}));
    EXPECT_FALSE(draft.canGrow());
    setPopulation(1);
}

TEST_F(FormingTest, OnlySoldiersThatAreThereCanJoin) {
    open();
    choose("300", "301");
    EXPECT_TRUE(m_oRobot.sees("Please enter a valid number.")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(a<TeamEditLayer>()));
    auto* box = dynamic_cast<EditBox*>(m_oRobot.all(Sight(a<EditBox>()).in(a<TeamEditLayer>())).at(0));
    // The refused text stays, so a single Backspace turns 301 into 30.
    EXPECT_EQ(box->getText(), "301");
    m_oRobot.tap(*box);
    m_oRobot.press(Key::Backspace);
    // 30 of them, by the first tap.
    tap("Confirm");
    EXPECT_TRUE(m_oRobot.sees(Sight("270").in(a<UngroupTeamListLayer>()))) << m_oRobot.describeScreen();
}

TEST_F(FormingTest, AllWhoWereHiredElsewhereWearThePlayersCloth) {
    constexpr int kHiredRider = 120030;
    constexpr int kNeighbour = 1'000'000;
    // A neighbour's soldiers have the type plus a million for each step, and their looks are
    // shifted alike. For 4, type 4120030 must look like a knight's looks plus 4000000.
    for (const int neighbour : {0, 1, 4})
        EXPECT_EQ(getUsualLooks(kHiredRider + kNeighbour * neighbour), getUsualLooks(kKnight) + kNeighbour * neighbour);
}

TEST_F(FormingTest, ATroopIsFormedAnew) {
    Troop* riders = TroopHelper::getTroopById(kRiders);
    open(riders);
    EXPECT_TRUE(m_oRobot.sees("First Riders"));
    // Some stay, some come, and all of a kind leave.
    sendBack("250");
    sendBack("250");
    // The 250 knights sent back have joined the 300 at home, so their card reads 550 now.
    choose("550", "300");
    choose("600", "600");
    giveHeroBack();
    const Sight light = picture("SecondUIBG/bingkaxuanzhong.png");
    EXPECT_TRUE(m_oRobot.sees("Suits them")) << "he knows how to lead infantry";
    EXPECT_TRUE(m_oRobot.sees(light));
    // The light marks a hero who would suit the troop better than the one it has. Once the best is
    // chosen, it has to go out.
    chooseHero(0);
    EXPECT_FALSE(m_oRobot.sees(light)) << "nobody suits them better";
    giveHeroBack();
    chooseHero(1);
    EXPECT_TRUE(m_oRobot.sees("Suits them")) << "he still does";
    nameIt("Axes");
    tap("Regroup");
    EXPECT_FALSE(isOpen()) << m_oRobot.describeScreen();
    EXPECT_EQ(riders->getName(), "Axes");
    EXPECT_EQ(getSoldiers(riders), (SoldierCounts{{kKnight, 300}, {kAxeman, 600}}));
    // Another hero leads the troop now, so the former one must be free for other troops.
    EXPECT_FALSE(HeroHelper::getHeroById(kRiderCaptain)->getIsGroup());
    expectNobodyLost();
}

TEST_F(FormingTest, AnswersCountHoweverTheyCome) {
    const auto count = [] { return TroopHelper::getAllNormalTroopCount(); };
    const char* message = "groupTroop";
    open();
    m_oServer.refuse(message, 11009);
    choose("300", "120");
    tap("Form the troop");
    // Confirms that the troop goes without a hero. Only then is the server asked, and its refusal
    // has to leave the page open and the count at 2.
    tap("No hero");
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(count(), 2);
    expectNobodyLost();

    m_oServer.mend(message);
    m_oServer.delay(message, 3000);
    tap("Form the troop");
    m_oRobot.tap("No hero");
    // The page is gone before the answer comes after 3000 ms. The troop must be added all the
    // same.
    closeScreen(m_oRobot.find<TroopGroupLayer>());
    m_oRobot.awaitReply();
    EXPECT_EQ(count(), 3);
    expectNobodyLost();

    m_oServer.mend(message);
    m_oServer.hangUpAfter(message);
    open();
    chooseHero(0);
    // 120 of the 300 knights went with the troop before, so 180 are left.
    choose("180", "180");
    m_oRobot.tap("Form the troop");
    // The connection ends after the server has done its part. The test waits until the fourth
    // troop is known and no request is pending, since a repeated request might otherwise still add
    // a fifth.
    ASSERT_TRUE(m_oRobot.until([&] { return count() == 4 && !hasRequests(); }));
    expectNobodyLost();
    EXPECT_FALSE(isOpen()) << "it would form another one";
}

TEST_F(FormingTest, ATroopOfAnotherCityKeepsToItsOwn) {
    // There are no pikemen at home in this city. Those sent back need a new team there, and its id
    // can only come from the server's answer.
    const Ref<Troop> home = makeTroop(90, TroopType::Ungrouped, "", {{kKnight, {901, 40}}, {kAxeman, {902, 50}}});
    const Ref<Troop> guard = makeTroop(91, TroopType::Formed, "Guard", {{kKnight, {911, 10}}, {kPikeman, {912, 21}}});
    addHarbour({home, guard});
    const Troops main = getTroops(*getMyCity());

    std::string moves;
    answerRegroup(moves, kPikeman, 903);
    open(guard);
    sendBack("21");
    choose("40", "15");
    choose("50", "50");
    tap("Regroup");
    EXPECT_FALSE(isOpen()) << m_oRobot.describeScreen();
    // Pairs of team id and count, for both directions at once. The id tells where the soldiers
    // come from: 901 and 902 are teams at home and join, 912 is one of the troop's and leaves.
    EXPECT_EQ(moves, "901:15:902:50:912:21");
    // The troop has 10 + 15 knights, and 40 - 15 of them stay at home. The 21 pikemen have changed
    // sides completely.
    EXPECT_EQ(getSoldiers(guard.get()), (SoldierCounts{{kKnight, 25}, {kAxeman, 50}}));
    EXPECT_EQ(getSoldiers(home.get()), (SoldierCounts{{kKnight, 25}, {kPikeman, 21}}));
    EXPECT_EQ(TroopHelper::getTeamBySoldierType(*home, kPikeman)->getId(), 903);
    EXPECT_EQ(getTroops(*getMyCity()), main);

    open(guard);
    EXPECT_FALSE(findAtHome("900"));
    // Choosing his first city turns the page to the people there. Soldiers are proposed again, so
    // they are sent back before the 900 can be looked for at home.
    tap(getMyCity()->getName());
    sendAllBack();
    EXPECT_TRUE(findAtHome("900")) << m_oRobot.describeScreen();
}

TEST_F(FormingTest, OrdersSpeakOfATeamAtHomeAsTheLastAnswerDid) {
    const Ref<Troop> guard = makeTroop(91, TroopType::Formed, "Guard", {{kKnight, {911, 10}}, {kPikeman, {912, 20}}});
    addHarbour({makeTroop(90, TroopType::Ungrouped, "", {{kKnight, {901, 40}}}), guard});
    std::string moves;
    // The answer calls the knights at home team 905, where they were 901 before.
    answerRegroup(moves, kKnight, 905);
    open(guard);
    sendBack("10");
    tap("Regroup");
    EXPECT_EQ(moves, "911:10");
    open(guard);
    // The 10 knights sent back make 40 + 10 = 50 at home. The next order has to name them by 905,
    // or the server would be told of a team it no longer knows.
    choose("50", "15");
    tap("Regroup");
    EXPECT_EQ(moves, "905:15");
}

TEST_F(FormingTest, ATroopGetsAnotherNameWhereNobodyElseIs) {
    const Ref<Troop> guard = makeTroop(91, TroopType::Formed, "Guard", {{kPikeman, {912, 20}}});
    addHarbour({guard});
    // Filled beforehand, so that the empty text below proves that a request was sent and that it
    // moved nobody.
    std::string moves = "none were asked for";
    answerRegroup(moves, kPikeman, 913);
    open(guard);
    nameIt("Sentries");
    tap("Regroup");
    EXPECT_FALSE(isOpen()) << m_oRobot.describeScreen();
    EXPECT_EQ(moves, "");
    EXPECT_EQ(guard->getName(), "Sentries");
    // The answer names a team of pikemen too, but no one was moved, so the troop keeps its 20.
    EXPECT_EQ(getSoldiers(guard.get()), (SoldierCounts{{kPikeman, 20}}));
}

TEST_F(FormingTest, ThePlayerIsToldWhatCannotBe) {
    open();
    choose("900", "900");
    // Three letters are too few and 13 too many. The 12 of the last name pass both checks, so it
    // is refused for being taken.
    const struct {
        const char* name;
        const char* refusal;
    } cases[] = {{"abc", "The name is too short."},
                 {"abcdefghijklm", "The name is too long."},
                 {"First Riders", "You have a troop of this name already."}};
    for (const auto& [name, refusal] : cases) {
        nameIt(name);
        tap("Form the troop");
        EXPECT_TRUE(m_oRobot.sees(refusal)) << name << "\n" << m_oRobot.describeScreen();
    }
    // An empty field is no obstacle: the refusals that follow are about the hero and the number of
    // troops, not the name.
    nameIt("");
    m_oRobot.wait(3);

    // One of level 5.
    chooseHero(1);
    // With the 900 pikemen already chosen this makes 1200 soldiers.
    choose("300", "300");
    tap("Form the troop");
    EXPECT_TRUE(m_oRobot.sees("The hero can't lead so many soldiers."));
    giveHeroBack();

    choose("60", "60");
    tap("Form the troop");
    // Closing the question about the missing hero is not a consent, so no groupTroop may have been
    // sent.
    m_oRobot.find<BMMessageBox>()->callClose();
    EXPECT_EQ(m_oServer.getRequests().back().has_grouptroop(), false);

    getMyRole()->setLevel(1);
    auto& troops = getMyCity()->getTroopArray();
    // A copy of the list, put back before the final check, which would otherwise meet the troops
    // added just to use up the lord's places.
    const auto before = troops;
    // Adds empty formed troops until the limit is reached, so the test need not know how many a
    // lord of level 1 may have.
    while (TroopHelper::hasPlaceForTroop()) {
        troops.push_back(Troop::create());
        troops.back()->setType(TroopType::Formed);
    }
    tap("Form the troop");
    EXPECT_TRUE(m_oRobot.sees("You can't lead more troops at your lord level.")) << m_oRobot.describeScreen();
    EXPECT_TRUE(isOpen());
    troops = before;
    expectNobodyLost();
}

TEST_F(FormingTest, NobodyGoesWhoIsNotThere) {
    open();
    choose("300", "301");
    EXPECT_TRUE(m_oRobot.sees("Please enter a valid number.")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(a<TeamEditLayer>()));
    closeScreen(m_oRobot.find<TeamEditLayer>());
    // All 300 is the largest count that is accepted, one less than the refused 301.
    choose("300", "300");
    EXPECT_FALSE(m_oRobot.sees(a<TeamEditLayer>()));
}

TEST_F(FormingTest, WhoIsThereToChooseChangesMeanwhile) {
    open();
    choose("900", "900");
    Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    TroopHelper::getTeamBySoldierType(*home, kKnight)->setQuantity(333);
    TroopHelper::getTeamBySoldierType(*home, kPikeman)->setQuantity(800);
    // The event names the knights alone, yet the pikemen changed too. 900 of them were taken and
    // only 800 are there now, so the page has to cut the draft down as well.
    post("event_insert_fresh_team", TroopHelper::getTeamBySoldierType(*home, kKnight));
    EXPECT_TRUE(findAtHome("333"));
    EXPECT_TRUE(m_oRobot.sees("800"));

    closeScreen(m_oRobot.find<TroopGroupLayer>());
    open(TroopHelper::getTroopById(kRiders));
    // The troop being changed vanishes from the city. There is nothing left to regroup, so the
    // page must close on the event.
    std::erase(getMyCity()->getTroopArray(), TroopHelper::getTroopById(kRiders));
    post("event_refresh_troops");
    EXPECT_FALSE(isOpen());
}

TEST_F(FormingTest, ATroopIsCalledAfterItsSoldiers) {
    const struct {
        SoldierCounts soldiers;
        const char* name;
    } cases[] = {{{{kAxeman, 10}, {kPikeman, 9}, {kScout, 60}}, "Troop 3"},
                 {{{kAxeman, 9}, {kPikeman, 10}}, "Troop 3"},
                 {{{kScout, 1}}, "Scouts 3"}};
    // Neither the 60 scouts among 19 others nor the larger of two kinds gives a mixed troop its
    // name. The draft with a single kind is called after it.
    for (const auto& [soldiers, name] : cases) {
        TroopDraft draft(Ref<City>(getMyCity()), nullptr);
        for (const auto& [type, quantity] : soldiers) draft.add(type, quantity);
        EXPECT_EQ(draft.getName(), name);
    }
    // With number 3 taken, a lower free number is expected rather than 4.
    TroopHelper::getTroopById(kRiders)->setName("Scouts 3");
    TroopDraft draft(Ref<City>(getMyCity()), nullptr);
    draft.add(kScout, 1);
    EXPECT_EQ(draft.getName(), "Scouts 2");
}

TEST_F(FormingTest, AsManySoldiersAsCanBeCountedMakeATroop) {
    constexpr int kMost = std::numeric_limits<int>::max();
    Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    const Ref<Troop> riders(TroopHelper::getTroopById(kRiders));
    // Both ends of the range: teams as large as an int can hold, and negative ones, which must not
    // join at all.
    for (const int least : {kMost, std::numeric_limits<int>::min()}) {
        for (Troop* troop : {home, riders.get()}) {
            for (const Ref<Team>& team : troop->getTeamArray()) team->setQuantity(least);
        }
        TroopDraft draft(Ref<City>(getMyCity()), riders);
        draft.addAll();
        draft.add(kAxeman, kMost);
        // With the largest teams, those of the troop and those at home would overflow if simply
        // added. Each kind has to stop at kMost.
        for (const auto& [type, quantity] : draft.getSoldiers()) EXPECT_EQ(quantity, kMost) << type;
        EXPECT_EQ(draft.getSoldiers().empty(), least < 0);
        // Several kinds of kMost soldiers need more room than an int can express, so the
        // population must be summed in a wider type.
        EXPECT_EQ(draft.getPopulation() > kMost, least > 0);
        for (const auto& [type, quantity] : draft.getOthers()) EXPECT_EQ(type, kScout);
    }
}

TEST_F(FormingTest, ScoutsOnlyComeWithScoutsWhenAllAreCalled) {
    // The argument is a soldier type that joins before the rest are called, or 0 for none.
    const auto callAll = [](int first) {
        TroopDraft draft(Ref<City>(getMyCity()), nullptr);
        if (first != 0) draft.add(first, 1);
        draft.addAll();
        EXPECT_TRUE(draft.getCalled().empty());
        return draft.getSoldiers();
    };
    // Called without a scout, several other kinds come and the scouts stay. Called after a first
    // scout, nobody but scouts comes.
    EXPECT_FALSE(callAll(0).contains(kScout));
    EXPECT_GT(callAll(0).size(), 1);
    const SoldierCounts scouts = callAll(kScout);
    EXPECT_EQ(scouts.size(), 1);
    EXPECT_GT(scouts.at(kScout), 1);
}

TEST_F(FormingTest, TheFirstMissionOfTroopsLeadsToTheButton) {
    // So far nobody leads one.
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) troop->setHeroId(0);
    Mission::setMissionPrimary({.id = kFoundFirstTroop});
    MissionManager::sharedInstance()->changeMission(kFoundFirstTroop);
    becomeYoung(kLastPointedLevel);
    callGuide();
    // Opened without the helper, which would send the proposed soldiers and hero back. With them
    // in place the troop can be formed by the one tap the guide points at.
    openScreen("TroopGroupLayer");
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_oRobot.see("Form the troop").getParent()));
    tap("Form the troop");
    EXPECT_EQ(Mission::getMissionPrimary()->getStatus(), MissionStatus::Finished);
}

TEST_F(FormingTest, EquipmentLetsAHeroLeadMore) {
    const Hero& hero = *HeroHelper::getHeroById(6003);
    // Read before the cases dress him, so that they compare just what the equipment adds.
    const int64_t alone = getPopulationLed(hero);
    const struct {
        // From the weapon to the mount.
        std::vector<int> worn;
        int64_t more;
    } cases[] = {{{1, 501}, 0},
                 {{1, 101, 201, 301, 401}, 5 * (120 + 120 + 160)},
                 {{1, 101, 201, 301, 401, 501}, 5 * (120 + 120 + 160 + 60)},
                 // The mount is of another suit.
                 {{1, 101, 201, 301, 401, 502}, 5 * (120 + 120 + 160)}};
    // The pieces from 1 to 401 add 5 * 400 = 2000 and the mount 501 with them makes it 5 * 460 =
    // 2300. The same mount with the weapon alone adds nothing, and neither does mount 502 of
    // another suit.
    for (const auto& [worn, more] : cases) {
        auto& weapons = DataModel::sharedInstance()->getWeaponArray();
        // The player's list is emptied for each case, or the pieces of the one before would still
        // count.
        weapons.clear();
        for (const int piece : worn) {
            weapons.push_back(Weapon::create());
            weapons.back()->setBaseId(piece);
            weapons.back()->setHeroId(hero.getId());
        }
        EXPECT_EQ(getPopulationLed(hero) - alone, more) << worn.size() << " pieces up to " << worn.back();
    }
}

TEST_F(FormingTest, AllTextsHaveTheirPlace) {
    // Banners wave before those behind.
    everywhere(m_oRobot, "form-proposed", [&] { return openScreen("TroopGroupLayer"); }, {.except = {a<TroopScene>()}});
    everywhere(m_oRobot, "form", [&] { return open(); });
    everywhere(m_oRobot, "form-anew", [&] { return open(TroopHelper::getTroopById(kRiders)); });
    everywhere(m_oRobot, "form-count",
               [&] { return openScreen(TeamEditLayer::create({.soldierType = kPikeman, .most = 900, .count = 120})); });
    // A reference to the city's own list, so the changes below show on the next page opened. They
    // follow the views that need the full supply, and the list is cleared last of all.
    auto& home = TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray();
    std::erase_if(home, [](const Ref<Team>& team) { return team->getSoldierType() != kPikeman; });
    home.front()->setQuantity(100);
    everywhere(m_oRobot, "form-all", [&] {
        Node* page = open();
        m_oRobot.wait(0.5f);
        // The label comes from the table of texts instead of being written out, so it is also
        // found where the page is shown in another language.
        tap(Sight(TranslateUI(Text::SelectAll)));
        m_oRobot.wait(1);
        return page;
    });
    home.clear();
    everywhere(m_oRobot, "form-nobody", [&] { return open(); });
}

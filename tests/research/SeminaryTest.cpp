/*
 * Plays the research screens with a robot against a demo world and checks that the client and the
 * world agree afterwards. What the world knows is reached through lord(), what the client knows
 * through getMyRole(), getTechLevel() and CoolingManager. A typical test sets both sides with
 * own() or setLevel(), opens a dialog with choose(), sends the wish with raise() and compares the
 * sides with expectSame(). Some tests change just one side on purpose, or make the server refuse,
 * delay or alter its answer, to see which side decides.
 */
#include <gmock/gmock.h>

#include "base/Search.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Tech.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "research/ResearchScreens.h"
#include "research/SeminaryMainLayer.h"
#include "research/TechItemLayer.h"
#include "research/TechUpgardeLayer.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/GameTerms.h"
#include "uikit/Novelties.h"
#include "uikit/lists/TabPages.h"
#include "uikit/people/TechLook.h"

namespace {

constexpr const char* kMessage = "upgradeTech";
constexpr const char* kBusy = "All your scholars are asleep.";
constexpr int kFields = 14000;
constexpr int kSmelters = 14001;
constexpr int kCellars = 14004;
constexpr int kDrill = 14005;
constexpr int kRoads = 14011;
// The rows have a "Research" of their own, so this one is bound to the dialog.
const Sight kResearch = Sight("Research").in(a<MenuItem>()).in(a<TechUpgardeLayer>());

/// Who has found it out.
Sight scholarOf(int techId) {
    // Three pictures serve for all technologies in turn: 14000 leaves 2 when divided by 3, so
    // kFields gets scholar_2.png, and kSmelters gets scholar_0.png.
    return picture("research/scholar_" + std::to_string(techId % 3) + ".png");
}

// Goes down the tree, a node's text before those of its children. The given node's own text is
// left out, and hidden labels are read like visible ones, so this also works on nodes that were
// never put on the stage.
std::vector<std::string> readTexts(const Node& node) {
    std::vector<std::string> texts;
    for (const Ref<Node>& child : node.getChildren()) {
        if (const auto* label = dynamic_cast<const Label*>(child.get())) texts.push_back(label->getText());
        std::ranges::move(readTexts(*child), std::back_inserter(texts));
    }
    return texts;
}

// Looks at any depth below the node, but not at the node itself. Unlike the robot's sees(), it
// doesn't ask whether a player could see the find.
bool holds(const Node& node, const Sight& sight) {
    return std::ranges::any_of(node.getChildren(),
                               [&](const Ref<Node>& child) { return sight.fits(*child) || holds(*child, sight); });
}

// A row is told by the picture of its technology, which comes in three shapes. For kFields these
// are vista/tech_14000.png, vista/high_tech_14000.png and vista/next_tech_14000.png, and one of
// them is enough. The file name is captured by value because the Sight outlives this call.
Sight rowOf(int techId) {
    const std::string file = "tech_" + std::to_string(techId) + ".png";
    return {"the row of technology " + std::to_string(techId), [file](const Node& node) {
                return dynamic_cast<const TechItemLayer*>(&node) != nullptr &&
                       std::ranges::any_of(std::array{"vista/", "vista/high_", "vista/next_"},
                                           [&](const char* shape) { return holds(node, picture(shape + file)); });
            }};
}

// Holds the steps that the tests share. Each test starts with a rich demo player, and the helpers
// change the client, the world or both, so mind which side a new test needs.
class SeminaryTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        becomeRich();
        registerResearchScreens();
    }
    // Looked up at each call and dereferenced unchecked, so the client's city must have a
    // seminary. This is the client's building; the world's is lord().findBuilding() with the same
    // id.
    static Building& seminary() { return *CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY); }
    Node* open() {
        Node* screen = openScreen("SeminaryMainLayer", &seminary());
        m_oRobot.wait(0.1f);
        return screen;
    }
    /// Opens the dialog from its row.
    void choose(int techId) {
        if (!m_oRobot.sees(a<SeminaryMainLayer>())) open();
        // Ids below 14005 stand on the city's tab, kDrill and those above it on the army's.
        m_oRobot.tap(techId < kDrill ? "City" : "Army");
        const Sight button = Sight("Research").in(rowOf(techId));
        // It may stand below the others in sight, or above them.
        for (const auto& [from, to] : {std::pair(60.0f, 620.0f), {620.0f, 60.0f}}) {
            // Checked before each drag, so a row in sight isn't moved. If both drags fail to bring
            // it up, the tap below throws and names what it looked for.
            if (m_oRobot.sees(button)) break;
            m_oRobot.drag({384, from}, {384, to});
            // Gives the list time to come to rest before the next look.
            m_oRobot.wait(1);
        }
        m_oRobot.tap(button);
    }
    // Taps and waits for the answer, without judging it: a refusal passes here too, so the caller
    // has to check the outcome. Pass another button to accept an offer or to use the one in a row.
    void raise(const Sight& button = kResearch) {
        m_oRobot.tap(button);
        m_oRobot.awaitReply();
    }
    // Sets the level on both sides, since expectSame() would fail if just one of them knew it. The
    // client must already have the technology, as the result of the search is used unchecked.
    void setLevel(int techId, int level) {
        auto& techs = DataModel::sharedInstance()->getTechArray();
        findFirst(techs, [=](const Tech& tech) { return tech.getTechId() == techId; })->setTechLevel(level);
        for (auto& tech : *lord().getLogin().mutable_techinfo()) {
            if (tech.techid() == techId) tech.set_techlevel(level);
        }
    }
    // Keeps all three queues of the scholars busy for 90,000,000 ms, which is 25 hours, so none
    // runs out during a test.
    void fillQueues() {
        lord().getLogin().clear_upgradequeueinfo();
        for (int queue = 1; queue <= 3; ++queue) {
            auto& work = *lord().getLogin().add_upgradequeueinfo();
            work.set_type(1);
            work.set_index(queue);
            work.set_lasttime(m_oRobot.getMillis());
            work.set_usedtime(90'000'000);
        }
        // The queues have been written into the world's login data alone; the client learns of
        // them by logging in.
        logIn("demo");
    }
    // Compares purse, levels and queues of the client with those of the world. It goes through the
    // world's lists, so something that the client alone has isn't noticed.
    void expectSame() {
        const Role& role = *getMyRole();
        EXPECT_EQ(role.getCoin(), lord().getRole().coin());
        EXPECT_EQ(role.getExploit(), lord().getRole().exploit());
        EXPECT_EQ(role.getMoney(), lord().getRole().money());
        for (const auto& tech : lord().getLogin().techinfo()) {
            EXPECT_EQ(getTechLevel(tech.techid()), tech.techlevel()) << tech.techid();
        }
        for (const auto& queue : lord().getLogin().upgradequeueinfo()) {
            // Type 1 marks the scholars' queues, as in fillQueues().
            if (queue.type() != 1) continue;
            const int64_t end = CoolingManager::sharedInstance()->getTechCoolingTimeByIndex(queue.index());
            // The ends are in milliseconds and may differ by a second.
            EXPECT_NEAR(static_cast<double>(end), static_cast<double>(queue.lasttime() + queue.usedtime()), 1000);
        }
    }
};

}  // namespace

TEST_F(SeminaryTest, TheWholeRowOpensItsTechnology) {
    open();
    const Node& row = m_oRobot.see(rowOf(kFields));
    // Taps a place on the row, a fifth of its width from the left, instead of looking for its
    // button.
    m_oRobot.tap(row.toWorld(row.at(0.2f, 0.5f)));
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<TechUpgardeLayer>()));
}

TEST_F(SeminaryTest, TheBestOneToResearchLiesOnTop) {
    open();
    // The screen is closed and opened again after each change below, so that the choice is made
    // anew.
    EXPECT_TRUE(m_oRobot.sees(Sight("Best now").in(rowOf(kSmelters)))) << "there is less iron than grain";
    closeScreen(m_oRobot.find<SeminaryMainLayer>());
    // Now grain is the scarcer of the two, which turns the choice from smelters to fields.
    own({.grain = 100, .iron = 200, .coins = 2'400'000});
    open();
    EXPECT_TRUE(m_oRobot.sees(Sight("Best now").in(rowOf(kFields))));
    closeScreen(m_oRobot.find<SeminaryMainLayer>());
    // A technology can't outgrow the seminary, so at this level the fields drop out of the choice.
    setLevel(kFields, seminary().getLevel());
    open();
    EXPECT_TRUE(m_oRobot.sees(Sight("Best now").in(rowOf(kCellars)))) << "the least known one";
}

TEST_F(SeminaryTest, WhatIsShownIsWhatIsTakenAtEveryLevel) {
    constexpr int kPlenty = 2'000'000'000;
    // Puts the question straight to the world, past the client. Purse and queues are filled and
    // emptied anew each time, so no answer depends on the one before. The client's purse stays as
    // own() left it, and the difference between the two purses is the price. A failed ASSERT
    // leaves this lambda, not the whole test.
    const auto ask = [&](int techId, bool byDiamonds) {
        own({.coins = kPlenty, .diamonds = kPlenty, .exploit = kPlenty});
        lord().getLogin().clear_upgradequeueinfo();
        upgradeTech wish;
        // The order counts: player, technology, building, and 1 or 0 for paying with diamonds.
        for (const int64_t operand : {lord().getId(), int64_t{techId}, seminary().getId(), int64_t{byDiamonds}}) {
            wish.add_inputmeta(std::to_string(operand));
        }
        ASSERT_EQ(m_oWorld.answer(World::wrap(wish)).at(0).upgradetech().operatestatus(), 1);
    };
    // The world would refuse levels above its seminary's, so that one is raised as far as the loop
    // goes.
    lord().findBuilding(seminary().getId())->set_level(kHighestTechLevel);
    for (const int techId : {kFields, kCellars, kDrill, 14010}) {
        // No time passes.
        const Ref<TechUpgardeLayer> dialog = TechUpgardeLayer::create(techId, Ref<Building>(&seminary()));
        for (int level = 0; level < kHighestTechLevel; ++level) {
            SCOPED_TRACE(std::to_string(techId) + " above " + std::to_string(level));
            setLevel(techId, level);
            // One dialog serves for all levels, and this makes it show the level that has just
            // been set.
            post("event_refresh_building_level");
            ask(techId, false);
            const Role& role = *getMyRole();
            // A technology costs either coins or medals, so the sum of both differences is its
            // price. It is reckoned in 64 bits because an interim sum may pass the limit of 32:
            // with 200,000,000 spent, adding the 2,000,000,000 medals gives 2,200,000,000.
            const int64_t price =
                int64_t{role.getCoin()} - lord().getRole().coin() + role.getExploit() - lord().getRole().exploit();
            // The queues were emptied before the question, so the first one is the new one.
            const int64_t seconds = lord().getLogin().upgradequeueinfo(0).usedtime() / 1000;
            ASSERT_THAT(readTexts(*dialog), testing::IsSupersetOf(std::vector<std::string>{
                                                price > 0 ? std::to_string(price) : "Free of charge", "Done at once"}));
            ASSERT_EQ(getResearchCost(techId)->seconds, seconds);
            // The question has raised the level in the world. It is set back so that the price in
            // diamonds is asked for the same step.
            setLevel(techId, level);
            ask(techId, true);
            ASSERT_EQ(getResearchCost(techId)->diamonds, kPlenty - lord().getRole().money());
        }
    }
}

TEST_F(SeminaryTest, CoinsExploitOrDiamondsPay) {
    struct Case {
        int techId;
        int coin;
        int exploit;
        /// Of the offer; null where none is needed.
        const char* want;
    };
    // Each pair has one purse that suffices and one that is full of the wrong kind: 90,000 medals
    // don't pay for fields, nor 2,000,000 coins for drill. Levels gained in one case stay for the
    // next, which is why the test reads them afresh.
    const Case cases[] = {{kFields, 2'000'000, 0, nullptr},
                          {kFields, 10, 90'000, "You don't have enough coins."},
                          {kDrill, 0, 90'000, nullptr},
                          {kDrill, 2'000'000, 1, "You don't have enough medals."}};
    for (const Case& c : cases) {
        SCOPED_TRACE(std::to_string(c.techId) + (c.want != nullptr ? " for diamonds" : ""));
        own({.coins = c.coin, .diamonds = 5000, .exploit = c.exploit});
        choose(c.techId);
        const int level = getTechLevel(c.techId);
        // Read before the tap, because afterwards it would be the price of the following level.
        const int diamonds = getResearchCost(c.techId)->diamonds;
        m_oRobot.tap(kResearch);
        if (c.want != nullptr) {
            EXPECT_THAT(m_oRobot.see<RichText>().getText(),
                        testing::AllOf(testing::HasSubstr(c.want), testing::HasSubstr(std::to_string(diamonds))));
            m_oRobot.tap("OK");
        }
        m_oRobot.awaitReply();
        EXPECT_TRUE(m_oRobot.sees(scholarOf(c.techId)));
        EXPECT_FALSE(m_oRobot.sees(a<TechUpgardeLayer>())) << "the next level costs more";
        EXPECT_EQ(getMyRole()->getMoney(), c.want != nullptr ? 5000 - diamonds : 5000);
        expectSame();
        // By now the scholar's picture has gone and no longer stands before the row.
        m_oRobot.wait(3);
        EXPECT_TRUE(m_oRobot.sees(Sight("Level " + std::to_string(level + 1)).in(rowOf(c.techId))));
    }
    // One diamond isn't enough for the offer either, so the way leads to buying some, and nothing
    // may have been spent.
    own({.coins = 0, .diamonds = 1, .exploit = 0});
    choose(kFields);
    m_oRobot.tap(kResearch);
    m_oRobot.tap("Buy diamonds");
    EXPECT_TRUE(m_oRobot.sees("You don't have enough diamonds. Buy some now?"));
    expectSame();
}

TEST_F(SeminaryTest, ABusyQueueIsClearedForDiamonds) {
    fillQueues();
    choose(kFields);
    m_oRobot.tap(kResearch);
    EXPECT_THAT(m_oRobot.see<RichText>().getText(), testing::HasSubstr(kBusy));
    m_oServer.refuse("clearCoolQueue", 29001);
    raise("OK");
    // The refused payment must leave the queue as busy as it was, and the same dialog must be
    // ready for another try.
    EXPECT_FALSE(CoolingManager::sharedInstance()->techQueneIsFree());
    expectSame();
    m_oServer.mend("clearCoolQueue");
    m_oRobot.tap(kResearch);
    raise("OK");
    EXPECT_TRUE(m_oRobot.sees("Ready for new work."));
    EXPECT_LT(getMyRole()->getMoney(), 5200);
    expectSame();
    // Paying has merely freed a queue; the research itself takes this further tap.
    raise();
    EXPECT_EQ(getTechLevel(kFields), 13);
    expectSame();
}

TEST_F(SeminaryTest, AHigherLevelIsCelebratedOnceWhenItBeginsToCount) {
    const Sight moment = scholarOf(kFields);
    own({.coins = 10'000'000});
    open();
    choose(kFields);
    EXPECT_FALSE(m_oRobot.sees(moment));
    raise();
    m_oRobot.wait(0.3f);
    EXPECT_TRUE(m_oRobot.sees(moment));
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees(moment));
    // The level has counted since the answer, so the end of the work must not bring the picture
    // back.
    for (const int queue : {1, 2, 3}) CoolingManager::sharedInstance()->finishQueue(QueueKind::Tech, queue);
    m_oRobot.wait(0.8f);
    EXPECT_FALSE(m_oRobot.sees(moment)) << "the queue's end changes nothing";
}

TEST_F(SeminaryTest, TheBestOneTakesASingleTapUnlessTheScholarsRest) {
    own({.coins = 10'000'000});
    open();
    // The button in the row, not the dialog's: for the best technology it sends the wish without a
    // dialog.
    const Sight button = Sight("Research").in(rowOf(kSmelters));
    const int level = getTechLevel(kSmelters);
    raise(button);
    EXPECT_FALSE(m_oRobot.sees(a<TechUpgardeLayer>()));
    EXPECT_EQ(getTechLevel(kSmelters), level + 1);
    EXPECT_TRUE(m_oRobot.sees(getTechGain(kSmelters, level + 1).number));
    expectSame();
    EXPECT_FALSE(m_oRobot.sees("Best now")) << "another one costs another price";
    closeScreen(m_oRobot.find<SeminaryMainLayer>());
    open();
    EXPECT_FALSE(m_oRobot.sees("Scholars are asleep"));
    // Fills the queues on the client's side alone, so expectSame() would not hold from here on.
    for (const int queue : {1, 2, 3}) CoolingManager::sharedInstance()->insertCoolingToTechQueue(queue, 90'000);
    m_oRobot.wait(4);
    EXPECT_TRUE(m_oRobot.sees("Scholars are asleep"));
    m_oRobot.tap(button);
    EXPECT_THAT(m_oRobot.see<RichText>().getText(), testing::HasSubstr(kBusy));
}

TEST_F(SeminaryTest, ARowTellsHowItsTechnologyStands) {
    struct Case {
        int techId;
        int level;
        int seminary;
        std::vector<std::string> texts;
        bool isOpen;
    };
    // Fields give 5% a level, so level 12 shows 60.0% and promises 65.0%. Cellars start with 10%
    // and add 0.5% for each further level, so level 2 shows 10.5%. A row is closed once its level
    // has reached the seminary's, as with 17 and 17, or has passed it, as with 12 and 10.
    const Case cases[] = {
        {kFields, 12, 17, {"Grain from farms", "+60.0%", "+65.0%", "Level 12"}, true},
        {kFields, 17, 17, {"Grain from farms", "+85.0%", "Level 17"}, false},
        {kFields, 12, 10, {"Level 12", "Level 10"}, false},
        {kFields, 120, 120, {"Grain from farms", "+600.0%", "Level 120"}, false},
        {kCellars, 0, 17, {"Goods safe from robbers", "0.0%", "10.0%"}, true},
        {kCellars, 2, 17, {"Goods safe from robbers", "10.5%", "11.0%"}, true},
        {kRoads, 0, 19, {"Needs school level 20"}, false},
        {kRoads, 0, 20, {"March speed", "+0.0%", "+1.0%"}, true},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.texts.front() + " in a seminary of level " + std::to_string(c.seminary));
        // The client's seminary is enough here, since the row is built from it and nothing is
        // sent.
        seminary().setLevel(c.seminary);
        // The roads are left as the demo player has them, at level 0, which both of their cases
        // expect.
        if (c.techId != kRoads) setLevel(c.techId, c.level);
        // The row never gets onto the stage, hence holds() and readTexts() instead of the robot.
        const auto row = TechItemLayer::create(c.techId, seminary(), {.size = {740, 152}});
        const std::vector<std::string> texts = readTexts(*row);
        // Further texts are allowed, so what must be absent has to be checked by itself, as the
        // demand for school level 20 is below.
        EXPECT_THAT(texts, testing::IsSupersetOf(c.texts));
        EXPECT_EQ(holds(*row, picture("vista/arrow.png")), c.level < kHighestTechLevel);
        EXPECT_EQ(std::ranges::count(texts, "Needs school level 20"), c.techId == kRoads && c.seminary < 20);
        EXPECT_EQ(holds(*row, picture("SpecialUI/yinzhangyimanji.png")), c.level == kHighestTechLevel);
        const bool isOpen = holds(*row, {"a button to press", [](const Node& node) {
                                             const auto* button = dynamic_cast<const MenuItem*>(&node);
                                             return button != nullptr && button->isEnabled();
                                         }});
        EXPECT_EQ(isOpen, c.isOpen);
    }
}

TEST_F(SeminaryTest, WhatIsNewIsResearchedUpToTheSeminarysLevel) {
    seminary().setLevel(20);
    // The world checks the level too, so both sides get the 20 that the roads need.
    lord().findBuilding(seminary().getId())->set_level(20);
    choose(kRoads);
    // There is no raise() here: the tap in choose() has already sent the wish, because the roads
    // are new.
    m_oRobot.awaitReply();
    EXPECT_EQ(getTechLevel(kRoads), 1);
    expectSame();

    // A fire takes the seminary's levels while a dialog is open.
    m_oRobot.wait(3);
    choose(kFields);
    const int level = getTechLevel(kFields);
    // The world's seminary still has level 20 and would grant the wish, so it is the client that
    // has to hold back.
    seminary().setLevel(1);
    post("event_refresh_building_level");
    raise();
    EXPECT_EQ(getTechLevel(kFields), level);
}

TEST_F(SeminaryTest, WhatALevelHasBroughtShinesOnItsTabOnce) {
    const Sight news = Sight("New!").in(rowOf(kDrill));
    addNovelty(iTYPE_TOWN_SEMINARY, kDrill);
    Node* screen = open();
    // No tab has been tapped, so the screen itself must have opened the army's page, where the
    // drill stands.
    EXPECT_TRUE(m_oRobot.sees(news)) << m_oRobot.describeScreen();
    closeScreen(screen);
    m_oRobot.wait(0.5f);
    open();
    EXPECT_FALSE(m_oRobot.sees("New!"));
    EXPECT_FALSE(m_oRobot.sees(rowOf(kDrill))) << "the first tab is open again";
}

TEST_F(SeminaryTest, TheDialogClosesAtTheHighestLevel) {
    seminary().setLevel(kHighestTechLevel);
    lord().findBuilding(seminary().getId())->set_level(kHighestTechLevel);
    setLevel(kFields, kHighestTechLevel - 1);
    // Coins in plenty rule out the other reason for which a dialog closes, a next level that is
    // too dear. What remains is that level 120 has no next one.
    own({.coins = 2'000'000'000, .diamonds = 0, .exploit = 0});
    choose(kFields);
    raise();
    EXPECT_FALSE(m_oRobot.sees(a<TechUpgardeLayer>()));
    EXPECT_TRUE(m_oRobot.sees(scholarOf(kFields)));
    EXPECT_TRUE(m_oRobot.sees(Sight("Level 120").in(rowOf(kFields))));
    expectSame();
}

TEST_F(SeminaryTest, BetterFieldsBearAtOnceAsMuchAsAfterALogin) {
    ResourceMgr& resources = *ResourceMgr::sharedInstance();
    // Each of the three figures is read after the same wait of more than a second, so that they
    // can be compared.
    m_oRobot.wait(1.1f);
    const int before = resources.getGrainProduceTotalPerHour();
    choose(kFields);
    raise();
    m_oRobot.wait(1.1f);
    const int after = resources.getGrainProduceTotalPerHour();
    EXPECT_GT(after, before);
    // Reckons everything anew; a different figure now would mean that the gain had been added
    // wrongly when the answer came.
    resources.refreshAll();
    m_oRobot.wait(1.1f);
    EXPECT_EQ(resources.getGrainProduceTotalPerHour(), after);
}

TEST_F(SeminaryTest, AnEventHalvesTheTimeAndWhatHasPassedIsGone) {
    choose(kFields);
    // Read while the old level still holds, since the answer raises it and with it the time.
    const int seconds = getResearchCost(kFields)->seconds;
    // The world answers as usual, then the reply is altered on its way: queue 2, an event that
    // halves the time, and a start 20 seconds ago. The world doesn't know of this, so the test
    // doesn't call expectSame().
    m_oServer.replace(kMessage, [this](const args& request) {
        args reply = m_oWorld.answer(request).at(0);
        reply.mutable_upgradetech()->set_index(2);
        reply.mutable_upgradetech()->set_isactivity(1);
        reply.mutable_upgradetech()->set_lasttime(m_oRobot.getMillis() - 20'000);
        return reply;
    });
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Empties the queue named in the reply, so what it holds afterwards comes from there.
    cooling.finishQueue(QueueKind::Tech, 2);
    raise();
    const int64_t left = (cooling.getTechCoolingTimeByIndex(2) - getMillisServer()) / 1000;
    // Work of 600 seconds would have 600 / 2 - 20 = 280 left. The halving drops a fraction, which
    // the tolerance of 1 takes in.
    EXPECT_NEAR(static_cast<double>(left), seconds / 2 - 20, 1);
}

TEST_F(SeminaryTest, ARefusalLeavesAllAsItWas) {
    m_oServer.refuse(kMessage, 29001);
    choose(kFields);
    raise();
    EXPECT_FALSE(m_oRobot.sees(scholarOf(kFields)));
    EXPECT_EQ(getTechLevel(kFields), 12);
    expectSame();
    m_oServer.mend(kMessage);
    // The dialog has stayed open after the refusal and works again without being chosen anew.
    raise();
    EXPECT_EQ(getTechLevel(kFields), 13);
    expectSame();
}

TEST_F(SeminaryTest, ALateAnswerCountsWithoutTheScreen) {
    m_oServer.delay(kMessage, 3'000);
    Node* screen = open();
    choose(kFields);
    m_oRobot.tap(kResearch);
    // The screen goes while the answer is still 3 seconds away, so whatever takes the answer must
    // not need the screen.
    closeScreen(screen);
    EXPECT_EQ(getTechLevel(kFields), 12);
    EXPECT_TRUE(m_oRobot.awaitReply());
    EXPECT_EQ(getTechLevel(kFields), 13);
    expectSame();
}

TEST_F(SeminaryTest, ALostConnectionLosesNothing) {
    m_oServer.hangUpAfter(kMessage);
    choose(kFields);
    m_oRobot.tap(kResearch);
    // The answer itself is lost, yet the level must reach the open dialog. The next research then
    // leads to 14, which shows that the first counted once.
    m_oRobot.await(Sight("Level 13").in(a<TechUpgardeLayer>()));
    m_oServer.mend(kMessage);
    m_oRobot.wait(1);
    expectSame();
    raise();
    EXPECT_TRUE(m_oRobot.sees(Sight("Level 14").in(rowOf(kFields))));
    expectSame();
}

TEST_F(SeminaryTest, NothingStaysOpenWithoutTheSeminary) {
    choose(kFields);
    // Takes the building away in the world alone. The client finds out when it connects again,
    // which is why the connection is dropped next.
    eraseFrom(lord().getLogin().mutable_buildinginfo(),
              [](const auto& info) { return info.type() == iTYPE_TOWN_SEMINARY; });
    m_oServer.drop();
    EXPECT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees(a<SeminaryMainLayer>()); }));
    EXPECT_FALSE(m_oRobot.sees(a<TechUpgardeLayer>()));
}

TEST_F(SeminaryTest, WhatALevelIsWorthIsReadInAllLanguages) {
    constexpr int kAxes = 14006;
    for (const int techId : {kFields, kCellars, kAxes}) {
        // All others are put at the seminary's level and can't rise, so the one in question
        // becomes the best and its row tells its worth.
        for (const Ref<Tech>& tech : DataModel::sharedInstance()->getTechArray())
            setLevel(tech->getTechId(), tech->getTechId() == techId ? 1 : seminary().getLevel());
        everywhere(m_oRobot, "worth-" + std::to_string(techId), [=, this] {
            // Cellars hide more with each sack that comes.
            const std::string told = describeWorth(techId);
            Node* screen = open();
            if (techId >= kDrill) m_oRobot.find<TabPages>()->choose(1);
            m_oRobot.wait(0.1f);
            // The cast to a reference throws if the text found isn't a Label.
            const auto& worth = dynamic_cast<const Label&>(m_oRobot.see(told));
            EXPECT_LE(worth.getLines().size(), 2u) << worth.getText();
            return screen;
        });
    }
}

TEST_F(SeminaryTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "seminary", [this] { return open(); });
    everywhere(m_oRobot, "seminary-army", [this] {
        Node* screen = open();
        m_oRobot.find<TabPages>()->choose(1);
        m_oRobot.wait(0.1f);
        return screen;
    });
    for (const int techId : {kCellars, 14010}) {
        everywhere(m_oRobot, "research-" + std::to_string(techId), [=, this] {
            // Opened without the main screen behind it, so just the dialog is looked at.
            Node* dialog = openScreen(TechUpgardeLayer::create(techId, Ref<Building>(&seminary())));
            m_oRobot.wait(0.4f);
            return dialog;
        });
    }
    // Stands last because it changes the player for whatever follows.
    becomeYoung(8);
    everywhere(m_oRobot, "seminary-young", [this] { return open(); });
}

TEST_F(SeminaryTest, WhatStandsBesideADiscoveryIsPressedAtOnce) {
    open();
    raise(Sight("Research").in(rowOf(kSmelters)));
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(scholarOf(kSmelters)));
    // Taps the point instead of the button: a player's finger lands there too, whatever the
    // discovery lays over it. Its picture is still up, half a second after the answer.
    m_oRobot.tap(middleOf(m_oRobot.see("Back")));
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(a<SeminaryMainLayer>()));
}

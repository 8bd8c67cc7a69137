#pragma once

#include "base/NodeId.h"
#include "model/social/MailStore.h"
#include "model/troops/TroopHelper.h"
#include "sandbox/world/Goal.h"
#include "session/results/ActionEnds.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/ModelText.h"
#include "uikit/Roots.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/TroopSprite.h"

constexpr int64_t kRiders = 4002;
constexpr int64_t kSwallows = 4004;

/// Troops set out from a tap on the map. The player watches them until they are home again, and reads what came of it.
class MarchJourney : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        AppLauncher::registerScreens();
        registerScreen<BareRoot>("InnerCityLayer");
        // The adviser would speak first.
        registerScreen("NoviceMissionMainLayer", nullptr);
        eraseMails(getBattleEmailArr());
    }
    void enter(const char* region) {
        ShownLand::sm_eLandType = 2;
        ASSERT_TRUE(showRoot(region));
        m_oRobot.wait(1);
    }
    /// What the test has changed in the world is the player's.
    void comeBack(const char* region) {
        logIn("demo");
        enter(region);
    }
    void tap(const Sight& button) { DemoPlayer::tap(button, 0.3f); }
    void tapNode(int nodeId) {
        post("event_locate_coord", int64_t{nodeId});
        m_oRobot.wait(0.5f);
        const Node* node = m_oRobot.find(tagged({nodeId}));
        ASSERT_NE(node, nullptr) << nodeId;
        m_oRobot.tap(node->toWorld(node->at(0.5f, 0.5f)));
        m_oRobot.wait(0.3f);
    }

    /// Nobody's, and so many cells away.
    int findVillage(int length) {
        const NodePlace home = resolve(kHome);
        for (int x = home.x - length;; --x) {
            for (int y = home.y - length / 2; y < home.y; ++y) {
                const int node = combine(home.land, x, y);
                if (findGoal(m_oWorld, lord(), node).type == NodeType::Village) return node;
            }
        }
    }

    /// What grows by the second is left out.
    static ModelText describe() {
        getMyCity()->setTotalGrain(0);
        getMyCity()->setTotalIron(0);
        return ModelText::describe();
    }
    void expectSameAsWorld() {
        m_oRobot.wait(1.1f);
        const ModelText lived = describe();
        logIn("demo");
        m_oRobot.wait(1);
        EXPECT_EQ(compare(lived, describe()), "");
    }
    static const std::vector<Ref<Marching>>& marches() { return DataModel::sharedInstance()->getMarchingArray(); }
    /// Where he has to: the best one may stand ready.
    void chooseTroop(const char* name) {
        if (!m_oRobot.sees("Choose a troop")) return;
        tap(name);
        tap("Next");
    }
    /// The order is refused once, and can be given again.
    void setOut(const char* order = "March!") {
        const ModelText before = describe();
        m_oServer.refuse("actionStart", 19000);
        tap(order);
        EXPECT_TRUE(m_oRobot.sees("This troop can't set out now. Please try again.")) << m_oRobot.describeScreen();
        EXPECT_EQ(compare(before, describe()), "");
        m_oServer.mend("actionStart");
        tap(order);
        ASSERT_EQ(marches().size(), 1U) << m_oRobot.describeScreen();
        EXPECT_NE(m_oRobot.find<TroopSprite>(), nullptr) << "it leaves the castle";
    }
    /// Hours go by like minutes, but for the moments when something happens.
    void awaitEnd() {
        for (int i = 0; i < 5 && !marches().empty(); ++i) {
            const int64_t end = marches()[0]->getMillisEnd();
            m_oRobot.setMillis(m_oRobot.getMillis() + end - getMillisServer());
            if (m_oRobot.until([&] { return marches().empty() || marches()[0]->getMillisEnd() != end; })) continue;
            EXPECT_TRUE(isHeldBack(marches()[0]->getBattleId())) << "only who is on a page hasn't seen it yet";
            return;
        }
        EXPECT_TRUE(marches().empty());
    }
};

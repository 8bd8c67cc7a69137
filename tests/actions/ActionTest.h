#pragma once

#include "actions/ActionScreens.h"
#include "base/NodeType.h"
#include "model/role/Role.h"
#include "model/world/Marching.h"
#include "sandbox/world/Marches.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "uikit/maps/Sending.h"

/// The demo player before the pop-up of a node, from which he sends his troops there.
class ActionTest : public DemoPlayer {
protected:
    static constexpr int64_t kRiders = 4002;
    static constexpr int64_t kSwallows = 4004;

    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        registerActionScreens();
    }
    /// As the map tells of it.
    getMapInfo_NodeInfo getNode(int nodeId) {
        const Goal goal = findGoal(m_oWorld, lord(), nodeId);
        getMapInfo_NodeInfo node;
        node.set_nodeid(nodeId);
        node.set_nodetype(static_cast<int>(goal.type));
        node.set_cityname(goal.name);
        if (goal.owner != nullptr) {
            node.set_racetype(goal.owner->getRole().racetype());
            node.set_halllevel(goal.owner->getLevel(iTYPE_TOWN_HALL));
        }
        return node;
    }
    void open(const getMapInfo_NodeInfo& node) {
        m_pPopup = openScreen(Layer::create());
        openMilitary(node, m_pPopup.get());
    }
    bool isChoosingTroop() const { return m_oRobot.sees("Choose a troop"); }
    /// All steps but the last, the order to set out. Who has only one troop for it needn't choose.
    void choose(int nodeId, const char* action, const char* troop) {
        open(getNode(nodeId));
        order(action, troop);
    }
    static bool areScouts(const char* action) { return action != nullptr && std::string_view(action) == "Scout"; }
    /// The order to set out.
    static const char* getLastStep(const char* action) { return areScouts(action) ? "Send scouts" : "March!"; }
    void order(const char* action, const char* troop) {
        // Nobody chooses who they are.
        if (areScouts(action)) return tap(action);
        if (action != nullptr) {
            tap(action);
            tap("Next");
        }
        if (!isChoosingTroop()) return;
        tap(troop);
        tap("Next");
    }

    Lord& findLord(const std::string& name) {
        return *m_oWorld.findLord([&name](const Lord& one) { return one.getRole().name() == name; });
    }
    /// A lord's troop comes to stand at a place. The player hears of his own with the next login.
    void station(const char* lord, const char* name, int nodeId) {
        TroopInfo& troop = *findLord(lord).getLogin().add_troopinfo();
        troop.set_id(m_oWorld.makeId());
        troop.set_type(static_cast<int>(TroopType::Formed));
        troop.set_name(name);
        troop.set_nodeid(nodeId);
        addSoldiers(troop, 120'150, 10, m_oWorld.makeId());
    }
    /// The player finds his Lancers with Tilda when he comes back.
    void sendLancers() {
        station("Maren", "Lancers", kTilda);
        logIn("demo");
    }

    static size_t countMarches() { return DataModel::sharedInstance()->getMarchingArray().size(); }

    /// The screens lie on it.
    Weak<Node> m_pPopup;
};

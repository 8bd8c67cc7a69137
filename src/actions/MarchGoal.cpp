/*
 * Puts the goal of a march into words and finds out whom the troop would meet there. Names depend
 * on the kind of node. An opponent is sought in the trial first, then in the wild land, and for
 * attacks at last in what scouts have seen. Whether scouts are needed follows from that search.
 */
#include "actions/MarchGoal.h"

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "model/Records.h"
#include "model/city/City.h"
#include "model/world/MarchPlan.h"
#include "model/world/Scouted.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/widgets/NamePlate.h"

namespace {

bool isWonder(NodeType type) {
    return type == NodeType::SmallWonder || type == NodeType::MiddleWonder;
}

std::string getGoalName(const getMapInfo_NodeInfo& node) {
    const NodeType type{node.nodetype()};
    if (type == NodeType::WorldBoss) return TranslateUI(Text::WorldBoss);
    if (isWonder(type)) {
        const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(node.nodeid());
        // A wonder without a row in the table goes on to the city's name or, if that is empty, to
        // the word for a village.
        if (wonder != nullptr) return wonder->getWonderName();
        LOG_DEBUG("There is no wonder at %d", node.nodeid());
    }
    return node.cityname().empty() ? TranslateUI(Text::Village) : node.cityname();
}

}  // namespace

std::string getGoalText(const getMapInfo_NodeInfo& node) {
    // The player knows what lies around his city by its name, and so are wonders known: two of them stand at the same
    // place of their lands.
    const bool isKnownByName = isAroundCity(getLandId(node.nodeid())) || isWonder(NodeType{node.nodetype()});
    // A nameless place thus reads "Village" near the city and "Village(124,136)" farther away.
    return isKnownByName ? getGoalName(node) : withPlace(getGoalName(node), node.nodeid());
}

std::string getOrderText(const MarchPlan& plan) {
    constexpr int kDefence = 0;
    // Without a trial, or with one of another type, the order is named after the plan's action.
    const bool defends = plan.trial != nullptr && plan.trial->getType() == kDefence;
    return (defends ? TranslateUI(Text::Defend) : getActionTypeName(plan.action)) + ": " + getGoalName(plan.node);
}

WildNode* findWildGoal(const MarchPlan& plan) {
    const auto isGoal = [&plan](const WildNode& wild) { return wild.getNodeId() == plan.node.nodeid(); };
    // The flag comes first, so a plan for elsewhere gives null without any search of the cities.
    return plan.isWild ? findInCities(&City::getWildNodeArray, isGoal) : nullptr;
}

std::optional<Opponent> findOpponent(const MarchPlan& plan) {
    if (plan.trial != nullptr) return Opponent(*plan.trial);
    const WildNode* wild = findWildGoal(plan);
    if (wild != nullptr) return Opponent(*wild);
    // Guards matter only to a troop that comes to fight; other actions find no opponent here.
    const std::optional<scoutEnd> seen = isAttack(plan) ? findGuards(plan.node) : std::nullopt;
    return seen ? std::optional<Opponent>(std::in_place, *seen, plan.action) : std::nullopt;
}

bool isAttack(const MarchPlan& plan) {
    return plan.action == ActionType::Attack || plan.action == ActionType::Rob || plan.action == ActionType::Occupy;
}

// False as soon as a trial, a wild land or a scouts' report yields an opponent, and for actions
// that aren't attacks.
bool needsScouts(const MarchPlan& plan) {
    // The beast is there for all to see.
    return isAttack(plan) && NodeType{plan.node.nodetype()} != NodeType::WorldBoss && !findOpponent(plan);
}

Ref<NamePlate> createRiskPlate(float letters) {
    Ref<NamePlate> plate = NamePlate::create(TranslateUI(Text::GuardsAreRisk), {.size = letters});
    plate->setGround("map/plate_hard.png");
    return plate;
}

/*
 * Fights a battle again from the three texts its record carries: a lord's name, the name of one of
 * his troops and the number of an order. The record is passed on to fight() together with copies
 * of the attacker and the owner.
 */
#include "tests/Memories.h"

#include "base/NumberText.h"
#include "sandbox/world/Fight.h"
#include "sandbox/world/World.h"

void remember(World& world, battleEnd& battle) {
    if (battle.inputmeta_size() != 3) return;
    const std::string name = battle.inputmeta(0);
    const std::string troopName = battle.inputmeta(1);
    const int order = string2int(battle.inputmeta(2));
    // The three values have been copied out by now. A record whose lord or troop is not found
    // comes back without them.
    battle.clear_inputmeta();

    const Lord* lord = world.findLord([&name](const Lord& one) { return one.getRole().name() == name; });
    if (lord == nullptr) return;
    Lord attacker = *lord;
    // Somebody may have beaten it since.
    TroopInfo* troop = findIn(attacker.getLogin().mutable_troopinfo(),
                              [&troopName](const TroopInfo& one) { return one.name() == troopName; });
    if (troop == nullptr) return;
    if (battle.has_basewildid()) {
        auto& wild = *attacker.getLogin().add_wildinfo();
        wild.set_nodeid(battle.dstnodeid());
        wild.set_basewildid(battle.basewildid());
    }
    // The wild land added above is already in the copy that findGoal() gets.
    Goal goal = findGoal(world, attacker, battle.dstnodeid());
    Lord owner = goal.owner != nullptr ? *goal.owner : Lord();
    // The goal must point at the same copy that goes into the list of lords.
    if (goal.owner != nullptr) goal.owner = &owner;
    Lords lords = {&attacker};
    if (goal.owner != nullptr) lords.push_back(&owner);
    fight(world, lords, {{attacker, *troop, order}}, goal, battle);
}

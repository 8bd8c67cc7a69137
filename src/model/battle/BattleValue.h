#pragma once

#include <cstdint>
#include <vector>

struct SoldierCard;
class Troop;
class battleEnd_RoleInfo;

// What soldiers are worth with all that strengthens them: their hero and what he wears, the player's house, his
// technologies and those of his alliance, the wall, and the props that they took along.

struct BattleValue {
    int attack = 0;
    int defence = 0;

    int64_t getSum() const { return int64_t{attack} + defence; }
};
/// All soldiers of one of the player's troops together, with props that it would take along. Nothing when its hero is
/// unknown to the tables.
BattleValue calcTroopBattleValue(const Troop& troop, const std::vector<int>& props = {});
/// One of the player's troops as a battle report would tell of it.
battleEnd_RoleInfo describeTroop(const Troop& troop);

/// What one soldier has on top of his own values.
struct AddInfo {
    int attack = 0;
    int damage = 0;
    int defendMage = 0;
    int defendCavalry = 0;
    int defendArchers = 0;
    int defendInfantry = 0;
    int speed = 0;

    friend bool operator==(const AddInfo&, const AddInfo&) = default;
};
AddInfo getAddInfo(const SoldierCard& card);

/// What one soldier of an army that nobody plays is worth with its hero.
struct SoldierValue {
    float attack = 0;
    /// Against those whom he withstands best.
    float defence = 0;
};
SoldierValue calcSoldierValue(const SoldierCard& card);

#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "model/ModelTypes.h"

class City;
class Team;
class Troop;

/// Questions about the player's troops.
class TroopHelper {
public:
    static Troop* getTroopById(int64_t troopId);
    static Troop* getTroopByName(std::string_view name);
    /// The city's soldiers that belong to no formed troop.
    static Troop* getTroopUngrouped(const City* city);
    /// Where the troop belongs; the main city when it names none of the player's.
    static City* getCityOfTroop(const Troop& troop);
    /// Dissolves a formed troop: its hero is free, and it eats no more.
    static void rmTroopById(int64_t troopId);
    static Team* getTeamBySoldierType(const Troop& troop, int soldierType);

    static bool isMyOwnTroop(int64_t troopId) { return getTroopById(troopId) != nullptr; }
    static bool isTroopAtHome(const Troop& troop);
    static bool isTroopContainsSpy(const Troop& troop);
    static bool isTroopAllSpy(const Troop& troop);
    /// Whether there are scouts in a troop of their own, which may be on its way, or at home, where one can be formed
    /// of them.
    static bool hasScouts();
    static bool isTroopContainsSiege(const Troop& troop);
    static int getAllNormalTroopCount();
    /// Whether the player can lead one more.
    static bool hasPlaceForTroop();
    /// How much its soldiers take home, of all goods together.
    static int64_t getCarry(const Troop& troop);
    /// The picture of a soldier's class; "" for classes without one.
    static std::string getEffectDescBySoldierType(int soldierType);
};

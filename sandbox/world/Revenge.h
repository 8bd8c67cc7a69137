#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "sandbox/world/Lord.h"

class World;

// Whoever has lost something to the player sends riders to his gate.

struct Revenge {
    /// Of the ride, and of the lord; 0 for Lord Varn, who is none.
    int64_t id;
    int64_t lordId;
    std::string leader;
    /// Where he lives.
    int home;
    int64_t start;
    int64_t arrival;
    /// 0 as long as nobody has counted them.
    int riders = 0;
};
/// Whose riders are on their way to the player, if any are: there are never two at once.
std::optional<Revenge> findRevenge(World& world, const Lord& player);
/// Of somebody whom he has robbed.
std::optional<Revenge> findRobbedRide(World& world, const Lord& player);
/// He has written, or rides already: nobody else comes before that is over.
bool isRobbedAngry(const Lord& player);
std::optional<Revenge> findVarnsRide(const Lord& player);

/// Whether they would meet nobody else there.
bool isGateFree(World& world, const Lord& player);
/// He has sent an army somewhere, which has not fought yet or still fights.
bool isAttacking(const World& world, const Lord& player);
/// They have set out, and his watchmen have seen them.
void announce(World& world, Lord& player, const Revenge& revenge);
/// They are no longer on their way.
void arrive(World& world, Lord& player, int64_t id);
/// Whoever logs in is told of them.
void tellOfRevenge(World& world, const Lord& player, loginToCp& login);

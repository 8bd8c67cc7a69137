#pragma once

#include "sandbox/world/Goal.h"

// What lords send out, and what becomes of it.

enum class Order : int { Scout = 0, Garrison = 1, Rob = 2, Attack = 3, Occupy = 4, Wild = 6 };

using ActionInfo = loginToCp::ActionInfo;
/// How far one has come.
enum Process { kUnderWay = 0, kGoingHome = 1, kBattling = 3, kSettled = 4 };

/// The troop sets out. Whoever lives there is told. How long it takes follows from its soldiers, unless that is said.
ActionInfo& sendTroop(World& world, Lord& lord, TroopInfo& troop, const Goal& goal, Order order, int millis = 0);
/// How long its soldiers need for the way.
int getWayMillis(const Lord& lord, const TroopInfo& troop, const Goal& goal);
/// It leaves the place where it stands, now or when a battle ended that nobody watched. Its lord is told of the way.
void sendHome(World& world, Lord& lord, TroopInfo& troop, int64_t start);
/// What has ended by now is settled, but for what the player's client asks about by itself.
void settleMarches(World& world);
/// Who is on his way on a land of the map.
getMarchInfo listMarches(const World& world, int land);
/// Where they fight on a land of the map, and until when.
getBattleInfo listBattles(const World& world, int land);
/// Adds what others do against a lord to what his login tells.
void addForeignActions(World& world, const Lord& lord, loginToCp& login);

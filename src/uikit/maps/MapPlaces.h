#pragma once

#include <string>

#include "engine/core/Geometry.h"
#include "localdb/TextConfig.h"
#include "model/ModelTypes.h"

// Cells of the maps and what may be done from one to another.

/// Where a node lies on its map.
Point getCell(int nodeId);
/// The cell of the region map that lies nearest to a position on it.
Point getCoordFromPosiEx(Point position, float factor);
/// The same as getPosiFromCoord for the map around the city, which is 20 half cells high.
Point getPosiFromCoordWild(Point coord, float factor);
/// The nodes of the player's own cities and troops near the middle of a view, as the server is asked for them.
std::string getViewIds(Point centre);

/// Wonders are held by troops that already stand on their ground.
bool canEnterWonder(int fromNode, int wonderNode);
/// Where a troop of the player stands that can enter this wonder; 0 without one.
int findOwnPlaceBy(int wonderNode);
bool isAnybodyBy(int wonderNode);
/// The village from which the player can enter it that lies nearest to his city; 0 for none. One that others hold only
/// where there is no free one.
int findVillageBy(int wonderNode);
/// Why a troop can't act from one node on another; none when it may.
Text findRouteObstacle(int targetType, ActionType action, int fromNode, int targetNode);

#pragma once

#include <string>

class Node;
class getMapInfo_NodeInfo;

/// How many guard a place, and how the player's best troop would do, if his scouts have told of them.
std::string describeGuards(const getMapInfo_NodeInfo& place);
/// Who lives in another lord's city, and what he says to the player: between all that is written on the panel and its
/// buttons, which reach up to a fraction of its height. Of whom he may attack it tells what waits there, and what an
/// attack costs him.
void uiAddResident(Node* panel, const getMapInfo_NodeInfo& city, float buttons);

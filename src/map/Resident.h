#pragma once

class Node;
class getMapInfo_NodeInfo;

/// Who lives in another lord's city, and what he says to the player: between all that is written on the panel and its
/// buttons, which reach up to a fraction of its height. Of whom he may attack it tells what waits there, and what an
/// attack costs him.
void uiAddResident(Node* panel, const getMapInfo_NodeInfo& city, float buttons);

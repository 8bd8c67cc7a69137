#pragma once

#include "localdb/TextConfig.h"
#include "uikit/Missing.h"

class Node;
class getMapInfo_NodeInfo;

// One tap sends scouts to a place. Whoever has none trains some with the same tap, and is back there afterwards.

/// What the tap does now: "Send scouts", or "Train scouts".
Text nameScouting();
/// Why it can do neither.
Missing missScouts();
/// Of those who wait in the camp a troop is formed at once. All that lies on the map closes when they set out.
void callScouts(Node* screen, const getMapInfo_NodeInfo& place);

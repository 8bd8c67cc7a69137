#pragma once

#include <string>

#include "base/NodeType.h"
#include "engine/render/Sprite.h"

class getMapInfo_NodeInfo;

/// Above the tower of a village's large picture, or of a castle's. When the player has just taken it, his flag goes up
/// there.
enum class OwnFlag : uint8_t { Flies, Rises };
void addOwnFlag(Sprite& place, NodeType type, OwnFlag flag = OwnFlag::Flies);

/// The picture of a wonder, a village or an ore that stands on a battlefield; nothing where the node has none.
std::string getBattlePlace(NodeType type, int nodeId);

/// What stands at a node of the region map, large. The player's flag flies above a village that he holds.
Ref<Sprite> createNodePicture(const getMapInfo_NodeInfo& node);

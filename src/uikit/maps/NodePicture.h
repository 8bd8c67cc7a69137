#pragma once

#include "engine/render/Sprite.h"

class getMapInfo_NodeInfo;

/// Above the tower of a village's large picture. When the player has just taken it, his flag goes up there.
enum class OwnFlag : uint8_t { Flies, Rises };
void addOwnFlag(Sprite& village, OwnFlag flag = OwnFlag::Flies);

/// What stands at a node of the region map, large. The player's flag flies above a village that he holds.
Ref<Sprite> createNodePicture(const getMapInfo_NodeInfo& node);

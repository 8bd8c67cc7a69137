#pragma once

#include "base/NodeType.h"
#include "engine/render/Sprite.h"

class getMapInfo_NodeInfo;

/// Shows a wonder's own picture, "wonder_1.png" on the world map and "battle_wonder_1.png" on the region map. Where
/// there is none it stays as it is.
void showWonder(Sprite& place, int wonderId, bool isOnRegion = false);
/// Whether it is the Dawn Tower, held by the player or his friends.
bool isTowerWonBack(const getMapInfo_NodeInfo& node);
/// The Dawn Tower as it stands again once it is won back, which is painted finer than what maps show else.
inline constexpr const char* kTowerWonBack = "story/wonder_6.png";
/// Shows it on the world map in place of the fallen one.
void raiseTower(Sprite& fallen);
/// A wonder as the world map marks it. Null for a node type that is none.
Ref<Sprite> createWonder(int nodeId, NodeType type);
/// What wonders bring lies in frames of one kind.
Ref<Sprite> createGiftCard(const Ref<Sprite>& picture);

#pragma once

#include "base/NodeType.h"
#include "engine/render/Sprite.h"

/// Shows a wonder's own picture, "wonder_1.png" on the world map and "battle_wonder_1.png" on the region map. Where
/// there is none it stays as it is.
void showWonder(Sprite& place, int wonderId, bool isOnRegion = false);
/// A wonder as the world map marks it. Null for a node type that is none.
Ref<Sprite> createWonder(int nodeId, NodeType type);
/// What wonders bring lies in frames of one kind.
Ref<Sprite> createGiftCard(const Ref<Sprite>& picture);

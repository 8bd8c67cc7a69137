#pragma once

#include "engine/core/Ref.h"

class BuildSprite;
class Node;
class WildNode;

/// Wild land as it lies around the castle, with all that tells who holds it. Null without its picture.
Ref<BuildSprite> createWildPlace(const Ref<WildNode>& wild);
/// What stands there lies by this share of its picture on its place: in the east it keeps clear of the castle's walls.
float getMiddleOfWild(int nodeId);
/// Whether a mission sends him against those who hold it.
bool isRaided(const Node& place);

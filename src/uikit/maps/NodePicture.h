#pragma once

#include "engine/render/Sprite.h"

class getMapInfo_NodeInfo;

/// What stands at a node of the region map, large.
Ref<Sprite> createNodePicture(const getMapInfo_NodeInfo& node);

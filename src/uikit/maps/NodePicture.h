#pragma once

#include "engine/render/Sprite.h"

class getMapInfo_NodeInfo;

/// What stands at a node of the region map, large.
Ref<Sprite> createNodePicture(const getMapInfo_NodeInfo& node);

/// Shows a lord's castle as large as it has grown with its town hall. It has grown from its first day on.
void showCastle(Sprite& place, std::string_view picture, int hallLevel);
/// Lies around a castle whose lord is more than a neutral one, in the colour of its name. Null for all others.
Ref<Sprite> createRing(Color nameColor);

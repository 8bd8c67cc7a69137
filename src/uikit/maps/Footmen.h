#pragma once

#include "engine/scene/Node.h"

class Troop;
struct MarchWay;

// Some of a troop's men, who stand for all of them on a map.

/// Behind their leader, all the way.
Ref<Node> createColumn(const Troop& troop, const MarchWay& way);
/// On both sides before a place that they have come to, until they fight for it.
Ref<Node> createBesiegers(const Troop& troop);

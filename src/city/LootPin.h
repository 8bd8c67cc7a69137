#pragma once

#include "engine/core/Ref.h"

class Node;
class WildNode;

/// Points at a camp from above: the best that can be won there with its name, and a sign of most who defend it. Null
/// where nothing is to be won.
Ref<Node> createLootPin(const WildNode& camp);

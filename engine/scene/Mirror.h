#pragma once

#include "engine/core/Geometry.h"

class Node;

// For languages that are read from the right: what is placed left on a mirrored node shows right, but nothing is
// reversed in itself. Places and boxes stay as they were given, and only what is seen and touched changes.

/// There are few such nodes, and none at all in most languages. A node that was told no is never mirrored, though it
/// may lie on one that is.
void setMirrored(const Node& node, bool isMirrored);
bool isMirrored(const Node& node);
/// Whether it stands on such a node, however far above.
bool isOnMirror(const Node& node);

bool hasMirrors();
/// How far a node with this box shows beside its place.
float getMirrorShift(const Node& node, const Rect& box);
/// The node ends.
void forgetMirror(const Node& node);

#pragma once

#include "engine/core/Geometry.h"

class Node;

// For languages that are read from the right: what is placed left on a mirrored node, or on whatever lies in it, shows
// right, but nothing is reversed in itself. Places and boxes stay as they were given, and only what is seen and touched
// changes.

/// Holds for all that lies in the node and says nothing itself. A no lasts: maps and battlefields have no reading.
void setMirrored(const Node& node, bool isMirrored);
/// Whether what lies on the node shows as in a mirror.
bool isMirrored(const Node& node);

/// None at all in most languages.
bool hasMirrors();
/// How far a node with this box shows beside its place.
float getMirrorShift(const Node& node, const Rect& box);
/// Where a picture shows that has sides itself, as an arrow does: reversed on a mirrored node.
Affine turnSides(const Node& node, const Affine& toWorld);
/// Puts a node where its anchor shows at a world point, mirrored or not.
void showAt(Node& node, Point world);
/// The node ends.
void forgetMirror(const Node& node);

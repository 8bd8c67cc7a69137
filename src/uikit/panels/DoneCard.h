#pragma once

#include "engine/core/Geometry.h"

class Node;
enum class Text : int;

/// Tells of something that can't get any better, with a seal, in the place of what could be done about it. The place
/// is a fraction of the panel's size.
Node* uiAddDoneCard(Node* panel, Text text, Point place, Size size);

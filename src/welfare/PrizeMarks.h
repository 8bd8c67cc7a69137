#pragma once

#include "model/shop/Target.h"

class Node;

/// Shows on the picture of a prize how it stands, in place of what was shown before: a padlock, rays behind it, a seal,
/// or a warning. The one that is looked at has a thick gold frame. All keep their colours.
void markPrize(Node* prize, TargetState state, bool isChosen = false);

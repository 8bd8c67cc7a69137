#pragma once

#include "engine/scene/Node.h"

class Hero;

/// The top of a window about something that is done for a hero: he looks in from the right, and there is room for what
/// is told on the left and below. The place counts in fractions of the panel.
Node* addHeroScene(Node* panel, const Hero& hero, const Rect& place);

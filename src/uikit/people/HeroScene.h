#pragma once

#include "engine/scene/Node.h"

class Hero;

/// The top of a window about something that is done for a hero: he looks in from the right, and there is room for what
/// is told on the left and below. The place counts in fractions of the panel.
/// Where he is busy, "_learns", "_tells" or "_sighs" says with what, and less of the picture is dark. That picture goes
/// on below the place, down to its own foot.
Node* addHeroScene(Node* panel, const Hero& hero, const Rect& place);
Node* addHeroScene(Node* panel, const Hero& hero, const Rect& place, const char* deed, float foot);

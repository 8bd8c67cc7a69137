#pragma once

#include "engine/scene/Node.h"

/// He stands there as large as he is, and can't keep still for joy.
void cheerOn(Node& hero);

/// A hero in the light of his new star, as large as the window. It comes down to him; when it has touched him, he wears
/// what it brings. He goes by his variant.
Ref<Node> createStarAward(int heroId);
/// A hero whose five stars melt together and make him one of the next quality: its frame closes around him. His words
/// may come when it has.
Ref<Node> createRise(int heroId);
inline constexpr float kRiseSeconds = 1.5f;

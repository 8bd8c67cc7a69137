#pragma once

#include "engine/scene/Node.h"

class Hero;

/// One of a hero's skills on a board of its own: its picture and name, and below them what it does or waits for.
Ref<Node> createSkillTile(const Hero& hero, int slot, Size size);

#pragma once

#include <string>

#include "engine/scene/Node.h"

class BaseSkill;
class Hero;

/// One of a hero's skills on a board of its own: its picture and name, and below them what it does or waits for.
Ref<Node> createSkillTile(const Hero& hero, int slot, Size size);
/// The quality that a hero needs for one more skill, and how he gets there.
std::string describeWayToSkill(int slot);
/// What he learns as soon as he has the quality that opens a place; null for nothing.
const BaseSkill* getComingSkill(const Hero& hero, int slot);

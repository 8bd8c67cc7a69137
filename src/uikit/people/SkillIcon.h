#pragma once

#include <string>

#include "engine/render/Sprite.h"
#include "model/heroes/HeroRules.h"

class Skill;

/// A hero's skill with its level, or a padlock with the grade in which he learns one.
Ref<Sprite> createSkillIcon(const Hero& hero, int slot);
/// A skill that he knows, with what it does beside it; null without one.
Ref<Node> createSkillRow(const Hero& hero, int slot, float width);
/// What lies around the picture of a skill.
std::string getSkillFrame(int grade);
/// The picture alone.
Ref<Sprite> createPlainSkillIcon(int skillId);
/// What it does at a level.
std::string describeEffect(const Skill& skill, int64_t level);
/// What that is for a hero of this level.
std::string describeEffect(const Skill& skill, int64_t level, int64_t heroLevel);
inline std::string describeEffect(const Skill& skill, int64_t level, const Hero& hero) {
    return describeEffect(skill, level, int64_t{hero.getLevel()});
}

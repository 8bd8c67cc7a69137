#pragma once

#include "engine/render/Sprite.h"
#include "model/heroes/HeroRules.h"

/// A hero's skill with its level, or a padlock with the grade in which he learns one.
Ref<Sprite> createSkillIcon(const Hero& hero, int slot);
/// The picture alone.
Ref<Sprite> createPlainSkillIcon(int skillId);

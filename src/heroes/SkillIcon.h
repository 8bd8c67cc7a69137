#pragma once

#include "engine/render/Sprite.h"
#include "model/heroes/HeroRules.h"

/// A hero's skill with its level, or the locked place of one that he doesn't have.
Ref<Sprite> createSkillIcon(const HeroSkill& skill);

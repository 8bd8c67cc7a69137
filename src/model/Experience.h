#pragma once

inline constexpr int kHighestLordLevel = 120;
/// Raises the lord's level as often as his experience suffices; what is left counts for the next one.
void addRoleExperience(int amount);
/// How much he has of what the next level takes; 0 when there is none.
float getExperiencePercentage();

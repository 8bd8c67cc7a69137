#pragma once

#include <cstdint>
#include <string>

class Marching;

/// The fight that a troop of the player rides to, or waits for; null when nobody has set out for one. Also one that has
/// begun so many milliseconds ago, and isn't decided yet.
const Marching* findNextFight(int64_t begun = 0);
/// Where nobody goes to fight: the first of those who are on their way to scout or to guard a place.
const Marching* findNextGuest();
/// Who leads them, and how long he rides: "Brenna 00:00:59". Empty for null.
std::string countDownTo(const Marching* march);
std::string countDownToFight();
/// Leads to both armies before the place, or to the troop on its way.
void showNextFight();

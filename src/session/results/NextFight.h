#pragma once

#include <string>

class Marching;

/// The fight that a troop of the player rides to, or waits for; null when nobody has set out for one.
const Marching* findNextFight();
/// "00:00:59"
std::string countDownToFight();
/// Leads to both armies before the place, or to the troop on its way.
void showNextFight();

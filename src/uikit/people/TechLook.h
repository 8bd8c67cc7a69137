#pragma once

#include <string>

#include "uikit/prizes/ResourceIcons.h"

struct ResearchCost;

/// What a technology brings at a level, in a sentence.
std::string describeTech(int techId, int level);
/// The same in two parts: what it changes, and by how much.
struct TechGain {
    std::string what;
    std::string number;
};
TechGain getTechGain(int techId, int level);
/// What one level more is worth in the player's own city, as in "+5 per hour"; empty where nobody can tell beforehand.
std::string describeWorth(int techId);
/// A picture of what there is more of; null where there is none.
const char* getWorthSign(int techId);
/// What it takes besides time.
struct TechPrice {
    IconType currency;
    std::string amount;
};
TechPrice getTechPrice(const ResearchCost& cost);
/// The player has what it takes.
bool canPay(const ResearchCost& cost);

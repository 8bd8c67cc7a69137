#pragma once

#include <string>

#include "model/shop/Reward.h"

class battleEnd;
struct ReportResult;

/// What was found on wild land: first props, then equipment, each kind once.
Rewards getFinds(const battleEnd& report);
/// All that a won battle has brought its reader.
Rewards getLoot(const battleEnd& report, const ReportResult& result);
/// Of a find; empty for an unknown one.
std::string getFindName(const Reward& find);

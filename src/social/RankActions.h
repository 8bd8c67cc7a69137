#pragma once

#include <vector>

#include "protocol/VLProtocol.pb.h"
#include "social/Ranking.h"
#include "uikit/lists/RowMenu.h"

/// What the player can do with a lord, a hero or an alliance of a ranking that a screen shows; nothing with himself.
std::vector<RowMenuOptions::Action> getRankActions(Node* screen, Ranked ranked, const getRankInfo::UserRankList& row);

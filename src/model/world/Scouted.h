#pragma once

#include <optional>
#include <vector>

#include "base/NodeType.h"
#include "model/social/Email.h"
#include "model/world/WildLand.h"

class getMapInfo_NodeInfo;
class scoutEnd;

/// The report of whoever has looked around there for the player within the last hour. Null when nobody has, or when
/// there was a battle since.
Ref<Email> findScoutReport(int nodeId);
/// The same of a battle, when nobody has looked around since.
Ref<Email> findBattleReport(int nodeId);
/// A report has come.
void forgetScoutReports();

/// What the map last told of a place; null where the player hasn't seen it since he came.
const getMapInfo_NodeInfo* findSeenPlace(int nodeId);
void rememberPlace(const getMapInfo_NodeInfo& place);
/// Another one each time that he learns of something new that stands somewhere.
int getChartNumber();

/// Whether he can send scouts, or at least train some.
bool canScout();

/// Who guards a village, a camp or a wonder that no lord holds, by its level: from place to place others, who are about
/// to do something else.
std::vector<WildGuard> getMilitia(int nodeId, int level);
/// A wonder's guards are met one kind after the other: the last one stands inside, and the others before it.
constexpr bool standsOutside(NodeType place, size_t kind, size_t kinds) {
    return (place == NodeType::SmallWonder || place == NodeType::MiddleWonder) && kind + 1 < kinds;
}
/// The same in the wonder where Lord Varn lives: he leads his own riders or mages, who are fewer than a militia, and as
/// strong.
std::vector<WildGuard> getVarnsArmy(int nodeId, int level);
inline constexpr int kVarn = 1110711;
inline constexpr int kVarnsLevel = 70;
inline constexpr int kVarnsRider = 127'130;
/// As the server calls them wherever it tells who holds a wonder.
inline constexpr const char* kVarnsRiders = "Varn's Riders";
/// Who waits at a place, as far as the player can know: as his scouts saw them, as his last battle there has left them,
/// or as everybody knows a militia.
std::optional<scoutEnd> findGuards(const getMapInfo_NodeInfo& place);
int countGuards(const scoutEnd& seen);

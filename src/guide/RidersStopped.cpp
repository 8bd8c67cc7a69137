#include "guide/RidersStopped.h"

#include <algorithm>

#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "uikit/Screens.h"
#include "uikit/Skirmish.h"
#include "uikit/moments/Announcement.h"

namespace {

constexpr int kArchers = 4;
constexpr int kInfantry = 5;

/// Those who stop horses, or shoot at them, and whom no hero leads yet.
Skirmish::Troop findGuards() {
    Skirmish::Troop guards{FlagType::Blue, 0, 0, 0};
    const Troop* atHome = TroopHelper::getTroopUngrouped(getMyCity());
    if (atHome == nullptr) return guards;
    for (const auto& [code, count] : countByKind(*atHome)) {
        const SoldierKind kind{code};
        const bool isGuard = kind.soldierClass() == kArchers || kind.soldierClass() == kInfantry;
        if (isGuard && count > guards.before) guards = {FlagType::Blue, kind.inHouse(), count, count};
    }
    return guards;
}

}  // namespace

void showRidersStopped() {
    const Skirmish::Troop guards = findGuards();
    if (guards.before == 0) return;
    constexpr int kRiders = 30;
    constexpr int kLeast = 12;
    // There are more of them.
    const int riders = std::max(kLeast, guards.before + guards.before / 4);
    const Skirmish battle{{FlagType::Red, kRiders, riders, riders / 3}, guards, FlagType::Blue};
    // What it comes to is told above it.
    announce(Rank::Level,
             [battle](Node& popup) { return openScreen("SkirmishLayer", battle, {.in = &popup, .z = 0}); });
}

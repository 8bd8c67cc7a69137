#include "guide/RidersStopped.h"

#include <algorithm>
#include <utility>

#include "model/troops/SoldierKinds.h"
#include "uikit/Screens.h"
#include "uikit/Skirmish.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/Guards.h"

namespace {

constexpr int kArchers = 4;
constexpr int kInfantry = 5;

/// Whoever is at home holds the gate. Those are seen who stop horses, or shoot at them.
Skirmish::Troop findGuards() {
    Skirmish::Troop guards{FlagType::Blue, 0, 0, 0};
    int most = 0;
    for (const auto& [code, count] : countDefenders()) {
        const SoldierKind kind{code};
        guards.before += count;
        const bool isGuard = kind.soldierClass() == kArchers || kind.soldierClass() == kInfantry;
        if (isGuard && count > std::exchange(most, std::max(most, count))) guards.kind = kind.inHouse();
    }
    guards.after = guards.before;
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

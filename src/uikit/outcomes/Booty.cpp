/*
 * Estimates what a raid would bring and weighs it against the soldiers it would cost. foreseeBooty
 * turns a scouts' report into grain and iron, and isWorthRobbing compares their sum with the price
 * of those a forecast expects to fall. describe puts booty beside the time the player's own land
 * needs to yield as much.
 */
#include "uikit/outcomes/Booty.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/city/ResourceMgr.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/Opponent.h"

namespace {

/// All else lies where robbers don't look.
constexpr int kFoundPart = 4;

/// In grain and iron.
int64_t getPrice(const Troop& troop) {
    int64_t price = 0;
    // A team whose soldier type has no row adds nothing. Widening before the multiplication keeps
    // large teams from overflowing an int.
    for (const Ref<Team>& team : troop.getTeamArray()) {
        const Soldier* kind = rowsOf<Soldier>().find(team->getSoldierType());
        if (kind != nullptr) price += int64_t{team->getQuantity()} * (kind->getGrainCosts() + kind->getIronCosts());
    }
    return price;
}

}  // namespace

std::string Booty::describe() const {
    const ResourceMgr& land = *ResourceMgr::sharedInstance();
    const int64_t perHour = int64_t{land.getGrainProduceTotalPerHour()} + land.getIronProduceTotalPerHour() +
                            land.getGrainWildProduceTotalPerHour() + land.getIronWildProduceTotalPerHour();
    if (getAll() <= 0 || perHour <= 0) return {};
    // Multiplying first keeps the fraction: 500 gained at 1000 per hour gives 1800 seconds.
    const int64_t seconds = std::max<int64_t>(3600 * getAll() / perHour, 1);
    // Nobody counts them beside minutes.
    const int64_t rest = seconds > 60 ? seconds % 60 : 0;
    return formatStr(TranslateUI(Text::BootyAndHarvest), res2str(getAll()), getDuration(seconds - rest));
}

Booty foreseeBooty(const Troop& troop, const scoutEnd& seen) {
    if (seen.resourceinfo().empty()) return {};
    // Half of the room goes to each kind, and what one leaves free isn't given to the other. With
    // a carry of 1000 and stores of 1200 grain and 4000 iron, he gets 300 and 500.
    const int64_t room = TroopHelper::getCarry(*withRecruits(troop)) / 2;
    const auto& stored = seen.resourceinfo(0);
    return {std::min<int64_t>(room, stored.graincount() / kFoundPart),
            std::min<int64_t>(room, stored.ironcount() / kFoundPart)};
}

bool isWorthRobbing(const Troop& troop, const scoutEnd& seen) {
    const Forecast forecast = Opponent(seen, ActionType::Rob).foresee(troop);
    const int lost = forecast.sent - forecast.back;
    const int64_t fallen = lost - countInjured(lost);
    // Both sides are multiplied by the men sent, which avoids a rounding division. If 10 of 100
    // fall and the troop costs 20000, the booty must exceed 2000.
    return forecast.isWon() &&
           foreseeBooty(troop, seen).getAll() * forecast.sent > fallen * getPrice(*withRecruits(troop));
}

/*
 * Fills in one side of a step from a team's state after the blow and writes it out for the log;
 * makeSide must therefore run after the losses are taken.
 */
#include "model/battle/BattlePiece.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "model/battle/TroopX.h"

std::string ItemPiece::toString() const {
    return formatStr("%s%lld%s%f%s%d>%d%s%d>%d]", TranslateUI(Text::ReplayTeam), teamId, TranslateUI(Text::ReplayBonus),
                     addition, TranslateUI(Text::ReplaySoldiers), countBefore, countAfter,
                     TranslateUI(Text::ReplayPower), powerBefore, powerAfter);
}

ItemPiece makeSide(const TeamX& team, int countBefore) {
    ItemPiece side;
    side.soldierType = team.getSoldierType();
    side.countBefore = countBefore;
    side.countAfter = team.getResultCount();
    // A team that has nobody left has fallen and doesn't flee.
    side.flees = team.getIsEscaped() && side.countAfter > 0;
    side.teamId = team.getTeamId();
    // A team without a troop keeps the defaults, such as "--" for the name.
    if (team.getTroop() != nullptr) {
        side.hero = team.getTroop()->getHero();
        side.roleName = team.getTroop()->getRoleName();
        side.house = team.getTroop()->getRaceType();
    }
    return side;
}

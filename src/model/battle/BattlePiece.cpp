#include "model/battle/BattlePiece.h"

#include "base/Format.h"
#include "localdb/TextConfig.h"
#include "model/battle/TroopX.h"

std::string ItemPiece::toString() const {
    return formatStr("%s%lld%s%f%s%d>%d%s%d>%d]", TranslateUI(23001), teamId, TranslateUI(23002), addition,
                     TranslateUI(23003), countBefore, countAfter, TranslateUI(23004), powerBefore, powerAfter);
}

ItemPiece makeSide(const TeamX& team, int countBefore) {
    ItemPiece side;
    side.soldierType = team.getSoldierType();
    side.countBefore = countBefore;
    side.countAfter = team.getResultCount();
    side.flees = team.getIsEscaped() && side.countAfter > 0;
    side.teamId = team.getTeamId();
    if (team.getTroop() != nullptr) {
        side.hero = team.getTroop()->getHero();
        side.roleName = team.getTroop()->getRoleName();
    }
    return side;
}

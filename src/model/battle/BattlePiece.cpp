#include "model/battle/BattlePiece.h"

#include "model/battle/TroopX.h"

ItemPiece makeSide(const TeamX& team, int countBefore) {
    ItemPiece side;
    side.soldierType = team.getSoldierType();
    side.countBefore = countBefore;
    side.countAfter = team.getResultCount();
    side.teamId = team.getTeamId();
    if (team.getTroop() != nullptr) {
        side.hero = team.getTroop()->getHero();
        side.roleName = team.getTroop()->getRoleName();
    }
    return side;
}

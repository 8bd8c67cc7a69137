#include "session/results/NextFight.h"

#include "base/BMClock.h"
#include "model/DataModel.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Marching.h"
#include "model/world/WildLand.h"
#include "session/results/BattleNews.h"
#include "session/results/TroopChanges.h"
#include "uikit/GameTerms.h"
#include "uikit/Roots.h"

const Marching* findNextFight(int64_t begun) {
    const Marching* next = nullptr;
    for (const Ref<Marching>& march : DataModel::sharedInstance()->getMarchingArray()) {
        const ActionType order = march->getActionType();
        const bool isPeaceful = order == ActionType::Scout || order == ActionType::Garrison;
        if (march->getIsGoingHome() || isPeaceful || march->getMillisEnd() <= getMillisServer() - begun) continue;
        if (next == nullptr || march->getMillisEnd() < next->getMillisEnd()) next = march.get();
    }
    return next;
}

std::string countDownToFight() {
    const Marching* next = findNextFight();
    return next != nullptr ? formatTimeLeft((next->getMillisEnd() - getMillisServer()) / 1000) : "";
}

void showNextFight() {
    const Marching* next = findNextFight();
    if (next == nullptr) return;
    const bool isSiege = next->getIsBattling() && !isAroundCity(next->getLandId());
    isSiege ? showStandoff(getLastNode(*next), next->getDestNodeName())
            : void(showTroop(Ref<Troop>(TroopHelper::getTroopById(next->getTroopId()))));
}

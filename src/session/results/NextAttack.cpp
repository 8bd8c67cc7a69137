#include "session/results/NextAttack.h"

#include <vector>

#include "base/BMClock.h"
#include "localdb/Texts.h"
#include "model/city/CityHelper.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

/// Empty where the player has never looked.
std::string getLord(const ActionStart& attack) {
    const getMapInfo_NodeInfo* home = findSeenPlace(static_cast<int>(attack.getBegin()));
    return home != nullptr ? home->rolename() : "";
}

}  // namespace

bool isAttackComing() {
    return MarchHelper::findNextAttack() != nullptr;
}

std::string countDownToAttack() {
    const ActionStart* attack = MarchHelper::findNextAttack();
    if (attack == nullptr) return "";
    const std::string lord = getLord(*attack);
    return (lord.empty() ? "" : lord + " ") + formatTimeLeft((attack->getMillisEnd() - getMillisServer()) / 1000);
}

void showNextAttack() {
    const ActionStart* attack = MarchHelper::findNextAttack();
    if (attack == nullptr) return;
    const std::string lord = getLord(*attack);
    BMMessageBox::show(
        {.title = TranslateUI(Text::RidersAreComing),
         .emblem = "emblem/swords.png",
         .text = TranslateUI(Text::HoldTheGate),
         .lords = lord.empty() ? std::vector<std::string>{} : std::vector{lord},
         .button = TranslateUI(Text::TrainSoldiers),
         .ok = {getPopupLayer(), [] { openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)); }}});
}

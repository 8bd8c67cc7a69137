#include "session/results/NextAttack.h"

#include <vector>

#include "base/BMClock.h"
#include "localdb/Texts.h"
#include "model/city/CityHelper.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

/// Empty where the player has never looked. Who comes from a wonder that no lord holds is Lord Varn.
std::string getLord(const ActionStart& attack) {
    const auto place = static_cast<int>(attack.getBegin());
    const getMapInfo_NodeInfo* home = findSeenPlace(place);
    const bool isHeld = home != nullptr && !home->occupyname().empty();
    if (getBaseWonderLocByNodeId(place) != nullptr && !isHeld) return TranslateUI(Text::LordVarn);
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

#include "uikit/people/Recruits.h"

#include "base/Format.h"
#include "localdb/rows/Soldier.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Team.h"
#include "net/Notices.h"
#include "uikit/boxes/Toast.h"

void showRecruits(int soldierType, int count) {
    if (count <= 0) return;
    showToast(formatStr("%s +%d", getSoldierNameByType(soldierType), count));
    letRecruitsRun(soldierType, count);
}

void letRecruitsRun(int soldierType, int count) {
    if (SoldierKind{soldierType}.isWallDefend()) return;
    const auto soldiers = Team::create();
    soldiers->setSoldierType(soldierType);
    soldiers->setQuantity(count);
    post("event_soldiers_come", soldiers);
}

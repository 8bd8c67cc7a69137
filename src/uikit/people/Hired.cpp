/*
 * Finds the soldier props in the bag, cuts each count to what fits into a room, and uses one such
 * prop for a hero. A prop's effect is the soldier type that it brings.
 */
#include "uikit/people/Hired.h"

#include <algorithm>
#include <functional>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/Soldier.h"
#include "model/Front.h"
#include "model/shop/Backpack.h"
#include "net/Request.h"
#include "uikit/ScreenSlides.h"
#include "uikit/people/Guards.h"

namespace {

// Rounds down: a room of 25 holds 12 who count 2 each. An unknown kind, or one without population,
// gives 0, so nothing is divided by 0.
int countFitting(int soldierType, int64_t room) {
    const Soldier* soldier = rowsOf<Soldier>().find(soldierType);
    return soldier != nullptr && soldier->getPopulation() > 0 ? toInt(room / soldier->getPopulation()) : 0;
}

}  // namespace

std::vector<PropUse> listHired(int64_t room) {
    std::vector<PropUse> hired;
    for (const Ref<Property>& held : Backpack::sharedInstance()->getMyAllProperty()) {
        const Ref<BaseProperty> prop = rowsOf<BaseProperty>().find(held->getId());
        if (prop == nullptr || prop->getType() != kSoldierProp) continue;
        const int count = std::min(held->getCount(), countFitting(toInt(prop->getEffect()), room));
        if (count > 0) hired.push_back({prop, count});
    }
    // Stable, so kinds with equal counts keep the order of the bag.
    std::ranges::stable_sort(hired, std::greater(), &PropUse::count);
    return hired;
}

void callFor(const Ref<Hero>& hero, const PropUse& men) {
    useProps(men, {getPopupLayer(), [=](int status, const PropGain& gain) {
                       if (status != iSUCCESS) return alertRespInfo(status);
                       // The answer tells who came, so the hero gets these and not the number
                       // asked for.
                       follow(hero, {{gain.soldierType, gain.soldiers}}, true);
                   }});
}

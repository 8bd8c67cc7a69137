#include "city/ArmyGrowth.h"

#include "base/Lifetime.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/BattleValue.h"
#include "model/city/City.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "uikit/boxes/Toast.h"
#include "uikit/people/HeroGain.h"

namespace {

/// Nobody is told of less: it adds up until it counts.
constexpr int64_t kLeast = 15;

/// As the player last heard; 0 for never.
int64_t& sm_lTold = ofSession<int64_t>(0);

/// The injured don't fight.
int64_t countStrength() {
    int64_t strength = 0;
    for (const Ref<City>& city : DataModel::sharedInstance()->getCityArray()) {
        for (const Ref<Troop>& troop : city->getTroopArray()) {
            if (troop->getType() != TroopType::Injured && !troop->getTeamArray().empty())
                strength += calcTroopBattleValue(*troop).getSum();
        }
    }
    return strength;
}

}  // namespace

bool ArmyGrowth::init() {
    schedule({this, &ArmyGrowth::look}, {.every = 1});
    return true;
}

void ArmyGrowth::look() {
    if (getMyRole()->getLevel() <= kLastGuidedLevel) return;
    const int64_t now = countStrength();
    const int64_t gain = now - sm_lTold;
    if (gain > 0 && gain < kLeast) return;
    if (gain > 0 && sm_lTold > 0) showToast(describeRise(Text::ArmyStrength, sm_lTold, now));
    sm_lTold = now;
}

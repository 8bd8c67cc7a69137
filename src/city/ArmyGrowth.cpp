#include "city/ArmyGrowth.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/BattleValue.h"
#include "model/city/City.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/outcomes/Victory.h"

namespace {

/// Nobody is told of less, or of less than such a part of all: it adds up until it counts.
constexpr int64_t kLeast = 15;
constexpr int64_t kLeastShare = 30;

/// As the player last heard; 0 for never. Who was injured and is back makes it no stronger than it was.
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
    // Neither over a page nor over a battle.
    if (gain < std::max(kLeast, sm_lTold / kLeastShare) || findWayOut() != nullptr || isLootShown()) return;
    if (sm_lTold > 0) showToast(formatStr("%s +%d%%", TranslateUI(Text::ArmyStrength), toInt(100 * gain / sm_lTold)));
    sm_lTold = now;
}

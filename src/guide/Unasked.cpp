#include "guide/Unasked.h"

#include "engine/controls/MenuItem.h"
#include "guide/MissionWay.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/city/ResourceChange.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "uikit/moments/Announcement.h"

namespace {

/// Whether a part of it may be lost is his to decide.
bool hasRoomFor(const MissionPrimaryCfg& mission) {
    return !checkStorageOverbrim(RsType::Grain, mission.getGrain()) &&
           !checkStorageOverbrim(RsType::Iron, mission.getIron());
}

}  // namespace

void claimSeenReward() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const int id = mission->getId();
    const bool comesAlong = id == kHireRiders || id == MissionManager::sharedInstance()->getSeenReward();
    if (!comesAlong || mission->getStatus() != MissionStatus::Finished || isMomentShown()) return;
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(id);
    if (row == nullptr || !hasRoomFor(*row) || MissionWay::isPressed(Thing::Banner)) return;
    auto* banner = dynamic_cast<MenuItem*>(findThing(Thing::Banner));
    if (banner == nullptr) return;
    MissionWay::setPressed(Thing::Banner);
    banner->activate();
}

bool pressForHim(const GuideSight& sight) {
    // Where a way leads through several pages, he only sees where it begins and where it ends.
    if (sight.node == nullptr || !sight.isPressedForHim()) return false;
    MissionWay::setPressed(sight.thing);
    auto* button = dynamic_cast<MenuItem*>(sight.node);
    if (button != nullptr) button->activate();
    return button != nullptr;
}

#include "friends/EnemyLayer.h"

#include "localdb/rows/BaseVip.h"

namespace {

const SidekickKind kEnemies{.id = 2,
                            .title = 57001,
                            .help = 0,
                            .none = 57003,
                            .emblem = "emblem/swords.png",
                            .remove = 57002,
                            .removed = 57004,
                            .removal = "deleteEnemy",
                            .getExtraRoom = [](const BaseVip& vip) { return vip.getCountEnemy(); },
                            .tellsPresence = false,
                            .below = 0.07f,
                            .count = 0.035f};

}  // namespace

bool EnemyLayer::init() {
    return SidekickLayer::init(kEnemies);
}

/*
 * Describes the list of enemies as a table of texts, measures and rules, and hands it to
 * SidekickLayer, which does the work. What sets enemies apart from friends is found in that table.
 */
#include "friends/EnemyLayer.h"

#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"

namespace {

// Sizes are fractions. The face starts at 0.14 and is 0.72 wide, which leaves 0.14 on either side.
// Its foot is at 0.33, so the name at 0.265 and the facts at 0.135 stay below it.
const SidekickKind kEnemies{.id = 2,
                            .title = Text::Enemies,
                            .help = Text::None,
                            .none = Text::NoEnemiesYet,
                            .hint = Text::HowToGetEnemies,
                            .remove = Text::RemoveEnemy,
                            .removed = Text::EnemyRemoved,
                            .removal = "deleteEnemy",
                            .getExtraRoom = [](const BaseVip& vip) { return vip.getCountEnemy(); },
                            .tellsPresence = false,
                            .isHostile = true,
                            .below = 0.07f,
                            .count = 0.035f,
                            .wall = {.ground = "ground/hideaway.png",
                                     .frame = "enemy/poster.png",
                                     .inLine = 2,
                                     .face = {0.14f, 0.33f, 0.72f, 0.55f},
                                     .name = 0.265f,
                                     .facts = 0.135f,
                                     .letters = 38}};

}  // namespace

bool EnemyLayer::init() {
    return SidekickLayer::init(kEnemies);
}

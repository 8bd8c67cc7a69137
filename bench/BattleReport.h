/*
 * Builds a made-up battle report whose sides differ only in battle type, team ids and soldier
 * types, with nothing random in it, so that the same size gives the same battle.
 */
#pragma once

#include "protocol/VLProtocol.pb.h"

/// An attack on a garrison outside a city. Each troop has a hero and one team.
inline battleEnd makeBattleReport(int troopsPerSide) {
    battleEnd report;
    for (int side = 0; side < 2; ++side) {
        auto* role = report.add_roleinfo();
        role->set_rolename("Lord of the northern marches");
        role->set_racetype(1);
        for (int i = 0; i < troopsPerSide; ++i) {
            auto* troop = role->add_troopinfo();
            troop->set_battletype(side == 0 ? 4 : 0);
            auto* hero = troop->add_heroinfo();
            hero->set_baseheroinfoid(1'100'111);
            hero->set_level(20);
            auto* team = troop->add_teaminfo();
            // With 200 troops a side, side 0 gets 1 to 200 and side 1 gets 201 to 400, so no id
            // occurs twice.
            team->set_teamid(side * troopsPerSide + i + 1);
            team->set_soldiertype(120'120 + side * 1000 + i % 4 * 10);
            team->set_count(500 + i % 7 * 50);
        }
    }
    return report;
}

#pragma once

#include <map>
#include <tuple>

#include "model/city/City.h"
#include "model/heroes/Hero.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopPlan.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "troops/TroopScreens.h"

/// By kind, the id of a team and its soldiers.
using Teams = std::map<int, std::pair<int64_t, int>>;
/// A troop's name, hero and place, its status now and when it is back, and its teams.
using Troops = std::map<int64_t, std::tuple<std::string, int64_t, int, int, int, Teams>>;

inline Troops getTroops(const City& city) {
    Troops troops;
    for (const Ref<Troop>& troop : city.getTroopArray()) {
        Teams teams;
        for (const Ref<Team>& team : troop->getTeamArray()) {
            EXPECT_EQ(team->getTroopId(), troop->getId());
            teams[team->getSoldierType()] = {team->getId(), team->getQuantity()};
        }
        troops[troop->getId()] = {troop->getName(),
                                  troop->getHeroId(),
                                  troop->getNodeId(),
                                  static_cast<int>(troop->getStatus()),
                                  static_cast<int>(troop->getInitStatus()),
                                  teams};
    }
    return troops;
}

inline Troops getTroops(const Lord& lord) {
    Troops troops;
    for (const TroopInfo& troop : lord.getLogin().troopinfo()) {
        if (troop.type() == static_cast<int>(TroopType::Injured)) continue;
        Teams teams;
        for (const TeamInfo& team : troop.teaminfo()) teams[team.soldiertype()] = {team.id(), team.quantity()};
        troops[troop.id()] = {troop.name(),   troop.heroid(),         troop.nodeid(),
                              troop.status(), troop.garrisonstatus(), teams};
    }
    return troops;
}

inline SoldierCounts countAll(const Troops& troops) {
    SoldierCounts soldiers;
    for (const auto& [id, troop] : troops) {
        for (const auto& [type, team] : std::get<Teams>(troop)) soldiers[type] += team.second;
    }
    return soldiers;
}

/// The demo player and his troops. At each step the client and the world agree on who is where, and nobody gets lost or
/// is there twice.
class TroopTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        registerTroopScreens();
        m_mapEverybody = countAll(getTroops(lord()));
    }
    void expectNobodyLost() {
        EXPECT_EQ(getTroops(*getMyCity()), getTroops(lord()));
        EXPECT_EQ(countAll(getTroops(lord())), m_mapEverybody);
        std::map<int64_t, bool> model;
        std::map<int64_t, bool> world;
        for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) {
            model[hero->getId()] = hero->getIsGroup();
        }
        for (const auto& hero : lord().state.getheroesinfo().heroinfo()) world[hero.id()] = hero.isgroup();
        EXPECT_EQ(model, world);
    }

    SoldierCounts m_mapEverybody;
};

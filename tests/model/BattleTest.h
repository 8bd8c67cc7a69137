#pragma once

#include <google/protobuf/text_format.h>

#include "base/BMLog.h"
#include "model/battle/BattleReplay.h"
#include "protocol/VLProtocol.pb.h"
#include "tests/model/ModelTest.h"

/// Kinds that are easy to count with: one soldier strikes with 10 and withstands 10, and takes 1 of the population.
class BattleTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        addRows(
            "base_soldier(Type,AttackDamage,Damage,DefendInfantry,DefendCavalry,DefendArchers,DefendMage,Population,"
            "Persistence,PopulationKills)",
            "(120150,10,5,10,10,10,10,1,0,0),(122150,10,5,10,10,10,10,1,0,0),(122050,10,5,10,10,10,10,1,0,0),"
            // A horseman takes 2.
            "(120130,10,5,10,10,10,10,2,0,0),"
            // Spies and siege engines.
            "(120230,10,1,10,10,10,10,1,0,0),(122230,10,1,10,10,10,10,1,0,0),(120340,10,100,10,10,10,10,4,0,0),"
            // A trap kills 3, a tower 8; it endures 100. Crossbows fight like soldiers.
            "(122400,0,0,0,0,0,0,1,0,3),(122410,0,0,0,0,0,0,1,100,8),(122460,10,0,10,10,10,10,1,0,0)");
        // Level 2 makes defenders a quarter stronger.
        addRows("base_wall(ID,BuildingLevel,DefenseIncrease,Persistence)",
                "(10008,0,0,0),(10008,1,0,1000),(10008,2,2500,2000)");
    }

    static battleEnd read(const std::string& text) {
        battleEnd report;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &report)) << text;
        return report;
    }
    /// One line for each step: who met whom, and what became of both.
    static std::vector<std::string> replay(const battleEnd& report) {
        static constexpr const char* kStages[] = {"defence", "siege", "melee", "breakthrough"};
        std::vector<std::string> lines;
        for (const BattlePiece& piece : getBattlePieces(nullptr, report)) {
            lines.push_back(formatStr("%s: %d %d>%d, %d %d>%d", kStages[static_cast<int>(piece.stage)],
                                      piece.attacker.soldierType, piece.attacker.countBefore, piece.attacker.countAfter,
                                      piece.defender.soldierType, piece.defender.countBefore,
                                      piece.defender.countAfter));
        }
        return lines;
    }
};

#pragma once

#include "localdb/Row.h"

/// A stage of a chapter at one difficulty.
class CopyDataCfg final : public Row {
public:
    static constexpr const char* kTable = "base_copy";
    using Row::Row;

    /// Null behind the last stage.
    static Ref<CopyDataCfg> create(int chapter, int difficulty, int stage);
    static std::vector<Ref<CopyDataCfg>> createAll(int chapter, int difficulty);

    /// The chapter.
    const Column<int> getId = column("Id");
    /// The difficulty.
    const Column<int> getType = column("Type");
    /// The number of the stage.
    const Column<int> getGate = column("Toll");
    /// On the chapter's map, in steps of 50; y counts from the top.
    const Column<int> getX = column("X");
    const Column<int> getY = column("Y");
    const Column<std::string> getName = column("Name");
    const Column<int> getBossId = column("BossId");
    const Column<int> getEnemyId = column("EnemyId");
    const Column<int> getEnemyCount = column("EnemyCount");
    /// The second enemy kind; 0 for none.
    const Column<int> getEnemySize = column("EnemySize");
    /// How many there are of it.
    const Column<int> getTroopSize = column("TroopSize");
    const Column<int> getCoin = column("Coin");
    const Column<int> getExperience = column("Experience");
    const Column<int> getSoul = column("Soul");
    const Column<int> getSoulProbability = column("SoulProbability");
    const Column<std::string> getDesc = column("Desc");
    const Column<std::string> getNPC1 = column("NPC1");
    const Column<std::string> getPlayer1 = column("Player1");
    const Column<std::string> getNPC2 = column("NPC2");
    const Column<std::string> getPlayer2 = column("Player2");
    const Column<std::string> getPassNPC1 = column("PassNPC1");
    const Column<std::string> getPassPlayer1 = column("PassPlayer1");
    const Column<std::string> getPassNPC2 = column("PassNPC2");
    const Column<std::string> getPassPlayer2 = column("PassPlayer2");
};

#pragma once

#include "localdb/Row.h"

/// A main-line mission: the reply that triggers its check, what finishes it, and its rewards.
class MissionPrimaryCfg final : public Row {
public:
    static constexpr const char* kTable = "base_mission_primary";
    using Row::Row;

    const Column<int> getId = column("Id");
    static constexpr auto kKey = &MissionPrimaryCfg::getId;
    /// 0 judged by the player's state, 1 by the reply itself, 2 by two buildings at once.
    const Column<int> getType = column("Type");
    const Column<int> getFinishType = column("FinishType");
    const Column<std::string> getName = column("Name");
    const Column<std::string> getDesc = column("Desc");
    /// The screen that the mission leads to; 0 for none.
    const Column<int> getLinkId = column("Link");
    const Column<int> getJudgeId1 = column("JudgeId1");
    const Column<int> getJudgeId2 = column("JudgeId2");
    const Column<int> getJudge1_value1 = column("Judge1value1");
    const Column<int> getJudge1_value2 = column("Judge1value2");
    const Column<int> getJudge2_value1 = column("Judge2value1");
    const Column<int> getJudge2_value2 = column("Judge2value2");
    const Column<int> getExperience = column("Experience");
    const Column<int> getGrain = column("Grain");
    const Column<int> getIron = column("Iron");
    const Column<int> getCoin = column("Coin");
    const Column<int> getExploit = column("Exploit");
    const Column<int> getSoul = column("Soul");
    const Column<int> getMoney = column("Money");
    const Column<int> getPropsId = column("PropId");
    const Column<int> getPropsCount = column("PropCount");
    /// Of the reply that triggers the check, with the next one.
    const Column<int> getServiceKey = column("ServiceKey");
    const Column<int> getEventKey = column("EventKey");
    const Column<int> getButtonUnlockId = column("buttonUnlockId");
    const Column<std::string> getHint = column("Hint");
};

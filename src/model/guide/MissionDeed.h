#pragma once

#include <cstdint>
#include <optional>

class CopyDataCfg;
class MissionPrimaryCfg;

/// Who decides whether a mission is fulfilled: what the player has, what he has just done, or buildings of two types.
enum class MissionJudge : int { State = 0, Deed = 1, TwoBuildings = 2 };

/// What is asked of his state.
enum class StateCondition : int {
    Buildings = 0,
    Technology = 1,
    Heroes = 2,
    WildLand = 3,
    CopyStage = 4,
    /// Whatever the message tells of is enough.
    Deed = 5,
    Cities = 6,
    RoleLevel = 9,
    Alliance = 11,
    Registration = 13,
    /// The guide leads him through it.
    Guide = 14,
};

/// What the player has just done, as far as missions ask for it: how many or which one, and of what kind, or the stage
/// of a copy that he passed.
struct MissionDeed {
    std::optional<int> value = {};
    std::optional<int> kind = {};
    const CopyDataCfg* stage = nullptr;
};

/// Whether a mission lets him choose which of two buildings he raises.
bool asksForEither(const MissionPrimaryCfg& mission);

/// How many deeds a mission counts until it is fulfilled; 1 where the first one is enough.
int getCountedDeeds(const MissionPrimaryCfg& mission);

/// Whether a deed fulfils the mission whose message tells of it. Where several are asked for, the progress counts them.
bool isFulfilledBy(const MissionDeed& deed, const MissionPrimaryCfg& mission, int64_t& progress);

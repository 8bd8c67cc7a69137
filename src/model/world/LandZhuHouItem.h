#pragma once

#include "model/Field.h"

/// The lord of one land.
class LandZhuHouItem final : public Object {
public:
    static Ref<LandZhuHouItem> create() { return Ref<LandZhuHouItem>::adopt(new LandZhuHouItem); }

    FIELD(int, LandType)
    FIELD(int64_t, AllianceId)
    FIELD(std::string, AllianceName)
    FIELD(int64_t, LeaderID)
    FIELD(std::string, LeaderName)

    /// The land has no lord.
    void resetDefaultValue() {
        setLandType(0);
        setAllianceId(0);
        setAllianceName({});
        setLeaderID(0);
        setLeaderName({});
    }
};

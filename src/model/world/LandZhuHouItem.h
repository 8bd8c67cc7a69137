/*
 * Holds who rules one land: the alliance and its leader, each by id and name.
 */
#pragma once

#include "model/Field.h"

/// The lord of one land.
class LandZhuHouItem final : public Object {
public:
    static Ref<LandZhuHouItem> create() { return Ref<LandZhuHouItem>::adopt(new LandZhuHouItem); }

    FIELD(int64_t, AllianceId)
    FIELD(std::string, AllianceName)
    FIELD(int64_t, LeaderID)
    FIELD(std::string, LeaderName)
};

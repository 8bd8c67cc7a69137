/*
 * Holds a march of another lord as the map shows it: who marches, from where to where, and when.
 */
#pragma once

#include "model/Field.h"
#include "model/ModelTypes.h"

/// Another lord's march, seen on the map.
class MarchInfo final : public Object {
public:
    static Ref<MarchInfo> create() { return Ref<MarchInfo>::adopt(new MarchInfo); }

    // MarchHelper::isMarchInfoContained finds an entry by this id, so it must be set.
    FIELD(int64_t, TroopId)
    FIELD(std::string, TroopName)
    FIELD(int64_t, RoleId)
    FIELD(int64_t, AllianceId)
    FIELD(std::string, RoleName)
    FIELD(::ActionType, ActionType)
    FIELD(int, ActionSpeed)
    FIELD(std::string, ActionPath)
    FIELD(int64_t, MillisBegin)
    FIELD(int64_t, MillisEnd)
    FIELD(std::string, FromNodeName)
    FIELD(std::string, DestNodeName)
    FIELD(int, LandId)
};

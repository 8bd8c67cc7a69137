#pragma once

#include "base/Names.h"
#include "model/Field.h"
#include "model/ModelTypes.h"
#include "model/troops/Team.h"

/// Soldiers that stand, march and fight together. The injured soldiers are one too.
class Troop final : public Object {
public:
    static Ref<Troop> create() { return Ref<Troop>::adopt(new Troop); }

    FIELD(int64_t, Id)
    FIELD(int64_t, CityId)
    FIELD(std::string, Name)
    FIELD(TroopType, Type)
    FIELD(TroopStatus, Status)
    /// What the troop returns to when it stands again.
    FIELD(TroopStatus, InitStatus)
    /// Where it stands.
    FIELD(int, NodeId)
    FIELD(std::string, NodeName)
    /// 0 for none.
    FIELD(int64_t, HeroId)
    FIELD(TroopCharactor, Charactor)
    FIELD(int, Population)
    FIELD(int64_t, SupplyCityId)
    FIELD(int64_t, LastMoveDate)
    FIELD(int64_t, LastFightDate)
    RECORDS(Team, TeamArray)
};
template <>
inline constexpr std::string_view kNoticesWith<Troop>[] = {"event_lcoate_troop"};

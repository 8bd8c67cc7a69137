#pragma once

#include "base/Names.h"
#include "model/Field.h"

/// The soldiers of one kind in a troop.
class Team final : public Object {
public:
    static Ref<Team> create() { return Ref<Team>::adopt(new Team); }

    FIELD(int64_t, Id)
    FIELD(int64_t, TroopId)
    FIELD(int, SoldierType)
    FIELD(int, Quantity)

    /// 1 for the ordinary fighters of grade 1, 2 for spies, 0 for all others.
    static int getRealType(int soldierType);
};
template <>
inline constexpr std::string_view kNoticesWith<Team>[] = {"event_insert_fresh_team", "event_soldiers_come"};

#pragma once

#include "model/Field.h"
#include "model/ModelTypes.h"

/// What another lord has started against a node of the player's.
class ActionStart final : public Object {
public:
    static Ref<ActionStart> create() { return Ref<ActionStart>::adopt(new ActionStart); }

    FIELD(int64_t, Id)
    FIELD(::ActionType, ActionType)
    FIELD(int64_t, MillisBegin)
    FIELD(int64_t, MillisEnd)
    FIELD(bool, IsAlive, true)
    FIELD(bool, IsBattling)
    FIELD(int64_t, BattleId)
    /// The node it comes from, and below the one it aims at.
    FIELD(int64_t, Begin)
    FIELD(int, End)
    FIELD(int, LandId)
    /// How often the result was asked for again, and below the seconds until the next time.
    FIELD(int, Counter)
    FIELD(float, Delay)
};

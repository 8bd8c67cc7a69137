#pragma once

#include "model/Field.h"
#include "model/ModelTypes.h"

/// One of the player's own marches.
class Marching final : public Object {
public:
    static Ref<Marching> create() { return Ref<Marching>::adopt(new Marching); }

    /// The action's.
    FIELD(int64_t, Id)
    FIELD(int64_t, TroopId)
    FIELD(::ActionType, ActionType)
    FIELD(::ActionMode, ActionMode)
    /// Point codes (x × 1000 + y) joined by commas.
    FIELD(std::string, ActionPath)
    FIELD(int, ActionSpeed)
    /// Of the current leg, like the next one.
    FIELD(int64_t, MillisBegin)
    FIELD(int64_t, MillisEnd)
    /// How long the way out took.
    FIELD(int, MillisRecord)
    /// Its end is still to be asked for.
    FIELD(bool, IsAlive, true)
    FIELD(bool, IsBattling)
    FIELD(bool, IsGoingHome)
    FIELD(int64_t, BattleId)
    FIELD(std::string, FromNodeName)
    FIELD(std::string, DestNodeName)
    FIELD(int, LandId)
    /// Its end was applied.
    FIELD(bool, IsHandled)
    /// How often the result was asked for again, and below the seconds until the next time.
    FIELD(int, Counter)
    FIELD(float, Delay)
};

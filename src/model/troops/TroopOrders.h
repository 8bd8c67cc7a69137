#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class Troop;

/// Whether the troop stands somewhere, and can be told to do something else.
bool isAtRest(const Troop& troop);

/// What the player tells a formed troop to do in its city. He is told of a refusal; the functions hear whether it was
/// done, and false also when no answer came.
class TroopOrders : public Object, public SessionSingleton<TroopOrders> {
public:
    /// Its hero is free, and its soldiers join the others of its city.
    void reqDisbandTroop(const Troop& troop, const Callback<bool>& answered);
    /// One that stands in front of the wall goes behind it, and the other way round.
    void reqTroopInOutCity(const Troop& troop, const Callback<bool>& answered);
};

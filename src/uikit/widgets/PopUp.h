#pragma once

#include "engine/actions/Actions.h"

/// Something calls for a glance: it grows a little and settles at its own size.
inline Ref<Action> pop() {
    return sequence(scaleTo(0.14f, 1.15f), scaleTo(0.08f, 1));
}

/// Something appears after so many seconds: it grows out of nothing, a little too far.
inline void popUp(Node& thing, float wait) {
    thing.setScale(0);
    thing.run(sequence(delay(wait), pop()));
}

/*
 * Holds the state of one achievement; create hands the new object straight to a Ref.
 */
#pragma once

#include "model/Field.h"
#include "model/ModelTypes.h"

/// The progress of an achievement.
class Fruition final : public Object {
public:
    static Ref<Fruition> create() { return Ref<Fruition>::adopt(new Fruition); }

    FIELD(int, Id)
    FIELD(int, Type)
    FIELD(GiftStatus, Status)
    FIELD(int, Progress)
};

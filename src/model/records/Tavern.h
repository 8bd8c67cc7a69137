#pragma once

#include "model/Field.h"

/// The three heroes that the tavern offers, and whether each was recruited.
class Tavern final : public Object {
public:
    static Ref<Tavern> create() { return Ref<Tavern>::adopt(new Tavern); }

    FIELD(int, FirstId)
    FIELD(int, SecondId)
    FIELD(int, ThridId)
    FIELD(bool, FirstRecruit)
    FIELD(bool, SecondRecruit)
    FIELD(bool, ThirdRecruit)
};

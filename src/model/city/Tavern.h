#pragma once

#include "model/Field.h"

/// The three heroes that the tavern offers, the growths they begin with, and whether each was recruited.
class Tavern final : public Object {
public:
    static Ref<Tavern> create() { return Ref<Tavern>::adopt(new Tavern); }

    FIELD(int, FirstId)
    FIELD(int, SecondId)
    FIELD(int, ThridId)
    FIELD(float, FirstGrowth)
    FIELD(float, SecondGrowth)
    FIELD(float, ThirdGrowth)
    FIELD(bool, FirstRecruit)
    FIELD(bool, SecondRecruit)
    FIELD(bool, ThirdRecruit)
};

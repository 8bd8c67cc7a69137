#pragma once

#include "model/Field.h"

/// What a hero has learnt, at a level.
class Skill final : public Object {
public:
    static Ref<Skill> create() { return Ref<Skill>::adopt(new Skill); }
    /// As the tables describe it; null when they lack it.
    static Ref<Skill> createById(int id);

    FIELD(int, Id)
    FIELD(int, Grade)
    FIELD(int, Level, 1)
    FIELD(std::string, Name)
    FIELD(int, InitLevel)
    FIELD(int, MaxLevel)
    FIELD(int, InitEffect)
    FIELD(int, EffectIncrease)
    FIELD(int, CoinCost)
    FIELD(int, IconId)
    FIELD(int, EffectType)
    FIELD(std::string, Desc)
};

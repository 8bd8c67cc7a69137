#pragma once

#include "model/Field.h"

/// A slot in which a hero trains for some hours.
class HeroTraining final : public Object {
public:
    static Ref<HeroTraining> create() { return Ref<HeroTraining>::adopt(new HeroTraining); }

    FIELD(int64_t, Id)
    /// Hours.
    FIELD(int, TimeType)
    FIELD(int64_t, BeganTime)

    int64_t getEndTime() const { return m_BeganTime + int64_t{3'600'000} * m_TimeType; }
};

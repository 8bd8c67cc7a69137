#pragma once

#include "model/Field.h"

/// A recharge package.
class Goods final : public Object {
public:
    static Ref<Goods> create() { return Ref<Goods>::adopt(new Goods); }

    FIELD(int, Id)
    FIELD(float, Price)
    /// Diamonds.
    FIELD(int, Count)
    /// Bonus diamonds.
    FIELD(int, Addition)
};

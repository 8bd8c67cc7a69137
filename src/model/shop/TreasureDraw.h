#pragma once

#include "base/SessionSingleton.h"
#include "model/Field.h"

/// The treasure draw. The player can choose not to be asked again before he pays for a wish, or for ten draws at once
/// of one of the two pools.
class TreasureDraw : public Object, public SessionSingleton<TreasureDraw> {
public:
    FIELD(bool, ShopWish, true)
    FIELD(bool, TenFlok, true)
    FIELD(bool, TenKing, true)
};

#pragma once

#include "model/troops/Troop.h"
#include "uikit/widgets/TouchSprite.h"

struct MarchWay;

/// One of the player's own troops on the march. A tap asks the map to show its route.
class TroopSprite final : public TouchSprite {
public:
    static constexpr int kTag = 98765;

    /// Null when the march has arrived.
    static Ref<TroopSprite> create(const Ref<Troop>& troop, const MarchWay& way, const Callback<Node*>& arrived = {});
    bool init(const Ref<Troop>& troop, const MarchWay& way, const Callback<Node*>& arrived);

    Troop* getTroop() const;

    Rect getTouchedPart() const override;
    void touchEnded(const Touch& touch) override;
};

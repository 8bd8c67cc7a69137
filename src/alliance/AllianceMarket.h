#pragma once

#include "engine/scene/Layer.h"

class AllianceGoodsLayer;

/// What the alliance has in stock for its members, and the shop where its leaders buy for it.
class AllianceMarket final : public Layer {
public:
    static Ref<AllianceMarket> create() { return make<AllianceMarket>(); }
    bool init() override;

private:
    AllianceGoodsLayer* m_pMarket = nullptr;
};

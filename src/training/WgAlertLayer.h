#pragma once

#include "engine/scene/Layer.h"

/// The player has tapped another place than the lesson asks for. He can be led back to the right one.
class WgAlertLayer final : public Layer {
public:
    static Ref<WgAlertLayer> create() { return make<WgAlertLayer>(); }
    bool init() override;

private:
    void callConfirm();
};

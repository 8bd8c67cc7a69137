#pragma once

#include "engine/scene/Layer.h"

class PlaceForm;

/// Where to look on the maps: the player picks a land and types coordinates.
class LocateLayer final : public Layer {
public:
    static Ref<LocateLayer> create() { return make<LocateLayer>(); }
    bool init() override;

private:
    void callLocate();

    PlaceForm* m_pPlace = nullptr;
    int m_iLand = 1;
};

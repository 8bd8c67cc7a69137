#pragma once

#include "engine/scene/Layer.h"

class EditBox;

/// Where to look on the maps: the player picks a land and types coordinates.
class LocateLayer final : public Layer {
public:
    static Ref<LocateLayer> create() { return make<LocateLayer>(); }
    bool init() override;

private:
    void addLands(Node* panel);
    void addCoords(Node* panel);
    EditBox* addCoordBox(Node* panel, const char* name, float x);
    void callLocate();

    EditBox* m_pX = nullptr;
    EditBox* m_pY = nullptr;
    int m_iLand = 1;
};

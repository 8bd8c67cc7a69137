#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/rows/BaseProperty.h"

class RowList;
class TableCell;

/// The backpack: all props that the player has, and the way to use them.
class PropertyMainLayer final : public Layer {
public:
    static Ref<PropertyMainLayer> create() { return make<PropertyMainLayer>(); }
    bool init() override;

private:
    void refershUI();
    void fillShelf(TableCell* shelf, int index);
    void fillPlace(Node* place, const Ref<BaseProperty>& prop);
    void callUseProperty(const Ref<BaseProperty>& prop);

    std::vector<Ref<BaseProperty>> m_vecProps;
    RowList* m_pRows = nullptr;
};

#pragma once

#include <set>
#include <span>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "localdb/rows/BaseProperty.h"
#include "uikit/Supplies.h"

class RowList;
class TableCell;

/// The backpack: all props that the player has, and the way to use them; below them what he can buy.
class PropertyMainLayer final : public Layer {
public:
    /// Whoever comes for supplies finds only those, and how much he still needs.
    static Ref<PropertyMainLayer> create(const Supplies* needs) { return make<PropertyMainLayer>(needs); }
    bool init(const Supplies* needs);

private:
    /// Things side by side, or what is said of those below.
    struct Shelf {
        std::vector<Ref<BaseProperty>> props = {};
        Text heading{};
    };
    void refershUI();
    /// What is used up leaves its place empty, and nothing moves: nobody presses for another thing where he has just
    /// pressed.
    std::vector<Ref<BaseProperty>> keepPlaces(std::vector<Ref<BaseProperty>> owned);
    void addShelves(std::span<const Ref<BaseProperty>> props);
    void fillRow(TableCell* row, int index);
    /// On a strip of its own: words, and what lacks behind them.
    void fillHeading(Node* row, Text heading) const;
    void fillPlace(Node* place, const Ref<BaseProperty>& prop);
    void callUseProperty(const Ref<BaseProperty>& prop);
    /// Whoever has what he came for is back where he needs it.
    void useClosed();

    Supplies m_oNeeds;
    std::vector<Shelf> m_vecShelves;
    /// What stands where since the page was opened; 0 for what is used up.
    std::vector<int> m_vecPlaces;
    RowList* m_pRows = nullptr;
};

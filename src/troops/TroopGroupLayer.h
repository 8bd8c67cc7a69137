#pragma once

#include "engine/scene/Layer.h"
#include "model/city/City.h"

class BuildTroopLayer;

/// The screen on which troops are formed of the main city's soldiers, or, where one is formed anew, of those of its own
/// city. Whoever opens it with a callback goes on when it closes.
class TroopGroupLayer final : public Layer {
public:
    /// Null for a new troop.
    static Ref<TroopGroupLayer> create(Troop* troop) { return make<TroopGroupLayer>(troop); }
    bool init(const Ref<Troop>& troop);

private:
    /// For the main city. Other cities have none: one comes there by their troops.
    void addTab(bool isChosen);
    void show(const Ref<City>& city, const Ref<Troop>& troop);
    void callMainCity();

    Node* m_pBoard = nullptr;
    Node* m_pTabs = nullptr;
    BuildTroopLayer* m_pBuilder = nullptr;
};

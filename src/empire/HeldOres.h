#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/world/Diamond.h"

class HoldingList;
class Vista;
class getOccupyDiamondOre;

/// The diamond ores that the player holds. Each gives diamonds by the hour, until it is full.
class HeldOres final : public Node {
public:
    static Ref<HeldOres> create(Size size) { return make<HeldOres>(size); }
    bool init(Size size);

    /// Asks for them, unless they are known.
    void refresh();

private:
    void reqGetOccupyDiamondOre();
    void respGetOccupyDiamondOre(const getOccupyDiamondOre& result);
    void showOres();
    void fillOre(Vista* scene, int index);
    void fillButtons(Node* foot, int index);
    void callCollectDiam(const Diamond& ore);
    void eventRefreshDiamondOccupied(int nodeId);
    void eventRmOccupyInfo(int nodeId);

    HoldingList* m_pList = nullptr;
    std::vector<Ref<Diamond>> m_vecOres;
    bool m_bKnown = false;
};

/*
 * A node that shows held places in a HoldingList: refresh starts the request, and its answer fills
 * the vector from which the list is drawn.
 */
#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/world/OccupyNode.h"

class HoldingList;
class Vista;
class getOccupyNode;

/// The cities, wonders and villages that the player holds.
class HeldPlaces final : public Node {
public:
    static Ref<HeldPlaces> create(Size size) { return make<HeldPlaces>(size); }
    bool init(Size size);

    /// Asks for them, unless they are known.
    void refresh();

private:
    void reqGetOccupyNode();
    void respGetOccupyNode(const getOccupyNode& result);
    void showPlaces();
    void fillPlace(Vista* scene, int index);
    void addCity(Vista& scene, const OccupyNode& place);
    void fillButtons(Node* foot, int index);
    void callTax(const Ref<OccupyNode>& place);
    void respLevyOccupyCity(const Ref<OccupyNode>& place, int status, int coins);
    void eventRmOccupyInfo(int nodeId);

    HoldingList* m_pList = nullptr;
    // The list asks for entries by their index here, so call showPlaces after adding or removing
    // one.
    std::vector<Ref<OccupyNode>> m_vecPlaces;
    // Set by the first successful answer and not taken back.
    bool m_bKnown = false;
};

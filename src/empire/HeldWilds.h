#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/world/WildNode.h"

class HoldingList;
class Vista;

/// The farms and mines around the main city that the player holds for a while.
class HeldWilds final : public Node {
public:
    static Ref<HeldWilds> create(Size size) { return make<HeldWilds>(size); }
    bool init(Size size);

    void refresh();

private:
    void fillWild(Vista* scene, int index);
    void fillButtons(Node* foot, int index);
    void callAbandonWild(const Ref<WildNode>& wild);

    HoldingList* m_pList = nullptr;
    std::vector<Ref<WildNode>> m_vecWilds;
};

#pragma once

#include "engine/scene/Node.h"
#include "model/city/Building.h"

class Label;
class ProgressBar;
class Sprite;

/// How long the builders can still work before they rest, as a bar: green is what the next level of a building leaves
/// of it. Behind it stands whether they can begin.
class BuildersStrength final : public Node {
public:
    /// From the left edge to the right one as far from the panel's.
    static BuildersStrength* addTo(Node* panel, const Ref<Building>& building, Point left);
    bool init(const Ref<Building>& building, float width);

private:
    void refresh();

    Ref<Building> m_pBuilding;
    Label* m_pText = nullptr;
    ProgressBar* m_pNow = nullptr;
    ProgressBar* m_pThen = nullptr;
    Sprite* m_pSign = nullptr;
};

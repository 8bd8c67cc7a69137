#pragma once

#include "engine/scene/Node.h"

class Sprite;

/// The Dawn Tower burns in the field, and its golden sun still shines. In the end a stone breaks it.
class DawnTower final : public Node {
public:
    /// From the last blow until all is dark.
    static constexpr float kFall = 4.7f;

    static Ref<DawnTower> create() { return make<DawnTower>(); }
    bool init() override;

    /// A blow shakes its sun.
    void sway();
    /// Cracks run up, its upper part leans over and comes down, and its sun leaps towards whoever looks. It breaks
    /// there, in a layer as large as the window that lies before all else, and its light goes.
    void fall(Node& front);

private:
    void crack();
    void breakDown();
    void rollSun(Node& front);
    static void hitSnow(const Node& sun, Node& front);
    static void breakSun(Sprite& sun, Node& front);

    /// Turns about the edge over which it falls.
    Node* m_pTop = nullptr;
    Sprite* m_pSun = nullptr;
    Node* m_pRays = nullptr;
};

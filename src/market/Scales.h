#pragma once

#include "engine/scene/Node.h"

/// A pair of scales for what is given and what comes for it: the pan on which more lies hangs lower.
class Scales final : public Node {
public:
    /// With pictures of both pans and what lies in them.
    static Ref<Scales> create(const char* left, const char* right) { return make<Scales>(left, right); }
    bool init(const char* left, const char* right);

    /// Once it stands on its screen.
    void weigh(double left, double right);
    /// From its middle to where a pan hangs, in its own space.
    float getArm() const { return m_fArm; }

private:
    /// Where a pan hangs when the beam is turned so far to the right, in degrees.
    Point getHook(float side, float turn) const;

    float m_fArm = 0;
    float m_fPivot = 0;
    Node* m_pBeam = nullptr;
    Node* m_pLeft = nullptr;
    Node* m_pRight = nullptr;
};

#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class Sprite;

/// Some of Lord Varn's men run a ram against a gate, again and again, until it is too much for them.
class RamAtGate final : public Node {
public:
    /// The function runs with each blow.
    static Ref<RamAtGate> create(const Callback<>& struck) { return make<RamAtGate>(struck); }
    bool init(const Callback<>& struck);

    void stepBack();
    /// They let it fall where they are, and run.
    void giveUp();
    bool isLeft() const { return m_bIsLeft; }
    /// When a finger is there, they leap, or what they have left behind rolls.
    void startle(Point world);

private:
    Sprite* m_pRam = nullptr;
    Callback<> m_oStruck;
    bool m_bIsLeft = false;
};

#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class Action;
class Sprite;

/// Some of Lord Varn's men run a ram against a gate, again and again, until it closes on them.
class RamAtGate final : public Node {
public:
    /// The function runs with each blow.
    static Ref<RamAtGate> create(const Callback<>& struck) { return make<RamAtGate>(struck); }
    bool init(const Callback<>& struck);

    /// Once more, and it loses a horn, and its men their courage.
    void strikeInVain();

private:
    Ref<Action> strike();
    void giveUp();

    Sprite* m_pRam = nullptr;
    Callback<> m_oStruck;
};

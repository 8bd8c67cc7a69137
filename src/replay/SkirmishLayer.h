#pragma once

#include "engine/scene/Layer.h"

class MenuItem;
class ReplayRound;
struct Skirmish;

/// Two troops meet before a castle, which fills the window. It closes by itself when the battle is over, or
/// at once for those who don't want to see it.
class SkirmishLayer final : public Layer {
public:
    static Ref<SkirmishLayer> create(const Skirmish& battle) { return make<SkirmishLayer>(battle); }
    bool init(const Skirmish& battle);

private:
    void addField(const Skirmish& battle);
    void fight(const Skirmish& battle);
    void showEnd(const Skirmish& battle);
    /// Until he has seen what it came to.
    void look();
    void close();

    MenuItem* m_pSkip = nullptr;
    ReplayRound* m_pRound = nullptr;
    /// What is said of it stands there.
    Node* m_pAbove = nullptr;
    Weak<Node> m_pOutcome;
    bool m_bOver = false;
};

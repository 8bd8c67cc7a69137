#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "replay/Fighter.h"

class Herald;

/// Riders come up to the player's own gate and ram it, and his people throw at them whatever they have. At the last
/// moment his men run out.
class GateAssault final : public Node {
public:
    struct Options {
        Ground ground;
        /// The looks of the riders, and of those who stand on the wall.
        int riders;
        int guards;
        Ref<Herald> herald;
        /// The gate bursts.
        Callback<> burst;
    };
    static Ref<GateAssault> create(const Options& options) { return make<GateAssault>(options); }
    bool init(const Options& options);
    /// Somebody throws a stone.
    bool touchBegan(const Touch& touch) override;

    /// They come.
    void begin();

private:
    void addTown();
    void addGuards(int looks);
    void addRiders(int looks);
    /// Each blow leaves its mark.
    void ram(int blow);
    void hitGate(int blow);
    void throwDown(int blow);
    /// At one of the riders, who ducks. It stays before the gate.
    void throwStone(const Sprite& thrower, Fighter& rider, float wait);
    void open();

    Options m_oOptions{};
    Sprite* m_pWall = nullptr;
    Sprite* m_pGate = nullptr;
    std::vector<Fighter*> m_vecRiders;
    std::vector<Sprite*> m_vecGuards;
    size_t m_iThrown = 0;
    int m_iStones = 0;
};

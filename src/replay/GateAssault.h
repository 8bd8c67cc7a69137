#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "replay/Fighter.h"

class Herald;

/// Riders come up to the player's own gate and ram it, and whoever holds it shoots or throws at them whatever he has.
/// At the last moment they run out.
class GateAssault final : public Node {
public:
    struct Options {
        Ground ground;
        /// The looks of the riders, and of those who stand on the wall.
        int riders;
        int guards;
        /// The picture of what they shoot; null where they throw stones.
        const char* shot;
        Ref<Herald> herald;
        /// The gate bursts.
        Callback<> burst;
    };
    static Ref<GateAssault> create(const Options& options) { return make<GateAssault>(options); }
    bool init(const Options& options);
    /// One of the guards strikes.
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
    /// At one of the riders, who ducks.
    void strikeAt(Fighter& rider, const Sprite& guard, float wait);
    void shoot(const Sprite& archer, Fighter& rider, float wait);
    /// It stays before the gate.
    void throwStone(const Sprite& thrower, Fighter& rider, float wait);
    /// Off the gate.
    void throwPlanks(int count);
    void open();

    Options m_oOptions{};
    Sprite* m_pWall = nullptr;
    Sprite* m_pGate = nullptr;
    std::vector<Fighter*> m_vecRiders;
    std::vector<Sprite*> m_vecGuards;
    size_t m_iThrown = 0;
    int m_iShots = 0;
};

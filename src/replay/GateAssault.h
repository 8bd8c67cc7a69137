#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "replay/Fighter.h"

class Herald;

/// Some of the riders who come to the player's own gate have left their horses behind and ram it, and whoever holds it
/// shoots or throws at them whatever he has. At the last moment they run out.
class GateAssault final : public Node {
public:
    struct Options {
        Ground ground;
        /// The looks of the first who carries the ram, and of those who stand on the wall.
        int men;
        int guards;
        /// The picture of what they shoot; null where they throw stones.
        const char* shot;
        /// Of the ballistas that stand among them; 0 for none.
        int ballista;
        /// What stands on the wall shoots at all who come, and so many of them fall; 0 where nothing does.
        int shotDown;
        Ref<Herald> herald;
        /// It holds: those behind it are many more, and open it themselves.
        bool isSafe;
        /// They have been shot.
        Callback<> struck;
        /// The gate is open.
        Callback<> opened;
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
    Sprite* standOnWall(Point place, int looks);
    void addRam();
    /// Those who carry it run there, from the gate's foot as a share of the width.
    void carry(Point place, float seconds);
    /// They let it fall, and run.
    void flee();
    void shootFromWall();
    /// Each blow leaves its mark.
    void ram(int blow);
    void hitGate(int blow);
    void throwDown(int blow);
    /// At one of them after the other, and all stumble.
    void strike(const Sprite& guard, float wait);
    void stumble(float wait);
    void shoot(const Sprite& archer, Point man, float wait);
    /// While others fight before the gate.
    void shootOn();
    /// It stays before the gate.
    void throwStone(const Sprite& thrower, Point man, float wait);
    /// Off the gate.
    void throwPlanks(int count);
    void open();

    Options m_oOptions{};
    Sprite* m_pWall = nullptr;
    Sprite* m_pGate = nullptr;
    /// With all who carry it.
    Sprite* m_pRam = nullptr;
    int m_iSteps = 0;
    /// The same, once they run home.
    std::vector<Fighter*> m_vecMen;
    std::vector<Sprite*> m_vecGuards;
    size_t m_iThrown = 0;
    int m_iShots = 0;
};

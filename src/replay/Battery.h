#pragma once

#include <vector>

#include "replay/BattleField.h"
#include "replay/Ground.h"

/// Catapults that the player's foes have dragged along: they load them before his eyes. They hit whoever waits.
class Battery final : public Node {
public:
    /// Their looks are those of a soldier's pictures.
    static Ref<Battery> create(BattleSide side, const Ground& ground, int looks, Color light) {
        return make<Battery>(side, ground, looks, light);
    }
    bool init(BattleSide side, const Ground& ground, int looks, Color light);
    /// They stand in front of the row, from the middle of the field on.
    static constexpr float kRoom = 476;
    /// Until the stones land.
    static constexpr float kFlies = 0.6f;
    void shoot();
    /// Whoever was faster has overturned them.
    void overturn();
    /// Back to where they came from.
    void leave();

private:
    /// Somebody lifts a stone into it, again and again.
    void load(Sprite& engine);
    void throwStone(Sprite& engine, int number);

    BattleSide m_eSide = BattleSide::Attack;
    Ground m_oGround;
    std::vector<Sprite*> m_vecEngines;
};

#pragma once

#include "replay/Ranks.h"

/// The siege engines that a troop has brought along: they stand behind all its men and throw stones over them.
class Catapults final : public Node {
public:
    static Ref<Catapults> create(const Throng& side, BattleSide which, const Ground& ground) {
        return make<Catapults>(side, which, ground);
    }
    bool init(const Throng& side, BattleSide which, const Ground& ground);
    /// Some stones, one after the other.
    void shoot();

private:
    void throwStone(size_t engine);

    BattleSide m_eSide = BattleSide::Attack;
    Ground m_oGround;
    std::vector<Sprite*> m_vecEngines;
};

#pragma once

#include <optional>

#include "replay/Fighter.h"

/// The mammoth that somebody rides into battle: it towers over all others, throws its foes about, and falls last of its
/// side. It goes on from one round to the next.
class WarBeast final : public Node {
public:
    struct Options {
        BattleSide side;
        Ground ground;
        Color light;
        /// Who sits on it.
        std::optional<HeroLook> rider;
        /// Whom it throws: the looks of its foes' soldiers; 0 for engines.
        int foes;
    };
    /// Until it lies there, once it falls.
    static constexpr float kFalls = 1.5f;
    static Ref<WarBeast> create(const Options& options) { return make<WarBeast>(options); }
    bool init(const Options& options);

    /// From its edge, and the ground trembles with each step.
    void come(float seconds);
    /// It swings its trunk, and whoever stood there flies through the air.
    void strike(float wait);
    /// It rears again and again, until it calms down.
    void rage();
    void calmDown();
    /// It has felt a blow.
    void reel(float wait);
    /// It sways and falls, and its rider with it.
    void fall();
    /// It has won.
    void triumph();

private:
    enum Pose : int { kTrumpets, kStrikes, kReels, kLies };
    static std::string getPicture(Pose pose);
    Ref<Action> taking(Pose pose);
    void stir();
    void quake(float strength);
    void throwFoe();
    void throwRider();
    void land();

    Options m_oOptions{};
    Sprite* m_pBody = nullptr;
    Sprite* m_pRider = nullptr;
};

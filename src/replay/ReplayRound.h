#pragma once

#include <array>

#include "replay/BattleField.h"

struct BattleVerdict;
class Army;

struct RoundOptions {
    const BattlePiece& piece;
    /// Null for the first one, which begins with a banner, for which all else waits.
    const BattlePiece* before = nullptr;
    /// Null for the last one.
    const BattlePiece* after = nullptr;
    /// Of the battle. In the last round they stay, and whoever is left of the others runs.
    BattleSide winners = BattleSide::Attack;
    /// The player's.
    BattleSide own = BattleSide::Attack;
    /// Where the beaten are.
    Node* fallen;
    /// The teams have met, and their losses are there.
    Callback<> met = {};
    /// Where the first ranks stand, as a share of the window's height.
    float feet = 0.15f;
    /// Of the room between their ranks.
    float depth = 1;
    /// Whether each army's number stands below it.
    bool areCounted = true;
};

/// A round of a replay: two armies shoot, run at each other and clash in the middle of the field. Where nobody is left
/// of one lies a broken shield, and who has lost his courage runs.
class ReplayRound final : public Node {
public:
    static constexpr float kBannerTime = 1.5f;
    /// From a side's edge to the middle of its army.
    static constexpr float kCampX = 0.225f;

    static Ref<ReplayRound> create(const RoundOptions& options) { return make<ReplayRound>(options); }
    bool init(const RoundOptions& options);
    /// Until the next one begins.
    static float getLength(const BattlePiece& piece, bool isFirst);

    /// The winners take the field, and cheer.
    void triumph(BattleSide winners);
    /// The battle is over: they do so, and a ribbon says who has won, and why.
    void showEnd(const BattleVerdict& verdict);

private:
    /// From the first ranks to the middle of the fight.
    static constexpr float kFightUp = 0.15f;

    struct Team {
        BattleSide side;
        Army* army;
        bool falls;
        bool flees;
        /// Others take its place in the next round.
        bool leaves;
    };

    /// Where the fight is: a fraction of the window.
    void addBlows(float x);
    void addTeam(BattleSide side, const RoundOptions& options);
    Ref<Action> clash(BattleSide side, Army* army, const ItemPiece& team);
    void addShots(BattleSide side, const char* picture);
    void addCall(BattleSide side, const RoundOptions& options);
    /// His skill decides it, and he says so.
    void shineOn(BattleSide side);
    void showLosses(BattleSide side, int lost);
    /// Stands on the ground, so far from a side's edge.
    void addBelow(BattleSide side, float x, const Ref<Sprite>& effect, float scale, float up = 0);
    void finish();

    Point getFightPlace(BattleSide side) const { return at(mirror(side, kCampX), m_fFeet + kFightUp); }

    float m_fFeet = 0;
    BattleSide m_eOwn = BattleSide::Attack;
    std::vector<Team> m_vecTeams;
    float m_fWait = 0;
    bool m_bIsLast = false;
    Callback<> m_oMet;
};

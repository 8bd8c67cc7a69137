#pragma once

#include <array>

#include "replay/BattleField.h"

struct BattleVerdict;
class TeamCard;

struct RoundOptions {
    const BattlePiece& piece;
    /// Where the teams step out, in the window: the attackers' first.
    std::array<Point, 2> starts;
    /// Begins with a banner, for which all else waits.
    bool isFirst = false;
    /// The teams have met, and their losses are there.
    Callback<> met;
};

/// A round of a replay: two teams come to the middle of the screen, shoot and clash. Who has lost everybody leaves a
/// broken shield there, and who has lost his courage runs.
class ReplayRound final : public Node {
public:
    static constexpr float kBannerTime = 1.5f;

    static Ref<ReplayRound> create(const RoundOptions& options) { return make<ReplayRound>(options); }
    bool init(const RoundOptions& options);
    /// Until the next one begins.
    static float getLength(const BattlePiece& piece, bool isFirst);

    /// The battle is over. Where the replay closes soon, all goes faster.
    void showEnd(const BattleVerdict& verdict, bool closesSoon);

private:
    struct Team {
        BattleSide side;
        TeamCard* card;
        bool falls;
        bool flees;
    };

    void addTeam(BattleSide side, const ItemPiece& team, Point start);
    Ref<Action> clash(BattleSide side, TeamCard* card, const ItemPiece& team);
    void addShots(BattleSide side, const char* picture);
    void addCall(BattleSide side, const ItemPiece& winner, const ItemPiece& loser);
    void showLosses(BattleSide side, int lost, Point card);
    /// Stands on the ground below a team's place, in front of its card.
    void addBelow(BattleSide side, const Ref<Sprite>& effect, float scale);
    void finish();
    void flee(const Team& team);

    Point getFightPlace(BattleSide side) const { return at(mirror(side, 0.225f), 0.445f); }

    std::vector<Team> m_vecTeams;
    float m_fWait = 0;
    Callback<> m_oMet;
};

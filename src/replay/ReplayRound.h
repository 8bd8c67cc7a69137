#pragma once

#include <array>

#include "replay/BattleField.h"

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

/// A round of a replay: two teams come to the middle of the screen and clash, and who has lost everybody dies.
class ReplayRound final : public Node {
public:
    static constexpr float kBannerTime = 1.5f;

    static Ref<ReplayRound> create(const RoundOptions& options) { return make<ReplayRound>(options); }
    bool init(const RoundOptions& options);
    /// Until the next one begins.
    static float getLength(const BattlePiece& piece, bool isFirst);

    /// The battle is over.
    void showEnd();

private:
    struct Team {
        TeamCard* card;
        bool falls;
    };

    void addTeam(BattleSide side, const ItemPiece& team, Point start);
    Ref<Action> clash(BattleSide side, TeamCard* card, int countAfter);
    void addVictory(BattleSide side, int soldierType);
    void finish();

    Point getFightPlace(BattleSide side) const { return at(mirror(side, 0.225f), 0.445f); }

    std::vector<Team> m_vecTeams;
    float m_fWait = 0;
    Callback<> m_oMet;
};

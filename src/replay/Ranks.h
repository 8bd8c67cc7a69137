#pragma once

#include <vector>

#include "replay/Brawler.h"

/// All men of one side.
struct Throng {
    const ItemPiece& team;
    Colours colours;
    /// All of its soldiers, also those who wait for their turn.
    int64_t men;
    Color light = kWhite;
    /// Whoever hasn't been there comes from their edge.
    bool comes = false;
    /// The kind of siege engines that stand behind them; 0 for none.
    int engines = 0;
    /// How many of each kind they are; empty where that follows from the team and those who wait.
    std::vector<ItemSimple> kinds = {};
    /// Nobody is left of these.
    std::vector<int> beaten = {};
};

/// The mass of a great army: rank behind rank up to the horizon, each of them one picture.
class Ranks final : public Node {
public:
    static Ref<Ranks> create(const Throng& side, BattleSide which, const Ground& ground) {
        return make<Ranks>(side, which, ground);
    }
    bool init(const Throng& side, BattleSide which, const Ground& ground);
    /// They run at their foes, and fall back to their place.
    void charge();
    /// So many of them are left: whole ranks turn round and run.
    void shrink(int64_t men);
    /// Whether somebody of these kinds stands there.
    bool haveOneOf(const std::vector<int>& types) const;
    /// Those who have won go after the others.
    void pursue();

private:
    /// Of a picture that is so large in front.
    float getScale(float size, Point place) const;
    void addRank(const Throng& side, size_t place, int looks);
    /// Where men run who stand there.
    void raiseDust(Point end);
    void addBanner(Node& rank, const Throng& side, size_t place);

    BattleSide m_eSide = BattleSide::Attack;
    Ground m_oGround;
    int64_t m_iMen = 0;
    std::vector<ItemSimple> m_vecKinds;
    /// The nearest one first.
    std::vector<Node*> m_vecRanks;
    size_t m_iAll = 0;
};

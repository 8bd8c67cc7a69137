#pragma once

#include <list>
#include <optional>

#include "replay/Brawler.h"
#include "replay/Catapults.h"
#include "replay/Ranks.h"

/// All who fight behind the first ranks: they run at each other, push, strike and fall, and whoever has beaten his foe
/// looks for another one. It goes on from one round to the next.
class Fray final : public Node {
public:
    /// Behind all who fight in front.
    static constexpr int kZ = -5000;
    /// Until all have come to their places where there is more room between the ranks than before.
    static constexpr float kDeepens = 0.5f;
    using Side = Throng;
    static Ref<Fray> create() { return make<Fray>(); }
    bool init() override;

    /// As many stand there as a round begins with. A wall moves the place where they meet.
    void muster(const OfBoth<Side>& sides, const Ground& ground, float middle);
    void charge();
    /// 1 is as on the clock.
    void setPace(float pace) { m_fPace = pace; }
    /// The round's losses are seen: one after the other, but all at once of a side whose ranks are stormed.
    void fall(std::optional<BattleSide> stormed = {});
    /// So many of a side fall before that.
    void lose(BattleSide side, int64_t men);
    /// So many more of them fall in the clash, or fewer.
    void shiftLosses(BattleSide side, int more) { getSide(m_arrStrengths, side).left -= more; }
    /// Whoever is left of them runs, and the others chase them.
    void rout(BattleSide losers);
    /// To their own half, for others come.
    void fallBack(BattleSide side);
    /// Whose man somebody there (a world point) touches.
    std::optional<BattleSide> findTouched(Point world) const;
    /// A foe shakes his fist, or ducks.
    void answer(Point world, BattleSide side);
    /// Those who stand so near to him strike at their foes, who reel.
    void urge(Point world, BattleSide side, float around);

private:
    struct Strength {
        int64_t men = 0;
        int64_t left = 0;
    };

    void update(float seconds);
    void muster(const Side& side, BattleSide which);
    /// Those who have gone, and the first of those who lie there.
    void forget();
    /// Where one of them waits, beside those whose places are taken. His is, too, then.
    Point findHome(BattleSide side, int type, std::vector<Point>& taken) const;
    void addMan(const Side& side, BattleSide which, int looks, std::vector<Point>& taken);
    /// Of so many men.
    int countSeen(int64_t men) const;
    std::vector<Brawler*> getStanding(BattleSide side);
    /// The nearest one of those who have the fewest others against them.
    Brawler* findFoe(const Brawler& man);
    /// The nearest place for two; nothing where all of them are taken.
    std::optional<Point> findMeeting(const Brawler& man) const;
    /// Whoever doesn't fight takes his place in the ranks. Gives back which ones are taken.
    std::vector<Point> closeRanks(BattleSide side);
    void engage(Brawler& man);
    /// Where nobody is left for him he goes back to his ranks.
    void regroup(Brawler& man);
    void deepen(float seconds);
    /// So many of those who stand there, and nobody is left of them where they are the last.
    void fell(BattleSide side, int falling, bool isStormed, bool areLast);
    void knockOver(Brawler& man);

    std::list<Brawler> m_lstMen;
    /// Behind them, where many fight.
    OfBoth<Weak<Ranks>> m_arrRanks;
    OfBoth<Weak<Catapults>> m_arrCatapults;
    OfBoth<Strength> m_arrStrengths;
    Ground m_oGround;
    /// Which its own comes to.
    float m_fDepth = 1;
    float m_fMiddle = 0;
    /// So many men are one who is seen.
    float m_fMenInOne = 1;
    /// By the attackers, or lost; and how much it will be.
    float m_fWon = 0;
    float m_fPace = 1;
    /// They have charged, and nobody has called them back.
    bool m_bIsOn = false;
    float m_fPush = 0;
};

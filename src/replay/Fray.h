#pragma once

#include <list>
#include <optional>

#include "replay/BattleField.h"
#include "replay/Fighter.h"
#include "replay/Ground.h"

/// All who fight behind the first ranks: they run at each other, push, strike and fall, and whoever has beaten his foe
/// looks for another one. It goes on from one round to the next.
class Fray final : public Node {
public:
    /// Behind all who fight in front.
    static constexpr int kZ = -5000;
    struct Side {
        const ItemPiece& team;
        Colours colours;
        /// All of its soldiers, also those who wait for their turn.
        int64_t men;
        Color light = kWhite;
        /// Whoever hasn't been there comes from their edge.
        bool comes = false;
    };
    static Ref<Fray> create() { return make<Fray>(); }
    bool init() override;

    /// As many stand there as a round begins with. A wall moves the place where they meet.
    void muster(const OfBoth<Side>& sides, const Ground& ground, float middle);
    void charge();
    /// The round's losses are seen.
    void fall();
    /// Whoever is left of them runs, and the others chase them.
    void rout(BattleSide losers);
    /// Whose man somebody there (a world point) touches.
    std::optional<BattleSide> findTouched(Point world) const;
    /// One's own cheer with those around them; a foe shakes his fist, or ducks.
    void answer(Point world, BattleSide side, bool areOwn);

private:
    enum class Deed : uint8_t { Waits, Fights, Storms, Cheers, Falls, Lies, Leaves };
    struct Man {
        Sprite* body;
        BattleSide side;
        int looks;
        /// No two do the same at once.
        int dice;
        Color light;
        /// All places are told as the attackers see them.
        Point place;
        /// Where he waits or fights.
        Point spot;
        Deed deed = Deed::Waits;
        Fighter::Pose pose = Fighter::kStands;
        int beat = 0;
        /// Until he does something else.
        float wait = 0;
        /// Until he falls, if he has to.
        std::optional<float> doom = {};
        /// Or else until he runs.
        bool flees = false;
        /// So long he answers to a touch.
        float answers = 0;
        /// Null where he has none.
        const Man* foe = nullptr;

        bool stands() const { return deed <= Deed::Cheers; }
        int getType() const { return looks % kNeighbour; }
    };
    struct Strength {
        int64_t men = 0;
        int64_t left = 0;
    };

    void update(float seconds);
    void muster(const Side& side, BattleSide which);
    /// Those who have gone, and the first of those who lie there.
    void forget();
    void addMan(const Side& side, BattleSide which, int looks);
    /// Of so many men.
    int countSeen(int64_t men) const;
    std::vector<Man*> getStanding(BattleSide side);
    /// The nearest one of those who have the fewest others against them.
    Man* findFoe(const Man& man);
    /// So far to the right of the others.
    Point findMeeting(float ahead) const;
    void engage(Man& man);
    void act(Man& man, float seconds);
    static float getDistance(const Man& man, Point world);
    void meetDoom(Man& man, float seconds);
    /// Whether he is there.
    bool walk(Man& man, Point goal, float seconds) const;
    void strike(Man& man, float seconds);
    /// At his foe.
    void shoot(const Man& man);
    void knockOver(Man& man);
    void fly(Man& man, float seconds) const;
    void leave(Man& man) const;
    void take(Man& man, Fighter::Pose pose) const;
    /// So far above the ground, and looking so far to the right.
    void show(Man& man, float up, float looks) const;

    std::list<Man> m_lstMen;
    OfBoth<Strength> m_arrStrengths;
    Ground m_oGround;
    float m_fMiddle = 0;
    /// So many men are one who is seen.
    float m_fMenInOne = 1;
    /// By the attackers, or lost; and how much it will be.
    float m_fWon = 0;
    float m_fPush = 0;
};

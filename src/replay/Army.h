#pragma once

#include <array>

#include "replay/BattleField.h"

class Label;

/// A team in the field: as many men as it is strong, turned towards their foe. It sits by the middle of its feet.
class Army final : public Node {
public:
    struct Options {
        BattleSide side;
        Colours colours;
        const ItemPiece& team;
        const ItemPiece& foe;
        /// Where the beaten are, also when the army has gone.
        Node* fallen;
        /// Of the room between its ranks: less where the ground ends soon.
        float depth = 1;
        /// Those who fight on foot stand otherwise on each.
        FieldLook ground = FieldLook::Meadow;
        /// Falls on all of them.
        Color light = kWhite;
        /// Whether it tells below it whose they are, and how many.
        bool isNamed = false;
        /// A kind of soldiers who fill every other rank.
        int others = 0;
        /// Whether their leader rides into the fight ahead of them, or sends them forward.
        bool leadsCharge = true;
        /// Whether it tells that above its banner instead, where something else lies below it.
        bool isNamedAbove = false;
        /// Who stands in front: others in each round.
        int first = 0;
    };
    static Ref<Army> create(const Options& options) { return make<Army>(options); }
    bool init(const Options& options);

    /// Comes from its own edge of the screen.
    void march(float seconds);
    /// Cannot wait for the fight.
    void shout(float seconds);
    /// Bows are drawn, axes lifted.
    void raiseWeapons();
    /// Who fights hand to hand runs until he meets the foe, all others stay behind.
    void charge(float seconds);
    bool runs() const { return m_bStrikes; }
    /// Or fight from afar.
    static bool doMeet(const Army& one, const Army& other) { return one.runs() || other.runs(); }
    void strike();
    /// Those who are too many are beaten: they sit there, or run.
    void setCount(int count);
    /// Back to its place, or out of the field.
    void stepBack(bool leaves);
    /// While he is seen large, above all of them.
    void hideLeader(float wait, float seconds);
    /// Those with shields catch some of these with them.
    void catchShots(const char* shot);
    /// It has won, and leaps for joy.
    void cheer(float seconds);
    /// Takes the middle of the field, and cheers there.
    void triumph();
    /// Turns round and runs, below a white flag.
    void flee(float seconds);

private:
    enum Pose : int { kStands, kStrikes, kCheers, kKneels, kPoses };
    /// They take turns, so that neighbours differ.
    static constexpr size_t kMen = 5;

    struct Soldier {
        Sprite* sprite;
        size_t man;
    };

    void addSign(const Options& options);
    void loadPictures(size_t men);
    /// Who stands at a place.
    size_t getMan(size_t place) const { return m_bIsManned ? (place + m_iFirst) % kMen : 0; }
    /// Null for those who have no such pose.
    const Ref<SpriteFrame>& getPicture(Pose pose, size_t man);
    /// Of their side, or the beast that they ride.
    void addBanner(Colours colours, const ItemPiece& team);
    /// Whoever leads them, and all those for whom there is no room in the first ranks.
    void addFollowing(const Options& options);
    void addRanks(int count, float size, const Options& options);
    void setPose(const Soldier& soldier, Pose pose);
    void fall(const Soldier& soldier, float wait, bool runs);
    void go(float seconds, float way);
    void runAway(float seconds);
    void hop(float seconds, float height);

    BattleSide m_eSide = BattleSide::Attack;
    int m_iType = 0;
    int m_iLooks = 0;
    int m_iOthersLooks = 0;
    int m_iCount = 0;
    size_t m_iFirst = 0;
    bool m_bIsManned = true;
    /// Hand to hand.
    bool m_bStrikes = false;
    /// How far it runs to the foe.
    float m_fCharge = 0;
    std::array<std::array<Ref<SpriteFrame>, kMen>, kPoses> m_arrPictures;
    Node* m_pFallen = nullptr;
    /// Looks to the right, where the foe is, and counts in pixels of the widest screen.
    Node* m_pRanks = nullptr;
    /// Null where nobody leads them.
    Sprite* m_pLeader = nullptr;
    /// Null for a small army.
    Sprite* m_pHost = nullptr;
    /// Those in front come first.
    std::vector<Soldier> m_vecSoldiers;
    /// How far from their usual places they stand, to leave him room.
    Point m_oAside;
    /// Null where nobody asks.
    Label* m_pCount = nullptr;
};

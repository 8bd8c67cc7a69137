#pragma once

#include <array>
#include <utility>
#include <vector>

#include "replay/BattleField.h"
#include "replay/Formation.h"

class Label;

/// A team in the field: as many men as it is strong, turned towards their foe.
class Army final : public Node {
public:
    struct Options {
        BattleSide side;
        Colours colours;
        const ItemPiece& team;
        const ItemPiece& foe;
        /// Where both armies fight, and where the beaten are, also when their army has gone.
        Node* field;
        /// Where the first ranks stand, as a share of the window's height.
        float feet;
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
        /// Of the battle, from 0: others stand in front in each.
        int round = 0;
        /// Tells where they meet their foe.
        int fight = 0;
    };
    /// From a side's edge to the middle of an army.
    static constexpr float kCampX = 0.225f;

    static Ref<Army> create(const Options& options) { return make<Army>(options); }
    bool init(const Options& options);

    /// Comes from its own edge of the screen: the first ranks alone where all others are there.
    void march(float seconds, bool areOthersThere = false);
    /// Cannot wait for the fight.
    void shout(float seconds);
    /// Bows are drawn, axes lifted.
    void raiseWeapons();
    /// Each runs to his foe, where one of both armies fights hand to hand.
    void charge(float seconds);
    /// Blow follows upon blow. Those who are too many are beaten: they sit there, or run.
    void fight(int left);
    /// Where a pair of foes meets: so far above the ground, if it were the first one.
    Point getMeeting(size_t pair, float up) const;
    size_t countPairs() const;
    /// Whether they go to meet their foe.
    bool runs() const { return m_bStrikes; }
    /// To its place.
    void stepBack();
    /// Banners, whose tops a band covers, and a leader while he is seen large on it.
    void hideTall(float wait, float seconds, bool withLeader);
    /// Those with shields catch some of these with them.
    void catchShots(const char* shot);
    /// It has won, and leaps for joy.
    void cheer(float seconds);
    /// Takes the middle of the field, and cheers there.
    void triumph();
    /// Turns round and runs, below a white flag.
    void flee(float seconds);
    void goHome(float seconds);
    /// Nobody of them is seen any more, but for the beaten.
    void vanish();
    /// It makes room for another one. Those who are relieved run home meanwhile.
    void leave(bool isRelieved = false);

private:
    enum Pose : int { kStands, kStrikes, kParries, kReels, kCheers, kKneels, kPoses };
    /// They take turns, so that neighbours differ.
    static constexpr size_t kMen = 5;

    /// On the field, not behind it.
    struct Fighter {
        Ref<Sprite> sprite;
        size_t man = 0;
        /// Where he waits for the fight, as formations are told.
        Point home{};
        /// Of his picture, if he stood in front.
        float tall = 1;
    };

    void addSign(const Options& options);
    void loadPictures(size_t men, int left);
    /// Which places of so many are empty when so many men are left. Whoever wins has the others before him, and loses
    /// those behind him.
    std::pair<size_t, size_t> chooseFallen(size_t standing, int left) const;
    /// Who stands at a place.
    size_t getMan(size_t place) const { return m_bIsManned ? (place + m_iRound) % kMen : 0; }
    /// Null for those who have no such pose.
    const Ref<SpriteFrame>& getPicture(Pose pose, size_t man);
    /// Of their side, or the beast that they ride.
    void addBanner(Colours colours, const ItemPiece& team);
    /// All those for whom there is no room in the first ranks.
    void addHost(const Options& options);
    void addLeader(const Options& options);
    void addRanks(size_t count, const Options& options);
    /// Those of the first ranks, and a leader who rides into the fight with them.
    std::vector<Fighter> getFighters() const;

    /// Places are told as formations are.
    Point toField(Point place) const;
    float getScaleAt(const Fighter& fighter, float up) const;
    void putHome(const Fighter& fighter) const;
    void runTo(const Fighter& fighter, float seconds, Point place) const;
    /// Their middle.
    Point getPair(size_t pair) const;
    /// Of one of them, so far from the middle between him and his foe.
    Point getPlaceOfFight(size_t place, float reach) const;
    void setPose(const Fighter& soldier, Pose pose);
    /// Towards the foe and back.
    Ref<Action> thrust(float way, float degrees) const;
    /// He strikes and parries in turns, until he is told otherwise.
    void exchangeBlows(const Fighter& soldier, bool begins);
    void fall(const Fighter& soldier, float wait, bool runs);
    /// Back on his feet, away from his foe.
    Ref<Action> getFlight(const Fighter& soldier);
    Ref<Action> getWayHome(float seconds) const;

    BattleSide m_eSide = BattleSide::Attack;
    int m_iType = 0;
    int m_iLooks = 0;
    int m_iOthersLooks = 0;
    int m_iCount = 0;
    size_t m_iFoes = 0;
    size_t m_iRound = 0;
    Fight m_oFight;
    float m_fDepth = 1;
    bool m_bIsManned = true;
    /// Hand to hand.
    bool m_bStrikes = false;
    /// Whether one of both armies does.
    bool m_bMeets = false;
    /// Behind a leader's horse, as fights tell places.
    float m_fLeadersRoom = 0;
    /// How far the foe gives way.
    float m_fPush = 0;
    std::array<std::array<Ref<SpriteFrame>, kMen>, kPoses> m_arrPictures;
    Node* m_pField = nullptr;
    /// What stands behind those who fight, turned to the right, where the foe is. It counts in pixels of the widest
    /// screen.
    Node* m_pFollowing = nullptr;
    /// Without a picture where nobody leads them.
    Fighter m_oLeader;
    /// Whether he rides ahead of them.
    bool m_bIsLed = false;
    std::vector<Sprite*> m_vecBanners;
    /// Null for a small army.
    Sprite* m_pHost = nullptr;
    /// Those in front come first.
    std::vector<Fighter> m_vecSoldiers;
    /// Null where nobody asks.
    Label* m_pCount = nullptr;
};

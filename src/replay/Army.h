#pragma once

#include <utility>
#include <vector>

#include "replay/BattleField.h"
#include "replay/Fighter.h"
#include "replay/Tactics.h"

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
        /// Where lies what outlasts the round; null for the field.
        Node* litter = nullptr;
        Ground ground;
        /// Those who fight on foot stand otherwise on each.
        FieldLook look = FieldLook::Meadow;
        /// Falls on all of them.
        Color light = kWhite;
        /// One of them carries a great banner behind the others.
        bool hasWarBanner = false;
        /// A kind of them who break through those who shoot, if the others don't ride; 0 for none.
        int riders = 0;
        /// Whether it tells below it whose they are, and how many.
        bool isNamed = false;
        /// A kind of soldiers who fill every other rank, and shoot.
        int others = 0;
        /// Whether it tells that above its banner instead, where something else lies below it.
        bool isNamedAbove = false;
        /// Of the battle, from 0: others stand in front in each.
        int round = 0;
    };
    /// From a side's edge to the middle of an army.
    static constexpr float kCampX = 0.225f;

    static Ref<Army> create(const Options& options) { return make<Army>(options); }
    bool init(const Options& options);
    /// What is seen of a team first, while something else is being read.
    static void readAhead(const ItemPiece& team, Colours colours);

    /// Comes from its own edge of the screen: the first ranks alone where all others are there.
    void march(float seconds, bool areOthersThere = false);
    /// Light goes out from its great banner, and whoever sees it leaps for joy.
    void takeHeart();
    /// A blast throws the first ranks on their seats, for a moment.
    void loseHeart();
    /// Something flies over their heads.
    void duck();
    /// The dead come where their graves are.
    void rise();
    /// Cannot wait for the fight.
    void shout(float seconds);
    /// Whoever has just come laughs, and the others tremble.
    void stare(float seconds, bool hasCome);
    /// To where they await the blow: below their shields, or behind their spears.
    void advance(float seconds);
    /// Bows are drawn.
    void raiseWeapons();
    /// Each runs at his foe.
    void charge(float seconds);
    /// Blow follows upon blow. Those who are too many are beaten: they sit there, and run.
    void fight();
    /// Where pairs fight hand to hand, so far above the ground.
    std::vector<Point> getMeetings(float up) const;
    /// Where each of them awaits the blow.
    std::vector<Point> getReadyPlaces(float up) const;
    /// Whether they go to meet their foe.
    bool runs() const { return m_eManner != Manner::Shoots; }
    /// Whether others ride through the foe for them.
    bool hasRiders() const { return !m_vecRiders.empty(); }
    /// To its place.
    void stepBack();
    /// Banners, whose tops a band covers, and a leader while he is seen large on it.
    void hideTall(float wait, float seconds, bool withLeader);
    /// Those with shields catch some of these with them.
    void catchArrows();
    /// Spells hit some of those who are about to lose.
    void becomeSheep();
    /// It has won, and leaps for joy.
    void cheer(float seconds);
    /// Other words tell then how it went.
    void hideSign();
    /// Takes the middle of the field, and cheers there.
    void triumph();
    /// Steps back into a ring about the middle of the field, where the leaders meet on foot. The
    /// beaten make room, too.
    void lookOn(float seconds);
    /// Turns round and runs, below a white flag.
    void flee(float seconds);
    void goHome(float seconds);
    /// All of them, the beaten too.
    void runForLife(float seconds);
    /// Nobody of them is seen any more, but for the beaten.
    void vanish();
    /// It makes room for another one. Those who are relieved run home meanwhile.
    void leave(bool isRelieved = false);

private:
    void addSign(const Options& options);
    /// Of their side, or the beast that they ride.
    void addBanner(Colours colours, const ItemPiece& team);
    /// All those for whom there is no room in the first ranks.
    void addHost(const Options& options);
    void addLeader(const Options& options);
    void addWarBanner(const Options& options);
    /// They wait beyond the edge.
    void addRiders(const Options& options);
    void addRanks(const Options& options);
    /// Whoever shoots from old ruins stands on their columns, until these fall.
    void climbColumns(Node& ground);
    /// Those of the first ranks, and their leader.
    std::vector<Ref<Fighter>> getAll() const;
    size_t countPairs() const;
    /// Whether he shoots beside those who fight hand to hand.
    bool isOther(size_t man) const { return m_bHasOthers && man % 2 == 1; }
    /// Where he awaits the blow.
    Point getReadyPlace(size_t man) const;
    Point getPlaceOfBlow(size_t man) const;
    // Towards the foe.
    void sendRiders(float seconds);
    void sendMen(float seconds);
    void sendLeader(float seconds);
    /// Which of them will be beaten. Whoever wins has the others before him, and loses those behind him.
    std::pair<size_t, size_t> chooseFallen() const;
    /// Where a blow throws him, and how high.
    std::pair<Point, float> getFall(size_t man) const;
    /// Not all pictures are read at once.
    void prepareForBlow() const;
    /// Nobody stays.
    void runAway(float seconds);

    BattleSide m_eSide = BattleSide::Attack;
    int m_iType = 0;
    int m_iCount = 0;
    /// After the blow.
    int m_iLeft = 0;
    Manner m_eManner = Manner::Meets;
    Manner m_eFoesManner = Manner::Meets;
    bool m_bIsStronger = false;
    bool m_bIsFoeLed = false;
    bool m_bHasOthers = false;
    /// He breaks alone through those who shoot, before all others.
    bool m_bLeaderStorms = false;
    /// How many of them are seen in front.
    size_t m_iFoes = 0;
    Ground m_oGround;
    Node* m_pField = nullptr;
    /// What stands behind those who fight, turned to the right, where the foe is. It counts in pixels of the widest
    /// screen.
    Node* m_pFollowing = nullptr;
    /// Null where nobody leads them.
    Ref<Fighter> m_pLeader;
    std::vector<Sprite*> m_vecBanners;
    /// Null where nobody carries one.
    Sprite* m_pBearer = nullptr;
    /// Null for a small army.
    Sprite* m_pHost = nullptr;
    /// Those in front come first.
    std::vector<Ref<Fighter>> m_vecSoldiers;
    /// Some of them may have got up and gone.
    std::vector<Ref<Fighter>> m_vecFallen;
    /// Of other teams.
    std::vector<Ref<Fighter>> m_vecRiders;
    /// Null where nobody asks.
    Label* m_pCount = nullptr;
};

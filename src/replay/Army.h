#pragma once

#include <map>
#include <optional>
#include <vector>

#include "replay/BattleField.h"
#include "replay/Dilemma.h"
#include "replay/Fighter.h"
#include "replay/Followers.h"
#include "replay/Formation.h"
#include "replay/Impact.h"

class ArmySign;

/// A team in the field, turned towards its foe: those who are seen to fight, their leader, and all behind them.
class Army final : public Node {
public:
    /// One of those who have fought, and fight on.
    struct Survivor {
        Point place;
        int looks;
    };
    struct Options {
        BattleSide side;
        Colours colours;
        const ItemPiece& team;
        const ItemPiece& foe;
        /// Where both armies fight, and where the beaten are, also when their army has gone.
        Node* field;
        Ground ground;
        Formation formation;
        /// The others come.
        std::vector<Survivor> survivors = {};
        /// Where their leader has been, if he has led others there.
        std::optional<Point> leader = {};
        /// Falls on all of them.
        Color light = kWhite;
        /// A kind of them who break through those who shoot, if the others don't ride; 0 for none.
        int riders = 0;
        /// Whether it tells below it whose they are, and how many.
        bool isNamed = false;
        /// A kind of soldiers, of whom one stands among the first ranks and shoots.
        int others = 0;
        /// Whether it tells that above its banner instead, where something else lies below it.
        bool isNamedAbove = false;
    };
    /// From a side's edge to the middle of an army.
    static constexpr float kCampX = 0.225f;
    /// From a leader's horse's feet to the point of his weapon, in the pixels of the widest screen.
    static constexpr float kLeadersReach = 168;

    static Ref<Army> create(const Options& options) { return make<Army>(options); }
    bool init(const Options& options);
    /// What is seen of a team first, while something else is being read.
    static void readAhead(const ItemPiece& team, Colours colours);

    /// Comes from its own edge of the screen: the first ranks alone where all others are there. They wait there for so
    /// long.
    void march(float seconds, bool areOthersThere = false, float wait = 0);
    /// Runs down from a hill behind the field.
    void descend(float seconds);
    void winGround(float seconds);
    /// A blast throws the first ranks on their seats, for a moment.
    void loseHeart();
    /// The dead come where their graves are.
    void rise();
    /// They sleep for so long.
    void wakeUp(float sleep);
    /// Cannot wait for the fight.
    void shout(float seconds);
    /// What is seen of it.
    void prepareFor(Threat threat) const;
    /// While the player is asked, those in front stand in one row, so far from the middle: whoever looks sees who they
    /// are, and what comes. They do so until they step back.
    void lineUp(float apart);
    void threaten(Threat threat);
    /// Whoever has just come laughs, and the others tremble.
    void stare(float seconds, bool hasCome);
    /// They await the blow: below their shields, or behind their spears.
    void takeStance();
    /// What the player has ordered.
    void take(Fighter::Pose pose);
    /// Bows are drawn.
    void raiseWeapons();
    /// Whoever is about to strike runs at his foe.
    void charge(float seconds);
    /// One of them strikes his foe, and whoever else is beaten runs. But where their first rank is stormed all of it
    /// flies at once, and those who aren't beaten get up again.
    void fight(const Army& foe, bool isStormed);
    /// Its foes are too many: those who are to fall in this round do so before it strikes.
    void bleed();
    /// Reads what is seen of those who are about to fall.
    void prepareForBlow() const;
    /// Where somebody leads them, if there is one.
    Point getLeadersPlace() const { return m_oFormation.getLeadersHome(m_eSide); }
    /// Where each of them awaits the blow.
    std::vector<Point> getReadyPlaces(float up) const;
    /// Those who are seen to fight, with their leader.
    std::vector<Ref<Fighter>> getAll() const;
    bool isLeader(const Fighter& one) const { return m_pLeader.get() == &one; }
    bool hasWall() const { return m_oFormation.getWall() != nullptr; }
    /// Whether some of them ride before all others.
    bool hasRiders() const { return m_iRiders != 0; }
    /// To its place, or beyond it where others were stronger.
    void stepBack(bool yields);
    /// Banners, whose tops a band covers, and a leader while he is seen large on it.
    void hideTall(float seconds, bool withLeader);
    /// He is seen no longer.
    void showLeader();
    /// Those with shields catch some of these with them.
    void catchArrows();
    /// Spells hit some of those who are about to lose.
    void becomeSheep();
    /// It has won, and leaps for joy.
    void cheer(float seconds);
    /// For a moment.
    void raiseBanner();
    /// More and more of them are there.
    void countUp(float seconds);
    /// Other words tell then how it went.
    void hideSign();
    /// Takes the middle of the field, and cheers there.
    void triumph();
    /// The leaders meet on foot in the middle of the field: one of their men looks on, and all others make room.
    void lookOn(float seconds);
    /// Turns round and runs, below a white flag.
    void flee(float seconds);
    void goHome(float seconds);
    /// All of them, the beaten too.
    void runForLife(float seconds);
    /// Through the whole field, after those who run.
    void pursue(float seconds);
    /// Whoever of them still stands.
    std::vector<Survivor> getSurvivors() const;
    /// Where their leader is, if there is one.
    std::optional<Point> findLeader() const;
    /// It makes room for the next round. Those who are relieved run home meanwhile.
    void leave(bool isRelieved = false);

private:
    /// One of them runs up to his foe and strikes him.
    struct Blow {
        Ref<Fighter> striker;
        Point from;
        Impact impact;
    };

    void addLeader(const Options& options);
    void addSoldiers(const Options& options);
    Ref<Fighter> addSoldier(const Options& options, size_t place, int looks);
    int getLooksOf(const Options& options, size_t place) const;
    /// Those who are left close up to them, and others come for those who have fallen.
    void closeRanks(const Options& options);
    /// One of them goes up to his foe, and all look at those two.
    void planBlow(const std::vector<size_t>& targets);
    void planBlow(const Ref<Fighter>& striker, size_t place);
    /// Whoever goes up to his foe there; null for nobody.
    Ref<Fighter> findStriker(size_t place) const;
    /// Of whoever stands there.
    int getType(size_t place) const;
    Point getHome(size_t place) const;
    bool falls(size_t place) const;
    Point toField(Point place, float up) const;
    void standInRow(float apart, Fighter::Pose pose, bool isLed);
    /// Others close the row up to its end.
    void addToRow(float from, Fighter::Pose pose);
    /// How he awaits his foe.
    Fighter::Pose getStance(size_t place) const;
    /// Null where its picture is missing.
    Sprite* showWhiteFlag();
    /// Nobody stays.
    void runAway(float seconds);

    BattleSide m_eSide = BattleSide::Attack;
    int m_iType = 0;
    int m_iOthers = 0;
    int m_iMen = 0;
    int m_iRiders = 0;
    int m_iFoesType = 0;
    Formation::Kind m_eKind = Formation::Kind::Men;
    Formation::Kind m_eFoesKind = Formation::Kind::Men;
    Ground m_oGround;
    Formation m_oFormation;
    Node* m_pField = nullptr;
    /// Null where engines stand alone.
    Followers* m_pFollowers = nullptr;
    /// Null where nobody leads them.
    Ref<Fighter> m_pLeader;
    Color m_oLight;
    /// Those who only stand in the row with them.
    std::vector<Weak<Fighter>> m_vecInRow;
    /// Those who stand, by their places.
    std::map<size_t, Ref<Fighter>> m_mapSoldiers;
    /// The places of those who are about to.
    std::vector<size_t> m_vecFalling;
    std::optional<Blow> m_oBlow;
    /// Some of them may have got up and gone.
    std::vector<Ref<Fighter>> m_vecFallen;
    /// Null where nobody asks.
    ArmySign* m_pSign = nullptr;
};

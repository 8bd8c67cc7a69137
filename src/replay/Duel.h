#pragma once

#include "replay/BattleField.h"
#include "replay/Ground.h"

/// The leaders of both sides fight it out in front of all others: they run at each other, the winner is pushed back,
/// and one blow of his decides it. The loser lands on his seat, and then what he fought with comes down.
class Duel final : public Node {
public:
    struct Options {
        /// In the colours of their sides.
        HeroLook winner;
        HeroLook loser;
        BattleSide winners;
        /// Where each of them sits on it, as his side sees it.
        Point horse;
        Ground ground;
        Color light = kWhite;
        /// The loser's gate stands behind him: he strikes out, hits it, and lies below it.
        bool hasGate = false;
    };
    /// Until the blow that decides it.
    static constexpr float kUntilBlow = 0.88f;
    /// Until one of them sits there.
    static constexpr float kUntilDecided = 1.35f;
    /// Until all that flew has landed, and it has been read who has won.
    static constexpr float kSeconds = 3.6f;

    static Ref<Duel> create(const Options& options) { return make<Duel>(options); }
    /// Nothing is seen of them yet, but they get ready.
    bool init(const Options& options);
    /// Whoever of the winner's men looks on from behind his cloak is told by the number of his pictures; 0 is nobody.
    void begin(int onlooker = 0);
    /// Somebody touches them there (a world point): sparks fly, and both press on. Nobody does once it is decided.
    bool answer(Point world);
    /// It sinks out of sight.
    void leave();

private:
    struct Duellist {
        HeroLook look;
        BattleSide side;
        Sprite* body = nullptr;

        std::string getPicture(const char* name) const { return look.getInDuel(name); }
        /// So far behind the middle, as he sees it.
        Point at(float behind, float up = 0) const { return {forward(side, -behind), up}; }
    };

    /// How it ends.
    struct Clash;
    struct Finish;
    static const Finish& chooseFinish(const HeroLook& loser);
    static const Finish& getFinishBelowGate();

    /// How large all becomes, and how far above their feet the picture's foot is then.
    Ref<Action> comeNear(float closeness, float foot, float seconds) const;
    /// From his horse, which runs home.
    void enter(Duellist& one);
    static void pose(const Duellist& one, const char* name);
    void leaveHorse(const Duellist& one);
    void addOnlooker(int looks);
    void meet();
    /// As long as steel grinds on steel.
    void addSparks();
    /// The loser seems to be the stronger one.
    void pushBack();
    Point getPush() const;
    /// Where their weapons meet.
    Point getBlow() const;
    void decide();
    void strike();
    void throwBack();
    /// And his hat, from where he has held them.
    void loseArms(Point hand);
    /// What he has lost comes down.
    void settle();
    void addGate();
    /// It comes down on him.
    void bury();

    Duellist m_oWinner{HeroLook(0), BattleSide::Attack};
    Duellist m_oLoser{HeroLook(0), BattleSide::Defence};
    const Finish* m_pFinish = nullptr;
    Color m_oLight;
    Node* m_pDusk = nullptr;
    /// Its middle is where they meet; it counts in pixels of the widest screen.
    Node* m_pStage = nullptr;
    const char* m_pDust = Ground::kEarth;
    Point m_oFeet;
    /// Light between them.
    Sprite* m_pRays = nullptr;
    /// Null where there is none.
    Sprite* m_pGate = nullptr;
    bool m_bIsDecided = false;
    /// Of a leader, behind the middle and up from there.
    Point m_oHorse;
};

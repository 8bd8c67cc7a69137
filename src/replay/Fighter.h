#pragma once

#include <initializer_list>
#include <optional>
#include <string>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "replay/Ground.h"
#include "replay/Impact.h"
#include "replay/Losses.h"
#include "uikit/people/HeroLook.h"

/// Somebody who fights, or an engine. His feet and his shadow are on the ground, whatever he does above it.
class Fighter final : public Node {
public:
    enum Pose : int {
        kStands,
        kRuns,
        kSwings,
        kStrikes,
        kParries,
        kReels,
        kTumbles,
        kSits,
        kCheers,
        kTrembles,
        kLaughs,
        kLies,
        /// Between two leaps of a run.
        kStrides
    };
    /// Where somebody stands on his picture.
    static constexpr Point kFeet{0.46f, 0.05f};
    /// Of a soldier.
    static std::string getPicture(int looks, Pose pose);
    struct Options {
        BattleSide side;
        Ground ground;
        /// Where he waits for the fight, as the ground tells places.
        Point home;
        /// Of his pictures: a soldier's looks, or else the hero who rides.
        int looks = 0;
        std::optional<HeroLook> hero = {};
        /// Of his picture, if he stood in front.
        float tall = 1;
        Color light = kWhite;
        /// There is only one way off it.
        bool isOnTerrace = false;
    };
    /// After a battle: so many men are seen nowhere else.
    static void letPicturesGo();
    static Ref<Fighter> create(const Options& options) { return make<Fighter>(options); }
    bool init(const Options& options);

    /// Reads the pictures of what he will do, so that nobody waits for them then.
    void prepare(std::initializer_list<Pose> poses) const;
    void prepareToFall() const;
    void take(Pose pose);
    Ref<Action> taking(Pose pose);

    Point getHome() const { return m_oHome; }
    Point getPlace() const { return m_oPlace; }
    int getLooks() const { return m_iLooks; }
    /// He is there at once.
    void stand(Point place);
    void runTo(Point place, float seconds, Pose then = kStands);
    /// Off the screen, behind him.
    void runHome(float seconds);
    /// He falls on his seat, and gets up again.
    void stagger();
    /// Out of his grave.
    void rise(float wait);
    /// He runs where he is carried.
    void takeStrides(float seconds);
    /// On the spot, to frighten his foe.
    void hop(float seconds, float height);
    /// Whoever has passed the middle turns to the others.
    void cheer(float seconds);
    /// He waits for an order, each neighbour in his own time, until he does something else. Horses grow restless.
    void await(int number);
    /// Whether somebody there (a world point) touches him.
    bool isTouched(Point world) const;
    /// He has felt it: one's own raise their weapons, and foes shake their fists or duck. He goes on with what he does.
    void answer(bool isOwn);
    /// Forward, so far as the ground tells places, and back to what he does.
    void lunge(float wait, float way);
    /// Somebody has struck at him: he falls on his seat or ducks, and goes on with what he does.
    void flinch(float wait, int dice);
    /// Of foes, what is at hand.
    static Pose chooseAnswer(int looks, bool isOwn);
    /// It sticks in his shield.
    void catchArrow();
    /// Strikes around himself for as long as nobody wants anything else of him.
    void fight(float wait);
    /// From the beginning of his blow.
    static constexpr float kUntilHit = 0.07f;
    /// From where he stands.
    void strike(const Impact& impact);
    /// A blow knocks off what he wears and holds, or an arrow takes his helmet along. It throws him through the air to
    /// a place where he comes to sit. After a while he gets up and runs home.
    void fall(float wait, Point end, Hit hit, bool toArrow);
    /// He throws them away.
    void dropArms() const { loseArms(asStruck()); }
    /// A spell hits him: he trots home, and takes no orders any more.
    void becomeSheep();

private:
    std::string getPicture(Pose pose) const;
    /// Before he shoots, all see what he has in mind.
    void addSpell();
    /// His horse, with him.
    void rear();
    void face(bool foe);
    /// What he did ends, and he is on his feet.
    void stop();
    /// He is where his shadow is.
    void settle();
    /// It is seen until he takes another pose, or this one again.
    Ref<Action> feigning(Pose pose);
    Ref<Action> goingOn();
    void show(Pose pose);
    void moveTo(Point place, float seconds);
    /// Leaders and their horses are one.
    bool rides() const;
    /// It runs home without him.
    void loseHorse();
    Struck asStruck() const { return {*this, m_eSide, m_iLooks}; }
    /// An engine or a wall: it sinks into its dust.
    void breakDown(float wait);
    /// He flies to his seat, and comes to himself there.
    void tumble(Point end, Hit hit);

    BattleSide m_eSide = BattleSide::Attack;
    Ground m_oGround;
    Point m_oHome;
    Point m_oPlace;
    int m_iLooks = 0;
    bool m_bIsSheep = false;
    std::optional<HeroLook> m_oHero;
    float m_fTall = 1;
    bool m_bIsOnTerrace = false;
    Pose m_ePose = kStands;
    Sprite* m_pBody = nullptr;
    Sprite* m_pShadow = nullptr;
    /// Of a mage; null for all others.
    Sprite* m_pSpell = nullptr;
};

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/Soldiers.h"

using namespace ink;

// Soldiers in the field, seen from the side. They look to the right, where their foe stands, and are painted in 100 by
// 100 units, with room for their weapons on both sides. Their feet stand at 95.

namespace people {

namespace warriors {

constexpr float kFeet = 95;
constexpr Ink kBoots{0x8a5f3c, 0x5d3b20, 0x28160a};
constexpr Ink kTrousers{0x7b6a55, 0x54452f, 0x251b10};

enum class Kind : uint8_t {
    Axeman,
    Spearman,
    Archer,
    ShieldArcher,
    Mage,
    RuneMage,
    Lancer,
    ShieldRider,
    Scout,
    Townsman
};

Kind kindOf(int number) {
    const bool defends = number / 100 % 10 == 1;
    if (number / 100 % 10 == 2) return Kind::Scout;
    switch (number / 10 % 10) {
        case 2:
            return defends ? Kind::RuneMage : Kind::Mage;
        case 3:
            return defends ? Kind::ShieldRider : Kind::Lancer;
        case 4:
            return defends ? Kind::ShieldArcher : Kind::Archer;
        default:
            return defends ? Kind::Spearman : Kind::Axeman;
    }
}

/// How somebody stands: where his limbs bend and end. Those nearer to us come first.
struct Stance {
    std::array<Point, 2> knees;
    std::array<Point, 2> feet;
    Point hip;
    /// By how many degrees he leans towards his foe.
    float lean;
};
constexpr Stance kReady{{{{40, 79}, {54, 78}}}, {{{35, 91}, {56, 91}}}, {45, 66}, 4};
/// Neighbours stand each in his own way.
constexpr Stance kStands[] = {kReady,
                              {{{{46, 79}, {52, 79}}}, {{{44, 91}, {60, 91}}}, {47, 66}, -4},
                              {{{{37, 78}, {58, 78}}}, {{{27, 91}, {62, 91}}}, {45, 68}, 10}};
constexpr float kSizes[] = {0.96f, 0.88f, 1};
constexpr Stance kLunge{{{{62, 76}, {33, 80}}}, {{{66, 91}, {18, 89}}}, {46, 69}, 17};

/// How an axe is held meanwhile: its turn, and the nearer hand.
struct Rest {
    float turn;
    Point hand;
};
constexpr Rest kRests[] = {{27, {64, 56}}, {-24, {61, 53}}, {66, {62, 59}}};
/// By how much their other weapons are turned.
constexpr float kSlants[] = {0, -13, 12};

/// A blow with both hands: how the axe is turned, and where the arms are. The nearer hand holds it lower.
struct Swing {
    float turn;
    Point hand;
    Point elbow;
    Point farHand;
    Point farElbow;
};
constexpr Swing kSwings[] = {{34, {67, 39}, {55, 50}, {73, 30}, {62, 42}},
                             {8, {66, 41}, {54, 50}, {69, 30}, {62, 42}},
                             {84, {68, 52}, {52, 58}, {78, 51}, {64, 56}}};

/// Archers aim each in his own way: straight ahead on one knee, over the heads of those before them, or up into the
/// sky.
struct Aim {
    float turn;
    Point hand;
    Point string;
    Point elbow;
};
constexpr Aim kAims[] = {
    {-22, {74, 37}, {49, 45}, {34, 40}}, {-6, {75, 45}, {51, 47}, {35, 44}}, {-50, {69, 24}, {52, 42}, {37, 55}}};
constexpr Stance kShots[] = {{{{{37, 79}, {55, 78}}}, {{{28, 91}, {62, 91}}}, {45, 66}, 2},
                             {{{{42, 90}, {64, 78}}}, {{{24, 92}, {63, 91}}}, {44, 76}, 4},
                             {{{{48, 79}, {52, 79}}}, {{{46, 91}, {64, 91}}}, {47, 64}, -6}};
/// How far a weapon leans when it is lifted for joy.
constexpr float kJoys[] = {10, 34, -14};

class Warrior {
public:
    Warrior(Brush& brush, const House& house, Kind kind, Pose pose, int man)
        : m_oBrush(brush),
          m_oHouse(house),
          m_eKind(kind),
          m_iMan(man),
          m_ePose(pose),
          m_bStrikes(pose == Pose::Strikes),
          m_bCheers(pose == Pose::Cheers),
          m_bSits(pose == Pose::Sits) {}

    void paint() const {
        // What lies there is wider than high.
        if (m_bSits) return m_oBrush.within({8, 7, 88, 88}, [&] { sitting(); });
        if (isTownsman() || (m_bStrikes && !isArcher())) return standing();
        const float size = kSizes[m_iMan];
        m_oBrush.within({50 - 50 * size, kFeet * (1 - size), 100 * size, 100 * size}, [&] { standing(); });
    }

private:
    void standing() const {
        if (isRider()) return riding();
        const bool shoots = m_bStrikes && isArcher();
        Stance stance = shoots                    ? kShots[m_iMan]
                        : m_bStrikes && !isMage() ? kLunge
                        : isTownsman()            ? kReady
                                                  : kStands[m_iMan];
        constexpr float kLeans[] = {0, -11, 6};
        if (m_bStrikes && !shoots) stance.lean += kLeans[m_iMan];
        leg(stance, 1);
        if (wearsRobe()) return robed(stance);
        leg(stance, 0);
        m_oBrush.turned(stance.hip, stance.lean, [&] { upperBody(stance.hip); });
        // He shoots from behind it.
        if (m_eKind == Kind::ShieldArcher) shield({m_bStrikes ? 70.0f : 62.0f, 64, 33, 33});
    }
    /// A weapon that waits, turned as its owner likes.
    float slanted(float degrees) const { return degrees + kSlants[m_iMan]; }

    bool isRider() const { return m_eKind == Kind::Lancer || m_eKind == Kind::ShieldRider; }
    bool isMage() const { return m_eKind == Kind::Mage || m_eKind == Kind::RuneMage; }
    bool isArcher() const { return m_eKind == Kind::Archer || m_eKind == Kind::ShieldArcher; }
    bool isTownsman() const { return m_eKind == Kind::Townsman; }
    bool wearsRobe() const { return isMage() || (isTownsman() && m_oHouse.sex == Looks::Sex::Woman); }
    /// Neither weapon nor shield, but something that all are to see.
    bool carries() const { return m_ePose == Pose::Banner || m_ePose == Pose::Torch; }
    const Ink& cloth() const { return m_eKind == Kind::Scout ? kDusk : *m_oHouse.cloth; }

    void limb(Point from, Point bend, Point to, float thick, const Ink& ink) const {
        m_oBrush.bend({from, bend, to})
            .line(ink.dark, thick + 2)
            .line(ink.middle, thick)
            .line(ink.light, thick * 0.28f, 0.55f);
    }
    void leg(const Stance& stance, size_t side) const {
        const Point foot = stance.feet[side];
        const Point from = stance.hip + Point{side == 0 ? -2.0f : 3.0f, 2};
        limb(from, stance.knees[side], foot, 7.4f, side == 0 ? kTrousers : kBoots);
        const Point shin = stance.knees[side] + (foot - stance.knees[side]) * 0.35f;
        limb(shin, (shin + foot) / 2, foot, 7, kBoots);
        m_oBrush
            .curve({{foot.x - 4.4f, foot.y - 3},
                    {foot.x + 3, foot.y - 3},
                    {foot.x + 9.5f, foot.y + 1.5f},
                    {foot.x + 9.5f, foot.y + 4},
                    {foot.x + 9.5f, foot.y + 4},
                    {foot.x - 5, foot.y + 4},
                    {foot.x - 5, foot.y + 4}})
            .shade(kBoots, 1.3f);
    }
    void arm(Point elbow, Point hand, bool isNear) const {
        const Point shoulder = isNear ? Point{43, 46} : Point{52, 46};
        const Ink& sleeve = isNear || isTownsman() ? cloth() : kLeather;
        limb(shoulder, elbow, hand, 6.4f, sleeve);
        const Ink& glove = isTownsman() ? *m_oHouse.skin : kLeather;
        if (!isTownsman())
            m_oBrush.path({elbow + (hand - elbow) * 0.45f, hand}).line(glove.dark, 7.6f).line(glove.middle, 5.8f);
        m_oBrush.circle(hand, 4).shade(glove, 1.2f);
    }

    /// As he stands upright above a place.
    void upperBody(Point hip) const {
        m_oBrush.within({hip.x - 45, hip.y - 66, 100, 100}, [&] {
            cloak();
            farSide();
            torso();
            m_oBrush.within({34, 15, 29, 29}, [&] { head(); });
            nearSide();
        });
    }

    void cloak() const {
        if (isTownsman()) return;
        if (isArcher()) return quiver();
        const float back = m_bStrikes ? 12.0f : 22.0f;
        const float low = m_bStrikes ? 70.0f : 82.0f;
        m_oBrush
            .curve({{38, 42},
                    {50, 43},
                    {46, 62},
                    {36, low + 3},
                    {36, low + 3},
                    {(back + 34) / 2, low},
                    {back, low + 1},
                    {back, low + 1},
                    {(back + 32) / 2, 58}})
            .shade(cloth(), 1.5f);
        m_oBrush.bend({{40, 48}, {(back + 40) / 2, 62}, {(back + 34) / 2, low - 3}}).line(cloth().dark, 1.4f, 0.6f);
    }
    void quiver() const {
        m_oBrush.turned({34, 52}, -24, [&] {
            for (const float x : {30.5f, 34.0f, 37.5f}) {
                m_oBrush.path({{x, 32}, {x, 44}}).line(kWood.dark, 1.6f);
                m_oBrush.polygon({{x - 1.8f, 29}, {x + 1.8f, 29}, {x + 1.4f, 36}, {x - 1.4f, 36}}).shade(kRuby, 0.7f);
            }
            m_oBrush.box({28.5f, 39, 11, 25}, 3).shade(kLeather, 1.4f);
            m_oBrush.box({28.5f, 42, 11, 3}).fill(kGold.middle);
        });
    }

    void torso() const {
        const bool isInLeather = (isArcher() && !m_oHouse.isArmoured) || m_eKind == Kind::Scout;
        const Ink& chest = isInLeather ? kLeather : *m_oHouse.metal;
        // The coat below the belt.
        m_oBrush.curve({{35, 62}, {56, 62}, {61, 77}, {61, 77}, {53, 80}, {45, 78}, {37, 81}, {30, 78}, {30, 78}})
            .shade(cloth(), 1.5f);
        m_oBrush.bend({{31, 76.5f}, {37, 79}, {45, 76}, {53, 78}, {60, 75.5f}})
            .line(m_oHouse.isNobody() ? kRags() : kGold.middle, 1.3f);
        for (const float x : {41.0f, 50.0f}) m_oBrush.path({{x, 67}, {x - 1, 76}}).line(cloth().dark, 1.1f, 0.6f);
        m_oBrush.curve({{37, 43}, {47, 40}, {56, 43}, {59.5f, 52}, {57, 65}, {57, 65}, {35, 65}, {35, 65}, {34, 52}})
            .shade(chest, 1.6f);
        m_oBrush.inside([&] {
            if (&chest != m_oHouse.metal) {
                const Ink& sash = m_eKind == Kind::Scout ? *m_oHouse.cloth : kThatch;
                m_oBrush.path({{36, 42}, {57, 62}}).line(sash.dark, 4.6f).line(sash.middle, 3);
            } else if (m_oHouse.chest == Looks::Chest::Scales) {
                for (int row = 0; row < 5; ++row) {
                    for (int i = 0; i < 7; ++i) {
                        const float x = 34 + 4.4f * static_cast<float>(i) + (row % 2 == 0 ? 0 : 2.2f);
                        m_oBrush.arc({x, 43 + 4.2f * static_cast<float>(row)}, 2.3f, 0, 180)
                            .line(chest.dark, 0.8f, 0.75f);
                    }
                }
            } else {
                m_oBrush.bend({{52, 43}, {55, 52}, {52, 63}}).line(chest.dark, 1, 0.7f);
                m_oBrush.bend({{48, 43}, {51, 52}, {48, 62}}).line(chest.light, 1.6f, 0.8f);
            }
        });
        m_oBrush.box({34, 62, 24, 4.4f}, 1.5f).shade(kLeather, 1.1f);
        m_oBrush.box({50, 61.4f, 5.4f, 5.4f}, 1).shade(kGold, 0.9f);
    }

    void pauldron() const {
        if (m_oHouse.isNobody() || isMage() || isArcher() || isTownsman() || m_eKind == Kind::Scout) return;
        m_oBrush.curve({{36, 47}, {38, 40}, {45, 39}, {51, 44}, {51, 51}, {43, 49}}).shade(*m_oHouse.metal, 1.4f);
        m_oBrush.bend({{37, 46.5f}, {44, 47.5f}, {50, 50}}).line(kGold.middle, 1.3f);
    }

    static uint32_t kRags() { return 0x3b3631; }

    /// A weapon that is painted upright, with the hand that holds it at its place.
    template <class Paint>
    void held(Point hand, float degrees, const Paint& paint) const {
        m_oBrush.turned(hand, degrees, [&] { paint(hand); });
    }
    void spear(Point hand, float above, float below) const {
        m_oBrush.path({{hand.x, hand.y + below}, {hand.x, hand.y - above}})
            .line(kWood.dark, 3.6f)
            .line(kWood.light, 1.8f);
        const float y = hand.y - above;
        m_oBrush.polygon({{hand.x, y - 13}, {hand.x + 4, y - 3}, {hand.x, y + 2}, {hand.x - 4, y - 3}})
            .shade(kSilver, 1.2f);
    }
    void axe(Point hand) const {
        m_oBrush.path({{hand.x, hand.y + 17}, {hand.x, hand.y - 31}}).line(kWood.dark, 4).line(kWood.light, 2);
        const float y = hand.y - 25;
        if (m_oHouse.isNobody()) {
            m_oBrush
                .curve({{hand.x - 3, y + 14},
                        {hand.x - 5, y - 6},
                        {hand.x, y - 11},
                        {hand.x + 5, y - 6},
                        {hand.x + 3, y + 14}})
                .shade(kWood, 1.4f);
            for (const float up : {-6.0f, 1.0f, 7.0f}) {
                for (const float side : {-1.0f, 1.0f})
                    m_oBrush
                        .polygon({{hand.x + side * 3.6f, y + up - 1.5f},
                                  {hand.x + side * 8, y + up},
                                  {hand.x + side * 3.6f, y + up + 1.5f}})
                        .shade(kSteel, 0.7f);
            }
            return;
        }
        if (m_iMan == 2) return hammer({hand.x, y});
        for (const float side : {-1.0f, 1.0f}) {
            const float x = hand.x;
            m_oBrush
                .curve({{x + side * 1.5f, y - 3},
                        {x + side * 6, y - 5},
                        {x + side * 11, y - 11},
                        {x + side * 11, y - 11},
                        {x + side * 14, y},
                        {x + side * 11, y + 11},
                        {x + side * 11, y + 11},
                        {x + side * 6, y + 5},
                        {x + side * 1.5f, y + 3}})
                .shade(kSilver, 1.3f);
        }
        m_oBrush.box({hand.x - 2.5f, y - 4.5f, 5, 9}, 1).shade(kIron, 0.9f);
    }
    void hammer(Point at) const {
        m_oBrush.polygon({{at.x - 4, at.y - 3}, {at.x - 15, at.y}, {at.x - 4, at.y + 4}}).shade(kSilver, 1.1f);
        m_oBrush.box({at.x - 5, at.y - 6.5f, 17, 13}, 2).shade(kSteel, 1.3f);
        m_oBrush.box({at.x + 9, at.y - 7.5f, 4, 15}, 1).shade(kGold, 0.9f);
    }
    void shield(const Rect& place) const {
        m_oBrush.within(place, [&] {
            m_oHouse.isNobody() ? boards(m_oBrush)
                                : emblem::houseShield(m_oBrush, *m_oHouse.cloth, m_oHouse.beast, 4.5f);
        });
    }
    void bow(Point hand, bool isDrawn) const {
        const float pull = isDrawn ? 20.0f : 4.0f;
        const Point top{hand.x - 8, hand.y - 28};
        const Point low{hand.x - 8, hand.y + 28};
        m_oBrush.path({top, {top.x - pull + 4, hand.y}, low}).line(kCloth.light, 1);
        m_oBrush.bend({top, {hand.x - 1, hand.y - 17}, {hand.x + 1, hand.y}, {hand.x - 1, hand.y + 17}, low})
            .line(kWood.dark, 5)
            .line(kThatch.middle, 3)
            .line(kThatch.light, 1);
        m_oBrush.path({{top.x - pull + 4, hand.y}, {hand.x + 9, hand.y}})
            .line(kWood.dark, 2.2f)
            .line(kParchment.light, 1.1f);
        m_oBrush.polygon({{hand.x + 16, hand.y}, {hand.x + 7, hand.y - 3}, {hand.x + 7, hand.y + 3}})
            .shade(kSilver, 0.9f);
    }
    void staff(Point hand, float turned) const {
        m_oBrush.path({{hand.x, hand.y + 36}, {hand.x, hand.y - 30}}).line(kWood.dark, 4).line(kWood.light, 2);
        const Point top{hand.x, hand.y - 38};
        const float size = m_bStrikes ? 27.0f : 20.0f;
        const bool burns = m_eKind == Kind::Mage;
        const Ink& light = burns ? kAmber : kTurquoise;
        // Its light stands upright, for only then it fades towards all sides alike.
        m_oBrush.turned(top, -turned,
                        [&] { m_oBrush.circle(top, size * 0.7f).fillOut(light.light, light.middle, 0.8f, 0); });
        if (burns) {
            m_oBrush.within({top.x - size / 2, top.y - size * 0.6f, size, size}, [&] { emblem::flame(m_oBrush); });
        } else {
            m_oBrush.circle(top, size * 0.28f).shade(kTurquoise, 1.2f);
            m_oBrush.circle({top.x - 2, top.y - 2}, size * 0.09f).fill(0xffffff);
        }
    }
    void dagger(Point hand) const {
        m_oBrush.polygon({{hand.x, hand.y - 21}, {hand.x + 2.6f, hand.y - 5}, {hand.x - 2.6f, hand.y - 5}})
            .shade(kSilver, 1.1f);
        m_oBrush.box({hand.x - 4.5f, hand.y - 6, 9, 2.6f}, 1).shade(kGold, 0.8f);
    }

    /// What the arm beyond his body does.
    void farSide() const {
        if (m_bCheers) return cheer();
        if (carries()) return carry();
        switch (m_eKind) {
            case Kind::Spearman:
            case Kind::Lancer:
            case Kind::ShieldRider: {
                if (m_bStrikes && m_iMan == 1 && !isRider()) {
                    // Over the edge of his shield.
                    held({60, 30}, 97, [&](Point at) { spear(at, 34, 46); });
                    return arm({50, 34}, {60, 30}, false);
                }
                const Point hand = m_bStrikes ? Point{66, 47} : Point{64, 52};
                held(hand, m_bStrikes ? 76.0f : slanted(5),
                     [&](Point at) { spear(at, m_bStrikes ? 30 : 44, m_bStrikes ? 50 : 34); });
                return arm(m_bStrikes ? Point{58, 53} : Point{56, 56}, hand, false);
            }
            case Kind::Axeman: {
                if (!m_bStrikes) {
                    const Rest& rest = kRests[m_iMan];
                    const float turn = rest.turn * 0.0174533f;
                    return arm({58, 56}, rest.hand + Point{std::sin(turn), -std::cos(turn)} * 9, false);
                }
                const Swing& swing = kSwings[m_iMan];
                return arm(swing.farElbow, swing.farHand, false);
            }
            case Kind::Archer:
            case Kind::ShieldArcher:
                held(bowHand(), m_bStrikes ? kAims[m_iMan].turn : slanted(28), [&](Point at) { bow(at, m_bStrikes); });
                return arm((bowHand() + Point{52, 48}) / 2, bowHand(), false);
            case Kind::Mage:
            case Kind::RuneMage:
                return m_bStrikes ? arm({60, 45}, {70, 38}, false) : arm({57, 55}, {63, 60}, false);
            case Kind::Scout:
                held({69, 44}, m_bStrikes ? 78.0f : 50.0f, [&](Point at) { dagger(at); });
                return arm({60, 52}, {69, 44}, false);
            case Kind::Townsman:
                // He tells something.
                return m_iMan == 1 ? arm({60, 56}, {69, 47}, false) : arm({57, 57}, {61, 66}, false);
        }
    }
    void carry() const {
        const Point hand{67, 47};
        if (m_ePose == Pose::Banner) {
            // The wind of his march takes the cloth back, over his men.
            constexpr Point kFoot{68, 94};
            m_oBrush.mirrored(kFoot.x, [&] { prop::standard(m_oBrush, kFoot, 118, cloth(), m_oHouse.beast); });
        } else {
            m_oBrush.polygon({{64, 21}, {71, 21}, {68.6f, 62}, {66.4f, 62}}).shade(kWood, 1.2f);
        }
        arm({59, 56}, hand, false);
    }
    /// Up with whatever he has in his hand.
    void cheer() const {
        const Point hand{68, m_eKind == Kind::Axeman ? 38.0f : 29.0f};
        const float lean = kJoys[m_iMan];
        held(hand, lean, [&](Point at) {
            switch (m_eKind) {
                case Kind::Axeman:
                    return axe(at);
                case Kind::Archer:
                case Kind::ShieldArcher:
                    return bow(at, false);
                case Kind::Mage:
                case Kind::RuneMage:
                    return staff(at, lean + 4);
                case Kind::Scout:
                    return dagger(at);
                case Kind::Townsman:
                    return;
                default:
                    return spear(at, 26, 40);
            }
        });
        arm({64, 48}, hand, false);
    }
    Point bowHand() const { return m_bStrikes ? kAims[m_iMan].hand : Point{66, 58}; }

    /// And the one nearer to us.
    void nearSide() const {
        if (m_bCheers) {
            const bool hasShield = m_eKind == Kind::Spearman || m_eKind == Kind::ShieldRider;
            // Some lift a fist, too, or have a hand on their hip.
            if (hasShield || m_iMan == 0) {
                arm({38, 59}, {47, 64}, true);
            } else if (m_iMan == 1) {
                arm({29, 46}, {27, 28}, true);
            } else {
                arm({28, 54}, {36, 63}, true);
            }
            if (hasShield) shield({34, 48, 30, 30});
            return pauldron();
        }
        if (carries()) {
            arm({41, 58}, {51, 63}, true);
            return pauldron();
        }
        switch (m_eKind) {
            case Kind::Axeman: {
                const Swing& swing = kSwings[m_iMan];
                const Rest& rest = kRests[m_iMan];
                const Point hand = m_bStrikes ? swing.hand : rest.hand;
                held(hand, m_bStrikes ? swing.turn : rest.turn, [&](Point at) { axe(at); });
                arm(m_bStrikes ? swing.elbow : Point{47, 59}, hand, true);
                break;
            }
            case Kind::Spearman:
                arm({46, 57}, {56, 58}, true);
                shield({45, 43, 32, 32});
                break;
            case Kind::ShieldRider:
                arm({46, 57}, {54, 56}, true);
                shield({40, 42, 34, 34});
                break;
            case Kind::Lancer:
                arm({43, 58}, {54, 60}, true);
                break;
            case Kind::Archer:
            case Kind::ShieldArcher:
                m_bStrikes ? arm(kAims[m_iMan].elbow, kAims[m_iMan].string, true) : arm({43, 57}, {55, 57}, true);
                break;
            case Kind::Mage:
            case Kind::RuneMage: {
                const Point hand = m_bStrikes ? Point{68, 50} : Point{67, 54};
                const float turned = m_bStrikes ? 30.0f : slanted(12);
                held(hand, turned, [&](Point at) { staff(at, turned + 4); });
                arm({48, 58}, hand, true);
                break;
            }
            case Kind::Scout:
                held({m_bStrikes ? 30.0f : 56.0f, m_bStrikes ? 36.0f : 60.0f}, m_bStrikes ? 40.0f : 110.0f,
                     [&](Point at) { dagger(at); });
                m_bStrikes ? arm({31, 48}, {30, 36}, true) : arm({44, 58}, {56, 60}, true);
                break;
            case Kind::Townsman:
                m_iMan == 2 ? arm({42, 58}, {57, 57}, true) : arm({40, 58}, {43, 69}, true);
                break;
        }
        pauldron();
    }

    void robed(const Stance& stance) const {
        leg(stance, 0);
        m_oBrush.turned(stance.hip, stance.lean, [&] {
            m_oBrush
                .curve({{34, 58},
                        {57, 58},
                        {64, 80},
                        {68, 92},
                        {68, 92},
                        {54, 94},
                        {40, 92},
                        {24, 94},
                        {24, 94},
                        {31, 76}})
                .shade(cloth(), 1.7f);
            m_oBrush.bend({{26, 91}, {40, 89}, {54, 91}, {66, 89}}).line(kGold.middle, 1.6f);
            for (const float x : {38.0f, 48.0f, 57.0f})
                m_oBrush.path({{x, 66}, {x + (x - 46) * 0.3f, 88}}).line(cloth().dark, 1.3f, 0.6f);
            upperBody(stance.hip);
        });
    }

    void riding() const {
        constexpr float kSize = 80;
        m_oBrush.within({8, kFeet - 0.97f * kSize, kSize, kSize},
                        [&] { horse(m_oBrush, m_oHouse, m_bStrikes ? Gait::Leaps : Gait::Stands); });
        constexpr Point kSaddle{42, 56};
        m_oBrush.turned(kSaddle, m_bStrikes ? 12.0f : 2.0f, [&] {
            m_oBrush.within({kSaddle.x - 36, kSaddle.y - 55, 80, 80}, [&] { upperBody({45, 66}); });
        });
        limb({42, 57}, {52, 64}, {49, 77}, 7, kTrousers);
        m_oBrush.curve({{46, 74}, {52, 74}, {59, 80}, {59, 82}, {45, 82}}).shade(kBoots, 1.2f);
    }

    /// He has had enough, and sees stars.
    void sitting() const {
        m_oBrush.ellipse({46, 92}, 44, 5).fillOut(0, 0, 0.5f, 0);
        dropped();
        constexpr Point kHip{38, 84};
        const auto leg = [&](Point knee, Point foot, const Ink& ink) {
            limb(kHip, knee, foot, 7.4f, ink);
            m_oBrush
                .curve({{foot.x - 4, foot.y - 3},
                        {foot.x - 3, foot.y - 9},
                        {foot.x + 4, foot.y - 9},
                        {foot.x + 5, foot.y + 3},
                        {foot.x - 4, foot.y + 3}})
                .shade(kBoots, 1.3f);
        };
        leg({60, 71}, {70, 89}, kBoots);
        leg({58, 83}, {80, 89}, kTrousers);
        m_oBrush.turned(kHip, m_iMan == 1 ? -16.0f : -9.0f, [&] {
            m_oBrush.within({kHip.x - 45, kHip.y - 66, 100, 100}, [&] {
                // One hand holds his head, the other one himself.
                torso();
                m_oBrush.within({34, 15, 29, 29}, [&] { head(); });
                arm({29, 60}, {25, 72}, true);
                pauldron();
            });
        });
        for (int i = 0; i < 2; ++i) {
            const Point at{30 + 20 * static_cast<float>(i), i == 1 ? 13.0f : 19.0f};
            m_oBrush.star(at, 5, 6, 2.6f, 12 * static_cast<float>(i)).shade(kGold, 1.1f);
        }
    }
    /// What he held lies before him.
    void dropped() const {
        switch (isRider() ? Kind::Spearman : m_eKind) {
            case Kind::Axeman:
                return held({70, 92}, 82, [&](Point at) { axe(at); });
            case Kind::Spearman:
                held({50, 94}, 86, [&](Point at) { spear(at, 34, 34); });
                return shield({64, 70, 26, 26});
            case Kind::Archer:
            case Kind::ShieldArcher:
                m_oBrush.bend({{50, 90}, {64, 84}, {78, 84}, {92, 91}}).line(kWood.dark, 5).line(kThatch.middle, 3);
                return;
            default:
                return held({66, 93}, 84, [&](Point at) { dagger(at); });
        }
    }

    // The head, in 100 by 100 units of its own.

    void head() const {
        const bool isBare = m_oHouse.headgear == Looks::Headgear::Bare;
        // Not every archer likes hoods.
        const bool isHooded = m_eKind == Kind::Scout || m_oHouse.headgear == Looks::Headgear::Hood ||
                              (isArcher() && !isBare && m_iMan != 1 && !m_oHouse.isArmoured);
        const Ink& skin = *m_oHouse.skin;
        const bool isWoman = m_oHouse.sex == Looks::Sex::Woman;
        const Ink& hair = isMage() && !isWoman ? kGrey : *m_oHouse.hair;
        if (m_bCheers && !isTownsman()) return laughing(isHooded, hair);
        m_oBrush.box({36, 76, 26, 26}, 6).shade(skin, 3);
        if (!isHooded) m_oBrush.curve({{18, 30}, {50, 20}, {52, 60}, {44, 88}, {20, 82}, {12, 56}}).shade(hair, 3);
        m_oBrush
            .curve({{34, 30},
                    {56, 16},
                    {78, 24},
                    {83, 42},
                    {83, 46},
                    {95, 60},
                    {92, 65},
                    {84, 66},
                    {86, 74},
                    {82, 80},
                    {80, 90},
                    {62, 94},
                    {42, 82},
                    {32, 60}})
            .shade(skin, 3.4f);
        m_oBrush.ellipse({62, 66}, 9, 6).fill(0xd0603a, 0.25f);
        eye();
        if (!isWoman) beard(hair);
        if (isMage()) return pointedHat();
        if (isHooded) return hood();
        isBare ? headband(hair) : headgear();
    }

    /// Whoever has won shows us his face.
    void laughing(bool isHooded, const Ink& hair) const {
        const Ink& skin = *m_oHouse.skin;
        m_oBrush.box({38, 76, 26, 26}, 6).shade(skin, 3);
        if (isHooded) {
            m_oBrush.curve({{50, -8}, {80, 8}, {94, 46}, {90, 88}, {72, 110}, {30, 110}, {10, 88}, {6, 46}, {20, 8}})
                .shade(*m_oHouse.cloth, 3.6f);
        } else {
            m_oBrush.curve({{50, 10}, {82, 22}, {88, 58}, {80, 84}, {20, 84}, {12, 58}, {18, 22}}).shade(hair, 3);
        }
        m_oBrush
            .curve({{50, 16}, {72, 24}, {80, 46}, {77, 68}, {64, 86}, {50, 91}, {36, 86}, {23, 68}, {20, 46}, {28, 24}})
            .shade(skin, 3.4f);
        for (const float side : {-1.0f, 1.0f}) {
            m_oBrush.ellipse({50 + side * 19, 64}, 7, 5).fill(0xd0503a, 0.35f);
            const Point at{50 + side * 13, 48};
            const float up = m_iMan == 2 && side > 0 ? 5.0f : 0.0f;
            m_oBrush.bend({{50 + side * 5, 36 - up}, {50 + side * 13, 32 - up}, {50 + side * 22, 37 - up}})
                .line(hair.dark, 4.6f);
            // One laughs tears, another one winks.
            if (m_iMan == 1 || (m_iMan == 2 && side < 0)) {
                m_oBrush.bend({at + Point{-8, 3}, at + Point{0, -4}, at + Point{8, 3}}).line(0x2a160c, 3.8f);
                continue;
            }
            m_oBrush.ellipse(at, 6.8f, 7.6f).fill(0xffffff).line(0x5a3420, 1.6f);
            // They look at one another.
            const Point pupil = at + Point{m_iMan == 2 ? -2.4f : 2.2f, 0.4f};
            m_oBrush.ellipse(pupil, 4, 5).fill(0x24140c);
            m_oBrush.circle(pupil + Point{-1.4f, -2}, 1.5f).fill(0xffffff);
        }
        beardInFront(hair);
        laughingMouth();
        m_oBrush.curve({{47, 50}, {53, 50}, {57, 61}, {50, 65}, {43, 61}}).shade(skin, 2);
        if (!isHooded) hatInFront(hair);
        if (isHooded)
            m_oBrush.bend({{36, 88}, {21, 68}, {18, 46}, {28, 22}, {50, 13}, {72, 22}, {82, 46}, {79, 68}, {64, 88}})
                .line(m_oHouse.cloth->dark, 6)
                .line(m_oHouse.cloth->light, 2);
    }
    void laughingMouth() const {
        constexpr uint32_t kThroat = 0x4a120c;
        constexpr uint32_t kLips = 0x2a0a06;
        constexpr uint32_t kTeeth = 0xfff6e6;
        if (m_iMan == 0) {
            m_oBrush.curve({{34, 68}, {34, 68}, {50, 71}, {66, 68}, {66, 68}, {60, 82}, {50, 86}, {40, 82}})
                .fill(kThroat)
                .line(kLips, 2);
            m_oBrush.inside([&] { m_oBrush.box({34, 66, 32, 8}).fill(kTeeth); });
        } else if (m_iMan == 1) {
            // He shouts the loudest.
            m_oBrush.ellipse({50, 77}, 11, 12).fill(kThroat).line(kLips, 2);
            m_oBrush.inside([&] { m_oBrush.ellipse({50, 87}, 8, 6).fill(0xc8483c); });
        } else {
            m_oBrush.curve({{34, 69}, {34, 69}, {50, 76}, {68, 66}, {68, 66}, {62, 79}, {50, 83}, {40, 79}})
                .fill(kTeeth)
                .line(kLips, 2);
        }
    }
    void beardInFront(const Ink& hair) const {
        using enum Looks::Beard;
        const Looks::Beard beard = isMage() ? Flowing : m_oHouse.beard;
        if (beard == Shaven || m_oHouse.sex == Looks::Sex::Woman) return;
        if (beard != Moustache) {
            const float low = beard == Flowing ? 134.0f : beard == Full ? 110.0f : 98.0f;
            m_oBrush
                .curve({{20, 52},
                        {30, 66},
                        {50, 64},
                        {70, 66},
                        {80, 52},
                        {79, 76},
                        {68, (low + 84) / 2},
                        {50, low},
                        {32, (low + 84) / 2},
                        {21, 76}})
                .shade(hair, 3);
        }
        m_oBrush.curve({{50, 62}, {64, 63}, {74, 71}, {62, 71}, {50, 69}, {38, 71}, {26, 71}, {36, 63}})
            .shade(hair, 2.2f);
    }
    void hatInFront(const Ink& hair) const {
        using enum Looks::Headgear;
        const Ink& gear = *m_oHouse.gear;
        if (isMage()) {
            const Ink& ink = *m_oHouse.cloth;
            m_oBrush.curve({{20, 32}, {34, -14}, {26, -52}, {26, -52}, {58, -30}, {80, 32}}).shade(ink, 3.6f);
            m_oBrush.ellipse({50, 32}, 58, 9).shade(ink, 3.2f);
            m_oBrush.bend({{22, 25}, {50, 29}, {78, 25}}).line(kGold.dark, 7).line(kGold.middle, 4.4f);
            return;
        }
        if (m_oHouse.headgear == Bare) {
            m_oBrush.curve({{14, 44}, {18, 12}, {50, 0}, {82, 12}, {86, 44}, {72, 28}, {50, 24}, {28, 28}})
                .shade(hair, 3.4f);
            m_oBrush.bend({{17, 34}, {50, 24}, {83, 34}}).line(cloth().dark, 11).line(cloth().middle, 7);
            return;
        }
        if (m_oHouse.headgear == Turban) {
            m_oBrush.curve({{10, 38}, {12, 6}, {50, -12}, {88, 6}, {90, 38}, {72, 34}, {50, 26}, {28, 34}})
                .shade(gear, 3.4f);
            for (const float side : {-1.0f, 1.0f})
                m_oBrush.bend({{50 + side * 38, 26}, {50 + side * 16, 12}, {50, -8}}).line(gear.dark, 2.4f, 0.7f);
            m_oBrush.circle({50, 18}, 6).shade(kEmerald, 2);
            return;
        }
        if (m_oHouse.headgear == KettleHat) {
            m_oBrush.curve({{18, 32}, {24, 4}, {50, -8}, {76, 4}, {82, 32}}).shade(gear, 3.4f);
            m_oBrush.ellipse({50, 32}, 48, 9).shade(gear, 3.2f);
            return;
        }
        if (m_oHouse.headgear == Horns) {
            for (const float side : {-1.0f, 1.0f})
                m_oBrush
                    .curve({{50 + side * 28, 22},
                            {50 + side * 52, 12},
                            {50 + side * 54, -22},
                            {50 + side * 54, -22},
                            {50 + side * 36, -4},
                            {50 + side * 22, 8}})
                    .shade(kParchment, 3);
        } else {
            m_oBrush.curve({{46, 2}, {40, -22}, {56, -34}, {82, -24}, {82, -24}, {66, -16}, {56, 2}}).shade(kCloth, 3);
        }
        m_oBrush
            .curve({{12, 66},
                    {13, 28},
                    {32, 4},
                    {50, -3},
                    {68, 4},
                    {87, 28},
                    {88, 66},
                    {88, 66},
                    {78, 62},
                    {76, 38},
                    {50, 32},
                    {24, 38},
                    {22, 62},
                    {12, 66}})
            .shade(gear, 3.6f);
        m_oBrush.bend({{26, 26}, {36, 12}, {46, 7}}).line(0xffffff, 3.4f, 0.7f);
        m_oBrush.bend({{23, 62}, {25, 39}, {50, 33}, {75, 39}, {77, 62}}).line(kGold.dark, 6).line(kGold.middle, 3.4f);
        m_oBrush.polygon({{46, 32}, {54, 32}, {53, 56}, {47, 56}}).shade(kGold, 2.2f);
    }

    void headband(const Ink& hair) const {
        m_oBrush
            .curve({{84, 30},
                    {72, 10},
                    {56, 4},
                    {34, 2},
                    {14, 18},
                    {8, 46},
                    {12, 78},
                    {12, 78},
                    {28, 74},
                    {40, 56},
                    {46, 40},
                    {62, 30}})
            .shade(hair, 3.4f);
        for (const float x : {24.0f, 40.0f})
            m_oBrush.bend({{x + 24, 8}, {x, 22}, {x - 6, 50}}).line(hair.dark, 2.2f, 0.5f);
        if (isTownsman()) return townsHat(hair);
        m_oBrush.bend({{10, 46}, {44, 34}, {85, 32}})
            .line(cloth().dark, 12)
            .line(cloth().middle, 8)
            .line(cloth().light, 2);
        m_oBrush.curve({{14, 42}, {-6, 50}, {-16, 66}, {-6, 66}, {-8, 78}, {8, 62}, {16, 52}}).shade(cloth(), 2.4f);
    }
    /// Over his hair.
    void townsHat(const Ink& hair) const {
        if (m_oHouse.sex == Looks::Sex::Woman) {
            m_oBrush.curve({{30, 26}, {8, 30}, {-4, 62}, {2, 100}, {16, 116}, {32, 104}, {34, 74}, {44, 44}})
                .shade(hair, 3.4f);
            for (const float x : {8.0f, 20.0f})
                m_oBrush.bend({{x + 12, 44}, {x, 70}, {x + 4, 102}}).line(hair.dark, 2.2f, 0.5f);
            m_oBrush.bend({{12, 34}, {44, 20}, {82, 22}})
                .line(m_oHouse.gear->dark, 8)
                .line(m_oHouse.gear->middle, 4.6f);
        } else if (m_iMan != 1) {
            m_oBrush.curve({{10, 36}, {8, 8}, {40, -10}, {74, -2}, {88, 20}, {92, 34}, {60, 26}, {30, 32}})
                .shade(*m_oHouse.gear, 3.4f);
            if (m_iMan == 2)
                m_oBrush.curve({{34, 20}, {22, -8}, {-8, -22}, {-8, -22}, {4, 4}, {22, 24}}).shade(kRuby, 2.6f);
        }
    }
    void eye() const {
        if (m_bSits) {
            m_oBrush.bend({{64, 49}, {70, 53}, {77, 49}}).line(0x2a160c, 3.4f);
            return;
        }
        m_oBrush.ellipse({71, 49}, 6.5f, 7.5f).fill(0xffffff).line(0x5a3420, 1.6f);
        m_oBrush.ellipse({73.5f, 49.5f}, 3.8f, 5).fill(0x24140c);
        m_oBrush.circle({72.4f, 47.4f}, 1.4f).fill(0xffffff);
        const float frown = m_bStrikes || m_oHouse.isNobody() ? 4.0f : 0.0f;
        const float inner = isTownsman() ? 34.5f : 38 + frown * 1.5f;
        m_oBrush.path({{60, 37 - frown * 0.3f}, {80, inner}}).line(isMage() ? kGrey.middle : m_oHouse.hair->dark, 5);
        if (m_bStrikes || m_bCheers) {
            m_oBrush.ellipse({80, 76}, 5, 4.5f).fill(0x4a120c);
        } else if (isTownsman()) {
            m_oBrush.bend({{68, 73}, {75, 79}, {85, 76}}).line(0x7a2a18, 3);
        }
    }
    void beard(const Ink& hair) const {
        using enum Looks::Beard;
        if (m_eKind == Kind::Scout) {
            m_oBrush.curve({{40, 58}, {66, 60}, {96, 58}, {92, 80}, {80, 96}, {52, 96}}).shade(kDusk, 3);
            return;
        }
        const Looks::Beard beard = isMage() ? Flowing : m_oHouse.beard;
        if (beard == Shaven) return;
        if (beard != Moustache) {
            const float low = beard == Flowing ? 138.0f : beard == Full ? 112.0f : 99.0f;
            m_oBrush
                .curve({{38, 54},
                        {48, 64},
                        {66, 70},
                        {76, 82},
                        {86, 78},
                        {88, 90},
                        {84, low - 6},
                        {74, low},
                        {56, low - 12},
                        {40, 84}})
                .shade(hair, 3);
            for (const float x : {56.0f, 68.0f})
                m_oBrush.bend({{x - 4, 78}, {x + 3, 90}, {x + 10, low - 10}}).line(hair.dark, 2, 0.5f);
        }
        m_oBrush.curve({{88, 66}, {92, 74}, {84, 76}, {70, 82}, {62, 78}, {72, 69}}).shade(hair, 2.2f);
    }
    void headgear() const {
        using enum Looks::Headgear;
        const Ink& gear = *m_oHouse.gear;
        if (m_oHouse.headgear == Turban) {
            m_oBrush.curve({{20, 44}, {14, 60}, {4, 84}, {4, 84}, {20, 82}, {32, 56}}).shade(gear, 3);
            m_oBrush
                .curve(
                    {{14, 36}, {20, 10}, {46, -6}, {76, 0}, {92, 22}, {88, 38}, {88, 38}, {60, 30}, {34, 36}, {22, 50}})
                .shade(gear, 3.4f);
            for (const float up : {0.0f, 12.0f})
                m_oBrush.bend({{18, 34 - up}, {50, 20 - up}, {88, 28 - up}}).line(gear.dark, 2.4f, 0.7f);
            m_oBrush.circle({80, 22}, 6).shade(kEmerald, 2);
            return;
        }
        if (m_oHouse.headgear == KettleHat) {
            m_oBrush.curve({{18, 32}, {24, 6}, {50, -8}, {76, 4}, {84, 30}}).shade(gear, 3.4f);
            m_oBrush.ellipse({52, 33}, 48, 9).shade(gear, 3.2f);
            return;
        }
        if (m_oHouse.headgear == Horns) {
            m_oBrush.curve({{46, 16}, {52, -6}, {76, -30}, {76, -30}, {72, -4}, {62, 18}}).shade(kParchment, 3);
            m_oBrush.curve({{26, 18}, {8, 6}, {-4, -20}, {-4, -20}, {-14, 8}, {14, 32}}).shade(kParchment, 3);
        } else {
            // The plume waves behind him.
            m_oBrush
                .curve({{44, -2},
                        {36, -20},
                        {10, -24},
                        {-14, -4},
                        {-20, 26},
                        {-12, 46},
                        {-12, 46},
                        {-4, 24},
                        {12, 10},
                        {34, 10}})
                .shade(kCloth, 3);
            m_oBrush.bend({{40, -6}, {10, -10}, {-10, 14}, {-14, 32}}).line(kCloth.dark, 2, 0.6f);
        }
        m_oBrush
            .curve({{8, 78},
                    {12, 30},
                    {28, 6},
                    {52, -2},
                    {76, 6},
                    {88, 32},
                    {88, 38},
                    {88, 38},
                    {50, 36},
                    {46, 60},
                    {40, 84},
                    {40, 84},
                    {22, 86}})
            .shade(gear, 3.6f);
        m_oBrush.bend({{22, 40}, {32, 16}, {52, 6}}).line(0xffffff, 3.4f, 0.7f);
        m_oBrush.bend({{48, 58}, {50, 36}, {68, 35}, {89, 38}}).line(kGold.dark, 7).line(kGold.middle, 4);
        m_oBrush.polygon({{82, 34}, {90, 36}, {97, 58}, {91, 60}}).shade(kGold, 2.2f);
    }
    void hood() const {
        const Ink& ink = *m_oHouse.cloth;
        m_oBrush
            .curve({{84, 28},
                    {70, 4},
                    {42, -4},
                    {14, 10},
                    {-2, 2},
                    {-2, 2},
                    {4, 40},
                    {8, 80},
                    {20, 106},
                    {60, 110},
                    {60, 110},
                    {46, 84},
                    {44, 50},
                    {58, 30}})
            .shade(ink, 3.6f);
        m_oBrush.bend({{84, 29}, {58, 31}, {45, 50}, {47, 84}, {59, 107}}).line(ink.dark, 4, 0.7f);
        m_oBrush.bend({{16, 22}, {14, 56}, {28, 92}}).line(ink.light, 3, 0.4f);
    }
    void pointedHat() const {
        const Ink& ink = *m_oHouse.cloth;
        m_oBrush.curve({{16, 34}, {26, 0}, {22, -34}, {2, -52}, {2, -52}, {40, -46}, {66, -14}, {86, 30}})
            .shade(ink, 3.6f);
        m_oBrush.curve({{-8, 40}, {40, 22}, {104, 28}, {110, 36}, {60, 40}, {10, 50}}).shade(ink, 3.2f);
        m_oBrush.bend({{22, 26}, {50, 18}, {80, 20}}).line(kGold.dark, 7).line(kGold.middle, 4.4f);
    }

    Brush& m_oBrush;
    const House& m_oHouse;
    Kind m_eKind;
    /// Neighbours fight each in his own way.
    int m_iMan;
    Pose m_ePose;
    bool m_bStrikes;
    bool m_bCheers;
    bool m_bSits;
};

}  // namespace warriors

void fighter(Brush& brush, int number, Pose pose) {
    const House house = houseOf(number);
    if (pose != Pose::Sits) brush.ellipse({46, warriors::kFeet}, 32, 4.5f).fillOut(0, 0, 0.55f, 0);
    warriors::Warrior(brush, house, warriors::kindOf(number), pose, number % kOnSide / kNeighbour % 3).paint();
}

void neighbour(Brush& brush, int who, Pose pose) {
    constexpr auto kMan = Looks::Sex::Man;
    constexpr auto kWoman = Looks::Sex::Woman;
    constexpr auto folk = [](const Ink& cloth, const Ink& vest, const Ink& skin, const Ink& hair, Looks::Beard beard,
                             const Ink& hat, Looks::Sex sex) {
        House one{&cloth, &vest, &skin, &hair, Looks::Chest::Jerkin, beard, Looks::Headgear::Bare, &hat};
        one.sex = sex;
        return one;
    };
    using enum Looks::Beard;
    static const std::array kFolk{folk(kLeaf, kLeather, kFair, kWood, Full, kWine, kMan),
                                  folk(kAmethyst, kCloth, kFair, kRed, Shaven, kGold, kWoman),
                                  folk(kTurquoise, kThatch, kTanned, kCoal, Moustache, kNavy, kMan),
                                  folk(kWine, kThatch, kBrown, kCoal, Shaven, kCloth, kWoman),
                                  folk(kThatch, kWood, kFair, kGrey, Flowing, kLeaf, kMan),
                                  folk(kNavy, kCloth, kFair, kBlond, Shaven, kRuby, kWoman)};
    brush.ellipse({46, warriors::kFeet}, 26, 4).fillOut(0, 0, 0.55f, 0);
    warriors::Warrior(brush, kFolk[static_cast<size_t>(who) % kFolk.size()], warriors::Kind::Townsman, pose, who % 3)
        .paint();
}

namespace {

bool isEngine(int number) {
    return number % kNeighbour < kWall || number / 100 % 10 >= 3;
}

}  // namespace

void warrior(Brush& brush, int number, Pose pose) {
    const float height = brush.height();
    const float middle = brush.width() / 2;
    if (isEngine(number)) {
        const float wide = height * 0.84f;
        brush.ellipse({middle, height * 0.94f}, wide / 2, height * 0.05f).fillOut(0, 0, 0.5f, 0);
        paintEngine(brush, number, {middle - wide / 2, height * 0.97f - wide * 1.14f, wide, wide * 1.3f});
        return;
    }
    brush.within({middle - height / 2, 0, height, height}, [&] { fighter(brush, number, pose); });
}

void leaderOfMen(Brush& brush, int number) {
    constexpr float kSize = 200;
    // The cloth blows before him.
    const Rect place{0, brush.height() - kSize, kSize, kSize};
    brush.within(place, [&] {
        isEngine(number) ? static_cast<void>(paintEngine(brush, number, {18, -2, 84, 109}))
                         : fighter(brush, number, Pose::Banner);
    });
}

}  // namespace people

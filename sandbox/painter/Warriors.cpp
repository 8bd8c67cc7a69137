/*
 * Paints soldiers, their leaders and townspeople, each as one short-lived Warrior that borrows a
 * brush and a house. warrior() sends engines elsewhere and passes men to fighter(), which reads
 * house, kind and man out of the number; neighbour() builds its own houses for townspeople.
 * Warrior::paint() turns kind, pose and man into a stance and paints from the far limbs to the
 * near ones, so what is called later lies in front. The upper body has 100 by 100 units of its
 * own, which are moved and turned at the hip.
 */
#include <array>
#include <cmath>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/Soldiers.h"
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

// Soldiers in the field, seen from the side. They look to the right, where their foe stands, and are painted in 100 by
// 100 units, with room for their weapons on both sides. Their feet stand at 95.

namespace people {

namespace warriors {

// The ground. Ankles stand at 91 and boots reach 3.8 lower, to 94.8.
constexpr float kFeet = 95;
constexpr Ink kBoots{0x8a5f3c, 0x5d3b20, 0x28160a};
constexpr Ink kTrousers{0x94826a, 0x5e4f3a, 0x251b10};
constexpr Ink kFarTrousers{0x665640, 0x463823, 0x1c140b};
constexpr Ink kJerkin{0x8d6242, 0x5a3b24, 0x24130a};
constexpr Ink kGloves{0xa9744a, 0x6f4527, 0x2c180b};

// kindOf() finds all of these but Townsman, which neighbour() passes itself. The first eight form
// four pairs, in which one attacks and the other defends.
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

// Reads the digits: the hundreds tell defence (1) or a scout (2), and the tens the weapon. So 20
// is a Mage, 120 a RuneMage and 130 a ShieldRider, while 250 is a Scout whatever its tens say.
// Tens without a case mean foot soldiers with spear or axe. Hundreds from 3 on would count as
// attack here, but warrior() and leaderOfMen() take them out before by isEngine().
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
    // Index 0 is the nearer limb and 1 the farther; leg() takes the same number as its side.
    std::array<Point, 2> knees;
    std::array<Point, 2> feet;
    Point hip;
    /// By how many degrees he leans towards his foe.
    float lean;
};
constexpr Stance kReady{{{{41, 75}, {54, 74}}}, {{{35, 91}, {56, 91}}}, {45, 59}, 4};
/// Neighbours stand each in his own way.
constexpr Stance kStands[] = {kReady,
                              {{{{46, 75}, {54, 75}}}, {{{43, 91}, {60, 91}}}, {47, 59}, -4},
                              {{{{37, 75}, {58, 74}}}, {{{27, 91}, {63, 91}}}, {45, 61}, 10}};
// Indexed by man, 0 to 2, as are the other tables with three entries. A new way to stand needs an
// entry in each.
constexpr float kSizes[] = {0.96f, 0.88f, 1};
// A wide step: the nearer foot is at 66 and the farther one at 16, with the hip 3 to 5 lower than
// in kStands.
constexpr Stance kLunge{{{{63, 73}, {33, 78}}}, {{{66, 91}, {16, 89}}}, {46, 64}, 17};

/// How an axe is held meanwhile: its turn, and the nearer hand.
struct Rest {
    float turn;
    Point hand;
};
// The farther hand isn't stored, since farSide() works it out 9 further up the shaft.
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
// The farther hand has to lie on the turned shaft. At 34 degrees, 10.8 up the shaft from 67, 39 is
// 73, 30. Change a turn, and that hand must move with it.
constexpr Swing kSwings[] = {{34, {67, 39}, {55, 50}, {73, 30}, {62, 42}},
                             {8, {66, 41}, {54, 50}, {69, 30}, {62, 42}},
                             {84, {68, 52}, {52, 58}, {78, 51}, {64, 56}}};

/// Archers aim each in his own way: straight ahead on one knee, over the heads of those before them, or up into the
/// sky.
struct Aim {
    float turn;
    Point hand;
    // The nearer hand, which draws the string. It must fit the turn, as bow() puts the drawn
    // string 24 behind the bow hand: turned by -50 around 69, 24 that is about 54, 42, close to
    // the 52, 42 given below.
    Point string;
    Point elbow;
};
constexpr Aim kAims[] = {
    {-22, {74, 37}, {49, 45}, {34, 40}}, {-6, {75, 45}, {51, 47}, {35, 44}}, {-50, {69, 24}, {52, 42}, {37, 55}}};
// Each fits the aim with the same index. The second man kneels: his nearer knee lies at 89 and his
// hip at 72, where the first has 75 and 59.
constexpr Stance kShots[] = {{{{{38, 75}, {55, 74}}}, {{{28, 91}, {62, 91}}}, {45, 59}, 2},
                             {{{{43, 89}, {64, 75}}}, {{{23, 91}, {64, 91}}}, {44, 72}, 4},
                             {{{{48, 75}, {54, 75}}}, {{{46, 91}, {64, 91}}}, {47, 58}, -6}};
/// How far a weapon leans when it is lifted for joy.
constexpr float kJoys[] = {10, 34, -14};

// Nothing changes after the constructor; the methods only read the members and paint. Poses and
// kinds branch early: sitting goes to kneeling(), horsemen to riding(), and the rest through
// standing() to upperBody(), which riding() uses as well.
class Warrior {
public:
    // The man must be 0, 1 or 2, as he indexes the tables above without a check.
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
        if (m_bSits) return m_oBrush.within({8, 7, 88, 88}, [&] { kneeling(); });
        if (isTownsman() || (m_bStrikes && !isArcher())) return standing();
        const float size = kSizes[m_iMan];
        // Smaller men are shrunk towards their feet. With 0.88 the place starts at 6, 11.4, and 95
        // in it is 11.4 + 83.6, so 95 again.
        m_oBrush.within({50 - 50 * size, kFeet * (1 - size), 100 * size, 100 * size}, [&] { standing(); });
    }

private:
    void standing() const {
        if (isRider()) return riding();
        const bool shoots = m_bStrikes && isArcher();
        // The first match counts. Mages never lunge: striking, they keep the stance of their
        // number and only get the lean below. A townsman gets kReady, whatever his number, as long
        // as he doesn't strike.
        Stance stance = shoots                    ? kShots[m_iMan]
                        : m_bStrikes && !isMage() ? kLunge
                        : isTownsman()            ? kReady
                                                  : kStands[m_iMan];
        constexpr float kLeans[] = {0, -11, 6};
        // Added to the lean of the stance: the second man lunges at 17 - 11, so 6 degrees, and the
        // third at 23. Archers who shoot keep theirs from kShots.
        if (m_bStrikes && !shoots) stance.lean += kLeans[m_iMan];
        // The farther leg first, then the nearer one or the robe, then the body over the hips.
        leg(stance, 1);
        // robed() paints the nearer leg and the upper body itself, so nothing may follow it here.
        if (wearsRobe()) return robed(stance);
        leg(stance, 0);
        m_oBrush.turned(stance.hip, stance.lean, [&] { upperBody(stance.hip); });
        // He shoots from behind it.
        if (m_eKind == Kind::ShieldArcher) shield({m_bStrikes ? 70.0f : 46.0f, 62, 33, 33});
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
    // A scout wears dusk, and the colour of his house shows in his sash and hood. litOf() knows
    // cloth by its address, so this has to return the object itself and not a copy.
    const Ink& cloth() const { return m_eKind == Kind::Scout ? kDusk : *m_oHouse.cloth; }

    /// An arm or a leg, which is thicker where its muscles are.
    void limb(Point from, Point bend, Point to, float thick, const Ink& ink) const {
        // A step across the limb, half as long as the limb is wide there. It divides by the
        // length, so from, bend and to must all lie apart.
        const auto across = [](Point way, float half) { return Point{-way.y, way.x} * (half / way.length()); };
        // Half the width at each place: an arm of 7.2 has 4.0 at its root, 4.6 at the muscle and
        // 2.7 at the end.
        const Point root = across(bend - from, thick * 0.56f);
        const Point muscle = across(bend - from, thick * 0.64f);
        // Taken across the line from root to end and not across one half of the limb, so that the
        // joint sits evenly between the two.
        const Point joint = across(to - from, thick * 0.5f);
        const Point calf = across(to - bend, thick * 0.52f);
        const Point end = across(to - bend, thick * 0.38f);
        const Point upper = (from + bend) / 2;
        const Point lower = bend + (to - bend) * 0.4f;
        const Point light = Point{-0.75f, -0.55f} * thick;
        m_oBrush
            .curve({from + root, upper + muscle, bend + joint, lower + calf, to + end, to - end, lower - calf,
                    bend - joint, upper - muscle, from - root})
            .fillAlong(bend + light, litOf(ink), bend - light, mixed(ink.middle, ink.dark, 0.65f))
            .rim(edgeOf(ink), 0.9f);
        // It creases where it bends.
        m_oBrush.sweep({bend + joint * 0.9f, bend, bend - joint * 0.7f}, thick * 0.16f).fill(ink.dark, 0.55f);
    }
    /// Cloth shines less than metal.
    uint32_t litOf(const Ink& ink) const { return mixed(ink.middle, ink.light, &ink == &cloth() ? 0.5f : 1); }
    static uint32_t edgeOf(const Ink& ink) { return mixed(ink.dark, ink.middle, 0.2f); }
    /// Knights have plates over their shins, and others boots.
    const Ink& shins() const { return isArmed() ? *m_oHouse.metal : kBoots; }
    // More than the shins depends on it: bracers, fists, chest, collar and shoulder plates too.
    // Archers count only in a house that is armoured, and nobody's men never do.
    bool isArmed() const {
        return !m_oHouse.isNobody() && !isMage() && !isTownsman() && m_eKind != Kind::Scout &&
               (!isArcher() || m_oHouse.isArmoured);
    }
    void leg(const Stance& stance, size_t side) const {
        if (!m_oBrush.reaches({-10, 50, 120, 60})) return;
        const Point foot = stance.feet[side];
        const Point knee = stance.knees[side];
        const Point from = stance.hip + Point{side == 0 ? -2.0f : 3.0f, 1};
        limb(from, knee, foot, 8.6f, side == 0 ? kTrousers : kFarTrousers);
        boot(foot);
        // The boot starts a little below the knee, at 12 in 100 of the way down. Foot and knee
        // must not be the same point, for the width below is divided by the distance.
        const Point shin = knee + (foot - knee) * 0.12f;
        const Point way = foot - shin;
        const Point half = Point{-way.y, way.x} * (4.1f / way.length());
        const Ink& ink = shins();
        m_oBrush
            .curve({shin + half * 0.95f, shin + way * 0.36f + half * 1.2f, foot + half * 0.66f, foot - half * 0.66f,
                    shin + way * 0.5f - half * 0.82f, shin - half * 0.95f})
            .fillAlong(shin + Point{-4, 0}, side == 0 ? ink.light : ink.middle, shin + Point{4.4f, 3},
                       mixed(ink.middle, ink.dark, 0.7f))
            .rim(edgeOf(ink), 0.84f);
        // A cuff, or the plate over his knee.
        if (isArmed()) {
            m_oBrush.ellipse(knee + way * 0.05f, 3.9f, 3.2f).shade(ink, 0.66f);
        } else {
            m_oBrush.path({shin + half * 1.15f, shin - half * 1.15f})
                .line(edgeOf(kLeather), 2.8f)
                .line(mixed(kBoots.light, 0xffffff, 0.2f), 1.7f);
        }
    }
    // The toe reaches 10.4 to the right of the ankle. Heel and toe are listed twice as corners of
    // the outline, so both entries of a pair have to move together.
    void boot(Point foot) const {
        m_oBrush
            .curve({{foot.x - 2.9f, foot.y - 3.6f},
                    {foot.x + 2.7f, foot.y - 3.8f},
                    {foot.x + 5.6f, foot.y - 0.6f},
                    {foot.x + 9.6f, foot.y + 1.4f},
                    {foot.x + 10.4f, foot.y + 3.8f},
                    {foot.x + 10.4f, foot.y + 3.8f},
                    {foot.x - 3.8f, foot.y + 3.8f},
                    {foot.x - 3.8f, foot.y + 3.8f}})
            .shade(shins(), 0.84f);
    }
    // Only elbow and hand are given, for the shoulders are fixed in the units of the upper body.
    // Sleeve, bracer and fist follow in this order, so the bracer lies over the sleeve's end.
    // Elbow and hand must differ.
    void arm(Point elbow, Point hand, bool isNear) const {
        const Point shoulder = isNear ? Point{41, 47} : Point{54, 46.5f};
        const Ink& sleeve = cloth();
        limb(shoulder, elbow, hand, isNear ? 7.2f : 6.4f, sleeve);
        const Point way = hand - elbow;
        if (!isTownsman()) {
            // A bracer, as long as half of his lower arm.
            const Ink& ink = isArmed() ? *m_oHouse.metal : isMage() ? kGold : kGloves;
            const Point half = Point{-way.y, way.x} * (3.7f / way.length());
            // The share of the lower arm at which it starts: a mage's gold cuff covers the last 38
            // in 100, a bracer the last 66.
            const Point from = elbow + way * (isMage() ? 0.62f : 0.34f);
            m_oBrush.polygon({from + half * 1.1f, hand + half * 0.75f, hand - half * 0.75f, from - half * 1.1f})
                .fillAlong(from + Point{-3, -3}, ink.light, from + Point{3.4f, 4}, mixed(ink.middle, ink.dark, 0.6f))
                .rim(edgeOf(ink), 0.72f);
        }
        fist(hand, way);
    }
    /// Closed around whatever it holds.
    void fist(Point at, Point way) const {
        const bool isBare = isTownsman() || isMage();
        const Ink& ink = isBare ? *m_oHouse.skin : isArmed() ? *m_oHouse.metal : kGloves;
        // The hand is described as pointing to the right and then turned to go on from the lower
        // arm; 57.29578 makes degrees of radians. An arm straight up gives -90.
        m_oBrush.turned(at, std::atan2(way.y, way.x) * 57.29578f, [&] {
            const auto by = [&](float x, float y) { return at + Point{x, y}; };
            m_oBrush
                .curve(
                    {by(-3.4f, -3), by(1.6f, -4.2f), by(4.6f, -2.4f), by(4.9f, 1.8f), by(2.4f, 4.2f), by(-3.2f, 3.2f)})
                .shade(ink, 0.84f);
            m_oBrush
                .gather([&] {
                    for (const float y : {-1.7f, 0.5f, 2.6f}) m_oBrush.path({by(0.6f, y), by(4.6f, y * 0.9f)});
                })
                .line(edgeOf(ink), 0.7f, 0.75f);
            m_oBrush.sweep({by(-2.4f, -2.4f), by(0.6f, -2.6f), by(2.4f, -0.6f)}, 2.2f, 0.5f).fill(ink.light);
        });
    }

    /// As he stands upright above a place.
    void upperBody(Point hip) const {
        if (!m_oBrush.reaches({-60, -60, 220, 150})) return;
        // His legs are as long as all above them.
        constexpr float kSize = 0.92f;
        // Sets 45, 66 of the body's own units on the hip. With the hip at 45, 59 the place starts
        // at 3.6, -1.7, and 66 * 0.92 - 1.7 is 59 again.
        m_oBrush.within({hip.x - 45 * kSize, hip.y - 66 * kSize, 100 * kSize, 100 * kSize}, [&] {
            // The order gives the depth: the cloak lies behind the farther arm, the chest covers
            // that arm's shoulder, and the nearer arm with its weapon or shield crosses chest and
            // head.
            cloak();
            farSide();
            torso();
            head({48, 41});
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
            .shade(cloth(), 0.9f);
        m_oBrush.bend({{40, 48}, {(back + 40) / 2, 62}, {(back + 34) / 2, low - 3}}).line(cloth().dark, 1.4f, 0.6f);
    }
    void quiver() const {
        m_oBrush.turned({34, 52}, -24, [&] {
            // The arrows come first, and the case, from 39 on, hides the lower part of their
            // shafts.
            for (const float x : {30.5f, 34.0f, 37.5f}) {
                m_oBrush.path({{x, 32}, {x, 44}}).line(kWood.dark, 1.6f);
                m_oBrush.polygon({{x - 1.8f, 29}, {x + 1.8f, 29}, {x + 1.4f, 36}, {x - 1.4f, 36}}).shade(kRuby, 0.42f);
            }
            m_oBrush.box({28.5f, 39, 11, 25}, 3).shade(kLeather, 0.84f);
            m_oBrush.box({28.5f, 42, 11, 3}).fill(kGold.middle);
        });
    }

    void torso() const {
        // It means no more than having no armour: mages and townspeople go this way too, in their
        // cloth and vest.
        const bool isInLeather = !isArmed();
        const Ink& chest = isTownsman()  ? *m_oHouse.metal
                           : isMage()    ? cloth()
                           : isInLeather ? kJerkin
                                         : *m_oHouse.metal;
        // Beneath the chest, whose lower edge at 65 lies over the skirt's upper one at 62; the
        // belt at the end covers the seam.
        skirt();
        // The neck.
        m_oBrush.polygon({{43.6f, 34}, {51.4f, 34}, {53, 45}, {42, 45}})
            .fillDown(mixed(m_oHouse.skin->middle, m_oHouse.skin->dark, 0.6f), m_oHouse.skin->middle);
        m_oBrush
            .curve({{36, 43.5f},
                    {43, 41.4f},
                    {48, 43.6f},
                    {53, 41.4f},
                    {58.4f, 43.6f},
                    {61.4f, 51},
                    {58.6f, 58.6f},
                    {56.4f, 65},
                    {56.4f, 65},
                    {36.6f, 65},
                    {36.6f, 65},
                    {34.4f, 58},
                    {33, 50}})
            .fillAlong({37, 42}, litOf(chest), {59, 63}, mixed(chest.middle, chest.dark, 0.55f))
            .rim(edgeOf(chest), 0.96f);
        // Still uses the outline of the chest, so what follows may run over its edges, as the
        // scales do, and is cut off there.
        m_oBrush.inside([&] {
            // Light falls on his chest, and his back and his waist lie in the shade.
            m_oBrush.sweep({{37, 66}, {46, 60.6f}, {60, 58}}, 4.6f).fill(chest.dark, 0.4f);
            m_oBrush.sweep({{60, 44}, {61.6f, 52}, {57, 64}}, 4.4f).fill(chest.dark, 0.5f);
            if (isInLeather) {
                const Ink& sash = m_eKind == Kind::Scout ? *m_oHouse.cloth : isMage() ? kGold : kThatch;
                if (!isTownsman()) m_oBrush.path({{35, 43}, {58, 62}}).line(sash.dark, 4.4f).line(sash.middle, 2.8f);
                if (!isTownsman()) m_oBrush.line(sash.light, 0.8f);
                m_oBrush.sweep({{52, 45}, {50, 54}, {51, 64}}, 1.5f).fill(chest.dark, 0.7f);
            } else if (m_oHouse.chest == Looks::Chest::Scales) {
                m_oBrush
                    .gather([&] {
                        // Half circles in rows like roof tiles, every other row moved by half a
                        // scale. Row 0 starts at 34, 44 and row 1 at 36.2, 48.2.
                        for (int row = 0; row < 5; ++row) {
                            for (int i = 0; i < 7; ++i) {
                                const float x = 34 + 4.4f * static_cast<float>(i) + (row % 2 == 0 ? 0 : 2.2f);
                                m_oBrush.arc({x, 44 + 4.2f * static_cast<float>(row)}, 2.3f, 0, 180);
                            }
                        }
                    })
                    .line(chest.dark, 0.9f, 0.75f);
                m_oBrush.sweep({{47, 45}, {52, 50}, {52, 57}}, 3).fill(0xffffff, 0.45f);
            } else {
                // Its ridge lies where he looks.
                m_oBrush.sweep({{53.4f, 43}, {56.6f, 52}, {53, 64}}, 1.7f, 0.6f).fill(chest.dark, 0.7f);
                m_oBrush.sweep({{48, 45}, {53, 50.6f}, {51, 59}}, 3.4f).fill(0xffffff, 0.75f);
            }
        });
        if (isArmed())
            m_oBrush.curve({{41, 41}, {48, 43}, {54.6f, 40.6f}, {56, 44}, {49, 47.6f}, {40, 45}})
                .shade(*m_oHouse.metal, 0.78f);
        m_oBrush.box({35.4f, 62, 22.4f, 4.2f}, 1.5f).shade(kGloves, 0.72f);
        m_oBrush.box({50, 61.2f, 5.6f, 5.6f}, 1).shade(kGold, 0.6f);
    }
    /// The coat below his belt, whose folds fall from there.
    void skirt() const {
        const Ink& ink = cloth();
        m_oBrush
            .curve({{36, 62},
                    {57, 62},
                    {60, 70},
                    {63, 78},
                    {63, 78},
                    {55, 81},
                    {46, 79},
                    {37, 82},
                    {29, 79},
                    {29, 79},
                    {33, 71}})
            .fillAlong({32, 63}, litOf(ink), {61, 80}, mixed(ink.middle, ink.dark, 0.55f))
            .rim(edgeOf(ink), 0.96f);
        m_oBrush
            .gather([&] {
                // Dark folds first, then light ones, each a little to the left of its dark one,
                // where the sun is.
                m_oBrush.sweep({{39, 66}, {37.6f, 73}, {34.6f, 80}}, 2, 0.2f);
                m_oBrush.sweep({{46, 66}, {46, 72}, {44.6f, 78.6f}}, 2.4f, 0.2f);
                m_oBrush.sweep({{54, 66}, {56, 72}, {57.4f, 79}}, 2.4f, 0.2f);
            })
            .fill(ink.dark, 0.6f);
        m_oBrush
            .gather([&] {
                m_oBrush.sweep({{36.6f, 66}, {34.6f, 72}, {31.6f, 78}}, 1.5f, 0.2f);
                m_oBrush.sweep({{43, 66}, {42, 72}, {40.4f, 79}}, 1.7f, 0.2f);
                m_oBrush.sweep({{50.6f, 66}, {51.4f, 72}, {51, 78}}, 1.5f, 0.2f);
            })
            .fill(ink.light, 0.65f);
        m_oBrush.bend({{29.6f, 77.6f}, {37, 80}, {46, 77}, {55, 79}, {62.4f, 76.4f}})
            .line(m_oHouse.isNobody() ? kRags() : kGold.middle, 1.5f);
    }

    void pauldron() const {
        if (!isArmed()) return;
        const Ink& metal = *m_oHouse.metal;
        // One plate below the other.
        m_oBrush.curve({{34.4f, 50}, {41, 46}, {48.4f, 50}, {47.4f, 55}, {41, 53.6f}, {35, 55}}).shade(metal, 0.78f);
        // The upper plate comes second, to lie over the edge of the lower one.
        m_oBrush.curve({{33.6f, 50.6f}, {34.6f, 43}, {41, 39.6f}, {47.4f, 42.4f}, {49.6f, 50}, {41.6f, 48.4f}})
            .shade(metal, 0.9f);
        m_oBrush.sweep({{36.4f, 46}, {38.8f, 42.6f}, {43, 41.8f}}, 1.8f).fill(0xffffff, 0.9f);
        m_oBrush.bend({{34.4f, 50}, {41.6f, 47.8f}, {49, 49.6f}}).line(kGold.middle, 1.2f);
    }

    static uint32_t kRags() { return 0x3b3631; }

    /// A weapon that is painted upright, with the hand that holds it at its place.
    template <class Paint>
    void held(Point hand, float degrees, const Paint& paint) const {
        // The painter draws around the hand as if nothing were turned, and the turn is around that
        // same hand, so the grip stays in place at every angle.
        m_oBrush.turned(hand, degrees, [&] { paint(hand); });
    }
    // Above and below are the lengths of the shaft from the hand; the tip reaches 13 further. With
    // 44 above it ends 57 above the hand.
    void spear(Point hand, float above, float below) const {
        m_oBrush.path({{hand.x, hand.y + below}, {hand.x, hand.y - above}})
            .line(kWood.dark, 2.8f)
            .line(kWood.light, 1.7f);
        const float y = hand.y - above;
        m_oBrush.polygon({{hand.x, y - 13}, {hand.x + 4, y - 3}, {hand.x, y + 2}, {hand.x - 4, y - 3}})
            .shade(kSilver, 0.72f);
    }
    // Held 17 from the lower end, with the head 25 above the hand. One of three comes out: a club
    // with spikes for nobody's men, a hammer for the third man, or else an axe with two blades.
    void axe(Point hand) const {
        m_oBrush.path({{hand.x, hand.y + 17}, {hand.x, hand.y - 31}}).line(kWood.dark, 3.2f).line(kWood.light, 1.9f);
        const float y = hand.y - 25;
        if (m_oHouse.isNobody()) {
            m_oBrush
                .curve({{hand.x - 3, y + 14},
                        {hand.x - 5, y - 6},
                        {hand.x, y - 11},
                        {hand.x + 5, y - 6},
                        {hand.x + 3, y + 14}})
                .shade(kWood, 0.84f);
            for (const float up : {-6.0f, 1.0f, 7.0f}) {
                for (const float side : {-1.0f, 1.0f})
                    m_oBrush
                        .polygon({{hand.x + side * 3.6f, y + up - 1.5f},
                                  {hand.x + side * 8, y + up},
                                  {hand.x + side * 3.6f, y + up + 1.5f}})
                        .shade(kSteel, 0.42f);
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
                .shade(kSilver, 0.78f);
        }
        m_oBrush.box({hand.x - 2.5f, y - 4.5f, 5, 9}, 1).shade(kIron, 0.54f);
    }
    void hammer(Point at) const {
        m_oBrush.polygon({{at.x - 4, at.y - 3}, {at.x - 15, at.y}, {at.x - 4, at.y + 4}}).shade(kSilver, 0.66f);
        m_oBrush.box({at.x - 5, at.y - 6.5f, 17, 13}, 2).shade(kSteel, 0.78f);
        m_oBrush.box({at.x + 9, at.y - 7.5f, 4, 15}, 1).shade(kGold, 0.54f);
    }
    void shield(const Rect& place) const {
        m_oBrush.within(place, [&] {
            m_oHouse.isNobody() ? boards(m_oBrush)
                                : emblem::houseShield(m_oBrush, *m_oHouse.cloth, m_oHouse.beast, 4.5f);
        });
    }
    void bow(Point hand, bool isDrawn) const {
        // Sets the string 24 behind the hand if drawn. At rest, this 4 and the 4 added below
        // cancel, and the string runs straight between the ends of the bow.
        const float pull = isDrawn ? 20.0f : 4.0f;
        const Point top{hand.x - 8, hand.y - 28};
        const Point low{hand.x - 8, hand.y + 28};
        m_oBrush.path({top, {top.x - pull + 4, hand.y}, low}).line(kCloth.light, 1);
        m_oBrush.bend({top, {hand.x - 1, hand.y - 17}, {hand.x + 1, hand.y}, {hand.x - 1, hand.y + 17}, low})
            .line(kWood.dark, 3.8f)
            .line(kThatch.middle, 2.6f)
            .line(kThatch.light, 0.9f);
        m_oBrush.path({{top.x - pull + 4, hand.y}, {hand.x + 9, hand.y}})
            .line(kWood.dark, 2.2f)
            .line(kParchment.light, 1.1f);
        m_oBrush.polygon({{hand.x + 16, hand.y}, {hand.x + 7, hand.y - 3}, {hand.x + 7, hand.y + 3}})
            .shade(kSilver, 0.54f);
    }
    // The second value is the whole angle at which the staff stands, the lean of the body
    // included, as the light is turned back by it. The callers add 4 to their own turn: the first
    // man at rest holds it at 12 and leans by 4, so 16 is undone.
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
            m_oBrush.circle(top, size * 0.28f).shade(kTurquoise, 0.72f);
            m_oBrush.circle({top.x - 2, top.y - 2}, size * 0.09f).fill(0xffffff);
        }
    }
    void dagger(Point hand) const {
        m_oBrush.polygon({{hand.x, hand.y - 21}, {hand.x + 2.6f, hand.y - 5}, {hand.x - 2.6f, hand.y - 5}})
            .shade(kSilver, 0.66f);
        m_oBrush.box({hand.x - 4.5f, hand.y - 6, 9, 2.6f}, 1).shade(kGold, 0.48f);
    }

    /// What the arm beyond his body does.
    void farSide() const {
        // Cheering and carrying come before the kinds, as they replace what the arm would do
        // otherwise; nearSide() asks in the same order, so that both arms fit together.
        if (m_bCheers) return cheer();
        if (carries()) return carry();
        switch (m_eKind) {
            case Kind::Spearman:
            case Kind::Lancer:
            case Kind::ShieldRider: {
                // The second spearman thrusts above his shield with a hand of his own; a rider
                // with the same number keeps to the common thrust.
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
                    // In radians, to go 9 up the turned shaft from the nearer hand. At 27 degrees,
                    // 64, 56 becomes 68.1, 48. The axe itself is painted by nearSide(), in front
                    // of this hand.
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
            // Mirrored around its own pole, so the pole stays at 68 while the cloth changes sides.
            m_oBrush.mirrored(kFoot.x, [&] { prop::standard(m_oBrush, kFoot, 118, cloth(), m_oHouse.beast); });
        } else {
            m_oBrush.polygon({{64, 21}, {71, 21}, {68.6f, 62}, {66.4f, 62}}).shade(kWood, 0.72f);
        }
        arm({59, 56}, hand, false);
    }
    /// Up with whatever he has in his hand.
    void cheer() const {
        // Staff and axe are held lower than the rest: the top of a staff is 38 above the hand, so
        // from 45 it gets to 7.
        const Point hand{68, isMage() ? 45.0f : m_eKind == Kind::Axeman ? 38.0f : 29.0f};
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
    // Both the bow and the arm that holds it ask here, so they can't drift apart.
    Point bowHand() const { return m_bStrikes ? kAims[m_iMan].hand : Point{66, 58}; }

    /// And the one nearer to us.
    void nearSide() const {
        if (m_bCheers) {
            // ShieldArcher is left out, as standing() paints that shield after the whole body.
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
                // The axe goes between the arms: farSide() has painted the farther one already,
                // and the nearer one closes over the shaft now.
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
                // Striking, this blade is drawn back behind him at 30, 36, while the one in the
                // farther hand is thrust forward.
                held({m_bStrikes ? 30.0f : 56.0f, m_bStrikes ? 36.0f : 60.0f}, m_bStrikes ? 40.0f : 110.0f,
                     [&](Point at) { dagger(at); });
                m_bStrikes ? arm({31, 48}, {30, 36}, true) : arm({44, 58}, {56, 60}, true);
                break;
            case Kind::Townsman:
                m_iMan == 2 ? arm({42, 58}, {57, 57}, true) : arm({40, 58}, {43, 69}, true);
                break;
        }
        // Painted last on every way out of here, over the root of the nearer arm.
        pauldron();
    }

    void robed(const Stance& stance) const {
        // Beneath the robe, whose hem at 92 to 94 hides nearly all of both legs.
        leg(stance, 0);
        m_oBrush.turned(stance.hip, stance.lean, [&] {
            m_oBrush
                .curve({{36, 53},
                        {55, 53},
                        {62, 76},
                        {68, 92},
                        {68, 92},
                        {54, 94},
                        {40, 92},
                        {24, 94},
                        {24, 94},
                        {32, 74}})
                .fillAlong({32, 60}, litOf(cloth()), {64, 92}, mixed(cloth().middle, cloth().dark, 0.6f))
                .rim(edgeOf(cloth()), 1.02f);
            m_oBrush
                .gather([&] {
                    m_oBrush.sweep({{39, 62}, {36, 78}, {31, 92}}, 2.6f, 0.2f);
                    m_oBrush.sweep({{47, 62}, {47, 78}, {46, 92}}, 3, 0.2f);
                    m_oBrush.sweep({{54, 62}, {57, 78}, {61, 91}}, 3, 0.2f);
                })
                .fill(cloth().dark, 0.6f);
            m_oBrush
                .gather([&] {
                    m_oBrush.sweep({{43, 62}, {41, 78}, {38, 91}}, 2, 0.2f);
                    m_oBrush.sweep({{51, 62}, {52, 78}, {53, 91}}, 1.8f, 0.2f);
                })
                .fill(cloth().light, 0.5f);
            m_oBrush.bend({{26, 91}, {40, 89}, {54, 91}, {66, 89}}).line(kGold.middle, 1.6f);
            upperBody(stance.hip);
        });
    }

    void riding() const {
        constexpr float kSize = 80;
        // Puts 97 in 100 of the horse's square on the ground: 95 - 77.6 makes its top 17.4.
        m_oBrush.within({8, kFeet - 0.97f * kSize, kSize, kSize},
                        [&] { horse(m_oBrush, m_oHouse, m_bStrikes ? Gait::Leaps : Gait::Stands); });
        constexpr Point kSaddle{42, 56};
        m_oBrush.turned(kSaddle, m_bStrikes ? 12.0f : 2.0f, [&] {
            // Sets the hip close to the saddle: 4 + 45 * 0.84 is 41.8, and -1 + 66 * 0.84 is 54.4.
            // upperBody() shrinks him further by 0.92.
            m_oBrush.within({kSaddle.x - 38, kSaddle.y - 57, 84, 84}, [&] { upperBody({45, 66}); });
        });
        // Only the nearer leg is painted, after horse and body, to lie before both.
        limb({42, 57}, {53, 64}, {50, 78}, 8, kTrousers);
        // His foot rests in the stirrup.
        m_oBrush.curve({{48, 66}, {55, 65}, {54.4f, 72}, {53, 78}, {47, 78}, {47.6f, 71}}).shade(shins(), 0.78f);
        m_oBrush.curve({{46.6f, 76}, {53, 76}, {60, 80}, {60, 82.4f}, {46, 82.4f}}).shade(shins(), 0.78f);
        m_oBrush.path({{50, 83.4f}, {58, 83.4f}}).line(kGold.dark, 2).line(kGold.middle, 1);
    }

    /// He has had enough, and sees stars.
    /// On one knee, his head bowed.
    void kneeling() const {
        // Painted here, because fighter() leaves out its own shadows for this pose.
        m_oBrush.ellipse({46, 93}, 40, 4.5f).fillOut(0, 0, 0.5f, 0);
        dropped();
        constexpr Point kHip{38, 73};
        limb(kHip, {60, 71}, {62, 90}, 8.4f, kFarTrousers);
        boot({62, 90});
        // This knee touches the ground at 90, and the lower leg lies flat behind it. boot() is
        // made for an upright ankle, hence the shape of its own below.
        limb(kHip, {44, 90}, {20, 90}, 8.4f, kTrousers);
        m_oBrush.curve({{22, 85}, {14, 84}, {9, 88}, {9, 94}, {15, 94}, {23, 93}}).shade(shins(), 0.78f);
        m_oBrush.turned(kHip, m_iMan == 1 ? 22.0f : 15.0f, [&] {
            // Calls the parts itself, without upperBody(), so he has neither cloak nor farther
            // arm. Nothing is shrunk here, and 45, 66 falls on the hip again.
            m_oBrush.within({kHip.x - 45, kHip.y - 66, 100, 100}, [&] {
                torso();
                // Comes on top of the lean of his body, so the head hangs by 31 degrees, or by 38
                // for the second man.
                m_oBrush.turned({48, 41}, 16, [&] { head({48, 41}); });
                // He leans on his thigh.
                arm({40, 66}, {58, 70}, true);
                pauldron();
            });
        });
    }
    /// What he held lies before him.
    void dropped() const {
        // Horsemen lose spear and shield like a spearman. Whoever has no case of his own, mages
        // among them, leaves a dagger.
        switch (isRider() ? Kind::Spearman : m_eKind) {
            case Kind::Axeman:
                return held({70, 92}, 82, [&](Point at) { axe(at); });
            case Kind::Spearman:
                held({50, 94}, 86, [&](Point at) { spear(at, 34, 34); });
                return shield({64, 70, 26, 26});
            case Kind::Archer:
            case Kind::ShieldArcher:
                m_oBrush.bend({{50, 90}, {64, 84}, {78, 84}, {92, 91}})
                    .line(kWood.dark, 3.8f)
                    .line(kThatch.middle, 2.6f);
                return;
            default:
                return held({66, 93}, 84, [&](Point at) { dagger(at); });
        }
    }

    /// The whole head, of which the chin lies below the middle of a place.
    void head(Point chin) const {
        const Looks looks = face();
        const figure::Skull skull(looks);
        const float size = looks.isWoman() ? 15.0f : 15.6f;
        // The chin ends up in the middle of the lower edge: for 48, 41 and a size of 15.6 the
        // place runs from 40.2 to 55.8 and from 25.4 to 41.
        m_oBrush.within({chin.x - size / 2, chin.y - size, size, size}, [&] {
            // Large pictures are painted in bands, and most show only a part of him.
            if (!m_oBrush.reaches({-60, -60, 220, 240})) return;
            figure::hairBehind(m_oBrush, looks, skull);
            figure::face(m_oBrush, looks, skull);
            // A hat leaves little of it.
            constexpr float kSmall = 0.3f;
            // So the front hair is left out only for men with something on their heads, in small
            // pictures.
            if (looks.headgear == Looks::Headgear::Bare || looks.isWoman() || m_oBrush.pixels() > kSmall)
                figure::hairInFront(m_oBrush, looks, skull);
            figure::headgear(m_oBrush, looks, skull);
        });
    }
    /// Who he is, and how he feels.
    Looks face() const {
        using enum Looks::Mood;
        // Starts from the looks of the house, and the lines below overrule them. Later ones win: a
        // townsman's mood replaces the one set from the pose.
        Looks looks = looksOf(m_oHouse);
        looks.gaze = Looks::Gaze::Right;
        looks.pose = m_bCheers ? Looks::Pose::Front : Looks::Pose::Aside;
        looks.plume = m_oHouse.cloth;
        looks.mood = m_bSits ? Beaten : m_bCheers ? (m_iMan == 2 ? Smile : Laugh) : m_bStrikes ? Fierce : looks.mood;
        if (isMage()) {
            looks.headgear = Looks::Headgear::PointedHat;
            looks.gear = m_oHouse.cloth;
            if (looks.isWoman()) {
                // Longer hair would look like a beard from afar.
                looks.hair = Looks::Hair::Short;
            } else {
                looks.age = Looks::Age::Old;
                looks.hairInk = &kGrey;
                looks.beard = Looks::Beard::Flowing;
            }
        } else if (isTownsman()) {
            looks.mood = m_bCheers ? Laugh : Smile;
            if (looks.isWoman()) {
                looks.hair = m_iMan == 1 ? Looks::Hair::Bun : Looks::Hair::Short;
                looks.headgear = m_iMan == 0 ? Looks::Headgear::Kerchief : Looks::Headgear::Bare;
            } else if (m_iMan != 1) {
                looks.headgear = Looks::Headgear::FeatherCap;
            }
        } else if (m_eKind == Kind::Scout) {
            looks.headgear = Looks::Headgear::Hood;
            looks.beard = Looks::Beard::Shaven;
            if (!m_bCheers) looks.mark = Looks::Mark::Mask;
        } else if (isArcher() && !m_oHouse.isArmoured && looks.headgear != Looks::Headgear::Bare && m_iMan != 1) {
            // Not every archer likes hoods.
            looks.headgear = Looks::Headgear::Hood;
        }
        if (looks.headgear == Looks::Headgear::Hood) looks.gear = m_oHouse.cloth;
        return looks;
    }

    // Brush and house are borrowed and must outlive this object; here it never lives longer than
    // the statement that makes it.
    Brush& m_oBrush;
    const House& m_oHouse;
    Kind m_eKind;
    /// Neighbours fight each in his own way.
    int m_iMan;
    Pose m_ePose;
    // These three are taken from the pose for short. At most one is true, and Banner and Torch
    // leave all of them false.
    bool m_bStrikes;
    bool m_bCheers;
    bool m_bSits;
};

}  // namespace warriors

namespace {

/// The sun stands high on the left: helmets and shoulders shine, and legs lie in the shade of the body.
void inDaylight(Brush& brush, const std::function<void()>& paint) {
    brush.lit(paint, [&] { brush.graded({26, 14}, 0x9a9486, {64, 94}, 0x585a66); });
}

}  // namespace

void fighter(Brush& brush, int number, Pose pose) {
    const House house = houseOf(number);
    // Those who sit bring their own shadow in kneeling().
    if (pose != Pose::Sits) {
        // It falls away from the sun, and is darkest where he stands.
        brush.ellipse({54, warriors::kFeet + 0.6f}, 38, 4.2f).fillOut(0x0c0a18, 0x0c0a18, 0.5f, 0);
        brush.ellipse({47, warriors::kFeet}, 24, 2.4f).fillOut(0x0c0a18, 0x0c0a18, 0.6f, 0);
    }
    inDaylight(brush, [&] {
        // The last value works from the left: the remainder by kOnSide, divided by kNeighbour, and
        // of that the remainder by 3, which keeps any number from 0 on within the tables.
        warriors::Warrior(brush, house, warriors::kindOf(number), pose, number % kOnSide / kNeighbour % 3).paint();
    });
}

void neighbour(Brush& brush, int who, Pose pose) {
    constexpr auto kMan = Looks::Sex::Man;
    constexpr auto kWoman = Looks::Sex::Woman;
    constexpr auto folk = [](const Ink& cloth, const Ink& vest, const Ink& skin, const Ink& hair, Looks::Beard beard,
                             const Ink& hat, Looks::Sex sex) {
        // The vest goes where soldiers have their metal, for torso() takes a townsman's chest from
        // there.
        House one{&cloth, &vest, &skin, &hair, Looks::Chest::Jerkin, beard, Looks::Headgear::Bare, &hat};
        one.sex = sex;
        return one;
    };
    using enum Looks::Beard;
    // Built once, on the first call. Men and women alternate, and since six is twice three, each
    // keeps the same manner: 3 is a woman of manner 0, with a kerchief, and 4 a man of manner 1,
    // without a feather cap.
    static const std::array kFolk{folk(kLeaf, kLeather, kFair, kWood, Full, kWine, kMan),
                                  folk(kAmethyst, kCloth, kFair, kRed, Shaven, kGold, kWoman),
                                  folk(kTurquoise, kThatch, kTanned, kCoal, Moustache, kNavy, kMan),
                                  folk(kWine, kThatch, kBrown, kCoal, Shaven, kCloth, kWoman),
                                  folk(kThatch, kWood, kFair, kGrey, Flowing, kLeaf, kMan),
                                  folk(kNavy, kCloth, kFair, kBlond, Shaven, kRuby, kWoman)};
    brush.ellipse({46, warriors::kFeet}, 26, 4).fillOut(0, 0, 0.55f, 0);
    // After the sixth they start again, so 7 is the same as 1. The number must not be negative.
    warriors::Warrior(brush, kFolk[static_cast<size_t>(who) % kFolk.size()], warriors::Kind::Townsman, pose, who % 3)
        .paint();
}

namespace {

bool isEngine(int number) {
    // Two ways to be an engine: a remainder by kNeighbour below kWall, or a hundreds digit of 3 or
    // more. kindOf() knows neither, so this has to be asked first.
    return number % kNeighbour < kWall || number / 100 % 10 >= 3;
}

}  // namespace

void warrior(Brush& brush, int number, Pose pose) {
    const float height = brush.height();
    const float middle = brush.width() / 2;
    if (isEngine(number)) {
        const float wide = height * 0.84f;
        brush.ellipse({middle, height * 0.94f}, wide / 2, height * 0.05f).fillOut(0, 0, 0.5f, 0);
        // At a height of 100 the place is 84 wide and 109 high and starts at 1.2, so it runs
        // beyond the lower edge.
        paintEngine(brush, number, {middle - wide / 2, height * 0.97f - wide * 1.14f, wide, wide * 1.3f});
        return;
    }
    // A square as high as the picture, set in its middle: in 150 by 100 it starts at 25.
    brush.within({middle - height / 2, 0, height, height}, [&] { fighter(brush, number, pose); });
}

void leaderOfMen(Brush& brush, int number) {
    // Fixed, whatever the height of the picture: in one of 120 the upper 80 of the place lie above
    // it, and he still stands near the lower edge.
    constexpr float kSize = 200;
    // The cloth blows before him.
    const Rect place{0, brush.height() - kSize, kSize, kSize};
    brush.within(place, [&] {
        // Both sides of the choice must have one type, and fighter() returns nothing; hence the
        // cast. The engine's place has nearly the size it gets in warrior() at a height of 100.
        isEngine(number) ? static_cast<void>(paintEngine(brush, number, {18, -2, 84, 109}))
                         : fighter(brush, number, Pose::Banner);
    });
}

}  // namespace people

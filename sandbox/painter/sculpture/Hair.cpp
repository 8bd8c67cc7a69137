/*
 * Builds a figure's hair as bodies of a sculpture. A scalp of short hair comes first, then one
 * style, picked from a table by the kind of hair, lays locks over it; a head wrapped in cloth gets
 * two locks at the temples instead. The styles hand their locks to `add`, which trims, thins or
 * drops them below a hat, while `mane` and `plait` shape bodies of their own. The points of a lock
 * may be told as directions from the skull, as places in the head's numbers, or as places in the
 * chest's that are turned into the head's.
 */
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Locks.h"

namespace sculpture {

namespace {

/// Whether a headgear presses the hair below it flat.
bool isCovered(const Looks& looks) {
    using enum Looks::Headgear;
    // The four that leave hair free are listed, so a headgear new to the enumeration counts as
    // covering until it is added here.
    return looks.headgear != Bare && looks.headgear != Crown && looks.headgear != Circlet && looks.headgear != Antlers;
}

/// Hair falls behind the plates of such a helmet.
bool hasCheekPlates(const Looks& looks) {
    return looks.headgear == Looks::Headgear::Helmet || looks.headgear == Looks::Headgear::Wings;
}

// Keeps references, so sculpture, bones and looks have to outlast it. Positive y is up, positive z
// is towards the face, and x is multiplied by a side to mirror a lock.
class Hairdo {
public:
    Hairdo(Sculpture& sculpture, const Bones& bones, const Looks& looks)
        : m_oSculpture(sculpture), m_oBones(bones), m_oLooks(looks), m_isCovered(isCovered(looks)) {}

    // A wrapped head has its scalp too, but leaves before the table is read, so its kind of hair
    // makes no difference. The table's first row belongs to `Short`: a new kind needs its row at
    // the same place as in the enumeration, and `Bald` has none.
    void paint() {
        scalp();
        if (isWrapped()) return temples();
        using Style = void (Hairdo::*)();
        /// In the order of the kinds of hair, after the bald.
        constexpr std::array<Style, 7> kStyles{&Hairdo::cropped, &Hairdo::falling, &Hairdo::wild, &Hairdo::bun,
                                               &Hairdo::braids,  &Hairdo::slick,   &Hairdo::swept};
        (this->*rowFor(kStyles, m_oLooks.hair, Looks::Hair::Short))();
    }

private:
    /// Cloth around the head hides nearly all hair.
    bool isWrapped() const {
        return m_oLooks.headgear == Looks::Headgear::Hood || m_oLooks.headgear == Looks::Headgear::Kerchief;
    }
    /// So far above the skull, or below a hat.
    Vector on(const Vector& towards, float high) const {
        // Below a hat the height is taken away where the unit direction's y is 0.05 or more, and
        // is whole from -0.45 down. So {0.7, 0.6, 0.7} lies on the skull whatever its height,
        // while {0.35, -0.8, -0.85}, with a unit y of -0.66, keeps all of it.
        const float free = m_isCovered ? smooth(0.05f, -0.45f, towards.unit().y) : 1;
        return aboveSkull(towards, high * free);
    }
    /// Told in the chest's numbers: hair falls straight down, however the head is turned.
    Vector fall(const Vector& at) const {
        // It lies on a fur.
        const float over = m_oLooks.hasFur() ? 6.5f * smooth(24, 4, at.y) : 0;
        // At y 4 or lower a fur pushes by the full 6.5: a point in front moves 6.5 forwards, one
        // behind moves 3.9 backwards, and both rise by 0.65. From y 24 up nothing changes.
        const Vector by{0, 0.1f * over, at.z > 0 ? over : -0.6f * over};
        return m_oBones.head.in(m_oBones.chest.out(at + by));
    }
    /// Pelts hide all hair that is further behind.
    float hiddenBehind() const { return m_oLooks.headgear == Looks::Headgear::Pelt ? 1.0f : -100.0f; }
    // Takes the points by value, as it may cut them; they are in the head's numbers, from root to
    // tip. Below a hat, points are dropped from the root as long as the next one is still above
    // the brim: heights of 12, 9, 4 and -8 become 9, 4 and -8, so the lock still comes out from
    // under the hat. Two points at least are left.
    void add(std::vector<Vector> through, float width, float thick, float root = 0.5f, float taper = 3) {
        if (m_isCovered) {
            // What lies below the hat isn't seen.
            constexpr float kBrim = 7;
            while (through.size() > 2 && through[1].y > kBrim) through.erase(through.begin());
            // A lock that ends above 5.5 is left out whole. With a pelt, so is one whose end lies
            // behind z 1; otherwise the limit of -100 is far behind the places used here.
            if (through.back().y > kBrim - 1.5f || through.back().z < hiddenBehind()) return;
        }
        lock(m_oSculpture, m_oBones.head, *m_oLooks.hairInk,
             {.through = std::move(through),
              .width = width,
              .thick = m_isCovered ? 0.6f * thick : thick,
              .root = root,
              .taper = taper,
              .isNear = !m_oLooks.isAfar});
    }

    void scalp();
    void temples();
    /// What is seen between the neck and long hair.
    void mane(float down);
    /// Combed backwards over the ears.
    void sides(float high);
    void cropped();
    void falling();
    void curtain(float side);
    /// From a parting over the forehead to both temples.
    void fringe();
    void wild();
    void bun();
    void braids();
    void plait(const std::vector<Vector>& through);
    /// Fine locks that came loose from what is bound.
    void loosened();
    void slick();
    void swept();

    Sculpture& m_oSculpture;
    const Bones& m_oBones;
    const Looks& m_oLooks;
    bool m_isCovered;
};

/// Short hair below all others, which thins out at its line.
void Hairdo::scalp() {
    Body& body =
        m_oSculpture.add(m_oBones.head, {.kind = Stuff::Kind::Hair, .colour = colour(m_oLooks.hairInk->middle)});
    const Chisel chisel(body);
    chisel.ball({0, 3.7f, -1.4f}, {7.75f, 8.3f, 9.4f});
    chisel.add(2).ball({0, -3, -4.2f}, {5.9f, 5.5f, 4.6f});
    chisel.carve(0.5f).ball(kFace, kFaceSize).ball({0, -9.5f, 3}, {12, 7, 8});
    body.dye = [skin = colour(m_oLooks.skin->middle), dark = colour(m_oLooks.hairInk->dark)](const Vector& at,
                                                                                             Stuff& stuff) {
        // The step towards skin comes last, so where `hairline` is 0 nothing of the strands is
        // left.
        stuff.colour =
            stuff.colour.towards(dark, 0.3f + 0.3f * strand(0.5f * at.x, 1)).towards(skin * 0.8f, 1 - hairline(at));
    };
}

// Three locks on each side run backwards, the last one down to the nape. The upper two start at
// -0.6, within the skull, so that their roots don't show. The nape's lock can end in `aboveSkull`,
// as `on` wouldn't lower it there even below a hat.
void Hairdo::sides(float high) {
    for (const float side : kBothSides) {
        add({on({side * 0.8f, 0.5f, 0.5f}, -0.6f), on({side * 0.98f, 0.45f, -0.2f}, high),
             on({side * 0.5f, 0.35f, -0.9f}, high)},
            2.5f, 0.9f, 0.8f);
        add({on({side * 0.94f, 0.1f, 0.38f}, -0.6f), on({side, 0.02f, -0.25f}, high),
             on({side * 0.55f, -0.1f, -0.9f}, high)},
            2.5f, 0.9f, 0.8f);
        add({on({side * 0.95f, -0.2f, -0.3f}, 0.2f), on({side * 0.75f, -0.4f, -0.7f}, 0.6f * high),
             aboveSkull({side * 0.35f, -0.8f, -0.85f}, 0.8f)},
            2.3f, 0.8f, 0.8f);
    }
}

// After the sides, all locks start at one whorl: three go down the back and five forwards. Taking
// 0.2 from x at their ends combs the front to one side, so the one at 0.6 ends at 0.4.
void Hairdo::cropped() {
    sides(0.7f);
    const Vector whorl{0.15f, 0.85f, -0.55f};
    for (const float x : {-0.7f, 0.7f, 0.0f})
        add({on(whorl, 0.2f), on({x, 0.6f, -0.7f}, 1.2f), on({0.9f * x, 0.1f, -0.95f}, 1)}, 2.8f, 1.1f);
    for (const float x : {0.6f, 0.3f, -0.05f, -0.4f, -0.72f})
        add({on(whorl, 0.6f), on({x, 0.95f, 0.1f}, 1.9f), on({x, 0.8f, 0.65f}, 2.4f),
             on({x - 0.2f, 0.56f, 0.88f}, 1.3f)},
            2.3f, 1.2f);
}

// Stands in for a style below cloth, and ends the bun below a hat. It calls `lock` itself, so the
// thickness stays 0.7, which `add` would press to 0.42.
void Hairdo::temples() {
    for (const float side : kBothSides) {
        lock(m_oSculpture, m_oBones.head, *m_oLooks.hairInk,
             {.through = {{side * 4.2f, 7, 5}, {side * 7, 3.5f, 4.6f}, {side * 7.5f, -2, 3.4f}, {side * 6.8f, -6, 4}},
              .width = 1.5f,
              .thick = 0.7f});
    }
}

void Hairdo::mane(float down) {
    Body& body =
        m_oSculpture.add(m_oBones.head, {.kind = Stuff::Kind::Hair, .colour = colour(m_oLooks.hairInk->middle)});
    const Chisel chisel(body);
    // It leaves the neck free.
    chisel.ball({0, -3, -7.5f}, {10.2f, 11.5f, 4.8f});
    // The lower ball reaches 7 beyond both -8 and `down`, which has to lie below -8 for `half` to
    // be positive. For -15, `half` is 3.5 and the middle -11.5, so it spans from -1 to -22.
    const float half = (-8 - down) / 2;
    chisel.add(3).ball({0, down + half, -9.5f}, {8.2f, half + 7, 4.2f});
    body.dye = [ink = *m_oLooks.hairInk](const Vector& at, Stuff& stuff) {
        comb(stuff, {.across = at.x, .along = 0.3f, .way = {0.02f * at.x, -1, 0}}, ink, 2);
        stuff.colour = stuff.colour.towards(colour(ink.dark), 0.45f);
    };
}

// The mane ends at a place on the back, told in the chest's numbers, so its length fits however
// the head is held.
void Hairdo::falling() {
    mane(fall({0, 2, -11}).y);
    for (const float side : kBothSides) curtain(side);
    if (m_oLooks.isWoman() && !m_isCovered) fringe();
}

void Hairdo::fringe() {
    for (const float over : {0.0f, 0.13f}) {
        add({on({0.3f, 0.78f + over, 0.75f - over}, 0.2f),
             on({-0.1f, 0.7f + over, 0.9f}, 1.5f),
             on({-0.52f, 0.42f + over, 0.86f}, 1.4f),
             on({-0.86f, 0.08f + over, 0.62f}, 1.5f),
             {-8, -3.5f, 5.2f - 9 * over},
             {-8.6f, -8, 5.4f - 9 * over}},
            1.8f, 0.9f, 0.6f, 5);
        add({on({0.3f, 0.78f + over, 0.75f - over}, 0.2f),
             on({0.56f, 0.62f + over, 0.82f}, 1.2f),
             on({0.82f, 0.26f + over, 0.66f}, 1.3f),
             on({0.96f, -0.1f + over, 0.46f}, 1.5f),
             {8, -4, 4.6f - 8 * over},
             {8.6f, -8.5f, 4.8f - 8 * over}},
            1.7f, 0.9f, 0.6f, 5);
    }
}

/// Many fine locks, from behind the ear to the temple, which fall in waves onto the shoulder.
void Hairdo::curtain(float side) {
    // Not multiplied by the side, so both curtains leave the same line on the crown.
    constexpr float kParting = 0.22f;
    constexpr int kLocks = 9;
    const float back = hasCheekPlates(m_oLooks) ? 1.0f : 0.0f;
    const float full = m_oLooks.isWoman() ? 0.6f : 0.0f;
    for (int i = 0; i < kLocks; ++i) {
        const float front = static_cast<float>(i) / (kLocks - 1);
        // Every other one lies on its neighbours, is longer, and swings the other way.
        const float wave = i % 2 == 0 ? 1.0f : 0.0f;
        // This is 0.7 to either side for women and otherwise 0.4. It is added, taken away and
        // added again at the three hanging points below, which makes the wave.
        const float swing = (wave - 0.5f) * (0.8f + full);
        // The last two points go through `fall`, so the ends stay on the shoulder when the head
        // turns. Before a fur lifts them, even locks end at -3 and odd ones at 2.
        add({on({kParting, 0.85f, between(-0.4f, 0.75f, front)}, 0.3f),
             on({side * 0.7f, 0.58f, between(-0.65f, 0.72f, front)}, 0.9f + full + 0.4f * wave),
             on({side * 0.98f, 0, between(-0.55f, 0.4f - 0.7f * back, front)}, 0.8f + full + 0.8f * wave),
             {side * (8 + full - 0.6f * front + swing), -8, between(-5.5f, 3 - 4 * back, front)},
             fall({side * (8.8f - 1.2f * swing), 7 - 2 * wave, between(-7, 5 - 6 * back, front)}),
             fall({side * (8.2f + 0.8f * swing), 2 - 5 * wave, between(-8, 7.5f - 9 * back, front)})},
            1.9f, 1.3f, 0.6f, 5);
    }
}

void Hairdo::wild() {
    mane(-15);
    constexpr float kTaper = 4;
    // Women's hair is fuller.
    const float full = m_oLooks.isWoman() ? 1.6f : 0;
    for (const float side : kBothSides) {
        // From behind to the front, each ends in a curl.
        for (const float z : {-0.65f, -0.2f, 0.2f}) {
            const float far = 8 * z - 1;
            add({on({0.1f, 0.95f, 0.5f * z}, 0.8f),
                 on({side * 0.75f, 0.72f, z}, 2.6f),
                 on({side, -0.05f, z}, 3.4f - std::abs(z)),
                 {side * (9.6f + 2 * z + full), -8, far},
                 {side * (11.5f - 2 * z + full), -12, far},
                 {side * (9.5f - 4 * z), -15 - 2 * z - full, far + 1.5f}},
                3.7f, 1.7f, 0.5f, kTaper);
        }
        add({on({0.1f, 0.9f, 0.3f}, 0.6f),
             on({side * 0.7f, 0.72f, 0.45f}, 2.8f),
             on({side * 1.02f, 0.1f, 0.36f}, 2.6f),
             {side * (8.7f + 0.5f * full), -5.5f, 3.4f},
             {side * (10.4f + full), -10.5f, 4.6f},
             {side * 8.2f, -14 - full, 5}},
            2.5f, 1.4f, 0.5f, kTaper);
        add({on({0.1f, 0.9f, -0.2f}, 0.8f), on({side * 0.6f, 0.85f, -0.4f}, 3), on({side, 0.55f, -0.5f}, 5)}, 3, 1.5f);
    }
    // Some fall over the forehead.
    for (const float x : {-0.62f, -0.3f, 0.08f, 0.45f})
        add({on({0.1f, 0.95f, -0.2f}, 0.8f), on({x, 0.92f, 0.35f}, 3), on({x, 0.65f, 0.78f}, 2.6f),
             on({x - 0.16f, 0.38f + 0.2f * std::abs(x), 0.95f}, 1.1f)},
            2.3f, 1.2f);
}

void Hairdo::bun() {
    sides(1.2f);
    const Vector knot{0, 0.95f, -0.35f};
    for (const float x : {-0.7f, -0.35f, 0.0f, 0.35f, 0.7f}) {
        add({on({x, 0.56f, 0.78f}, -0.7f), on({0.95f * x, 0.9f, 0.35f}, 2.4f), on(knot, 1.2f)}, 2.3f, 1, 0.8f);
        add({on({0.9f * x, 0, -0.95f}, 0.4f), on({0.8f * x, 0.6f, -0.8f}, 1), on(knot, 1.2f)}, 2.3f, 1, 0.8f);
    }
    if (m_isCovered) return temples();
    // Fine curls come loose at the temples.
    for (const float side : kBothSides)
        add({on({side * 0.74f, 0.5f, 0.62f}, 0.3f),
             {side * 8, 0, 4.4f},
             {side * 7, -5, 5},
             {side * 8.2f, -9, 4.6f},
             {side * 7.2f, -12, 5}},
            1.1f, 0.7f);
    // Three strands, 2.1 or about a third of a circle apart. Each has five points with 0.8 between
    // them, so it winds by 3.2, about half a circle, and climbs 4.4.
    for (const float turn : {0.0f, 2.1f, 4.2f}) {
        std::vector<Vector> coil;
        for (int i = 0; i < 5; ++i) {
            const float at = turn + 0.8f * static_cast<float>(i);
            coil.push_back(on(knot, 2) +
                           Vector{2.7f * std::cos(at), 1.1f * static_cast<float>(i), 2.7f * std::sin(at)});
        }
        add(coil, 2.4f, 2.2f);
    }
}

void Hairdo::braids() {
    sides(0.8f);
    constexpr float kParting = 0.1f;
    for (const float side : kBothSides) {
        // Four locks from the parting run together at one place, close to where the plait begins;
        // the two places have to be moved together.
        for (const float z : {0.62f, 0.25f, -0.15f, -0.55f})
            add({on({kParting, 0.8f, z}, 0.2f),
                 on({side * 0.6f, 0.7f, z}, 1.5f),
                 on({side * 0.98f, 0, 0.5f * z - 0.2f}, 1.4f),
                 {side * 7.2f, -4.5f, -3}},
                2.6f, 1.1f, 0.8f);
        // A fur collar would swallow them.
        if (m_oLooks.honour >= Looks::Honour::Cloak) {
            // Led backwards to z -16 instead of forwards to 12.5. The test above relies on the
            // order of the honours, as it takes in the cloak and what comes after it.
            plait({Vector{side * 8, -4, -3}, fall({side * 12, 10, -6}), fall({side * 11, 2, -13}),
                   fall({side * 9, -9, -16})});
            continue;
        }
        // Far enough outside that a turned head's mouth stays free.
        plait({Vector{side * 8, -4, -3}, fall({side * 11.2f, 9, -0.5f}), fall({side * 11.8f, 2, 7}),
               fall({side * 10.4f, -9, 12.5f})});
    }
    loosened();
}

void Hairdo::loosened() {
    // From afar they would flicker.
    if (m_oLooks.isAfar || m_isCovered) return;
    for (const float side : kBothSides) {
        add({on({side * 0.25f, 0.78f, 0.7f}, 0.6f),
             on({side * 0.62f, 0.5f, 0.8f}, 1.6f),
             {side * 7.7f, 0.5f, 5.4f},
             {side * 7.9f, -4, 5.8f},
             {side * 8.9f, -7.5f, 5.4f}},
            0.85f, 0.5f);
        add({on({side * 0.2f, 0.85f, 0.5f}, 1),
             on({side * 0.75f, 0.5f, 0.6f}, 2),
             on({side * 1.02f, 0, 0.4f}, 2.4f),
             {side * 9.2f, -3.5f, 3}},
            0.5f, 0.4f);
    }
}

void Hairdo::plait(const std::vector<Vector>& through) {
    constexpr int kLobes = 18;
    static constexpr Vector kSize{1.75f, 3.5f, 1.9f};
    struct Lobe {
        Vector middle;
        Vector way;
        float large;
    };
    Body& body =
        m_oSculpture.add(m_oBones.head, {.kind = Stuff::Kind::Hair, .colour = colour(m_oLooks.hairInk->middle)});
    std::vector<Lobe> lobes;
    for (int i = 0; i < kLobes; ++i) {
        const float share = static_cast<float>(i) / kLobes;
        const float aside = i % 2 == 0 ? 1.0f : -1.0f;
        const float large = between(1, 0.72f, share);
        // The lobes lean to the right and left by turns and shrink to about 0.74. Their lean of 37
        // degrees is the slant of `way`, as 0.6 / 0.8 is the tangent of that angle; change both
        // together, or the strands run across the shape.
        lobes.push_back({onWay(through, share) + Vector{aside * 1.1f * large, 0, 0}, {aside * 0.6f, 0.8f, 0}, large});
        Chisel(body).add(0.5f).ball(lobes.back().middle, kSize * large, {.lean = aside * 37});
    }
    // The lobes are copied into the dye, because the local list ends with this method. The nearest
    // one tells how the strands run at a point, so the list must not be empty.
    body.dye = [lobes, ink = *m_oLooks.hairInk](const Vector& at, Stuff& stuff) {
        const auto far = [&at](const Lobe& lobe) { return (at - lobe.middle).length(); };
        const Lobe& lobe = *std::ranges::min_element(lobes, {}, far);
        const Vector off = at - lobe.middle;
        const float across = off.x * lobe.way.y - off.y * lobe.way.x;
        // Light lies on its middle.
        const Vector front = (Vector{0, 0, 1} + lobe.way * (0.3f * off.dot(lobe.way))).unit();
        comb(stuff, {.across = across, .along = 0.6f, .way = lobe.way, .front = front}, ink, lobe.middle.y);
        // The furrows are what lies far from the nearest middle: from 1.5 to 2.9 times the lobe's
        // scale the colour darkens.
        stuff.colour = stuff.colour.towards(colour(ink.dark), 0.6f * smooth(1.5f, 2.9f, far(lobe) / lobe.large));
    };
    const Vector end = onWay(through, 0.97f);
    Chisel(m_oSculpture.add(m_oBones.head, {.kind = Stuff::Kind::Metal, .colour = colour(ink::kGold.middle)}))
        .ball(end, {1.5f, 1, 1.5f});
    add({end, end - Vector{0, 2.5f, -0.4f}, end - Vector{0, 5.5f, 0}}, 1.5f, 1.1f);
}

void Hairdo::slick() {
    sides(0.7f);
    // The roots lie within the skull at the brow, and x shrinks to 0.6 of itself, so the locks
    // draw together towards the nape.
    for (const float x : {-0.72f, -0.44f, -0.15f, 0.15f, 0.44f, 0.72f})
        add({on({x, 0.56f - 0.1f * std::abs(x), 0.8f}, -0.7f), on({x, 0.92f, 0.4f}, 1.3f),
             on({0.9f * x, 0.75f, -0.6f}, 1.1f), on({0.6f * x, -0.35f, -0.9f}, 0.8f)},
            2.2f, 0.9f, 0.8f);
}

/// From a parting over to the other side, where the wind has been in it.
void Hairdo::swept() {
    sides(0.5f);
    constexpr float kParting = 0.42f;
    int number = 0;
    // Each row sends a long lock over the crown to one side and a short one down the other. The
    // crown rises towards the brow, from 1.85 at z -0.75 to 3.55 at z 0.5.
    for (const float z : {-0.75f, -0.48f, -0.22f, 0.03f, 0.27f, 0.5f}) {
        // Every other one lies higher and ends sooner.
        const float over = number++ % 2 == 0 ? 0.0f : 0.45f;
        add({on({kParting, 0.8f, z}, 0.2f), on({0.1f, 0.95f, z + 0.1f}, 2.6f + z + over),
             on({-0.45f, 0.78f, z + 0.12f}, 2.7f + over), on({-0.84f, 0.38f + 0.2f * over, z + 0.05f}, 1.5f + over),
             on({-0.98f, 0.1f + 0.4f * over, z - 0.05f}, 0.8f + over)},
            1.9f, 1);
        add({on({kParting, 0.8f, z}, 0.2f), on({0.72f, 0.68f, z - 0.1f}, 1), on({0.97f, 0.2f, 0.8f * z - 0.3f}, 0.8f),
             on({0.86f, -0.2f, 0.5f * z - 0.6f}, 0.5f)},
            1.9f, 0.7f);
    }
    // The foremost rise before they fall to the temple.
    for (const float back : {0.0f, 0.16f})
        add({on({0.46f, 0.66f + back, 0.76f - back}, -0.2f), on({0.2f, 0.82f, 0.8f - back}, 2.8f + 2 * back),
             on({-0.25f, 0.78f, 0.84f - back}, 3.4f + 2 * back), on({-0.62f, 0.55f, 0.76f - back}, 2.6f + 2 * back),
             on({-0.82f, 0.26f - back, 0.66f - back}, 1.5f)},
            1.5f, 1);
    add({on({0.34f, 0.66f, 0.8f}, -0.2f), on({0.08f, 0.74f, 0.86f}, 2.4f), on({-0.25f, 0.6f, 0.9f}, 2.4f),
         on({-0.5f, 0.34f, 0.88f}, 1.2f)},
        1.5f, 0.8f);
    // Thin ones fall out of them.
    for (const float x : {-0.2f, -0.38f, -0.6f})
        add({on({0.2f, 0.74f, 0.84f}, 1), on({0.5f * x, 0.68f, 0.9f}, 3), on({x, 0.42f, 0.92f}, 2),
             on({x + 0.04f, 0.2f, 0.95f}, 0.7f)},
            0.55f, 0.45f);
}

}  // namespace

// Bald adds nothing, not even the scalp, and this test keeps `paint` from looking for a row that
// its table doesn't have.
void hair(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    if (looks.hair != Looks::Hair::Bald) Hairdo(sculpture, bones, looks).paint();
}

}  // namespace sculpture

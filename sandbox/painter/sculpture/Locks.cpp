/*
 * Shapes locks of hair and paints their strands. lock turns its points into sections, lays a strap
 * through them, adds a loose end and, if it is near, a stray hair, and leaves a dye behind. For a
 * spot on the lock the dye looks up the nearest bow, and comb turns the way across and along it
 * into light, dark and grain by a pattern of ridges. The pattern follows from a seed made of the
 * lock's own points, so the same lock looks the same each time.
 */
#include "sandbox/painter/sculpture/Locks.h"

namespace sculpture {

namespace {

constexpr Vector kSkull{0, 3.6f, -1.2f};
constexpr Vector kSkullSize{7.5f, 8.1f, 9.2f};

/// What is broad in its first half and ends in a tip.
float fullness(float root, float taper, float share) {
    // Grows from root to 1 over the first 0.4 of the way, while the second factor shrinks towards
    // the tip. With a taper of 2 that one is 0.75 halfway; at the tip it would be 0, and 0.06
    // keeps the section from vanishing, as Strands divides by its width.
    return between(root, 1, smooth(0, 0.4f, share)) * std::max(0.06f, 1 - std::pow(share, taper));
}

// Needs at least two points, since the shares are divided by the number of the last one.
std::vector<Section> sectionsOf(const Lock& lock) {
    const std::vector<Vector>& through = lock.through;
    const size_t last = through.size() - 1;
    std::vector<Section> sections;
    for (size_t i = 0; i <= last; ++i) {
        const Vector here = through[i];
        // Runs from the point before to the point after, and at both ends from or to the point
        // itself.
        const Vector way = (through[std::min(i + 1, last)] - through[i > 0 ? i - 1 : 0]).unit();
        const bool isTold = lock.front.length() > 0;
        // A front of length 0 means none was told, and the lock then faces away from the skull.
        // Below the skull's middle the height drops out, so hair that hangs down faces straight
        // outwards. What runs along the lock is taken off afterwards, which leaves the front at a
        // right angle to it.
        const Vector out = isTold ? lock.front : here - Vector{0, std::min(here.y, kSkull.y), kSkull.z};
        const float share = static_cast<float>(i) / static_cast<float>(last);
        // It rises flat out of the skin.
        sections.push_back({here, (out - way * out.dot(way)).unit(),
                            lock.width * fullness(lock.root, lock.taper, share),
                            lock.thick * fullness(0.25f, lock.taper, share)});
    }
    return sections;
}

/// A few hairs that leave a lock on one side before its tip.
std::vector<Section> looseEnd(const std::vector<Section>& lock, float side) {
    const Section& tip = lock.back();
    const Section& before = lock[lock.size() - 2];
    const Vector way = tip.at - before.at;
    const Vector aside = way.unit().cross(tip.front).unit() * (side * before.width);
    // On one side it ends before the lock's tip, on the other a little beyond it.
    const float far = side > 0 ? 0.8f : 1.08f;
    return {{before.at + aside * 0.5f, before.front, 0.3f * before.width, 0.5f * before.thick},
            {before.at + way * (0.6f * far) + aside * 0.55f, tip.front, 0.2f * before.width, 0.3f * before.thick},
            {before.at + way * far + aside * 0.5f, tip.front, 0.02f * before.width, 0.04f * before.thick}};
}

/// One that left it halfway, and stands out of it.
void strayHair(const Chisel& chisel, const std::vector<Section>& lock, float side) {
    constexpr float kLongest = 3;
    const size_t middle = lock.size() / 2;
    const Section& from = lock[middle];
    const Vector way = lock[std::min(middle + 1, lock.size() - 1)].at - from.at;
    const Vector aside = way.unit().cross(from.front).unit() * side;
    const Vector root = from.at + from.front * (0.8f * from.thick) + aside * (0.4f * from.width);
    // Goes 0.8 of the way to the next section, but no further than kLongest: for a way of 10 that
    // is 3 and not 8.
    const Vector tip = root + way.unit() * std::min(0.8f * way.length(), kLongest) + from.front * 0.3f + aside * 0.7f;
    chisel.add(0.1f).limb(root, tip, 0.12f, 0.03f);
}

/// Tells which hair of a lock is somewhere.
class Strands {
public:
    struct Hair {
        Combed combed;
        /// 1 at the lock's edges.
        float edge = 0;
    };

    explicit Strands(std::vector<Bow> bows) : m_vBows(std::move(bows)) {}

    // Tries all bows and keeps the nearest point, comparing squared distances. Across is measured
    // from the bow's middle line, with a sign, so the two halves of a lock get different strands.
    Hair at(const Vector& place) const {
        float nearest = 1e9f;
        Hair hair;
        for (size_t i = 0; i < m_vBows.size(); ++i) {
            const Bow& bow = m_vBows[i];
            const float share = bow.nearest(place);
            const Section section = bow.at(share);
            const Vector off = place - section.at;
            const float far = off.dot(off);
            if (far >= nearest) continue;
            nearest = far;
            const Vector way = bow.way(share).unit();
            const Vector aside = way.cross(section.front).unit();
            const float across = off.dot(aside);
            // Counts along the whole lock and not along one bow: halfway on the second of three it
            // is 1.5 / 3 = 0.5.
            const float along = (static_cast<float>(i) + share) / static_cast<float>(m_vBows.size());
            hair = {{across, along, way, section.front.unit()}, std::min(std::abs(across) / section.width, 1.0f)};
        }
        return hair;
    }

private:
    std::vector<Bow> m_vBows;
};

/// What strands form together, somewhere across a lock.
struct Ridge {
    /// From 0 between them to 1.
    float high;
    /// How steeply it rises there.
    float slope;
};

/// No two of them are alike: heights by chance, one for each number, with soft ways between them.
Ridge chance(float at) {
    // Mixes the number's bits, so neighbours get unrelated heights from 0 to 1, and the same
    // number gets the same height again. Below 0 it wraps, which is well defined for unsigned
    // numbers.
    const auto high = [](int number) {
        uint32_t mixed = static_cast<uint32_t>(number) * 0x9e3779b1u;
        mixed = (mixed ^ (mixed >> 15)) * 0x85ebca6bu;
        return static_cast<float>((mixed ^ (mixed >> 13)) & 0xffff) / 0xffff;
    };
    // Rounds down, also below 0, so that share stays from 0 up to 1.
    const float first = std::floor(at);
    const float share = at - first;
    const float from = high(static_cast<int>(first));
    const float rising = high(static_cast<int>(first) + 1) - from;
    // The slope is the derivative of the height and is 0 at whole numbers, so the pieces join
    // without a kink. From 0.2 to 0.8, halfway, the height is 0.5 and the slope 0.6 * 1.5 = 0.9.
    return {from + rising * share * share * (3 - 2 * share), rising * 6 * share * (1 - share)};
}

// Mixes three sizes of strands. Ten times the seed moves each lock to another stretch of the same
// endless row of heights.
Ridge ridgeAt(float across, float along, float seed, float dot) {
    // They wind a little, and part towards the tip.
    const float wound = across * (1 + 0.25f * along) + 0.2f * std::sin(5 * along + seed) + 10 * seed;
    /// So many in a centimetre, and how strong they are.
    struct Size {
        float many;
        float strong;
    };
    // From afar only broad strands are seen.
    const std::array kSizes{Size{1.3f, 0.3f}, Size{4.6f, 0.5f * smooth(0.36f, 0.16f, dot)},
                            Size{13, 0.6f * smooth(0.16f, 0.06f, dot)}};
    Ridge sum{0, 0};
    float all = 0;
    for (const Size& size : kSizes) {
        if (size.strong <= 0) continue;
        const Ridge one = chance(size.many * wound);
        sum.high += size.strong * one.high;
        sum.slope += 1.7f * size.strong * one.slope;
        all += size.strong;
    }
    // The broad strands keep a strength of 0.3 at any dot, so this never divides by 0. As a
    // weighted mean the height stays between 0 and 1.
    return {sum.high / all, sum.slope / all};
}

}  // namespace

// Stretches the direction to the skull's three half axes and then adds the height: {0, 1, 0} with
// a height of 1 gives {0, 3.6 + 8.1 + 1, -1.2}.
Vector aboveSkull(const Vector& towards, float high) {
    const Vector way = towards.unit();
    return kSkull + way * kSkullSize + way * high;
}

float hairline(const Vector& at) {
    const Vector off = at - kFace;
    // About 0 on the face's outline, below 0 inside it and above 0 in the hair.
    const float above = 7.5f * (Vector{off.x / kFaceSize.x, off.y / kFaceSize.y, off.z / kFaceSize.z}.length() - 1);
    // The way around the face, 0 above its middle. Strands counted along it make the edge ragged.
    const float round = 7.5f * std::atan2(off.x, off.y);
    return smooth(-0.5f, 0.9f, above + 1.3f * strand(2.3f * round, 2) * strand(0.7f * round, 4) - 0.3f);
}

// The three strengths add up to 0.5, so the result stays between 0 and 1.
float strand(float across, float seed) {
    return 0.5f + 0.22f * std::sin(7 * across + seed) + 0.18f * std::sin(17 * across + 2.3f * seed) +
           0.1f * std::sin(37 * across + 5.1f * seed);
}

// Reads stuff.dot to choose how fine the strands are, so that has to be set before.
void comb(Stuff& stuff, const Combed& hair, const Ink& ink, float seed) {
    const Ridge ridge = ridgeAt(hair.across, hair.along, seed, stuff.dot);
    const float isLight = 0.4f * ridge.high * smooth(0, 0.45f, hair.along);
    const float between = smooth(0.6f, 0.15f, ridge.high);
    // Dark lies between the ridges, more so towards the tip, and on the first quarter from the
    // root, where the light has not yet come in.
    const float isDark = (0.42f + 0.3f * smooth(0.5f, 1, hair.along)) * between + 0.4f * smooth(0.25f, 0, hair.along);
    stuff.colour = stuff.colour.towards(colour(ink.light), isLight).towards(colour(ink.dark), std::min(isDark, 0.8f));
    stuff.grain = hair.way - hair.front * (hair.rough + 0.75f * (ridge.high - 0.5f));
    stuff.lean = hair.way.cross(hair.front).unit() * (-0.26f * ridge.slope);
}

void lock(Sculpture& sculpture, const Place& place, const Ink& ink, const Lock& lock) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(ink.middle)});
    const std::vector<Section> sections = sectionsOf(lock);
    const Chisel chisel = Chisel(body).add(0.5f);
    chisel.strap(sections);
    // Each has strands of its own, of which some part from it.
    const Vector root = lock.through.front();
    // Takes in the root and the tip's x, so that locks from different places differ.
    const float seed = 3 * root.x + 2 * root.y + 5 * root.z + lock.through.back().x;
    const float side = std::sin(5 * seed) > 0 ? 1.0f : -1.0f;
    chisel.strap(looseEnd(sections, side));
    if (lock.isNear) strayHair(Chisel(body), sections, -side);
    // Holds copies, since the dye is used after the call. The loose end and the stray hair are
    // painted by the same bows, as the nearest part of the lock.
    body.dye = [strands = Strands(bowsThrough(sections)), seed, ink, rough = lock.rough, dark = colour(ink.dark)](
                   const Vector& at, Stuff& stuff) {
        Strands::Hair hair = strands.at(at);
        hair.combed.rough = rough;
        const float edge = hair.edge * hair.edge;
        // There it turns away from us, and its strands are as fine as dots.
        stuff.dot = stuff.dot / std::max(0.1f, 1 - edge);
        comb(stuff, hair.combed, ink, seed);
        stuff.colour = stuff.colour.towards(dark, 0.3f * edge);
        // After comb, which sets the lean anew. At the very edge a fifth of it remains.
        stuff.lean = stuff.lean * (1 - 0.8f * edge);
    };
}

}  // namespace sculpture

#include "sandbox/painter/sculpture/Face.h"
#include "sandbox/painter/sculpture/Locks.h"

namespace sculpture {

namespace {

/// So much of the skin's colour takes on another one.
void tint(Stuff& stuff, const Vector& by, float share) {
    stuff.colour = stuff.colour.towards(stuff.colour * by, share);
}

void blush(const Face& face, const Vector& at, Stuff& stuff) {
    const float x = std::abs(at.x);
    const float cheek = (0.78f + 0.1f * face.woman) * (1 - 0.45f * face.old) * bell(x, 4.3f, 2) *
                        bell(at.y, -3 + 0.5f * face.mood.cheeks, 1.7f);
    const float nose = at.z > 8 ? 0.7f * bell(x, 0, 1.2f) * bell(at.y, face.nose.y, 1.2f) : 0;
    const float ear = smooth(6.8f, 7.6f, x) * smooth(-5, -3, at.y);
    // Dark skin hides most of it.
    const float seen = 0.35f + 0.65f * smooth(0.1f, 0.4f, stuff.colour.y);
    tint(stuff, {1.08f, 0.48f, 0.42f}, seen * (cheek + nose + 0.5f * ear));
    // Not the temple before it.
    stuff.thin = 0.7f * ear * bell(at.z, -0.6f, 1) + 0.5f * nose;
}

/// No skin is of one colour: blood shows through it in soft spots, and less so on a forehead.
void mottled(const Vector& at, Stuff& stuff) {
    const float broad = std::sin(1.7f * at.x + 1.3f * std::sin(1.1f * at.y)) * std::sin(1.9f * at.y + 0.8f * at.x);
    const float fine = std::sin(5.3f * at.x + 2 * std::sin(3.1f * at.y)) * std::sin(4.7f * at.y + 1.9f * at.x);
    tint(stuff, {1.02f, 0.78f, 0.72f}, 0.34f * smooth(-1, 1, 0.6f * broad + 0.4f * fine));
    // Pores are seen from nearby only.
    const float pores = std::sin(13 * at.x + 2 * std::sin(9 * at.y)) * std::sin(14 * at.y + 2 * std::sin(8 * at.x));
    tint(stuff, {0.84f, 0.74f, 0.7f}, 0.2f * smooth(0.14f, 0.05f, stuff.dot) * smooth(0.1f, 1, pores));
    tint(stuff, {1.02f, 1, 0.86f}, 0.5f * smooth(3, 6, at.y));
}

/// Beside and below the nose, the lip and the cheek bones the face turns away from the light.
void form(const Face& face, const Vector& at, Stuff& stuff) {
    if (at.z < 1 || at.y < -13) return;
    const float x = std::abs(at.x);
    const float bridge = smooth(2.4f, 0.8f, at.y) * smooth(face.nose.y - 0.6f, face.nose.y + 0.4f, at.y);
    const float besideNose = bridge * bell(x, 1.35f, 0.5f);
    const float belowNose = bell(x, 0, 1.2f) * bell(at.y, face.nose.y - 1.25f, 0.5f);
    const float belowLip = bell(x, 0, 1.5f) * bell(at.y, face.lowerLip(0.0f) - 1.55f, 0.45f);
    const float hollow = bell(at.y + 0.55f * (x - 5), -5.4f, 1.5f) * smooth(3.4f, 5.4f, x);
    const float temple = smooth(5.2f, 7, x) * smooth(-1, 2, at.y);
    tint(stuff, {0.8f, 0.66f, 0.6f},
         0.22f * besideNose + (0.45f - 0.25f * face.woman) * belowNose + 0.4f * belowLip +
             (1 - 0.6f * face.woman) * std::clamp(0.6f - 0.2f * face.own.cheeks, 0.4f, 1.0f) * hollow + 0.35f * temple);
    const float nostril = at.z > 6 ? bell(x, 0.62f, 0.3f) * bell(at.y, face.nose.y - 0.95f, 0.3f) : 0;
    tint(stuff, {0.3f, 0.16f, 0.14f}, (0.9f - 0.4f * face.woman) * nostril);
}

/// The folds of an old face are dark in any light, and where they are too fine to throw a shadow.
void furrows(const Face& face, const Vector& at, Stuff& stuff) {
    if (face.old > 0.5f) tint(stuff, {0.54f, 0.35f, 0.31f}, std::min(2.8f * foldsAt(face, at), 1.0f));
}

/// The jaw shades the neck, which sets the face off.
void belowJaw(const Face& face, const Vector& at, Stuff& stuff) {
    const float jaw = face.chin.y - 0.8f + 0.66f * (face.chin.z - at.z);
    const float isBelow = smooth(0, 1.8f, jaw - at.y) * smooth(-24, -12, at.y);
    tint(stuff, {0.74f, 0.5f, 0.48f}, 0.6f * isBelow);
}

/// Where a shaven beard grows again.
void stubble(const Face& face, const Vector& at, Stuff& stuff) {
    const float low = smooth(-3.6f, -5.6f, at.y) * smooth(-14, -11, at.y) * smooth(-2, 1, at.z);
    const float beside = smooth(0.6f, 1.4f, std::hypot(0.4f * at.x, at.y - face.mouthHeight));
    tint(stuff, {0.56f, 0.6f, 0.66f}, face.stubble * low * beside);
}

/// They fill what the locks of a short beard leave free.
void shortHairs(const Face& face, const Vector& hair, const Vector& at, Stuff& stuff) {
    if (!face.isTrimmed || at.z < 0) return;
    const float x = std::abs(at.x);
    const float line = face.mouthHeight + 0.5f + 0.3f * std::max(x - 2.6f, 0.0f);
    const float beside = smooth(0.75f, 1.25f, std::hypot(0.42f * at.x, at.y - face.mouthHeight + 0.2f));
    const float isThere = smooth(0.7f, -0.9f, at.y - line) * smooth(-13, -11, at.y) * beside;
    const float tuft = strand(0.7f * at.x, 1) * strand(0.3f * at.x + 0.25f * at.y, 4);
    stuff.colour = stuff.colour.towards(hair * between(0.6f, 1.3f, smooth(0.1f, 0.5f, tuft)), 0.92f * isThere);
    stuff.gloss -= 0.8f * isThere;
}

/// The first hairs grow singly out of the forehead and the temples.
void firstHairs(const Vector& hair, const Vector& at, Stuff& stuff) {
    const float isThere = smooth(-1, 1, at.y) * smooth(1, 2.5f, at.z);
    if (isThere > 0) stuff.colour = stuff.colour.towards(hair, 0.75f * isThere * hairline(at));
}

void lipstick(const Face& face, const Vector& at, Stuff& stuff) {
    const float along = std::abs(at.x) / face.mouthWidth;
    if (at.z < 5 || along > 1.05f || std::abs(at.y - face.mouthHeight) > 4) return;
    // They run out finely towards the corners.
    const float full = std::pow(std::max(0.0f, 1 - along * along), 0.8f) * face.own.lips;
    const float upper = face.upperLip(at.x) + 0.74f * full * (1 - 0.28f * bell(at.x, 0, 0.4f));
    const float round = std::sqrt(std::max(0.0f, 1 - along * along)) * face.own.lips;
    const float lower = face.lowerLip(at.x) - 0.98f * between(full, round, 0.5f);
    const float isLip = smooth(0.09f, -0.12f, std::max(at.y - upper, lower - at.y)) * smooth(1.04f, 0.9f, along);
    const float red = isLip * (0.42f + (0.42f - 0.4f * face.old) * face.woman);
    const bool isUpper = at.y > face.upperLip(at.x);
    tint(stuff, isUpper ? Vector{0.55f, 0.14f, 0.2f} : Vector{0.8f, 0.2f, 0.28f}, red);
    stuff.gloss = between(stuff.gloss, (isUpper ? 0.05f : 0.3f) * red, isLip);
    const float within = std::min(face.upperLip(at.x) - at.y, at.y - face.lowerLip(at.x));
    // Where they meet it is dark, and most so in the corners.
    const float line = smooth(-0.15f, 0, within) * smooth(1.04f, 0.94f, along);
    stuff.colour = stuff.colour.towards(colour(0x4a1614), 0.9f * line);
    tint(stuff, {0.62f, 0.4f, 0.38f}, 0.7f * bell(along, 1, 0.12f) * bell(within, 0, 0.5f));
}

/// Around the eyes the skin is thin; who was beaten has a black one.
void sockets(const Face& face, const Vector& at, Stuff& stuff) {
    const float aside = std::abs(at.x) - face.eye.x;
    if (at.z < 3 || std::abs(aside) > 4) return;
    const float round = bell(aside, 0, 2.4f);
    const float lid = round * bell(at.y, face.eye.y + 1.5f, 0.9f);
    tint(stuff, {0.85f, 0.58f, 0.56f}, (0.3f + 0.35f * face.woman) * lid);
    tint(stuff, {0.8f, 0.62f, 0.66f}, 0.45f * face.old * round * bell(at.y, face.eye.y - 1.9f, 0.7f));
    if (face.isBeaten && at.x * face.nearSide > 0)
        tint(stuff, {0.24f, 0.09f, 0.25f}, 0.5f * smooth(3.1f, 1.2f, std::hypot(aside - 0.2f, at.y + 0.9f)));
}

/// The upper lid's edge is dark below the lashes.
void lidEdge(const Face& face, const Vector& at, Stuff& stuff) {
    const Vector out{std::abs(at.x) - face.eye.x, at.y - face.eye.y, at.z - face.eye.z};
    const float far = out.length();
    if (out.z < 0 || far > face.ball + 1) return;
    const Vector on = out * (face.ball / far);
    const float above = on.y - face.upperLid(on.x);
    const float isThere =
        smooth(0.16f, 0.06f, above) * smooth(-0.3f, -0.1f, above) * smooth(1.1f, 0.9f, std::abs(on.x / face.slit));
    // A thick lid is bare in front.
    stuff.colour = stuff.colour.towards(colour(0x2c1611), 0.9f * isThere * smooth(0.6f, 0.3f, far - face.ball));
}

/// A line between two places of the face; 1 in its middle.
float cut(const Vector& at, const Point& from, const Point& to, float thick) {
    const Point way = to - from;
    const Point off = Point{at.x, at.y} - from;
    const float share = std::clamp((off.x * way.x + off.y * way.y) / (way.x * way.x + way.y * way.y), 0.0f, 1.0f);
    const float ends = 0.3f + 0.7f * std::sqrt(std::sin(3.14f * share));
    return smooth(thick * ends, 0.4f * thick * ends, (off - way * share).length());
}

/// Small spots in a grid whose places are moved a little.
float freckle(const Vector& at) {
    constexpr float kGrid = 0.62f;
    const float column = std::round(at.x / kGrid);
    const float row = std::round(at.y / kGrid);
    const float chance = std::sin(12.9f * column + 78.2f * row) * 43.7f;
    const float aside = 0.16f * std::sin(9 * chance);
    const float up = 0.16f * std::sin(17 * chance);
    const float far = std::hypot(at.x - column * kGrid - aside, at.y - row * kGrid - up);
    const float large = 0.07f + 0.06f * std::sin(5 * chance);
    return smooth(large + 0.06f, large - 0.02f, far);
}

/// As three fingers leave it below the eyes.
float warPaint(const Vector& at) {
    if (at.z < 2) return 0;
    const Vector half{std::abs(at.x), at.y, at.z};
    return std::max({cut(half, {2.5f, -2.1f}, {3.2f, -5}, 0.55f), cut(half, {3.8f, -2.1f}, {4.4f, -5.6f}, 0.6f),
                     cut(half, {5.1f, -1.9f}, {5.5f, -4.8f}, 0.6f)});
}

/// Of the ground that he has fallen on.
float dust(const Face& face, const Vector& at) {
    if (at.z < 2) return 0;
    const float x = at.x * face.nearSide;
    const float grain = strand(0.8f * at.x + 0.3f * at.y, 3);
    return (0.3f + 0.5f * grain) *
           std::max(bell(x, 4, 1.3f) * bell(at.y, -4.2f, 1), bell(x, -2.4f, 1.4f) * bell(at.y, 5, 0.8f));
}

void marks(const Face& face, const Vector& at, Stuff& stuff) {
    // It is old and pale.
    tint(stuff, {0.95f, 0.58f, 0.54f}, scar(face, at));
    if (face.isBeaten) tint(stuff, {0.5f, 0.42f, 0.36f}, dust(face, at));
    const float x = std::abs(at.x);
    if (face.mark == Looks::Mark::Freckles && at.z > 4) {
        const float where = bell(x, 2.6f, 2.2f) * bell(at.y, -2.9f, 1.3f);
        tint(stuff, {0.62f, 0.38f, 0.26f}, 0.9f * smooth(0.25f, 0.6f, where) * freckle(at));
    }
    if (face.mark == Looks::Mark::Paint) stuff.colour = stuff.colour.towards(colour(0xa81e16), 0.88f * warPaint(at));
}

/// Darker than the hair; on dark skin light ones are to be seen.
Vector browInk(const Looks& looks) {
    const Vector hair = colour(looks.hairInk->middle);
    const float dark = smooth(0.3f, 0.15f, colour(looks.skin->middle).y);
    // Light on skin would redden them. They are seen to grow white in old age.
    const float light = looks.age == Looks::Age::Old ? 0.42f : 0.16f;
    return hair * Vector{0.8f, 1, 1.05f} * between(light, 0.7f, dark);
}

}  // namespace

float scar(const Face& face, const Vector& at) {
    if (at.z < 2 || face.mark != Looks::Mark::Scar) return 0;
    const Vector near{at.x * face.nearSide, at.y, at.z};
    return std::max(cut(near, {4.4f, 4.6f}, {3.7f, 1.2f}, 0.2f), cut(near, {3.9f, -2}, {4.6f, -5.4f}, 0.2f));
}

float browAt(const Face& face, const Vector& at, float dot) {
    if (at.z < 1 || at.y < 0 || at.y > 6) return 0;
    const float along = (std::abs(at.x) - 1) / 5;
    const float share = std::clamp(along, 0.0f, 1.0f);
    const float thick = 0.54f * face.own.brows * (0.62f + 0.9f * share - 1.45f * share * share * share);
    const float middle = face.brow(share, at.x > 0 ? 1.0f : -1.0f);
    // Its hairs grow outwards, upright at its inner end, and stand apart at its edges.
    const float off = at.y - middle;
    const float fine = (1 - 0.6f * face.woman) * smooth(0.14f, 0.05f, dot);
    const float hair =
        fine > 0 ? between(0.6f, strand(2.1f * std::abs(at.x) - between(0.8f, 2.5f, share) * off, 2), fine) : 0.6f;
    const float dense = smooth(0.1f, -0.12f, std::abs(off) - thick * (1.05f + 0.15f * hair));
    return dense * smooth(-0.1f, 0.14f, along) * smooth(1.06f, 0.85f, along);
}

Body::Dye complexion(const Face& face, const Looks& looks) {
    const Vector hair = browInk(looks);
    const bool isBald = looks.hair == Looks::Hair::Bald;
    return [face, hair, isBald, beard = colour(looks.hairInk->middle) * 0.8f](const Vector& at, Stuff& stuff) {
        blush(face, at, stuff);
        mottled(at, stuff);
        form(face, at, stuff);
        sockets(face, at, stuff);
        furrows(face, at, stuff);
        belowJaw(face, at, stuff);
        stubble(face, at, stuff);
        shortHairs(face, beard, at, stuff);
        if (!isBald) firstHairs(beard, at, stuff);
        lidEdge(face, at, stuff);
        lipstick(face, at, stuff);
        marks(face, at, stuff);
        const float bare = 1 - 0.9f * scar(face, at);
        const float brow = bare * browAt(face, at, stuff.dot);
        stuff.colour = stuff.colour.towards(hair, 0.92f * brow);
        stuff.gloss -= brow;
    };
}

}  // namespace sculpture

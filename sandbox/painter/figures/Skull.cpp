/*
 * Models a head as a stack of level slices and tells where places on it fall in the picture. The
 * constructor blends a cast's features with the looks, fixes the sines and cosines of turn and
 * nod, and builds the slices; the other methods only read these. A place is first found on the
 * unturned head, from the slice at its height, and then at() turns, nods and flattens it. The
 * silhouette is worked out directly in edge(), which outline() then shapes with bones.
 */
#include "sandbox/painter/figures/Skull.h"

#include <algorithm>
#include <array>
#include <span>

namespace figure {

namespace {

constexpr float kRadians = 0.0174533f;

/// In the order of the casts.
constexpr std::array kCasts{
    Features{.lids = 0.2f},
    // Boyish
    Features{.cheeks = 0.5f,
             .jaw = -2,
             .chin = -1,
             .eyes = 1.1f,
             .brows = 0.9f,
             .noseLength = -2.4f,
             .hook = -1,
             .mouth = 1.2f,
             .lips = 0.85f},
    // Hawk
    Features{.brow = 1,
             .cheeks = -2.5f,
             .jaw = -3.5f,
             .chin = 4,
             .eyes = 0.84f,
             .slant = 1.4f,
             .brows = 1.2f,
             .lids = 0.3f,
             .noseLength = 5,
             .noseBreadth = 0.4f,
             .hook = 2.4f,
             .mouth = 0.86f,
             .lips = 0.65f},
    // Bear
    Features{.brow = 3,
             .cheeks = 4,
             .jaw = 7,
             .chin = -1,
             .eyes = 0.82f,
             .slant = -1,
             .brows = 1.6f,
             .lids = 0.2f,
             .noseBreadth = 4.4f,
             .mouth = 1.14f},
    // Round
    Features{.cheeks = 4.5f,
             .jaw = 6.5f,
             .chin = -3.5f,
             .eyes = 0.92f,
             .slant = -0.6f,
             .brows = 0.8f,
             .lids = 0.25f,
             .noseLength = -2.4f,
             .noseBreadth = 2.6f,
             .hook = -0.8f,
             .mouth = 0.84f,
             .lips = 1.2f},
    // Gaunt
    Features{.brow = 1,
             .cheeks = -5.5f,
             .jaw = -6,
             .chin = 7,
             .eyes = 0.9f,
             .slant = -1.6f,
             .brows = 0.85f,
             .lids = 0.55f,
             .noseLength = 4,
             .hook = 1,
             .lips = 0.65f},
    // Fox
    Features{.cheeks = 2.5f,
             .jaw = -6,
             .chin = 1.5f,
             .eyes = 0.92f,
             .slant = 3.6f,
             .brows = 0.9f,
             .lids = 0.25f,
             .noseLength = 0.5f,
             .noseBreadth = -1,
             .hook = -0.8f,
             .mouth = 1.12f,
             .lips = 0.85f},
    // Noble
    Features{.jaw = 1,
             .chin = 3.5f,
             .eyes = 0.92f,
             .slant = 0.6f,
             .lids = 0.4f,
             .noseLength = 2.6f,
             .hook = 1.2f,
             .mouth = 0.98f,
             .lips = 0.9f},
    // Ox
    Features{.brow = 2,
             .cheeks = -1,
             .jaw = 12,
             .chin = 5,
             .eyes = 0.72f,
             .brows = 1.5f,
             .lids = 0.3f,
             .noseLength = 0.5f,
             .noseBreadth = 4,
             .hook = -0.8f,
             .mouth = 1.3f},
    // Tyrant
    Features{.brow = 3.4f,
             .cheeks = 1.5f,
             .jaw = 8,
             .chin = 5.5f,
             .eyes = 0.9f,
             .slant = 2,
             .brows = 1.9f,
             .lids = 0.4f,
             .noseLength = 4,
             .noseBreadth = 2,
             .hook = 2,
             .mouth = 1.2f,
             .lips = 0.7f},
    // Dashing
    Features{.brow = 0.5f,
             .cheeks = 0.5f,
             .jaw = 3,
             .chin = 0.8f,
             .eyes = 1,
             .slant = 1.2f,
             .brows = 1.2f,
             .lids = 0.2f,
             .noseLength = 0.6f,
             .noseBreadth = -0.4f,
             .hook = 0.4f,
             .mouth = 1.06f,
             .lips = 1.05f},
    // Imp
    Features{.brow = 2,
             .cheeks = 3.5f,
             .jaw = -4,
             .chin = -3.5f,
             .eyes = 1.1f,
             .slant = 1.6f,
             .brows = 0.8f,
             .noseLength = -3,
             .noseBreadth = 0.6f,
             .hook = -1.8f,
             .mouth = 1.3f,
             .lips = 0.9f},
};
// This checks the number of rows, not their order: Imp has to stay the last cast, and each new one
// needs its row at the same position.
static_assert(kCasts.size() == static_cast<size_t>(Looks::Cast::Imp) + 1);

// The exaggeration comes first and the woman's softening works on its result. A jaw of 7 becomes
// 9.45, and for a woman 9.45 * 0.65 - 5.4, about 0.7.
Features featuresFor(const Looks& looks) {
    Features f = kCasts[static_cast<size_t>(looks.cast)];
    // Faces are to be told apart when they are small.
    for (float* part : {&f.cheeks, &f.jaw, &f.chin, &f.noseLength, &f.noseBreadth}) *part *= 1.35f;
    if (looks.isWoman()) {
        f.jaw = f.jaw * 0.65f - 5.4f;
        f.chin = f.chin * 0.8f - 5;
        f.cheeks = f.cheeks * 0.9f - 1;
        f.noseBreadth = f.noseBreadth * 0.7f - 1;
        f.noseLength = f.noseLength * 0.9f - 2.6f;
        f.brows *= 0.62f;
        // Draws the size a fifth of the way towards 1 before enlarging it, so casts differ less
        // here: 0.72 becomes 0.96, and 1.1 becomes 1.34.
        f.eyes = (0.2f + f.eyes * 0.8f) * 1.24f;
        f.slant *= 0.7f;
        f.hook *= 0.6f;
    } else {
        f.eyes *= 1.1f;
    }
    return f;
}

}  // namespace

Skull::Skull(const Looks& looks) : m_oFeatures(featuresFor(looks)), m_fBones(looks.isWoman() ? 0.5f : 1) {
    const float aside = looks.pose == Looks::Pose::Front ? 15.0f : looks.pose == Looks::Pose::Watching ? 25.0f : 44.0f;
    const float degrees = looks.gaze == Looks::Gaze::Right ? aside : -aside;
    m_fSine = std::sin(degrees * kRadians);
    m_fCosine = std::cos(degrees * kRadians);
    const float nod = looks.nod * kRadians;
    m_fNodSine = std::sin(nod);
    m_fNodCosine = std::cos(nod);
    const Features& f = m_oFeatures;
    const float chin = f.chin;
    // A woman's cheeks run softly down to a small chin.
    const float soft = looks.isWoman() ? 1.0f : 0.0f;
    // Each row is height, half width, half depth and how far its middle lies forward. Heights must
    // rise strictly, as sliceAt() searches them in order and divides by their gaps. The chin moves
    // the lowest rows fully and those above by 0.6 and 0.3, which stretches the jaw: a chin of
    // 9.45 takes the last row to 59.45 and the one at 30 to 32.8, while 20 stays.
    m_vSlices = {{-49, 4, 6, 0},
                 {-47.5f, 15, 18, 0},
                 {-40, 25.5f, 30, 0},
                 {-28, 33 + f.brow * 0.5f, 37, 0},
                 {-12, 36 + f.brow, 39, 0},
                 {0, 35.4f + f.brow * 0.7f, 38, 0},
                 {10, 34.4f + f.cheeks, 36.6f, 1},
                 {20, 32.4f + f.cheeks * 0.8f + f.jaw * 0.3f, 33, 3},
                 {30 + chin * 0.3f, 29 + f.cheeks * 0.4f + f.jaw * 0.7f, 27, 7},
                 {38 + chin * 0.6f, 23 + soft * 1.6f + f.jaw * 0.8f, 20, 13},
                 {44.5f + chin, 15.4f + soft + f.jaw * 0.6f, 13, 18},
                 {48.5f + chin, 10.6f - soft * 2 + f.jaw * 0.3f, 7.5f, 21},
                 {50 + chin, 5 - soft * 3, 2, 22}};
}

// The search leaves out the first slice and falls back on the last, so there is one on either side
// of y. Beyond the ends the share is clamped and the end slice's measures hold, though y is
// returned as asked. At -20, halfway from -28 to -12, a plain brow gives a width of 34.5.
Skull::Slice Skull::sliceAt(float y) const {
    const auto next =
        std::find_if(m_vSlices.begin() + 1, m_vSlices.end() - 1, [&](const Slice& s) { return s.y >= y; });
    const Slice& low = *next;
    const Slice& high = *(next - 1);
    const float share = std::clamp((y - high.y) / (low.y - high.y), 0.0f, 1.0f);
    const auto between = [&](float one, float other) { return one + (other - one) * share; };
    return {y, between(high.width, low.width), between(high.depth, low.depth), between(high.forward, low.forward)};
}

// Turns about the upright axis, then nods about a level one that lies 12 in front of it. Depth is
// dropped without perspective, so a place's size doesn't depend on its distance.
Point Skull::at(float x, float y, float z) const {
    const float across = x * m_fCosine + z * m_fSine;
    const float near = z * m_fCosine - x * m_fSine;
    return {50 + across, 50 + y * m_fNodCosine + (near - 12) * m_fNodSine};
}

// The slice is a rounded box with exponent 2.3, fuller than an ellipse: halfway to the side the
// depth is still 0.91 of the whole, not 0.87. An x beyond the side keeps its value but gets no
// depth.
Point Skull::on(float x, float y, float over) const {
    const Slice slice = sliceAt(y);
    const float share = std::min(std::abs(x) / (slice.width + over), 1.0f);
    const float round = std::pow(1 - std::pow(share, 2.3f), 1 / 2.3f);
    return at(x, y, slice.forward + (slice.depth + over) * round);
}

Skull::Spot Skull::spot(float degrees, float y, float over) const {
    const Slice slice = sliceAt(y);
    const float sine = std::sin(degrees * kRadians);
    const float cosine = std::cos(degrees * kRadians);
    // With this power, sine and cosine stay on the same curve that on() uses. The sign is put back
    // afterwards, as a negative number has no real power of this kind.
    const auto squared = [](float part) { return std::copysign(std::pow(std::abs(part), 2 / 2.3f), part); };
    const float x = slice.width * squared(sine) + over * sine;
    const float z = slice.forward + slice.depth * squared(cosine) + over * cosine;
    // The depth that at() drops, after turn and nod, measured from the axis of the nod: 0 is level
    // with it, not with the skin.
    const float near = z * m_fCosine - x * m_fSine - 12;
    return {at(x, y, z), near * m_fNodCosine - y * m_fNodSine};
}

// Below 5 the width and depth of that height are kept, so hair doesn't follow the narrowing jaw.
// The slice's forward shift is left out.
Point Skull::around(float x, float y, float over) const {
    const Slice slice = sliceAt(std::min(y, 5.0f));
    const float share = std::min(std::abs(x) / (slice.width + over), 1.0f);
    return at(x, y, (slice.depth + over) * std::sqrt(1 - share * share));
}

Point Skull::edge(float side, float y, float over) const {
    const Slice slice = sliceAt(y);
    // Half the breadth of a turned ellipse. At 44 degrees a width of 35.4 and a depth of 38 show
    // as 36.7.
    const float half = std::hypot((slice.width + over) * m_fCosine, (slice.depth + over) * m_fSine);
    return {50 + slice.forward * m_fSine + side * half,
            50 + y * m_fNodCosine + (slice.forward * m_fCosine - 12) * m_fNodSine};
}

std::vector<Point> Skull::outline() const {
    std::vector<Point> points;
    // On the far side brow, cheekbone and chin stand out, and the eye lies in its hollow; on the near one the jaw has a
    // corner below the ear.
    constexpr Point kFar[] = {{-30, 0}, {-12, 1.6f}, {1, -5.4f}, {12, 2}, {24, -2}, {34, -3.4f}, {44, -1}, {60, -1}};
    constexpr Point kNear[] = {{-30, 0}, {4, 0}, {14, -5}, {24, -6}, {32, -3}, {40, 0}, {60, 0}};
    // The tables hold heights in x and shifts in y, above 0 outwards and below 0 inwards. At eye
    // height on the far side, 12/13 of the way from 1.6 to -5.4 gives -4.9. Above the table its
    // first shift holds, below it there is none.
    const auto bones = [&](float side, float y) {
        const std::span<const Point> way =
            side * m_fSine > 0 ? std::span<const Point>(kFar) : std::span<const Point>(kNear);
        // Bones show more the further the head is turned: 0.52 of the shift at 15 degrees and all
        // of it at 44, but at most half for a woman.
        const float clear = std::min(std::abs(m_fSine) * 2, m_fBones);
        for (size_t i = 1; i < way.size(); ++i) {
            if (y > way[i].x) continue;
            const float share = std::max((y - way[i - 1].x) / (way[i].x - way[i - 1].x), 0.0f);
            return Point{side * clear * (way[i - 1].y + (way[i].y - way[i - 1].y) * share), 0};
        }
        return Point{};
    };
    for (const Slice& slice : m_vSlices) points.push_back(edge(1, slice.y) + bones(1, slice.y));
    // Down the right side and up the left, so that the points run round the head without crossing.
    for (size_t i = m_vSlices.size(); i-- > 0;) points.push_back(edge(-1, m_vSlices[i].y) + bones(-1, m_vSlices[i].y));
    return points;
}

// The rise lifts the front and lowers the back by as much, which tilts the band.
Point Skull::onBand(float y, float over, float degrees, float rise) const {
    // A band above the forehead is as wide as there.
    const Slice slice = sliceAt(std::max(y, -14.0f));
    const float sine = std::sin(degrees * kRadians);
    const float cosine = std::cos(degrees * kRadians);
    return at((slice.width + over) * sine, y - rise * cosine, slice.forward + (slice.depth + over) * cosine);
}

// Nine points, with both ends among them.
std::vector<Point> Skull::band(float y, float over, float from, float to, float rise) const {
    std::vector<Point> points;
    for (int i = 0; i <= 8; ++i)
        points.push_back(onBand(y, over, from + (to - from) * static_cast<float>(i) / 8, rise));
    return points;
}

std::vector<Point> Skull::band(float y, float over, float rise) const {
    // Degrees count from the face, so the direction towards us is minus the turn. At 44 to the
    // right the band runs from -128 to 40, ending 6 degrees short of the edge on both sides.
    const float turned = std::asin(m_fSine) / kRadians;
    return band(y, over, -84 - turned, 84 - turned, rise);
}

}  // namespace figure

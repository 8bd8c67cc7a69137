/*
 * Paints the skin of a head as a small lit picture and prints it into the shape the brush has
 * chosen. A grid of points is wrapped around the skull, and bumps and hollows for brows, cheeks,
 * nose and lips push the front ones out. Once every point has its place, its neighbours tell which
 * way the skin faces there, and that direction and the depth of the hollow decide its colour. The
 * grid is then drawn as triangles with a depth test, and the gaps around the head are filled from
 * its edge colours. Positions run from the middle of the face, x to the right and y downwards.
 */
#include <algorithm>
#include <array>

#include "sandbox/painter/Grain.h"
#include "sandbox/painter/figures/Light.h"
#include "sandbox/painter/figures/Parts.h"

namespace figure {

namespace {

using enum Looks::Mood;

/// A soft hill on the skin, which ends so far from its middle.
float hill(float x, float y, Point middle, float across, float up) {
    // The qualified name is needed: an unqualified call would find only this overload, which hides
    // the outer one.
    return figure::hill(x, y, middle.x, middle.y, across, up);
}

/// How far bones, muscles and lips stand out of a plain head, and how light falls on them.
class Sculptor {
public:
    // Keeps references to both arguments, so they must outlive the sculptor, and looks.skin must
    // not be null.
    Sculptor(const Looks& looks, const Skull& skull) : m_oLooks(looks), m_oSkull(skull) {
        const Ink& skin = *looks.skin;
        const bool isWoman = looks.isWoman();
        m_oBright = Tone(mixed(skin.light, skin.middle, 0.12f));
        m_oLight = Tone(mixed(skin.light, skin.middle, 0.46f));
        m_oMiddle = Tone(mixed(skin.middle, 0xd8593a, isWoman ? 0.12f : 0.16f));
        m_oShade = Tone(mixed(mixed(skin.middle, skin.dark, isWoman ? 0.4f : 0.52f), 0x9a3c3c, 0.2f));
        m_oDeep = Tone(mixed(skin.dark, 0x2a1a44, 0.5f));
        // Heights at which the nose ends and the mouth lies. With a nose length of 2 and a chin of
        // 4 that is 23.5 and 31 + 1.8 + 0.8 = 33.6, so a longer nose or chin moves the mouth down
        // too.
        m_fNoseEnd = 21.5f + m_oFeatures.noseLength;
        m_fMouth = 31 + m_oFeatures.chin * 0.45f + m_oFeatures.noseLength * 0.4f;
    }

    // Works in three passes, because a tone needs the finished places and heights of points on
    // both sides: first the points, then their tones, then the triangles.
    Grain carve(int size) const {
        const int columns = size > 120 ? 110 : 64;
        const int rows = size > 120 ? 84 : 50;
        const float top = -49;
        const float foot = 50 + m_oFeatures.chin;
        std::vector<Vector> places;
        std::vector<float> hollows;
        std::vector<Point> fronts;
        const auto count = static_cast<size_t>((columns + 1) * (rows + 1));
        places.reserve(count);
        hollows.reserve(count);
        fronts.reserve(count);
        for (int row = 0; row <= rows; ++row) {
            const float y = top + (foot - top) * static_cast<float>(row) / static_cast<float>(rows);
            const float half = m_oSkull.halfWidth(y);
            for (int column = 0; column <= columns; ++column) {
                // Most of them lie where nose and mouth are.
                const float share = static_cast<float>(column) / static_cast<float>(columns) * 2 - 1;
                // The grid reaches 118 degrees to either side, past the visible edge at 90. The
                // steps widen outwards: halfway, at a share of 0.5, the angle is only about 39
                // degrees instead of 59.
                const float degrees = 118 * share * (0.55f + 0.45f * share * share);
                const float sine = std::sin(degrees * 0.0174533f);
                // The power is below one, which makes the cross-section fuller than an ellipse: at
                // 30 degrees x is about 0.55 of the half width, not 0.5. It is taken of the
                // absolute value, since a negative base would give NaN, and the sign is put back
                // afterwards.
                const float x = half * std::copysign(std::pow(std::abs(sine), 2 / 2.3f), sine);
                const bool isInFront = std::abs(degrees) < 90;
                const float over = isInFront ? height(x, y) : 0;
                const Skull::Spot spot = m_oSkull.spot(degrees, y, over);
                places.push_back({spot.at.x, spot.at.y, spot.near});
                hollows.push_back(over);
                // Past 90 degrees the sine shrinks again and would bring x back inwards, over the
                // cheeks. Such points are set 8 units outside the outline instead, for the blush
                // in toneOf().
                fronts.push_back({isInFront ? x : std::copysign(half + 8, x), y});
            }
        }
        const auto index = [&](int column, int row) {
            // Clamped, so a point on the border stands in for its lacking neighbour and the
            // differences below become one-sided there.
            return static_cast<size_t>(std::clamp(row, 0, rows) * (columns + 1) + std::clamp(column, 0, columns));
        };
        std::vector<Tone> tones(places.size());
        for (int row = 0; row <= rows; ++row) {
            for (int column = 0; column <= columns; ++column) {
                const size_t here = index(column, row);
                // Across times down, in this order, gives a normal that points out of the head
                // towards us, which toneOf() expects.
                const Vector across = places[index(column + 1, row)] - places[index(column - 1, row)];
                const Vector down = places[index(column, row + 1)] - places[index(column, row - 1)];
                constexpr int kFar = 4;
                // The mean height four grid steps away, less the height here, is positive in a
                // hollow and negative on a ridge.
                const float around = (hollows[index(column + kFar, row)] + hollows[index(column - kFar, row)] +
                                      hollows[index(column, row + kFar)] + hollows[index(column, row - kFar)]) /
                                     4;
                tones[here] = toneOf(across.cross(down).unit(), around - hollows[here], fronts[here]);
            }
        }
        Canvas canvas(size);
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                // Both halves of a cell list their corners in the same turning direction.
                // Canvas::triangle() drops those that turn the other way, so a swapped pair would
                // leave holes.
                const std::array corners{index(column, row), index(column + 1, row), index(column, row + 1),
                                         index(column + 1, row + 1)};
                canvas.triangle(places, tones, {corners[0], corners[1], corners[2]});
                canvas.triangle(places, tones, {corners[1], corners[3], corners[2]});
            }
        }
        return canvas.take();
    }

private:
    /// Pixels of the head's 100 by 100 units, where what is nearer hides the rest.
    class Canvas {
    public:
        // The picture takes its pixel count from m_vNear, which therefore has to be declared
        // before it. Pixels start at zero, which take() reads as not painted.
        explicit Canvas(int size)
            : m_iSize(size),
              m_vNear(static_cast<size_t>(size) * static_cast<size_t>(size), -1000.0f),
              m_oPicture{size, size, std::vector<uint32_t>(m_vNear.size())} {}

        void triangle(const std::vector<Vector>& places, const std::vector<Tone>& tones,
                      const std::array<size_t, 3>& corners) {
            const float scale = static_cast<float>(m_iSize) / 100;
            const Vector& a = places[corners[0]];
            const Vector& b = places[corners[1]];
            const Vector& c = places[corners[2]];
            // Twice the signed area, positive for corners that run clockwise on the screen. The
            // test below also drops triangles without area, by which the weights would otherwise
            // be divided.
            const float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
            // What looks away from us isn't seen.
            if (area <= 0.0001f) return;
            const auto [left, right] = std::minmax({a.x, b.x, c.x});
            const auto [top, foot] = std::minmax({a.y, b.y, c.y});
            const int last = m_iSize - 1;
            const int toX = std::min(static_cast<int>(std::ceil(right * scale)), last);
            const int toY = std::min(static_cast<int>(std::ceil(foot * scale)), last);
            for (int y = std::max(static_cast<int>(top * scale), 0); y <= toY; ++y) {
                for (int x = std::max(static_cast<int>(left * scale), 0); x <= toX; ++x) {
                    const Point at{(static_cast<float>(x) + 0.5f) / scale, (static_cast<float>(y) + 0.5f) / scale};
                    // Weights of the corners b and c at the pixel's middle; a gets what is left to
                    // one.
                    const float ofB = ((at.x - a.x) * (c.y - a.y) - (c.x - a.x) * (at.y - a.y)) / area;
                    const float ofC = ((b.x - a.x) * (at.y - a.y) - (at.x - a.x) * (b.y - a.y)) / area;
                    // Lets a triangle reach 2 percent over its edges, so that rounding leaves no
                    // unpainted pixels along the seam between two neighbours.
                    constexpr float kOver = -0.02f;
                    if (ofB < kOver || ofC < kOver || ofB + ofC > 1 - kOver) continue;
                    const float near = a.z + (b.z - a.z) * ofB + (c.z - a.z) * ofC;
                    const size_t pixel = static_cast<size_t>(y) * static_cast<size_t>(m_iSize) + static_cast<size_t>(x);
                    if (near <= m_vNear[pixel]) continue;
                    m_vNear[pixel] = near;
                    m_oPicture.pixels[pixel] =
                        (tones[corners[0]] * (1 - ofB - ofC) + tones[corners[1]] * ofB + tones[corners[2]] * ofC)
                            .solid();
                }
            }
        }

        /// The face's outline reaches a little further than the head: each row goes on as it ends.
        Grain take() {
            const auto size = static_cast<size_t>(m_iSize);
            // The last painted row; size stands for none so far, and rows above the head stay
            // empty.
            size_t last = size;
            for (size_t y = 0; y < size; ++y) {
                const std::span<uint32_t> row = std::span(m_oPicture.pixels).subspan(y * size, size);
                const auto isSeen = [](uint32_t pixel) { return pixel != 0; };
                const auto first = std::find_if(row.begin(), row.end(), isSeen);
                if (first == row.end()) {
                    // A row without skin below the head repeats the one last painted, whose own
                    // gaps are already filled by then.
                    if (last < size)
                        std::copy_n(m_oPicture.pixels.begin() + static_cast<long>(last * size), size, row.begin());
                    continue;
                }
                last = y;
                // The left side takes the first painted colour. The loop after it carries colours
                // to the right, which closes gaps inside the row as well as the space behind its
                // end.
                std::fill(row.begin(), first, *first);
                uint32_t before = *first;
                for (uint32_t& pixel : row) {
                    if (pixel == 0) pixel = before;
                    before = pixel;
                }
            }
            // A member isn't moved by a plain return; without the move the pixels would be copied.
            return std::move(m_oPicture);
        }

    private:
        int m_iSize;
        std::vector<float> m_vNear;
        Grain m_oPicture;
    };

    // Sums up how far the skin stands out at a point of the front; negative means sunken. Apart
    // from the sign of x, which is dropped, nothing tells left from right, so the face is
    // symmetric.
    float height(float x, float y) const {
        const Features& f = m_oFeatures;
        const bool isWoman = m_oLooks.isWoman();
        const float side = std::abs(x);
        const bool isYoung = m_oLooks.age == Looks::Age::Young;
        // How strongly the bones show: the brow's factor below is 3.8 for a man who isn't young,
        // but 1.72 for a woman.
        const float man = isWoman ? 0.2f : isYoung ? 0.45f : 1.0f;
        const bool smiles =
            m_oLooks.mood == Smile || m_oLooks.mood == Laugh || m_oLooks.mood == Smirk || m_oLooks.mood == Grin;
        const float old = m_oLooks.age == Looks::Age::Old ? 1.0f : m_oLooks.age == Looks::Age::Grown ? 0.35f : 0.0f;
        const float end = m_fNoseEnd;
        const float mouth = m_fMouth;
        const float chin = f.chin;
        float up = 0;
        // Forehead, brows, and the hollows where the eyes lie.
        up += hill(side, y, {12, -24}, 15, 10) * 1.4f;
        up += hill(side, y, {16, -9.5f}, 17, 6) * (1.2f + 2.6f * man);
        up -= hill(side, y, {15, 0}, 15, 8.4f) * (2.4f + 2 * man);
        up -= hill(side, y, {7.5f, -0.5f}, 6, 7) * (0.4f + 2.2f * man);
        up += hill(side, y, {17, 0.6f}, 9, 6) * 3;
        up -= hill(side, y, {34, -15}, 10, 13) * 2;
        // Cheekbones, and what lies below them.
        up += hill(side, y, {24, 10.5f}, 14, 8.5f) * (isWoman || isYoung ? 2.4f : 3.8f);
        up += hill(side, y, {17, 15}, 10, 8) * (isWoman ? 1.0f : smiles && !isYoung ? 2.2f : 0.6f);
        // Full cheeks fill this hollow and can turn it into a bulge: for a young woman with cheeks
        // of 2 the factor is 0.2 - 0.4 = -0.2, and subtracting it raises the skin.
        up -= hill(side, y, {24, 26}, 12, 12) * ((isWoman   ? 0.2f
                                                  : isYoung ? 0.6f
                                                            : 2.6f) -
                                                 f.cheeks * 0.2f + old * 0.4f);
        // The fold beside nose and mouth.
        const float fold = 8 + (y - end + 2) * 0.52f;
        if (y > end - 4 && y < mouth + 7)
            up -= std::max(0.0f, 1 - std::abs(side - fold) / 3) *
                  ((smiles ? (isWoman || isYoung ? 0.35f : 1.3f) : 0.2f) + old * 1.3f) *
                  hill(0, y, {0, (end + mouth) / 2 + 1}, 1, 11);
        // Nose.
        const float high = (isWoman ? 6.4f : 9.6f) + std::max(f.noseLength, 0.0f) * 0.4f;
        // Grows from 0 at the root to 1 just above the tip. With the nose's end at 21.5, y = 5.25
        // gives 0.5, and a man's ridge of 9.6 stands out about 5.1 there.
        const float along = std::clamp((y + 8) / (end - 3 + 8), 0.0f, 1.0f);
        const float foot = 1 - rise(end - 1.6f, end + 2.6f, y);
        const float broad = (isWoman ? 4.6f : 5.4f) + along * (1.6f + f.noseBreadth * 0.5f);
        // Capped at one, so that the base of the power below can't become negative beside the
        // nose.
        const float across = std::min(side / broad, 1.0f);
        if (y > -10) up += high * std::pow(along, 0.9f) * foot * std::pow(1 - across * across, 1.3f);
        up += hill(side, y, {0, 6}, 6, 11) * f.hook;
        up += hill(side, y, {0, end - 4}, 5.6f + f.noseBreadth * 0.4f, 5) * 1.6f;
        up += hill(side, y, {5.2f + f.noseBreadth * 0.7f, end - 1.4f}, 4.2f, 4.4f) * 3;
        // Lips on a soft muzzle, and the chin.
        up += hill(side, y, {0, mouth}, 19, 14) * 2.6f;
        up += hill(side, y, {2.6f, mouth - 2.6f}, 11, 3) * 1.3f * f.lips;
        up += hill(side, y, {0, mouth + 3}, 10, 3.6f) * 1.9f * f.lips;
        up -= hill(side, y, {0, mouth + 8}, 12, 4) * 2.2f;
        up += hill(side, y, {0, 43.6f + chin}, 12, 7.5f) * (2 + man);
        if (!isWoman && f.jaw > 2) up -= hill(side, y, {0, 44 + chin}, 2.4f, 5) * 1.3f;
        return up;
    }

    // Takes the normal as a unit vector; front serves only to place the blush.
    Tone toneOf(const Vector& normal, float hollow, Point front) const {
        // The light comes from the upper left and from the front, as y points down and z towards
        // us.
        static const Vector kSun = Vector{-0.62f, -0.52f, 0.58f}.unit();
        static const Vector kHalf = Vector{-0.34f, -0.3f, 0.89f}.unit();
        const float facing = normal.dot(kSun);
        // Hollows darken up to 0.24, reached at a depth of about 2.2, while ridges brighten by
        // 0.08 at most.
        const float dark = std::clamp(hollow * 0.11f, -0.08f, 0.24f);
        // Soft faces are softly lit.
        const float soft = m_oLooks.age == Looks::Age::Old ? 0.45f : m_oLooks.isWoman() ? 0.8f : 0.62f;
        // Light reaches around the edge: skin at a right angle to it still gets 0.62 / 1.62, about
        // 0.38, on a grown man, and about 0.31 on an old one.
        const float light = std::clamp((facing + soft) / (1 + soft) - dark, 0.0f, 1.0f);
        // From the shade over a warm edge into the light.
        const Tone tone = light < 0.2f    ? m_oDeep.towards(m_oShade, light / 0.2f)
                          : light < 0.46f ? m_oShade.towards(m_oMiddle, rise(0.2f, 0.46f, light))
                          : light < 0.74f ? m_oMiddle.towards(m_oLight, rise(0.46f, 0.74f, light))
                                          : m_oLight.towards(m_oBright, rise(0.74f, 1, light));
        // Blood shows in cheeks and at the nose's tip.
        const float side = std::abs(front.x);
        const float blush = hill(side, front.y, {20, 14}, 15, 11) * (m_oLooks.isWoman() ? 0.3f : 0.16f) +
                            hill(side, front.y, {0, m_fNoseEnd - 3}, 8, 6) * 0.14f;
        // Red is raised to at least 120 first, so that a blush in the shade warms the skin instead
        // of only darkening it.
        const Tone red{std::max(tone.red, 120.0f) * 1.02f, tone.green * 0.72f, tone.blue * 0.68f};
        const Tone lit = tone.towards(red, blush);
        const float shine = std::max(normal.dot(kHalf), 0.0f);
        // The high power keeps the gleam small: at 0.9 only 15 percent of it is left. Hollows dim
        // it, but at the greatest darkness of 0.24 the last factor is still 0.28, so it never
        // turns negative.
        return lit.towards({255, 250, 236}, 0.2f * std::pow(shine, 18.0f) * (1 - std::max(dark, 0.0f) * 3));
    }

    const Looks& m_oLooks;
    const Skull& m_oSkull;
    // Has to follow m_oSkull, as members are initialised in the order of their declaration.
    const Features& m_oFeatures = m_oSkull.features();
    Tone m_oBright;
    Tone m_oLight;
    Tone m_oMiddle;
    Tone m_oShade;
    Tone m_oDeep;
    float m_fNoseEnd = 0;
    float m_fMouth = 0;
};

}  // namespace

void relief(Brush& brush, const Looks& looks, const Skull& skull) {
    constexpr float kLargest = 320;
    // The picture is square, with its side held between 60 and 320 pixels: a brush.pixels() of 4
    // would ask for 400 and gets 320. Sizes above 120 also get the finer grid in carve().
    const int size = static_cast<int>(std::clamp(100 * brush.pixels(), 60.0f, kLargest));
    brush.print(Sculptor(looks, skull).carve(size), {0, 0, 100, 100});
}

}  // namespace figure

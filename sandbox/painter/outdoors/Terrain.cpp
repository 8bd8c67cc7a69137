/*
 * Turns a field of heights into a picture seen at a slant, where one row of ground or one unit of
 * height moves a spot by one pixel row. The constructor fills the field, by itself or through
 * refine, and grow raises crowns on it; both must be done before look, which reads the finished
 * field. look has throwShadows work out the shadows, then draws column by column from the nearest
 * spot to the farthest, adds reflections and smooths the result. Positions, heights and growths in
 * the field are already multiplied by the fineness.
 */
#include "sandbox/painter/outdoors/Terrain.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"

namespace {

// The way to the sun: to the left, a little back, and up.
constexpr float kSunX = -0.66f;
// With the other two it makes a way about 1 long, which getSun in look counts on. kSunX has to
// stay below 0, since throwShadows divides by it and walks from the left.
constexpr float kSunY = -0.26f;
constexpr float kSunUp = 0.7f;

using Color = std::array<float, 3>;

Color toColor(uint32_t color) {
    return {static_cast<float>(color >> 16 & 0xff), static_cast<float>(color >> 8 & 0xff),
            static_cast<float>(color & 0xff)};
}

/// A pixel that fills up from the foot of the picture to its top.
struct Pixel {
    // Already multiplied by the opacity, like what add receives, so parts of a pixel can simply be
    // summed.
    Color color{};
    float opacity = 0;

    void add(const Color& more, float cover) {
        for (size_t i = 0; i < color.size(); ++i) color[i] += more[i] * cover;
    }
    uint32_t pack() const {
        const auto byte = [](float value) { return static_cast<uint32_t>(std::clamp(value, 0.0f, 255.0f)); };
        const uint32_t alpha = byte(opacity * 255 + 0.5f);
        uint32_t packed = alpha << 24;
        // No channel may exceed alpha in a premultiplied pixel, and rounding or bright light could
        // push it there. An opacity of 0.5 gives an alpha of 128, and a channel of 200 is cut to
        // that.
        for (size_t i = 0; i < color.size(); ++i) packed |= std::min(byte(color[i] + 0.5f), alpha) << (16 - 8 * i);
        return packed;
    }
};

/// Columns are drawn one by one: this takes the teeth from slopes that they make.
void smoothAcross(Grain& picture) {
    constexpr uint32_t kMask = 0x00ff00ff;
    for (int y = 0; y < picture.height; ++y) {
        uint32_t* row = &picture.pixels[static_cast<size_t>(y * picture.width)];
        // Holds the left neighbour as it was before smoothing, since the row is overwritten in
        // place. It is read before the loop, so a row needs at least one pixel.
        uint32_t left = row[0];
        for (int x = 0; x + 1 < picture.width; ++x) {
            const uint32_t here = row[x];
            const uint32_t right = row[x + 1];
            const auto mix = [&](int shift) {
                // Weighs 1 : 2 : 1 for two channels at once. A sum reaches at most 4 * 255 = 1020
                // and fits into the 16 bits a channel has here; the last mask drops what the shift
                // moves into the channel below.
                return ((left >> shift & kMask) + 2 * (here >> shift & kMask) + (right >> shift & kMask)) >> 2 & kMask;
            };
            row[x] = mix(0) | mix(8) << 8;
            left = here;
        }
    }
}

Terrain::Spot between(const Terrain::Spot& one, const Terrain::Spot& other, float share) {
    if (share == 0) return one;
    const auto mean = [share](float from, float to) { return from + (to - from) * share; };
    return {.height = mean(one.height, other.height),
            .color = one.color == other.color ? one.color : mixed(one.color, other.color, share),
            .opacity = mean(one.opacity, other.opacity),
            .isWater = one.isWater,
            .growth = mean(one.growth, other.growth)};
}

/// How high a crown of several boughs is at a place, as a share of its height.
float getBroad(Point way, int seed) {
    float highest = 0;
    constexpr int kBoughs = 7;
    for (int i = 0; i < kBoughs; ++i) {
        const float turn = 0.9f * static_cast<float>(i) + static_cast<float>(seed);
        // The first bough stands near the middle and is the highest, 0.5 + 0.9 * 0.56, about 1;
        // the other six stand around it. Each is a dome, and the highest one counts at a place.
        // Outside all of them 0 is left, which grow skips.
        const float far = i == 0 ? 0.1f : 0.56f;
        const float radius = i == 0 ? 0.56f : 0.34f + 0.1f * chance(i, seed, 3);
        const Point beside = way - Point{std::cos(turn), std::sin(turn)} * far;
        const float out = (beside.x * beside.x + beside.y * beside.y) / (radius * radius);
        if (out < 1) highest = std::max(highest, (i == 0 ? 0.5f : 0.34f) + 0.9f * radius * std::sqrt(1 - out));
    }
    return highest;
}

/// The same of a fir, whose boughs hang down on all sides.
float getFir(Point way, float out, int seed) {
    // The factor of the angle has to be whole, or the seven boughs would not meet where atan2
    // leaps from pi to -pi. 5 * out twists them on their way outwards.
    const float bough = std::sin(7 * std::atan2(way.y, way.x) + static_cast<float>(seed) + 5 * out);
    return 1 - out * (1.08f + 0.14f * bough) + 0.05f * std::sin(out * 17);
}

}  // namespace

Terrain::Terrain(const Rect& area, int highest, const std::function<Spot(Point at)>& spotAt, float fineness)
    : m_fFineness(fineness),
      m_iHighest(static_cast<int>(std::ceil(static_cast<float>(highest) * fineness))),
      m_oOrigin(area.origin() * fineness - Point{static_cast<float>(sunward()), static_cast<float>(sunward() / 2)}),
      m_iWidth(static_cast<int>(std::floor(area.width) * fineness) + sunward() + 1),
      m_iDepth(static_cast<int>(std::floor(area.height) * fineness) + sunward() / 2 + m_iHighest) {
    // The field is larger than the area: sunward() columns to the left and half as many rows
    // behind let hills outside throw their shadows in, and m_iHighest rows in front hold what
    // rises into the picture from below. One more column on the right gives getSun its neighbour.
    const auto place = [&](int x, int y) { return m_oOrigin + Point{static_cast<float>(x), static_cast<float>(y)}; };
    m_vecSpots.reserve(index(0, m_iDepth));
    if (fineness > 1) {
        refine(spotAt);
        return;
    }
    for (int y = 0; y < m_iDepth; ++y) {
        for (int x = 0; x < m_iWidth; ++x) {
            Spot& spot = m_vecSpots.emplace_back(spotAt(place(x, y) / fineness));
            // The function answers in ground units, so its place is divided by the fineness and
            // its heights are multiplied by it.
            spot.height *= fineness;
            spot.growth *= fineness;
        }
    }
}

void Terrain::refine(const std::function<Spot(Point at)>& spotAt) {
    const float fine = m_fFineness;
    // Counts on a whole fineness, as the samples lie one ground unit apart and this many spots
    // share each gap.
    const int times = static_cast<int>(fine);
    // Two more than the quotient, because the last spot also reads the sample to its right. With
    // 101 spots and a fineness of 2 there are 52 samples, and spot 100 reads 50 and 51.
    const auto width = static_cast<size_t>(m_iWidth / times + 2);
    const auto sample = [&](std::vector<Spot>& row, int number) {
        for (size_t x = 0; x < width; ++x)
            row[x] = spotAt(m_oOrigin / fine + Point{static_cast<float>(x), static_cast<float>(number)});
    };
    std::vector<Spot> upper(width);
    std::vector<Spot> lower(width);
    std::vector<Spot> middle(width);
    sample(lower, 0);
    for (int y = 0; y < m_iDepth; ++y) {
        if (y % times == 0) {
            // Each row of samples is asked for once: the lower one becomes the upper one. At a
            // fineness of 2, row 5 lies halfway between the samples 2 and 3.
            upper.swap(lower);
            sample(lower, y / times + 1);
        }
        const float down = static_cast<float>(y % times) / fine;
        for (size_t x = 0; x < width; ++x) middle[x] = between(upper[x], lower[x], down);
        for (int x = 0; x < m_iWidth; ++x) {
            const auto left = static_cast<size_t>(x / times);
            Spot spot = between(middle[left], middle[left + 1], static_cast<float>(x % times) / fine);
            // What is too small for the model is rough.
            const float rough = chance(x, y, 7) - 0.5f;
            // The growth stays without roughness, so grow counts it as part of the ground when it
            // takes the growth off.
            spot.height = spot.height * fine + 0.5f * rough;
            spot.growth *= fine;
            m_vecSpots.push_back(spot);
        }
    }
}

void Terrain::grow(const Crown& crown) {
    const float fine = m_fFineness;
    const Point middle = crown.foot * fine - m_oOrigin;
    const float radius = crown.radius * fine;
    const auto range = [radius](float at, int end) {
        return std::pair(std::max(static_cast<int>(std::ceil(at - radius)), 0),
                         std::min(static_cast<int>(std::floor(at + radius)), end - 1));
    };
    const auto [left, right] = range(middle.x, m_iWidth);
    const auto [top, bottom] = range(middle.y, m_iDepth);
    // Nothing of the crown lies within the field.
    if (left > right || top > bottom) return;
    // Taken from the foot before scaling, so a crown keeps its shape at any fineness.
    const int seed = static_cast<int>(crown.foot.x) * 31 + static_cast<int>(crown.foot.y);
    for (int row = top; row <= bottom; ++row) {
        for (int column = left; column <= right; ++column) {
            const Point way = (Point{static_cast<float>(column), static_cast<float>(row)} - middle) / radius;
            const float out = way.length();
            if (out >= 1) continue;
            const float leaf = chance(column, row, seed) - 0.5f;
            const float share = crown.isPointed ? getFir(way, out, seed) : getBroad(way, seed);
            if (share <= 0) continue;
            const float growth = (crown.height * share + 0.7f * leaf) * fine;
            Spot& spot = m_vecSpots[index(column, row)];
            // Crowns that overlap don't pile up: the taller one wins and stands on the bare
            // ground. Where a growth of 6 ends at 16 and one of 9 comes, the ground is 10 and the
            // new height 19, not 25.
            if (growth <= spot.growth) continue;
            const float ground = spot.height - spot.growth;
            spot = {.height = ground + growth,
                    .color = mixed(crown.color, crown.top, std::clamp(1.5f * share - 0.5f + 0.5f * leaf, 0.0f, 1.0f)),
                    .growth = growth};
        }
    }
}

std::vector<float> Terrain::throwShadows() const {
    constexpr float kFall = -kSunUp / kSunX;
    constexpr float kAside = kSunY / kSunX;
    std::vector<float> shadows(m_vecSpots.size());
    // Gives how high the shadow reaches at each spot, never less than the spot itself. A step to
    // the right lowers it by kFall, about 1.06, and it comes from 0.39 rows further back, mixed
    // from two rows. So the column to the left and the row behind must be finished first. A long
    // wall of 10 on level ground shades nine columns.
    for (int y = 0; y < m_iDepth; ++y) {
        shadows[index(0, y)] = getHeight(0, y);
        for (int x = 1; x < m_iWidth; ++x) {
            const float beside = shadows[index(x - 1, y)];
            const float behind = y > 0 ? shadows[index(x - 1, y - 1)] : beside;
            shadows[index(x, y)] = std::max(getHeight(x, y), beside + (behind - beside) * kAside - kFall);
        }
    }
    return shadows;
}

Grain Terrain::look(const Light& light) const {
    // Takes off the margins that the constructor added; both have to change together.
    const int width = m_iWidth - sunward() - 1;
    const int height = m_iDepth - sunward() / 2 - m_iHighest;
    const std::vector<float> shadows = throwShadows();
    const float fine = m_fFineness;
    const Color sun = toColor(light.sun);
    const Color shade = toColor(light.shade);
    // How much of the sun a spot has; level ground has 1.
    const auto getSun = [&](int x, int y) {
        const float east = getHeight(x + 1, y) - getHeight(x - 1, y);
        const float south = getHeight(x, y + 1) - getHeight(x, y - 1);
        // The slope's upright against the way to the sun. Ground that rises by 1 with each column
        // to the right gives 1.36 / 1.41, about 0.96; divided by kSunUp that is 1.37, cut to 1.35.
        const float facing =
            (kSunUp - (kSunX * east + kSunY * south) / 2) / std::sqrt(1 + (east * east + south * south) / 4);
        // The edge of a shadow is soft: it is full where it reaches 4 ground units above the spot,
        // and half at 2.
        const float shadow = std::clamp((shadows[index(x, y)] - getHeight(x, y)) / (4 * fine), 0.0f, 1.0f);
        return std::clamp(facing / kSunUp, 0.0f, 1.35f) * (1 - shadow);
    };
    Grain picture{width, height, std::vector<uint32_t>(static_cast<size_t>(width * height))};
    std::vector<Pixel> pixels(static_cast<size_t>(height));
    std::vector<int> banks(static_cast<size_t>(height));
    for (int column = 0; column < width; ++column) {
        std::ranges::fill(pixels, Pixel{});
        const int x = column + sunward();
        // From the nearest spot to the farthest, each hides what lies behind it.
        auto covered = static_cast<float>(height);
        // The first and the last row are left out because getSun reads the rows on both sides.
        for (int y = m_iDepth - 2; y > 0 && covered > 0; --y) {
            const Spot& spot = m_vecSpots[index(x, y)];
            const float top = static_cast<float>(y - sunward() / 2) - spot.height;
            // Rows from covered downwards are taken by nearer spots. What lies below the picture
            // is skipped here as well, since covered starts at its height.
            if (top >= covered) continue;
            const float share = getSun(x, y);
            // It ends softly at the area's edge.
            const int edge = std::min({column, width - 1 - column, height - 1 + sunward() / 2 - y, 16});
            // See-through ground still catches a shadow, at most half opaque. Within 16 pixels of
            // the left, right and near edge it fades, and at 8 it has half its strength; spots in
            // front of the area would give less than 0 and count as 0.
            const float shadow = 0.5f * (1 - spot.opacity) * std::clamp(1 - share, 0.0f, 1.0f) *
                                 static_cast<float>(std::max(edge, 0)) / 16;
            Color color = toColor(spot.color);
            // A light of 128 leaves a colour as it is, and more brightens it up to 255. A share
            // above 1 goes beyond the sun's own colour.
            for (size_t i = 0; i < color.size(); ++i)
                color[i] = std::min(color[i] * (shade[i] + (sun[i] - shade[i]) * share) / 128, 255.0f) * spot.opacity +
                           shade[i] * 0.3f * shadow;
            const float opacity = spot.opacity + shadow;
            for (int row = std::max(static_cast<int>(std::floor(top)), 0); row < height; ++row) {
                // Only the uncovered part of a row is filled, so the parts never add up to more
                // than one pixel. With covered at 100 and a top at 97.4, row 97 gets 0.6, and the
                // next spot behind can fill the other 0.4.
                const float from = std::max(top, static_cast<float>(row));
                const float to = std::min(covered, static_cast<float>(row + 1));
                if (to <= from) break;
                Pixel& pixel = pixels[static_cast<size_t>(row)];
                pixel.add(color, to - from);
                pixel.opacity += opacity * (to - from);
                banks[static_cast<size_t>(row)] = spot.isWater ? 1 : 0;
            }
            // Moves up whatever the opacity is, so a see-through spot leaves a hole and does not
            // show the land behind it.
            covered = top;
        }
        // Water shows the far bank upside down.
        int bank = 0;
        for (int row = 0; row < height; ++row) {
            if (banks[static_cast<size_t>(row)] == 0) {
                bank = row;
                continue;
            }
            // As far above the bank as the row lies below it: with a bank at 40, row 45 shows row
            // 35. Rows outside the picture or not nearly opaque have nothing to show.
            const int mirrored = 2 * bank - row;
            if (mirrored < 0 || pixels[static_cast<size_t>(mirrored)].opacity < 0.9f) continue;
            // The reflection starts at 0.6, has 0.3 left after 25 ground units and is gone after
            // 50.
            const float clear = std::max(0.6f - 0.012f * static_cast<float>(row - bank) / fine, 0.0f);
            Pixel& pixel = pixels[static_cast<size_t>(row)];
            for (size_t i = 0; i < pixel.color.size(); ++i)
                pixel.color[i] += (pixels[static_cast<size_t>(mirrored)].color[i] - pixel.color[i]) * clear;
        }
        for (int row = 0; row < height; ++row)
            picture.pixels[static_cast<size_t>(row * width + column)] = pixels[static_cast<size_t>(row)].pack();
    }
    // Comes last, as it needs the neighbouring columns finished.
    smoothAcross(picture);
    return picture;
}

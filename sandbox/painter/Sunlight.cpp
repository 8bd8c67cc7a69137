/*
 * Works on the pixels of painted pictures: it gives flat shapes relief and light, strengthens
 * contrast, turns green to snow, and makes a shine around what differs between two pictures.
 * Values, one float per pixel, is the common tool, and blur and measure change it in place. Apart
 * from grade, which takes each pixel alone, the functions first mark pixels in such a field, then
 * spread or measure the marks, and write colours last, so that no mark is taken from a pixel
 * already changed.
 */
#include "sandbox/painter/Sunlight.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace {

/// A number for each pixel, in rows.
class Values {
public:
    Values(int width, int height, float value = 0)
        : m_iWidth(width),
          m_iHeight(height),
          m_vecValues(static_cast<size_t>(width) * static_cast<size_t>(height), value) {}

    int width() const { return m_iWidth; }
    int height() const { return m_iHeight; }
    float* row(int y) { return &m_vecValues[static_cast<size_t>(y) * static_cast<size_t>(m_iWidth)]; }
    const float* row(int y) const { return const_cast<Values*>(this)->row(y); }
    /// Beyond an edge it goes on as at the edge.
    float at(int x, int y) const { return row(std::clamp(y, 0, m_iHeight - 1))[std::clamp(x, 0, m_iWidth - 1)]; }

    /// Each value becomes the mean of those up to so far away.
    void blur(int reach) {
        // A running sum: one value enters and one leaves at each step, so the cost per pixel does
        // not grow with reach. With reach 1 the row 0, 3, 6 has the sums 3, 9, 15 and becomes 1,
        // 3, 5, as the edge values count again beyond the edges. The means wait in line, since the
        // sum still needs the old values.
        std::vector<float> line(static_cast<size_t>(std::max(m_iWidth, m_iHeight)));
        const float share = 1 / static_cast<float>(2 * reach + 1);
        const auto mean = [&](float* first, int count, int step) {
            const auto value = [&](int i) { return first[static_cast<ptrdiff_t>(std::clamp(i, 0, count - 1)) * step]; };
            float sum = 0;
            for (int i = -reach; i <= reach; ++i) sum += value(i);
            for (int i = 0; i < count; ++i) {
                line[static_cast<size_t>(i)] = sum * share;
                sum += value(i + reach + 1) - value(i - reach);
            }
            for (int i = 0; i < count; ++i) first[static_cast<ptrdiff_t>(i) * step] = line[static_cast<size_t>(i)];
        };
        for (int y = 0; y < m_iHeight; ++y) mean(row(y), m_iWidth, 1);
        // Columns side by side, as they lie in memory.
        Values sums(m_iWidth, 1);
        // Rows are overwritten from the top while the old ones are still to be taken off the sum,
        // so those are read from a copy.
        const Values before = *this;
        float* sum = sums.row(0);
        const auto rowAt = [&](int y) { return before.row(std::clamp(y, 0, m_iHeight - 1)); };
        for (int i = -reach; i <= reach; ++i) {
            const float* from = rowAt(i);
            for (int x = 0; x < m_iWidth; ++x) sum[x] += from[x];
        }
        for (int y = 0; y < m_iHeight; ++y) {
            float* out = row(y);
            const float* next = rowAt(y + reach + 1);
            const float* last = rowAt(y - reach);
            for (int x = 0; x < m_iWidth; ++x) {
                out[x] = sum[x] * share;
                sum[x] += next[x] - last[x];
            }
        }
    }

private:
    int m_iWidth;
    int m_iHeight;
    std::vector<float> m_vecValues;
};

/// How far it is from each pixel to the next one that is 0.
void measure(Values& field) {
    // The first pass hands distances on from the left and from above, the second from the right
    // and from below. The field must hold 0 at the goals and something large, L, elsewhere: 0, L,
    // L, L, 0 becomes 0, 1, 2, 3, 0 and then 0, 1, 2, 1, 0. Without a 0 the large values stay.
    constexpr float kDiagonal = 1.4f;
    const int width = field.width();
    for (int y = 0; y < field.height(); ++y) {
        float* row = field.row(y);
        const float* above = y > 0 ? field.row(y - 1) : nullptr;
        for (int x = 0; x < width; ++x) {
            float way = row[x];
            if (x > 0) way = std::min(way, row[x - 1] + 1);
            if (above != nullptr) {
                way = std::min(way, above[x] + 1);
                if (x > 0) way = std::min(way, above[x - 1] + kDiagonal);
                if (x + 1 < width) way = std::min(way, above[x + 1] + kDiagonal);
            }
            row[x] = way;
        }
    }
    for (int y = field.height() - 1; y >= 0; --y) {
        float* row = field.row(y);
        const float* below = y + 1 < field.height() ? field.row(y + 1) : nullptr;
        for (int x = width - 1; x >= 0; --x) {
            float way = row[x];
            if (x + 1 < width) way = std::min(way, row[x + 1] + 1);
            if (below != nullptr) {
                way = std::min(way, below[x] + 1);
                if (x > 0) way = std::min(way, below[x - 1] + kDiagonal);
                if (x + 1 < width) way = std::min(way, below[x + 1] + kDiagonal);
            }
            row[x] = way;
        }
    }
}

float brightness(uint32_t color) {
    return (0.30f * static_cast<float>(color >> 16 & 0xff) + 0.59f * static_cast<float>(color >> 8 & 0xff) +
            0.11f * static_cast<float>(color & 0xff)) /
           255;
}

/// What a slope gets of the light, more or less than level ground does.
float lightOn(float right, float down) {
    // The light comes from the upper left. Level ground gives 0.61 / 1 - 0.61 = 0; ground that
    // rises by 1 per pixel downwards faces the light and gets about 0.28, and ground that falls so
    // gets about -0.64.
    constexpr float kAbove = 0.61f;
    return (right * 0.45f + down * 0.65f + kAbove) / std::sqrt(right * right + down * down + 1) - kAbove;
}

/// The profile of something round, from its edge on.
float roundness(float way, float reach) {
    // A quarter of a circle: 0 at the edge, 0.87 of reach halfway, and level from reach on, even
    // for a way of 1e6.
    const float open = 1 - std::min(way / reach, 1.0f);
    return reach * std::sqrt(1 - open * open);
}

/// In the light a colour goes towards a warm white, in the shade it becomes darker and a little bluer.
uint32_t lit(uint32_t color, float gain) {
    constexpr std::array<float, 3> kWarm{0.8f, 0.96f, 1};
    constexpr std::array<float, 3> kShade{1, 1.45f, 1.55f};
    // The channels are taken as already multiplied with the alpha in the top byte: white is scaled
    // by it, and the clamp lets none exceed it. value weakens the light on dark colours, so drawn
    // lines stay dark. i = 0 is blue, which loses least in the shade: a gain of -0.4 leaves 0.6 of
    // blue, 0.42 of green and 0.38 of red.
    const uint32_t solid = color >> 24;
    const auto most = static_cast<float>(solid);
    const auto value = static_cast<float>(std::max({color & 0xff, color >> 8 & 0xff, color >> 16 & 0xff})) / 255;
    uint32_t all = solid << 24;
    for (size_t i = 0; i < 3; ++i) {
        const auto channel = static_cast<float>(color >> 8 * i & 0xff);
        const float target =
            gain > 0 ? channel + (kWarm[i] * most - channel) * gain * value : channel * (1 + gain * kShade[i]);
        all |= static_cast<uint32_t>(std::clamp(target, 0.0f, most) + 0.5f) << 8 * i;
    }
    return all;
}

/// Shadows on the ground are no part of what throws them.
constexpr uint8_t kSolid = 220;

/// Whether a pixel shows something else now.
bool isNew(const uint8_t* was, const uint8_t* now) {
    constexpr int kLeastChange = 20;
    // What was not solid before counts as fully changed. Otherwise the channel that differs most
    // decides: 20 is still the same, 21 is new. The alpha of now is left to the callers.
    int change = was[3] < kSolid ? 255 : 0;
    for (int i = 0; i < 3; ++i) change = std::max(change, std::abs(now[i] - was[i]));
    return change > kLeastChange;
}

}  // namespace

void sunlight::swell(uint32_t* pixels, int width, int height, int stride, const Rect& place) {
    const float size = std::min(place.width, place.height);
    if (size < 8 || width <= 0 || height <= 0) return;
    const auto rowOf = [&](int y) { return pixels + static_cast<ptrdiff_t>(y) * stride; };
    // Its lines are darker than what lies around them.
    Values light(width, height);
    for (int y = 0; y < height; ++y) std::transform(rowOf(y), rowOf(y) + width, light.row(y), brightness);
    Values around = light;
    around.blur(3);
    Values way(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const float here = light.row(y)[x];
            // A line must be dark in itself and also darker than the mean of the 7 by 7 pixels
            // around it, so the inside of a wide dark area is none. Lines and open pixels are the
            // edges from which measure counts.
            const bool isLine = here < 0.42f && here < around.row(y)[x] - 0.07f;
            const bool isOpen = rowOf(y)[x] >> 24 < 128;
            way.row(y)[x] = isLine || isOpen ? 0 : 1e6f;
        }
    }
    measure(way);
    const float reach = std::clamp(size * 0.05f, 3.5f, 9.0f);
    // The same field under a second name: each pixel needs only its own distance, so it can be
    // overwritten. A narrow rim of 3 is added to the broad rounding, whose reach is 5 for a size
    // of 100.
    Values& relief = way;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            relief.row(y)[x] = 0.35f * roundness(way.row(y)[x], 3) + roundness(way.row(y)[x], reach);
    relief.blur(1);
    relief.blur(1);
    for (int y = 0; y < height; ++y) {
        uint32_t* row = rowOf(y);
        const float down = std::clamp((static_cast<float>(y) - place.y) / place.height, 0.0f, 1.0f) - 0.5f;
        for (int x = 0; x < width; ++x) {
            const uint32_t solid = row[x] >> 24;
            if (solid == 0) continue;
            const float across = std::clamp((static_cast<float>(x) - place.x) / place.width, 0.0f, 1.0f) - 0.5f;
            const float parts = lightOn((relief.at(x + 1, y) - relief.at(x - 1, y)) / 2,
                                        (relief.at(x, y + 1) - relief.at(x, y - 1)) / 2);
            // Relief gives the fine light and place the broad one: 0.18 more at its upper left
            // corner, 0.18 less at the lower right. The limit of 0.4 keeps the factors in lit
            // above 0, the least being 1 - 0.4 * 1.55 = 0.38.
            row[x] = lit(row[x], std::clamp(0.44f * parts - 0.18f * (across + down), -0.4f, 0.4f));
        }
    }
}

void sunlight::grade(std::span<uint8_t> pixels) {
    constexpr int kShift = 10;
    /// By its brightness, what each channel is multiplied with.
    static const auto gains = [] {
        // Gains are whole numbers in parts of 1024. The contrast is 0.7 for black, 1 for middle
        // grey and for white, and a little more between these two, 1.04 at 0.75.
        std::array<std::array<int, 3>, 256> all{};
        for (size_t i = 0; i < all.size(); ++i) {
            const float light = static_cast<float>(i) / 255;
            // Lights become lighter, and shades deeper.
            const float contrast = 1 + 0.3f * (light * (3 - 2 * light) - 1);
            const std::array<float, 3> shade{0.95f, 0.98f, 1.08f};
            const std::array<float, 3> sun{1.02f, 1, 0.97f};
            for (size_t k = 0; k < 3; ++k)
                all[i][k] = static_cast<int>((shade[k] + (sun[k] - shade[k]) * light) * contrast * (1 << kShift));
        }
        return all;
    }();
    for (size_t i = 0; i + 3 < pixels.size(); i += 4) {
        uint8_t* pixel = &pixels[i];
        // The weights add up to 256, so light stays within the table's 0 to 255.
        const int light = (77 * pixel[0] + 151 * pixel[1] + 28 * pixel[2]) >> 8;
        const auto& gain = gains[static_cast<size_t>(light)];
        for (size_t k = 0; k < 3; ++k) {
            // Each colour goes an eighth further away from grey.
            const int rich = pixel[k] + (pixel[k] - light) / 8;
            pixel[k] = static_cast<uint8_t>(std::clamp(rich * gain[k] >> kShift, 0, 255));
        }
    }
}

void sunlight::snowUnder(Bitmap& picture) {
    constexpr std::array<float, 3> kShade{84, 108, 160};
    constexpr std::array<float, 3> kSnow{250, 252, 255};
    constexpr int kFlower = 5;
    constexpr float kAllAround = 0.84f;
    // Rises from 0 at from to 1 at to. With from above to it falls instead: share(124, 96, x) is 1
    // up to 96 and 0 from 124 on.
    const auto share = [](float from, float to, float at) { return std::clamp((at - from) / (to - from), 0.0f, 1.0f); };
    const auto pixelAt = [&picture](int x, int y) {
        return &picture
                    .pixels[4 * (static_cast<size_t>(y) * static_cast<size_t>(picture.width) + static_cast<size_t>(x))];
    };
    // How far each pixel counts as green. Red, green and blue of 80, 120, 60 give 1; a yellow of
    // 200, 172, 60 gets nothing from the first product, but 0.43 from the second.
    Values green(picture.width, picture.height);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const uint8_t* pixel = pixelAt(x, y);
            const auto overRed = static_cast<float>(pixel[1] - pixel[0]);
            const auto overBlue = static_cast<float>(pixel[1] - pixel[2]);
            // Wood is redder, water and some flags are bluer; leaves may be yellow. The sun's light is brighter.
            green.row(y)[x] = std::max(share(6, 30, overBlue) * share(-16, 2, overRed) * share(124, 96, overRed),
                                       share(84, 110, overBlue) * share(-34, -20, overRed)) *
                              share(236, 216, pixel[0]);
        }
    }
    // Flowers lie below it, too.
    Values around = green;
    around.blur(kFlower);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* pixel = pixelAt(x, y);
            // A pixel that is not green is covered too where the 11 by 11 around it are more than
            // 0.84 green, and fully from 0.9 on.
            const float lies = std::max(green.row(y)[x], share(kAllAround, kAllAround + 0.06f, around.row(y)[x]));
            if (lies == 0) continue;
            const auto bright = static_cast<float>((77 * pixel[0] + 151 * pixel[1] + 28 * pixel[2]) >> 8);
            // Light and shade stay: a brightness up to 10 becomes the blue shade, and from 165 on
            // the full snow.
            const float light = share(10, 165, bright);
            for (size_t k = 0; k < 3; ++k) {
                const float snow = kShade[k] + (kSnow[k] - kShade[k]) * light;
                pixel[k] = static_cast<uint8_t>(static_cast<float>(pixel[k]) * (1 - lies) + snow * lies);
            }
        }
    }
}

Bitmap sunlight::surroundNew(const Bitmap& before, const Bitmap& after) {
    constexpr float kMostly = 0.3f;
    constexpr int kReach = 4;
    constexpr float kStrength = 3.6f;
    constexpr std::array<uint8_t, 3> kColor{255, 222, 96};
    const int width = after.width;
    const int height = after.height;
    Values thing(width, height);
    Values news(width, height);
    float allOfIt = 0;
    float allNews = 0;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const uint8_t* now = after.at(x, y);
            if (now[3] < kSolid) continue;
            allOfIt += thing.row(y)[x] = 1;
            allNews += news.row(y)[x] = isNew(before.at(x, y), now) ? 1.0f : 0.0f;
        }
    }
    // If more than 0.3 of what is solid is new, all of it shines, otherwise only the new part. lit
    // refers to the chosen field, so light must be copied before lit is blurred.
    Values& lit = allNews > kMostly * allOfIt ? thing : news;
    Values light = lit;
    light.blur(kReach);
    light.blur(kReach);
    lit.blur(1);
    Bitmap around(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            uint8_t* pixel = around.at(x, y);
            std::ranges::copy(kColor, pixel);
            // It ends softly where the picture does.
            const int inside = std::min({x, y, width - 1 - x, height - 1 - y});
            // Two blurs of 4 carry the light 8 pixels out, and over the same 8 it fades at the
            // picture's border.
            const float edge = std::min(static_cast<float>(inside) / (2 * kReach), 1.0f);
            const float strength = edge * std::min(kStrength * light.row(y)[x], 1.0f) * (1 - lit.row(y)[x]);
            pixel[3] = static_cast<uint8_t>(255 * strength);
        }
    }
    // It stays around what moves.
    around.stirs = after.stirs;
    return around;
}

Bitmap sunlight::haloNew(const Bitmap& before, const Bitmap& after, Halo around) {
    constexpr std::array<uint8_t, 3> kShine{255, 222, 96};
    constexpr float kStrength = 1.8f;
    const int width = after.width;
    const int height = after.height;
    const int reach = std::max(height / 100, 2);
    Values light(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            light.row(y)[x] = after.at(x, y)[3] >= kSolid && isNew(before.at(x, y), after.at(x, y)) ? 1.0f : 0.0f;
    // Thin lines are only edges that have moved a little, and holes what looks alike by chance.
    light.blur(reach);
    light.blur(reach);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) light.row(y)[x] = smooth(0.4f, 0.6f, light.row(y)[x]);
    // Copied before the light is spread further: three more blurs carry it up to 3 * reach beyond
    // the piece.
    const Values piece = light;
    for (int i = 0; i < 3; ++i) light.blur(reach);
    Bitmap halo(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            uint8_t* pixel = halo.at(x, y);
            std::ranges::copy(kShine, pixel);
            const int inside = std::min({x, y, width - 1 - x, height - 1 - y});
            const float edge = std::min(static_cast<float>(inside) / static_cast<float>(4 * reach), 1.0f);
            // The piece itself keeps its colours.
            const float hides =
                around == Halo::AroundWearer ? static_cast<float>(after.at(x, y)[3]) / 255 : piece.row(y)[x];
            // With AroundWearer the alpha of after hides the shine, so it shows beside the whole
            // figure; otherwise only the piece hides it, and it may fall on the rest.
            pixel[3] = static_cast<uint8_t>(255 * edge * std::min(kStrength * light.row(y)[x], 1.0f) * (1 - hides));
        }
    }
    // It stays around what moves.
    halo.stirs = after.stirs;
    return halo;
}

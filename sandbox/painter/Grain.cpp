/*
 * Makes the small pictures that give a surface its material. For most of them, weave asks a height
 * function for each pixel and turns heights into light or dark spots of more or less alpha; damask
 * is painted with a brush instead, and upright wood is wood() turned. Each is built inside a
 * static on the first call and kept until the program ends, so callers get a reference to the same
 * pixels every time.
 */
#include "sandbox/painter/Grain.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Hills.h"

namespace grain {

namespace {

// Warm, as the light in a hall is.
constexpr uint32_t kLight = 0xffdca0;
// Has to stay within 24 bits, as kLight does: weave takes red by a plain shift and adds the alpha
// above it.
constexpr uint32_t kShade = 0x2c1304;

/// Where the place in a row lies, behind so many rows of a width.
size_t cell(int row, int width, int place) {
    // With a place of 0 it also gives the size of that many whole rows, which weave uses for its
    // buffer.
    return static_cast<size_t>(row) * static_cast<size_t>(width) + static_cast<size_t>(place);
}

/// What rises is light, what lies low is dark.
template <class Height>
Grain weave(int width, int height, const Height& heightAt) {
    // The height function gets shares of width and height from 0 up to, but not including, 1. The
    // first pixel past the edge would be the first one again, as a picture that is repeated needs
    // it.
    Grain grain{width, height, std::vector<uint32_t>(cell(height, width, 0))};
    size_t i = 0;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const float rise = std::clamp(heightAt(static_cast<float>(x) / static_cast<float>(width),
                                                   static_cast<float>(y) / static_cast<float>(height)),
                                          -1.0f, 1.0f);
            // The sign of the height picks the colour and its size the alpha, so flat places stay
            // clear. A rise of 0.5 gives alpha 127, and the light's green of 220 is stored as 220
            // * 127 / 255 = 109.
            const auto alpha = static_cast<uint32_t>(std::abs(rise) * 255);
            const uint32_t color = rise > 0 ? kLight : kShade;
            grain.pixels[i++] = alpha << 24 | (color >> 16) * alpha / 255 << 16 |
                                (color >> 8 & 0xff) * alpha / 255 << 8 | (color & 0xff) * alpha / 255;
        }
    }
    return grain;
}

// One full swing for each whole turn, so a whole number of turns across a picture ends as it
// began.
float wave(float turns) {
    return std::sin(2 * std::numbers::pi_v<float> * turns);
}

// Swaps rows and columns: what lies at x, y goes to column x's row at place y. The 512 by 256 of
// wood() becomes 256 by 512.
Grain turned(const Grain& grain) {
    Grain upright{grain.height, grain.width, std::vector<uint32_t>(grain.pixels.size())};
    for (int y = 0; y < grain.height; ++y) {
        for (int x = 0; x < grain.width; ++x)
            upright.pixels[cell(x, grain.height, y)] = grain.pixels[cell(y, grain.width, x)];
    }
    return upright;
}

/// A flower as weavers and carvers repeat it.
void palmette(Brush& brush, Point middle, float size) {
    // Shapes are given in units of a hundredth of the size around the middle. A side of -1 mirrors
    // them, so each leaf is written once for both halves.
    const auto at = [&](float side, float x, float y) { return middle + Point{side * x, y} * (size / 100); };
    brush.curve({at(1, 0, -50), at(1, 0, -50), at(1, 10, -22), at(1, 0, 2), at(1, -10, -22)}).fill(kLight);
    for (const float side : {-1.0f, 1.0f}) {
        const auto leaf = [&](Point tip, Point outer, Point foot, Point inner) {
            brush
                .curve({at(side, tip.x, tip.y), at(side, tip.x, tip.y), at(side, outer.x, outer.y),
                        at(side, foot.x, foot.y), at(side, foot.x, foot.y), at(side, inner.x, inner.y)})
                .fill(kLight);
        };
        leaf({24, -36}, {25, -14}, {4, 12}, {11, -14});
        leaf({42, -16}, {36, 6}, {6, 20}, {20, 0});
        leaf({46, 16}, {30, 28}, {5, 27}, {24, 13});
        leaf({20, 50}, {22, 34}, {2, 32}, {8, 42});
    }
    brush.circle(at(1, 0, 24), size * 0.045f).fill(kLight);
}

}  // namespace

const Grain& wood() {
    static const Grain grain = [] {
        const Hills bends(2, 3, 1);
        const Hills streaks(5, 55, 2);
        const Hills bands(3, 17, 3);
        const Hills pores(30, 100, 4);
        return weave(512, 256, [&](float x, float y) {
            // Year rings that part around knots.
            const float ring = wave(6 * y + 0.9f * bends.at(x, y));
            // Only what lies below -0.35 counts, which leaves few, separate, dark marks: -0.6
            // gives -0.25, and times 1.8 that is -0.45. Everything higher gives 0.
            const float pore = std::min(pores.at(x, y) + 0.35f, 0.0f);
            return 0.16f * ring + 0.5f * streaks.at(x, y) + 0.5f * bands.at(x, y) + 1.8f * pore;
        });
    }();
    return grain;
}

const Grain& uprightWood() {
    // Calls wood() while it is made, so that one is made first if nobody has asked for it yet.
    static const Grain grain = turned(wood());
    return grain;
}

const Grain& leather() {
    static const Grain grain = [] {
        const Hills spots(5, 5, 5);
        const Hills pebbles(70, 70, 6);
        const Hills creases(44, 36, 7);
        return weave(256, 256, [&](float x, float y) {
            // Largest where the hills cross zero, and nothing from a seventh away on either side.
            // That turns their zero lines into thin folds, which are then subtracted and so come
            // out dark.
            const float crease = 1 - 7 * std::abs(creases.at(x, y));
            return 0.2f * spots.at(x, y) + 0.5f * pebbles.at(x, y) - 0.35f * std::max(crease, 0.0f);
        });
    }();
    return grain;
}

const Grain& parchment() {
    static const Grain grain = [] {
        const Hills clouds(2, 3, 8);
        const Hills spots(7, 6, 9);
        const Hills across(13, 100, 10);
        const Hills down(90, 12, 11);
        return weave(256, 256, [&](float x, float y) {
            // As with the pores of wood, only the deepest parts are kept, once for fibres across
            // and once for fibres down.
            const float fibres = std::min(across.at(x, y) + 0.4f, 0.0f) + std::min(down.at(x, y) + 0.4f, 0.0f);
            return 0.3f * clouds.at(x, y) + 0.3f * spots.at(x, y) + 1.5f * fibres;
        });
    }();
    return grain;
}

const Grain& cloth() {
    static const Grain grain = [] {
        // At 96 pixels each thread has three, enough to show one swing of light and dark. The
        // number is even, so the pattern of over and under goes on across the edges.
        constexpr float kThreads = 32;
        const Hills wear(6, 6, 12);
        return weave(96, 96, [&](float x, float y) {
            // Fields alternate like those of a chessboard. In one kind the swing follows y, so the
            // thread runs across; in the other it follows x and runs down. The first is raised by
            // 0.2 and the second lowered by as much.
            const bool isOver = (static_cast<int>(x * kThreads) + static_cast<int>(y * kThreads)) % 2 == 0;
            const float thread = wave((isOver ? y : x) * kThreads);
            return 0.4f * thread + (isOver ? 0.2f : -0.2f) + 0.3f * wear.at(x, y);
        });
    }();
    return grain;
}

const Grain& stone() {
    static const Grain grain = [] {
        const Hills clouds(4, 4, 13);
        const Hills spots(24, 24, 14);
        const Hills grains(90, 90, 15);
        return weave(256, 256, [&](float x, float y) {
            return 0.6f * clouds.at(x, y) + 0.5f * spots.at(x, y) + 0.5f * grains.at(x, y);
        });
    }();
    return grain;
}

const Grain& damask() {
    static const Grain grain = [] {
        constexpr int kWidth = 96;
        constexpr int kHeight = 128;
        // The brush has the size of one repeat. The flowers at the four corners are cut by the
        // edges, and their quarters make up a whole one when the picture is repeated.
        Brush brush(kWidth, kHeight);
        // Each stands between those of the next rows.
        for (const Point middle : {Point{0, 0}, Point{1, 0}, Point{0.5f, 0.5f}, Point{0, 1}, Point{1, 1}})
            palmette(brush, {middle.x * kWidth, middle.y * kHeight}, 62);
        Bitmap bitmap = brush.take();
        // Grain wants colours multiplied with their alpha, so this has to come before the pixels
        // are copied.
        bitmap.multiply();
        Grain grain{kWidth, kHeight, {}};
        // Four bytes make a pixel, with alpha last; in a Grain alpha stands in the highest byte.
        for (size_t i = 0; i < bitmap.pixels.size(); i += 4) {
            const uint8_t* pixel = &bitmap.pixels[i];
            grain.pixels.push_back(uint32_t{pixel[3]} << 24 | uint32_t{pixel[0]} << 16 | uint32_t{pixel[1]} << 8 |
                                   pixel[2]);
        }
        return grain;
    }();
    return grain;
}

}  // namespace grain

// What a bitmap does with all of its pixels. These loops are fast in every build, and no sanitizer watches them: what
// indexes them comes from the bitmap's own size.

#include <algorithm>
#include <cstring>
#include <functional>
#include <numeric>
#include <vector>

#include "engine/render/Bitmap.h"

namespace {

/// Two colours at a time: red and blue leave room for each other's sums and products.
constexpr uint32_t kPair = 0x00ff00ff;

bool isSeen(uint32_t pixel) {
    return pixel >> 24 != 0;
}

uint32_t pixelAt(const uint8_t* pixels, size_t index) {
    uint32_t pixel = 0;
    std::memcpy(&pixel, pixels + 4 * index, sizeof pixel);
    return pixel;
}

/// Joins each pixel of a row with what its column has come to.
template <class Join>
void joinRow(std::vector<uint32_t>& columns, const uint8_t* row, Join join) {
    uint32_t* const joined = columns.data();
    for (size_t x = 0; x < columns.size(); ++x) joined[x] = join(joined[x], pixelAt(row, x));
}

/// What so many pixels in a row have in common, or together.
template <class Join>
uint32_t joinAll(const uint8_t* pixels, size_t count, uint32_t joined, Join join) {
    // Whole pixels at a time, which takes a fraction of what single bytes do.
    for (size_t i = 0; i < count; ++i) joined = join(joined, pixelAt(pixels, i));
    return joined;
}

/// Whether nothing shines through so many pixels in a row.
bool isOpaque(const uint8_t* pixels, size_t count) {
    return joinAll(pixels, count, ~uint32_t{0}, std::bit_and()) >> 24 == 255;
}

/// Whether all of them are 0.
bool isBlank(const uint8_t* pixels, size_t count) {
    return joinAll(pixels, count, 0, std::bit_or()) == 0;
}

/// Whether all shines through so many pixels in a row.
bool isClear(const uint8_t* pixels, int count) {
    return !isSeen(joinAll(pixels, static_cast<size_t>(count), 0, std::bit_or()));
}

/// How many pixels come before the first one that is seen, in steps of so many bytes.
int countClear(const uint8_t* pixel, int step) {
    int count = 0;
    for (; pixel[3] == 0; pixel += step) ++count;
    return count;
}

/// A part of a bitmap, from its upper left corner up to its last pixels' far edges.
struct Part {
    int left = 0;
    int top = 0;
    int right = 0;
    int bottom = 0;

    bool isOpaqueIn(const Bitmap& bitmap) const {
        for (int y = top; y < bottom; ++y) {
            if (!isOpaque(bitmap.at(left, y), static_cast<size_t>(right - left))) return false;
        }
        return true;
    }
};

/// The largest one that consists of opaque squares.
Part findOpaqueSquares(const Bitmap& bitmap, int side) {
    const int columns = bitmap.width / side;
    // How many opaque squares end in this row, for each column.
    std::vector<int> heights(static_cast<size_t>(columns));
    std::vector<uint32_t> common(static_cast<size_t>(columns * side));
    Part largest;
    int most = 0;
    for (int row = 0; row < bitmap.height / side; ++row) {
        std::ranges::fill(common, ~uint32_t{0});
        for (int y = row * side; y < (row + 1) * side; ++y) joinRow(common, bitmap.at(0, y), std::bit_and());
        for (auto square = common.begin(); int& squares : heights) {
            const auto end = square + side;
            squares = std::accumulate(square, end, ~uint32_t{0}, std::bit_and()) >> 24 == 255 ? squares + 1 : 0;
            square = end;
        }
        for (int left = 0; left < columns; ++left) {
            int high = heights[static_cast<size_t>(left)];
            for (int right = left; high * (columns - left) > most; ++right) {
                if (high * (right - left) > most) {
                    most = high * (right - left);
                    largest = {left * side, (row + 1 - high) * side, right * side, (row + 1) * side};
                }
                if (right == columns) break;
                high = std::min(high, heights[static_cast<size_t>(right)]);
            }
        }
    }
    return largest;
}

}  // namespace

Rect Bitmap::findVisible() const {
    int top = 0;
    int bottom = height;
    while (top < bottom && isClear(at(0, top), width)) ++top;
    if (top == bottom) return {};
    while (isClear(at(0, bottom - 1), width)) --bottom;
    int left = width;
    int right = 0;
    for (int y = top; y < bottom; ++y) {
        const uint8_t* row = at(0, y);
        // Only what lies beside the part that is known already.
        if (!isClear(row, left)) left = countClear(row, 4);
        if (!isClear(row + 4 * right, width - right)) right = width - countClear(row + 4 * (width - 1), -4);
    }
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
            static_cast<float>(bottom - top)};
}

Rect Bitmap::findOpaque() const {
    Part part = findOpaqueSquares(*this, std::max(std::max(width, height) / 64, 4));
    if (part.left == part.right) return {};
    const auto& [left, top, right, bottom] = part;
    while (left > 0 && Part{left - 1, top, left, bottom}.isOpaqueIn(*this)) --part.left;
    while (top > 0 && Part{left, top - 1, right, top}.isOpaqueIn(*this)) --part.top;
    while (right < width && Part{right, top, right + 1, bottom}.isOpaqueIn(*this)) ++part.right;
    while (bottom < height && Part{left, bottom, right, bottom + 1}.isOpaqueIn(*this)) ++part.bottom;
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
            static_cast<float>(bottom - top)};
}

std::vector<bool> Bitmap::findSeenSquares(int side) const {
    // As far as a pixel spreads where the picture is shown smaller.
    constexpr int kBeside = 3;
    std::vector<bool> squares;
    std::vector<uint32_t> columns(static_cast<size_t>(width));
    for (int top = 0; top < height; top += side) {
        std::ranges::fill(columns, 0);
        for (int y = std::max(top - kBeside, 0); y < std::min(top + side + kBeside, height); ++y)
            joinRow(columns, at(0, y), std::bit_or());
        for (int left = 0; left < width; left += side) {
            const auto first = columns.begin() + std::max(left - kBeside, 0);
            const auto end = columns.begin() + std::min(left + side + kBeside, width);
            squares.push_back(std::any_of(first, end, isSeen));
        }
    }
    return squares;
}

void Bitmap::turnGrey() {
    for (size_t i = 0; i < pixels.size(); i += 4) {
        const int light = 77 * pixels[i] + 151 * pixels[i + 1] + 28 * pixels[i + 2];
        std::fill_n(&pixels[i], 3, static_cast<uint8_t>(light >> 8));
    }
}

void Bitmap::multiply(int first, int rows) {
    // Every texture passes here.
    const auto rounded = [](uint32_t products) {
        products += 0x00800080;
        return ((products + ((products >> 8) & kPair)) >> 8) & kPair;
    };
    const auto multiplyRow = [rounded](uint8_t* row, size_t count) {
        for (size_t i = 0; i < count; ++i) {
            uint32_t pixel = pixelAt(row, i);
            const uint32_t alpha = pixel >> 24;
            const uint32_t redBlue = rounded((pixel & kPair) * alpha);
            const uint32_t green = rounded(((pixel >> 8) & 0xff) * alpha);
            pixel = (alpha << 24) | (green << 8) | redBlue;
            std::memcpy(row + 4 * i, &pixel, sizeof pixel);
        }
    };
    // Opaque pixels and those without any colour stay as they are, and most come side by side.
    constexpr size_t kRow = 64;
    const size_t count = static_cast<size_t>(width) * static_cast<size_t>(rows);
    uint8_t* const start = pixels.data() + 4 * static_cast<size_t>(width) * static_cast<size_t>(first);
    for (size_t i = 0; i < count; i += kRow) {
        uint8_t* const row = start + 4 * i;
        const size_t length = std::min(kRow, count - i);
        if (!isOpaque(row, length) && !isBlank(row, length)) multiplyRow(row, length);
    }
}

void Bitmap::unmultiply() {
    uint8_t* const end = pixels.data() + pixels.size();
    for (uint8_t* pixel = pixels.data(); pixel != end; pixel += 4) {
        const unsigned alpha = pixel[3];
        if (alpha == 0 || alpha == 255) continue;
        for (uint8_t* part = pixel; part != pixel + 3; ++part) {
            *part = static_cast<uint8_t>(std::min(255u, (*part * 255 + alpha / 2) / alpha));
        }
    }
}

Bitmap Bitmap::halved() const {
    const auto mean = [](uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
        const auto meanOfPairs = [&](int shift) {
            const auto pair = [shift](uint32_t pixel) { return (pixel >> shift) & kPair; };
            return (((pair(a) + pair(b) + pair(c) + pair(d) + 0x00020002) >> 2) & kPair) << shift;
        };
        return meanOfPairs(0) | meanOfPairs(8);
    };
    Bitmap half = unwritten((width + 1) / 2, (height + 1) / 2);
    const auto pairs = static_cast<size_t>(width / 2);
    for (int y = 0; y < half.height; ++y) {
        const uint8_t* const above = at(0, 2 * y);
        const uint8_t* const below = at(0, std::min(2 * y + 1, height - 1));
        uint8_t* const row = half.at(0, y);
        const auto put = [&](size_t x, size_t left, size_t right) {
            const uint32_t pixel =
                mean(pixelAt(above, left), pixelAt(above, right), pixelAt(below, left), pixelAt(below, right));
            std::memcpy(row + 4 * x, &pixel, sizeof pixel);
        };
        for (size_t x = 0; x < pairs; ++x) put(x, 2 * x, 2 * x + 1);
        // An odd one out stands beside itself.
        if (width % 2 != 0) put(pairs, 2 * pairs, 2 * pairs);
    }
    return half;
}

namespace {

constexpr uint32_t kColours = 0x00ffffff;

/// Fills the gaps of a row. False when nothing is seen in it.
bool spreadAlong(std::vector<uint32_t>& row) {
    auto gap = std::ranges::find_if_not(row, isSeen);
    while (gap != row.end()) {
        const auto end = std::find_if(gap, row.end(), isSeen);
        if (gap == row.begin() && end == row.end()) return false;
        // Up to its middle it belongs to what stands before it.
        const auto middle = gap == row.begin() ? gap : end == row.end() ? end : gap + (end - gap) / 2;
        if (gap != middle) std::fill(gap, middle, *(gap - 1) & kColours);
        if (middle != end) std::fill(middle, end, *end & kColours);
        gap = std::find_if_not(end, row.end(), isSeen);
    }
    return true;
}

}  // namespace

void Bitmap::spreadColours() {
    std::vector<uint32_t> row(static_cast<size_t>(width));
    const size_t bytes = row.size() * 4;
    bool wasSeen = false;
    for (int y = 0; y < height; ++y) {
        std::memcpy(row.data(), at(0, y), bytes);
        const bool isSeen = spreadAlong(row);
        if (isSeen) std::memcpy(at(0, y), row.data(), bytes);
        // Rows above and below it, too.
        if (y > 0 && isSeen != wasSeen) {
            std::memcpy(row.data(), at(0, isSeen ? y : y - 1), bytes);
            for (uint32_t& pixel : row) pixel &= kColours;
            std::memcpy(at(0, isSeen ? y - 1 : y), row.data(), bytes);
        }
        wasSeen = isSeen;
    }
}

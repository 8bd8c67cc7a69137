// What a bitmap does with all of its pixels. These loops are fast in every build, and no sanitizer watches them: what
// indexes them comes from the bitmap's own size.

#include <algorithm>
#include <cstring>
#include <functional>
#include <numeric>
#include <vector>

#include "engine/render/Bitmap.h"

/// Made twice: once for processors that take more pixels at a time.
#if defined(__x86_64__) && defined(__gnu_linux__)
#define FOR_ALL_PROCESSORS __attribute__((target_clones("avx2", "default")))
#else
#define FOR_ALL_PROCESSORS
#endif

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

/// Joins the pixels of so many rows with what their columns have come to.
template <class Join>
void joinRows(std::vector<uint32_t>& columns, const Bitmap& bitmap, int top, int bottom, Join join) {
    uint32_t* const joined = columns.data();
    const size_t count = columns.size();
    for (int y = top; y < bottom; ++y) {
        const uint8_t* const row = bitmap.at(0, y);
        for (size_t x = 0; x < count; ++x) joined[x] = join(joined[x], pixelAt(row, x));
    }
}

/// What the pixels of a column have in common.
FOR_ALL_PROCESSORS void findCommon(std::vector<uint32_t>& columns, const Bitmap& bitmap, int top, int bottom) {
    std::ranges::fill(columns, ~uint32_t{0});
    joinRows(columns, bitmap, top, bottom, std::bit_and());
}

/// What they have together.
FOR_ALL_PROCESSORS void findAll(std::vector<uint32_t>& columns, const Bitmap& bitmap, int top, int bottom) {
    std::ranges::fill(columns, 0);
    joinRows(columns, bitmap, top, bottom, std::bit_or());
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

void multiplyRow(uint8_t* row, size_t count) {
    const auto rounded = [](uint32_t products) {
        products += 0x00800080;
        return ((products + ((products >> 8) & kPair)) >> 8) & kPair;
    };
    for (size_t i = 0; i < count; ++i) {
        uint32_t pixel = pixelAt(row, i);
        const uint32_t alpha = pixel >> 24;
        const uint32_t redBlue = rounded((pixel & kPair) * alpha);
        const uint32_t green = rounded(((pixel >> 8) & 0xff) * alpha);
        pixel = (alpha << 24) | (green << 8) | redBlue;
        std::memcpy(row + 4 * i, &pixel, sizeof pixel);
    }
}

/// Every texture passes here.
FOR_ALL_PROCESSORS void multiplyPixels(uint8_t* start, size_t count) {
    // Opaque pixels and those without any colour stay as they are, and most come side by side.
    constexpr size_t kRow = 64;
    for (size_t i = 0; i < count; i += kRow) {
        uint8_t* const row = start + 4 * i;
        const size_t length = std::min(kRow, count - i);
        uint32_t common = ~uint32_t{0};
        uint32_t all = 0;
        for (size_t x = 0; x < length; ++x) {
            common &= pixelAt(row, x);
            all |= pixelAt(row, x);
        }
        if (common >> 24 != 255 && all != 0) multiplyRow(row, length);
    }
}

/// Each pixel is the mean of two above and two below.
FOR_ALL_PROCESSORS void halveRows(const uint8_t* above, const uint8_t* below, uint8_t* half, int width) {
    const auto mean = [](uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
        const auto meanOfPairs = [&](int shift) {
            const auto pair = [shift](uint32_t pixel) { return (pixel >> shift) & kPair; };
            return (((pair(a) + pair(b) + pair(c) + pair(d) + 0x00020002) >> 2) & kPair) << shift;
        };
        return meanOfPairs(0) | meanOfPairs(8);
    };
    const auto put = [&](size_t x, size_t left, size_t right) {
        const uint32_t pixel =
            mean(pixelAt(above, left), pixelAt(above, right), pixelAt(below, left), pixelAt(below, right));
        std::memcpy(half + 4 * x, &pixel, sizeof pixel);
    };
    const auto pairs = static_cast<size_t>(width / 2);
    for (size_t x = 0; x < pairs; ++x) put(x, 2 * x, 2 * x + 1);
    // An odd one out stands beside itself.
    if (width % 2 != 0) put(pairs, 2 * pairs, 2 * pairs);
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
    Rect toRect() const {
        return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
                static_cast<float>(bottom - top)};
    }
};

/// The part outside of which all is transparent.
FOR_ALL_PROCESSORS Part findSeenPart(const Bitmap& bitmap) {
    const int width = bitmap.width;
    Part part{width, 0, 0, bitmap.height};
    auto& [left, top, right, bottom] = part;
    while (top < bottom && isClear(bitmap.at(0, top), width)) ++top;
    if (top == bottom) return {};
    while (isClear(bitmap.at(0, bottom - 1), width)) --bottom;
    for (int y = top; y < bottom; ++y) {
        const uint8_t* row = bitmap.at(0, y);
        // Only what lies beside the part that is known already.
        if (!isClear(row, left)) left = countClear(row, 4);
        if (!isClear(row + 4 * right, width - right)) right = width - countClear(row + 4 * (width - 1), -4);
    }
    return part;
}

/// The largest one that consists of opaque squares.
Part findOpaqueSquares(const Bitmap& bitmap, int side) {
    const int columns = bitmap.width / side;
    // How many opaque squares end in this row, for each column.
    std::vector<int> heights(static_cast<size_t>(columns));
    std::vector<uint32_t> common(static_cast<size_t>(columns * side));
    Part largest;
    int most = 0;
    for (int row = 0; row < bitmap.height / side; ++row) {
        findCommon(common, bitmap, row * side, (row + 1) * side);
        for (auto square = common.begin(); int& squares : heights) {
            const auto end = square + side;
            squares = std::accumulate(square, end, ~uint32_t{0}, std::bit_and()) >> 24 == 255 ? squares + 1 : 0;
            square = end;
        }
        for (int left = 0; left < columns; ++left) {
            int high = heights[static_cast<size_t>(left)];
            // Whatever begins here would be larger if it began further left.
            if (left > 0 && heights[static_cast<size_t>(left - 1)] >= high) continue;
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
    return findSeenPart(*this).toRect();
}

Rect Bitmap::findOpaque() const {
    Part part = findOpaqueSquares(*this, std::max(std::max(width, height) / 64, 4));
    if (part.left == part.right) return {};
    const auto& [left, top, right, bottom] = part;
    while (left > 0 && Part{left - 1, top, left, bottom}.isOpaqueIn(*this)) --part.left;
    while (top > 0 && Part{left, top - 1, right, top}.isOpaqueIn(*this)) --part.top;
    while (right < width && Part{right, top, right + 1, bottom}.isOpaqueIn(*this)) ++part.right;
    while (bottom < height && Part{left, bottom, right, bottom + 1}.isOpaqueIn(*this)) ++part.bottom;
    return part.toRect();
}

std::vector<bool> Bitmap::findSeenSquares(int side) const {
    // As far as a pixel spreads where the picture is shown smaller.
    constexpr int kBeside = 3;
    std::vector<bool> squares;
    std::vector<uint32_t> columns(static_cast<size_t>(width));
    for (int top = 0; top < height; top += side) {
        findAll(columns, *this, std::max(top - kBeside, 0), std::min(top + side + kBeside, height));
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
    const auto row = static_cast<size_t>(width);
    multiplyPixels(pixels.data() + 4 * row * static_cast<size_t>(first), row * static_cast<size_t>(rows));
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
    Bitmap half = unwritten((width + 1) / 2, (height + 1) / 2);
    halveInto(half, 0);
    return half;
}

void Bitmap::halveInto(Bitmap& half, int first) const {
    for (int y = 0; 2 * y < height; ++y)
        halveRows(at(0, 2 * y), at(0, std::min(2 * y + 1, height - 1)), half.at(0, first + y), width);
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

#include "engine/render/Bitmap.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/core/Log.h"

namespace {

/// More than the largest sheet has. A file of a few bytes can promise any number.
constexpr uint64_t kMostPixels = uint64_t{4096} * 4096;

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

/// Shares the bitmap's pixels.
Surface surfaceOf(const Bitmap& bitmap) {
    return Surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(bitmap.pixels.data()), bitmap.width,
                                                      bitmap.height, 32, bitmap.width * 4, SDL_PIXELFORMAT_RGBA32));
}

/// A number of two or four bytes, the highest first; 0 beyond the end.
uint64_t numberAt(std::string_view bytes, size_t at, size_t length) {
    uint64_t number = 0;
    if (at + length > bytes.size()) return 0;
    for (const char byte : bytes.substr(at, length)) number = number << 8 | static_cast<uint8_t>(byte);
    return number;
}

uint64_t countPngPixels(std::string_view bytes) {
    return numberAt(bytes, 16, 4) * numberAt(bytes, 20, 4);
}

uint64_t countJpegPixels(std::string_view bytes) {
    for (size_t at = 2; at < bytes.size(); at += 2 + numberAt(bytes, at + 2, 2)) {
        // Markers may be preceded by any number of fill bytes.
        while (numberAt(bytes, at, 2) == 0xffff) ++at;
        const uint64_t marker = numberAt(bytes, at, 2);
        if (marker < 0xff00) break;
        const bool beginsFrame = marker == 0xffc0 || (marker > 0xffc0 && marker <= 0xffcf && marker % 4 != 0);
        if (beginsFrame) return numberAt(bytes, at + 5, 2) * numberAt(bytes, at + 7, 2);
    }
    return 0;
}

/// What the file says before it is unpacked; 0 when it is neither PNG nor JPEG.
uint64_t countPixels(std::string_view bytes) {
    if (bytes.starts_with("\x89PNG")) return countPngPixels(bytes);
    return bytes.starts_with("\xff\xd8") ? countJpegPixels(bytes) : 0;
}

}  // namespace

Bitmap Bitmap::decode(std::string_view bytes) {
    const uint64_t pixels = countPixels(bytes);
    if (pixels > kMostPixels) engineWarning("A picture of {} pixels is too large", pixels);
    if (pixels == 0 || pixels > kMostPixels) return {};
    Surface surface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
    if (surface == nullptr) return {};
    if (surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
        if (surface == nullptr) return {};
    }
    Bitmap bitmap(surface->w, surface->h);
    const size_t row = static_cast<size_t>(surface->w) * 4;
    const auto* from = static_cast<const uint8_t*>(surface->pixels);
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(bitmap.at(0, y), from + static_cast<ptrdiff_t>(y) * surface->pitch, row);
    return bitmap;
}

bool Bitmap::save(const std::string& path) const {
    const Surface surface = surfaceOf(*this);
    const bool saved = surface != nullptr && IMG_SavePNG(surface.get(), path.c_str()) == 0;
    if (!saved) engineWarning("Can't write the picture {}: {}", path, SDL_GetError());
    return saved;
}

Rect Bitmap::findVisible() const {
    const auto isEmptyRow = [this](int y, int left, int right) {
        for (int x = left; x < right; ++x) {
            if (at(x, y)[3] != 0) return false;
        }
        return true;
    };
    const auto isEmptyColumn = [this](int x, int top, int bottom) {
        for (int y = top; y < bottom; ++y) {
            if (at(x, y)[3] != 0) return false;
        }
        return true;
    };
    int top = 0;
    int bottom = height;
    int left = 0;
    int right = width;
    while (top < bottom && isEmptyRow(top, left, right)) ++top;
    while (top < bottom && isEmptyRow(bottom - 1, left, right)) --bottom;
    while (left < right && isEmptyColumn(left, top, bottom)) ++left;
    while (left < right && isEmptyColumn(right - 1, top, bottom)) --right;
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(right - left),
            static_cast<float>(bottom - top)};
}

Rect Bitmap::findOpaque() const {
    // Squares that are opaque as a whole make it up.
    const int side = std::max(std::max(width, height) / 64, 4);
    const auto isOpaque = [this, side](int column, int row) {
        for (int y = row * side; y < (row + 1) * side; ++y) {
            uint8_t alpha = 255;
            for (int x = column * side; x < (column + 1) * side; ++x) alpha &= at(x, y)[3];
            if (alpha != 255) return false;
        }
        return true;
    };
    const int columns = width / side;
    // How many opaque squares end in this row, for each column.
    std::vector<int> heights(static_cast<size_t>(columns));
    Rect largest;
    int most = 0;
    for (int row = 0; row < height / side; ++row) {
        for (int column = 0; column < columns; ++column) {
            int& squares = heights[static_cast<size_t>(column)];
            squares = isOpaque(column, row) ? squares + 1 : 0;
        }
        for (int left = 0; left < columns; ++left) {
            int high = heights[static_cast<size_t>(left)];
            for (int right = left; high * (columns - left) > most; ++right) {
                if (high * (right - left) > most) {
                    most = high * (right - left);
                    largest = {static_cast<float>(left * side), static_cast<float>((row + 1 - high) * side),
                               static_cast<float>((right - left) * side), static_cast<float>(high * side)};
                }
                if (right == columns) break;
                high = std::min(high, heights[static_cast<size_t>(right)]);
            }
        }
    }
    return largest;
}

Bitmap Bitmap::reduced(int toWidth, int toHeight) const {
    Bitmap result(toWidth, toHeight);
    SDL_SoftStretchLinear(surfaceOf(*this).get(), nullptr, surfaceOf(result).get(), nullptr);
    return result;
}

void Bitmap::turnGrey() {
    for (size_t i = 0; i < pixels.size(); i += 4) {
        const int light = 77 * pixels[i] + 151 * pixels[i + 1] + 28 * pixels[i + 2];
        std::fill_n(&pixels[i], 3, static_cast<uint8_t>(light >> 8));
    }
}

void Bitmap::multiply() {
    // Two colours at a time: red and blue leave room for each other's products. Every texture passes here.
    constexpr uint32_t kPair = 0x00ff00ff;
    const auto rounded = [](uint32_t products) {
        products += 0x00800080;
        return ((products + ((products >> 8) & kPair)) >> 8) & kPair;
    };
    uint8_t* const bytes = pixels.data();
    const size_t size = pixels.size();
    for (size_t i = 0; i < size; i += 4) {
        uint32_t pixel = 0;
        std::memcpy(&pixel, bytes + i, sizeof pixel);
        const uint32_t alpha = pixel >> 24;
        const uint32_t redBlue = rounded((pixel & kPair) * alpha);
        const uint32_t green = rounded(((pixel >> 8) & 0xff) * alpha);
        pixel = (alpha << 24) | (green << 8) | redBlue;
        std::memcpy(bytes + i, &pixel, sizeof pixel);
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

/*
 * Turns PNG and JPEG files into RGBA pixels, writes PNG files and makes pictures smaller. decode
 * works out the number of pixels from the header first, so that a picture that is too large is
 * turned down before the decoder sets memory aside for it. For stretching, SDL works directly on
 * the bitmaps' pixels through surfaces that don't own them.
 */
#include "engine/render/Bitmap.h"

#include <SDL_image.h>
#include <png.h>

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
    // The cast keeps a signed char from filling the upper bits with ones. The bytes 04 38 give 4 *
    // 256 + 56 = 1080.
    for (const char byte : bytes.substr(at, length)) number = number << 8 | static_cast<uint8_t>(byte);
    return number;
}

// Width and height follow the signature of 8 bytes and the first chunk's length and type of 4
// each. The product of two 32-bit numbers fits into 64 bits.
uint64_t countPngPixels(std::string_view bytes) {
    return numberAt(bytes, 16, 4) * numberAt(bytes, 20, 4);
}

// Goes from segment to segment, behind the two opening bytes, until one tells the size. A
// segment's length counts its own two bytes but not the marker's: one at 2 with length 16 is
// followed by one at 20.
uint64_t countJpegPixels(std::string_view bytes) {
    for (size_t at = 2; at < bytes.size(); at += 2 + numberAt(bytes, at + 2, 2)) {
        // Markers may be preceded by any number of fill bytes.
        while (numberAt(bytes, at, 2) == 0xffff) ++at;
        const uint64_t marker = numberAt(bytes, at, 2);
        if (marker < 0xff00) break;
        // 0xffc4, 0xffc8 and 0xffcc lie in the same range but begin no frame; they are the
        // multiples of four.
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
    Bitmap bitmap = unwritten(surface->w, surface->h);
    // Rows of a surface may be padded up to its pitch, those of the bitmap aren't, so they are
    // copied one by one.
    const size_t row = static_cast<size_t>(surface->w) * 4;
    const auto* from = static_cast<const uint8_t*>(surface->pixels);
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(bitmap.at(0, y), from + static_cast<ptrdiff_t>(y) * surface->pitch, row);
    return bitmap;
}

bool Bitmap::save(const std::string& path) const {
    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = static_cast<png_uint_32>(width),
                    .height = static_cast<png_uint_32>(height),
                    .format = PNG_FORMAT_RGBA,
                    .flags = PNG_IMAGE_FLAG_FAST};
    const bool saved = png_image_write_to_file(&image, path.c_str(), 0, pixels.data(), 0, nullptr) != 0;
    if (!saved) engineWarning("Can't write the picture {}: {}", path, image.message);
    return saved;
}

Bitmap Bitmap::reduced(int toWidth, int toHeight) const {
    // A linear stretch mixes only neighbouring pixels and would skip others in a large reduction,
    // so it does just the last step. From 1000 x 1000 to 200 x 200 the picture is halved to 500
    // and 250, then stretched.
    if (2 * toWidth <= width && 2 * toHeight <= height) {
        Bitmap half = halved();
        if (half.width != toWidth || half.height != toHeight) half = half.reduced(toWidth, toHeight);
        return half;
    }
    Bitmap result = unwritten(toWidth, toHeight);
    SDL_SoftStretchLinear(surfaceOf(*this).get(), nullptr, surfaceOf(result).get(), nullptr);
    return result;
}

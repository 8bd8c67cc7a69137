#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/PixelBytes.h"
#include "engine/render/Stir.h"

/// Pixels in memory: rows from the top, four bytes each in the order red, green, blue, alpha, not multiplied.
struct Bitmap {
    int width = 0;
    int height = 0;
    PixelBytes pixels;
    /// What moves in it, the nearest last.
    std::vector<Stir> stirs;

    Bitmap() = default;
    Bitmap(int width, int height)
        : width(width), height(height), pixels(static_cast<size_t>(width) * static_cast<size_t>(height) * 4) {}
    /// Its pixels are whatever was in memory: for those who write all of them at once.
    static Bitmap unwritten(int width, int height) {
        Bitmap bitmap;
        bitmap.width = width;
        bitmap.height = height;
        bitmap.pixels = PixelBytes::unwritten(static_cast<size_t>(width) * static_cast<size_t>(height) * 4);
        return bitmap;
    }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    uint8_t* at(int x, int y) {
        return &pixels[(static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)) * 4];
    }
    const uint8_t* at(int x, int y) const { return const_cast<Bitmap*>(this)->at(x, y); }

    /// Reads a PNG or JPEG file; its bytes decide. Empty when it is broken, or larger than any picture of a screen.
    static Bitmap decode(std::string_view bytes);
    /// Writes a PNG file.
    bool save(const std::string& path) const;

    /// The part outside of which all is transparent, from the upper left corner. Empty when nothing can be seen.
    Rect findVisible() const;
    /// A large part without anything transparent, from the upper left corner; empty when there is none.
    Rect findOpaque() const;
    /// For each square of so many pixels across, row by row, whether anything is seen in it or close beside it.
    std::vector<bool> findSeenSquares(int side) const;
    /// The same picture with fewer pixels.
    Bitmap reduced(int toWidth, int toHeight) const;
    /// Each of its pixels is the mean of four.
    Bitmap halved() const;
    /// Writes the halves of its rows into a bitmap of half its width, from this row on.
    void halveInto(Bitmap& half, int first) const;
    void turnGrey();
    /// Multiplies the colours with their alpha, and back.
    void multiply() { multiply(0, height); }
    /// Only in so many rows, from the top.
    void multiply(int first, int rows);
    void unmultiply();
    /// What is transparent takes the colours of what is seen beside it, which it may be mixed with.
    void spreadColours();
};

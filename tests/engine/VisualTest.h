#pragma once

#include "engine/render/Snapshot.h"
#include "tests/engine/StageTest.h"

/// A small stage, one pixel to a unit, that can be looked at.
class VisualTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        stage().setFrameSize({40, 40});
        stage().setDesignSize({40, 40});
    }

    void look() { m_oPicture = takePicture(); }
    /// The colour in the middle of the pixel right above and right of a point.
    ColorAlpha at(int x, int y) const {
        const uint8_t* pixel = m_oPicture.at(x, m_oPicture.height - 1 - y);
        return {pixel[0], pixel[1], pixel[2], pixel[3]};
    }
    Color seen(int x, int y) const { return at(x, y).color(); }

    /// A picture of one pixel for each letter, rows from the top: r, g, b, w, k for black, anything else for nothing.
    static Bitmap pixels(const std::vector<std::string>& rows);

private:
    Bitmap m_oPicture;
};

inline Bitmap VisualTest::pixels(const std::vector<std::string>& rows) {
    Bitmap bitmap(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
    for (int y = 0; y < bitmap.height; ++y) {
        for (int x = 0; x < bitmap.width; ++x) {
            const char letter = rows[static_cast<size_t>(y)][static_cast<size_t>(x)];
            uint8_t* pixel = bitmap.at(x, y);
            pixel[0] = letter == 'r' || letter == 'w' ? 255 : 0;
            pixel[1] = letter == 'g' || letter == 'w' ? 255 : 0;
            pixel[2] = letter == 'b' || letter == 'w' ? 255 : 0;
            pixel[3] = std::string_view("rgbwk").find(letter) != std::string_view::npos ? 255 : 0;
        }
    }
    return bitmap;
}

inline void PrintTo(const Color& color, std::ostream* out) {
    *out << "(" << int{color.red} << ", " << int{color.green} << ", " << int{color.blue} << ")";
}

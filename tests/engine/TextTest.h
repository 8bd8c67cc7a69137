#pragma once

#include "engine/text/Label.h"
#include "tests/engine/PictureTest.h"

/// A black stage of 300 by 200 pixels, one to a unit, on which the light pixels of texts are looked at.
class TextTest : public PictureTest {
protected:
    void SetUp() override {
        PictureTest::SetUp();
        stage().setFrameSize({300, 200});
        stage().setDesignSize({300, 200});
    }

    static Size sizeOf(std::string_view text, const TextStyle& style = {}) {
        return Label::create(text, style)->getContentSize();
    }

    /// The smallest rectangle around all pixels that are lighter than the limit; in units.
    static Rect lit(int limit = 60) {
        const Bitmap picture = takePicture();
        Rect all;
        for (int y = 0; y < picture.height; ++y) {
            for (int x = 0; x < picture.width; ++x) {
                const uint8_t* pixel = picture.at(x, y);
                if (std::max({pixel[0], pixel[1], pixel[2]}) <= limit) continue;
                const Rect here{static_cast<float>(x), static_cast<float>(picture.height - 1 - y), 1, 1};
                all = all.width > 0 ? all.united(here) : here;
            }
        }
        return all;
    }
};

inline void PrintTo(const Rect& rect, std::ostream* out) {
    *out << rect.width << " x " << rect.height << " at (" << rect.x << ", " << rect.y << ")";
}
inline void PrintTo(const Size& size, std::ostream* out) {
    *out << size.width << " x " << size.height;
}

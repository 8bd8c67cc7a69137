#pragma once

#include "tests/engine/PictureTest.h"

/// A stage of 40 by 40 pixels, one to a unit, whose colours are looked at one by one.
class VisualTest : public PictureTest {
protected:
    void SetUp() override {
        PictureTest::SetUp();
        stage().setFrameSize({40, 40});
        stage().setDesignSize({40, 40});
    }

    void look() { m_oPicture = takePicture(); }
    /// The colour right above and right of a point, as it was at the last look.
    Color seen(int x, int y) const {
        const uint8_t* pixel = m_oPicture.at(x, m_oPicture.height - 1 - y);
        return {pixel[0], pixel[1], pixel[2]};
    }

private:
    Bitmap m_oPicture;
};

inline void PrintTo(const Color& color, std::ostream* out) {
    *out << "(" << int{color.red} << ", " << int{color.green} << ", " << int{color.blue} << ")";
}

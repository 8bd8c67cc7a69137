#include "sandbox/painter/Painter.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "sandbox/painter/PictureTable.h"

namespace {

/// A name that the pattern was written for.
std::string exampleOf(std::string_view pattern) {
    std::string name;
    for (size_t i = 0; i < pattern.size(); ++i) {
        if (pattern[i] == '[') {
            name += pattern[i + 1];
            i = pattern.find(']', i);
        } else {
            name += pattern[i] == '*' ? 'x' : pattern[i] == '?' ? 'n' : pattern[i];
        }
    }
    return name + ".png";
}

bool showsSomething(const Bitmap& bitmap) {
    for (size_t i = 3; i < bitmap.pixels.size(); i += 4) {
        if (bitmap.pixels[i] != 0) return true;
    }
    return false;
}

}  // namespace

TEST(Painter, EachRowOfTheTableServesTheNamesItWasWrittenFor) {
    Painter painter;
    for (const PictureRow& row : allRows()) {
        const std::string name = exampleOf(row.pattern);
        EXPECT_EQ(&rowOf(name), &row) << name << " is taken by " << rowOf(name).pattern;
        const Bitmap bitmap = painter.paint(name);
        EXPECT_GT(bitmap.width, 0) << name;
        EXPECT_GT(bitmap.height, 0) << name;
        EXPECT_NE(showsSomething(bitmap), row.kind == kind::nothing) << name;
    }
}

TEST(Painter, PaintsAnyNameThereIs) {
    Painter painter;
    for (const char* name :
         {"", ".", "/", "a", "folder/", "%d.png", "P_99999999999999999999.png", "new/thing.pvr.ccz"}) {
        EXPECT_TRUE(showsSomething(painter.paint(name))) << name;
    }
}

TEST(Painter, NamesTellHowAButtonIsHeldAndWhatANumberIs) {
    Painter painter;
    const auto differ = [&](const char* one, const char* other) {
        return painter.paint(one).pixels != painter.paint(other).pixels;
    };
    EXPECT_TRUE(differ("SecondUIBtn/tongyonganniumn.png", "SecondUIBtn/tongyonganniump.png"));
    EXPECT_TRUE(differ("SecondUIBtn/tongyonganniumn.png", "SecondUIBtn/tongyonganniumd.png"));
    EXPECT_TRUE(differ("SecondUIBG/vip1.png", "SecondUIBG/vip2.png"));
    EXPECT_TRUE(differ("CardHero/s_101.pvr.ccz", "CardHero/s_102.pvr.ccz"));
    EXPECT_FALSE(differ("AdrMain/inner_bg_left.pkm", "inner_bg_left.png"));
}

#include <gtest/gtest.h>

#include <string>

#include "engine/text/Label.h"
#include "tests/engine/StageTest.h"

namespace {

Size sizeOf(std::string_view text, const TextStyle& style = {}) {
    return Label::create(text, style)->getContentSize();
}

}  // namespace

TEST_F(StageTest, TextSizesDoNotDependOnTheWindow) {
    const TextStyle style{.size = 20.5f, .box = {150, 0}};
    const Size before = sizeOf("Upgrade the barracks to level 2", style);
    stage().setFrameSize({333, 417});
    // A blank more, so that the text is laid out anew.
    EXPECT_EQ(sizeOf("Upgrade the barracks to level 2 ", style), before);
}

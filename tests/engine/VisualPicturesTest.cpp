/*
 * Checks how a picture is drawn when it is filled in part, stretched with fixed corners or packed
 * turned and trimmed into a sheet. Small textures are blown up so that one letter covers 10 by 10
 * pixels, which makes the expected edges easy to work out. The last test takes the plain sprite as
 * the measure for the other nodes.
 */
#include "engine/scene/Mirror.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "tests/engine/VisualTest.h"

TEST_F(VisualTest, BarsFillFromTheLeft) {
    auto* bar = scene()->add(ProgressBar::create(SpriteFrame::create(texture({"rrrr"}, 10))), {.at = {20, 20}});
    struct Case {
        float percent;
        float kept;
        int end;
    };
    for (const Case& example :
         {Case{-5, 0, 0}, {0, 0, 0}, {25, 25, 10}, {99.5f, 99.5f, 39}, {100, 100, 40}, {250, 100, 40}}) {
        bar->setPercent(example.percent);
        EXPECT_EQ(bar->getPercent(), example.kept);
        look();
        // Looks one pixel before the end and one past it: 25 percent of 40 pixels ends at 10, so 9
        // is red and 11 black. At 99.5 percent the end is 39.8, beyond the middle of pixel 39, so
        // that one is red already.
        EXPECT_EQ(seen(std::max(example.end - 1, 0), 20), example.end > 0 ? kRed : kBlack) << example.percent;
        EXPECT_EQ(seen(std::min(example.end + 1, 39), 20), example.end < 39 ? kBlack : kRed) << example.percent;
    }
    // NaN is neither below 0 nor above 100, so comparing with the bounds would let it pass.
    bar->setPercent(std::numeric_limits<float>::quiet_NaN());
    EXPECT_EQ(bar->getPercent(), 0);
}

TEST_F(VisualTest, BarsFillFromTheRightOnAMirroredNode) {
    Node* page = scene()->add(Node::create());
    page->setContentSize({40, 40});
    Node* row = page->add(Node::create());
    row->setContentSize({40, 40});
    auto* bar = row->add(ProgressBar::create(SpriteFrame::create(texture({"rrrr"}, 10))), {.at = {20, 20}});
    bar->setPercent(25);
    for (const bool isMirrored : {true, false}) {
        setMirrored(*page, true);
        // The row's own setting decides, not the sum of both: in a mirrored page a mirrored row
        // fills from the right and an unmirrored one from the left.
        setMirrored(*row, isMirrored);
        look();
        EXPECT_EQ(seen(35, 20), isMirrored ? kRed : kBlack);
        EXPECT_EQ(seen(5, 20), isMirrored ? kBlack : kRed);
    }
}

TEST_F(VisualTest, RoundBarsFillClockwiseFromTheTop) {
    auto* bar = scene()->add(ProgressBar::create(SpriteFrame::create(texture({"rrrr", "rrrr", "rrrr", "rrrr"}, 10)),
                                                 ProgressBar::Fill::Clockwise),
                             {.at = {20, 20}});
    // From the upper right corner on, clockwise: the eight places between the top, the corners and the sides.
    const Point places[] = {{25, 38}, {38, 25}, {38, 14}, {25, 1}, {14, 1}, {1, 14}, {1, 25}, {14, 38}};
    for (int filled = 0; filled <= 8; ++filled) {
        // An eighth is 12.5 percent. Each place lies inside its own eighth, so with 3 filled the
        // first three are red and the other five black.
        bar->setPercent(static_cast<float>(filled) * 12.5f);
        look();
        for (int i = 0; i < 8; ++i) {
            EXPECT_EQ(seen(static_cast<int>(places[i].x), static_cast<int>(places[i].y)), i < filled ? kRed : kBlack)
                << filled << " eighths at place " << i;
        }
    }
}

TEST_F(VisualTest, NineSlicesKeepTheirCorners) {
    const auto frame = SpriteFrame::create(texture({"rgr", "bwb", "rgr"}, 10));
    auto* slice = scene()->add(NineSlice::create(frame), {.at = {20, 20}});
    EXPECT_EQ(slice->getContentSize(), (Size{30, 30}));
    // Now x 0 to 40 and y 2 to 38. The corners keep their 10 by 10 and the parts between stretch,
    // the green ones from x 10 to 30.
    slice->setContentSize({40, 36});
    look();
    EXPECT_EQ(seen(1, 3), kRed);
    EXPECT_EQ(seen(8, 10), kRed);
    EXPECT_EQ(seen(12, 3), kGreen);
    EXPECT_EQ(seen(28, 36), kGreen);
    EXPECT_EQ(seen(1, 20), kBlue);
    EXPECT_EQ(seen(20, 20), kWhite);

    // From x 15 to 25, half of what two corners need, so each gets 5.
    slice->setContentSize({10, 36});
    look();
    EXPECT_EQ(seen(16, 4), kRed) << "too narrow: the corners share the width";
    EXPECT_EQ(seen(24, 4), kRed);
    EXPECT_EQ(seen(16, 20), kBlue);

    slice->setContentSize({40, 40});
    slice->setInsets({30, 0, 30, 0});
    look();
    EXPECT_EQ(seen(1, 1), kRed) << "insets that cover the whole picture";
    EXPECT_EQ(seen(38, 38), kRed);
    EXPECT_NE(seen(20, 38), kBlack) << "nothing is left open";
}

/// A picture that lies turned and trimmed in its sheet looks the same however it is shown.
TEST_F(VisualTest, PackedPicturesLookAsInASprite) {
    // Four by three, with an empty column on the left and an empty row at the top, turned clockwise.
    const auto sheet = texture({"..wr", "..wg", "..wb"}, 10);
    // The 20 by 30 texels, turned back, make 30 by 20: the white column becomes the lower row and
    // the other column the upper one, red to blue from the left. They start 10 from the left in a
    // picture of 40 by 30.
    const auto frame = SpriteFrame::create(
        sheet, {.texels = {20, 0, 20, 30}, .source = {40, 30}, .trimmed = {10, 0, 30, 20}, .rotated = true});
    ASSERT_EQ(frame->getSize(), (Size{40, 30}));
    const auto shown = [&](const Ref<Node>& node) {
        scene()->removeAll();
        // Puts the lower left corner of the 40 by 30 picture at (0, 0), so each square is read at
        // its middle.
        scene()->add(node, {.at = {20, 15}});
        look();
        std::vector<Color> colors;
        for (int y = 5; y < 40; y += 10) {
            for (int x = 5; x < 40; x += 10) colors.push_back(seen(x, y));
        }
        return colors;
    };
    const auto expected = shown(Sprite::create(frame));
    const std::vector<Color> bottomRows{kBlack, kWhite, kWhite, kWhite, kBlack, kRed, kGreen, kBlue};
    EXPECT_EQ(std::vector(expected.begin(), expected.begin() + 8), bottomRows);
    EXPECT_EQ(shown(NineSlice::create(frame)), expected);
    const auto bar = ProgressBar::create(frame);
    bar->setPercent(100);
    EXPECT_EQ(shown(bar), expected);
    const auto round = ProgressBar::create(frame, ProgressBar::Fill::Clockwise);
    round->setPercent(100);
    EXPECT_EQ(shown(round), expected);
}

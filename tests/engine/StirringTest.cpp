/*
 * Checks the small motions that a "castle.png.stirs" file gives to parts of a picture. Each test
 * writes the picture and its motions with draw() or write(), drops the cached pictures, shows the
 * sprite in a new scene and compares pictures taken at different times. findChange() reduces two
 * of them to the rectangle in which they differ, so a test can say both that something moved and
 * that it kept to its place.
 */
#include <utility>

#include "tests/engine/VisualTest.h"

/// A picture of stripes with a flag in a corner, as a file that an artist has drawn.
class StirringTest : public VisualTest {
protected:
    /// Where squares of the picture may move, from the upper left corner.
    static constexpr Rect kAroundFlag{0, 0, 32, 32};

    /// Where it is a cut-out, nothing is left of its lowest stripes.
    void draw(bool isCutOut) const {
        // Stripes one row high make a shift up or down visible as a change of colour.
        Rows stripes(20, std::string(20, 'r'));
        for (size_t i = 1; i < stripes.size(); i += 2) stripes[i] = std::string(20, 'b');
        if (isCutOut) std::fill(stripes.end() - 6, stripes.end(), std::string(20, '.'));
        // A failed ASSERT returns from draw() only, which is why it returns nothing; the calling
        // test goes on.
        ASSERT_TRUE(paint(stripes, 2).save(m_oFolder / "castle.png"));
        // The first line spans the whole picture, yet nothing may change outside kAroundFlag
        // because of it. The last line breaks off after one number and must not disturb the one
        // above.
        write("castle.png.stirs", "ship 0 0 1 1 0 0\nflag 0.1 0.1 0.3 0.3 0.1 0.1\nflag 0.1\n");
    }
    static void show(float scale = 1) {
        // A new scene and a new sprite start the motion over, so the same time after show() gives
        // the same picture.
        stage().replaceScene(Scene::create());
        stage().step(0);
        stage().getScene()->add(Sprite::create("castle.png"), {.at = {20, 20}, .scale = scale});
        takePicture();
    }
    /// What has changed between two pictures, from the upper left corner.
    static Rect findChange(const Bitmap& one, const Bitmap& other) {
        // An empty rectangle means that nothing differs. The first differing pixel replaces it, so
        // that the corner at 0, 0 is not drawn in: pixels (3, 4) and (6, 5) give {3, 4, 4, 2}.
        // Both pictures need the same size.
        Rect change;
        for (int y = 0; y < one.height; ++y) {
            for (int x = 0; x < one.width; ++x) {
                if (std::equal(one.at(x, y), one.at(x, y) + 4, other.at(x, y))) continue;
                const Rect pixel{static_cast<float>(x), static_cast<float>(y), 1, 1};
                change = change.width > 0 ? change.united(pixel) : pixel;
            }
        }
        return change;
    }
};

TEST_F(StirringTest, OnlyWhatStirsMoves) {
    for (const bool isCutOut : {false, true}) {
        draw(isCutOut);
        // Without this the picture cached in the round before could be shown in place of the file
        // just written.
        pictures().dropAll();
        show();
        const Bitmap atRest = takePicture();
        stage().pass(2.6f);
        const Bitmap moved = takePicture();
        const Rect change = findChange(atRest, moved);
        EXPECT_GT(change.width * change.height, 30) << isCutOut;
        // The union equals kAroundFlag only if the change lies wholly inside it.
        EXPECT_EQ(change.united(kAroundFlag), kAroundFlag) << isCutOut;

        show();
        stage().pass(2.6f);
        EXPECT_EQ(findChange(moved, takePicture()), Rect{}) << "the same moment looks the same";
        // Five steps of 0.2 seconds let a whole second pass, but at so low a frame rate the motion
        // halts and the picture stays as it was.
        for (int i = 0; i < 5; ++i) stage().step(0.2f);
        EXPECT_EQ(findChange(moved, takePicture()), Rect{}) << "slow devices have no time for it";
    }
}

TEST_F(StirringTest, EyesShutForAMomentAndOpenAgain) {
    draw(false);
    write("castle.png.stirs", "eye 0.3 0.4 0.3 0.2 0.3 0.5 0.6 0.5\n");
    pictures().dropAll();
    show();
    const Bitmap open = takePicture();
    int shut = 0;
    int changes = 0;
    bool wasShut = false;
    // 100 pictures cover 4 seconds. As wasShut starts out false, two changes mean shut and open
    // again, and 3 to 24 differing pictures mean shut for about 0.1 to 1 second in all.
    for (int i = 0; i < 100; ++i) {
        stage().pass(0.04f);
        const Rect change = findChange(open, takePicture());
        const bool isShut = change.width > 0;
        EXPECT_LE(change.height, 16) << "more than the eye has changed";
        shut += isShut ? 1 : 0;
        changes += isShut != std::exchange(wasShut, isShut) ? 1 : 0;
    }
    EXPECT_GT(changes, 1);
    EXPECT_GT(shut, 2);
    EXPECT_LT(shut, 25);
}

TEST_F(StirringTest, AnArmNeedsAnEnd) {
    const std::string arm = "arm 0.1 0.1 0.5 0.5 0.1 0.1";
    // Six numbers leave out the end. Two more that repeat the last point, 0.1 0.1, give an arm
    // without length, which is dropped as well; only an end elsewhere counts.
    EXPECT_TRUE(readStirs(arm).empty());
    EXPECT_TRUE(readStirs(arm + " 0.1 0.1").empty());
    EXPECT_EQ(readStirs(arm + " 0.5 0.5").size(), 1);
}

TEST_F(StirringTest, BirdsFlyBehindWhatStandsBeforeTheSky) {
    for (const bool isHidden : {false, true}) {
        draw(false);
        // The "rest" line covers the whole picture, so birds must then stay unseen for all of the
        // 20 seconds. Without it the loop ends as soon as they show.
        write("castle.png.stirs", std::string("birds 0 0 1 1 0 0\n") + (isHidden ? "rest 0 0 1 1 0 0\n" : ""));
        pictures().dropAll();
        show();
        const Bitmap empty = takePicture();
        bool areSeen = false;
        for (int i = 0; i < 40 && !areSeen; ++i) {
            stage().pass(0.5f);
            areSeen = findChange(empty, takePicture()).width > 0;
        }
        EXPECT_NE(areSeen, isHidden);
    }
}

TEST_F(StirringTest, SnowFallsAllTheTimeWhereItIsTold) {
    draw(false);
    write("castle.png.stirs", "snow 0.3 0.1 0.4 0.5 0.5 0.1\n");
    pictures().dropAll();
    show();
    Bitmap before = takePicture();
    for (int i = 0; i < 4; ++i) {
        stage().pass(2);
        Bitmap now = takePicture();
        const Rect change = findChange(before, now);
        EXPECT_GT(change.width * change.height, 30);
        EXPECT_LT(change.height, 30) << "it fell beyond its place";
        // Each picture is compared with the one two seconds earlier, so snow that fell once and
        // then lay still would fail.
        before = std::move(now);
    }
}

TEST_F(StirringTest, WhatStirsTakesNoMoreMemoryThanAtRest) {
    draw(true);
    const Ref<Texture> castle = pictures().texture("castle.png");
    // Set before the first drawing, and on the texture that show() is to get by the same name; on
    // any other the checks would say nothing about what is drawn.
    castle->keepAsShown();
    show(0.5f);
    // Nothing is said to be opaque of a cut-out that is kept less fine than it was drawn.
    EXPECT_EQ(castle->getOpaque(), Rect{});
    stage().pass(2.6f);
    takePicture();
    EXPECT_EQ(castle->getOpaque(), Rect{});
}

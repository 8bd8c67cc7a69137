/*
 * Draws plain colours, gradients, lines and dimmed sheets and compares single pixels with what
 * geometry and opacity call for. Half-clear colours serve a second purpose in the sheets and
 * lines: an area painted twice would come out with another value than one painted once.
 */
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/DimSheet.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/Lines.h"
#include "tests/engine/VisualTest.h"

TEST_F(VisualTest, ColorLayersSitByTheirLowerLeftCornerAndScaleAboutTheirCentre) {
    auto* layer = scene()->add(ColorLayer::create({255, 0, 0, 255}, {10, 10}), {.at = {20, 20}});
    // Scaled about its centre at 25, the 10 shrinks to 5 and starts at 22.5. With the anchor at
    // the lower left it starts at 20, and placed by its upper right corner it ends there, from 15
    // to 20.
    layer->setScale(0.5f);
    EXPECT_EQ(layer->getBoundingBox(), (Rect{22.5f, 22.5f, 5, 5}));
    layer->setAnchor({0, 0});
    EXPECT_EQ(layer->getBoundingBox(), (Rect{20, 20, 5, 5}));
    layer->setAnchor({1, 1});
    layer->setPlacedByAnchor(true);
    EXPECT_EQ(layer->getBoundingBox(), (Rect{15, 15, 5, 5}));
}

TEST_F(VisualTest, ColorsMixByOpacity) {
    scene()->add(ColorLayer::create({200, 100, 0, 255}));
    auto* veil = scene()->add(ColorLayer::create({0, 0, 200, 128}));
    look();
    // 128 of 255 is about half, so red falls from 200 to 100 and blue rises from 0 to 100.
    EXPECT_NEAR(seen(5, 5).red, 100, 2);
    EXPECT_NEAR(seen(5, 5).blue, 100, 2);
    veil->setOpacity(0);
    look();
    EXPECT_EQ(seen(5, 5), (Color{200, 100, 0}));
}

TEST_F(VisualTest, GradientsRunFromTheTopDown) {
    scene()->add(GradientLayer::create({255, 0, 0, 255}, {0, 0, 255, 255}));
    look();
    EXPECT_GT(seen(20, 38).red, 240);
    EXPECT_GT(seen(20, 1).blue, 240);
    EXPECT_NEAR(seen(20, 20).red, 127, 8);
}

TEST_F(VisualTest, ClippingCutsOffWhatLiesOutside) {
    auto* outer = scene()->add(Node::create(), {.at = {10, 10}});
    auto* inner = outer->add(Node::create(), {.at = {10, 0}});
    for (Node* node : {outer, inner}) {
        node->setContentSize({20, 20});
        node->setClipping(true);
    }
    // Red would cover the whole stage, so what stays is the overlap of both rectangles: outer x 10
    // to 30 and inner 20 to 40 leave 20 to 30.
    inner->add(ColorLayer::create({255, 0, 0, 255}), {.at = {-20, -20}});
    scene()->add(ColorLayer::create({0, 255, 0, 255}, {2, 2}));
    look();
    EXPECT_EQ(seen(25, 15), kRed);
    EXPECT_EQ(seen(15, 15), kBlack) << "outside the inner rectangle";
    EXPECT_EQ(seen(32, 15), kBlack) << "outside the outer rectangle";
    EXPECT_EQ(seen(25, 8), kBlack);
    EXPECT_EQ(seen(1, 1), kGreen) << "what comes after the clipped nodes";
}

TEST_F(VisualTest, DimSheetsLeaveOutTheirHole) {
    struct Case {
        const char* name;
        std::vector<Point> hole;
        std::vector<Point> clear;
        std::vector<Point> dim;
    };
    const Case cases[] = {
        {"none", {}, {}, {{0, 0}, {20, 20}, {39, 39}}},
        {"a line is no hole", {{5, 5}, {30, 30}}, {}, {{20, 20}, {5, 5}}},
        {"convex",
         {{10, 10}, {30, 10}, {20, 30}},
         {{20, 15}, {12, 11}, {20, 27}},
         {{11, 20}, {29, 20}, {20, 5}, {20, 35}}},
        {"bent inwards",
         {{5, 5}, {35, 5}, {35, 35}, {20, 15}, {5, 35}},
         {{7, 30}, {32, 30}, {20, 10}},
         {{20, 30}, {20, 20}, {2, 20}}},
        {"crossing itself", {{5, 5}, {35, 35}, {35, 5}, {5, 35}}, {{7, 20}, {32, 20}}, {{20, 10}, {20, 30}}},
        {"over the edges",
         {{-20, 20}, {20, -20}, {60, 20}, {20, 60}},
         {{0, 20}, {39, 20}, {20, 39}, {20, 20}, {2, 2}},
         {}},
        {"a corner outside", {{30, 10}, {70, 20}, {30, 30}}, {{32, 20}, {39, 20}}, {{39, 8}, {39, 31}, {28, 20}}},
    };
    scene()->add(ColorLayer::create({255, 255, 255, 255}));
    auto* sheet = scene()->add(DimSheet::create({0, 0, 0, 128}));
    for (const Case& example : cases) {
        // One sheet goes through all cases, so a new hole must replace the last.
        sheet->setHole(example.hole);
        look();
        for (const Point& point : example.clear) {
            EXPECT_EQ(seen(static_cast<int>(point.x), static_cast<int>(point.y)), kWhite)
                << example.name << " at " << point.x << ", " << point.y;
        }
        for (const Point& point : example.dim) {
            // White under black at 128 of 255 gives 127. Pieces that overlapped would dim it
            // twice, to about 63.
            EXPECT_NEAR(seen(static_cast<int>(point.x), static_cast<int>(point.y)).red, 127, 1)
                << example.name << " at " << point.x << ", " << point.y;
        }
    }
}

TEST_F(VisualTest, LinesHaveAWidthAndNoGapsAtTheirCorners) {
    auto* lines = scene()->add(Lines::create());
    // The width puts 2 on each side: y 8 to 12 and x 28 to 32. The two meet at the corner, and the
    // line doesn't reach past its start at x 10.
    lines->add({{10, 10}, {30, 10}, {30, 30}}, 4, {255, 0, 0, 255});
    look();
    EXPECT_EQ(seen(20, 8), kRed);
    EXPECT_EQ(seen(20, 11), kRed);
    EXPECT_EQ(seen(20, 13), kBlack);
    EXPECT_EQ(seen(20, 6), kBlack);
    EXPECT_EQ(seen(31, 8), kRed) << "the outer corner";
    EXPECT_EQ(seen(29, 25), kRed);
    EXPECT_EQ(seen(8, 10), kBlack);

    lines->clear();
    // First and last point are the same, which closes the line. A place drawn twice would come out
    // near 192 instead of 128.
    lines->add({{10, 10}, {30, 10}, {30, 30}, {10, 30}, {10, 10}}, 4, {0, 255, 0, 128});
    look();
    EXPECT_NEAR(seen(8, 8).green, 128, 1) << "where the line closes";
    EXPECT_NEAR(seen(11, 11).green, 128, 1) << "nothing is drawn twice";
    EXPECT_EQ(seen(20, 20), kBlack);
}

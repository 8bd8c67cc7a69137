/*
 * Paints scenes into a small bitmap and compares the rows in which they begin, with and without an
 * eye that looks at them. Rows count downwards, so a smaller number lies higher.
 */
#include "sandbox/painter/buildings/Diorama.h"

#include <gtest/gtest.h>

#include "sandbox/painter/Brush.h"

namespace {

constexpr Point kFoot{50, 90};

/// The highest row in which a column of the picture shows it.
int topOf(const diorama::Diorama& art, int column, const std::optional<Brush::Eye>& eye) {
    Brush brush(100, 100);
    // It fits its scene wherever that lies in the picture.
    const auto paint = [&] { brush.within({20, 20, 50, 50}, [&] { art.paint(brush, kFoot); }); };
    eye ? brush.seenFrom(*eye, paint) : paint();
    const Bitmap picture = brush.take();
    for (int row = 0; row < picture.height; ++row) {
        // Counts a pixel from about half opacity on, which passes over faint edges.
        if (picture.at(column, row)[3] > 128) return row;
    }
    // An empty column gives 100, which fails the checks below.
    return picture.height;
}

}  // namespace

TEST(DioramaTest, EndsAtTheHorizonOfItsScene) {
    const Brush::Eye eye{{45, 45}, 100};
    diorama::Diorama road;
    road.block({0, -900, 0}, {40, 1800, 0.1f}, {{0xffffff, 0xc0c0c0, 0x808080}});
    // The eye is at row 45, so the road has to end there, give or take 3.
    EXPECT_NEAR(topOf(road, 45, eye), 45, 3) << "however far it leads";
    EXPECT_LT(topOf(road, 45, {}), 30) << "from above one sees more of it";
    diorama::Diorama avenue;
    // The second block is the farther one, and its roof must lie closer to row 45.
    for (const auto& [x, near] : {std::pair{-20.0f, 0.0f}, {40.0f, -200.0f}})
        avenue.block({x, near, 0}, {8, 8, 70}, {{0xffffff, 0xc0c0c0, 0x808080}});
    const int nearTop = topOf(avenue, 35, eye);
    const int farTop = topOf(avenue, 55, eye);
    EXPECT_LT(nearTop, farTop) << "whoever stands before them sees roofs fall towards the horizon";
    EXPECT_LT(farTop, 45);
}

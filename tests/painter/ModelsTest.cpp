/*
 * Asks for one model again and again and counts how often its drawing function runs. Two draws are
 * expected: the first request, and the one after a hundred pictures without it.
 */
#include "sandbox/painter/buildings/Models.h"

#include <gtest/gtest.h>

TEST(ModelsTest, AreDrawnOnceUntilManyPicturesHaveDoneWithoutThem) {
    int drawn = 0;
    const auto show = [&drawn] {
        return models::find("house", [&drawn] {
            ++drawn;
            return Grain{1, 1, {7}};
        });
    };
    // The shared pointer held here keeps the old model alive, so the later one has to differ in
    // its address.
    const auto house = show();
    EXPECT_EQ(show(), house);
    models::beginPicture();
    EXPECT_EQ(show(), house);
    EXPECT_EQ(drawn, 1);
    for (int i = 0; i < 100; ++i) models::beginPicture();
    EXPECT_EQ(house->pixels, std::vector<uint32_t>{7}) << "whoever still shows it keeps it";
    EXPECT_NE(show(), house);
    EXPECT_EQ(drawn, 2);
}

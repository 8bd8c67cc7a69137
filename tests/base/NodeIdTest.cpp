/*
 * Checks how a land and two coordinates are packed into one decimal number, and that anything out
 * of range gives 0.
 */
#include <gtest/gtest.h>

#include "base/NodeId.h"

TEST(NodeIdTest, PacksAndUnpacks) {
    EXPECT_EQ(combine(2, 1), 2001);
    EXPECT_EQ(combine(2, 1024), 0);
    EXPECT_EQ(combine(-1, 5), 0);
    EXPECT_EQ(combine(0, 5, 5), 0);
    EXPECT_EQ(combine(8, 5, 5), 0);
    EXPECT_EQ(combine(1, 1024, 0), 0);
    EXPECT_EQ(combine(7, 1023, 1023), 8'024'023);
    EXPECT_EQ(resolve(3'012'045), (NodePlace{3, 12, 45}));
    // 2'000'000 + 1000 * 1000 + 5 = 3'000'005: a coordinate from 1000 on carries into the land.
    EXPECT_EQ(resolve(combine(2, 1000, 5)), (NodePlace{3, 0, 5}));
    EXPECT_EQ(getXYFromTroopNodeId(3'012'045), "(12,45)");
    EXPECT_EQ(getLandId(999'999), -1);
}

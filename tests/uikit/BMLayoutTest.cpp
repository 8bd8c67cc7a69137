/*
 * Checks how the layout picks its design size from the proportions of a frame, and that the stage,
 * the factor, the iPad flag and the search paths follow from that one choice.
 */
#include "uikit/BMLayout.h"

#include <gtest/gtest.h>

#include "engine/scene/Stage.h"

TEST(BMLayoutTest, ChoosesTheScreenByTheShapeOfTheFrame) {
    struct Case {
        Size frame;
        Size size;
        const char* folder;
    };
    // The choice fits the nearest ratio of height to width. 1000 x 1635 gives 1.635, just under
    // 1.6375, the middle between 1136/640 = 1.775 and 960/640 = 1.5.
    const Case cases[] = {{{720, 1280}, {640, 1136}, "iphone5"}, {{480, 800}, {640, 1136}, "iphone5"},
                          {{1000, 1635}, {640, 960}, "iphone4"}, {{800, 1280}, {640, 960}, "iphone4"},
                          {{320, 480}, {640, 960}, "iphone4"},   {{1000, 1415}, {768, 1024}, nullptr},
                          {{1536, 2048}, {768, 1024}, nullptr}};
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::Message() << c.frame.width << " x " << c.frame.height);
        stage().setFrameSize(c.frame);
        std::vector<std::string> paths = {"./"};
        BMLayout::initialize(paths);
        EXPECT_EQ(BMLayout::size(), c.size);
        EXPECT_EQ(stage().size(), c.size);
        EXPECT_EQ(BMLayout::factor().value, c.folder != nullptr ? 1.2f : 1.0f);
        EXPECT_EQ(BMLayout::ipad(), c.folder == nullptr);
        // A folder is appended behind the paths already there.
        EXPECT_EQ(paths,
                  c.folder != nullptr ? (std::vector<std::string>{"./", c.folder}) : std::vector<std::string>{"./"});
    }
}

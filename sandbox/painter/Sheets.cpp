/*
 * Turns the path of a sheet into the names of frames in it, out of two constant tables. One table
 * holds numbered series, each a pattern with its range, and the other holds buttons that come in
 * two looks. The function picks a table by the path and writes the names in table order, without
 * opening the sheet itself.
 */
#include "sandbox/painter/Sheets.h"

#include <fmt/format.h>

namespace {

/// So many pictures of something that moves.
struct Series {
    // A pattern for fmt: {:03} pads to three digits, so 1 in the first row gives manb001.png. A
    // name without braces stays as it is, since fmt ignores an argument that no field uses.
    const char* name;
    int first;
    // Included, so a series with equal ends gives one picture, and 1 to 16 gives sixteen.
    int last;
};
constexpr Series kMoving[] = {{"manb{:03}.png", 1, 4},
                              {"manf{:03}.png", 1, 4},
                              {"womanb{:03}.png", 1, 4},
                              {"elderb{:03}.png", 1, 4},
                              {"elderf{:03}.png", 1, 4},
                              {"girlb{:03}.png", 1, 4},
                              {"girlf{:03}.png", 1, 4},
                              {"womanf{:03}.png", 1, 4},
                              {"life/shadow.png", 1, 1},
                              {"life/drill_{}.png", 0, 1},
                              {"life/forge_{}.png", 0, 1},
                              {"life/market_{}.png", 0, 1},
                              {"life/chat_{}.png", 0, 1},
                              {"life/sweep_{}.png", 0, 1},
                              {"life/chase_{}.png", 0, 1},
                              {"pigeon{:03}.png", 1, 16},
                              {"sphere{:03}.png", 0, 15},
                              {"particles/texiao_jiuguan_{:02}.png", 0, 4},
                              {"particles/texiao_shangyuan_{:02}.png", 0, 4},
                              {"particles/texiao_xuyuan_{:02}.png", 0, 4},
                              {"uiEffects/light{}.png", 1, 4}};

/// Each is there as it stands and pressed.
constexpr const char* kButtons[] = {"thornvale/zjmbeibao",
                                    "thornvale/zjmbudui",
                                    "thornvale/zjmhaoyou",
                                    "thornvale/zjmlianmeng",
                                    "thornvale/zjmlibao",
                                    "thornvale/zjmpaihang",
                                    "thornvale/zjmshezhi",
                                    "thornvale/zjmyingxiong",
                                    "thornvale/zjmyoujian",
                                    "bangding",
                                    "chongzhihuodong",
                                    "fensituan",
                                    "haoping",
                                    "zjmshijiantuisong",
                                    "zjmvip",
                                    "zjmziyuan",
                                    "zjmzuanshi"};

}  // namespace

// The path must match letter for letter; another sheet gets an empty list, not an error.
std::vector<std::string> listFramesOf(std::string_view sheet) {
    std::vector<std::string> names;
    if (sheet == "AdrMain/sheet_inner_city.plist") {
        for (const Series& series : kMoving) {
            // The pattern is known only at run time, so fmt cannot check it while compiling, and a
            // malformed one throws here.
            for (int i = series.first; i <= series.last; ++i)
                names.push_back(fmt::format(fmt::runtime(series.name), i));
        }
    } else if (sheet == "mainBtn/sheet_main_btn.plist") {
        // The two looks of a button follow each other, as bangdingn.png and bangdingp.png, so 17
        // buttons give 34 names.
        for (const char* button : kButtons) {
            for (const char* look : {"n", "p"}) names.push_back(fmt::format("{}{}.png", button, look));
        }
    }
    return names;
}

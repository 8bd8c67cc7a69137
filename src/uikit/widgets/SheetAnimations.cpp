/*
 * Keeps a table of named frame animations and builds them from sprite sheets into the shared
 * animation cache. A lookup by name loads its row on first demand, while loadSheetAnimations walks
 * the whole table beforehand. Both forms of createAnimated end in play, which turns an animation
 * into a sprite that runs endlessly; one takes it from the cache, the other builds it from
 * numbered pictures and leaves the cache alone.
 */
#include "uikit/widgets/SheetAnimations.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/visuals/AnimationCache.h"
#include "localdb/VarMgr.h"

namespace {

struct Row {
    std::string name;
    // Empty where load has no sheet to read and asks for the frames by name alone.
    std::vector<std::string> sheets;
    /// The frames are called so, with a number of so many digits.
    std::string frames;
    // Padded with zeros: number 7 of "attack_" with 2 digits is attack_07.png.
    int digits;
    // In playing order. A repeated number holds its picture longer: 3, 3 shows it for two steps.
    std::vector<int> numbers;
    /// For each frame; 0 is the pace of marches.
    float seconds = 0;
};

// Both ends count: fromTo(0, 19) gives 20 numbers. With last below first - 1 the size would wrap
// around to a huge one.
std::vector<int> fromTo(int first, int last) {
    std::vector<int> numbers(static_cast<size_t>(last - first + 1));
    std::iota(numbers.begin(), numbers.end(), first);
    return numbers;
}

std::vector<Row> makeRows() {
    std::vector<Row> rows = {
        {"anim_gong_cheng", {"BattleMap/attack_"}, "attack_", 2, fromTo(0, 19), 0.2f},
        {"anim_hun_luan", {"BattleMap/hunluan"}, "hunluan", 3, fromTo(1, 23), 0.1f},
        {"city_burning", {"BattleMap/chengbaoranshao"}, "chengbaoranshao", 3, fromTo(1, 20), 0.1f},
        {"roof_burning", {}, "siege/burning_roof", 2, fromTo(1, 20), 0.1f},
        {"anim_portal", {"WarGuide/chuansongmen"}, "chuansongmen", 2, fromTo(1, 9), 0.1f},
        {"card_effect_", {"BattleMap/card_effect_"}, "card_effect_", 3, fromTo(1, 7), 0.15f},
        {"kaishi", {"AdrMain/kaishi14", "AdrMain/kaishi58"}, "kaishi_", 2, {1, 2, 3, 3, 4, 4, 5, 5, 5, 6, 6, 7, 7, 8}},
        {"chuchang", {"AdrMain/chuchang"}, "chuchang_", 2, fromTo(1, 7), 0.1f},
        {"powder", {}, "weather/powder_", 2, fromTo(1, 7), 0.1f},
        {"bao1", {"AdrMain/bao1"}, "bao1_", 2, fromTo(1, 4), 0.1f},
        {"siwang", {"AdrMain/siwang"}, "siwang_", 2, fromTo(1, 10), 0.1f},
        {"jieshu", {"AdrMain/jieshu"}, "jieshu_", 2, {1, 1, 2, 2, 3, 3, 4, 4, 4, 5, 5, 6, 6, 7, 7, 8, 9, 10, 11}, 0.1f},
        {"jieshu_own", {}, "jieshu_own_", 2, {1, 1, 2, 2, 3, 3, 4, 4, 4, 5, 5, 6, 6, 7, 7, 8, 9, 10, 11}, 0.1f},
    };
    // The frames name directions in their own way.
    constexpr std::pair<const char*, const char*> kDirections[] = {{"r", "r"}, {"ru", "ur"}, {"u", "u"}, {"ul", "lu"},
                                                                   {"l", "l"}, {"ld", "dl"}, {"d", "d"}, {"dr", "rd"}};
    // The first of a pair is what callers ask for, the second what the pictures are called:
    // anim_hero_ru plays hero_ur_0000.png to hero_ur_0005.png.
    for (const auto& [name, frames] : kDirections) {
        rows.push_back({fmt::format("anim_hero_{}", name),
                        {"BattleMap/xingjunhero"},
                        fmt::format("hero_{}_", frames),
                        4,
                        fromTo(0, 5)});
        rows.push_back(
            {fmt::format("anim_flag_{}", name), {"BattleMap/flag"}, fmt::format("flag_{}_", frames), 4, fromTo(0, 5)});
    }
    return rows;
}

const std::vector<Row>& allRows() {
    static const std::vector<Row> rows = makeRows();
    return rows;
}

void load(const Row& row) {
    for (const std::string& sheet : row.sheets) pictures().loadSheet(sheet + ".plist", sheet + ".pvr.ccz");
    std::vector<std::string> names;
    for (const int number : row.numbers) names.push_back(fmt::format("{}{:0{}}.png", row.frames, number, row.digits));
    // The one row without seconds of its own, kaishi, has 0 and takes the interval that VarMgr
    // holds when the row is loaded.
    const Ref<Animation> animation =
        Animation::create(names, row.seconds > 0 ? row.seconds : VarMgr::sm_fAnimationTimeInterval);
    // A row that failed isn't added, so the next lookup of its name tries again.
    if (animation == nullptr) return LOG_ERROR("Failed to cache anim:%s", row.name);
    animations().add(row.name, animation);
}

Ref<Sprite> play(const Ref<Animation>& animation) {
    if (animation == nullptr) return nullptr;
    animation->setTimes(kForever);
    // The sprite begins with the first frame, so an animation must have one at least.
    auto sprite = Sprite::create(animation->getFrames().front());
    sprite->setDecoration(true);
    sprite->run(animate(animation));
    return sprite;
}

}  // namespace

// A name outside the table is still looked up in the cache, so what was added there elsewhere can
// be found as well.
Ref<Animation> getSheetAnimation(std::string_view name) {
    const auto& rows = allRows();
    const auto row = std::find_if(rows.begin(), rows.end(), [name](const Row& other) { return other.name == name; });
    if (row != rows.end() && !animations().contains(name)) load(*row);
    return animations().find(name);
}

void loadSheetAnimations() {
    for (const Row& row : allRows()) load(row);
}

// The given pace replaces the row's own, even when the caller leaves it out: anim_gong_cheng has
// 0.2 seconds in the table but runs at 0.1 here by default.
Ref<Sprite> createAnimated(std::string_view name, float secondsPerFrame) {
    const Ref<Animation> animation = getSheetAnimation(name);
    if (animation != nullptr) animation->setSecondsPerFrame(secondsPerFrame);
    return play(animation);
}

// The pattern takes one whole number: a count of 3 asks for pictures 0, 1 and 2.
Ref<Sprite> createAnimated(const char* pictures, int count, float secondsPerFrame) {
    std::vector<std::string> names;
    for (int i = 0; i < count; ++i) names.push_back(formatStr(pictures, i));
    return play(Animation::create(names, secondsPerFrame));
}

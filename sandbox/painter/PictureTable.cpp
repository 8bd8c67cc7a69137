/*
 * Finds for a picture's name the row that tells how it is painted, and how finely. The rows of all
 * subjects are gathered once, sorted from the most exact pattern to the vaguest, with the guesses
 * behind them; the first that fits is taken. Answers are kept by name under a lock, since matching
 * goes through long lists of patterns. The last row takes whatever nothing else fits, so every
 * name gets a row, and a row's place tells whether it was guessed.
 */
#include "sandbox/painter/PictureTable.h"

#include <fnmatch.h>

#include <algorithm>
#include <array>
#include <map>
#include <mutex>
#include <string>
#include <tuple>
#include <vector>

#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace {

bool namesFolder(const PictureRow& row) {
    return row.pattern.find('/') != std::string::npos;
}

/// How much of a name the pattern tells: a letter more than a ? or a [class], and those more than a *.
int exactness(std::string_view pattern) {
    // Folders don't count, only what stands behind the last slash; without a slash nothing is cut
    // off.
    pattern.remove_prefix(pattern.rfind('/') + 1);
    int exactness = 0;
    for (size_t i = 0; i < pattern.size(); ++i) {
        const char letter = pattern[i];
        // "icon_zy*" gets 7 times 2 less 1, which is 13, and so goes before "icon_*" with 9.
        exactness += letter == '*' ? -1 : letter == '?' || letter == '[' ? 1 : 2;
        // Jumps to the closing bracket, so that a class counts as one letter however many it
        // lists. Without a closing bracket the loop ends here.
        if (letter == '[') i = std::min(pattern.find(']', i), pattern.size());
    }
    return exactness;
}

/// What has no row of its own, by folder.
table::Rows others() {
    using namespace table;
    // These are searched in this order, so "*" must stay last: before the others it would take all
    // their names. findRow, isKnown and listGuessed also rely on its place.
    return {
        {"SecondUIBtn/*", button, 136, 54, &kSapphire},
        {"SecondUIIcon/*", icon, 48, 48, nullptr, emblem::star},
        {"SecondUIBG/*", panel, 300, 160, &kVelvet},
        {"*", slot, 64, 64, &kBronze, emblem::star},
    };
}

table::Rows gatherRows() {
    table::Rows all;
    const auto append = [&](const table::Rows& rows) { all.insert(all.end(), rows.begin(), rows.end()); };
    for (const auto& subject :
         {table::panels, table::places, table::buttons,  table::icons,   table::city,    table::buildings,
          table::heroes, table::troops, table::battle,   table::victory, table::map,     table::login,
          table::market, table::social, table::alliance, table::shop,    table::welfare, table::activities,
          table::copies, table::guide,  table::training})
        append(subject());
    // Patterns with a folder go before all without one, and among each the more exact go first.
    // Rows that are equal in both keep the order in which they were gathered, so there the earlier
    // subject wins.
    std::stable_sort(all.begin(), all.end(), [](const PictureRow& one, const PictureRow& other) {
        return std::tuple(namesFolder(one), exactness(one.pattern)) >
               std::tuple(namesFolder(other), exactness(other.pattern));
    });
    // Added only after sorting, or the guesses with a folder would move in front of exact rows
    // without one.
    append(others());
    return all;
}

}  // namespace

// Cuts at the first dot or ~ behind the last slash, so "ground/road~2.png" becomes "ground/road"
// and a dot in a folder's name does no harm.
std::string_view withoutEnding(std::string_view name) {
    const size_t folder = name.rfind('/');
    return name.substr(0, name.find_first_of(".~", folder == std::string_view::npos ? 0 : folder));
}

// Gathered at the first call and never changed afterwards. Pointers to rows are kept and compared
// elsewhere, which works only because the rows stay where they are.
std::span<const PictureRow> allRows() {
    static const table::Rows rows = gatherRows();
    return rows;
}

namespace {

/// What is in every name that fits a pattern: whatever comes before the first letter that is left open.
std::string_view beginningOf(std::string_view pattern) {
    return pattern.substr(0, pattern.find_first_of("*?["));
}

/// Whether a pattern that names a folder fits; that may itself lie in others.
bool fitsWithFolder(const std::string& pattern, const std::string& whole) {
    // The slash put before the name lets a pattern fit at its very start as well as behind other
    // folders: "story/sun" fits "story/sun" and "works/1/story/sun", but not "history/sun".
    // Without flags a * also runs across slashes.
    return fnmatch(("*/" + pattern).c_str(), ("/" + whole).c_str(), 0) == 0;
}

const PictureRow* findRow(std::string_view name) {
    const std::span<const PictureRow> rows = allRows();
    const std::string whole(withoutEnding(name));
    const std::string last = whole.substr(whole.rfind('/') + 1);
    // The search stops before the last row, and its end is that row. So a name that fits nothing
    // gets the "*" row, and the result is never null.
    return &*std::find_if(rows.begin(), rows.end() - 1, [&](const PictureRow& row) {
        // Nearly all rows are passed over by that alone.
        if (whole.find(beginningOf(row.pattern)) == whole.npos) return false;
        // A pattern without a folder is held against the file's name alone, whatever folders it
        // lies in.
        return namesFolder(row) ? fitsWithFolder(row.pattern, whole)
                                : fnmatch(row.pattern.c_str(), last.c_str(), 0) == 0;
    });
}

/// What was found for names: the same are asked for again and again, on several threads.
template <class Value>
struct Found {
    std::mutex lock;
    // The transparent comparison lets a string_view be looked up without making a string of it
    // first.
    std::map<std::string, Value, std::less<>> byName;

    // The lock is held while find runs, so a name is not searched by two threads at once. For the
    // same reason find must not ask this same Found again: the mutex can't be locked twice by one
    // thread.
    Value of(std::string_view name, Value (*find)(std::string_view)) {
        const std::lock_guard guard(lock);
        const auto known = byName.find(name);
        return known != byName.end() ? known->second : byName.emplace(name, find(name)).first->second;
    }
};

// Made at the first call and never deleted. rowOf fills it and listGuessed reads it, both under
// its lock.
Found<const PictureRow*>& foundRows() {
    static auto* rows = new Found<const PictureRow*>;
    return *rows;
}

}  // namespace

const PictureRow& rowOf(std::string_view name) {
    return *foundRows().of(name, findRow);
}

// Tells only of names that were asked for until now, in the order of the alphabet and with their
// endings, as they were asked.
std::vector<std::string> listGuessed() {
    Found<const PictureRow*>& rows = foundRows();
    const std::lock_guard guard(rows.lock);
    // The guesses are the last rows of the table, as many as others returns, so every row from
    // this address on is one.
    const PictureRow* firstGuess = &allRows().back() + 1 - others().size();
    std::vector<std::string> guessed;
    for (const auto& [name, row] : rows.byName) {
        if (row >= firstGuess) guessed.push_back(name);
    }
    return guessed;
}

// Only the "*" row counts as unknown; a name that one of the folder guesses fits is known here,
// though listGuessed lists it. Asking also puts the name among those found.
bool isKnown(std::string_view name) {
    return &rowOf(name) != &allRows().back();
}

namespace {

/// Pictures that screens show larger than their rows tell, too.
constexpr const char* kShownLarger[] = {"SecondUIIcon/icon_zy*",
                                        "story/sun",
                                        "story/broken_sun",
                                        "SecondUIIcon/icon_paiming*",
                                        "SecondUIIcon/exp",
                                        "SecondUIIcon/box_*",
                                        "SecondUIIcon/chongzhizuanshi*",
                                        "SpecialUI/jinxing*",
                                        "SpecialUI/yinxing*",
                                        "giftEx/jinxing*",
                                        "gift/libao_daoju_*",
                                        "growth/scaffold",
                                        "growth/freed_*",
                                        "emblem/*",
                                        "lord/head_22?",
                                        "vista/contribution",
                                        "medal/*",
                                        "techIcon/*",
                                        "CardHero/s_*",
                                        "uiEffects/weapon/*",
                                        "uiEffects/equipicon/*",
                                        "AdrMain/gongbing",
                                        "AdrMain/bubing",
                                        "AdrMain/fbmap*",
                                        "state/*",
                                        "vista/watch",
                                        "vista/passage",
                                        "battle/drum",
                                        "battle/beat*",
                                        "vista/feather",
                                        "vista/arrow",
                                        "battle/outer_wild_*",
                                        "battle/leader_*",
                                        "victory/rider_*",
                                        "battle/hero_[0-9][0-9][0-9][0-9][0-9]",
                                        "outer_farm*",
                                        "outer_map*",
                                        "outer_smelter*",
                                        "outer_wild_*",
                                        "battle_city_*",
                                        "battle_village_*",
                                        "battle_wonder_*",
                                        "battle_panjun*",
                                        "wonder_*",
                                        "march/*",
                                        "shot/stone",
                                        "field/beam",
                                        "hero_*",
                                        "flag_*",
                                        "P_15*",
                                        "[0-9][0-9][0-9]"};

float findFineness(std::string_view name) {
    // What is being built changes before one looks closely.
    constexpr float kPassing = 2.0f / 3;
    const std::string whole(withoutEnding(name));
    const bool isLarger =
        std::ranges::any_of(kShownLarger, [&](const char* pattern) { return fitsWithFolder(pattern, whole); });
    // Asked first, so a picture in the works never gets the softness of light.
    // "works/1/outer_farm_2" also fits "outer_farm*" and gets 2, while one that no pattern lists
    // gets two thirds.
    if (fitsWithFolder("works/[0-9]/*", whole)) return isLarger ? 2 : kPassing;
    // Light has no edges.
    constexpr float kSoft = 0.5f;
    // Goes before the list of larger ones: whatever lies in this folder stays at a half, even if a
    // pattern there fits it.
    if (fitsWithFolder("gain/*", whole)) return kSoft;
    return isLarger ? 2 : 1;
}

}  // namespace

// Keeps its answers apart from the rows, with a lock of its own, so the two searches don't wait
// for each other.
float finenessOf(std::string_view name) {
    static auto* found = new Found<float>;
    return found->of(name, findFineness);
}

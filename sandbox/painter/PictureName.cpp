/*
 * Reads from a picture's name how it is to be shown: its number, stage of work, view, house and
 * season. Each question is answered from the text alone, and whatever a name leaves out gets a
 * plain default.
 */
#include "sandbox/painter/PictureName.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <memory>

#include "sandbox/painter/PictureTable.h"

namespace {

using namespace std::literals;

constexpr std::string_view kWorks = "works/";

bool isDigit(char letter) {
    return letter >= '0' && letter <= '9';
}

std::string_view stemOf(std::string_view name) {
    const std::string_view whole = withoutEnding(name);
    return whole.substr(whole.rfind('/') + 1);
}

// The digit behind "works/" is the stage, so "works/2/" gives 2. Other letters are clamped into
// the range of the stages.
Brush::Works worksOf(std::string_view name) {
    if (!name.starts_with(kWorks) || name.size() == kWorks.size()) return Brush::Works::Finished;
    return static_cast<Brush::Works>(
        std::clamp(name[kWorks.size()] - '0', 0, static_cast<int>(Brush::Works::Ornaments)));
}

bool isFromGround(std::string_view name) {
    constexpr std::array kFolders{"level/"sv, "vista/"sv, "siege/"sv, "battle/"sv};
    constexpr std::array kPlaces{"inner_"sv,       "outer_farm"sv,    "outer_smelter"sv, "outer_wild_nongchang"sv,
                                 "battle_city_"sv, "battle_village"sv};
    // Also before it is finished.
    if (name.starts_with(kWorks)) name.remove_prefix(std::min(kWorks.size() + 2, name.size()));
    // Without a slash this is 0, and the empty folder is not in the list.
    const size_t file = name.rfind('/') + 1;
    return std::ranges::count(kFolders, name.substr(0, file)) > 0 &&
           std::ranges::any_of(kPlaces, [&](std::string_view place) { return name.substr(file).starts_with(place); });
}

// In "ground/road~2.png" the text from the mark on gives 2; "~winter" has no digit behind it and
// names no house.
std::optional<int> houseOf(std::string_view name) {
    const size_t mark = name.rfind('~');
    return mark != name.npos && isDigit(name[mark + 1]) ? std::optional(lastNumber(name.substr(mark))) : std::nullopt;
}

}  // namespace

// The number is read from stem, which must stay declared before it.
PictureName::PictureName(std::string_view name)
    : stem(stemOf(name)),
      number(lastNumber(stem)),
      works(worksOf(name)),
      isSeenFromGround(isFromGround(name)),
      leavesSails(name.starts_with("vista/")),
      house(houseOf(name)),
      isWinter(name.find("~winter") != name.npos) {}

// "hall_12b" gives 12. Digits too large for an int give 0.
int lastNumber(std::string_view text) {
    while (!text.empty() && !isDigit(text.back())) text.remove_suffix(1);
    const auto start = std::find_if_not(text.rbegin(), text.rend(), isDigit).base();
    int number = 0;
    std::from_chars(std::to_address(start), text.data() + text.size(), number);
    return number;
}

#include "sandbox/painter/Painter.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <future>
#include <string>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/Sunlight.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Models.h"
#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/people/People.h"

namespace {

using namespace std::literals;

/// Pictures of so many pixels take long enough to be painted in bands at the same time.
constexpr int kLandscape = 200'000;
constexpr int kBands = 8;

bool isDigit(char letter) {
    return letter >= '0' && letter <= '9';
}

int lastNumber(std::string_view name) {
    while (!name.empty() && !isDigit(name.back())) name.remove_suffix(1);
    const auto start = std::find_if_not(name.rbegin(), name.rend(), isDigit).base();
    int number = 0;
    std::from_chars(std::to_address(start), name.data() + name.size(), number);
    return number;
}

surface::Press pressOf(std::string_view name, std::string_view pattern) {
    const char last = "*?]"sv.find(pattern.back()) != std::string_view::npos && !name.empty() ? name.back() : 'n';
    return last == 'p' ? surface::Press::Down : last == 'd' ? surface::Press::Off : surface::Press::Up;
}

constexpr std::string_view kWorks = "works/";

/// "works/2/inner_hall_3.png" is "inner_hall_3.png" before it is finished.
Brush::Works worksOf(std::string_view name) {
    if (!name.starts_with(kWorks) || name.size() == kWorks.size()) return Brush::Works::Finished;
    return static_cast<Brush::Works>(
        std::clamp(name[kWorks.size()] - '0', 0, static_cast<int>(Brush::Works::Ornaments)));
}

/// "level/inner_hall_3.png" is "inner_hall_3.png" as one sees it who stands before it. So are castles and villages of
/// the maps where such a picture has a folder.
bool isSeenFromGround(std::string_view name) {
    constexpr std::array kFolders{"level/"sv, "vista/"sv, "siege/"sv, "battle/"sv};
    constexpr std::array kPlaces{"inner_"sv,       "outer_farm"sv,    "outer_smelter"sv, "outer_wild_nongchang"sv,
                                 "battle_city_"sv, "battle_village"sv};
    // Also before it is finished.
    if (name.starts_with(kWorks)) name.remove_prefix(std::min(kWorks.size() + 2, name.size()));
    const size_t file = name.rfind('/') + 1;
    return std::ranges::count(kFolders, name.substr(0, file)) > 0 &&
           std::ranges::any_of(kPlaces, [&](std::string_view place) { return name.substr(file).starts_with(place); });
}

/// The lists of all bands tell of the same things.
void addStirs(const std::vector<Stir>& more, std::vector<Stir>& stirs) {
    const auto isSame = [](const Stir& one, const Stir& other) {
        constexpr float kNear = 0.004f;
        return one.kind == other.kind && (one.root - other.root).length() < kNear &&
               (one.place.origin() - other.place.origin()).length() < kNear;
    };
    // Their order tells what stands before what.
    auto next = stirs.begin();
    for (const Stir& one : more) {
        const auto known = std::ranges::find_if(stirs, [&](const Stir& other) { return isSame(one, other); });
        next = known != stirs.end() ? std::max(next, known + 1) : stirs.insert(next, one) + 1;
    }
}

/// Only what is large enough to be looked at moves.
void settle(const PictureRow& row, Bitmap& picture) {
    constexpr int kScene = 300;
    constexpr float kLeast = 12;
    if (std::max(row.width, row.height) < kScene || std::min(row.width, row.height) < kScene / 3)
        return picture.stirs.clear();
    std::vector<Stir> all;
    addStirs(picture.stirs, all);
    std::erase_if(all, [&](const Stir& stir) {
        // They are told only where they are large enough.
        if (stir.kind == Stir::Kind::Eye || stir.kind == Stir::Kind::Arm) return false;
        const Rect seen = stir.place.intersection({0, 0, 1, 1});
        return seen.width * static_cast<float>(row.width) < kLeast ||
               seen.height * static_cast<float>(row.height) < kLeast;
    });
    picture.stirs = std::move(all);
}

/// "ground/road~2.png" shows the player's own people in the colours of the third house.
void serveHouse(Brush& brush, std::string_view name) {
    const size_t mark = name.rfind('~');
    if (mark != name.npos && isDigit(name[mark + 1])) brush.serve(lastNumber(name.substr(mark)));
}

/// "inner_hall_3~winter.png" is "inner_hall_3.png" in the snow.
constexpr std::string_view kWinter = "~winter";

Bitmap paintWith(Brush& brush, std::string_view name) {
    serveHouse(brush, name);
    brush.choose(worksOf(name));
    if (name.starts_with("vista/")) brush.leaveSails();
    const bool isWinter = name.find(kWinter) != name.npos;
    if (isWinter) brush.beginWinter();
    std::string_view stem = withoutEnding(name);
    stem.remove_prefix(stem.rfind('/') + 1);
    const PictureRow& row = rowOf(name);
    const auto paint = [&] { row.kind(brush, {row, lastNumber(stem), pressOf(stem, row.pattern), stem}); };
    isSeenFromGround(name) ? architecture::standBefore(brush, brush.all(), paint) : paint();
    Bitmap painted = brush.take();
    sunlight::grade(painted.pixels);
    if (isWinter) sunlight::snowUnder(painted);
    return painted;
}

/// "gain/inner_hall_3.png" is the light around what "level/inner_hall_3.png" has and the level before hasn't.
constexpr std::string_view kGain = "gain/";
/// "gain/map/inner_hall_3.png" is the same for the town hall as it stands on the map.
constexpr std::string_view kOnMap = "map/";
/// The light around what a hero's last star has brought him: "gain/hero_20011001.png".
constexpr std::string_view kHeroGain = "gain/hero_";

Bitmap paintGain(std::string_view name) {
    const auto paintLevel = [](const std::string& level) {
        const PictureRow& row = rowOf(level);
        Brush brush(row.width, row.height, finenessOf(kGain));
        return paintWith(brush, level);
    };
    if (name.starts_with(kHeroGain)) {
        const int hero = lastNumber(withoutEnding(name));
        const auto paintHero = [&](int honoured) { return paintLevel("victory/hero_" + std::to_string(honoured)); };
        // A fur takes the place of straps and braids: where those were, nothing is new.
        const bool isFur = hero / people::kWithHonour == static_cast<int>(Looks::Honour::Cloak);
        return sunlight::haloNew(paintHero(hero - people::kWithHonour), paintHero(hero),
                                 isFur ? sunlight::Halo::AroundWearer : sunlight::Halo::AroundPieces);
    }
    std::string level(withoutEnding(name.substr(kGain.size())));
    const bool isOnMap = level.starts_with(kOnMap);
    if (isOnMap) level.erase(0, kOnMap.size());
    const std::string view = isOnMap ? "" : "level/";
    const int number = lastNumber(level);
    std::string before = level.substr(0, level.rfind('_'));
    if (number > 1) before += '_' + std::to_string(number - 1);
    return sunlight::surroundNew(paintLevel(view + before), paintLevel(view + level));
}

}  // namespace

Bitmap Painter::paint(std::string_view name) {
    models::beginPicture();
    const PictureRow& row = rowOf(name);
    const bool isQuick = row.width * row.height < kLandscape || finenessOf(name) < 1;
    const int bands = isQuick ? 1 : kBands;
    if (bands == 1) return paintAlone(name);
    std::vector<std::future<Bitmap>> painted;
    for (int i = 0; i < bands; ++i) {
        const int first = row.height * i / bands;
        const int end = row.height * (i + 1) / bands;
        painted.push_back(std::async(std::launch::async, paintRows, name, first, end - first));
    }
    const int fineness = static_cast<int>(finenessOf(name));
    Bitmap whole(row.width * fineness, row.height * fineness);
    auto next = whole.pixels.begin();
    for (std::future<Bitmap>& one : painted) {
        const Bitmap band = one.get();
        next = std::ranges::copy(band.pixels, next).out;
        addStirs(band.stirs, whole.stirs);
    }
    settle(row, whole);
    return whole;
}

Bitmap Painter::paintRows(std::string_view name, int first, int rows) {
    const PictureRow& row = rowOf(name);
    Brush brush(row.width, row.height, first, rows, static_cast<int>(finenessOf(name)));
    return paintWith(brush, name);
}

Bitmap Painter::paintAlone(std::string_view name) {
    const PictureRow& row = rowOf(name);
    Brush brush(row.width, row.height, finenessOf(name));
    Bitmap painted = name.starts_with(kGain) ? paintGain(name) : paintWith(brush, name);
    settle(row, painted);
    return painted;
}

float Painter::getFineness(std::string_view name) const {
    return finenessOf(name);
}

Bitmap Painter::paintCoarsely(std::string_view name) {
    // Whoever looks at small pictures looks at their edges.
    constexpr int kSmall = 40'000;
    const PictureRow& row = rowOf(name);
    if (name.starts_with(kGain)) return paintGain(name).reduced(row.width, row.height);
    Brush brush(row.width, row.height, row.width * row.height < kSmall ? 1.0f / 2 : 1.0f / 4);
    Bitmap painted = paintWith(brush, name);
    settle(row, painted);
    Bitmap shown = painted.reduced(row.width, row.height);
    shown.stirs = std::move(painted.stirs);
    return shown;
}

bool Painter::hasFrame(std::string_view name) {
    return isKnown(name);
}

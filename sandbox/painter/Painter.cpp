/*
 * Turns a picture's name into pixels. The name finds a row in the picture table, whose kind is a
 * function that paints with a Brush, and paintWith sets the brush up, runs that function and
 * finishes the colours. Large pictures are cut into bands that threads paint through paintRows,
 * then joined and settled once as a whole; others go through paintAlone. Names under "gain/" are
 * made from two other pictures, the state before and the state after.
 */
#include "sandbox/painter/Painter.h"

#include <algorithm>
#include <future>
#include <string>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/PictureName.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/Stirs.h"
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

// The last letter of a name tells the button state only where the row's pattern ends in a
// wildcard: with the pattern "ok*", "okp" is Down, "okd" is Off and other endings are Up. A
// pattern without one gives Up. The pattern must not be empty, since its last character is read.
surface::Press pressOf(std::string_view name, std::string_view pattern) {
    const char last = "*?]"sv.find(pattern.back()) != std::string_view::npos && !name.empty() ? name.back() : 'n';
    return last == 'p' ? surface::Press::Down : last == 'd' ? surface::Press::Off : surface::Press::Up;
}

// House, works, sails and winter must be set on the brush before the row's function runs. Grading
// works on the finished pixels, and snow comes after it, so the snow itself isn't graded.
Bitmap paintWith(Brush& brush, std::string_view name) {
    const PictureName told(name);
    if (told.house) brush.serve(*told.house);
    brush.choose(told.works);
    if (told.leavesSails) brush.leaveSails();
    if (told.isWinter) brush.beginWinter();
    const PictureRow& row = rowOf(name);
    const auto paint = [&] { row.kind(brush, {row, told.number, pressOf(told.stem, row.pattern), told.stem}); };
    told.isSeenFromGround ? architecture::standBefore(brush, brush.all(), paint) : paint();
    Bitmap painted = brush.take();
    sunlight::grade(painted.pixels);
    if (told.isWinter) sunlight::snowUnder(painted);
    return painted;
}

/// "gain/inner_hall_3.png" is the light around what "level/inner_hall_3.png" has and the level before hasn't.
constexpr std::string_view kGain = "gain/";
/// "gain/map/inner_hall_3.png" is the same for the town hall as it stands on the map.
constexpr std::string_view kOnMap = "map/";
/// The light around what a hero's last star has brought him: "gain/hero_20011001.png".
constexpr std::string_view kHeroGain = "gain/hero_";

// Both pictures are painted in full, each with a brush of its own, and then compared. They take
// the fineness of "gain/" and not of their own names, so that their pixels match.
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
    // "inner_hall_3" is compared with "inner_hall_2", but "inner_hall_1" with plain "inner_hall",
    // as the first level has no number before it.
    std::string before = level.substr(0, level.rfind('_'));
    if (number > 1) before += '_' + std::to_string(number - 1);
    return sunlight::surroundNew(paintLevel(view + before), paintLevel(view + level));
}

}  // namespace

Bitmap Painter::paint(std::string_view name) {
    // Done once on the calling thread before any band starts; paintRows and paintAlone don't do it
    // themselves.
    models::beginPicture();
    const PictureRow& row = rowOf(name);
    // The limit counts the row's own pixels, before fineness. A fineness below 1 must not get past
    // here, because the cast to int further down would make it 0.
    if (row.width * row.height < kLandscape || finenessOf(name) < 1) return paintAlone(name);
    std::vector<std::future<Bitmap>> painted;
    for (int i = 0; i < kBands; ++i) {
        // Multiplying before dividing leaves no gap or overlap: 100 rows give bands that start at
        // 0, 12, 25, 37 and so on, and the last ends at 100.
        const int first = row.height * i / kBands;
        const int end = row.height * (i + 1) / kBands;
        painted.push_back(std::async(std::launch::async, paintRows, name, first, end - first));
    }
    const int fineness = static_cast<int>(finenessOf(name));
    Bitmap whole(row.width * fineness, row.height * fineness);
    auto next = whole.pixels.begin();
    // Bands are fetched in the order they were started, not as they finish, because each is copied
    // right behind the one above it. An exception in a band comes out of get().
    for (std::future<Bitmap>& one : painted) {
        const Bitmap band = one.get();
        next = std::ranges::copy(band.pixels, next).out;
        addStirs(band.stirs, whole.stirs);
    }
    settle(row.width, row.height, whole);
    return whole;
}

// The band isn't settled here; paint does that when all bands are together.
Bitmap Painter::paintRows(std::string_view name, int first, int rows) {
    const PictureRow& row = rowOf(name);
    Brush brush(row.width, row.height, first, rows, static_cast<int>(finenessOf(name)));
    return paintWith(brush, name);
}

Bitmap Painter::paintAlone(std::string_view name) {
    const PictureRow& row = rowOf(name);
    Brush brush(row.width, row.height, finenessOf(name));
    Bitmap painted = name.starts_with(kGain) ? paintGain(name) : paintWith(brush, name);
    settle(row.width, row.height, painted);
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
    // Fewer than 40,000 pixels, such as 200 by 199, are painted at half size and larger pictures
    // at a quarter.
    Brush brush(row.width, row.height, row.width * row.height < kSmall ? 1.0f / 2 : 1.0f / 4);
    Bitmap painted = paintWith(brush, name);
    settle(row.width, row.height, painted);
    Bitmap shown = painted.reduced(row.width, row.height);
    // The stirs are handed over from the settled picture, after the pixels have been reduced.
    shown.stirs = std::move(painted.stirs);
    return shown;
}

bool Painter::hasFrame(std::string_view name) {
    return isKnown(name);
}

#include <algorithm>
#include <cmath>
#include <iterator>

#include "sandbox/painter/Dice.h"
#include "sandbox/painter/battle/SiegeScene.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/land/Clues.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/Feasts.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/story/DawnSun.h"
#include "sandbox/painter/story/Deliveries.h"
#include "sandbox/painter/story/LetterWriters.h"
#include "sandbox/painter/story/VarnsRide.h"

namespace table {

namespace {

using people::Temper;

/// Gold would be lost on his house's orange.
void whiteEagle(Brush& brush) {
    emblem::eagle(brush, kCloth);
}

/// A board with a point: what it points at stands above.
void signpost(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const float edge = h * 0.32f;
    const float foot = h - 4;
    brush
        .polygon({{4, foot}, {w - 4, foot}, {w - 4, edge}, {w * 0.62f, edge}, {w / 2, 5}, {w * 0.38f, edge}, {4, edge}})
        .shadow(4, 0.4f)
        .fillDown(kPaper.light, kPaper.dark)
        .line(kGold.dark, 4)
        .line(kGold.middle, 2);
    brush.path({{12, edge + 6}, {w - 12, edge + 6}}).line(0xffffff, 1.5f, 0.7f);
}

/// Sand between two edges of grass, as wide as the picture.
void trodden(Brush& brush) {
    const float w = brush.width();
    const float h = brush.height();
    std::vector<Point> edge;
    for (const float x : steps(-20, w + 20, 26)) edge.push_back({x, 0.2f * h + 0.07f * h * std::sin(0.05f * x)});
    for (const float x : steps(-20, w + 20, 26))
        edge.push_back({w - x, 0.8f * h + 0.07f * h * std::sin(0.043f * x + 1)});
    brush.curve(edge).line(0x2c4a1c, 9, 0.35f).fillDown(0xf0d49c, 0xc89a5c).inside([&] {
        Dice dice(4);
        for (int i = 0; i < 90; ++i) {
            const Point at{dice.between(0, w), dice.between(0.16f * h, 0.86f * h)};
            const float size = dice.between(2, 6);
            brush.ellipse(at, 1.5f * size, 0.6f * size).fill(i % 3 == 0 ? 0xfff0c8 : 0x9a6c3c, 0.45f);
        }
    });
}

/// The captain whom Lord Varn sends first, in the colours of his master.
constexpr int kCaptain = 82 * people::kInLivery + 11069;

void captainsFace(Brush& brush, const Subject&) {
    surface::roundButton(brush, kRuby, surface::Press::Up);
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 36).fillDown(0xffd890, 0xb85838);
        brush.inside([&] {
            brush.within({0, -6, 100, 100}, [&] { people::face(brush, kCaptain, people::Spirit::Triumphant); });
        });
    });
}

void towerFromBelow(Brush& brush) {
    building::dawnTower(brush, 12, false);
    dawn::paintSun(brush, {50, 8}, 16, dawn::Sun::Whole);
}

void commander(Brush& brush, const Subject&) {
    people::commander(brush);
}

template <people::Temper kTemper>
void adviser(Brush& brush, const Subject&) {
    people::merisse(brush, kTemper);
}

/// Light on the ground around what is to be tapped.
void goldenRing(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    const auto circle = [&](float less) -> Brush& { return brush.ellipse(middle, middle.x - less, middle.y - less); };
    brush.soft(7, [&] { circle(15).line(0xffd24a, 12, 0.9f); });
    circle(15).line(kGold.dark, 8).line(0xffd24a, 5).line(0xfffbe0, 1.8f);
}

/// A part of it leads from one place of the world to another, and lights the snow beside it.
void goldenRoad(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    const float radius = middle.x - 6;
    brush.soft(4, [&] { brush.circle(middle, radius).line(0xffb020, 12, 0.8f); });
    brush.circle(middle, radius).line(0xffd050, 5).line(0xfffbe0, 2.4f);
}

/// What somebody has written himself, with the dagger that held it to a gate, or with his seal.
template <bool IsSealed>
void writtenSheet(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const float left = 16;
    const float right = w - 16;
    const float top = 46;
    const float foot = h - 16;
    const std::initializer_list<Point> edge{
        {left, top},          {left, top},           {0.3f * w, top + 7}, {0.7f * w, top - 4},   {right, top + 3},
        {right, top + 3},     {right - 8, 0.6f * h}, {right + 4, foot},   {right + 4, foot},     {0.66f * w, foot - 8},
        {0.3f * w, foot + 5}, {left + 4, foot},      {left + 4, foot},    {left + 10, 0.55f * h}};
    brush.curve(edge).shadow(14, 0.7f).fillDown(kPaper.light, kPaper.dark).line(0x7a5a34, 3);
    brush.inside([&] {
        // Fire has touched its corners.
        for (const Point corner : {Point{left, foot}, Point{right, top}, Point{right, foot}})
            brush.circle(corner, 92).fillOut(0x8a4a1c, 0xb8803c, 0.55f, 0);
    });
    const float x = w / 2;
    if constexpr (IsSealed) {
        brush.star({x, 35}, 12, 32, 28, 7).shadow(5, 0.5f).shade(kRuby);
        brush.circle({x, 35}, 20).line(kRuby.dark, 3).line(kRuby.light, 1);
        return;
    }
    brush.polygon({{x - 13, 44}, {x + 13, 44}, {x + 3, 72}, {x - 3, 72}}).shadow(6, 0.6f).shade(kSteel);
    brush.path({{x, 46}, {x, 70}}).line(kSteel.dark, 2, 0.7f);
    brush.ellipse({x, 72}, 9, 3).fill(0x3a2410, 0.8f);
    brush.box({x - 44, 33, 88, 15}, 7).shadow(4, 0.5f).shade(kGold, 3);
    brush.box({x - 9, 10, 18, 25}, 5).shade(kWine);
    for (const float y : {16.0f, 22.0f, 28.0f}) brush.path({{x - 8, y}, {x + 8, y + 2}}).line(kGold.middle, 2);
    brush.circle({x, 12}, 11).shade(kRuby, 3);
}

/// Around what the player shall tap: seen on any ground.
void callingFrame(Brush& brush, const Subject&) {
    const Rect all = brush.all();
    const auto ring = [&](float in) -> Brush& {
        return brush.box({in, in, all.width - 2 * in, all.height - 2 * in}, 22 - in / 2);
    };
    for (const float width : {12.0f, 8.0f}) ring(7).line(kAmber.dark, width, 0.3f);
    ring(7).line(kGold.light, 4.5f).line(0xffffff, 1.5f);
}

/// Around the foot of what stands on a map: light on the ground, most of it before the walls.
void callingGround(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    const auto ring = [&]() -> Brush& { return brush.ellipse(middle, middle.x - 8, middle.y - 8); };
    brush.soft(4, [&] { ring().line(kAmber.middle, 9, 0.7f); });
    ring().line(kGold.light, 5).line(0xffffff, 2);
    brush.fade(0.62f * brush.height(), 0.3f * brush.height());
}

/// The name tells who leads it, and whether he is crowned.
void homeOfHouse(Brush& brush, const Subject& subject) {
    const auto tells = [&subject](std::string_view word) { return subject.name.find(word) != std::string_view::npos; };
    scenery::homeOf(brush, *subject.row.ink, subject.row.sign,
                    {.isWoman = tells("lady"), .isCrowned = tells("crowned")});
}

int houseOf(int number) {
    return std::min(number, static_cast<int>(std::size(kHouseInks)) - 1);
}

/// The number tells his house.
template <bool IsWoman>
void sovereign(Brush& brush, const Subject& subject) {
    people::sovereign(brush, IsWoman, *kHouseInks[houseOf(subject.number)]);
}

/// The number's last two digits tell the letter, the one before them the house of who gets it, and the rest the level
/// of his hall.
void letterScene(Brush& brush, const Subject& subject) {
    siege::letterScene(brush, subject.number % 100, houseOf(subject.number / 100 % 10), subject.number / 1000);
}

void townOfLevel(Brush& brush, const Subject& subject) {
    scenery::townOfLevel(brush, subject.number / 10, subject.number % 10);
}

/// The last digit tells the day, and the one before it the house.
void folkOfLevel(Brush& brush, const Subject& subject) {
    scenery::folkOfLevel(brush, subject.number % 10, houseOf(subject.number / 10));
}

/// The digits tell whether the player is a woman, his house, the day and what he wears.
void lordOfLevel(Brush& brush, const Subject& subject) {
    const int number = subject.number;
    feast::lord(brush, number / 1000 % 10 != 0, houseOf(number / 100 % 10), number / 10 % 10, number % 10);
}

/// The last digit tells whether the player is a woman, and the one before it his house.
void nightWatch(Brush& brush, const Subject& subject) {
    siege::nightWatch(brush, *kHouseInks[houseOf(subject.number / 10)], subject.number % 10 != 0);
}

void hillside(Brush& brush, const Subject& subject) {
    scenery::hillside(brush, subject.number);
}

void recruitsFollow(Brush& brush, const Subject& subject) {
    // The number tells which kind of soldiers they are, how many, the hall's level and the house.
    scenery::recruitsFollow(brush, {.house = houseOf(subject.number % 10),
                                    .hall = subject.number / 10 % 100,
                                    .count = subject.number / 1000 % 100,
                                    .kind = subject.number / 100'000});
}

template <void (*kPaint)(Brush& brush, int land)>
void ofLand(Brush& brush, const Subject& subject) {
    kPaint(brush, subject.number);
}

/// The hall's level comes first, then the house.
void hallOnWagon(Brush& brush, const Subject& subject) {
    scenery::hallOnWagon(brush, houseOf(subject.number % 10), subject.number / 10);
}

/// The house comes first, then which foot is in front.
void pullingMammoth(Brush& brush, const Subject& subject) {
    brush.within(brush.all(),
                 [&] { scenery::pullingMammoth(brush, houseOf(subject.number / 10), subject.number % 10 != 0); });
}

/// The house comes first, then who it is.
void whoRunsAlong(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { scenery::whoRunsAlong(brush, subject.number % 10, houseOf(subject.number / 10)); });
}

template <void (*kPaint)(Brush& brush, int land)>
void plantOf(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { brush.modelled([&] { kPaint(brush, subject.number); }); });
}

}  // namespace

Rows guide() {
    return {
        {"missionbg", plate, 430, 76, &kNight},
        {"duihuakuang", panel, 520, 210, &kPaper},
        {"portrait_selected", roundButton, 72, 72, &kAmber, carving::scroll},
        {"finger_point", icon, 140, 140, nullptr, emblem::hand},
        {"dialog_triangle", icon, 84, 84, nullptr, emblem::arrowDown},
        {"guide/signpost", signpost, 190, 74},
        {"guide/nailed", writtenSheet<false>, 720, 330},
        {"guide/sealed", writtenSheet<true>, 720, 330},
        {"guide/letter_*", letterScene, 768, 1024},
        {"letter/pillow", scene, 420, 340, nullptr, siege::thrownPillow},
        {"letter/lid", scene, 700, 410, nullptr, siege::lid},
        {"letter/boulder", scene, 800, 800, nullptr, siege::boulder},
        {"guide/horses", scene, 320, 210, nullptr, camp::tiedHorses},
        {"guide/ambush", scene, 320, 210, nullptr, camp::ambush},
        {"guide/table", scene, 768, 1024, nullptr, siege::tableFront},
        {"story/cloud", scene, 560, 300, nullptr, scenery::nightCloud},
        {"story/sun", scene, 640, 640, nullptr, dawn::wholeSun},
        {"story/broken_sun", scene, 640, 640, nullptr, dawn::brokenSun},
        {"guide/fallen_sun", scene, 768, 1024, nullptr, siege::fallenSun},
        {"guide/night_*", nightWatch, 768, 1024},
        {"guide/hillside_*", hillside, 768, 1024},
        {"guide/recruits_*", recruitsFollow, 768, 1024},
        {"moving/land_*", ofLand<scenery::passedLand>, 768, 1024},
        {"moving/tree_*", plantOf<scenery::passedTree>, 128, 128},
        {"moving/bush_*", plantOf<scenery::passedBush>, 96, 96},
        {"moving/hall_*", hallOnWagon, 500, 470},
        {"moving/wheel", whole, 96, 96, nullptr, scenery::rollingWheel},
        {"moving/mammoth_*", pullingMammoth, 262, 262},
        {"moving/along_*", whoRunsAlong, 156, 156},
        {"zhiyinjiantouzuo01", icon, 70, 60, nullptr, emblem::arrowLeft},
        {"yindaokuang", callingFrame, 116, 116},
        {"guide/ground", callingGround, 220, 66},
        {"guide/ring", goldenRing, 190, 170},
        {"road/path", scene, 768, 84, nullptr, trodden},
        {"road/tower", icon, 210, 260, nullptr, towerFromBelow},
        {"road/captain", captainsFace, 160, 160},
        {"road/rebels", roundButton, 90, 90, &kRuby, emblem::swords},
        {"road/camp", roundButton, 90, 90, &kRuby, emblem::flame},
        {"road/raiders", roundButton, 90, 90, &kRuby, emblem::horse},
        {"road/riders", roundButton, 90, 90, &kSapphire, emblem::horse},
        {"road/wall", roundButton, 90, 90, &kSapphire, emblem::wall},
        {"hehe_r154", goldenRoad, 308, 308},
        {"wg_mission_complete_", halo, 90, 130, &kSnow},
        {"wg_mission_complete", ribbon, 620, 130, &kRuby},
        {"moment/starlight", scene, 768, 1024, nullptr, scenery::starlight},
        {"level/town_*", townOfLevel, 768, 1024},
        {"level/folk_*", folkOfLevel, 768, 1024},
        {"level/lord_*", lordOfLevel, 768, 640},
        {"level/lantern", scene, 420, 420, nullptr, feast::lantern},
        {"merissexiao", adviser<Temper::Calm>, 280, 300},
        {"merisse/glad", adviser<Temper::Glad>, 280, 300},
        {"merisse/worried", adviser<Temper::Worried>, 280, 300},
        {"merisse/stern", adviser<Temper::Stern>, 280, 300},
        {"merisse/surprised", adviser<Temper::Surprised>, 280, 300},
        {"merisse/proud", adviser<Temper::Proud>, 280, 300},
        {"merisse", adviser<Temper::Glad>, 700, 760},
        // His tower burns behind him.
        {"wanjianan", commander, 500, 600},
        {"wanjianv", commander, 500, 600},
        {"lord/himself_*", sovereign<false>, 500, 600},
        {"lord/herself_*", sovereign<true>, 500, 600},
        {"xuanzeyouxiangnan*", lord, 372, 500},
        {"xuanzeyouxiangnv*", lady, 372, 500},
        {"jiazucorvane*", tabOfHouse, 244, 150, &kCorvane, whiteEagle},
        {"jiazuambrel*", tabOfHouse, 244, 150, &kAmbrel, emblem::stag},
        {"jiazusidrath*", tabOfHouse, 244, 150, &kSidrath, emblem::lion},
        {"house/corvane_*", homeOfHouse, 768, 1024, &kCorvane, whiteEagle},
        {"house/ambrel_*", homeOfHouse, 768, 1024, &kAmbrel, emblem::stag},
        {"house/sidrath_*", homeOfHouse, 768, 1024, &kSidrath, emblem::lion},
        {"dragonfire_*", smoke, 300, 240, &kAmber},
        {"xinshouyindaobeijing03", scene, 768, 1024, nullptr, scenery::newHome},
        {"xinshouyindaobeijing*", scene, 768, 1024, nullptr, scenery::besiegedTower},
    };
}

}  // namespace table

#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Signs.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Outfit.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace kind {

namespace {

using Sign = void (*)(Brush&);

constexpr std::array<const Ink*, 6> kQualities{&kSilver, &kEmerald, &kSapphire, &kAmethyst, &kAmber, &kRuby};

/// The same props come in three sizes, technologies and skills in one: what a number shows.
struct Thing {
    int id;
    Sign sign;
    /// More of a kind is a larger heap.
    int count = 1;
    bool savesTime = false;
};

void chestBelowCrown(Brush& brush) {
    brush.within({7, 22, 86, 86}, [&] { carving::goldChest(brush); });
    brush.within({27, -4, 46, 46}, [&] { carving::crown(brush); });
}

constexpr Thing kProps[] = {
    {15000, carving::grainSack},
    {15001, carving::cartOfGrain},
    {15002, carving::fewIngots},
    {15003, carving::cartOfIron},
    {15004, emblem::firePot},
    {15005, emblem::waterBucket},
    {15006, carving::trail},
    {15007, carving::map},
    {15010, carving::soul},
    {15012, carving::coinPair},
    {15013, carving::brilliant},
    {15014, carving::bag},
    {15015, carving::ironChest},
    {15016, chestBelowCrown},
    {15017, carving::horn},
    {15018, emblem::redBanner},
    {15019, carving::boots},
    {15020, carving::wingedBoots},
    {15021, emblem::bread},
    {15022, emblem::bread, 3},
    {15023, people::hiredAxeman},
    {15024, people::hiredArcher},
    {15025, people::hiredRider},
    {15026, emblem::drum, 1, true},
    {15027, emblem::signalHorn, 1, true},
    {15028, emblem::trumpet, 1, true},
    {15029, emblem::whiteFlag},
    {15030, emblem::whiteFlag, 2},
    {15031, emblem::whiteFlag, 3},
    {15044, emblem::rope, 1, true},
    {15045, emblem::pulley, 1, true},
    {15046, emblem::crane, 1, true},
    {15047, carving::purseOfDiamonds},
    {15048, carving::diamondChest},
    {15049, carving::purseOfCoins},
    {15050, carving::treasureChest},
};
constexpr Thing kTechnologies[] = {
    {14000, emblem::grain},      {14001, carving::fewIngots}, {14002, carving::hammer},  {14003, carving::coinPair},
    {14004, carving::ironChest}, {14005, emblem::drum},       {14006, emblem::axe},      {14007, emblem::bow},
    {14008, emblem::horse},      {14009, emblem::staff},      {14010, emblem::catapult}, {14011, carving::boots},
    {20000, carving::shield},    {20001, emblem::spear},      {20002, carving::swords},  {20003, carving::grainSack},
    {20004, emblem::anvil},      {20005, emblem::piercedHat}, {20006, emblem::stakes},   {20007, emblem::hatShield},
    {20008, emblem::road},
};
/// By the last two digits; the first one is the grade.
constexpr Thing kSkills[] = {
    {1, emblem::axe},      {2, emblem::bow},        {3, emblem::horse},      {4, emblem::flame},
    {5, emblem::catapult}, {6, emblem::piercedHat}, {7, emblem::stakes},     {8, carving::shield},
    {9, emblem::wall},     {10, carving::helmet},   {11, emblem::quiver},    {12, emblem::horseshoe},
    {13, emblem::staff},   {14, emblem::redBanner}, {15, carving::gauntlet}, {16, carving::cuirass},
};

template <size_t Count>
Thing thingOf(const Thing (&things)[Count], int id) {
    const auto* thing =
        std::find_if(std::begin(things), std::end(things), [&](const Thing& one) { return one.id == id; });
    return thing != std::end(things) ? *thing : Thing{id, carving::bag};
}

/// The hero whose soul a prop is, 0 for all others.
int heroOfSoul(int prop) {
    if (prop >= 15032 && prop <= 15043) return prop - 15032 + 11001;
    return prop >= 15070 && prop <= 15079 ? prop - 15070 + 11013 : 0;
}

constexpr int kGuestSeal = 15061;

/// The VIP level that a seal brings, 0 for all other props.
int levelOfSeal(int prop) {
    constexpr int kGuestLevel = 3;
    if (prop == kGuestSeal) return kGuestLevel;
    return prop > 15050 && prop < 15060 ? prop - 15050 : 0;
}

void sign(Brush& brush, const Subject& subject, float share) {
    if (subject.row.sign == nullptr) return;
    const float width = brush.width() * share;
    const float height = brush.height() * share;
    const float left = brush.width() * subject.row.middle - width / 2;
    brush.within({left, (brush.height() - height) / 2, width, height},
                 [&] { brush.modelled([&] { subject.row.sign(brush); }); });
}

/// One thing fills its tile, before a pale glow.
void tile(Brush& brush, const Ink& ink, const std::function<void()>& paintThing) {
    const Rect all{1, 1, brush.width() - 2, brush.height() - 2};
    brush.box(all, all.width * 0.1f).fillDown(ink.middle, ink.dark).line(ink.dark, 2);
    brush.ellipse({brush.width() / 2, brush.height() / 2}, all.width * 0.49f, all.height * 0.49f)
        .fillOut(0xfff4dc, 0xfff4dc, 0.5f, 0);
    const float edge = std::min(brush.width(), brush.height()) * 0.08f;
    brush.within({edge, edge, brush.width() - 2 * edge, brush.height() - 2 * edge},
                 [&] { brush.modelled(paintThing); });
}

void heap(Brush& brush, const Thing& thing) {
    if (thing.count == 1) return thing.sign(brush);
    if (thing.count > 2) brush.within({20, -4, 60, 60}, [&] { thing.sign(brush); });
    const float top = thing.count > 2 ? 36.0f : 16.0f;
    const float size = thing.count > 2 ? 62.0f : 70.0f;
    brush.within({-3, top, size, size}, [&] { thing.sign(brush); });
    brush.within({103 - size, top + 2, size, size}, [&] { thing.sign(brush); });
}

void paintThing(Brush& brush, const Thing& thing) {
    heap(brush, thing);
    if (thing.savesTime) brush.within({-2, -2, 36, 36}, [&] { emblem::faster(brush); });
}

void thingOnTile(Brush& brush, const Ink& ground, const Thing& thing) {
    tile(brush, ground, [&] { paintThing(brush, thing); });
}

/// Of the lord's bag.
void prop(Brush& brush, int number) {
    const int hero = heroOfSoul(number);
    const int level = levelOfSeal(number);
    if (hero != 0) return people::soulOf(brush, hero);
    if (level != 0) return (number == kGuestSeal ? emblem::guestSeal : emblem::seal)(brush, level);
    paintThing(brush, thingOf(kProps, number));
}

void frameToChoose(Brush& brush, const Subject& subject) {
    const bool isChosen = subject.number == 1;
    if (!isChosen) brush.tint(0x0c0a08, 0.5f);
    const Ink& metal = isChosen ? kGold : kIron;
    const float width = brush.width() * 0.035f;
    const Rect edge{width / 2, width / 2, brush.width() - width, brush.height() - width};
    brush.box(edge).line(metal.dark, width).line(metal.middle, width * 0.7f).line(metal.light, width * 0.2f);
}

void words(Brush& brush, const Subject& subject, float height, float width, const Ink& ink) {
    std::string text = subject.row.word != nullptr ? subject.row.word : "";
    if (text == "VIP") text += " " + std::to_string(subject.number);
    brush.text(text, {brush.width() / 2, brush.height() / 2}, brush.height() * height, brush.width() * width, ink);
}

// What lies on the bar above the city.
constexpr Rect kExperience{302, 105, 410, 22};
constexpr Rect kPortrait{8, 5, 153, 153};

}  // namespace

const Ink& inkOf(const Subject& subject, const Ink& otherwise) {
    return subject.row.ink != nullptr ? *subject.row.ink : otherwise;
}

void crestedWindow(Brush& brush, const Subject& subject) {
    surface::window(brush, brush.width() * 0.2107f, brush.width() * 0.156f, inkOf(subject, kDrape));
}
void panel(Brush& brush, const Subject& subject) {
    surface::panel(brush, inkOf(subject, kVelvet));
}
void page(Brush& brush, const Subject&) {
    surface::page(brush);
}
void topBorder(Brush& brush, const Subject&) {
    surface::border(brush, true);
}
void bottomBorder(Brush& brush, const Subject&) {
    surface::border(brush, false);
}
void sideBorder(Brush& brush, const Subject&) {
    surface::borderTile(brush);
}
void row(Brush& brush, const Subject& subject) {
    surface::row(brush, inkOf(subject, kBoard));
}
void divider(Brush& brush, const Subject& subject) {
    surface::divider(brush, inkOf(subject, kGold));
}
void bubble(Brush& brush, const Subject& subject) {
    surface::bubble(brush, inkOf(subject, kNight));
}
void plate(Brush& brush, const Subject& subject) {
    surface::plate(brush, inkOf(subject, kNight));
    sign(brush, subject, 0.8f);
}
void namedPlate(Brush& brush, const Subject& subject) {
    surface::plate(brush, inkOf(subject, kNight));
    words(brush, subject, 0.6f, 0.72f, kGold);
}
void ribbon(Brush& brush, const Subject& subject) {
    surface::ribbon(brush, inkOf(subject, kRuby));
}
void stamp(Brush& brush, const Subject& subject) {
    surface::stamp(brush, inkOf(subject, kRuby));
    sign(brush, subject, 0.5f);
}
void nearing(Brush& brush, const Subject& subject) {
    const float size = 0.4f + 0.1f * static_cast<float>(std::min(subject.number, 6));
    brush.ellipse({brush.width() / 2, brush.height() / 2}, brush.width() / 2 * size, brush.height() / 2 * size)
        .fillOut(0, 0, 0.8f, 0);
    sign(brush, subject, 0.9f * size);
}
void digits(Brush& brush, const Subject& subject) {
    const float cell = brush.width() / 10;
    for (int digit = 0; digit < 10; ++digit) {
        brush.text(std::to_string(digit), {cell * (static_cast<float>(digit) + 0.5f), brush.height() / 2},
                   brush.height() * 0.95f, cell * 0.76f, inkOf(subject, kGold));
    }
}

void button(Brush& brush, const Subject& subject) {
    surface::button(brush, inkOf(subject, kSapphire), subject.press);
    sign(brush, subject, 0.6f);
    if (subject.row.word == nullptr) return;
    // A VIP level is written behind the word, a little above the middle.
    const bool numberFollows = std::string_view(subject.row.word) == "VIP";
    const Point middle = numberFollows ? Point{0.36f, 0.44f} : Point{0.5f, 0.5f};
    brush.text(subject.row.word, {brush.width() * middle.x, brush.height() * middle.y}, brush.height() * 0.5f,
               brush.width() * 0.5f, kGold);
}
void cornerButton(Brush& brush, const Subject& subject) {
    constexpr float kMargin = 12;
    const Rect all = brush.all();
    surface::button(brush, inkOf(subject, kRuby), subject.press,
                    {kMargin, kMargin, all.width - 2 * kMargin, all.height - 2 * kMargin});
}
void roundButton(Brush& brush, const Subject& subject) {
    surface::roundButton(brush, inkOf(subject, kSapphire), subject.press);
    sign(brush, subject, 0.56f);
    if (subject.press == surface::Press::Down) brush.tint(0, 0.25f);
}
void quietButton(Brush& brush, const Subject& subject) {
    surface::quietButton(brush);
    sign(brush, subject, 0.58f);
    if (subject.press == surface::Press::Down) brush.tint(0, 0.3f);
}
void edgeTab(Brush& brush, const Subject& subject) {
    surface::edgeTab(brush, inkOf(subject, kNight), subject.press);
    sign(brush, subject, 0.5f);
}
void hintPlate(Brush& brush, const Subject& subject) {
    surface::hintPlate(brush, subject.press);
}
void speechStrip(Brush& brush, const Subject& subject) {
    surface::speechStrip(brush);
    const float size = brush.height() * 0.68f;
    if (subject.row.sign == nullptr) return;
    brush.within({brush.width() - brush.height() * 0.5f - size, (brush.height() - size) / 2, size, size},
                 [&] { subject.row.sign(brush); });
}
void callingRing(Brush& brush, const Subject& subject) {
    constexpr std::array<float, 4> strengths{0.7f, 0.85f, 1, 0.55f};
    const float strength = strengths[static_cast<size_t>(std::max(subject.number - 1, 0)) % strengths.size()];
    brush.faint(strength, [&] { surface::callingRing(brush); });
}
void tab(Brush& brush, const Subject&) {
    surface::tab(brush, false);
}
void chosenTab(Brush& brush, const Subject&) {
    surface::tab(brush, true);
}
void box(Brush& brush, const Subject&) {
    surface::slot(brush, kGold);
}
void dotInRing(Brush& brush, const Subject& subject) {
    surface::ring(brush);
    if (subject.row.ink != nullptr) surface::dot(brush, *subject.row.ink);
}
void groove(Brush& brush, const Subject&) {
    surface::groove(brush);
}
void bar(Brush& brush, const Subject& subject) {
    surface::barFill(brush, inkOf(subject, kEmerald));
}

void icon(Brush& brush, const Subject& subject) {
    sign(brush, subject, 0.88f);
    if (subject.row.ink != nullptr) brush.tint(subject.row.ink->dark, 0.6f);
}
void onTile(Brush& brush, const Subject& subject) {
    tile(brush, inkOf(subject, kLeather), [&] { subject.row.sign(brush); });
}
void moving(Brush& brush, const Subject& subject) {
    const float phase = static_cast<float>(subject.number) * 1.05f;
    brush.turned({brush.width() / 2, brush.height()}, 5 * std::sin(phase),
                 [&] { sign(brush, subject, 0.86f + 0.08f * std::cos(phase)); });
}
void badge(Brush& brush, const Subject& subject) {
    surface::badge(brush, inkOf(subject, kRuby));
    if (subject.row.sign == nullptr) return;
    // Dark signs stand out before some light.
    const Point middle{brush.width() / 2, brush.height() / 2};
    brush.circle(middle, 0.34f * brush.width()).fillOut(0xfff4dc, 0xfff4dc, 0.6f, 0);
    sign(brush, subject, 0.64f);
}
void gemNumber(Brush& brush, const Subject& subject) {
    const float side = std::min(0.42f * brush.width(), brush.height());
    brush.within({0, (brush.height() - side) / 2, side, side}, [&] { subject.row.sign(brush); });
    const std::string number = subject.row.word != nullptr ? subject.row.word : std::to_string(subject.number);
    brush.text(number, {0.72f * brush.width(), brush.height() / 2}, brush.height() * 0.6f, 0.54f * brush.width(),
               Ink{0xffffff, 0xffe9a8, kLeather.dark});
}
void rankMedal(Brush& brush, const Subject& subject) {
    constexpr std::array<const Ink*, 3> metals{&kGold, &kSilver, &kBronze};
    const Ink& metal = *metals[static_cast<size_t>(std::clamp(subject.number, 1, 3)) - 1];
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 46).shade(metal, 4);
        brush.circle({50, 50}, 35).shade(metal, 3.5f);
        brush.text(std::to_string(subject.number), {50, 50}, 52, 50, Ink{0xffffff, 0xffffff, metal.dark});
    });
}
void slot(Brush& brush, const Subject& subject) {
    surface::slot(brush, inkOf(subject, kBronze));
    // What could lie here is only hinted at.
    brush.faint(0.62f, [&] { sign(brush, subject, 0.62f); });
}
void frame(Brush& brush, const Subject& subject) {
    surface::frame(brush, inkOf(subject, kGold));
}
const Ink& qualityOf(const Subject& subject) {
    const int quality = std::clamp(subject.number, 1, static_cast<int>(kQualities.size()));
    return *kQualities[static_cast<size_t>(quality) - 1];
}
void qualityFrame(Brush& brush, const Subject& subject) {
    surface::frame(brush, qualityOf(subject));
}
void qualityDisc(Brush& brush, const Subject& subject) {
    const Ink& ink = qualityOf(subject);
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 48).fillOut(mixed(ink.light, 0xffffff, 0.3f), ink.dark);
        brush.inside([&] { brush.star({50, 50}, 16, 60, 12).fill(0xffffff, 0.12f); });
        brush.circle({50, 50}, 46).line(0x140c10, 4.6f).line(ink.middle, 3.6f).line(ink.light, 1.2f);
        for (int i = 0; i < 8; ++i) {
            brush.turned({50, 50}, static_cast<float>(i) * 45, [&] {
                brush.polygon({{50, 0.5f}, {53, 4}, {50, 7.5f}, {47, 4}}).shade(kGold, 0.6f);
            });
        }
    });
}
void goods(Brush& brush, const Subject& subject) {
    tile(brush, kNavy, [&] { prop(brush, subject.number); });
}
void bareGoods(Brush& brush, const Subject& subject) {
    // Ears reach above their sack.
    const float w = brush.width();
    const float h = brush.height();
    brush.within({0.05f * w, 0.1f * h, 0.9f * w, 0.9f * h},
                 [&] { brush.modelled([&] { prop(brush, subject.number); }); });
}
void emptyTile(Brush& brush, const Subject&) {
    tile(brush, kNavy, [] {});
}
void technology(Brush& brush, const Subject& subject) {
    thingOnTile(brush, kNavy, thingOf(kTechnologies, subject.number));
}
void skill(Brush& brush, const Subject& subject) {
    thingOnTile(brush, kNight, thingOf(kSkills, subject.number % 100));
}
void bareSkill(Brush& brush, const Subject& subject) {
    brush.within(brush.all(),
                 [&] { brush.modelled([&] { paintThing(brush, thingOf(kSkills, subject.number % 100)); }); });
}
/// A hundred for each kind of piece, in it six qualities of each suit.
struct Gear {
    static constexpr int kPieces = 6;
    static constexpr int kSuits = 4;

    explicit Gear(int number)
        : piece(number / 100),
          suit(std::max(number % 100 - 1, 0) / static_cast<int>(kQualities.size())),
          quality(static_cast<size_t>(std::max(number % 100 - 1, 0)) % kQualities.size()) {}
    bool isKnown() const { return piece < kPieces && suit < kSuits; }

    int piece;
    int suit;
    size_t quality;
};
void gear(Brush& brush, const Subject& subject) {
    const Gear gear(subject.number);
    if (!gear.isKnown()) return thingOnTile(brush, kLeather, {0, carving::bag});
    tile(brush, kNavy, [&] {
        // The better it is, the stronger it shines; the frame around it tells the quality.
        const Ink& ink = *kQualities[gear.quality];
        const float shine = 0.16f * static_cast<float>(gear.quality);
        brush.circle({50, 50}, 66).fillOut(ink.light, ink.middle, shine, 0);
        if (gear.quality >= 3) brush.star({50, 50}, 10, 70, 20).fillOut(0xffffff, ink.light, shine * 0.9f, 0);
        emblem::equipment(brush, gear.piece, gear.suit);
        if (gear.quality < 4) return;
        for (const Rect& place : {Rect{-4, 2, 24, 24}, Rect{80, 62, 22, 22}, Rect{6, 74, 16, 16}})
            brush.within(place, [&] { emblem::sparkle(brush); });
    });
}
void bareGear(Brush& brush, const Subject& subject) {
    const Gear gear(subject.number);
    brush.within(brush.all(), [&] {
        // Without a frame, its light tells the quality.
        brush.circle({50, 50}, 50).fillOut(kQualities[gear.quality]->middle, kQualities[gear.quality]->middle, 1, 0);
        brush.modelled([&] { emblem::equipment(brush, gear.piece, gear.suit); });
    });
}

void portrait(Brush& brush, const Subject& subject) {
    people::portrait(brush, subject.number);
}
void man(Brush& brush, const Subject&) {
    people::lord(brush);
}
void woman(Brush& brush, const Subject&) {
    people::lady(brush);
}
void lord(Brush& brush, const Subject& subject) {
    people::lord(brush);
    frameToChoose(brush, subject);
}
void lady(Brush& brush, const Subject& subject) {
    people::lady(brush);
    frameToChoose(brush, subject);
}
void soldier(Brush& brush, const Subject& subject) {
    people::soldier(brush, subject.number);
}
void pigeon(Brush& brush, const Subject& subject) {
    people::pigeon(brush, subject.number);
}

void scene(Brush& brush, const Subject& subject) {
    subject.row.sign(brush);
}

void whole(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { subject.row.sign(brush); });
}

void cityTop(Brush& brush, const Subject&) {
    const float w = brush.width();
    // The sky is seen through it.
    brush.box({0, 0, w, 134}).fillAlong({0, 0}, 0x0d1a3a, {0, 134}, 0x1c3260, 0.86f, 0.6f);
    brush.box(kExperience, 8).fill(0x0e0906, 0.8f);
    brush.box(kPortrait, 10).shade(kWood, 3);
}
void cityTopFrame(Brush& brush, const Subject&) {
    brush.box({0, 132.5f, brush.width(), 1.5f}).fill(0xffeec4, 0.55f);
    brush.box(kExperience, 8).line(0xffeec4, 1.2f, 0.5f);
    brush.box(kPortrait, 10).shadow(2).shade(kGold, 1.5f);
}
void cityBottom(Brush& brush, const Subject&) {
    const Rect all = brush.all();
    brush.box({0, 40, all.width, all.height - 40}).fillDown(kDeepBlue.light, kDeepBlue.dark);
    brush.box({0, 39, all.width, 1.5f}).fill(0xffeec4, 0.55f);
}
void hollow(Brush& brush, const Subject& subject) {
    const Rect all{5, 5, brush.width() - 10, brush.height() - 10};
    brush.box(all, all.height / 2)
        .fillDown(0x04070d, 0x0a1322, subject.press == surface::Press::Down ? 0.85f : 0.55f)
        .line(0xbcd0ff, 1.2f, 0.22f);
}
void resources(Brush& brush, const Subject& subject) {
    hollow(brush, subject);
    const float size = brush.height() * 0.7f;
    const float top = (brush.height() - size) / 2;
    if (subject.row.sign != nullptr)
        return brush.within({size * 0.6f, top, size, size}, [&] { subject.row.sign(brush); });
    // Each sign stands before the middle of its number.
    constexpr std::array<Sign, 3> signs{emblem::grain, emblem::ingot, emblem::coin};
    constexpr std::array<float, 3> numbers{0.18f, 0.5f, 0.83f};
    for (size_t i = 0; i < signs.size(); ++i) {
        brush.within({brush.width() * numbers[i] - 64, top, size, size}, [&] { signs[i](brush); });
    }
}

}  // namespace kind

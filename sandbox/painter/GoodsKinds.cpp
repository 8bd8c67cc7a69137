/*
 * Turns the number of a subject into a picture of a prop, a technology, a skill or a piece of
 * gear. Tables join ids to the functions that paint their signs, while souls, seals and gear are
 * worked out from the number itself. The public methods below choose the ground and the table;
 * most of them go through tile, which paints the ground and then the thing within its edge. The
 * bare ones leave out the tile and paint the thing alone, or before a light of its quality.
 */
#include <algorithm>
#include <array>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Outfit.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/people/People.h"

// What a lord has, and how good it is.

using namespace ink;

namespace kind {

namespace {

// From the lowest quality to the highest. The order is a rule: qualityOf counts it from 1, Gear
// from 0, and gear() shines more with a higher index.
constexpr std::array<const Ink*, 6> kQualities{&kSilver, &kEmerald, &kSapphire, &kAmethyst, &kAmber, &kRuby};

/// The same props come in three sizes, technologies and skills in one: what a number shows.
struct Thing {
    // What thingOf looks for: a whole id for props and technologies, only the last two digits for
    // skills.
    int id;
    // Paints the sign in the units that the brush has at that moment, so that heap can shrink it
    // by calling it inside a smaller area.
    void (*sign)(Brush&);
    /// More of a kind is a larger heap.
    int count = 1;
    // Adds the mark of emblem::faster in the upper left corner, over the sign.
    bool savesTime = false;
};

// Souls and seals are missing here on purpose of prop(), which handles their numbers before it
// looks into this table. An entry with one of those numbers would never be shown.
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
    {15016, carving::royalChest},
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
// The ids come from two ranges, 14000 and 20000, and share one table since they are looked up by
// the whole id.
constexpr Thing kTechnologies[] = {
    {14000, emblem::grain},      {14001, carving::fewIngots},    {14002, carving::hammer},  {14003, carving::coinPair},
    {14004, carving::ironChest}, {14005, emblem::hourglassDrum}, {14006, emblem::axe},      {14007, emblem::bow},
    {14008, emblem::horse},      {14009, emblem::staff},         {14010, emblem::catapult}, {14011, carving::boots},
    {20000, carving::shield},    {20001, emblem::spear},         {20002, carving::swords},  {20003, carving::grainSack},
    {20004, emblem::anvil},      {20005, emblem::piercedHat},    {20006, emblem::stakes},   {20007, emblem::hatShield},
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
    // Searches from the front, so the first of two equal ids would win. An id that is not in the
    // table still gives a picture: a single bag without the mark for time.
    const auto* thing =
        std::find_if(std::begin(things), std::end(things), [&](const Thing& one) { return one.id == id; });
    return thing != std::end(things) ? *thing : Thing{id, carving::bag};
}

/// The hero whose soul a prop is, 0 for all others.
int heroOfSoul(int prop) {
    // Two ranges of props lead to one unbroken row of heroes: 15032 to 15043 give 11001 to 11012,
    // and 15070 to 15079 go on with 11013 to 11022.
    if (prop >= 15032 && prop <= 15043) return prop - 15032 + 11001;
    return prop >= 15070 && prop <= 15079 ? prop - 15070 + 11013 : 0;
}

// Its number lies outside the range of the other seals, so its level can't be counted from the
// number and is fixed in levelOfSeal.
constexpr int kGuestSeal = 15061;

/// The VIP level that a seal brings, 0 for all other props.
int levelOfSeal(int prop) {
    constexpr int kGuestLevel = 3;
    if (prop == kGuestSeal) return kGuestLevel;
    // Both ends are left out: 15051 gives level 1 and 15059 level 9, while 15050 is a chest in
    // kProps and has to give 0.
    return prop > 15050 && prop < 15060 ? prop - 15050 : 0;
}

/// One thing fills its tile, before a pale glow.
void tile(Brush& brush, const Ink& ink, const std::function<void()>& paintThing) {
    // One unit stays free on each side, so that the dark line of width 2 around the box is not cut
    // off.
    const Rect all{1, 1, brush.width() - 2, brush.height() - 2};
    brush.box(all, all.width * 0.1f).fillDown(ink.middle, ink.dark).line(ink.dark, 2);
    brush.ellipse({brush.width() / 2, brush.height() / 2}, all.width * 0.49f, all.height * 0.49f)
        .fillOut(0xfff4dc, 0xfff4dc, 0.5f, 0);
    // The margin comes from the shorter side and is the same all around: a tile of 100 by 100
    // leaves the thing an area of 84 by 84 that starts at 8.
    const float edge = std::min(brush.width(), brush.height()) * 0.08f;
    brush.within({edge, edge, brush.width() - 2 * edge, brush.height() - 2 * edge},
                 [&] { brush.modelled(paintThing); });
}

void heap(Brush& brush, const Thing& thing) {
    // A single thing fills the whole area; the rest of the method is for two or more.
    if (thing.count == 1) return thing.sign(brush);
    // The third lies behind and is painted first, so that the two in front cover its lower part.
    // Larger counts than 3 look like 3.
    if (thing.count > 2) brush.within({20, -4, 60, 60}, [&] { thing.sign(brush); });
    const float top = thing.count > 2 ? 36.0f : 16.0f;
    const float size = thing.count > 2 ? 62.0f : 70.0f;
    brush.within({-3, top, size, size}, [&] { thing.sign(brush); });
    // The right one is set from the right edge and ends at 103, as the left one starts at -3. With
    // two of size 70 they span -3 to 67 and 33 to 103, so the right one overlaps the left.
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
    // Both helpers give 0 for other props, and their ranges don't meet, so at most one of these
    // two lines applies. What is left goes to the table.
    if (hero != 0) return people::soulOf(brush, hero);
    if (level != 0) return (number == kGuestSeal ? emblem::guestSeal : emblem::seal)(brush, level);
    paintThing(brush, thingOf(kProps, number));
}

const Ink& qualityOf(const Subject& subject) {
    // Numbers outside 1 to 6 take the nearest quality: 0 becomes silver, 9 becomes ruby. The clamp
    // also keeps the index below within the array.
    const int quality = std::clamp(subject.number, 1, static_cast<int>(kQualities.size()));
    return *kQualities[static_cast<size_t>(quality) - 1];
}

/// A hundred for each kind of piece, in it six qualities of each suit.
struct Gear {
    static constexpr int kPieces = 6;
    static constexpr int kSuits = 4;

    // Within a hundred, counting starts at 1. So 307 is piece 3 with a rest of 6, which makes suit
    // 1 and quality 0, and 324 is suit 3 and quality 5. A rest of 0 is taken as 1. The remainder
    // keeps quality a valid index of kQualities even if isKnown() is false.
    explicit Gear(int number)
        : piece(number / 100),
          suit(std::max(number % 100 - 1, 0) / static_cast<int>(kQualities.size())),
          quality(static_cast<size_t>(std::max(number % 100 - 1, 0)) % kQualities.size()) {}
    // Of each hundred only 1 to 24 are used by the four suits; 325 would be suit 4 and is unknown.
    bool isKnown() const { return piece < kPieces && suit < kSuits; }

    int piece;
    int suit;
    size_t quality;
};

}  // namespace

void onTile(Brush& brush, const Subject& subject) {
    tile(brush, inkOf(subject, kLeather), [&] { subject.row.sign(brush); });
}
void qualityFrame(Brush& brush, const Subject& subject) {
    surface::frame(brush, qualityOf(subject));
}
void qualityDisc(Brush& brush, const Subject& subject) {
    const Ink& ink = qualityOf(subject);
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 48).fillOut(mixed(ink.light, 0xffffff, 0.3f), ink.dark);
        brush.inside([&] { brush.star({50, 50}, 16, 60, 12).fill(0xffffff, 0.12f); });
        // Three lines on one circle, each narrower than the one before, leave a dark rim, a
        // coloured band and a bright ridge. A wider line painted later would hide the others.
        brush.circle({50, 50}, 46).line(0x140c10, 4.6f).line(ink.middle, 3.6f).line(ink.light, 1.2f);
        for (int i = 0; i < 8; ++i) {
            // The lozenge is drawn once at the top, around y = 4, which is where the ring of
            // radius 46 runs, and then turned in steps of 45 degrees.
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
    // A tenth of the height stays free above and nothing below, so the thing stands on the lower
    // edge.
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
    // The grade in front is dropped: 112 and 312 both show the horseshoe of entry 12.
    thingOnTile(brush, kNight, thingOf(kSkills, subject.number % 100));
}
void bareSkill(Brush& brush, const Subject& subject) {
    // Axes and bows reach beyond their tiles.
    constexpr float kMargin = 0.1f;
    const Rect all = brush.all();
    // The side comes from the width alone, so the area stays square: 80 by 80 from 10, 10 in an
    // area of 100 by 100.
    const float side = (1 - 2 * kMargin) * all.width;
    brush.within({all.x + kMargin * all.width, all.y + kMargin * all.height, side, side},
                 [&] { brush.modelled([&] { paintThing(brush, thingOf(kSkills, subject.number % 100)); }); });
}
void gear(Brush& brush, const Subject& subject) {
    const Gear gear(subject.number);
    // An unknown piece gets a bag on leather, which also sets it apart from the navy of real gear.
    if (!gear.isKnown()) return thingOnTile(brush, kLeather, {0, carving::bag});
    tile(brush, kNavy, [&] {
        // The better it is, the stronger it shines; the frame around it tells the quality.
        const Ink& ink = *kQualities[gear.quality];
        // From 0 for silver, whose circle can't be seen, in steps of 0.16 up to 0.8 for ruby.
        const float shine = 0.16f * static_cast<float>(gear.quality);
        brush.circle({50, 50}, 66).fillOut(ink.light, ink.middle, shine, 0);
        // Amethyst, amber and ruby have a star behind them too, as strong as 0.43 to 0.72.
        if (gear.quality >= 3) brush.star({50, 50}, 10, 70, 20).fillOut(0xffffff, ink.light, shine * 0.9f, 0);
        emblem::equipment(brush, gear.piece, gear.suit);
        // Only the two best qualities go on to the sparkles, which are painted last and so lie
        // over the piece.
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

}  // namespace kind

/*
 * Paints the people who serve a player and the uses of his discoveries, as rows beside texts, as
 * round portraits and as single scenes. The subject's number mostly picks an entry from constant
 * tables, and a copy of it is changed where a picture needs another mood or tool. People in rows
 * go through one chain that lays a blurred place, the figure, its light and then the parchment;
 * discoveries share another that fades a scene out towards the texts.
 */
#include "sandbox/painter/people/Household.h"
#include "sandbox/painter/outdoors/Backdrop.h"

#include <array>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Places.h"

using namespace ink;

namespace household {

namespace {

using namespace traits;

// The number of people is fixed in two more spots: pick takes arrays of exactly three, and
// restingBuilders has one place for each builder.
constexpr std::array kBuilders{
    Looks{{Man, Grown, Smile, Broad, &kTanned, Unhurt, Bear, Watching, 2, 4},
          {Short, &kRed, Kerchief, &kRuby, Full},
          {&kThatch, &kLeather, Apron},
          {.tool = Hammer, .gaze = Right}},
    Looks{{Woman, Young, Laugh, Strong, &kFair, Freckles, Fox, Watching, 2, 5},
          {Braids, &kBlond, Kerchief, &kEmerald},
          {&kTurquoise, &kLeather, Apron},
          {.tool = Hammer, .gaze = Right, .hold = Brandished}},
    Looks{{Man, Old, Smirk, Strong, &kBrown, Unhurt, Hawk, Watching, 2, 4},
          {Bald, &kGrey, FeatherCap, &kAmber, Trimmed},
          {&kWine, &kLeather, Apron},
          {.tool = Hammer, .gaze = Right}},
};
constexpr std::array kScholars{
    Looks{{Woman, Grown, Smile, Slight, &kBrown, Unhurt, Noble, Watching, 3, 5},
          {Bun, &kCoal, Circlet, &kGold},
          {&kAmethyst, &kGold, Robe},
          {.tool = Book, .gaze = Right}},
    Looks{{Man, Old, Smile, Slight, &kFair, Unhurt, Round, Watching, 3, 5},
          {Long, &kGrey, PointedHat, &kSapphire, Flowing},
          {&kSapphire, &kGold, Robe},
          {.tool = Potion, .gaze = Right}},
    Looks{{Man, Young, Smirk, Slight, &kBlack, Unhurt, Boyish, Watching, 3, 5},
          {Short, &kCoal, Turban, &kCloth},
          {&kEmerald, &kGold, Robe},
          {.tool = Book, .gaze = Right}},
};
// Cloth and beast are just placeholders here, as standardBearer replaces them by those of the
// house.
constexpr Looks kBearer{{Man, Young, Firm, Strong, &kFair, Unhurt, Noble, Watching, -2, 3},
                        {Short, &kChestnut, Helmet, &kSteel},
                        {&kSapphire, &kSteel},
                        {.tool = Banner, .gaze = Right}};
constexpr Looks kCollector{{Man, Old, Smirk, Broad, &kFair, Unhurt, Round, Watching, 3, 5},
                           {Bald, &kGrey, FeatherCap, &kAmethyst, Moustache},
                           {&kAmethyst, &kGold, Jerkin, Fur},
                           {.gaze = Right}};
constexpr Looks kStormer{{Man, Grown, Fierce, Broad, &kTanned, Scar, Ox, Watching, 4, 4},
                         {Wild, &kRed, Horns, &kSteel, Full},
                         {&kSapphire, &kSteel, Scales},
                         {.tool = Axe, .gaze = Right}};
constexpr Looks kDrillMaster{{Woman, Grown, Speaking, Strong, &kBrown, Unhurt, Hawk, Watching, -2, 3},
                             {Braids, &kCoal, Helmet, &kGold},
                             {&kSapphire, &kGold},
                             {.tool = Spear, .gaze = Right}};

// Starts again after the third, so 4 gives the second person. The same number gives the same
// person in each state, awake, tired or asleep.
const Looks& pick(const std::array<Looks, 3>& people, const Subject& subject) {
    return people[static_cast<size_t>(subject.number) % people.size()];
}

/// As wide as a row: somebody or something large and near before a place that lies far behind, and parchment for texts.
void row(Brush& brush, void (*place)(Brush&), const std::function<void()>& paint) {
    constexpr uint32_t kSheet = kPaper.light;
    const float w = brush.width();
    const float h = brush.height();
    brush.box({2, 2, w - 4, h - 4}, 9).inside([&] {
        // The scene is larger than the row, which shows the lower part of it. In a row of 600 by
        // 100 it measures 170 and starts at {-2.4, -72}, so that 0.72 of its width falls on 0.2 of
        // the row's.
        const float size = 1.7f * h;
        const Rect scene{0.2f * w - 0.72f * size, 0.98f * h - size, size, size};
        // Only the place is blurred; the figure comes after it and stays sharp.
        brush.soft(2.4f, [&] { brush.within(scene, [&] { place(brush); }); });
        paint();
        // Whatever he holds out fades, too.
        brush.box({0.19f * w, 0, 0.1f * w, h}).fillAlong({0.19f * w, 0}, kSheet, {0.285f * w, 0}, kSheet, 0, 1);
        // Begins where the fade has become opaque. The fade's box goes on to 0.29 of the width, a
        // little below this one, so no seam shows. Both come after the figure, or it would reach
        // into the texts.
        brush.box({0.285f * w, 0, w, h}).fillDown(kSheet, kPaper.middle);
    });
    surface::inlay(brush, {2, 2, w - 4, h - 4}, 9);
}

template <typename Person>
void inPlace(Brush& brush, void (*place)(Brush&), uint32_t light, Person paint) {
    // The figure starts 0.44 heights above the row and ends at 1.14, so the row cuts it off above
    // and below and it looks near.
    row(brush, place, [&] {
        const float size = 1.58f * brush.height();
        const Rect figure{-0.005f * brush.width(), -0.44f * brush.height(), size, size};
        // The light comes from the upper left. It is laid on in the second step, when the figure
        // is there.
        brush.lit([&] { brush.within(figure, paint); }, [&] { brush.gleam({-1.4f, -0.8f}, light, 0.9f); });
    });
}

constexpr uint32_t kDaylight = 0xfff0c0;

void atWork(Brush& brush, const Looks& looks, void (*place)(Brush&), uint32_t light = kDaylight) {
    inPlace(brush, place, light, [&] { figure::paint(brush, looks); });
}

constexpr uint32_t kFirelight = 0xffb060;

/// Without his tool.
Looks atRest(Looks looks) {
    // Works on a copy, so the person in the table keeps his tool for the other pictures.
    looks.tool = Unarmed;
    looks.mood = Asleep;
    looks.nod = 8;
    return looks;
}
void tired(Brush& brush, const Looks& looks) {
    atWork(brush, atRest(looks), event::fireside, kFirelight);
}

// Gives the scene the plain signature that Use and row ask for, with the time of day and the last
// argument already chosen. The same goes for farmland.
void buildingSite(Brush& brush) {
    scenery::country(brush, scenery::buildingSite, table::kMorning, 4);
}

void farmland(Brush& brush) {
    scenery::country(brush, building::farm, table::kHarvest, 3);
}

/// What a discovery is used for.
struct Use {
    void (*scene)(Brush&);
    /// Of the scene, what a narrow picture shows: where that is, how large, and how much of what is hidden lies above
    /// it.
    float middle = 0.72f;
    // In heights of the picture, so 1 would show the scene in its full height, and what exceeds 1
    // is cut off.
    float size = 1.36f;
    float above = 0.6f;
};
// In a picture 100 high the scene is 140 high. Of the 40 that are hidden, 0.15 or 6 lie above it
// and 34 below.
constexpr Use kSmithy{place::smithy, 0.84f, 1.4f, 0.15f};
constexpr Use kStudy{event::study, 0.62f};
constexpr Use kRiders{place::ridersAtDawn, 0.64f, 1.06f, 0};

/// Of each technology, from the first one on.
constexpr std::array<Use, 12> kDiscoveries{{{farmland},
                                            kSmithy,
                                            {buildingSite, 0.72f, 1.24f, 0.94f},
                                            {place::stalls, 0.9f},
                                            {place::hiddenTreasure},
                                            {event::trainingYard},
                                            {place::skirmish},
                                            {place::archery},
                                            kRiders,
                                            kStudy,
                                            {place::siege},
                                            {place::outpost}}};
/// The same of those that the members of an alliance find out together.
constexpr std::array<Use, 9> kCommonDiscoveries{{{place::battlement},
                                                 {event::trainingYard},
                                                 {place::skirmish},
                                                 {farmland},
                                                 kSmithy,
                                                 kStudy,
                                                 {place::archery},
                                                 {place::hiddenTreasure},
                                                 kRiders}};
// Numbers from here on belong to the alliance's list.
constexpr int kFirstCommon = 20'000;

const Use& useOf(const Subject& subject) {
    const std::span<const Use> all =
        subject.number < kFirstCommon ? std::span<const Use>(kDiscoveries) : std::span<const Use>(kCommonDiscoveries);
    // The last three digits are the place in the list, which starts again after its end. So 20'004
    // is the alliance's smithy, and 13 gives 13 % 12 = 1, the player's.
    return all[static_cast<size_t>(subject.number % 1000) % all.size()];
}

}  // namespace

// Shows the scene at the picture's full height and puts 0.72 of its width in the middle, whatever
// the use itself says. The square reaches the right edge as long as the picture is no wider than
// 0.56 of its height.
void useOfDiscovery(Brush& brush, const Subject& subject) {
    const float size = brush.height();
    brush.within({brush.width() / 2 - 0.72f * size, 0, size, size}, [&] { useOf(subject).scene(brush); });
}

namespace {

/// Shows the use on the left, up to a share of the width. It goes over into parchment behind the texts.
void useBesideTexts(Brush& brush, const Use& use, float share) {
    constexpr uint32_t kSheet = kPaper.light;
    const float w = brush.width();
    const float h = brush.height();
    const Rect frame{2, 2, w - 4, h - 4};
    // With a share of 0.3 and a width of 1000 the fade runs from 217 to 310. Its box goes on to
    // the right edge, so the parchment lies behind the texts as well.
    const float end = (share + 0.01f) * w;
    const float fades = 0.7f * end;
    brush.box(frame, 9).inside([&] {
        const float size = use.size * h;
        // Puts the chosen part of the scene in the middle of the share. The smithy at 0.3 of 1000
        // by 200 measures 280 and starts at {150 - 235.2, -12}.
        brush.within({share * w / 2 - use.middle * size, use.above * (h - size), size, size},
                     [&] { use.scene(brush); });
        brush.box({fades, 0, w - fades, h}).fillAlong({fades, 0}, kSheet, {end, 0}, kSheet, 0, 1);
    });
    surface::inlay(brush, frame, 9);
}

}  // namespace

void discovery(Brush& brush, const Subject& subject) {
    useBesideTexts(brush, useOf(subject), 0.3f);
}

void nextDiscovery(Brush& brush, const Subject& subject) {
    // A copy, since the table's entry also serves the narrower picture.
    Use use = useOf(subject);
    // There is room for more of it.
    use.size = 1 + 0.3f * (use.size - 1);
    useBesideTexts(brush, use, 0.5f);
}

void scholarWithNews(Brush& brush, const Subject& subject) {
    Looks looks = pick(kScholars, subject);
    looks.mood = Laugh;
    // One of the scholars carries a potion in the table, but the news is in a book.
    looks.tool = Book;
    looks.hold = Raised;
    brush.within({-14, 5, 255, 255}, [&] { figure::paint(brush, looks); });
}

namespace {

// Yawning and asleep have the same face. What tells them apart is the sky, the tilted head, the
// dark veil and the snoring.
enum class Crew : uint8_t { Awake, Yawning, Asleep };

void inRing(Brush& brush, Looks looks, Crew state) {
    const bool isAsleep = state == Crew::Asleep;
    looks.tool = Unarmed;
    looks.pose = Front;
    // In daylight it is a yawn.
    if (state != Crew::Awake) looks.mood = Asleep;
    if (isAsleep) looks.tilt = 12;
    const float half = brush.width() / 2;
    const Point middle{half, half};
    // The figure is about twice as wide as the ring, and the point at 0.56 of its width and 0.61
    // of its height falls on the ring's middle. So the ring shows a part of it, and the rest is
    // cut off.
    const float size = 2.05f * brush.width();
    brush.circle(middle, 0.94f * half).inside([&] {
        isAsleep ? brush.circle(middle, half).fillDown(0x2a3a78, 0x121a44)
                 : brush.circle(middle, half).fillDown(0xbfe4ff, 0xfff0c0);
        brush.within({half - 0.56f * size, half - 0.61f * size, size, size}, [&] { figure::paint(brush, looks); });
        if (isAsleep) brush.circle(middle, half).fill(0x101c4a, 0.25f);
    });
    // Three lines on one circle, each narrower than the one before, leave a dark edge on both
    // sides of the gold. They come after the portrait to cover its cut edge: at a width of 100
    // that lies at 47, and the ring spans 44 to 49.
    brush.circle(middle, 0.93f * half).line(kGold.dark, 5).line(kGold.middle, 3.2f).line(kGold.light, 1);
    // Drawn outside the circle's clip, as it reaches beyond the ring at the upper right.
    if (isAsleep) brush.within({1.1f * half, 0, 0.9f * half, 0.9f * half}, [&] { emblem::snore(brush); });
}

}  // namespace

void builderAwake(Brush& brush, const Subject& subject) {
    inRing(brush, pick(kBuilders, subject), Crew::Awake);
}
void scholarAwake(Brush& brush, const Subject& subject) {
    inRing(brush, pick(kScholars, subject), Crew::Awake);
}
void builderYawning(Brush& brush, const Subject& subject) {
    inRing(brush, pick(kBuilders, subject), Crew::Yawning);
}
void scholarYawning(Brush& brush, const Subject& subject) {
    inRing(brush, pick(kScholars, subject), Crew::Yawning);
}
void builderAsleep(Brush& brush, const Subject& subject) {
    inRing(brush, pick(kBuilders, subject), Crew::Asleep);
}
void scholarAsleep(Brush& brush, const Subject& subject) {
    inRing(brush, pick(kScholars, subject), Crew::Asleep);
}
void restingBuilders(Brush& brush) {
    brush.soft(1.5f, [&] { event::fireside(brush); });
    // Between them burns the fire.
    constexpr float kPlaces[] = {-100, -28, 112};
    // The first two sit on the left and look right, and the third one faces them. Each gets the
    // gleam from the side where the fire is.
    for (size_t i = 0; i < kBuilders.size(); ++i) {
        const bool isLeft = i < 2;
        Looks looks = atRest(kBuilders[i]);
        looks.gaze = isLeft ? Right : Left;
        brush.lit(
            [&] {
                brush.within({kPlaces[i], -22, 108, 108}, [&] { figure::paint(brush, looks); });
            },
            [&] {
                // The night comes before the firelight, or it would dim that, too.
                brush.box({kPlaces[i] - 20, -20, 150, 140}).fill(0x101c4a, 0.2f);
                brush.gleam({isLeft ? 1.6f : -1.6f, 0}, kFirelight, 0.9f);
            });
    }
}
void tiredBuilder(Brush& brush, const Subject& subject) {
    tired(brush, pick(kBuilders, subject));
}
void tiredScholar(Brush& brush, const Subject& subject) {
    tired(brush, pick(kScholars, subject));
}
// The number is that of a house here, not of a person: the bearer stays the same and just wears
// its cloth and beast.
void standardBearer(Brush& brush, const Subject& subject) {
    const Looks soldier = people::soldierOf(backdrop::ofHouse(backdrop::kGuard, subject.number));
    Looks looks = kBearer;
    looks.cloth = soldier.cloth;
    looks.beast = soldier.beast;
    atWork(brush, looks, place::muster);
}
// Goes straight to inPlace, since a hero is painted by his number and not from looks of this
// table.
void marchingHero(Brush& brush, const Subject& subject) {
    inPlace(brush, place::muster, kDaylight, [&] { people::hero(brush, subject.number, people::Spirit::Calm); });
}
void taxCollector(Brush& brush, const Subject& /*subject*/) {
    atWork(brush, kCollector, event::hoard);
}
// A fiery orange takes the place of the daylight that atWork would use by itself.
void stormer(Brush& brush, const Subject& /*subject*/) {
    atWork(brush, kStormer, place::siege, 0xff9a50);
}
void drillMaster(Brush& brush, const Subject& /*subject*/) {
    atWork(brush, kDrillMaster, event::trainingYard);
}

}  // namespace household

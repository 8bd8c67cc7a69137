/*
 * Paints soldiers, heroes, duellists and their mounts in the poses that battles, marches and
 * reports need, and lists them in troops() with badges, bars and members of the household. The
 * painters are mostly thin: they take the number from the subject, fix a pose or a pace through a
 * template argument, and place the figure so that its feet meet the ground. Heroes take the
 * longest path, as captain() has to sort out giants and dragons before it paints a rider, and the
 * pictures of marches go through it too.
 */
#include <iterator>

#include "sandbox/painter/battle/Duellists.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/battle/WarMammoth.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/Household.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Places.h"

namespace table {

namespace {

/// What is won shines.
constexpr Ink kGain{0xe4ffb0, 0x9cf060, 0x3f9a2c};

// The pose is a template argument because a row can only name a function that takes a brush and a
// subject. Each pose becomes such a function, and the number is left free to tell who it is.
template <people::Pose kPose>
void warrior(Brush& brush, const Subject& subject) {
    people::warrior(brush, subject.number, kPose);
}

// Three strides of the same rider, each with a row of its own and pictures of equal size, so that
// one can follow another in place.
template <people::Stride kStride>
void galloper(Brush& brush, const Subject& subject) {
    people::galloper(brush, subject.number, kStride);
}

void strider(Brush& brush, const Subject& subject) {
    people::strider(brush, subject.number);
}

void comer(Brush& brush, const Subject& subject) {
    people::comer(brush, subject.number);
}

/// Whose rider has fallen.
void loneHorse(Brush& brush, const Subject& subject) {
    people::loneHorse(brush, subject.number);
}

// Number 2 is the foe, in red; any other number gives the player's side, in blue.
void bewitched(Brush& brush, const Subject& subject) {
    const bool isFoe = subject.number == 2;
    people::bewitched(brush, isFoe ? kRuby : kSapphire, isFoe);
}

void beatenHero(Brush& brush, const Subject& subject) {
    // A square as high as the picture, in its middle: at 360 by 300 it is 300 wide, with 30 free
    // on either side.
    const float size = brush.height();
    brush.within({(brush.width() - size) / 2, 0, size, size}, [&] { people::beaten(brush, subject.number); });
}

/// He fills the picture.
void beatenAlone(Brush& brush, const Subject& subject) {
    // The square is larger than the picture and its sides are cut off. At 480 by 600 it is 780
    // wide and starts at -134 and -157, which brings the point (48, 97) of the drawing to the
    // middle of the lower edge.
    const float size = 1.3f * brush.height();
    brush.within({0.5f * brush.width() - 0.48f * size, brush.height() - 0.97f * size, size, size},
                 [&] { people::beaten(brush, subject.number); });
}

template <people::Pose kPose>
void duellist(Brush& brush, const Subject& subject) {
    // The pictures of a duel come as 930 by 720 or 620 by 480, the same shape, so a duellist
    // stands in the same spot in both.
    const float size = brush.height();
    brush.within({(brush.width() - size) / 2, 0, size, size}, [&] { duellist::fight(brush, subject.number, kPose); });
}

void beatenDuellist(Brush& brush, const Subject& subject) {
    // A giant gets a larger square, which hangs over the picture. At 620 by 480 it is 696 wide and
    // starts at -38 and -205, so its lower edge falls 11 below the border. For others the
    // difference in height is zero, and the square starts at the top.
    const float size = (people::isGiant(subject.number) ? 1.45f : 1.0f) * brush.height();
    brush.within({(brush.width() - size) / 2, 0.95f * (brush.height() - size), size, size},
                 [&] { duellist::beaten(brush, subject.number); });
}

// Unlike the beaten, giants get no larger square here.
void buriedDuellist(Brush& brush, const Subject& subject) {
    const float size = brush.height();
    brush.within({(brush.width() - size) / 2, 0, size, size}, [&] { duellist::buried(brush, subject.number); });
}

// For painters that take just a number and draw in 100 by 100 units. The table gives their
// pictures a square shape.
template <void (*kThing)(Brush&, int)>
void lostThing(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { kThing(brush, subject.number); });
}

/// The last digit tells which stick comes down, and the one before it the house.
void drummer(Brush& brush, const Subject& subject) {
    // Number 11 is house 1 with the one stick, and 10 the same house with the other. Numbers below
    // 10 belong to the first house, and a house past the end of the list starts over.
    const auto house = static_cast<size_t>(subject.number / 10) % std::size(kHouseInks);
    brush.within({0, 0, brush.width(), brush.width()},
                 [&] { people::drummer(brush, *kHouseInks[house], subject.number % 10 == 0); });
}

// Its three sizes share one shape, 15 to 16, so he is the same picture small and large.
void leaderOfMen(Brush& brush, const Subject& subject) {
    people::leaderOfMen(brush, subject.number);
}
void hornBlower(Brush& brush, const Subject& subject) {
    people::hornBlower(brush, subject.number);
}

// Here the painter gets the picture as it is, without a square of 100 units, because a host and a
// rank are much wider than high.
template <void (*kMen)(Brush&, int)>
void inRanks(Brush& brush, const Subject& subject) {
    kMen(brush, subject.number);
}

// Cuts the painting to a rounded box and then draws the frame over the cut, so that its rough edge
// is hidden. The wide dark line has to come before the narrow gold one.
void framed(Brush& brush, const std::function<void()>& paint) {
    const Rect place{3, 3, brush.width() - 6, brush.height() - 6};
    brush.box(place, 12).inside(paint);
    brush.box(place, 12).line(kGold.dark, 5).line(kGold.middle, 2.4f);
}

/// In the order of their colours.
enum House : uint8_t { Ambrel, Corvane };

/// What a house is known for.
void masterOf(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    framed(brush, [&] {
        // At 300 by 236 the square is 390 wide and starts at -45 and -70. The scene stays centred,
        // loses a little at both sides, and is cut at about unit 78 below. The row has to name a
        // sign, as it is called without a check.
        brush.within({-0.15f * w, brush.height() - 1.02f * w, 1.3f * w, 1.3f * w}, [&] { subject.row.sign(brush); });
    });
}

/// A soldier of a kind who fights beside his neighbour, in open country and in a frame.
void inAction(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    framed(brush, [&] {
        // The number goes to the land as well as to the soldier.
        brush.within({0, h - 1.02f * w, w, w}, [&] { scenery::openLand(brush, kMorning, subject.number); });
        // The neighbour comes first, as he stands further off: smaller, higher up and partly
        // hidden by the one who is painted after him. `who` is added to the number, so 0 is the
        // soldier himself. At 300 by 236 the neighbour is drawn at 0.72 from (102, 33).
        for (const auto& [who, x, y, size] :
             {std::tuple{people::kNeighbour, 0.7f, 0.86f, 0.72f}, {0, 0.4f, 0.98f, 0.94f}}) {
            // He is painted as large as the picture.
            brush.within({(x - 0.5f * size) * w, (y - size) * h, 100 * size, 100 * size},
                         [&, number = subject.number + who] { people::warrior(brush, number, people::Pose::Strikes); });
        }
    });
}

/// He towers over those who ride.
void giant(Brush& brush, int picture, people::Pose pose) {
    // As high as the picture. At 330 by 450 his feet, at (48, 97) in the drawing, stand on the
    // lower edge at x 165, or at 139 when he strikes, which leaves 26 more before him.
    const float size = brush.height();
    // Whoever strikes holds his weapon before him.
    const float middle = pose == people::Pose::Disarms ? 0.42f : 0.5f;
    brush.within({middle * brush.width() - 0.48f * size, brush.height() - 0.97f * size, size, size},
                 [&] { duellist::fight(brush, picture, pose); });
}

/// A hero among his men, on his horse.
template <steed::Rider::Pace kPace>
void captain(Brush& brush, const Subject& subject) {
    // Giants and dragons don't ride, so they have to leave before the horse is painted. A giant
    // strikes for a charge and has one calm pose for every other pace.
    if (people::isGiant(subject.number))
        return giant(brush, subject.number,
                     kPace == steed::Rider::Pace::Charges ? people::Pose::Disarms : people::Pose::Helps);
    // A dragon looks the same at any pace. Its square is as wide as the picture and stands on the
    // lower edge.
    if (people::isDragon(subject.number))
        return brush.within({0, brush.height() - brush.width(), brush.width(), brush.width()},
                            [&] { duellist::fight(brush, subject.number, people::Pose::Strikes); });
    // Smaller than the width, so that the cape and the horse have room: 284 at 330.
    const float size = 0.86f * brush.width();
    const Ink& cloth = *people::looksOfHero(subject.number).cloth;
    // Whoever charges pushes off the ground with his hind hooves.
    constexpr bool kCharges = kPace == steed::Rider::Pace::Charges;
    // The shadow goes under the hooves that touch the ground, so it lies further left in a charge.
    // The horse is set 0.05 of its size lower then, about 14 at 330 wide.
    brush.ellipse({(kCharges ? 0.47f : 0.57f) * size, brush.height() - 0.04f * size}, 0.36f * size, 0.035f * size)
        .fillOut(0, 0, 0.6f, 0);
    // His cape blows behind him.
    brush.within({0.15f * size, brush.height() - (kCharges ? 0.97f : 1.02f) * size, size, size}, [&] {
        steed::ride(brush, {.cloth = cloth, .tool = steed::Rider::Spear, .hero = subject.number, .pace = kPace});
    });
}

/// The same on the maps, where others are seen as "hero_*".
template <steed::Rider::Pace kPace, bool kToTheLeft = false>
void marcher(Brush& brush, const Subject& subject) {
    // Nine tenths of the size, with 5 free on both sides. The margins are equal, so the mirrored
    // marcher stands in the same place as the other.
    const auto paint = [&] { brush.within({5, 0, 90, 90}, [&] { captain<kPace>(brush, subject); }); };
    kToTheLeft ? brush.mirrored(brush.width() / 2, paint) : paint();
}

void chosenCard(Brush& brush, const Subject&) {
    // The inset is half of the widest line, which so ends just at the border of the picture. The
    // three lines share one path and get narrower, leaving dark rims, gold and a light core. The
    // middle stays clear for the card.
    const Rect edge{6, 6, brush.width() - 12, brush.height() - 12};
    brush.box(edge, 8).line(kNight.dark, 12).line(kGold.middle, 8.5f).line(kGold.light, 3.5f);
}

/// The strongest of the rebels ride it.
void mammoth(Brush& brush, const Subject& subject) {
    beast::mammoth(brush, subject.number);
}

/// Where somebody stands who can be chosen.
void spot(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // The ellipse lies flat near the lower edge: at 104 by 142 its middle is at y 124 and it ends
    // at 138, so the line around it isn't cut off.
    brush.ellipse({w / 2, 0.87f * h}, 0.48f * w, 0.1f * h)
        .fillOut(0xfff6c8, 0xfff6c8, 0.7f, 0.1f)
        .line(kGold.light, 2, 0.8f);
}

}  // namespace

// Names and poses don't always agree: "duel/strikes_*" shows `Disarms`, "battle/fallen_*" shows
// `Sits`. Poses that reach far, such as swings, strikes and runs, have wider pictures at the same
// height, 440 by 300 and not 360. The "small", "raise" and "deed" rows repeat figures of the
// battle at other sizes, and keep the proportions so that the figures match. Signs that need an
// argument are wrapped in a lambda without captures.
Rows troops() {
    return {
        {"zuofenyexuanzhong", chosenTab, 178, 104},
        {"zuofenyeweixuanzhong", tab, 178, 104},
        {"bubing", badge, 56, 56, &kRuby, emblem::axe},
        {"gongbing", badge, 56, 56, &kEmerald, emblem::bow},
        {"qibing", badge, 56, 56, &kAmber, emblem::horse},
        {"fashi", badge, 56, 56, &kAmethyst, emblem::staff},
        {"nupao", badge, 56, 56, &kSapphire, emblem::ballista},
        {"xianjing", badge, 56, 56, &kWood, emblem::trap},
        {"jiandie", badge, 56, 56, &kCoal, emblem::spy},
        {"jianta", badge, 56, 56, &kNavy, emblem::tower},
        {"gongchengche", badge, 56, 56, &kIron, emblem::catapult},
        {"buduibingkuangs", slot, 88, 112, &kBronze},
        {"buduibingkuang", slot, 112, 142, &kBronze},
        {"figure/spot", spot, 104, 142},
        {"bingkaxuanzhong", chosenCard, 136, 168},
        {"vista/odds_own", bar, 302, 16, &kSapphire},
        {"vista/odds_foe", bar, 302, 16, &kRuby},
        {"vista/odds_gain", bar, 302, 16, &kGain},
        {"CardSoldier/*", behindFrame<soldier>, 112, 142},
        {"help/wall", masterOf, 300, 236, nullptr, [](Brush& brush) { place::archery(brush, Corvane); }},
        {"help/swords", masterOf, 300, 236, nullptr, [](Brush& brush) { place::skirmish(brush, Ambrel); }},
        {"help/trade", masterOf, 300, 236, nullptr, place::stalls},
        {"help/troop_*", inAction, 300, 236},
        {"battle/warrior_*", warrior<people::Pose::Stands>, 360, 300},
        {"small/warrior_*", warrior<people::Pose::Stands>, 180, 150},
        {"raise/soldier_*", warrior<people::Pose::Stands>, 720, 600},
        {"battle/leader_*", leaderOfMen, 240, 256},
        {"small/leader_*", leaderOfMen, 180, 192},
        {"deed/leader_*", leaderOfMen, 720, 768},
        {"deed/horn_*", hornBlower, 720, 768},
        {"deed/warrior_*", warrior<people::Pose::Stands>, 720, 600},
        {"deed/strike_*", warrior<people::Pose::Strikes>, 880, 600},
        {"deed/guard_*", warrior<people::Pose::Parries>, 720, 600},
        {"battle/host_*", inRanks<people::host>, 520, 330},
        {"battle/rank_*", inRanks<people::rank>, 560, 120},
        {"battle/captain_*", captain<steed::Rider::Pace::Rears>, 330, 450},
        {"victory/rider_*", captain<steed::Rider::Pace::Walks>, 330, 450},
        {"victory/step_*", captain<steed::Rider::Pace::Steps>, 330, 450},
        {"march/right_*", marcher<steed::Rider::Pace::Walks>, 100, 100},
        {"march/right_*_step", marcher<steed::Rider::Pace::Steps>, 100, 100},
        {"march/left_*", marcher<steed::Rider::Pace::Walks, true>, 100, 100},
        {"march/left_*_step", marcher<steed::Rider::Pace::Steps, true>, 100, 100},
        {"battle/charge_*", captain<steed::Rider::Pace::Charges>, 330, 450},
        {"deed/charge_*", captain<steed::Rider::Pace::Charges>, 660, 900},
        {"battle/mammoth_*", mammoth, 700, 690},
        {"ride/halt_*", galloper<people::Stride::Halts>, 550, 550},
        {"ride/leap_*", galloper<people::Stride::Leaps>, 550, 550},
        {"ride/gather_*", galloper<people::Stride::Gathers>, 550, 550},
        {"battle/swing_*", warrior<people::Pose::Swings>, 440, 300},
        {"battle/strike_*", warrior<people::Pose::Strikes>, 440, 300},
        {"battle/parry_*", warrior<people::Pose::Parries>, 360, 300},
        {"battle/reel_*", warrior<people::Pose::Reels>, 360, 300},
        {"battle/run_*", warrior<people::Pose::Runs>, 440, 300},
        {"battle/stride_*", strider, 440, 300},
        {"battle/come_*", comer, 440, 300},
        {"battle/tumble_*", warrior<people::Pose::Tumbles>, 360, 300},
        {"battle/lies_*", warrior<people::Pose::Lies>, 360, 300},
        {"battle/sheep_*", bewitched, 360, 300},
        {"battle/horse_*", loneHorse, 360, 300},
        {"battle/cheer_*", warrior<people::Pose::Cheers>, 360, 300},
        {"battle/tremble_*", warrior<people::Pose::Trembles>, 360, 300},
        {"battle/laugh_*", warrior<people::Pose::Laughs>, 360, 300},
        {"battle/helmet_*", lostThing<people::helmet>, 110, 110},
        {"battle/weapon_*", lostThing<people::weapon>, 280, 280},
        {"battle/fallen_*", warrior<people::Pose::Sits>, 360, 300},
        {"camp/drummer_*", drummer, 340, 340},
        {"battle/beaten_*", beatenHero, 360, 300},
        {"duel/crosses_*", duellist<people::Pose::Crosses>, 930, 720},
        {"duel/smites_*", duellist<people::Pose::Smites>, 930, 720},
        {"duel/blocks_*", duellist<people::Pose::Blocks>, 930, 720},
        {"duel/flinches_*", duellist<people::Pose::Flinches>, 930, 720},
        {"duel/strikes_*", duellist<people::Pose::Disarms>, 620, 480},
        {"duel/cheers_*", duellist<people::Pose::Cheers>, 620, 480},
        {"duel/helps_*", duellist<people::Pose::Helps>, 620, 480},
        {"duel/reels_*", duellist<people::Pose::Reels>, 620, 480},
        {"duel/sits_*", duellist<people::Pose::Sits>, 620, 480},
        {"duel/beaten_*", beatenDuellist, 620, 480},
        {"duel/buried_*", buriedDuellist, 620, 480},
        {"duel/gate", icon, 560, 560, nullptr, duellist::gate},
        {"duel/horse_*", lostThing<duellist::horse>, 400, 400},
        {"duel/tool_*", lostThing<duellist::tool>, 480, 480},
        {"duel/sparks", icon, 320, 320, nullptr, duellist::sparks},
        {"duel/page", icon, 46, 46, nullptr, duellist::page},
        {"duel/feather", icon, 46, 46, nullptr, duellist::feather},
        {"duel/bubble", icon, 46, 46, nullptr, duellist::bubble},
        {"duel/spark", icon, 46, 46, nullptr, duellist::spark},
        {"duel/hat_*", lostThing<duellist::hat>, 150, 150},
        {"victory/beaten_*", beatenAlone, 480, 600},
        {"ward/bed_*", household::sickbed, 420, 546},
        {"ward/left_*", household::leftBed, 420, 546},
        {"ward/made_*", household::madeBed, 420, 546},
        {"vista/tech_*", household::discovery, 740, 149},
        {"vista/high_tech_*", household::discovery, 740, 179},
        {"vista/next_tech_*", household::nextDiscovery, 740, 290},
        {"vista/timer_tired_builders_*", household::tiredBuilder, 634, 110},
        {"vista/timer_tired_scholars_*", household::tiredScholar, 634, 110},
        {"crew/builders_*", household::builderAwake, 72, 72},
        {"crew/scholars_*", household::scholarAwake, 72, 72},
        {"crew/yawning_builders_*", household::builderYawning, 72, 72},
        {"crew/yawning_scholars_*", household::scholarYawning, 72, 72},
        {"crew/asleep_builders_*", household::builderAsleep, 72, 72},
        {"crew/asleep_scholars_*", household::scholarAsleep, 72, 72},
        {"research/scholar_*", household::scholarWithNews, 300, 390},
        {"vista/timer_hero_*", household::marchingHero, 634, 110},
        {"vista/timer_march_*", household::standardBearer, 634, 110},
        {"vista/timer_levy", household::taxCollector, 634, 110},
        {"vista/timer_stages", household::stormer, 634, 110},
        {"vista/timer_drill", household::drillMaster, 634, 110},
    };
}

}  // namespace table

/*
 * Paints three large pictures: a leader before the castle of a house, a stronghold with its
 * guards, and a village around a well. Each starts with a sky, sun, clouds and mountains, and then
 * adds ground, buildings and people towards the front, since later layers cover earlier ones; a
 * dark strip at the top comes near the end. Which land a house gets and what stands before its
 * castle depends on the address of the Ink handed in, and that same Ink also colours its castle,
 * roofs and riders.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Diorama.h"
#include "sandbox/painter/land/LandView.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/town/Settlement.h"

using namespace ink;

namespace scenery {

namespace {

// One sun for all: glow, clouds, beams, disc, mountains and the firs of the stronghold take their
// light from here, so it agrees when the sun moves.
constexpr Point kHomeSun{210, 330};

/// Where a house comes from.
struct Homeland {
    /// From the top down to the horizon.
    uint32_t sky[3];
    panorama::Light clouds;
    panorama::Light mountains;
    panorama::Light ground;
    panorama::Light trees;
    /// So high is the rock on which its castle stands.
    float rock = 0;
};

/// Green hills in the morning.
constexpr Homeland kAmbrelsHills{{0x4a5cc0, 0xb8a8ec, 0xffe4c0},
                                 {0xfff4f0, 0xa49cdc},
                                 {0xf0e4ff, 0x8c88cc},
                                 {0xd4e08c, 0x3c7450},
                                 {0xd8e490, 0x2c5c4c}};
/// High pastures, when the sun is about to go.
constexpr Homeland kCorvanesPastures{{0x243468, 0xc87870, 0xffcc88}, {0xffc8a0, 0x805880}, {0xffe8d8, 0x6c6490},
                                     {0xd0c070, 0x3c6c3c},           {0xe8b898, 0x28344c}, 70};
/// Rich meadows at noon.
constexpr Homeland kSidrathsMeadows{{0x1c80b0, 0x8cdcd8, 0xfff0b8},
                                    {0xffffff, 0x90c8d0},
                                    {0xf4f0e0, 0x90a8a8},
                                    {0xcce07c, 0x4c9440},
                                    {0xd8e080, 0x3c8060}};

// Compares addresses, not colours: the caller has to hand on the very constant, as a copy with
// equal colours gets the meadows of Sidrath, like anything else that is neither of the first two.
const Homeland& homelandOf(const Ink& house) {
    return &house == &kAmbrel ? kAmbrelsHills : &house == &kCorvane ? kCorvanesPastures : kSidrathsMeadows;
}

/// What lies behind the castle.
void farLand(Brush& brush, const Homeland& home) {
    const uint32_t* sky = home.sky;
    brush.box({0, 0, panorama::kWidth, 250}).fillDown(sky[0], sky[1]);
    brush.box({0, 249, panorama::kWidth, 280}).fillDown(sky[1], sky[2]);
    light::glow(brush, kHomeSun, 460, 0xfff0b8, 0.8f);
    unsigned seed = 90;
    for (const auto& [foot, size] :
         {std::pair{Point{90, 200}, 160.0f}, {Point{700, 300}, 170.0f}, {Point{420, 350}, 120.0f}})
        panorama::cloud(brush, kHomeSun, ++seed, foot, size, home.clouds);
    light::sunbeams(brush, {kHomeSun, 0xffffe0, 0xfff0b0, 0.35f, 320});
    brush.circle(kHomeSun, 40).fillOut(0xffffff, 0xfff4c8);
    // The dip at (200, 440) lies below the sun, whose disc ends at 330 + 40 = 370, so the
    // mountains leave it free although they are painted later. Their air is the sky's colour at
    // the horizon.
    panorama::range(brush, kHomeSun,
                    {.peaks = {{-20, 400}, {70, 340}, {200, 440}, {360, 330}, {480, 420}, {650, 290}, {790, 400}},
                     .foot = 490,
                     .light = home.mountains,
                     .air = sky[2]});
}

/// Fields and mountains of one of the lands, with free ground in the middle.
void openLand(Brush& brush, int land) {
    brush.within({-100, -40, 900, 900}, [&] { land::view(brush, land, 1); });
}

void homeland(Brush& brush, const Homeland& home, const Ink& house) {
    const auto& [far, near] = home.ground;
    farLand(brush, home);
    panorama::meadow(brush,
                     {{{0, 470}, {120, 452}, {300, 446}, {560, 462}, {768, 458}}, far, mixed(far, near, 0.5f), 200});
    // The rock's top is at 540 - 70 = 470, just above the foot of the castle at 474, so the castle
    // seems to stand on it. Without rock it stands on the far meadow. The near meadow has to come
    // after both, as it hides the rock's lower edge.
    if (home.rock > 0) panorama::rock(brush, {206, 540}, 410, home.rock);
    panorama::citadel(brush, {206, 474}, 330, house, kGold);
    panorama::meadow(brush,
                     {{{0, 540}, {120, 530}, {330, 552}, {560, 600}, {768, 560}}, mixed(far, near, 0.4f), near, 260});
}

void rideOut(Brush& brush, const Ink& house, std::initializer_list<std::pair<Point, float>> riders) {
    int who = 0;
    for (const auto& [foot, size] : riders) {
        const steed::Rider rider{house, steed::Rider::Spear, 0, steed::Rider::Pace::Stands, who++};
        brush.lit(
            [&] {
                // The foot is the middle of the square's lower edge: (60, 548) with 84 gives 18 to
                // 102 across and 464 to 548 down.
                brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { steed::ride(brush, rider); });
            },
            [&] {
                brush.gleam({-1.4f, -1}, 0xfff0c0, 0.7f);
            });
    }
}

/// From one edge of the land to the other.
void greatWall(Brush& brush, const Ink& house) {
    using diorama::Place;
    constexpr float kHigh = 84;
    constexpr float kLong = 620;
    constexpr float kBetweenTeeth = 17;
    diorama::Diorama art;
    art.lookDown(16);
    art.block({0, 0, 0}, {kLong, 30, kHigh}, architecture::kGranite);
    art.block({0, 0, kHigh}, {kLong, 34, 4}, architecture::kTrim);
    for (float x = -kLong / 2; x < kLong / 2; x += kBetweenTeeth)
        art.block({x, 14, kHigh + 4}, {10, 5, 12}, architecture::kGranite);
    // Each tower is stacked from below, and a part begins where the last one ends: shaft to 106,
    // ring to 114, roof to 168 with a ball on its tip.
    for (const float x : {-228.0f, -78.0f, 72.0f, 222.0f}) {
        art.round({x, 8, 0}, 33, {x, 8, kHigh + 22}, 29, architecture::kGranite);
        art.round({x, 8, kHigh + 22}, 34, {x, 8, kHigh + 30}, 34, architecture::kTrim);
        art.round({x, 8, kHigh + 30}, 36, {x, 8, kHigh + 84}, 0.5f, architecture::roofsOf(house));
        art.ball({x, 8, kHigh + 84}, {3, 3, 3}, diorama::kGilt);
        // At 70 the shaft has narrowed from 33 to about 30.4, so its front lies at 8 + 30.4 =
        // 38.4; 39 puts the window right on it.
        art.block({x, 39, kHigh - 14}, {8, 4, 18}, diorama::kWindow);
    }
    const Rect place{0, 370, 480, 290};
    constexpr Point kFoot{240, 606};
    // The area to draw is counted from the wall's middle, so kFoot is taken off: 0 - 240 and 370 -
    // 606 give -240 and -236. Printed at place, the origin lands on kFoot again. The wall is 620
    // long and the area 480 wide, so it runs out on both sides.
    const Grain seen = art.drawAlone({place.x - kFoot.x, place.y - kFoot.y, place.width, place.height}, brush.pixels());
    brush.box(place).print(seen, place);
}

/// What a house is the master of lies before its castle: a wall, riders, or a market.
void mastery(Brush& brush, const Ink& house) {
    using settlement::Thing;
    // The same comparison of addresses as in homelandOf; both have to name the same houses, or a
    // house gets the land of one and the mastery of another.
    if (&house == &kCorvane) {
        greatWall(brush, house);
    } else if (&house == &kAmbrel) {
        rideOut(brush, house,
                {{{60, 548}, 84},
                 {{140, 552}, 88},
                 {{222, 550}, 86},
                 {{300, 556}, 90},
                 {{98, 622}, 138},
                 {{222, 628}, 146}});
    } else {
        const std::vector<Thing> things{{Thing::Mill, {62, 560}, 170},        {Thing::Stall, {176, 562}, 84},
                                        {Thing::Stall, {262, 560}, 84, true}, {Thing::Cart, {120, 622}, 96},
                                        {Thing::Stall, {214, 634}, 116},      {Thing::Stall, {330, 630}, 116, true}};
        // All shadows first, so that none falls over a thing that is already painted.
        settlement::throwShadows(brush, things, 0.5f);
        for (const Thing& thing : things) settlement::paint(brush, thing);
    }
}

/// Its people live there below straw, until the player gives them tiles in the colour of his house.
void village(Brush& brush, const Ink* tiles) {
    struct Home {
        Point foot;
        float size;
        int kind;
        bool isTurned;
    };
    constexpr Home kHomes[] = {{{300, 716}, 190, 3, true},
                               {{86, 740}, 230, 1, false},
                               {{236, 850}, 270, 0, false},
                               {{50, 926}, 300, 7, true},
                               {{290, 1010}, 320, 5, false}};
    const auto pose = tiles != nullptr ? people::Pose::Cheers : people::Pose::Stands;
    const auto greet = [&](const Point& foot, int who) {
        constexpr float kSize = 130;
        brush.ellipse(foot, 0.22f * kSize, 0.05f * kSize).fill(0x2c2434, 0.5f);
        brush.within({foot.x - kSize / 2, foot.y - 0.96f * kSize, kSize, kSize},
                     [&] { people::neighbour(brush, who, pose); });
    };
    // From the farthest foot at 716 to the nearest at 1010, so nearer houses cover those behind.
    // The loop has to go by reference, because the greetings below find their house by its
    // address, which a copy would not share.
    for (const Home& home : kHomes) {
        const float size = home.size;
        brush.soft(6, [&] { brush.ellipse(home.foot, 0.42f * size, 0.07f * size).fill(0x141028, 0.5f); });
        brush.within({home.foot.x - size / 2, home.foot.y - 0.92f * size, size, size},
                     [&] { building::cottageOf(brush, home.kind, home.isTurned, tiles); });
        // In the lane behind the next house, and before the last one.
        if (&home == &kHomes[1]) greet({196, 716}, 6);
        if (&home == &kHomes[3]) greet({112, 950}, 0);
    }
}

/// Where the title stands.
void duskAbove(Brush& brush) {
    brush.box({0, 0, panorama::kWidth, 170}).fillAlong({0, 60}, 0x0c1030, {0, 170}, 0x0c1030, 0.75f, 0);
}

/// One carries their colours, and the other one's horse is restless.
void riders(Brush& brush, const Ink& cloth) {
    using steed::Rider;
    struct Guard {
        Point foot;
        float size;
        Rider rider;
    };
    const Guard guards[] = {{{138, 612}, 146, {cloth, Rider::Banner, 0, Rider::Pace::Stands, 1}},
                            {{616, 606}, 150, {cloth, Rider::Spear, 0, Rider::Pace::Rears, 2}}};
    for (const auto& [foot, size, rider] : guards) {
        const auto ride = [&] {
            brush.within({foot.x - size / 2, foot.y - size, size, size}, [&] { steed::ride(brush, rider); });
        };
        // Who rears stands on his hind legs.
        const bool rears = rider.pace == Rider::Pace::Rears;
        // For a size of 150 that is 30 to the right, from 616 to 646, and the shadow's half width
        // is 36 instead of 60. The hind legs are on the right only because this rider is mirrored.
        const Point hooves = foot + Point{rears ? 0.2f * size : 0, 0};
        brush.soft(3,
                   [&] { brush.ellipse(hooves, size * (rears ? 0.24f : 0.4f), size * 0.035f).fill(0x101020, 0.6f); });
        // They look at whoever comes up the road.
        brush.lit([&] { foot.x > 384 ? brush.mirrored(foot.x, ride) : ride(); },
                  [&] {
                      brush.gleam({-1.4f, -1}, 0xfff0c0, 0.7f);
                  });
    }
}

}  // namespace

// The crown counts twice: it gives the village its tiles and goes on to the leader's figure. The
// flag has to be finished before the leader is painted, whose frame from 232 to 702 lies over it.
void homeOf(Brush& brush, const Ink& house, void (*animal)(Brush&), Leader leader) {
    homeland(brush, homelandOf(house), house);
    mastery(brush, house);
    village(brush, leader.isCrowned ? &house : nullptr);
    // Its colours fly above whoever leads it.
    const auto at = [](float across, float down) { return Point{648 - 0.9f * across, 62 + 0.9f * down}; };
    const std::initializer_list<Point> cloth{at(0, 60),   at(0, 60),    at(86, 44),   at(186, 72),  at(316, 50),
                                             at(316, 50), at(286, 140), at(322, 236), at(322, 236), at(196, 250),
                                             at(86, 224), at(0, 246),   at(0, 246)};
    brush.curve(cloth).shadow(10, 0.3f).fillAlong(at(6, 100), mixed(house.light, house.middle, 0.5f), at(306, 200),
                                                  house.middle);
    // Folds and animal are kept to the cloth. No shape is handed over here, so none may be begun
    // between the cloth and this call.
    brush.inside([&] {
        brush.soft(8, [&] {
            for (const float across : {266.0f, 146.0f, 36.0f})
                brush.sweep({at(across - 20, 20), at(across, 150), at(across - 16, 270)}, 44, 0).fill(house.dark, 0.5f);
        });
        // As across grows to the left, 232 is the left edge: 648 - 208.8 = 439.2, and the animal
        // reaches to 577.2.
        brush.within({at(232, 0).x, at(0, 74).y, 138, 138}, [&] { animal(brush); });
    });
    brush.curve(cloth).line(kGold.dark, 6).line(kGold.light, 3);
    brush.stir(Stir::Kind::Flag, {at(322, 0).x, at(0, 50).y, 290, 180}, at(0, 60));
    brush.within({232, 122, 470, 470}, [&] { people::bannerman(brush, leader.isWoman, house, leader.isCrowned); });
    duskAbove(brush);
    brush.ellipse({384, 420}, 640, 760).fillOut(0x080a20, 0x080a20, 0, 0.4f);
}

void stronghold(Brush& brush, const Ink& side, const Ink& holder) {
    const Homeland& home = kAmbrelsHills;
    farLand(brush, home);
    openLand(brush, 2);
    // Nothing grows where so many come and go.
    constexpr uint32_t worn = 0xd8bc84;
    brush.ellipse({384, 560}, 250, 56).fillOut(worn, worn, 1, 0);
    // The road comes up to the gate, out of the grass.
    const uint32_t road = mixed(worn, 0xa88860, 0.4f);
    brush.soft(4, [&] {
        brush
            .curve({{284, 554},
                    {312, 554},
                    {328, 588},
                    {400, 632},
                    {450, 690},
                    {480, 790},
                    {370, 790},
                    {360, 700},
                    {318, 644},
                    {278, 594}})
            .fillAlong({384, 600}, road, {384, 730}, road, 1, 0);
    });
    constexpr float kSize = 430;
    brush.within({384 - kSize / 2, 574 - kSize, kSize, kSize}, [&] { building::heldCastle(brush, side, holder); });
    for (const auto& [foot, high] :
         {std::pair{Point{60, 500}, 110.0f}, {Point{110, 506}, 90.0f}, {Point{690, 504}, 120.0f}})
        panorama::fir(brush, kHomeSun, foot, high, home.trees);
    // Guards wear the holder's colours, not those of the side; only the castle gets both.
    riders(brush, holder);
    duskAbove(brush);
}

void freeVillage(Brush& brush) {
    using settlement::Thing;
    farLand(brush, kAmbrelsHills);
    openLand(brush, 2);
    // Many feet have worn the square about the well.
    brush.soft(10, [&] {
        brush
            .curve({{350, 478},
                    {386, 478},
                    {420, 548},
                    {560, 590},
                    {580, 660},
                    {380, 720},
                    {200, 670},
                    {220, 590},
                    {340, 548},
                    {350, 478}})
            .fillAlong({0, 470}, 0xf4d8a0, {0, 730}, 0xb08c60, 0.9f, 0.5f);
    });
    // Roughly from far to near, as each thing covers what comes before it in the list; a new one
    // belongs where its foot puts it.
    const std::vector<Thing> things{{Thing::Poplar, {62, 476}, 130},
                                    {Thing::Cottage, {292, 490}, 96},
                                    {Thing::Cottage, {462, 488}, 100, true},
                                    {Thing::Oak, {560, 496}, 120},
                                    {Thing::Cottage, {196, 528}, 138},
                                    {Thing::Mill, {662, 540}, 190},
                                    {Thing::Oak, {70, 566}, 170},
                                    {Thing::Cottage, {532, 566}, 150, true},
                                    {Thing::Well, {384, 592}, 78},
                                    {Thing::Bakery, {120, 630}, 210},
                                    {Thing::Cottage, {668, 650}, 220, true},
                                    {Thing::Bush, {236, 634}, 54},
                                    {Thing::Geese, {584, 716}, 70}};
    settlement::throwShadows(brush, things, 0.5f);
    for (const Thing& thing : things) settlement::paint(brush, thing);
    // Their feet at 602 to 614 are nearer than the well's at 592, so they have to be painted after
    // it.
    for (const auto& [foot, who] : {std::pair{Point{288, 602}, 6}, {Point{480, 606}, 0}, {Point{430, 614}, 8}}) {
        constexpr float kSize = 122;
        brush.ellipse(foot, 0.22f * kSize, 0.05f * kSize).fill(0x2c2434, 0.5f);
        brush.within({foot.x - kSize / 2, foot.y - 0.96f * kSize, kSize, kSize},
                     [&] { people::neighbour(brush, who, people::Pose::Cheers); });
    }
    duskAbove(brush);
}

}  // namespace scenery

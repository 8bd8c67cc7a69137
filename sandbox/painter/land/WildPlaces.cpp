/*
 * Draws ruins, burnt houses, tombs, caves and camps as small models put together from blocks,
 * balls and rounds. A painter first lays its ground straight on the brush, then fills a Diorama
 * with parts and paints it at about kFoot. What is flat, such as firelight, mist, flowers or
 * people, comes after that and so lies over the model. buildRuin, buildTomb and buildDen serve
 * both the hostile places and those that freed shows, so a change there alters both. A Place is
 * told as x, nearness and height; bloom needs no model.
 */
#include <array>
#include <cmath>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/people/People.h"

using namespace ink;
using namespace diorama;

namespace building {

namespace {

constexpr Matter kOldStone{{0xd8d0b4, 0x968e78, 0x3c3a30}, Kind::Stones};
constexpr Matter kRock{{0xcabca4, 0x86786a, 0x38302c}, Kind::Rock};
constexpr Matter kBone{{0xfffaea, 0xdcd0b4, 0x6a5c48}};

/// It warns all who come: a skull that looks to us.
void skull(Diorama& art, Place at, float size) {
    // All offsets grow with size, so one number scales the whole skull. The jaw starts 1.3 sizes
    // below the middle and is 0.9 high; it ends at -0.4, inside the ball, so that no gap shows.
    art.ball(at, Place{1, 0.8f, 0.94f} * size, kBone);
    art.block(at + Place{0, 0.2f * size, -1.3f * size}, Place{1, 1, 0.9f} * size, kBone, 0, 1.3f);
    // The eyes must sit close to the front of the bone: 0.42 to the side its surface is about 0.72
    // near, and their middle is at 0.7. Much farther back they would vanish inside it.
    for (const float side : {-0.42f, 0.42f})
        art.ball(at + Place{side * size, 0.7f * size, -0.1f * size}, Place{0.29f, 0.24f, 0.3f} * size, kHollow);
    art.ball(at + Place{0, 0.78f * size, -0.55f * size}, Place{0.13f, 0.2f, 0.18f} * size, kHollow);
}

/// A hill of bare rock: blocks that lean on one another.
void rocks(Diorama& art, std::initializer_list<std::tuple<Place, Place, float>> all) {
    for (const auto& [foot, size, turn] : all) art.block(foot, size, kRock, turn, 0.55f, 0.5f);
}

// The wool comes down to 1 at its lowest (4.6 - 3.6) while the legs go up to 3, so they end inside
// it and never seem loose.
void sheep(Diorama& art, Place foot) {
    constexpr Matter kWool{{0xffffff, 0xdcd8cc, 0x807868}, Kind::Leaves};
    art.ball(foot + Place{0, 0, 4.6f}, {5, 3.2f, 3.6f}, kWool);
    art.ball(foot + Place{5.4f, 1.4f, 5.6f}, {2, 1.6f, 2}, {kCoal});
    for (const float x : {-2.6f, 2.6f})
        art.round(foot + Place{x, 1.4f, 0}, 0.7f, foot + Place{x, 1.4f, 3}, 0.7f, {kCoal});
}

// Only adds parts to the model. The caller paints it, and can put a tent or a banner among the
// stones before that.
void buildRuin(Diorama& art) {
    constexpr float kTurn = 24;
    art.block({0, 0, 0}, {72, 50, 3}, kOldStone, kTurn);
    art.block({0, 0, 3}, {66, 44, 0.5f}, {{0xb8b478, 0x84884c, 0x34381c}}, kTurn);
    // Places in the walls are told as if the ruin stood straight, and turned together with its
    // floor. Height 3 is the top of the slab. What is added after the call is not turned, so only
    // heights are added that way.
    const auto at = [](float x, float near) { return turned({x, near, 3}, kTurn); };
    // The far wall still has its gate, and half of its gable.
    for (const auto& [x, high] : {std::pair{-28.0f, 34.0f},
                                  {-22.0f, 40.0f},
                                  {-16.0f, 30.0f},
                                  {4.0f, 31.0f},
                                  {10.0f, 24.0f},
                                  {16.0f, 13.0f},
                                  {22.0f, 16.0f}})
        art.block(at(x, -20), {6.2f, 4, high}, kOldStone, kTurn);
    // The gate is the gap between the wall pieces at -16 and 4, which are 6.2 wide and so leave
    // -12.9 to 0.9 open. This piece reaches from -14 to 2, about 1 into each of them, and leaves
    // 22 below it free.
    art.block(at(-6, -20) + Place{0, 0, 22}, {16, 4, 13}, kOldStone, kTurn, 0.6f);
    for (const auto& [near, high] : {std::pair{-14.0f, 22.0f}, {-8.0f, 15.0f}, {-2.0f, 18.0f}, {4.0f, 8.0f}})
        art.block(at(-31, near), {4, 6.2f, high}, kOldStone, kTurn);
    // The first two columns stand 14 apart and are equally high because the beam after the loop
    // lies on both. It is 22 long, so it juts out 4 at each end, and it starts at their height of
    // 36. Whoever changes one has to change the other.
    for (const auto& [x, near, high] : {std::tuple{28.0f, -8.0f, 36.0f},
                                        {28.0f, 6.0f, 36.0f},
                                        {10.0f, 17.0f, 24.0f},
                                        {-8.0f, 17.0f, 11.0f},
                                        {-24.0f, 17.0f, 30.0f},
                                        {27.0f, 18.0f, 9.0f}})
        column(art, at(x, near), 2.9f, high, kOldStone);
    // A beam still lies on these two, and others have come down.
    art.block(at(28, -1) + Place{0, 0, 36}, {6, 22, 4}, kOldStone, kTurn);
    // The fallen shaft lies at height 5 and is 2.6 thick to each side, so it sinks about 1 into
    // the grass, whose top is at 3.5.
    art.round(at(2, 8) + Place{0, 0, 2}, 2.6f, at(19, 10) + Place{0, 0, 2}, 2.6f, kOldStone);
    // The size also gives the turn, so stones of different sizes lie differently: 5 turns by 200,
    // 3 by 120. These places are not turned with the ruin; height 3 means on its floor, 0 beside
    // it.
    for (const auto& [foot, size] :
         Sizes{{{-16, 26, 0}, 5}, {{34, 24, 0}, 4}, {{-40, 10, 0}, 4.4f}, {{8, 4, 3}, 3}, {{-12, 2, 3}, 3.4f}})
        art.block(foot, {size * 1.3f, size, size * 0.7f}, kOldStone, size * 40);
    // What nobody cuts climbs up the stones.
    for (const auto& [foot, size] : Sizes{{at(-28, -17), 4.6f},
                                          {at(-27, -16) + Place{0, 0, 9}, 3.8f},
                                          {at(-25, -17) + Place{0, 0, 17}, 3},
                                          {at(12, -16), 4.4f},
                                          {{-34, 20, 0}, 5},
                                          {{38, 12, 0}, 5},
                                          {at(10, 18), 3.4f}})
        art.ball(foot + Place{0, 0, 0.5f * size}, Place{1, 0.8f, 1} * size, kGreens);
}

}  // namespace

void ruin(Brush& brush) {
    trodden(brush, kBareEarth);
    Diorama art;
    buildRuin(art);
    art.paint(brush, kFoot);
}

void robbersRuin(Brush& brush) {
    trodden(brush, kBareEarth);
    Diorama art;
    buildRuin(art);
    tent(art, {2, 0, 3}, 17, kRuby);
    banner(art, {-32, 4, 20}, 30, kRuby);
    campfire(art, {-12, 24, 0});
    art.paint(brush, kFoot);
    // This flat light has to meet the modelled campfire, which is 24 near. On the picture that is
    // about 12 below kFoot, as nearness counts 0.53 there. If one moves, the other must too.
    light::fire(brush, kFoot + Point{-12, 12}, 12, 20);
}

namespace {

constexpr Matter kCharred{{0x86746c, 0x443838, 0x141010}, Kind::Planks};
constexpr Matter kSooty{{0x9c8880, 0x5c4c4a, 0x1c1418}, Kind::Stones};
constexpr Matter kEmbers{{0xffc868, 0xff7a20, 0x8a2808}, Kind::Plain, 0.5f};

/// What is left of a house: its frame, its hearth, or a gable.
enum class Remains { Frame, Hearth, Gable };

// Each house gets the same floor of embers, low walls and fallen beams, and then what its remains
// call for. The dice belong to the caller and run on from house to house, so one more throw here
// changes all that is thrown afterwards.
void burnDown(Diorama& art, Place foot, float turn, Remains remains, Dice& dice) {
    // Turns a place about the middle of the house before it is moved to its foot, so everything
    // below can be told as if the house stood straight at 0.
    const auto at = [&](float x, float near, float up) { return foot + turned({x, near, up}, turn); };
    const float low = dice.between(3, 6);
    art.block(at(0, 0, 0), {20, 13, 0.8f}, kEmbers, turn);
    for (const float side : {-1.0f, 1.0f}) {
        art.block(at(0, side * 8, 0), {25, 2.2f, low}, kSooty, turn, dice.between(0.5f, 1));
        art.block(at(side * 12, 0, 0), {2.2f, 16, low + 2}, kSooty, turn, 1, dice.between(0.4f, 0.9f));
    }
    // Each beam has one end on the embers, whose top is at 0.8, and the other 1 to 7 higher, so
    // none dips through the floor.
    for (int i = 0; i < 7; ++i) {
        const Place end = at(dice.between(-11, 11), dice.between(-6, 9), 0.8f);
        art.round(end, 0.9f, end + Place{dice.between(-8, 8), dice.between(-4, 4), dice.between(1, 7)}, 0.7f, kCharred);
    }
    switch (remains) {
        case Remains::Frame:
            for (const float x : {-11.0f, -1.0f, 9.0f}) {
                const Place ridge = at(x, 0, 25);
                for (const float side : {-1.0f, 1.0f}) {
                    art.round(at(x, side * 8, 0), 1.1f, at(x, side * 8, 14), 1, kCharred);
                    // All rafters meet at the ridge but one: at x 9 only the far side gets its
                    // rafter, which leaves that end of the roof open.
                    if (x < 9 || side < 0) art.round(at(x, side * 8, 14), 1, ridge, 0.9f, kCharred);
                }
            }
            // The ridge beam ends at 2. It joins the rafters at -11 and -1 but not the one at 9,
            // which therefore points into the air.
            art.round(at(-12, 0, 25), 1, at(2, 0, 25), 0.9f, kCharred);
            art.round(at(-12, -8, 14), 0.9f, at(10, -8, 14), 0.9f, kCharred);
            break;
        case Remains::Hearth:
            art.block(at(-5, -4, 0), {8, 7, 12}, kSooty, turn, 0.6f, 0.7f);
            // The chimney begins at 10 although the hearth is 12 high, so the two overlap and no
            // seam can open between them. It ends at 30.
            art.block(at(-5, -4, 10), {4.6f, 4.6f, 20}, kSooty, turn);
            art.block(at(-5, -0.4f, 1), {4, 1, 5}, kEmbers, turn);
            break;
        case Remains::Gable:
            art.block(at(-11, 0, 0), {2.4f, 16, 13}, kSooty, turn);
            // The same wall goes on from 13, but its depth shrinks to a tenth towards the top, 16
            // to 1.6, which makes the gable.
            art.block(at(-11, 0, 13), {2.4f, 16, 12}, kSooty, turn, 1, 0.1f);
            // The wall's face is at -11 + 1.2 = -9.8, and this thin dark piece reaches from -9.9
            // to -9.5. It has to cross the face, or the window would be hidden in the wall.
            art.block(at(-9.7f, 0, 7), {0.4f, 4, 5}, kHollow, turn);
            art.round(at(-10, 0, 24), 0.9f, at(8, 3, 3), 0.9f, kCharred);
    }
}

}  // namespace

// The seed chooses which remains stand where, and feeds the one Dice that houses, trees and fires
// draw from in this order. Moving a throw changes everything after it.
void ashes(Brush& brush, unsigned seed) {
    // As one looks down on a place of the ground.
    const auto seen = [](Place at) { return kFoot + Point{at.x, 0.53f * at.near - 0.85f * at.up}; };
    brush.ellipse(kFoot, 56, 27).fillOut(0x17100e, 0x2a2220, 0.85f, 0);
    Diorama art;
    Dice dice(seed);
    constexpr std::array kFeet{Place{-4, -26, 0}, Place{-29, -2, 0}, Place{28, -6, 0}, Place{1, 19, 0}};
    // Four houses share three kinds in turn, so every kind is seen and the first and last are
    // alike: seed 0 gives Frame, Hearth, Gable, Frame. The remainder also keeps the cast within
    // the enum.
    for (size_t i = 0; i < kFeet.size(); ++i)
        burnDown(art, kFeet[i], dice.between(-38, 38), static_cast<Remains>((i + seed) % 3), dice);
    for (const float x : {-44.0f, 43.0f}) {
        const Place foot{x, dice.between(2, 16), 0};
        // The two branches start at 9 and 12, where the trunk has leant 0.6 and 0.8 to the side,
        // so they grow out of its middle.
        art.round(foot, 1.5f, foot + Place{1, 0, 16}, 0.8f, kCharred);
        art.round(foot + Place{0.6f, 0, 9}, 0.8f, foot + Place{6, 0, 17}, 0.3f, kCharred);
        art.round(foot + Place{0.8f, 0, 12}, 0.7f, foot + Place{-4, 0, 19}, 0.3f, kCharred);
    }
    art.paint(brush, kFoot);
    for (const Place foot : kFeet) {
        // About one house in four has burnt out and gets neither glow, fire nor smoke.
        if (dice.share() < 0.25f) continue;
        // The fires are drawn flat after the model, so their place has to be worked out by hand.
        // For the last house, 19 + 3 near gives 0.53 * 22, about 11.7 below kFoot.
        const Point fire = seen(foot + Place{dice.between(-4, 5), 3, 0});
        brush.circle(fire - Point{0, 5}, 19).fillOut(0xffa040, 0xff6a18, 0.5f, 0);
        light::fire(brush, fire, dice.between(7, 11), dice.between(15, 24));
        prop::smoke(brush, fire - Point{-4, 26}, 8);
    }
}

namespace {

// The caller chooses what covers the three mounds; the stones are the same for everybody.
void buildTomb(Diorama& art, const Matter& grave) {
    art.ball({0, -10, 0}, {42, 30, 38}, grave);
    art.ball({-24, -4, 0}, {20, 20, 20}, grave);
    art.ball({25, -6, 0}, {19, 20, 23}, grave);
    // Stones that nobody could lift today.
    art.block({0, 14, 0}, {24, 16, 26}, kHollow);
    // The turns change sign with the side, so both halves mirror one another. The posts stand 13
    // out and are 9 wide, which leaves 17 between their feet; the darkness behind is 24 wide, so
    // its edges stay hidden.
    for (const float side : {-1.0f, 1.0f}) {
        art.block({side * 13, 20, 0}, {9, 9, 27}, kRock, side * 7, 0.86f, 0.9f);
        art.block({side * 24, 18, 0}, {9, 8, 17}, kRock, side * 24, 0.8f, 0.8f);
        art.block({side * 36, 24, 0}, {7, 2.4f, 10}, kOldStone, side * 14, 0.8f);
        art.ball({side * 36, 24, 10}, {2.9f, 1.2f, 2.6f}, kOldStone);
    }
    // The lintel starts 1 below the tops of the posts, which are 27 high, so it rests on them
    // without a gap.
    art.block({0, 20, 26}, {40, 12, 7}, kRock, -3, 0.92f, 0.9f);
    // Steps that rise towards the door: at 32, 29 and 26 near they are 25, 23 and 21 wide and 1, 2
    // and 3 high. Each is 4 deep but only 3 from the next, so they overlap.
    for (int i = 0; i < 3; ++i) {
        const auto step = static_cast<float>(i);
        art.block({0, 32 - 3 * step, 0}, {25 - 2 * step, 4, 1 + step}, kOldStone);
    }
}

}  // namespace

void tomb(Brush& brush) {
    constexpr Matter kGrave{{0xa8ac60, 0x6a7040, 0x24281a}, Kind::Leaves};
    constexpr Matter kSnowyGrave{{0xfafcff, 0xc8d6ec, 0x7088ac}};
    constexpr Matter kGhostly{{0xd8ffc0, 0x7cd860, 0x204a1c}, Kind::Plain, 0.7f};
    trodden(brush, 0x7c7c50);
    Diorama art;
    buildTomb(art, brush.isWinter() ? kSnowyGrave : kGrave);
    // Two eyes in the dark. They are at 23 near, just before the front of the hollow at 14 + 8 =
    // 22; farther back the hollow would cover them.
    for (const float side : {-1.0f, 1.0f}) art.ball({side * 4, 23, 14}, {1.7f, 1, 1.2f}, kGhostly);
    skull(art, {0, 26, 36}, 6);
    // An old tree that bears no leaves.
    art.round({20, -14, 22}, 2.8f, {23, -13, 42}, 1.6f, kTimber);
    // The branches leave the trunk between heights 38.2 and 39.4, depending on how high their tips
    // are. There the leaning trunk is at about x 22.4, and that is why they begin at this number.
    for (const Place tip : {Place{34, -12, 50}, Place{14, -12, 51}, Place{29, -14, 54}, Place{38, -12, 42}})
        art.round({22.4f, -13, 34 + 0.1f * tip.up}, 1.3f, tip, 0.4f, kTimber);
    art.paint(brush, kFoot - Point{0, 2});
    // The mist comes after the model, so that it veils the foot of the grave.
    brush.soft(3, [&] {
        for (const Point at : {Point{50, 96}, Point{36, 93}, Point{64, 92}})
            brush.ellipse(at, 17, 2).fill(0xc8ecc8, 0.4f);
    });
}

namespace {

// The upper blocks start at 20 and 26, well inside the lower ones, so the hill has no holes
// although each block narrows towards its top.
void buildDen(Diorama& art) {
    rocks(art, {{{0, -12, 0}, {60, 40, 50}, 12},
                {{-26, -8, 0}, {34, 34, 36}, -20},
                {{27, -8, 0}, {32, 34, 42}, 28},
                {{-8, -14, 26}, {32, 26, 32}, 38},
                {{12, -12, 20}, {28, 24, 32}, -24},
                {{-40, 6, 0}, {15, 15, 14}, 30},
                {{42, 4, 0}, {14, 14, 16}, 12}});
    // A cave, with beams around it and a fire inside.
    art.block({-2, 8, 0}, {27, 16, 24}, kHollow);
    // The fire burns at 16 near, which is the front edge of the hollow (8 + 8). Deeper inside, the
    // hollow would hide it.
    flames(art, {-2, 16, 0});
    for (const float side : {-1.0f, 1.0f}) art.block({-2 + side * 14, 17, 0}, {4.4f, 4.4f, 27}, kTimber, side * 4);
    art.block({-2, 17, 26}, {38, 5, 4.4f}, kTimber, 2);
}

}  // namespace

void hideout(Brush& brush) {
    trodden(brush, kBareEarth);
    Diorama art;
    buildDen(art);
    skull(art, {-2, 21, 34}, 5.4f);
    // Somebody watches from a platform.
    for (const float x : {20.0f, 34.0f}) art.round({x, 14, 0}, 1.2f, {x, 12, 42}, 1, kTimber);
    // The poles end at 42, within this floor, which reaches from 41 to 43. The rail and the banner
    // start at 43, so they stand on it.
    art.block({27, 10, 41}, {20, 13, 2}, kTimber);
    art.block({27, 16, 43}, {20, 0.8f, 5}, kTimber);
    banner(art, {34, 12, 43}, 25, kRuby);
    stakes(art, {-45, 14, 0}, {-22, 25, 0}, 14);
    art.block({-14, 27, 0}, {9, 6, 5}, kTimber, 14);
    // The round lies at height 5, exactly the top of the box, so its lower half is hidden and the
    // upper one looks like a curved lid.
    art.round({-18.5f, 26, 5}, 3, {-9.5f, 28, 5}, 3, kBrass);
    art.paint(brush, kFoot);
}

void rebelCamp(Brush& brush) {
    constexpr Ink kDark{0xb4a498, 0x74646a, 0x2c2430};
    constexpr Ink kRed{0xf08468, 0xb03c30, 0x481412};
    constexpr Ink kHide{0xe0b884, 0xa47848, 0x44281a};
    trodden(brush, kBareEarth);
    Diorama art;
    // The three rows share their corners and close the camp behind and at its sides. The front
    // stays open to let the tents and the fire be seen.
    stakes(art, {-44, -2, 0}, {-12, -26, 0}, 16);
    stakes(art, {-12, -26, 0}, {16, -26, 0}, 16);
    stakes(art, {16, -26, 0}, {44, -2, 0}, 16);
    tent(art, {-25, -2, 0}, 15, kDark);
    tent(art, {23, -3, 0}, 17, kRed);
    tent(art, {-3, -18, 0}, 12, kHide);
    banner(art, {-41, 6, 0}, 44, kWine);
    banner(art, {-2, -24, 0}, 52, kWine);
    // The pole goes up to 28, while the jaw of the skull begins at 32 - 7.8 = 24.2, so the skull
    // is stuck on it.
    art.round({0, 7, 0}, 1.4f, {0, 7, 28}, 1.2f, kTimber);
    skull(art, {0, 8, 32}, 6);
    // Logs to sit on lie around their fire.
    for (const auto& [from, to] :
         {std::pair{Place{-19, 17, 2}, Place{-12, 27, 2}}, {Place{6, 28, 2}, Place{11, 18, 2}}})
        art.round(from, 2.2f, to, 2.2f, kTimber);
    campfire(art, {-3, 22, 0});
    // Three spears that lean together and cross near their tips. The one from x 33 is at 35.4
    // where its shaft ends and at 36.9 at its point; the one from 39 does the opposite.
    for (const auto& [x, lean] : {std::pair{33.0f, -3.0f}, {36.0f, 0.0f}, {39.0f, 3.0f}}) {
        art.round({x, 18, 0}, 0.7f, {36 + lean * 0.2f, 16, 24}, 0.6f, kTimber);
        art.round({36 + lean * 0.2f, 16, 24}, 1.3f, {36 - lean * 0.3f, 16, 30}, 0.1f, {kSteel, Kind::Metal});
    }
    // Sheep that belong to somebody else.
    for (const Place foot : {Place{-41, 13, 0}, Place{-30, 16, 0}}) sheep(art, foot);
    paling(art, {-50, 17, 0}, {-24, 26, 0});
    art.block({23, 25, 0}, {8, 6, 5}, kTimber, 20);
    art.paint(brush, kFoot);
    // Lies over the modelled campfire: 22 near is about 11 below kFoot.
    const Point fire = kFoot + Point{-3, 11};
    brush.ellipse(fire - Point{0, 7}, 34, 7).fillOut(0xff8a2a, 0xff8a2a, 0.5f, 0);
    light::fire(brush, fire, 13, 21);
}

namespace {

constexpr uint32_t kMeadow = 0x86a850;

/// Somebody of the town, where he stands on the picture.
void settler(Brush& brush, Point foot, float high, int who, people::Pose pose = people::Pose::Stands) {
    // The figure's square is placed so that its feet, 47 hundredths from the left and 95 from the
    // top, come to foot. At {72, 97} and 34 high it starts at about {56, 64.7}.
    brush.within({foot.x - 0.47f * high, foot.y - 0.95f * high, high, high},
                 [&] { people::neighbour(brush, who, pose); });
}

/// Children hide among the stones.
void freedRuin(Brush& brush) {
    // The ground is laid by freed before any of these painters is called, so they do not lay it
    // themselves.
    Diorama art;
    buildRuin(art);
    art.paint(brush, kFoot);
    prop::flowers(brush, {{14, 92}, {30, 96}, {88, 88}});
    settler(brush, {42, 84}, 31, 8, people::Pose::Cheers);
    settler(brush, {72, 97}, 34, 5);
}

/// Whoever lies there has flowers again.
void freedTomb(Brush& brush) {
    constexpr Matter kGrave{{0xc4dc6c, 0x6c9c40, 0x28502a}, Kind::Leaves};
    constexpr std::array<Ink, 3> kBlossoms{kCloth, kGold, kRuby};
    Diorama art;
    buildTomb(art, kGrave);
    // Steps of 2.4 radians, close to the golden angle, scatter the blossoms without visible rows.
    // The absolute sine keeps them on the near side, and their height stays between 0.1 and 0.9 of
    // 37. The first one is 31 to the right and 18.5 high.
    for (int i = 0; i < 15; ++i) {
        const float turn = static_cast<float>(i) * 2.4f;
        const Place way{std::cos(turn), 0.6f * std::abs(std::sin(turn)), 0.5f + 0.4f * std::sin(3 * turn)};
        art.ball(Place{0, -10, 0} + Place{way.x * 31, way.near * 28, way.up * 37}, Place{1, 1, 1} * 2.2f,
                 {kBlossoms[static_cast<size_t>(i) % kBlossoms.size()]});
    }
    for (const float side : {-1.0f, 1.0f}) art.ball({side * 9, 26, 20}, {2, 2, 2.6f}, kLamp);
    // Even the old tree blossoms.
    tree(art, {22, -14, 24}, 30, {{0xffe4ee, 0xf49cba, 0x8c3c5c}, Kind::Leaves});
    art.paint(brush, kFoot);
    prop::flowers(brush, {{24, 96}, {36, 99}, {78, 96}});
    settler(brush, {68, 99}, 34, 7);
}

/// Miners work where robbers slept.
void freedDen(Brush& brush) {
    Diorama art;
    buildDen(art);
    // Hangs just below the beam over the cave: it reaches up to 25, and the beam begins at 26.
    art.ball({-2, 18, 22}, {2.4f, 2, 3}, kLamp);
    art.paint(brush, kFoot);
    prop::cart(brush, {70, 96}, kGold);
    settler(brush, {34, 99}, 34, 6);
}

/// Sheep graze between the tents of their shepherds.
void freedCamp(Brush& brush) {
    Diorama art;
    tent(art, {-25, -6, 0}, 16, kCloth);
    tent(art, {20, -12, 0}, 15, kThatch);
    for (const auto& [from, to] :
         {std::pair{Place{-19, 17, 2}, Place{-12, 27, 2}}, {Place{6, 28, 2}, Place{11, 18, 2}}})
        art.round(from, 2.2f, to, 2.2f, kTimber);
    art.paint(brush, kFoot);
    prop::hay(brush, {{84, 84}});
    settler(brush, {52, 92}, 34, 4);
    prop::sheep(brush, {70, 97}, -1);
    prop::sheep(brush, {36, 97}, 1);
}

/// Fruit is sold below an old tree, and somebody dances.
void freedFair(Brush& brush) {
    constexpr std::array<Ink, 3> kFruit{kRuby, kGold, kEmerald};
    Diorama art;
    tree(art, {-20, -16, 0}, 44, {{0xc4dc6c, 0x5c9440, 0x24482a}, Kind::Leaves});
    // Fruit in an oval about the crown, 13 to each side and 9 up and down. It is 10 nearer than
    // the trunk, to show before the leaves.
    for (int i = 0; i < 9; ++i) {
        const float turn = static_cast<float>(i) * 2.4f;
        art.ball({-20 + 13 * std::cos(turn), -6, 32 + 9 * std::sin(turn)}, Place{1, 1, 1} * 2.2f, {kRuby});
    }
    for (const float x : {8.0f, 38.0f}) art.round({x, 6, 0}, 1.2f, {x, 6, 30}, 1.2f, kTimber);
    // Five strips side by side, red at both ends, make an awning from 6.1 to 40.1, which covers
    // the posts at 8 and 38. Its foot at 29 hides their tops at 30.
    for (int i = 0; i < 5; ++i)
        art.block({9.5f + 6.8f * static_cast<float>(i), 4, 29}, {6.8f, 20, 3}, Matter{i % 2 == 0 ? kRuby : kCloth});
    art.block({23, 6, 0}, {32, 9, 11}, kTimber);
    // The division by 3 makes three heaps of one colour each: 0 to 2 red, 3 to 5 gold, 6 to 8
    // green. More than nine pieces would need more colours in kFruit.
    for (int i = 0; i < 9; ++i)
        art.ball({10 + 3.2f * static_cast<float>(i), 8, 13}, Place{1, 1, 1} * 2.4f,
                 {kFruit[static_cast<size_t>(i) / 3]});
    art.paint(brush, kFoot);
    prop::flowers(brush, {{20, 94}, {90, 90}});
    settler(brush, {38, 97}, 34, 2, people::Pose::Cheers);
    settler(brush, {86, 99}, 34, 9);
}

}  // namespace

// The place wraps around, so 5 shows the ruin again. The house is not wrapped: it has to be a
// valid index of kHouseInks.
void freed(Brush& brush, int place, int house) {
    // Callers choose by number, so this order matters; it is not the order in which the painters
    // are defined above.
    constexpr std::array kPlaces{freedRuin, freedTomb, freedCamp, freedDen, freedFair};
    trodden(brush, kMeadow);
    kPlaces[static_cast<size_t>(place) % kPlaces.size()](brush);
    prop::standard(brush, {10, 96}, 80, *kHouseInks[house], emblem::beastOf(house));
}

// The fill is faint in the middle and strong at its edge, to leave what lies within the ring
// visible. The dice have a fixed seed, so the ring looks the same each time.
void bloom(Brush& brush) {
    const Point middle{50, 50};
    constexpr std::array<uint32_t, 4> kColors{0xffffff, 0xffd94a, 0xf0708a, 0xa890f0};
    brush.ellipse(middle, 49, 39).fillOut(0x9adf4c, 0x9adf4c, 0.1f, 0.75f);
    brush.ellipse(middle, 47, 37).line(0xf4ffb0, 3, 0.9f);
    Dice dice(9);
    for (int i = 0; i < 70; ++i) {
        const float turn = dice.between(0, 6.3f);
        // Between 0.78 and 1 of the way out, so the flowers form a band that ends on the bright
        // line, which has the same 47 by 37.
        const float way = dice.between(0.78f, 1);
        brush.circle(middle + Point{std::cos(turn) * way * 47, std::sin(turn) * way * 37}, dice.between(0.8f, 1.5f))
            .fill(kColors[static_cast<size_t>(i) % kColors.size()]);
    }
}

}  // namespace building

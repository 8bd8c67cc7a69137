/*
 * Builds towers, walls, houses, ships, tents, plants and fires out of the few simple bodies that a
 * Diorama takes: rounds, blocks, balls, boards and crowns. Each function reckons places from a
 * foot or from the origin and adds its bodies to the art it is given; larger things call smaller
 * ones, as the windmill does with its sails. Sizes are mostly shares of one measure, so a thing
 * can be scaled as a whole. Flags and flames also tell the art where they stir, and the windmill
 * hands its sails over as something that turns.
 */
#include "sandbox/painter/buildings/DioramaParts.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"

namespace diorama {

// A turn of 1 is the full circle: 0.25 with a radius of 4 gives 4 * deep towards the near side and
// nothing sideways. deep flattens or stretches the circle in that direction.
Place around(float turn, float radius, float up, float deep) {
    const float angle = 2 * std::numbers::pi_v<float> * turn;
    return {radius * std::cos(angle), deep * radius * std::sin(angle), up};
}

// Turns about the upright axis through the origin, so a foot has to be added afterwards. Unlike
// around it takes degrees; 90 brings what lies along x to the near side.
Place turned(Place at, float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return {at.x * std::cos(angle) - at.near * std::sin(angle), at.x * std::sin(angle) + at.near * std::cos(angle),
            at.up};
}

void trodden(Brush& brush, uint32_t color) {
    brush.ellipse(kFoot + Point{0, 1}, 48, 17).fillOut(color, color, 0.8f, 0);
}

void column(Diorama& art, Place foot, float thick, float height, const Matter& matter) {
    // Takes over the ink alone, so neither pattern nor glow of the matter gets onto the column.
    const Matter plain{matter.ink};
    art.round(foot, thick, foot + Place{0, 0, height}, thick * 0.86f, plain);
    // The upper ring begins 1.4 below the top, so the column ends at its height and can carry
    // something there.
    for (const float up : {0.0f, height - 1.4f})
        art.round(foot + Place{0, 0, up}, thick * 1.4f, foot + Place{0, 0, up + 1.4f}, thick * 1.4f, plain);
}

// The roof comes on top of the given height: a thickness of 5 and a height of 30 reach 30 + 2.5 +
// 13, so 45.5.
void turret(Diorama& art, Place foot, float thick, float height, const Matter& walls, const Matter& roof) {
    const Place top = foot + Place{0, 0, height};
    art.round(foot, thick * 1.1f, top, thick, walls);
    art.round(top, thick * 1.25f, top + Place{0, 0, 2.5f}, thick * 1.25f, walls);
    art.round(top + Place{0, 0, 2.5f}, thick * 1.35f, top + Place{0, 0, 2.5f + 2.6f * thick}, 0.1f, roof);
    // At 0.62 of the height the wall has narrowed to about 1.04 of the thickness, so the lamp sits
    // in its surface and half of it stands out.
    art.block(foot + Place{-0.2f * thick, 1.04f * thick, 0.62f * height}, {0.5f * thick, 0.8f, 0.16f * height}, kLamp);
}

void bastion(Diorama& art, Place foot, float thick, float height, const Matter& walls) {
    const Place top = foot + Place{0, 0, height};
    art.round(foot, thick * 1.1f, top, thick, walls);
    art.round(top, thick * 1.2f, top + Place{0, 0, 2}, thick * 1.2f, walls);
    ring(12, [&](int, float turn) {
        // The teeth stand on the ring, which is 2 high. They reach from 0.95 to 1.17 of the
        // thickness and so stay within its 1.2. The block wants degrees, hence 360 times the turn.
        art.block(top + around(turn, 1.06f * thick, 2), Place{0.22f, 0.32f, 0.34f} * thick, walls, 360 * turn);
    });
}

// Puts four walls around the origin; size gives the distance between their middles and their
// height.
void rampart(Diorama& art, Place size, float turn, const Matter& walls) {
    constexpr float kThick = 5;
    constexpr float kTooth = 2.7f;
    const auto raise = [&](float x, float near, float up, Place block) {
        // The place and the block are turned by the same angle, or the walls would come apart at
        // the corners.
        art.block(turned({x, near, up}, turn), block, walls, turn);
    };
    for (const float side : {-0.5f, 0.5f}) {
        raise(0, side * size.near, 0, {size.x, kThick, size.up});
        raise(side * size.x, 0, 0, {kThick, size.near, size.up});
        // Teeth and gaps are equally wide. On a wall of 54 they stand from -24.3 to 24.3, ten of
        // them, with half a gap at each end.
        for (float along = kTooth - size.x / 2; along < size.x / 2; along += 2 * kTooth)
            raise(along, side * size.near, size.up, {kTooth, kThick, kTooth});
        for (float along = kTooth - size.near / 2; along < size.near / 2; along += 2 * kTooth)
            raise(side * size.x, along, size.up, {kThick, kTooth, kTooth});
    }
}

void paling(Diorama& art, Place from, Place to) {
    constexpr int kPosts = 5;
    // Counts the spaces, so there is one post more, and both ends get one.
    for (int i = 0; i <= kPosts; ++i) {
        const Place post = from + (to - from) * (static_cast<float>(i) / kPosts);
        art.round(post, 0.5f, post + Place{0, 0, 4}, 0.5f, kTimber);
    }
    for (const float up : {1.6f, 3.2f}) art.round(from + Place{0, 0, up}, 0.35f, to + Place{0, 0, up}, 0.35f, kTimber);
}

void stakes(Diorama& art, Place from, Place to, float height) {
    const Place way = to - from;
    // The product of the way with itself is its squared length. 30 units make 11 spaces and 12
    // stakes about 2.73 apart, which is less than twice their thickness, so they close the row at
    // the foot.
    const int count = static_cast<int>(std::sqrt(way * way) / 2.7f);
    for (int i = 0; i <= count; ++i) {
        const Place foot = from + way * (static_cast<float>(i) / static_cast<float>(count));
        const Place top = foot + Place{0, 0, height * (0.9f + 0.2f * chance(i, count, 31))};
        art.round(foot, 1.4f, top, 1.3f, kTimber);
        art.round(top, 1.3f, top + Place{0, 0, 2.6f}, 0.1f, kTimber);
    }
}

void archway(Diorama& art, Place foot, float half, float height, const Matter& stones, const Matter& inside) {
    // The opening is a thin block with a flat disc at its top, whose upper half makes the arch.
    art.block(foot, {2 * half, 0.6f, height}, inside);
    art.round(foot + Place{0, -0.3f, height}, half, foot + Place{0, 0.3f, height}, half, inside);
    // Nine stones go over half a circle, 22.5 degrees apart. At the inner edge each has to cover
    // 0.39 of half and is 0.4 wide, so they just touch there and part further out.
    for (int i = 0; i <= 8; ++i) {
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / 8;
        const Place out{std::cos(angle), 0, std::sin(angle)};
        const Place from = foot + Place{0, 0.4f, height} + out * half;
        art.board(from, from + out * (0.34f * half), Place{-out.up, 0, out.x} * (0.2f * half), 1.6f, stones);
    }
    // The posts reach from 1 to 1.34 of half, as the stones of the arch do, so both meet in one
    // line.
    for (const float side : {-1.17f, 1.17f})
        art.block(foot + Place{side * half, 0.4f, 0}, {0.34f * half, 1.6f, height}, stones);
}

// Each step is 2 high and 3 narrower than the one below: a radius of 20 and a count of 4 give 20,
// 17, 14 and 11, with the top at 8. The radius must be more than 3 * (count - 1).
void steps(Diorama& art, float radius, int count, const Matter& matter) {
    for (int i = 0; i < count; ++i) {
        const auto step = static_cast<float>(i);
        art.round({0, 0, 2 * step}, radius - 3 * step, {0, 0, 2 * step + 2}, radius - 3 * step, matter);
    }
}

void house(Diorama& art, Place foot, Place size, float turn, const Matter& walls, const Matter& roof) {
    // Takes shares of the size: 0.5 for near is the front wall, 1 for up the top of the walls. The
    // foot is added after turning, so the house turns on the spot.
    const auto at = [&](float x, float near, float up) {
        return foot + turned({x * size.x, near * size.near, up * size.up}, turn);
    };
    const float rise = 0.66f * size.near;
    art.block(foot, size, walls, turn);
    art.block(at(0, 0, 1), {size.x, size.near, 0.9f * rise}, walls, turn, 1, 0);
    // A little shorter than the house, so the gables show at its ends, but broader, so that it has
    // eaves; it starts lower to hide the top of the walls.
    art.block(at(0, 0, 1) - Place{0, 0, 0.06f * size.up}, {0.96f * size.x, 1.2f * size.near, 1.16f * rise}, roof, turn,
              1, 0);
    const float window = 0.34f * size.up;
    art.block(at(-0.1f, 0.5f, 0), {0.16f * size.x, 0.6f, 0.6f * size.up}, kTimber, turn);
    for (const auto& [matter, larger] : {std::pair{kTimber, 0.9f}, {kWindow, 0.0f}}) {
        // What glows stands further out than its frame, or the larger frame would hide it.
        const float out = matter.glow > 0 ? 1 : 0.7f;
        const float width = 0.8f * window + larger;
        // Lowers the frame by half of what it is larger. With walls 10 high the pane goes from 4
        // to 7.4 and the frame from 3.55 to 7.85, so 0.45 shows above and below.
        const float low = 0.4f - 0.5f * larger / size.up;
        for (const float x : {-0.34f, 0.2f}) art.block(at(x, 0.5f, low), {width, out, window + larger}, matter, turn);
        for (const float side : {-0.5f, 0.5f}) art.block(at(side, 0, low), {out, width, window + larger}, matter, turn);
    }
    art.block(at(0.3f, -0.16f, 1), {0.09f * size.x, 0.09f * size.x, 1.1f * rise}, kRedTiles, turn);
}

// The turn is in radians here. The arms lie in the upright plane that faces the near side.
void sails(Diorama& art, Place hub, float size, float turn) {
    constexpr Matter kSails{{0xfffaf0, 0xd8c8ac, 0x7a6a54}};
    for (int i = 0; i < 4; ++i) {
        const float angle = turn + static_cast<float>(i) * std::numbers::pi_v<float> / 2;
        const Place way{std::cos(angle), 0, std::sin(angle)};
        // Square to the arm and scaled already, so it must not be multiplied by the size again.
        const Place aside = Place{-way.up, 0, way.x} * size;
        art.round(hub, 0.9f * size, hub + way * (25 * size), 0.6f * size, kTimber);
        // Each cloth is 5.4 long, which leaves gaps of 1 between them and ends at 24.2, just
        // before the tip of the arm. It lies to one side, from 0.4 to 4.8 beside the arm's middle.
        for (const float from : {6.0f, 12.4f, 18.8f})
            art.board(hub + way * (from * size) + aside * 2.6f, hub + way * ((from + 5.4f) * size) + aside * 2.6f,
                      aside * 2.2f, 0.5f * size, kSails);
    }
}

void windmill(Diorama& art, Place foot, float size, const Matter& roof, float turn) {
    const auto at = [&](float x, float near, float up) { return foot + Place{x, near, up} * size; };
    art.round(foot, 11 * size, at(0, 0, 9), 10.4f * size, kWall);
    art.round(at(0, 0, 9), 9.6f * size, at(0, 0, 36), 7 * size, kPlaster);
    art.round(at(0, 0, 36), 9 * size, at(0, 0, 50), 0, roof);
    art.block(at(0, 10.4f, 0), Place{5.4f, 1.4f, 9} * size, kHollow);
    art.block(at(3, 8, 19), Place{3, 1.6f, 4.6f} * size, kLamp);
    // The roof reaches 9 from the middle, so at 11.5 the sails pass in front of it.
    const Place hub = at(0, 11.5f, 35);
    art.round(at(0, 4, 35), 1.6f * size, hub, 1.8f * size, kTimber);
    // The radius is the length of the arms in sails; if one is changed, the other has to follow.
    art.turnAround(hub, 25 * size, [&] { sails(art, hub, size, turn); });
}

// gone is the share of one wave that has passed, so 0 and 1 look the same and the movement can be
// repeated.
void pennon(Diorama& art, Place top, Size size, const Ink& cloth, float gone) {
    const float start = 2 * std::numbers::pi_v<float> * gone;
    constexpr int kPieces = 15;
    const auto at = [&](int piece) {
        const float share = static_cast<float>(piece) / kPieces;
        // Adding the sine of start makes the first piece lie exactly at the pole, however far the
        // wave has gone. Without it the whole cloth would swing loose.
        return top + Place{share * size.width, 0.2f * size.width * (std::sin(6.6f * share - start) + std::sin(start)),
                           -0.56f * size.height};
    };
    art.stir(Stir::Kind::Flag, top, top + Place{size.width, 0, -1.1f * size.height}, top);
    for (int i = 0; i < kPieces; ++i) {
        // The cloth narrows to 0.72 of its height at the last piece. At the pole it hangs from
        // 0.06 to 1.06 of the height below the top, which the box told to stir encloses.
        const float narrower = 1 - 0.3f * static_cast<float>(i) / kPieces;
        art.board(at(i), at(i + 1), {0, 0, narrower * size.height / 2}, 0.4f, {cloth});
    }
}

void banner(Diorama& art, Place foot, float height, const Ink& cloth) {
    const Place top = foot + Place{0, 0, height};
    art.round(foot, 0.02f * height, top, 0.018f * height, kTimber);
    pennon(art, top, {0.62f * height, 0.42f * height}, cloth);
    art.ball(top, {1, 1, 1}, kGilt);
}

// The hull lies along x around the origin and is lowered by below. What comes under the ground
// that way isn't drawn, so the ship seems to lie in water.
void hull(Diorama& art, Place size, float below) {
    constexpr Matter kPlanks{{0xd89c60, 0x8c5a30, 0x301a0c}};
    constexpr Matter kDeck{{0xe0b888, 0xa87c50, 0x4a3018}};
    constexpr int kRibs = 22;
    constexpr int kStrakes = 5;
    // Goes from -1 at the first rib to exactly 1 at the last. It must not go beyond, as the width
    // takes the root of 1 - share * share.
    const auto shareOf = [](int rib) { return 2 * static_cast<float>(rib) / kRibs - 1; };
    const auto at = [&](int rib, float up, float side) {
        const float share = shareOf(rib);
        const float half = size.near * std::sqrt(1 - share * share);
        // The fourth power leaves the middle nearly level and lifts both ends, up to 2.15 times
        // the height.
        const float high = size.up * (1 + 1.15f * share * share * share * share);
        // The sides lean outwards, from 0.7 of the breadth at the bottom to all of it at the top.
        return Place{size.x * share, side * half * (0.7f + 0.3f * up), high * up - below};
    };
    for (int rib = 0; rib < kRibs; ++rib) {
        // The deck's block is set by its middle, so it is half a space further on than the rib.
        const float middle = shareOf(rib) + 1.0f / kRibs;
        const float half = size.near * std::sqrt(1 - middle * middle);
        // 1.7 of half is somewhat less than the full breadth of 2, so the deck stays between the
        // planks.
        art.block({size.x * middle, 0, -below}, {2 * size.x / kRibs, 1.7f * half, 0.5f * size.up}, kDeck);
        for (const float side : {-1.0f, 1.0f}) {
            for (int strake = 0; strake < kStrakes; ++strake) {
                const float low = static_cast<float>(strake) / kStrakes;
                // Half the height of a plank: added once it gives the middle, and the board
                // reaches as far again to both sides. So each plank meets the next one.
                const Place rise = (at(rib, low + 1.0f / kStrakes, side) - at(rib, low, side)) * 0.5f;
                // Every other plank is thinner by 0.3, so their edges catch light and shadow.
                art.board(at(rib, low, side) + rise, at(rib + 1, low, side) + rise, rise,
                          2.2f - 0.3f * static_cast<float>(strake % 2), kPlanks);
            }
            art.round(at(rib, 1, side), 1.1f, at(rib + 1, 1, side), 1.1f, kTimber);
        }
    }
}

void tent(Diorama& art, Place foot, float size, const Ink& cloth) {
    const auto at = [&](float x, float near, float up) { return foot + Place{x, near, up} * size; };
    // The second ink of the stripes is the cloth's own, merely darker, so they look like seams.
    const Ink seams{cloth.middle, mixed(cloth.middle, cloth.dark, 0.4f), cloth.dark};
    const Place tip = at(0, 0, 1.5f);
    art.round(foot, 1.12f * size, at(0, 0, 0.34f), 0.88f * size, {cloth, Kind::Stripes, 0, seams});
    art.round(at(0, 0, 0.34f), 0.88f * size, tip, 0.1f * size, {cloth, Kind::Stripes, 0, seams});
    // Its poles cross at the top.
    ring(6, [&](int, float turn) {
        // Each pole starts inside the cloth below the tip and leans out above it, so its lower
        // part is hidden.
        art.round(tip - Place{0, 0, 0.2f * size}, 0.04f * size, tip + around(turn, 0.2f * size, 0.3f * size),
                  0.035f * size, kTimber);
    });
    // The cloth is drawn back on both sides of the way in.
    art.round(at(0, 0.68f, 0), 0.46f * size, at(0, 0.5f, 0.86f), 0.02f * size, kHollow);
    for (const float side : {-1.0f, 1.0f})
        art.round(at(side * 0.44f, 1, 0), 0.12f * size, at(side * 0.04f, 0.58f, 0.88f), 0.05f * size, {cloth});
}

void pavilion(Diorama& art, Place foot, float size, const Ink& cloth) {
    const Matter stripes{cloth, Kind::Stripes};
    const Place eaves = foot + Place{0, 0, 0.8f * size};
    art.round(foot, 0.86f * size, eaves, 0.74f * size, stripes);
    // The roof is made of two parts that share a radius of 0.42. The lower one is flatter than the
    // upper, which gives the roof its inward bend.
    art.round(eaves, 0.9f * size, eaves + Place{0, 0, 0.5f * size}, 0.42f * size, stripes);
    art.round(eaves + Place{0, 0, 0.5f * size}, 0.42f * size, eaves + Place{0, 0, 1.25f * size}, 0, stripes);
    art.block(foot + Place{0, 0.82f * size, 0}, {0.36f * size, 0.8f, 0.66f * size}, kHollow);
    // The roof ends at 1.25, so the pole begins a little inside it and leaves no gap.
    const Place tip = eaves + Place{0, 0, 1.2f * size};
    art.round(tip, 0.25f, tip + Place{0, 0, 0.6f * size}, 0.25f, kTimber);
    pennon(art, tip + Place{0, 0, 0.6f * size}, {0.7f * size, 0.4f * size}, cloth);
}

namespace {

/// Broad above its foot, and bent by the wind.
void tongue(Diorama& art, Place foot, float thick, float high, const Matter& light) {
    // The three parts have the same place and thickness where they meet, so the tongue has no
    // steps.
    const Place belly = foot + Place{-0.06f * high, 0, 0.3f * high};
    const Place neck = foot + Place{0.05f * high, 0, 0.66f * high};
    art.round(foot, 0.6f * thick, belly, thick, light);
    art.round(belly, thick, neck, 0.5f * thick, light);
    art.round(neck, 0.5f * thick, foot + Place{0.2f * high, 0, high}, 0.05f, light);
}

// With a glow of 1 the light is at least 1.2, which shows the light ink in full, in shadow as
// well. Nor does snow lie on it.
constexpr Matter kEdge{{0xff8a28, 0xf4581c, 0xd03a10}, Kind::Plain, 1};
constexpr Matter kFlame{{0xffc440, 0xffa428, 0xf88418}, Kind::Plain, 1};
constexpr Matter kCore{{0xffffe4, 0xfff4b0, 0xffe070}, Kind::Plain, 1};

}  // namespace

void flames(Diorama& art, Place foot) {
    art.stir(Stir::Kind::Flame, foot - Place{5, 0, 0}, foot + Place{5, 0, 13}, foot);
    // What is hotter burns before what is less so: it would be hidden inside.
    for (const auto& [at, high] : Sizes{{{0, 0, 0}, 13}, {{-2.2f, 0.4f, 0}, 8.4f}, {{2.3f, 0.6f, 0}, 7.6f}}) {
        // For the tongue of 13 the thicknesses are 2.6, 1.8 and 1, set 0, 1.6 and 2.8 forward. So
        // their fronts lie at 2.6, 3.4 and 3.8, and each inner colour shows before the outer one.
        tongue(art, foot + at, 0.2f * high, high, kEdge);
        tongue(art, foot + at + Place{0, 1.6f, 0}, 0.14f * high, 0.7f * high, kFlame);
        tongue(art, foot + at + Place{0, 2.8f, 0}, 0.08f * high, 0.42f * high, kCore);
    }
    for (const Place spark : {Place{2.6f, 0, 14.4f}, Place{-1.8f, 0, 12}, Place{4.6f, 0, 10.6f}, Place{0.8f, 0, 17}})
        art.ball(foot + spark, {0.4f, 0.4f, 0.5f}, kFlame);
}

void campfire(Diorama& art, Place foot) {
    ring(8, [&](int, float turn) {
        art.ball(foot + around(turn, 4.4f, 0), {1.4f, 1.4f, 1.2f}, kCrag);
        // The embers glow like the edge of the flames and are turned a little, so they show
        // between the stones.
        art.ball(foot + around(turn + 0.06f, 2.8f, 0), {0.9f, 0.9f, 0.7f}, kEdge);
    });
    // Both logs go through the same middle, mirrored, and so lie crossed.
    for (const float x : {-2.4f, 2.4f})
        art.round(foot + Place{x, 1, 0}, 0.9f, foot + Place{-x, -1, 2.4f}, 0.8f, kTimber);
    flames(art, foot + Place{0, 0, 1});
}

void tree(Diorama& art, Place foot, float size, const Matter& leaves) {
    art.round(foot, 0.07f * size, foot + Place{0, 0, 0.5f * size}, 0.05f * size, kTimber);
    art.crown(foot + Place{0, 0, 0.66f * size}, Place{0.36f, 0.36f, 0.36f} * size, leaves);
}

void trees(Diorama& art, Sizes all) {
    for (const auto& [foot, size] : all) tree(art, foot, size);
}

void firs(Diorama& art, Sizes all) {
    for (const auto& [foot, size] : all) {
        // Each cone is 0.42 high and the next begins 0.26 above its foot, so they overlap by 0.16.
        // The upper ones are narrower, and the last ends at 1.04 of the size.
        for (const float up : {0.1f, 0.36f, 0.62f})
            art.round(foot + Place{0, 0, up * size}, (0.34f - 0.3f * up) * size,
                      foot + Place{0, 0, (up + 0.42f) * size}, 0, kFirs);
    }
}

void palm(Diorama& art, Place foot, float size) {
    constexpr Matter kFronds{{0xc4dc70, 0x5c9440, 0x1c3c1c}};
    const Place bend = foot + Place{0.08f, 0, 0.6f} * size;
    const Place top = foot + Place{0.24f, 0, 1.1f} * size;
    art.round(foot, 0.08f * size, bend, 0.065f * size, kTimber);
    art.round(bend, 0.065f * size, top, 0.05f * size, kTimber);
    ring(9, [&](int, float turn) {
        // Each leaf rises, bends over, and hangs down in a point.
        constexpr std::array<std::pair<float, float>, 5> kWay{
            {{0, 0}, {0.16f, 0.1f}, {0.33f, 0.09f}, {0.47f, -0.03f}, {0.55f, -0.2f}}};
        constexpr std::array kHalf{0.05f, 0.075f, 0.06f, 0.032f};
        const auto at = [&](size_t step) {
            return top + around(turn, kWay.at(step).first * size, kWay.at(step).second * size);
        };
        // Four boards join the five places of kWay, so it must have one entry more than kHalf. A
        // quarter turn further on is level and square to the leaf, which makes it lie flat.
        for (size_t i = 0; i < kHalf.size(); ++i)
            art.board(at(i), at(i + 1), around(turn + 0.25f, kHalf.at(i) * size, 0), 0.03f * size, kFronds);
    });
}

// The goose looks along x. Its body is 6 thick and has its middle 6 up, so it rests on the foot.
void goose(Diorama& art, Place foot, bool flaps) {
    constexpr Matter kDown{{0xffffff, 0xece6dc, 0x9498a8}};
    art.ball(foot + Place{0, 0, 6}, {10, 6, 6}, kDown);
    art.round(foot + Place{-7, 0, 7}, 4, foot + Place{-13, 0, 11}, 0.6f, kDown);
    art.round(foot + Place{7, 0, 8}, 2.6f, foot + Place{10, 0, 20}, 1.8f, kDown);
    art.ball(foot + Place{10.6f, 0, 21}, {3, 2.6f, 2.6f}, kDown);
    art.round(foot + Place{13, 0, 20.6f}, 1.5f, foot + Place{17.6f, 0, 19.6f}, 0.3f, {ink::kAmber});
    if (!flaps) return;
    // Wings are added for a flapping goose alone; they go up, back and outwards, one on each side.
    for (const float side : {-1.0f, 1.0f})
        art.round(foot + Place{1, 4 * side, 9}, 3, foot + Place{-7, 12 * side, 21}, 1, kDown);
}

}  // namespace diorama

/*
 * Draws the emblems of goods, signals and tools. Most functions lay down a shadow if the thing
 * stands on something, then give show a lambda that fills a Sculpture in units where things reach
 * about 10 to 13 from the middle. Parts that occur in several emblems, such as boots, folded
 * sheets and hanging blocks, have helpers that take a Place. Flat painting goes straight to the
 * brush: before show it lies behind the carving, after it on top. Dyes and reliefs work in the
 * coordinates of their own body.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/carving/Carving.h"
#include "sandbox/painter/carving/Jewels.h"

using namespace carving;
using sculpture::between;
using sculpture::colour;
using sculpture::rise;
using sculpture::Turn;

namespace emblem {

namespace {

void putBoot(Sculpture& things, const Place& place) {
    Body& body = things.add(place, leather(0x7a4420));
    // Creases in the shaft alone: none below 1, full from 4 upwards, so the foot stays smooth.
    body.relief = [](const Vector& at) { return 0.12f * std::sin(3 * at.y + at.x) * rise(1, 4, at.y); };
    const Chisel cut(body);
    cut.limb({-1.6f, 4.5f, 0}, {-1.8f, -3.4f, 0}, 2.3f, 2.1f);
    // The number given to add rounds the joint: wide where the shaft runs into the foot, narrow at
    // the heel.
    cut.add(1.6f).ball({1.4f, -4.6f, 0}, {4.4f, 1.9f, 2.1f});
    cut.add(0.6f).ball({-1.8f, -4.4f, 0}, {2.2f, 2.2f, 2.1f});
    // Cuts the foot flat at -6.2, just where the middle of the sole is.
    cut.carve(0.1f).slab({0, -8.2f, 0}, {9, 2, 5}, 0.1f);
    Body& sole = things.add(place, leather(0x2a1810));
    Chisel(sole).ball({1.2f, -6.2f, 0}, {4.9f, 0.7f, 2.4f});
    Chisel(sole).slab({-2.2f, -6.7f, 0}, {1.7f, 0.8f, 1.9f}, 0.4f);
    Body& cuff = things.add(place, cloth(0xe4d4b4));
    Chisel(cuff).ring({-1.6f, 5.2f, 0}, {2.2f, 1.5f, 2.2f}, 0.9f);
    Body& strap = things.add(place, leather(0x3c2012));
    Chisel(strap).ring({-1.7f, 0.4f, 0}, {2.25f, 0.55f, 2.15f}, 0.3f);
    Body& buckle = things.add(place, metal(kGold));
    Chisel(buckle).slab({-1.2f, 0.4f, 2.5f}, {0.8f, 0.8f, 0.3f}, 0.2f);
}

void putWing(Sculpture& things, const Place& place) {
    Body& wing = things.add(place, cloth(0xf1f3f6));
    for (int i = 0; i < 4; ++i) {
        const auto step = static_cast<float>(i);
        // From top to bottom the feathers get shorter, 5.2 to 2.8, and flatter, 32 to 5 degrees.
        // Each lies 0.5 in front of the one above, so that they overlap like real ones.
        Chisel(wing).ball({-3.6f - 0.5f * step, 5.2f - 2.1f * step, 0.5f * step}, {5.2f - 0.8f * step, 1.25f, 0.6f},
                          {0, 0, 32 - 9 * step});
    }
}

/// Folded twice; `dye` colours the whole sheet, whose middle is 0.
void foldedSheet(Sculpture& things, const Place& place, const Body::Dye& dye) {
    constexpr float kPart = 3.5f;
    constexpr float kFold = 20;
    // A part that is turned by the fold looks narrower: 7 * cos 20 = 6.58. With the middles that
    // far apart, the edges meet at the folds.
    const float wide = 2 * kPart * std::cos(kFold * kCircle / 360);
    for (const int part : {-1, 0, 1}) {
        const float aside = part == 0 ? kFold : -kFold;
        Body& sheet = things.add(place.at({static_cast<float>(part) * wide, 0, 0}, {aside, 0, 0}), cloth(0xe6d2a4));
        sheet.dye = [dye, part](const Vector& at, Stuff& stuff) {
            // Back to the flat sheet, where each part is 7 wide and x runs from -10.5 to 10.5. So
            // a drawing goes on across the folds. The dye is kept by value, since the body uses it
            // after this call.
            dye({at.x + 2 * kPart * static_cast<float>(part), at.y, 0}, stuff);
        };
        Chisel(sheet).slab({}, {kPart, 7.6f, 0.16f}, 0.05f);
    }
}

void pin(Sculpture& things, const Place& tip, float size) {
    Body& body = things.add(tip, glass(0xb8241e));
    // The point is at the place itself, and the pin widens from there to its head, 2.6 sizes
    // higher.
    Chisel(body).limb({0, 0.3f * size, 0}, {0, 2.6f * size, 0}, 0.12f * size, size);
    Body& dot = things.add(tip, cloth(0xf4ead6));
    // It reaches 1.2 sizes forward and the head 1, so the dot stands out.
    Chisel(dot).ball({0, 2.6f * size, 0.75f * size}, 0.45f * size);
}

void block(Sculpture& things, const Place& place, float size) {
    Body& stone = things.add(place, leather(0xa79c88));
    Chisel(stone).slab({}, {size, 0.8f * size, size}, 0.25f);
    Body& string = things.add(place, leather(0xc79d5b));
    Chisel(string)
        .slab({}, {size + 0.15f, 0.85f * size, 0.3f}, 0.1f)
        .slab({}, {0.3f, 0.85f * size, size + 0.15f}, 0.1f);
    for (const float side : {-1.0f, 1.0f})
        Chisel(string).limb({side * 0.8f * size, 0.8f * size, 0}, {0, 2 * size, 0}, 0.22f, 0.22f);
}

void beam(const Chisel& chisel, const Vector& from, const Vector& to, float thick) {
    const Vector way = to - from;
    // The angle from upright, in degrees. Depth counts for the length but not for the angle, so
    // both ends need the same z. From {-4, 0} to {3, 7.6} it leans by 42.6 degrees and is 10.3
    // long.
    const float lean = std::atan2(way.x, way.y) * 360 / kCircle;
    chisel.slab((from + to) * 0.5f, {thick, way.length() / 2, thick}, 0.2f, {0, 0, lean});
}

}  // namespace

void grainSack(Brush& brush) {
    shadow(brush, 93, 36);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -2, 0}, {0, 12, 0});
        putSack(things, place, cloth(0xc9a76e), leather(0x6a3c1a));
        // The second place is told within the first, so the ears fan out from one point in the
        // neck, each starting 2 away from it.
        for (const float lean : {-38.0f, 38.0f, -13.0f, 13.0f})
            putEar(things, place.at({0, 5, 0}, {0, 0, lean}).at({0, 2, 0}), 0.62f);
    });
}

void coinPouch(Brush& brush) {
    shadow(brush, 93, 36);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -2, 0}, {0, 12, 0});
        putSack(things, place, leather(0x8f211c), metal(kGold));
        // The middle coin is 1 higher and lies in front; the other two lean outwards behind it.
        for (const float side : {-1.0f, 1.0f, 0.0f})
            putCoin(
                things,
                place.at({side * 2.7f, 7.6f - std::abs(side), side == 0 ? 0.6f : -0.8f}, {side * -14, -14, side * 16}),
                3.1f);
    });
}

void gemPouch(Brush& brush) {
    shadow(brush, 93, 40);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -2.4f, 0}, {0, 12, 0});
        putSack(things, place, leather(0x5e2c8c), metal(kSilver));
        struct Stone {
            Vector at;
            float lean;
            float size;
        };
        // Some lie beside it.
        for (const Stone& stone :
             {Stone{{-4, 8.4f, -0.4f}, -26, 4.2f}, Stone{{4, 8.4f, -0.4f}, 26, 4.2f}, Stone{{0, 10.2f, 1.4f}, 0, 4.8f},
              Stone{{-8.4f, -8, 3.4f}, -12, 3}, Stone{{8.6f, -8, 3}, 14, 2.8f}})
            putBrilliant(things, place.at(stone.at, {0, 16, stone.lean}), stone.size, kDiamond);
    });
}

void firePot(Brush& brush) {
    shadow(brush, 92, 34);
    // Painted before the pot, which then hides its foot. The box begins above the picture, at -8,
    // and ends at 52, behind the rim.
    brush.within({24, -8, 52, 60}, [&] { flame(brush); });
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -4.4f, 0}, {0, 12, 0});
        Body& pot = things.add(place, leather(0x9c4a2a));
        // Pairs of radius and height, from the bottom up: the belly is widest at -0.6, where the
        // iron band goes, then come a neck and a lip.
        Chisel(pot).shape(
            {}, 10,
            turned(
                {{3.4f, -6.4f}, {6.6f, -4}, {8, -0.6f}, {7, 2.6f}, {5, 4.4f}, {5.2f, 5}, {6.2f, 5.4f}, {6.2f, 6.4f}}));
        // A shallow opening down to 4.6 is enough, as the pot is seen from slightly above.
        Chisel(pot).carve(0.2f).cone({0, 6.4f, 0}, {4.8f, 1.8f, 4.8f}, 1.1f, 0);
        Body& band = things.add(place, metal(kIron));
        Chisel(band).ring({0, -0.6f, 0}, {8, 0.8f, 8}, 0.35f);
    });
}

void waterBucket(Brush& brush) {
    shadow(brush, 92, 32);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -2.4f, 0}, {0, 24, 0});
        Body& wood = things.add(place, leather(0x8a5426));
        wood.dye = [](const Vector& at, Stuff& stuff) {
            // Sixteen staves around. The value is whole in the middle of a stave and halfway
            // between two numbers at a seam.
            const float stave = std::atan2(at.x, at.z) / kCircle * 16;
            const float edge = std::abs(stave - std::round(stave));
            const float number = std::floor(stave + 0.5f);
            // At a seam the wood falls to 0.35 of its colour and is back to full at a tenth of a
            // stave from it. The number shifts the sine, so that neighbouring staves differ in
            // tone.
            stuff.colour = stuff.colour * (between(0.35f, 1, rise(0.5f, 0.4f, edge)) *
                                           (1 + 0.14f * std::sin(7 * number + at.y * 0.7f)));
        };
        Chisel(wood).cone({0, -0.8f, 0}, {5.8f, 6.2f, 5.8f}, 1.3f, 0.1f);
        // The hollow goes down to 2, and the water begins there, so the bucket needn't be hollow
        // further below.
        Chisel(wood).carve().cone({0, 5, 0}, {6.4f, 3, 6.4f}, 1.1f, 0);
        Body& iron = things.add(place, metal(kSteel));
        Chisel(iron).ring({0, 3.2f, 0}, {7.3f, 0.9f, 7.3f}, 0.3f).ring({0, -4.4f, 0}, {6.3f, 0.9f, 6.3f}, 0.3f);
        Chisel(iron).ring({0, 5, 0}, {7.7f, 0.5f, 7.4f}, 0.4f, {0, 78, 0});
        Body& water = things.add(place, glass(0x3f96c8));
        Chisel(water).cone({0, 3, 0}, {6.7f, 1, 6.7f}, 1.03f, 0);
    });
}

void trail(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {0, 14, -4});
        foldedSheet(things, place, [](const Vector& at, Stuff& stuff) {
            const float way = -3.4f + 2.2f * std::sin(at.x * 0.42f + 0.6f);
            // Dashes of 1.2 with gaps of 0.8. The 30 keeps the number positive, since fmod would
            // otherwise return negative rests left of the middle and join the dashes. The path
            // stops at 5, short of the cross.
            if (std::abs(at.y - way) < 0.5f && std::fmod(at.x + 30, 2.0f) < 1.2f && at.x < 5)
                stuff.colour = colour(0x6a3414);
            // Where the ways from 6.4 and 2.6 are equally long, the place is on one of two
            // diagonals. The second test ends the arms at 2.3.
            const bool isCross =
                std::abs(std::abs(at.x - 6.4f) - std::abs(at.y - 2.6f)) < 0.75f && std::abs(at.y - 2.6f) < 2.3f;
            if (isCross) stuff.colour = colour(0xa8221c);
        });
    });
}

void map(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {0, 14, -4});
        foldedSheet(things, place, [](const Vector& at, Stuff& stuff) {
            // The sine shifts the oval sideways with height, which makes an uneven coast. Between
            // 4.7 and 5.2 it is painted darker as a shore.
            const float land = std::hypot(at.x + 3 + 1.2f * std::sin(at.y), (at.y + 0.4f) * 1.2f);
            if (land < 5.2f) stuff.colour = colour(land < 4.7f ? 0x7f9c4a : 0x4c5f2c);
            // After the land, so that the river crosses it.
            if (std::abs(at.y + 5 - 1.2f * std::sin(at.x * 0.8f)) < 0.4f) stuff.colour = colour(0x4b86ac);
        });
        pin(things, place.at({5, -3, 0.6f}, {0, -6, 8}), 2.7f);
    });
}

void warHorn(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const std::vector<Vector> way{{-10.4f, 6.8f, 0}, {-8, -0.6f, 0}, {-1.4f, -4.8f, 0}, {4.6f, -0.8f, 2.8f}};
        Body& bone = things.add(Place(), leather(0xe6d3ac));
        Chisel(bone).add(0.3f).lock(way, 0.9f, 4.3f, 16);
        Body& gold = things.add(Place(), metal(kGold));
        // The horn ends turned towards the viewer, so its mouth gets a place of its own along that
        // direction. Rim and dark inside share it and stay in line.
        const Place bell = Place::along({5.2f, -0.2f, 3.4f}, {0.8f, 0.34f, 0.7f});
        Chisel(gold, bell).ring({0, 2.2f, 0}, {4.4f, 0.9f, 4.4f}, 0.6f);
        // One body can be carved from different places; the band only needs another chisel.
        Chisel(gold, Place::along({-5.4f, -2.9f, 0}, {1, -0.6f, 0})).ring({}, {2.2f, 0.8f, 2.2f}, 0.6f);
        Chisel(gold).limb({-10.4f, 6.8f, 0}, {-10.8f, 8.4f, 0}, 1.1f, 1.4f);
        Body& dark = things.add(bell, cloth(0x2a1a10));
        // A dark plug stands in for the inside, so the bone isn't hollowed.
        Chisel(dark).cone({0, 2, 0}, {4.1f, 2.6f, 4.1f}, 1, 0.2f);
    });
}

void signalHorn(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, 0, 0}, {-14, 4, 0});
        Body& brass = things.add(place, metal(kGold));
        Chisel(brass).ring({-1, 1.6f, 0}, {5.6f, 1, 5.6f}, 1, {0, 90, 0});
        Chisel(brass).add(0.3f).lock({{-11, -4, 1}, {-1, -4, 1}, {5, -4, 1.6f}}, 0.8f, 1.3f, 5);
        Chisel(brass).shape({7.8f, -3.8f, 2}, 7, turned({{1.2f, -3}, {1.7f, -0.6f}, {2.8f, 1.6f}, {4.6f, 3.2f}}),
                            {0, 0, 84});
        // Leaning by 84 degrees turns the flare's height of 3.2 into a way to the right: 7.8 + 3.2
        // = 11 at about -3.5, and there the rim goes.
        Chisel(brass).ring({10.9f, -3.5f, 2}, {4.6f, 0.5f, 4.6f}, 0.45f, {0, 0, 84});
        Body& string = things.add(place, cloth(kRed));
        Chisel(string).lock({{-7, -4.6f, 1.4f}, {-5, -9, 1.8f}, {1, -9, 1.8f}, {3.4f, -5, 1.8f}}, 0.5f, 0.5f, 8);
    });
}

void trumpet(Brush& brush) {
    show(brush, [](Sculpture& things) {
        // The turn about the upright comes first and the lean within it, so the profile can be
        // told along the trumpet's own length.
        const Place place = Place().at({}, {-16, 0, 0}).at({}, {0, 0, 58});
        Body& brass = things.add(place, metal(kGold));
        Chisel(brass).shape({}, 14, turned({{1.3f, -12}, {0.7f, -11}, {0.8f, 2}, {1.2f, 6}, {2.4f, 9}, {4.4f, 11.4f}}));
        Chisel(brass).ring({0, 11.3f, 0}, {4.4f, 0.5f, 4.4f}, 0.45f);
        Body& dark = things.add(place, cloth(0x4a2a0c));
        // It ends at 11.6, a little beyond the bell's 11.4, and so covers the metal and looks like
        // an opening.
        Chisel(dark).cone({0, 11, 0}, {3.8f, 0.6f, 3.8f}, 1.05f, 0);
        Body& sheet = things.add(place, cloth(0xa4201c));
        sheet.relief = [](const Vector& at) { return 0.6f * std::sin(0.9f * at.y); };
        Chisel(sheet).plate({4.2f, -2, 0},
                            {{-3.6f, 6}, {4.6f, 5.4f}, {2.4f, 3}, {4.6f, 0}, {2.4f, -3}, {4.6f, -6}, {-3.6f, -6}},
                            0.25f, 0.1f);
    });
}

void drum(Brush& brush) {
    shadow(brush, 92, 40);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -2.6f, 0}, {0, 26, 0});
        Body& body = things.add(place, leather(kRed));
        Chisel(body).cone({0, -0.5f, 0}, {8.5f, 5.5f, 8.5f}, 1, 0.1f);
        Body& skin = things.add(place, cloth(0xefe2c4));
        Chisel(skin).cone({0, 5.2f, 0}, {8.3f, 0.4f, 8.3f}, 1, 0.2f);
        Body& hoops = things.add(place, metal(kGold));
        for (const float y : {5.0f, -5.4f}) Chisel(hoops).ring({0, y, 0}, {8.7f, 0.9f, 8.7f}, 0.5f);
        Body& cords = things.add(place, cloth(0xf4ead0));
        constexpr int kCords = 12;
        for (int i = 0; i < kCords; ++i) {
            const auto at = [](int step, float y) {
                // Twice as many steps as cords: even ones are at the upper hoop, odd ones at the
                // lower.
                const float turn = kCircle * static_cast<float>(step) / (2 * kCords);
                return Vector{8.9f * std::sin(turn), y, 8.9f * std::cos(turn)};
            };
            Chisel(cords).limb(at(2 * i, 4.4f), at(2 * i + 1, -4.8f), 0.28f, 0.28f);
            // Each pair ends where the next one begins. The last ends at step 24, a full turn and
            // thus step 0, which closes the zigzag.
            Chisel(cords).limb(at(2 * i + 1, -4.8f), at(2 * i + 2, 4.4f), 0.28f, 0.28f);
        }
        Body& sticks = things.add(place, leather(0xa8703a));
        for (const float side : {-1.0f, 1.0f}) {
            Chisel(sticks).limb({side * 1.6f, 6.4f, 1.5f}, {side * 8.6f, 13, -4}, 0.5f, 0.6f);
            Chisel(sticks).ball({side * 1.4f, 6.4f, 1.7f}, 1.05f);
        }
    });
}

void boots(Brush& brush) {
    shadow(brush, 92, 40);
    show(brush, [](Sculpture& things) {
        putBoot(things, Place().at({-3.4f, 1.8f, -3}, {20, 12, 0}));
        // The second boot has the same turn but stands lower and nearer, so it overlaps the first.
        putBoot(things, Place().at({2.6f, -2.4f, 2}, {20, 12, 0}));
    });
}

void wingedBoots(Brush& brush) {
    shadow(brush, 92, 36);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({2.6f, -1.4f, 0}, {20, 12, 0});
        putBoot(things, place);
        // In the boot's own place, so that it turns along, and just in front of the shaft, which
        // is about 2.3 thick.
        putWing(things, place.at({-1, 1.6f, 2.6f}));
    });
}

void bread(Brush& brush) {
    shadow(brush, 78, 44);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, -0.6f, 0}, {0, 24, 0}).at({}, {-16, 0, 0});
        Body& loaf = things.add(place, leather(0xb8702c));
        loaf.dye = [](const Vector& at, Stuff& stuff) {
            // The distance to the nearest cut. They are 5.2 apart and slant, because z moves them
            // by 0.55.
            const float cut = std::abs(std::remainder(at.x + 0.55f * at.z + 0.4f, 5.2f));
            // Pale crumb shows near a cut, fades out towards the sides and is limited to the upper
            // half.
            const float open = rise(1.1f, 0.5f, cut) * rise(4.2f, 3, std::abs(at.z)) * rise(0.5f, 2, at.y);
            stuff.colour = stuff.colour.towards(colour(0xf0cf8e), open) * between(1, 0.62f, rise(2, -3, at.y));
        };
        loaf.relief = [](const Vector& at) {
            // The same lines as in the dye; the numbers must stay equal, or grooves and crumb
            // would part.
            return -0.5f * rise(1.3f, 0.2f, std::abs(std::remainder(at.x + 0.55f * at.z + 0.4f, 5.2f)));
        };
        Chisel(loaf).ball({}, {10.6f, 5.4f, 6.4f});
    });
}

void whiteFlag(Brush& brush) {
    show(brush, [](Sculpture& things) {
        Body& pole = things.add(Place(), leather(kWood));
        Chisel(pole).limb({-9.6f, -12, 0}, {-9.6f, 10.4f, 0}, 0.75f, 0.75f);
        Body& knob = things.add(Place(), metal(kGold));
        Chisel(knob).ball({-9.6f, 11, 0}, 1.3f);
        Body& sheet = things.add(Place(), cloth(0xf2efe6));
        sheet.relief = [](const Vector& at) {
            // Still at the pole and full from -3 on, so the cloth seems to be fastened at its left
            // edge.
            return 0.9f * std::sin(0.62f * at.x + 0.1f * at.y) * rise(-9, -3, at.x);
        };
        Chisel(sheet).plate(
            {0.8f, 2.6f, 0},
            {{-10, 7}, {-4, 6}, {3, 7.6f}, {10, 6.2f}, {10.4f, -6.6f}, {3, -5.6f}, {-4, -7.4f}, {-10, -6.4f}}, 0.3f,
            0.1f);
    });
    // The dove of peace carries a twig.
    brush.within({6, -4, 92, 92}, [&] {
        // The twig comes first, then the body and at last the wing, each over the one before, so
        // the beak covers the twig's end.
        brush.bend({{{36, 34}, {28, 38}, {22, 46}}}).line(ink::kLeaf.middle, 3);
        for (const Point at : {Point{31, 41}, Point{22, 38}, Point{21, 48}})
            brush.ellipse(at, 4, 3).fill(ink::kLeaf.middle);
        brush
            .curve({{34, 33},
                    {40, 27},
                    {48, 31},
                    {56, 39},
                    {70, 40},
                    {88, 32},
                    {84, 42},
                    {88, 50},
                    {72, 50},
                    {58, 57},
                    {46, 52},
                    {41, 40}})
            .fillDown(0x4a74b4, 0x2a4a86);
        brush.curve({{50, 40}, {54, 24}, {70, 14}, {76, 18}, {72, 30}, {66, 42}, {56, 47}})
            .fillDown(0x6f96cf, 0x34589a);
    });
}

void redBanner(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({}, {-10, 0, 0});
        Body& pole = things.add(place, leather(kWood));
        Chisel(pole).limb({0, -12, -0.8f}, {0, 11, -0.8f}, 0.7f, 0.7f).limb({-9, 9.4f, 0}, {9, 9.4f, 0}, 0.75f, 0.75f);
        Body& knobs = things.add(place, metal(kGold));
        Chisel(knobs).ball({-9.8f, 9.4f, 0}, 1.2f).ball({9.8f, 9.4f, 0}, 1.2f).ball({0, 11.6f, -0.4f}, 1.1f);
        Body& sheet = things.add(place, cloth(0xa4201c));
        sheet.relief = [](const Vector& at) {
            // Here the cloth hangs from above, so the folds start near the bar and are full at -6.
            return 0.75f * std::sin(0.85f * at.x + 0.12f * at.y) * rise(10, -6, at.y);
        };
        sheet.dye = [](const Vector& at, Stuff& stuff) {
            // Replaces the whole stuff and not just its colour, so that the two stripes shine like
            // metal.
            if (std::abs(std::abs(at.x) - 7) < 0.35f) stuff = metal(kGold);
        };
        Chisel(sheet).plate(
            {0, 0, 0.2f}, {{-8, 9.2f}, {8, 9.2f}, {8, -9}, {4, -6.4f}, {0, -9.8f}, {-4, -6.4f}, {-8, -9}}, 0.35f, 0.1f);
        for (const float side : {-1.0f, 1.0f}) {
            // The blades are crossed at depths of 0.7 and 1.3. Being 0.5 thick, they pass each
            // other without merging.
            Body& blade = things.add(place.at({0, 1.6f, 1 + 0.3f * side}, {0, 0, side * 42}), metal(0xf0dca0));
            Chisel(blade).slab({0, 0.8f, 0}, {0.7f, 5, 0.25f}, 0.1f).slab({0, -2.4f, 0}, {2, 0.5f, 0.3f}, 0.1f);
        }
    });
}

void rope(Brush& brush) {
    show(brush, [](Sculpture& things) {
        Body& coil = things.add(Place().at({0, -0.6f, 0}, {-10, 60, 0}), leather(0xb8894a));
        coil.relief = [](const Vector& at) {
            // Strands that wind around the coil. 34 is a whole number, so they go on where the
            // angle jumps behind. Height and radius shift them, which makes them slant.
            return 0.3f * std::sin(std::atan2(at.x, at.z) * 34 + 2.6f * at.y + 2 * std::hypot(at.x, at.z));
        };
        // Three outer turns and two inner ones, whose heights lie between those of the outer.
        for (const auto& [y, far] : {std::pair{-2.4f, 8.8f}, {-0.2f, 8.6f}, {2, 8.9f}, {-1.2f, 6.6f}, {1, 6.6f}})
            Chisel(coil).ring({0, y, 0}, {far, 1.3f, far}, 1.3f);
        Body& band = things.add(Place().at({0, -0.6f, 0}, {-10, 60, 0}), leather(0x6a3c1a));
        // From 4.6 to 11 in depth, which encloses the ropes between 5.3 and 10.2. The band's place
        // must equal that of the coil.
        Chisel(band).slab({0, 0, 7.8f}, {1.6f, 4.4f, 3.2f}, 0.8f);
    });
}

void pulley(Brush& brush) {
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0.6f, 2, 0}, {-24, 8, 0});
        Body& wheel = things.add(place, leather(0xa8703a));
        Chisel(wheel).cone({}, {7.4f, 1.5f, 7.4f}, 1, 0.3f, {0, 90, 0});
        // The ring lies a little outside the wheel's 7.4 and cuts a groove for the line into its
        // rim.
        Chisel(wheel).carve(0.1f).ring({}, {8, 1.1f, 8}, 1.2f, {0, 90, 0});
        // Five holes, evenly spread at 4.2 from the axle. They are longer than the wheel is thick
        // and so go right through.
        for (int i = 0; i < 5; ++i)
            Chisel(wheel).carve().cone({4.2f * std::sin(i * kCircle / 5), 4.2f * std::cos(i * kCircle / 5), 0},
                                       {1.3f, 4, 1.3f}, 1, 0, {0, 90, 0});
        Body& iron = things.add(place, metal(kIron));
        Chisel(iron)
            .slab({0, 2.6f, 2}, {1.2f, 5.4f, 0.4f}, 0.3f)
            .ball({0, 0, 2.3f}, 1.3f)
            .ring({0, 9, 1}, {1.9f, 0.7f, 1.9f}, 0.6f, {0, 90, 0});
        Body& line = things.add(place, leather(0xc79d5b));
        Chisel(line).limb({-7.4f, 0, 0}, {-7.4f, -6, 0}, 0.6f, 0.6f).limb({7.4f, 0, 0}, {7.6f, -13, 0}, 0.6f, 0.6f);
        // The ends of its string meet at -10.4 + 5.2 = -5.2, where the left line comes down to -6.
        block(things, place.at({-7.2f, -10.4f, 0}), 2.6f);
    });
}

void crane(Brush& brush) {
    shadow(brush, 95, 34);
    show(brush, [](Sculpture& things) {
        const Place place = Place().at({0, 0, 0}, {-18, 8, 0});
        Body& wood = things.add(place, leather(0x8a5426));
        beam(Chisel(wood), {-4, -11, 0}, {-4, 7, 0}, 1.1f);
        beam(Chisel(wood), {-10, 3.4f, 0}, {9.6f, 10.4f, 0}, 0.95f);
        beam(Chisel(wood), {-4, 0, 0}, {3, 7.6f, 0}, 0.7f);
        // The two lower struts meet the post at the same point from both sides and start on the
        // height of the foot.
        beam(Chisel(wood), {-9, -11, 0}, {-4, -4, 0}, 0.75f);
        beam(Chisel(wood), {1, -11, 0}, {-4, -4, 0}, 0.75f);
        Chisel(wood).slab({-4, -11, 0}, {6.4f, 0.8f, 2}, 0.3f);
        Body& line = things.add(place, leather(0xc79d5b));
        Chisel(line).limb({8.4f, 10, 0}, {8.4f, 3, 0}, 0.35f, 0.35f);
        // It hangs under the arm, in line with the rope at 8.4; moving one means moving the other.
        block(things, place.at({8.4f, -2, 0}), 2.7f);
    });
}

}  // namespace emblem

/*
 * Builds the things that stand about in a yard as little sculptures and paints them into the
 * scene. Each public function gives `place` a spot, a rough half width, a turn and a function that
 * forms the thing; `place` skips what is out of reach, lays a shadow, has the thing formed and
 * paints it. Forms are measured in about centimetres, with the ground at height 0. A form adds one
 * body for each material, shapes it with chisels and may hang two functions on it: `relief` for
 * bumps and `dye` for colour, both told by the position on the body. Where several spots are
 * given, each gets a sculpture of its own.
 */
#include <array>
#include <cmath>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/buildings/Props.h"

using namespace ink;

namespace prop {

using sculpture::Body;
using sculpture::Chisel;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Stuff;
using sculpture::Vector;

namespace {

// The two signs that mirror a part to the other side.
constexpr std::array kBoth{-1.0f, 1.0f};
/// A man is 17 high beside these things, and 160 centimetres tall.
constexpr float kScale = 0.11f;

/// Forms something on the ground, which is seen a little from above and turned so far aside.
void place(Brush& brush, Point at, float half, float aside, const std::function<void(Sculpture&, const Place&)>& form) {
    // Asks for more room above the spot than below, as things rise from it: a half width of 9
    // gives 27 above and 9 below. `half` serves only this test and the shadow, not the size of the
    // thing, so it must grow with a larger form, or that would vanish too early at the border.
    if (!brush.reaches({at.x - 2 * half, at.y - 3 * half, 4 * half, 4 * half})) return;
    brush.ellipse(at + Point{half * 0.3f, 0}, half * 1.25f, half * 0.42f).fillOut(0x1b2140, 0x1b2140, 0.6f, 0);
    brush.keepPlain();
    Sculpture things;
    // The form has returned before the painting starts, so a relief or dye that it leaves in a
    // body must not refer to its local variables.
    form(things, Place().at({}, {.nod = 17}).at({}, {.aside = aside}));
    things.paint(brush, at, kScale);
}

// The body stays with the sculpture; the caller gets it to carve on.
Body& timber(Sculpture& things, const Place& ground) {
    Body& wood = things.add(ground, matter::leather(matter::kWood));
    wood.dye = matter::boards(15);
    return wood;
}

/// Seven logs in a heap show their rings.
constexpr float kLog = 14;
// Half the length, as logs reach from -52 to 52 along z.
constexpr float kLogLength = 52;

void ring(const Vector& at, Stuff& stuff) {
    if (std::abs(at.z) < kLogLength - 2) return;
    stuff.colour = sculpture::colour(0xd8a868);
    // Logs lie beside each other and in the gaps of those below them.
    const float row = std::round((at.y - kLog) / (1.73f * kLog));
    const float shift = std::fmod(row, 2.0f) == 0 ? 0 : kLog;
    const float x = at.x - shift - 2 * kLog * std::round((at.x - shift) / (2 * kLog));
    const float y = at.y - kLog - 1.73f * kLog * row;
    stuff.colour = stuff.colour * (0.86f + 0.14f * std::cos(1.6f * std::hypot(x, y)));
}

}  // namespace

void cow(Brush& brush, Point at) {
    place(brush, at, 9, -24, [](Sculpture& things, const Place& ground) {
        Body& hide = things.add(ground, matter::cloth(0xf0e4d0));
        const Chisel body(hide);
        body.ball({0, 74, 0}, {48, 25, 22});
        body.add(12).ball({32, 77, 0}, {22, 26, 20}).ball({-34, 78, 0}, {21, 23, 22});
        body.add(9).limb({44, 84, 0}, {66, 97, 0}, 14, 10).limb({69, 100, 0}, {88, 84, 0}, 10, 7.5f);
        for (const float side : kBoth) {
            // Legs start well inside the belly, so that no gap shows where they join it.
            for (const float x : {-38.0f, 34.0f}) body.add(8).limb({x, 62, side * 12}, {x + 2, 4, side * 13}, 9, 5);
            body.add(2).limb({66, 105, side * 8}, {60, 108, side * 18}, 4, 2.4f);
        }
        hide.dye = [](const Vector& place, Stuff& stuff) {
            const float patch = std::sin(0.085f * place.x + 1.2f) * std::cos(0.07f * place.y + 0.05f * place.z) +
                                0.4f * std::sin(0.13f * place.x + 0.11f * place.y);
            // Hooves below 9 and the muzzle beyond x 84 are dyed fully, whatever the pattern says.
            // Elsewhere the hide stays pale up to 0.22 and is brown from 0.34 on; the narrow range
            // between them softens the edge of a patch.
            const float brown = place.y < 9 || place.x > 84 ? 1 : smooth(0.22f, 0.34f, patch);
            stuff.colour = stuff.colour.towards(sculpture::colour(place.x > 84 ? 0xc89080 : 0x7a4426), brown);
        };
        // A body of their own, or the patches of the hide would run over the horns.
        Body& horns = things.add(ground, matter::leather(0xd8c8a0));
        for (const float side : kBoth)
            Chisel(horns).lock({{66, 108, side * 6}, {68, 114, side * 14}, {72, 122, side * 14}}, 2.6f, 0.8f, 3);
    });
}

void hay(Brush& brush, std::initializer_list<Point> places) {
    for (const Point at : places) {
        place(brush, at, 8, 0, [](Sculpture& things, const Place& ground) {
            Body& straw = things.add(ground, matter::cloth(0xdcae54));
            Chisel(straw).cone({0, 42, 0}, {56, 42, 56}, 0.72f, 16).add(22).ball({0, 78, 0}, {34, 28, 34});
            straw.relief = [](const Vector& place) {
                // The angle jumps by a full turn behind the stack. Its factors, 34 and 5 here and
                // 27 in the dye, have to be whole numbers, or a seam would show there.
                const float around = std::atan2(place.x, place.z);
                return 1.8f * std::sin(34 * around + 0.2f * place.y) + 1.4f * std::sin(0.3f * place.y + 5 * around);
            };
            straw.dye = [](const Vector& place, Stuff& stuff) {
                const float around = std::atan2(place.x, place.z);
                stuff.colour = stuff.colour * (1 + 0.14f * std::sin(27 * around + 0.12f * place.y));
            };
            // The pole starts inside the top of the stack, which ends at 106, so only its upper 16
            // stick out.
            Chisel(things.add(ground, matter::leather(matter::kWood))).limb({0, 90, 0}, {2, 122, 0}, 2.6f, 1.8f);
        });
    }
}

void logs(Brush& brush, Point at) {
    place(brush, at, 9, 38, [](Sculpture& things, const Place& ground) {
        Body& trunks = things.add(ground, matter::leather(0x6a4428));
        for (int row = 0; row < 3; ++row) {
            // Rows of 3, 2 and 1 logs. A step of 1.73, about the root of 3, times the radius lets
            // each log touch the two below it: 14 aside and 24.2 up are 28 apart, twice the
            // radius. `ring` works out the same grid, so both must change together.
            const float high = kLog + 1.73f * kLog * static_cast<float>(row);
            for (int i = 0; i < 3 - row; ++i) {
                const float x = kLog * static_cast<float>(2 * i - 2 + row);
                Chisel(trunks).cone({x, high, 0}, {kLog, kLogLength, kLog}, 1, 1.5f, {.nod = 90});
            }
        }
        trunks.relief = [](const Vector& place) {
            return 0.7f * std::sin(0.9f * place.x + 0.8f * place.y + 0.6f * std::sin(0.2f * place.z));
        };
        trunks.dye = ring;
    });
}

void cart(Brush& brush, Point at, const Ink& load) {
    place(brush, at, 9, 58, [&](Sculpture& things, const Place& ground) {
        const Chisel wood(timber(things, ground));
        wood.slab({0, 40, 0}, {27, 3, 46}, 1)
            .slab({0, 52, -45}, {27, 13, 2.4f}, 1)
            .slab({0, 52, 45}, {27, 13, 2.4f}, 1);
        for (const float side : kBoth) {
            wood.slab({side * 27, 52, 0}, {2.4f, 13, 47}, 1).limb({side * 20, 40, -44}, {side * 16, 50, -98}, 3, 2.4f);
            const Vector hub{side * 33, 27, 4};
            wood.ring(hub, {25, 3, 25}, 3, {.lean = 90});
            // Each limb runs through the hub to the opposite rim, so four angles within half a
            // turn, 45 degrees apart, make eight spokes.
            for (const float turn : {0.0f, 0.785f, 1.571f, 2.356f}) {
                const Vector spoke{0, 25 * std::sin(turn), 25 * std::cos(turn)};
                wood.limb(hub - spoke, hub + spoke, 1.8f, 1.8f);
            }
        }
        Body& heap = things.add(ground, matter::cloth(load.middle));
        // Three overlapping humps, shifted aside by up to 5.2 so that the load doesn't lie in a
        // straight line.
        for (const float z : {-26.0f, 0.0f, 26.0f}) Chisel(heap).ball({z * 0.2f, 64, z}, {21, 17, 19});
        heap.relief = [](const Vector& place) {
            return 1.5f * std::sin(0.5f * place.x + 0.3f * place.z) * std::sin(0.45f * place.y + 0.4f * place.z);
        };
    });
}

void sacks(Brush& brush, std::initializer_list<Point> places) {
    for (const Point at : places) {
        // Sacks are turned by up to 15 degrees either way, taken from where they lie: neighbours
        // differ, yet each looks the same whenever it is painted.
        place(brush, at, 5, 15 * std::sin(at.x), [](Sculpture& things, const Place& ground) {
            Body& cloth = things.add(ground, matter::cloth(0xcdb184));
            Chisel(cloth).ball({0, 29, 0}, {34, 31, 27}).add(9).limb({0, 54, 0}, {1, 68, 0}, 9, 8);
            Chisel(cloth).add(3).ball({2, 76, 0}, {15, 8, 12});
            cloth.relief = [](const Vector& place) {
                // Folds gather towards the tied neck: there are none below 24, and they have their
                // full depth from 62 on.
                return 1.5f * std::sin(7 * std::atan2(place.x, place.z)) * smooth(24, 62, place.y);
            };
            Chisel(things.add(ground, matter::leather(0x7a4a24))).ring({1, 66, 0}, {9, 2, 9}, 2.2f);
        });
    }
}

void crates(Brush& brush, std::initializer_list<Point> places) {
    for (const Point at : places) {
        place(brush, at, 6.5f, 40, [](Sculpture& things, const Place& ground) {
            constexpr float kHalf = 34;
            const Chisel box(timber(things, ground));
            // The walls stand back by 2 from the middle of the frame, so the beams stick out and
            // cast an edge.
            box.slab({0, kHalf, 0}, {kHalf - 2, kHalf - 2, kHalf - 2}, 1);
            for (const float x : kBoth) {
                // Each turn sets one post and one beam in either level direction, which makes the
                // twelve edges after four turns. For the beams `z` chooses between bottom and top:
                // with x -1 and z 1 they lie at height 68.
                for (const float z : kBoth) {
                    box.slab({x * kHalf, kHalf, z * kHalf}, {4, kHalf + 2, 4}, 1);
                    box.slab({x * kHalf, kHalf + z * kHalf, 0}, {4, 4, kHalf}, 1);
                    box.slab({0, kHalf + z * kHalf, x * kHalf}, {kHalf, 4, 4}, 1);
                }
            }
        });
    }
}

void barrels(Brush& brush, std::initializer_list<Point> places) {
    for (const Point at : places) {
        place(brush, at, 4.5f, 0, [](Sculpture& things, const Place& ground) {
            Body& staves = things.add(ground, matter::leather(matter::kWood));
            // The ball alone would reach from -26 to 98; what is kept within the slab stands flat
            // on the ground and ends at 72, with its belly halfway up.
            Chisel(staves).ball({0, 36, 0}, {32, 62, 32}).keep(1).slab({0, 36, 0}, {40, 36, 40}, 1);
            staves.relief = [](const Vector& place) {
                return -1.2f * smooth(0.8f, 1, std::cos(16 * std::atan2(place.x, place.z)));
            };
            Body& hoops = things.add(ground, matter::metal(matter::kIron));
            // Both hoops are 22 from the middle of the barrel, where the staves are 29.9 wide, so
            // a radius of 30.5 lies just outside them.
            for (const float y : {14.0f, 58.0f}) Chisel(hoops).ring({0, y, 0}, {30.5f, 3, 30.5f}, 1.6f);
        });
    }
}

void flowers(Brush& brush, std::initializer_list<Point> places) {
    constexpr std::array<uint32_t, 4> kBlooms{0xe8688c, 0xf4c83c, 0xf4f0e8, 0xa868d8};
    for (const Point at : places) {
        place(brush, at, 5, 0, [&](Sculpture& things, const Place& ground) {
            Body& leaves = things.add(ground, matter::cloth(0x4f7a34));
            Chisel(leaves).ball({0, 4, 0}, {44, 14, 30});
            leaves.relief = [](const Vector& place) {
                return 2.4f * std::sin(0.45f * place.x + 1) * std::sin(0.5f * place.z + 0.4f * place.y);
            };
            // Steps of 2.4, about the golden angle, and a distance that grows with the root spread
            // the blooms evenly without visible rows. The added half keeps the first off the
            // middle and the last, at 0.98, within the leaves. Outer blooms sit lower, at about 12
            // instead of 20, to follow the cushion.
            for (size_t i = 0; i < 16; ++i) {
                const float turn = 2.4f * static_cast<float>(i);
                const float far = std::sqrt((static_cast<float>(i) + 0.5f) / 16);
                const Vector bloom{38 * far * std::sin(turn), 20 - 8 * far * far, 25 * far * std::cos(turn)};
                Chisel(things.add(ground, matter::cloth(kBlooms[i % kBlooms.size()]))).ball(bloom, {7, 4, 7});
            }
        });
    }
}

void target(Brush& brush, Point at) {
    place(brush, at, 6, -16, [](Sculpture& things, const Place& ground) {
        constexpr Vector kMiddle{0, 82, 0};
        constexpr float kRadius = 50;
        const Chisel stand(timber(things, ground));
        for (const float side : kBoth) stand.limb({side * 12, 122, -8}, {side * 38, 0, 4}, 4, 4);
        stand.limb({0, 118, -10}, {0, 0, -44}, 4, 4);
        Body& straw = things.add(ground, matter::cloth(0xe8dcc0));
        Chisel(straw).cone(kMiddle, {kRadius, 7, kRadius}, 1, 2.5f, {.nod = 90});
        straw.relief = [](const Vector& place) {
            return 0.8f * std::sin(0.9f * std::hypot(place.x, place.y - kMiddle.y));
        };
        // Told by the distance from the middle in parts of the radius: 25 away is 0.5 and red, 15
        // away is 0.3 and keeps the colour of the cloth.
        straw.dye = [](const Vector& place, Stuff& stuff) {
            const float far = std::hypot(place.x, place.y - kMiddle.y) / kRadius;
            if (far > 0.92f) stuff.colour = sculpture::colour(0x9a7038);
            if (far < 0.2f || (far > 0.42f && far < 0.68f)) stuff.colour = sculpture::colour(0xb02c22);
        };
        const Chisel arrow(things.add(ground, matter::leather(matter::kWood)));
        // Starts within the thickness of the disc, so the tip is hidden in the straw.
        arrow.limb({4, 86, 4}, {-26, 104, 52}, 1.6f, 1.6f);
        Chisel(things.add(ground, matter::cloth(0xf0f0f0))).limb({-20, 100, 42}, {-27, 105, 53}, 3.6f, 2.4f);
    });
}

void spears(Brush& brush, Point at) {
    place(brush, at, 7, -20, [](Sculpture& things, const Place& ground) {
        const Chisel wood(timber(things, ground));
        for (const float side : kBoth) wood.limb({side * 52, 0, 0}, {side * 52, 92, 0}, 4, 4);
        wood.limb({-62, 86, 0}, {62, 86, 0}, 4, 4);
        // Two chisels are used by turns below, which counts on the first body staying where it is
        // when the second one is added.
        const Chisel shafts(things.add(ground, matter::leather(0x9a6a3a)));
        const Chisel points(things.add(ground, matter::metal(matter::kSteel)));
        // The shafts go back by 40 over a height of 150, which is 15 degrees and the tilt of the
        // points. At the height of the rail, 86, they are at z 3 and so rest against its front.
        for (const float x : {-36.0f, -12.0f, 12.0f, 36.0f}) {
            shafts.limb({x, 0, 26}, {x, 150, -14}, 2.2f, 2);
            points.cone({x, 163, -17}, {5, 14, 2.4f}, 0.1f, 0.4f, {.nod = -15});
        }
    });
}

}  // namespace prop

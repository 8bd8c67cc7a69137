/*
 * Builds gifts, chests, purses and loose diamonds, and paints them. The put functions each add one
 * part to a shared Sculpture, and the parts fit because they are given the same place and measure
 * themselves by kPresent or kChest. Within a body the order of cuts matters: solid shapes come
 * first, then the carving that hollows them, then details that must stay whole. The public
 * painters choose a look, a filling and a frame, and end in show, or in present for the cover
 * alone.
 */
#include "sandbox/painter/carving/Treasures.h"

#include <array>
#include <cmath>
#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Gems.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

/// Half of what a present measures.
constexpr Vector kPresent{27, 21, 27};

/// A loop of ribbon that stands out of a knot this way, and comes back to it.
void loop(const Chisel& ribbon, const Vector& knot, const Vector& way, float wide) {
    const Vector up{0, 1, 0};
    // Its broad side looks across the way it runs.
    const Vector aside = way.cross(up).unit();
    const auto at = [&](float out, float high) { return knot + way * out + up * high; };
    const auto section = [&](const Vector& place, const Vector& along, float width) {
        return sculpture::Section{place, aside.cross(along).unit(), width, 1.3f};
    };
    // The ribbon climbs to 14 above the knot, turns over 24.5 out, and runs back below itself. It
    // is narrow at the knot, 0.45 of its width, and broadest at the turn, 1.1.
    ribbon.strap({section(at(0, 0), way + up * 0.8f, 0.45f * wide), section(at(8, 9), way + up * 0.9f, 0.85f * wide),
                  section(at(17, 14), way + up * 0.1f, wide), section(at(24.5f, 10), way * 0.2f - up, 1.1f * wide),
                  section(at(21, 3), -way - up * 0.5f, wide), section(at(12, 0.5f), -way, 0.8f * wide),
                  section(at(2, 0), -way, 0.45f * wide)});
}

/// Small golden stars are printed on the paper.
void printStars(Body& paper) {
    paper.dye = [gold = sculpture::colour(0xf2a040)](const Vector& at, Stuff& own) {
        // The coordinate that runs along the wall: on a side wall, where x is the larger, that is
        // z.
        const float across = std::abs(at.x) > std::abs(at.z) ? at.z : at.x;
        // Every other row is shifted by half a step. Rows change halfway between two multiples of
        // 9, just where the remainder of y jumps, so no star is cut in two.
        const float x = std::remainder(across + (std::lround(at.y / 9) % 2 == 0 ? 0.0f : 4.5f), 9.0f);
        const float y = std::remainder(at.y, 9.0f);
        const float star = 1.1f + 0.5f * std::cos(5 * std::atan2(x, y));
        own.colour = own.colour.towards(gold, 0.8f * smooth(star + 0.2f, star - 0.2f, std::hypot(x, y)));
    };
}

/// Crosswise around something of this size.
Body& tieUp(Sculpture& things, const Place& place, const Vector& middle, const Vector& size) {
    Body& ribbon = things.add(place, silk(0xe88a1c));
    // Both bands run solid through the whole size, not only around it. The size must exceed that
    // of the wrapped thing, or the ribbon would vanish inside it.
    Chisel(ribbon).slab(middle, {5, size.y, size.z}, 0.4f).slab(middle, {size.x, size.y, 5}, 0.4f);
    ribbon.dye = [](const Vector& at, Stuff& own) {
        // The distance from the middle line of whichever band the point is on. The ribbon is
        // brightest up to 3.4 and darkens towards its edges at 5.
        const float across = std::min(std::abs(at.x), std::abs(at.z));
        own.colour = own.colour * (0.8f + 0.3f * smooth(4.6f, 3.4f, across));
    };
    return ribbon;
}

void putParcel(Sculpture& things, const Place& place, bool isOpen) {
    Body& paper = things.add(place, silk(0xb81a26));
    const Vector middle{0, kPresent.y, 0};
    Chisel(paper).slab(middle, kPresent, 0.8f);
    printStars(paper);
    // The paper is cut again below, after more bodies were added, so Sculpture::add has to keep
    // earlier references valid.
    Body& ribbon = tieUp(things, place, middle, kPresent + Vector{0.8f, 0.2f, 0.8f});
    if (!isOpen) return;
    // The ribbon needs the same cut as the paper, because its bands would otherwise still cross
    // the inside. The cut spans heights 6 to 48, past the rim at 42, and leaves walls 2 thick.
    for (Body* body : {&paper, &ribbon})
        Chisel(*body).carve(0.3f).slab(middle + Vector{0, 6, 0}, kPresent - Vector{2, 0, 2}, 0.5f);
    // It shines out of it.
    Chisel(things.add(place, silk(0xffe9a0))).slab({0, 1.7f * kPresent.y, 0}, kPresent - Vector{2, 18, 2}, 0.5f);
}

void putCover(Sculpture& things, const Place& place) {
    const float high = 2 * kPresent.y;
    // The cover reaches from 37.5 to 48.5 and so grips the top of the parcel, which ends at 42. It
    // is 2.4 wider on each side, enough to clear the parcel's ribbon.
    const Vector middle{0, high + 1, 0};
    const Vector cover{kPresent.x + 2.4f, 5.5f, kPresent.z + 2.4f};
    Chisel(things.add(place, silk(0xd42430))).slab(middle, cover, 1);
    tieUp(things, place, middle, cover + Vector{0.8f, 0.8f, 0.8f});
    Body& bow = things.add(place, silk(0xf29a24));
    const Vector knot{0, high + 10, 0};
    for (const float way : {70.0f, -5.0f, -70.0f, -110.0f, -175.0f, -250.0f})
        loop(Chisel(bow), knot, onRound(way, 1), 5);
    Chisel(bow).add(1).ball(knot + Vector{0, 3, 0}, {6, 5, 6});
}

const Place kParcelPlace = kGround.at({}, {.aside = 28});
constexpr Point kParcelFoot{50, 88};
constexpr float kParcelScale = 1.05f;

/// Half of what a chest measures, without its lid.
constexpr Vector kChest{38, 15, 23};

struct Strongbox {
    /// Its walls, and what holds them together.
    Stuff walls;
    Stuff bands;
    // Chooses boards for the walls if true and padded cloth if false. The chest with iron bands
    // keeps the default.
    bool isOfWood = true;
};

/// Metal that a smith's hammer has formed: each blow left a mark, and what is bright has darkened between them.
void hammer(Body& metal) {
    const auto mark = [](const Vector& at) {
        // The waves have different lengths and bend one another, so the blows form no plain grid.
        // The sum stays within -1.5 and 1.5, which keeps the brightness between 0.86 and 1.04.
        return std::sin(0.9f * at.x + 0.5f * std::sin(0.7f * at.y)) * std::sin(0.8f * at.y + 0.6f * at.z) +
               0.5f * std::sin(1.7f * at.x - 0.9f * at.z + 1.3f * at.y);
    };
    metal.relief = [mark](const Vector& at) { return 0.09f * mark(at); };
    metal.dye = [mark](const Vector& at, Stuff& own) { own.colour = own.colour * (0.95f + 0.06f * mark(at)); };
}

/// Where a wall of a chest or of its round lid is, along it and upwards.
using Along = Point (*)(const Vector& at);
Point alongBox(const Vector& at) {
    // Beyond 36.5 to the left or right a point belongs to an end wall, where x hardly changes and
    // z must run along it instead.
    return {std::abs(at.x) > kChest.x - 1.5f ? at.z : at.x, at.y - kChest.y};
}
Point alongLid(const Vector& at) {
    // Height is measured as an arc, from 0 at the lower edge to about 36 at the top, so that the
    // pattern isn't squeezed where the lid curves away. The absolute z makes front and back alike.
    return {std::abs(at.x) > kChest.x - 1.5f ? at.z : at.x, kChest.z * std::atan2(at.y, std::abs(at.z))};
}

/// Padded cloth, sewn crosswise, with a golden nail where its seams meet.
void quilt(Body& cloth, Along along) {
    constexpr float kPad = 10;
    const auto seams = [along](const Vector& at) {
        const Point on = along(at);
        const auto far = [](float way) { return std::abs(std::remainder(way, kPad)); };
        // This is not a place but two distances, one to the nearest seam of each direction. Both
        // lie between 0 and 5.
        return Point{far(0.8f * on.x + on.y), far(0.8f * on.x - on.y)};
    };
    cloth.relief = [seams](const Vector& at) {
        const Point far = seams(at);
        // The product is 0 as soon as one seam is reached, and the padding is level at its full
        // 1.5 from 4 units off both seams.
        return 1.5f * std::sqrt(std::min(far.x, 4.0f) * std::min(far.y, 4.0f)) / 4;
    };
    cloth.dye = [seams](const Vector& at, Stuff& own) {
        const Point far = seams(at);
        own.colour = own.colour * (0.45f + 0.6f * smooth(0, 2.4f, std::min(far.x, far.y)));
        // The nail replaces the whole material after the seam was darkened, so it keeps its full
        // gold.
        if (std::hypot(far.x, far.y) < 1.5f) own = matter::metal(kBrightGold);
    };
}

/// Boards with deep joints, whose fibres can be felt.
void plank(Body& wood, float high) {
    // The boards are coloured with the same height as the joints are cut below; the two must
    // agree, or the grooves would miss the edges of the boards.
    wood.dye = matter::boards(high);
    wood.relief = [high](const Vector& at) {
        const float joint = std::abs(std::remainder(at.y, high));
        return 0.7f * smooth(0, 0.9f, joint) + 0.09f * std::sin(5 * at.y + 1.4f * std::sin(0.22f * (at.x + at.z)));
    };
}

void finishWalls(Body& walls, const Strongbox& look, float board, Along along) {
    // Wood ignores along, and cloth ignores the height of a board.
    look.isOfWood ? plank(walls, board) : quilt(walls, along);
}

/// A barrel around its place, from the left to the right, so much larger than the chest is deep.
void barrel(const Chisel& chisel, float more, float left, float right) {
    const float half = kChest.z + more;
    // The lean of 90 degrees lays the axis from left to right, so the first size becomes the
    // height. With more at 0 the barrel is 23 deep and 18.4 high to each side.
    chisel.cone({(left + right) / 2, 0, 0}, {0.8f * half, (right - left) / 2, half}, 1, 0.5f, {.lean = 90});
}

/// Rivets in a row between two places.
void rivets(const Chisel& metal, const Vector& from, const Vector& to, int count, float size = 1.25f) {
    // Both ends get a rivet: three stand at 0, 0.5 and 1 of the way. It takes at least two, as a
    // count of 1 would divide 0 by 0.
    for (int i = 0; i < count; ++i)
        metal.ball(from.towards(to, static_cast<float>(i) / static_cast<float>(count - 1)), size);
}

// The box and its lid share these places, so that the bands run on from one to the other.
constexpr std::array kBands{-0.62f * kChest.x, 0.62f * kChest.x};

void putBox(Sculpture& things, const Place& place, const Strongbox& look) {
    Body& walls = things.add(place, look.walls);
    finishWalls(walls, look, 7.5f, alongBox);
    const Vector middle{0, kChest.y, 0};
    const auto hollow = [&](Body& body) {
        // The cut starts at height 5 and passes the rim at 30, leaving a floor 5 thick and walls 3
        // thick.
        Chisel(body).carve(0.3f).slab(middle + Vector{0, 5, 0}, kChest - Vector{3, 0, 3}, 0.5f);
    };
    Chisel(walls).slab(middle, kChest, 1);
    hollow(walls);
    Body& bands = things.add(place, look.bands);
    hammer(bands);
    const Chisel metal(bands);
    const Vector out{0.9f, 0, 0.9f};
    for (const float y : {2.4f, 2 * kChest.y - 2})
        metal.slab({0, y, 0}, {kChest.x + out.x, 2.6f, kChest.z + out.z}, 0.6f);
    for (const float x : kBands) metal.slab({x, kChest.y, 0}, {3.6f, kChest.y + 0.2f, kChest.z + out.z}, 0.6f);
    for (const float x : {-1.0f, 1.0f})
        for (const float z : {-1.0f, 1.0f})
            metal.slab({x * (kChest.x - 2), kChest.y, z * (kChest.z - 2)}, {3.4f, kChest.y + 0.2f, 3.4f}, 0.6f);
    // Only now, as the bands above were laid as solid blocks through the chest and would fill it.
    // The rivets that follow sit outside, at the front of the bands.
    hollow(bands);
    const float front = kChest.z + 1;
    for (const float x : kBands) rivets(metal, {x, 8, front}, {x, 2 * kChest.y - 7.5f, front}, 3);
    for (const float x : {-1.0f, 1.0f})
        rivets(metal, {x * (kChest.x - 1.5f), 8, front + 0.4f},
               {x * (kChest.x - 1.5f), 2 * kChest.y - 7.5f, front + 0.4f}, 3);
}

/// Turned around its hinges by so many degrees.
void putLid(Sculpture& things, const Place& place, const Strongbox& look, float open) {
    // The hinge lies at the upper back edge, and the lid's own place is moved forward again by the
    // depth of the chest. So a shut lid is centred on the box, and an open one swings around that
    // edge rather than its own middle.
    const Place hinge = place.at({0, 2 * kChest.y + 0.5f, -kChest.z}, {.nod = -open});
    const Place lid = hinge.at({0, 0, kChest.z});
    // Only its upper half is there, and an open one is hollow.
    const auto finish = [&](Body& body) {
        const Chisel away = Chisel(body).carve(0.3f);
        if (open > 0) barrel(away, -3, 3 - kChest.x, kChest.x - 3);
        // Takes away all from -60 up to 0, and so turns the full barrel into a lid with a flat
        // lower edge.
        away.slab({0, -30, 0}, {2 * kChest.x, 30, 2 * kChest.z}, 0.2f);
    };
    Body& walls = things.add(lid, look.walls);
    finishWalls(walls, look, 6.5f, alongLid);
    barrel(Chisel(walls), 0, -kChest.x, kChest.x);
    finish(walls);
    Body& bands = things.add(lid, look.bands);
    hammer(bands);
    for (const float x : kBands) barrel(Chisel(bands), 1, x - 3.6f, x + 3.6f);
    for (const float x : {-1.0f, 1.0f}) barrel(Chisel(bands), 1, x * (kChest.x - 2) - 3, x * (kChest.x - 2) + 3);
    // This rim is a solid plate across the whole lid; the cut in finish opens it, so finish has to
    // come after it.
    Chisel(bands).slab({0, 2, 0}, {kChest.x + 0.9f, 2.2f, kChest.z + 0.9f}, 0.6f);
    finish(bands);
    // The rivets form a body of their own, which neither finish nor hammer touches.
    const Chisel metal(things.add(lid, look.bands));
    for (const float x : kBands) {
        for (const float way : {25.0f, 50.0f, 75.0f}) {
            const Vector at = onRound(way, kChest.z + 1);
            // The angle climbs from the front here, so the x of the ring serves as height. It is
            // flattened by 0.8 like the barrel; at 25 degrees a rivet sits about 8.1 high and 21.8
            // deep.
            metal.ball({x, 0.8f * at.x, at.z}, 1.25f);
        }
    }
}

void putLock(Sculpture& things, const Place& place, float up) {
    // With up at 2 the plate spans heights 18 to 34 and so covers the seam between box and lid at
    // about 30.
    const Vector middle{0, 2 * kChest.y - 5 + up, kChest.z + 1.6f};
    Body& plate = things.add(place, matter::metal(kBrightGold));
    Chisel(plate).plate(middle, {{-6, 7}, {6, 7}, {7, 1}, {4, -6}, {0, -9}, {-4, -6}, {-7, 1}}, 1.2f, 0.6f);
    plate.dye = [middle](const Vector& at, Stuff& own) {
        const Vector off = at - middle;
        const bool isHole =
            std::hypot(off.x, off.y - 1) < 1.9f || (std::abs(off.x) < 0.9f && off.y < 1 && off.y > -4.5f);
        // The keyhole is only painted: a circle with a slot below it, measured from the middle of
        // the plate.
        if (isHole) own = matter::cloth(0x0c0606);
    };
}

const Strongbox kOfWood{matter::leather(0x8a4a20), matter::metal(kBrightGold)};
const Strongbox kOfIron{matter::leather(0x6c4426), matter::metal(0x8d98a8)};
const Strongbox kOfSilver{silk(0x24489c), matter::metal(0xa9b8cc), false};
const Strongbox kOfJewels{silk(0x2038a8), matter::metal(kBrightGold), false};
const Strongbox kOfGold{silk(0xa8182a), matter::metal(kBrightGold), false};

/// Coins, with stones of all colours around them.
constexpr Heap kTreasure{{0, 27, 0}, {30, 10, 15}, 40, 6.5f, 26};

const Place kChestPlace = kGround.at({}, {.aside = -24});

void fillWithTreasure(Sculpture& things) {
    // The heap rises from 27 to about 37, over the rim at 30, and its spread of 30 by 15 keeps the
    // middles of its pieces inside the walls.
    heapUp(things, kChestPlace, kTreasure);
}

void shutChest(Brush& brush, const Strongbox& look) {
    Sculpture things;
    putBox(things, kChestPlace, look);
    putLid(things, kChestPlace, look, 0);
    putLock(things, kChestPlace, 2);
    show(brush, things, {50, 84}, 1.06f, 50);
}

/// An open one needs room for its lid.
constexpr Point kOpenFoot{47, 86};
constexpr float kOpenScale = 0.93f;

/// Here and there, now and then.
void glitter(Brush& brush) {
    brush.stir(Stir::Kind::Glitter, {24, 34, 52, 34}, {50, 50});
}

void openChest(Brush& brush, const Strongbox& look, const std::function<void(Sculpture&)>& fill) {
    Sculpture things;
    putBox(things, kChestPlace, look);
    putLid(things, kChestPlace, look, 100);
    putLock(things, kChestPlace, 0);
    // The filling gets no place, so it has to use kChestPlace itself to land in the box. An empty
    // function would throw here.
    fill(things);
    show(brush, things, kOpenFoot, kOpenScale, 46);
    glitter(brush);
}

/// A bag of soft leather that stands open, so full that a part of it has rolled out.
void purse(Brush& brush, uint32_t leather, bool isOfDiamonds) {
    Sculpture things;
    const Place place = kGround.at({0, 0, -6}, {.aside = -10, .lean = 5});
    Body& bag = things.add(place, matter::leather(leather));
    const Chisel skin = Chisel(bag).add(7);
    skin.ball({0, 22, 0}, {32, 23, 27}).ball({0, 34, 0}, {23, 20, 20}).cone({0, 58, 0}, {13, 7, 12}, 1.7f, 1);
    // The mouth is cut down to height 54 only. The bag is solid below that, and what fills it
    // starts near the opening.
    Chisel(bag).carve(1).cone({0, 63, 0}, {10, 9, 9}, 1.9f, 1);
    // Fifteen whole waves go around the bag, so they meet without a step at the back, where the
    // angle jumps. They fade in from height 14 to 50.
    const auto pleat = [](const Vector& at) { return std::sin(15 * std::atan2(at.x, at.z)) * smooth(14, 50, at.y); };
    bag.relief = [pleat](const Vector& at) { return 1.1f * pleat(at); };
    bag.dye = [pleat](const Vector& at, Stuff& own) { own.colour = own.colour * (0.95f + 0.2f * pleat(at)); };
    Body& cord = things.add(place, matter::metal(kBrightGold));
    Chisel(cord).ring({0, 52, 0}, {14, 1.6f, 13}, 1.8f);
    for (const float side : {-1.0f, 1.0f}) {
        Chisel(cord).lock({{0, 52, 14}, {side * 6, 46, 20}, {side * 9, 34, 25}}, 1.2f, 1, 4);
        Chisel(cord).ball({side * 9, 32, 25.5f}, 2.8f);
    }
    if (isOfDiamonds) {
        pileUp(things, kGround, {{-2, 64, 0}, 3, 13, 1});
        pileUp(things, kGround, {{34, 9, 26}, 1, 13});
        pileUp(things, kGround, {{-34, 8, 26}, 1, 11});
    } else {
        const auto fill = [&](const Vector& middle, const Vector& size, int count) {
            // Giving the count twice makes every piece a coin.
            heapUp(things, kGround, {middle, size, count, 8, count});
        };
        fill({-4, 60, -6}, {12, 8, 10}, 9);
        fill({30, 4, 14}, {14, 6, 10}, 7);
        fill({-28, 4, 22}, {10, 3, 6}, 4);
    }
    show(brush, things, {50, 84}, 1, 46);
    glitter(brush);
}

}  // namespace

void diamond(Brush& brush) {
    Sculpture things;
    gem(things, Place().at({0, 44, 0}, {.aside = 11, .nod = 24}), 50);
    show(brush, things, {50, 97}, 0.96f, 30);
    glitter(brush);
}

void diamonds(Brush& brush, int count) {
    Sculpture things;
    // The lowest row measures 1.45 stones from one middle to the next, and one stone more at
    // either end. Six diamonds have a row of 3, so each gets 100 / 4.9, about 20.4.
    const float stone = 100 / (kApart * static_cast<float>(getBroadest(count) - 1) + 2);
    pileUp(things, kGround, {{0, 0.75f * stone, 0}, count, stone});
    show(brush, things, {50, 88}, 1, 46);
    glitter(brush);
}

void gift(Brush& brush) {
    Sculpture things;
    putParcel(things, kParcelPlace, false);
    putCover(things, kParcelPlace);
    show(brush, things, kParcelFoot, kParcelScale, 44);
}
void openGift(Brush& brush) {
    Sculpture things;
    putParcel(things, kParcelPlace, true);
    heapUp(things, kParcelPlace, {{0, 1.72f * kPresent.y, 0}, {kPresent.x - 7, 9, kPresent.z - 7}, 56, 6.5f, 36});
    show(brush, things, kParcelFoot, kParcelScale, 44);
    glitter(brush);
}
void coverOfGift(Brush& brush) {
    Sculpture things;
    putCover(things, kParcelPlace);
    present(brush, things, kParcelFoot, kParcelScale);
}

void ironChest(Brush& brush) {
    shutChest(brush, kOfIron);
}
void silverChest(Brush& brush) {
    shutChest(brush, kOfSilver);
}
void goldChest(Brush& brush) {
    shutChest(brush, kOfGold);
}

void royalChest(Brush& brush) {
    brush.within({7, 22, 86, 86}, [&] { goldChest(brush); });
    brush.within({26, 5, 46, 46}, [&] { crown(brush); });
}

void shutTreasureChest(Brush& brush) {
    Sculpture things;
    putBox(things, kChestPlace, kOfWood);
    putLid(things, kChestPlace, kOfWood, 0);
    putLock(things, kChestPlace, 2);
    // It uses the foot, scale and shadow of openChest rather than those of shutChest, so the box
    // stays where it is when the open chest takes its place.
    show(brush, things, kOpenFoot, kOpenScale, 46);
}
void treasureChest(Brush& brush) {
    openChest(brush, kOfWood, fillWithTreasure);
}
void openIronChest(Brush& brush) {
    openChest(brush, kOfIron, fillWithTreasure);
}
void openSilverChest(Brush& brush) {
    openChest(brush, kOfSilver, fillWithTreasure);
}
void openGoldChest(Brush& brush) {
    openChest(brush, kOfGold, fillWithTreasure);
}
void openRoyalChest(Brush& brush) {
    openGoldChest(brush);
    // It has slid off the lid.
    brush.within({62, 60, 36, 36}, [&] { crown(brush); });
}
void diamondChest(Brush& brush) {
    // Six stones lie in rows of 3, 2 and 1, each row 12.8 behind the last, with the foot just
    // above the rim.
    openChest(brush, kOfJewels, [](Sculpture& things) { pileUp(things, kChestPlace, {{2, 32, 0}, 6, 16, 0.8f}); });
}

void purseOfCoins(Brush& brush) {
    purse(brush, 0x8c3a24, false);
}
void purseOfDiamonds(Brush& brush) {
    purse(brush, 0xb494f0, true);
}

}  // namespace carving

/*
 * Forms chests, shut or open, and paints each above its shadow. Trunk, lid and lock are put one by
 * one but from a common Place, so a turn of that Place turns the whole chest; shut and open ones
 * differ in where the lid goes and in the heap beneath it. Wood and metal go into separate bodies,
 * as a body is added with one stuff. Nothing is kept between calls, since show gets a function
 * that forms the things anew.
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

// Half the width and half the depth, from the middle outwards. The places of the straps at 6.1 and
// the sizes of the heap are plain numbers, so they don't follow a change here.
constexpr float kChestWide = 8.4f;
constexpr float kChestDeep = 5.4f;

/// A part of a chest's lid: half a drum that lies along it.
void arch(const Chisel& chisel, float x, float half, float more) {
    std::vector<Point> outline;
    constexpr int kCorners = 10;
    for (int i = 0; i <= kCorners; ++i) {
        // Steps of 18 degrees over half a circle: with more at 0.1 the outline starts at (5.5, 0),
        // has its top (0, 5.5) at i = 5 and ends at (-5.5, 0). The plate is then turned by 90 to
        // lie along the lid.
        const float turn = kCircle / 2 * static_cast<float>(i) / kCorners;
        outline.push_back({(kChestDeep + more) * std::cos(turn), (kChestDeep + more) * std::sin(turn)});
    }
    chisel.plate({x, 0, 0}, outline, half, 0.1f, {90, 0, 0});
}

void trunk(Sculpture& things, const Place& place, const Stuff& wood, const Stuff& metal) {
    Body& body = things.add(place, wood);
    body.dye = boards(2.5f);
    Chisel(body).slab({0, -3.4f, 0}, {kChestWide, 3.8f, kChestDeep}, 0.25f);
    Body& straps = things.add(place, metal);
    const Chisel cut(straps);
    // Metal reaches farther out than the wood, in front 5.75 to its 5.4, or it would vanish inside
    // it. The studs have their middles at 5.8, so about half of each stands out.
    for (const float x : {-6.1f, 6.1f}) {
        cut.slab({x, -3.4f, 0}, {1, 3.95f, kChestDeep + 0.35f}, 0.15f);
        for (const float y : {-5.4f, -1.6f}) cut.ball({x, y, kChestDeep + 0.4f}, 0.45f);
    }
    cut.slab({0, 0.1f, 0}, {kChestWide + 0.25f, 0.6f, kChestDeep + 0.35f}, 0.15f);
    cut.slab({0, -7.0f, 0}, {kChestWide + 0.25f, 0.55f, kChestDeep + 0.35f}, 0.15f);
}

void lid(Sculpture& things, const Place& place, const Stuff& wood, const Stuff& metal) {
    Body& body = things.add(place, wood);
    body.dye = boards(2.1f);
    arch(Chisel(body), 0, kChestWide, 0.1f);
    Body& straps = things.add(place, metal);
    for (const float x : {-6.1f, 6.1f}) {
        arch(Chisel(straps), x, 1, 0.5f);
        // Angles count upwards from the front, hence the sine for the height and the cosine for
        // the depth: 0.4 puts a stud 2.3 up and 5.5 forward, just outside the strap's radius of
        // 5.9.
        for (const float turn : {0.4f, 0.95f})
            Chisel(straps).ball({x, (kChestDeep + 0.55f) * std::sin(turn), (kChestDeep + 0.55f) * std::cos(turn)},
                                0.45f);
    }
    Chisel(straps).slab({0, 0.4f, 0}, {kChestWide + 0.25f, 0.45f, kChestDeep + 0.35f}, 0.15f);
    // Its lining is seen when it stands open.
    Body& lining = things.add(place, cloth(0x3c1216));
    Chisel(lining).slab({}, {kChestWide - 0.8f, 0.25f, kChestDeep - 0.7f}, 0.1f);
}

void chestLock(Sculpture& things, const Place& place) {
    Body& lock = things.add(place, metal(kGold));
    Chisel(lock).slab({0, -0.9f, kChestDeep + 0.6f}, {1.8f, 2.1f, 0.5f}, 0.4f);
    // The keyhole is a round hole and a slot that overlap between -1.15 and -0.7. Both cut in to
    // 5.8 while the plate's back is at 5.5, so the hole keeps a bottom. Only the lock's own body
    // is carved, not the wood behind it.
    Chisel(lock).carve().ball({0, -0.6f, kChestDeep + 1.1f}, {0.55f, 0.55f, 0.7f});
    Chisel(lock).carve().slab({0, -1.5f, kChestDeep + 1.1f}, {0.28f, 0.8f, 0.7f}, 0.1f);
}

void shutChest(Sculpture& things, const Stuff& wood, const Stuff& metal) {
    // The nod comes first and the turn to the side second, so the chest turns about its own
    // upright axis, which is already tipped.
    const Place place = Place().at({0, -1.6f, 0}, {0, 20, 0}).at({}, {-28, 0, 0});
    trunk(things, place, wood, metal);
    lid(things, place.at({0, 0.5f, 0}), wood, metal);
    chestLock(things, place);
}

using Put = void (*)(Sculpture& things, const Place& place, float size);

/// Its lid leans back, and it is full to the brim.
void openChestOf(Sculpture& things, const Stuff& wood, const Stuff& metal, const Stuff& content, Put put) {
    const Place place = Place().at({0, -2.6f, 0}, {0, 22, 0}).at({}, {-24, 0, 0});
    trunk(things, place, wood, metal);
    // The same lid as on a shut chest, moved up and behind the trunk's back edge at -5.4 and
    // tipped by 80, which brings its lining into view.
    lid(things, place.at({0, 5.2f, -kChestDeep - 0.5f}, {0, -80, 0}), wood, metal);
    chestLock(things, place);
    Body& heap = things.add(place, content);
    // The trunk is solid, so the heap only has to rise out of its top: it reaches 2.6 where the
    // wood ends at 0.4, and stays inside the walls with 7.6 to 8.4 and 4.8 to 5.4.
    Chisel(heap).ball({}, {7.6f, 2.6f, 4.8f});
    struct Spot {
        Vector at;
        float turn;
    };
    constexpr Spot kSpots[] = {{{-4.8f, 2, 1.6f}, -30},  {{-1.2f, 2.9f, 1.8f}, 12}, {{2.6f, 2.7f, 1.8f}, -14},
                               {{5.6f, 1.7f, 1.8f}, 30}, {{0.6f, 3.8f, -1}, 20},    {{-3.4f, 3.4f, -1.2f}, -10},
                               {{4.2f, 3.4f, -1.2f}, 8}};
    // Lying on the heap, each piece with its own turn, so that they don't look like copies.
    for (const Spot& spot : kSpots) put(things, place.at(spot.at, {spot.turn, -42, spot.turn}), 2.5f);
}

void putDiamond(Sculpture& things, const Place& place, float size) {
    putBrilliant(things, place.at({}, {0, 50, 0}), 1.1f * size, kDiamond);
}

Stuff wood() {
    return leather(kWood);
}
Stuff red() {
    return leather(0x8c1f22);
}
Stuff blue() {
    return leather(0x274a8c);
}

}  // namespace

void chest(Brush& brush) {
    shadow(brush, 84, 44);
    // The lambda can't capture anything, as show takes a plain function pointer; so the stuffs are
    // made inside it.
    show(brush, [](Sculpture& things) { shutChest(things, wood(), metal(kSteel)); });
}
void goldChest(Brush& brush) {
    shadow(brush, 84, 44);
    show(brush, [](Sculpture& things) { shutChest(things, red(), metal(kGold)); });
}
void silverChest(Brush& brush) {
    shadow(brush, 84, 44);
    show(brush, [](Sculpture& things) { shutChest(things, blue(), metal(kSilver)); });
}
void kingsChest(Brush& brush) {
    // The crown is painted after the chest, so it covers the lid where they meet. Both boxes are
    // centred across: 7 + 86 + 7 and 25 + 50 + 25.
    brush.within({7, 18, 86, 86}, [&] { goldChest(brush); });
    brush.within({25, -10, 50, 50}, [&] { crown(brush); });
}

void openChest(Brush& brush) {
    // Open chests stand 1 lower in the field of 24, about 4 in 100, hence 88 here and 84 for shut
    // ones.
    shadow(brush, 88, 44);
    show(brush, [](Sculpture& things) { openChestOf(things, wood(), metal(kSteel), metal(kGold), putCoin); });
}
void openGoldChest(Brush& brush) {
    shadow(brush, 88, 44);
    show(brush, [](Sculpture& things) { openChestOf(things, red(), metal(kGold), metal(kGold), putCoin); });
}
void openSilverChest(Brush& brush) {
    shadow(brush, 88, 44);
    show(brush, [](Sculpture& things) { openChestOf(things, blue(), metal(kSilver), metal(kGold), putCoin); });
}
void coinCasket(Brush& brush) {
    shadow(brush, 88, 44);
    show(brush, [](Sculpture& things) { openChestOf(things, wood(), metal(kGold), metal(kGold), putCoin); });
}
void gemCasket(Brush& brush) {
    shadow(brush, 88, 44);
    show(brush, [](Sculpture& things) { openChestOf(things, blue(), metal(kSilver), glass(0x15807e), putDiamond); });
}

}  // namespace emblem

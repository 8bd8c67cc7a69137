/*
 * Builds three comic groups at a feast as solid shapes: a boy bursting out of the cake the lord is
 * cutting, the lord astride a huge bewitched ram, and the lord facing his own golden statue. Each
 * scene adds its parts to the sculpture held by the feast and changes only copies of the lord's
 * looks. A body begins as bones made from such looks, is moved, gets its limbs and head placed,
 * and is then handed to somebody together with the same looks. Where a group must be resized or
 * recast, the sculpture's count is taken first, so that what was added before stays as it is.
 */
#include "sandbox/painter/people/Pranks.h"

#include <array>
#include <cmath>
#include <numbers>

#include "sandbox/painter/Matter.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Sheep.h"

using namespace ink;

namespace feast {

namespace {

using namespace traits;
using namespace sculpture;
using sculpture::Place;

/// So far around a circle.
Vector around(float share, float radius, float high) {
    // A share of 0 points along z, towards the front, and 0.25 along x, so a whole round runs from
    // 0 to just below 1.
    const float way = 2 * std::numbers::pi_v<float> * share;
    return {radius * std::sin(way), high, radius * std::cos(way)};
}

/// Sponge with icing that runs down, and cherries on its edge.
void cakeTier(const Feast& feast, const Vector& foot, float radius, float high) {
    // A multiple of three, so that the cherries on every third drop, six in all, are evenly spaced
    // where the circle closes.
    constexpr int kDrops = 18;
    constexpr uint32_t kIcing = 0xfff4e2;
    const Place place(foot);
    Chisel(feast.sculpture.add(place, matter::cloth(feast.lord.cloth->light)))
        .cone({0, high / 2, 0}, {radius, high / 2, radius}, 1, 3);
    const Chisel icing = Chisel(feast.sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(kIcing)}));
    icing.cone({0, high - 1, 0}, {radius + 2, 3.5f, radius + 2}, 0.98f, 3);
    const Chisel cherries(feast.sculpture.add(place, matter::leather(0xc81e28)));
    for (int i = 0; i < kDrops; ++i) {
        const float share = static_cast<float>(i) / kDrops;
        // The sine makes neighbours uneven, yet each drop runs down between 0.08 and 0.52 of the
        // height: the first one on a tier of 54 runs 16.2.
        const float runs = high * (0.3f + 0.22f * std::sin(5.1f * static_cast<float>(i)));
        icing.add(3).limb(around(share, radius + 0.6f, high), around(share, radius + 0.6f, high - runs), 4.6f, 3.8f);
        if (i % 3 == 0) cherries.ball(around(share, radius - 5, high + 5), 5.4f);
    }
}

// Its feet are near the place's origin and its beak points along z, so a place on top of a head is
// enough to perch it there.
void dove(Sculpture& sculpture, const Place& place) {
    const Chisel feathers(sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0xfdfdff)}));
    feathers.add(4).ball({0, 8, 0}, {7, 7, 12}).ball({0, 18, 8}, 5.4f).limb({0, 9, -8}, {0, 7, -24}, 5, 3);
    feathers.add(1).ball({-6.5f, 9, -3}, {2.4f, 5, 11}).ball({6.5f, 9, -3}, {2.4f, 5, 11});
    Chisel(sculpture.add(place, matter::leather(0xf09a30))).limb({0, 17, 12}, {0, 16, 17}, 1.7f, 0.4f);
    Chisel(sculpture.add(place, {.kind = Stuff::Kind::Eye, .colour = colour(0x14100c)}))
        .ball({-4.6f, 19.5f, 10}, 1.4f)
        .ball({4.6f, 19.5f, 10}, 1.4f);
}

}  // namespace

void cutsCake(const Feast& feast) {
    constexpr Vector kCake{-52, 0, 10};
    cakeTier(feast, kCake, 50, 54);
    // Raised by exactly the height of the lower tier; its own top is then at 88.
    cakeTier(feast, kCake + Vector{0, 54, 0}, 38, 34);
    const size_t first = feast.sculpture.count();
    Looks boy = people::looksOfDrummer(*feast.lord.cloth);
    boy.mood = Laugh;
    Bones his(boy);
    const Vector lid = kCake + Vector{0, 62, 0};
    // Taking off the height of his own hips puts them 8 above the lid, at 70, inside the upper
    // tier, however tall his looks make him.
    his.moveTo(Place(lid - Vector{0, his.hips.origin().y - 8, 0}).at({}, {.aside = 14}));
    for (const Side side : kSides)
        his.lead(side, lid + Vector{sign(side) * 48, 84, 8}, {0, 1, 0}, {sign(side), -0.5f, 0}, Grasp::Open);
    his.look({.aside = 16, .nod = -4, .lean = -6});
    somebody(feast.sculpture, his, boy, Extent::Half);
    // Shrinking him about the lid keeps him in the cake; his hands, led to 146, end at about 129.
    feast.sculpture.enlarge(first, lid, 0.8f);
    Looks looks = feast.lord;
    looks.mood = Surprised;
    looks.tool = Sword;
    looks.gaze = Left;
    Bones bones(looks);
    bones.moveTo(Place({44, 0, -6}).at({}, {.aside = -16, .lean = 8}));
    bones.turnChest({.aside = -8, .nod = -4, .lean = 8});
    // Near his head, which moves by itself, his sword would bend.
    bones.lead(Side::Right, {114, 122, 8}, {0.2f, 0.95f, -0.1f}, {1, -0.4f, -0.2f});
    bones.lead(Side::Left, {22, 128, 34}, {0, 1, 0}, {-0.4f, -1, 0.3f}, Grasp::Open);
    bones.look({.aside = -22, .nod = 4, .lean = 6});
    somebody(feast.sculpture, bones, looks, Extent::Whole);
}

void ridesRam(const Feast& feast) {
    constexpr float kLarger = 2;
    constexpr float kBack = 78 * kLarger;
    const Place ground = Place({4, 0, 0}).at({}, {.aside = 40});
    const size_t first = feast.sculpture.count();
    bewitchedSoldier(feast.sculpture, ground, *feast.lord.cloth, true);
    // Growing it about the ground's origin leaves its hooves on the floor, and its back must then
    // be reckoned with the same factor: 78 becomes 156.
    feast.sculpture.enlarge(first, ground.origin(), kLarger);
    Looks looks = feast.lord;
    looks.mood = Laugh;
    looks.cape = nullptr;
    if (looks.chest == Robe) looks.chest = Brigandine;
    Bones bones(looks);
    // His hips come 4 above the back, at 160, and are given relative to the ground so that he
    // turns along with the ram.
    bones.moveTo(ground.at({0, kBack + 4 - bones.hips.origin().y, -14}, {.nod = -8}));
    for (const Side side : kSides)
        bones.step(side, ground.at({sign(side) * 66, kBack - 56, 26}, {.aside = sign(side) * 24, .nod = -14}));
    bones.lead(Side::Right, ground.out({40, kBack + 106, 10}), {0, 1, 0}, {1, -0.4f, 0}, Grasp::Open);
    bones.lead(Side::Left, ground.out({-22, kBack + 24, 34}), {0, 1, 0}, {-1, -0.2f, 0});
    bones.look({.aside = -14, .nod = 2, .lean = -6});
    somebody(feast.sculpture, bones, looks, Extent::Whole);
}

void seesStatue(const Feast& feast) {
    constexpr float kPlinth = 40;
    constexpr Vector kStands{-58, 0, -4};
    // Shared by the statue and the living lord, so that both strike the same attitude; all hand
    // targets are counted from the foot.
    const auto pose = [](const Looks& looks, const Vector& foot) {
        Bones bones(looks);
        bones.moveTo(Place(foot).at({}, {.aside = 10}));
        bones.turnChest({.lean = -5});
        bones.lead(Side::Left, foot + Vector{-26, 86, 20}, {0, 1, 0}, {-1, 0, -0.4f});
        bones.lead(Side::Right, foot + Vector{46, 150, 14}, {0, 1, 0}, {1, -0.5f, 0}, Grasp::Pointing);
        return bones;
    };
    Chisel(feast.sculpture.add(Place(kStands), matter::leather(0xb8b2ac)))
        .slab({0, kPlinth / 2, 0}, {40, kPlinth / 2, 30}, 2)
        .slab({0, kPlinth - 3, 0}, {44, 3.5f, 34}, 1.5f);
    Looks image = feast.lord;
    image.mood = Firm;
    image.cape = nullptr;
    // Taken after the plinth is added, which therefore stays stone when the rest is cast in gold.
    const size_t first = feast.sculpture.count();
    const Bones golden = pose(image, kStands + Vector{0, kPlinth, 0});
    somebody(feast.sculpture, golden, image, Extent::Whole);
    feast.sculpture.cast(first, matter::metal(matter::kGold));
    // Added after the casting, so it keeps its own colours, and placed by the statue's finished
    // bones to sit on whatever that head wears.
    dove(feast.sculpture, Place(onHead(golden, image, {0, 13, 0})).at({}, {.aside = 40}));
    Looks looks = feast.lord;
    looks.mood = Grin;
    Bones bones = pose(looks, {48, 0, 22});
    bones.look({.aside = -8, .nod = -2, .lean = -6});
    somebody(feast.sculpture, bones, looks, Extent::Whole);
}

}  // namespace feast

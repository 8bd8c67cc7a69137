/*
 * Models sacks, bars and coins from simple solids and paints them on the ground, in carts, in the
 * pans of scales or as single pieces. The functions that put goods only add bodies around a place,
 * so the same ones serve ground, cart and pan. Carts and pans note how many bodies there are
 * before the goods go in, and then resize only what came after, about the floor on which it
 * stands. In the end each picture hands its finished sculpture over to be painted.
 */
#include "sandbox/painter/carving/Goods.h"

#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/carving/Table.h"
#include "sandbox/painter/sculpture/Horse.h"

namespace carving {

namespace {

// Goods lie around their place, within 40 centimetres.

/// Within the sides of a cart, so large that each is seen from afar: they lean against the heap and show their faces.
void putCartload(Sculpture& things, const Place& place) {
    constexpr int kCoins = 44;
    Chisel(things.add(place, matter::metal(0x9c5c18))).ball({0, 10, 0}, {23, 16, 12});
    for (int i = 0; i < kCoins; ++i) {
        // The root spreads the coins evenly over the oval instead of crowding its middle, and
        // 2.39996 radians, the golden angle, keeps them from lining up in rows. Out runs from
        // 0.095 for the first coin to 0.993 for the last.
        const float out = std::sqrt((static_cast<float>(i) + 0.4f) / kCoins);
        const float way = 2.39996f * static_cast<float>(i);
        const Vector towards{std::sin(way), 0, std::cos(way)};
        // The coins follow a dome, from almost 30 high in the middle down to about 11 at the rim,
        // and tilt more the further out they lie: nod goes from about 12 at the back to 56 in
        // front.
        const Vector at{25 * out * towards.x, 11 + 19 * (1 - out * out), 14 * out * towards.z};
        coin(things, place.at(at, {.nod = 34 + 22 * towards.z * out, .lean = 30 * towards.x * out}), 7.6f);
    }
}

/// Within the rim of a pan.
void putHeapedCoins(Sculpture& things, const Place& place) {
    heapUp(things, place, {.middle = {0, 2, 0}, .size = {25, 25, 24}, .count = 44, .stone = 9, .coins = 44});
}

/// Grains that lie on one another, and some that have fallen to the ground.
void putGrain(Sculpture& things, const Place& place) {
    Body& heap = things.add(place, matter::leather(0xe8a030));
    Chisel(heap).ball({0, 33, 0}, {11.5f, 7.5f, 11});
    constexpr int kGrains = 90;
    const Chisel grains(things.add(place, matter::leather(0xffc850)));
    for (int i = 0; i < kGrains; ++i) {
        const float out = std::sqrt((static_cast<float>(i) + 0.5f) / kGrains);
        const float way = 2.39996f * static_cast<float>(i);
        // The factor 0.9 keeps the root well above 0 at the rim, so the outermost grains still lie
        // at about 35.5 and the middle ones at 40.6.
        const Vector at{11 * out * std::sin(way), 33 + 7.6f * std::sqrt(1 - 0.9f * out * out),
                        10.6f * out * std::cos(way)};
        grains.ball(at, {1.7f, 0.9f, 0.95f}, {.aside = 70 * way, .lean = 20 * std::sin(5 * way)});
    }
    // The angle made from x only has to look random: -20 gives -1000 degrees, which is the same as
    // 80, and -17 gives 230.
    for (const Vector& at : {Vector{-20, 1, 6}, {-17, 1, 10}, {-22, 1, 2}, {19, 1, 6}, {22, 1, 2}, {17, 1, 10}})
        grains.ball(at, {1.8f, 0.9f, 1}, {.aside = 50 * at.x});
}

// Both kinds share belly, folds and cloth; an open one gets a rolled mouth, a cord with two loose
// ends and grain, a closed one a tied neck. The linen is still written to after other bodies have
// been added, so its reference has to outlast later calls of add().
void putSack(Sculpture& things, const Place& place, bool isOpen) {
    Body& linen = things.add(place, matter::cloth(0xc89a5c));
    const Chisel cloth = Chisel(linen).add(5);
    cloth.ball({0, 13, 0}, {18, 15, 16}).ball({0, 22, 0}, {13, 10, 12});
    const Chisel rope(things.add(place, matter::leather(0x7a3c1c)));
    if (isOpen) {
        // Its mouth is rolled up above the cord.
        Chisel(linen).add(2).cone({0, 32, 0}, {10.5f, 4, 10}, 1.2f, 1).ring({0, 35, 0}, {12.4f, 1.6f, 12}, 1.9f);
        rope.ring({0, 29, 0}, {11.6f, 0.8f, 11.2f}, 1.1f).ball({1, 28.6f, 12.4f}, {2.2f, 1.8f, 1.6f});
        for (const float side : {-1.0f, 1.0f})
            rope.lock({{1, 28, 12.6f}, {1 + 3 * side, 24, 14.6f}, {1 + 3.6f * side, 18, 17}}, 0.9f, 0.7f, 4);
        putGrain(things, place);
    } else {
        Chisel(linen).add(2).cone({0, 40, 0}, {5, 5, 5}, 1.9f, 1);
        rope.ring({0, 36, 0}, {5.2f, 1.4f, 5.2f}, 1.6f);
    }
    // Folds run down from the cord.
    const auto fold = [](const Vector& at) {
        // The angle jumps by a full turn at the back. Since 9 and 16 are whole numbers, both waves
        // fit together there and no seam shows; fractions would tear the folds.
        const float way = std::atan2(at.x, at.z);
        const float deep = std::sin(9 * way + 0.09f * at.y) + 0.6f * std::sin(16 * way - 0.12f * at.y);
        return deep * smooth(4, 28, at.y);
    };
    // Relief and dye use the same folds, so that raised cloth is also the lighter cloth. Each
    // keeps its own copy, since both are called after this function has ended.
    linen.relief = [fold](const Vector& at) { return 0.75f * fold(at); };
    linen.dye = [fold](const Vector& at, Stuff& own) {
        const float threads = std::sin(4 * at.x) + std::sin(4 * at.y);
        own.colour = own.colour * (0.94f + 0.1f * fold(at) + 0.03f * threads * smooth(0.5f, 0.2f, own.dot));
    };
}

// The open sack stands nearest to the viewer, so the closed ones behind do not hide its grain.
void putSacks(Sculpture& things, const Place& place) {
    putSack(things, place.at({-17, 0, -10}, {.aside = 20, .lean = -8}), false);
    putSack(things, place.at({17, 0, -9}, {.aside = -30, .lean = 9}), false);
    putSack(things, place.at({1, 0, 12}, {.nod = 6}), true);
}

constexpr uint32_t kIngot = 0xa4b0c2;

// The place given is the middle of the bar's foot, which is 16 wide; its top is 12 wide and 10
// higher.
void putBar(Body& iron, const Vector& at, float aside) {
    Chisel(iron).plate(at, {{-8, 0}, {8, 0}, {6, 10}, {-6, 10}}, 21, 1, {.aside = aside});
}

void putIngots(Sculpture& things, const Place& place) {
    Body& iron = things.add(place, matter::metal(kIngot));
    for (const float x : {-19.0f, 0.0f, 19.0f}) putBar(iron, {x, 0, 0}, 0);
    // Each upper bar rests on two lower ones: its foot reaches from 1.5 to 17.5, over tops that
    // end at 6 and begin again at 13. The steps of 10.3 leave a small gap between layers, so that
    // they stay apart to the eye.
    for (const float x : {-9.5f, 9.5f}) putBar(iron, {x, 10.3f, 0}, 0);
    putBar(iron, {2, 20.6f, 0}, 62);
}

using Goods = void (*)(Sculpture&, const Place&);

void showGoods(Brush& brush, Goods goods) {
    Sculpture things;
    goods(things, kGround.at({}, {.aside = -24}));
    show(brush, things, {50, 84}, 1.2f, 44);
}

// The wheel lies flat around its hub, and whoever uses it has to set it upright.
void putWheel(Sculpture& things, const Place& hub) {
    constexpr float kRadius = 18;
    const Chisel wood(things.add(hub, matter::leather(0x9a6230)));
    wood.ring({}, {kRadius - 1.8f, 1.6f, kRadius - 1.8f}, 1.6f);
    // Four bars an eighth of a turn apart run right through the hub and so make eight spokes.
    for (const float way : {0.2f, 0.985f, 1.77f, 2.56f}) {
        const Vector out{kRadius * std::sin(way), 0, kRadius * std::cos(way)};
        wood.limb(out * -0.9f, out * 0.9f, 1.1f, 1.1f);
    }
    const Chisel iron(things.add(hub, matter::metal(kIngot)));
    iron.ring({}, {kRadius, 1.7f, kRadius}, 0.8f).ball({}, {4, 4, 4});
}

/// Goods in a cart are so much larger than elsewhere.
struct Cargo {
    Goods goods;
    // Below 1 it shrinks the goods: sacks reach about 35 to the side, and 0.76 brings that to 27,
    // within the cart's 33.
    float larger = 1;
};

/// Its shafts lead along its place's x.
void putCart(Sculpture& things, const Place& cart, const Cargo& cargo) {
    Body& box = things.add(cart, matter::leather(0x8a5426));
    box.dye = matter::boards(5);
    const Chisel boards(box);
    boards.slab({0, 0, 0}, {33, 1.8f, 21}, 0.6f);
    for (const float end : {-1.0f, 1.0f}) {
        boards.slab({0, 8, end * 21}, {34, 8, 1.5f}, 0.6f).slab({end * 33, 8, 0}, {1.5f, 8, 21}, 0.6f);
        // The hub is 2 below the cart's origin and the wheel's radius is 18, so the cart has to
        // stand 20 above the ground for its wheels to touch it.
        putWheel(things, cart.at({-3, -2, end * 26}, {.nod = 90}));
    }
    // Taken after box and wheels and before the goods, so that these alone are resized. Doing it
    // about the floor's origin keeps them standing on the boards.
    const size_t first = things.count();
    const Place floor = cart.at({0, 2, 0});
    cargo.goods(things, floor);
    things.enlarge(first, floor.origin(), cargo.larger);
}

// Both ends are given for one side, and the other shaft is their mirror image in z.
void putShafts(Sculpture& things, const Place& cart, const Vector& from, const Vector& to, float thick) {
    const Chisel wood(things.add(cart, matter::leather(0x9a6230)));
    for (const float side : {-1.0f, 1.0f})
        wood.limb(from * Vector{1, 1, side}, to * Vector{1, 1, side}, thick, 0.8f * thick);
}

/// Somebody can draw it, to our right or left.
void showCart(Brush& brush, const Cargo& cargo, float side = 1) {
    Sculpture things;
    // 212 is 180 + 32, so the shafts point to the other side while the cart is turned from the
    // viewer by the same angle.
    const Place cart = kGround.at({-5 * side, 20, 0}, {.aside = side > 0 ? -32.0f : 212.0f});
    putCart(things, cart, cargo);
    putShafts(things, cart, {30, 0, 14}, {62, -17, 11}, 2);
    show(brush, things, {50 - 3 * side, 84}, 0.98f, 50);
}

/// From where it hangs, in centimetres.
constexpr float kRopes = 84;
// Half of the pan's width.
constexpr float kPan = 50;

void hang(Brush& brush, Goods goods, float deep = 14) {
    Sculpture things;
    const Place hook = Place().at({}, {.nod = 13});
    const Place pan = hook.at({0, -kRopes, 0});
    Body& metal = things.add(pan, matter::metal(kBrightGold));
    // A slightly smaller hollow, raised by 1.5, leaves a wall that is 3.5 thick at the bottom,
    // from -20 to -16.5. The slab then takes away all above y = 0, which turns the shell into a
    // bowl.
    Chisel(metal).ball({}, {kPan, 20, kPan}).carve().ball({0, 1.5f, 0}, {kPan - 2, 18, kPan - 2});
    Chisel(metal).carve().slab({0, 30, 0}, {2 * kPan, 30, 2 * kPan}, 0);
    const Chisel gold(metal);
    gold.ring({}, {kPan - 0.5f, 1.2f, kPan - 0.5f}, 1.8f).ball({0, -21, 0}, 3.4f);
    // Links of a chain.
    const Chisel chain(things.add(hook, matter::metal(kBrightGold)));
    // 1.95 radians is about 112 degrees from the front, so both chains reach the rim behind its
    // middle and pass behind the goods.
    for (const float way : {-1.95f, 1.95f}) {
        const Vector end{(kPan - 1) * std::sin(way), -kRopes, (kPan - 1) * std::cos(way)};
        constexpr int kLinks = 22;
        for (int i = 0; i < kLinks; ++i) {
            // The half puts the first link 1/44 of the way down and the last 43/44, so none is
            // centred on the hook or the rim.
            const Vector at = (end * (static_cast<float>(i) + 0.5f)) * (1.0f / kLinks);
            chain.ball(at, {i % 2 == 0 ? 1.7f : 1.0f, 2.7f, 1});
        }
    }
    chain.ring({0, -1, 0}, {2.6f, 0.8f, 2.6f}, 1, {.nod = 90});
    const size_t first = things.count();
    const Place floor = pan.at({0, -deep, 0});
    goods(things, floor);
    things.enlarge(first, floor.origin(), 1.2f);
    brush.keepPlain();
    // The picture is 110 units wide, which leaves 5 on each side of the pan.
    const float scale = brush.width() / 110;
    things.paint(brush, {brush.width() / 2, 4 * scale}, scale);
}

}  // namespace

void sacks(Brush& brush) {
    showGoods(brush, putSacks);
}
void cartOfGrain(Brush& brush) {
    showCart(brush, {putSacks, 0.76f});
}
void cartOfIron(Brush& brush) {
    showCart(brush, {putIngots}, -1);
}
void putDrawnCart(Sculpture& things, const Place& ground, Load load) {
    // The rows stand in the order of Load and have to change together with it.
    constexpr Cargo kCargoes[] = {{putCartload}, {putSacks, 0.76f}, {putIngots}};
    constexpr float kLarger = 2.1f;
    constexpr float kBehind = -194;
    // Turned so that the cart's x runs along the ground's z, towards the horse. The height grows
    // with the cart, 20 * 2.1 = 42, so that the wheels still touch the ground.
    const Place cart = ground.at({0, 20 * kLarger, kBehind}, {.aside = -90});
    const size_t first = things.count();
    putCart(things, cart, rowFor(kCargoes, load));
    // The cargo is resized a second time here: sacks end up at 0.76 * 2.1, about 1.6 times their
    // size.
    things.enlarge(first, cart.origin(), kLarger);
    const Vector end = sculpture::kShaftEnd;
    // Added after the cart was enlarged, so these are final measures. The end is turned from the
    // ground's axes into the cart's: z becomes x, counted from the cart, and x becomes z. The near
    // ends at 60 lie inside the box, which reaches to 69.
    putShafts(things, cart, {60, 4, end.x}, {end.z - kBehind, end.y - 20 * kLarger, end.x}, 3.2f);
}
void ingots(Brush& brush) {
    showGoods(brush, putIngots);
}

void grainSack(Brush& brush) {
    Sculpture things;
    const Place place = kGround.at({}, {.aside = -10});
    putSack(things, place, true);
    const Chisel ears(things.add(place, matter::leather(0xf2b23c)));
    // They lean out of it, each one its own way, and nod.
    for (const auto& [out, high] :
         {std::pair{-2.1f, 52.0f}, {-1.2f, 60.0f}, {-0.2f, 57.0f}, {0.8f, 62.0f}, {1.9f, 53.0f}}) {
        const Vector foot{3 * out, 34, -3};
        const Vector bend{7 * out, high - 3, -3};
        // The tip bends 2 further to its own side, so the ear at -0.2 counts as leaning left.
        const Vector top{8.5f * out + (out < 0 ? -2.0f : 2.0f), high + 2, -1};
        ears.lock({foot, foot.towards(bend, 0.6f), bend, top}, 0.7f, 0.5f, 5);
        constexpr int kGrains = 12;
        for (int i = 0; i < kGrains; ++i) {
            const float way = static_cast<float>(i) / (kGrains - 1);
            // Grains begin 0.62 of the way up the stalk and end exactly at the tip. Squaring way
            // lets them follow the stalk at first and bend over late.
            const Vector at = foot.towards(bend, 0.62f).towards(bend, way).towards(top, way * way);
            const float side = i % 2 == 0 ? 1.0f : -1.0f;
            const float lean = -(12 * out + 12 * out * way * way);
            ears.ball(at + Vector{1.5f * side, 0, 0.6f}, {1.35f, 2.9f, 1.5f}, {.lean = lean - 24 * side});
        }
    }
    show(brush, things, {50, 91}, 1.46f, 32);
}

void fewIngots(Brush& brush) {
    Sculpture things;
    const Place place = kGround.at({}, {.aside = -28});
    Body& iron = things.add(place, matter::metal(kIngot));
    // The upper bar's foot covers -8 to 8, and the lower tops begin 4 from the middle, so it rests
    // on 4 units of each.
    for (const Vector& at : {Vector{-10, 0, 0}, {10, 0, 0}, {0, 10.3f, 0}}) putBar(iron, at, 0);
    show(brush, things, {50, 80}, 1.75f, 42);
}

void looseCoin(Brush& brush) {
    Sculpture things;
    coin(things, Place().at({}, {.nod = 64}), 46);
    present(brush, things, {50, 50}, 1);
}

void looseSack(Brush& brush) {
    Sculpture things;
    // Lowered by 20, because the sack is modelled upwards from its foot and would otherwise sit
    // too high in the picture.
    putSack(things, Place().at({0, -20, 0}, {.nod = 10}), false);
    present(brush, things, {50, 50}, 2.1f);
}

void looseBar(Brush& brush) {
    Sculpture things;
    // Half of the bar's height of 10 is taken off, so that it tilts about its own middle.
    putBar(things.add(Place().at({}, {.nod = 26}), matter::metal(kIngot)), {0, -5, 0}, 58);
    present(brush, things, {50, 52}, 2.1f);
}

void scalesPost(Brush& brush) {
    Sculpture things;
    const Place ground = Place().at({}, {.nod = 13});
    const Chisel wood(things.add(ground, matter::leather(0x5a1c20)));
    wood.cone({0, 7, 0}, {52, 7, 52}, 0.94f, 2);
    const Chisel gold = Chisel(things.add(ground, matter::metal(kBrightGold)));
    gold.cone({0, 17, 0}, {43, 4, 43}, 0.8f, 2).add(5).cone({0, 28, 0}, {28, 8, 28}, 0.3f, 2);
    gold.cone({0, 76, 0}, {7.5f, 46, 7.5f}, 0.7f, 1).ball({0, 42, 0}, {13, 8, 13}).ball({0, 76, 0}, {9.5f, 5, 9.5f});
    gold.ball({0, 114, 0}, {11, 7, 11}).limb({0, 118, 0}, {0, 158, 0}, 5, 4).ball({0, 162, 0}, 8);
    gold.add(1).ball({0, 175, 0}, {4, 9, 4});
    brush.keepPlain();
    // The foot is 104 units wide, so 120 leaves 8 on each side.
    const float scale = brush.width() / 120;
    // The shadow is painted first, so that the post covers it.
    brush.soft(4, [&] {
        brush.ellipse({brush.width() / 2, brush.height() - 14 * scale}, 56 * scale, 12 * scale).fill(0x06040e, 0.5f);
    });
    things.paint(brush, {brush.width() / 2, brush.height() - 15 * scale}, scale);
}

void scalesBeam(Brush& brush) {
    Sculpture things;
    const Chisel gold(things.add(Place(), matter::metal(kBrightGold)));
    for (const float side : {-1.0f, 1.0f}) {
        // Mirrors x only, so both arms come from one set of numbers and balance about the middle.
        const auto at = [side](float x, float y) { return Vector{side * x, y, 0}; };
        gold.lock({at(0, 0), at(40, -5), at(80, 5), at(113, 0)}, 6, 3.2f, 16).ball(at(114, 0), 5);
        // A scroll where it is strongest.
        gold.lock({at(12, 5), at(26, 15), at(40, 10), at(34, 3), at(29, 7)}, 2.8f, 1.8f, 12);
    }
    Chisel(things.add(Place(), matter::metal(kBrightGold))).cone({0, 0, 5}, {15, 4, 15}, 0.9f, 2, {.nod = 90});
    // A gem looks upwards from its place; nodding by 90 turns its table to the viewer.
    gem(things, Place().at({0, 0, 10}, {.nod = 90}), 9, kTints[1]);
    // The arms end at 119 with their knobs, and half of the picture is 120 units. The beam's
    // middle falls on the picture's middle, about which it can be turned.
    present(brush, things, {brush.width() / 2, brush.height() / 2}, brush.width() / 240);
}

void panOfCoins(Brush& brush) {
    hang(brush, putHeapedCoins, 7);
}
void panOfGrain(Brush& brush) {
    hang(brush, putSacks);
}
void panOfIron(Brush& brush) {
    hang(brush, putIngots);
}

}  // namespace carving

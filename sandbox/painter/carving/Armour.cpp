/*
 * Carves four suits of armour out of rounded shapes and paints them. Each begins with putShirt,
 * whose body then gets its surface from coverWithScales or from a relief of its own; shoulders,
 * collar, buckle and gems follow as further bodies. They are all placed by kBust, so a change to
 * its turns moves every suit as a whole. The functions for relief and dye stay in the bodies, so
 * they hold copies of what they need. present comes last, when the sculpture is complete.
 */
#include "sandbox/painter/carving/Armour.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

constexpr std::array kBothArms{-1.0f, 1.0f};
const Place kBust = Place().at({}, {.nod = 8}).at({}, {.aside = -16});
constexpr Point kCentre{50, 50};

/// How far scales of this size stand out that lie over each other in rows: most in their middles.
float scaleAt(const Vector& at, float wide, float high) {
    const float row = std::floor(at.y / high);
    // Every other row shifts by half a scale, so that scales lie over the gaps of the next row.
    const float around = std::atan2(at.x, at.z + 20) * 34 / wide + (std::fmod(std::abs(row), 2.0f) == 0 ? 0.5f : 0.0f);
    const float u = at.y / high - row - 0.4f;
    const float v = around - std::floor(around) - 0.5f;
    // This is 1 in the middle of a scale, 0.4 up its row, and falls to 0 at about 0.65 from there,
    // where 2.4 times the square reaches 1.
    return std::max(0.0f, 1 - 2.4f * (u * u + v * v));
}

void coverWithScales(Body& body, float wide, float high) {
    // Relief and colour share one measure, so hollows are darker too: the colour runs from 0.4 to
    // 1.15 of its own. Scales 5 wide stand out by up to 0.8.
    body.relief = [=](const Vector& at) { return 0.16f * wide * scaleAt(at, wide, high); };
    body.dye = [=](const Vector& at, Stuff& own) {
        own.colour = own.colour * (0.4f + 0.75f * scaleAt(at, wide, high));
    };
}

/// Chest and short sleeves, with a belt.
Body& putShirt(Sculpture& things, const Stuff& shirt, const Stuff& belt) {
    // The reference is returned after more bodies have been added, and callers then write to it,
    // so add must leave earlier bodies where they are.
    Body& body = things.add(kBust, shirt);
    const Chisel cloth = Chisel(body).add(7);
    cloth.ball({0, 10, 0}, {29, 28, 18}).cone({0, -20, 0}, {27, 22, 17}, 0.9f, 2);
    for (const float side : kBothArms) cloth.limb({side * 22, 22, 0}, {side * 40, 4, 0}, 11, 10.5f);
    // Carved after the shapes are joined, or the sleeves and chest would fill the openings again.
    // The dark ball below then shows inside the neck.
    const Chisel away = Chisel(body).carve(1.5f);
    away.ball({0, 41, 4}, {14, 13, 17});
    for (const float side : kBothArms) away.ball({side * 47, -5, 0}, {9, 9, 9});
    Chisel(things.add(kBust, matter::cloth(0x0c0a10))).ball({0, 22, -4}, {17, 14, 11});
    Chisel(things.add(kBust, belt)).ring({0, -18, 0}, {26.4f, 3.4f, 17}, 2);
    return body;
}

void putBuckle(Sculpture& things, uint32_t metal, const Vector& tint) {
    Chisel(things.add(kBust, matter::metal(metal))).slab({0, -18, 18.4f}, {7, 6, 2}, 1.4f);
    gem(things, kBust.at({0, -18, 20}, {.nod = 90}), 4, tint);
}

/// Plates over each other on both shoulders.
void putShoulders(Sculpture& things, const Stuff& metal, bool areSpiked) {
    const Chisel plates(things.add(kBust, metal));
    // Step 0 is the top plate, 32 aside and 22 up with a radius of 14. Step 2 is the lowest, at 40
    // and 8 with a radius of 12.
    for (const float side : kBothArms) {
        for (const float step : {2.0f, 1.0f, 0.0f})
            plates.ball({side * (32 + 4 * step), 22 - 7 * step, 0}, {14 - step, 9, 15 - step}, {.lean = side * 28});
        if (!areSpiked) continue;
        for (const float step : {0.0f, 1.0f, 2.0f})
            plates.limb({side * (27 + 7 * step), 27 - 4 * step, 2}, {side * (35 + 9 * step), 45 - 5 * step, 0}, 4,
                        0.3f);
    }
}

/// Fur around the neck.
void putCollar(Sculpture& things, uint32_t color) {
    Body& fur = things.add(kBust, {.kind = Stuff::Kind::Hair, .colour = sculpture::colour(color)});
    constexpr int kTufts = 16;
    // The tufts start on an oval of 20 by 13 and hang down by 15 and 11 in turn. Their number must
    // be even, or two alike would meet where the ring closes.
    for (int i = 0; i < kTufts; ++i) {
        const float way = 6.2832f * static_cast<float>(i) / kTufts;
        const Vector out{std::sin(way), 0, std::cos(way)};
        const Vector root = Vector{20 * out.x, 31, 13 * out.z};
        Chisel(fur).add(4).limb(root, root + Vector{13 * out.x, i % 2 == 0 ? -15.0f : -11.0f, 8 * out.z}, 7, 1);
    }
    fur.relief = [](const Vector& at) {
        return 0.5f * std::sin(1.7f * at.x + std::sin(0.6f * at.y)) * std::sin(0.5f * at.y);
    };
}

}  // namespace

void huntersMail(Brush& brush) {
    Sculpture things;
    coverWithScales(putShirt(things, matter::metal(0x9aa6b6), matter::leather(0x6a3c20)), 5, 5);
    putCollar(things, 0xb4bcc8);
    putBuckle(things, matter::kSilver, kTints[0]);
    present(brush, things, kCentre, 0.98f);
}

void skyMail(Brush& brush) {
    Sculpture things;
    coverWithScales(putShirt(things, matter::metal(0x3c74dc), matter::leather(0x1c2c5c)), 8, 7);
    putShoulders(things, matter::metal(matter::kSilver), false);
    // Wings spread on its breast.
    const Chisel wings(things.add(kBust, matter::metal(matter::kSilver)));
    // Four feathers on each side share a root. Their tips sink from 18 to -3 and draw in from 23
    // to 17.
    for (const float side : kBothArms)
        for (const float step : {0.0f, 1.0f, 2.0f, 3.0f})
            wings.limb({side * 3, 8, 19.5f}, {side * (23 - 2 * step), 18 - 7 * step, 14 + step}, 2.4f, 1);
    gem(things, kBust.at({0, 8, 21}, {.nod = 90}), 6, kTints[0]);
    putBuckle(things, matter::kSilver, kTints[0]);
    present(brush, things, kCentre, 0.94f);
}

void pridePlate(Brush& brush) {
    Sculpture things;
    Body& plate = putShirt(things, matter::metal(kBrightGold), matter::leather(0x9a1c20));
    // It is beaten into the form of muscles.
    plate.relief = [](const Vector& at) {
        // The swells repeat every 10.5 in height, which is pi over 0.3, and are kept to the belly.
        // The next line adds a groove down the middle, 1.12 deep.
        const float ribs = std::abs(std::sin(0.3f * (at.y + 4))) * smooth(4, -2, at.y);
        return 1.4f * (ribs + smooth(2.4f, 0, std::abs(at.x)) * -0.8f);
    };
    putShoulders(things, matter::metal(kBrightGold), false);
    const Chisel mane(things.add(kBust, matter::metal(0xc42a24)));
    for (int i = 0; i < 12; ++i) {
        const float way = 6.2832f * static_cast<float>(i) / 12;
        mane.limb({0, 12, 19}, {15 * std::sin(way), 12 + 15 * std::cos(way), 17}, 4, 0.4f);
    }
    gem(things, kBust.at({0, 12, 22}, {.nod = 90}), 8, {1, 0.6f, 0.1f});
    putBuckle(things, kBrightGold, kTints[1]);
    present(brush, things, kCentre, 0.94f);
}

void scalePlate(Brush& brush) {
    Sculpture things;
    coverWithScales(putShirt(things, matter::metal(0x74342c), matter::leather(0x241a20)), 10, 9);
    putShoulders(things, matter::metal(0x3a3c46), true);
    // Fire shines through its middle.
    Body& fire = things.add(kBust, {.kind = Stuff::Kind::Glowing, .colour = {2.4f, 0.9f, 0.1f}});
    // It reaches forward to 20, while the chest ends at about 18, so it breaks through the plate.
    Chisel(fire).ball({0, 8, 17}, {4, 17, 3});
    putBuckle(things, 0x5a5c66, {1, 0.4f, 0.06f});
    // Painted before present, so that the glow lies behind the armour.
    brush.circle(kCentre, 54).fillOut(0xff6a2a, 0xe03010, 0.5f, 0);
    present(brush, things, kCentre, 0.9f);
}

}  // namespace carving

#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

constexpr float kHalfThick = 0.45f;

/// A wide cloth that hangs from a line between two places, in the numbers of its middle.
struct Sail {
    /// Half of what it measures between its clasps.
    float wide;
    /// -1 where we see it from behind, as it lies on his back.
    float facing;
    float length;
    /// Of its folds: from afar deep ones would look like stripes.
    float deep;
    /// So far the wind swells it to our left, and to our right.
    float toLeft;
    float toRight;

    struct Spot {
        /// How far it lies within the cloth's sides and above its hem.
        Lanes inside;
        Lanes aboveHem;
        /// Of the folded cloth there.
        Lanes depth;
    };
    Spot spot(Lanes x, Lanes y) const {
        const Lanes down = most(-y, lanes(0));
        const Lanes left = -wide - toLeft * down / (down + 40);
        const Lanes right = wide + toRight * down / (down + 25) - 0.12f * down;
        const Lanes share = shareOf((x - left) / (right - left));
        const Lanes swing = deep * (1.2f + 4 * down / (down + 30));
        const Lanes folds = wave(4.6f * share + 0.25f * wave(down / 70)) + 0.35f * wave(9.7f * share + 0.3f);
        const Lanes hem = length - 16 * (1 - share) * (1 - share) + 1.6f * wave(4.6f * share + 0.2f);
        return {.inside = least(x - left, right - x),
                .aboveHem = hem - down,
                .depth = facing * (-0.08f * down - 7 * share * (1 - share) + swing * folds)};
    }
};

}  // namespace

void cape(Sculpture& sculpture, const Bones& bones, const Ink& ink, bool isSheltered) {
    const float wide = 0.8f * bones.frame.shoulders;
    const Place& chest = bones.chest;
    const Vector left = chest.out({-wide, 0, -8});
    const Vector right = chest.out({wide, 0, -8});
    const float facing = chest.front().z < -0.2f ? -1.0f : 1.0f;
    const Sail sail{.wide = std::max(std::abs(right.x - left.x) / 2, 5.0f),
                    .facing = facing,
                    .length = std::clamp(chest.origin().y - 26, 50.0f, 92.0f),
                    .deep = bones.frame.gear > 1 ? 0.45f : 1.0f,
                    .toLeft = isSheltered ? 12.0f : 70.0f,
                    .toRight = isSheltered ? 22.0f : 16.0f};
    const Place place((left + right) * 0.5f + Vector{0, 2, -6 * facing});

    Body& body = sculpture.add(place, clothOf(ink));
    constexpr Vector kMiddle{-20, -45, 0};
    constexpr Vector kReach{54, 52, 18};
    const Shape::Distances distances = [sail](const Spots& from) {
        const Spots at{from.x + kMiddle.x, from.y + kMiddle.y, from.z + kMiddle.z};
        const Sail::Spot spot = sail.spot(at.x, at.y);
        const Lanes through = 0.5f * size(at.z - spot.depth) - kHalfThick;
        const Lanes aside = -0.7f * least(least(spot.inside, spot.aboveHem), -at.y);
        return most(through, aside);
    };
    Chisel(body).shape(kMiddle, kReach, distances);
    body.stir = Stir::Kind::Cloth;
    body.stirs = {-wide - 30, -sail.length, 2 * wide + 36, sail.length};
    const Vector gold = colour(ink::kGold.middle);
    body.dye = [sail, gold](const Vector& at, Stuff& stuff) {
        const float above = sail.spot(lanes(at.x), lanes(at.y)).aboveHem[0];
        stuff.colour = stuff.colour.towards(gold, embroidery(at.x, above - 5, 5));
    };

    Body& cloth = sculpture.add(chest, clothOf(ink));
    cloth.relief = [](const Vector& at) { return 0.4f * std::sin(1.7f * at.x + 0.3f * at.y + 0.3f * at.z); };
    Body& clasps = sculpture.add(chest, metalOf(ink::kGold));
    for (const Side side : kSides) {
        const float out = sign(side) * bones.frame.shoulders;
        // It lies over the shoulder in two broad folds.
        const Vector clasp{0.6f * out, -6, 11};
        const float thick = 0.19f * std::min(bones.frame.shoulders, 20.0f);
        Chisel(cloth)
            .add(2.5f)
            .lock({clasp, {0.52f * out, 2.5f, 6}, {0.45f * out, 4.5f, -4}, {0.25f * out, 2, -11}}, 1.4f, thick, 4)
            .lock({clasp, {0.78f * out, 4, 5.5f}, {0.74f * out, 6, -4}, {0.5f * out, 1, -12}}, 1.4f, thick, 4);
        Chisel(clasps).ball({0.6f * out, -6.5f, 12.8f}, {2.7f, 2.7f, 1.2f}).ball({0.6f * out, -6.5f, 13.8f}, 1.1f);
    }
}

}  // namespace sculpture

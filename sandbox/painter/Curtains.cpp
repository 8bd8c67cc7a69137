#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Surfaces.h"
#include "sandbox/painter/sculpture/Space.h"

namespace surface {

namespace {

using namespace ink;

/// Where a cord gathers them: a share of their room's height.
constexpr float kCord = 0.56f;
/// How wide one is there, as a share of its width above.
constexpr float kGathered = 0.27f;
constexpr float kFolds = 4.5f;
/// How far the front of one reaches down below its sides, as a share of their room's height.
constexpr float kFoldFoot = 0.009f;

/// How far one reaches from its side at this height: 1 above.
float widthAt(float y) {
    if (y > kCord) return kGathered + 0.4f * kGathered * smooth(kCord, 0.8f, y);
    return 1 - (1 - kGathered) * std::pow(std::max(y, 0.0f) / kCord, 1.74f);
}

/// Silk in folds, so far from its side as a share of its width there; light comes from the middle of the room.
uint32_t silkAt(float across, float y, const Ink& cloth) {
    constexpr float kHem = 0.93f;
    const float place = kFolds * across + 0.15f * std::sin(7 * y);
    const float aside = 1.9f * (place - std::floor(place)) - 0.95f;
    const float out = std::sqrt(1 - aside * aside);
    const float light = std::max(0.5f * aside + 0.86f * out, 0.0f);
    const float shine = std::pow(std::max(0.34f * aside + 0.94f * out, 0.0f), 24.0f);
    // Little of it comes between the folds, under the cord and to the top.
    const float open = (1 - 0.55f * std::pow(std::abs(aside), 5.0f)) * (0.62f + 0.38f * smooth(0, 0.16f, y)) *
                       (1 - 0.4f * smooth(0.07f, 0, std::abs(y - kCord - 0.03f)));
    const Ink& ink = across > kHem ? kGold : cloth;
    const float lit = 0.82f * light * open;
    const uint32_t color = lit < 0.6f ? mixed(mixed(ink.dark, 0x0a0410, 0.4f), ink.middle, lit / 0.6f)
                                      : mixed(ink.middle, ink.light, lit - 0.6f);
    return mixed(color, 0xfff0d8, 0.3f * shine * open);
}

}  // namespace

void curtains(Brush& brush, Size room, float share, const Ink& cloth, float foot) {
    const float whole = share * room.width;
    for (const bool isLeft : {true, false}) {
        const auto at = [&](float across, float y) {
            return Point{isLeft ? across * whole : room.width - across * whole, y * room.height};
        };
        std::vector<Point> outline{at(0, 0)};
        for (const float y : steps(0, foot, 0.02f)) outline.push_back(at(widthAt(y), y));
        // Each fold stands on the floor for itself.
        for (const float across : steps(0, 1, 0.02f)) {
            const float fold = std::abs(std::sin(std::numbers::pi_v<float> * kFolds * across));
            outline.push_back(at((1 - across) * widthAt(foot), foot + kFoldFoot * fold));
        }
        const auto hang = [&](const Affine& toBrush, Grain& picture) {
            for (size_t i = 0; i < picture.pixels.size(); ++i) {
                const auto column = static_cast<float>(i % static_cast<size_t>(picture.width));
                const auto row = static_cast<float>(i / static_cast<size_t>(picture.width));
                const Point spot = toBrush.apply(Point{column + 0.5f, row + 0.5f});
                const float y = spot.y / room.height;
                const float far = (isLeft ? spot.x : room.width - spot.x) / whole;
                picture.pixels[i] = 0xff000000 | silkAt(std::min(far / widthAt(y), 1.0f), y, cloth);
            }
        };
        const Rect area{isLeft ? 0 : room.width - whole, 0, whole, (foot + kFoldFoot) * room.height};
        brush.polygon(outline).inside([&] { brush.pixelwise(area, hang); });
        const float cord = 1.15f * kGathered;
        brush.sweep({at(0, kCord), at(cord / 2, kCord + 0.022f), at(cord, kCord - 0.005f)}, 0.09f * whole, 1)
            .shade(kGold, 2);
    }
}

}  // namespace surface

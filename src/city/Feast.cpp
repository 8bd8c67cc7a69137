#include "city/Feast.h"

#include <cmath>
#include <iterator>
#include <string>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/Sides.h"

namespace {

/// How many pictures of them there are.
constexpr int kTownspeople = 9;
constexpr int kPeople = 30;
// Of the circle's width.
constexpr float kPersonHigh = 0.135f;
constexpr float kWay = 0.3f;
constexpr float kHop = 0.03f;
constexpr float kComeSeconds = 0.4f;

/// Before all people.
constexpr int kPetalsZ = 500;
constexpr int kPetals = 60;
/// In the pixels of pictures.
constexpr float kPetalSize = 30;
constexpr float kRibbonSize = 70;
/// Every so many is a ribbon.
constexpr int kRibbons = 4;

/// Spread evenly from 0 to 1, and never in rows.
float spread(int number, float step) {
    return std::fmod(step * static_cast<float>(number), 1.0f);
}

Color mix(Color one, Color other) {
    const auto half = [](int a, int b) { return static_cast<uint8_t>((a + b) / 2); };
    return {half(one.red, other.red), half(one.green, other.green), half(one.blue, other.blue)};
}

Ref<Action> flutter(float seconds, float far) {
    return forever(sequence(sineInOut(moveBy(seconds, {far, 0})), sineInOut(moveBy(seconds, {-far, 0}))));
}

}  // namespace

void gatherPeople(Node& place, float width, float wait, int seed) {
    for (int i = 0; i < kPeople; ++i) {
        const std::string picture = "growth/cheer_" + std::to_string((seed + i * 4) % kTownspeople) + ".png";
        // They stand in two rows before it, the middle ones nearest to us.
        const float aside = 1.04f * (static_cast<float>(i) + 0.3f + 0.4f * spread(i, 0.7549f)) / kPeople - 0.52f;
        const float back = 0.62f * std::pow(std::abs(aside), 1.6f) - (i % 2 == 0 ? 0.045f : 0);
        const Point at = Point{aside, back} * width;
        Sprite* one = place.add(Sprite::create(picture), {.z = -static_cast<int>(at.y), .anchor = {0.5f, 0.05f}});
        if (one == nullptr) return;
        const Point way{(aside < 0 ? -kWay : kWay) * width, 0};
        one->setPosition(at + way);
        one->setScale(kPersonHigh * width / one->getHeight());
        // All turn to what they cheer.
        one->setFlipX(aside > 0);
        one->setVisible(false);
        const float late = 0.7f * spread(i, 0.5698f);
        const Point hop{0, kHop * width};
        const Ref<Action> hops = sequence(sineOut(moveBy(0.13f, hop)), sineIn(moveBy(0.13f, hop * -1)), delay(0.08f));
        one->run(sequence(delay(late), show(), sineOut(moveBy(kComeSeconds, way * -1)),
                          delay(wait - late - kComeSeconds + 0.2f * spread(i, 0.318f)), forever(hops)));
    }
}

void throwPetals(Node& place, float seconds) {
    const Color house = getColorOfOwnHouse();
    const Color colors[] = {house, mix(house, {255, 255, 255}), {255, 208, 84}, {255, 255, 255}};
    const float window = 1 / place.getParent()->getScale();
    const Size room = stage().size() * window;
    const Point top = place.toNode({0, stage().size().height});
    for (int i = 0; i < kPetals; ++i) {
        const bool isRibbon = i % kRibbons == 0;
        Sprite* piece =
            place.add(Sprite::create(isRibbon ? "growth/streamer.png" : "growth/petal.png"),
                      {.at = top + Point{spread(i, 0.618f) * room.width, (spread(i, 0.5698f) - 0.45f) * room.height},
                       .z = kPetalsZ});
        if (piece == nullptr) return;
        const float side = BMLayout::toUnits(isRibbon ? kRibbonSize : kPetalSize) * window;
        piece->setScale(side / piece->getWidth());
        piece->setColor(colors[static_cast<size_t>(i / 2) % std::size(colors)]);
        piece->setRotation(360 * spread(i, 0.318f));
        piece->run(moveBy(seconds, {0, -0.75f * room.height}));
        piece->run(flutter(0.35f + 0.3f * spread(i, 0.4142f), (i % 2 == 0 ? 0.05f : -0.05f) * room.width));
        piece->run(rotateBy(seconds, isRibbon ? 60.0f : 200.0f + 60.0f * static_cast<float>(i % 5)));
    }
}

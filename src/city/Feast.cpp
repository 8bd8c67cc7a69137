#include "city/Feast.h"

#include <cmath>
#include <iterator>
#include <string>

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/Sides.h"

namespace {

/// How many pictures of friends who celebrate together there are.
constexpr int kCompanies = 5;
/// Where each company comes to stand: aside, and back from the nearest of them, as shares of the circle's width.
constexpr Point kPlaces[] = {{-0.44f, 0.19f}, {-0.19f, 0.055f}, {-0.05f, 0.005f}, {0.08f, -0.012f},
                             {0.21f, 0.02f},  {0.33f, 0.08f},   {0.46f, 0.15f}};
constexpr float kCompanyHigh = 0.2f;
constexpr float kWay = 0.3f;
constexpr float kHop = 0.024f;
constexpr float kSway = 4;
constexpr float kComeSeconds = 0.4f;
/// Before the walls and all that grows at their foot.
constexpr int kPeopleZ = 250;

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

std::string getCompany(int number) {
    return "growth/company_" + std::to_string(number % kCompanies) + ".png";
}

Ref<Action> hop(float high) {
    return forever(sequence(sineOut(moveBy(0.13f, {0, high})), sineIn(moveBy(0.13f, {0, -high})), delay(0.08f)));
}

/// To the left and to the right, as one does to a song.
Ref<Action> sway() {
    return forever(sequence(sineInOut(rotateTo(0.3f, kSway)), sineInOut(rotateTo(0.3f, -kSway))));
}

Ref<Action> flutter(float seconds, float far) {
    return forever(sequence(sineInOut(moveBy(seconds, {far, 0})), sineInOut(moveBy(seconds, {-far, 0}))));
}

}  // namespace

void readPeopleAhead() {
    for (int number = 0; number < kCompanies; ++number) pictures().readAhead(getCompany(number));
}

void gatherPeople(Node& place, float width, float wait, int seed, const std::function<bool(Point)>& isFree) {
    int number = seed;
    for (const Point& share : kPlaces) {
        const Point at = share * width;
        if (!isFree(at)) continue;
        Sprite* company = place.add(Sprite::create(getCompany(++number)),
                                    {.z = kPeopleZ - static_cast<int>(at.y), .anchor = {0.5f, 0.06f}});
        if (company == nullptr) return;
        const Point way{(share.x < 0 ? -kWay : kWay) * width, 0};
        company->setPosition(at + way);
        company->setScale(kCompanyHigh * width / company->getHeight());
        company->setFlipX(share.x > 0);
        company->setVisible(false);
        const float late = 0.7f * spread(number, 0.5698f);
        company->run(sequence(delay(late), show(), sineOut(moveBy(kComeSeconds, way * -1)),
                              delay(wait - late - kComeSeconds + 0.2f * spread(number, 0.318f)),
                              number % 2 == 0 ? hop(kHop * width) : sway()));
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

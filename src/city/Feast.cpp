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
/// Where people come to stand: aside, and back from the nearest of them, as shares of the circle's width.
constexpr Point kGuests[] = {{-0.42f, 0.16f}, {-0.08f, 0.01f}, {0.43f, 0.14f}};
constexpr Point kWorkplaces[] = {{-0.26f, 0.08f}, {0.1f, 0.005f}, {0.4f, 0.1f}};
constexpr float kPeopleHigh = 0.23f;
constexpr float kWay = 0.3f;
constexpr float kHop = 0.024f;
constexpr float kSway = 4;
constexpr float kComeSeconds = 0.35f;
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

std::string getBuilder(size_t number) {
    return "growth/builder_" + std::to_string(number) + ".png";
}

/// As large as all who stand in a circle of this width.
Sprite* addPeople(Node& place, const std::string& picture, Point at, float width) {
    Sprite* people =
        place.add(Sprite::create(picture), {.at = at, .z = kPeopleZ - static_cast<int>(at.y), .anchor = {0.5f, 0.06f}});
    if (people == nullptr) return nullptr;
    people->setScale(kPeopleHigh * width / people->getHeight());
    people->setFlipX(at.x > 0);
    return people;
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
    for (size_t number = 0; number < std::size(kWorkplaces); ++number) pictures().readAhead(getBuilder(number));
}

void callBuilders(Node& place, float width, const std::function<bool(Point)>& isFree) {
    for (size_t number = 0; number < std::size(kWorkplaces); ++number) {
        const Point at = kWorkplaces[number] * width;
        if (!isFree(at)) continue;
        if (Sprite* builder = addPeople(place, getBuilder(number), at, width)) builder->run(hop(0.3f * kHop * width));
    }
}

void gatherPeople(Node& place, float width, int seed, const std::function<bool(Point)>& isFree) {
    int number = seed;
    for (const Point& share : kGuests) {
        const Point at = share * width;
        if (!isFree(at)) continue;
        const Point way{(share.x < 0 ? -kWay : kWay) * width, 0};
        Sprite* company = addPeople(place, getCompany(++number), at + way, width);
        if (company == nullptr) return;
        company->run(sequence(sineOut(moveBy(kComeSeconds, way * -1)), number % 2 == 0 ? hop(kHop * width) : sway()));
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

/*
 * Adds builders, cheering friends and falling petals to a place, as sprites whose actions run from
 * the start. Spots and ways of people are shares of the circle's width, and a spot is skipped
 * where isFree refuses it. Variety comes from seeds and running numbers instead of chance, so the
 * same seed gives the same scene. What is added becomes a child of place, and friends and petals
 * keep moving for as long as they are there.
 */
#include "city/Feast.h"

#include <cmath>
#include <iterator>
#include <string>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/Sides.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// How many pairs of friends there are.
constexpr int kFriends = 5;
/// Where people come to stand: aside, and back from the nearest of them, as shares of the circle's width.
constexpr Point kGuests[] = {{-0.42f, 0.13f}, {0.43f, 0.12f}};
constexpr float kWay = 0.3f;
constexpr float kHop = 0.024f;
constexpr float kSway = 4;
constexpr float kComeSeconds = 0.35f;
/// Before the walls and all that grows at their foot.
constexpr int kPeopleZ = 250;

/// What builders do, and where.
struct Task {
    const char* pictures;
    int count;
    float secondsPerPicture;
    Point at;
    /// As far as he walks meanwhile.
    float way = 0;
};
constexpr Task kTasks[] = {{"growth/mason_%d.png", 2, 0.17f, {-0.33f, 0.09f}},
                           {"growth/porter_%d.png", 4, 0.12f, {-0.22f, 0.02f}, 0.06f},
                           {"growth/hoist_%d.png", 6, 0.22f, {0.4f, 0.1f}}};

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
    // Keeps the fraction alone: number 3 with step 0.618 gives 1.854, hence 0.854. A number below
    // zero would give a negative share.
    return std::fmod(step * static_cast<float>(number), 1.0f);
}

Color mix(Color one, Color other) {
    const auto half = [](int a, int b) { return static_cast<uint8_t>((a + b) / 2); };
    return {half(one.red, other.red), half(one.green, other.green), half(one.blue, other.blue)};
}

std::string getFriends(int number) {
    return "growth/friends_" + std::to_string(number % kFriends) + ".png";
}

Sprite* addPeople(Node& place, const Ref<Sprite>& people, Point at, float scale) {
    // Whoever stands lower is drawn in front: at a height of 20 the order is 230, at 60 it is 190.
    // The low anchor puts the feet on the spot.
    return place.add(people,
                     {.at = at, .z = kPeopleZ - static_cast<int>(at.y), .anchor = {0.5f, 0.06f}, .scale = scale});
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
    for (int number = 0; number < kFriends; ++number) pictures().readAhead(getFriends(number));
    for (const Task& task : kTasks)
        for (int number = 0; number < task.count; ++number) pictures().readAhead(formatStr(task.pictures, number));
}

void callBuilders(Node& place, const Circle& circle, float seconds) {
    for (const Task& task : kTasks) {
        const Point at = task.at * circle.width;
        if (!circle.isFree(at)) continue;
        Sprite* builder =
            addPeople(place, createAnimated(task.pictures, task.count, task.secondsPerPicture), at, circle.scale);
        if (builder != nullptr) builder->run(moveBy(seconds, {task.way * circle.width, 0}));
    }
}

void gatherPeople(Node& place, const Circle& circle, int seed) {
    const float width = circle.width;
    int number = seed;
    for (const Point& share : kGuests) {
        const Point at = share * width;
        if (!circle.isFree(at)) continue;
        // They start farther out on their own side, the left ones at -0.72 of the width, and run
        // back by the same way to -0.42.
        const Point way{(share.x < 0 ? -kWay : kWay) * width, 0};
        // The number grows for a free spot alone. With seed 0 and both spots free, picture 1 comes
        // from the left and sways, and picture 2 comes from the right and hops.
        Sprite* friends = addPeople(place, Sprite::create(getFriends(++number)), at + way, circle.scale);
        if (friends == nullptr) return;
        friends->run(sequence(sineOut(moveBy(kComeSeconds, way * -1)), number % 2 == 0 ? hop(kHop * width) : sway()));
    }
}

void throwPetals(Node& place, int seed, float seconds) {
    const Color house = getColorOfOwnHouse();
    const Color colors[] = {house, mix(house, {255, 255, 255}), {255, 208, 84}, {255, 255, 255}};
    // Undoes the parent's scale, so that pieces keep their size on the screen: at a scale of 2 the
    // room is half the stage. The place must already have a parent.
    const float window = 1 / place.getParent()->getScale();
    const Size room = stage().size() * window;
    const Point top = place.toNode({0, stage().size().height});
    for (int i = 0; i < kPetals; ++i) {
        const bool isRibbon = i % kRibbons == 0;
        // Heights run from 0.45 of the room below its top edge to 0.55 above it, so some pieces
        // are in sight at once and the others follow.
        Sprite* piece = place.add(Sprite::create(isRibbon ? "growth/streamer.png" : "growth/petal.png"),
                                  {.at = top + Point{spread(seed + i, 0.618f) * room.width,
                                                     (spread(3 * seed + i, 0.5698f) - 0.45f) * room.height},
                                   .z = kPetalsZ});
        if (piece == nullptr) return;
        const float side = BMLayout::toUnits(isRibbon ? kRibbonSize : kPetalSize) * window;
        piece->setScale(side / piece->getWidth());
        // Neighbours share a colour in pairs. Ribbons are numbers 0, 4, 8 and so on, so they get
        // the first or the third colour, never the other two.
        piece->setColor(colors[static_cast<size_t>(i / 2) % std::size(colors)]);
        piece->setRotation(360 * spread(i, 0.318f));
        piece->run(moveBy(seconds, {0, -0.75f * room.height}));
        piece->run(flutter(0.35f + 0.3f * spread(i, 0.4142f), (i % 2 == 0 ? 0.05f : -0.05f) * room.width));
        piece->run(rotateBy(seconds, isRibbon ? 60.0f : 200.0f + 60.0f * static_cast<float>(i % 5)));
    }
}

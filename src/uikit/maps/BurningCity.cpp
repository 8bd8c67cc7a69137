/*
 * Shows a city in flames between two rows of people, who pass on buckets to its right and pots to
 * its left. init() builds the city, its flames, the people and their loads once. After that show()
 * changes the picture by hiding people and scaling flames. It reads kFlames by the same index as
 * m_vecFlames, so the two must keep the same order.
 */
#include "uikit/maps/BurningCity.h"

#include <algorithm>
#include <array>

#include "engine/actions/Actions.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr Color kFirelight{255, 196, 150};

// By fractions of the scene.
constexpr float kCityHeight = 0.98f;
constexpr float kNameY = 0.05f;
/// From the walls outwards, on each side.
constexpr Point kPeople[] = {{0.24f, 0.02f}, {0.32f, 0.08f}, {0.39f, 0.01f}, {0.46f, 0.07f}};
constexpr float kPersonHeight = 0.34f;
constexpr float kLoadHeight = 0.1f;
/// One who comes for so many pots or buckets.
constexpr int kEach = 10;

/// They rise behind the walls and between the towers, and out of the windows.
struct Flame {
    /// From the city's middle and foot, by its height, as its own height is.
    Point place;
    float height;
    int z = -1;
};
constexpr Flame kFlames[] = {{{-0.3f, 0.55f}, 1.1f},   {{-0.12f, 0.72f}, 1.35f},  {{0.12f, 0.74f}, 1.5f},
                             {{0.3f, 0.56f}, 1.15f},   {{-0.22f, 0.3f}, 0.8f, 1}, {{0.2f, 0.34f}, 0.9f, 1},
                             {{0.01f, 0.44f}, 1.0f, 1}};
/// Of its picture: there is light below it.
constexpr Point kFlameFoot{0.5f, 0.37f};
/// How much each person does to the flames.
constexpr float kEffect = 0.07f;

// Rounds up, so that a single thing already brings someone: 0 gives nobody, 1 to 10 one, 11 two,
// and from 31 on all four places are taken.
size_t countPeople(int things) {
    return std::min(static_cast<size_t>((things + kEach - 1) / kEach), std::size(kPeople));
}

}  // namespace

std::vector<Sprite*> addFlames(Sprite& city) {
    std::vector<Sprite*> flames;
    const float height = city.getHeight();
    float time = 0.11f;
    for (const Flame& one : kFlames) {
        Sprite* flame = city.add(Sprite::create("fire/flame.png"), {.at = city.at(0.5f, 0) + one.place * height,
                                                                    .z = one.z,
                                                                    .anchor = kFlameFoot,
                                                                    .height = one.height * height});
        // Stopping here rather than skipping one keeps the index of each flame equal to that of
        // its entry in kFlames.
        if (flame == nullptr) return flames;
        flame->setDecoration(true);
        flame->run(forever(sequence(rotateTo(time, 3), rotateTo(1.3f * time, -3), rotateTo(0.8f * time, 1))));
        flames.push_back(flame);
        // Each flame sways a little slower than the one before, so that they don't move in step.
        time += 0.02f;
    }
    return flames;
}

BurningCity* BurningCity::addTo(Node* panel, std::string_view name, const Ref<Sprite>& city) {
    OpenStage* stage = OpenStage::addTo(panel, "map/open_land_12.png");
    return stage->add(make<BurningCity>(stage->getContentSize(), name, city));
}

bool BurningCity::init(Size size, std::string_view name, const Ref<Sprite>& city) {
    setContentSize(size);
    // Without a city on the stage m_vecFlames stays empty, and show() has only people to change.
    if (add(city, {.at = at(0.5f, 0), .anchor = {0.5f, 0}, .height = kCityHeight * getHeight()}) != nullptr) {
        city->setColor(kFirelight);
        m_vecFlames = addFlames(*city);
    }
    addPeople(m_vecHelpers, 1, "medal/P_15005.png");
    addPeople(m_vecFoes, -1, "medal/P_15004.png");
    if (!name.empty())
        add(NamePlate::create(name, {.size = 28, .maxWidth = 0.9f * size.width}),
            {.at = at(0.5f, kNameY), .z = 2, .anchor = {0.5f, 0.5f}});
    show(0, 0, false);
    return true;
}

Sprite* BurningCity::stand(std::string_view picture, Point place, float height) {
    return add(Sprite::create(picture),
               {.at = at(place.x, place.y), .anchor = {0.5f, 0}, .height = height * getHeight()});
}

void BurningCity::addPeople(std::vector<Person>& people, float side, const char* load) {
    constexpr std::array kHelpers{"growth/cheer_1.png", "growth/cheer_4.png", "growth/cheer_6.png",
                                  "growth/cheer_8.png"};
    constexpr std::array kFoes{"battle/strike_200129010.png", "battle/strike_201129010.png",
                               "battle/laugh_202129010.png", "battle/strike_203129010.png"};
    constexpr float kPasses = 0.32f;
    const Point up{0, 0.24f * getHeight()};
    // The pictures are taken by the index of the place, so both arrays need one for each entry of
    // kPeople.
    for (size_t i = 0; i < std::size(kPeople); ++i) {
        // The side mirrors the row about the middle: 0.24 outwards is 0.74 for helpers and 0.26
        // for foes.
        const Point place{0.5f + side * kPeople[i].x, kPeople[i].y};
        Sprite* himself = stand(side > 0 ? kHelpers[i] : kFoes[i], place, kPersonHeight);
        const Point from = at(place.x, place.y) + up;
        // To whoever stands nearer, and from the first one to the fire.
        const Point to =
            i > 0 ? at(0.5f + side * kPeople[i - 1].x, kPeople[i - 1].y) + up : at(0.5f + side * 0.08f, 0.45f);
        Sprite* thing = add(Sprite::create(load), {.at = from, .z = 1, .height = kLoadHeight * getHeight()});
        // Only whole pairs are stored, as show() uses both pointers without a test.
        if (himself == nullptr || thing == nullptr) return;
        himself->setFlipX(side > 0);
        const Point half = (to - from) / 2;
        // Both halves together lead exactly from one person to the next; the second takes back the
        // extra rise of the first, which makes an arc. placeAt() then starts the load anew.
        thing->run(forever(sequence(placeAt(from), sineOut(moveBy(kPasses, half + up * 0.4f)),
                                    sineIn(moveBy(kPasses, half - up * 0.4f)))));
        people.push_back({himself, thing});
    }
}

void BurningCity::show(int buckets, int pots, bool isBurning) {
    const auto come = [](const std::vector<Person>& people, size_t count) {
        for (size_t i = 0; i < people.size(); ++i) {
            people[i].himself->setVisible(i < count);
            people[i].load->setVisible(i < count);
        }
    };
    come(m_vecHelpers, countPeople(buckets));
    come(m_vecFoes, countPeople(pots));
    const float fed = static_cast<float>(countPeople(pots)) - static_cast<float>(countPeople(buckets));
    // Each person more on one side counts 0.07. A burning city with 25 pots and 10 buckets has
    // three against one, so 1.14; where nothing burns, buckets alone would fall below zero and are
    // held at 0.
    const float strength = std::max((isBurning ? 1.0f : 0.0f) + kEffect * fed, 0.0f);
    for (size_t i = 0; i < m_vecFlames.size(); ++i) {
        Sprite* flame = m_vecFlames[i];
        // The scale is relative to the picture's own height: a flame of 1.5 in a city 400 high,
        // with a picture of 300, needs 1.5 * 400 / 300 = 2 at full strength.
        const float scale = strength * kFlames[i].height * flame->getParent()->getHeight() / flame->getHeight();
        flame->run(sineOut(scaleTo(0.3f, scale)));
    }
}

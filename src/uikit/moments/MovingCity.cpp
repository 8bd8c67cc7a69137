/*
 * Shows a hall on wheels, a beast and runners who move on the spot while trees and bushes drift to
 * the left behind and before them, which makes the whole seem to travel. The picture of the land
 * is the parent of all of them, so init loads it first and adds nothing when it is missing. Places
 * are written as pixels of a picture of 768 by 1024 and go through put, which turns them into
 * places on the land. The motions are endless actions on the single sprites, so nothing is updated
 * by hand.
 */
#include "uikit/moments/MovingCity.h"

#include <string>
#include <vector>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/Animation.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/Steps.h"

namespace {

constexpr Size kPicture{768, 1024};
/// Where they stand in their pictures.
constexpr Point kSole{0.5f, 0.05f};

/// Whoever is nearer comes before the others.
enum Depth : int { kFarPlants = 1, kNearPlants, kWagon, kWheels, kBeast, kPeople, kNearest };

/// In a second, of the ground below the wheels.
constexpr float kPace = 105;
constexpr float kGroundFoot = 700;
constexpr float kHorizon = 440;

}  // namespace

bool MovingCity::init(const Journey& journey) {
    setContentSize(BMLayout::size());
    m_pLand = uiAddWholePicture(*this, inSeason(formatStr("moving/land_%d.png", journey.land)));
    if (m_pLand == nullptr) return true;
    m_pLand->setPassesOpacity(true);
    addPlants(journey.land);
    addWagon(journey);
    addPeople(journey.house);
    return true;
}

// Pixels count from the top, but shares of the land count from the bottom, hence the 1 - y: {294,
// 505} becomes about 0.383 and 0.507. The result may be null, which callers check before they run
// actions on it.
Sprite* MovingCity::put(const std::string& picture, Point at, int z, Point anchor) {
    return m_pLand->add(
        Sprite::create(inSeason(picture)),
        {.at = m_pLand->at(at.x / kPicture.width, 1 - at.y / kPicture.height), .z = z, .anchor = anchor});
}

void MovingCity::addWagon(const Journey& journey) {
    constexpr float kJolt = 1.2f;
    constexpr float kJoltSeconds = 0.5f;
    constexpr float kStepSeconds = 0.55f;
    constexpr float kWheelSeconds = 2.8f;
    Sprite* hall = put(formatStr("moving/hall_%d%d.png", journey.level, journey.house), {294, 505}, kWagon);
    if (hall != nullptr) hall->run(forever(leap(kJoltSeconds, kJolt)));
    // The wheels are siblings of the hall and not its children, so its jolts don't lift them. A
    // full turn ends where it began, and the repetition shows no seam.
    for (const float x : {109.0f, 219.0f, 330.0f, 440.0f}) {
        if (Sprite* wheel = put("moving/wheel.png", {x, 618}, kWheels))
            wheel->run(forever(rotateBy(kWheelSeconds, 360)));
    }
    const auto step = [&](int foot) { return formatStr("moving/mammoth_%d%d.png", journey.house, foot); };
    Sprite* beast = put(step(0), {556, 718}, kBeast, kSole);
    if (beast == nullptr) return;
    // These names don't pass through put, so the season has to be applied to them here.
    const std::vector<std::string> steps{inSeason(step(0)), inSeason(step(1))};
    beast->run(forever(animate(Animation::create(steps, kStepSeconds))));
    beast->run(forever(takeSteps(1, kStepSeconds, 4)));
}

void MovingCity::addPeople(int house) {
    struct Runner {
        int who;
        Point foot;
        float stepSeconds;
    };
    constexpr Runner kRunners[] = {
        {0, {112, 732}, 0.36f}, {3, {218, 752}, 0.42f}, {1, {328, 742}, 0.38f}, {2, {426, 758}, 0.34f}};
    constexpr float kLeap = 9;
    // Each has his own time for a leap, so that they don't bob up and down together.
    for (const auto& [who, foot, seconds] : kRunners) {
        if (Sprite* runner = put(formatStr("moving/along_%d%d.png", house, who), foot, kPeople, kSole))
            runner->run(forever(leap(seconds, kLeap)));
    }
}

void MovingCity::addPlants(int land) {
    constexpr int kTrees = 11;
    constexpr int kFarthest = 4;
    const std::string tree = formatStr("moving/tree_%d.png", land);
    for (int i = 0; i < kTrees; ++i) {
        // As 7 and 11 have no common divisor, each of the values 0 to 10 comes up once, in a
        // scattered order: 0, 7, 3, 10 and so on. The second tree gets 7 / 11, so its foot is at
        // about 520 and its size about 92.
        const float near = static_cast<float>(i * 7 % kTrees) / kTrees;
        const float x = kPicture.width * (static_cast<float>(i) + 0.4f * near) / kTrees;
        addPassing(tree, {x, 484 + 56 * near}, 52 + 62 * near, kFarPlants);
    }
    const std::string bush = formatStr("moving/bush_%d.png", land);
    for (int i = 0; i < kFarthest; ++i)
        addPassing(bush, {40 + 205 * static_cast<float>(i), 612 + 9 * static_cast<float>(i % 3)}, 58, kNearPlants);
    for (const Point foot : {Point{150, 786}, Point{600, 794}}) addPassing(bush, foot, 74, kNearest);
}

// The foot has to lie below kHorizon, as the pace grows from zero there: 105 pixels a second at
// 700, but about 18 for a tree at 484. The size is the plant's width in pixels of the picture.
void MovingCity::addPassing(const std::string& picture, Point foot, float size, int z) {
    Sprite* plant = put(picture, foot, z, kSole);
    if (plant == nullptr) return;
    plant->setScale(m_pLand->getWidth() * size / kPicture.width / plant->getWidth());
    // Whatever is far away passes slowly.
    const float pace = kPace * (foot.y - kHorizon) / (kGroundFoot - kHorizon);
    const Point here = plant->getPosition();
    // A whole width beyond the edge, though half would hide it, since the anchor is in the middle.
    // The other side mirrors this.
    const Point out{-plant->getBoundingBox().width, here.y};
    const Point in{m_pLand->getWidth() - out.x, here.y};
    // Turns the distance back into pixels of the picture, so the time doesn't depend on the
    // window's size. A bush of 74 at 786 crosses 768 + 2 * 74 pixels in about 6.6 seconds.
    const auto getSeconds = [&](Point from, Point to) {
        return (from.x - to.x) / m_pLand->getWidth() * kPicture.width / pace;
    };
    // Each round begins and ends where the plant was put, and the jump from left to right happens
    // out of sight.
    plant->run(forever(sequence(moveTo(getSeconds(here, out), out), placeAt(in), moveTo(getSeconds(in, here), here))));
}

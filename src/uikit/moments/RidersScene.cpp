#include "uikit/moments/RidersScene.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/render/Pictures.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Steps.h"

namespace {

/// Of his picture.
constexpr Point kHooves{0.47f, 0.04f};
// Shares of the window's height.
constexpr float kEye = 0.8f;
constexpr float kFirstFoot = 0.25f;
constexpr float kTall = 0.57f;
/// The window may be narrower than it is high by more than this.
constexpr float kShape = 0.75f;
/// Before the top of the hill: nobody rides in the air above it.
constexpr float kFarthest = 4.4f;

/// Those who halt side by side between the trees, the first ones first; their distance is a share of the window's
/// width.
struct Line {
    int riders;
    float far;
    float apart;
};
constexpr std::array kLines{Line{1, 1, 0},          Line{2, 1.3f, 0.58f},  Line{4, 1.75f, 0.29f},
                            Line{6, 2.35f, 0.172f}, Line{7, 3.05f, 0.14f}, Line{9, 3.8f, 0.085f}};

constexpr float kRides = 2.3f;
constexpr float kHalfLeap = 0.15f;

enum RidersOrder : int { kLandZ = -10'000 };

constexpr std::array kStrides{"leap", "gather"};

std::string getPicture(const char* stride, int looks) {
    return formatStr("ride/%s_%d.png", stride, looks);
}

/// Whoever leads them comes first, and looks like none of the others.
int getRider(int looks, int place) {
    constexpr int kLeader = 35 * kNeighbour;
    return place == 0 ? looks + kLeader : asNeighbour(looks, place);
}

}  // namespace

void RidersScene::readAhead(int looks) {
    constexpr int kDiffer = 6;
    for (int i = 0; i < kDiffer; ++i) {
        for (const char* stride : {"leap", "gather", "halt"})
            pictures().readAhead(getPicture(stride, getRider(looks, i)));
    }
}

bool RidersScene::init(int looks, int count) {
    setContentSize(BMLayout::size());
    // His own men come in the morning, his friends at noon, and whoever threatens him in the evening.
    const auto whose = static_cast<Colours>(looks / inColours(0, Colours::Own));
    const int hour = whose == Colours::Friend ? 1 : whose == Colours::Foe ? 2 : 0;
    if (Sprite* land = uiAddWholePicture(*this, inSeason(formatStr("guide/hillside_%d.png", hour))))
        land->setZOrder(kLandZ);
    addRiders(looks, count);
    schedule({this, &RidersScene::ride});
    ride(0);
    return true;
}

void RidersScene::addRiders(int looks, int count) {
    constexpr float kBetweenLines = 0.2f;
    for (size_t line = 0; line < kLines.size() && count > 0; ++line) {
        const auto& [most, far, apart] = kLines[line];
        const int riders = std::min(most, count);
        count -= riders;
        for (int i = 0; i < riders; ++i) {
            const int who = getRider(looks, static_cast<int>(m_vecRiders.size()));
            Sprite* body = add(Sprite::create(getPicture(kStrides.front(), who)), {.anchor = kHooves});
            if (body == nullptr) return;
            // Nobody keeps the same pace.
            const float later = 0.05f * static_cast<float>(i * 3 % 4);
            m_vecRiders.push_back({.body = body,
                                   .looks = who,
                                   .aside = apart * (static_cast<float>(i) - static_cast<float>(riders - 1) / 2),
                                   .far = far,
                                   .starts = kBetweenLines * static_cast<float>(line) + later});
        }
    }
}

void RidersScene::ride(float seconds) {
    m_fPassed += seconds;
    for (Rider& rider : m_vecRiders) {
        if (rider.isThere) continue;
        const int steps = rider.steps;
        move(rider);
        if (rider.steps != steps && rider.steps % 2 == 0) raiseDust(rider);
    }
}

void RidersScene::move(Rider& rider) const {
    const float share = std::clamp((m_fPassed - rider.starts) / kRides, 0.0f, 1.0f);
    // He reins in at last.
    const float left = std::pow(1 - share, 1.5f);
    rider.body->setVisible(share > 0);
    stand(rider, rider.far + (kFarthest - rider.far) * left);
    rider.isThere = share >= 1;
    if (rider.isThere) {
        rider.body->setPicture(getPicture("halt", rider.looks));
        return waitOnFeet(*rider.body, rider.looks / kNeighbour);
    }
    const float leaps = std::max(m_fPassed - rider.starts, 0.0f) / kHalfLeap;
    const int steps = toInt(leaps);
    if (steps != rider.steps) rider.body->setPicture(getPicture(kStrides[static_cast<size_t>(steps) % 2], rider.looks));
    rider.steps = steps;
    // Off the ground with each leap.
    constexpr float kHigh = 0.07f;
    const float up = steps % 2 == 0 ? std::sin((leaps - static_cast<float>(steps)) * 3.1416f) : 0;
    rider.body->setPosition(rider.body->getPosition() + Point{0, kHigh * up * rider.body->getBoundingBox().height});
}

void RidersScene::stand(const Rider& rider, float far) const {
    const float foot = kEye - (kEye - kFirstFoot) / far;
    rider.body->setPosition(at(0.5f + rider.aside * rider.far / far, foot));
    const float unit = std::min(getHeight(), getWidth() / kShape);
    rider.body->setScale(kTall * unit / far / rider.body->getHeight());
    rider.body->setZOrder(-toInt(1000 * far));
}

void RidersScene::raiseDust(const Rider& rider) {
    constexpr float kCloud = 0.5f;
    const Ref<Sprite> dust = makeEffect({.animation = "chuchang", .secondsPerFrame = 0.09f});
    add(dust, {.at = rider.body->getPosition(),
               .z = rider.body->getZOrder(),
               .anchor = {0.5f, 0.2f},
               .height = kCloud * rider.body->getBoundingBox().height});
}

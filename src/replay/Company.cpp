#include "replay/Company.h"

#include "replay/BattleField.h"
#include "replay/Formation.h"

namespace {

constexpr int kFollowing = 3;
/// The first ranks are other ones of their kind.
constexpr int kFirstLooks = 2;

constexpr Point kBetweenMen{-92, 34};
constexpr Point kBetweenHorses{-138, 38};

/// One after the other.
constexpr float kBetweenBlows = 0.07f;

}  // namespace

Company::Company(const Options& options)
    : m_oStep(isOnHorse(options.looks % kNeighbour) ? kBetweenHorses : kBetweenMen) {
    const Point edge{-Ground::kWidth / 2 + 2 * m_oStep.x, 0};
    for (int i = 0; i < kFollowing; ++i) {
        Fighter* man = options.field->add(Fighter::create({.side = options.side,
                                                           .ground = options.ground,
                                                           .home = edge + m_oStep * static_cast<float>(i + 1),
                                                           .looks = options.looks + kNeighbour * (kFirstLooks + i),
                                                           .tall = options.tall,
                                                           .light = options.light}));
        man->prepare({Fighter::kRuns, Fighter::kStrikes});
        m_vecMen.emplace_back(man);
    }
}

void Company::charge(Point first, float seconds) {
    Point place = first;
    for (const Ref<Fighter>& man : m_vecMen) man->runTo(place = place + m_oStep, seconds, Fighter::kStrikes);
}

void Company::strike() {
    float wait = 0;
    for (const Ref<Fighter>& man : m_vecMen) man->strike(wait += kBetweenBlows);
}

void Company::cheer(float seconds) {
    for (const Ref<Fighter>& man : m_vecMen) man->cheer(seconds);
}

void Company::goHome(float seconds) {
    for (const Ref<Fighter>& man : m_vecMen) man->runHome(seconds);
}

void Company::leave() {
    for (const Ref<Fighter>& man : m_vecMen) man->removeFromParent();
    m_vecMen.clear();
}

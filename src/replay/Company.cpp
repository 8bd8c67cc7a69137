/*
 * Lets three more men follow the first of a team. The constructor prepares their pictures, the
 * first charge brings them in from beyond the edge, and strike, cheer and goHome move those same
 * men. leave takes them off the field and empties m_vecMen, so that the next charge brings in new
 * ones. While the list is empty, the calls other than charge do nothing.
 */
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
    : m_oOptions(options), m_oStep(isOnHorse(options.looks % kNeighbour) ? kBetweenHorses : kBetweenMen) {
    for (int i = 0; i < kFollowing; ++i)
        Fighter::prepare(getLooksOf(i), {Fighter::kRuns, Fighter::kStrikes, Fighter::kCheers});
}

// Whole multiples of kNeighbour, here 2, 3 and 4, change the variant but keep the remainder, which
// tells the kind.
int Company::getLooksOf(int man) const {
    return m_oOptions.looks + kNeighbour * (kFirstLooks + man);
}

void Company::enter() {
    // They start three, four and five steps out: 276, 368 and 460 beyond the edge with
    // kBetweenMen.
    const Point edge{-Ground::kWidth / 2 + 2 * m_oStep.x, 0};
    for (int i = 0; i < kFollowing; ++i)
        m_vecMen.emplace_back(m_oOptions.field->add(Fighter::create({.side = m_oOptions.side,
                                                                     .ground = m_oOptions.ground,
                                                                     .home = edge + m_oStep * static_cast<float>(i + 1),
                                                                     .looks = getLooksOf(i),
                                                                     .tall = m_oOptions.tall,
                                                                     .light = m_oOptions.light,
                                                                     .pose = Fighter::kRuns})));
}

void Company::charge(Point first, float seconds) {
    if (m_vecMen.empty()) enter();
    Point place = first;
    // place moves on with each man, so they end one, two and three steps from first.
    for (const Ref<Fighter>& man : m_vecMen) man->runTo(place = place + m_oStep, seconds, Fighter::kStrikes);
}

void Company::strike() {
    float wait = 0;
    // They strike after 0.07, 0.14 and 0.21 seconds.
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

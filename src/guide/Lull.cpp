#include "guide/Lull.h"

#include <limits>

#include "base/BMClock.h"
#include "base/SceneTable.h"
#include "engine/scene/Stage.h"
#include "engine/touch/TouchDispatcher.h"
#include "model/world/Marching.h"
#include "session/results/BattleNews.h"
#include "session/results/NextFight.h"
#include "uikit/Things.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"

namespace {

constexpr double kBreathSeconds = 0.1;
/// Until the mission's banner has come back to an open page.
constexpr double kBannerSeconds = 0.6;
/// Whoever has tapped nothing for so long waits for what comes.
constexpr float kStillSeconds = 0.8f;
/// She begins nothing when a fight is so near, and breaks off just before it.
constexpr double kAwaitedSeconds = 20;
constexpr double kHushSeconds = 2;

/// How long a fight of the player's takes to begin. Without any, very long.
double getSecondsToFight() {
    constexpr int64_t kDecides = 10'000;
    const Marching* next = findNextFight(kDecides);
    return next != nullptr ? static_cast<double>(next->getMillisEnd() - getMillisServer()) / 1000
                           : std::numeric_limits<double>::max();
}

/// Until the answer is there, nothing hears a tap.
bool isAsking() {
    const Scene* scene = stage().getScene();
    return scene != nullptr && scene->getChildByTag(iTAG_WAIT_LAYER) != nullptr;
}

}  // namespace

void Lull::look() {
    if (isMomentShown() || isAnnounced() || isInFlight()) interrupt();
}

bool Lull::isWatching() {
    const bool isOnHisWay = isThingThere(Thing::SettingOut) || getSecondsToFight() < kAwaitedSeconds;
    return isThingThere(Thing::Replay) || areRidersAtGate() || (isOnHisWay && findWayOut() == nullptr);
}

bool Lull::isFightAtHand() {
    return getSecondsToFight() < kHushSeconds;
}

bool Lull::isToldAll() const {
    // Whoever waits for a fight that he has chosen isn't told of others.
    return m_oQuiet.seconds() > 0 && Toast::getShown().empty() && !isAsking() && !isWatching() &&
           getSecondsToFight() > kAwaitedSeconds;
}

bool Lull::isStill() const {
    return m_oQuiet.seconds() > kBreathSeconds && touches().getRest() > kStillSeconds && findWayOut() == nullptr;
}

bool Lull::isInterrupted() const {
    // On a page the banner takes her place when she has spoken.
    return isAsking() || m_oQuiet.seconds() < (findWayOut() != nullptr ? kBannerSeconds : kBreathSeconds);
}

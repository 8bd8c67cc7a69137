/*
 * Shows a sleeper for each building queue without a running cooling time. Twice a second look
 * compares the server's clock with what m_arrSleepers holds, and calls fallAsleep or wakeUp where
 * the two differ. A filled slot means that a sleeper is shown; one who wakes leaves his slot at
 * once and removes himself after his last move.
 */
#include "city/Builders.h"

#include <algorithm>
#include <string>
#include <utility>

#include "base/BMClock.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "model/city/CoolingManager.h"
#include "uikit/moments/Announcement.h"

namespace {

constexpr float kBuildersLook = 0.5f;

/// In pixels of pictures, from the first one on.
constexpr Point kBeds[] = {{0, 0}, {-104, -48}, {34, 36}};
constexpr float kSleeperSize = 84;
constexpr float kWokenSize = 76;
/// They are different people.
constexpr int kWho[] = {8, 9, 6};

constexpr float kBreath = 1.3f;
constexpr float kSnore = 2.6f;

/// Rises from a sleeper, again and again.
void addSnore(Node& sleeper, int number) {
    // A round lasts 3.9 seconds for both letters. Number 0 rises at once and then pauses for 1.3;
    // number 1 waits 1.3 first and has no pause, so it follows half a rise later. A number above 1
    // would make the last delay negative.
    const Point from = sleeper.at(0.26f, 0.62f);
    Label* snore = sleeper.add(Label::create("z", {.font = "Title", .size = 96, .color = kWhite}), {.at = from});
    const float wait = 0.5f * kSnore * static_cast<float>(number);
    snore->setOpacity(0);
    snore->run(forever(sequence(delay(wait), together(placeAt(from), scaleTo(0, 0.5f), fadeTo(0, 230)),
                                together(moveBy(kSnore, {34, 120}), scaleTo(kSnore, 1.2f), fadeOut(kSnore)),
                                delay(kSnore / 2 - wait))));
}

}  // namespace

bool Builders::init() {
    setDecoration(true);
    schedule({this, &Builders::look}, {.every = kBuildersLook, .delay = 0});
    return true;
}

// Nothing is lost by leaving early: the state is compared afresh next time, not the change.
void Builders::look() {
    // What they have built comes first.
    if (isMomentShown()) return;
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Queues count from 1, the arrays from 0. kBeds and kWho need a place for each queue.
    for (int queue = 1; queue <= CoolingQueues::kCount; ++queue) {
        const bool sleeps = m_arrSleepers[static_cast<size_t>(queue - 1)] != nullptr;
        const bool rests = cooling.getBuildCoolingTimeByIndex(queue) > getMillisServer();
        if (rests == sleeps) continue;
        sleeps ? wakeUp(queue) : fallAsleep(queue);
    }
}

void Builders::fallAsleep(int queue) {
    const auto index = static_cast<size_t>(queue - 1);
    Sprite* sleeper = add(Sprite::create("growth/sleeper_" + std::to_string(kWho[index]) + ".png"),
                          {.at = kBeds[index], .z = queue, .anchor = {0.5f, 0.3f}, .height = kSleeperSize});
    // The slot stays empty, so the next look tries again.
    if (sleeper == nullptr) return;
    m_arrSleepers[index] = sleeper;
    // The height asked for has already set a scale; breathing has to multiply that one, or he
    // would jump to the picture's own size.
    const float scale = sleeper->getScale();
    sleeper->run(forever(
        sequence(sineInOut(scaleTo(kBreath, scale, 1.05f * scale)), sineInOut(scaleTo(kBreath, scale, scale)))));
    for (const int number : {0, 1}) addSnore(*sleeper, number);
}

void Builders::wakeUp(int queue) {
    const auto index = static_cast<size_t>(queue - 1);
    // Only for a queue whose slot is filled, which look has checked.
    std::exchange(m_arrSleepers[index], nullptr)->removeFromParent();
    Sprite* woken = add(Sprite::create("growth/cheer_" + std::to_string(kWho[index]) + ".png"),
                        {.at = kBeds[index], .z = queue, .anchor = {0.5f, 0.05f}, .height = kWokenSize});
    if (woken == nullptr) return;
    const float scale = woken->getScale();
    woken->setScale(scale, 0.3f * scale);
    // He stretches, hops and goes back to work.
    woken->run(sequence(sineOut(scaleTo(0.25f, 0.9f * scale, 1.25f * scale)), sineInOut(scaleTo(0.2f, scale)),
                        sineOut(moveBy(0.15f, {0, 40})), sineIn(moveBy(0.15f, {0, -40})), delay(0.3f),
                        together(moveBy(1.2f, {160, 16}), sequence(delay(0.8f), fadeOut(0.4f))), removeSelf()));
}

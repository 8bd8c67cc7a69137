/*
 * Empties taken beds one after another: each picture becomes that of a left bed, and a cheering
 * man appears in its place, leaps twice and marches off. getUp() only schedules this and returns
 * the time at once, so the floor and the beds' pictures have to stay until it is over.
 */
#include "soldiers/GetUp.h"

#include <ranges>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "soldiers/MarchOff.h"
#include "uikit/BMLayout.h"
#include "uikit/WindowArea.h"
#include "uikit/people/Sickbed.h"
#include "uikit/people/SoldierLooks.h"

namespace {

constexpr float kBetweenMen = 0.12f;
constexpr float kLeap = 40;
constexpr float kLeapSeconds = 0.15f;
/// He leaps twice before he runs.
constexpr float kJoy = 4 * kLeapSeconds + 0.1f;

void rise(Node& floor, const TakenBed& bed) {
    const Rect place = getAreaInWindow(*bed.picture);
    bed.picture->removeAll();
    bed.picture->setPicture(getLeftBed(getUsualLooks(bed.soldierType)));
    Sprite* man = floor.add(Sprite::create(formatStr("battle/cheer_%d.png", getUsualLooks(bed.soldierType))),
                            {.at = floor.toNode({place.x + place.width / 2, place.y}),
                             .z = 1,
                             .anchor = {0.5f, 0},
                             .height = place.height});
    if (man == nullptr) return;
    const Point up{0, BMLayout::toUnits(kLeap)};
    const auto leap = [up] {
        return sequence(sineOut(moveBy(kLeapSeconds, up)), sineIn(moveBy(kLeapSeconds, up * -1)));
    };
    man->run(sequence(leap(), leap()));
    marchOff(*man, bed.soldierType, BMLayout::size().width, kJoy);
}

}  // namespace

float getUp(Node& floor, const std::vector<TakenBed>& beds) {
    float wait = 0;
    // Whoever is nearest to the way out goes first, so that nobody runs into others.
    for (const TakenBed& bed : beds | std::views::reverse) {
        // The bed is captured by value, because the caller's vector may be gone when the action
        // runs.
        bed.picture->run(sequence(delay(wait), call({&floor, [&floor, bed] { rise(floor, bed); }})));
        wait += kBetweenMen;
    }
    // The wait was raised after the last bed too, so three beds give 0.36 s plus one man's leaps
    // and march.
    return wait + kJoy + kMarchesOff;
}

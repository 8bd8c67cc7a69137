/*
 * Plays a short scene with a few beds, timed by actions that run on the node itself. After the
 * beds have come up, those who stay begin to snore and m_bAreSeen is set; getUp sets m_bAreHealed.
 * Whichever of the two comes last lets rise go ahead, so the answer may come early or late. The
 * beds then empty one after another, haveRisen is called, and ended follows. If no answer comes in
 * time, ended is called without haveRisen.
 */
#include "replay/Reveille.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "replay/Fighter.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/people/Sickbed.h"

namespace {

constexpr int kMostBeds = 4;
// Of the window: the beds stand where the orders were.
constexpr float kBedsY = 0.02f;
constexpr float kBedHeight = 0.2f;
constexpr float kBedWidth = 0.235f;
/// Where they join the others.
constexpr Point kRanks{0.2f, 0.42f};
constexpr float kUntilBedsStand = 0.75f;
/// Without an answer nobody gets up.
constexpr float kPatience = 1.5f;
constexpr float kBetween = 0.16f;
constexpr float kUntilThere = 1.5f;

}  // namespace

bool Reveille::init(const Options& options) {
    setContentSize(BMLayout::size());
    m_oOptions = options;
    layBeds();
    const auto see = [this] {
        snore(countRisingBeds());
        m_bAreSeen = true;
        rise();
    };
    // Without an answer the end comes after 0.75 + 1.5 = 2.25 seconds. The sequence runs on this
    // node so that rise can cut it off.
    run(sequence(delay(kUntilBedsStand), call({this, see}), delay(kPatience), call({this, &Reveille::end})));
    return true;
}

void Reveille::layBeds() {
    const int beds = std::min(m_oOptions.men, kMostBeds);
    // Centres the row: four beds begin at 0.5 - 3 * 0.235 / 2 = 0.1475 and end at 0.8525.
    float x = 0.5f - static_cast<float>(beds - 1) * kBedWidth / 2;
    for (int i = 0; i < beds; ++i, x += kBedWidth) {
        const int looks = asNeighbour(m_oOptions.looks, i);
        // The running picture is asked for now, as leaveBed shows it only after the leap.
        pictures().readAhead(Fighter::getPicture(looks, Fighter::kRuns));
        Sprite* picture = add(Sprite::create(getSickbed(looks)), {.at = at(x, kBedsY),
                                                                  .anchor = {0.5f, 0},
                                                                  .width = kBedWidth * getWidth(),
                                                                  .height = kBedHeight * getHeight()});
        // A bed without a picture isn't kept, so countRisingBeds shares out only those that are
        // seen.
        if (picture == nullptr) continue;
        riseFromBelow(*picture, 0);
        m_vecBeds.push_back({picture, looks});
    }
}

size_t Reveille::countRisingBeds() const {
    const size_t beds = m_vecBeds.size();
    // Nobody and everybody are exact; the rest is rounded down, but to no less than one bed. Of
    // ten men and four beds, three risers empty 4 * 3 / 10 = 1 bed, nine empty 3, and a single one
    // still empties 1. The test for 0 also keeps a scene without men away from the division.
    if (m_oOptions.rising == 0 || m_oOptions.rising == m_oOptions.men) return m_oOptions.rising == 0 ? 0 : beds;
    const size_t share = beds * static_cast<size_t>(m_oOptions.rising) / static_cast<size_t>(m_oOptions.men);
    return std::max<size_t>(share, 1);
}

void Reveille::snore(size_t first) {
    constexpr float kBreath = 0.7f;
    constexpr Point kMouth{0.4f, 0.8f};
    constexpr Point kRises{26, 90};
    // Skips as many beds as rise takes from the front, so no bed both snores and empties.
    for (const Bed& bed : m_vecBeds | std::views::drop(first)) {
        const Rect place = bed.picture->getBoundingBox();
        const Point mouth{place.x + kMouth.x * place.width, place.y + kMouth.y * place.height};
        for (const float wait : {0.0f, kBreath}) {
            Label* breath =
                add(Label::create("z", {.font = "Title", .size = 64}), {.at = mouth, .z = 1, .scale = 0.5f});
            // Hidden until its turn, or the second breath would hang at the mouth while the first
            // one rises.
            breath->setVisible(false);
            breath->run(sequence(delay(wait), ::show(),
                                 together(moveBy(kBreath, kRises * BMLayout::toUnits(1)), scaleTo(kBreath, 1.2f)),
                                 removeSelf()));
        }
    }
}

void Reveille::getUp() {
    // Nobody leaves his bed twice.
    if (!std::exchange(m_bAreHealed, true)) rise();
}

void Reveille::rise() {
    if (!m_bAreSeen || !m_bAreHealed) return;
    // Drops what is left of the sequence from init, or its end would cut into the scene and ended
    // would be called twice.
    stopAllActions();
    float wait = 0;
    for (const Bed& bed : m_vecBeds | std::views::take(countRisingBeds())) {
        // The bed is copied into the call, which runs long after the loop has moved on.
        run(sequence(delay(wait), call({this, [this, bed] { leaveBed(bed); }})));
        wait += kBetween;
    }
    // Three beds empty at 0, 0.16 and 0.32 seconds, haveRisen comes at 0.48 and the end at 1.98. A
    // man needs 1.23 seconds from his leap until he has faded, so the last one is gone by then.
    run(sequence(delay(wait), call({this, [this] { m_oOptions.haveRisen(); }}), delay(kUntilThere),
                 call({this, &Reveille::end})));
}

void Reveille::leaveBed(const Bed& bed) {
    constexpr float kMan = 1.15f;
    constexpr float kLeaps = 0.16f;
    constexpr float kRuns = 0.75f;
    constexpr float kFarAway = 0.5f;
    // Measured before the picture changes, so that the light and the man keep to the place of the
    // full bed.
    const Rect place = bed.picture->getBoundingBox();
    bed.picture->setPicture(getLeftBed(bed.looks));
    add(makeLightBurst(300), {.at = {place.x + place.width / 2, place.y + place.height / 2}, .z = 1});
    AudioMgr::sharedInstance().musicTroopReady();
    Sprite* man = add(
        Sprite::create(Fighter::getPicture(bed.looks, Fighter::kCheers)),
        {.at = {place.x + place.width / 2, place.y}, .z = 2, .anchor = Fighter::kFeet, .height = kMan * place.height});
    if (man == nullptr) return;
    // The height given above has already set a scale, and the run shrinks him to half of that, not
    // to half of the picture.
    const float size = man->getScale();
    const Point up{0, place.height / 3};
    const auto turn = [this, man, looks = bed.looks] {
        man->setPicture(Fighter::getPicture(looks, Fighter::kRuns));
        man->setFlipX(m_oOptions.own == BattleSide::Defence);
    };
    man->run(sequence(
        sineOut(moveBy(kLeaps, up)), sineIn(moveBy(kLeaps, up * -1)), call({this, turn}),
        together(moveTo(kRuns, at(mirror(m_oOptions.own, kRanks.x), kRanks.y)), scaleTo(kRuns, kFarAway * size)),
        fadeOut(kLeaps), removeSelf()));
}

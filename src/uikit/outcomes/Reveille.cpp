/*
 * Shows a row of sickbeds with a drum above them, and empties the beds beat by beat once the men
 * are healed. Two things must have happened, in either order: init's timer says that the beds were
 * seen, and the owner has called getUp. Whichever comes last lets rise schedule the beats, then
 * the words and risen, then ended. If nobody calls getUp in time, only ended follows.
 */
#include "uikit/outcomes/Reveille.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/people/Sickbed.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

constexpr int kMostBeds = 4;
// Of the room's height. The drum is above them, and makes room for words.
constexpr float kBed = 0.64f;
constexpr float kDrum = 0.36f;
constexpr float kDrumY = 0.8f;
constexpr float kUntilSeen = 0.9f;
/// Without an answer nobody gets up.
constexpr float kPatience = 1.5f;
// Must stay longer than the drum's bounce of 0.18 s in leaveBed. That reads the drum's present
// scale as its resting size, so an earlier beat would make it grow.
constexpr float kBetweenBeats = 0.28f;
constexpr float kUntilRead = 1.7f;

}  // namespace

bool Reveille::init(const Options& options) {
    setPassesOpacity(true);
    setContentSize(options.room);
    setAnchor({0.5f, 0});
    m_oOptions = options;
    layBeds();
    m_pDrum = add(Sprite::create(options.caller), {.at = at(0.5f, kDrumY), .z = 1, .height = kDrum * getHeight()});
    const auto see = [this] {
        m_bAreSeen = true;
        rise();
    };
    // Without getUp, end comes after 0.9 + 1.5 = 2.4 s.
    run(sequence(delay(kUntilSeen), call({this, see}), delay(kPatience), call({this, &Reveille::end})));
    return true;
}

void Reveille::layBeds() {
    const int beds = m_oOptions.soldiers.empty() ? 0 : std::min(m_oOptions.men, kMostBeds);
    const float step = getWidth() / kMostBeds;
    // Centres the row: two beds in a width of 400 stand at 150 and 250, four at 50 to 350.
    float x = (getWidth() - static_cast<float>(beds - 1) * step) / 2;
    for (int i = 0; i < beds; ++i, x += step) {
        const int soldier = asNeighbour(m_oOptions.soldiers[static_cast<size_t>(i) % m_oOptions.soldiers.size()], i);
        Sprite* picture = add(Sprite::create(getSickbed(soldier)),
                              {.at = {x, 0}, .anchor = {0.5f, 0}, .width = step, .height = kBed * getHeight()});
        if (picture != nullptr) m_vecBeds.push_back({picture, soldier});
    }
}

void Reveille::getUp() {
    m_bAreHealed = true;
    rise();
}

void Reveille::rise() {
    if (!m_bAreSeen || !m_bAreHealed) return;
    // Drops the rest of init's sequence, whose end would otherwise come in the midst of the beats.
    stopAllActions();
    float wait = 0;
    for (const Bed& bed : m_vecBeds) {
        run(sequence(delay(wait), call({this, [this, bed] { leaveBed(bed); }})));
        wait += kBetweenBeats;
    }
    // With four beds the words come after 1.12 s and the end 1.7 s later.
    run(sequence(delay(wait), call({this, &Reveille::tellHowMany}), delay(kUntilRead), call({this, &Reveille::end})));
}

void Reveille::leaveBed(const Bed& bed) {
    constexpr float kMan = 1.1f;
    constexpr float kLeap = 16;
    AudioMgr::sharedInstance().musicTroopReady();
    if (m_pDrum != nullptr) {
        const float size = m_pDrum->getScale();
        m_pDrum->run(sequence(scaleTo(0.06f, 1.25f * size), scaleTo(0.12f, size)));
        add(makeLightBurst(300), {.at = m_pDrum->getPosition()});
    }
    // Measured before the picture changes, so that the man's size and place follow the bed he lay
    // in.
    const Rect place = bed.picture->getBoundingBox();
    bed.picture->setPicture(getLeftBed(bed.soldier));
    Sprite* man = add(
        Sprite::create(formatStr("battle/cheer_%d.png", bed.soldier)),
        {.at = {place.x + place.width / 2, place.y}, .z = 2, .anchor = {0.46f, 0.05f}, .height = kMan * place.height});
    if (man != nullptr) leapForJoy(*man, static_cast<int>(place.x), kLeap);
}

void Reveille::tellHowMany() {
    const TextStyle style{.size = 42, .color = kOnBoard.good, .maxWidth = 0.66f * getWidth()};
    // Tells the number of all the men, though no more than four beds are shown.
    NamePlate* words = add(NamePlate::create(formatStr(TranslateUI(Text::InjuredAreUp), m_oOptions.men), style),
                           {.at = at(0.56f, kDrumY), .z = 3});
    popUp(*words, 0);
    if (m_pDrum != nullptr) {
        m_pDrum->setZOrder(4);
        const float height = 2 * words->getHeight();
        // The drum becomes at most twice as high as the words, and is never enlarged.
        const float size = std::min(1.0f, height / m_pDrum->getBoundingBox().height);
        // It hides no letter.
        const Point beside{words->getWidth() / 2 + 0.4f * height, 0};
        m_pDrum->run(
            together(moveTo(0.15f, words->getPosition() - beside), scaleTo(0.15f, size * m_pDrum->getScale())));
    }
    AudioMgr::sharedInstance().musicCheer();
    m_oOptions.risen();
}

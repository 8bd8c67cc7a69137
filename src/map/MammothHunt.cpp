/*
 * Sets up the camp by night, with the beast between the background and his hunters, and lets him
 * blow snow over the view. init lays everything out from the height of the feet. provoke works on
 * the beast that init has placed and calls back once the snow covers all, and calm then puts
 * things back, which makes the next provoke possible.
 */
#include "map/MammothHunt.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"

namespace {

/// Of the camp's picture, in pixels: so much of it lies above all feet.
constexpr float kAboveFeet = 664;
/// Between the beast's middle and the scene's, and his feet below its top.
constexpr Point kStands{54, 588};

/// Of his picture.
constexpr float kTall = 560;
/// Beside one who has grown as large as there is room.
constexpr float kYoung = 0.6f;

constexpr float kTurns = 0.08f;
constexpr float kBlows = 0.16f;

}  // namespace

bool MammothHunt::init(float grown, const Room& room) {
    const auto& [size, foot, sky] = room;
    setContentSize(size);
    setClipping(true);
    m_pScene = add(Sprite::create("boss/camp.png"));
    if (m_pScene == nullptr) return true;
    const float height = BMLayout::toUnits(kAboveFeet);
    // The anchor is the line of the feet, so the picture grows from there. Of the two scales the
    // larger wins, so that neither the top nor the sides stay bare.
    m_pScene->setAnchor({0.5f, 1 - height / m_pScene->getHeight()});
    m_pScene->setPosition({size.width / 2, foot});
    m_pScene->setScale(std::max((size.height - foot) / height, size.width / m_pScene->getWidth()));
    const Point top = m_pScene->at(0.5f, 1);
    const Point stands{BMLayout::toUnits(kStands.x), BMLayout::toUnits(kStands.y)};
    m_pBeast = m_pScene->add(Sprite::create("boss/mammoth.png"), {.at = top + Point{stands.x, -stands.y}});
    if (m_pBeast != nullptr) {
        m_pBeast->setDecoration(true);
        m_pBeast->setAnchor({0.5f + stands.x / m_pBeast->getWidth(), 1 - stands.y / m_pBeast->getHeight()});
        // At this scale his 560 pixels reach from the feet to the sky, with the scene's own scale
        // taken out. Half grown, he gets 0.8 of it.
        const float fits = (sky - foot) / m_pScene->getScaleX() / BMLayout::toUnits(kTall);
        m_pBeast->setScale(fits * (kYoung + (1 - kYoung) * grown));
    }
    m_pScene->add(Sprite::create("boss/hunters.png"), {.at = top, .anchor = {0.5f, 1}});
    return true;
}

void MammothHunt::provoke(const Callback<>& blinded) {
    if (m_pBeast == nullptr || m_pSnow != nullptr) return (void)blinded();
    const float size = m_pBeast->getScaleX();
    m_pBeast->setPicture("boss/angry.png");
    m_pBeast->run(sequence(sineOut(scaleTo(0.12f, 1.12f * size)), sineIn(scaleTo(0.1f, 1.06f * size)), delay(1),
                           scaleTo(0, size)));
    const Point mouth = m_pScene->getTransform().apply(m_pBeast->getPosition()) + Point{0, 0.4f * getHeight()};
    m_pSnow = add(Sprite::create("boss/snow.png"), {.at = mouth, .z = 1, .scale = 0.05f});
    if (m_pSnow == nullptr) return (void)blinded();
    const float covers = 3 * std::max(getWidth(), getHeight()) / m_pSnow->getWidth();
    // The view is covered after 0.24 seconds, and calm comes at 1.24, just after the beast is back
    // at his size at 1.22.
    m_pSnow->run(sequence(hide(), delay(kTurns), show(), sineIn(scaleTo(kBlows, covers)),
                          call({this, [blinded] { blinded(); }}), delay(1), call({this, &MammothHunt::calm})));
}

void MammothHunt::calm() {
    m_pBeast->setPicture("boss/mammoth.png");
    remove(m_pSnow);
    m_pSnow = nullptr;
}

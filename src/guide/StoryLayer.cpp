#include "guide/StoryLayer.h"

#include <algorithm>
#include <climits>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/touch/Touch.h"
#include "localdb/Texts.h"
#include "uikit/panels/PanelTitle.h"

namespace {

// Of the window.
constexpr float kTitleY = 0.945f;
constexpr float kTitleWidth = 0.9f;

}  // namespace

bool StoryLayer::begin(const std::string& scene, Text title, float there, float seconds) {
    if (!PassingLayer::init({0.5f, 0.5f}, seconds, 255)) return false;
    takeTouches(INT_MIN);
    run(sequence(delay(there), call({this, [this] { m_bHears = true; }})));
    m_pScene = getGroup()->add(Sprite::create(scene), {.z = -1});
    if (m_pScene != nullptr)
        m_pScene->setScale(std::max(getWidth() / m_pScene->getWidth(), getHeight() / m_pScene->getHeight()));
    getGroup()->add(PanelTitle::create(TranslateUI(title), {.size = 60, .maxWidth = kTitleWidth * getWidth()}),
                    {.at = getPlace(0.5f, kTitleY), .z = 1});
    return true;
}

void StoryLayer::beginNear(Point place, float scale, float stays, float seconds) {
    if (m_pScene == nullptr) return;
    const float usual = m_pScene->getScale();
    m_pScene->setPosition((m_pScene->at(0.5f, 0.5f) - m_pScene->at(place.x, place.y)) * usual * scale);
    m_pScene->setScale(scale * usual);
    m_pScene->run(sequence(delay(stays), sineInOut(together(moveTo(seconds, {}), scaleTo(seconds, usual)))));
}

bool StoryLayer::touchBegan(const Touch& /*touch*/) {
    // Some still tap what was there before.
    m_bIsHeld = m_bHears;
    return true;
}

void StoryLayer::touchEnded(const Touch& touch) {
    if (!std::exchange(m_bIsHeld, false)) return;
    leave();
    if (std::exchange(m_bHears, false)) goOn(touch.location);
}

void StoryLayer::leave() {
    if (!m_bIsHeld) PassingLayer::leave();
}

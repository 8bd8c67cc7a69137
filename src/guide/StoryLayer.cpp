/*
 * Shows a titled picture that covers the window, and turns a tap into one step onward. begin() has
 * to run before beginNear(), which moves the picture made there. A tap counts only if it began
 * after m_bHears was set; m_bIsHeld carries that from touchBegan() to touchEnded() and leave().
 */
#include "guide/StoryLayer.h"

#include <algorithm>
#include <climits>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/panels/PanelTitle.h"

namespace {

// Of the window.
/// Above the crowns and feathers of those who write.
constexpr float kTitleY = 0.97f;
constexpr float kTitleWidth = 0.9f;
constexpr float kBeyond = 1.05f;

}  // namespace

bool StoryLayer::begin(const std::string& scene, Text title, float there, float seconds) {
    if (!PassingLayer::init({0.5f, 0.5f}, seconds, 255)) return false;
    takeTouches(INT_MIN);
    run(sequence(delay(there), call({this, [this] { m_bHears = true; }})));
    // The larger ratio covers both directions: a window of 800 x 1200 and a picture of 1000 x 1000
    // give 1.2, and with kBeyond 1.26.
    const Ref<Sprite> picture = Sprite::create(scene);
    // Its edges aren't seen when it shakes.
    if (picture != nullptr)
        picture->setScale(kBeyond * std::max(getWidth() / picture->getWidth(), getHeight() / picture->getHeight()));
    addGround(picture);
    m_pPicture = picture.get();
    getGroup()->setOpacity(0);
    getGroup()->run(sequence(delay(kGroundThere), fadeIn(0.1f)));
    getGroup()->add(PanelTitle::create(TranslateUI(title), {.size = 46, .maxWidth = kTitleWidth * getWidth()}),
                    {.at = getPlace(0.5f, kTitleY), .z = 1});
    return true;
}

void StoryLayer::beginNear(Point place, float scale, float stays, float seconds) {
    if (m_pPicture == nullptr) return;
    const float usual = m_pPicture->getScale();
    // Brings the place to the middle: for x = 0.47 in a picture 1000 wide, with usual 1 and scale
    // 2.7, it moves (500 - 470) * 2.7 = 81 to the right.
    m_pPicture->setPosition((m_pPicture->at(0.5f, 0.5f) - m_pPicture->at(place.x, place.y)) * usual * scale);
    m_pPicture->setScale(scale * usual);
    m_pPicture->run(sequence(delay(stays), sineInOut(together(moveTo(seconds, {}), scaleTo(seconds, usual)))));
}

bool StoryLayer::touchBegan(const Touch& /*touch*/) {
    // Some still tap what was there before.
    m_bIsHeld = m_bHears;
    return true;
}

// The hold is cleared first, or else leave() would do nothing. Clearing m_bHears lets goOn() run
// only once, however often he taps.
void StoryLayer::touchEnded(const Touch& /*touch*/) {
    if (!std::exchange(m_bIsHeld, false)) return;
    leave();
    if (std::exchange(m_bHears, false)) goOn();
}

void StoryLayer::leave() {
    if (!m_bIsHeld) PassingLayer::leave();
}

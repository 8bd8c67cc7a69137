#include "uikit/widgets/TouchSprite.h"

#include "engine/render/Pictures.h"
#include "engine/touch/Touch.h"
#include "localdb/VarMgr.h"

namespace {

constexpr float kLongestSlip = 20;

}  // namespace

Ref<TouchSprite> TouchSprite::create(std::string_view picture) {
    return create(pictures().find(picture));
}

Ref<TouchSprite> TouchSprite::create(const Ref<SpriteFrame>& frame) {
    return frame != nullptr ? make<TouchSprite>(frame) : nullptr;
}

bool TouchSprite::isTapped() const {
    return getOpacity() == VarMgr::sm_iTouchSpriteOpacityClicked;
}
void TouchSprite::rest() {
    setOpacity(static_cast<uint8_t>(VarMgr::sm_iTouchSpriteOpacityFull));
}

void TouchSprite::onEnter() {
    Sprite::onEnter();
    setTouchEnabled(true);
}

bool TouchSprite::touchBegan(const Touch& touch) {
    if (!containsWorldPoint(touch.location)) return false;
    setOpacity(static_cast<uint8_t>(VarMgr::sm_iTouchSpriteOpacityHalf));
    return true;
}

void TouchSprite::touchEnded(const Touch& touch) {
    if (touch.movedSinceStart().length() > kLongestSlip) return rest();
    setOpacity(static_cast<uint8_t>(VarMgr::sm_iTouchSpriteOpacityClicked));
}

void TouchSprite::touchCancelled(const Touch&) {
    rest();
}

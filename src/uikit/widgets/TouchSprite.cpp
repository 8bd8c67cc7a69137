/*
 * Keeps the state of a touch in the sprite's opacity alone, where the owner finds it later. A
 * press sets the half value, a release close by sets the tapped one, and a long slip or a
 * cancelled touch brings back the full one. takeTapped then searches the nodes below a parent,
 * resets what was tapped and returns one sprite. So the three values in VarMgr must differ, and
 * fading such a sprite from elsewhere can make or lose a tap.
 */
#include "uikit/widgets/TouchSprite.h"

#include <algorithm>

#include "engine/render/Pictures.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"
#include "localdb/VarMgr.h"

namespace {

// A slip of exactly this length still counts as a tap.
constexpr float kLongestSlip = 20;

template <class Visitor>
void visitSprites(const Node& parent, const Visitor& visitor) {
    for (const Ref<Node>& child : parent.getChildren()) {
        Node& node = *child;
        if (auto* sprite = dynamic_cast<TouchSprite*>(&node)) visitor(*sprite);
        visitSprites(node, visitor);
    }
}

}  // namespace

Ref<TouchSprite> TouchSprite::create(std::string_view picture) {
    return create(pictures().find(picture));
}

Ref<TouchSprite> TouchSprite::create(const Ref<SpriteFrame>& frame) {
    return frame != nullptr ? make<TouchSprite>(frame) : nullptr;
}

void TouchSprite::setPadding(float fraction) {
    m_fPadding = std::min(fraction, 0.5f);
}

void TouchSprite::addTouchedToo(Node& child) {
    // Children that are gone are dropped here, so the list doesn't grow when they are replaced
    // again and again.
    std::erase_if(m_vecTouchedToo, [](const Weak<const Node>& one) { return one == nullptr; });
    m_vecTouchedToo.emplace_back(&child);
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

Rect TouchSprite::getTouchedPart() const {
    // With a padding of 0.1 a sprite 200 wide is touched from 20 to 180; with -0.1 it reaches from
    // -20 to 220.
    const float left = 1 - 2 * m_fPadding;
    return {m_fPadding * getWidth(), m_fPadding * getHeight(), left * getWidth(), left * getHeight()};
}

// A named child wins even outside the padded part. The sprite's own part counts only where no
// named child of a sibling lies, so that one point doesn't belong to both.
bool TouchSprite::isTouchedAt(Point world) const {
    const auto isNamedAt = [world](const TouchSprite& sprite) {
        return std::ranges::any_of(sprite.m_vecTouchedToo, [world](const Weak<const Node>& name) {
            return name != nullptr && name->isVisibleWithAncestors() && name->containsWorldPoint(world);
        });
    };
    if (isNamedAt(*this)) return true;
    if (getParent() == nullptr || !Sprite::isTouchedAt(world)) return false;
    return std::ranges::none_of(getParent()->getChildren(), [&isNamedAt](const Ref<Node>& child) {
        const auto* sprite = dynamic_cast<const TouchSprite*>(child.get());
        return sprite != nullptr && isNamedAt(*sprite);
    });
}

bool TouchSprite::touchBegan(const Touch& touch) {
    // The leading colons are needed: the method of the same name would hide the free function.
    if (!::isTapped(*this, touch.location)) return false;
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

Ref<TouchSprite> takeTapped(const Node& parent) {
    Ref<TouchSprite> foremost;
    int z = 0;
    for (const Ref<Node>& child : parent.getChildren()) {
        const auto take = [&](TouchSprite& sprite) {
            if (!sprite.isTapped()) return;
            // Those that lose the comparison are reset too, or the next call would find them.
            sprite.rest();
            if (foremost != nullptr && child->getZOrder() <= z) return;
            foremost = &sprite;
            // What counts is the order of the parent's direct child, not that of a sprite deeper
            // in it.
            z = child->getZOrder();
        };
        if (auto* sprite = dynamic_cast<TouchSprite*>(child.get())) take(*sprite);
        visitSprites(*child, take);
    }
    return foremost;
}

void setSpritesTouchEnabled(const Node& parent, bool enabled) {
    visitSprites(parent, [enabled](TouchSprite& sprite) {
        sprite.setTouchEnabled(enabled);
        sprite.rest();
    });
}

/*
 * Finds which part of a map picture is really seen and uses it for touches and for the middle.
 * getSeenPart() measures that part, getTouchedPart() cuts the touched area down to it, and
 * getMiddle() moves its centre into the parent's space.
 */
#include "uikit/maps/BuildSprite.h"

#include "engine/render/Pictures.h"

Ref<BuildSprite> BuildSprite::create(std::string_view picture) {
    return create(pictures().find(picture));
}

Ref<BuildSprite> BuildSprite::create(const Ref<SpriteFrame>& frame) {
    return frame != nullptr ? make<BuildSprite>(frame) : nullptr;
}

bool BuildSprite::init(const Ref<SpriteFrame>& frame) {
    setPadding(0.2f);
    // It is asked before the map that it stands on.
    setTouchPriority(-1);
    return TouchSprite::init(frame);
}

Rect BuildSprite::getTouchedPart() const {
    const Rect part = TouchSprite::getTouchedPart();
    // Padding that makes the part wider than the sprite is kept whole; otherwise it is cut.
    return part.width > getWidth() ? part : part.intersection(getSeenPart());
}

Point BuildSprite::getMiddle() const {
    const Rect seen = getSeenPart();
    return getBoundingBox().origin() + Point{seen.x + seen.width / 2, seen.y + seen.height / 2};
}

Rect getSeenPart(const Sprite& picture) {
    const SpriteFrame& frame = *picture.getFrame();
    const Texture& texture = *frame.getTexture();
    const Rect& texels = frame.getTexels();
    const Rect& seen = texture.getVisible();
    // Sheets have trimmed theirs already.
    if (seen.intersection(texels) != seen) return frame.getTrimmedRect();
    const float scale = 1 / texture.getPixelsPerUnit();
    // Texels count downwards: at scale 1 and height 100, a seen part from 30 to 80 starts at y =
    // 20.
    return {seen.x * scale, picture.getHeight() - seen.top() * scale, seen.width * scale, seen.height * scale};
}

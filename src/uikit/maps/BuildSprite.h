#pragma once

#include "uikit/widgets/TouchSprite.h"

/// What can be seen of a picture, in its own space: frames leave room above low roofs.
Rect getSeenPart(const Sprite& picture);

/// A building or another place on a map. Only its middle counts as touched, because the pictures overlap.
class BuildSprite final : public TouchSprite {
public:
    static Ref<BuildSprite> create(std::string_view picture);
    static Ref<BuildSprite> create(const Ref<SpriteFrame>& frame);
    bool init(const Ref<SpriteFrame>& frame);

    /// Nothing of the room that its frame leaves free, but all that its padding reaches beyond it.
    Rect getTouchedPart() const override;
    Rect getSeenPart() const { return ::getSeenPart(*this); }
    /// Of what is seen of it, on its map.
    Point getMiddle() const;
};

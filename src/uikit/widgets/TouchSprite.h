#pragma once

#include <vector>

#include "engine/render/Sprite.h"

/// A sprite on a map or in a list that tells of a tap through its opacity: pressed, tapped, at rest. It lets the touch
/// go on to its owner, who takes the tapped one and acts on it.
class TouchSprite : public Sprite {
public:
    static Ref<TouchSprite> create(std::string_view picture);
    static Ref<TouchSprite> create(const Ref<SpriteFrame>& frame);

    /// How much of its width and height, on each side, doesn't count as the sprite; negative reaches beyond it. At most
    /// 0.5, which leaves nothing to touch.
    void setPadding(float fraction);
    Rect getTouchedPart() const override;
    /// A child that counts as the sprite as well, wherever it lies, also before others.
    void addTouchedToo(Node& child);

    bool isTapped() const;
    void rest();

    /// It listens while it is on stage.
    void onEnter() override;
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

    bool isTouchedAt(Point world) const override;
    bool hearsTouchesWhileHidden() const override { return false; }

private:
    float m_fPadding = 0;
    std::vector<Weak<const Node>> m_vecTouchedToo;
};

/// Sets the tapped sprites below a node back to rest, and gives the foremost of them, or the first of several that
/// stand as far in front; null when none was tapped.
Ref<TouchSprite> takeTapped(const Node& parent);
/// Switches the touch of all sprites below a node, and sets them back to rest.
void setSpritesTouchEnabled(const Node& parent, bool enabled);

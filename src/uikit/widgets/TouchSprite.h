#pragma once

#include "engine/render/Sprite.h"

/// A sprite on a map that tells of a tap through its opacity: pressed, tapped, at rest. Its owner looks for the tapped
/// one among its sprites, and sets it back to rest.
class TouchSprite final : public Sprite {
public:
    static Ref<TouchSprite> create(std::string_view picture);
    static Ref<TouchSprite> create(const Ref<SpriteFrame>& frame);

    bool isTapped() const;
    void rest();

    /// It listens while it is on stage.
    void onEnter() override;
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
};

#pragma once

#include <string_view>

#include "engine/render/Sprite.h"
#include "engine/visuals/Animation.h"

/// Shows a registered skeletal animation over and over.
class SkeletalSprite : public Sprite {
public:
    /// By the name of its file, without folder and ending; null when it is not registered.
    static Ref<SkeletalSprite> create(std::string_view name);
    bool init(const Ref<Animation>& animation);

private:
    void advance(float seconds);

    Ref<Animation> m_pAnimation;
    float m_fSeconds = 0;
};

/*
 * Steps a sprite through a registered animation, keeping its own play time, which advance moves
 * on.
 */
#include "engine/visuals/SkeletalSprite.h"

#include "engine/visuals/SkeletalFiles.h"

Ref<SkeletalSprite> SkeletalSprite::create(std::string_view name) {
    return make<SkeletalSprite>(skeletalFiles().find(name));
}

bool SkeletalSprite::init(const Ref<Animation>& animation) {
    if (animation == nullptr) return false;
    m_pAnimation = animation;
    schedule({this, &SkeletalSprite::advance});
    return Sprite::init(animation->frameAt(0));
}

void SkeletalSprite::advance(float seconds) {
    // The overshoot is kept: with a duration of 2, 1.95 + 0.1 goes on at 0.05.
    m_fSeconds = std::fmod(m_fSeconds + seconds, m_pAnimation->getDuration());
    setFrame(m_pAnimation->frameAt(m_fSeconds));
}

#include "engine/visuals/Animation.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Pictures.h"

Ref<Animation> Animation::create(std::span<const std::string> pictureNames, float secondsPerFrame) {
    std::vector<Ref<SpriteFrame>> frames;
    for (const std::string& name : pictureNames) frames.push_back(pictures().find(name));
    return create(std::move(frames), secondsPerFrame);
}

Ref<Animation> Animation::create(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame) {
    std::erase(frames, nullptr);
    if (frames.empty()) return nullptr;
    auto animation = Ref<Animation>::adopt(new Animation);
    animation->m_vecFrames = std::move(frames);
    animation->m_fSecondsPerFrame = secondsPerFrame;
    return animation;
}

Ref<Animation> Animation::copy() const {
    auto animation = create(m_vecFrames, m_fSecondsPerFrame);
    animation->m_iTimes = m_iTimes;
    animation->m_bEndsWithFirst = m_bEndsWithFirst;
    return animation;
}

const Ref<SpriteFrame>& Animation::frameAt(float seconds) const {
    const auto last = static_cast<float>(m_vecFrames.size() - 1);
    // A little over, so that a frame's end counted in whole microseconds shows the next one.
    const float index = m_fSecondsPerFrame > 0 ? std::floor(seconds / m_fSecondsPerFrame + 0.0001f) : last;
    return m_vecFrames[static_cast<size_t>(std::clamp(index, 0.0f, last))];
}

#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/core/Scheduler.h"
#include "engine/render/SpriteFrame.h"

/// Pictures shown one after the other.
class Animation : public Object {
public:
    /// Pictures that are missing are left out; null when none is left.
    static Ref<Animation> create(std::span<const std::string> pictures, float secondsPerFrame);
    static Ref<Animation> create(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame);
    Ref<Animation> copy() const;

    const std::vector<Ref<SpriteFrame>>& getFrames() const { return m_vecFrames; }
    float getSecondsPerFrame() const { return m_fSecondsPerFrame; }
    void setSecondsPerFrame(float seconds) { m_fSecondsPerFrame = seconds; }
    /// How often it is shown; kForever never ends.
    int getTimes() const { return m_iTimes; }
    void setTimes(int times) { m_iTimes = times; }
    /// Whether the first picture comes back at the end; otherwise the last one stays.
    bool endsWithFirst() const { return m_bEndsWithFirst; }
    void setEndsWithFirst(bool first) { m_bEndsWithFirst = first; }

    /// Seconds of one showing.
    float getDuration() const { return m_fSecondsPerFrame * static_cast<float>(m_vecFrames.size()); }
    /// What is shown so many seconds after the start of one showing.
    const Ref<SpriteFrame>& frameAt(float seconds) const;

private:
    std::vector<Ref<SpriteFrame>> m_vecFrames;
    float m_fSecondsPerFrame = 0.1f;
    int m_iTimes = 1;
    bool m_bEndsWithFirst = false;
};

#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"

class ColorLayer;

/// What shows in front of all screens for a while, before a dusk that falls over them. The first touch sends it away,
/// and still does what it does without it.
class PassingLayer : public Layer {
public:
    static constexpr float kFade = 0.3f;
    static constexpr uint8_t kDusk = 191;
    /// What asks for a tap waits so long for it.
    static constexpr float kLongest = 60;

    /// The place is a fraction of the window, the time counts until it fades.
    bool init(Point place, float seconds, uint8_t dusk = kDusk);
    bool touchBegan(const Touch& touch) override;

protected:
    /// Holds what is shown.
    Node* getGroup() const { return m_pGroup; }
    /// What else has to fade when it leaves.
    virtual void fade() {}
    virtual void leave();

private:
    ColorLayer* m_pDusk = nullptr;
    Node* m_pGroup = nullptr;
    bool m_bLeaves = false;
};

/// A burst of light behind something new: it opens after so many seconds and fades. The width counts in the pixels of
/// pictures.
Ref<Sprite> makeLightBurst(float width, float wait = 0);
/// Pale rays behind something great, which turn slowly for so many seconds.
Ref<Sprite> makeRays(float width, float seconds);

#pragma once

#include "engine/scene/Node.h"
#include "uikit/panels/GroovedBar.h"

class Hero;
class Label;

/// What a hero has of the experience that his next level takes. It sits by its centre.
class ExperienceBar final : public Node {
public:
    static constexpr GroovedBarLook kLook{"SecondUIBG/jindutiaodi01.png", "SecondUIBG/jindutiao01.png"};
    static constexpr float kTaller = 1.35f;
    static Ref<ExperienceBar> create(float width) { return make<ExperienceBar>(width); }
    bool init(float width);

    void showHero(const Hero& hero);

private:
    GroovedBar* m_pBar = nullptr;
    Label* m_pText = nullptr;
    /// The one that it shows; 0 before the first.
    int m_iLevel = 0;
};

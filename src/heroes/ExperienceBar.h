#pragma once

#include "engine/render/Sprite.h"

class Hero;
class Label;
class ProgressBar;

/// What a hero has of the experience that his next level takes. It sits by its centre.
class ExperienceBar final : public Sprite {
public:
    static Ref<ExperienceBar> create() { return make<ExperienceBar>(); }
    bool init() override;

    void showHero(const Hero& hero);

private:
    ProgressBar* m_pBar = nullptr;
    Label* m_pText = nullptr;
};

#pragma once

#include "engine/scene/Layer.h"
#include "login/LoadingBackground.h"

class Label;
class ProgressBar;

/// Loads what the city and the maps need at once, and shows how far it has come. Then it logs the player in to the
/// server that he has chosen, and stays until the game begins.
class LoadingLayer final : public Layer {
public:
    static Ref<LoadingLayer> create() { return make<LoadingLayer>(); }
    bool init() override;
    void onEnter() override;

private:
    void addBar();
    /// One thing in each frame, so that the bar is seen to grow.
    void loadNext();
    void load(std::string_view picture);
    void logIn();
    void showProgress(int percent);

    LogoTitle m_oLogoTitle;
    ProgressBar* m_pBar = nullptr;
    Label* m_pPercent = nullptr;
    int m_iNext = 0;
};

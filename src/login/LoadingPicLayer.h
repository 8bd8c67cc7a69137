#pragma once

#include "engine/scene/Layer.h"
#include "login/LoadingBackground.h"

/// Waits for the platform's login, and goes on to the server list with the token that it brings.
class LoadingPicLayer : public Layer {
public:
    static Ref<LoadingPicLayer> create();
    bool init() override;
    void onEnter() override;

private:
    void callClickEnterGame();
    void loginCheckUpdate();

    LogoTitle m_oLogoTitle;
};

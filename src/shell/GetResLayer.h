#pragma once

#include "engine/io/PackageDownload.h"
#include "engine/scene/Layer.h"
#include "login/LoadingBackground.h"

class Label;
class ProgressBar;

/// Loads the pictures and sounds that a small build comes without, and goes on to the logo when they are there.
class GetResLayer : public Layer {
public:
    static Ref<GetResLayer> create();
    bool init() override;

private:
    void setUpUI();
    void setUpAnims();
    void getRes();
    void onProgress(int percent);
    void onSuccess();
    void onError(PackageError error);
    void restart();
    void askToRetry();
    void repeatGetResLayer();

    LogoTitle m_oLogoTitle;
    Sprite* m_pBackground = nullptr;
    ProgressBar* m_pBar = nullptr;
    Label* m_pPercent = nullptr;
    Label* m_pSize = nullptr;
    int64_t m_lSize = 0;
    Ref<PackageDownload> m_pDownload;
};

#pragma once

#include "engine/scene/Layer.h"

/// The maker's logo, shown for three seconds after the start.
class LoadingSecondLogoLayer : public Layer {
public:
    static constexpr const char* kPicture = "Loading/secLogo.png";

    static Ref<LoadingSecondLogoLayer> create();
    bool init() override;

private:
    void refreshTime();

    int m_iTicks = 0;
};

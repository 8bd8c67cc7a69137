/*
 * Shows a logo on white and counts seconds with a timer, then opens the login scene.
 */
#include "login/LoadingSecondLogoLayer.h"

#include "base/BMLog.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/Screens.h"

namespace {

constexpr int kSecondsShown = 3;
constexpr int iTAG_LOGO = 100;

}  // namespace

Ref<LoadingSecondLogoLayer> LoadingSecondLogoLayer::create() {
    return make<LoadingSecondLogoLayer>();
}

bool LoadingSecondLogoLayer::init() {
    if (!Layer::init()) return false;
    add(ColorLayer::create({255, 255, 255, 255}));
    // If the picture can't be made the screen stays white, but the timer below still leads on to
    // the login.
    if (const Ref<Sprite> logo = Sprite::create(kPicture)) {
        const Size window = stage().size();
        // Makes the logo half as wide as the window: one of 400 in a window of 640 gets 0.8.
        const float scale = 0.5f * window.width / logo->getWidth();
        LOG_DEBUG("The logo is too small, by %f", scale);
        add(logo, {.at = {window.width / 2, window.height / 2}, .tag = iTAG_LOGO, .scale = scale});
    }
    timers().schedule({this, &LoadingSecondLogoLayer::refreshTime}, {.every = 1});
    return true;
}

void LoadingSecondLogoLayer::refreshTime() {
    // The first two ticks return here and the third goes on, after three seconds.
    if (++m_iTicks < kSecondsShown) return;
    timers().unscheduleAll(this);
    showLoginScene();
}

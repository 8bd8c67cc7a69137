/*
 * Shows the title picture with a button to enter, and leaves the login itself to the platform.
 * Entering the screen opens the platform's login; from then on a timer watches the shared token,
 * and once there is one the screen gives way to QuickLoginLayer.
 */
#include "login/LoadingPicLayer.h"

#include "base/Host.h"
#include "engine/controls/Menu.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"

Ref<LoadingPicLayer> LoadingPicLayer::create() {
    return make<LoadingPicLayer>();
}

bool LoadingPicLayer::init() {
    if (!Layer::init()) return false;
    addLoadingBackground(*this);
    const Size window = stage().size();
    Menu* menu = add(Menu::create());
    const Ref<MenuItem> enter = uiAddMis("Loading/youxidengluanniu.png", "Loading/youxidengluanniu.png", 0.7f);
    setCaption(enter.get(), TranslateUI(Text::EnterGame), 31);
    enter->setCall({this, &LoadingPicLayer::callClickEnterGame});
    menu->add(enter, {.at = {window.width * 0.5f, window.height * 0.1f}});
    jntLoadingPicLayerInitKy(menu);
    jntCheckUpdate();
    setTag(iTAG_LAYER_LOADING_PIC);
    addPopupLayer(this);
    return true;
}

void LoadingPicLayer::onEnter() {
    Layer::onEnter();
    jntShowUserLoginUI();
    // Nothing calls this layer when the token arrives, so it looks for it every half second, after
    // a wait of 1.5 seconds.
    schedule({this, &LoadingPicLayer::loginCheckUpdate}, {.every = 0.5f, .delay = 1.5f});
}

void LoadingPicLayer::callClickEnterGame() {
    // A tap just tells the platform. The screen changes when loginCheckUpdate finds a token.
    jntClickEnterGame();
}

void LoadingPicLayer::loginCheckUpdate() {
    if (AccountValues::sm_oStrTokenKey.empty()) return;
    // Stops the timer before the change of screen, so that QuickLoginLayer isn't opened a second
    // time.
    unscheduleAll();
    showRoot("QuickLoginLayer");
}

#include "uikit/Screens.h"

#include <map>
#include <string>

#include "base/BMLog.h"
#include "base/SdkMgr.h"
#include "engine/scene/Stage.h"

namespace {

std::map<std::string, ScreenMaker, std::less<>>& makers() {
    static auto* makers = new std::map<std::string, ScreenMaker, std::less<>>;
    return *makers;
}

}  // namespace

void registerScreen(std::string_view name, ScreenMaker maker) {
    makers().insert_or_assign(std::string(name), maker);
}

Ref<Layer> makeScreen(std::string_view name) {
    const auto found = makers().find(name);
    Ref<Layer> screen = found != makers().end() ? found->second() : nullptr;
    if (screen == nullptr) LOG_WARN("%s doesn't open", name);
    return screen;
}

bool showRoot(std::string_view name) {
    const Ref<Layer> screen = makeScreen(name);
    if (screen == nullptr) return false;
    const Ref<Scene> scene = Scene::create();
    scene->add(screen);
    stage().replaceScene(scene);
    return true;
}

bool showLoginScene() {
    const char* name = SdkMgr::sharedInstance().getUsePlatformBm() ? "QuickLoginLayer" : "LoadingPicLayer";
    LOG_DEBUG("runWithScene_%s", name);
    return showRoot(name);
}

#include "uikit/Screens.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "base/BMLog.h"
#include "base/SdkMgr.h"
#include "engine/scene/Stage.h"

namespace {

std::map<std::string, ScreenMaker, std::less<>>& makers() {
    static auto* makers = new std::map<std::string, ScreenMaker, std::less<>>;
    return *makers;
}

/// What has to be undone when a screen closes.
struct OpenScreen {
    Weak<Node> m_pScreen;
    ExitDirection m_eSlide;
    Weak<Node> m_pRests;
    std::vector<Weak<Node>> m_vecHidden;
    Callback<> m_oClosed;
};

std::vector<OpenScreen>& openScreens() {
    static auto* screens = new std::vector<OpenScreen>;
    return *screens;
}

auto findOpen(const Node* screen) {
    auto& screens = openScreens();
    return std::find_if(screens.begin(), screens.end(),
                        [=](const OpenScreen& open) { return open.m_pScreen == screen; });
}

void hideCovered(const Node* screen) {
    const auto open = findOpen(screen);
    if (open != openScreens().end()) open->m_vecHidden = drawNotForParent(screen);
}

void finishClosing(Node* screen, const OpenScreen& open) {
    screen->removeFromParent();
    if (Node* rests = open.m_pRests.get()) rests->setTouchEnabled(true);
    open.m_oClosed();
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

Node* openScreen(std::string_view name, const ScreenOptions& options) {
    return openScreen(makeScreen(name), options);
}

Node* openScreen(const Ref<Layer>& screen, const ScreenOptions& options) {
    Node* parent = options.in != nullptr ? options.in : stage().getRootLayer();
    if (screen == nullptr || parent == nullptr) return nullptr;
    if (options.data != nullptr) screen->setUserData(options.data);
    if (parent->add(screen, {.z = options.z, .tag = options.tag}) == nullptr) return nullptr;

    // Those that went with their scene were never closed.
    std::erase_if(openScreens(), [](const OpenScreen& open) { return !open.m_pScreen; });
    const bool restsNow = options.rests != nullptr && options.rests->isTouchEnabled();
    openScreens().push_back({screen.get(), options.slide, restsNow ? options.rests : nullptr, {}, options.closed});
    if (restsNow) options.rests->setTouchEnabled(false);
    const Callback<Node*> arrived{screen.get(), [covers = options.covers](Node* node) {
                                      if (covers) hideCovered(node);
                                  }};
    if (options.slide != ExitDirection::None) {
        joinAnimation(screen.get(), options.slide, arrived);
    } else {
        arrived(screen.get());
    }
    return screen.get();
}

void closeScreen(Node* screen) {
    const auto found = findOpen(screen);
    if (screen == nullptr || found == openScreens().end()) return;
    const OpenScreen open = std::move(*found);
    openScreens().erase(found);
    for (const Weak<Node>& hidden : open.m_vecHidden) {
        if (hidden) hidden->setVisible(true);
    }
    screen->stopAllActions();
    if (open.m_eSlide == ExitDirection::None) return finishClosing(screen, open);
    screen->run(getExitAnimation(open.m_eSlide, {screen, [open](Node* node) { finishClosing(node, open); }}));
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

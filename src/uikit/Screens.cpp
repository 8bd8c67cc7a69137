/*
 * Keeps two tables: the makers of screens by name, and the open screens in the order they were
 * opened. openScreen adds a layer to its parent and records what it changed; closeScreen shows the
 * hidden neighbours, runs the slide if there is one, and leaves the rest to finishClosing. Entries
 * hold weak pointers, so screens that vanish with their scene leave dead entries until the next
 * one opens. showRoot replaces the whole scene instead.
 */
#include "uikit/Screens.h"

#include <algorithm>
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "base/BMLog.h"
#include "base/SdkMgr.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "uikit/ScreenNames.h"
#include "uikit/boxes/Toast.h"
#include "uikit/widgets/Reading.h"

namespace {

std::map<std::string, ScreenMaker, std::less<>>& makers() {
    // Made at the first call and never destroyed, so it doesn't depend on the order in which
    // static objects are set up or torn down.
    static auto* makers = new std::map<std::string, ScreenMaker, std::less<>>;
    return *makers;
}

void tellIfMissing(std::string_view name) {
    if (!makers().contains(name)) showWarning(TranslateUI(Text::PlaceStillClosed));
}

/// What has to be undone when a screen closes.
struct OpenScreen {
    Weak<Node> m_pScreen;
    ExitDirection m_eSlide = ExitDirection::None;
    // The parent whose touch this screen switched off. Empty when it was off before, so closing
    // doesn't switch on what something else had switched off.
    Weak<Node> m_pRests = {};
    std::vector<Weak<Node>> m_vecHidden = {};
    Callback<> m_oClosed = {};
    std::function<void()> m_oReopen = {};
    std::function<void()> m_oWayBack = {};
    bool m_bCloses = false;

    bool isSeen() const { return m_pScreen && m_pScreen->isRunning() && !m_bCloses; }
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

// The reference holds only until the list grows or shrinks.
OpenScreen& findOrAdd(Node* screen) {
    const auto found = findOpen(screen);
    return found != openScreens().end() ? *found : openScreens().emplace_back(OpenScreen{screen});
}

/// Nothing behind the node hears a touch.
void shield(Node* node) {
    node->setModal(true);
    node->setTouchEnabled(true);
}

void hideCovered(const Node* screen) {
    // Looks the entry up again, because the slide takes time and the list may have changed by
    // then.
    const auto open = findOpen(screen);
    if (open != openScreens().end()) open->m_vecHidden = drawNotForParent(screen);
}

void finishClosing(Node* screen) {
    const auto found = findOpen(screen);
    // Taken out of the list before the callbacks run, since these may open or close screens and so
    // move the entries. The callbacks come last, when the screen has left its parent and touch is
    // back.
    const OpenScreen open = std::move(*found);
    openScreens().erase(found);
    screen->removeFromParent();
    if (Node* rests = open.m_pRests.get()) rests->setTouchEnabled(true);
    open.m_oClosed();
    if (open.m_oWayBack) open.m_oWayBack();
}

}  // namespace

void registerScreen(std::string_view name, ScreenMaker maker) {
    if (maker != nullptr) {
        makers().insert_or_assign(std::string(name), maker);
    } else {
        makers().erase(std::string(name));
    }
}

std::vector<std::string> listScreens() {
    std::vector<std::string> names;
    for (const auto& [name, maker] : makers()) names.push_back(name);
    return names;
}

Ref<Layer> makeScreen(std::string_view name, const Ref<Object>& data) {
    const auto found = makers().find(name);
    Ref<Layer> screen = found != makers().end() ? found->second(data) : nullptr;
    if (screen == nullptr) {
        LOG_WARN("%s doesn't open", name);
        return nullptr;
    }
    followReading(screen.get());
    return screen;
}

Node* openScreen(std::string_view name, const ScreenOptions& options) {
    return openScreen(name, nullptr, options);
}

Node* openScreen(std::string_view name, const Ref<Object>& data, const ScreenOptions& options) {
    tellIfMissing(name);
    Node* screen = openScreen(makeScreen(name, data), options);
    // What it lay in isn't there then.
    const ScreenOptions again{.z = options.z, .tag = options.tag, .slide = options.slide, .covers = options.covers};
    // Only a screen in the root layer can be reopened. The name is copied because the view may not
    // outlive this call; closed isn't carried over.
    if (screen != nullptr && options.in == nullptr)
        findOrAdd(screen).m_oReopen = [name = std::string(name), data, again] { openScreen(name, data, again); };
    return screen;
}

Node* openScreen(const Ref<Layer>& screen, const ScreenOptions& options) {
    Node* parent = options.in != nullptr ? options.in : stage().getRootLayer();
    if (screen == nullptr || parent == nullptr) return nullptr;
    followReading(screen.get());
    if (parent->add(screen, {.z = options.z, .tag = options.tag}) == nullptr) return nullptr;

    // Those that went with their scene were never closed.
    std::erase_if(openScreens(),
                  [&](const OpenScreen& open) { return !open.m_pScreen || open.m_pScreen == screen.get(); });
    const bool restsNow = parent->isTouchEnabled();
    // Has to come before arrived, which without a slide runs at once and looks for this entry.
    openScreens().push_back({.m_pScreen = screen.get(),
                             .m_eSlide = options.slide,
                             .m_pRests = restsNow ? parent : nullptr,
                             .m_oClosed = options.closed});
    if (restsNow) parent->setTouchEnabled(false);
    shield(screen.get());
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
    const auto open = findOpen(screen);
    closeScreen(screen, open != openScreens().end() ? open->m_eSlide : ExitDirection::None);
}

void closeScreen(Node* screen, ExitDirection slide) {
    if (screen == nullptr || screen->getParent() == nullptr) return;
    OpenScreen& open = findOrAdd(screen);
    // Later calls end here, so the slide and the callbacks run once.
    if (std::exchange(open.m_bCloses, true)) return;
    // Shown before the slide, so that the neighbours are seen while the screen moves away.
    for (const Weak<Node>& hidden : open.m_vecHidden) {
        if (hidden) hidden->setVisible(true);
    }
    // Stops a slide that is still coming in; on a covering screen its arrived would hide the
    // neighbours again.
    screen->stopAllActions();
    if (slide == ExitDirection::None) return finishClosing(screen);
    // An empty layer on top takes the touches, so the screen's own buttons hear nothing while it
    // slides out.
    shield(screen->add(Layer::create(), {.z = INT_MAX}));
    screen->run(getExitAnimation(slide, {screen, finishClosing}));
}

Node* getLastScreen() {
    const auto& screens = openScreens();
    // Searched from the back, skipping screens that are closing or no longer run.
    const auto last = std::find_if(screens.rbegin(), screens.rend(), std::mem_fn(&OpenScreen::isSeen));
    return last != screens.rend() ? last->m_pScreen.get() : nullptr;
}

std::function<void()> getReopening() {
    const auto& screens = openScreens();
    const auto first = std::ranges::find_if(
        screens, [](const OpenScreen& open) { return open.isSeen() && open.m_oReopen != nullptr; });
    return first != screens.end() ? first->m_oReopen : nullptr;
}

void setWayBack(Node* screen, const std::function<void()>& back) {
    findOrAdd(screen).m_oWayBack = back;
}

bool showRoot(std::string_view name) {
    tellIfMissing(name);
    // Made before the scene, so a refusal leaves the running one in place.
    const Ref<Layer> screen = makeScreen(name);
    if (screen == nullptr) return false;
    const Ref<Scene> scene = Scene::create();
    scene->add(screen);
    stage().replaceScene(scene);
    return true;
}

bool showLoginScene() {
    const char* name = SdkMgr::sharedInstance().getUsePlatformBm() ? "QuickLoginLayer" : "LoadingPicLayer";
    LOG_DEBUG("The login begins with %s", name);
    return showRoot(name);
}

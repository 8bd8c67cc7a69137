#include "engine/io/MessageBox.h"

#include <SDL.h>
#include <pthread.h>
#include <sys/prctl.h>

#include <csignal>
#include <set>
#include <string_view>

#include "engine/core/Log.h"
#include "engine/render/Window.h"
#include "engine/scene/Stage.h"

namespace {

bool hasDisplay() {
    const char* driver = SDL_GetCurrentVideoDriver();
    if (driver == nullptr || stage().window().get() == nullptr) return false;
    return std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

/// The library may show a box from a process of its own, which must not outlive this one.
bool s_bShows = false;
void endWithParent() {
    if (s_bShows) prctl(PR_SET_PDEATHSIG, SIGKILL);
}

}  // namespace

void showNativeMessage(const std::string& title, const std::string& text, MessageShown shown) {
    static std::set<std::pair<std::string, std::string>> known;
    if (!known.emplace(title, text).second && shown == MessageShown::Once) return;
    engineError("{}: {}", title, text);
    if (!hasDisplay()) return;
    [[maybe_unused]] static const int watched = pthread_atfork(nullptr, nullptr, endWithParent);
    s_bShows = true;
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), stage().window().get());
    s_bShows = false;
    // The player's time to read isn't the game's.
    stage().forgetTime();
}

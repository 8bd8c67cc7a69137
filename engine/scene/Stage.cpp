/*
 * Runs the main loop and holds the current scene, the scale between design units and pixels, and
 * the clock. Each round of run waits until a frame is due and hands the time passed to step, which
 * swaps scenes, reads input, moves timers and actions, and draws, in that order. replaceScene only
 * notes the next scene, and the swap waits for the start of a step, so a scene's own handler can
 * ask for its successor. prepare must come before openWindow; open does both.
 */
#include "engine/scene/Stage.h"

#include <chrono>
#include <cmath>
#include <thread>

#include "engine/actions/ActionManager.h"
#include "engine/core/FramePool.h"
#include "engine/core/Log.h"
#include "engine/core/Memory.h"
#include "engine/core/Notifications.h"
#include "engine/io/HttpClient.h"
#include "engine/render/Pictures.h"
#include "engine/render/Renderer.h"
#include "engine/render/Stirring.h"
#include "engine/render/Window.h"
#include "engine/sound/Sound.h"
#include "engine/touch/Input.h"
#include "engine/touch/TouchDispatcher.h"

namespace {

// Microseconds: one sixtieth of a second.
constexpr int64_t kShortestFrame = 16'667;
constexpr int64_t kLongestFrame = 10'000'000;
/// So long after the last touch the player may still look closely.
constexpr int64_t kAttention = 3'000'000;
/// So long after it entered a scene has loaded what it shows.
constexpr int64_t kSettled = 1'500'000;

int64_t steadyMicroseconds() {
    using namespace std::chrono;
    return duration_cast<microseconds>(steady_clock::now().time_since_epoch()).count();
}

}  // namespace

Stage& stage() {
    // Never destroyed, so it is still there for whatever runs as the program ends.
    static auto* stage = new Stage;
    return *stage;
}

Stage::Stage()
    : m_pWindow(std::make_unique<Window>()), m_pRenderer(std::make_unique<Renderer>()), m_oClock(steadyMicroseconds) {
    shareHeap();
}

Stage::~Stage() = default;

void Stage::open(const StageOptions& options) {
    prepare(options);
    openWindow();
}

void Stage::prepare(const StageOptions& options) {
    m_oFrameSize = options.frame;
    m_oSize = options.frame;
    m_fContentScaleFactor = 1;
    m_bQuit = false;
    m_bBackground = false;
    m_bFocused = true;
    m_lLastFrame = m_lLastInput = 0;
    m_oOptions = options;
    m_bWaitsForWindow = true;
}

void Stage::openWindow() {
    // Opens once for each prepare; further calls do nothing.
    if (std::exchange(m_bWaitsForWindow, false)) m_pRenderer->open(*m_pWindow, m_oOptions);
}

void Stage::close() {
    // Goes first, so that handlers of the leaving scene still find timers, actions and touches at
    // work. The next scene never entered and is merely let go.
    leaveScene();
    m_pNextScene = nullptr;
    m_pBorder = nullptr;
    notifications().removeAllObserverBM();
    timers().clear();
    actions().stopAll();
    touches().clear();
    http().clear();
    sound().close();
    dropHandedOver();
    releaseKept();
    // What the first call destroys may keep other nodes as it removes them; these go now.
    releaseKept();
    m_pRenderer->close();
    m_pWindow->close();
}

void Stage::setFrameSize(Size pixels) {
    // A size of zero would make the scale zero, and toUnits divides by it.
    if (pixels.width > 0 && pixels.height > 0) m_oFrameSize = pixels;
    m_pRenderer->repaint();
}

void Stage::setDesignSize(Size units) {
    if (units.width > 0 && units.height > 0) m_oSize = units;
}

float Stage::pixelsPerUnit() const {
    // The smaller ratio, so the whole design area fits. A frame of 2000 x 1000 with a design of
    // 800 x 500 gives 2.5 and 2, thus 2, and leaves 200 pixels free on the left and right.
    return std::min(m_oFrameSize.width / m_oSize.width, m_oFrameSize.height / m_oSize.height);
}

Point Stage::toUnits(Point pixels) const {
    const float scale = pixelsPerUnit();
    const float left = (m_oFrameSize.width - m_oSize.width * scale) / 2;
    const float top = (m_oFrameSize.height - m_oSize.height * scale) / 2;
    // Pixels count from the top and units from the bottom. In a 2000 x 1000 frame with a design of
    // 800 x 500, pixel 0, 1000 becomes unit -100, 0: places on the border lie outside the design
    // area.
    return {(pixels.x - left) / scale, m_oSize.height - (pixels.y - top) / scale};
}

Point Stage::toPixels(Point units) const {
    const float scale = pixelsPerUnit();
    const float left = (m_oFrameSize.width - m_oSize.width * scale) / 2;
    const float top = (m_oFrameSize.height - m_oSize.height * scale) / 2;
    return {units.x * scale + left, (m_oSize.height - units.y) * scale + top};
}

Node* Stage::getRootLayer() const {
    if (m_pScene == nullptr || m_pScene->getChildren().empty()) return nullptr;
    // The first in z-order, which need not be the first that was added.
    return m_pScene->getChildren().front().get();
}

void Stage::replaceScene(const Ref<Scene>& scene) {
    if (scene == nullptr) return;
    // One that never enters must not go before the call that made it returns.
    keep(m_pNextScene);
    // The last call before a step wins.
    m_pNextScene = scene;
}

void Stage::leaveScene() {
    if (m_pScene == nullptr) return;
    // m_pScene still names the old scene while its handlers run, and this reference keeps it until
    // they are done.
    const Ref<Scene> old = m_pScene;
    old->depart();
    m_pScene = nullptr;
}

void Stage::swapScene() {
    if (m_pNextScene == nullptr) return;
    leaveScene();
    // Read only after the old scene has left, so a scene that its handlers asked for is the one
    // taken.
    m_pScene = std::exchange(m_pNextScene, nullptr);
    m_lSettling = kSettled;
    const Ref<Scene> scene = m_pScene;
    scene->enter();
}

void Stage::step(float seconds) {
    if (isInFrame()) return engineWarning("A frame can't begin within another one");
    // Negative time counts as none.
    const int64_t microseconds = std::llround(static_cast<double>(std::max(seconds, 0.0f)) * 1e6);
    beginFrame();
    // Before input, timers and actions, so that they already meet the new scene and it is drawn in
    // this same frame.
    swapScene();
    runHandedOver();
    touches().pass(seconds);
    if (readInput()) m_lLastInput = m_oClock();
    timers().step(microseconds);
    actions().step(microseconds);
    Stirring::pass(microseconds);
    draw();
    endFrame();
    // Fires once after each swap, when the time runs out: at 16'667 a frame, with the 90th.
    if (m_lSettling > 0 && (m_lSettling -= microseconds) <= 0) {
        pictures().forgetUnseen();
        releaseUnusedMemory();
    }
}

void Stage::pass(float seconds) {
    int64_t left = std::llround(static_cast<double>(seconds) * 1e6);
    const int64_t frame = std::llround(static_cast<double>(Scheduler::kFrame) * 1e6);
    while (left > 0) {
        // Two and a half frames become two whole steps and a half one, so timers and actions never
        // see a longer step than usual.
        const int64_t now = std::min(left, frame);
        step(static_cast<float>(static_cast<double>(now) / 1e6));
        left -= now;
    }
}

void Stage::frame() {
    if (m_bBackground) {
        // No step is made, so timers and actions rest, but input is still read.
        readInput();
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        return;
    }
    const int64_t now = awaitFrame();
    const int64_t passed = m_lLastFrame != 0 ? now - m_lLastFrame : 0;
    m_lLastFrame = now;
    // A gap of over ten seconds counts as no time at all, rather than making everything leap
    // ahead. The first frame has no time behind it either.
    step(passed > kLongestFrame ? 0 : static_cast<float>(static_cast<double>(passed) / 1e6));
}

int64_t Stage::awaitFrame() const {
    int64_t now = m_oClock();
    if (m_lLastFrame == 0) return now;
    const bool isResting = m_pRenderer->isStill() && now - m_lLastInput > kAttention;
    // One frame's wait when busy and focused, two when resting or out of focus, four when both,
    // which is about 15 frames a second.
    int frames = (isResting ? 2 : 1) * (m_bFocused ? 1 : 2);
    // Sleeps one frame at a time, so that input is looked for in between. If the time is already
    // past, it doesn't sleep.
    for (int64_t due = m_lLastFrame + kShortestFrame; frames > 0; --frames, due += kShortestFrame) {
        if (now < due) {
            std::this_thread::sleep_for(std::chrono::microseconds(due - now));
            // Never earlier than due, even if the clock that was set stands still during the
            // sleep.
            now = std::max(m_oClock(), due);
        }
        // A touch ends the rest.
        if (frames > 1 && hasInput()) break;
    }
    return now;
}

int Stage::run() {
    while (!m_bQuit) frame();
    return 0;
}

void Stage::setClock(std::function<int64_t()> clock) {
    m_oClock = clock ? std::move(clock) : steadyMicroseconds;
}

void Stage::enterBackground() {
    if (m_bBackground) return;
    m_bBackground = true;
    touches().cancelAll();
    if (m_oPauseHandler) m_oPauseHandler(true);
}

void Stage::enterForeground() {
    forgetTime();
    // The handler hears of the return only if the stage was in the background.
    if (!std::exchange(m_bBackground, false)) return;
    if (m_oPauseHandler) m_oPauseHandler(false);
}

void Stage::draw() {
    if (!m_pRenderer->begin()) return;
    visit();
    m_pRenderer->end();
}

void Stage::visit() {
    // The corners of the frame in units. With -100, 0 and 900, 500 around a design of 800 x 500,
    // the side strips are 100 wide and those below and above have no height, so visitBorder skips
    // them.
    const Point low = toUnits({0, m_oFrameSize.height});
    const Point high = toUnits({m_oFrameSize.width, 0});
    visitBorder({low.x, low.y, -low.x, high.y - low.y});
    visitBorder({m_oSize.width, low.y, high.x - m_oSize.width, high.y - low.y});
    visitBorder({0, low.y, m_oSize.width, -low.y});
    visitBorder({0, m_oSize.height, m_oSize.width, high.y - m_oSize.height});
    // Keeps the scene from drawing over the border.
    m_pRenderer->pushClip({0, 0, m_oSize.width, m_oSize.height});
    if (m_pScene != nullptr) m_pScene->visit(*m_pRenderer, Affine{}, 1);
    m_pRenderer->popClip();
}

void Stage::visitBorder(const Rect& strip) {
    if (m_pBorder == nullptr || strip.width <= 0 || strip.height <= 0) return;
    const Size tile = m_pBorder->getContentSize();
    // The loops advance by the tile's size and would not end with a size of zero.
    if (tile.width < 1 || tile.height < 1) return;
    m_pRenderer->pushClip(strip);
    // All strips go on with the same pattern.
    for (float y = std::floor(strip.y / tile.height) * tile.height; y < strip.top(); y += tile.height) {
        // Starts at a multiple of the tile's width: for a strip from -100 and a tile of 64 that is
        // -128, and the clip cuts off what is too much.
        for (float x = std::floor(strip.x / tile.width) * tile.width; x < strip.right(); x += tile.width) {
            m_pBorder->visit(*m_pRenderer, {1, 0, 0, 1, x, y}, 1);
        }
    }
    m_pRenderer->popClip();
}

/*
 * Loads a layout file, centres it over a dimmed screen, fits it to the screen's height and gives
 * it a title and a close button. Derived screens call init() first, since the other helpers work
 * on the root panel it finds. onEnter() then has reqGetInfo() called, where a screen asks for its
 * data. Claims are counted and leaving is noted here, so that whoever opened the screen can read
 * both once it has closed.
 */
#include "activities/ActivityCSUILayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "engine/views/LayoutFile.h"
#include "engine/views/WidgetLayer.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PanelTitle.h"

namespace {

/// The layouts are made for the widest device.
constexpr float kOnNarrowDevices = 0.85f;

/// Phones are longer: what stands above the middle of a scene and what stands below it moves apart, and the scene
/// grows. A list that fills the panel runs on to the end of the screen.
void spread(Widget& panel, float screenHeight) {
    // With a panel 1000 high and a stretch of 1.2, the middle is 500 and the way 100: parts
    // centred above 500 rise by 100, the others sink by 100.
    const float middle = panel.getHeight() / 2;
    const float stretch = getStretch(panel.getHeight(), screenHeight);
    const float way = (stretch - 1) * middle;
    for (const Ref<Node>& part : panel.getChildren()) {
        const Rect place = part->getBoundingBox();
        if (auto* list = dynamic_cast<ScrollWidget*>(part.get()); list != nullptr && place.height > middle) {
            // The screen's lower edge as the panel counts, for the panel stands in the middle: 500
            // - 1200 / 2 = -100. A list whose top was at 900 gets the height 900 + 100 + 100 =
            // 1100, so its top rises to 1000 like its neighbours.
            const float foot = middle - screenHeight / 2;
            list->setPositionY(foot);
            list->setContentSize({place.width, place.y + place.height + way - foot});
        } else if (place.height > panel.getHeight()) {
            part->setScale(stretch);
        } else {
            part->setPositionY(part->getPosition().y + (place.y + place.height / 2 > middle ? way : -way));
        }
    }
}

}  // namespace

bool ActivityCSUILayer::init(std::string_view layout, Text title) {
    if (!Layer::init()) return false;
    loadPanels();
    uiDim(this);
    const Ref<Widget> widgets = loadLayout(layout);
    m_pRootLayout = widgets != nullptr ? widgets->find("Panel_root") : nullptr;
    if (m_pRootLayout == nullptr) {
        LOG_ERROR("The layout %s has no panel", layout);
        return false;
    }
    auto* holder = add(WidgetLayer::create());
    holder->setScale(BMLayout::ipad() ? 1 : kOnNarrowDevices);
    holder->add(widgets, {.at = holder->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    // Divided by the scale to get the screen's height in the panel's own units: 1000 at a scale of
    // 0.85 are about 1176.
    spread(*m_pRootLayout, holder->getHeight() / holder->getScale());

    if (Widget* plate = findWidget(*m_pRootLayout, "title_label")) {
        // The label has no size, and the title shrinks to the panel's width.
        Node* bar = plate->add(Node::create(), {.at = plate->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
        bar->setContentSize({m_pRootLayout->getWidth(), 0});
        bar->add(makeSceneTitle(TranslateUI(title), bar->getWidth()),
                 {.at = bar->at(0.5f, 0.5f), .tag = PanelTitle::kTag});
    }
    onTap(*m_pRootLayout, "closeBtn", {this, [this] { closeScreen(this); }});
    if (Widget* close = m_pRootLayout->find("closeBtn")) nameThing(*close, Thing::Close);
    return true;
}

void ActivityCSUILayer::onEnter() {
    Layer::onEnter();
    keepLoaded(this, &ActivityCSUILayer::reqGetInfo);
}

// An unanswered claim stays counted, because the server may have carried it out all the same.
void ActivityCSUILayer::endClaim(int status) {
    if (status != iSUCCESS && status != kUnanswered) --m_iClaims;
}

void ActivityCSUILayer::showClaim(TargetState state, Earning earning) {
    const bool isLocked = state == TargetState::Locked;
    setText(*m_pRootLayout, "ok_btn",
            TranslateUI(isLocked && earning == Earning::Recharge ? Text::BuyDiamondsForReward : Text::ClaimReward));
    setButtonUsable(*m_pRootLayout, "ok_btn", !isLocked || earning == Earning::Recharge);
    setShown(*m_pRootLayout, "ok_btn", state != TargetState::Done);
    setShown(*m_pRootLayout, "get_img", state == TargetState::Done);
}

// Calls tell before it returns, so whatever tell uses must be ready by then. A time already past
// tells 0 at once and leaves no timer running.
void ActivityCSUILayer::countDownTo(int64_t endMillis, const Callback<int64_t>& tell) {
    stopCountDown();
    m_lEndMillis = endMillis;
    m_oTimeLeft = tell;
    schedule({this, &ActivityCSUILayer::tick}, {.every = 1});
    tick();
}

void ActivityCSUILayer::stopCountDown() {
    unschedule({this, &ActivityCSUILayer::tick});
}

void ActivityCSUILayer::tick() {
    // A tick may come a little late and still tells its own second.
    constexpr int64_t kLateTick = 300;
    // With 2900 ms left, a tick 100 ms late, 2900 + 300 still gives 3 seconds instead of 2. For
    // the same reason the end is told as soon as less than 700 ms are left.
    const int64_t seconds = std::max<int64_t>((m_lEndMillis - getMillisServer() + kLateTick) / 1000, 0);
    // Stopped before tell runs, or a countdown begun in there would be ended right away.
    if (seconds == 0) stopCountDown();
    // It may begin another countdown.
    const Callback<int64_t> tell = m_oTimeLeft;
    tell(seconds);
}

void ActivityCSUILayer::addWayToMap(const std::function<void()>& show) {
    setText(*m_pRootLayout, "ok_btn", TranslateUI(Text::ToTheMap));
    const auto go = [this, show] {
        // Copied to the stack because leave() may destroy the screen, and with it this function
        // and what it has captured.
        const auto showPlace = show;
        leave();
        showPlace();
    };
    onTap(*m_pRootLayout, "ok_btn", {this, go});
}

void ActivityCSUILayer::leave() {
    // Set before closing, since the activity list reads it as soon as it hears that the screen has
    // closed.
    m_bLeft = true;
    closeScreen(this);
}

#include "uikit/boxes/Toast.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/SceneTable.h"
#include "base/SessionSingleton.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"

namespace {

constexpr size_t kMostToasts = 3;
constexpr float kMoveSeconds = 0.3f;
constexpr float kRise = 0.05f;
// Of the panel.
constexpr float kTextWidth = 0.8f;
constexpr float kMargin = 0.5f;

/// They go with the session.
struct ShownToasts final : Object, SessionSingleton<ShownToasts> {
    std::vector<Ref<Toast>> m_vecToasts;
};

std::vector<Ref<Toast>>& shown() {
    return ShownToasts::createInstance()->m_vecToasts;
}

/// Who reads the same words again learns nothing new: the earlier ones go.
void showOnce(std::string_view text, bool isWarning) {
    static std::string last;
    static Weak<Toast> lastToast;
    const Ref<Toast> earlier = lastToast.lock();
    if (earlier != nullptr && last == text && std::erase(shown(), earlier) > 0) earlier->removeFromParent();
    Toast* toast = Toast::MakeText({.text = std::string(text)});
    if (isWarning) toast->setIsWarning();
    last = text;
    lastToast = toast;
    toast->show();
}

}  // namespace

Point getToastPlace(float height) {
    const Size window = stage().size();
    return {window.width / 2, window.height * height};
}

Toast* Toast::MakeText(const ToastOptions& options) {
    const auto toast = make<Toast>(options);
    keep(toast);
    // In front of the boxes that are open: a refusal that a box hides would tell nobody anything.
    if (Node* popup = getPopupLayer()) popup->add(toast, {.z = iZ_BOX});
    return toast;
}

bool Toast::init(const ToastOptions& options) {
    if (!Layer::init()) return false;
    LOG_DEBUG("%s", options.text);
    m_iSeconds = options.seconds;
    m_fHeight = options.at.y;
    m_oFinished = options.finished;
    m_pPanel = add(Node::create(), {.at = options.at, .anchor = {0.5f, 0.5f}});
    m_pPanel->setOpacity(0);
    m_pPanel->setPassesOpacity(true);
    m_pBackground = m_pPanel->add(NineSlice::create("SecondUIBG/tanchukuang04.png"), {.anchor = {0, 0}});
    if (m_pBackground != nullptr) m_pPanel->setContentSize(m_pBackground->getContentSize());
    if (options.content != nullptr) m_pPanel->add(options.content);
    if (options.text.empty()) return true;
    m_pText = m_pPanel->add(Label::create(options.text, {.font = "Arial", .size = 24, .color = options.color}));
    layOut();
    return true;
}

void Toast::layOut() {
    Size panel = m_pPanel->getContentSize();
    m_pText->setBox({0, 0});
    if (m_pBackground != nullptr && m_pText->getWidth() > kTextWidth * panel.width) {
        m_pText->setBox({kTextWidth * panel.width, 0});
        panel.height =
            std::max(panel.height, m_pText->getHeight() + kMargin * m_pBackground->getFrame()->getSize().height);
        m_pPanel->setContentSize(panel);
        m_pBackground->setContentSize(panel);
    }
    m_pText->setPosition({panel.width / 2, panel.height / 2});
}

void Toast::pushOthersUp() {
    const auto toasts = shown();
    const Toast* below = this;
    for (size_t i = toasts.size(); i-- > 0; below = toasts[i].get()) {
        Toast& toast = *toasts[i];
        const float distance =
            below->m_fHeight - toast.m_fHeight + (below->m_pPanel->getHeight() + toast.m_pPanel->getHeight()) / 2;
        if (distance <= 0) continue;
        toast.m_fHeight += distance;
        toast.m_pPanel->run(moveBy(kMoveSeconds, {0, distance}));
    }
    if (toasts.size() < kMostToasts) return;
    std::erase(shown(), toasts.front());
    toasts.front()->removeFromParent();
}

const std::vector<Ref<Toast>>& Toast::getShown() {
    return shown();
}

void Toast::forgetShown() {
    ShownToasts::purge();
}

void Toast::setIsWarning() {
    if (m_pBackground != nullptr) m_pBackground->setFrame(pictures().find("SecondUIBG/tanchukuang07.png"));
    if (m_pText == nullptr) return;
    m_pText->setColor(kWhite);
    m_pText->setFont("Helvetica-Bold", m_pText->getStyle().size);
    layOut();
}

void Toast::show() {
    pushOthersUp();
    shown().emplace_back(this);
    const auto rise = moveBy(kMoveSeconds, {0, kRise * stage().size().height});
    const auto seconds = static_cast<float>(m_iSeconds);
    m_pPanel->run(
        sequence(together(rise, fadeIn(kMoveSeconds)), delay(seconds), together(rise, fadeOut(kMoveSeconds))));
    // Not the panel's own action: the toast also ends when its scene has gone, or had no place for it.
    timers().scheduleOnce({ShownToasts::createInstance(), [toast = Ref<Toast>(this)] { toast->finish(); }},
                          seconds + 2 * kMoveSeconds);
}

void Toast::finish() {
    if (std::erase(shown(), this) == 0) return;
    m_oFinished(this);
    removeFromParent();
}

void Toast::setVisible(bool /*visible*/) {
    Layer::setVisible(false);
}

void showToast(std::string_view text) {
    showOnce(text, false);
}

void showWarning(std::string_view text) {
    showOnce(text, true);
}

#include "uikit/boxes/Toast.h"

#include <algorithm>
#include <cmath>
#include <utility>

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
#include "uikit/boxes/ToastPlace.h"

namespace {

constexpr size_t kMostToasts = 3;
constexpr float kMoveSeconds = 0.3f;
constexpr float kRise = 0.05f;
// Of the panel.
constexpr float kTextWidth = 0.8f;
constexpr float kMargin = 0.5f;

float getRise() {
    return kRise * stage().size().height;
}

/// Where a toast stays that was put at this height.
Rect getRest(const Node& panel, float height) {
    const Size size = panel.getContentSize();
    return {0, height + getRise() - size.height / 2, size.width, size.height};
}

bool overlap(const Rect& one, const Rect& other) {
    return one.y < other.top() - 1 && other.y < one.top() - 1;
}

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
    setTag(kToastTag);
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
    std::vector<Rect> taken{getRest(*m_pPanel, m_fHeight)};
    for (auto one = std::ranges::find(toasts, Ref<Toast>(this)); one != toasts.begin();) {
        Toast& toast = **--one;
        const Rect rest = getRest(*toast.m_pPanel, toast.m_fHeight);
        const auto newer = std::ranges::find_if(taken, [&](const Rect& other) { return overlap(rest, other); });
        if (newer != taken.end()) {
            const float height = findToastHeight(rest.size(), newer->top() + rest.height / 2, taken) - getRise();
            toast.m_pPanel->run(moveBy(kMoveSeconds, {0, height - std::exchange(toast.m_fHeight, height)}));
        }
        taken.push_back(getRest(*toast.m_pPanel, toast.m_fHeight));
    }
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
    if (shown().size() == kMostToasts) {
        const Ref<Toast> first = shown().front();
        std::erase(shown(), first);
        first->removeFromParent();
    }
    shown().emplace_back(this);
    const auto move = moveBy(kMoveSeconds, {0, getRise()});
    const auto seconds = static_cast<float>(m_iSeconds);
    // It looks for its place when whoever shows it has closed or opened his screens, and again when others do.
    const auto lookForPlace = [this, wanted = m_fHeight] {
        const float height = findToastHeight(m_pPanel->getContentSize(), wanted + getRise()) - getRise();
        return height - std::exchange(m_fHeight, height);
    };
    const auto appear = [this, lookForPlace] {
        lookForPlace();
        m_pPanel->setPositionY(m_fHeight);
        pushOthersUp();
    };
    const auto makeWay = [this, lookForPlace, front = findFrontScreen()]() mutable {
        const Node* now = findFrontScreen();
        if (now != std::exchange(front, now)) m_pPanel->run(moveBy(kMoveSeconds / 2, {0, lookForPlace()}));
    };
    m_pPanel->run(sequence(call({this, appear}), together(move, fadeIn(kMoveSeconds)), delay(seconds),
                           together(move, fadeOut(kMoveSeconds))));
    schedule({this, "make way", makeWay}, {.every = 0.1f});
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

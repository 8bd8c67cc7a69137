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
#include "uikit/TextFit.h"
#include "uikit/Things.h"
#include "uikit/boxes/FreePlace.h"
#include "uikit/boxes/Turns.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/Unfold.h"

namespace {

/// One is in sight, the others wait.
constexpr size_t kMostToasts = 3;
constexpr float kMoveSeconds = 0.2f;
/// What is told at the same moment follows after that.
constexpr float kGlanceSeconds = 1;
// In pixels of the widest device.
constexpr float kToastEdge = 1;
constexpr float kHeight = 30;
/// Of the names in the bar of a city or a map.
constexpr float kNames = 48;
constexpr float kPadding = 16;
constexpr float kAbove = 8;
constexpr float kToastCorner = 12;
constexpr float kHalfTitle = 17;
/// Of the window: where a page has its title, from the top.
constexpr float kTitle = 0.04f;
// Of the window, at most: above a page's board, and beside the lord's portrait.
constexpr float kWidthOnPage = 0.94f;
constexpr float kWidthOnBar = 0.76f;
/// Of the window: of the names beside the portrait.
constexpr float kMiddleOfNames = 0.605f;
constexpr float kLetters = 25;
/// Whoever has read it needn't see it again on the next page.
constexpr float kReadSeconds = 0.8f;
constexpr float kReadWithSomethingGreater = 1.6f;
/// Whatever has waited longer is no news any more.
constexpr float kNewsSeconds = 10;
/// An answer to a tap comes as soon as what he has gained has flown home.
constexpr float kFlightSeconds = 1.5f;
constexpr std::string_view kTimer = "toasts";

/// They lie on the names in the bar of a city or a map, and elsewhere hang where a page's title ends.
float getTop() {
    if (isBarInFront()) return 0;
    return kTitle * stage().size().height + BMLayout::toUnits(kHalfTitle);
}

/// All that it consists of: what is drawn with it.
const Node* findWhole(const Node* part) {
    const Node* popup = getPopupLayer();
    while (part != nullptr && part->getParent() != nullptr && part->getParent() != stage().getRootLayer() &&
           part->getParent() != popup)
        part = part->getParent();
    return part;
}

/// They go with the session.
struct ShownToasts final : Object, SessionSingleton<ShownToasts> {
    std::vector<Ref<Toast>> m_vecToasts;
};

std::vector<Ref<Toast>>& shown() {
    return ShownToasts::createInstance()->m_vecToasts;
}

/// Who reads the same words again learns nothing new: the earlier ones go.
void showOnce(const ToastOptions& options, bool isWarning = false) {
    static std::string last;
    static Weak<Toast> lastToast;
    const Ref<Toast> earlier = lastToast.lock();
    if (earlier != nullptr && last == options.text) earlier->finish();
    Toast* toast = Toast::MakeText(options);
    if (isWarning) toast->setIsWarning();
    last = options.text;
    lastToast = toast;
    toast->show();
}

}  // namespace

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
    m_fSeconds = options.seconds > 0 ? options.seconds : getReadingSeconds(options.text);
    m_oFinished = options.finished;
    m_bIsPassing = options.isPassing;
    m_pPanel = add(Node::create(), {.at = at(0.5f, 1), .anchor = {0.5f, 1}});
    m_pPanel->setVisible(false);
    m_pBackground = m_pPanel->add(NineSlice::create("SecondUIBG/tanchukuang04.png"), {.anchor = {0, 0}});
    if (m_pBackground != nullptr) m_pBackground->setInsets(Insets::all(BMLayout::toUnits(kToastCorner)));
    if (!options.text.empty()) {
        m_pText = m_pPanel->add(Label::create(
            options.text,
            {.font = "Title", .size = kLetters, .color = options.isPassing ? kOnBoard.value : kOnBoard.good}));
    }
    followReading(this);
    layOut();
    return true;
}

float Toast::getRoom() const {
    return (isBarInFront() ? kWidthOnBar : kWidthOnPage) * getWidth() - 2 * BMLayout::toUnits(kPadding);
}

void Toast::layOut() {
    const bool isOnBar = isBarInFront();
    const Rect names = getRoomForNews();
    if (m_pText != nullptr) {
        breakEvenly(*m_pText, getRoom());
        // What the lord owns can be read below it.
        const float high = names.height - BMLayout::toUnits(kAbove);
        m_pText->setScale(isOnBar ? std::min(1.0f, high / m_pText->getHeight()) : 1);
    }
    const Size text = m_pText != nullptr ? m_pText->getContentSize() : Size{};
    const Size words{text.width + 2 * BMLayout::toUnits(kPadding),
                     std::max(text.height + BMLayout::toUnits(kAbove), BMLayout::toUnits(kHeight))};
    // Half a name beside it would look like a part of it.
    const Size panel = isOnBar ? names.size() : words;
    m_pPanel->setContentSize(panel);
    m_pPanel->setPositionX(isOnBar ? toNode({names.x + names.width / 2, 0}).x : getWidth() / 2);
    if (m_pBackground != nullptr) m_pBackground->setContentSize(panel);
    if (m_pText != nullptr) m_pText->setPosition({panel.width / 2, panel.height / 2});
}

bool Toast::takePlace() {
    layOut();
    m_fTop = getTop();
    const Node* page = isBarInFront() ? nullptr : findWhole(findWayOut());
    // It isn't in its own way.
    const bool isSeen = m_pPanel->isVisible();
    m_pPanel->setVisible(false);
    const std::vector<Rect> written = page != nullptr ? findWritten(*page) : std::vector<Rect>{};
    m_pPanel->setVisible(isSeen);
    const Size size = m_pPanel->getContentSize();
    const float depth = findFreeDepth(written, size, m_fTop + BMLayout::toUnits(kToastEdge));
    setPositionY(-depth);
    return getCovered(written,
                      {(getWidth() - size.width) / 2, getHeight() - depth - size.height, size.width, size.height}) == 0;
}

void Toast::follow() {
    const Node* screen = findWayOut();
    const bool isElsewhere = m_bIsOnPage ? !(m_pScreen == screen) : screen != nullptr;
    if (isElsewhere && (m_bIsPassing || m_fSeen > kReadSeconds)) return leave();
    // Whoever has opened something else wants to see that.
    const bool isDeeper = isElsewhere && screen != nullptr && (!m_bIsOnPage || m_pScreen != nullptr);
    m_pScreen = screen;
    m_bIsOnPage = screen != nullptr;
    if ((isElsewhere || m_fTop != getTop()) && !takePlace() && isDeeper) leave();
}

const std::vector<Ref<Toast>>& Toast::getShown() {
    return shown();
}

void Toast::forgetShown() {
    ShownToasts::purge();
}

void Toast::turnPage() {
    for (const Ref<Toast>& toast : std::vector(shown())) {
        if (toast->m_fSeen > kReadSeconds) toast->leave();
    }
}

void Toast::makeRoom() {
    if (!shown().empty() && shown().front()->m_fSeen > kReadWithSomethingGreater) Ref(shown().front())->leave();
}

void Toast::setIsWarning() {
    if (m_pBackground != nullptr) m_pBackground->setFrame(pictures().find("SecondUIBG/tanchukuang07.png"));
    if (m_pText == nullptr) return;
    m_pText->setColor(kWhite);
}

void Toast::show() {
    std::vector<Ref<Toast>>& all = shown();
    if (all.size() == kMostToasts) Ref(all[1])->finish();
    const Ref<Toast> read = !all.empty() && all.front()->m_fSeen > 0 ? all.front() : nullptr;
    tell(Rank::Toast, this);
    all.insert(read != nullptr ? all.begin() + 1 : all.end(), Ref(this));
    if (read != nullptr) read->finish();
    // Not its own timer: it also ends when its scene has gone, or had no place for it.
    timers().schedule({ShownToasts::createInstance(), kTimer, &Toast::passTime});
    passTime(0);
}

void Toast::passTime(float seconds) {
    if (shown().empty()) return timers().unschedule(ShownToasts::createInstance(), kTimer);
    Ref(shown().front())->pass(seconds);
}

void Toast::pass(float seconds) {
    if (!m_pPanel->isVisible()) return await(seconds);
    m_fSeen += seconds;
    if (m_bLeaves) {
        m_fLeaves += seconds;
        return m_fLeaves < kMoveSeconds ? void() : finish();
    }
    if (!isTurnOf(Rank::Toast)) return m_bIsPassing || m_fSeen > kReadSeconds ? leave() : hide();
    follow();
    const bool isLast = shown().back() == this;
    if (m_fSeen < kMoveSeconds + (isLast ? m_fSeconds : kGlanceSeconds)) return;
    isLast ? leave() : finish();
}

void Toast::await(float seconds) {
    m_fWaited += seconds;
    if (isTurnOf(Rank::Toast)) return appear();
    if (m_fWaited > (m_bIsPassing ? kFlightSeconds : kNewsSeconds)) finish();
}

void Toast::appear() {
    const Node* screen = findWayOut();
    m_pScreen = screen;
    m_bIsOnPage = screen != nullptr;
    takePlace();
    m_pPanel->setVisible(true);
    unfold(*m_pPanel, kMoveSeconds);
}

void Toast::hide() {
    m_pPanel->stopAllActions();
    m_pPanel->setVisible(false);
    m_fSeen = 0;
}

void Toast::leave() {
    if (std::exchange(m_bLeaves, true)) return;
    m_pPanel->run(foldUp(kMoveSeconds));
}

void Toast::finish() {
    const bool isFirst = !shown().empty() && shown().front() == this;
    if (std::erase(shown(), this) == 0) return;
    removeFromParent();
    if (isFirst) passTime(0);
    m_oFinished(this);
}

void Toast::setVisible(bool /*visible*/) {
    Layer::setVisible(false);
}

void showToast(std::string_view text) {
    showOnce({.text = std::string(text)});
}

void showRemark(std::string_view text) {
    showOnce({.text = std::string(text), .isPassing = true});
}

void showWarning(std::string_view text) {
    showOnce({.text = std::string(text)}, true);
}

float getReadingSeconds(std::string_view text) {
    constexpr float kGlance = 1;
    constexpr float kLeast = 3;
    constexpr float kWordsInSecond = 4;
    // Signs of Chinese take three bytes each, and two make a word.
    const auto spaces = static_cast<float>(std::ranges::count(text, ' '));
    const auto signs = static_cast<float>(std::ranges::count_if(text, [](unsigned char c) { return c >= 0xe3; }));
    const float words = 1 + spaces + signs / 2;
    return words <= 3 ? kGlance : std::max(kLeast, 1 + words / kWordsInSecond);
}

Rect getRoomForNews() {
    const Size window = stage().size();
    const Size room{kWidthOnBar * window.width, BMLayout::toUnits(kNames)};
    return {kMiddleOfNames * window.width - room.width / 2, window.height - BMLayout::toUnits(kToastEdge) - room.height,
            room.width, room.height};
}

bool isBarSeen() {
    const Node* root = stage().getRootLayer();
    const Node* bar = root != nullptr ? root->getChildByTag(iTAG_TOP_BAR) : nullptr;
    return bar != nullptr && bar->isVisible() && !isThingThere(Thing::Back);
}

bool isBarInFront() {
    return isBarSeen() && !isThingThere(Thing::Close);
}

/*
 * Shows medals one after another, each as a plate that moves in from the upper edge, stays for a
 * while and fades. New words go into a queue, and a timer opens the next plate when nothing else
 * has the player's attention. It stops itself once the queue is empty. Others can ask whether a
 * medal is shown or still waits.
 */
#include "uikit/boxes/Medal.h"

#include <deque>
#include <string>

#include "base/SceneTable.h"
#include "base/SessionSingleton.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/Moment.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/PanelTitle.h"

namespace {

constexpr float kMedalSlides = 0.3f;
constexpr float kMedalSeconds = 2;
// In pixels of the widest device.
constexpr float kPlateHeight = 66;
constexpr float kMedalSize = 82;
constexpr float kBelowBar = 184;
constexpr float kEnds = 22;
/// Between the buttons of a page, as a share of the window.
constexpr float kRoom = 0.58f;
/// Of the window: where a page has its title, from the top.
constexpr float kOnTitle = 0.042f;

class MedalLayer final : public Layer {
public:
    static Ref<MedalLayer> create(std::string_view text) { return make<MedalLayer>(text); }
    bool init(std::string_view text);
};

bool MedalLayer::init(std::string_view text) {
    if (!Layer::init()) return false;
    const float medal = BMLayout::toUnits(kMedalSize);
    const float ends = BMLayout::toUnits(kEnds);
    const auto words = PanelTitle::create(text, {.size = 27, .maxWidth = kRoom * getWidth() - medal - ends});
    const Size size{words->getWidth() + medal + ends, BMLayout::toUnits(kPlateHeight)};
    // Below the bar if there is one, otherwise at the height of a page's title.
    const float top = isBarSeen() ? BMLayout::toUnits(kBelowBar) : kOnTitle * getHeight();
    Node* plate = add(NineSlice::create("SpecialUI/tile_chosen.png", size), {.at = {getWidth() / 2, getHeight()}});
    plate->setPassesOpacity(true);
    if (Sprite* picture = plate->add(Sprite::create("emblem/trophy.png"), {.at = {medal / 2, size.height / 2}}))
        picture->setScale(medal / picture->getHeight());
    plate->add(words, {.at = {medal, size.height / 2}, .anchor = {0, 0.5f}});
    plate->run(sequence(moveTo(kMedalSlides, {getWidth() / 2, getHeight() - top}), delay(kMedalSeconds),
                        fadeOut(kMedalSlides)));
    // As long as the plate's slide, stay and fade together: 2.6 seconds.
    run(sequence(delay(2 * kMedalSlides + kMedalSeconds), removeSelf()));
    return true;
}

/// Those that wait go with the session.
class Medals final : public Object, public SessionSingleton<Medals> {
public:
    void add(std::string_view text) {
        // The queue keeps its own copy, since the words may have to wait longer than the caller's
        // text lives.
        m_vecWaiting.emplace_back(text);
        timers().schedule({this, &Medals::showNext}, {.every = 0.2f});
    }

    // The weak pointer does not keep the layer alive, so it can remove itself and the next one may
    // come.
    bool isShown() const { return m_pShown != nullptr && m_pShown->isRunning(); }
    bool isDue() const { return isShown() || !m_vecWaiting.empty(); }

private:
    void showNext();

    std::deque<std::string> m_vecWaiting;
    Weak<Node> m_pShown;
};

void Medals::showNext() {
    if (m_vecWaiting.empty()) return timers().unschedule({this, &Medals::showNext});
    // While a medal, a toast, a moment or a story is on, the words stay in the queue and the next
    // tick tries again.
    const bool isBusy = isShown() || !Toast::getShown().empty() || isMomentShown() || isStoryTold();
    Node* popup = isBusy ? nullptr : getPopupLayer();
    if (popup == nullptr) return;
    m_pShown = popup->add(MedalLayer::create(m_vecWaiting.front()), {.z = iZ_BOX});
    m_vecWaiting.pop_front();
}

}  // namespace

void showMedal(std::string_view text) {
    Medals::createInstance()->add(text);
}

bool isMedalDue() {
    // Asking does not create the queue; without one no medal is due.
    const Medals* medals = Medals::sharedInstance();
    return medals != nullptr && medals->isDue();
}

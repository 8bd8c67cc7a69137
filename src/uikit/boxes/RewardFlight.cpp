#include "uikit/boxes/RewardFlight.h"

#include <algorithm>
#include <map>
#include <vector>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Lengths are in the pixels of pictures.
constexpr float kPicture = 116;
constexpr float kDrifts = 90;
constexpr float kArrival = 84;
/// Side by side on a band in the middle of the window, so many in a row.
constexpr size_t kMostInRow = 4;
constexpr float kColumn = 176;
constexpr float kRow = 200;
constexpr float kPictureUp = 30;
constexpr float kAmountDown = -62;
constexpr float kNameDown = -76;
constexpr float kBandEdge = 14;
/// Of the window.
constexpr float kBandY = 0.54f;
/// Over all names that would look out from below it.
constexpr ColorAlpha kShade{8, 14, 30, 120};

constexpr float kOpens = 0.1f;
constexpr float kComesOut = 0.2f;
constexpr float kIsSeen = 0.65f;
constexpr float kCloses = 0.15f;
constexpr float kWayHome = 0.4f;
/// So long its amount stands at the counter.
constexpr float kIsCounted = 0.35f;
constexpr float kAtCounter = 0.8f;
/// They leave one after another.
constexpr float kBetween = 0.07f;

std::map<RsType, Weak<const Node>>& counters() {
    static auto* nodes = new std::map<RsType, Weak<const Node>>;
    return *nodes;
}

/// Null where the player doesn't see it.
const Node* findCounter(const Reward& reward) {
    const auto* what = std::get_if<RsType>(&reward.what);
    const auto known = what != nullptr && isBarSeen() ? counters().find(*what) : counters().end();
    const Node* counter = known != counters().end() ? known->second.get() : nullptr;
    return counter != nullptr && counter->isRunning() && counter->isVisibleWithAncestors() ? counter : nullptr;
}

/// The page in front.
Node* findPage() {
    return findOnStage(Thing::Back);
}

class RewardFlight final : public Node {
public:
    static Ref<RewardFlight> create(const Rewards& rewards, Point from) { return make<RewardFlight>(rewards, from); }
    bool init(Rewards rewards, Point from) {
        std::erase_if(rewards, [](const Reward& reward) { return !isThere(reward); });
        if (rewards.empty()) return false;
        // It flies between places of the window.
        setMirrored(*this, false);
        m_pPage = findPage();
        const size_t rows = (rewards.size() + kMostInRow - 1) / kMostInRow;
        const float lastLeaves = kIsSeen + kBetween * static_cast<float>(rewards.size() - 1);
        addBand(static_cast<float>(rows), lastLeaves);
        float wait = kIsSeen;
        for (size_t i = 0; i < rewards.size(); ++i) {
            const size_t row = i / kMostInRow;
            const auto inRow = static_cast<float>(std::min(rewards.size() - row * kMostInRow, kMostInRow));
            const Point way{static_cast<float>(i % kMostInRow) - (inRow - 1) / 2,
                            (static_cast<float>(rows) - 1) / 2 - static_cast<float>(row)};
            addReward(rewards[i], from, Point{way.x * kColumn, way.y * kRow} * BMLayout::toUnits(1), wait);
            wait += kBetween;
        }
        run(sequence(delay(kOpens + kComesOut + wait + kWayHome + kIsCounted), removeSelf()));
        schedule({this, &RewardFlight::giveWay});
        return true;
    }

private:
    /// Whoever has opened another page has seen enough.
    void giveWay() {
        const Node* page = findPage();
        if (page != nullptr && !(m_pPage == page)) removeFromParent();
    }

    /// It bears their names, and is gone when the last one leaves after so long: nobody looks at an empty one.
    void addBand(float rows, float lastLeaves) {
        const Size window = BMLayout::size();
        m_pBand = add(Node::create(), {.at = {window.width / 2, kBandY * window.height}});
        m_pBand->setPassesOpacity(true);
        m_pBand->add(ColorLayer::create(kShade, {window.width, 2 * window.height}),
                     {.at = {-window.width / 2, -window.height}, .z = -1});
        m_pBand->add(
            NineSlice::create("SpecialUI/tile.png", {window.width, BMLayout::toUnits(rows * kRow + 2 * kBandEdge)}),
            {.anchor = {0.5f, 0.5f}});
        m_pBand->run(sequence(fadeIn(kOpens), delay(kComesOut + lastLeaves - kCloses), fadeOut(kCloses)));
    }

    /// It waits there so long.
    void addReward(const Reward& reward, Point from, Point onBand, float wait) {
        const TextStyle style{
            .font = "Title", .size = 25, .color = kOnBoard.value, .maxWidth = BMLayout::toUnits(0.94f * kColumn)};
        m_pBand->add(Label::create(getRewardName(reward), style),
                     {.at = onBand + Point{0, BMLayout::toUnits(kNameDown)}, .z = 1});
        const Point place = m_pBand->getPosition() + onBand + Point{0, BMLayout::toUnits(kPictureUp)};
        Node* flying = add(Node::create(), {.at = from, .z = 1, .scale = 0.3f});
        flying->setPassesOpacity(true);
        flying->setVisible(false);
        flying->add(NamePlate::create("+" + std::to_string(reward.amount), {.size = 34, .color = kOnBoard.good}),
                    {.at = {0, BMLayout::toUnits(kAmountDown)}, .z = 1});
        const float side = BMLayout::toUnits(kPicture);
        if (const Ref<Sprite> picture = createPrizePicture(reward))
            flying->add(picture, {.width = side, .height = side});
        const Node* counter = findCounter(reward);
        const Point home = counter != nullptr ? toNode(counter->toWorld(counter->at(0.5f, 0.5f)))
                                              : place + Point{0, BMLayout::toUnits(kDrifts)};
        const Ref<Action> goes = sineIn(moveTo(kWayHome, home));
        flying->run(sequence(
            delay(kOpens), ::show(), together(sineOut(moveTo(kComesOut, place)), scaleTo(kComesOut, 1)), delay(wait),
            counter != nullptr ? sequence(together(goes, scaleTo(kWayHome, kAtCounter)), fadeOut(kIsCounted))
                               : together(goes, fadeOut(kWayHome)),
            removeSelf()));
        if (counter != nullptr) addArrival(home, kComesOut + wait + kWayHome);
    }

    void addArrival(Point home, float wait) {
        Node* burst = add(makeLightBurst(kArrival, wait), {.at = home});
        if (burst == nullptr) return;
        burst->setVisible(false);
        burst->run(sequence(delay(wait), ::show()));
    }

    /// What was open when it began.
    Weak<Node> m_pPage;
    Node* m_pBand = nullptr;
};

Weak<Node>& shownFlight() {
    static auto* shown = new Weak<Node>;
    return *shown;
}

}  // namespace

void nameCounter(Node& counter, RsType what) {
    counters()[what] = &counter;
}

void showFlight(const Rewards& rewards, Point from) {
    Node* popup = getPopupLayer();
    if (popup != nullptr) shownFlight() = popup->add(RewardFlight::create(rewards, popup->toNode(from)));
}

bool isInFlight() {
    return shownFlight() != nullptr && shownFlight()->isRunning();
}

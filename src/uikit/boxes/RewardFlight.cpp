#include "uikit/boxes/RewardFlight.h"

#include <algorithm>
#include <limits>
#include <map>
#include <vector>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/RewardIcon.h"

namespace {

// Lengths are in the pixels of pictures.
constexpr float kPicture = 104;
constexpr float kDrifts = 90;
constexpr float kArrival = 130;
/// Side by side above the place that they come from.
constexpr float kColumn = 146;
constexpr float kRowUp = 140;
constexpr float kAmountDown = -66;
/// Every second one flies higher.
constexpr float kWave = 34;
constexpr float kBesideFlight = 24;
/// Of the window: above the bars at its foot.
constexpr float kLowest = 0.2f;

/// So far it looks for a place where it hides no word, in steps.
constexpr int kStepsUp = 9;
constexpr int kStepsAside = 2;
constexpr float kStep = 34;
/// Its picture and amount, from the middle of the picture.
constexpr Rect kTaken{-68, -92, 136, 148};

constexpr float kOpens = 0.1f;
constexpr float kComesOut = 0.15f;
constexpr float kIsSeen = 0.3f;
constexpr float kWayHome = 0.4f;
/// So long its amount stands at the counter.
constexpr float kIsCounted = 0.35f;
constexpr float kAtCounter = 0.8f;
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

/// What can be read in the window.
void collectTexts(const Node& node, std::vector<Rect>& texts) {
    if (!node.isVisible()) return;
    if (dynamic_cast<const Label*>(&node) != nullptr)
        texts.push_back(node.getWorldTransform().apply(Rect{0, 0, node.getWidth(), node.getHeight()}));
    for (const Ref<Node>& child : node.getChildren()) collectTexts(*child, texts);
}

/// The nearest place that hides none of it, or as little as can be.
Point findFree(Point wanted, std::vector<Rect>& texts) {
    const float unit = BMLayout::toUnits(1);
    const auto getTaken = [unit](Point at) {
        return Rect{at.x + kTaken.x * unit, at.y + kTaken.y * unit, kTaken.width * unit, kTaken.height * unit};
    };
    const auto getCost = [&](Point at) {
        const Rect taken = getTaken(at);
        float cost = (at - wanted).length();
        if (taken.x < 0 || taken.right() > BMLayout::size().width) return std::numeric_limits<float>::max();
        for (const Rect& text : texts) {
            const Rect hidden = taken.intersection(text);
            if (hidden.width > 0 && hidden.height > 0) cost += 1000 + hidden.width * hidden.height;
        }
        return cost;
    };
    Point best = wanted;
    for (int up = 0; up <= kStepsUp; ++up) {
        for (int aside = -kStepsAside; aside <= kStepsAside; ++aside) {
            const Point at = wanted + Point{static_cast<float>(aside), static_cast<float>(up)} * (kStep * unit);
            if (getCost(at) < getCost(best)) best = at;
        }
    }
    texts.push_back(getTaken(best));
    return best;
}

/// The page in front.
Node* findPage() {
    return findOnStage(Thing::Back);
}

class RewardFlight final : public Node {
public:
    static Ref<RewardFlight> create(const Rewards& rewards, Point from) { return make<RewardFlight>(rewards, from); }
    bool init(Rewards rewards, Point from) {
        // It flies between places of the window.
        setMirrored(*this, false);
        m_pPage = findPage();
        std::erase_if(rewards, [](const Reward& reward) { return !isThere(reward); });
        const auto count = static_cast<float>(rewards.size());
        const float half = BMLayout::toUnits(kColumn * count / 2 + kBesideFlight);
        const Point start{std::clamp(from.x, half, BMLayout::size().width - half),
                          std::max(from.y, kLowest * BMLayout::size().height)};
        std::vector<Rect> texts;
        if (const Scene* scene = stage().getScene()) collectTexts(*scene, texts);
        float place = 0;
        bool isHigh = false;
        for (const Reward& reward : rewards) {
            const Point way{kColumn * (place - (count - 1) / 2), kRowUp + (isHigh ? kWave : 0)};
            isHigh = !isHigh;
            addReward(reward, from, findFree(start + way * BMLayout::toUnits(1), texts), kOpens + kBetween * place);
            ++place;
        }
        run(sequence(delay(kOpens + kBetween * count + kComesOut + kIsSeen + kWayHome + kIsCounted), removeSelf()));
        schedule({this, &RewardFlight::giveWay});
        return true;
    }

private:
    /// Whoever has opened another page has seen enough.
    void giveWay() {
        const Node* page = findPage();
        if (page != nullptr && !(m_pPage == page)) removeFromParent();
    }

    void addReward(const Reward& reward, Point from, Point place, float wait) {
        Node* flying = add(Node::create(), {.at = from, .z = 1, .scale = 0.3f});
        flying->setPassesOpacity(true);
        flying->setVisible(false);
        flying->add(NamePlate::create("+" + std::to_string(reward.amount), {.size = 34, .color = kOnBoard.good}),
                    {.at = {0, BMLayout::toUnits(kAmountDown)}, .z = 1});
        const float side = BMLayout::toUnits(kPicture);
        if (const Ref<Sprite> picture = createRewardPicture(reward))
            flying->add(picture, {.width = side, .height = side});
        const Node* counter = findCounter(reward);
        const Point home = counter != nullptr ? toNode(counter->toWorld(counter->at(0.5f, 0.5f)))
                                              : place + Point{0, BMLayout::toUnits(kDrifts)};
        const Ref<Action> end = counter != nullptr ? sineIn(scaleTo(kWayHome, kAtCounter)) : fadeOut(kWayHome);
        flying->run(sequence(delay(wait), ::show(), together(sineOut(moveTo(kComesOut, place)), scaleTo(kComesOut, 1)),
                             delay(kIsSeen), together(sineIn(moveTo(kWayHome, home)), end), fadeOut(kIsCounted),
                             removeSelf()));
        if (counter != nullptr) addArrival(home, wait + kComesOut + kIsSeen + kWayHome - kOpens);
    }

    void addArrival(Point home, float wait) {
        Node* burst = add(makeLightBurst(kArrival, wait), {.at = home});
        burst->setVisible(false);
        burst->run(sequence(delay(wait), ::show()));
    }

    /// What was open when it began.
    Weak<Node> m_pPage;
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

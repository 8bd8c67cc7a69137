#include "uikit/boxes/RewardFlight.h"

#include <algorithm>
#include <map>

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
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/RewardIcon.h"

namespace {

// Lengths are in the pixels of pictures.
constexpr float kChestHeight = 110;
constexpr float kJump = 46;
constexpr float kPicture = 62;
constexpr float kLine = 70;
constexpr float kFirstLine = 120;
constexpr float kHalfWidth = 215;
constexpr float kPictureX = -170;
constexpr float kAmountX = -126;
constexpr float kNameX = 192;
constexpr float kNameWidth = 160;
constexpr float kDrifts = 90;
constexpr float kArrival = 130;
/// Without the list: side by side above the place that they come from.
constexpr float kColumn = 104;
constexpr float kRowUp = 118;
constexpr float kAmountDown = -46;

constexpr float kOpens = 0.1f;
constexpr float kComesOut = 0.15f;
constexpr float kIsRead = 0.9f;
constexpr float kIsSeen = 0.5f;
/// Over all else, so that it can be read.
constexpr uint8_t kDusk = 130;
constexpr float kWayHome = 0.3f;
constexpr float kBetween = 0.03f;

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
    static Ref<RewardFlight> create(const Rewards& rewards, Point from, bool isListed) {
        return make<RewardFlight>(rewards, from, isListed);
    }
    bool init(Rewards rewards, Point from, bool isListed) {
        // It flies between places of the window.
        setMirrored(*this, false);
        m_bIsListed = isListed;
        m_pPage = findPage();
        std::erase_if(rewards, [](const Reward& reward) { return !isThere(reward); });
        const auto count = static_cast<float>(rewards.size());
        const float half = BMLayout::toUnits(isListed ? kHalfWidth : kColumn * count / 2);
        const Point start{std::clamp(from.x, half, BMLayout::size().width - half), from.y};
        float place = 0;
        for (const Reward& reward : rewards) {
            const Point way =
                isListed ? Point{0, kFirstLine + kLine * place} : Point{kColumn * (place - (count - 1) / 2), kRowUp};
            addReward(reward, from, start + way * BMLayout::toUnits(1), kOpens + kBetween * place);
            ++place;
        }
        if (isListed) {
            addChest(from);
            addGround(start + Point{0, BMLayout::toUnits(kFirstLine + kLine * (count - 1) / 2)}, count);
        }
        run(sequence(delay(kOpens + kBetween * count + kComesOut + getRest() + kWayHome + kOpens), removeSelf()));
        schedule({this, &RewardFlight::giveWay});
        return true;
    }

private:
    /// Whoever has opened another page has seen enough.
    void giveWay() {
        const Node* page = findPage();
        if (page != nullptr && !(m_pPage == page)) removeFromParent();
    }
    float getRest() const { return m_bIsListed ? kIsRead : kIsSeen; }

    void addGround(Point middle, float lines) {
        const auto pass = [](uint8_t opacity) {
            return sequence(fadeTo(kOpens, opacity), delay(kComesOut + kIsRead), fadeTo(kWayHome, 0));
        };
        add(ColorLayer::create({0, 0, 0, 0}), {.z = -2})->run(pass(kDusk));
        const Size size = Size{2 * kHalfWidth, kLine * (lines + 0.5f)} * BMLayout::toUnits(1);
        NineSlice* plate = add(NineSlice::create("SpecialUI/tile.png", size), {.at = middle, .z = -1});
        if (plate == nullptr) return;
        plate->setOpacity(0);
        plate->run(pass(255));
    }

    void addChest(Point place) {
        Sprite* chest = add(Sprite::create("SecondUIIcon/box_gold_shut.png"), {.at = place});
        if (chest == nullptr) return;
        chest->setScale(BMLayout::toUnits(kChestHeight) / chest->getHeight());
        const Point jump{0, BMLayout::toUnits(kJump)};
        const auto open = [chest] { chest->setPicture("SecondUIIcon/box_gold_open.png"); };
        chest->run(sequence(sineOut(moveBy(kOpens, jump)), call({chest, open}), sineIn(moveBy(kOpens, jump * -1)),
                            delay(kIsRead), fadeOut(kWayHome)));
    }

    void addReward(const Reward& reward, Point chest, Point place, float wait) {
        Node* flying = add(Node::create(), {.at = chest, .z = 1, .scale = 0.3f});
        flying->setPassesOpacity(true);
        flying->setVisible(false);
        m_bIsListed ? writeLine(*flying, reward) : writeAmount(*flying, reward);
        if (const Ref<Sprite> picture = createRewardPicture(reward)) {
            const float side = BMLayout::toUnits(kPicture);
            flying->add(picture, {.at = {m_bIsListed ? BMLayout::toUnits(kPictureX) : 0, 0},
                                  .scale = side / std::max(picture->getWidth(), picture->getHeight())});
        }
        const Node* counter = findCounter(reward);
        const Point home = counter != nullptr ? toNode(counter->toWorld(counter->at(0.5f, 0.5f)))
                                              : place + Point{0, BMLayout::toUnits(kDrifts)};
        const Ref<Action> end = counter != nullptr ? sineIn(scaleTo(kWayHome, 0.4f)) : fadeOut(kWayHome);
        flying->run(sequence(delay(wait), ::show(), together(sineOut(moveTo(kComesOut, place)), scaleTo(kComesOut, 1)),
                             delay(getRest()), together(sineIn(moveTo(kWayHome, home)), end), removeSelf()));
        if (counter != nullptr) addArrival(home, wait + kComesOut + getRest() + kWayHome - kOpens);
    }

    static std::string getAmount(const Reward& reward) { return "+" + std::to_string(reward.amount); }
    static void writeLine(Node& line, const Reward& reward) {
        const auto write = [&line](const std::string& text, float x, const TextStyle& style, float end) {
            line.add(Label::create(text, style), {.at = {BMLayout::toUnits(x), 0}, .anchor = {end, 0.5f}});
        };
        write(getAmount(reward), kAmountX, {.font = "Title", .size = 38, .color = kOnBoard.good}, 0);
        write(getRewardName(reward), kNameX,
              {.size = 26, .color = kOnBoard.caption, .maxWidth = BMLayout::toUnits(kNameWidth)}, 1);
    }
    static void writeAmount(Node& thing, const Reward& reward) {
        thing.add(NamePlate::create(getAmount(reward), {.size = 28, .color = kOnBoard.good}),
                  {.at = {0, BMLayout::toUnits(kAmountDown)}, .z = 1});
    }

    void addArrival(Point home, float wait) {
        Node* burst = add(makeLightBurst(kArrival, wait), {.at = home});
        burst->setVisible(false);
        burst->run(sequence(delay(wait), ::show()));
    }

    bool m_bIsListed = true;
    /// What was open when it began.
    Weak<Node> m_pPage;
};

Weak<Node>& shownFlight() {
    static auto* shown = new Weak<Node>;
    return *shown;
}

void show(const Rewards& rewards, Point from, bool isListed) {
    Node* popup = getPopupLayer();
    if (popup != nullptr) shownFlight() = popup->add(RewardFlight::create(rewards, popup->toNode(from), isListed));
}

}  // namespace

void nameCounter(Node& counter, RsType what) {
    counters()[what] = &counter;
}

void showFlight(const Rewards& rewards, Point chest) {
    show(rewards, chest, true);
}

void showSmallFlight(const Rewards& rewards, Point from) {
    show(rewards, from, false);
}

bool isInFlight() {
    return shownFlight() != nullptr && shownFlight()->isRunning();
}

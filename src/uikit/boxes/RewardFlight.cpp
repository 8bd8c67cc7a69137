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
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Toast.h"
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

constexpr float kOpens = 0.1f;
constexpr float kComesOut = 0.15f;
constexpr float kIsRead = 0.9f;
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

class RewardFlight final : public Node {
public:
    static Ref<RewardFlight> create(const Rewards& rewards, Point chest) { return make<RewardFlight>(rewards, chest); }
    bool init(const Rewards& rewards, Point chest) {
        // It flies between places of the window.
        setMirrored(*this, false);
        addChest(chest);
        const float half = BMLayout::toUnits(kHalfWidth);
        const float x = std::clamp(chest.x, half, BMLayout::size().width - half);
        int line = 0;
        for (const Reward& reward : rewards) {
            if (!isThere(reward)) continue;
            const float up = kFirstLine + kLine * static_cast<float>(line);
            addReward(reward, chest, {x, chest.y + BMLayout::toUnits(up)},
                      kOpens + kBetween * static_cast<float>(line));
            ++line;
        }
        addGround({x, chest.y + BMLayout::toUnits(kFirstLine + kLine * (static_cast<float>(line) - 1) / 2)}, line);
        run(sequence(delay(kOpens + kBetween * static_cast<float>(line) + kComesOut + kIsRead + kWayHome + kOpens),
                     removeSelf()));
        return true;
    }

private:
    void addGround(Point middle, int lines) {
        const auto pass = [](uint8_t opacity) {
            return sequence(fadeTo(kOpens, opacity), delay(kComesOut + kIsRead), fadeTo(kWayHome, 0));
        };
        add(ColorLayer::create({0, 0, 0, 0}), {.z = -2})->run(pass(kDusk));
        const Size size = Size{2 * kHalfWidth, kLine * (static_cast<float>(lines) + 0.5f)} * BMLayout::toUnits(1);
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
        const auto write = [flying](const std::string& text, float x, const TextStyle& style, float end) {
            flying->add(Label::create(text, style), {.at = {BMLayout::toUnits(x), 0}, .anchor = {end, 0.5f}});
        };
        write("+" + std::to_string(reward.amount), kAmountX, {.font = "Title", .size = 38, .color = kOnBoard.good}, 0);
        write(getRewardName(reward), kNameX,
              {.size = 26, .color = kOnBoard.caption, .maxWidth = BMLayout::toUnits(kNameWidth)}, 1);
        if (const Ref<Sprite> picture = createRewardPicture(reward)) {
            const float side = BMLayout::toUnits(kPicture);
            flying->add(picture, {.at = {BMLayout::toUnits(kPictureX), 0},
                                  .scale = side / std::max(picture->getWidth(), picture->getHeight())});
        }
        const Node* counter = findCounter(reward);
        const Point home = counter != nullptr ? toNode(counter->toWorld(counter->at(0.5f, 0.5f)))
                                              : place + Point{0, BMLayout::toUnits(kDrifts)};
        const Ref<Action> end = counter != nullptr ? sineIn(scaleTo(kWayHome, 0.4f)) : fadeOut(kWayHome);
        flying->run(sequence(delay(wait), ::show(), together(sineOut(moveTo(kComesOut, place)), scaleTo(kComesOut, 1)),
                             delay(kIsRead), together(sineIn(moveTo(kWayHome, home)), end), removeSelf()));
        if (counter != nullptr) addArrival(home, wait + kComesOut + kIsRead + kWayHome - kOpens);
    }

    void addArrival(Point home, float wait) {
        Node* burst = add(makeLightBurst(kArrival, wait), {.at = home});
        burst->setVisible(false);
        burst->run(sequence(delay(wait), ::show()));
    }
};

Weak<Node>& shownFlight() {
    static auto* shown = new Weak<Node>;
    return *shown;
}

}  // namespace

void nameCounter(Node& counter, RsType what) {
    counters()[what] = &counter;
}

void showFlight(const Rewards& rewards, Point chest) {
    Node* popup = getPopupLayer();
    if (popup != nullptr) shownFlight() = popup->add(RewardFlight::create(rewards, popup->toNode(chest)));
}

bool isInFlight() {
    return shownFlight() != nullptr && shownFlight()->isRunning();
}

/*
 * Puts the sign and the amount of a resource behind a panel's title and fits them into the space
 * that is free there. showHeldBehindTitle hangs a group with the tag kHeld on the title, and a
 * task on its label measures the space again every tenth of a second. The other two functions know
 * the group by that tag alone.
 */
#include "uikit/prizes/HeldBehindTitle.h"

#include <algorithm>
#include <utility>

#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "model/city/ResourceChange.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/boxes/Counters.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/Tally.h"

namespace {

constexpr int kHeld = 1;

/// At the same height of the window.
bool isBeside(const Node& node, const Node& title) {
    // The title's middle has to lie between the node's lower and upper edge, both in world
    // coordinates.
    const float middle = title.toWorld(title.at(0.5f, 0.5f)).y;
    return node.toWorld(node.at(0, 0)).y < middle && middle < node.toWorld(node.at(0, 1)).y;
}

}  // namespace

float getRoomForHeld(const Node& title) {
    constexpr float kRoom = 150;
    return title.getChildByTag(kHeld) != nullptr ? BMLayout::toUnits(kRoom) : 0;
}

const Node* findHeldBehindTitle(const Node& title, RsType type) {
    const Node* group = title.getChildByTag(kHeld);
    // The sign bears its resource as tag, so a group for another resource gives null too.
    return group != nullptr && group->isVisible() ? group->getChildByTag(static_cast<int>(type)) : nullptr;
}

void showHeldBehindTitle(const Node& titled, RsType type) {
    // In pixels.
    constexpr float kGap = 12;
    constexpr float kIcon = 34;
    /// With smaller letters nobody reads it: a long title has the bar for itself.
    constexpr float kSmallest = 0.85f;
    Node* title = titled.getChildByTag(PanelTitle::kTag);
    if (title == nullptr) return;
    title->remove(title->getChildByTag(kHeld));
    Node* group = title->add(Node::create(), {.tag = kHeld});
    const float icon = BMLayout::toUnits(kIcon);
    const float gap = BMLayout::toUnits(kGap);
    group->add(Sprite::create(getResourceIcon(type)),
               {.at = {icon / 2, 0}, .tag = static_cast<int>(type), .width = icon, .height = icon});
    Label* held = group->add(Label::create("", {.font = "Helvetica-Bold", .size = 25}),
                             {.at = {icon + gap / 2, 0}, .anchor = {0, 0.5f}});
    // What still flies towards the counter is left out, so the number grows only as it lands.
    const auto getLanded = [type] { return getHeld(type) - getInFlight(type); };
    auto refresh = [=, shown = getLanded()](float) mutable {
        // The way out may stand close behind it, and isn't there before the page is.
        const Node* wayOut = findWayOut();
        // Where one reads from the right, it stands to the left.
        const bool isLeft = isMirrored(*title);
        const float ahead = isLeft ? -1 : 1;
        const float edge = isLeft ? 0 : BMLayout::size().width;
        const float middle = title->toWorld(title->at(0.5f, 0.5f)).x;
        const float end = title->toWorld(title->at(isLeft ? 0 : 1, 0.5f)).x;
        // Without a way out the space ends where the title does: room falls to -2 * gap or less,
        // and the group stays hidden until a later run finds one.
        float next = wayOut != nullptr ? edge : end;
        // A mission's reward may stand between them.
        const Node* reward = findOnStage(Thing::BannerOnPage);
        if (reward != nullptr && !(reward->isVisibleWithAncestors() && isBeside(*reward, *title))) reward = nullptr;
        for (const Node* node : {wayOut, reward}) {
            if (node == nullptr) continue;
            const float begin = node->toWorld(node->at(isLeft ? 1 : 0, 0)).x;
            // Takes the nearest thing beyond the title's middle; ahead turns both comparisons
            // round for a mirrored title. With a middle of 300, a way out at 900 and a reward at
            // 700, next becomes 700.
            if (ahead * (begin - middle) > 0 && ahead * (next - begin) > 0) next = begin;
        }
        const float room = ahead * (next - end) - 2 * gap;
        const int64_t now = getLanded();
        if (const int64_t before = std::exchange(shown, now); before != now) runTo(*held, before, now);
        // Measured inside the group, so its own scale doesn't change it. For a width of 200, a
        // room of 180 gives the scale 0.9, while 160 is less than the 170 needed and hides the
        // group.
        const float width = held->getBoundingBox().right();
        group->setScale(std::clamp(room / width, kSmallest, 1.0f));
        group->setVisible(room > kSmallest * width);
        group->setPosition(title->at(1, 0.5f) + Point{gap, 0});
    };
    // The text comes before the first refresh, which measures its width.
    held->setText(res2str(getLanded()));
    refresh(0);
    held->schedule({held, "held", refresh}, {.every = 0.1f});
}

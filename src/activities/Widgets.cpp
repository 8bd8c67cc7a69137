/*
 * Finds the widgets of a layout by name and fills them with texts, pictures, taps and rewards. A
 * name that the layout lacks is logged and noted by findWidget, and the helper that asked then
 * skips its work, so one missing widget doesn't stop a page. Parts that a layout may leave out are
 * looked up with plain find, without that report. For lists, fillRewards copies a pattern, fills
 * each copy through showReward and centers the row at the end.
 */
#include "activities/Widgets.h"

#include <algorithm>
#include <utility>

#include "base/BMLog.h"
#include "engine/core/Missing.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/views/ButtonWidget.h"
#include "engine/views/LabelWidget.h"
#include "engine/views/WidgetLayer.h"
#include "uikit/AudioMgr.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/HeldHint.h"
#include "uikit/widgets/MultiText.h"

namespace {

/// A marked-up text begins so much larger, and becomes a step smaller so often.
constexpr float kLargestMarkup = 1.2f;
// Ten steps of 0.05 lead from 1.2 down to 0.7, which makes eleven tries.
constexpr int kMarkupSteps = 10;
constexpr float kMarkupStep = 0.05f;

/// The layer that the widget lies in doesn't cut anything off, as lists do.
Node* findLayer(const Widget& widget) {
    Node* node = widget.getParent();
    while (node != nullptr && dynamic_cast<WidgetLayer*>(node) == nullptr) node = node->getParent();
    return node;
}

void tellWhenTouched(Widget& widget, const Reward& reward) {
    widget.setTouchEnabled(true);
    // The listener keeps its own copy of the reward, as it outlives this call. The layer is looked
    // up at each touch, not when the cell is filled. A finger that lifts keeps the hint; a touch
    // that ends in another way hides it.
    widget.setListener({&widget, [reward](const Widget* held, TouchPhase phase) {
                            Node* layer = findLayer(*held);
                            if (layer == nullptr || phase == TouchPhase::Moved) return;
                            if (phase == TouchPhase::Began) return showHint(*layer, *held, createRewardHint(reward));
                            phase == TouchPhase::Ended ? keepHint(*layer) : hideHint(*layer);
                        }});
}

/// The plate below an amount is as wide as its digits, and hidden without them.
void fitStrip(Widget& cell, std::string_view count) {
    auto* strip = cell.find<ImageWidget>("num_strip");
    const Widget* number = cell.find(count);
    if (strip == nullptr || number == nullptr) return;
    // Its ends need room beside a single digit, too.
    const Rect digits = number->getBoundingBox();
    strip->setVisible(digits.width > 0);
    // Digits 20 wide and 20 high get 12 more, from the height; digits 80 wide and 20 high get 20
    // more, from the width.
    strip->setContentSize({digits.width + std::max(0.25f * digits.width, 0.6f * digits.height), digits.height});
    strip->setPosition({digits.x + digits.width / 2, digits.y + digits.height / 2});
}

}  // namespace

Widget* findWidget(Widget& in, std::string_view name) {
    Widget* widget = in.find(name);
    if (widget == nullptr) {
        LOG_WARN("The layout lacks the widget %s", name);
        noteMissing("widget " + std::string(name));
    }
    return widget;
}

void setText(Widget& in, std::string_view name, std::string_view text) {
    Widget* widget = findWidget(in, name);
    // The kind of widget decides how the text is set; a missing widget, or one of another kind,
    // passes both casts as null and is left alone.
    if (auto* label = dynamic_cast<LabelWidget*>(widget)) label->setText(text);
    if (auto* button = dynamic_cast<ButtonWidget*>(widget)) button->setTitle(text);
}

void putBehind(Widget& in, std::string_view value, std::string_view caption) {
    constexpr float kGap = 10;
    Widget* behind = findWidget(in, value);
    const Widget* before = findWidget(in, caption);
    // The widget named first is the one that moves. Its anchor lands 10 units past the other's
    // right edge, so the other needs its final text before this.
    if (behind != nullptr && before != nullptr) behind->setPositionX(before->getBoundingBox().right() + kGap);
}

void setPicture(Widget& in, std::string_view name, std::string_view picture) {
    auto* image = findWidget<ImageWidget>(in, name);
    const Ref<Sprite> shown = image != nullptr ? Sprite::create(picture) : nullptr;
    // When no sprite can be made, the picture from before stays. The sprite serves only to get at
    // its frame.
    if (shown != nullptr) image->load(shown->getFrame());
}

void setMarkup(Widget& in, std::string_view name, std::string_view markup, const MarkupLook& look) {
    Widget* holder = findWidget(in, name);
    if (holder == nullptr) return;
    // Emptied first, so that a second call replaces the text instead of laying another over it.
    // Whatever else was inside the holder goes, too.
    holder->removeAll();
    const Size room = holder->getContentSize();
    // A layout counts in units throughout.
    const float whole = stage().getContentScaleFactor();
    float scale = whole;
    Ref<MultiText> text;
    // The text is wrapped anew at each step, since a smaller scale fits more into a line: with a
    // factor of 1, a holder 600 wide wraps at 500 for the scale 1.2 and at 600 for 1.0. The first
    // scale that fits in height wins; if none does, the text of the last step is kept, although it
    // is too tall.
    for (int step = 0; step <= kMarkupSteps; ++step) {
        scale = (kLargestMarkup - kMarkupStep * static_cast<float>(step)) * whole;
        const MultiTextOptions options{
            .box = {room.width / scale, 0}, .verticalSpace = look.verticalSpace, .centered = look.centered};
        text = MultiText::create(markup, options);
        if (text->getRichText()->getHeight() * scale <= room.height) break;
    }
    text->setContentSize(text->getRichText()->getContentSize());
    holder->add(text, {.at = holder->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}, .scale = scale});
}

void setShown(Widget& in, std::string_view name, bool isShown) {
    if (Widget* widget = findWidget(in, name)) widget->setVisible(isShown);
}

// onTap switches touches on again, so a button that starts out unusable has to be disabled after
// its tap is set.
void setButtonUsable(Widget& in, std::string_view name, bool isUsable) {
    auto* button = findWidget<ButtonWidget>(in, name);
    if (button == nullptr) return;
    button->setBright(isUsable);
    button->setTouchEnabled(isUsable);
}

void onTap(Widget& in, std::string_view name, const Callback<>& act) {
    if (Widget* widget = findWidget(in, name)) onTap(*widget, act);
}

void onTap(Widget& widget, const Callback<>& act) {
    widget.setTouchEnabled(true);
    widget.setListener({&widget, [act](Widget*, TouchPhase phase) {
                            // Acts when the finger lifts, so other phases neither play the sound
                            // nor call the action.
                            if (phase != TouchPhase::Ended) return;
                            AudioMgr::sharedInstance().musicButtonClick();
                            act();
                        }});
}

// Null means that the widget or the picture is missing, and that the cell hasn't been changed. A
// cell with a "pedestal" takes the prize picture instead of the plain one; a frame is set only
// where the layout has one.
ImageWidget* showRewardPicture(Widget& cell, const Reward& reward, std::string_view icon) {
    auto* image = findWidget<ImageWidget>(cell, icon);
    const Ref<Sprite> picture =
        cell.find("pedestal") != nullptr ? createPrizePicture(reward) : createRewardPicture(reward);
    if (image == nullptr || picture == nullptr) return nullptr;
    image->load(picture->getFrame());
    if (auto* frame = cell.find<ImageWidget>("wu_kuang")) frame->loadFile(getRewardFrame(reward));
    return image;
}

// An amount of 0 leaves the number as it was in the cell, 1 empties it, and a larger one is
// written out. Without a picture nothing else is filled in, not even the name.
void showReward(Widget& cell, const Reward& reward, const RewardNames& names) {
    ImageWidget* icon = showRewardPicture(cell, reward, names.icon);
    if (icon == nullptr) return;
    tellWhenTouched(*icon, reward);
    // One needs no number.
    if (reward.amount > 0) setText(cell, names.count, reward.amount > 1 ? writeRewardAmount(reward.amount) : "");
    // Has to follow the number, because the strip is measured by its digits.
    fitStrip(cell, names.count);
    if (cell.find("name_lb") != nullptr) setText(cell, "name_lb", getRewardName(reward));
    if (cell.find("desc_lb") != nullptr) setText(cell, "desc_lb", getRewardDescription(reward));
}

Widget* addCopy(ScrollWidget& row, const Widget& pattern) {
    const Ref<Widget> copy = pattern.clone();
    // A clone takes over the pattern's state, and a pattern may be hidden. The pointer returned is
    // good only as long as the row holds the copy.
    copy->setVisible(true);
    row.insertItem(copy, row.getItemCount());
    return copy.get();
}

void fillRewards(Widget& in, ScrollWidget& row, const Widget& pattern, const Rewards& rewards) {
    // Of exactly three rewards, the first moves to the middle if the layout has a main cell: A, B,
    // C becomes B, A, C, and A gets that larger role at index 1. Any other number keeps its order
    // and uses the plain pattern throughout.
    const Widget* main = rewards.size() == 3 ? in.find("item_main") : nullptr;
    Rewards shown = rewards;
    if (main != nullptr) std::swap(shown[0], shown[1]);
    row.removeAll();
    const bool areCounted = std::ranges::any_of(rewards, [](const Reward& reward) { return reward.amount > 1; });
    for (size_t i = 0; i < shown.size(); ++i) {
        Widget* cell = addCopy(row, main != nullptr && i == 1 ? *main : pattern);
        showReward(*cell, shown[i]);
        // Beside several of something, one is counted, too.
        if (areCounted && shown[i].amount == 1 && cell->find("pedestal") != nullptr) setText(*cell, "num_lb", "1");
    }
    centerItems(row);
}

void centerItems(ScrollWidget& row) {
    const Widget* last = row.getItem(row.getItemCount() - 1);
    // In a row 600 wide whose last item ends at 400, 200 are free and each item moves by 100. A
    // row that is full or overflows stays where it is. The items have to start at the left edge: a
    // second call would find 100 free and move them by 50 more.
    const float free = last != nullptr ? row.getWidth() - last->getBoundingBox().right() : 0;
    if (free <= 0) return;
    for (int i = 0; i < row.getItemCount(); ++i) {
        Widget* item = row.getItem(i);
        item->setPosition(item->getPosition() + Point{free / 2, 0});
    }
}

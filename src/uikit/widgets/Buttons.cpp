/*
 * Builds the buttons of a panel and keeps their looks, their captions and the list of main ones in
 * step. A button first goes into the panel's one menu, then gets its rank, then its words, because
 * the letters are evened out among the children of the same menu. Tagged children hold what a
 * button has besides its looks: the caption, the arrow and the mark of an aimed one. The list of
 * main buttons is shared by all panels and holds them weakly.
 */
#include "uikit/widgets/Buttons.h"

#include <cmath>
#include <vector>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/EvenLetters.h"
#include "uikit/widgets/MenuEx.h"

namespace {

constexpr int kButtonsTag = 998'801;
/// Between the words and the button's ends, in pixels of the widest device.
constexpr float kCaptionMargin = 20;
/// The arrow that leads on, and the edge beside it and beside the words.
constexpr int kWayTag = 998'811;
constexpr int kAimedTag = 998'812;
constexpr float kWaySize = 22;
constexpr float kWayEdge = 14;
/// Of the button.
constexpr float kCaptionHeight = 0.8f;

std::vector<Weak<MenuItem>>& mainButtons() {
    // Made at the first call and never destroyed, so it can still be used while other statics are
    // torn down.
    static auto* buttons = new std::vector<Weak<MenuItem>>;
    return *buttons;
}

/// The buttons of a row have letters of one size: that of the longest words.
void evenRow(const MenuItem& button) {
    std::vector<Label*> captions;
    for (const Ref<Node>& other : button.getParent()->getChildren()) {
        // The button itself passes this test too, so its own caption is among those evened out.
        // Captions that are empty or broken into lines have no say in the common size.
        const bool isBeside =
            other->getHeight() == button.getHeight() && std::abs(other->getPosition().y - button.getPosition().y) < 1;
        auto* caption = isBeside ? other->child<Label>(kCaptionTag) : nullptr;
        if (caption == nullptr || caption->getText().empty() || caption->getLines().size() > 1) continue;
        captions.push_back(caption);
    }
    evenLetters(captions);
}

/// Of a caption.
float getRoom(const MenuItem& button) {
    const Node* way = button.child<Node>(kWayTag);
    // With an arrow, the words begin one edge from the left and end 0.4 of an edge before the
    // arrow, hence 1.4 edges less than the arrow's left side. leadOn centres them in that room.
    return way != nullptr ? way->getBoundingBox().x - 1.4f * BMLayout::toUnits(kWayEdge)
                          : button.getWidth() - 2 * BMLayout::toUnits(kCaptionMargin);
}

}  // namespace

Ref<MenuItem> makeButton(const MenuItemLooks& looks, const MenuItem::Call& act) {
    // The new call has the same owner as the one it wraps, and carries a copy of it.
    return MenuItem::create(looks, {act.owner(), [act](MenuItem* button) {
                                        AudioMgr::sharedInstance().musicButtonClick();
                                        act(button);
                                    }});
}

MenuItem* uiAddButton(Node* panel, const Ref<MenuItem>& button, float x, float y) {
    // The menu is made with the panel's first button. Later ones join it, which is what makes them
    // neighbours for evenRow.
    auto* buttons = panel->child<MenuEx>(kButtonsTag);
    if (buttons == nullptr) buttons = panel->add(MenuEx::create(), {.tag = kButtonsTag});
    return buttons->add(button, {.at = panel->at(x, y)});
}

void setAimed(MenuItem& button) {
    if (!isAimed(button)) button.add(Node::create(), {.tag = kAimedTag});
}

bool isAimed(const MenuItem& button) {
    return button.getChildByTag(kAimedTag) != nullptr;
}

MenuItemLooks looksOf(ButtonRank rank, ButtonSize size) {
    static constexpr const char* kRanks[] = {"tongyonganniu", "main_", "quiet_", "grave_"};
    static constexpr const char* kSizes[] = {"s", "m", "l", "ll", "lll"};
    // The enum values are the indexes, so both tables must keep the order of the enumerators. Main
    // and L give "SecondUIBtn/main_ln.png" and "SecondUIBtn/main_lp.png".
    const std::string picture =
        std::string("SecondUIBtn/") + kRanks[static_cast<size_t>(rank)] + kSizes[static_cast<size_t>(size)];
    return {.normal = picture + "n.png", .pressed = picture + "p.png"};
}

MenuItem* uiAddButton(Node* panel, std::string_view caption, float x, float y, const MenuItem::Call& act,
                      ButtonSize size, ButtonRank rank) {
    MenuItem* button = setRank(uiAddButton(panel, makeButton(looksOf(rank, size), act), x, y), rank, size);
    setCaption(button, caption);
    return button;
}

MenuItem* setRank(MenuItem* button, ButtonRank rank, ButtonSize size) {
    const MenuItemLooks looks = looksOf(rank, size);
    const float width = button->getWidth();
    button->setNormal(looks.normal);
    button->setPressed(looks.pressed);
    auto* caption = button->child<Label>(kCaptionTag);
    // Only a new width moves the words to the middle; at the same width a caption shifted by
    // leadOn keeps its place.
    if (caption != nullptr && button->getWidth() != width) caption->setPosition(button->at(0.5f, 0.5f));
    if (rank == ButtonRank::Quiet || rank == ButtonRank::Grave) setAimed(*button);
    // Taken out before it may be put in again: so no button is listed twice, one that loses its
    // rank disappears, and those that are gone are cleared away.
    std::erase_if(mainButtons(), [=](const Weak<MenuItem>& one) { return !one || one == button; });
    if (rank == ButtonRank::Main || rank == ButtonRank::Grave) mainButtons().push_back(button);
    return button;
}

std::vector<const Node*> findMainButtons() {
    std::vector<const Node*> found;
    for (const Weak<MenuItem>& button : mainButtons()) {
        // The list also knows buttons of screens that are not shown, so each is tested at the time
        // of the call.
        if (button && button->isRunning() && button->isVisibleWithAncestors()) found.push_back(button.get());
    }
    return found;
}

MenuItem* leadOn(MenuItem* button) {
    const float edge = BMLayout::toUnits(kWayEdge);
    button->add(Sprite::create("vista/arrow.png"), {.at = {button->getWidth() - edge, button->getHeight() / 2},
                                                    .tag = kWayTag,
                                                    .anchor = {1, 0.5f},
                                                    .height = BMLayout::toUnits(kWaySize)});
    // The arrow must be there already, as getRoom measures up to it. The button needs a caption
    // before leadOn is called, and its letters start again from the default size.
    Label* caption = setCaption(button, button->child<Label>(kCaptionTag)->getText());
    caption->setPositionX(edge + getRoom(*button) / 2);
    return button;
}

Label* setCaption(MenuItem* button, std::string_view text, float size) {
    auto* caption = button->child<Label>(kCaptionTag);
    if (caption == nullptr) {
        caption = button->add(Label::create({}, {.font = "Title"}), {.at = button->at(0.5f, 0.5f), .tag = kCaptionTag});
    }
    // Set anew each time, or a caption once made smaller for long words would stay small for short
    // ones.
    caption->setFontSize(size);
    caption->setMaxWidth(getRoom(*button));
    caption->setText(text);
    // Two lines would reach the button's edge.
    const float room = kCaptionHeight * button->getHeight();
    // On a button 100 high the room is 80: words that take 100 at size 26 get 26 * 80 / 100 =
    // 20.8.
    if (caption->getHeight() > room) caption->setFontSize(size * room / caption->getHeight());
    if (button->getParent() != nullptr) evenRow(*button);
    return caption;
}

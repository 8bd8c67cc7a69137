#include "robot/LayoutCheck.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/controls/ControlButton.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/text/Fonts.h"
#include "engine/text/Label.h"
#include "engine/touch/Fingers.h"
#include "engine/views/ButtonWidget.h"
#include "engine/views/ScrollView.h"
#include "engine/views/ScrollWidget.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "robot/Glance.h"
#include "robot/Letters.h"
#include "robot/NodeText.h"

namespace {

/// What nobody notices.
constexpr float kTolerance = 2;
/// So far beside its middle a finger still has to hit a button, as a share of what it covers.
constexpr float kFingerReach = 24.5f / 60;
/// How broad the edge of a large panel is; that of a small picture is a fifth of it.
constexpr float kEdge = 30;
constexpr float kEndless = 1e6f;
/// What is to be seen of a button above and below its caption.
constexpr float kAir = 4;
/// What a tired eye in the sun still reads.
constexpr float kLeastContrast = 4.5f;

bool isEmpty(const Rect& rect) {
    return rect.width <= kTolerance || rect.height <= kTolerance;
}

/// What is switched off may be pale.
bool isSwitchedOff(const Node& node) {
    for (const Node* outer = &node; outer != nullptr; outer = outer->getParent()) {
        const auto* item = dynamic_cast<const MenuItem*>(outer);
        if (item != nullptr && !item->isEnabled()) return true;
    }
    return false;
}

/// How far one rectangle sticks out of another, and where; empty when it doesn't.
std::string beyond(const Rect& inner, const Rect& outer) {
    const std::pair<float, const char*> sides[] = {{outer.x - inner.x, "left"},
                                                   {inner.right() - outer.right(), "right"},
                                                   {outer.y - inner.y, "bottom"},
                                                   {inner.top() - outer.top(), "top"}};
    const auto& [width, side] = *std::ranges::max_element(sides);
    return width > kTolerance ? fmt::format("by {:.0f} at the {}", width, side) : std::string();
}

/// The room inside a node that cuts off what lies beyond its edges. What scrolls has no end in its direction.
Rect roomIn(const Node& node, const Rect& room) {
    const Rect own = placeOf(node);
    Rect inner = room.intersection(own);
    const auto* view = dynamic_cast<const ScrollView*>(&node);
    auto* widget = dynamic_cast<ScrollWidget*>(const_cast<Node*>(&node));
    if (view == nullptr && widget == nullptr && dynamic_cast<const EditBox*>(&node) == nullptr) return inner;
    const bool isVertical = view != nullptr     ? view->getDirection() == Direction::Vertical
                            : widget != nullptr ? widget->getScroller().getDirection() == Direction::Vertical
                                                : false;
    (isVertical ? inner.y : inner.x) = -kEndless;
    (isVertical ? inner.height : inner.width) = 2 * kEndless;
    return inner;
}

bool isReadFromRight(const Node& node) {
    const auto* label = dynamic_cast<const Label*>(&node);
    return label != nullptr && label->isReadFromRight();
}

/// How large its letters are drawn, in units. A map makes its names smaller with all the rest.
float letterSizeOf(const Node& node) {
    const auto* label = dynamic_cast<const Label*>(&node);
    if (label == nullptr || label->getStyle().box.height > 0) return kSmallestLetters;
    const Affine toWorld = node.getWorldTransform();
    const float line = label->getHeight() / static_cast<float>(label->getLines().size());
    return std::hypot(toWorld.c, toWorld.d) * line / (kAscent + kDescent);
}

/// "Name:" on a line of its own.
bool isCaption(const Node& node) {
    const std::string text = textOf(node);
    const size_t end = text.find_last_not_of(' ');
    return end != std::string::npos && text[end] == ':' && text.find('\n') == std::string::npos;
}

bool isButton(const Node& node) {
    if (const auto* item = dynamic_cast<const MenuItem*>(&node)) return item->isEnabled();
    if (const auto* control = dynamic_cast<const ControlButton*>(&node)) return control->isEnabled();
    const auto* widget = dynamic_cast<const ButtonWidget*>(&node);
    return widget != nullptr && widget->isTouchEnabled();
}

/// What stands last on a list that goes on may lie in the dark: a finger brings it up.
bool isLastOfMore(const Node& node, const Rect& place) {
    for (const Node* outer = node.getParent(); outer != nullptr; outer = outer->getParent()) {
        const auto* list = dynamic_cast<const ScrollView*>(outer);
        if (list == nullptr || list->getDirection() != Direction::Vertical || list->getOffset().y >= 0) continue;
        if (place.y < list->toWorld({}).y + getFingerSize()) return true;
    }
    return false;
}

/// Whether a list around the node ends before this place.
bool isCutOff(const Node& node, Point place) {
    for (const Node* outer = node.getParent(); outer != nullptr; outer = outer->getParent()) {
        if (outer->isClipping() && !outer->containsWorldPoint(place)) return true;
    }
    return false;
}

bool isPicture(const Node& node) {
    return dynamic_cast<const Sprite*>(&node) != nullptr || dynamic_cast<const NineSlice*>(&node) != nullptr;
}

/// Of its face and its caption.
bool isOnOneButton(const Node& picture, const Node& text) {
    return picture.getParent() == text.getParent() && dynamic_cast<const MenuItem*>(text.getParent()) != nullptr;
}

/// The last one that keeps all touches from what lies behind it.
void findFront(Node& node, Node*& front) {
    if (!node.isVisible()) return;
    if (node.isModal() && node.isTouchEnabled()) front = &node;
    for (const Ref<Node>& child : node.getChildren()) findFront(*child, front);
}

}  // namespace

LayoutCheck::LayoutCheck(LayoutOptions options) : m_oOptions(std::move(options)) {
    Node* front = stage().getScene();
    if (front == nullptr) return;
    findFront(*front, front);
    m_oWindow = takeWindow(*stage().getScene());
    const Size window = stage().size();
    const Rect all{0, 0, window.width, window.height};
    collect(*front, all, all);
    for (size_t i = 0; i < m_vecThings.size(); ++i) {
        if (isMeant(*m_vecThings[i].node)) continue;
        if (!textOf(*m_vecThings[i].node).empty()) checkText(i);
        if (isButton(*m_vecThings[i].node)) checkButton(i);
    }
    checkOverlaps();
    checkReading();
}

void LayoutCheck::collect(Node& node, Rect room, Rect clip) {
    if (!node.isVisible()) return;
    Rect place = placeOf(node);
    std::optional<float> contrast;
    if (!textOf(node).empty()) {
        const Letters letters = lettersOf(node);
        place = letters.place;
        contrast = contrastOf(letters, m_oWindow);
    }
    if (node.getOpacity() != 0) m_vecThings.push_back({&node, place, room, place.intersection(clip), contrast});
    if (node.isClipping() || dynamic_cast<const EditBox*>(&node) != nullptr) {
        room = roomIn(node, room);
        clip = clip.intersection(place);
    }
    // A map that is larger than the window is dragged to show the rest.
    const Size window = stage().size();
    if (place.width > 1.1f * window.width || place.height > 1.1f * window.height) {
        room = {-kEndless, -kEndless, 2 * kEndless, 2 * kEndless};
    }
    for (Node* inner : contentsOf(node)) collect(*inner, room, clip);
}

void LayoutCheck::checkText(size_t index) {
    const Thing& text = m_vecThings[index];
    if (isEmpty(text.place)) return;
    if (const std::string cut = beyond(text.place, text.room); !cut.empty()) {
        return report(*text.node, "is cut off " + cut);
    }
    if (isEmpty(text.shown)) return;
    if (const Node* cover = findCover(index)) return report(*text.node, "is covered by " + describe(*cover));
    if (const float size = letterSizeOf(*text.node); size < kSmallestLetters - 0.5f) {
        report(*text.node, fmt::format("has letters that are too small: {:.0f}", size));
    }
    m_vecTexts.push_back(index);
    const Thing* plate = findPlate(index);
    const float air = plate != nullptr && isOnOneButton(*plate->node, *text.node) ? kAir : 0;
    const Rect needed{text.shown.x, text.shown.y - air, text.shown.width, text.shown.height + 2 * air};
    const std::string out = plate != nullptr ? beyond(needed, plate->place) : std::string();
    if (!out.empty()) report(*text.node, "leaves " + describe(*plate->node) + " " + out);
    const bool isWhole =
        text.shown.width > text.place.width - kTolerance && text.shown.height > text.place.height - kTolerance;
    if (isWhole && text.contrast.value_or(kLeastContrast) < kLeastContrast && !isSwitchedOff(*text.node) &&
        !isLastOfMore(*text.node, text.place)) {
        report(*text.node, fmt::format("hardly stands out from its ground: {:.1f} to 1", *text.contrast));
    }
}

void LayoutCheck::checkButton(size_t index) {
    const Thing& button = m_vecThings[index];
    const Rect inside = button.place.intersection(button.room);
    if (inside.width < button.place.width / 2 || inside.height < button.place.height / 2) {
        return report(*button.node, "can't be reached: it lies outside the window");
    }
    if (isEmpty(button.shown)) return;
    if (const Node* cover = findCover(index)) {
        return report(*button.node, "can't be reached: it is covered by " + describe(*cover));
    }
    checkFinger(button);
}

void LayoutCheck::checkFinger(const Thing& button) {
    // The list may show the rest of it.
    if (button.shown.width < button.place.width - kTolerance || button.shown.height < button.place.height - kTolerance)
        return;
    const Point middle = button.place.origin() + Point{button.place.width / 2, button.place.height / 2};
    // Its menu may rest.
    if (findTapped(middle) == nullptr) return;
    const float reach = kFingerReach * getFingerSize();
    const Size window = stage().size();
    for (const Point way : {Point{-reach, 0}, {reach, 0}, {0, -reach}, {0, reach}}) {
        const Point place = middle + way;
        // Other buttons may stand on it.
        if (button.place.contains(place) || !Rect{0, 0, window.width, window.height}.contains(place)) continue;
        if (isCutOff(*button.node, place)) continue;
        const Node* tapped = findTapped(place);
        if (tapped == button.node) continue;
        return report(*button.node, fmt::format("at {:.0f}, {:.0f} has no room for a finger beside {}", middle.x,
                                                middle.y, tapped != nullptr ? describe(*tapped) : "nothing"));
    }
}

void LayoutCheck::checkOverlaps() {
    for (size_t i = 0; i < m_vecTexts.size(); ++i) {
        const Thing& one = m_vecThings[m_vecTexts[i]];
        for (size_t j = i + 1; j < m_vecTexts.size(); ++j) {
            const Thing& other = m_vecThings[m_vecTexts[j]];
            // The same words twice are letters with their shadow.
            if (isEmpty(one.shown.intersection(other.shown)) || textOf(*one.node) == textOf(*other.node)) continue;
            report(*one.node, "overlaps " + describe(*other.node));
        }
    }
}

void LayoutCheck::checkReading() {
    for (const size_t i : m_vecTexts) {
        const Thing& caption = m_vecThings[i];
        if (!isCaption(*caption.node) || !isReadFromRight(*caption.node)) continue;
        bool hasNumberOrName = false;
        bool hasNext = false;
        for (const size_t j : m_vecTexts) {
            const Rect& other = m_vecThings[j].shown;
            const float middle = other.y + other.height / 2;
            if (middle < caption.shown.y || middle > caption.shown.top()) continue;
            hasNext |= other.right() <= caption.shown.x + kTolerance;
            hasNumberOrName |= other.x >= caption.shown.right() - kTolerance && !isReadFromRight(*m_vecThings[j].node);
        }
        if (hasNumberOrName && !hasNext) report(*caption.node, "is read after what it names");
    }
}

const Node* LayoutCheck::findCover(size_t index) const {
    const Thing& thing = m_vecThings[index];
    for (size_t i = index + 1; i < m_vecThings.size(); ++i) {
        Node& later = *m_vecThings[i].node;
        const bool canCover = isPicture(later) || dynamic_cast<const ColorLayer*>(&later) != nullptr;
        if (!canCover || later.isInside(thing.node) || isMeant(later)) continue;
        for (const float share : {0.1f, 0.3f, 0.5f, 0.7f, 0.9f}) {
            const Point place = thing.shown.origin() + Point{share * thing.shown.width, thing.shown.height / 2};
            if (m_vecThings[i].shown.contains(place) && covers(later, place)) return &later;
        }
    }
    return nullptr;
}

const LayoutCheck::Thing* LayoutCheck::findPlate(size_t text) const {
    const Rect& letters = m_vecThings[text].place;
    const Point middle = letters.origin() + Point{letters.width / 2, letters.height / 2};
    // What lies where it was scrolled away from doesn't hold it.
    if (!m_vecThings[text].shown.contains(middle)) return nullptr;
    for (size_t i = text; i-- > 0;) {
        const Thing& thing = m_vecThings[i];
        const Rect& place = thing.place;
        // A text that stands at an edge, as the name below a portrait does, isn't held by it.
        const Point edge{std::min(kEdge, place.width / 5), std::min(kEdge, place.height / 5)};
        const Rect heart{place.x + edge.x, place.y + edge.y, place.width - 2 * edge.x, place.height - 2 * edge.y};
        const bool isPlate = isPicture(*thing.node) && thing.node->getBlend() == Blend::Normal;
        // Only a button holds also what is higher than itself.
        const bool isHigh = place.height >= letters.height || isOnOneButton(*thing.node, *m_vecThings[text].node);
        if (isPlate && heart.contains(middle) && thing.shown.contains(middle) && isHigh)
            // What isn't looked at, as a map below a text, holds none.
            return isMeant(*thing.node) ? nullptr : &thing;
    }
    return nullptr;
}

bool LayoutCheck::isMeant(const Node& node) const {
    for (const Node* outer = &node; outer != nullptr; outer = outer->getParent()) {
        if (std::ranges::any_of(m_oOptions.except, [=](const Sight& sight) { return sight.fits(*outer); })) return true;
    }
    return false;
}

void LayoutCheck::report(const Node& node, const std::string& fault) {
    m_oStrFaults += describe(node) + " " + fault + ".\n";
}

#include "robot/LayoutCheck.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/controls/ControlButton.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/views/ButtonWidget.h"
#include "engine/views/ScrollView.h"
#include "engine/views/ScrollWidget.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "robot/Glance.h"
#include "robot/NodeText.h"

namespace {

/// What nobody notices.
constexpr float kTolerance = 2;
/// The least width and height of a button, on a window 640 wide.
constexpr float kFinger = 40;
/// How broad the edge of a large panel is; that of a small picture is a fifth of it.
constexpr float kEdge = 30;
constexpr float kEndless = 1e6f;
/// Letters are where a pixel is at least this opaque.
constexpr uint8_t kInk = 64;

Rect placeOf(const Node& node) {
    return node.getWorldTransform().apply(Rect{0, 0, node.getWidth(), node.getHeight()});
}

bool isEmpty(const Rect& rect) {
    return rect.width <= kTolerance || rect.height <= kTolerance;
}

/// The letters alone: lines are higher than they are.
Rect inkOf(Node& text) {
    const Rect place = placeOf(text);
    const Canvas canvas{static_cast<int>(std::ceil(place.width)),
                        static_cast<int>(std::ceil(place.height)),
                        {1, 0, 0, -1, -place.x, place.top()}};
    if (canvas.width <= 0 || canvas.height <= 0) return place;
    Renderer& renderer = stage().renderer();
    const Affine toWorld = text.getParent()->getWorldTransform();
    const Bitmap picture = renderer.paint(canvas, [&] { text.visit(renderer, toWorld, 1); });
    int left = picture.width;
    int right = 0;
    int top = picture.height;
    int bottom = 0;
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            if (picture.at(x, y)[3] < kInk) continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    }
    if (right == 0) return {place.x, place.y, 0, 0};
    return {place.x + static_cast<float>(left), place.top() - static_cast<float>(bottom),
            static_cast<float>(right - left), static_cast<float>(bottom - top)};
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

bool isButton(const Node& node) {
    if (const auto* item = dynamic_cast<const MenuItem*>(&node)) return item->isEnabled();
    if (const auto* control = dynamic_cast<const ControlButton*>(&node)) return control->isEnabled();
    return dynamic_cast<const ButtonWidget*>(&node) != nullptr;
}

bool isPicture(const Node& node) {
    return dynamic_cast<const Sprite*>(&node) != nullptr || dynamic_cast<const NineSlice*>(&node) != nullptr;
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
    const Size window = stage().size();
    const Rect all{0, 0, window.width, window.height};
    collect(*front, all, all);
    for (size_t i = 0; i < m_vecThings.size(); ++i) {
        if (isMeant(*m_vecThings[i].node)) continue;
        if (!textOf(*m_vecThings[i].node).empty()) checkText(i);
        if (isButton(*m_vecThings[i].node)) checkButton(i);
    }
    checkOverlaps();
}

void LayoutCheck::collect(Node& node, Rect room, Rect clip) {
    if (!node.isVisible()) return;
    const Rect place = textOf(node).empty() ? placeOf(node) : inkOf(node);
    if (node.getOpacity() != 0) m_vecThings.push_back({&node, place, room, place.intersection(clip)});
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
    m_vecTexts.push_back(index);
    const Thing* plate = findPlate(index);
    const std::string out = plate != nullptr ? beyond(text.shown, plate->place) : std::string();
    if (!out.empty()) report(*text.node, "leaves " + describe(*plate->node) + " " + out);
}

void LayoutCheck::checkButton(size_t index) {
    const Thing& button = m_vecThings[index];
    const float least = kFinger * stage().size().width / 640;
    if (std::min(button.place.width, button.place.height) < least) {
        report(*button.node,
               fmt::format("is too small for a finger: {:.0f} x {:.0f}", button.place.width, button.place.height));
    }
    const Rect inside = button.place.intersection(button.room);
    if (inside.width < button.place.width / 2 || inside.height < button.place.height / 2) {
        return report(*button.node, "can't be reached: it lies outside the window");
    }
    if (isEmpty(button.shown)) return;
    if (const Node* cover = findCover(index)) {
        report(*button.node, "can't be reached: it is covered by " + describe(*cover));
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
    const bool isShown = m_vecThings[text].shown.contains(middle);
    for (size_t i = text; i-- > 0;) {
        const Thing& thing = m_vecThings[i];
        const Rect& place = thing.place;
        // What was scrolled away from here holds nothing that can be seen.
        if (isShown && !thing.shown.contains(middle)) continue;
        // A text that stands at an edge, as the name below a portrait does, isn't held by it.
        const Point edge{std::min(kEdge, place.width / 5), std::min(kEdge, place.height / 5)};
        const Rect heart{place.x + edge.x, place.y + edge.y, place.width - 2 * edge.x, place.height - 2 * edge.y};
        const bool isPlate = isPicture(*thing.node) && thing.node->getBlend() == Blend::Normal;
        if (isPlate && heart.contains(middle) && thing.shown.contains(middle) && place.height >= letters.height)
            return &thing;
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

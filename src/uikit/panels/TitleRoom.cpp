/*
 * Finds the free stretch of a title bar, centred on the bar and as wide as its neighbours permit.
 * The button that leads out is the starting point: its ancestors lead to the title, and its
 * corners limit the width.
 */
#include "uikit/panels/TitleRoom.h"

#include <algorithm>
#include <cmath>

#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Things.h"
#include "uikit/panels/PanelTitle.h"

namespace {

// In the pixels of pictures: of the button for help, and of the bars.
constexpr float kHelpRoom = 80;
constexpr float kPageBar = 62;
constexpr float kWindowBar = 54;

Node* findTitle(const Node* onPage) {
    for (const Node* page = onPage; page != nullptr; page = page->getParent()) {
        if (Node* title = page->getChildByTag(PanelTitle::kTag)) return title;
    }
    return nullptr;
}

}  // namespace

std::optional<TitleRoom> findTitleRoom() {
    const Node* wayOut = findWayOut();
    Node* title = findTitle(wayOut);
    // Without a way out there is no title either, so this first test also keeps a null wayOut from
    // being read.
    if (title == nullptr || isInBox(*wayOut)) return {};
    const Point corner = wayOut->toWorld({0, 0});
    const Point other = wayOut->toWorld({wayOut->getWidth(), 0});
    // It may have stood aside.
    const Node& bar = *title->getParent();
    const Point middle{bar.toWorld(bar.at(0.5f, 0)).x, title->toWorld(title->at(0.5f, 0.5f)).y};
    const float edge = std::min(middle.x, BMLayout::size().width - middle.x) - BMLayout::toUnits(kHelpRoom);
    // The nearest obstacle counts for both sides: with distances of 420, 400 and 480 the room is
    // 800 wide.
    const float half = std::min({edge, std::abs(corner.x - middle.x), std::abs(other.x - middle.x)});
    const bool isWindow = isThingThere(Thing::Close);
    const float height = BMLayout::toUnits(isWindow ? kWindowBar : kPageBar);
    return TitleRoom{title, {middle.x - half, middle.y - height / 2, 2 * half, height}};
}

bool isInBox(const Node& node) {
    const Node* popup = getPopupLayer();
    return popup != nullptr && node.isInside(popup);
}

#include "uikit/panels/TitleRoom.h"

#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/panels/PanelTitle.h"

namespace {

// In the pixels of pictures: of the button for help, and of the bar.
constexpr float kHelpRoom = 66;
constexpr float kBarHeight = 62;

Node* findTitle(const Node* onPage) {
    for (const Node* page = onPage; page != nullptr; page = page->getParent()) {
        if (Node* title = page->getChildByTag(PanelTitle::kTag)) return title;
    }
    return nullptr;
}

}  // namespace

std::optional<TitleRoom> findTitleRoom() {
    const Node* back = isThingThere(Thing::Close) ? nullptr : findOnStage(Thing::Back);
    Node* title = findTitle(back);
    if (title == nullptr) return {};
    const Point corner = back->toWorld({0, 0});
    const Point other = back->toWorld({back->getWidth(), 0});
    const float help = BMLayout::toUnits(kHelpRoom);
    const float window = BMLayout::size().width;
    const float height = BMLayout::toUnits(kBarHeight);
    const bool isOnRight = corner.x > window / 2;
    // Whoever reads from the right has his way back on the left.
    const float left = isOnRight ? help : std::max(corner.x, other.x);
    const float right = isOnRight ? std::min(corner.x, other.x) : window - help;
    const float foot = BMLayout::size().height - BMLayout::toUnits(kPageTitleDown) - height / 2;
    return TitleRoom{title, {left, foot, right - left, height}};
}

/*
 * Keeps a list of taken rectangles in the window and tests new signs against it. The constructor
 * enters what is covered from the start, seat() adds each sign that found room, and findWay() only
 * looks. Nothing leaves the list, so the order of calls decides who is seen.
 */
#include "uikit/maps/SignRoom.h"

#include <algorithm>

#include "engine/scene/Node.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Turns.h"

namespace {

/// The end of a plate may lie beyond the window; its letters may not.
constexpr float kPlateEnd = 8;
/// Plates side by side touch each other.
constexpr float kEdge = 3;

}  // namespace

SignRoom::SignRoom(const Node* root) : m_vecTaken(getCoveredAreas(root)) {
    const float end = BMLayout::toUnits(kPlateEnd);
    const Size window = BMLayout::size();
    // A block as large as the window stands on either side, moved out by the plate's end, so a
    // sign may stick out that far and no farther.
    take({-window.width - end, 0, window.width, window.height});
    take({window.width + end, 0, window.width, window.height});
    // What is told there goes soon.
    if (isTold(Rank::Level)) take({0, 0, window.width, window.height});
}

bool SignRoom::isFree(Rect area) const {
    return std::ranges::none_of(m_vecTaken, [&area](const Rect& taken) { return overlap(area, taken); });
}

bool SignRoom::seat(const std::vector<Node*>& parts) {
    // All parts are tested before one is entered; otherwise parts of the same sign that overlap
    // would hide each other.
    const bool isSeen = std::ranges::all_of(parts, [this](const Node* part) { return isFree(getAreaInWindow(*part)); });
    const float edge = BMLayout::toUnits(kEdge);
    for (Node* part : parts) {
        part->setVisible(isSeen);
        const Rect area = getAreaInWindow(*part);
        if (isSeen) take({area.x + edge, area.y + edge, area.width - 2 * edge, area.height - 2 * edge});
    }
    return isSeen;
}

std::optional<Point> SignRoom::findWay(Rect sign, Size reach) const {
    const Rect all{sign.x - reach.width, sign.y, sign.width + 2 * reach.width, sign.height + reach.height};
    std::vector<float> aside{0};
    std::vector<float> up{0};
    for (const Rect& taken : m_vecTaken) {
        if (!overlap(taken, all)) continue;
        // Only ways that end flush with a taken edge are tried. A sign from 10 to 30 beside a
        // block from 20 to 50 may move by 40 or by -10.
        aside.insert(aside.end(), {taken.right() - sign.x, taken.x - sign.right()});
        up.push_back(taken.top() - sign.y);
    }
    std::optional<Point> shortest;
    for (const float x : aside) {
        for (const float y : up) {
            const Point way{x, y};
            if (std::abs(x) > reach.width || y < 0 || y > reach.height) continue;
            // Of equally long ways the first found stays.
            if (shortest && shortest->length() <= way.length()) continue;
            if (isFree({sign.x + x, sign.y + y, sign.width, sign.height})) shortest = way;
        }
    }
    return shortest;
}

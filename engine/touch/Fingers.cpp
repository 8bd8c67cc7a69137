#include "engine/touch/Fingers.h"

#include <algorithm>
#include <ranges>

#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"

namespace {

Rect placeOf(const Node& node) {
    return node.getWorldTransform().apply(node.getTouchedPart());
}

Point middleOf(const Rect& area) {
    return {area.x + area.width / 2, area.y + area.height / 2};
}

Rect squareAround(const Rect& place) {
    const Point middle = middleOf(place);
    const float side = getFingerSize();
    return {middle.x - side / 2, middle.y - side / 2, side, side};
}

/// Goes through all there is from the front to the back.
class Search {
public:
    explicit Search(Point place) : m_oPlace(place) {}

    const Node* findBelow(const Node& root) {
        visit(root);
        return m_pBest;
    }

private:
    void visit(const Node& node) {
        // A list hides what lies beside its window.
        if (!node.isVisible() || (node.isClipping() && !node.containsWorldPoint(m_oPlace))) return;
        for (const Ref<Node>& child : std::views::reverse(node.getChildren())) visit(*child);
        if (m_bIsShielded) return;
        if (node.getTouchedPart().width > 0) consider(node, placeOf(node));
        m_bIsShielded = node.isModal() && node.isTouchEnabled();
    }

    void consider(const Node& node, const Rect& place) {
        // What is squeezed to nothing, as a window about to open, can't be hit.
        if (place.width <= 0 || place.height <= 0) return;
        const bool isOnIt = node.isTouchedAt(m_oPlace);
        const bool isInSquare = squareAround(place).contains(m_oPlace);
        if (!isOnIt && !isInSquare) return;
        const Point nearest{std::clamp(m_oPlace.x, place.x, place.right()),
                            std::clamp(m_oPlace.y, place.y, place.top())};
        const float distance = isOnIt ? 0 : (m_oPlace - nearest).length();
        // What is large has room enough elsewhere.
        const bool isNearer = isInSquare && distance < m_fDistance && !isGround(node, place);
        if (m_pBest != nullptr && !isNearer) return;
        m_pBest = &node;
        m_fDistance = distance;
    }

    /// Whether what was found stands on it, as buttons do on a row or over a map, and is no neighbour.
    bool isGround(const Node& node, const Rect& place) const {
        const auto isOnMap = [](const Node& one) { return dynamic_cast<const Sprite*>(&one) != nullptr; };
        return place.contains(middleOf(placeOf(*m_pBest))) || (isOnMap(node) && !isOnMap(*m_pBest));
    }

    const Point m_oPlace;
    const Node* m_pBest = nullptr;
    float m_fDistance = 0;
    bool m_bIsShielded = false;
};

}  // namespace

float getFingerSize() {
    constexpr float kOnPhone = 60;
    constexpr float kPhone = 640;
    return stage().size().width * kOnPhone / kPhone;
}

bool isTapped(const Node& node, Point place) {
    return node.isTouchedAt(place) || (squareAround(placeOf(node)).contains(place) && findTapped(place) == &node);
}

const Node* findTapped(Point place) {
    const Scene* scene = stage().getScene();
    return scene != nullptr ? Search(place).findBelow(*scene) : nullptr;
}

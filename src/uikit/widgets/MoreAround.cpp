/*
 * Veils the edges of a list beyond which more of it lies. The node is a child of the list and
 * holds one veil for an upright list, or two with arrows for a sideways one. At each drawing it
 * reads the list's offset and draws the veils itself, each as dense as that offset asks, so nobody
 * has to tell it of scrolling.
 */
#include "uikit/widgets/MoreAround.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Ground.h"

namespace {

// In the pixels of pictures.
constexpr float kVeil = 44;
constexpr float kArrowIn = 18;
constexpr float kDensest = 0.9f;

// The veil is made as a level strip and then turned about its middle. For a side edge the length
// is therefore the list's height.
Ref<Node> makeVeil(std::string_view picture, float length, float turn, Point place) {
    const Ref<Node> veil = NineSlice::create(picture, {length, BMLayout::toUnits(kVeil)});
    if (veil == nullptr) return nullptr;
    veil->setRotation(turn);
    veil->setPosition(place);
    return veil;
}

}  // namespace

MoreAround* MoreAround::addTo(ScrollView& list, std::string_view veil) {
    const bool isWide = list.getDirection() == Direction::Horizontal;
    return list.add(make<MoreAround>(list.getContentSize(), isWide, veil), {.z = 1});
}

void MoreAround::setGround(const Color& color) {
    for (const Ref<Node>& veil : m_arrVeils) {
        if (veil != nullptr) veil->setColor(color);
    }
}

bool MoreAround::init(Size size, bool isWide, std::string_view veil) {
    setContentSize(size);
    m_bIsWide = isWide;
    const float half = BMLayout::toUnits(kVeil) / 2;
    if (!isWide) {
        m_arrVeils[0] = makeVeil(veil, size.width, 180, {size.width / 2, size.height - half});
        return true;
    }
    m_arrVeils[0] = makeVeil(veil, size.height, 90, {half, size.height / 2});
    m_arrVeils[1] = makeVeil(veil, size.height, -90, {size.width - half, size.height / 2});
    constexpr const char* kArrows[] = {"mainBg/zjmzuojiantou02.png", "mainBg/zjmyoujiantou02.png"};
    for (int side = 0; side < 2; ++side) {
        if (m_arrVeils[side] == nullptr) continue;
        // The arrow is a child of its veil and fades with it. Its turn undoes that of the veil,
        // -90 against 90, so the picture stands as it was painted.
        m_arrVeils[side]
            ->add(createGround(kArrows[side]),
                  {.at = m_arrVeils[side]->at(0.5f, BMLayout::toUnits(kArrowIn) / (2 * half))})
            ->setRotation(side == 0 ? -90.0f : 90.0f);
    }
    return true;
}

void MoreAround::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const auto* list = dynamic_cast<const ScrollView*>(getParent());
    if (list == nullptr) return;
    // A keyboard makes it lower.
    if (!m_bIsWide && m_arrVeils[0] != nullptr)
        m_arrVeils[0]->setPositionY(list->getHeight() - BMLayout::toUnits(kVeil) / 2);
    const Point offset = list->getOffset();
    // How much is hidden past each edge. Sideways, a list 400 wide with a container of 1000 and an
    // offset of -100 hides 100 on the left and 1000 - 100 - 400 = 500 on the right. Upright, the
    // first value is the distance from the top position, and the second has no veil to use it.
    const float beyond[] = {m_bIsWide ? -offset.x : offset.y - list->getTopOffset().y,
                            list->getContainer()->getWidth() + offset.x - list->getWidth()};
    for (int side = 0; side < 2; ++side) {
        // Where cards begin on the right, more of them lie to the left.
        const Ref<Node>& veil = m_arrVeils[m_bIsWide && isMirrored(*list) ? 1 - side : side];
        if (veil == nullptr) continue;
        // The veil thickens over the first toUnits(44) of hidden content: half of that gives a
        // share of 0.5 and, with kDensest, an opacity of 0.45. A list pulled past its end gives a
        // negative value, which counts as 0.
        const float share = std::clamp(beyond[side] / BMLayout::toUnits(kVeil), 0.0f, 1.0f);
        veil->visit(renderer, toWorld, opacity * kDensest * share);
    }
}

/*
 * Draws a picture as three by three parts, so that only the middle stripes stretch with the node.
 * Both the picture and the node are cut along each axis, and a PictureMesh collects the matching
 * parts and draws them together.
 */
#include "engine/visuals/NineSlice.h"

#include <array>

#include "engine/render/Pictures.h"
#include "engine/scene/Mirror.h"
#include "engine/visuals/PictureMesh.h"

namespace {

/// Where the three stripes of one axis begin and end. Corners that don't fit shrink until they meet.
std::array<float, 4> cuts(float length, float first, float last) {
    const float sum = first + last;
    // Corners of 30 and 50 on a length of 40 shrink by half to 15 and 25, which leaves nothing
    // between them.
    const float shrink = sum > length && sum > 0 ? length / sum : 1;
    return {0, first * shrink, length - last * shrink, length};
}

}  // namespace

Ref<NineSlice> NineSlice::create(std::string_view picture) {
    return create(pictures().find(picture));
}

Ref<NineSlice> NineSlice::create(std::string_view picture, Size size) {
    auto slice = create(picture);
    // An empty node stands in for the missing picture; the overload with insets relies on it and
    // sets them without a check.
    if (slice == nullptr) return make<NineSlice>(size);
    slice->setContentSize(size);
    return slice;
}

Ref<NineSlice> NineSlice::create(std::string_view picture, Size size, const Insets& insets) {
    auto slice = create(picture, size);
    slice->setInsets(insets);
    return slice;
}

Ref<NineSlice> NineSlice::create(const Ref<SpriteFrame>& frame) {
    return make<NineSlice>(frame);
}

bool NineSlice::init(const Ref<SpriteFrame>& frame) {
    if (frame == nullptr) return false;
    m_pFrame = frame;
    const Size size = frame->getSize();
    m_oInsets = {size.width / 3, size.height / 3, size.width / 3, size.height / 3};
    return init(size);
}

bool NineSlice::init(Size size) {
    setAnchor({0.5f, 0.5f});
    setContentSize(size);
    return Node::init();
}

void NineSlice::setFrame(const Ref<SpriteFrame>& frame) {
    // Null keeps the former picture.
    if (frame != nullptr) m_pFrame = frame;
}

void NineSlice::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    if (m_pFrame == nullptr || !renderer.isInSight(Rect{0, 0, getWidth(), getHeight()}, toWorld)) return;
    const Size picture = m_pFrame->getSize();
    const auto x = cuts(picture.width, m_oInsets.left, m_oInsets.right);
    const auto y = cuts(picture.height, m_oInsets.bottom, m_oInsets.top);
    // The node's corners come from the picture's cuts, not from the raw insets, so insets too
    // large for the picture are already shrunk. A picture 30 wide with insets of 10 on a width of
    // 100 is cut at 10 and 20, the node at 10 and 90.
    const auto toX = cuts(getWidth(), x[1], picture.width - x[2]);
    const auto toY = cuts(getHeight(), y[1], picture.height - y[2]);
    PictureMesh mesh(*m_pFrame, m_pFrame->hasSides() ? turnSides(*this, toWorld) : toWorld, faded(getColor(), opacity));
    for (size_t row = 0; row < 3; ++row) {
        for (size_t column = 0; column < 3; ++column) {
            mesh.add({x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]},
                     {toX[column], toY[row], toX[column + 1] - toX[column], toY[row + 1] - toY[row]});
        }
    }
    mesh.draw(renderer, getBlend());
}

Ref<Node> NineSlice::copyAlone() const {
    // Made from the size alone, since init with a frame would reset the size and the insets to
    // those of the picture.
    auto copy = make<NineSlice>(getContentSize());
    copy->m_pFrame = m_pFrame;
    copy->m_oInsets = m_oInsets;
    return copy;
}

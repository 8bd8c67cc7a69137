/*
 * Cuts the part of a picture that the percentage asks for and hands it to a PictureMesh. Both
 * factories end in init, which refuses a missing frame, and setFrame ignores null, so draw can
 * rely on a frame being there. The percentage is merely stored; the geometry is worked out anew at
 * each draw, as one rectangle for a fill from the left or as up to four clipped slices for a
 * clockwise one.
 */
#include "engine/visuals/ProgressBar.h"

#include <numbers>

#include "engine/render/Pictures.h"
#include "engine/scene/Mirror.h"
#include "engine/visuals/PictureMesh.h"

namespace {

/// What of a convex shape lies on the right of a line through the centre that points so far clockwise from the top.
std::vector<Point> rightOf(const std::vector<Point>& shape, Point centre, float angle) {
    // With y upwards the line points along (sin, cos), and a quarter turn to its right is (cos,
    // -sin). Angle 0 gives (1, 0), so the right half is kept.
    const Point outward{std::cos(angle), -std::sin(angle)};
    const auto distance = [&](Point p) { return (p.x - centre.x) * outward.x + (p.y - centre.y) * outward.y; };
    std::vector<Point> kept;
    for (size_t i = 0; i < shape.size(); ++i) {
        const Point here = shape[i];
        const Point next = shape[(i + 1) % shape.size()];
        const float from = distance(here);
        const float to = distance(next);
        if (from >= 0) kept.push_back(here);
        // Both signs are strict: a corner on the line was already kept above and must not come
        // twice, and from - to can't be zero. With from 3 and to -1 the cut lies 3/4 of the way to
        // the next corner.
        if ((from > 0 && to < 0) || (from < 0 && to > 0)) kept.push_back(here + (next - here) * (from / (from - to)));
    }
    return kept;
}

}  // namespace

Ref<ProgressBar> ProgressBar::create(std::string_view picture, Fill fill) {
    return create(pictures().find(picture), fill);
}

Ref<ProgressBar> ProgressBar::create(const Ref<SpriteFrame>& frame, Fill fill) {
    return make<ProgressBar>(frame, fill);
}

bool ProgressBar::init(const Ref<SpriteFrame>& frame, Fill fill) {
    if (frame == nullptr) return false;
    m_eFill = fill;
    setAnchor({0.5f, 0.5f});
    setFrame(frame);
    return Node::init();
}

void ProgressBar::setPercent(float percent) {
    // NaN fails the comparison and gives 0 too.
    m_fPercent = percent > 0 ? std::min(percent, 100.0f) : 0;
}

void ProgressBar::setFrame(const Ref<SpriteFrame>& frame) {
    if (frame == nullptr) return;
    m_pFrame = frame;
    setContentSize(frame->getSize());
}

void ProgressBar::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    PictureMesh mesh(*m_pFrame, toWorld, faded(getColor(), opacity));
    const Size size = m_pFrame->getSize();
    const float share = m_fPercent / 100;
    if (m_eFill == Fill::FromLeft) {
        // Mirrored, 30 percent of a width of 200 shows 140 to 200, the right end.
        const float empty = isMirrored(*this) ? size.width * (1 - share) : 0;
        const Rect filled{empty, 0, size.width * share, size.height};
        mesh.add(filled, filled);
    } else {
        const Rect all = m_pFrame->getTrimmedRect();
        const std::vector<Point> corners{
            {all.x, all.y}, {all.right(), all.y}, {all.right(), all.top()}, {all.x, all.top()}};
        // The middle of the untrimmed picture, so uneven trimming doesn't shift the point the
        // slices turn about.
        const Point centre{size.width / 2, size.height / 2};
        // A slice of at most a quarter is what lies between two lines.
        constexpr float kQuarter = std::numbers::pi_v<float> / 2;
        const float end = share * 4 * kQuarter;
        for (int quarter = 0; quarter < 4; ++quarter) {
            const float from = static_cast<float>(quarter) * kQuarter;
            const float to = std::min(from + kQuarter, end);
            // The end line turned by half a circle keeps what lies left of it. At 30 percent the
            // end is at 108 degrees: one slice from 0 to 90, one from 90 to 108, and the last two
            // quarters are skipped.
            if (to > from) mesh.add(rightOf(rightOf(corners, centre, from), centre, to - 2 * kQuarter));
        }
    }
    mesh.draw(renderer, getBlend());
}

Ref<Node> ProgressBar::copyAlone() const {
    auto copy = create(m_pFrame, m_eFill);
    copy->m_fPercent = m_fPercent;
    return copy;
}

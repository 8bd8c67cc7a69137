/*
 * Finds how far points are from the nearest body, for one rectangle of the picture. Placed tells
 * once where a body may be seen; Near then picks the bodies and shapes that matter for its
 * rectangle, and distance() goes through these alone, several points at a time. Boxes around parts
 * and pieces spare it shapes that can't change the result.
 */
#include "sandbox/painter/sculpture/Near.h"

namespace sculpture {

bool isAny(Marks marks) {
    int32_t any = 0;
    for (int i = 0; i < kLanes; ++i) any |= marks[i];
    return any != 0;
}

namespace {

/// Two surfaces that melt into each other where they are nearly as far.
Lanes melted(Lanes a, Lanes b, float melt) {
    const Lanes nearest = least(a, b);
    // Without melt the division below would be by zero.
    if (melt <= 0) return nearest;
    const Lanes alike = most(melt - most(a - b, b - a), lanes(0));
    // Surfaces that are equally far bulge by a quarter of the melt: 8 brings them nearer by 2.
    // Once they differ by the melt or more, nothing changes.
    return nearest - alike * alike * (0.25f / melt);
}

bool touches(const Rect& a, const Rect& b) {
    return a.right() > b.x && a.x < b.right() && a.top() > b.y && a.y < b.top();
}

/// Whether one of the places is so near to a box.
bool isWithin(const Vector& middle, const Vector& half, const Spots& at, Lanes limit) {
    const auto beyond = [](Lanes from, float reach) { return most(size(from) - reach, lanes(0)); };
    const Lanes x = beyond(at.x - middle.x, half.x);
    const Lanes y = beyond(at.y - middle.y, half.y);
    const Lanes z = beyond(at.z - middle.z, half.z);
    // A limit below 0 would turn positive when squared, and let in points outside the box.
    const Lanes reach = most(limit, lanes(0));
    return isAny(x * x + y * y + z * z <= reach * reach);
}

}  // namespace

Placed::Placed(const Body& whose) : body(&whose) {
    float melt = 0;
    for (auto shape = whose.shapes.rbegin(); shape != whose.shapes.rend(); ++shape) {
        // Later shapes can still swell earlier ones, so going backwards gathers the largest melt
        // that follows. Only added shapes widen the area, as the others just take away.
        melt = std::max(melt, shape->melt);
        if (shape->joining != Shape::Joining::Add) continue;
        area = area.width > 0 ? area.united(shape->seen(melt)) : shape->seen(melt);
    }
}

bool Near::Piece::counts(const Spots& at, Lanes far, Lanes nearest) const {
    switch (shape->joining) {
        case Shape::Joining::Add:
            return isWithin(shape->middle, shape->reach, at, least(nearest, far) + melt);
        case Shape::Joining::Carve:
            // Carving moves the surface away, so it can be skipped where the part is too far
            // already. Deep inside, a cut matters from further off: at -5 with a melt of 2, within
            // 7.
            return isAny(far < nearest + melt) && isWithin(shape->middle, shape->reach, at, shape->melt - far);
        case Shape::Joining::Keep:
            break;
    }
    // Keeping cuts most where its shape is far away, so no box can rule it out.
    return isAny(far < nearest + melt);
}

void Near::Part::surround(std::span<const Piece> pieces) {
    Vector low{kFar, kFar, kFar};
    Vector high = -low;
    for (const Piece& piece : pieces) {
        if (!piece.isAdded()) continue;
        const Vector more = piece.shape->reach + Vector{piece.melt, piece.melt, piece.melt};
        const Vector from = piece.shape->middle - more;
        const Vector to = piece.shape->middle + more;
        low = {std::min(low.x, from.x), std::min(low.y, from.y), std::min(low.z, from.z)};
        high = {std::max(high.x, to.x), std::max(high.y, to.y), std::max(high.z, to.z)};
    }
    middle = (low + high) * 0.5f;
    reach = (high - low) * 0.5f;
}

Near::Near(const std::vector<Placed>& bodies, const Rect& part) {
    for (const Placed& placed : bodies)
        if (touches(placed.area, part)) choose(*placed.body, part);
}

void Near::choose(const Body& body, const Rect& part) {
    // Distances to a ball that isn't round are told too short, so that it melts into others from further away. If it
    // came and went there, their surface would have seams.
    constexpr float kFurther = 1.6f;
    Part chosen{&body, m_vPieces.size()};
    bool isThere = false;
    float melt = 0;
    // The last shapes tell how far those before them matter.
    for (auto shape = body.shapes.rbegin(); shape != body.shapes.rend(); ++shape) {
        melt = std::max(melt, shape->melt);
        const float felt = shape->form == Shape::Form::Ball ? kFurther * melt : melt;
        const bool matters = touches(shape->seen(felt), part);
        // Points into the body's shapes, which have to outlive this and stay where they are.
        if (matters) m_vPieces.push_back({&*shape, felt});
        if (shape->joining == Shape::Joining::Add) isThere |= matters;
        // What came before is cut away in this whole rectangle, so earlier shapes needn't be
        // looked at.
        if (shape->joining == Shape::Joining::Keep && !matters) break;
    }
    if (!isThere) {
        // Takes back cuts that were gathered with nothing to cut.
        m_vPieces.resize(chosen.first);
        return;
    }
    chosen.count = m_vPieces.size() - chosen.first;
    const std::span<Piece> pieces = std::span(m_vPieces).subspan(chosen.first);
    // Back to the order in which they were made, since a cut acts just on what came before it.
    std::reverse(pieces.begin(), pieces.end());
    for (const Piece& piece : pieces) {
        if (!piece.isAdded()) continue;
        m_fTop = std::max(m_fTop, piece.shape->middle.z + piece.shape->reach.z + piece.melt);
        m_fBottom = std::min(m_fBottom, piece.shape->middle.z - piece.shape->reach.z);
    }
    chosen.surround(pieces);
    m_vParts.push_back(chosen);
}

Lanes Near::distance(const Spots& at, Lanes limit, Marks* whose) const {
    Lanes nearest = limit;
    for (size_t i = 0; i < m_vParts.size(); ++i) {
        if (!isWithin(m_vParts[i].middle, m_vParts[i].reach, at, nearest)) continue;
        const Lanes far = distance(m_vParts[i], at, nearest);
        // Has to come before `nearest` shrinks, or no point would be nearer. Where nothing beats
        // the limit, `whose` keeps what the caller put there.
        if (whose != nullptr) *whose = far < nearest ? Marks{} + static_cast<int32_t>(i) : *whose;
        nearest = least(nearest, far);
    }
    return nearest;
}

Lanes Near::distance(const Part& part, const Spots& at, Lanes nearest) const {
    Lanes far = lanes(kFar);
    for (const Piece& piece : std::span(m_vPieces).subspan(part.first, part.count)) {
        const Shape& shape = *piece.shape;
        if (!piece.counts(at, far, nearest)) continue;
        const Lanes next = sculpture::distance(shape, at);
        switch (shape.joining) {
            case Shape::Joining::Add:
                far = melted(far, next, shape.melt);
                break;
            case Shape::Joining::Carve:
                // Turned inside out, melting cuts: 5 deep in the body and 2 deep in the cutter,
                // without melt, gives -least(5, -2) = 2, which is outside.
                far = -melted(-far, next, shape.melt);
                break;
            case Shape::Joining::Keep:
                far = -melted(-far, -next, shape.melt);
                break;
        }
    }
    return far;
}

}  // namespace sculpture

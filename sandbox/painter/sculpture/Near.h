#pragma once

#include <span>
#include <vector>

#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

/// Whether something is so, for several places at once.
using Marks = int32_t __attribute__((vector_size(kLanes * sizeof(int32_t))));
bool isAny(Marks marks);

inline constexpr float kFar = 1e9f;
/// As a limit, for places that nobody asks for.
inline constexpr float kNowhere = -1e4f;

/// A body, and the part of the picture where it may be.
struct Placed {
    explicit Placed(const Body& whose);

    const Body* body;
    Rect area;
};

/// What of all bodies matters in a part of the picture.
class Near {
public:
    Near(const std::vector<Placed>& bodies, const Rect& part);

    bool isEmpty() const { return m_vParts.empty(); }
    float top() const { return m_fTop; }
    float bottom() const { return m_fBottom; }

    /// How far the places are from all surfaces, and whose is the nearest; the limit where nothing is nearer. The less
    /// it is, the sooner this is known.
    Lanes distance(const Spots& at, Lanes limit, Marks* whose = nullptr) const;
    const Body& body(int index) const { return *m_vParts[static_cast<size_t>(index)].body; }

private:
    struct Piece {
        const Shape* shape;
        /// How far from its surface it may still change that of others.
        float melt;

        bool isAdded() const { return shape->joining == Shape::Joining::Add; }
        /// Whether it may change how far one of the places is, of which is known how far they are from the shapes
        /// before it, and from other bodies.
        bool counts(const Spots& at, Lanes far, Lanes nearest) const;
    };
    struct Part {
        /// A box around all that is there.
        void surround(std::span<const Piece> pieces);

        const Body* body;
        /// Where its pieces are among those of all parts.
        size_t first;
        size_t count = 0;
        /// Of a box around it, and half of what that measures.
        Vector middle = {};
        Vector reach = {};
    };

    void choose(const Body& body, const Rect& part);
    /// Right where it is less than what is the nearest yet.
    Lanes distance(const Part& part, const Spots& at, Lanes nearest) const;

    std::vector<Part> m_vParts;
    std::vector<Piece> m_vPieces;
    float m_fTop = -kFar;
    float m_fBottom = kFar;
};

}  // namespace sculpture

#pragma once

#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/figures/Looks.h"

namespace figure {

/// What makes a face somebody's own: by how many units it differs from a plain one, and what is a share of it.
struct Features {
    float brow = 0;
    float cheeks = 0;
    float jaw = 0;
    float chin = 0;
    float eyes = 1;
    /// How far the eyes' outer ends rise.
    float slant = 0;
    float brows = 1;
    /// How far the upper lids hang over them.
    float lids = 0;
    float noseLength = 0;
    float noseBreadth = 0;
    /// How far the nose is bent outwards; a turned up one is bent inwards.
    float hook = 0;
    float mouth = 1;
    float lips = 1;
};

/// A head in space, 100 units high, that turns and nods. Places are told as they are seen from the front: x from its
/// middle to the right, y from its eyes down, z towards us. They come out in the 100 by 100 units of its picture.
class Skull {
public:
    explicit Skull(const Looks& looks);

    const Features& features() const { return m_oFeatures; }
    /// How far it is turned to the right, from -1 to 1.
    float turn() const { return m_fSine; }
    /// A place in space.
    Point at(float x, float y, float z) const;
    /// A place on the face, or so far above it.
    Point on(float x, float y, float over = 0) const;
    /// A place in the hair or on a hat, so far above the head; below the cheeks it hangs straight down.
    Point around(float x, float y, float over) const;
    /// Where the head ends for us, on its left (-1) or right (1).
    Point edge(float side, float y, float over = 0) const;
    /// A place of its surface in the units of its picture, with how near it is to us.
    struct Spot {
        Point at;
        float near;
    };
    /// How wide it is at a height, from the middle to its side.
    float halfWidth(float y) const { return sliceAt(y).width; }
    /// So many degrees from the front to the right, and so far above the skin.
    Spot spot(float degrees, float y, float over) const;
    /// The face from one temple over the chin to the other, and back over the crown.
    std::vector<Point> outline() const;
    /// A part of a band around the head; degrees from the front to the right.
    std::vector<Point> band(float y, float over, float from, float to, float rise = 0) const;
    /// A place on such a band.
    Point onBand(float y, float over, float degrees, float rise = 0) const;
    /// As much of a band as we see.
    std::vector<Point> band(float y, float over, float rise = 0) const;

private:
    struct Slice {
        float y;
        float width;
        float depth;
        float forward;
    };
    Slice sliceAt(float y) const;

    Features m_oFeatures;
    std::vector<Slice> m_vSlices;
    /// How clearly they stand out of the outline.
    float m_fBones;
    float m_fSine;
    float m_fCosine;
    float m_fNodSine;
    float m_fNodCosine;
};

}  // namespace figure

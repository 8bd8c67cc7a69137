#pragma once

#include <vector>

#include "sandbox/painter/sculpture/Space.h"

namespace sculpture {

/// What a flat limb measures somewhere: half its width and half its thickness. Its broad side looks to its front.
struct Section {
    Vector at;
    Vector front;
    float width = 1;
    float thick = 0.5f;

    Section operator+(const Section& other) const {
        return {at + other.at, front + other.front, width + other.width, thick + other.thick};
    }
    Section operator*(float by) const { return {at * by, front * by, width * by, thick * by}; }
};

/// A flat limb that bends once: it leaves its start towards a place, and comes from there to its end.
struct Bow {
    Section from;
    Section over;
    Section to;

    Section at(float share) const;
    Vector way(float share) const;
    /// Which share of it is the nearest to a place.
    float nearest(const Vector& place) const;
};

/// Of something round, which narrows evenly on its way through all places.
std::vector<Section> roundSections(const std::vector<Vector>& through, float radius, float endRadius);

/// Bows that lead softly through all sections.
std::vector<Bow> bowsThrough(const std::vector<Section>& sections);

}  // namespace sculpture

/*
 * Handles limbs as quadratic Bézier curves whose points also carry front, width and thickness. A
 * list of sections becomes a chain of such bows, which can then be asked for a point, a direction
 * or the share nearest to a place.
 */
#include "sandbox/painter/sculpture/Bow.h"

namespace sculpture {

// The weights add up to 1, as 0.25, 0.5 and 0.25 in the middle. Fronts are blended too and need
// not have length 1.
Section Bow::at(float share) const {
    const float rest = 1 - share;
    return from * (rest * rest) + over * (2 * share * rest) + to * (share * share);
}

Vector Bow::way(float share) const {
    return (over.at - from.at).towards(to.at - over.at, share) * 2;
}

float Bow::nearest(const Vector& place) const {
    const Vector chord = to.at - from.at;
    const Vector bend = (to.at + from.at - over.at * 2) * 2;
    // Starts from the straight line between the ends, which therefore must not coincide, and
    // improves the share by three steps of Newton's method.
    float share = std::clamp((place - from.at).dot(chord) / chord.dot(chord), 0.0f, 1.0f);
    for (int i = 0; i < 3; ++i) {
        const Vector off = place - at(share).at;
        const Vector here = way(share);
        // The floor keeps the divisor positive on the inside of a sharp bend, where a step would
        // otherwise leap or go the wrong way.
        const float steep = std::max(here.dot(here) - off.dot(bend), 0.25f * here.dot(here));
        share = std::clamp(share + off.dot(here) / steep, 0.0f, 1.0f);
    }
    return share;
}

// Needs two places or more, as it divides by their number less one. Three places from 2 to 1 get
// 2, 1.5 and 1.
std::vector<Section> roundSections(const std::vector<Vector>& through, float radius, float endRadius) {
    std::vector<Section> sections;
    for (size_t i = 0; i < through.size(); ++i) {
        const float wide = between(radius, endRadius, static_cast<float>(i) / static_cast<float>(through.size() - 1));
        sections.push_back({through[i], {0, 0, 1}, wide, wide});
    }
    return sections;
}

// Needs at least two sections. Two give one straight bow; otherwise there is one less at either
// end, so five give three.
std::vector<Bow> bowsThrough(const std::vector<Section>& sections) {
    const size_t last = sections.size() - 1;
    if (last == 1) return {{sections[0], (sections[0] + sections[1]) * 0.5f, sections[1]}};
    // Each bow bends at one section; they meet halfway.
    std::vector<Section> bends = sections;
    const auto bow = [&](size_t i) {
        return Bow{i == 1 ? bends[0] : (bends[i - 1] + bends[i]) * 0.5f, bends[i],
                   i == last - 1 ? bends[last] : (bends[i] + bends[i + 1]) * 0.5f};
    };
    // It passes a section earlier where that is nearer to the one before.
    const auto passing = [&](size_t i) {
        const float before = (sections[i].at - sections[i - 1].at).length() * (i == 1 ? 2.0f : 1.0f);
        const float after = (sections[i + 1].at - sections[i].at).length() * (i == last - 1 ? 2.0f : 1.0f);
        return std::clamp(before / (before + after), 0.25f, 0.75f);
    };
    // What bends there misses it, unless it is bent further.
    constexpr int kTimes = 8;
    for (int time = 0; time < kTimes; ++time) {
        for (size_t i = 1; i < last; ++i) {
            const float share = passing(i);
            const Section missed = sections[i] + bow(i).at(share) * -1;
            // A bend moves its bow by 2 * share * (1 - share), so a bend near an end must be moved
            // further; at 0.5 the factor is 1.5. Neighbours share halfway points and disturb each
            // other, hence the repeated rounds.
            bends[i] = bends[i] + missed * (0.375f / (share * (1 - share)));
        }
    }
    std::vector<Bow> bows;
    for (size_t i = 1; i < last; ++i) bows.push_back(bow(i));
    return bows;
}

}  // namespace sculpture

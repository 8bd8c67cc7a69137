#include "sandbox/painter/sculpture/Locks.h"

namespace sculpture {

namespace {

constexpr Vector kSkull{0, 3.6f, -1.2f};
constexpr Vector kSkullSize{7.5f, 8.1f, 9.2f};

/// What is broad in its first half and ends in a tip.
float fullness(float root, float taper, float share) {
    return between(root, 1, rise(0, 0.4f, share)) * std::max(0.06f, 1 - std::pow(share, taper));
}

std::vector<Section> sectionsOf(const Lock& lock) {
    const std::vector<Vector>& through = lock.through;
    const size_t last = through.size() - 1;
    std::vector<Section> sections;
    for (size_t i = 0; i <= last; ++i) {
        const Vector here = through[i];
        const Vector way = (through[std::min(i + 1, last)] - through[i > 0 ? i - 1 : 0]).unit();
        const bool isTold = lock.front.length() > 0;
        const Vector out = isTold ? lock.front : here - Vector{0, std::min(here.y, kSkull.y), kSkull.z};
        const float share = static_cast<float>(i) / static_cast<float>(last);
        // It rises flat out of the skin.
        sections.push_back({here, (out - way * out.dot(way)).unit(),
                            lock.width * fullness(lock.root, lock.taper, share),
                            lock.thick * fullness(0.25f, lock.taper, share)});
    }
    return sections;
}

/// Tells which hair of a lock is somewhere.
class Strands {
public:
    struct Hair {
        /// From one edge at -1 to the other at 1.
        float across = 0;
        /// From the root at 0 to the tip at 1.
        float along = 0;
        Vector way;
        Vector front;
        /// Half of what the lock measures there.
        float width = 0;
    };

    explicit Strands(std::vector<Bow> bows) : m_vBows(std::move(bows)) {}

    Hair at(const Vector& place) const {
        float nearest = 1e9f;
        Hair hair;
        for (size_t i = 0; i < m_vBows.size(); ++i) {
            const Bow& bow = m_vBows[i];
            const float share = bow.nearest(place);
            const Section section = bow.at(share);
            const Vector off = place - section.at;
            const float far = off.dot(off);
            if (far >= nearest) continue;
            nearest = far;
            const Vector way = bow.way(share);
            hair = {off.dot(way.cross(section.front).unit()) / section.width,
                    (static_cast<float>(i) + share) / static_cast<float>(m_vBows.size()), way.unit(),
                    section.front.unit(), section.width};
        }
        return hair;
    }

private:
    std::vector<Bow> m_vBows;
};

}  // namespace

Vector aboveSkull(const Vector& towards, float high) {
    const Vector way = towards.unit();
    return kSkull + way * kSkullSize + way * high;
}

float strand(float across, float seed) {
    return 0.5f + 0.22f * std::sin(7 * across + seed) + 0.18f * std::sin(17 * across + 2.3f * seed) +
           0.1f * std::sin(37 * across + 5.1f * seed);
}

void lock(Sculpture& sculpture, const Place& place, const Ink& ink, const Lock& lock) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(ink.middle)});
    const std::vector<Section> sections = sectionsOf(lock);
    Chisel(body).add(0.5f).strap(sections);
    // Each has strands of its own.
    const Vector root = lock.through.front();
    const float seed = 3 * root.x + 2 * root.y + 5 * root.z + lock.through.back().x;
    const auto strands = std::make_shared<const Strands>(bowsThrough(sections));
    const auto strandAt = [strands, seed](const Strands::Hair& hair) {
        // They come and go, and at the edges and the tip they are too fine to be told apart.
        const float seen = rise(0.2f, 1, hair.width) * rise(1, 0.6f, std::abs(hair.across)) *
                           (0.65f + 0.35f * std::sin(9 * hair.along + 3 * hair.across + seed));
        return between(0.5f, strand(hair.across + 0.1f * std::sin(5 * hair.along + seed), seed), seen);
    };
    body.relief = [strands, strandAt, depth = 0.055f * lock.width](const Vector& at) {
        return depth * strandAt(strands->at(at));
    };
    body.dye = [strands, strandAt, rough = lock.rough, light = colour(ink.light), dark = colour(ink.dark)](
                   const Vector& at, Stuff& stuff) {
        const Strands::Hair hair = strands->at(at);
        const float high = strandAt(hair);
        const float isShaded = 0.18f + 0.3f * rise(0.55f, 0.1f, high) + 0.4f * rise(0.3f, 0, hair.along);
        stuff.colour = stuff.colour.towards(light, 0.2f * rise(0.5f, 0.9f, high) + 0.15f * hair.along)
                           .towards(dark, std::min(isShaded, 0.8f));
        stuff.grain = hair.way - hair.front * rough + Vector{0, 0.2f * (high - 0.5f), 0};
    };
}

}  // namespace sculpture

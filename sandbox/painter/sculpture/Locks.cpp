#include "sandbox/painter/sculpture/Locks.h"

namespace sculpture {

namespace {

constexpr Vector kSkull{0, 3.6f, -1.2f};
constexpr Vector kSkullSize{7.5f, 8.1f, 9.2f};

/// What is broad in its first half and ends in a tip.
float fullness(float root, float share) {
    return between(root, 1, rise(0, 0.4f, share)) * std::max(0.06f, 1 - share * share * share);
}

std::vector<Section> sectionsOf(const Lock& lock) {
    const int pieces = 2 * (static_cast<int>(lock.through.size()) - 1);
    const auto at = [&](float piece) {
        return onWay(lock.through, std::clamp(piece / static_cast<float>(pieces), 0.0f, 1.0f));
    };
    std::vector<Section> sections;
    for (int i = 0; i <= pieces; ++i) {
        const auto piece = static_cast<float>(i);
        const Vector here = at(piece);
        const Vector way = (at(piece + 0.5f) - at(piece - 0.5f)).unit();
        const bool isTold = lock.front.length() > 0;
        const Vector out = isTold ? lock.front : here - Vector{0, std::min(here.y, kSkull.y), kSkull.z};
        const float share = piece / static_cast<float>(pieces);
        // It rises flat out of the skin.
        sections.push_back({here, (out - way * out.dot(way)).unit(), lock.width * fullness(lock.root, share),
                            lock.thick * fullness(0.25f, share)});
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
        /// Half of what the lock measures there.
        float width = 0;
    };

    explicit Strands(std::vector<Section> sections) : m_vSections(std::move(sections)) {}

    Hair at(const Vector& place) const {
        float nearest = 1e9f;
        Hair hair;
        for (size_t i = 1; i < m_vSections.size(); ++i) {
            const Section& from = m_vSections[i - 1];
            const Section& to = m_vSections[i];
            const Vector way = to.at - from.at;
            const Vector by = place - from.at;
            const float share = std::clamp(by.dot(way) / way.dot(way), 0.0f, 1.0f);
            const Vector off = by - way * share;
            const float far = off.dot(off);
            if (far >= nearest) continue;
            nearest = far;
            const Vector side = way.cross(from.front.towards(to.front, share)).unit();
            const float width = between(from.width, to.width, share);
            hair = {off.dot(side) / width,
                    (static_cast<float>(i - 1) + share) / static_cast<float>(m_vSections.size() - 1),
                    wayAt(i - 1).towards(wayAt(i), share), width};
        }
        return hair;
    }

private:
    Vector wayAt(size_t index) const {
        const size_t last = m_vSections.size() - 1;
        return (m_vSections[std::min(index + 1, last)].at - m_vSections[index > 0 ? index - 1 : 0].at).unit();
    }

    std::vector<Section> m_vSections;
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
    std::vector<Section> sections = sectionsOf(lock);
    Chisel(body).strap(sections);
    // Each has strands of its own.
    const Vector root = lock.through.front();
    const float seed = 3 * root.x + 2 * root.y + 5 * root.z + lock.through.back().x;
    const auto strands = std::make_shared<const Strands>(std::move(sections));
    const auto strandAt = [strands, seed](const Strands::Hair& hair) {
        // Near the tip they are too fine to be told apart.
        return between(0.5f, strand(hair.across + 0.1f * std::sin(5 * hair.along + seed), seed),
                       rise(0.2f, 1, hair.width));
    };
    body.relief = [strands, strandAt, depth = 0.07f * lock.width](const Vector& at) {
        return depth * strandAt(strands->at(at));
    };
    body.dye = [strands, strandAt, light = colour(ink.light), dark = colour(ink.dark)](const Vector& at, Stuff& stuff) {
        const Strands::Hair hair = strands->at(at);
        const float high = strandAt(hair);
        const float isShaded = 0.5f * rise(0.55f, 0.1f, high) + 0.35f * rise(0.35f, 0, hair.along);
        stuff.colour = stuff.colour.towards(light, 0.3f * rise(0.5f, 0.9f, high) + 0.15f * hair.along)
                           .towards(dark, std::min(isShaded, 0.8f));
        stuff.grain = hair.way.unit() + Vector{0, 0.12f * (high - 0.5f), 0};
    };
}

}  // namespace sculpture

/*
 * Shows a building at a stage of its making by altering a copy of its model and painting that.
 * paintWorks picks the stage. For walls and rafters, buildOn measures the building, cuts or opens
 * it and puts a Scaffold in front; the other stages keep just the roofs or the ornaments. The
 * methods of Diorama here change its bodies for good, which is why the copy is made first.
 */
#include "sandbox/painter/buildings/Works.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/buildings/Architecture.h"

namespace diorama {

Diorama::Extent Diorama::measureWalls(float turn) const {
    // Those of a terrace are lower, and windows are smaller.
    constexpr float kHigh = 13;
    constexpr float kBroad = 8;
    constexpr float kFar = 100;
    // It starts inside out, so that the first corner sets both ends. Without a fitting wall it
    // stays so: the width is then -200, and buildOn raises no scaffold.
    Extent extent{{kFar, kFar, 0}, {-kFar, -kFar, 0}};
    for (const Body& body : m_vecBodies) {
        const bool isWall = body.part == Part::Walls && body.form == Body::Form::Cut && body.thick > kBroad;
        if (!isWall || body.tip.up < kHigh) continue;
        extent.to.up = std::max(extent.to.up, body.tip.up);
        for (const Place corner : body.corners) {
            // Turning back by the building's own angle lines its walls up with the axes, so that a
            // plain box fits them tightly.
            const Place there = turned(corner, -turn);
            extent.from = {std::min(extent.from.x, there.x), std::min(extent.from.near, there.near), 0};
            extent.to = {std::max(extent.to.x, there.x), std::max(extent.to.near, there.near), extent.to.up};
        }
    }
    return extent;
}

void Diorama::buildUpTo(float height, const Matter& floors) {
    std::erase_if(m_vecBodies, [height](const Body& body) {
        return body.part != Part::Walls || body.matter.isRoof() || body.foot.up >= height;
    });
    std::vector<Body> cut;
    for (Body& body : m_vecBodies) {
        if (body.isTuft || body.tip.up <= height) continue;
        if (body.form == Body::Form::Round) {
            // The foot is below the cut and the tip above it, so the divisor is positive. A body
            // from 0 to 20 that is cut at 8 has a share of 0.4, and a width that shrinks from 5 to
            // 3 ends at 4.2.
            const float share = (height - body.foot.up) / (body.tip.up - body.foot.up);
            body.tip = body.foot + (body.tip - body.foot) * share;
            body.thin = std::lerp(body.thick, body.thin, share);
            continue;
        }
        // One more side, which looks up at this height, cuts the body off. The floor is copied
        // afterwards and so has the cut as well.
        body.sides.push_back({{0, 0, 1}, height});
        // Its walls are so thick.
        constexpr float kWall = 1.5f;
        Body floor = body;
        floor.matter = floors;
        // Steep sides move in by 1.5 and leave a rim of wall around the floor. Its top rises by
        // 0.1, so that it doesn't coincide with the cut.
        for (Side& side : floor.sides) side.reach += std::abs(side.out.up) > 0.9f ? 0.1f * side.out.up : -kWall;
        // Collected apart, because adding to the list would break the loop that runs over it.
        cut.push_back(std::move(floor));
    }
    m_vecBodies.insert(m_vecBodies.end(), cut.begin(), cut.end());
}

void Diorama::openRoofs(const Matter& rafters) {
    std::erase_if(m_vecBodies, [](const Body& body) { return body.part == Part::Ornament; });
    for (Body& body : m_vecBodies) {
        if (body.part != Part::Roof && !body.matter.isRoof()) continue;
        // Asked before the matter is replaced: plain beams take the colours of the rafters, but
        // must not get their pattern.
        const bool isBeam = body.matter.kind == Matter::Kind::Plain;
        body.matter = rafters;
        if (isBeam) body.matter.kind = Matter::Kind::Plain;
    }
}

void Diorama::hideAllBut(const std::function<bool(Body&)>& isKept) {
    m_bThrowsShadows = false;
    for (Body& body : m_vecBodies)
        if (!isKept(body)) body.matter.kind = Matter::Kind::Unseen;
}

bool Diorama::Body::coversRoom() const {
    // Asked first, so that stripes count even on an ornament.
    if (matter.kind == Matter::Kind::Stripes) return true;
    return part != Part::Ornament && (part == Part::Roof || matter.isRoof());
}

std::pair<float, float> Diorama::Body::reachAlong(Place way) const {
    // The foot comes first, so a body without corners still has a range.
    std::pair reach{foot * way, foot * way};
    for (const Place corner : corners)
        reach = {std::min(reach.first, corner * way), std::max(reach.second, corner * way)};
    return reach;
}

void Diorama::keepRoofs() {
    // These are erased and not just hidden; what remains and covers no room becomes Unseen.
    std::erase_if(m_vecBodies, [](const Body& body) { return body.part == Part::Ornament && !body.coversRoom(); });
    hideAllBut([](const Body& body) { return body.coversRoom(); });
}

void Diorama::keepOrnaments() {
    hideAllBut([](const Body& body) { return body.part == Part::Ornament && !body.coversRoom(); });
}

}  // namespace diorama

namespace architecture {

namespace {

using namespace diorama;

constexpr Matter kRafters{{0xe8bc80, 0xa8784a, 0x4c2e18}, Kind::Rafters};

/// Stands before the two walls of a building that are seen.
class Scaffold {
public:
    // One storey gives 16 and two give 28. The extra 4 put the highest boards, at 12 or 24, below
    // that height, so that raise still lays them.
    static float getHeight(int storeys) { return kStorey * static_cast<float>(storeys) + 4; }

    Scaffold(Diorama& art, const Diorama::Extent& walls, float turn)
        : m_oArt(art), m_oFrom(walls.from), m_oTo(walls.to), m_fTurn(turn) {}

    void raise() const {
        for (const bool isLeft : {true, false}) {
            const float length = getLength(isLeft);
            const int bays = getBays(length);
            for (int i = 0; i <= bays; ++i) {
                const float along = length * static_cast<float>(i) / static_cast<float>(bays);
                for (const float out : {kNear, kFar})
                    pole(at(isLeft, along, out, 0), at(isLeft, along, out, m_oTo.up + 2));
            }
            for (float up = kStorey; up < m_oTo.up; up += kStorey) {
                layBoards(isLeft, up);
                for (const float rail : {3.0f, 5.5f})
                    pole(at(isLeft, 0, kFar, up + rail), at(isLeft, length, kFar, up + rail));
            }
        }
    }

private:
    static constexpr float kNear = 1.4f;
    static constexpr float kFar = 6.4f;
    static constexpr float kStorey = 12;

    float getLength(bool isLeft) const { return kFar + (isLeft ? m_oTo.x - m_oFrom.x : m_oTo.near - m_oFrom.near); }
    // At least two, so raise doesn't divide by zero. A length of 46.4 gives 3 bays of about 15.5.
    static int getBays(float length) { return std::max(2, static_cast<int>(std::lround(length / 15))); }
    /// From the corner that is nearest to whoever looks.
    Place at(bool isLeft, float along, float out, float up) const {
        // Both sides count from a corner that lies kFar outside the walls, so their outer rows of
        // poles meet there.
        return turned(isLeft ? Place{m_oTo.x + kFar - along, m_oTo.near + out, up}
                             : Place{m_oTo.x + out, m_oTo.near + kFar - along, up},
                      m_fTurn);
    }
    void pole(Place from, Place to) const { m_oArt.round(from, 0.55f, to, 0.55f, kPole); }
    void layBoards(bool isLeft, float up) const {
        const float length = getLength(isLeft);
        const float broad = kFar - kNear + 1;
        m_oArt.block(at(isLeft, length / 2, (kNear + kFar) / 2, up),
                     isLeft ? Place{length + 2, broad, 0.8f} : Place{broad, length + 2, 0.8f}, kBoards, m_fTurn);
    }

    Diorama& m_oArt;
    Place m_oFrom;
    Place m_oTo;
    float m_fTurn;
};

/// Behind a scaffold, which tents don't need.
void buildOn(Diorama& site, Brush::Works works, float turn) {
    constexpr float kTall = 30;
    constexpr float kSmall = 20;
    Diorama::Extent walls = site.measureWalls(turn);
    // The measured height just chooses the number of storeys and is then replaced. Walls of 35 get
    // a scaffold of 28, and half-built ones are cut at 14.
    walls.to.up = Scaffold::getHeight(walls.to.up > kTall ? 2 : 1);
    if (works == Brush::Works::Walls) site.buildUpTo(walls.to.up / 2, kBoards);
    if (works == Brush::Works::Rafters) site.openRoofs(kRafters);
    if (walls.to.x - walls.from.x > kSmall) Scaffold(site, walls, turn).raise();
}

}  // namespace

void paintWorks(Brush& brush, const Diorama& art, float turn, Point foot) {
    using enum Brush::Works;
    const Brush::Works works = brush.getWorks();
    if (works == Finished) return art.paint(brush, foot);
    Diorama site = art;
    if (works == Ornaments) {
        site.keepOrnaments();
    } else if (works == Roof) {
        site.keepRoofs();
    } else {
        buildOn(site, works, turn);
    }
    site.paint(brush, foot);
}

}  // namespace architecture

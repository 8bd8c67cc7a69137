#include "replay/Formation.h"

#include <array>

/// How a ground is fought for.
struct Staging {
    struct Party {
        /// As they see it: how far from the field's middle, and up. The leader's is the second one.
        std::array<Point, Formation::kFronts> fronts;
        /// From one of them to the next one behind him.
        Point behind;
    };
    Party attackers;
    Party defenders;
    /// Without a picture where there is none.
    Formation::Wall wall = {};
};

namespace {

/// How much more room horses need, and how much a leader's does.
constexpr float kHorses = 1.8f;
constexpr float kBehindLeader = 30;
/// Whoever shoots keeps so much farther away.
constexpr float kBows = 80;

/// Two lines meet on open ground, which is wide between them. Leaders ride behind their men.
constexpr Staging kLines{{{{{-200, 0}, {-210, 270}, {-140, 130}}}, {-120, 32}},
                         {{{{-140, 0}, {-260, 270}, {-200, 130}}}, {-120, 32}}};
/// They come from the other side.
constexpr Staging kLinesAslant{kLines.defenders, kLines.attackers};
/// Nobody's horse hides another one, on either side.
constexpr std::array<Point, Formation::kFronts> kHorsemen{{{-160, 0}, {-215, 270}, {-300, 130}}};
/// Archers stand on three terraces above those who storm them.
constexpr Formation::Wall kTerraces{"field/ruin.png", {-222, 60}, 10, false};
constexpr Staging kRuins{{{{{-190, 0}, {-240, 270}, {-220, 130}}}, {-116, 32}},
                         {{{{-110, 152}, {-330, 455}, {-256, 303}}}, {-98, 0}},
                         kTerraces};
/// Riders come from below, and guards look down on them.
constexpr Staging kPalisade{{{{{-230, 0}, {-230, 260}, {-330, 130}}}, {-116, 32}},
                            {{{{-50, 262}, {-250, 262}, {-150, 262}}}, {-300, 0}},
                            {"field/palisade.png", {-200, 120}, 40, true}};

const Staging& getStaging(FieldLook look, bool isHeld) {
    if (isHeld && look == FieldLook::Ruins) return kRuins;
    if (isHeld && look == FieldLook::VarnsCamp) return kPalisade;
    return static_cast<int>(look) % 2 == 0 ? kLines : kLinesAslant;
}

}  // namespace

Formation::Formation(FieldLook look, bool isHeld, float won) : m_pStaging(&getStaging(look, isHeld)), m_fWon(won) {}

const Formation::Wall* Formation::getWall() const {
    return m_pStaging->wall.picture != nullptr ? &m_pStaging->wall : nullptr;
}

Point Formation::getHome(BattleSide side, size_t place, Kind kind) const {
    const Staging::Party& party = side == BattleSide::Attack ? m_pStaging->attackers : m_pStaging->defenders;
    const size_t front = place % kFronts;
    const auto row = static_cast<float>(place / kFronts);
    const bool rides = kind == Kind::Riders;
    const Point behind{(rides ? kHorses : 1) * row * party.behind.x, row * party.behind.y};
    const float leaders = front == kLeadersPlace && row > 0 ? kBehindLeader : 0;
    // Walls stay where they are, and so do those who are on them.
    if (getWall() != nullptr) return party.fronts[front] + behind - Point{leaders, 0};
    const float bows = kind == Kind::Archers ? kBows : 0;
    return (rides ? kHorsemen : party.fronts)[front] + behind + Point{forward(side, m_fWon) - leaders - bows, 0};
}

Point Formation::getPlaceOfBlow(BattleSide side, Point own, float foe, float apart, bool isMet) const {
    // Nobody goes through a wall.
    constexpr float kUpToWall = 84;
    if (side == BattleSide::Attack && getWall() != nullptr) return own + Point{kUpToWall, 0};
    return {isMet ? (own.x + foe - apart) / 2 : foe - apart, own.y};
}

Point Formation::getSeat(BattleSide side, size_t place, Point from) const {
    // They lie below the wall in a row.
    constexpr float kFirst = -60;
    constexpr float kNext = -66;
    constexpr Point kBack{-20, -42};
    const Wall* wall = side == BattleSide::Defence ? getWall() : nullptr;
    return wall != nullptr ? Point{kFirst + kNext * static_cast<float>(place), wall->foot} : from + kBack;
}

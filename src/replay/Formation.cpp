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
constexpr float kHorses = 2;
constexpr float kBehindLeader = 70;
constexpr float kBesideHorse = 120;

/// Two lines meet.
constexpr Staging kLines{{{{{-130, 0}, {-180, 260}, {-160, 130}}}, {-98, 24}},
                         {{{{-170, 0}, {-120, 260}, {-140, 130}}}, {-98, 24}}};
/// Archers stand on three terraces above those who storm them.
constexpr Formation::Wall kTerraces{"field/ruin.png", {-222, 60}, 10, false};
constexpr Staging kRuins{{{{{-190, 0}, {-240, 270}, {-220, 130}}}, {-98, 24}},
                         {{{{-110, 152}, {-330, 455}, {-256, 303}}}, {-98, 0}},
                         kTerraces};
/// The first of them has been taken.
constexpr Staging kClimbed{{{{{150, 152}, {-190, 130}, {50, 152}}}, {-190, -100}},
                           {{{{-200, 303}, {-300, 303}, {-330, 455}}}, {-200, 0}},
                           kTerraces};
/// Riders come from below, and guards look down on them.
constexpr Staging kPalisade{{{{{-260, 0}, {-120, 104}, {-340, 200}}}, {-90, 24}},
                            {{{{-50, 262}, {-250, 262}, {-150, 262}}}, {-300, 0}},
                            {"field/palisade.png", {-200, 120}, 40, true}};
/// All come out of a narrow gate, and their foes' leader awaits them.
constexpr Staging kGate{{{{{-210, 160}, {-130, 20}, {-230, 300}}}, {-98, 20}},
                        {{{{-140, 150}, {-140, 50}, {-160, 245}}}, {-90, 56}}};
/// Whoever slept there is all over the place.
constexpr Staging kTents{{{{{-240, 0}, {-210, 130}, {-270, 260}}}, {-98, 24}},
                         {{{{-20, 0}, {-80, 150}, {-10, 300}}}, {-170, 30}}};
/// Robbers step out from between the trees.
constexpr Staging kTrees{{{{{-190, 0}, {-220, 130}, {-200, 270}}}, {-98, 24}},
                         {{{{-60, 20}, {-20, 130}, {-70, 280}}}, {-136, 40}}};
/// Their leader rides before them all.
constexpr Staging kWedge{{{{{-240, 0}, {-90, 110}, {-230, 260}}}, {-98, 24}},
                         {{{{-120, 0}, {-190, 110}, {-140, 260}}}, {-98, 24}}};

const Staging& getStaging(FieldLook look, bool isHeld, bool haveClimbed) {
    switch (look) {
        case FieldLook::Ruins:
            return !isHeld ? kWedge : haveClimbed ? kClimbed : kRuins;
        case FieldLook::VarnsCamp:
            return isHeld ? kPalisade : kLines;
        case FieldLook::Rocks:
            return kGate;
        case FieldLook::Tombs:
            return kTents;
        case FieldLook::Woods:
            return kTrees;
        case FieldLook::Corn:
        case FieldLook::Ford:
            return kWedge;
        default:
            return kLines;
    }
}

}  // namespace

Formation::Formation(FieldLook look, bool isHeld, float won)
    : m_pStaging(&getStaging(look, isHeld, won > 0)), m_fWon(won) {}

const Formation::Wall* Formation::getWall() const {
    return m_pStaging->wall.picture != nullptr ? &m_pStaging->wall : nullptr;
}

Point Formation::getHome(BattleSide side, size_t place, bool onHorse) const {
    const Staging::Party& party = side == BattleSide::Attack ? m_pStaging->attackers : m_pStaging->defenders;
    const size_t front = place % kFronts;
    const auto row = static_cast<float>(place / kFronts);
    // Whoever rides there alone isn't seen above another's head.
    const float leaders = front != kLeadersPlace ? 0 : onHorse ? kBesideHorse : row > 0 ? kBehindLeader : 0;
    // Walls stay where they are.
    const float won = getWall() == nullptr ? forward(side, m_fWon) : 0;
    return party.fronts[front] +
           Point{(onHorse ? kHorses : 1) * row * party.behind.x - leaders + won, row * party.behind.y};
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

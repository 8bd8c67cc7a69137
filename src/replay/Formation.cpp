#include "replay/Formation.h"

#include <algorithm>
#include <array>

using Places = std::array<Point, Formation::kLanes>;

/// A wall, and where its defenders stand.
struct Staging {
    Formation::Wall wall;
    Places defenders;
};

namespace {

// Places as those who have them see them: how far from the field's middle, and up.
constexpr Places kMen{{{-115, 0}, {-230, 120}, {-320, 250}}};
constexpr Places kRiders{{{-135, 0}, {-270, 120}, {-182, 300}}};
/// The leader has room around him: his men stand one behind the other before him.
constexpr Places kLed{{{-122, 0}, {-248, 90}, {-330, 400}}};
/// The same where he is the nearest one.
constexpr Places kLedFromFront{{{-146, 0}, {-330, 144}, {-314, 340}}};
/// Beside and behind the beast that they drive.
constexpr Places kDrivers{{{-262, -12}, {-60, 236}, {-326, 240}}};
/// Nobody stands beyond the window's edge.
constexpr float kOutermost = -330;

/// Archers stand on three terraces above those who storm them: of an old house, of rock, or on a hill.
constexpr Staging kRuins{{"field/ruin.png", {-222, 60}, 10, false}, {{{-140, 152}, {-256, 303}, {-330, 455}}}};
/// Of what goes on there, and is seen when all grow smaller.
constexpr Point kBeyondEdge{-491, 60};
constexpr Staging kCrag{{"field/crag.png", kBeyondEdge, 10, false}, {{{-140, 152}, {-256, 303}, {-330, 455}}}};
constexpr Places kOnHill{{{-128, 160}, {-236, 320}, {-330, 470}}};
constexpr Staging kGreenHill{{"field/hill_6.png", kBeyondEdge, 10, false}, kOnHill};
constexpr Staging kSnowyHill{{"field/hill_9.png", kBeyondEdge, 10, false}, kOnHill};
constexpr Staging kDune{{"field/hill_10.png", kBeyondEdge, 10, false}, kOnHill};
/// Guards look down on those who come from below.
constexpr Staging kPalisade{{"field/palisade.png", {-200, 120}, 40, true}, {{{-80, 262}, {-180, 262}, {-280, 262}}}};

/// Null where the land is flat.
const Staging* getRise(FieldLook look) {
    switch (look) {
        case FieldLook::Ruins:
            return &kRuins;
        case FieldLook::Rocks:
            return &kCrag;
        case FieldLook::Storm:
            return &kGreenHill;
        case FieldLook::Snow:
            return &kSnowyHill;
        case FieldLook::Sand:
            return &kDune;
        default:
            return nullptr;
    }
}

const Staging* getStaging(const Formation::Options& options) {
    if (!options.isHeld) return nullptr;
    if (options.look == FieldLook::VarnsCamp) return &kPalisade;
    return options.isVillage ? nullptr : getRise(options.look);
}

/// Whoever fights hand to hand there stands before it, or on the terrace that is nearest to his place. No terrace has
/// room for a horse.
Point climb(const Staging& rise, Point home, Formation::Kind kind) {
    constexpr float kBeforeRise = 12;
    constexpr Point kBesideRise{-92, 300};
    const Places& terraces = rise.defenders;
    if (home.y < rise.wall.place.y) return home;
    const bool isNear = home.y < (terraces[0].y + terraces[1].y) / 2;
    if (kind != Formation::Kind::Men) return isNear ? Point{home.x, kBeforeRise} : kBesideRise;
    return {home.x, isNear ? terraces[0].y : terraces[1].y};
}

}  // namespace

Formation::Formation(const Options& options)
    : m_pStaging(getStaging(options)),
      m_pRise(options.isVillage ? nullptr : getRise(options.look)),
      m_fApart(options.apart),
      m_fWon(options.won),
      m_bIsLeaderFirst(options.isLeaderFirst && m_pStaging == nullptr),
      m_iTurn(options.turn) {}

const Formation::Wall* Formation::getWall() const {
    return m_pStaging != nullptr ? &m_pStaging->wall : nullptr;
}

const Formation::Wall* Formation::getScenery() const {
    return m_pRise != nullptr ? &m_pRise->wall : getWall();
}

Point Formation::getHome(BattleSide side, size_t place, Kind kind) const {
    if (m_pStaging != nullptr && side == BattleSide::Defence) return m_pStaging->defenders[place];
    const Places& led = m_bIsLeaderFirst ? kLedFromFront : kLed;
    const std::array kinds{&kMen, &kRiders, &led, &kDrivers};
    const Point home = (*kinds[static_cast<size_t>(kind)])[place];
    // Walls stay where they are, and so does a mammoth.
    if (m_pStaging != nullptr || kind == Kind::Drivers) return home;
    // Whoever loses it hasn't gone yet.
    const float won = isDrivenBack(side) ? 0 : forward(side, m_fWon);
    const Point ground{std::max(home.x - m_fApart + won, kOutermost), home.y};
    return m_pRise != nullptr && side == BattleSide::Defence ? climb(*m_pRise, ground, kind) : ground;
}

Point Formation::getPlaceOfBlow(BattleSide side, Point own, float foe, float apart) const {
    // Nobody goes through a wall.
    constexpr float kUpToWall = 40;
    if (side == BattleSide::Attack && getWall() != nullptr)
        return {std::clamp(foe - apart, own.x, own.x + kUpToWall), own.y};
    return {foe - apart, own.y};
}

Point Formation::getSeat(BattleSide side, size_t place, Point from) const {
    // They lie below the wall in a row.
    constexpr float kFirst = -60;
    constexpr float kNext = -92;
    // Before his comrades, and not into them.
    constexpr Point kBack{-80, -20};
    constexpr float kOutermostSeat = -300;
    const Wall* wall = side == BattleSide::Defence ? getWall() : nullptr;
    return wall != nullptr ? Point{kFirst + kNext * static_cast<float>(place), wall->foot}
                           : Point{std::max(from.x + kBack.x, kOutermostSeat), from.y + kBack.y};
}

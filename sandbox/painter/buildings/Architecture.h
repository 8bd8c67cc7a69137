#pragma once

#include <functional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/DioramaParts.h"

/// Great buildings of the town, built of parts. All of one stands on a plot that is turned a little: one of its sides
/// looks into the sun on the left, the other one to the right into the shade.
namespace architecture {

using diorama::Kind;
using diorama::kWindow;
using diorama::Matter;
using diorama::Place;

// What their walls and roofs are made of.
inline constexpr Matter kLimestone{{0xfff4d8, 0xd8c4a2, 0x645648}, Kind::Stones};
/// What lords build of: cool, so that the colours of their houses stand out.
inline constexpr Matter kGranite{{0xfafafa, 0xb4bac8, 0x2c3250}, Kind::Stones};
inline constexpr Matter kTrim{{0xfff8e2, 0xe2d0ae, 0x74624e}};
inline constexpr Matter kFoundation{{0xd8ccb8, 0x9c9284, 0x453f42}, Kind::Stones};
inline constexpr Matter kPaving{{0xf4dfb4, 0xcbb184, 0x6a5640}, Kind::Stones};
inline constexpr Matter kCrimson{{0xe6845a, 0xa93c28, 0x481410}, Kind::Tiles};
inline constexpr Matter kAzure{{0x86b8ea, 0x2f5c9e, 0x101f44}, Kind::Tiles};
inline constexpr Matter kOchre{{0xe6aa62, 0xae6c30, 0x4a2810}, Kind::Tiles};
inline constexpr Matter kViolet{{0x9c78b8, 0x664088, 0x2a1844}, Kind::Tiles};
inline constexpr Matter kOak{{0xb47c48, 0x74482a, 0x2e1a10}, Kind::Planks};
inline constexpr Matter kBeam{{0x9c6a40, 0x5c3820, 0x24140c}};
/// Of scaffolds, and the boards on them.
inline constexpr Matter kPole{{0xd8a468, 0x94643c, 0x3c2414}};
inline constexpr Matter kBoards{{0xf0cc8c, 0xb88c54, 0x5a3c20}, Kind::Planks};
inline constexpr Matter kLime{{0xfff8e0, 0xe6d4b0, 0x7c6850}};
inline constexpr Matter kReed{{0xe8c27a, 0xa87a3c, 0x4e3218}, Kind::Straw};
inline constexpr Matter kLawn{{0xc0d468, 0x74a040, 0x2c5428}, Kind::Leaves};
inline constexpr Matter kHedge{{0xa8cc58, 0x4c8438, 0x173a24}, Kind::Leaves};

/// In the colour that tells a building from afar, but burnt from clay.
inline Matter tilesOf(const Ink& ink) {
    constexpr uint32_t kClay = 0x8a6a58;
    return {{mixed(mixed(ink.light, ink.middle, 0.5f), kClay, 0.16f),
             mixed(mixed(ink.middle, ink.dark, 0.2f), kClay, 0.16f), ink.dark},
            Kind::Tiles};
}

/// Deep and rich, as a lord has his own roofs burnt.
inline Matter roofsOf(const Ink& house) {
    return {{mixed(house.light, house.middle, 0.8f), mixed(house.middle, house.dark, 0.16f), house.dark}, Kind::Tiles};
}

/// The two sides of a house in sight: below its eaves, and below its gable.
enum class Side { Long, Gable };

/// Four walls around a place below a steep roof.
struct Hall {
    Place foot;
    Place size;
    float rise;

    /// On one of its walls, so far to the right of its middle.
    Place on(Side side, float along, float up) const;
};

/// Feet have worn the ground around a building.
void wornGround(Brush& brush);
/// Where such a building stands in a picture of 100 by 100 units: whoever stands before it sees little of the ground.
Point getPlotMiddle(const Brush& brush);
inline constexpr Rect kSquare{0, 0, 100, 100};
/// Paints buildings that fill a place as one sees them who stands before them, unless their scene tells from where.
void standBefore(Brush& brush, const Rect& place, const std::function<void()>& paint);
/// Paints what stands around a place, so many times as large as told.
void stand(Brush& brush, const diorama::Diorama& art, float size, Point middle);
inline void stand(Brush& brush, const diorama::Diorama& art, float size = 1) {
    stand(brush, art, size, getPlotMiddle(brush));
}

/// So many degrees.
inline constexpr float kPlotTurn = 42;

class Plot {
public:
    /// What looks into the sun.
    enum class Lie { LongSide, GableSide };
    explicit Plot(diorama::Diorama& art, Lie lie = Lie::LongSide) : m_oArt(art), m_eLie(lie) {}
    /// Its towers are of other stones than the town's.
    Plot(diorama::Diorama& art, const Matter& stones) : m_oArt(art), m_oStones(stones) {}

    diorama::Diorama& art() const { return m_oArt; }
    /// Where it lies in the picture's space.
    Place at(Place place) const;

    void block(Place foot, Place size, const Matter& matter, float across = 1, float deep = 1) const;
    void post(Place foot, float thick, float height, const Matter& matter) const;
    void ball(Place middle, float radius, const Matter& matter) const;
    void cone(Place foot, float thick, float height, const Matter& matter) const;

    /// Walls with a plinth and a cornice below the roof.
    void raise(const Hall& hall, const Matter& walls, const Matter& roof) const;
    /// The same of plaster between beams, which hold the gable, too.
    void frame(const Hall& hall, const Matter& roof) const;
    /// The same above a storey of stone, which is so high. Returns the upper part.
    Hall frameAbove(const Hall& hall, float storey, const Matter& roof) const;
    void chimney(Place foot, float height) const;
    /// Looks out of a roof above the long side.
    void dormer(Place foot, float size, const Matter& walls, const Matter& roof) const;
    /// With a round arch; its sill's middle lies on a wall.
    void window(Place sill, Side side, Size size) const;
    void windows(const Hall& hall, Side side, std::initializer_list<float> along, float up, Size size) const;
    void door(Place foot, Side side, Size size) const;
    /// Hangs from a place on a wall.
    void banner(Place top, Side side, Size size, const Ink& cloth) const;
    /// A round sign on a wall.
    void disc(Place middle, Side side, float radius, float thick, const Matter& matter) const;
    /// Lies flat on a wall, or stands out of it: so broad, so thick and so high.
    void plate(Place foot, Side side, Place size, const Matter& matter) const;

    /// A slender tower with lights in two storeys, and a wider one below its roof.
    void spire(Place foot, float thick, float height, const Matter& roof) const;
    /// Four slopes that meet above the middle.
    void pyramid(Place foot, float width, float rise, const Matter& roof) const;
    void pillar(Place foot, float height) const;
    /// Four pillars below a gable, before the long side.
    void portico(Place middle, float width, float height, const Matter& roof) const;
    /// On a drum, with a golden tip.
    void dome(Place foot, float radius, const Matter& cover) const;
    /// A low wall with teeth, straight along a side.
    void parapet(Place from, Place to, float height, const Matter& walls) const;
    void flag(Place foot, float height, const Ink& cloth) const;
    /// Of striped cloth, open to the sun.
    void tent(Place foot, float size, const Matter& cloth) const;
    void tent(Place foot, float size, const Ink& cloth) const { tent(foot, size, {cloth, Kind::Stripes}); }
    /// A table of goods below an awning.
    void stall(Place foot, const Ink& cloth, const Ink& goods) const;

    void bushes(diorama::Sizes all, const Matter& leaves = kHedge) const;
    void trees(diorama::Sizes all) const;
    void flowers(std::initializer_list<Place> all) const;
    void barrels(std::initializer_list<Place> all) const;
    void crates(std::initializer_list<Place> all) const;
    void sacks(std::initializer_list<Place> all) const;
    void lantern(Place foot) const;
    /// A fence of pointed logs.
    void stakes(Place from, Place to, float height) const;

private:
    /// How far one comes on this plot, as it is seen.
    Place way(Place step) const { return at(step) - at({}); }
    void slopes(const Hall& hall, const Matter& roof) const;
    void beams(const Hall& hall, Side side) const;
    void round(Place from, float thick, Place to, float thin, const Matter& matter) const;

    diorama::Diorama& m_oArt;
    Lie m_eLie = Lie::LongSide;
    Matter m_oStones = kLimestone;
};

/// What stands on ground that people have worn, so many times as large as told.
void build(Brush& brush, Plot::Lie lie, float size, const std::function<void(const Plot&)>& raise);

}  // namespace architecture

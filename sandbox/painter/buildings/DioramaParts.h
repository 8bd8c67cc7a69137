#pragma once

#include <cmath>
#include <initializer_list>
#include <numbers>
#include <utility>

#include "sandbox/painter/buildings/Diorama.h"

/// What dioramas are built of.
namespace diorama {

using Place = Diorama::Place;
using Matter = Diorama::Matter;
using Kind = Diorama::Matter::Kind;
/// Where things stand, and how large they are.
using Sizes = std::initializer_list<std::pair<Place, float>>;

inline constexpr uint32_t kSnow = 0xf6f8fa;
/// The middle of a place's ground, in its picture of 100 by 100 units.
inline constexpr Point kFoot{50, 82};

inline constexpr Matter kMarble{{0xfff6e2, 0xcfc4b0, 0x5e5850}, Kind::Stones};
inline constexpr Matter kWall{{0xe6d8bc, 0xa39680, 0x453e36}, Kind::Stones};
inline constexpr Matter kSandstone{{0xffe2a8, 0xcf9c60, 0x5e3820}, Kind::Stones};
inline constexpr Matter kPlaster{{0xfff4dc, 0xd2c2a0, 0x6a5a48}};
inline constexpr Matter kCliff{{0xf2c08c, 0xb0744e, 0x4c2a1c}, Kind::Rock};
inline constexpr Matter kCrag{{0xd6d4d0, 0x8a8c92, 0x363c48}, Kind::Rock};
inline constexpr Matter kPaleIce{{0xf4fdff, 0x8ccbe8, 0x2a6692}, Kind::Ice};
inline constexpr Matter kDeepIce{{0xd8f6ff, 0x5aa6d4, 0x184a7c}, Kind::Ice};
inline constexpr Matter kGilt{{0xfff0b0, 0xd29a34, 0x5c360e}, Kind::Metal};
inline constexpr Matter kBrass{{0xffd890, 0xb47a30, 0x4a280c}, Kind::Metal};
inline constexpr Matter kRedTiles{{0xf0926a, 0xb04a30, 0x4c1a12}, Kind::Tiles};
inline constexpr Matter kBlueTiles{{0x9cb8dc, 0x4a6c9c, 0x182a48}, Kind::Tiles};
inline constexpr Matter kPlumTiles{{0xc4a0e8, 0x7448a8, 0x2c1650}, Kind::Tiles};
inline constexpr Matter kStraw{{0xf0d490, 0xbc9450, 0x5c4020}, Kind::Tiles};
inline constexpr Matter kTimber{{0xb88650, 0x76502c, 0x2c1a0c}};
inline constexpr Matter kHollow{{0x3a2a20, 0x20160f, 0x0a0604}};
inline constexpr Matter kLamp{{0xffeaa0, 0xf0a040, 0x7a3c10}, Kind::Plain, 0.75f};
/// Small panes in lead, lit from within.
inline constexpr Matter kWindow{{0xfff0a4, 0xffa838, 0x4a2410}, Kind::Panes, 0.6f};
inline constexpr Matter kGreens{{0xb4cc62, 0x5c8a3c, 0x1e3c22}, Kind::Leaves};
inline constexpr Matter kFirs{{0x7ea070, 0x3c6a50, 0x16302e}, Kind::Leaves};
inline constexpr Matter kRiver{{0xc8f0f6, 0x54a4c4, 0x1f5f84}};

/// A place on a level circle, which may be an oval; whole turns count from the right.
Place around(float turn, float radius, float up, float deep = 1);
/// The same place after a thing has been turned by some degrees, as blocks are.
Place turned(Place at, float degrees);

template <class Stand>
void ring(int count, const Stand& stand) {
    for (int i = 0; i < count; ++i) stand(i, (static_cast<float>(i) + 0.5f) / static_cast<float>(count));
}

/// The land goes on around a place's foot, worn by those who come there.
void trodden(Brush& brush, uint32_t color);
inline constexpr uint32_t kBareEarth = 0xa08c5c;

void column(Diorama& art, Place foot, float thick, float height, const Matter& matter);
/// A round tower below a roof; its window looks to us.
void turret(Diorama& art, Place foot, float thick, float height, const Matter& walls, const Matter& roof);
/// One that ends in teeth.
void bastion(Diorama& art, Place foot, float thick, float height, const Matter& walls);
/// Four walls with teeth, around the middle.
void rampart(Diorama& art, Place size, float turn, const Matter& walls);
/// Of posts and two rails, as it stands around a field.
void paling(Diorama& art, Place from, Place to);
/// A fence of pointed logs between two places.
void stakes(Diorama& art, Place from, Place to, float height);
/// An opening below a round arch, which looks to us.
void archway(Diorama& art, Place foot, float half, float height, const Matter& stones, const Matter& inside);
/// Round ones, one on the other.
void steps(Diorama& art, float radius, int count, const Matter& matter);
/// Walls of this size below a gable.
void house(Diorama& art, Place foot, Place size, float turn, const Matter& walls, const Matter& roof);
/// A windmill's, which look to us, turned so far.
void sails(Diorama& art, Place hub, float size, float turn);
void windmill(Diorama& art, Place foot, float size, const Matter& roof, float turn);
/// Cloth that flies to the right from the top of its pole, in waves; they go on with the share of their way.
void pennon(Diorama& art, Place top, Size size, const Ink& cloth, float gone = 0);
/// Such cloth on a pole.
void banner(Diorama& art, Place foot, float height, const Ink& cloth);
/// A boat's, of planks that bend towards its stem and its stern: half as long and as wide as told, and so high. What is
/// below the water isn't seen.
void hull(Diorama& art, Place size, float below = 0);
/// Of cloth, round, with a way in.
void tent(Diorama& art, Place foot, float size, const Ink& cloth);
/// A lord's: round, of striped cloth, with a pennon on its point.
void pavilion(Diorama& art, Place foot, float size, const Ink& cloth);
void flames(Diorama& art, Place foot);
void campfire(Diorama& art, Place foot);

void tree(Diorama& art, Place foot, float size, const Matter& leaves = kGreens);
void trees(Diorama& art, Sizes all);
void firs(Diorama& art, Sizes all);
void palm(Diorama& art, Place foot, float size);
/// Looks to the right; its wings beat when it is chased.
void goose(Diorama& art, Place foot, bool flaps);

}  // namespace diorama

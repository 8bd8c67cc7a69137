#pragma once

#include <initializer_list>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;

/// What stands around buildings and tells their trade. Places are where a thing touches the ground.
namespace prop {

void barrels(Brush& brush, std::initializer_list<Point> places);
void crates(Brush& brush, std::initializer_list<Point> places);
void sacks(Brush& brush, std::initializer_list<Point> places);
void hay(Brush& brush, std::initializer_list<Point> places);
void logs(Brush& brush, Point at);
void flowers(Brush& brush, std::initializer_list<Point> places);
void target(Brush& brush, Point at);
/// Spears that lean on a bar.
void spears(Brush& brush, Point at);
void fire(Brush& brush, Point at, float size);
void cart(Brush& brush, Point at, const Ink& load);
void fence(Brush& brush, Point from, Point to);
/// Pointed stakes in a row.
void stakes(Brush& brush, Point from, Point to, float height);
/// Hangs down from a place.
void banner(Brush& brush, Point top, float width, float length, const Ink& cloth);
/// A flag in the wind on its pole, with an animal or a gold boss.
void standard(Brush& brush, Point foot, float high, const Ink& cloth, void (*beast)(Brush&, const Ink&));
void smoke(Brush& brush, Point from, float size);
// On a table; a goblet of wine, and silver with room for a meal or with a heap of fruit.
void candle(Brush& brush, Point foot, float high);
/// The same without its flame.
void candlestick(Brush& brush, Point foot, float high);
/// It foams over.
void mug(Brush& brush, Point foot, float high);
void goblet(Brush& brush, Point foot);
void platter(Brush& brush, Point at, float half);
void fruit(Brush& brush, Point at, float half, const Ink& skin);
/// With a high back, where there is room for a sign.
void chair(Brush& brush, Point foot, float high, const Ink& cloth);
void cow(Brush& brush, Point at);
/// It looks to the right where the side is 1, and to the left where it is -1.
void sheep(Brush& brush, Point at, float side);

}  // namespace prop

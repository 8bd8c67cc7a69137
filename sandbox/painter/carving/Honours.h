#pragma once

class Brush;
struct Ink;

/// What one wins, learns and works with, in 100 by 100 units.
namespace carving {

/// A golden cup, on the lower edge.
void trophy(Brush& brush);
/// On a ribbon of red and blue.
void medal(Brush& brush);
/// With an edge along each of its points.
void star(Brush& brush);
/// A coin that leans on another one.
void coinPair(Brush& brush);
/// Purple crystals in which somebody's soul glows.
void soul(Brush& brush);
/// With a clasp and golden corners.
void book(Brush& brush);
void hammer(Brush& brush);
/// Steps for a cup, a crown and a medal, the cup on the highest.
void podium(Brush& brush);

/// A flag with a golden star, in the wind on its pole.
void flag(Brush& brush, const Ink& cloth);
/// The same with an animal instead.
void flagOfHouse(Brush& brush, const Ink& cloth, void (*animal)(Brush&, const Ink&));

}  // namespace carving

#pragma once

class Brush;
struct Ink;

/// What one fights with, in 100 by 100 units.
namespace carving {

void swords(Brush& brush);
void shield(Brush& brush);
/// A coat of arms: this sign in gold on a field of enamel.
void arms(Brush& brush, const Ink& field, void (*charge)(Brush&));
/// An alliance's: each number has a field and a charge of its own.
void armsOfAlliance(Brush& brush, int number);

// Arms and rings of the wolf, the eagle, the lion and the dragon.

void fangBlade(Brush& brush);
void talonSpear(Brush& brush);
void clawAxe(Brush& brush);
void flameTongue(Brush& brush);
void moonRing(Brush& brush);
void windRing(Brush& brush);
void sunRing(Brush& brush);
void fireRing(Brush& brush);

}  // namespace carving

#pragma once

class Brush;

/// What stands on a battlefield and has its part in the fight. None of it throws a shadow, for it falls, rolls or
/// flies.
namespace field {

/// Three terraces of an old house, one behind the other.
void ruin(Brush& brush);
/// Ledges of rock, as high as those terraces.
void crag(Brush& brush);
/// Three steps of such ground, as battlefields are numbered.
void hill(Brush& brush, int ground);
void palisade(Brush& brush);
void oak(Brush& brush);
/// So high that its crown is above all who pass.
void beech(Brush& brush);
/// Sheaves of corn that lean on one another.
void stook(Brush& brush);
/// As round as a boulder can be.
void boulder(Brush& brush);
void gravestone(Brush& brush);
/// It lies, and is as long as the picture.
void ladder(Brush& brush);
/// A part of a gate.
void beam(Brush& brush);

}  // namespace field

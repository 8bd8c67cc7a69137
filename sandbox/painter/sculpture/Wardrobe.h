#pragma once

#include "sandbox/painter/sculpture/Parts.h"

/// What clothes and armour have in common. Places are those of the chest, or of the hips.
namespace sculpture {

/// By how many degrees what lies around somebody is lower at his front.
inline constexpr float kSag = 6;

Stuff clothOf(const Ink& ink);
Stuff leatherOf(const Ink& ink);
Stuff metalOf(const Ink& ink);
/// What edges armour of this metal.
const Ink& edgingOf(const Ink& metal);

/// The body from the neck to the hips, and what he wears there, so much thicker than himself.
void trunk(Body& body, const Bones& bones, const Looks& looks, float thicker);

/// Where the neck stands on the chest; its directions are the chest's.
Place collar(const Bones& bones);

/// How far around somebody a place is, from his front's middle, in centimetres.
float around(const Vector& at);
/// 1 within a line so wide, and 0 beyond it.
float line(float at, float middle, float width);
/// The height of heads of rivets, so far from each other.
float rivets(float along, float across, float apart);
/// The height of small scratches and dents.
float wear(const Vector& at);

/// How much gold thread there is at a place of an embroidered band, so far along it and across from its middle.
float embroidery(float along, float across, float wide);
/// A strap from a shoulder to the other hip: 1 on it, and 0 beside it.
float onStrap(const Vector& at);
float strapRelief(const Vector& at);
/// Makes stuff that of the strap where it lies, with studs of this colour.
void wearStrap(const Vector& at, const Stuff& strap, const Vector& studs, Stuff& stuff);
/// How light one of several plates is that lie over each other: dark at its top, below the one above.
float overlap(float at, float high);
/// How far each of such plates stands out.
float bulges(float at, float high);
/// How far cloth that hangs down stands out in folds.
float drapery(const Vector& at);
/// Between the thighs, and turned as they are on the whole.
Place lap(const Bones& bones);
/// Hangs over both thighs, down to a share of them, and so much wider than they are.
void skirt(Body& body, const Bones& bones, float share, float wider);
/// Cloth around the neck.
void scarf(Sculpture& sculpture, const Bones& bones, const Stuff& cloth);

void plateArmour(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void scaleArmour(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void jerkin(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void robe(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void apron(Sculpture& sculpture, const Bones& bones, const Looks& looks);

/// Around the waist, with its buckle.
void belt(Sculpture& sculpture, const Bones& bones, const Looks& looks, const Stuff& stuff);
/// Plates that lie on both shoulders and follow the arms.
void pauldrons(Sculpture& sculpture, const Bones& bones, const Stuff& stuff, const Stuff& edging, float large);
/// Tufts over shoulders and collar.
void fur(Sculpture& sculpture, const Bones& bones, const Ink& ink);

}  // namespace sculpture

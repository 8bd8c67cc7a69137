#pragma once

#include "sandbox/painter/sculpture/Sculpture.h"

/// What is on the surface of clothes and armour. Places are those of the chest, or of the hips.
namespace sculpture {

/// How far around somebody a place is, from his front's middle, in centimetres.
float around(const Vector& at);
/// 1 within a line so wide, and 0 beyond it.
float line(float at, float middle, float width);
/// The height of heads of rivets, so far from each other.
float rivets(float along, float across, float apart);
/// The height of small scratches and dents.
float wear(const Vector& at);

/// The height of mail's rings, so far along it and upwards; and how they look, dark between them.
float mail(float along, float up);
void wearMail(float along, float up, Stuff& stuff);

/// How much gold thread there is at a place of an embroidered band, so far along it and across from its middle.
float embroidery(float along, float across, float wide);
/// A strap from a shoulder to the other hip: 1 on it, and 0 beside it.
float onStrap(const Vector& at);
float strapRelief(const Vector& at);
/// Makes stuff that of the strap where it lies, with studs of this colour.
void wearStrap(const Vector& at, const Stuff& strap, const Vector& studs, Stuff& stuff);
/// One of many that lie over each other in rows, as scales do. Places are told in pieces along a row, and in
/// rows downwards.
struct Shingle {
    Shingle(float along, float rows);

    /// From -1 to 1.
    float across;
    /// From 0 below the one above to 1 at its tip.
    float down;
    /// Another one for each.
    float number;
};
/// How light one of several plates is that lie over each other: dark at its top, below the one above.
float overlap(float at, float high);
/// How far each of such plates stands out.
float bulges(float at, float high);
/// How far cloth that hangs down stands out in folds.
float drapery(const Vector& at);

}  // namespace sculpture

#pragma once

#include "sandbox/painter/sculpture/Horse.h"

/// What a horse wears. Places are those of its body and of its head.
namespace sculpture {

/// A cloth down to its knees; the faster it runs, the further the cloth flies, from 0 to 1.
void caparison(Sculpture& sculpture, const Place& body, const Horse& horse, float flies);
/// With the straps that hold the shafts of a cart.
void collar(Sculpture& sculpture, const Place& body, const Ink& cloth);
void saddle(Sculpture& sculpture, const Place& body);
/// From both sides of its mouth, which is so wide, to the rider's hand.
void reins(Sculpture& sculpture, const Place& body, const Vector& mouth, float wide);

/// Makes a head's coat that of the bridle where it lies, and tells how far it stands out.
void wearBridle(const Vector& at, Stuff& stuff);
float bridleRelief(const Vector& at);
/// The same for the strap around its chest.
void wearChestStrap(const Vector& at, Stuff& stuff);
float chestStrapRelief(const Vector& at);

}  // namespace sculpture

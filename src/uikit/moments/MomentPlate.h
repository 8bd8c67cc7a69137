#pragma once

struct Moment;
class Node;

/// At the foot of a place where something great happens: what it is on a ribbon, and on a framed plate below it the
/// thing, its name and, a little later, what it brings.
void addMomentPlate(Node& place, const Moment& moment);

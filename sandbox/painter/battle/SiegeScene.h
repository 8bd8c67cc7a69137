#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;

/// Where troops meet before a castle, and the siege in the story before the game: how the Dawn Tower falls.
namespace siege {

/// The land before the tower in the morning, 768 by 1024: the besiegers' camp lies on the right.
void field(Brush& brush);
/// Lord Varn's catapult, 200 by 220, before and after it has thrown its stone to the left.
void catapult(Brush& brush);
void thrownCatapult(Brush& brush);
/// Lord Varn's riders, as they come over the horizon: a long dark line.
void horde(Brush& brush);
/// What stands of the tower when it has been hit, and what breaks off it. Both are as large, so that they fit together.
void towersFoot(Brush& brush);
void towersTop(Brush& brush);
/// One of its stones, and all of them as they lie before it.
void ashlar(Brush& brush);
void rubble(Brush& brush);
/// Runs from the left to the right.
void crack(Brush& brush);
/// The same foot alone, on any ground.
void brokenTower(Brush& brush, Point foot, float size);
/// One of those who hold the gate, 120 high.
void guard(Brush& brush, int number);
/// Open country in the morning, as large: room for a castle, and for two troops before it.
void meadow(Brush& brush);

/// Each letter of the story, as large: where its writer sits, stands or rides. Its lower half is for his words.
void letterScene(Brush& brush, int number, int house, int hallLevel);
/// When the Dawn Tower has fallen, Lord Varn rides past its golden sun. The lower fifth is for words.
void fallenSun(Brush& brush);

/// What troops meet before, 680 by 730, below roofs of its lord's colour.
void castle(Brush& brush, const Ink& roofs);

/// Lord Varn's camp from before its gate, 400 by 330.
void varnsGate(Brush& brush);
/// The same when it has been stormed.
void varnsBrokenGate(Brush& brush);

/// Behind those who have won or lost a battle: the field when the sun comes through, with all that grows before our
/// feet, or in the rain, dark for what there is to read. As large as a window.
void wonField(Brush& brush, int land);
void lostField(Brush& brush);
/// Where nobody is left to hold it, 460 by 480.
void lostStandard(Brush& brush, const Ink& house);
/// Spread on the ground, for what was won.
void bootyCloth(Brush& brush);
/// A round shield that an axe has split, 160 by 90: the middle of the whole lies in the middle of its lower edge.
void halfShield(Brush& brush);
/// Fires behind a place that is fought for, with room for an army on both sides of it: 740 by 360.
void standoff(Brush& brush);
/// The way to what a troop is sent to, 740 by 310: it comes from the left, and the right side is free.
void approach(Brush& brush, int house);
/// A scout takes the same way alone.
void reconnoitre(Brush& brush, int house);
/// Where he stands who has lost, 768 by 250.
void lostGround(Brush& brush);

}  // namespace siege

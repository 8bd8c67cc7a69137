#pragma once

#include "sandbox/painter/Ink.h"

class Brush;

/// Where lists tell of what happens: broad scenes, as `backdrop` has them.
namespace place {

/// A writing desk by the window, in the morning.
void desk(Brush& brush);
/// Friends at a table before the fire.
void table(Brush& brush);
/// Strangers wait before the open gate.
void gate(Brush& brush);
/// Outlaws behind their stakes, by the light of the moon.
void stockade(Brush& brush);
/// Wild land at night, with room for what stands there.
void wilds(Brush& brush);
/// Old stones, a grave and a den, at night.
void ruins(Brush& brush);
void tomb(Brush& brush);
void den(Brush& brush);
/// Guards on the wall at dusk.
void battlement(Brush& brush);
/// An army sleeps between its fires.
void camp(Brush& brush);
/// Its meadow in the morning, where the soldiers gather.
void muster(Brush& brush);
/// Foreign riders gallop towards it.
void alarm(Brush& brush);
/// The same with soldiers of one of the three houses, who want to march.
void volunteers(Brush& brush, int house);
/// On top of the city's wall, where its defences stand.
void wallWalk(Brush& brush);
/// A castle under fire, and before it soldiers of one of the three houses, or of none of them.
void siege(Brush& brush, int house, const Ink& roofs);
void siege(Brush& brush);
/// A round table below a window of coloured glass.
void council(Brush& brush);
/// The great banners of Corvane, Ambrel and Sidrath.
void houses(Brush& brush);
/// Open ground before the city's wall.
void glacis(Brush& brush);
/// Notes on a board, in the town's evening.
void noticeBoard(Brush& brush);
/// A table full of maps.
void mapRoom(Brush& brush);
/// A rider with good news, at sunrise.
void herald(Brush& brush);
/// Stalls in the noon's light.
void stalls(Brush& brush);
/// Where the best stand.
void hallOfFame(Brush& brush);
/// The same without its steps.
void brightHall(Brush& brush);
/// Weapons are made here.
void smithy(Brush& brush);
/// A floor of the trial tower: to be attacked, and to be held.
void redStorey(Brush& brush);
void blueStorey(Brush& brush);
/// Beds below a sunny window, where soldiers get well.
void ward(Brush& brush);
/// The last tower before the wild land.
void outpost(Brush& brush);
/// A scout behind his bushes, who watches a castle.
void lookout(Brush& brush, int house, const Ink& roofs);
/// A lord's castle and his guard in the evening light, with room for himself between them.
/// Before his castle, among men of his house.
void lordship(Brush& brush, int house);
/// Axemen and outlaws, at close quarters.
void skirmish(Brush& brush, int house);
void skirmish(Brush& brush);
/// Archers shoot at targets below the wall.
void archery(Brush& brush, int house);
void archery(Brush& brush);
void ridersAtDawn(Brush& brush);
/// A vault below the ground, in the light of two torches.
void cellar(Brush& brush);
/// What robbers overlook: a chest down there.
void hiddenTreasure(Brush& brush);

}  // namespace place

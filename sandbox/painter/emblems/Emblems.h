#pragma once

#include <array>

#include "engine/core/Geometry.h"

class Brush;
struct Ink;

/// Small signs, each painted in 100 by 100 units.
namespace emblem {

// What is owned and traded.
void coin(Brush& brush);
void grain(Brush& brush);
void ingot(Brush& brush);
void gem(Brush& brush);
void people(Brush& brush);
void hourglass(Brush& brush);
void potion(Brush& brush);
void openLetter(Brush& brush);
/// A sealed charter, and the one that holds for ever.
void card(Brush& brush);
void goldCard(Brush& brush);
void feather(Brush& brush);

// What is worn and fought with.
void sword(Brush& brush);
void swords(Brush& brush);
void shield(Brush& brush);
void brokenShield(Brush& brush);
/// A house's animal, in an ink.
using Beast = void (*)(Brush&, const Ink&);
/// By the houses' numbers; null for those who serve none. The sixth is no house of players: it is their foe in the
/// story.
Beast beastOf(int house);
/// With a house's animal in the colour of a side, or a cross for those who serve no house.
void houseShield(Brush& brush, const Ink& side, Beast beast, float edge);
/// The same in the house's own colour.
void houseShield(Brush& brush, const Ink& house, float edge = 2.5f);
void bow(Brush& brush);
void spear(Brush& brush);
void axe(Brush& brush);
void staff(Brush& brush);
void ballista(Brush& brush);
void catapult(Brush& brush);
void trap(Brush& brush);
/// Soldiers below their flag.
void army(Brush& brush);
void spy(Brush& brush);
void helmet(Brush& brush);
void armour(Brush& brush);
void cloak(Brush& brush);
void ring(Brush& brush);
void horse(Brush& brush);
void wall(Brush& brush);
void tower(Brush& brush);
void hammer(Brush& brush);

/// One of the six pieces of one of the four suits that heroes wear, both counted from 0.
void equipment(Brush& brush, int piece, int suit);

// What props and technologies are.
void firePot(Brush& brush);
void waterBucket(Brush& brush);
void signalHorn(Brush& brush);
void trumpet(Brush& brush);
void drum(Brush& brush);
/// Calls soldiers sooner: nobody fights with it.
void hourglassDrum(Brush& brush);
void bread(Brush& brush);
void whiteFlag(Brush& brush);
void redBanner(Brush& brush);
void rope(Brush& brush);
void pulley(Brush& brush);
void crane(Brush& brush);
/// With the VIP level that it brings.
void seal(Brush& brush, int level);
/// It brings the level only for a while.
void guestSeal(Brush& brush, int level);
/// Holds back those who throw it.
void hatShield(Brush& brush);
/// It is the hunted ones who wear it.
void piercedHat(Brush& brush);
void anvil(Brush& brush);
void road(Brush& brush);
/// Stands in a corner of what saves time.
void faster(Brush& brush);
void horseshoe(Brush& brush);
void quiver(Brush& brush);
void stakes(Brush& brush);

// What tells something.
void star(Brush& brush);
void silverStar(Brush& brush);
void sparkle(Brush& brush);
/// What a lord has learnt: to be seen on any ground.
void experience(Brush& brush);
void check(Brush& brush);
/// Plain white, for coloured grounds.
void tick(Brush& brush);
void cross(Brush& brush);
void close(Brush& brush);
void plus(Brush& brush);
void question(Brush& brush);
/// A list to choose from.
void menu(Brush& brush);
void arrowUp(Brush& brush);
void arrowRight(Brush& brush);
void arrowDown(Brush& brush);
void arrowLeft(Brush& brush);
void play(Brush& brush);
void pause(Brush& brush);
void forward(Brush& brush);
void magnifier(Brush& brush);
void lock(Brush& brush);
void crown(Brush& brush);
void silverCrown(Brush& brush);
void skull(Brush& brush);
void flame(Brush& brush);
void gear(Brush& brush);
void speech(Brush& brush);
void hand(Brush& brush);
void thumbUp(Brush& brush);
void eye(Brush& brush);
void calendar(Brush& brush);
/// A war that is told in chapters.
void warBook(Brush& brush);
/// Marks where home is.
void homePin(Brush& brush);
/// People who like the same thing.
void fans(Brush& brush);
void heart(Brush& brush);
void moon(Brush& brush);
/// What rises from whoever sleeps.
void snore(Brush& brush);
void lantern(Brush& brush);

// States: of a queue, a price, the gates of a copy, a player.
void queueFree(Brush& brush);
void priceLacking(Brush& brush);
/// There is less and less of it.
void dwindles(Brush& brush);
/// A day that can still be made up for.
void missed(Brush& brush);
void wonFlag(Brush& brush);
/// Rays around whatever shows the gate.
void nextRays(Brush& brush);
void lockedGate(Brush& brush);
void lordsGate(Brush& brush);
void online(Brush& brush);
void away(Brush& brush);
/// Its plate, half as high as wide, has room for a level.
void padlock(Brush& brush, const Rect& place);

// The houses' animals, and others.
void lion(Brush& brush);
void stag(Brush& brush);
void eagle(Brush& brush, const Ink& ink);
void lion(Brush& brush, const Ink& ink);
void stag(Brush& brush, const Ink& ink);
void wolf(Brush& brush, const Ink& ink);
/// All of him, to the right.
void mammoth(Brush& brush);
/// The whole beast. It is wider than high.
void greatMammoth(Brush& brush);
void dragon(Brush& brush);

}  // namespace emblem

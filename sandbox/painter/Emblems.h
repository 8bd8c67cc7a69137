/*
 * Declares the signs as free functions that mostly share one signature, so that callers can keep
 * them in a table and choose by number, as crest does with its charges. A caller places and scales
 * a sign through the brush, for instance with within, and the sign itself knows nothing of its
 * final size.
 */
#pragma once

// Naming both types is enough for references; whoever calls the brush or reads an ink includes
// more.
class Brush;
struct Ink;

/// Small signs, each painted in 100 by 100 units.
namespace emblem {

// What is owned and traded.
void coin(Brush& brush);
void grain(Brush& brush);
void ingot(Brush& brush);
void gem(Brush& brush);
void soul(Brush& brush);
void medal(Brush& brush);
void people(Brush& brush);
void hourglass(Brush& brush);
void chest(Brush& brush);
void goldChest(Brush& brush);
void silverChest(Brush& brush);
void gift(Brush& brush);
void bag(Brush& brush);
void scroll(Brush& brush);
void book(Brush& brush);
void potion(Brush& brush);
void letter(Brush& brush);
void openLetter(Brush& brush);
void card(Brush& brush);
void feather(Brush& brush);

// What is worn and fought with.
void sword(Brush& brush);
void swords(Brush& brush);
void shield(Brush& brush);
void bow(Brush& brush);
void spear(Brush& brush);
void axe(Brush& brush);
void staff(Brush& brush);
void ballista(Brush& brush);
void catapult(Brush& brush);
void trap(Brush& brush);
void helmet(Brush& brush);
void armour(Brush& brush);
void cloak(Brush& brush);
void ring(Brush& brush);
void horse(Brush& brush);
// The cloth's color is the caller's choice. With this second parameter it doesn't fit into a table
// of the others.
void banner(Brush& brush, const Ink& cloth);
void wall(Brush& brush);
void tower(Brush& brush);
void hammer(Brush& brush);

// What tells something.
void star(Brush& brush);
void silverStar(Brush& brush);
void sparkle(Brush& brush);
void check(Brush& brush);
void cross(Brush& brush);
void plus(Brush& brush);
void question(Brush& brush);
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
void skull(Brush& brush);
void flame(Brush& brush);
void gear(Brush& brush);
void map(Brush& brush);
void trophy(Brush& brush);
void speech(Brush& brush);
void hand(Brush& brush);
void handshake(Brush& brush);
void heart(Brush& brush);
void moon(Brush& brush);

// The houses' animals, and others.
void eagle(Brush& brush);
// Painted in gold and bronze tones of its own, so no ink is passed.
void lion(Brush& brush);
void stag(Brush& brush);
void mammoth(Brush& brush);

}  // namespace emblem

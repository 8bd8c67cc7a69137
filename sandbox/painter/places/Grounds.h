#pragma once

class Brush;

/// Places that fill a page from edge to edge behind what stands on it: as wide as 100 units, and higher than any
/// window. Rows hide their upper part, so what happens there happens at the foot.
namespace behind {

/// Letters on a desk below a window.
void study(Brush& brush);
/// The same without its desk, whose far edge is seen at 126.
void library(Brush& brush);
/// The town's notice board: whatever is pinned to it hangs between its posts.
void street(Brush& brush);
/// Outlaws before the wall where their enemies' faces hang.
void hideaway(Brush& brush);
/// Friends at a table before the fire.
void feast(Brush& brush);
/// The stairs that lead up to the best, and the cup that waits below them.
void ceremony(Brush& brush);
/// A wall of an alliance's hall.
void hallWall(Brush& brush);
/// Tents around a fire.
void camp(Brush& brush);
/// Neighbours who talk by that fire, without a ground: 100 units wide and 63 high.
void fireside(Brush& brush);
/// A rider on his way to others, at sunrise.
void road(Brush& brush);
/// A gate where somebody asks to be let in.
void gatehouse(Brush& brush);
/// A street, as somebody sees it who stands in his door: houses on both sides. 42 wide and 82 high.
void lane(Brush& brush);
/// The own door, open to the street.
void doorstep(Brush& brush);
/// A house that isn't finished, and those who help to build it.
void buildingSite(Brush& brush);
/// A table full of maps, below the arms of others.
void mapRoom(Brush& brush);

// Quiet enough for texts that stand on them.

/// Bright parchment for dark letters. At its foot somebody has drawn the country.
void parchment(Brush& brush);

}  // namespace behind

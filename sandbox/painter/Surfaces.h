#pragma once

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;

/// What windows, buttons and frames are made of.
namespace surface {

enum class Press : uint8_t { Up, Down, Off };

/// A window: parchment in a wooden frame with gilt corners, with a dark strip for its title. The title's middle is
/// told; 0 has no strip. Above the top there is room for an ornament.
void window(Brush& brush, float titleMiddle, float top = 0, const Ink& cloth = ink::kDrape);
/// A frame of wood and gold around a dark or a light field, made to be stretched.
void panel(Brush& brush, const Ink& field);
/// The edge of a picture within a page: a thin line of bronze, for gold is the page's own.
void inlay(Brush& brush, const Rect& place, float radius);
/// Clouds that drift behind something don't bend its sides.
void keepStraight(Brush& brush, const Rect& place);
/// The enamel that fills a whole screen behind its panels.
void page(Brush& brush);
/// Cloth with woven flowers along its middle.
void cloth(Brush& brush, const Rect& place, const Ink& ink = ink::kDrape);
/// The same in soft folds, with a gold fringe.
void drape(Brush& brush, const Rect& place, const Ink& cloth = ink::kDrape);
/// Two of them, drawn aside in folds. At the top each covers such a share of the room, of whose height they hang down
/// so much.
void curtains(Brush& brush, Size room, float share, const Ink& cloth, float foot = 1);
/// Dark wood, lit from above.
void plank(Brush& brush, const Rect& place);
/// A strip along the top or the bottom of the screen.
void border(Brush& brush, bool atTop);
/// Its pattern, to be laid side by side.
void borderTile(Brush& brush);
void row(Brush& brush, const Ink& field);
void button(Brush& brush, const Ink& ink, Press press);
void button(Brush& brush, const Ink& ink, Press press, const Rect& place);
void roundButton(Brush& brush, const Ink& ink, Press press);
/// A night-blue disc with a thin gold edge.
void quietButton(Brush& brush);
/// A tab without a left end.
void edgeTab(Brush& brush, const Ink& ink, Press press);
void speechStrip(Brush& brush);
/// A thin line of light, and a soft one below it.
void callingRing(Brush& brush);
void tab(Brush& brush, bool chosen);
/// A gold ring with a dark ground, and the dot that fills it.
void ring(Brush& brush);
void dot(Brush& brush, const Ink& ink);
/// A field to write into, or the groove of a bar.
void groove(Brush& brush);
void barFill(Brush& brush, const Ink& ink);
/// A frame with a dark ground for a picture to lie on.
void slot(Brush& brush, const Ink& metal);
/// A frame that lies over a picture.
void frame(Brush& brush, const Ink& metal);
void ribbon(Brush& brush, const Ink& ink);
/// A plate for a name or a number.
void plate(Brush& brush, const Ink& ink);
void divider(Brush& brush, const Ink& ink);
void bubble(Brush& brush, const Ink& ink);
void badge(Brush& brush, const Ink& ink);
void stamp(Brush& brush, const Ink& ink);

}  // namespace surface

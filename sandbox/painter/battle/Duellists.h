#pragma once

#include "engine/core/Geometry.h"
#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/people/People.h"

namespace sculpture {
class Place;
class Sculpture;
}  // namespace sculpture

/// Heroes who fight each other on foot, by the numbers of their pictures. They look to the right.
namespace duellist {

/// Where their feet stand, and how large they are.
inline constexpr Point kGround{50, 95};
inline constexpr float kSize = 0.5f;

Looks looksOf(int picture);
/// Nothing blows a hood off.
bool losesHat(const Looks& looks);
/// What he fights with, as if a hand held it there.
void putTool(sculpture::Sculpture& sculpture, Looks looks, const sculpture::Place& hand);

/// What has come down or up there has torn up the earth.
void clods(Brush& brush, float wide);
/// A dragon's, with its point up or down.
void fang(Brush& brush, Point middle, float high);

/// In 100 by 100 units, with room for his weapon; his feet stand at 95. Whoever is in the air has no shadow, and
/// whoever sits there has lost his weapon and his hat.
void fight(Brush& brush, int picture, people::Pose pose);
/// What has become of him once his weapon has come down again: each in his own way.
void beaten(Brush& brush, int picture);
/// His gate has come down on him, and he looks out of it.
void buried(Brush& brush, int picture);
/// The same before, upright.
void gate(Brush& brush);
/// The horse that he has got off.
void horse(Brush& brush, int picture);
/// What he fought with, upright; his hand held it in the middle of the picture.
void tool(Brush& brush, int picture);
/// What he wore on his head; nothing for a bare one, or below a hood.
void hat(Brush& brush, int picture);

/// Steel grinds on steel in the middle of 100 by 100 units: sparks fly, and both blades are seen.
void sparks(Brush& brush);

// What some things burst into, in 100 by 100 units.

void page(Brush& brush);
void feather(Brush& brush);
void bubble(Brush& brush);
void spark(Brush& brush);

}  // namespace duellist

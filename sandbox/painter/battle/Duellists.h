#pragma once

#include "sandbox/painter/people/People.h"

/// Heroes who fight each other on foot, by the numbers of their pictures. They look to the right.
namespace duellist {

/// In 100 by 100 units, with room for his weapon; his feet stand at 95. Whoever is in the air has no shadow, and
/// whoever sits there has lost his weapon and his hat.
void fight(Brush& brush, int picture, people::Pose pose);
/// The horse that he has got off.
void horse(Brush& brush, int picture);
/// What he fought with, upright; his hand held it in the middle of the picture.
void tool(Brush& brush, int picture);
/// The same where it has come down: it sticks in the ground, at 95.
void stuck(Brush& brush, int picture);
/// What he wore, as his head was in the middle of the picture; nothing for a bare head, or below a hood.
void hat(Brush& brush, int picture);

// What some things burst into, in 100 by 100 units.

void page(Brush& brush);
void feather(Brush& brush);
void bubble(Brush& brush);
void spark(Brush& brush);

}  // namespace duellist

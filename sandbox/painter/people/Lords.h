#pragma once

class Brush;
struct Ink;

/// Other players, by numbers of their own: odd ones are women, and the last two of each house the player himself.
namespace lords {

/// Down to his hips: 100 units wide and 130 high.
void alone(Brush& brush, int number);
/// His face before the dusk.
void framed(Brush& brush, int number);
/// The same as he looks at whoever sits on our right of him.
void listening(Brush& brush, int number);
/// The same as he raises his mug to a guest.
void welcoming(Brush& brush, int number);
/// The same with a quill, who thinks about his next word.
void writing(Brush& brush, int number);
/// The same with folded arms, who has lost his city.
void beaten(Brush& brush, int number);
/// From head to foot, waving.
void atDoor(Brush& brush, int number);
/// Before his own banner, in 100 by 100 units.
void withBanner(Brush& brush, int number);
/// A sign before such a banner of this colour.
void signWithBanner(Brush& brush, const Ink& field, void (*sign)(Brush&));

}  // namespace lords

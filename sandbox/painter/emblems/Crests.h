#pragma once

#include <cstddef>

class Brush;
struct Ink;

/// An alliance's coat of arms. Each number has a field and a charge of its own.
void crest(Brush& brush, size_t number);
/// A lord before his own banner, in 100 by 100 units. Each number is somebody else: odd ones are women,
/// and the last two the player.
void lordWithBanner(Brush& brush, size_t number);
/// A sign before such a banner of this colour.
void signWithBanner(Brush& brush, const Ink& field, void (*sign)(Brush&));
/// The lord alone: 100 units wide and 130 high.
void lordAlone(Brush& brush, size_t number);
/// The same as he looks at whoever sits on our right of him.
void lordListening(Brush& brush, size_t number);
/// The same as he raises his mug to a guest.
void lordWelcoming(Brush& brush, size_t number);
/// The same with a quill, who thinks about his next word.
void lordWriting(Brush& brush, size_t number);
/// From head to foot, waving.
void lordAtDoor(Brush& brush, size_t number);

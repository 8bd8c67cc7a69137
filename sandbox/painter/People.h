#pragma once

class Brush;

/// Lords, heroes and soldiers. The number picks face, hair and dress; the same number always looks the same.
namespace people {

/// Head and shoulders before a coloured ground.
void portrait(Brush& brush, int number);
void man(Brush& brush, int number);
void woman(Brush& brush, int number);
/// A ruler in the throne hall.
void ruler(Brush& brush, bool woman);
/// Cut out, without a ground.
void speaker(Brush& brush, int number);
/// A soldier with the weapon of his kind.
void soldier(Brush& brush, int number);
/// Somebody walking over the map, seen from afar.
void walker(Brush& brush, int number);
/// A townsman on his way, towards us or away.
void townsman(Brush& brush, int number, bool away);
/// On the wing, towards the right.
void pigeon(Brush& brush, int number);

}  // namespace people

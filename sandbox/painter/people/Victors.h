#pragma once

class Brush;

/// Heroes whose battle is won, by the numbers of their pictures: each of the three is another end of it.
namespace victors {

/// His men throw him into the air, and he enjoys it: alone, in 100 by 100 units.
void thrown(Brush& brush, int hero);
/// He has an arm around the smallest of his soldiers, whose helmet is far too large and who stands on our
/// right: down to the belt, 100 units wide.
void withComrade(Brush& brush, int hero);
/// His men carry him home on his foe's bed: all of them, in 100 by 100 units.
void onBed(Brush& brush, int hero);
/// The same on a shield, on which he stands.
void onShield(Brush& brush, int hero);
/// It was hard, and he rests on what he has fought with: down to the belt.
void weary(Brush& brush, int hero);

// What has become of his soldiers, by the numbers of their looks, in 100 by 100 units.
void atHome(Brush& brush, int soldier);
void wounded(Brush& brush, int soldier);

}  // namespace victors

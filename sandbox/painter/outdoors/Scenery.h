#pragma once

#include <cstdint>
#include <functional>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;

/// Whole landscapes and what lies on them.
namespace scenery {

/// The town within its walls: streets, houses and gardens, and room for what the player builds. It grows from 0, a few
/// huts behind stakes, to `kGrownTown`.
void town(Brush& brush, int growth);
inline constexpr int kGrownTown = 4;
/// Who camps before its wall, seen from there. The nearer their day is, from 1 to 6, the more they have: tents, then
/// towers, and in the end ranks with torches and a ram. One of their camps burns after each defeat.
void besiegers(Brush& brush, int nearness);
/// One of his towers alone, so high, as one sees it who stands on the same ground.
void siegeTower(Brush& brush, Point foot, float high);
/// The castle's own land: fields, pastures and hamlets along its roads.
void countryside(Brush& brush);
/// Wide land with a river and woods.
void land(Brush& brush);
/// The whole world, 2304 by 1024: its seven lands in the sea, with their roads.
void sevenLands(Brush& brush);
/// One of the first three of them with its wonders, by its number and as large as the picture; no sea around it.
void landChart(Brush& brush, int land);
/// The large island of the chapters, 1536 by 1024, with snow, woods and sand.
void landOfChapters(Brush& brush);
/// What a page is about: a broad scene in full light. Texts stand on a plate: on its right or, where it is tall, at its
/// foot.
void vista(Brush& brush, const std::function<void()>& paint);
/// What a board ends with: a scene that grows out of its foot and fades upwards.
void foot(Brush& brush, const std::function<void()>& paint);
/// Where a troop stands: wide ground, and a bright plate above the soldiers' heads.
void parade(Brush& brush, int band, const std::function<void()>& paint);
/// Open country up to its mountains, in the colours of an hour, with free ground from 70 down. What lies there differs
/// with the number.
void openLand(Brush& brush, const Ink& hour, int number);
/// Such a scene: a building in open country. The hour tells the colours of the sky, from the horizon up, and of the
/// land. What lies behind differs with the number.
void country(Brush& brush, void (*subject)(Brush&), const Ink& hour, int number = 0);
/// Paints buildings of such a scene as one sees them who stands in it.
void atEyeLevel(Brush& brush, const std::function<void()>& paint);
// Parts of one: a road that leads to the building and goes on behind, and the building in the sun of an hour.
void road(Brush& brush, uint32_t near, uint32_t far);
void settle(Brush& brush, const std::function<void(Brush&)>& subject, const Ink& hour);
// Places to stand on such country.

/// Many hands make a house.
void buildingSite(Brush& brush);
/// Those who work there, and what they need.
void builders(Brush& brush);

/// The castle of the title at dusk, 768 by 1024.
void title(Brush& brush);
/// A lord before his castle in the morning, 768 by 1400: he stands at 540, and what lies below is for a sheet.
void homecoming(Brush& brush);
/// The Dawn Tower burns, Lord Varn's face looms above it, and his army comes: 768 by 1024.
void besiegedTower(Brush& brush);
/// Where hope lies: a small castle in the morning sun, as large.
void newHome(Brush& brush);
/// The land of one of the great houses, and who bears its banner, as large.
struct Leader {
    bool isWoman = false;
    bool isCrowned = false;
};
void homeOf(Brush& brush, const Ink& house, void (*animal)(Brush&), Leader leader);
/// A castle in the colours of its lord, and before it the riders of who holds it, as large.
void stronghold(Brush& brush, const Ink& side, const Ink& holder);
/// A village without a lord, as large.
void freeVillage(Brush& brush);
/// The player's own town on a great day, 768 by 1024. It grows from 1 to 4, and each of the days, from 0 to 4, is
/// another one: morning, feast, parade, torches, and friends at the gate. On its right there is room for his hall, and
/// below it room to read.
void townOfLevel(Brush& brush, int growth, int day);
/// Who lives there, or has come on that day, and cheers before the hall. His house is told by its place.
void folkOfLevel(Brush& brush, int day, int house);
/// Who comes to the player from his hall, as it stands at this level; at 0 it has its old thatch. As large, and the
/// lower third is for words.
struct Recruits {
    int house;
    /// Its level.
    int hall;
    int count;
    /// As soldiers are numbered, in tens; 0 for guards and archers.
    int kind;
};
void recruitsFollow(Brush& brush, const Recruits& recruits);
// The same hall moves into another land, to the right.

/// The land, 768 by 1024, and what grows there, in 100 by 100 units: it is passed by.
void passedLand(Brush& brush, int land);
void passedTree(Brush& brush, int land);
void passedBush(Brush& brush, int land);
/// 500 by 470; the wagon stands on wheels of their own, which are in 100 by 100 units, as whoever pulls it and runs
/// along.
void hallOnWagon(Brush& brush, int house, int level);
void rollingWheel(Brush& brush);
void pullingMammoth(Brush& brush, int house, bool isOtherFoot);
/// Three children, from 0 on, and a guard.
void whoRunsAlong(Brush& brush, int who, int house);
/// A hill from its foot: riders come over it, in the morning, at noon or in the evening. As large, and its foot is for
/// words, too.
void hillside(Brush& brush, int hour);
/// A great one that stands before the moon, 560 by 300.
void nightCloud(Brush& brush);
/// A star's light falls on the land from above: who has earned it stands in it. 768 by 1024, dark at its foot.
void starlight(Brush& brush);
/// A broken line that goes on at both ends, for any colour.
void dashes(Brush& brush);

}  // namespace scenery

#pragma once

class Brush;
struct Subject;

/// Those whom the player meets every day in his own town: who builds, studies and marches for him, and who was hurt.
namespace household {

/// He has found something out: he laughs, and holds up the book. The number tells which of them it is.
void scholarWithNews(Brush& brush, const Subject& subject);
/// Who have done enough for now, as wide as a row, which is dark on its right, for texts.
void tiredBuilder(Brush& brush, const Subject& subject);
void tiredScholar(Brush& brush, const Subject& subject);
/// Their faces in a ring, awake or asleep.
void builderAwake(Brush& brush, const Subject& subject);
void scholarAwake(Brush& brush, const Subject& subject);
void builderYawning(Brush& brush, const Subject& subject);
void scholarYawning(Brush& brush, const Subject& subject);
void builderAsleep(Brush& brush, const Subject& subject);
void scholarAsleep(Brush& brush, const Subject& subject);
/// All builders by their fire.
void restingBuilders(Brush& brush);
/// Who leads a troop on its way, by the number of his picture, or bears its banner where nobody does.
void marchingHero(Brush& brush, const Subject& subject);
void standardBearer(Brush& brush, const Subject& subject);
void taxCollector(Brush& brush, const Subject& subject);
void stormer(Brush& brush, const Subject& subject);
void drillMaster(Brush& brush, const Subject& subject);

/// What scholars can find out, by the number of the technology: what it does where it helps. As wide as a row, which is
/// dark on its right, for texts.
void discovery(Brush& brush, const Subject& subject);
/// The same where it fills half of the row.
void nextDiscovery(Brush& brush, const Subject& subject);
/// The same as wide as a window.
void useOfDiscovery(Brush& brush, const Subject& subject);

/// A soldier in his bed, by the number of his looks, as seen from its foot, where there is room for a number.
void sickbed(Brush& brush, const Subject& subject);
/// The same when he has thrown back his blanket and is gone.
void leftBed(Brush& brush, const Subject& subject);
/// The same before anybody lies in it.
void madeBed(Brush& brush, const Subject& subject);

}  // namespace household

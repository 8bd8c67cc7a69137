#pragma once

#include <cstdint>

#include "sandbox/painter/sculpture/Parts.h"

class Brush;

/// Those who write letters, and what is before them, in a picture of 768 by 1024. Its lower half is for what they
/// write.
namespace siege {

/// Lord Varn in his tent, before an empty plate.
void varnWaitsForSupper(Brush& brush);
/// His captain in the player's tavern, who is better off.
void captainDrinks(Brush& brush);
/// Lord Varn in the lightning, with a hand on his battering ram.
void varnBringsRam(Brush& brush);
/// Lord Varn alone, whom an attack has woken, with what he has saved: his crown and his pillow, his best hat, a bucket,
/// a nightcap, or a broom.
enum class Saved : uint8_t { Pillow, Hat, Bucket, Nightcap, Broom };
void varnInHisNightshirt(Brush& brush, Saved saved = Saved::Pillow);
/// The boards before a long table, with the light of its candles on them.
void tableFront(Brush& brush);

}  // namespace siege

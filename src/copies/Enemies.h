#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "uikit/people/HeroLook.h"

class BaseBoss;
class BaseHero;
class CopyDataCfg;
class RoundFace;

// Who holds a gate.

/// Whoever leads the enemies wears Lord Varn's colours, also where he looks like a hero of the player.
HeroLook getFoe(const BaseBoss& boss);
/// How many times as tall as his men: one is a giant, and one a dragon.
float getStature(const BaseBoss& boss);
/// Null where nobody leads them.
const BaseBoss* getBoss(const CopyDataCfg& gate);
/// The hero who the leader is; null like him.
const BaseHero* getBossHero(const CopyDataCfg& gate);
/// Empty where nobody leads them.
std::string getBossName(const CopyDataCfg& gate);
inline constexpr const char* kStartSign = "AdrMain/zhandoudianstart.png";
inline constexpr const char* kDefendersSign = "SpecialUI/zhandoudianfangyuxing.png";
inline constexpr const char* kAttackersSign = "SpecialUI/zhandoudiangongjixing.png";
/// The picture of what waits there, or waited.
const char* getGateSign(const CopyDataCfg& gate);
/// The picture of the place that it bars.
std::string getGatePicture(const CopyDataCfg& gate);
/// His portrait, in a ring of the foes' colour.
Ref<RoundFace> createFace(const CopyDataCfg& gate);

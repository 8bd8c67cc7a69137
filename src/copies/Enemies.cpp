/*
 * Finds out who holds a gate and how he is shown. The way leads from the gate to its boss, from
 * him to the hero he is, and from there to name, face and colours. A gate without a leader passes
 * silently, while an id without a row is logged; either way the caller gets null, or an empty
 * name.
 */
#include "copies/Enemies.h"

#include <algorithm>
#include <utility>

#include "base/BMLog.h"
#include "base/Format.h"
#include "copies/RoundFace.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/CopyDataCfg.h"
#include "uikit/people/Livery.h"

const BaseBoss* getBoss(const CopyDataCfg& gate) {
    // 0 means that nobody leads here, which is no error and must not reach the log.
    if (gate.getBossId() == 0) return nullptr;
    const BaseBoss* boss = rowsOf<BaseBoss>().find(gate.getBossId());
    if (boss == nullptr) LOG_ERROR("There is no boss %d", gate.getBossId());
    return boss;
}

HeroLook getFoe(const BaseBoss& boss) {
    return HeroLook(100 * boss.getHeroId(), getLivery("", kWolves, Colours::Foe));
}

float getStature(const BaseBoss& boss) {
    constexpr std::pair<int, float> kGreat[] = {{11103, 1.7f}, {11106, 1.5f}};
    // Whoever isn't in the list is as tall as his men, with 1.
    const auto* great = std::ranges::find(kGreat, boss.getHeroId(), &std::pair<int, float>::first);
    return great != std::end(kGreat) ? great->second : 1;
}

const BaseHero* getBossHero(const CopyDataCfg& gate) {
    const BaseBoss* boss = getBoss(gate);
    if (boss == nullptr) return nullptr;
    const BaseHero* hero = rowsOf<BaseHero>().find(boss->getHeroId());
    if (hero == nullptr) LOG_ERROR("There is no hero %d", boss->getHeroId());
    return hero;
}

std::string getBossName(const CopyDataCfg& gate) {
    const BaseHero* hero = getBossHero(gate);
    return hero != nullptr ? hero->getName() : std::string();
}

const char* getGateSign(const CopyDataCfg& gate) {
    if (gate.getGate() == 0) return kStartSign;
    const bool defends = SoldierKind{gate.getEnemyId()}.grade() != 0;
    return defends ? kDefendersSign : kAttackersSign;
}

std::string getGatePicture(const CopyDataCfg& gate) {
    // The gate always takes at least two digits: id 3 and gate 7 give gate/307.png.
    return formatStr("gate/%d%02d.png", gate.getId(), gate.getGate());
}

Ref<RoundFace> createFace(const CopyDataCfg& gate) {
    constexpr Color kFoes{226, 62, 44};
    const BaseBoss* boss = getBoss(gate);
    if (boss == nullptr) return nullptr;
    return RoundFace::create(HeroLook(100 * boss->getHeroId()).getCard(), kFoes);
}

/*
 * Puts into words what one building level brings. describeLevel hands the level to describeAny,
 * which finds its concrete type by dynamic_cast and calls the describe overload for it; the
 * overloads join translated captions with values read from the level. A type without an overload,
 * or an empty description, ends in the text that there is no further effect. Nothing is kept
 * between calls.
 */
#include "buildings/LevelEffect.h"

#include <array>

#include "base/GameConfigs.h"
#include "base/NumberText.h"
#include "base/Search.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/ModelTypes.h"
#include "model/city/Buildings.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/GameTerms.h"

namespace {

/// The highest levels that unlock a soldier kind.
constexpr int kLastOfWall = 10;
constexpr int kLastOfCamp = 23;

/// Before this level of the town hall nobody builds so much that it would tire anybody.
constexpr int kFirstTired = 5;

// No space or line break is put in between here, so whatever separates the parts has to come from
// the translated captions.
std::string line(Text caption, int value) {
    return TranslateUI(caption) + std::to_string(value);
}

/// The value is in hundredths of a percent.
std::string percent(Text caption, float value) {
    // A stored 1250 is divided by 100 and reaches float2string as 12.5.
    return TranslateUI(caption) + float2string(value / 100) + "%";
}

// The last level itself still counts: with last = 10, level 10 is looked up and level 11 gives an
// empty text. An empty unlock name is passed on without the caption, so callers can append the
// result unchecked.
std::string newSoldier(const Buildings& level, int last) {
    if (level.getBuildingLevel() > last) return {};
    const std::string name = getUnlockName(level.getBuildingID(), level.getBuildingLevel());
    return name.empty() ? name : TranslateUI(Text::EffectNewUnit) + name;
}

std::string describe(const TownHall& level) {
    const std::string levy = TranslateUI(Text::EffectLevy) + " " + std::to_string(level.getTax());
    // Level 4 tells of the levy alone; from level 5 on, both queue limits follow it.
    if (level.getBuildingLevel() < kFirstTired) return levy;
    return levy + TranslateUI(Text::EffectBuildingQueueLimit) + " " + getDuration(level.getBuildingColdTime()) +
           TranslateUI(Text::EffectResearchQueueLimit) + " " + getDuration(level.getTechColdTime());
}

std::string describe(const TownSeminary& level) {
    const std::string number = std::to_string(level.getBuildingLevel());
    // English puts a space before the number, while the other languages put their own words after
    // it.
    const std::string reached =
        GameConfigs::shareConfigs().isEnglish() ? " " + number : number + TranslateUI(Text::AfterPlainNumber);
    // The building's level serves as the key of the technology. Where create gives null, the part
    // about a new technology is left out.
    const Ref<BaseTech> tech = BaseTech::create(level.getBuildingLevel());
    return TranslateUI(Text::EffectTechnologyLimit) + reached +
           (tech != nullptr ? TranslateUI(Text::EffectNewTechnology) + tech->getTechName() : "");
}

std::string describe(const TownStorage& level) {
    return line(Text::EffectStorage, level.getStorageMax());
}
std::string describe(const TownHouse& level) {
    return line(Text::EffectPopulation, level.getPopulationMax());
}
std::string describe(const TownMarket& level) {
    return line(Text::EffectSalesToPlayers, level.getSaleMax()) +
           line(Text::EffectBlackMarketPurchases, level.getBlackBuyMax());
}
std::string describe(const TownInfirmary& level) {
    return percent(Text::EffectCheaperTreatment, level.getReduceRecoverSpend());
}
std::string describe(const MilitaryWall& level) {
    return percent(Text::EffectWallDefence, level.getDefenseIncrease()) +
           line(Text::EffectDefenceSpace, level.getDefenseSpace()) +
           percent(Text::EffectFasterDefences, level.getBuildIncrease()) +
           line(Text::EffectDurability, level.getPersistence()) + newSoldier(level, kLastOfWall);
}
std::string describe(const MilitaryFactory& level) {
    return percent(Text::EffectFasterTraining, level.getTraningIncrease()) + newSoldier(level, kLastOfCamp);
}
std::string describe(const Farm& level) {
    return line(Text::EffectGrainPerHour, level.getPerHourProduction());
}
std::string describe(const Smelter& level) {
    return line(Text::EffectIronPerHour, level.getPerHourProduction());
}

/// Nothing when the level is of another type.
template <class... Types>
std::string describeAny(const Buildings& level) {
    std::string text;
    // A failed dynamic_cast yields null and is skipped, so text stays empty unless a type fits.
    // The casts run in the order of the template list, and a later match would replace an earlier
    // one. A new overload of describe must stand above this template to be found, and its type
    // must be added to the list in describeLevel.
    const auto describeIf = [&](const auto* special) {
        if (special != nullptr) text = describe(*special);
    };
    (describeIf(dynamic_cast<const Types*>(&level)), ...);
    return text;
}

}  // namespace

std::string describeLevel(const Buildings& level) {
    const std::string text = describeAny<TownHall, TownSeminary, TownStorage, TownHouse, TownMarket, TownInfirmary,
                                         MilitaryWall, MilitaryFactory, Farm, Smelter>(level);
    return text.empty() ? TranslateUI(Text::NoFurtherEffect) : text;
}

/*
 * Turns the levels of buildings into short lines: what a level brings, how much it adds to
 * another, and what it unlocks. describeLevel finds the class of a level and takes the describe
 * overload for it. describeGains and describeGain run it on two levels and subtract the numbers
 * that end the lines, paired by their index, so an overload has to keep its order of lines from
 * level to level. getNews reads the unlocks from the database rows, and getNewsAfter asks it about
 * the levels that follow.
 */
#include "uikit/panels/LevelEffect.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/BaseTech.h"
#include "model/ModelTypes.h"
#include "model/city/Building.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/city/HallOrders.h"
#include "model/city/UpgradeNeeds.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/GainLines.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/people/TechIcon.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

/// Before this level of the town hall nobody builds so much that it would tire anybody.
constexpr int kFirstTired = 5;

/// The highest levels that unlock a soldier kind.
constexpr int kLastOfWall = 10;
// Holds for every building that getNews asks for soldiers, except the wall, and not for the camp
// alone.
constexpr int kLastOfCamp = 23;

using Effects = std::vector<LevelEffect>;

/// The captions of all but the first line begin with a break.
LevelEffect effect(const char* sign, Text caption, const std::string& value) {
    const std::string text = TranslateUI(caption) + value;
    // A text of nothing but breaks makes the search return npos, and substr would throw on that;
    // the minimum turns it into an empty line.
    return {sign, text.substr(std::min(text.find_first_not_of('\n'), text.size()))};
}
LevelEffect effect(const char* sign, Text caption, int value) {
    return effect(sign, caption, std::to_string(value));
}

/// The value is in hundredths of a percent.
LevelEffect percent(const char* sign, Text caption, float value) {
    // 1250 stands for 12.5 percent.
    return effect(sign, caption, float2string(value / 100) + "%");
}

Effects describe(const TownHall& level) {
    Effects effects{effect("emblem/coin.png", Text::EffectLevy, " " + std::to_string(getLevyYield(level, false)))};
    const auto* before =
        dynamic_cast<const TownHall*>(getBuildings(level.getBuildingID(), level.getBuildingLevel() - 1));
    // The lowest level has none before it to compare with, so it keeps the levy alone.
    if (before == nullptr || level.getBuildingLevel() < kFirstTired) return effects;
    // Only what this level adds to the one before is told: 7200 seconds after 5400 make a line for
    // 1800, and an equal limit makes none.
    const auto addMore = [&effects](const char* sign, Text caption, int seconds) {
        if (seconds > 0) effects.push_back(effect(sign, caption, " +" + getDuration(seconds)));
    };
    addMore("crew/builders_1.png", Text::EffectBuildingQueueLimit,
            level.getBuildingColdTime() - before->getBuildingColdTime());
    addMore("crew/scholars_1.png", Text::EffectResearchQueueLimit, level.getTechColdTime() - before->getTechColdTime());
    return effects;
}

Effects describe(const TownSeminary& level) {
    const std::string number = std::to_string(level.getBuildingLevel());
    // English has the number after a space; other languages have it first and a text after it.
    const std::string reached =
        GameConfigs::shareConfigs().isEnglish() ? " " + number : number + TranslateUI(Text::AfterPlainNumber);
    return {effect("emblem/book.png", Text::EffectTechnologyLimit, reached)};
}

Effects describe(const TownStorage& level) {
    return {effect("emblem/bag.png", Text::EffectStorage, level.getStorageMax())};
}
Effects describe(const TownHouse& level) {
    return {effect("emblem/people.png", Text::EffectPopulation, level.getPopulationMax())};
}
Effects describe(const TownMarket& level) {
    return {effect("emblem/coin.png", Text::EffectSalesToPlayers, level.getSaleMax()),
            effect("emblem/bag.png", Text::EffectBlackMarketPurchases, level.getBlackBuyMax())};
}
Effects describe(const TownInfirmary& level) {
    return {percent("emblem/potion.png", Text::EffectCheaperTreatment, level.getReduceRecoverSpend())};
}
Effects describe(const MilitaryWall& level) {
    return {percent("emblem/shield.png", Text::EffectWallDefence, level.getDefenseIncrease()),
            effect(getIcon(IconType::Wall), Text::EffectDefenceSpace, level.getDefenseSpace()),
            percent("emblem/hammer.png", Text::EffectFasterDefences, level.getBuildIncrease()),
            effect("emblem/heart.png", Text::EffectDurability, level.getPersistence())};
}
Effects describe(const MilitaryFactory& level) {
    return {percent("emblem/hourglass.png", Text::EffectFasterTraining, level.getTraningIncrease())};
}
Effects describe(const Farm& level) {
    return {effect(getIcon(IconType::Grain), Text::EffectGrainPerHour, level.getPerHourProduction())};
}
Effects describe(const Smelter& level) {
    return {effect(getIcon(IconType::Iron), Text::EffectIronPerHour, level.getPerHourProduction())};
}

/// Nothing when the level is of another type.
template <class... Types>
Effects describeAny(const Buildings& level) {
    // The cast is tried for each type in turn and a later match replaces an earlier one, so the
    // listed classes shouldn't derive from one another. The generic lambda keeps the static type
    // of the pointer, and that is what picks the describe overload.
    Effects effects;
    const auto describeIf = [&](const auto* special) {
        if (special != nullptr) effects = describe(*special);
    };
    (describeIf(dynamic_cast<const Types*>(&level)), ...);
    return effects;
}

}  // namespace

std::vector<LevelEffect> describeLevel(const Buildings& level) {
    // A building class with a describe overload of its own has to be listed here too, or its
    // levels get only the line with the star.
    Effects effects = describeAny<TownHall, TownSeminary, TownStorage, TownHouse, TownMarket, TownInfirmary,
                                  MilitaryWall, MilitaryFactory, Farm, Smelter>(level);
    // There is at least one line after this, and describeGain relies on it when it takes the front
    // without a check.
    if (effects.empty()) effects.push_back({"emblem/star.png", TranslateUI(Text::NoFurtherEffect)});
    return effects;
}

std::string getNewBuildingHead() {
    std::string head = TranslateUI(Text::EffectNewBuilding);
    // No guard is needed here: erase takes npos as "to the end" and leaves an empty string.
    return head.erase(0, head.find_first_not_of('\n'));
}

namespace {

/// "Beds for soldiers: +90" of two lines that say the same up to their number; empty where it is no more.
std::string describeMore(const std::string& then, const std::string& now) {
    // The length of the number is cut from the end of the line below, so the number has to be the
    // last thing in it.
    const std::string number = getNumberOf(now);
    // Rounding to hundredths drops the noise of float subtraction, so that two equal values don't
    // show a tiny gain. 12.5 and 15 give 2.5.
    const float more = std::round(100 * (string2float(number) - string2float(getNumberOf(then)))) / 100;
    if (more <= 0) return "";
    // Percentages keep their decimals, while other gains become whole numbers.
    const std::string gain = number.ends_with('%') ? float2string(more) + "%" : num2str(std::lround(more));
    return now.substr(0, now.size() - number.size()) + "+" + gain;
}

}  // namespace

std::vector<LevelEffect> describeGains(const Buildings& then, const Buildings& now) {
    const std::vector<LevelEffect> before = describeLevel(then);
    std::vector<LevelEffect> gains = describeLevel(now);
    // Lines that only one of the levels has can't be compared: three lines of a town hall against
    // one leave one.
    gains.resize(std::min(gains.size(), before.size()));
    for (size_t i = 0; i < gains.size(); ++i) gains[i].text = describeMore(before[i].text, gains[i].text);
    // describeMore gives an empty text where the number hasn't grown, and such lines go.
    std::erase_if(gains, [](const LevelEffect& gain) { return gain.text.empty(); });
    return gains;
}

// An unlock goes before a number: when the present level opens something, only the first such
// thing is named. Otherwise, and for a town hall in any case, the first effect line is compared.
// Empty when either level has no row.
std::string describeGain(const Building& building, int before) {
    const Buildings* then = getBuildings(building.getType(), before);
    const Buildings* now = getBuildings(building.getType(), building.getLevel());
    if (then == nullptr || now == nullptr) return "";
    const std::vector<LevelNews> news = getNews(*now);
    // What a new hall lets be built springs up by itself.
    if (!news.empty() && building.getType() != iTYPE_TOWN_HALL)
        return TranslateUI(Text::LevelUnlocks) + " " + news.front().name;
    return describeMore(describeLevel(*then).front().text, describeLevel(*now).front().text);
}

std::vector<LevelNews> getNews(const Buildings& level) {
    std::vector<LevelNews> news;
    if (const auto* hall = dynamic_cast<const TownHall*>(&level)) {
        // An id of 0 means that this slot unlocks nothing.
        for (const int type : {hall->getUnlockID1(), hall->getUnlockID2()}) {
            const BaseBuilding* building = type != 0 ? rowsOf<BaseBuilding>().find(type) : nullptr;
            if (building == nullptr) continue;
            // Another one of a kind that already stands in the city gets "+1" after its name, with
            // a no-break space so that the two stay on one line. It gets no purpose, since the
            // player knows it.
            const bool isOneMore = hasMany(type) && CityHelper::getBuildingByType(type) != nullptr;
            news.push_back({Sprite::create(getFrontOf(building->getModelName(), 1)),
                            building->getBuildingName() + (isOneMore ? "\u00a0+1" : ""), getLandOf(type)});
            if (!isOneMore) news.back().purpose = building->getBuildingDesc();
        }
    } else if (dynamic_cast<const TownSeminary*>(&level) != nullptr) {
        // The level of the seminary is itself the key of the technology: level 7 looks up row 7.
        if (const Ref<BaseTech> tech = BaseTech::create(level.getBuildingLevel()))
            news.push_back({createTechIcon(tech->getTechId()), tech->getTechName()});
    } else if (level.getBuildingLevel() <= (level.getBuildingID() == iTYPE_MILITARY_WALL ? kLastOfWall : kLastOfCamp)) {
        // Null for a level that opens no soldier, which is common below the limit too.
        const Soldier* soldier = findUnlocked(level.getBuildingID(), level.getBuildingLevel());
        if (soldier == nullptr) return news;
        // Whoever is trained stands in his camp, with his weapon.
        const int type = soldier->getType();
        // The camp's entry carries a land and a height of 1 instead of the default 1.36, since a
        // soldier's picture isn't that of a building. Other soldiers come without a land.
        if (level.getBuildingID() == iTYPE_MILITARY_CAMP)
            news.push_back({Sprite::create(formatStr("battle/warrior_%d.png", getUsualLooks(type))), soldier->getName(),
                            getLandOf(iTYPE_MILITARY_CAMP), 1});
        else
            news.push_back({getSoldierPicture(type), soldier->getName()});
    }
    // Done last for all the branches, so callers can use each picture without a check. A level
    // whose pictures are all missing counts as one without news.
    std::erase_if(news, [](const LevelNews& one) { return one.picture == nullptr; });
    return news;
}

std::vector<LevelNews> getNewsAfter(const Buildings& level) {
    // From level 7 this looks at 8 to 12.
    constexpr int kFar = 5;
    for (int next = level.getBuildingLevel() + 1; next <= level.getBuildingLevel() + kFar; ++next) {
        const Ref<Buildings> row = getBuildings(level.getBuildingID(), next);
        // The first missing row is taken as the end of the building's levels.
        if (row == nullptr) return {};
        std::vector<LevelNews> news = getNews(*row);
        // The heading names the level that was found, which may be several after the present one.
        for (LevelNews& one : news) one.head = formatStr(TranslateUI(Text::LaterUnlocks), next);
        if (!news.empty()) return news;
    }
    return {};
}

/*
 * Puts the effect of technologies into words and numbers. describeTech fills the table's sentence
 * for a level, and getTechGain cuts the number out of that finished sentence. describeWorth
 * instead applies one level's share to what the city has now, found through the table kHelped.
 * Prices are written and checked from the same ResearchCost.
 */
#include "uikit/people/TechLook.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceChange.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"

namespace {

/// The cellars hide something from their first level on.
constexpr int kCellars = 14004;
// Percent that come with the first level, on top of what each level adds.
constexpr float kFirstCellar = 9.5f;

int sumOutput(int factoryType) {
    int perHour = 0;
    for (const Ref<Building>& building : getMyCity()->getBuildingArray()) {
        // The type is compared before the cast, so only buildings of the wanted kind are treated
        // as factories. One without data for its level adds nothing.
        const auto* level =
            building->getType() == factoryType ? getBuildings<ResourceFactory>(building.get()) : nullptr;
        if (level != nullptr) perHour += level->getPerHourProduction();
    }
    return perHour;
}

int getTax() {
    const auto* hall = getBuildings<TownHall>(CityHelper::getBuildingByType(iTYPE_TOWN_HALL));
    return hall != nullptr ? hall->getTax() : 0;
}

int countGoods() {
    return toInt(getHeld(RsType::Grain) + getHeld(RsType::Iron));
}

template <int kClass>
int countFighters() {
    int soldiers = 0;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        for (const auto& [type, count] : countByKind(*troop)) {
            const SoldierKind kind{type};
            // Spies and soldiers of grade 3 or higher are left out of the number.
            if (kind.soldierClass() == kClass && kind.grade() < 3 && !kind.isSpy()) soldiers += count;
        }
    }
    return soldiers;
}

/// In the city as it is, what the technology adds its share to.
struct Helped {
    int techId;
    int (*find)();
    Text worth;
    const char* sign = nullptr;
};
// A technology that isn't listed here has no worth and no sign. The functions capture nothing, so
// that they fit a plain pointer and the table can be constexpr. They read the city without a
// check, which describeWorth makes before it calls them.
constexpr Helped kHelped[] = {{14000, [] { return sumOutput(iTYPE_RES_FARM); }, Text::MorePerHour, "emblem/grain.png"},
                              {14001, [] { return sumOutput(iTYPE_RES_SMELT); }, Text::MorePerHour, "emblem/ingot.png"},
                              {14003, getTax, Text::MorePerLevy, "emblem/coin.png"},
                              {kCellars, countGoods, Text::MoreIsSafe},
                              {14006, countFighters<5>, Text::LikeMoreMen},
                              {14007, countFighters<4>, Text::LikeMoreMen},
                              {14008, countFighters<3>, Text::LikeMoreMen},
                              {14009, countFighters<2>, Text::LikeMoreMen}};

}  // namespace

std::string describeTech(int techId, int level) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    if (tech == nullptr) return {};
    // The table counts in hundredths of a percent: an effect of 50 at level 3 gives 1.5. For the
    // cellars that becomes 11, but at level 0 it stays 0.
    const float percent = static_cast<float>(int64_t{level} * tech->getLevelEffect()) / 100;
    return formatStr(tech->getTechDesc(), techId == kCellars && level > 0 ? percent + kFirstCellar : percent);
}

TechGain getTechGain(int techId, int level) {
    const std::string line = describeTech(techId, level);
    // "Grain +1.5%" is cut into "Grain " and "+1.5%", as a sign right before the first digit
    // belongs to the number. Where no digit is found, the minimum turns npos into the length of
    // the line, so that the cuts stay within it.
    const size_t digit = std::min(line.find_first_of("0123456789"), line.size());
    const size_t from = digit > 0 && (line[digit - 1] == '+' || line[digit - 1] == '-') ? digit - 1 : digit;
    const size_t end = std::min(line.find_first_not_of("0123456789.,%", digit), line.size());
    std::string number = line.substr(from, end - from);
    // There is nothing less than nothing.
    if (number.starts_with('-') && number.find_first_of("123456789") == std::string::npos) number.erase(0, 1);
    return {line.substr(0, from) + line.substr(end), number};
}

std::string describeWorth(int techId) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    const auto* helped = std::ranges::find(kHelped, techId, &Helped::techId);
    if (tech == nullptr || getMyCity() == nullptr || helped == std::end(kHelped)) return {};
    const bool isFirstCellar = techId == kCellars && getTechLevel(techId) == 0;
    // Each level adds the same share, so the present level matters only for the first cellar. With
    // an effect of 50 and 3000 goods that one is worth 10 percent, or 300, and a later one 0.5
    // percent, or 15.
    const double percent = tech->getLevelEffect() / 100.0 + (isFirstCellar ? kFirstCellar : 0);
    const auto amount = std::lround(helped->find() * percent / 100);
    // A gain that rounds to nothing gives an empty text rather than a zero.
    return amount > 0 ? formatStr(TranslateUI(helped->worth), std::to_string(amount)) : std::string();
}

const char* getWorthSign(int techId) {
    const auto* helped = std::ranges::find(kHelped, techId, &Helped::techId);
    return helped != std::end(kHelped) ? helped->sign : nullptr;
}

TechPrice getTechPrice(const ResearchCost& cost) {
    // Whatever isn't paid in coins gets the sign of exploits, and an amount of zero or less is
    // written as free.
    return {cost.type == RsType::Coin ? IconType::Coin : IconType::Exploit,
            cost.amount > 0 ? std::to_string(cost.amount) : TranslateUI(Text::FreeOfCharge)};
}

bool canPay(const ResearchCost& cost) {
    // Exactly enough will do.
    return getHeld(cost.type) >= cost.amount;
}

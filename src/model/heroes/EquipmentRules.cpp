/*
 * Holds the rules of equipment: what a slot gives at a level, which rows describe a suit, what a
 * piece sells for and who wears what. Values come from the configuration tables, while the queries
 * for worn and spare pieces filter the player's weapon array on each call and store nothing. The
 * order within kAttributes matters, since getLeadingValue takes the first attribute of a slot.
 */
#include "model/heroes/EquipmentRules.h"

#include <array>
#include <cmath>
#include <set>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWeaponUpgrade.h"
#include "model/Records.h"

namespace {

using Attributes = std::vector<Attribute>;

/// By the slot, which starts at 1.
const std::array<Attributes, kEquipmentSlots + 1> kAttributes = {{{},
                                                                  {Attribute::Attack, Attribute::Defence},
                                                                  {Attribute::Defence, Attribute::Command},
                                                                  {Attribute::Defence, Attribute::Command},
                                                                  {Attribute::Command},
                                                                  {Attribute::Attack, Attribute::Defence},
                                                                  {Attribute::Speed}}};

double getValue(const BaseWeapon& kind, Attribute attribute, int level) {
    switch (attribute) {
        case Attribute::Attack:
            return kind.getAtcNext(level);
        case Attribute::Defence:
            return kind.getDfnNext(level);
        case Attribute::Command:
            return kind.getCMDNext(level);
        case Attribute::Speed:
            return kind.getSpeedNext(level) / 100;
    }
    return 0;
}

bool isFor(const Weapon& weapon, int slot) {
    const BaseWeapon* kind = weapon.getBaseWeapon();
    return kind != nullptr && kind->getType() == slot;
}

/// Of several rows for one level the last one counts.
const BaseWeaponUpgrade* findReinforcement(int level) {
    const auto& rows = rowsOf<BaseWeaponUpgrade>().getRows();
    const auto last = std::find_if(rows.rbegin(), rows.rend(), [level](const Ref<BaseWeaponUpgrade>& row) {
        return row->getUpgradeLevel() == level;
    });
    return last != rows.rend() ? last->get() : nullptr;
}

}  // namespace

std::vector<AttributeValue> getAttributes(const BaseWeapon& kind, int level) {
    std::vector<AttributeValue> values;
    // A negative type turns into a huge number here, so the one comparison below rejects types at
    // both ends. Type 0 passes and finds an empty list.
    const auto slot = static_cast<size_t>(kind.getType());
    if (slot >= kAttributes.size()) return values;
    for (const Attribute attribute : kAttributes[slot]) values.push_back({attribute, getValue(kind, attribute, level)});
    return values;
}

// The suit type is matched against getWeapon1Id. Callers depend on the order of the rows:
// getPairBonuses reads attack from the first, defence from the second and command from the third.
std::vector<Ref<BaseSuitWeapon>> getSuitRows(int suitType) {
    constexpr size_t kPairs = 3;
    static std::set<int> incomplete;
    auto rows = collect(rowsOf<BaseSuitWeapon>().getRows(),
                        [suitType](const BaseSuitWeapon& row) { return row.getWeapon1Id() == suitType; });
    // The size is tested first so that only suits with too few rows are remembered; insert then
    // reports true just the first time.
    if (rows.size() < kPairs && incomplete.insert(suitType).second) {
        LOG_ERROR("Suit %d has %d rows", suitType, static_cast<int>(rows.size()));
    }
    return rows;
}

// Sums the coin costs of levels 1 to level, up to the first one without a row, and pays back 80
// percent plus 1000. Costs of 1000 and 2001 make 3001, then 2400 rounded down, then 3400; level 0
// brings 1000.
int getSellPrice(int level) {
    int64_t spent = 0;
    for (int i = 1; i <= level; ++i) {
        const BaseWeaponUpgrade* row = findReinforcement(i);
        if (row == nullptr) {
            LOG_ERROR("No reinforcement to level %d", i);
            break;
        }
        spent += row->getCoinCost();
    }
    // The product is rounded to float before it is widened, so with large sums pure double
    // arithmetic could give another price.
    return toInt(std::floor(double{static_cast<float>(spent) * 0.8f}) + 1000);
}

std::vector<Ref<Weapon>> getWorn(int64_t heroId) {
    // Hero id 0 marks pieces that nobody wears; without this line they would all be returned as
    // worn.
    if (heroId == 0) return {};
    return collect(all<Weapon>(&DataModel::getWeaponArray),
                   [heroId](const Weapon& weapon) { return weapon.getHeroId() == heroId; });
}

// The result doesn't own the piece. The list from getWorn is gone on return, and the player's
// weapon array keeps the piece alive.
Weapon* findWorn(int64_t heroId, int slot) {
    return findFirst(getWorn(heroId), [slot](const Weapon& weapon) { return isFor(weapon, slot); });
}

std::vector<Ref<Weapon>> getSpare(int slot) {
    return collect(all<Weapon>(&DataModel::getWeaponArray),
                   [slot](const Weapon& weapon) { return weapon.getHeroId() == 0 && isFor(weapon, slot); });
}

/*
 * Puts a technology's value at a level into its describing text, and tells whether the player's
 * own lord holds enough for a research cost.
 */
#include "research/TechLook.h"

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseTech.h"
#include "model/DataModel.h"
#include "model/city/ResearchCost.h"
#include "model/role/Role.h"

namespace {

/// The cellars hide something from their first level on.
constexpr int kCellars = 14004;
constexpr float kFirstCellar = 9.5f;

}  // namespace

std::string describeTech(int techId, int level) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    if (tech == nullptr) return {};
    // The effect is kept in hundredths: level 3 with an effect of 150 gives 4.5. The product is
    // taken in 64 bits, so it can't overflow.
    const float percent = static_cast<float>(int64_t{level} * tech->getLevelEffect()) / 100;
    return formatStr(tech->getTechDesc(), techId == kCellars && level > 0 ? percent + kFirstCellar : percent);
}

bool canPay(const ResearchCost& cost) {
    const Role* role = getMyRole();
    return role != nullptr && (cost.type == RsType::Coin ? role->getCoin() : role->getExploit()) >= cost.amount;
}

#include "uikit/people/TechLook.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceChange.h"

namespace {

/// The cellars hide something from their first level on.
constexpr int kCellars = 14004;
constexpr float kFirstCellar = 9.5f;

}  // namespace

std::string describeTech(int techId, int level) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    if (tech == nullptr) return {};
    const float percent = static_cast<float>(int64_t{level} * tech->getLevelEffect()) / 100;
    return formatStr(tech->getTechDesc(), techId == kCellars && level > 0 ? percent + kFirstCellar : percent);
}

TechGain getTechGain(int techId, int level) {
    const std::string line = describeTech(techId, level);
    const size_t digit = std::min(line.find_first_of("0123456789"), line.size());
    const size_t from = digit > 0 && (line[digit - 1] == '+' || line[digit - 1] == '-') ? digit - 1 : digit;
    const size_t end = std::min(line.find_first_not_of("0123456789.,%", digit), line.size());
    std::string number = line.substr(from, end - from);
    // There is nothing less than nothing.
    if (number.starts_with('-') && number.find_first_of("123456789") == std::string::npos) number.erase(0, 1);
    return {line.substr(0, from) + line.substr(end), number};
}

TechPrice getTechPrice(const ResearchCost& cost) {
    return {cost.type == RsType::Coin ? IconType::Coin : IconType::Exploit,
            cost.amount > 0 ? std::to_string(cost.amount) : TranslateUI(Text::FreeOfCharge)};
}

bool canPay(const ResearchCost& cost) {
    return getHeld(cost.type) >= cost.amount;
}

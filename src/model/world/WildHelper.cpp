/*
 * Works out how much wild land the player may still take, and puts into words what a node of the
 * map gives. The allowance comes from the row for the role's level, less what all his cities hold
 * together.
 */
#include "model/world/WildHelper.h"

#include <algorithm>

#include "base/Format.h"
#include "base/ToInt.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/Records.h"
#include "model/role/Role.h"
#include "model/world/WildNode.h"

std::vector<Ref<WildNode>> WildHelper::getOccupyWild(const City& city) {
    return collect(city.getWildNodeArray(), [](const WildNode& wild) { return wild.getIsOccupied(); });
}

int WildHelper::countWildToOccupy() {
    const Role* role = getMyRole();
    // Without a role, or a row for its level, the answer is 0, and canOccupyWild says no.
    const BaseRoleCfg* allowed = role != nullptr ? rowsOf<BaseRoleCfg>().find(role->getLevel()) : nullptr;
    if (allowed == nullptr) return 0;
    size_t occupied = 0;
    for (const Ref<City>& city : cities()) occupied += getOccupyWild(*city).size();
    // With 5 allowed and 3 held, 2 are left; with 6 held the difference is -1 and becomes 0.
    return std::max(allowed->getOccupyWildCount() - static_cast<int>(occupied), 0);
}

std::string WildHelper::getFeatureDesc(int nodeId) {
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (node == nullptr) return {};
    if (node->nodeType != NodeType::Village) return formatStr(TranslateUI(Text::ClassOf), node->additionRate);
    static constexpr Text kTexts[] = {Text::WildCityDefence, Text::WildGrainYield, Text::WildIronYield, Text::WildBonus,
                                      Text::WildLevy};
    const bool isKnown = node->additionType >= 0 && node->additionType < static_cast<int>(std::size(kTexts));
    // The rate is in hundredths of a percent, and the division drops the rest: 1250 is shown as
    // 12%. A type outside the table gets the general bonus text.
    return TranslateUI(isKnown ? kTexts[node->additionType] : Text::WildBonus) +
           std::to_string(node->additionRate / 100) + "%";
}

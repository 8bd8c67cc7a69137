/*
 * Keeps the player's props as records that are looked up by id. A change is first animated if
 * asked for, then goes to the lord's treasures if the id stands for one, and otherwise to the held
 * record, or to addProperty when there is none.
 */
#include "model/shop/Backpack.h"

#include <algorithm>
#include <limits>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "model/Front.h"
#include "model/city/ResourceChange.h"
#include "model/shop/BoughtAtOnce.h"
#include "model/shop/Treasures.h"

int Backpack::getPropertyCount(int id) const {
    for (const Ref<Property>& held : m_vecMyAllProperty) {
        if (held->getId() == id) return held->getCount();
    }
    return 0;
}

bool Backpack::saveProperty(int id, int count, const PropertyChange& change) {
    LOG_DEBUG("Save Props ID[%d] Count[%d]", id, count);
    if (change.animate && count > 0) front().showGain({id, count});
    if (change.onlyShow) return false;
    // Treasures get no record here, and the check for too few further down does not cover them.
    if (const auto treasure = getTreasureOf(id)) {
        changeResoure(*treasure, count);
        return true;
    }
    const auto held = std::find_if(m_vecMyAllProperty.begin(), m_vecMyAllProperty.end(),
                                   [id](const Ref<Property>& property) { return property->getId() == id; });
    if (held == m_vecMyAllProperty.end()) {
        // With a count of 0, a prop in kBoughtAtOnce still gets a record, so that it is listed.
        if (count > 0 || (count == 0 && isBoughtAtOnce(id))) addProperty(id, count);
        return true;
    }
    // Added in 64 bits, since 2147483647 held plus 1 would overflow an int. A negative sum is
    // refused before the record is touched; one too large is capped.
    const int64_t left = int64_t{(*held)->getCount()} + count;
    if (left < 0) {
        LOG_DEBUG("Props count is wrong!");
        return false;
    }
    (*held)->setCount(static_cast<int>(std::min<int64_t>(left, std::numeric_limits<int>::max())));
    if (left == 0 && !isBoughtAtOnce(id)) {
        m_vecMyAllProperty.erase(held);
        LOG_DEBUG("Props ID[%d] be removed!", id);
    }
    return true;
}

void Backpack::addProperty(int id, int count) {
    if (rowsOf<BaseProperty>().find(id) == nullptr) {
        LOG_DEBUG("No have PropsID[%d] in config!", id);
        return;
    }
    auto property = Property::create();
    property->setId(id);
    property->setCount(count);
    m_vecMyAllProperty.push_back(property);
    LOG_DEBUG("New propsid [%d] be add count [%d]", id, count);
}

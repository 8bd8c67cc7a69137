/*
 * Takes the price of a used prop: the diamonds for a single one, whatever the count, or else that
 * many from the backpack.
 */
#include "model/shop/PropPrice.h"

#include "localdb/rows/BaseProperty.h"
#include "model/city/ResourceChange.h"
#include "model/shop/Backpack.h"

void payProp(const BaseProperty& prop, bool byDiamonds, int count) {
    if (byDiamonds) {
        changeResoure(RsType::Diamond, -prop.getMoney());
    } else {
        Backpack::sharedInstance()->saveProperty(prop.getId(), -count);
    }
}

#include "model/shop/PropPrice.h"

#include "localdb/rows/BaseProperty.h"
#include "model/activities/WelfareMgr.h"
#include "model/city/ResourceChange.h"

void payProp(const BaseProperty& prop, bool byDiamonds) {
    if (byDiamonds) {
        changeResoure(RsType::Diamond, -prop.getMoney());
    } else {
        WelfareMgr::sharedInstance()->saveProperty(prop.getId(), -1);
    }
}

#include "market/BagStall.h"

#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "market/MarketTrade.h"
#include "market/Stall.h"
#include "model/PropUse.h"
#include "model/shop/Backpack.h"
#include "uikit/Detour.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/Buttons.h"

int64_t countInBag(RsType type) {
    int64_t sum = 0;
    for (const Ref<Property>& held : Backpack::sharedInstance()->getMyAllProperty()) {
        const Ref<BaseProperty> prop = rowsOf<BaseProperty>().find(held->getId());
        if (prop == nullptr || held->getCount() <= 0 || !fitsIntoStorage({prop, 1})) continue;
        for (const auto& [stored, amount] : getStoredGain({prop, held->getCount()})) sum += stored == type ? amount : 0;
    }
    return sum;
}

bool BagStall::init(RsType type, Size size) {
    setContentSize(size);
    const int64_t amount = countInBag(type);
    stall::furnish(*this, type, num2str(amount));
    uiAddLbl(this, TranslateUI(Text::LiesInBag), stall::kTextX, stall::kLowerLine, kOnPanel.good)->setFont("Title", 30);
    // There he finds all of it.
    const int64_t wanted = getStock(type) + amount;
    const Detour toBag{.errand = Errand::UseSupplies,
                       .needs = type == RsType::Grain ? Supplies{.grain = wanted} : Supplies{.iron = wanted}};
    leadOn(uiAddButton(this, TranslateUI(Text::Bag), stall::kButtonX, stall::kButtonY,
                       {this, [go = getWay(toBag)] { go(); }}, ButtonSize::M, ButtonRank::Main));
    return true;
}

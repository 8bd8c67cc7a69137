/*
 * Finds a prop in the bag that would bring a given resource, and offers it as a free row among the
 * market's orders. findInBag settles which prop and how many; the stall keeps that choice from
 * init until use.
 */
#include "market/BagStall.h"

#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "market/Stall.h"
#include "model/Front.h"
#include "model/shop/Backpack.h"
#include "uikit/Roots.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/Buttons.h"

std::optional<PropUse> findInBag(RsType type) {
    for (const Ref<Property>& held : Backpack::sharedInstance()->getMyAllProperty()) {
        PropUse use{rowsOf<BaseProperty>().find(held->getId()), held->getCount()};
        if (use.prop == nullptr || use.count <= 0) continue;
        const auto gains = getStoredGain(use);
        if (gains.empty() || gains.front().first != type) continue;
        while (use.count > 0 && !fitsIntoStorage(use)) --use.count;
        // With 5 held and room for 3, the count has dropped to 3 by here. At 0 the search goes on
        // to the next prop.
        if (use.count > 0) return use;
    }
    return std::nullopt;
}

bool BagStall::init(RsType type, const PropUse& held, Size size) {
    setContentSize(size);
    m_oHeld = held;
    // front() needs a prop that has a gain; findInBag returns no other.
    stall::furnish(*this, type, num2str(getStoredGain(held).front().second));
    uiAddLbl(this, TranslateUI(Text::LiesInBag), stall::kTextX, stall::kLowerLine, kOnPanel.good)->setFont("Title", 30);
    setAimed(*uiAddButton(this, TranslateUI(Text::UseItem), stall::kButtonX, stall::kButtonY, {this, &BagStall::use},
                          ButtonSize::M, ButtonRank::Main));
    return true;
}

// The answer is bound to the popup layer and captures nothing of the stall, which may be gone when
// it comes.
void BagStall::use() {
    // The stall goes with what lay there.
    useProps(m_oHeld, {getPopupLayer(), [](int status, const PropGain& gain) {
                           if (status != iSUCCESS) return alertRespInfo(status);
                           showFlight(gain.rewards, {.isBrief = true});
                       }});
}

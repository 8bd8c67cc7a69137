/*
 * Leads from the tap on a research button to the raised technology. First research checks the
 * cost, then the queue, then the purse, and either sends the request or offers diamonds. The
 * answer comes back to answered, which shows the discovery and tells the owner through m_oRaised.
 * Paying for a busy queue only clears it: the technology itself needs another tap.
 */
#include "research/ResearchFlow.h"

#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/city/CoolingManager.h"
#include "model/city/Research.h"
#include "model/city/ResearchCost.h"
#include "net/Request.h"
#include "research/Discovery.h"
#include "uikit/Earning.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/people/TechLook.h"

bool ResearchFlow::init(const Ref<Building>& seminary, const Callback<>& raised) {
    m_pSeminary = seminary;
    m_oRaised = raised;
    return true;
}

void ResearchFlow::research(int techId) {
    const std::optional<ResearchCost> cost = getResearchCost(techId);
    if (!cost) return;
    // The queue comes before the purse, so nobody is asked to pay for missing coins while the
    // scholars take no work.
    if (!CoolingManager::sharedInstance()->techQueneIsFree()) return offerQueue();
    const bool isCoin = cost->type == RsType::Coin;
    if (canPay(*cost)) return request(techId, false);
    // After a new login the technology may have another level.
    const auto getPrice = [techId] {
        // A technology that has no cost any more gives -1 instead of a price.
        const std::optional<ResearchCost> now = getResearchCost(techId);
        return now ? int64_t{now->diamonds} : -1;
    };
    // After a changed price research starts from the beginning, so cost, queue and purse are
    // checked again. Only for missing coins is there another way than diamonds.
    offerDiamonds({.price = cost->diamonds,
                   .after = TranslateUI(isCoin ? Text::ToResearchWithoutCoins : Text::ToResearchWithoutExploit),
                   .reason = TranslateUI(isCoin ? Text::NotEnoughCoins : Text::NotEnoughExploit),
                   .priceNow = getPrice,
                   .priceChanged = {this, [this, techId] { research(techId); }},
                   .instead = isCoin ? earnCoins() : Detour{}},
                  {this, [this, techId] { request(techId, true); }});
}

void ResearchFlow::request(int techId, bool byDiamonds) {
    // Afterwards it is what the next level would bring.
    const std::string worth = describeWorth(techId);
    // The callback keeps its own copy of the worth until the answer comes.
    raiseTech(techId, *m_pSeminary, byDiamonds,
              {this, [this, techId, worth](int status) { answered(techId, worth, status); }});
}

void ResearchFlow::answered(int techId, const std::string& worth, int status) {
    // After a failure m_oRaised isn't called, so the owner doesn't take the technology for raised.
    if (status != iSUCCESS) return alertRespInfo(status);
    showDiscovery(techId, worth);
    m_oRaised();
}

void ResearchFlow::offerQueue() {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Taken once and used for both the offer and the payment, so what is cleared is what the price
    // was named for.
    const auto clear = cooling.getQueueClear(QueueKind::Tech, cooling.getShownQueue(QueueKind::Tech).queue);
    const auto pay = [this, clear] {
        CoolingManager& now = *CoolingManager::sharedInstance();
        // It may take work again since the price was named.
        if (now.techQueneIsFree()) return showToast(TranslateUI(Text::ResearchQueueFree));
        now.clearQueue(clear, {this, [](int status) {
                                   status == iSUCCESS ? showToast(TranslateUI(Text::ResearchQueueFree))
                                                      : alertRespInfo(status);
                               }});
    };
    offerDiamonds({.price = clear.price,
                   .after = TranslateUI(Text::ToFinishNow),
                   .reason = TranslateUI(Text::ResearchQueuesBusy)},
                  {this, pay});
}

#include "research/TechUpgardeLayer.h"

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/Research.h"
#include "model/city/ResearchCost.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "research/TechLook.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GainLines.h"
#include "uikit/panels/PriceRow.h"
#include "uikit/panels/QueueLine.h"
#include "uikit/panels/Reading.h"
#include "uikit/panels/TechIcon.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kFirstTech = 14000;

constexpr float kLeft = 0.1f;
/// Of the vista's plate.
constexpr float kPlateLeft = 0.07f;
constexpr float kLevelScale = 1.3f;
constexpr float kGainY = 0.397f;
/// The gain is what the window is about.
constexpr float kGainSize = 66;
/// Between its parts, in the pixels of pictures.
constexpr float kGainGap = 18;

}  // namespace

bool TechUpgardeLayer::init(int techId, const Ref<Building>& seminary) {
    if (!Layer::init() || !getResearchCost(techId)) return false;
    m_iTechId = techId;
    m_pSeminary = seminary;
    Node* panel = m_pPanel =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::ResearchTitle), .emblem = "emblem/book.png", .size = WindowSize::Tall})
            .panel;
    addTexts(panel);
    panel->add(QueueLine::create(QueueLine::Kind::Tech, kOnPanel, kOnPanel.value), {.at = panel->at(kLeft, 0.176f)});
    m_pResearch = uiAddButton(panel, TranslateUI(Text::Research), 0.5f, 0.088f, {this, &TechUpgardeLayer::callUpgrade},
                              ButtonSize::LL, ButtonRank::Main);
    nameThing(*m_pResearch, Thing::StartResearch);
    refreshTechUpgradeInfo();
    observe(this, "event_refresh_building_level", &TechUpgardeLayer::refreshTechUpgradeInfo);
    return true;
}

void TechUpgardeLayer::addTexts(Node* panel) {
    Vista* vista = Vista::addToTallWindow(panel, "vista/broad_scholars.png");
    vista->addFigure(createTechIcon(m_iTechId), 0.76f);
    const BaseTech* tech = rowsOf<BaseTech>().find(m_iTechId);
    Node* plate = vista->getPlate();
    const TextStyle name{.font = "Title", .size = 38, .maxWidth = (1 - kPlateLeft) * plate->getWidth()};
    plate->add(Label::create(tech != nullptr ? tech->getTechName() : "", name),
               {.at = plate->at(kPlateLeft, 0.86f), .anchor = {0, 0.5f}});
    m_pLevel = GainLines::addTo(plate, {kPlateLeft, 0.74f}, kOnBoard, kPlateLeft + (1 - 2 * kPlateLeft) / kLevelScale);
    m_pLevel->setScale(kLevelScale);
    const TextStyle style{.size = 27,
                          .color = kOnBoard.caption,
                          .box = {(1 - 2 * kPlateLeft) * plate->getWidth(), 0},
                          .align = Align::Left};
    plate->add(Label::create(TranslateUI(Text::TechStory + (m_iTechId - kFirstTech)), style),
               {.at = plate->at(kPlateLeft, 0.52f), .anchor = {0, 1}});
    uiAddSpSpliter(panel, 0.35f);
    uiAddCaption(panel, TranslateUI(Text::ResearchPrice), kLeft, 0.325f);
    uiAddSpSpliter(panel, 0.218f);
}

void TechUpgardeLayer::refreshTechUpgradeInfo() {
    const int level = getTechLevel(m_iTechId);
    const bool isThere = CityHelper::getBuildingById(*getMyCity(), m_pSeminary->getId()) != nullptr;
    const std::optional<ResearchCost> cost = getResearchCost(m_iTechId);
    if (!isThere || !cost || level >= kHighestTechLevel) return closeScreen(this);
    const std::string levels = TranslateUI(Text::LevelOf);
    m_pLevel->show(formatStr(levels, level), formatStr(levels, level + 1));
    showGain(getTechGain(m_iTechId, level), getTechGain(m_iTechId, level + 1));
    showPrices(*cost);
    if (level < m_pSeminary->getLevel()) {
        deashing(m_pResearch);
    } else {
        ashing(m_pResearch);
    }
}

void TechUpgardeLayer::showGain(const TechGain& now, const TechGain& next) {
    m_pPanel->remove(m_pGain);
    m_pGain = m_pPanel->add(Node::create(), {.at = m_pPanel->at(kLeft, kGainY)});
    m_pGain->setContentSize({(1 - 2 * kLeft) * m_pPanel->getWidth(), 0});
    followReading(m_pGain);
    const TextStyle what{.size = 28, .color = kOnPanel.value, .maxWidth = m_pGain->getWidth()};
    m_pGain->add(Label::create(next.what, what), {.at = {0, BMLayout::toUnits(60)}, .anchor = {0, 0.5f}});
    float right = 0;
    const auto append = [&](const Ref<Node>& part) {
        m_pGain->add(part, {.at = {right, 0}, .anchor = {0, 0.5f}});
        right += part->getWidth() + BMLayout::toUnits(kGainGap);
    };
    append(Label::create(now.number, {.font = "Title", .size = kGainSize, .color = kOnPanel.value}));
    append(Sprite::create("vista/arrow.png"));
    append(Label::create(next.number, {.font = "Title", .size = kGainSize, .color = kOnPanel.good}));
}

void TechUpgardeLayer::showPrices(const ResearchCost& cost) {
    m_pPanel->remove(m_pPrices);
    const IconType currency = cost.type == RsType::Coin ? IconType::Coin : IconType::Exploit;
    m_pPrices = PriceRow::addTo(m_pPanel, {currency, IconType::Time}, {kLeft, 0.268f}, 1.15f);
    const std::string price = cost.amount > 0 ? std::to_string(cost.amount) : TranslateUI(Text::FreeOfCharge);
    m_pPrices->show(0, price, canPay(cost));
    m_pPrices->show(1, getDuration(cost.seconds));
}

void TechUpgardeLayer::callUpgrade() {
    const std::optional<ResearchCost> cost = getResearchCost(m_iTechId);
    if (!cost) return;
    if (!CoolingManager::sharedInstance()->techQueneIsFree()) return offerQueue();
    const bool isCoin = cost->type == RsType::Coin;
    if (canPay(*cost)) return reqUpgradeTech(false);
    // After a new login the technology may have another level.
    const auto getPrice = [techId = m_iTechId] {
        const std::optional<ResearchCost> now = getResearchCost(techId);
        return now ? int64_t{now->diamonds} : -1;
    };
    offerDiamonds({.price = cost->diamonds,
                   .after = TranslateUI(isCoin ? Text::ToResearchWithoutCoins : Text::ToResearchWithoutExploit),
                   .reason = TranslateUI(isCoin ? Text::NotEnoughCoins : Text::NotEnoughExploit),
                   .priceNow = getPrice,
                   .priceChanged = {this, &TechUpgardeLayer::callUpgrade}},
                  {this, [this] { reqUpgradeTech(true); }});
}

void TechUpgardeLayer::reqUpgradeTech(bool byDiamonds) {
    raiseTech(m_iTechId, *m_pSeminary, byDiamonds, {this, &TechUpgardeLayer::respUpgradeTech});
}

void TechUpgardeLayer::respUpgradeTech(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::UpgradeSuccessful));
    refreshTechUpgradeInfo();
}

void TechUpgardeLayer::offerQueue() {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    const auto clear = cooling.getQueueClear(QueueKind::Tech, cooling.getShownQueue(QueueKind::Tech).queue);
    const auto pay = [this, clear] {
        CoolingManager& now = *CoolingManager::sharedInstance();
        // It may take work again since the price was named.
        if (now.techQueneIsFree()) return showToast(TranslateUI(Text::ResearchQueueFree));
        now.clearQueue(clear, {this, &TechUpgardeLayer::clearTechCoolQueue});
    };
    offerDiamonds({.price = clear.price,
                   .after = TranslateUI(Text::ToFinishNow),
                   .reason = TranslateUI(Text::ResearchQueuesBusy)},
                  {this, pay});
}

void TechUpgardeLayer::clearTechCoolQueue(int status) {
    status == iSUCCESS ? showToast(TranslateUI(Text::ResearchQueueFree)) : alertRespInfo(status);
}

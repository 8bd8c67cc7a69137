#include "alliance/AllianceUpgrade.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/text/Marks.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/AllianceCfg.h"
#include "model/Front.h"
#include "model/alliance/AllianceOrders.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PriceRow.h"
#include "uikit/panels/Vista.h"

namespace {

/// What a level allows, and how much of it the alliance has.
struct Limit {
    Text caption;
    const char* emblem;
    int (*getMost)(const AllianceCfg& limits);
    int (Alliance::*getCount)() const;
};
const Limit kLimits[] = {
    {Text::MembersOfAlliance, "emblem/people.png", [](const AllianceCfg& limits) { return int{limits.getMemberMax()}; },
     &Alliance::getMemberCount},
    {Text::ViceLeaders, "uiEffects/wangguan_mengzhu.png",
     [](const AllianceCfg& limits) { return int{limits.getSecondLeaderMax()}; }, &Alliance::getViceLeaderCount},
    {Text::Elders, "emblem/scroll.png", [](const AllianceCfg& limits) { return int{limits.getThirdLeaderMax()}; },
     &Alliance::getOldLeaderCount},
    {Text::Officers, "emblem/swords.png", [](const AllianceCfg& limits) { return int{limits.getFourthLeaderMax()}; },
     &Alliance::getEliteCount},
};

// Of the panel.
constexpr float kUpgradeX = 0.1f;
constexpr float kLimitX = 0.155f;
/// In the pixels of pictures.
constexpr float kLimitSign = 34;
constexpr float kLimitSize = 28;
/// What the next level adds to stands out.
constexpr float kGrowingSize = 36;
constexpr float kUpgradeValueX = 0.46f;
constexpr float kNextX = 0.66f;
constexpr float kMoreX = 0.78f;
constexpr float kLimitsY = 0.49f;
constexpr float kUpgradeStep = 0.046f;
constexpr float kCostY = 0.183f;
constexpr float kConfirmY = 0.08f;
/// Before what grows, in the pixels of pictures.
constexpr float kGrowth = 24;
/// Of the vista's plate.
constexpr float kFundsX = 0.07f;
constexpr float kFundsY = 0.2f;
constexpr float kLevelSize = 36;

/// Leads from what there is to what comes. Gives back where it ends.
float addArrow(Node* panel, float left, float y) {
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    if (arrow == nullptr) return left;
    const float size = BMLayout::toUnits(kGrowth);
    panel->add(arrow, {.at = panel->at(left, y), .anchor = {0, 0.5f}, .scale = size / arrow->getWidth()});
    return left + size / panel->getWidth();
}

}  // namespace

bool AllianceUpgrade::init() {
    if (!Layer::init()) return false;
    Node* panel = uiAddWindow(this, {.title = TranslateUI(Text::AllianceUpgrade), .emblem = "emblem/star.png"}).panel;
    m_pContents = panel->add(Node::create());
    m_pContents->setContentSize(panel->getContentSize());
    refresh();
    observe(this, "event_alliance_changed", &AllianceUpgrade::refresh);
    return true;
}

void AllianceUpgrade::refresh() {
    m_pContents->removeAll();
    const Alliance* alliance = getMyAlliance();
    const Ref<AllianceCfg> limits = alliance != nullptr ? rowsOf<AllianceCfg>().find(alliance->getLevel()) : nullptr;
    if (limits == nullptr) return LOG_ERROR("Nothing is known of the alliance's level");
    const Ref<AllianceCfg> next = rowsOf<AllianceCfg>().find(alliance->getLevel() + 1);
    addCurrent(*alliance, *limits, next.get());
    if (next != nullptr) addNext(*alliance, *limits, *next);
}

void AllianceUpgrade::addCurrent(const Alliance& alliance, const AllianceCfg& limits, const AllianceCfg* next) {
    Vista* vista = Vista::addToWindow(m_pContents, "vista/card_council.png");
    vista->addFigure(getCrest(alliance.getName()), 0.75f);
    vista->write(asWritten(alliance.getName()), "", 32);
    Node* plate = vista->getPlate();
    Label* level = uiAddValue(plate, TranslateUI(Text::AllianceLevelOf), std::to_string(alliance.getLevel()), kFundsX,
                              0.47f, kOnBoard);
    level->setFont("Title", kLevelSize);
    if (next != nullptr) {
        constexpr float kGap = 0.03f;
        const float arrow = addArrow(plate, level->getBoundingBox().right() / plate->getWidth() + kGap, 0.47f);
        uiAddLbl(plate, std::to_string(alliance.getLevel() + 1), arrow + kGap, 0.47f, kOnBoard.good)
            ->setFont("Title", kLevelSize);
    }
    const auto addFund = [vista](IconType icon, int held, float x) {
        std::string amount = res2str(held);
        // Whole millions need no zero behind them.
        if (amount.ends_with(".0M")) amount.erase(amount.size() - 3, 2);
        uiAddSpIconText(vista->getPlate(), icon, amount, x, kFundsY)->setColor(kOnBoard.value);
    };
    addFund(IconType::Diamond, alliance.getDiamond(), kFundsX);
    addFund(IconType::Coin, alliance.getCoin(), 0.5f);
    float y = kLimitsY;
    for (const Limit& limit : kLimits) {
        y -= kUpgradeStep;
        const std::string count = formatStr("%d/%d", (alliance.*limit.getCount)(), limit.getMost(limits));
        if (const Ref<Sprite> sign = Sprite::create(limit.emblem)) {
            m_pContents->add(sign, {.at = m_pContents->at(kUpgradeX + 0.015f, y),
                                    .scale = BMLayout::toUnits(kLimitSign) / sign->getHeight()});
        }
        uiAddValue(m_pContents, TranslateUI(limit.caption), count, kLimitX, y, kOnPanel, kUpgradeValueX)
            ->setFont("Title",
                      next != nullptr && limit.getMost(*next) > limit.getMost(limits) ? kGrowingSize : kLimitSize);
    }
}

void AllianceUpgrade::addNext(const Alliance& alliance, const AllianceCfg& limits, const AllianceCfg& next) {
    float y = kLimitsY;
    uiAddLbl(m_pContents, TranslateUI(Text::AllianceNextLevel), kNextX, y, kOnPanel.caption);
    for (const Limit& limit : kLimits) {
        y -= kUpgradeStep;
        const int more = limit.getMost(next) - limit.getMost(limits);
        if (more <= 0) continue;
        addArrow(m_pContents, kNextX - 0.065f, y);
        uiAddLbl(m_pContents, std::to_string(limit.getMost(next)), kNextX, y, kOnPanel.good)->setFont("Title", 40);
        uiAddLbl(m_pContents, formatStr("+%d", more), kMoreX, y, kOnPanel.good)->setFont("Title", 28);
    }
    uiAddSpSpliter(m_pContents, y - 0.65f * kUpgradeStep);
    uiAddCaption(m_pContents, TranslateUI(Text::AllianceUpgradeCost), kUpgradeX, y - 1.25f * kUpgradeStep);
    PriceRow* prices = PriceRow::addTo(m_pContents, {IconType::Diamond, IconType::Coin}, {kUpgradeX, kCostY});
    prices->show(0, num2str(next.getDiamondNeed()), alliance.getDiamond() >= next.getDiamondNeed());
    prices->show(1, num2str(next.getCoinNeed()), alliance.getCoin() >= next.getCoinNeed());
    uiAddButton(m_pContents, TranslateUI(Text::Upgrade), 0.5f, kConfirmY, {this, &AllianceUpgrade::callUpgrade},
                ButtonSize::LL, ButtonRank::Main);
}

void AllianceUpgrade::callUpgrade() {
    const Alliance* alliance = getMyAlliance();
    const Ref<AllianceCfg> next = alliance != nullptr ? rowsOf<AllianceCfg>().find(alliance->getLevel() + 1) : nullptr;
    if (next == nullptr) return;
    if (alliance->getDiamond() < next->getDiamondNeed()) return showWarning(TranslateUI(Text::AllianceLacksDiamonds));
    if (alliance->getCoin() < next->getCoinNeed()) return showWarning(TranslateUI(Text::AllianceLacksCoins));
    upgradeMyAlliance({this, &AllianceUpgrade::respAllianceUpgrade});
}

void AllianceUpgrade::respAllianceUpgrade(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::UpgradeSuccessful));
    closeScreen(this);
}

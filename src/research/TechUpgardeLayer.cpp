/*
 * Builds the window of one technology once, and redraws what depends on its level and cost at each
 * notice of a changed building level. The refresh reads level, cost and city anew, closes the
 * screen when no further step is possible, and otherwise hands the same level and cost to the
 * gain, the prices and the button's obstacle. A tap on the button goes to the research flow, which
 * was given the same seminary. The fixed widgets have to exist before the first refresh, as it
 * writes into them.
 */
#include "research/TechUpgardeLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceChange.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/TechLook.h"
#include "uikit/prizes/CrewSign.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/PriceRow.h"
#include "uikit/widgets/Reading.h"

namespace {

constexpr int kFirstTech = 14000;

constexpr float kLeft = 0.075f;
// Of the panel.
constexpr float kNameY = 0.716f;
constexpr float kLevelY = 0.652f;
constexpr float kWhatY = 0.586f;
constexpr float kGainY = 0.512f;
constexpr float kStoryY = 0.4f;
constexpr float kStoryHeight = 0.115f;
constexpr float kPriceY = 0.282f;
constexpr float kCrewY = 0.197f;
constexpr float kResearchY = 0.1f;
/// The gain is what the window is about.
constexpr float kGainSize = 72;
/// Between its parts, in the pixels of pictures.
constexpr float kGainGap = 16;

}  // namespace

bool TechUpgardeLayer::init(int techId, const Ref<Building>& seminary) {
    // Without a cost there is nothing to research, and the lines below read the type of that cost
    // without asking again.
    if (!Layer::init() || !getResearchCost(techId)) return false;
    m_iTechId = techId;
    m_pSeminary = seminary;
    // The next level costs far more: nobody is to press for it where he has just pressed.
    m_pFlow = ResearchFlow::create(seminary, {this, [this] { closeScreen(this); }});
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::ResearchTitle), .emblem = nullptr}).panel;
    showHeldBehindTitle(*m_pPanel, getResearchCost(techId)->type);
    OpenStage::addTo(m_pPanel, inSeason(formatStr("raise/use_%d.png", techId)));
    addTexts();
    m_pCrew = m_pPanel->add(CrewSign::create(QueueKind::Tech, (1 - 2 * kLeft) * m_pPanel->getWidth()),
                            {.at = m_pPanel->at(kLeft, kCrewY)});
    m_pCrew->setHolder(m_pPanel);
    m_pResearch = uiAddButton(m_pPanel, TranslateUI(Text::Research), 0.5f, kResearchY,
                              {this, [this] { m_pFlow->research(m_iTechId); }}, ButtonSize::LLL, ButtonRank::Main);
    nameThing(*m_pResearch, Thing::StartResearch);
    // Comes after the crew sign and the button, since it sets the work of the one and the obstacle
    // of the other.
    refreshTechUpgradeInfo();
    observe(this, "event_refresh_building_level", &TechUpgardeLayer::refreshTechUpgradeInfo);
    return true;
}

void TechUpgardeLayer::addTexts() {
    const BaseTech* tech = rowsOf<BaseTech>().find(m_iTechId);
    const float width = (1 - 2 * kLeft) * m_pPanel->getWidth();
    m_pPanel->add(Label::create(tech != nullptr ? tech->getTechName() : "",
                                {.font = "Title", .size = 46, .color = kOnPanel.value, .maxWidth = width}),
                  {.at = m_pPanel->at(0.5f, kNameY)});
    // The stories follow the ids: 14004 takes the text four after TechStory, so both have to keep
    // the same order.
    Label* story = m_pPanel->add(Label::create(TranslateUI(Text::TechStory + (m_iTechId - kFirstTech)),
                                               {.size = 28, .color = kOnPanel.caption, .box = {width, 0}}),
                                 {.at = m_pPanel->at(0.5f, kStoryY)});
    // The box fixes only the width. On a panel 1000 high, a story of 230 is shrunk to half to fit
    // into 115; a short one keeps its size.
    story->setScale(std::min(1.0f, kStoryHeight * m_pPanel->getHeight() / story->getHeight()));
}

void TechUpgardeLayer::refreshTechUpgradeInfo() {
    const int level = getTechLevel(m_iTechId);
    // The reference keeps the seminary alive even when the city has lost it, so its id is looked
    // up in the city again.
    const bool isThere = CityHelper::getBuildingById(*getMyCity(), m_pSeminary->getId()) != nullptr;
    const std::optional<ResearchCost> cost = getResearchCost(m_iTechId);
    // Has to stand before the drawing, which uses the cost unchecked and asks for the gain at the
    // level after this one.
    if (!isThere || !cost || level >= kHighestTechLevel) return closeScreen(this);
    showGain(level);
    showPrices(*cost);
    setMissing(m_pResearch, findMissing(*cost, level), kOnPanel);
}

Missing TechUpgardeLayer::findMissing(const ResearchCost& cost, int level) const {
    // Only the first obstacle is told: the seminary, then the queue, then the price. A technology
    // of level 4 in a seminary of level 4 needs level 5, which is the number put into the text.
    if (level >= m_pSeminary->getLevel())
        return getMissing(formatStr(TranslateUI(Text::OpensAtSeminaryLevel), level + 1), m_pSeminary);
    if (!CoolingManager::sharedInstance()->techQueneIsFree())
        return {.what = TranslateUI(Text::ScholarsRest), .hasAnswer = true};
    if (canPay(cost)) return {};
    return {.what = TranslateUI(cost.type == RsType::Coin ? Text::NotEnoughCoins : Text::NotEnoughExploit),
            .hasAnswer = true};
}

void TechUpgardeLayer::showGain(int level) {
    const TechGain now = getTechGain(m_iTechId, level);
    const TechGain next = getTechGain(m_iTechId, level + 1);
    // The whole group is replaced, so that the old numbers don't stay beneath the new ones.
    m_pPanel->remove(m_pGain);
    m_pGain = m_pPanel->add(Node::create());
    // As large as the panel, so that a fraction of its height falls where the same fraction of the
    // panel does.
    m_pGain->setContentSize(m_pPanel->getContentSize());
    followReading(m_pGain);
    const auto write = [](const std::string& text, float size, Color color) {
        return Label::create(text, {.font = "Title", .size = size, .color = color});
    };
    const std::string levels = TranslateUI(Text::LevelOf);
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    arrow->setScale(0.8f);
    addLine({write(formatStr(levels, level), 32, kOnPanel.value), arrow,
             write(formatStr(levels, level + 1), 32, kOnPanel.good)},
            kLevelY);
    // The numbers stand below.
    addLine({Label::create(next.what.substr(0, next.what.find_last_not_of(" :") + 1),
                           {.size = 30, .color = kOnPanel.value}),
             write(describeWorth(m_iTechId), 30, kOnPanel.good)},
            kWhatY);
    addLine({write(now.number, kGainSize - 18, kOnPanel.value), Sprite::create("vista/arrow.png"),
             write(next.number, kGainSize, kOnPanel.good)},
            kGainY);
}

void TechUpgardeLayer::addLine(const std::vector<Ref<Node>>& parts, float height) {
    const float gap = BMLayout::toUnits(kGainGap);
    // Starts one gap short, as there is one gap fewer than parts. Parts of 100 and 200 with a gap
    // of 10 make 310; on a node 600 wide they start at 145 and 255.
    float width = -gap;
    for (const Ref<Node>& part : parts) width += part->getBoundingBox().width + gap;
    const float scale = std::min(1.0f, (1 - 2 * kLeft) * m_pGain->getWidth() / width);
    float x = (m_pGain->getWidth() - scale * width) / 2;
    for (const Ref<Node>& part : parts) {
        // Multiplied, as a part may come with a scale of its own, like the arrow between the
        // levels. The box measured below is then already shrunk, and only the gap still needs the
        // scale.
        part->setScale(scale * part->getScaleX());
        m_pGain->add(part, {.at = {x, height * m_pGain->getHeight()}, .anchor = {0, 0.5f}});
        x += part->getBoundingBox().width + scale * gap;
    }
}

void TechUpgardeLayer::showPrices(const ResearchCost& cost) {
    m_pPanel->remove(m_pPrices);
    const TechPrice price = getTechPrice(cost);
    m_pPrices = PriceRow::addTo(m_pPanel, {price.currency}, {kLeft, kPriceY}, 1.25f);
    // An amount above zero is set against what the player holds; otherwise the row takes the
    // amount of the price.
    cost.amount > 0 ? m_pPrices->show(0, cost.amount, getHeld(cost.type)) : m_pPrices->show(0, price.amount, true);
    m_pCrew->setWork(cost.seconds);
}

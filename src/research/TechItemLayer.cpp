/*
 * Builds one row of the technology list. In init the technology's level is compared with the
 * highest one and with the seminary's, which decides how much of its gain is told and what stands
 * at the side: a seal, a button with its costs, or the level at which it opens. The one marked
 * isNext is laid out as a card whose button researches, while the button of the others opens a
 * page. Both levels are kept in members, which addButton reads, so they are set first.
 */
#include "research/TechItemLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResearchCost.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Things.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/Guards.h"
#include "uikit/people/TechLook.h"
#include "uikit/people/TechRow.h"
#include "uikit/prizes/CrewSign.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/Tag.h"

namespace {

// Of the row.
constexpr float kAsideY = 0.25f;
constexpr float kAsideWidth = 0.26f;
constexpr float kCrewX = 0.69f;
constexpr float kCostY = 0.335f;
constexpr float kNextButtonY = 0.15f;
constexpr Point kGoodNow{0.1f, 0.91f};
constexpr float kNewX = 0.2f;
// Of one that only opens a page.
constexpr float kOpenY = 0.63f;
constexpr float kOpenCostX = 0.8f;
constexpr float kOpenCostY = 0.22f;
constexpr float kCostsEnd = 0.975f;
/// In pixels.
constexpr float kCostSign = 34;
constexpr float kNewLight = 330;
/// Until the page has come.
constexpr float kNewWait = 0.4f;
/// What the first mission in the seminary asks for.
constexpr int kFirstTechnology = 14006;

}  // namespace

bool TechItemLayer::init(int techId, const Building& seminary, const Options& options) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    if (tech == nullptr) return false;
    m_iLevel = getTechLevel(techId);
    m_iLimit = seminary.getLevel();
    // Comes before the parts, whose places and sizes are fractions of the row.
    setContentSize(options.size);
    followReading(this);
    const bool isHighest = m_iLevel >= kHighestTechLevel;
    // A technology at level 0 that unlocks at 8 is closed in a seminary of level 7: max(8, 1) is
    // 8.
    const bool isClosed = m_iLimit < std::max(tech->getUnlockLevel(), m_iLevel + 1);
    const TechGain now = getTechGain(techId, m_iLevel);
    // The highest level has none after it, so next is the same as now and its number is left out
    // below.
    const TechGain next = getTechGain(techId, m_iLevel + (isHighest ? 0 : 1));
    // A young lord reads what he has, and of what is closed only what it is.
    const bool isLater = isClosed && areAllLed();
    // Once areAllLed() holds, a closed technology shows no number at level 0, and at level 3 only
    // what it brings now.
    uiAddTech(this, {.id = techId,
                     .level = formatStr(TranslateUI(Text::LevelOf), m_iLevel),
                     .name = tech->getTechName(),
                     // The number stands below.
                     .what = next.what.substr(0, next.what.find_last_not_of(" :") + 1),
                     .worth = isHighest || isClosed ? "" : describeWorth(techId),
                     .sign = getWorthSign(techId),
                     .now = isLater && m_iLevel == 0 ? "" : now.number,
                     .next = isLater || next.number == now.number ? "" : next.number,
                     // Its page tells a young lord the rest.
                     .isBrief = areAllLed()});
    if (options.isNew) {
        add(makeLightBurst(kNewLight, kNewWait), {.at = at(kNewX, 0.5f), .z = 1});
        uiAddTag(this, Text::IsNew, kGoodNow);
    }
    if (isHighest) {
        // Nothing is left to research, so the seal takes the place of button and costs.
        add(Sprite::create("SpecialUI/yinzhangyimanji.png"),
            {.at = at(kTechAsideX, 0.5f), .width = kAsideWidth * getWidth(), .height = 0.8f * getHeight()});
    } else {
        addButton(techId, tech->getUnlockLevel(), options);
    }
    return true;
}

void TechItemLayer::writeAside(const std::string& text, TextStyle style, float height) {
    // In a row of 740 pixels the text gets about 192.
    style.box = {kAsideWidth * getWidth(), 0};
    add(Label::create(text, style), {.at = at(kTechAsideX, height)});
}

void TechItemLayer::addCosts(int techId, bool isNext) {
    const std::optional<ResearchCost> cost = getResearchCost(techId);
    if (!cost) return;
    // On the card the costs stand above the button, in the other rows below it.
    const Point place = isNext ? Point{kNextTechX, kCostY} : Point{kOpenCostX, kOpenCostY};
    // A young lord has scholars enough.
    const bool showsCrew = isNext && !areAllLed();
    // The price ends where the crew sign begins, or at the row's edge if there is none.
    const float end = showsCrew ? kCrewX : kCostsEnd;
    const TechPrice price = getTechPrice(*cost);
    const float sign = BMLayout::toUnits(kCostSign);
    add(Sprite::create(getIcon(price.currency)), {.at = at(place.x, place.y), .anchor = {0, 0.5f}, .height = sign});
    // Behind the sign and a gap of a fifth of its height. In a row of 740 pixels that is 40.8, or
    // 0.055 of it: from 0.8 the price begins at 0.855 and has about 89 pixels.
    const float left = place.x + 1.2f * sign / getWidth();
    const Color color = canPay(*cost) ? kOnPanel.value : kOnPanel.bad;
    add(Label::create(price.amount, {.size = 26, .color = color, .maxWidth = (end - left) * getWidth()}),
        {.at = at(left, place.y), .anchor = {0, 0.5f}});
    if (!showsCrew) return;
    add(CrewSign::create(QueueKind::Tech, (kCostsEnd - kCrewX) * getWidth(), CrewSign::Form::Short),
        {.at = at(kCrewX, kCostY), .anchor = {0, 0.5f}})
        ->setWork(cost->seconds);
}

void TechItemLayer::addButton(int techId, int unlockLevel, const Options& options) {
    // The same rule as for isClosed in init; the two must agree, or a row would tell of a closed
    // technology and still have a button.
    const int needed = std::max(unlockLevel, m_iLevel + 1);
    if (m_iLimit >= needed) {
        MenuItem* button = options.isNext
                               ? uiAddButton(this, TranslateUI(Text::Research), (kNextTechX + kCostsEnd) / 2,
                                             kNextButtonY, options.research, ButtonSize::LLL, ButtonRank::Main)
                               : leadOn(uiAddButton(this, TranslateUI(Text::Research), kTechAsideX, kOpenY,
                                                    options.open, ButtonSize::L));
        if (techId == kFirstTechnology) nameThing(*button, Thing::FirstTechnology);
        addCosts(techId, options.isNext);
        // The price tells why, and its page all of it.
        if (const auto cost = getResearchCost(techId); cost && !canPay(*cost)) setPale(*button, true);
        // What follows concerns a button that researches; one that opens a page doesn't depend on
        // the scholars.
        if (!options.isNext) return;
        // It pays at once.
        setAimed(*button);
        // The tag for new ones already stands at this place. After a research the card stays where
        // it was, though it may not be the best any more, so it loses the tag.
        if (!options.isNew && !options.isOver) uiAddTag(this, Text::BestToResearch, kGoodNow);
        // Resting scholars don't make the tap useless: ResearchFlow then offers to clear their
        // queue for diamonds.
        if (!CoolingManager::sharedInstance()->techQueneIsFree())
            setMissing(button, {.what = TranslateUI(Text::ScholarsRest), .hasAnswer = true}, kOnPanel);
        return;
    }
    // Beyond the seminary's level a technology works only as if it had that.
    const bool isBeyond = m_iLevel > m_iLimit;
    // With level 9 in a seminary of level 7 the row says that level 7 is in force, and that the
    // next step opens at 10 or at a higher unlock level.
    if (isBeyond) {
        writeAside(TranslateUI(Text::TechInForce), {.size = 23, .color = kOnPanel.caption}, 0.62f);
        writeAside(formatStr(TranslateUI(Text::LevelOf), m_iLimit), {.size = 23, .color = kOnPanel.value}, 0.45f);
    }
    const TextStyle closed{.size = 23, .color = kOnPanel.bad};
    const std::string opens = formatStr(TranslateUI(Text::OpensAtSeminaryLevel), needed);
    // The card can be closed, too: after a research the list keeps it in its place, even if it has
    // just reached the seminary's level. The text then stands where the button was.
    if (options.isNext) {
        add(Label::create(opens, closed), {.at = at((kNextTechX + kCostsEnd) / 2, kNextButtonY)});
    } else {
        // Moves down a little when the two lines about the level in force stand above it.
        writeAside(opens, closed, isBeyond ? 0.2f : kAsideY);
    }
}

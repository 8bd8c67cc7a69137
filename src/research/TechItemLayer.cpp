#include "research/TechItemLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/ResearchCost.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Things.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Reading.h"
#include "uikit/panels/TechIcon.h"

namespace {

// In pixels.
constexpr float kTileEdge = 10;
constexpr float kCostIcon = 34;
/// From the foot to the middle of the line of costs, and of the button.
constexpr float kCostUp = 88;
constexpr float kResearchUp = 37;
/// What stands below the emblem.
constexpr float kTileFoot = 104;
constexpr float kTileArrow = 30;
constexpr float kTileGap = 8;
// Of the tile.
constexpr float kTileNameY = 0.9f;
constexpr float kWhatY = 0.705f;
constexpr float kTileGainY = 0.53f;
constexpr float kCostSize = 25;
constexpr Point kStamp{0.75f, 0.2f};
/// What the first mission in the seminary asks for.
constexpr int kFirstTechnology = 14000;

}  // namespace

bool TechItemLayer::init(int techId, const Building& seminary, Size size, const MenuItem::Call& research) {
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    if (tech == nullptr) return false;
    m_iLevel = getTechLevel(techId);
    m_iLimit = seminary.getLevel();
    setContentSize(size);
    followReading(this);
    add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = at(0.5f, 0.5f)});
    const bool isHighest = m_iLevel >= kHighestTechLevel;
    addEmblem(techId);
    addGain(tech->getTechName(), getTechGain(techId, m_iLevel), getTechGain(techId, m_iLevel + (isHighest ? 0 : 1)));
    // Beyond the seminary's level a technology works only as if it had that.
    const bool isHeldBack = m_iLevel > m_iLimit;
    if (isHeldBack) {
        const TextStyle style{.size = kCostSize, .color = kOnPanel.caption, .maxWidth = 0.45f * getWidth()};
        const float height = BMLayout::toUnits(kCostUp) / getHeight();
        add(Label::create(TranslateUI(Text::TechInForce), style), {.at = at(0.48f, height), .anchor = {1, 0.5f}});
        add(Label::create(formatStr(TranslateUI(Text::LevelOf), m_iLimit),
                          {.size = kCostSize, .color = kOnPanel.value}),
            {.at = at(0.52f, height), .anchor = {0, 0.5f}});
    } else if (!isHighest) {
        addCost(techId);
    }
    if (isHighest) {
        add(Sprite::create("SpecialUI/yinzhangyimanji.png"), {.at = at(kStamp.x, kStamp.y)});
    } else {
        addButton(techId, tech->getUnlockLevel(), research);
    }
    return true;
}

void TechItemLayer::addEmblem(int techId) {
    const float edge = BMLayout::toUnits(kTileEdge);
    const Ref<Sprite> emblem = createTechIcon(techId);
    if (emblem == nullptr) return;
    add(emblem, {.at = {1.4f * edge, getHeight() - edge},
                 .anchor = {0, 1},
                 .scale = std::min((getHeight() - edge - BMLayout::toUnits(kTileFoot)) / emblem->getHeight(), 1.0f)});
    const Rect place = emblem->getBoundingBox();
    m_fTextX = place.right() + 2 * edge;
    add(NamePlate::create(formatStr(TranslateUI(Text::LevelOf), m_iLevel), {.size = 24}),
        {.at = {place.x + place.width / 2, place.y + 1.8f * edge}})
        ->fit(1.26f * place.width);
}

void TechItemLayer::addGain(const std::string& name, const TechGain& now, const TechGain& next) {
    const float room = getWidth() - m_fTextX - BMLayout::toUnits(kTileEdge);
    const auto write = [&](const std::string& text, const TextStyle& style, float height) {
        add(Label::create(text, style), {.at = {m_fTextX, height * getHeight()}, .anchor = {0, 0.5f}});
    };
    write(name, {.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = room}, kTileNameY);
    // The number stands below.
    write(next.what.substr(0, next.what.find_last_not_of(" :") + 1),
          {.size = 22, .color = kOnPanel.caption, .maxWidth = room}, kWhatY);
    std::vector<Ref<Node>> parts{Label::create(now.number, {.font = "Title", .size = 27, .color = kOnPanel.value})};
    if (now.number != next.number) {
        const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
        arrow->setScale(BMLayout::toUnits(kTileArrow) / arrow->getHeight());
        parts.push_back(arrow);
        parts.push_back(Label::create(next.number, {.font = "Title", .size = 36, .color = kOnPanel.good}));
    }
    const float gap = BMLayout::toUnits(kTileGap);
    float width = -gap;
    for (const Ref<Node>& part : parts) width += part->getBoundingBox().width + gap;
    const float scale = std::min(1.0f, room / width);
    float x = m_fTextX;
    for (const Ref<Node>& part : parts) {
        part->setScale(scale * part->getScaleX());
        add(part, {.at = {x, kTileGainY * getHeight()}, .anchor = {0, 0.5f}});
        x = part->getBoundingBox().right() + scale * gap;
    }
}

void TechItemLayer::addCost(int techId) {
    const std::optional<ResearchCost> cost = getResearchCost(techId);
    if (!cost) return;
    const float edge = BMLayout::toUnits(kTileEdge);
    const float gap = BMLayout::toUnits(kTileGap);
    const float height = BMLayout::toUnits(kCostUp);
    const auto makeSign = [](const char* icon) {
        const Ref<Sprite> sign = Sprite::create(icon);
        sign->setScale(BMLayout::toUnits(kCostIcon) / sign->getHeight());
        return sign;
    };
    // The time ends at the right, and the price has the rest.
    const auto time = Label::create(getDuration(cost->seconds), {.size = kCostSize, .color = kOnPanel.value});
    const Ref<Sprite> clock = makeSign(getIcon(IconType::Time));
    add(time, {.at = {getWidth() - edge, height}, .anchor = {1, 0.5f}});
    add(clock, {.at = {time->getBoundingBox().x - gap, height}, .anchor = {1, 0.5f}});
    float left = edge;
    if (cost->amount > 0) {
        const Ref<Sprite> purse = makeSign(getResourceIcon(cost->type));
        add(purse, {.at = {edge, height}, .anchor = {0, 0.5f}});
        left = purse->getBoundingBox().right() + gap;
    }
    const std::string price = cost->amount > 0 ? res2str(cost->amount) : TranslateUI(Text::FreeOfCharge);
    add(Label::create(price, {.size = kCostSize,
                              .color = canPay(*cost) ? kOnPanel.value : kOnPanel.bad,
                              .maxWidth = clock->getBoundingBox().x - gap - left}),
        {.at = {left, height}, .anchor = {0, 0.5f}});
}

void TechItemLayer::addButton(int techId, int unlockLevel, const MenuItem::Call& research) {
    const int needed = std::max(unlockLevel, m_iLevel + 1);
    const float height = BMLayout::toUnits(kResearchUp) / getHeight();
    if (m_iLimit >= needed) {
        MenuItem* button = uiAddButton(this, TranslateUI(Text::Research), 0.5f, height, research, ButtonSize::LL);
        if (techId == kFirstTechnology) nameThing(*button, Thing::FirstTechnology);
        return;
    }
    const TextStyle style{.size = 26, .color = kOnPanel.bad, .maxWidth = 0.94f * getWidth()};
    add(Label::create(formatStr(TranslateUI(Text::OpensAtSeminaryLevel), needed), style), {.at = at(0.5f, height)});
}

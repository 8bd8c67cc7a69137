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
constexpr float kTileEdge = 12;
constexpr float kCostIcon = 34;
constexpr float kTileArrow = 30;
constexpr float kTileGap = 8;
// Of the tile.
constexpr float kTileEmblem = 0.61f;
constexpr float kTileNameY = 0.87f;
constexpr float kWhatY = 0.69f;
constexpr float kTileGainY = 0.49f;
constexpr float kPriceY = 0.255f;
constexpr float kTimeY = 0.105f;
constexpr Point kTileButton{0.765f, 0.18f};
constexpr float kButtonWidth = 0.43f;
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
    add(NineSlice::create("di00401.png", size), {.at = at(0.5f, 0.5f)});
    const bool isHighest = m_iLevel >= kHighestTechLevel;
    addEmblem(techId);
    addGain(tech->getTechName(), getTechGain(techId, m_iLevel), getTechGain(techId, m_iLevel + (isHighest ? 0 : 1)));
    // Beyond the seminary's level a technology works only as if it had that.
    const bool isHeldBack = m_iLevel > m_iLimit;
    if (isHeldBack) {
        addLine(nullptr, TranslateUI(Text::TechInForce), kPriceY)->setColor(kOnBoard.caption);
        addLine(nullptr, formatStr(TranslateUI(Text::LevelOf), m_iLimit), kTimeY);
    } else if (!isHighest) {
        addCost(techId);
    }
    if (isHighest) {
        add(Sprite::create("SpecialUI/yinzhangyimanji.png"), {.at = at(kTileButton.x, kTileButton.y)});
    } else {
        addButton(techId, tech->getUnlockLevel(), research);
    }
    return true;
}

void TechItemLayer::addEmblem(int techId) {
    const float edge = BMLayout::toUnits(kTileEdge);
    const Ref<Sprite> emblem = createTechIcon(techId);
    if (emblem == nullptr) return;
    add(emblem, {.at = {edge, getHeight() - edge},
                 .anchor = {0, 1},
                 .scale = std::min(kTileEmblem * getHeight() / emblem->getHeight(), 1.0f)});
    const Rect place = emblem->getBoundingBox();
    m_fTextX = place.right() + edge;
    add(NamePlate::create(formatStr(TranslateUI(Text::LevelOf), m_iLevel), {.size = 24}),
        {.at = {place.x + place.width / 2, place.y + edge}})
        ->fit(1.1f * place.width);
}

void TechItemLayer::addGain(const std::string& name, const TechGain& now, const TechGain& next) {
    const float room = getWidth() - m_fTextX - BMLayout::toUnits(kTileEdge);
    const auto write = [&](const std::string& text, const TextStyle& style, float height) {
        add(Label::create(text, style), {.at = {m_fTextX, height * getHeight()}, .anchor = {0, 0.5f}});
    };
    write(name, {.font = "Title", .size = 28, .maxWidth = room}, kTileNameY);
    // The number stands below.
    write(next.what.substr(0, next.what.find_last_not_of(" :") + 1),
          {.size = 22, .color = kOnBoard.caption, .box = {room, 0}, .align = Align::Left}, kWhatY);
    std::vector<Ref<Node>> parts{Label::create(now.number, {.font = "Title", .size = 27})};
    if (now.number != next.number) {
        const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
        arrow->setScale(BMLayout::toUnits(kTileArrow) / arrow->getHeight());
        parts.push_back(arrow);
        parts.push_back(Label::create(next.number, {.font = "Title", .size = 36, .color = kOnBoard.good}));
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

Label* TechItemLayer::addLine(const char* icon, const std::string& text, float height) {
    float x = BMLayout::toUnits(kTileEdge);
    if (icon != nullptr) {
        const Ref<Sprite> sign = Sprite::create(icon);
        sign->setScale(BMLayout::toUnits(kCostIcon) / sign->getHeight());
        add(sign, {.at = {x, height * getHeight()}, .anchor = {0, 0.5f}});
        x = sign->getBoundingBox().right() + BMLayout::toUnits(kTileGap);
    }
    const float end = (kTileButton.x - kButtonWidth / 2) * getWidth() - BMLayout::toUnits(kTileGap);
    return add(Label::create(text, {.size = 24, .maxWidth = end - x}),
               {.at = {x, height * getHeight()}, .anchor = {0, 0.5f}});
}

void TechItemLayer::addCost(int techId) {
    const std::optional<ResearchCost> cost = getResearchCost(techId);
    if (!cost) return;
    std::string price = cost->amount > 0 ? res2str(cost->amount) : TranslateUI(Text::FreeOfCharge);
    // Coins are known.
    if (cost->amount > 0 && cost->type != RsType::Coin) price += " " + TranslateUI(Text::Exploit);
    Label* amount = addLine(getResourceIcon(cost->type), price, kPriceY);
    if (!canPay(*cost)) amount->setColor(kOnBoard.bad);
    addLine(getIcon(IconType::Time), getDuration(cost->seconds), kTimeY);
}

void TechItemLayer::addButton(int techId, int unlockLevel, const MenuItem::Call& research) {
    const int needed = std::max(unlockLevel, m_iLevel + 1);
    if (m_iLimit >= needed) {
        MenuItem* button = uiAddButton(this, TranslateUI(Text::Research), kTileButton.x, kTileButton.y, research);
        if (techId == kFirstTechnology) nameThing(*button, Thing::FirstTechnology);
        return;
    }
    add(Label::create(formatStr(TranslateUI(Text::OpensAtSeminaryLevel), needed),
                      {.size = 24, .color = kOnBoard.bad, .box = {kButtonWidth * getWidth(), 0}}),
        {.at = at(kTileButton.x, kTileButton.y)});
}

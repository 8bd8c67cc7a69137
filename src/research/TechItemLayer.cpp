#include "research/TechItemLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/ResearchCost.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Reading.h"

namespace {

// Of the row.
constexpr float kLevelX = 0.135f;
constexpr float kRowLevel = 0.17f;
constexpr float kTellX = 0.315f;
constexpr float kRowName = 0.8f;
constexpr float kRowWhat = 0.54f;
constexpr float kRowGain = 0.23f;
constexpr float kTellEnd = 0.97f;
constexpr float kAsideX = 0.845f;
constexpr float kAsideY = 0.31f;
constexpr float kAsideWidth = 0.26f;
// In pixels.
constexpr float kTechArrow = 30;
constexpr float kTechGap = 9;
constexpr float kHighRow = 179;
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
    const bool isHighest = m_iLevel >= kHighestTechLevel;
    addPicture(techId);
    addGain(tech->getTechName(), getTechGain(techId, m_iLevel), getTechGain(techId, m_iLevel + (isHighest ? 0 : 1)));
    if (isHighest) {
        add(Sprite::create("SpecialUI/yinzhangyimanji.png"),
            {.at = at(kAsideX, 0.5f), .width = kAsideWidth * getWidth(), .height = 0.8f * getHeight()});
    } else {
        addButton(techId, tech->getUnlockLevel(), research);
    }
    return true;
}

void TechItemLayer::addPicture(int techId) {
    const bool isHigh = getHeight() >= BMLayout::toUnits(kHighRow);
    add(Sprite::create(formatStr("vista/%stech_%d.png", isHigh ? "high_" : "", techId)), {.at = at(0.5f, 0.5f)});
    add(NamePlate::create(formatStr(TranslateUI(Text::LevelOf), m_iLevel), {.size = 25}),
        {.at = at(kLevelX, kRowLevel)})
        ->fit(1.8f * kLevelX * getWidth());
}

void TechItemLayer::addGain(const std::string& name, const TechGain& now, const TechGain& next) {
    const auto tell = [this](const std::string& text, TextStyle style, float height, float end) {
        style.maxWidth = (end - kTellX) * getWidth();
        return add(Label::create(text, style), {.at = at(kTellX, height), .anchor = {0, 0.5f}});
    };
    tell(name, {.font = "Title", .size = 34}, kRowName, kTellEnd);
    // The number stands below.
    tell(next.what.substr(0, next.what.find_last_not_of(" :") + 1), {.size = 26, .color = kOnBoard.caption}, kRowWhat,
         kAsideX - kAsideWidth / 2);
    const bool isHighest = now.number == next.number;
    Node* last = tell(now.number, {.font = "Title", .size = isHighest ? 40.0f : 28.0f}, kRowGain, kTellEnd);
    if (isHighest) return;
    const float gap = BMLayout::toUnits(kTechGap);
    const auto addBehind = [&](const Ref<Node>& part) {
        last = add(part, {.at = {last->getBoundingBox().right() + gap, kRowGain * getHeight()}, .anchor = {0, 0.5f}});
    };
    const Ref<Sprite> arrow = Sprite::create("vista/arrow.png");
    arrow->setScale(BMLayout::toUnits(kTechArrow) / arrow->getHeight());
    addBehind(arrow);
    addBehind(Label::create(next.number, {.font = "Title", .size = 42, .color = kOnBoard.good}));
}

void TechItemLayer::writeAside(const std::string& text, TextStyle style, float height) {
    style.box = {kAsideWidth * getWidth(), 0};
    add(Label::create(text, style), {.at = at(kAsideX, height)});
}

void TechItemLayer::addButton(int techId, int unlockLevel, const MenuItem::Call& research) {
    const int needed = std::max(unlockLevel, m_iLevel + 1);
    if (m_iLimit >= needed) {
        MenuItem* button = uiAddButton(this, TranslateUI(Text::Research), kAsideX, kAsideY, research, ButtonSize::L);
        if (techId == kFirstTechnology) nameThing(*button, Thing::FirstTechnology);
        return;
    }
    // Beyond the seminary's level a technology works only as if it had that.
    const bool isBeyond = m_iLevel > m_iLimit;
    if (isBeyond) {
        writeAside(TranslateUI(Text::TechInForce), {.size = 23, .color = kOnBoard.caption}, 0.62f);
        writeAside(formatStr(TranslateUI(Text::LevelOf), m_iLimit), {.size = 23}, 0.45f);
    }
    writeAside(formatStr(TranslateUI(Text::OpensAtSeminaryLevel), needed), {.size = 23, .color = kOnBoard.bad},
               isBeyond ? 0.2f : kAsideY);
}

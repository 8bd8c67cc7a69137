#include "research/TechItemLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/ResearchCost.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Reading.h"
#include "uikit/panels/TechRow.h"

namespace {

// Of the row.
constexpr float kAsideY = 0.31f;
constexpr float kAsideWidth = 0.26f;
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
    const TechGain now = getTechGain(techId, m_iLevel);
    const TechGain next = getTechGain(techId, m_iLevel + (isHighest ? 0 : 1));
    uiAddTech(this, {.id = techId,
                     .level = formatStr(TranslateUI(Text::LevelOf), m_iLevel),
                     .name = tech->getTechName(),
                     // The number stands below.
                     .what = next.what.substr(0, next.what.find_last_not_of(" :") + 1),
                     .now = now.number,
                     .next = next.number != now.number ? next.number : ""});
    if (isHighest) {
        add(Sprite::create("SpecialUI/yinzhangyimanji.png"),
            {.at = at(kTechAsideX, 0.5f), .width = kAsideWidth * getWidth(), .height = 0.8f * getHeight()});
    } else {
        addButton(techId, tech->getUnlockLevel(), research);
    }
    return true;
}

void TechItemLayer::writeAside(const std::string& text, TextStyle style, float height) {
    style.box = {kAsideWidth * getWidth(), 0};
    add(Label::create(text, style), {.at = at(kTechAsideX, height)});
}

void TechItemLayer::addButton(int techId, int unlockLevel, const MenuItem::Call& research) {
    const int needed = std::max(unlockLevel, m_iLevel + 1);
    if (m_iLimit >= needed) {
        MenuItem* button =
            uiAddButton(this, TranslateUI(Text::Research), kTechAsideX, kAsideY, research, ButtonSize::L);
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

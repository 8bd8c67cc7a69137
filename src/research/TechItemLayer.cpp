#include "research/TechItemLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/ResearchCost.h"
#include "research/TechLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/TechIcon.h"

namespace {

constexpr float kTextX = 0.17f;
constexpr float kTextRight = 0.73f;
constexpr float kButtonX = 0.865f;
constexpr float kButtonWidth = 0.24f;

}  // namespace

bool TechItemLayer::init(int techId, const Building& seminary, const MenuItem::Call& research) {
    const Ref<Sprite> ground = Sprite::create("di00401.png");
    const BaseTech* tech = rowsOf<BaseTech>().find(techId);
    if (ground == nullptr || tech == nullptr) return false;
    m_iLevel = getTechLevel(techId);
    m_iLimit = seminary.getLevel();
    setContentSize(ground->getContentSize());
    add(ground, {.at = at(0.5f, 0.5f)});
    add(createTechIcon(techId), {.at = at(0.085f, 0.5f)});
    const bool isHighest = m_iLevel >= kHighestTechLevel;
    addLine(Text::TechNow, describeTech(techId, m_iLevel), 0.82f);
    if (!isHighest) addLine(Text::TechNext, describeTech(techId, m_iLevel + 1), 0.61f);
    addLine(Text::PlaceLevel, std::to_string(m_iLevel), 0.39f);
    addLine(Text::TechInForce, std::to_string(std::min(m_iLevel, m_iLimit)), 0.18f);
    if (isHighest) {
        add(Sprite::create("SpecialUI/yinzhangyimanji.png"), {.at = at(kButtonX, 0.5f)});
    } else {
        addButton(tech->getUnlockLevel(), research);
    }
    return true;
}

void TechItemLayer::addLine(Text caption, const std::string& value, float height) {
    Label* text = uiAddValue(this, TranslateUI(caption), value, kTextX, height, kOnBoard);
    text->setMaxWidth(kTextRight * getWidth() - text->getPosition().x);
}

void TechItemLayer::addButton(int unlockLevel, const MenuItem::Call& research) {
    const bool isLocked = m_iLimit < unlockLevel;
    MenuItem* button = uiAddButton(this, TranslateUI(Text::Research), kButtonX, isLocked ? 0.3f : 0.5f, research);
    if (isLocked || m_iLevel >= m_iLimit) ashing(button);
    if (!isLocked) return;
    add(Label::create(formatStr(TranslateUI(Text::OpensAtSeminaryLevel), unlockLevel),
                      {.font = "Arial", .size = 22, .color = kOnBoard.bad, .box = {kButtonWidth * getWidth(), 0}}),
        {.at = at(kButtonX, 0.74f)});
}

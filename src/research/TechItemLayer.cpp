#include "research/TechItemLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTech.h"
#include "model/city/ResearchCost.h"
#include "research/TechLook.h"
#include "uikit/GameTerms.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GainLines.h"
#include "uikit/panels/TechIcon.h"

namespace {

constexpr float kTextX = 0.17f;
constexpr float kTextRight = 0.73f;
constexpr float kNameWidth = 0.4f;
constexpr float kNameGap = 0.02f;
constexpr float kCostIcon = 0.75f;
constexpr float kCostHeight = 0.22f;
/// What the first mission in the seminary asks for.
constexpr int kFirstTechnology = 14000;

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
    addName(tech->getTechName());
    GainLines::addTo(this, {kTextX, 0.63f}, kOnBoard, kTextRight)
        ->show(describeTech(techId, m_iLevel), describeTech(techId, m_iLevel + (isHighest ? 0 : 1)));
    // Beyond the seminary's level a technology works only as if it had that.
    const bool isHeldBack = m_iLevel > m_iLimit;
    if (isHeldBack) {
        uiAddValue(this, TranslateUI(Text::TechInForce), formatStr(TranslateUI(Text::LevelOf), m_iLimit), kTextX,
                   kCostHeight, kOnBoard);
    } else if (!isHighest) {
        addCost(techId);
    }
    if (isHighest) {
        add(Sprite::create("SpecialUI/yinzhangyimanji.png"), {.at = at(kButtonX, 0.5f)});
    } else {
        MenuItem* button = addButton(tech->getUnlockLevel(), research);
        if (techId == kFirstTechnology) nameThing(*button, Thing::FirstTechnology);
    }
    return true;
}

void TechItemLayer::addName(const std::string& name) {
    Label* title = uiAddLbl(this, name, kTextX, 0.79f, kWhite);
    title->setFont("Title", 28);
    title->setMaxWidth(kNameWidth * getWidth());
    const float x = title->getBoundingBox().right() / getWidth() + kNameGap;
    uiAddLbl(this, formatStr(TranslateUI(Text::LevelOf), m_iLevel), x, 0.79f, kOnBoard.caption)
        ->setMaxWidth((kTextRight - x) * getWidth());
}

void TechItemLayer::addCost(int techId) {
    const std::optional<ResearchCost> cost = getResearchCost(techId);
    if (!cost) return;
    float x = kTextX;
    const auto append = [&](const char* icon, const std::string& text) {
        const Ref<Sprite> sign = Sprite::create(icon);
        add(sign, {.at = at(x, kCostHeight), .anchor = {0, 0.5f}, .scale = kCostIcon});
        Label* label = uiAddLbl(this, text, x + (kCostIcon * sign->getWidth()) / getWidth() + kNameGap / 2, kCostHeight,
                                kOnBoard.value);
        label->setFontSize(24);
        x = label->getBoundingBox().right() / getWidth() + 2 * kNameGap;
        return label;
    };
    std::string price = cost->amount > 0 ? res2str(cost->amount) : TranslateUI(Text::FreeOfCharge);
    // Coins are known.
    if (cost->amount > 0 && cost->type != RsType::Coin) price += " " + TranslateUI(Text::Exploit);
    Label* amount = append(getResourceIcon(cost->type), price);
    if (!canPay(*cost)) amount->setColor(kOnBoard.bad);
    append(getIcon(IconType::Time), getDuration(cost->seconds));
}

MenuItem* TechItemLayer::addButton(int unlockLevel, const MenuItem::Call& research) {
    const int needed = std::max(unlockLevel, m_iLevel + 1);
    const bool isLocked = m_iLimit < needed;
    MenuItem* button =
        uiAddButton(this, TranslateUI(Text::Research), kButtonX, isLocked ? 0.3f : 0.5f, research, ButtonSize::L);
    if (!isLocked) return button;
    ashing(button);
    add(Label::create(formatStr(TranslateUI(Text::OpensAtSeminaryLevel), needed),
                      {.font = "Arial", .size = 24, .color = kOnBoard.bad, .box = {kButtonWidth * getWidth(), 0}}),
        {.at = at(kButtonX, 0.74f)});
    return button;
}

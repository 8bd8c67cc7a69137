#include "soldiers/ItemInfoLayer.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/battle/BattleValue.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PriceRow.h"
#include "uikit/panels/SoldierHead.h"
#include "uikit/panels/SoldierLooks.h"

/// A value with its caption, and what is added to it.
struct ItemInfoLayer::Value {
    Text caption;
    const Column<int> Soldier::*value;
    int bonus = 0;
    /// What the kind is made for.
    bool isBest = false;
};

namespace {

constexpr float kTop = 0.455f;
constexpr float kSoldierLine = 0.052f;
/// Between two sections.
constexpr float kSectionGap = 0.004f;
/// Of a defence's bar.
constexpr float kBarBelow = 0.03f;
constexpr float kBarRoom = 0.012f;
constexpr float kBarScale = 0.6f;
constexpr float kTitleX = 0.09f;
// Where the two values of a line begin, and where they stand behind their captions.
constexpr float kColumns[] = {0.29f, 0.62f};
constexpr float kBehindCaption = 0.175f;
/// Where the costs begin.
constexpr float kCostsTop = 0.175f;
/// Between a value and what is added to it.
constexpr float kBonusGap = 0.012f;
// Of large values with their captions above.
constexpr float kLargeY = 0.37f;
constexpr float kCaptionY = 0.435f;
constexpr float kSentenceY = 0.26f;

int getMostDefence(const Soldier& soldier) {
    return std::max(
        {soldier.getDefendInfantry(), soldier.getDefendArchers(), soldier.getDefendCavalry(), soldier.getDefendMage()});
}

}  // namespace

bool ItemInfoLayer::init(const SoldierCard& card) {
    const Soldier* soldier = rowsOf<Soldier>().find(card.soldierType);
    if (soldier == nullptr) LOG_ERROR("There are no soldiers of kind %d", card.soldierType);
    if (soldier == nullptr || !Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = soldier->getName(), .emblem = "emblem/helmet.png"}).panel;
    uiAddSoldierHead(m_pPanel, *soldier, {}, getLooks(card));
    if (SoldierKind{card.soldierType}.grade() == 4) {
        addDefence(*soldier, card.rate);
    } else {
        addSoldier(*soldier, card);
    }
    return true;
}

void ItemInfoLayer::addSoldier(const Soldier& soldier, const SoldierCard& card) {
    const AddInfo bonus = getAddInfo(card);
    float top = addSection(soldier, Text::SoldierAttack,
                           {{Text::AgainstSoldiers, &Soldier::getAttackDamage, bonus.attack},
                            {Text::AgainstWalls, &Soldier::getDamage, bonus.damage}},
                           kTop);
    top = addDefences(soldier, Text::SoldierDefence, bonus, top);
    addSection(soldier, Text::Qualities,
               {{Text::SoldierSpeed, &Soldier::getSpeed, bonus.speed},
                {Text::SoldierCarry, &Soldier::getCarry},
                {Text::SoldierPopulation, &Soldier::getPopulation}},
               top);
    if (card.rate > 0) addCosts(soldier, card.rate);
}

void ItemInfoLayer::addDefence(const Soldier& soldier, float rate) {
    const Value kills{Text::Kills, &Soldier::getPopulationKills};
    const Value space{Text::SoldierSpace, &Soldier::getSpaceCosts};
    const SoldierKind kind{soldier.getType()};
    if (kind.isTrap()) {
        addLarge(soldier, {kills, space}, Text::WorksOnce);
    } else if (kind.isTower()) {
        addLarge(soldier, {kills, space, {Text::SoldierDurability, &Soldier::getPersistence}},
                 Text::StandsAsLongAsWall);
    } else if (kind.isCrossBow()) {
        addSection(soldier, Text::Qualities, {space}, addDefences(soldier, Text::TowerDefence, {}, kTop));
    } else {
        return;
    }
    addCosts(soldier, rate);
}

float ItemInfoLayer::addDefences(const Soldier& soldier, Text title, const AddInfo& bonus, float top) {
    std::vector<Value> values{{Text::AgainstInfantry, &Soldier::getDefendInfantry, bonus.defendInfantry},
                              {Text::AgainstArchers, &Soldier::getDefendArchers, bonus.defendArchers},
                              {Text::AgainstCavalry, &Soldier::getDefendCavalry, bonus.defendCavalry},
                              {Text::AgainstMages, &Soldier::getDefendMage, bonus.defendMage}};
    const int most = getMostDefence(soldier);
    for (Value& one : values) one.isBest = (soldier.*one.value)() == most;
    // Below each, beside the best one.
    float y = top - kBarBelow;
    for (size_t i = 0; i < values.size(); ++i) {
        if (i > 0 && i % 2 == 0) y -= kSoldierLine + kBarRoom;
        Node* groove = m_pPanel->add(Sprite::create("vista/gain.png"),
                                     {.at = m_pPanel->at(kColumns[i % 2], y), .anchor = {0, 0.5f}, .scale = kBarScale});
        groove->add(ProgressBar::create("vista/gain_has.png"), {.at = groove->at(0.5f, 0.5f)})
            ->setPercent(100 * static_cast<float>((soldier.*values[i].value)()) /
                         static_cast<float>(std::max(most, 1)));
    }
    return addSection(soldier, title, values, top, kBarRoom) - kBarRoom;
}

float ItemInfoLayer::addSection(const Soldier& soldier, Text title, const std::vector<Value>& values, float top,
                                float below) {
    uiAddCaption(m_pPanel, TranslateUI(title), kTitleX, top)
        ->setMaxWidth((kColumns[0] - kTitleX - kBonusGap) * m_pPanel->getWidth());
    for (size_t i = 0; i < values.size(); ++i) {
        const Value& one = values[i];
        if (i > 0 && i % 2 == 0) top -= kSoldierLine + below;
        const float x = kColumns[i % 2];
        Label* value =
            uiAddValue(m_pPanel, TranslateUI(one.caption), std::to_string((soldier.*one.value)()), x, top,
                       {kOnPanel.value, one.isBest ? kOnPanel.ofQuality(5) : kOnPanel.value}, x + kBehindCaption);
        if (one.isBest) value->setFont("Title", 28);
        if (one.bonus == 0) continue;
        uiAddLbl(m_pPanel, "+" + std::to_string(one.bonus),
                 value->getBoundingBox().right() / m_pPanel->getWidth() + kBonusGap, top, kOnPanel.good);
    }
    return top - kSoldierLine - kSectionGap;
}

void ItemInfoLayer::addLarge(const Soldier& soldier, const std::vector<Value>& values, Text sentence) {
    const float step = 0.8f / static_cast<float>(values.size());
    float x = 0.1f + step / 2;
    for (const Value& one : values) {
        const float width = 0.9f * step * m_pPanel->getWidth();
        const std::string value = std::to_string((soldier.*one.value)());
        m_pPanel->add(Label::create(value, {.font = "Title", .size = 52, .color = kOnPanel.value, .maxWidth = width}),
                      {.at = m_pPanel->at(x, kLargeY)});
        m_pPanel->add(Label::create(TranslateUI(one.caption), {.color = kOnPanel.caption, .maxWidth = width}),
                      {.at = m_pPanel->at(x, kCaptionY)});
        x += step;
    }
    const TextStyle style{.size = 28, .color = kOnPanel.value, .maxWidth = 0.84f * m_pPanel->getWidth()};
    m_pPanel->add(Label::create(TranslateUI(sentence), style), {.at = m_pPanel->at(0.5f, kSentenceY)});
}

void ItemInfoLayer::addCosts(const Soldier& soldier, float rate) {
    const auto seconds = static_cast<int64_t>(std::floor(double{static_cast<float>(soldier.getSecondCosts()) * rate}));
    uiAddSpSpliter(m_pPanel, kCostsTop);
    uiAddCaption(m_pPanel, TranslateUI(Text::SoldierCost), 0.13f, kCostsTop - 0.026f);
    PriceRow* prices =
        PriceRow::addTo(m_pPanel, {IconType::Grain, IconType::Iron, IconType::Time}, {0.1f, kCostsTop - 0.085f});
    prices->show(0, std::to_string(soldier.getGrainCosts()));
    prices->show(1, std::to_string(soldier.getIronCosts()));
    prices->show(2, getDuration(seconds));
}

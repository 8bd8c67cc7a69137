#include "soldiers/ItemInfoLayer.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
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
struct ItemInfoLayer::Line {
    Text caption;
    /// Null where the caption says it all.
    const Column<int> Soldier::*value = nullptr;
    int bonus = 0;
    Color color = kOnPanel.value;
};

struct ItemInfoLayer::Section {
    Text title;
    std::vector<Line> lines;
    float x = 0.13f;
    /// Where the values stand; 0 for right behind their captions.
    float column = 0;
};

namespace {

constexpr float kTop = 0.49f;
constexpr float kSoldierLine = 0.035f;
/// Where the costs begin.
constexpr float kCostsTop = 0.159f;
/// Between a value and what is added to it.
constexpr float kBonusGap = 0.012f;

int getMostDefence(const Soldier& soldier) {
    return std::max(
        {soldier.getDefendInfantry(), soldier.getDefendArchers(), soldier.getDefendCavalry(), soldier.getDefendMage()});
}

}  // namespace

bool ItemInfoLayer::init(const SoldierCard& card) {
    const Soldier* soldier = rowsOf<Soldier>().find(card.soldierType);
    if (soldier == nullptr) LOG_ERROR("There are no soldiers of kind %d", card.soldierType);
    if (soldier == nullptr || !Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = soldier->getName()}).panel;
    uiAddSoldierHead(m_pPanel, *soldier, {}, getLooks(card));
    if (SoldierKind{card.soldierType}.grade() == 4) {
        addDefence(*soldier, card.rate);
    } else {
        addSoldier(*soldier, card);
    }
    return true;
}

void ItemInfoLayer::addSoldier(const Soldier& soldier, const SoldierCard& card) {
    m_fLine = kSoldierLine;
    const AddInfo bonus = getAddInfo(card);
    const auto defence = [&soldier, most = getMostDefence(soldier)](Text caption, const Column<int> Soldier::*value,
                                                                    int added) {
        return Line{caption, value, added, (soldier.*value)() == most ? kOnPanel.bad : kOnPanel.value};
    };
    addSection(soldier,
               {.title = Text::SoldierAttack,
                .lines = {{Text::AgainstSoldiers, &Soldier::getAttackDamage, bonus.attack},
                          {Text::AgainstWalls, &Soldier::getDamage, bonus.damage}},
                .column = 0.32f},
               kTop);
    float top = addSection(soldier,
                           {.title = Text::SoldierDefence,
                            .lines = {defence(Text::AgainstInfantry, &Soldier::getDefendInfantry, bonus.defendInfantry),
                                      defence(Text::AgainstArchers, &Soldier::getDefendArchers, bonus.defendArchers),
                                      defence(Text::AgainstCavalry, &Soldier::getDefendCavalry, bonus.defendCavalry),
                                      defence(Text::AgainstMages, &Soldier::getDefendMage, bonus.defendMage)},
                            .x = 0.51f,
                            .column = 0.73f},
                           kTop);
    uiAddSpSpliter(m_pPanel, top);
    addSection(soldier,
               {.title = Text::Qualities,
                .lines = {{Text::SoldierSpeed, &Soldier::getSpeed, bonus.speed},
                          {Text::SoldierCarry, &Soldier::getCarry},
                          {Text::SoldierPopulation, &Soldier::getPopulation}},
                .column = 0.5f},
               top - 0.028f);
    if (card.rate > 0) addCosts(soldier, card.rate);
}

void ItemInfoLayer::addDefence(const Soldier& soldier, float rate) {
    // Few lines share the room that there is.
    constexpr float kWideLine = 0.055f;
    constexpr float kNarrowLine = 0.041f;
    const Line kills{Text::Kills, &Soldier::getPopulationKills};
    const Line space{Text::SoldierSpace, &Soldier::getSpaceCosts};
    const SoldierKind kind{soldier.getType()};
    m_fLine = kind.isCrossBow() ? kNarrowLine : kWideLine;
    float top = kTop;
    if (kind.isTrap()) {
        addSection(soldier, {.title = Text::Qualities, .lines = {kills, {Text::WorksOnce}, space}}, top);
    } else if (kind.isTower()) {
        addSection(
            soldier,
            {.title = Text::Qualities,
             .lines = {kills, {Text::StandsAsLongAsWall}, space, {Text::SoldierDurability, &Soldier::getPersistence}}},
            top);
    } else if (kind.isCrossBow()) {
        top = addSection(soldier,
                         {.title = Text::TowerDefence,
                          .lines = {{Text::AgainstInfantry, &Soldier::getDefendInfantry},
                                    {Text::AgainstArchers, &Soldier::getDefendArchers},
                                    {Text::AgainstCavalry, &Soldier::getDefendCavalry},
                                    {Text::AgainstMages, &Soldier::getDefendMage}},
                          .column = 0.45f},
                         top);
        uiAddSpSpliter(m_pPanel, top);
        addSection(soldier, {.title = Text::Qualities, .lines = {space}}, top - 0.028f);
    } else {
        return;
    }
    addCosts(soldier, rate);
}

float ItemInfoLayer::addSection(const Soldier& soldier, const Section& section, float top) {
    uiAddCaption(m_pPanel, TranslateUI(section.title), section.x, top);
    for (const Line& line : section.lines) {
        top -= m_fLine;
        if (line.value == nullptr) {
            uiAddLbl(m_pPanel, TranslateUI(line.caption), section.x, top, kOnPanel.value);
            continue;
        }
        const std::string value = std::to_string((soldier.*line.value)());
        const Label* label = uiAddValue(m_pPanel, TranslateUI(line.caption), value, section.x, top,
                                        {kOnPanel.value, line.color}, section.column);
        if (line.bonus == 0) continue;
        const float x = label->getBoundingBox().right() / m_pPanel->getWidth() + kBonusGap;
        uiAddLbl(m_pPanel, "+" + std::to_string(line.bonus), x, top, kOnPanel.good);
    }
    return top - 0.029f;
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

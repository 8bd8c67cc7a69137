/*
 * Fills a window about one kind of soldier: his picture on a stage, name and description, then his
 * values and costs. init() looks up the kind and picks the layout by its grade: addSoldier() for
 * men, addDefence() for the fourth grade, which again tells traps, towers and crossbows apart.
 * Places are fractions of the panel. The sections are stacked by handing on the height of the next
 * line's middle, which the section above has lowered. Each number is named by a pointer to a
 * member, so the same helpers can draw different columns.
 */
#include "soldiers/ItemInfoLayer.h"

#include <algorithm>
#include <cmath>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/battle/BattleValue.h"
#include "soldiers/SoldierHead.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/OpenStage.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/prizes/PriceRow.h"

/// A value with its caption, and what is added to it.
struct ItemInfoLayer::Value {
    // The braces that make a Value fill it by position, so the order of these fields has to stay.
    Text caption;
    // Read as (soldier.*value)(), with the row given only when the number is drawn.
    const Column<int> Soldier::*value;
    // With 0, nothing is written behind the value.
    int bonus = 0;
    const char* sign = nullptr;
};

namespace {

constexpr float kHeadlineY = 0.725f;
constexpr float kDescriptionY = 0.64f;
constexpr float kTop = 0.53f;
// From the middle of one line to the middle of the next.
constexpr float kSoldierLine = 0.0545f;
/// Between two sections.
constexpr float kSectionGap = 0.016f;
constexpr float kTitleX = 0.09f;
/// Of the ground below a section.
constexpr float kBlockX = 0.07f;
constexpr ColorAlpha kBlock{107, 74, 44, 30};
// Where the two captions of a line begin, and where their values do: in the columns of the defences.
constexpr float kColumns[] = {0.29f, 0.62f};
constexpr float kValues[] = {0.505f, 0.8f};
// Of a defence: its sign, the class of the attackers, a bar, and the number.
constexpr float kSignX = 0.29f;
constexpr float kSignSize = 0.05f;
constexpr float kClassX = 0.35f;
constexpr float kBarX = 0.51f;
constexpr float kBarWidth = 0.27f;
constexpr float kDefenceX = 0.8f;
constexpr float kQualityStep = 0.28f;
/// Where the costs begin.
constexpr float kCostsTop = 0.186f;
/// Between a value and what is added to it.
constexpr float kBonusGap = 0.012f;
// Of large values with their captions above.
constexpr float kLargeY = 0.4f;
constexpr float kLargeSign = 0.15f;
constexpr float kCaptionY = 0.515f;
constexpr float kSentenceY = 0.255f;
// The width is a share of one value's column, the height a share of the panel.
constexpr Size kLargeBlock{0.96f, 0.245f};
constexpr float kLargeBlockY = 0.43f;
/// More of them are smaller.
constexpr size_t kFew = 2;
constexpr float kLargeOfMany = 0.65f;

int getMostDefence(const Soldier& soldier) {
    // The measure for the bars in addDefences(): the strongest of the four fills its bar.
    return std::max(
        {soldier.getDefendInfantry(), soldier.getDefendArchers(), soldier.getDefendCavalry(), soldier.getDefendMage()});
}

}  // namespace

bool ItemInfoLayer::init(const SoldierCard& card) {
    const Soldier* soldier = rowsOf<Soldier>().find(card.soldierType);
    if (soldier == nullptr) LOG_ERROR("There are no soldiers of kind %d", card.soldierType);
    // An unknown kind ends here, before a window is built; everything below relies on the row.
    if (soldier == nullptr || !Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = soldier->getName(), .emblem = nullptr}).panel;
    addHead(*soldier, getLooks(card));
    if (SoldierKind{card.soldierType}.grade() == 4) {
        addDefence(*soldier, card.rate);
    } else {
        addSoldier(*soldier, card);
    }
    return true;
}

void ItemInfoLayer::addHead(const Soldier& soldier, int looks) {
    const bool isDefence = SoldierKind{soldier.getType()}.isWallDefend();
    // Looks of 0 mean that the card names none, and the kind itself decides on the picture.
    OpenStage::addTo(m_pPanel, inSeason(formatStr("raise/%s.png", getTrainingGround(isDefence))))
        ->stand(formatStr("raise/soldier_%d.png", getUsualLooks(looks != 0 ? looks : soldier.getType())), 0.97f);
    const float width = (1 - 2 * kBlockX) * m_pPanel->getWidth();
    m_pPanel->add(Label::create(soldier.getFeatureName(),
                                {.font = "Title", .size = 42, .color = kOnPanel.value, .maxWidth = width}),
                  {.at = m_pPanel->at(0.5f, kHeadlineY)});
    m_pPanel->add(Label::create(soldier.getDesc(), {.size = 27, .color = kOnPanel.caption, .box = {width, 0}}),
                  {.at = m_pPanel->at(0.5f, kDescriptionY)});
}

void ItemInfoLayer::addSoldier(const Soldier& soldier, const SoldierCard& card) {
    const AddInfo bonus = getAddInfo(card);
    // Each section returns where the next one starts: from 0.53 this one goes down by a line and a
    // gap to 0.4595, and the four lines of the defences lead to 0.2255, which leaves the qualities
    // just above the costs at 0.186.
    float top = addSection(soldier, Text::SoldierAttack,
                           {{Text::AgainstSoldiers, &Soldier::getAttackDamage, bonus.attack, "emblem/swords.png"},
                            {Text::AgainstWalls, &Soldier::getDamage, bonus.damage, "emblem/wall.png"}},
                           kTop);
    top = addDefences(soldier, Text::SoldierDefence, bonus, top);
    addQualities(soldier,
                 {{Text::SoldierSpeed, &Soldier::getSpeed, bonus.speed, "emblem/boots.png"},
                  {Text::SoldierCarry, &Soldier::getCarry, 0, "emblem/bag.png"},
                  {Text::SoldierPopulation, &Soldier::getPopulation, 0, "emblem/people.png"}},
                 top);
    // A card with a rate of 0 shows no costs for men.
    if (card.rate > 0) addCosts(soldier, card.rate);
}

void ItemInfoLayer::addDefence(const Soldier& soldier, float rate) {
    const Value kills{Text::Kills, &Soldier::getPopulationKills, 0, "emblem/skull.png"};
    const Value space{Text::SoldierSpace, &Soldier::getSpaceCosts, 0, "emblem/wall.png"};
    const SoldierKind kind{soldier.getType()};
    // Traps have two large values and towers three, which addLarge() draws smaller for that
    // reason. Crossbows have the four bars of a soldier's defences instead.
    if (kind.isTrap()) {
        addLarge(soldier, {kills, space}, Text::WorksOnce);
    } else if (kind.isTower()) {
        addLarge(soldier, {kills, space, {Text::SoldierDurability, &Soldier::getPersistence, 0, "emblem/heart.png"}},
                 Text::StandsAsLongAsWall);
    } else if (kind.isCrossBow()) {
        // An empty AddInfo: what stands on the wall is shown without bonuses.
        const float top = addDefences(soldier, Text::TowerDefence, {}, kTop);
        addTitle(space.caption, top, 1);
        // The line for the space borrows the columns of the defences above it: its sign stands
        // below theirs, and its number where they have the class.
        addSign(space.sign, {kSignX, top});
        uiAddPlainText(m_pPanel, std::to_string((soldier.*space.value)()), kClassX, top)->setFont("Title", 31);
    } else {
        // Any other kind of this grade keeps just its head, without costs.
        return;
    }
    addCosts(soldier, rate);
}

float ItemInfoLayer::addDefences(const Soldier& soldier, Text title, const AddInfo& bonus, float top) {
    const Value values[] = {
        {Text::AgainstInfantry, &Soldier::getDefendInfantry, bonus.defendInfantry, "AdrMain/bubing.png"},
        {Text::AgainstArchers, &Soldier::getDefendArchers, bonus.defendArchers, "AdrMain/gongbing.png"},
        {Text::AgainstCavalry, &Soldier::getDefendCavalry, bonus.defendCavalry, "AdrMain/qibing.png"},
        {Text::AgainstMages, &Soldier::getDefendMage, bonus.defendMage, "AdrMain/fashi.png"}};
    // Drawn once for all four lines, so that one ground lies behind them; it has to come before
    // the signs and bars that stand on it.
    addTitle(title, top, static_cast<int>(std::size(values)));
    const int most = getMostDefence(soldier);
    for (const Value& one : values) {
        const int defence = (soldier.*one.value)();
        addSign(one.sign, {kSignX, top});
        uiAddPlainText(m_pPanel, TranslateUI(one.caption), kClassX, top)
            ->setMaxWidth((kBarX - kClassX - kBonusGap) * m_pPanel->getWidth());
        // The bars compare the four with each other, not with other kinds: 50, 100, 25 and 0 fill
        // 50, 100, 25 and 0 percent, and so would 5, 10, 2.5 and 0. The bonus isn't part of the
        // bar. The lower bound of 1 avoids a division by zero when all four are 0.
        m_pPanel
            ->add(GroovedBar::create({.groove = "vista/gain.png", .bar = "vista/gain_has.png"},
                                     kBarWidth * m_pPanel->getWidth()),
                  {.at = m_pPanel->at(kBarX, top), .anchor = {0, 0.5f}})
            ->setPercent(100 * static_cast<float>(defence) / static_cast<float>(std::max(most, 1)));
        // What the kind is made for stands out.
        Label* value = uiAddPlainText(m_pPanel, std::to_string(defence), kDefenceX, top);
        // Equal strongest values all stand out.
        value->setFont("Title", defence == most ? 36.0f : 29.0f);
        if (defence == most) value->setColor(kOnPanel.ofQuality(5));
        // Comes after the font is set, because the bonus is placed by the width the number has
        // then.
        addBonus(*value, one.bonus);
        top -= kSoldierLine;
    }
    return top - kSectionGap;
}

void ItemInfoLayer::addTitle(Text title, float top, int lines) {
    const Size size{(1 - 2 * kBlockX) * m_pPanel->getWidth(),
                    static_cast<float>(lines) * kSoldierLine * m_pPanel->getHeight()};
    // The height handed in is the middle of the first line, so the ground begins half a line above
    // it: at 0.53 its upper edge is at 0.55725. From there four lines reach 0.218 down, which is
    // why the height is taken off the corner.
    const Point corner = m_pPanel->at(kBlockX, top + kSoldierLine / 2);
    m_pPanel->add(ColorLayer::create(kBlock, size), {.at = corner - Point{0, size.height}, .anchor = {0, 0}});
    Label* text = uiAddLbl(m_pPanel, TranslateUI(title), kTitleX, top, kOnPanel.value);
    text->setFont("Title", 28);
    // Keeps a long title from running into the signs of the first column.
    text->setMaxWidth((kColumns[0] - kTitleX - kBonusGap) * m_pPanel->getWidth());
}

void ItemInfoLayer::addSign(const char* picture, Point place) {
    Sprite* sign = m_pPanel->add(createGround(picture), {.at = m_pPanel->at(place.x, place.y), .anchor = {0, 0.5f}});
    // Scaled by height, so pictures of different sizes end up equally tall. The measure is the
    // panel's width, which lets addQualities() use kSignSize as a step sideways.
    sign->setScale(kSignSize * m_pPanel->getWidth() / sign->getHeight());
}

float ItemInfoLayer::addSection(const Soldier& soldier, Text title, const std::vector<Value>& values, float top) {
    addTitle(title, top, 1);
    for (size_t i = 0; i < values.size(); ++i) {
        // The values alternate between two columns, but the line doesn't move down within a
        // section. Two therefore are the most it can hold; a third would lie on the first.
        const float x = kColumns[i % 2];
        addSign(values[i].sign, {x, top});
        // The caption keeps the same distance from its sign as in the defences, 0.06.
        const float name = x + kClassX - kSignX;
        const float number = kValues[i % 2];
        uiAddPlainText(m_pPanel, TranslateUI(values[i].caption), name, top)
            ->setMaxWidth((number - name - kBonusGap) * m_pPanel->getWidth());
        Label* value = uiAddPlainText(m_pPanel, std::to_string((soldier.*values[i].value)()), number, top);
        value->setFont("Title", 31);
        addBonus(*value, values[i].bonus);
    }
    // One line is taken off whatever the number of values, in keeping with the single line of
    // ground from addTitle().
    return top - kSoldierLine - kSectionGap;
}

void ItemInfoLayer::addQualities(const Soldier& soldier, const std::vector<Value>& values, float top) {
    float x = kTitleX;
    for (const Value& one : values) {
        addSign(one.sign, {x, top});
        const Label* value = uiAddValue(m_pPanel, TranslateUI(one.caption), std::to_string((soldier.*one.value)()),
                                        x + 1.15f * kSignSize, top, {kOnPanel.caption, kOnPanel.value});
        addBonus(*value, one.bonus);
        // The next one starts at least 0.28 further on, or later if the value is long: from 0.09
        // that is 0.37, but a value that ends at 0.4 moves it to 0.424.
        x = std::max(x + kQualityStep, value->getBoundingBox().right() / m_pPanel->getWidth() + 2 * kBonusGap);
    }
}

void ItemInfoLayer::addBonus(const Label& value, int bonus) {
    if (bonus == 0) return;
    // Reads the box of the value as it is now, so its text and font have to be final. The box is
    // in the panel's units and is turned back into fractions for uiAddLbl().
    uiAddLbl(m_pPanel, "+" + std::to_string(bonus), value.getBoundingBox().right() / m_pPanel->getWidth() + kBonusGap,
             value.getPosition().y / m_pPanel->getHeight(), kOnPanel.good);
}

void ItemInfoLayer::addLarge(const Soldier& soldier, const std::vector<Value>& values, Text sentence) {
    // The width between the margins is shared evenly: two values get 0.43 each, with their middles
    // at 0.285 and 0.715.
    const float step = (1 - 2 * kBlockX) / static_cast<float>(values.size());
    const float part = values.size() > kFew ? kLargeOfMany : 1;
    const float size = part * kLargeSign * m_pPanel->getWidth();
    float x = kBlockX + step / 2;
    for (const Value& one : values) {
        const float width = 0.9f * step * m_pPanel->getWidth();
        // A little narrower than the column, so that a strip stays free between two grounds.
        m_pPanel->add(ColorLayer::create(kBlock, {kLargeBlock.width * step * m_pPanel->getWidth(),
                                                  kLargeBlock.height * m_pPanel->getHeight()}),
                      {.at = m_pPanel->at(x - kLargeBlock.width * step / 2, kLargeBlockY - kLargeBlock.height / 2)});
        const std::string value = std::to_string((soldier.*one.value)());
        // Made before it is placed, because its width decides where the sign goes. The greatest
        // width leaves room for the sign and the gap behind it, 1.2 times the sign's size.
        const auto number = Label::create(
            value, {.font = "Title", .size = 80 * part, .color = kOnPanel.value, .maxWidth = width - 1.2f * size});
        // Sign, gap and number are centred as one: with a size of 100 and a number 80 wide they
        // take 200, so the sign begins 100 left of the column's middle.
        const float left = x * m_pPanel->getWidth() - (1.2f * size + number->getWidth()) / 2;
        const float y = kLargeY * m_pPanel->getHeight();
        const Ref<Sprite> sign = createGround(one.sign);
        m_pPanel->add(sign, {.at = {left, y}, .anchor = {0, 0.5f}, .scale = size / sign->getHeight()});
        m_pPanel->add(number, {.at = {left + 1.2f * size, y}, .anchor = {0, 0.5f}});
        m_pPanel->add(Label::create(TranslateUI(one.caption), {.color = kOnPanel.caption, .maxWidth = width}),
                      {.at = m_pPanel->at(x, kCaptionY)});
        x += step;
    }
    const TextStyle style{.size = 28, .color = kOnPanel.value, .maxWidth = 0.84f * m_pPanel->getWidth()};
    m_pPanel->add(Label::create(TranslateUI(sentence), style), {.at = m_pPanel->at(0.5f, kSentenceY)});
}

void ItemInfoLayer::addCosts(const Soldier& soldier, float rate) {
    // The rate changes only the time; grain and iron are shown as the row has them. Parts of a
    // second are dropped: 15 s at a rate of 0.5 become 7.
    const auto seconds = static_cast<int64_t>(std::floor(double{static_cast<float>(soldier.getSecondCosts()) * rate}));
    uiAddSpSpliter(m_pPanel, kCostsTop);
    uiAddCaption(m_pPanel, TranslateUI(Text::SoldierCost), 0.13f, kCostsTop - 0.032f);
    PriceRow* prices =
        PriceRow::addTo(m_pPanel, {IconType::Grain, IconType::Iron, IconType::Time}, {0.1f, kCostsTop - 0.104f});
    // The indices follow the order of the icons handed to addTo() above.
    prices->show(0, std::to_string(soldier.getGrainCosts()));
    prices->show(1, std::to_string(soldier.getIronCosts()));
    prices->show(2, getDuration(seconds));
}

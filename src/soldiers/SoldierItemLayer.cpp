/*
 * Draws one cell for a soldier kind or a wall defence: the figure, the name, the costs or the
 * running training, and the button that trains or builds. init stores the item, chooses one of
 * four sets of places and adds the card, the button and the costs. Nearly everything shown follows
 * from m_oItem: whether the building's level is too low, whether this very kind is in training, or
 * whether another one keeps the building busy. A press on the button runs through the same states
 * in callSoldierProduce, so the two have to be changed together.
 */
#include "soldiers/SoldierItemLayer.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/GameConfigs.h"
#include "engine/controls/MenuItem.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/battle/SoldierCard.h"
#include "model/city/City.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Production.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "soldiers/SoldierHead.h"
#include "soldiers/TrainBuffLayer.h"
#include "soldiers/TrainLayer.h"
#include "soldiers/TrainingBar.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Guards.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Tag.h"

/// Where things stand in a cell, by fractions of its size.
struct SoldierItemLayer::Places {
    // Grain, iron, space or population, and time, two to a row. During training the first place
    // holds the text and the third the start of the bar.
    Point costs[4];
    // The middle of the button's lower edge.
    Point button;
    // On what the texts are placed on.
    Point name;
    // A fraction of the node that addCard gives back, which on the wall is the whole cell and in
    // the camp just the part right of the figure.
    float nameWidth;
    /// Of what a locked kind needs, its upper edge; from the left, or on the wall about the middle.
    Point status;
    float statusWidth;
};

namespace {

/// Of the cell.
constexpr float kRowHeight = 0.97f;
/// Of a cell of the camp, where the texts begin.
constexpr float kTextsLeft = 0.475f;
/// Between a cost and the button, in pixels.
constexpr float kCostGap = 6;
constexpr float kCostIcon = 0.85f;
constexpr float kSmallCostIcon = 0.7f;
constexpr float kCostSize = 27;
constexpr float kSmallCostSize = 24;
constexpr float kLargeCostSize = 36;
constexpr float kLargeButton = 1.15f;
/// Of what can be built: above its costs.
constexpr float kFreeButtonY = 0.69f;
/// What a defence does.
constexpr float kFeatureY = 0.6f;
constexpr float kNextFeatureY = 0.71f;
constexpr float kHighestName = 0.125f;
constexpr float kHighestOnWall = 0.2f;
constexpr float kNameTop = 0.972f;
/// What a soldier can do.
constexpr float kStrengthY = 0.755f;
constexpr float kFeatureInCampY = 0.625f;
constexpr float kFeatureForYoungY = 0.68f;
constexpr float kCostsTitleY = 0.52f;
/// Of the picture, in whose middle a soldier stands.
constexpr float kPlateShare = 0.92f;
// The right edge for texts and costs alike.
constexpr float kLineEnd = 0.98f;
constexpr float kFeatureWidth = 0.5f;

/// On the wall.
constexpr Point kGoodNow{0.365f, 0.88f};

// Counts those who are in no formed troop; without such a troop, or without this kind in it, there
// are 0.
int countAtHome(int soldierType) {
    const Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
    const Team* team = home != nullptr ? TroopHelper::getTeamBySoldierType(*home, soldierType) : nullptr;
    return team != nullptr ? team->getQuantity() : 0;
}

/// Those who have left the camp with a hero, and with whom; empty where nobody has.
std::string tellWhoIsOut(int soldierType) {
    int count = 0;
    // One entry for each troop that has such men, null where the hero or his kind is not found. So
    // the size counts troops, and a name is told only if there is one troop and its leader is
    // known: 30 men with one hero and 20 with another are told as 50 in troops.
    std::vector<const BaseHero*> leaders;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        const Team* team =
            troop->getType() == TroopType::Formed ? TroopHelper::getTeamBySoldierType(*troop, soldierType) : nullptr;
        if (team == nullptr || team->getQuantity() <= 0) continue;
        count += team->getQuantity();
        const Hero* hero = HeroHelper::getHeroById(troop->getHeroId());
        leaders.push_back(hero != nullptr ? findHeroKind(hero->getNewId()) : nullptr);
    }
    if (leaders.empty()) return {};
    return leaders.size() == 1 && leaders.front() != nullptr
               ? formatStr(TranslateUI(Text::SoldiersWithHero), count, leaders.front()->getName())
               : formatStr(TranslateUI(Text::SoldiersInTroops), count);
}

std::string getFullName(const Soldier& soldier) {
    // Kinds of grade 0 and 1 get a word for attack or defence after their name; from grade 2 on
    // the name stands alone.
    const int grade = SoldierKind{soldier.getType()}.grade();
    if (grade > 1) return soldier.getName();
    return soldier.getName() + TranslateUI(grade == 0 ? Text::AttackGradeOfSoldier : Text::DefenceGradeOfSoldier);
}

}  // namespace

bool SoldierItemLayer::init(const SoldierItem& item, Size size) {
    // The values follow the order of the fields in Places: costs, button, name and its width,
    // status and its width.
    static constexpr Places kInCamp{{{0.475f, 0.425f}, {0.7f, 0.425f}, {0.475f, 0.32f}, {0.7f, 0.32f}},
                                    {0.725f, 0.06f},
                                    {0, 0.915f},
                                    0.98f,
                                    {0, 0.838f},
                                    0.98f};
    // Few and large.
    static constexpr Places kForYoung{{{0.475f, 0.5f}, {0.725f, 0.5f}, {0.475f, 0.38f}, {0.7f, 0.38f}},
                                      {0.725f, 0.1f},
                                      {0, 0.86f},
                                      0.98f,
                                      {0, 0.7f},
                                      0.98f};
    static constexpr Places kOnWall{{{0.485f, 0.38f}, {0.725f, 0.38f}, {0.485f, 0.15f}, {0.725f, 0.15f}},
                                    {0.905f, 0.27f},
                                    {0.48f, 0.84f},
                                    0.3f,
                                    {0.89f, 0.92f},
                                    0.21f};
    // Size and item come first: the steps below place things by fractions of the size and ask the
    // item for its state.
    setContentSize(size);
    m_oItem = item;
    // A higher row has room for a large button at its foot.
    static constexpr Places kNextOnWall{{{0.485f, 0.54f}, {0.725f, 0.54f}, {0.485f, 0.38f}, {0.725f, 0.38f}},
                                        {0.725f, 0.07f},
                                        {0.48f, 0.88f},
                                        0.5f,
                                        {0.89f, 0.92f},
                                        0.21f};
    const Places& inCamp = isForYoung() ? kForYoung : kInCamp;
    const Places& places = !isDefence() ? inCamp : item.isNext ? kNextOnWall : kOnWall;
    // The order matters. addButton writes a lock's text on m_pTexts, and addCosts needs both
    // m_pTexts and the edge of m_pProduce.
    m_pTexts = addCard();
    addButton(places);
    addCosts(places);
    return true;
}

bool SoldierItemLayer::isForYoung() const {
    return !isDefence() && areAllLed();
}

// The building's training belongs to this cell only if it is of the same kind.
bool SoldierItemLayer::isTraining() const {
    return m_oItem.training != nullptr && m_oItem.training->getSoldierType() == m_oItem.soldier->getType();
}

// Stays false on the wall and for locked kinds, so these go on showing their costs or their lock
// while something else is being made.
bool SoldierItemLayer::isCampBusy() const {
    return !isDefence() && !isLocked() && m_oItem.training != nullptr && !isTraining();
}

Node* SoldierItemLayer::addCard() {
    if (isDefence()) {
        const Size ground{getWidth(), kRowHeight * getHeight()};
        // The height is part of the picture's name, so each number here needs a file of its own.
        const int height = m_oItem.isNext ? BMLayout::choose(290, 380, 290) : BMLayout::choose(200, 290, 174);
        if (Sprite* row = add(Sprite::create(formatStr("di007_wall_%d.png", height)), {.at = at(0.5f, 0.5f), .z = -1}))
            row->setScale(ground.width / row->getWidth(), ground.height / row->getHeight());
        // On the wall the cell itself carries the texts, so their places are fractions of the
        // whole width.
        addSoldiers(this, {0.25f, 0.04f}, {0.4f, 1.04f});
        return this;
    }
    add(Sprite::create(
            inSeason(formatStr("vista/recruit_%s_%d.png", getTrainingGround(false), BMLayout::choose(404, 504, 344)))),
        {.at = at(0.5f, 0.5f), .z = -1});
    addSoldiers(this, {0.215f, 0.04f}, {0.4f, 0.8f});
    // Begins at 0.475 and ends at 0.98 of the cell, so an x of 0 in the places for the camp is the
    // left edge of the texts, and a width of 1 is 0.505 of the cell.
    Node* texts = add(Node::create(), {.at = at(kTextsLeft, 0)});
    texts->setContentSize({(kLineEnd - kTextsLeft) * getWidth(), getHeight()});
    return texts;
}

void SoldierItemLayer::addSoldiers(Node* scene, Point foot, Size room) {
    const int type = m_oItem.soldier->getType();
    const int count = countAtHome(type);
    // One alone is so large that his weapon tells what he is.
    const Ref<Node> soldiers =
        TroopScene::createSoldiers(type, 1, {room.width * scene->getWidth(), room.height * scene->getHeight()});
    if (isLocked()) {
        // Greys the direct children that are sprites; the lock is added afterwards and so keeps
        // its colours.
        for (const Ref<Node>& man : soldiers->getChildren()) {
            if (auto* picture = dynamic_cast<Sprite*>(man.get())) picture->setGrey(true);
        }
        soldiers->add(Sprite::create("state/locked.png"), {.at = soldiers->at(0.5f, 0.5f), .z = 1, .scale = 0.7f});
    }
    // The figure itself is the button that opens the window about the kind.
    MenuItem* button = uiAddButton(scene, makeButton({.normal = soldiers}, {this, &SoldierItemLayer::callSoldierInfo}),
                                   foot.x, foot.y);
    // Now the foot is the place where he stands, whatever the height of the picture.
    button->setAnchor({0.5f, 0});
    button->closeAutoMoveLabel();
    if (isDefence()) {
        scene->add(NamePlate::create(formatStr(TranslateUI(Text::DefencesBuilt), count), {.size = 23}),
                   {.at = scene->at(0.02f, 0.93f), .anchor = {0, 1}});
        if (m_oItem.isNext) uiAddTag(scene, Text::GoodNow, kGoodNow);
    } else {
        const std::string out = tellWhoIsOut(type);
        // A large cell with nobody at home and nobody out gets no plate at all, rather than one
        // that tells of 0 men.
        if (count == 0 && out.empty() && isForYoung()) return;
        // Where all are with a hero nobody looks for them here.
        const bool areAllOut = count == 0 && !out.empty();
        NamePlate* plate = button->add(
            NamePlate::create(areAllOut ? out : formatStr(TranslateUI(Text::SoldiersInCamp), count), {.size = 26}),
            {.at = button->at(0.5f, 0.06f)});
        // Some are here and some are out, so both are told. The plate moves up from 0.06 to 0.1 of
        // the figure to make room for the second line.
        if (!areAllOut && !out.empty()) {
            plate->setSecondLine(Label::create(out, {.size = 23, .color = kOnBoard.good}));
            plate->setPositionY(0.1f * button->getHeight());
        }
        // Twice the foot's x is the width of the picture in whose middle he stands: with 0.215 the
        // plate may take 0.92 of 0.43, about 0.396 of the cell.
        plate->fit(kPlateShare * 2 * foot.x * scene->getWidth());
    }
}

void SoldierItemLayer::addCosts(const Places& places) {
    const Soldier& soldier = *m_oItem.soldier;
    // Kinds without a space cost of their own are counted by their population.
    const int space = soldier.getSpaceCosts() != 0 ? soldier.getSpaceCosts() : soldier.getPopulation();
    // Fractions of a second are dropped: 90 seconds at a rate of 0.75 make 67.5 and are shown as
    // 67.
    const auto seconds =
        static_cast<int64_t>(std::floor(double{static_cast<float>(soldier.getSecondCosts()) * m_oItem.rate}));
    // The order has to match Places::costs, and also the values of Shortage, which are compared
    // with the index below.
    const std::pair<IconType, std::string> costs[] = {
        {IconType::Grain, std::to_string(soldier.getGrainCosts())},
        {IconType::Iron, std::to_string(soldier.getIronCosts())},
        {isDefence() ? IconType::Wall : IconType::Population,
         isDefence() ? TranslateUI(Text::SoldierSpace) + " " + std::to_string(space) : std::to_string(space)},
        {IconType::Time, getDuration(seconds)}};
    // On the wall the last line has the whole width.
    const auto getEnd = [&](size_t i) {
        // In the camp a cost on the left may reach to where the right column begins, and one on
        // the right to the end of the line.
        if (!isDefence()) return (i % 2 == 0 ? places.costs[1].x : kLineEnd) * getWidth();
        if (i % 2 == 0) return places.costs[1].x * getWidth();
        // A locked defence keeps its button in its usual place, so the iron has to stop at the
        // button's left edge.
        return i == 1 && isLocked() ? m_pProduce->getBoundingBox().x : kLineEnd * getWidth();
    };
    // Training takes the places of the costs, so none are shown then. Otherwise there are four,
    // but in a large cell just grain and iron, or none while the kind is locked.
    const size_t shown = isTraining() || isCampBusy() ? 0 : !isForYoung() ? std::size(costs) : isLocked() ? 0 : 2;
    const bool areLarge = isDefence() || isForYoung();
    for (size_t i = 0; i < shown; ++i) {
        const Point at{places.costs[i].x, places.costs[i].y};
        Label* value = uiAddSpIconText(this, costs[i].first, costs[i].second, at.x, at.y);
        // A shortage with the value 2 belongs to index 1, the iron. At most one cost turns red,
        // and none while the kind is locked.
        const bool isShort = !isLocked() && static_cast<size_t>(getShortage(soldier)) == i + 1;
        value->setColor(isShort ? kOnPanel.bad : areLarge ? kOnPanel.value : kOnPanel.caption);
        value->setFontSize(isForYoung() ? kLargeCostSize : isDefence() ? kCostSize : kSmallCostSize);
        // Measured after the font size is set, from the left edge of the text to the end of its
        // column less a small gap.
        value->setMaxWidth(getEnd(i) - value->getBoundingBox().x - BMLayout::toUnits(kCostGap));
        // The label's user data is taken to be its icon. The cast to a reference throws if it is
        // something else.
        dynamic_cast<Node&>(*value->getUserData())
            .setScale(isForYoung()  ? 1
                      : isDefence() ? kCostIcon
                                    : kSmallCostIcon);
    }
    Label* name = uiAddLbl(m_pTexts, getFullName(soldier), places.name.x, places.name.y, kOnPanel.value);
    name->setFont("Title", isDefence() ? 28 : isForYoung() ? 42 : 32);
    name->setMaxWidth(places.nameWidth * m_pTexts->getWidth());
    // Of two lines, too, all is in the card.
    name->setScale(std::min(1.0f, (isDefence() ? kHighestOnWall : kHighestName) * getHeight() / name->getHeight()));
    // Keeps the upper edge of the name within 0.972 of the cell. In a cell 400 high that is 388.8,
    // so a name 50 high is centred at 363.8 at most and moves down a little from its usual 366.
    const float highest = kNameTop * getHeight() - name->getBoundingBox().height / 2;
    name->setPosition({name->getPosition().x, std::min(name->getPosition().y, highest)});
    // Defences get their feature further below, and locked kinds in the camp leave this room to
    // the text about the lock.
    if (!isDefence() && !isLocked()) {
        uiAddFeature(m_pTexts, soldier, places.name.x, isForYoung() ? kFeatureForYoungY : kFeatureInCampY);
        if (!isForYoung()) uiAddMainStrengths(m_pTexts, soldier, {places.name.x, kStrengthY});
    }
    // The heading belongs to the small costs of the camp; it is left out where training has taken
    // their place.
    if (!areLarge && shown > 0)
        uiAddLbl(m_pTexts, TranslateUI(Text::SoldierCost), places.name.x, kCostsTitleY, kOnPanel.caption)
            ->setFontSize(kSmallCostSize);
    if (!isDefence()) return;
    Label* feature = uiAddLbl(m_pTexts, soldier.getFeatureName(), places.name.x,
                              m_oItem.isNext ? kNextFeatureY : kFeatureY, kOnPanel.caption);
    // A locked defence has its status text at the right, so its feature is kept as narrow as its
    // name.
    feature->setMaxWidth((isLocked() ? places.nameWidth : kFeatureWidth) * m_pTexts->getWidth());
}

void SoldierItemLayer::addButton(const Places& places) {
    m_pProduce = uiAddButton(this, TranslateUI(isDefence() ? Text::Build : Text::TrainSoldiers), places.button.x,
                             places.button.y, {this, &SoldierItemLayer::callSoldierProduce},
                             isDefence() && !m_oItem.isNext ? ButtonSize::S : ButtonSize::LL,
                             m_oItem.isNext ? ButtonRank::Main : ButtonRank::Act);
    // Has to come before the button is placed by its y, which means its lower edge.
    m_pProduce->setAnchor({0.5f, 0});
    if (isForYoung()) m_pProduce->setScale(kLargeButton);
    // Ends here for a locked kind, so the button is neither led to nor raised, and no training is
    // shown.
    if (isLocked()) return showLock(places);
    leadOn(m_pProduce);
    // Moves the button up beside the name, which lets the costs below run to the end of the line.
    if (isDefence() && !m_oItem.isNext) m_pProduce->setPositionY(kFreeButtonY * getHeight());
    // The button now speeds the training up. Returning here keeps it from being made pale below,
    // where any training would count as a hindrance.
    if (isTraining()) {
        setCaption(m_pProduce, TranslateUI(Text::SpeedUpTraining));
        return showTraining(places, std::to_string(m_oItem.training->getQuantity()));
    }
    if (isCampBusy()) {
        // The table may not know the other kind; then the text names nobody, but the bar is still
        // shown.
        const Ref<Soldier> other = rowsOf<Soldier>().find(m_oItem.training->getSoldierType());
        showTraining(places, other != nullptr ? other->getName() : "");
    }
    // The same hindrances that callSoldierProduce answers with a message: a building at work, or
    // something that the costs lack.
    setPale(*m_pProduce, m_oItem.training != nullptr || getShortage(*m_oItem.soldier) != Shortage::None);
}

bool SoldierItemLayer::isLocked() const {
    // The required level itself is enough: a kind that needs 5 is locked at 4 and open at 5.
    return m_oItem.building->getLevel() < m_oItem.soldier->getPreBuildingLevel();
}

void SoldierItemLayer::showLock(const Places& places) {
    // In area 1 the words and the number are parted by spaces; elsewhere they are joined directly.
    const char* blank = GameConfigs::shareConfigs().getToArea() == 1 ? " " : "";
    const std::string needed = TranslateUI(isDefence() ? Text::WallLevel : Text::CampLevel) + blank +
                               std::to_string(m_oItem.soldier->getPreBuildingLevel()) + blank +
                               TranslateUI(Text::Required);
    // The button gets the same words that are written in the cell, together with the building they
    // speak of.
    refuse(*m_pProduce, getMissing(needed, m_oItem.building));
    const TextStyle style{.size = 23,
                          .color = kOnPanel.bad,
                          .box = {places.statusWidth * m_pTexts->getWidth(), 0},
                          .align = isDefence() ? Align::Center : Align::Left};
    // Hung by its upper edge, so that its lines grow downwards from the status place.
    m_pTexts->add(Label::create(TranslateUI(Text::Locked) + "\n" + needed, style),
                  {.at = m_pTexts->at(places.status.x, places.status.y), .anchor = {isDefence() ? 0.5f : 0, 1}});
}

// Reads the button's left edge on the wall, so m_pProduce has to be in its final place before.
float SoldierItemLayer::getTrainingEnd() const {
    // On the wall the button stands beside it.
    return isDefence() ? m_pProduce->getBoundingBox().x : kLineEnd * getWidth();
}

// Used both for this kind, with the number of men, and for another one that keeps the camp busy,
// with its name. It fills the places of the costs, which addCosts leaves empty in both cases.
void SoldierItemLayer::showTraining(const Places& places, const std::string& what) {
    // Above the bar.
    uiAddLbl(this, TranslateUI(isDefence() ? Text::InBuilding : Text::InTraining) + what, places.costs[0].x,
             places.costs[0].y, kOnPanel.value)
        ->setMaxWidth(getTrainingEnd() - places.costs[0].x * getWidth() - BMLayout::toUnits(kCostGap));
    addProgress(places);
}

void SoldierItemLayer::addProgress(const Places& places) {
    const Point left = at(places.costs[2].x, places.costs[2].y);
    // Three gaps are kept free between the bar and the button or the end of the line.
    const float width = getTrainingEnd() - left.x - 3 * BMLayout::toUnits(kCostGap);
    TrainingBar::addTo(this, m_oItem.training, left, width);
}

void SoldierItemLayer::callSoldierInfo() {
    // Hands on the rate of this cell, so that the window can reckon with the same one.
    openScreen("ItemInfoLayer",
               SoldierCard{
                   .soldierType = m_oItem.soldier->getType(), .type = SoldierItemType::MiliCamp, .rate = m_oItem.rate});
}

void SoldierItemLayer::callSoldierProduce() {
    // The order decides the answer: this kind in training can be sped up, any other training
    // refuses the press, then whatever is missing is told, and only when nothing is does the
    // window for training open.
    if (isTraining()) return callSpeedUp();
    if (m_oItem.training != nullptr) return callCannot();
    const Missing missing = findMissing(*m_oItem.soldier);
    if (!missing.what.empty()) return tell(missing);
    openScreen(TrainLayer::create(m_oItem.soldier));
}

void SoldierItemLayer::callSpeedUp() {
    // Training that has been drummed for already is not offered the window again, and the press
    // does nothing.
    if (m_oItem.training->getIsDrummed()) return;
    // The training may still be held here when its time is over by the server's clock; then there
    // is nothing left to speed up.
    if (m_oItem.training->getMillisEnd() <= getMillisServer()) return showWarning(TranslateUI(Text::FinishedAlready));
    openScreen(TrainBuffLayer::create(m_oItem.training));
}

void SoldierItemLayer::callCannot() {
    showWarning(TranslateUI(isDefence() ? Text::WallIsBusy : Text::CampIsBusy));
}

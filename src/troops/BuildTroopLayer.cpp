/*
 * Puts a hero and soldiers together in a draft and asks the server to form a new troop of them or
 * to regroup an existing one. A tap on a hero, a soldier or a button changes the draft, and
 * refresh() then shows it again as a whole; four notices from the model lead there as well. The
 * main button goes through callBuildTroop(), askForLeader() and reqTroop(), with a question in
 * between where one is due. The page ends in finish(), reached from the server's answer or from a
 * refresh that finds the troop already there or gone.
 */
#include "troops/BuildTroopLayer.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/controls/EditBox.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/social/SensitiveWords.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "net/Notices.h"
#include "troops/TeamEditLayer.h"
#include "troops/UngroupTeamListLayer.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Missing.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/Vista.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/Guards.h"
#include "uikit/people/HeroListLayer.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the band's second line: how many he leads stands on a bar.
constexpr float kPlacesLeft = 0.1f;
constexpr float kPlacesRight = 0.98f;
constexpr float kPlacesBar = 1.7f;

// Of the plate's width: here the left edge of the name stands.
constexpr float kTroopName = 0.015f;
/// Of the second line: before anybody is chosen the first one is empty.
constexpr float kHintUp = 1.1f;

// Of a strip's width: left of it stands the title, right of it begin the cards.
constexpr float kListX = 0.175f;
// Of the page's width; the cards run on beyond it to the right.
constexpr float kStripWidth = 0.97f;
/// Of the next card, so much shows that there are more, in pixels.
constexpr float kNextCard = 44;

// Of what the chosen troop leaves free below it.
constexpr float kHeroesY = 0.78f;
constexpr float kSoldiersY = 0.365f;
// The strips are centred on the two heights above, so the soldiers reach from 0.16 to 0.57 and the
// heroes from 0.575 to 0.985. A larger share would make them overlap.
constexpr float kStripHeight = 0.41f;
/// Where one list is enough, so much belongs to the troop.
constexpr float kOneList = 0.4f;
constexpr float kAboveButtons = 0.2f;
constexpr float kButtonsY = 0.092f;
/// Of the page's width, beside the way on in its middle: both keep their places, so that the next tap meets the one
/// that was meant.
constexpr float kAside = 0.3f;

// Gives back false, so that a check can tell the player why and end in the same statement.
bool reject(Text text) {
    showWarning(TranslateUI(text));
    return false;
}

/// What is said of those who can join.
struct Waiting {
    Text title;
    Text nobody;
    /// Of the band, at most.
    float cardHeight;
};
constexpr Waiting kWaitingHeroes{Text::Heroes, Text::NoFreeHeroes, 0.92f};
constexpr Waiting kWaitingSoldiers{Text::Soldiers, Text::NoSoldiersAtHome, 1};

/// Of the ground below the cards.
constexpr Color kGrass{96, 160, 78};

/// All who wait stand on one ground with the chosen troop, whose picture fades into it. It reaches down to the page's
/// foot.
void addGround(Node& page, float height) {
    // In pixels: so far the ground reaches up behind the chosen troop.
    constexpr float kFading = 90;
    // The node begins this much below the page's own origin, so its height has to be longer by the
    // same amount for its top to stay where the troop fades.
    const float foot = BMLayout::toUnits(kPageFoot);
    Node* place = page.add(Node::create(), {.at = {0, -foot}, .z = -1});
    place->setContentSize({page.getWidth(), height + foot + BMLayout::toUnits(kFading)});
    place->setClipping(true);
    uiAddWholePicture(*place, "vista/grass.png", {0.5f, 1});
}

/// How much larger cards are in a band, where only whole ones are seen and the beginning of the next.
float scaleCards(const Size& card, const Size& band) {
    // The scale at which one card fills the height of the band; cards can't be larger than that.
    const float most = band.height / card.height;
    // Rounding up gives one card more rather than larger ones, so the height still suffices. With
    // cards of 100 by 100, a band of 450 by 100 and 44 for the next card, 4.06 becomes 5, and the
    // scale is 450 / 544, about 0.83. At least one card is counted, even where the band is too
    // narrow for it.
    const float next = BMLayout::toUnits(kNextCard);
    const float cards = std::ceil((band.width / most - next) / card.width);
    return std::min(most, band.width / (std::max(cards, 1.0f) * card.width + next));
}

/// A list with its title beside it. Its cards are as large as their band.
template <class List, class Chosen>
List* addStrip(Node* page, Point middle, float height, const Waiting& waiting, const Chosen& chosen) {
    // The list's parent is this strip: showButtons() hides and moves the title and the cards
    // together through it.
    Node* strip = page->add(Node::create(), {.at = middle, .anchor = {0.5f, 0.5f}});
    strip->setContentSize({kStripWidth * page->getWidth(), height});
    strip->add(
        NamePlate::create(TranslateUI(waiting.title), {.size = 26, .maxWidth = 0.8f * kListX * strip->getWidth()}),
        {.at = strip->at(kListX / 2, 0.5f)});
    // It goes on to the screen's edge.
    const float margin = (page->getWidth() - strip->getWidth()) / 2;
    // From where the cards begin to the page's right edge: of a page 1000 wide, the strip takes
    // 970 and leaves 15 on both sides, so the list gets 1000 - 15 - 169.75 = 815.25.
    const float width = page->getWidth() - margin - kListX * strip->getWidth();
    const float scale = scaleCards(CardList::measure(List::kFrame), {width, waiting.cardHeight * height});
    // The list is laid out before it is scaled, so its width is divided by the scale to cover the
    // intended width afterwards.
    const Ref<List> list = List::create(width / scale, chosen);
    // Half the scaled height below the strip's middle, which centres the list in it.
    const Point corner = strip->at(kListX, 0.5f) - Point{0, scale * list->getHeight() / 2};
    strip->add(list, {.at = corner, .scale = scale});
    list->setNothing(TranslateUI(waiting.nobody));
    list->setGround(kGrass);
    // The strip holds the list from now on, so the plain pointer lasts as long as the strip does.
    return list.get();
}

}  // namespace

// The order matters: the draft is filled before anything shows it, the troop is added before the
// lists because they share what it leaves free, and refresh() comes after all the nodes that it
// writes to.
bool BuildTroopLayer::init(const Ref<City>& city, const Ref<Troop>& troop, Size size) {
    setContentSize(size);
    m_oDraft = TroopDraft(city, troop);
    // A new troop starts with a proposal; an existing one keeps its own people and goes through
    // callRecruits() instead.
    troop == nullptr ? propose() : m_oDraft.callRecruits();
    // What lies below the chosen troop shares the rest of the height.
    const float rest = addTroop()->getBoundingBox().y / getHeight();
    // The troop hangs from the page's top, so the lower edge of its box tells what is left. On a
    // page 1000 high, a troop 400 high leaves 0.6.
    m_fRest = rest;
    addGround(*this, rest * getHeight());
    const float room = (1 - kAboveButtons) * rest * getHeight();
    // The road lies before them.
    m_pReady = add(Vista::fit("country", room, TranslateUI(Text::ReadyToMarch), TranslateUI(Text::EverybodyJoins)),
                   {.at = at(0.5f, (1 + kAboveButtons) / 2 * rest), .anchor = {0.5f, 0.5f}});
    const float strip = kStripHeight * rest * getHeight();
    m_pHeroes = addStrip<HeroListLayer>(this, at(0.5f, kHeroesY * rest), strip, kWaitingHeroes,
                                        Callback<Hero*>{this, &BuildTroopLayer::addHeroToEdit});
    m_pUngrouped = addStrip<UngroupTeamListLayer>(this, at(0.5f, kSoldiersY * rest), strip, kWaitingSoldiers,
                                                  Callback<int>{this, &BuildTroopLayer::callTeam});
    m_pBuild =
        uiAddButton(this, TranslateUI(troop != nullptr ? Text::Regroup : Text::BuildThisTroop), 0.5f, kButtonsY * rest,
                    {this, &BuildTroopLayer::callBuildTroop}, ButtonSize::LL, ButtonRank::Main);
    m_pSelectAll = uiAddButton(this, TranslateUI(Text::SelectAll), 0.5f - kAside, kButtonsY * rest,
                               {this, &BuildTroopLayer::callSelectAll}, ButtonSize::LL);
    refresh();
    // The page opens all the same; it is findObstacle() that refuses to form a troop while the
    // city is under attack.
    if (MarchHelper::isCityStatusBattling(*city)) showWarning(TranslateUI(Text::SoldiersCantJoinUnderAttack));
    // These notices can come at any time, also while a request is on its way. Since refresh()
    // shows everything anew, it doesn't need to know which of them came.
    observe(this, "event_insert_fresh_team", &BuildTroopLayer::refresh);
    observe(this, "event_refresh_troops", &BuildTroopLayer::refresh);
    observe(this, "event_refresh_heroes", &BuildTroopLayer::refresh);
    observe(this, "event_refresh_equipment", &BuildTroopLayer::refresh);
    return true;
}

/// The strongest hero who is free stands there with all whom he can lead: one tap, and they are a troop.
void BuildTroopLayer::propose() {
    // While this mission is open, the scouts alone are proposed, instead of all who can come.
    if (isMissionOpen(kFormScouts)) return callScouts();
    m_oDraft.callAll();
}

void BuildTroopLayer::callScouts() {
    // The counts are copied, so that adding to the draft can't disturb the loop over them.
    const SoldierCounts atHome = m_oDraft.getOthers();
    for (const auto& [type, count] : atHome) {
        if (SoldierKind{type}.isSpy()) m_oDraft.add(type, count);
    }
}

// Builds the upper part and returns it, because init() needs its box to place everything else.
Node* BuildTroopLayer::addTroop() {
    m_pTroop = add(TroopScene::create({.ground = TroopScene::kForming,
                                       .leader = {this, &BuildTroopLayer::callLeader},
                                       .soldiers = {this, &BuildTroopLayer::removeUngroupTeamToTable}}),
                   {.at = at(0.5f, 1), .anchor = {0.5f, 1}, .width = getWidth()});
    // The name lies on the scene's own plate and so moves and scales with it.
    Node* plate = m_pTroop->getPlate();
    m_pName = plate->add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                          .color = kOnPanel.value,
                                          .placeholderColor = kOnPanel.wanted}),
                         {.at = plate->at(kTroopName, 0.5f), .anchor = {0, 0.5f}, .scale = 0.86f});
    constexpr Rect kLine = TroopScene::kSecondLine;
    // The bar and the hint share this line; refresh() shows the bar when there are soldiers and
    // the hint when there are none.
    Node* line = m_pTroop->add(Node::create(), {.at = m_pTroop->at(kLine.x, kLine.y)});
    line->setContentSize({kLine.width * m_pTroop->getWidth(), kLine.height * m_pTroop->getHeight()});
    addPlaces(line);
    m_pHint = line->add(
        Label::create("", {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = 0.96f * line->getWidth()}),
        {.at = line->at(0.5f, kHintUp)});
    return m_pTroop;
}

// The emblem, the bar and the number hang on one node, so that refresh() can hide them together.
// It is as large as the line, which is why positions taken from the line fit in it.
void BuildTroopLayer::addPlaces(Node* line) {
    m_pPlaces = line->add(Node::create());
    m_pPlaces->setContentSize(line->getContentSize());
    const float width = (kPlacesRight - kPlacesLeft) * line->getWidth();
    m_pPlaces->add(Sprite::create("emblem/people.png"),
                   {.at = line->at(kPlacesLeft / 2, 0.5f), .height = 0.8f * line->getHeight()});
    m_pTaken = m_pPlaces->add(
        GroovedBar::create({.groove = "SecondUIBG/jindutiaodi01.png", .bar = "SecondUIBG/jindutiao01.png"}, width,
                           kPlacesBar),
        {.at = line->at(kPlacesLeft, 0.5f), .anchor = {0, 0.5f}});
    // Centred on the bar, at 0.54 of the line, and no wider than the bar.
    m_pPopulation =
        m_pPlaces->add(Label::create("0", {.font = "Title", .size = 27, .color = kOnBoard.value, .maxWidth = width}),
                       {.at = line->at((kPlacesLeft + kPlacesRight) / 2, 0.5f)});
    explain(*m_pPlaces, {0, 0, kPlacesRight * line->getWidth(), line->getHeight()}, Text::RankedCommand);
}

// Brings all that is seen in line with the draft. Whatever changes the draft has to call it
// afterwards, as nothing here follows the draft by itself.
void BuildTroopLayer::refresh() {
    // Comes first: a notice may bring the wanted troop before the server's answer does, and then
    // there is nothing left to choose.
    if (isFinished()) return finish();
    m_oDraft.refresh();
    const SoldierCounts& soldiers = m_oDraft.getSoldiers();
    // Shown while nothing is typed, and it is also the name that getName() then sends.
    m_pName->setPlaceholder(m_oDraft.getName());
    const Hero* hero = m_oDraft.getHero().get();
    const int64_t people = m_oDraft.getPopulation();
    // Without a hero there is no limit to show, so the number of people stands alone.
    m_pPopulation->setText(hero != nullptr ? formatStr(TranslateUI(Text::LeadsOf), people, m_oDraft.getPopulationLed())
                                           : std::to_string(people));
    // Zero stands for no limit and leaves the bar empty instead of dividing by it. With 200
    // places, 150 people fill 75 percent, and 250 people are held at 100.
    const auto most = static_cast<float>(hero != nullptr ? m_oDraft.getPopulationLed() : 0);
    m_pTaken->setPercent(most > 0 ? std::min(100.0f, 100 * static_cast<float>(m_oDraft.getPopulation()) / most) : 0);
    // What the lists leave free is theirs.
    m_pTroop->setDepth(needsHeroes() != needsSoldiers() ? kOneList * m_fRest * getHeight() / m_pTroop->getScale() : 0);
    // The leader's place invites a tap where callLeader() has somebody to offer: a free hero, or
    // the tavern to find one in.
    TroopScene::Leader leader = TroopScene::describe(hero);
    leader.canCome = !m_oDraft.getFreeHeroes().empty() || CityHelper::getBuildingByType(iTYPE_TOWN_TAVERN) != nullptr;
    m_pTroop->show(leader, soldiers);
    m_pTroop->showWorth(m_oDraft.getWorth());
    m_pPlaces->setVisible(!soldiers.empty());
    m_pHint->setVisible(soldiers.empty());
    // Nobody names what isn't there.
    m_pName->setVisible(!soldiers.empty());
    // With a hero chosen, the hint tells how many people he can lead; otherwise it asks for both.
    m_pHint->setText(hero != nullptr ? formatStr(TranslateUI(Text::HeroLeadsUpTo), m_oDraft.getPopulationLed())
                                     : TranslateUI(Text::ChooseHeroAndSoldiers));
    m_pUngrouped->show(m_oDraft.getOthers());
    showButtons();
    // Whoever regroups a troop takes the others along first.
    nameThing(*m_pBuild, m_oDraft.getTroop() != nullptr && m_oDraft.canGrow() ? Thing::None : Thing::FormTroop);
    refreshHeroes();
}

/// Nobody needs to read twice that nobody is left.
bool BuildTroopLayer::needsHeroes() const {
    // With no hero free and none chosen, the strip still stays if there is a tavern, and its text
    // says that nobody is free. Once a hero leads and no other is free, it goes.
    const bool canCome = CityHelper::getBuildingByType(iTYPE_TOWN_TAVERN) != nullptr;
    return !m_oDraft.getFreeHeroes().empty() || (m_oDraft.getHero() == nullptr && canCome);
}

// The strip also stays while nobody is chosen, even when it is empty, so that it can say that no
// soldiers are at home.
bool BuildTroopLayer::needsSoldiers() const {
    return !m_oDraft.getCalled().empty() || m_oDraft.getSoldiers().empty();
}

// Depends on the draft and on m_fRest, so init() has to set both before the first refresh.
void BuildTroopLayer::showButtons() {
    const bool hasSoldiers = !m_oDraft.getSoldiers().empty();
    const bool hasOthers = !m_oDraft.getOthers().empty();
    setUsable(m_pBuild, hasSoldiers);
    // Whoever taps it hears why nothing comes of it.
    if (hasSoldiers) setPale(*m_pBuild, findObstacle() != Text::None);
    // Without soldiers the button is out of use, and the player is told what to choose first.
    if (!hasSoldiers) refuse(*m_pBuild, {.what = TranslateUI(Text::ChooseHeroAndSoldiers)});
    const bool canTakeMore = needsSoldiers();
    // Nobody in the troop and nobody at home: the same button then leads to the camp, which
    // callSelectAll() finds out by itself from the empty list of others.
    const bool isNobodyThere = !hasSoldiers && !hasOthers;
    setCaption(m_pSelectAll, TranslateUI(isNobodyThere ? Text::MilitaryCamp : Text::SelectAll));
    nameThing(*m_pSelectAll, isNobodyThere ? Thing::WayToCamp : Thing::AllSoldiers);
    // Without soldiers there is no other way on.
    setRank(m_pSelectAll, hasSoldiers ? ButtonRank::Act : ButtonRank::Main, ButtonSize::LL);
    // Once some are chosen, the button stays only as long as the draft can still grow.
    m_pSelectAll->setVisible(!hasSoldiers || m_oDraft.canGrow());
    const bool hasHeroes = needsHeroes();
    // The parent is the strip from addStrip(), so the title goes with the cards.
    m_pHeroes->getParent()->setVisible(hasHeroes);
    m_pUngrouped->getParent()->setVisible(canTakeMore);
    // One alone makes room for the troop.
    const float heroes = canTakeMore ? kHeroesY : kSoldiersY;
    // With 600 left below the troop, the heroes stand at 468 beside the soldiers' strip and at 219
    // when they are alone.
    m_pHeroes->getParent()->setPositionY(heroes * m_fRest * getHeight());
    // Takes the place of both lists when neither is needed.
    if (m_pReady != nullptr) m_pReady->setVisible(!hasHeroes && !canTakeMore);
}

bool BuildTroopLayer::isFinished() const {
    // The player left to train soldiers for this hero; once he belongs to a group, the page has
    // done its work.
    if (m_pTrainee != nullptr && m_pTrainee->getIsGroup()) return true;
    // Compares the objects, not just the ids: a troop that is gone counts as finished, and so does
    // one that another object with the same id has replaced.
    const Troop* troop = m_oDraft.getTroop().get();
    if (troop != nullptr) return TroopHelper::getTroopById(troop->getId()) != troop;
    // Where the answer was lost, the next login tells of it. Nobody forms the same troop twice then.
    return !m_strAsked.empty() && TroopHelper::getTroopByName(m_strAsked) != nullptr;
}

// The first free hero is pointed out if he suits the draft and the chosen one is missing or
// doesn't. The test for an empty list has to come before front() is used.
void BuildTroopLayer::refreshHeroes() {
    const Hero* hero = m_oDraft.getHero().get();
    const auto& free = m_oDraft.getFreeHeroes();
    const bool isFirstFit =
        !free.empty() && m_oDraft.suits(*free.front()) && (hero == nullptr || !m_oDraft.suits(*hero));
    m_pHeroes->show(free, hero == nullptr ? Thing::FreeHero : Thing::None, isFirstFit);
}

// Null sends the present hero back. A troop being regrouped keeps soldiers beyond the new hero's
// limit, and findObstacle() then objects until some are taken out.
void BuildTroopLayer::addHeroToEdit(Hero* hero) {
    m_oDraft.setHero(Ref<Hero>(hero));
    // Of a new troop only those stay whom he can lead.
    if (hero != nullptr && m_oDraft.getTroop() == nullptr) m_oDraft.dropSurplus();
    refresh();
}

void BuildTroopLayer::callLeader() {
    const auto& free = m_oDraft.getFreeHeroes();
    // A tap on a hero who is there sends him home; the next tap on the empty place brings the
    // first free one.
    if (m_oDraft.getHero() != nullptr) return addHeroToEdit(nullptr);
    // The temporary reference keeps the hero alive through the call, while setHero() may change
    // the list that he was taken from.
    if (!free.empty()) return addHeroToEdit(Ref<Hero>(free.front()).get());
    openBuilding(CityHelper::getBuildingByType(iTYPE_TOWN_TAVERN));
}

void BuildTroopLayer::callTeam(int soldierType) {
    const int most = m_oDraft.getOthers()[soldierType];
    const Soldier* soldier = rowsOf<Soldier>().find(soldierType);
    // How many places one soldier takes. A value of zero is treated as if nobody led, which also
    // avoids dividing by it.
    const int64_t population = soldier->getPopulation();
    // As long as nobody leads them, all can come.
    const bool isLed = m_oDraft.getHero() != nullptr && population > 0;
    // Whole soldiers only: 50 places left at 3 each make 16. The picker starts there, or at the
    // number at home if that is smaller, yet the player may choose up to all of them.
    const int64_t led = isLed ? m_oDraft.getPopulationLeft() / population : most;
    openScreen(TeamEditLayer::create(
        {.soldierType = soldierType,
         .most = most,
         .count = toInt(std::min<int64_t>(led, most)),
         .chosen = {this, [this, soldierType](int count) { addUngroupTeamToTable(soldierType, count); }}}));
}

void BuildTroopLayer::addUngroupTeamToTable(int soldierType, int quantity) {
    m_oDraft.add(soldierType, quantity);
    refresh();
}

void BuildTroopLayer::removeUngroupTeamToTable(int soldierType) {
    // Type 0 stands for no particular soldiers and calls everybody instead.
    if (soldierType == 0) return callSelectAll();
    m_oDraft.remove(soldierType);
    refresh();
}

void BuildTroopLayer::callSelectAll() {
    // Nobody is left to call, so the tap leads to training instead: for the chosen hero, or for
    // the first free one if nobody leads.
    if (m_oDraft.getOthers().empty()) {
        const auto& free = m_oDraft.getFreeHeroes();
        const Ref<Hero> leader = m_oDraft.getHero() == nullptr && !free.empty() ? free.front() : m_oDraft.getHero();
        if (leader != nullptr) trainFor(*leader);
        // Remembered for a new troop alone: isFinished() watches him and ends the page when he has
        // a group.
        if (m_oDraft.getTroop() == nullptr) m_pTrainee = leader;
        // The camp opens only while the draft is empty too. With soldiers already chosen, or where
        // no camp opens, the player hears that nobody is at home.
        const bool isLed = m_oDraft.getSoldiers().empty() &&
                           openBuilding(CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP)) != nullptr;
        if (!isLed) showWarning(TranslateUI(Text::NoSoldiersAtHome));
        return;
    }
    m_oDraft.callAll();
    refresh();
}

void BuildTroopLayer::callBuildTroop() {
    if (!canBuild()) return;
    const SoldierCounts& soldiers = m_oDraft.getSoldiers();
    const auto isScout = [](const auto& kind) { return SoldierKind{kind.first}.isSpy(); };
    // Scouts alone, or no scouts at all, go on at once. A mixed troop, such as 10 scouts among 40
    // others, needs the player's consent first.
    if (std::ranges::none_of(soldiers, isScout) || std::ranges::all_of(soldiers, isScout)) return askForLeader();
    BMMessageBox::show({.text = TranslateUI(Text::ScoutsBestAlone), .ok = {this, &BuildTroopLayer::askForLeader}});
}

void BuildTroopLayer::askForLeader() {
    // A troop being regrouped is never asked about a hero, and where findLeader() has nobody to
    // offer, the request goes out at once.
    const Ref<Hero> hero = m_oDraft.getTroop() == nullptr ? m_oDraft.findLeader() : nullptr;
    if (hero == nullptr) return reqTroop();
    // Has to outlive the call of show(), which gets a pointer into its picture's name.
    const TroopScene::Leader leader = TroopScene::describe(hero.get());
    // Holds its own reference to the hero, since the answer may come long after this method has
    // returned. He is put into the draft before the request reads it.
    const auto follow = [this, hero] {
        m_oDraft.setHero(hero);
        refresh();
        reqTroop();
    };
    // The box may not come up, hence the test before the second way, without a hero, is added.
    BMMessageBox* box = BMMessageBox::show({.title = TranslateUI(Text::TroopLacksHero),
                                            .emblem = leader.picture.c_str(),
                                            .text = TranslateUI(Text::HeroMakesStronger),
                                            .button = formatStr(TranslateUI(Text::LetHeroLead), leader.name),
                                            .ok = {this, follow}});
    if (box != nullptr)
        box->addWay(TranslateUI(Text::TroopNeedsNoHero), {this, &BuildTroopLayer::reqTroop},
                    TranslateUI(Text::WithoutHero), ButtonRank::Quiet);
}

// Names the first reason that applies. It leaves the name out, so showButtons() can ask it on each
// refresh without a message appearing.
Text BuildTroopLayer::findObstacle() const {
    if (MarchHelper::isCityStatusBattling(*m_oDraft.getCity())) return Text::CantBuildTroopsUnderAttack;
    if (m_oDraft.getTroop() == nullptr && !TroopHelper::hasPlaceForTroop()) return Text::CantLeadMoreTroops;
    // Without a hero there is no limit to the people, and a full command is still allowed: 200
    // people under a hero who leads 200 may go.
    const bool isLed = m_oDraft.getHero() == nullptr || m_oDraft.getPopulation() <= m_oDraft.getPopulationLed();
    return isLed ? Text::None : Text::TooManySoldiersForHero;
}

// What stands in the way whatever the name comes first, then the name itself. The first failure
// ends the check, so the player isn't given several reasons at once.
bool BuildTroopLayer::canBuild() const {
    const std::string& typed = m_pName->getText();
    if (const Text obstacle = findObstacle(); obstacle != Text::None) return reject(obstacle);
    if (!typed.empty() && !isNameValid(typed)) return false;
    // Looks at the name that will be sent, so the draft's own proposal is tested too.
    if (SensitiveWords::sharedInstance()->hasForbidden(getName())) return reject(Text::ForbiddenWord);
    // An empty field passes here; a typed name passes if no troop is found under it.
    return typed.empty() || TroopHelper::getTroopByName(typed) == nullptr || reject(Text::TroopNameTaken);
}

std::string BuildTroopLayer::getName() const {
    return m_pName->getText().empty() ? m_oDraft.getName() : m_pName->getText();
}

void BuildTroopLayer::reqTroop() {
    const Ref<Hero>& hero = m_oDraft.getHero();
    const Callback<int> answered{this, &BuildTroopLayer::respTroop};
    // Kept now, because finish() needs it and the draft may have changed by then.
    m_bLeavesSome = m_oDraft.canGrow();
    // A hero id of 0 means that nobody leads.
    const TroopPlan plan{getName(), hero != nullptr ? hero->getId() : 0, m_oDraft.getSoldiers()};
    if (m_oDraft.getTroop() != nullptr) {
        reformTroop(m_oDraft.getCity(), m_oDraft.getTroop(), plan, answered);
    } else {
        // Set before the request, so that a notice can recognise the new troop even if it comes
        // ahead of the answer. It stays empty when regrouping, by which finish() tells the two
        // apart.
        m_strAsked = plan.name;
        formTroop(m_oDraft.getCity(), plan, answered);
    }
}

void BuildTroopLayer::respTroop(int status) {
    // After a failure the page stays open with its draft, and the player can try again.
    if (status != iSUCCESS) return alertRespInfo(status);
    finish();
}

void BuildTroopLayer::finish() {
    const Hero* hero = m_oDraft.getHero().get();
    // Taken out and cleared in one step, so that a later refresh doesn't find the same troop and
    // finish once more.
    const std::string name = std::exchange(m_strAsked, {});
    // With no name asked for, this is the draft's troop. It is null for a new one that came about
    // through training, and then nothing is kept as chosen and nobody marches past.
    const Troop* troop = name.empty() ? m_oDraft.getTroop().get() : TroopHelper::getTroopByName(name);
    letPlayerChoose(false);
    if (troop != nullptr) keepAsChosen(*troop, m_bLeavesSome);
    // A new one marches past its lord.
    if (!name.empty())
        showMarchPast({.thing = hero != nullptr ? Sprite::create(TroopScene::describe(hero).picture) : nullptr,
                       .text = formatStr(TranslateUI(Text::TroopIsReady), name),
                       .sound = &AudioMgr::musicTroopReady},
                      m_oDraft.getSoldiers());
    // Comes last, since whoever is told may close the page.
    m_oFinished();
}

/*
 * Shows the troop on its way, its odds and the props that would help, and sends it out. The board
 * is shared from top to bottom: the odds report their height to the march scene, and the scene
 * tells the list where to begin. Props are chosen before that, because the number of their rows
 * decides how high the scene becomes. Using a prop or healing leads to refresh, which brings odds,
 * list, scene and buttons up to date. When the troops change, the same happens, unless this troop
 * marches or is gone; then showDeparture takes over.
 */
#include "actions/SelectBuffLayer.h"

#include <algorithm>

#include "actions/Departure.h"
#include "actions/MarchGoal.h"
#include "actions/MarchScene.h"
#include "actions/Scouts.h"
#include "base/Format.h"
#include "base/SceneTable.h"
#include "engine/views/TableView.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/shop/Backpack.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchTime.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/MoreMen.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Sending.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/PropRow.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/MoreBelow.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Scouts don't fight.
constexpr int kBoots[] = {15020, 15019};

constexpr float kBattlePropListBottom = 0.105f;
/// Beside the order to set out: another troop, and an easier goal.
constexpr float kAside = 0.145f;
// Props stand two by two; whole rows fill the board, and are at least so high, in pixels.
constexpr float kInBoard = 0.965f;
constexpr size_t kBeside = 2;
constexpr float kLeastTile = 206;
// The scene leaves this much for a row, while kLeastTile is the limit below which rows aren't
// squeezed when the list gets less.
constexpr float kUsualTile = 222;
constexpr float kBetween = 8;
constexpr float kOddsHeight = 140;
constexpr float kUnknownHeight = 84;
constexpr float kRiskLetters = 32;
// Of a card: sideways in fractions, and up from its foot or down from its top in pixels.
constexpr float kPropX = 0.175f;
constexpr float kPropWidth = 0.33f;
constexpr float kWords = 0.365f;
constexpr float kWordsWidth = 0.6f;
constexpr float kNameDown = 28;
constexpr float kEffectDown = 48;
constexpr float kButtonUp = 38;
constexpr float kButtonTop = 72;
// Below a prop: how the fight would go with it.
constexpr Point kPromise{0.19f, 0.14f};
constexpr float kPromiseWidth = 0.36f;
constexpr float kPromiseLetters = 24;
/// From so many pixels on it has room for larger letters.
constexpr float kTall = 250;

}  // namespace

bool SelectBuffLayer::init(const Ref<Troop>& troop, const MarchPlan& plan, ListMaker others) {
    if (!Layer::init()) return false;
    m_pTroop = troop;
    m_oPlan = plan;
    Node* board = uiAddPage(this, {.title = getOrderText(plan), .help = Text::HelpOnBattleItems}).board;
    chooseProps();
    // Read from the inside out: odds, troop, props. Each call needs the result of the one within
    // it.
    addProps(board, addTroop(board, addOdds(board)));
    m_pSetOut = uiAddButton(board, TranslateUI(Text::MarchOut), 0.5f, 0.05f, {this, &SelectBuffLayer::callSetOut},
                            ButtonSize::LLL, ButtonRank::Main);
    nameThing(*m_pSetOut, Thing::SetOut);
    m_pEasier =
        uiAddButton(board, TranslateUI(Text::EasierGoal), 1 - kAside, 0.05f, {this, &SelectBuffLayer::callEasierGoal});
    // Stands on the same spot as the button for an easier goal. The two can share it because warn
    // shows that one only when nobody is left to heal.
    m_pHeal = uiAddButton(board, "", 1 - kAside, 0.05f, {this, &SelectBuffLayer::callHeal});
    m_pOthers = others;
    // Without a maker for the list there is no button, so callOtherTroop can use m_pOthers
    // untested.
    if (others != nullptr)
        uiAddButton(board, TranslateUI(Text::OtherTroop), kAside, 0.05f, {this, &SelectBuffLayer::callOtherTroop},
                    ButtonSize::M, ButtonRank::Quiet);
    // Needs the three buttons above, whose rank, caption and visibility it sets.
    warn();
    observe(this, "event_refresh_troops", &SelectBuffLayer::eventRefreshTroops);
    return true;
}

// Returns the height it has covered, 0 if there is no foe to judge and nothing to scout. Just the
// last case sets m_pOdds; in the others it stays null, which refresh has to respect.
float SelectBuffLayer::addOdds(Node* board) {
    const std::optional<Opponent> foe = findOpponent(m_oPlan);
    if (!foe && !needsScouts(m_oPlan)) return 0;
    const Size size{board->getWidth(), BMLayout::toUnits(foe ? kOddsHeight : kUnknownHeight)};
    Node* plate =
        board->add(ColorLayer::create(paper(245), size), {.at = {0, board->getHeight() - size.height}, .z = 1});
    if (!foe && !TroopHelper::hasScouts()) {
        plate->add(createRiskPlate(kRiskLetters), {.at = plate->at(0.5f, 0.5f)});
        return size.height;
    }
    if (!foe) {
        uiAddButton(plate, TranslateUI(Text::SendScoutsFirst), 0.5f, 0.5f, {this, &SelectBuffLayer::callScout},
                    ButtonSize::LLL);
        return size.height;
    }
    m_pOdds = plate->add(OddsBar::create(m_pTroop, *foe, true), {.at = plate->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    m_pOdds->show(getTakenAlong());
    return size.height;
}

void SelectBuffLayer::warn() {
    const std::optional<Opponent> foe = findOpponent(m_oPlan);
    // Judged with what is taken along, so a prop that turns the fight also takes the grave colour
    // from the order to march.
    const bool isHopeless = foe && OddsBar::judge(*m_pTroop, *foe, getTakenAlong()).getRank() == ButtonRank::Grave;
    setRank(m_pSetOut, isHopeless ? ButtonRank::Grave : ButtonRank::Main, ButtonSize::LLL);
    // Healing is offered while the troop is at home; elsewhere the number is 0 and the button
    // hides.
    const int injured = TroopHelper::isTroopAtHome(*m_pTroop) ? countHealedAtOnce() : 0;
    m_pHeal->setVisible(injured > 0);
    setCaption(m_pHeal, formatStr(TranslateUI(Text::TreatCount), injured));
    // Healing comes first: a hopeless troop with injured men is offered treatment, and the easier
    // goal once there are none. On the way to wild land it isn't offered at all.
    m_pEasier->setVisible(isHopeless && !m_oPlan.isWild && injured == 0);
}

bool SelectBuffLayer::helps(int prop) const {
    // A prop in effect stays in the list whatever the march is like, so that the player sees what
    // he has used.
    if (BattleBuffMgr::sharedInstance()->isBattleBuffExsit(prop)) return true;
    const bool isForFight = std::ranges::count(kStandards, prop) > 0;
    if (m_oPlan.action == ActionType::Scout && std::ranges::count(kBoots, prop) == 0) return false;
    // Nobody buys boots for a short way, but whoever has some can wear them on each.
    const bool isOwned = Backpack::sharedInstance()->getPropertyCount(prop) > 0;
    // Boots that he doesn't own show up from kLongMillis on. If he owns them, a shorter way will
    // do too, unless it leads to wild land. In both cases foresee must still find them worth it.
    const bool isWay = getMarchMillis(*m_pTroop, m_oPlan) >= kLongMillis || (isOwned && !m_oPlan.isWild);
    return (isForFight || isWay) && isOffered(prop) && foresee(prop).isWorthIt;
}

// Adds props and takes none away, so that cards don't jump under the player's finger after a
// refresh. One that has stopped helping keeps its index, and fillRow leaves its place empty.
void SelectBuffLayer::chooseProps() {
    const auto shown = static_cast<std::ptrdiff_t>(m_vecProps.size());
    for (const int id : kBattleProps) {
        const Ref<BaseProperty> prop{rowsOf<BaseProperty>().find(id)};
        const auto isShown =
            std::ranges::any_of(m_vecProps, [id](const Ref<BaseProperty>& one) { return one->getId() == id; });
        if (prop != nullptr && !isShown && helps(id)) m_vecProps.push_back(prop);
    }
    const auto isOwned = [](const Ref<BaseProperty>& prop) {
        return Backpack::sharedInstance()->getPropertyCount(prop->getId()) > 0;
    };
    // Sorts the newcomers alone, those he owns first, and otherwise keeps the order of
    // kBattleProps. If P, Q and R are new and he owns Q, they follow the old ones as Q, P, R.
    std::stable_partition(m_vecProps.begin() + shown, m_vecProps.end(), isOwned);
}

int SelectBuffLayer::countRows() const {
    // Rounds up: 5 props make (5 + 1) / 2 = 3 rows, and none make 0.
    return static_cast<int>((m_vecProps.size() + kBeside - 1) / kBeside);
}

void SelectBuffLayer::addProps(Node* board, float top) {
    const float bottom = kBattlePropListBottom * board->getHeight();
    const Size cell{kInBoard * board->getWidth(), MoreBelow::fitRow(top - bottom, BMLayout::toUnits(kLeastTile))};
    m_pList = board->add(TableView::create({.size = {cell.width, top - bottom},
                                            .cellSize = cell,
                                            .fill = {this, &SelectBuffLayer::fillRow},
                                            .priority = iTOUCH_ROW_BUTTONS}),
                         {.at = {(board->getWidth() - cell.width) / 2, bottom}});
    m_pList->reload(countRows());
    // Between those that stand two by two.
    MoreBelow::addSignedTo(*m_pList, 0.5f, MoreBelow::kMist);
}

float SelectBuffLayer::addTroop(Node* board, float odds) {
    // Below it two rows of props have room; it takes what fewer of them leave.
    const float least = BMLayout::toUnits(BMLayout::choose(448, 448, 372));
    const float props = static_cast<float>(countRows()) * BMLayout::toUnits(kUsualTile) + BMLayout::toUnits(kBetween);
    // On a board 1200 pixels high, 1074 lie above the list's lower edge. Two rows need 2 * 222 + 8
    // = 452 and leave 622 for the scene. Three need 674 and would leave 400; if the least is 448,
    // that wins, and the list gets less than its rows would like.
    const Size size{board->getWidth(), std::max(least, (1 - kBattlePropListBottom) * board->getHeight() - props)};
    const float foot = board->getHeight() - size.height;
    m_pTroopScene = board->add(MarchScene::create(m_pTroop, m_oPlan, size, odds), {.at = {0, foot}, .anchor = {0, 0}});
    // These props were in effect before the screen opened, so they are passed as the first ones.
    m_pTroopScene->take(getTakenAlong(), true);
    return foot - BMLayout::toUnits(kBetween);
}

void SelectBuffLayer::fillRow(TableCell* row, int index) {
    const float gap = BMLayout::toUnits(kBetween);
    const Size size{(row->getWidth() - gap) / kBeside, row->getHeight() - gap};
    for (size_t i = 0; i < kBeside; ++i) {
        // Row 2 starts with prop 4. The list can end in the middle of a row, which the next line
        // catches.
        const size_t prop = kBeside * static_cast<size_t>(index) + i;
        if (prop >= m_vecProps.size()) return;
        if (!helps(m_vecProps[prop]->getId())) continue;
        // The last one may stand alone, in the middle.
        const bool isAlone = i == 0 && prop + 1 == m_vecProps.size();
        const float x = isAlone ? (row->getWidth() - size.width) / 2 : static_cast<float>(i) * (size.width + gap);
        Node* place = row->add(Node::create(), {.at = {x, 0}});
        place->setContentSize(size);
        fillPlace(place, m_vecProps[prop], prop == 0);
    }
}

void SelectBuffLayer::fillPlace(Node* place, const Ref<BaseProperty>& prop, bool isFirst) {
    const int owned = Backpack::sharedInstance()->getPropertyCount(prop->getId());
    const bool isWaiting = BattleBuffMgr::sharedInstance()->isBattleBuffExsit(prop->getId());
    const auto below = [place](float x, float pixels) {
        return Point{x * place->getWidth(), place->getHeight() - BMLayout::toUnits(pixels)};
    };
    uiAddAlcove(place, owned > 0 || isWaiting);
    if (Sprite* picture = place->add(Sprite::create(formatStr("medal/P_%d.png", prop->getId())),
                                     {.at = place->at(kPropX, 0.5f), .width = kPropWidth * place->getWidth()}))
        showAmount(*picture, owned);
    const float width = kWordsWidth * place->getWidth();
    const float letters = place->getHeight() > BMLayout::toUnits(kTall) ? 27 : 24;
    place->add(
        Label::create(prop->getName(), {.font = "Title", .size = 28, .color = kOnPanel.value, .maxWidth = width}),
        {.at = below(kWords, kNameDown), .anchor = {0, 0.5f}});
    Label* effect =
        place->add(Label::create(prop->getDesc(),
                                 {.size = letters, .color = kOnPanel.value, .box = {width, 0}, .align = Align::Left}),
                   {.at = below(kWords, kEffectDown), .anchor = {0, 1}});
    // The text hangs from its upper edge, so this is the space from there down to the button.
    const float room = effect->getPosition().y - BMLayout::toUnits(kButtonTop);
    // Tries 22 and then 20, and stops shrinking as soon as the text fits. One that is still too
    // high at 20 stays at 20.
    for (const float smaller : {22.0f, 20.0f})
        if (effect->getHeight() > room) effect->setFont(effect->getStyle().font, smaller);
    // What is already in effect is part of the forecast, so it promises nothing more.
    const PropHelp promise = isWaiting ? PropHelp{} : foresee(prop->getId());
    const Text caption = isWaiting ? Text::InEffect : owned > 0 ? Text::Use : Text::BuyItem;
    // Nobody pays twice.
    MenuItem* button =
        uiAddPropButton(place, *prop, isWaiting ? 1 : owned, caption, {this, [this, prop] { callUseProp(prop); }});
    button->setPosition({(kWords + kWordsWidth / 2) * place->getWidth(), BMLayout::toUnits(kButtonUp)});
    // One that he needn't buy.
    if (owned > 0 && !isWaiting && isFirst) nameThing(*button, Thing::UseBattleItem);
    if (!promise.text.empty()) {
        NamePlate* plate = place->add(NamePlate::create(promise.text, {.size = kPromiseLetters}),
                                      {.at = place->at(kPromise.x, kPromise.y)});
        if (promise.decides) plate->setGround("map/plate_safe.png");
        plate->fit(kPromiseWidth * place->getWidth());
    }
    if (!isWaiting) return;
    ashing(button);
    place->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", place->getContentSize()),
               {.at = place->at(0.5f, 0.5f)});
}

// Saved time is looked at first, and a prop that shortens the way is not asked about the fight.
// Both times are cut to whole seconds: 90400 ms and 60900 ms give 90 - 60 = 30 saved, while a gain
// that vanishes in the rounding doesn't count.
PropHelp SelectBuffLayer::foresee(int prop) const {
    std::vector<int> props = getTakenAlong();
    const int before = getMarchMillis(*m_pTroop, m_oPlan, props) / 1000;
    props.push_back(prop);
    if (const int saved = before - getMarchMillis(*m_pTroop, m_oPlan, props) / 1000; saved > 0)
        return {"-" + getDuration(saved)};
    const std::optional<Opponent> foe = findOpponent(m_oPlan);
    return foe ? foreseeHelp(*m_pTroop, *foe, prop) : PropHelp{};
}

void SelectBuffLayer::callUseProp(const Ref<BaseProperty>& prop) {
    takeAlong(this, prop, {this, &SelectBuffLayer::refresh});
}

void SelectBuffLayer::refresh() {
    // What the props promise goes by what he has now.
    if (m_pOdds != nullptr) m_pOdds->show(getTakenAlong());
    // Comes before the reload, as countRows and fillRow read the list that it extends.
    chooseProps();
    if (m_pList != nullptr) m_pList->reload(countRows());
    m_pTroopScene->take(getTakenAlong(), false);
    warn();
}

void SelectBuffLayer::callScout() {
    callScouts(this, m_oPlan.node);
}

void SelectBuffLayer::callEasierGoal() {
    closeWayToMarch(this);
    showEasyGoal();
}

void SelectBuffLayer::callHeal() {
    healAtOnce({this, &SelectBuffLayer::refresh});
}

void SelectBuffLayer::callOtherTroop() {
    // The new list and the parent are fetched while this screen is still open. After closeScreen
    // it can no longer be relied on to have a parent, and the list needs one to open in.
    const Ref<Layer> list = m_pOthers(m_oPlan);
    Node* before = getParent();
    closeScreen(this);
    openScreen(list, {.in = before, .covers = true});
}

void SelectBuffLayer::callSetOut() {
    // Closing is left to the callback, so the screen stays where it is until sendOut calls back.
    sendOut(this, *m_pTroop, m_oPlan, {this, [this] { closeWayToMarch(this); }});
}

/// The troop has set out, even if the answer was lost, or it is gone. The same goes for a prop: it may be in effect.
void SelectBuffLayer::eventRefreshTroops() {
    // Looked up again by its id, because the troop may have left the city's list while m_pTroop
    // still holds it. A null goes on to showDeparture as it is.
    const Troop* troop = TroopHelper::getTroopById(m_pTroop->getId());
    if (troop != nullptr && troop->getStatus() != TroopStatus::Marching) return refresh();
    showDeparture(this, troop, m_oPlan);
}

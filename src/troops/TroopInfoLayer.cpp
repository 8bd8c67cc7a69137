/*
 * Shows one troop as a scene with its soldiers, a sheet of facts and a row of orders. The scene,
 * the name and the buttons are made once in init; refresh then updates them and builds the facts
 * anew, at first and whenever one of the observed events arrives. Facts and scene count the troop
 * with its recruits, while orders go to the troop itself. Which orders are seen depends on whether
 * it rests and in whose city.
 */
#include "troops/TroopInfoLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/ToInt.h"
#include "engine/text/Marks.h"
#include "localdb/DateText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/Soldier.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/battle/BattleValue.h"
#include "model/battle/SoldierCard.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"
#include "uikit/people/TroopRow.h"
#include "uikit/people/TroopScene.h"

namespace {

// Places on the screen, by fractions of its size.

/// What is told of it stands on a sheet.
constexpr float kSheetFoot = 0.15f;
constexpr float kSheetWidth = 0.945f;
// The most of the sheet's height that the rows take together.
constexpr float kSheetRows = 0.91f;
constexpr float kFirstColumn = 0.05f;
constexpr float kSecondColumn = 0.485f;
constexpr float kBehindSign = 0.12f;
// In the second column words begin at 0.485 + 0.12 = 0.605 and end by 0.945, inside the sheet,
// whose edge lies at 0.9725.
constexpr float kWords = 0.34f;
// What is left before the second column, less a gap: 0.485 - 0.05 - 0.12 - 0.03 = 0.285.
constexpr float kFirstWords = kSecondColumn - kFirstColumn - kBehindSign - 0.03f;
constexpr float kButtons = 0.1f;
// The most from the middle of one button to the middle of the next.
constexpr float kBetweenButtons = 0.31f;
constexpr float kButtonsRoom = 0.96f;
/// Of the way to the next one.
constexpr float kWidestButton = 0.94f;

// In pixels.
constexpr float kSign = 72;
constexpr float kHighestRow = 130;
/// Of the board.
constexpr float kForHighScene = 960;
// Kept free between the scene and the sheet.
constexpr float kEdge = 10;

/// What there is to tell of a march.
struct Journey {
    // Whatever stays empty here is left out of the facts by addValues.
    std::string status;
    std::string place = {};
    std::string arrival = {};
};

std::string getOrderName(const Marching& march) {
    // For each ActionType.
    constexpr Text kNames[] = {Text::Scout,  Text::Garrison, Text::Rob,   Text::Attack,
                               Text::Occupy, Text::Garrison, Text::Attack};
    // On its way home a troop shows that instead of its order, except while it fights.
    if (march.getIsGoingHome() && !march.getIsBattling()) return TranslateUI(Text::Back);
    const auto order = static_cast<size_t>(march.getActionType());
    // The order's number is the index into kNames, so the names must stay in the sequence of
    // ActionType. A number beyond them gives an empty text, and the fact is not shown.
    return order < std::size(kNames) ? TranslateUI(kNames[order]) : std::string();
}

Journey getJourney(const Troop& troop) {
    // A troop that doesn't rest but has no march to be found is told of like one at rest, with
    // neither place nor arrival.
    const Marching* march = isAtRest(troop) ? nullptr : MarchHelper::getMarchingByTroopId(troop.getId());
    // There is no wall of his where he has no city.
    if (march == nullptr) return {.status = TroopHelper::isTroopAtHome(troop) ? getStatusName(troop.getStatus()) : ""};
    const Point end = MarchHelper::getLastPoint(march->getActionPath());
    return {.status = getOrderName(*march),
            .place = formatStr("%s[%0.0f, %0.0f]", march->getDestNodeName(), end.x, end.y),
            .arrival = describeDate(march->getMillisEnd())};
}

const Soldier* getKind(const Ref<Team>& team) {
    return rowsOf<Soldier>().find(team->getSoldierType());
}

/// The grain of an hour, more of it on the march. What each team has of a started sack doesn't count.
int getUpkeep(const Troop& troop) {
    // Each team's share is added and cut to a whole number before the next: on the march, two
    // teams of 5 people give 7, then 7 + 7.5 = 14, not 15.
    const float appetite = isAtRest(troop) ? 1.0f : 1.5f;
    int upkeep = 0;
    for (const Ref<Team>& team : troop.getTeamArray()) {
        const Soldier* kind = getKind(team);
        if (kind == nullptr) continue;
        // Multiplied in 64 bits, so large teams don't overflow before the change to float.
        const auto people = static_cast<float>(int64_t{team->getQuantity()} * kind->getPopulation());
        upkeep = toInt(double{static_cast<float>(upkeep) + people * appetite});
    }
    return upkeep;
}

}  // namespace

// Fails without a troop. The scene, the name, the layer of facts and the buttons must all exist
// before the first refresh, which writes to each of them.
bool TroopInfoLayer::init(const Ref<Troop>& troop) {
    if (troop == nullptr || !Layer::init()) return false;
    m_pTroop = troop;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::Details), .help = Text::HelpOnTroop}).board;
    // There is more to tell of a march.
    m_bIsHigh = isAtRest(*troop) && board->getHeight() > BMLayout::toUnits(kForHighScene);
    // The height is settled here, once; later showTroop only changes the picture of the ground to
    // one that fits it.
    m_pScene = board->add(TroopScene::create({.ground = m_bIsHigh ? TroopScene::kHighMuster : TroopScene::kMuster,
                                              .soldiers = {this, &TroopInfoLayer::callSoldiers}}),
                          {.at = board->at(0.5f, 1), .anchor = {0.5f, 1}, .width = board->getWidth()});
    Node* plate = m_pScene->getPlate();
    m_pName = plate->add(
        Label::create({},
                      {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = 0.53f * plate->getWidth()}),
        {.at = plate->at(0.03f, 0.5f), .anchor = {0, 0.5f}});
    // The facts have a layer of their own, so that refresh can clear them without touching the
    // scene or the buttons.
    m_pFacts = add(Layer::create());
    addOrders();
    refresh();
    observe(this, "event_refresh_troops", &TroopInfoLayer::refresh);
    observe(this, "event_refresh_event_hint", &TroopInfoLayer::refresh);
    observe(this, "event_refresh_heroes", &TroopInfoLayer::refresh);
    observe(this, "event_refresh_equipment", &TroopInfoLayer::refresh);
    return true;
}

void TroopInfoLayer::refresh() {
    // Closes as soon as the model no longer gives this very troop for its id, before anything is
    // read from it for display.
    if (TroopHelper::getTroopById(m_pTroop->getId()) != m_pTroop) return closeScreen(this);
    m_pFacts->removeAll();
    showTroop();
    addValues();
    refreshOrders();
}

void TroopInfoLayer::showTroop() {
    const Ref<const Troop> all = withRecruits(*m_pTroop);
    const Hero* hero = HeroHelper::getHeroById(m_pTroop->getHeroId());
    // An id of 0 stands for no hero. Any other id without a hero is logged, and the page goes on
    // as if nobody led the troop.
    if (hero == nullptr && m_pTroop->getHeroId() != 0)
        LOG_ERROR("get hero exceptional when look up troop information, heroId=[%lld]", m_pTroop->getHeroId());
    if (m_pTroop->getStatus() == TroopStatus::StandingInside)
        m_pScene->setGround(inSeason(m_bIsHigh ? "vista/high_guarded.png" : "vista/guarded.png"));
    else
        m_pScene->setGround(inSeason(m_bIsHigh ? TroopScene::kHighMuster.picture : TroopScene::kMuster.picture));
    m_pScene->show(TroopScene::describe(hero), countByKind(*all));
    m_pScene->showWorth(calcTroopBattleValue(*all));
    m_pName->setText(asWritten(m_pTroop->getName()));
}

// Gathers the facts, drops those without a value and lays out the rest in two columns, row by row,
// so that no gaps remain.
void TroopInfoLayer::addValues() {
    const Ref<const Troop> all = withRecruits(*m_pTroop);
    const Troop& troop = *all;
    const Journey journey = getJourney(troop);
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    const int64_t soldiers = countSoldiers(troop);
    const int64_t most = hero != nullptr ? getPopulationLed(*hero) : 0;
    // Never more than the hero can lead: with 1200 people and room for 1000, it tells of 1000.
    // Without a hero it is 0.
    const int64_t people = std::min<int64_t>(getPopulationOfTroop(troop), most);
    const std::string& city = TroopHelper::getCityOfTroop(troop)->getName();
    struct Fact {
        const char* sign;
        Text caption;
        std::string value;
    };
    // An empty value means that there is nothing to tell. The number of soldiers is given only
    // where it differs from the people led, as with 100 soldiers of population 2 each, or without
    // a hero.
    std::vector<Fact> facts{
        {"emblem/people.png", Text::SoldiersNumber, people == soldiers ? "" : std::to_string(soldiers)},
        {getStatusSign(troop.getStatus()), Text::TroopStatus, journey.status},
        {"emblem/command.png", Text::TroopHero,
         hero != nullptr ? formatStr(TranslateUI(Text::LeadsOf), people, most) : TranslateUI(Text::NoTroopHero)},
        {"emblem/home.png", Text::TroopCity, city},
        {"emblem/bag.png", Text::TroopCarry, std::to_string(TroopHelper::getCarry(troop))},
        {"emblem/grain.png", Text::TroopUpkeep, formatStr(TranslateUI(Text::TroopGrainPerHour), getUpkeep(troop))},
        // At home that would say the same.
        {"emblem/map.png", Text::TroopPlace, troop.getNodeName() != city ? troop.getNodeName() : ""},
        {"emblem/swords.png", Text::TroopPosition, journey.place},
        {"emblem/hourglass.png", Text::TroopArrival, journey.arrival}};
    std::erase_if(facts, [](const Fact& fact) { return fact.value.empty(); });
    // The lower edge of the scene, as a fraction of the height, is where the room for the sheet
    // ends.
    const float top = m_pScene->toWorld({0, 0}).y / getHeight();
    const Size sheet{kSheetWidth * getWidth(), (top - kSheetFoot) * getHeight() - BMLayout::toUnits(kEdge)};
    m_pFacts->add(createParchment(sheet), {.at = at(0.5f, kSheetFoot), .anchor = {0.5f, 0}});
    // Rounded up, so that an odd last fact gets its row: 7 facts need 4 rows.
    const size_t rows = (facts.size() + 1) / 2;
    // The rows share the sheet evenly, but a few facts are not pulled further apart than the
    // highest row allows.
    const float step = std::min(kSheetRows * (top - kSheetFoot) / static_cast<float>(rows),
                                BMLayout::toUnits(kHighestRow) / getHeight());
    for (size_t i = 0; i < facts.size(); ++i) {
        // Rows are centred on the middle of the sheet: 4 of them lie 1.5, 0.5, -0.5 and -1.5 steps
        // from it. The whole-number division i / 2 gives the row, and the remainder gives the
        // column.
        const float y = (top + kSheetFoot) / 2 + step * (static_cast<float>(rows - 1) / 2 - static_cast<float>(i / 2));
        const Label* value = addFact(facts[i].sign, TranslateUI(facts[i].caption), facts[i].value,
                                     {i % 2 == 0 ? kFirstColumn : kSecondColumn, y});
        // Found by its caption, because the dropped facts shift the positions.
        if (facts[i].caption == Text::TroopHero) explain(*value, Text::RankedCommand);
    }
}

// The place is the middle of the sign's left edge. Without a picture the words still stand where
// they would beside one. The label of the value is returned so that the caller can attach an
// explanation.
Label* TroopInfoLayer::addFact(const char* sign, const std::string& caption, const std::string& value, Point place) {
    if (const Ref<Sprite> picture = Sprite::create(sign); picture != nullptr)
        m_pFacts->add(picture, {.at = at(place.x, place.y),
                                .anchor = {0, 0.5f},
                                .scale = BMLayout::toUnits(kSign) / picture->getHeight()});
    const auto write = [&](const std::string& text, Color color, float side) {
        Label* line = uiAddLbl(m_pFacts, text, place.x + kBehindSign, place.y, color);
        // The column is told by comparing x exactly, which works because addValues passes the
        // constant itself. Any other x gets the width of the second column.
        line->setMaxWidth((place.x == kFirstColumn ? kFirstWords : kWords) * getWidth());
        line->setAnchor({0, side});
        return line;
    };
    // Anchored at its foot, the caption stands above the line through the sign's middle; the
    // value, anchored at its top, hangs below it.
    write(caption, kOnPanel.caption, 0);
    Label* told = write(value, kOnPanel.value, 1);
    told->setFont("Title", 36);
    return told;
}

void TroopInfoLayer::callSoldiers(int soldierType) {
    const Hero* hero = HeroHelper::getHeroById(m_pTroop->getHeroId());
    // Without a hero the card carries 0 for his kind and level, while his id is taken from the
    // troop as it is.
    const SoldierCard card{.soldierType = soldierType,
                           .type = SoldierItemType::Troop,
                           .heroNewId = hero != nullptr ? hero->getNewId() : 0,
                           .heroLevel = hero != nullptr ? hero->getLevel() : 0,
                           .heroId = m_pTroop->getHeroId(),
                           .troopId = m_pTroop->getId()};
    openScreen("ItemInfoLayer", card, {.in = this});
}

// What it can be told to do.

void TroopInfoLayer::addOrders() {
    // The buttons all begin in the middle; refreshOrders spreads out those that are seen.
    const auto add = [this](Text caption, void (TroopInfoLayer::*order)(), ButtonRank rank = ButtonRank::Act) {
        return uiAddButton(this, TranslateUI(caption), 0.5f, kButtons, {this, order}, ButtonSize::LL, rank);
    };
    m_pRegroup = add(Text::RegroupTroop, &TroopInfoLayer::callTroopRegroup, ButtonRank::Main);
    nameThing(*m_pRegroup, Thing::Regroup);
    m_pEnter = add(Text::GoInsideAtOnce, &TroopInfoLayer::callTroopEnterCity);
    m_pRecall = add(Text::RecallTroop, &TroopInfoLayer::callTroopRecall);
    m_pDissolve = add(Text::DissolveTroop, &TroopInfoLayer::callTroopDissolve, ButtonRank::Grave);
}

// At rest in its own city a troop can be regrouped, moved through the wall or dissolved. In
// another city of the player it can also be recalled, and elsewhere only that. On the march no
// order is shown.
void TroopInfoLayer::refreshOrders() {
    const City* here =
        findFirst(cities(), [this](const City& city) { return city.getNodeId() == m_pTroop->getNodeId(); });
    const bool isHome = here == TroopHelper::getCityOfTroop(*m_pTroop);
    for (MenuItem* order : {m_pDissolve, m_pRegroup, m_pEnter}) {
        order->setVisible(isAtRest(*m_pTroop) && here != nullptr);
    }
    m_pRecall->setVisible(isAtRest(*m_pTroop) && !isHome);
    std::vector<MenuItem*> shown{m_pRegroup, m_pEnter, m_pRecall, m_pDissolve};
    std::erase_if(shown, [](const MenuItem* order) { return !order->isVisible(); });
    // Four buttons stand 0.96 / 4 = 0.24 apart, while three would get 0.32 and are held at 0.31.
    // With none, the division gives infinity, the minimum is still 0.31, and the loop doesn't run.
    const float step = std::min(kBetweenButtons, kButtonsRoom / static_cast<float>(shown.size()));
    for (size_t i = 0; i < shown.size(); ++i) {
        // Counted from the middle one: three buttons get -1, 0 and 1, so they stand at 0.19, 0.5
        // and 0.81 of the width.
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(shown.size() - 1) / 2;
        shown[i]->setPositionX((0.5f + step * fromMiddle) * getWidth());
        // Only shrinks a button that would come too near its neighbour; none is enlarged.
        shown[i]->setScale(std::min(1.0f, kWidestButton * step * getWidth() / shown[i]->getWidth()));
    }
    // The same button leads both ways through the wall, so its caption follows the status. This
    // also replaces the one given in addOrders.
    setCaption(m_pEnter,
               TranslateUI(m_pTroop->getStatus() == TroopStatus::StandingInside ? Text::GoOutside : Text::GoInside));
}

// Only asks; the order goes out from callConfirmDissolve once the player agrees.
void TroopInfoLayer::callTroopDissolve() {
    BMMessageBox::show({.text = TranslateUI(Text::AskDissolveTroop),
                        .rank = ButtonRank::Grave,
                        .ok = {this, &TroopInfoLayer::callConfirmDissolve}});
}

void TroopInfoLayer::callConfirmDissolve() {
    dissolveTroop(*m_pTroop, {this, &TroopInfoLayer::respDisBandTroop});
}

void TroopInfoLayer::respDisBandTroop(int status) {
    // After a failure the page stays open, because the troop is still there.
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::TroopDissolved));
    closeScreen(this);
}

void TroopInfoLayer::callTroopRegroup() {
    // Asked for before the page closes, because the next screen opens in the parent and not in the
    // page that goes away.
    Node* below = getParent();
    closeScreen(this);
    openScreen("TroopGroupLayer", m_pTroop, {.in = below, .covers = true});
}

void TroopInfoLayer::callTroopEnterCity() {
    // The answer is only reported; caption and scene change when refresh runs on one of the events
    // observed in init.
    passWall(*m_pTroop, {this, [](int status) { alertRespInfo(status); }});
}

void TroopInfoLayer::callTroopRecall() {
    LOG_HISTORY("Recall %s from node %d to city %lld", m_pTroop->getName(), m_pTroop->getNodeId(),
                m_pTroop->getCityId());
    // The page stays open until the answer comes, and refreshTroopCallBack then closes it.
    Responser::sharedInstance()->reqGarrisonManager(m_pTroop->getId(), {this, &TroopInfoLayer::refreshTroopCallBack});
}

void TroopInfoLayer::refreshTroopCallBack() {
    // Only on the battle map are there marches to renew and a route to show; the marches are
    // posted before the route is asked for.
    if (getTagOfRootLayer() == iTAG_LAYER_BATTLE_MAP) {
        postMarches();
        post("event_show_route", m_pTroop->getId());
    }
    // The player sees it on its way.
    closeScreen(getParent()->getTag() == iTAG_TROOP_LIST ? getParent() : this);
}

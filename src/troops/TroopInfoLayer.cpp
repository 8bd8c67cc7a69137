#include "troops/TroopInfoLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/battle/BattleValue.h"
#include "model/battle/SoldierCard.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/CardList.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"

namespace {

// Places on the screen, by fractions of its size.

constexpr float kFirstRow = 0.71f;
constexpr float kRowHeight = 0.045f;
constexpr float kCaptions = 0.1f;
constexpr float kValues = 0.43f;
constexpr float kCards = 0.82f;
constexpr float kButtons = 0.11f;

/// What there is to tell of a march.
struct Journey {
    std::string status;
    std::string place = "--";
    std::string arrival = "--";
};

std::string getOrderName(const Marching& march) {
    // For each ActionType.
    constexpr Text kNames[] = {Text::Scout,  Text::Garrison, Text::Rob,   Text::Attack,
                               Text::Occupy, Text::Garrison, Text::Attack};
    if (march.getIsGoingHome() && !march.getIsBattling()) return TranslateUI(Text::Back);
    const auto order = static_cast<size_t>(march.getActionType());
    return order < std::size(kNames) ? TranslateUI(kNames[order]) : std::string();
}

Journey getJourney(const Troop& troop) {
    const Marching* march = isAtRest(troop) ? nullptr : MarchHelper::getMarchingByTroopId(troop.getId());
    if (march == nullptr) return {.status = getStatusName(troop.getStatus())};
    const Point end = MarchHelper::getLastPoint(march->getActionPath());
    return {.status = getOrderName(*march),
            .place = formatStr("%s[%0.0f, %0.0f]", march->getDestNodeName(), end.x, end.y),
            .arrival = getDateFormat(march->getMillisEnd(), false)};
}

const Soldier* getKind(const Ref<Team>& team) {
    return rowsOf<Soldier>().find(team->getSoldierType());
}

int64_t getCarry(const Troop& troop) {
    int64_t carry = 0;
    for (const Ref<Team>& team : troop.getTeamArray()) {
        if (const Soldier* kind = getKind(team)) carry += int64_t{team->getQuantity()} * kind->getCarry();
    }
    return carry;
}

/// The grain of an hour, more of it on the march. What each team has of a started sack doesn't count.
int getUpkeep(const Troop& troop) {
    const float appetite = isAtRest(troop) ? 1.0f : 1.5f;
    int upkeep = 0;
    for (const Ref<Team>& team : troop.getTeamArray()) {
        const Soldier* kind = getKind(team);
        if (kind == nullptr) continue;
        const auto people = static_cast<float>(int64_t{team->getQuantity()} * kind->getPopulation());
        upkeep = toInt(double{static_cast<float>(upkeep) + people * appetite});
    }
    return upkeep;
}

/// How much of what its hero can lead the troop is.
std::string getCommandUse(const Troop& troop, const Hero* hero) {
    if (hero == nullptr) return TranslateUI(Text::NoTroopHero);
    const auto led = static_cast<float>(std::max<int64_t>(getPopulationLed(*hero), 1));
    const float used = std::min(static_cast<float>(getPopulationOfTroop(troop)) / led, 1.0f);
    return formatStr("%0.0f%%", used * 100);
}

}  // namespace

std::string getStatusName(TroopStatus status) {
    constexpr Text kNames[] = {Text::Outside, Text::Inside, Text::Marching, Text::InBattle};
    const auto index = static_cast<size_t>(status);
    return index < std::size(kNames) ? TranslateUI(kNames[index]) : std::string();
}

bool TroopInfoLayer::init(const Ref<Troop>& troop) {
    if (troop == nullptr || !Layer::init()) return false;
    m_pTroop = troop;
    uiAddPage(this, {.title = TranslateUI(Text::Details), .help = Text::HelpOnTroop});
    m_pFacts = add(Layer::create());
    addOrders();
    refresh();
    observe(this, "event_refresh_troops", &TroopInfoLayer::refresh);
    observe(this, "event_refresh_event_hint", &TroopInfoLayer::refresh);
    observe(this, "event_refresh_heroes", &TroopInfoLayer::refresh);
    return true;
}

void TroopInfoLayer::refresh() {
    if (TroopHelper::getTroopById(m_pTroop->getId()) != m_pTroop) return closeScreen(this);
    m_pFacts->removeAll();
    addValues();
    addHero();
    addSoldiers();
    refreshOrders();
}

void TroopInfoLayer::addValues() {
    const Troop& troop = *m_pTroop;
    const Journey journey = getJourney(troop);
    const BattleValue worth = calcTroopBattleValue(troop);
    struct Row {
        Text caption;
        std::string value;
    };
    const Row rows[] = {{Text::NameBefore, troop.getName()},
                        {Text::SizeBefore, std::to_string(getPopulationOfTroop(troop))},
                        {Text::TroopCity, TroopHelper::getCityOfTroop(troop)->getName()},
                        {Text::TroopPlace, troop.getNodeName()},
                        {Text::TroopPosition, journey.place},
                        {Text::TroopCarry, std::to_string(getCarry(troop))},
                        {Text::TroopAttack, std::to_string(worth.attack)},
                        {Text::TroopDefence, std::to_string(worth.defence)},
                        {Text::TroopStatus, journey.status},
                        {Text::TroopArrival, journey.arrival},
                        {Text::TroopUpkeep, formatStr(TranslateUI(Text::TroopGrainPerHour), getUpkeep(troop))},
                        {Text::TroopCommand, getCommandUse(troop, HeroHelper::getHeroById(troop.getHeroId()))}};
    float height = kFirstRow;
    for (const Row& row : rows) {
        uiAddValue(m_pFacts, TranslateUI(row.caption), row.value, kCaptions, height, kOnBoard, kValues);
        height -= kRowHeight;
    }
}

void TroopInfoLayer::addHero() {
    m_pFacts->add(Sprite::create("di004.png"), {.at = at(0.5f, kCards)});
    Sprite* frame = m_pFacts->add(Sprite::create("SecondUIBG/buduiyingxiongkuang.png"), {.at = at(0.15f, kCards)});
    frame->add(Sprite::create("SecondUIBG/kongbaiyingxiong.png"), {.at = frame->at(0.5f, 0.5f)});
    const int64_t id = m_pTroop->getHeroId();
    const Hero* hero = HeroHelper::getHeroById(id);
    if (hero != nullptr) {
        frame->add(getHeroSprite(hero->getNewId(), hero->getLevel()), {.at = frame->at(0.5f, 0.5f)});
    } else if (id != 0) {
        LOG_ERROR("get hero exceptional when look up troop information, heroId=[%lld]", id);
    }
}

void TroopInfoLayer::addSoldiers() {
    const Ref<CardList> soldiers = CardList::create({.frame = "SecondUIBG/buduibingkuang.png",
                                                     .width = 0.7f * getWidth(),
                                                     .fill = {this, &TroopInfoLayer::fillSoldiers},
                                                     .touched = {this, &TroopInfoLayer::callSoldiers}});
    soldiers->setPosition(at(0.26f, kCards) - soldiers->at(0, 0.5f));
    m_pFacts->add(soldiers)->reload(static_cast<int>(m_pTroop->getTeamArray().size()));
}

void TroopInfoLayer::fillSoldiers(TableCell* frame, int index) {
    const Team& team = *m_pTroop->getTeamArray()[static_cast<size_t>(index)];
    frame->add(getSoldierSprite(team.getSoldierType(), team.getQuantity(), false), {.at = frame->at(0.5f, 0.5f)});
}

void TroopInfoLayer::callSoldiers(int index) {
    const Hero* hero = HeroHelper::getHeroById(m_pTroop->getHeroId());
    const SoldierCard card{.soldierType = m_pTroop->getTeamArray()[static_cast<size_t>(index)]->getSoldierType(),
                           .type = SoldierItemType::Troop,
                           .heroNewId = hero != nullptr ? hero->getNewId() : 0,
                           .heroLevel = hero != nullptr ? hero->getLevel() : 0,
                           .heroId = m_pTroop->getHeroId(),
                           .troopId = m_pTroop->getId()};
    openScreen("ItemInfoLayer", card, {.in = this});
}

// What it can be told to do.

void TroopInfoLayer::addOrders() {
    m_pDissolve =
        uiAddButton(this, TranslateUI(Text::DissolveTroop), 0.2f, kButtons, {this, &TroopInfoLayer::callTroopDissolve});
    m_pRegroup =
        uiAddButton(this, TranslateUI(Text::RegroupTroop), 0.4f, kButtons, {this, &TroopInfoLayer::callTroopRegroup});
    nameThing(*m_pRegroup, Thing::Regroup);
    m_pEnter = uiAddButton(this, TranslateUI(Text::GoInsideAtOnce), 0.6f, kButtons,
                           {this, &TroopInfoLayer::callTroopEnterCity});
    m_pRecall =
        uiAddButton(this, TranslateUI(Text::RecallTroop), 0.8f, kButtons, {this, &TroopInfoLayer::callTroopRecall});
}

void TroopInfoLayer::refreshOrders() {
    const City* here =
        findFirst(cities(), [this](const City& city) { return city.getNodeId() == m_pTroop->getNodeId(); });
    const bool isHome = here == TroopHelper::getCityOfTroop(*m_pTroop);
    for (MenuItem* order : {m_pDissolve, m_pRegroup, m_pEnter}) {
        order->setVisible(isAtRest(*m_pTroop) && here != nullptr);
    }
    m_pRecall->setVisible(isAtRest(*m_pTroop) && !isHome);
    setCaption(m_pEnter,
               TranslateUI(m_pTroop->getStatus() == TroopStatus::StandingInside ? Text::GoOutside : Text::GoInside));
}

void TroopInfoLayer::callTroopDissolve() {
    BMMessageBox::show(
        {.text = TranslateUI(Text::AskDissolveTroop), .ok = {this, &TroopInfoLayer::callConfirmDissolve}});
}

void TroopInfoLayer::callConfirmDissolve() {
    dissolveTroop(*m_pTroop, {this, &TroopInfoLayer::respDisBandTroop});
}

void TroopInfoLayer::respDisBandTroop(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::TroopDissolved));
    closeScreen(this);
}

void TroopInfoLayer::callTroopRegroup() {
    Node* below = getParent();
    closeScreen(this);
    openScreen("TroopGroupLayer", m_pTroop, {.in = below, .covers = true});
}

void TroopInfoLayer::callTroopEnterCity() {
    passWall(*m_pTroop, {this, [](int status) { alertRespInfo(status); }});
}

void TroopInfoLayer::callTroopRecall() {
    LOG_HISTORY("Recall %s from node %d to city %lld", m_pTroop->getName(), m_pTroop->getNodeId(),
                m_pTroop->getCityId());
    Responser::sharedInstance()->reqGarrisonManager(m_pTroop->getId(), {this, &TroopInfoLayer::refreshTroopCallBack});
}

void TroopInfoLayer::refreshTroopCallBack() {
    if (getTagOfRootLayer() == iTAG_LAYER_BATTLE_MAP) {
        postMarches();
        post("event_show_route", m_pTroop->getId());
    }
    // The player sees it on its way.
    closeScreen(getParent()->getTag() == iTAG_TROOP_LIST ? getParent() : this);
}

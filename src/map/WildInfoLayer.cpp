#include "map/WildInfoLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWild.h"
#include "localdb/rows/BaseWildEx.h"
#include "map/GuardCard.h"
#include "model/DataModel.h"
#include "model/Records.h"
#include "model/battle/BattleValue.h"
#include "model/battle/SoldierCard.h"
#include "model/city/Supply.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PlaceFacts.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

namespace {

// Heights on the panel, from its top.
constexpr float kHeadings = 0.485f;
constexpr float kWildCards = 0.46f;
/// Below the cards.
constexpr float kAbout = 0.185f;
constexpr float kButton = 0.09f;

constexpr float kWildLeft = 0.08f;
/// Beside the button.
constexpr float kCorner = 0.25f;
constexpr float kGuardStep = 0.195f;
constexpr float kGuardScale = 1.45f;
/// On the vista's plate, below the strengths.
constexpr float kOdds = 0.2f;
constexpr float kLootX = 0.47f;
/// The picture of what the land yields.
constexpr float kYield = 0.13f;
/// A row has room for so many. More stand in two.
constexpr size_t kLootInRow = 4;
constexpr Point kLootStep{0.12f, -0.1f};

int getStrength(const BattleValue& value) {
    return value.attack + value.defence;
}

int getStrength(const std::vector<WildGuard>& guards) {
    float sum = 0;
    for (const WildGuard& guard : guards) {
        const SoldierValue one = calcSoldierValue({.soldierType = guard.soldierType, .isRebel = true});
        sum += static_cast<float>(guard.count) * (one.attack + one.defence);
    }
    return toInt(sum);
}

/// Of the player's strongest troop; 0 without any.
int getOwnStrength() {
    const City* city = getMyCity();
    if (city == nullptr) return 0;
    int most = 0;
    for (const Ref<Troop>& troop : city->getTroopArray()) {
        const bool fights = troop->getHeroId() != 0 && !troop->getTeamArray().empty();
        if (fights && !TroopHelper::isTroopAllSpy(*troop))
            most = std::max(most, getStrength(calcTroopBattleValue(*troop)));
    }
    return most;
}

struct Odds {
    /// How many times as strong as the guards the player's troop is at least.
    float from;
    Text word;
    Color color;
};
constexpr Odds kOddsFromBest[] = {{1.5f, Text::EasyWin, kOnBoard.good},
                                  {0.8f, Text::EvenFight, kOnBoard.rare[2]},
                                  {0, Text::TooStrong, kOnBoard.bad}};

/// Nobody knows how much of it there is.
Rewards getLoot(const BaseWildEx& variant) {
    Rewards loot;
    for (const int prop :
         {variant.getPropId1(), variant.getPropId2(), variant.getPropId3(), variant.getPropId4(), variant.getPropId5()})
        loot.push_back({prop});
    if (variant.getWeaponId() != 0) loot.push_back({EquipmentReward{variant.getWeaponId()}});
    std::erase_if(loot, [](const Reward& one) { return !isThere(one); });
    for (Reward& one : loot) one.amount = 0;
    return loot;
}

}  // namespace

bool WildInfoLayer::init(const Ref<WildNode>& wild) {
    const BaseWild* kind = rowsOf<BaseWild>().find(wild->getWildId());
    if (kind == nullptr) LOG_ERROR("There is no wild land of kind %d", wild->getWildId());
    if (kind == nullptr || !Layer::init()) return false;
    LOG_DEBUG("%s", wild->toString());
    m_pWild = WildNode::create(*wild);
    m_oStrName = kind->getName();
    m_pPanel = uiAddWindow(this, {.title = formatStr(TranslateUI(Text::WildTitle), wild->getLevel(), m_oStrName),
                                  .emblem = "emblem/map.png"})
                   .panel;
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnWildLand);
    const Vista* vista =
        Vista::addToWindow(m_pPanel, formatStr("vista/card_%s.png", getWildScene(m_pWild->getWildId())));
    if (wild->getIsOccupied()) {
        vista->write("", TranslateUI(Text::WildWorksForYou));
    } else {
        addOdds(*vista);
    }
    const TextStyle style{.size = 24, .color = kOnPanel.caption, .box = {0.84f * m_pPanel->getWidth(), 0}};
    m_pPanel->add(Label::create(kind->getDesc(), style), {.at = m_pPanel->at(0.5f, kAbout), .anchor = {0.5f, 0.5f}});
    addPlaceAndTime();
    if (const BaseWildEx* variant = getWildVariant(wild->getWildId(), wild->getLevel())) {
        if (!wild->getIsOccupied()) addGuards();
        addLoot(*variant);
    }
    if (wild->getIsOccupied()) {
        uiAddButton(m_pPanel, TranslateUI(Text::GiveUpWildLand), 0.5f, kButton, {this, &WildInfoLayer::callAbandonWild},
                    ButtonSize::M, ButtonRank::Grave);
    } else {
        nameThing(*uiAddButton(m_pPanel, TranslateUI(Text::Attack), 0.5f, kButton, {this, &WildInfoLayer::callMilitary},
                               ButtonSize::LL, ButtonRank::Main),
                  Thing::AttackRobbers);
    }
    schedule({this, &WildInfoLayer::refreshTime});
    observe(this, "event_refresh_wild", &WildInfoLayer::refreshWild);
    return true;
}

void WildInfoLayer::addPlaceAndTime() {
    const NodePlace cell = resolve(m_pWild->getNodeId());
    const TextStyle style{.size = 23, .color = kOnPanel.caption, .maxWidth = kCorner * m_pPanel->getWidth()};
    m_pPanel->add(Label::create(formatStr("(%d,%d)", cell.x, cell.y), style),
                  {.at = m_pPanel->at(kWildLeft, kButton), .anchor = {0, 0.5f}});
    m_pTimeLeft =
        m_pPanel->add(Label::create("", style), {.at = m_pPanel->at(1 - kWildLeft, kButton), .anchor = {1, 0.5f}});
}

void WildInfoLayer::addOdds(const Vista& vista) {
    const int theirs = getStrength(getWildGuards(m_pWild->getWildId(), m_pWild->getLevel()));
    const int own = getOwnStrength();
    PlaceFacts facts(m_pPanel, vista, "");
    facts.addLarge(Text::WildStrength, std::to_string(theirs), kOnBoard.value);
    facts.addLarge(Text::YourStrength, std::to_string(own), own > theirs ? kOnBoard.good : kOnBoard.bad);
    // Without a troop there is nothing to weigh.
    if (own == 0) return;
    const float ratio = static_cast<float>(own) / static_cast<float>(std::max(theirs, 1));
    const Odds& odds = *std::ranges::find_if(kOddsFromBest, [ratio](const Odds& one) { return ratio >= one.from; });
    Node* plate = vista.getPlate();
    const TextStyle style{.font = "Title", .size = 42, .color = odds.color, .maxWidth = 0.9f * plate->getWidth()};
    plate->add(Label::create(TranslateUI(odds.word), style), {.at = plate->at(0.05f, kOdds), .anchor = {0, 0.5f}});
}

void WildInfoLayer::addGuards() {
    uiAddCaption(m_pPanel, TranslateUI(Text::Defenders), kWildLeft, kHeadings);
    float x = kWildLeft;
    for (const WildGuard& guard : getWildGuards(m_pWild->getWildId(), m_pWild->getLevel())) {
        MenuItem* card = uiAddGuard(
            m_pPanel, this, {.soldier = {.soldierType = guard.soldierType, .isRebel = true}, .count = guard.count},
            {x, kWildCards});
        if (card != nullptr) card->setScale(kGuardScale);
        x += kGuardStep;
    }
}

void WildInfoLayer::addLoot(const BaseWildEx& variant) {
    const Rewards loot = getLoot(variant);
    const float left = m_pWild->getIsOccupied() ? kWildLeft : kLootX;
    uiAddCaption(m_pPanel, TranslateUI(loot.empty() ? Text::Loot : Text::PossibleLoot), left, kHeadings);
    const size_t inRow = loot.size() > kLootInRow ? (loot.size() + 1) / 2 : kLootInRow;
    for (size_t i = 0; i < loot.size(); ++i) {
        const auto column = static_cast<float>(i % inRow);
        const auto row = static_cast<float>(i / inRow);
        const Point place{left + 0.06f + column * kLootStep.x, kWildCards - 0.05f + row * kLootStep.y};
        m_pPanel->add(RewardIcon::create(loot[i]),
                      {.at = m_pPanel->at(place.x, place.y), .anchor = {0.5f, 0.5f}, .scale = 0.78f});
    }
    const WildProduction production = calcWildProduction(*m_pWild);
    float height = kWildCards - 0.09f;
    for (const auto& [resource, amount] :
         {std::pair{RsType::Grain, production.grain}, {RsType::Iron, production.iron}}) {
        if (amount <= 0) continue;
        const Ref<Sprite> picture = createRewardPicture({resource});
        const float size = kYield * m_pPanel->getWidth();
        m_pPanel->add(picture,
                      {.at = m_pPanel->at(left, height), .anchor = {0, 0.5f}, .scale = size / picture->getWidth()});
        const Point place = m_pPanel->at(left + kYield + 0.02f, height);
        const TextStyle style{
            .font = "Title", .size = 46, .color = kOnPanel.good, .maxWidth = 0.95f * m_pPanel->getWidth() - place.x};
        m_pPanel->add(Label::create("+" + std::to_string(amount) + TranslateUI(Text::PerHour), style),
                      {.at = place, .anchor = {0, 0.5f}});
        height -= 0.12f;
    }
    if (!loot.empty() || production.grain + production.iron > 0) return;
    const TextStyle style{
        .size = 24, .color = kOnPanel.value, .box = {0.45f * m_pPanel->getWidth(), 0}, .align = Align::Left};
    m_pPanel->add(Label::create(TranslateUI(Text::NobodyKnowsWhatHides), style),
                  {.at = m_pPanel->at(left, kWildCards), .anchor = {0, 1}});
}

void WildInfoLayer::refreshTime() {
    const int64_t elapsed = (getMillisServer() - m_pWild->getMillisBorn()) / 1000;
    const int64_t total = m_pWild->getMillisLife() / 1000;
    if (total - elapsed < 1) {
        LOG_DEBUG("Wild land %d has had its time", m_pWild->getId());
        closeScreen(this);
        return post("event_get_wild_map_info_defensive");
    }
    m_pTimeLeft->setText(TranslateUI(Text::WildTimeLeft) + " " + formatTimeLeft(total - elapsed));
}

/// A troop may have taken it meanwhile, or it is gone.
void WildInfoLayer::refreshWild() {
    const City* city = getMyCity();
    const auto isSame = [this](const WildNode& wild) {
        return wild.getId() == m_pWild->getId() && wild.getIsOccupied() == m_pWild->getIsOccupied();
    };
    if (city == nullptr || findFirst(city->getWildNodeArray(), isSame) == nullptr) closeScreen(this);
}

void WildInfoLayer::callMilitary() {
    if (getMyCity() == nullptr) return;
    getMapInfo_NodeInfo node;
    node.set_nodeid(m_pWild->getNodeId());
    node.set_nodetype(static_cast<int>(NodeType::Wild));
    node.set_cityname(m_oStrName);
    node.set_rolename(m_oStrName);
    openMilitary(node, this);
}

void WildInfoLayer::callAbandonWild() {
    Responser::sharedInstance()->reqAbandonWild(m_pWild->getId());
    closeScreen(this);
}

#include "map/WonderInfoLayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseTechAlliance.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "map/NodeFacts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/battle/SoldierCard.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/RewardToast.h"
#include "uikit/panels/TechIcon.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// Places on the panel.

constexpr float kWonderLeft = 0.13f;
constexpr float kWonderHeading = 0.755f;
constexpr float kWonderFirstLine = 0.64f;
constexpr float kFirstRow = 0.605f;
constexpr float kRowHeight = 0.043f;
constexpr float kColumn = 0.35f;
constexpr float kWonderSecondLine = 0.355f;
constexpr float kReward = 0.325f;
constexpr float kWonderCards = 0.215f;
constexpr float kWonderButtons = 0.09f;

/// Where the picture of the technology begins, and the widest value ends.
constexpr float kTech = 0.68f;

constexpr float kWonderCardScale = 0.4f;

std::string orUnknown(const std::string& name) {
    return name.empty() ? "--" : name;
}

/// Something shines in each corner.
void addGlow(Node& card) {
    constexpr Point kCorners[] = {{0, 1}, {1, 1}, {1, 0}, {0, 0}};
    float turn = 0;
    for (const Point corner : kCorners) {
        if (Sprite* glow = card.add(createAnimated("card_effect_", 0.15f), {.at = card.at(corner.x, corner.y)}))
            glow->setRotation(turn);
        turn += 90;
    }
}

}  // namespace

bool WonderInfoLayer::init(const NodeInfo& node) {
    if (!Layer::init()) return false;
    setTag(iTAG_WONDER_INFO);
    m_oNode = node;
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(node.nodeid());
    const NodePlace cell = resolve(node.nodeid());
    const std::string title = wonder != nullptr
                                  ? formatStr(TranslateUI(Text::WonderAt), wonder->getWonderName(), cell.x, cell.y)
                                  : std::string();
    m_pPanel = uiAddWindow(this, {.title = title}).panel;
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnWonders);
    addIntroduction();
    addButtons();
    if (wonder == nullptr) {
        showToast(TranslateUI(Text::NothingKnownOfWonder));
        return true;
    }
    addReward(*wonder);
    keepLoaded(this, &WonderInfoLayer::reqGetWonderInfo);
    observe(this, "event_refresh_battle_info", &WonderInfoLayer::refreshButtons);
    refreshButtons();
    return true;
}

void WonderInfoLayer::addIntroduction() {
    uiAddCaption(m_pPanel, TranslateUI(Text::PowerOfWonders), kWonderLeft, kWonderHeading);
    const TextStyle style{.font = "Arial",
                          .size = 22,
                          .color = kOnPanel.value,
                          .box = {0.75f * m_pPanel->getWidth(), 0},
                          .align = Align::Left};
    m_pPanel->add(Label::create(TranslateUI(Text::AboutWonders), style),
                  {.at = m_pPanel->at(kWonderLeft, kWonderHeading - 0.025f), .anchor = {0, 1}});
    uiAddSpSpliter(m_pPanel, kWonderFirstLine);
    uiAddSpSpliter(m_pPanel, kWonderSecondLine);
}

void WonderInfoLayer::addButtons() {
    addButton(Text::Military, 0.2f, &WonderInfoLayer::callMilitary);
    m_pWorship =
        addButton(isWorshipDoubled() ? Text::RicherWorship : Text::Worship, 0.4f, &WonderInfoLayer::callWorship);
    nameThing(*m_pWorship, Thing::Worship);
    m_pBattleGround = addButton(Text::ViewBattle, 0.6f, &WonderInfoLayer::callBattleGround);
    m_pGarrison = addButton(Text::GarrisonInside, 0.8f, &WonderInfoLayer::callGarrison);
    for (MenuItem* button : {m_pWorship, m_pBattleGround, m_pGarrison}) ashing(button);
    if (canWorship(m_oNode.nodeid())) deashing(m_pWorship);
}

MenuItem* WonderInfoLayer::addButton(Text caption, float x, void (WonderInfoLayer::*act)()) {
    return uiAddButton(m_pPanel, TranslateUI(caption), x, kWonderButtons, {this, act});
}

void WonderInfoLayer::addReward(const BaseWonderDat& wonder) {
    const Soldier* soldiers = rowsOf<Soldier>().find(wonder.getSoldierId());
    const BaseWeapon* equipment = rowsOf<BaseWeapon>().find(wonder.getEquipId());
    if (soldiers == nullptr) LOG_ERROR("There are no soldiers of kind %d", int{wonder.getSoldierId()});
    if (equipment == nullptr) LOG_ERROR("There is no equipment %d", int{wonder.getEquipId()});
    if (soldiers == nullptr || equipment == nullptr) return;
    uiAddCaption(m_pPanel,
                 formatStr(TranslateUI(Text::WonderHoldersGet), int{wonder.getCount()}, soldiers->getName(),
                           int{wonder.getEquipCount()}, equipment->getName()),
                 kWonderLeft, kReward)
        ->setMaxWidth(0.82f * m_pPanel->getWidth());
    addSoldiers(*soldiers);
    addEquipment(*equipment);
}

void WonderInfoLayer::addSoldiers(const Soldier& soldiers) {
    const Ref<Sprite> card = Sprite::create("BattleMap/spec_bg.png");
    if (card == nullptr) return;
    card->add(Sprite::create(formatStr("BattleMap/spec_%d.png", int{soldiers.getType()})),
              {.at = card->at(0.5f, 0.5f)});
    addGlow(*card);
    const auto callSoldierInfo = [this, type = int{soldiers.getType()}] {
        openScreen("ItemInfoLayer", SoldierCard{.soldierType = type}, {.in = this});
    };
    MenuItem* button =
        uiAddButton(m_pPanel, makeButton({.normal = card}, {this, callSoldierInfo}), 0.21f, kWonderCards);
    button->setScale(kWonderCardScale);
    const Size room = {0.42f * m_pPanel->getWidth(), button->getBoundingBox().height};
    const TextStyle style{
        .font = "Arial", .size = 20, .color = kOnPanel.value, .box = {room.width, 0}, .align = Align::Left};
    const Ref<Node> text = makeScrollable(Label::create(soldiers.getDesc(), style), room, iTOUCH_ROW_BUTTONS);
    m_pPanel->add(text, {.at = m_pPanel->at(0.31f, kWonderCards), .anchor = {0, 0.5f}});
}

void WonderInfoLayer::addEquipment(const BaseWeapon& equipment) {
    m_pPanel->add(Explained::create(createPiece(equipment), equipment.getName(), equipment.getDesc()),
                  {.at = m_pPanel->at(0.82f, kWonderCards), .anchor = {0.5f, 0.5f}, .scale = 0.8f});
}

void WonderInfoLayer::reqGetWonderInfo() {
    request(this, "getWonderInfo", {getMyRoleId(), m_oNode.nodeid()}, &WonderInfoLayer::respGetAllianceInfo);
}

void WonderInfoLayer::respGetAllianceInfo(const getWonderInfo& holder) {
    if (holder.operatestatus() != iSUCCESS) return alertRespInfo(holder.operatestatus());
    showHolder(holder);
    m_bIsHeldByPlayer = holder.occupyname() == getMyRole()->getName();
    refreshButtons();
}

void WonderInfoLayer::showHolder(const getWonderInfo& holder) {
    m_pPanel->remove(m_pHolder);
    m_pHolder = m_pPanel->add(Node::create());
    m_pHolder->setContentSize(m_pPanel->getContentSize());
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(m_oNode.nodeid());
    const BaseTechAlliance* tech = rowsOf<BaseTechAlliance>().find(wonder->getTechId());
    float height = kFirstRow;
    const auto addRow = [&](Text caption, const std::string& value) {
        Label* text = uiAddValue(m_pHolder, TranslateUI(caption), value, kWonderLeft, height, kOnPanel, kColumn);
        text->setMaxWidth((kTech - kColumn - 0.06f) * m_pHolder->getWidth());
        height -= kRowHeight;
        return text;
    };
    const bool isLord = holder.zhuhoutype() > 0;
    const Label* leader = addRow(Text::WonderLeader, orUnknown(holder.allianceleader()));
    if (isLord) addLeaderCrown(m_pHolder, behind(*leader, 567, 0.3f));
    const Label* alliance = addRow(Text::WonderAlliance, orUnknown(holder.occupyalliance()));
    if (isLord) addZhuHouIconToNode(m_pHolder, holder.zhuhoutype(), behind(*alliance, 666, 0.35f));
    const Label* occupier = addRow(Text::WonderOccupier, orUnknown(holder.occupyname()));
    if (holder.isoccupantguardian()) addShuHuIconToNode(m_pHolder, behind(*occupier, 568, 0.3f));
    addRow(Text::WonderLevel, std::to_string(holder.alliancelevel()));
    addRow(Text::WonderMembers, std::to_string(holder.membernum()));
    if (tech == nullptr) return LOG_ERROR("There is no alliance technology %d", int{wonder->getTechId()});
    addRow(Text::WonderTechnology, tech->getName());
    addTech(*tech);
}

void WonderInfoLayer::addTech(const BaseTechAlliance& tech) {
    m_pHolder->add(Explained::create(createTechIcon(tech.getId()), tech.getName(), tech.getDesc()),
                   {.at = m_pHolder->at(0.8f, 0.498f), .anchor = {0.5f, 0.5f}});
}

void WonderInfoLayer::refreshButtons() {
    const bool isFought = isFoughtFor(m_oNode.nodeid());
    setUsable(m_pBattleGround, isFought);
    setUsable(m_pGarrison, m_bIsHeldByPlayer && !isFought);
}

void WonderInfoLayer::callMilitary() {
    openMilitary(m_oNode, this);
}

void WonderInfoLayer::callWorship() {
    const int mission = Mission::getMissionPrimary()->getId();
    if (mission < kSeeFamousTown && rowsOf<MissionPrimaryCfg>().find(mission) != nullptr)
        return showToast(TranslateUI(Text::CantWorshipYet));
    worshipWonder({this, &WonderInfoLayer::respWorship});
}

void WonderInfoLayer::respWorship(int status, const WorshipGain& gain) {
    if (status != iSUCCESS) return alertRespInfo(status);
    ashing(m_pWorship);
    sendToToast({RsType::Coin, gain.coins}, {RsType::Diamond, gain.diamonds});
}

void WonderInfoLayer::callBattleGround() {
    openScreen("BattleGroundInfoLayer", m_oNode);
}

void WonderInfoLayer::callGarrison() {
    openScreen("GarrisonManagerLayer", m_oNode, {.in = this, .covers = true});
}

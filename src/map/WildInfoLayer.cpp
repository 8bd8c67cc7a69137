#include "map/WildInfoLayer.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWild.h"
#include "localdb/rows/BaseWildEx.h"
#include "map/GuardCard.h"
#include "model/Records.h"
#include "model/city/Supply.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "uikit/BMLayout.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/ScrollableText.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"
#include "uikit/panels/Vista.h"

namespace {

// Heights on the panel, from its top.
constexpr float kFirstFact = 0.494f;
constexpr float kFactStep = 0.0385f;
constexpr float kWildSecondLine = 0.354f;
constexpr float kHeadings = 0.33f;
constexpr float kWildCards = 0.307f;
constexpr float kButton = 0.08f;

constexpr float kWildLeft = 0.1f;
constexpr float kLootX = 0.58f;
// Facts stand in two columns, each with one for its values.
constexpr int kFactsInColumn = 4;
constexpr Point kFactColumns[] = {{0.1f, 0.28f}, {0.57f, 0.76f}};

bool givesResources(const WildNode& wild) {
    return WildHelper::getWildKindByWildType(wild.getWildId()) == 1;
}

std::string getLoot(const BaseWildEx& variant) {
    if (variant.getPropId1() == 0) return TranslateUI(Text::NobodyKnowsWhatHides);
    std::string loot;
    const auto add = [&loot](const auto* item) {
        if (item != nullptr) loot += (loot.empty() ? ">" : "\n>") + item->getName();
    };
    for (const int prop : {variant.getPropId1(), variant.getPropId2(), variant.getPropId3(), variant.getPropId4(),
                           variant.getPropId5()}) {
        if (prop != 0) add(rowsOf<BaseProperty>().find(prop));
    }
    if (variant.getWeaponId() != 0) add(rowsOf<BaseWeapon>().find(variant.getWeaponId()));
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
    const NodePlace cell = resolve(wild->getNodeId());
    m_pPanel =
        uiAddWindow(this,
                    {.title = formatStr(TranslateUI(Text::WildTitle), wild->getLevel(), m_oStrName, cell.x, cell.y)})
            .panel;
    HelpLayer::addButtonTo(m_pPanel, this, Text::HelpOnWildLand);
    addDescription(kind->getDesc());
    addFacts();
    if (const BaseWildEx* variant = getWildVariant(wild->getWildId(), wild->getLevel())) {
        addGuards();
        addLoot(*variant);
    }
    if (wild->getIsOccupied()) {
        uiAddButton(m_pPanel, TranslateUI(Text::GiveUpWildLand), 0.5f, kButton,
                    {this, &WildInfoLayer::callAbandonWild});
    } else {
        nameThing(
            *uiAddButton(m_pPanel, TranslateUI(Text::Attack), 0.5f, kButton, {this, &WildInfoLayer::callMilitary}),
            Thing::AttackRobbers);
    }
    schedule({this, &WildInfoLayer::refreshTime});
    observe(this, "event_refresh_wild", &WildInfoLayer::refreshWild);
    return true;
}

void WildInfoLayer::addDescription(const std::string& text) {
    Vista::addToWindow(m_pPanel, formatStr("vista/card_%s.png", getWildScene(m_pWild->getWildId())))->write("", text);
}

void WildInfoLayer::addFacts() {
    const auto perHour = [](int amount) { return "+" + std::to_string(amount) + TranslateUI(Text::PerHour); };
    const WildProduction production = calcWildProduction(*m_pWild);
    addFact(0, Text::WildLevel, std::to_string(m_pWild->getLevel()));
    addFact(1, Text::WildKind, TranslateUI(givesResources(*m_pWild) ? Text::YieldsResources : Text::HidesTreasures));
    addFact(2, Text::WildStatus, TranslateUI(m_pWild->getIsOccupied() ? Text::WildOccupied : Text::WildFree));
    m_pAge = addFact(3, Text::WildAge, "");
    m_pTimeLeft = addFact(4, Text::WildTimeLeft, "");
    addFact(5, Text::WildGrain, perHour(production.grain));
    addFact(6, Text::WildIron, perHour(production.iron));
    uiAddSpSpliter(m_pPanel, kWildSecondLine);
}

Label* WildInfoLayer::addFact(int row, Text caption, const std::string& value) {
    const Point& column = kFactColumns[row / kFactsInColumn];
    const float end = row < kFactsInColumn ? kFactColumns[1].x - 0.02f : 0.94f;
    const float height = kFirstFact - kFactStep * static_cast<float>(row % kFactsInColumn);
    Label* label = uiAddValue(m_pPanel, TranslateUI(caption), value, column.x, height, kOnPanel, column.y);
    label->setMaxWidth((end - column.y) * m_pPanel->getWidth());
    return label;
}

void WildInfoLayer::addGuards() {
    uiAddCaption(m_pPanel, TranslateUI(Text::Defenders), kWildLeft, kHeadings);
    float x = kWildLeft;
    for (const WildGuard& guard : getWildGuards(m_pWild->getWildId(), m_pWild->getLevel())) {
        const int count = m_pWild->getIsOccupied() ? 0 : guard.count;
        uiAddGuard(m_pPanel, this, {.soldier = {.soldierType = guard.soldierType, .isRebel = true}, .count = count},
                   {x, kWildCards});
        x += 0.17f;
    }
}

void WildInfoLayer::addLoot(const BaseWildEx& variant) {
    const Text heading = variant.getPropId1() != 0 ? Text::PossibleLoot : Text::Loot;
    uiAddCaption(m_pPanel, TranslateUI(heading), kLootX, kHeadings);
    const Size size{0.3f * m_pPanel->getWidth(), 0.18f * m_pPanel->getHeight()};
    const Point middle = m_pPanel->at(kLootX, kWildCards) + Point{size.width / 2, -size.height / 2};
    // A finer frame leaves room for all that can be found.
    m_pPanel->add(createParchment(size * 2), {.at = middle, .scale = 0.5f});
    const Size room{size.width - 32, size.height - 18};
    const auto text = Label::create(
        getLoot(variant),
        {.font = "Arial", .size = 18, .color = kOnPanel.value, .box = {room.width, 0}, .align = Align::Left});
    const Ref<Node> shown = makeScrollable(text, room, iTOUCH_ROW_BUTTONS);
    m_pPanel->add(shown,
                  {.at = middle + Point{-room.width / 2, room.height / 2 - shown->getHeight()}, .anchor = {0, 0}});
}

void WildInfoLayer::refreshTime() {
    const int64_t elapsed = (getMillisServer() - m_pWild->getMillisBorn()) / 1000;
    const int64_t total = m_pWild->getMillisLife() / 1000;
    if (total - elapsed < 1) {
        LOG_DEBUG("Wild land %d has had its time", m_pWild->getId());
        closeScreen(this);
        return post("event_get_wild_map_info_defensive");
    }
    m_pAge->setText(std::to_string(total > 0 ? elapsed * 100 / total : 100) + "%");
    m_pTimeLeft->setText(formatSecondEx(total - elapsed));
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

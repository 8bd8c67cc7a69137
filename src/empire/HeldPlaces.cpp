/*
 * Asks the server for the cities, wonders and villages that the player holds, turns the answer
 * into OccupyNode objects and has a HoldingList draw them by index. Cities take a path of their
 * own: addCity tells of their owner, and fillButtons adds a button for the levy. The levy goes
 * from callTax to the server and comes back in respLevyOccupyCity, which clears the flag of the
 * place and redraws. Whatever changes m_vecPlaces must call showPlaces afterwards, since the list
 * knows just indices and a count.
 */
#include "empire/HeldPlaces.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "empire/HoldingList.h"
#include "empire/PlaceButtons.h"
#include "engine/render/Pictures.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/BaseWeapon.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Role.h"
#include "model/world/Neighbours.h"
#include "model/world/WildHelper.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Roots.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/WildLook.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/Crest.h"

namespace {

constexpr float kPlaceText = HoldingList::kTextX;
/// Where the other fact of a line begins, and the room for the sign of each.
constexpr float kSecond = 0.5f;
constexpr float kSignWidth = 0.11f;

// The kind by which a place is drawn, and what the player is asked before he gives it up.
struct Look {
    NodeType type;
    Text question;
};
// A large wonder is drawn as NodeType::MiddleWonder. A kind without a case looks like a village
// but gets a question that fits all places.
Look getLook(HeldPlace place) {
    switch (place) {
        case HeldPlace::City:
            return {NodeType::City, Text::AskGiveUpCity};
        case HeldPlace::SmallWonder:
            return {NodeType::SmallWonder, Text::AskGiveUpWonder};
        case HeldPlace::LargeWonder:
            return {NodeType::MiddleWonder, Text::AskGiveUpWonder};
        case HeldPlace::Village:
            return {NodeType::Village, Text::AskGiveUpVillage};
        default:
            return {NodeType::Village, Text::AskGiveUpPlace};
    }
}

/// What a place brings to whoever holds it.
std::string describeGain(int nodeId) {
    // Each lookup depends on the one before: no wonder means neither soldiers nor equipment. The
    // sentence below names both, so if one of them is missing, the general description of the node
    // is used instead.
    const BaseWonderDat* wonder = getBaseWonderDatByNodeId(nodeId);
    const Soldier* soldiers = wonder != nullptr ? rowsOf<Soldier>().find(wonder->getSoldierId()) : nullptr;
    const BaseWeapon* equipment = wonder != nullptr ? rowsOf<BaseWeapon>().find(wonder->getEquipId()) : nullptr;
    if (soldiers == nullptr || equipment == nullptr) return WildHelper::getFeatureDesc(nodeId);
    return formatStr(TranslateUI(Text::WonderHoldersGet), int{wonder->getCount()}, soldiers->getName(),
                     int{wonder->getEquipCount()}, equipment->getName());
}

Ref<OccupyNode> makePlace(const getOccupyNode::OccupyNodeInfo& info) {
    auto place = OccupyNode::create();
    place->setNodeId(info.nodeid());
    // A plain cast: a number from the server without a named kind gets through and ends in the
    // default of getLook.
    place->setNodeType(HeldPlace{info.nodetype()});
    place->setNodeName(info.nodename());
    place->setRoleName(info.rolename());
    place->setRoleLevel(info.rolelevel());
    place->setRaceId(info.raceid());
    place->setAllianceName(info.alliancename());
    place->setHallLevel(info.halllevel());
    // True while the levy can still be collected; callTax turns the player away when it is false.
    place->setIsLevy(info.islevy() != 0);
    return place;
}

}  // namespace

bool HeldPlaces::init(Size size) {
    setContentSize(size);
    loadWildPictures();
    pictures().loadSheet("BattleMap/battle_not_city.plist", "BattleMap/battle_not_city.pvr.ccz");
    m_pList = add(HoldingList::create({.size = size,
                                       .none = Text::NoPlacesHeld,
                                       .fill = {this, &HeldPlaces::fillPlace},
                                       .fillButtons = {this, &HeldPlaces::fillButtons},
                                       .goOut = {this, [this] {
                                                     // Nothing is uncovered when the land could not be
                                                     // shown, so the player stays on this list.
                                                     if (showLand(getLandIdOfMyCity())) uncoverRoot(this);
                                                 }}}));
    observe(this, "event_rm_occupy_info", &HeldPlaces::eventRmOccupyInfo);
    keepLoaded(this, &HeldPlaces::reqGetOccupyNode);
    return true;
}

void HeldPlaces::refresh() {
    // The flag is set by an answer that succeeded, so this asks again as long as none has.
    if (!m_bKnown) reqGetOccupyNode();
}

void HeldPlaces::reqGetOccupyNode() {
    request(this, "getOccupyNode", {getMyRoleId()}, &HeldPlaces::respGetOccupyNode);
}

void HeldPlaces::respGetOccupyNode(const getOccupyNode& result) {
    // Returns before the old places are cleared, so a failure does not empty the list.
    if (result.operatestatus() != iSUCCESS) {
        LOG_DEBUG("get not has occupy city");
        return alertRespInfo(result.operatestatus());
    }
    m_bKnown = true;
    m_vecPlaces.clear();
    for (const auto& info : result.occupynodeinfo()) m_vecPlaces.push_back(makePlace(info));
    showPlaces();
}

void HeldPlaces::showPlaces() {
    // How many places a lord may hold depends on his level. Without a row for it the limit counts
    // as 0.
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel());
    const int most = grants != nullptr ? grants->getOccupyCityCount() : 0;
    // The last number is how many more he may take: 3 held of 5 leave 2. If he holds 5 and only 4
    // are granted, it is 0 and not -1.
    m_pList->show(formatStr(TranslateUI(Text::PlaceCount), m_vecPlaces.size(), most), m_vecPlaces.size(),
                  std::max(most - static_cast<int>(m_vecPlaces.size()), 0));
}

void HeldPlaces::fillPlace(Vista* scene, int index) {
    const OccupyNode& place = *m_vecPlaces[static_cast<size_t>(index)];
    const int land = getLandId(place.getNodeId());
    // Stands before the branch for cities, because they show their whereabouts in the same way.
    HoldingList::addWhere(*scene, getLandNameById(land) + " " + getXYFromTroopNodeId(place.getNodeId()));
    if (place.getNodeType() == HeldPlace::City) return addCity(*scene, place);
    // What is neither a city nor a wonder counts as a village here, unknown kinds included.
    const NodeType type = getLook(place.getNodeType()).type;
    const bool isVillage = type == NodeType::Village;
    HoldingList::addPicture(*scene, land, place.getNodeId(),
                            isVillage ? Sprite::create(std::string("vista/") + getVillagePicture(place.getNodeId()))
                                      : createWonder(place.getNodeId(), type));
    // Villages share one common name, while a wonder goes by the name from the server.
    HoldingList::addName(*scene, isVillage ? TranslateUI(Text::Village) : place.getNodeName());
    HoldingList::addGain(*scene, describeGain(place.getNodeId()));
}

void HeldPlaces::addCity(Vista& scene, const OccupyNode& place) {
    const RaceType house{place.getRaceId()};
    const std::string& alliance = place.getAllianceName();
    const Ref<Sprite> castle = Sprite::create(getCastlePicture(house));
    // showStage takes the sprite itself and not a pointer, so it must not be reached without one.
    if (castle != nullptr) showStage(*castle, getCastlePicture(house), place.getHallLevel());
    HoldingList::addPicture(scene, getLandId(place.getNodeId()), place.getNodeId(), castle);
    HoldingList::addName(scene, place.getRoleName());
    Node* plate = scene.getPlate();
    // Puts a sign at x and its fact behind it, with x and end as shares of the plate's width. For
    // x = 0.5 and end = 1 the text begins at 0.61 and may be 1 - 0.5 - 0.11 - 0.02 = 0.37 wide,
    // which leaves a small gap before the end.
    const auto addFact = [plate](float x, int line, std::string_view sign, const std::string& fact, float end) {
        Label* text = uiAddLbl(plate, fact, x + kSignWidth, HoldingList::getLine(line), kOnPanel.value);
        text->setMaxWidth((end - x - kSignWidth - 0.02f) * plate->getWidth());
        uiAddSign(*text, sign);
        return text;
    };
    // Ends where the second fact begins, so that a long translation does not run into the house.
    addFact(kPlaceText, 1, "emblem/crown.png", formatStr(TranslateUI(Text::LevelOf), place.getRoleLevel()), kSecond);
    addFact(kSecond, 1, getHouseSign(house), getRaceNameByType(house), 1);
    addFact(kPlaceText, 2, "emblem/handshake.png", alliance.empty() ? TranslateUI(Text::NoAlliance) : alliance, 1);

    // Nothing is promised to who has no VIP level.
    if (getMyRole()->getVipInForce() == 0) return;
    // The button below says what it is.
    Label* levy = addFact(kPlaceText, 3, "emblem/coin.png", std::to_string(getTribute(place.getHallLevel())), 1);
    levy->setColor(kOnPanel.good);
    levy->setFont("Title", 30);
    // Placed by the right edge of the number, so it must come after setFont, which changes how
    // wide the number is. The edge is divided by the plate's width because positions are given as
    // shares of it.
    uiAddLbl(plate, TranslateUI(Text::PerDay), levy->getBoundingBox().right() / plate->getWidth() + 0.02f,
             HoldingList::getLine(3), kOnPanel.caption);
}

void HeldPlaces::fillButtons(Node* foot, int index) {
    const Ref<OccupyNode>& place = m_vecPlaces[static_cast<size_t>(index)];
    addPlaceButtons(this, foot, place->getNodeId(), getLook(place->getNodeType()).question);
    // Wonders and villages pay no levy, so their foot has no main button.
    if (place->getNodeType() != HeldPlace::City) return;
    MenuItem* levy = uiAddButton(foot, TranslateUI(Text::LevyHeld), kMainButtonX, 0.5f,
                                 {this, [this, place] { callTax(place); }}, ButtonSize::L, ButtonRank::Main);
    // Drawn once per fill, so a change of the flag shows only after showPlaces.
    setPale(*levy, !place->getIsLevy());
}

void HeldPlaces::callTax(const Ref<OccupyNode>& place) {
    if (!place->getIsLevy()) return showWarning(TranslateUI(Text::HeldLeviedAlready));
    // Keeps a Ref of its own, so that the place still exists when the answer comes, even if the
    // list was loaded anew meanwhile.
    const auto answered = [this, place](int status, int coins) { respLevyOccupyCity(place, status, coins); };
    levyHeldCity(place->getNodeId(), {this, answered});
}

void HeldPlaces::respLevyOccupyCity(const Ref<OccupyNode>& place, int status, int coins) {
    // Comes before the general test, which would otherwise treat it as an error like the others.
    if (status == kLeviedAlready) return showWarning(TranslateUI(Text::HeldLeviedAlready));
    if (status != iSUCCESS) {
        LOG_DEBUG("levy is error");
        return alertRespInfo(status);
    }
    // Must come before showPlaces, as fillButtons reads the flag to turn the button pale.
    place->setIsLevy(false);
    showPlaces();
    // The coins are those the answer names, not the daily tribute that addCity worked out.
    showFlight({{RsType::Coin, coins}});
}

void HeldPlaces::eventRmOccupyInfo(int nodeId) {
    const auto isIt = [nodeId](const Ref<OccupyNode>& place) { return place->getNodeId() == nodeId; };
    // The event also concerns ores, which are not in this list. It is drawn again only if a place
    // was really removed.
    if (std::erase_if(m_vecPlaces, isIt) > 0) showPlaces();
}

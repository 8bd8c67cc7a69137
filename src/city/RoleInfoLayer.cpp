#include "city/RoleInfoLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/text/Marks.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/DataModel.h"
#include "model/Experience.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/heroes/HeroRules.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/TroopHelper.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kMostOres = 2;
constexpr int kOccupationPage = 3;

// On the vista's plate.
constexpr float kLordLeft = 0.07f;
constexpr float kNameY = 0.84f;
constexpr float kLevelY = 0.59f;
constexpr float kBarY = 0.43f;
constexpr float kVipY = 0.17f;
constexpr float kButtonX = 0.81f;
/// Leaves room for the crown and the button.
constexpr float kNameWidth = 0.4f;

// What there is to know stands on two tiles side by side, each a fraction of the board.
constexpr int kTilesInRow = 2;
constexpr int kTileRows = 6;
constexpr float kTileWidth = 0.468f;
/// Below the tiles, in pixels.
constexpr float kRealmHeight = 84;
constexpr float kTileGap = 6;
// On a tile.
constexpr float kEmblemX = 0.1f;
constexpr float kTileTextX = 0.2f;
constexpr float kWayX = 0.85f;

/// Each with its explanation in the texts from Text::HouseDecidesStrengths on.
struct Fact {
    Text title;
    const char* emblem;
};
constexpr Fact kFacts[] = {{Text::LordHouse, "vista/banner.png"},
                           {Text::LordAlliance, "vista/alliance.png"},
                           {Text::HeroesBefore, "emblem/helmet.png"},
                           {Text::LordPower, "emblem/swords.png"},
                           {Text::TotalExploit, "emblem/trophy.png"},
                           {Text::ExploitLeft, "SecondUIIcon/icon_zyjungong.png"},
                           {Text::RankBefore, "vista/star.png"},
                           {Text::SoulsBefore, "SecondUIIcon/icon_zylinghunsuipian.png"},
                           {Text::LordWildLand, "SecondUIIcon/icon_zyliangshi.png"},
                           {Text::LordCities, "vista/crown.png"},
                           {Text::LordOres, "SecondUIIcon/icon_zyzuanshi.png"},
                           {Text::LordTroops, "emblem/shield.png"}};

int countOccupiedWilds() {
    const City* city = getMyCity();
    if (city == nullptr) return 0;
    const auto& wilds = city->getWildNodeArray();
    return static_cast<int>(std::ranges::count_if(wilds, [](const auto& wild) { return wild->getIsOccupied(); }));
}

std::string ofMost(int64_t count, int64_t most) {
    return formatStr("%lld / %lld", count, most);
}

}  // namespace

bool RoleInfoLayer::init() {
    if (!Layer::init()) return false;
    m_pRole = Ref<Role>(getMyRole());
    m_pBoard = uiAddPage(this, {.title = TranslateUI(Text::LordTitle), .help = Text::HelpOnLord}).board;
    const BaseRoleCfg* grants = m_pRole != nullptr ? rowsOf<BaseRoleCfg>().find(m_pRole->getLevel()) : nullptr;
    if (grants == nullptr) {
        LOG_DEBUG("The lord or the row of his level is missing");
        return true;
    }
    Vista* vista = Vista::addOnTop(m_pBoard, "vista/country.png");
    vista->addFigure(getLordPicture(*m_pRole));
    m_pPlate = vista->getPlate();
    m_fTilesTop = vista->getBoundingBox().y;
    addName();
    addLevel();
    addVip();
    addRows(*grants);
    uiAddButton(m_pBoard, TranslateUI(Text::RealmOfLord), 0.5f,
                BMLayout::toUnits(kRealmHeight / 2 + 6) / m_pBoard->getHeight(),
                {this, [this] { open("OvMainLayer"); }}, ButtonSize::LL);
    observe(this, "event_change_self_name", &RoleInfoLayer::eventChangeName);
    observe(this, "event_alliance_changed", &RoleInfoLayer::refresh);
    observe(this, "event_refresh_role_info", &RoleInfoLayer::refresh);
    keepLoaded(this, &RoleInfoLayer::reqGetRoleInfo);
    return true;
}

void RoleInfoLayer::addName() {
    const TextStyle style{.font = "Title", .size = 34};
    m_pName = m_pPlate->add(Label::create(asWritten(m_pRole->getName()), style),
                            {.at = m_pPlate->at(kLordLeft, kNameY), .anchor = {0, 0.5f}});
    placeCrown();
    nameThing(*uiAddButton(m_pPlate, TranslateUI(Text::RenameLord), kButtonX, kNameY,
                           {this, &RoleInfoLayer::callChangeName}, ButtonSize::S),
              Thing::Rename);
}

void RoleInfoLayer::placeCrown() {
    m_pName->setMaxWidth(kNameWidth * m_pPlate->getWidth());
    addCrown(m_pPlate, m_pRole->getIsShuHu(), *m_pName);
}

void RoleInfoLayer::addLevel() {
    m_pLevel = uiAddValue(m_pPlate, TranslateUI(Text::LevelBefore), "", kLordLeft, kLevelY, kOnBoard);
    Sprite* groove = m_pPlate->add(Sprite::create("vista/gain.png"), {.at = m_pPlate->at(0.5f, kBarY)});
    m_pBar = groove->add(ProgressBar::create("vista/gain_has.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pExperience =
        groove->add(Label::create("", {.font = "Helvetica", .size = 23, .maxWidth = 0.9f * groove->getWidth()}),
                    {.at = groove->at(0.5f, 0.5f)});
}

void RoleInfoLayer::addVip() {
    const Label* caption = uiAddLbl(m_pPlate, TranslateUI(Text::MemberVip), kLordLeft, kVipY, kOnBoard.caption);
    m_pVip = m_pPlate->add(Sprite::create("SecondUIBG/vip0.png"),
                           {.at = {caption->getBoundingBox().right() + BMLayout::toUnits(10), caption->getPosition().y},
                            .anchor = {0, 0.5f}});
    uiAddButton(m_pPlate, TranslateUI(Text::Vip), kButtonX, kVipY, {this, [this] { open("VipManagerLayer"); }},
                ButtonSize::S);
}

void RoleInfoLayer::addRows(const BaseRoleCfg& grants) {
    addRow(getRaceNameByType(m_pRole->getRaceType()));
    m_pAlliance = addRow("");
    // The land that it rules stands behind its name.
    m_pAlliance->setMaxWidth(0.33f * m_pTile->getWidth());
    addWay({this, &RoleInfoLayer::callAlliance});
    m_pHeroes = addRow("");
    addWay({this, [this] { open("TavernMainLayer"); }});
    m_pPower = addRow(std::to_string(m_pRole->getPower()));
    m_pExploitAnd = addRow("");
    m_pExploit = addRow("");
    m_pRank = addRow("0");
    m_pSouls = addRow("");
    m_pWilds = addRow("");
    addWay({this, [this] { openScreen("OvMainLayer", kOccupationPage, overMe()); }});
    m_pCities = addRow(ofMost(0, grants.getOccupyCityCount()));
    m_pOres = addRow(ofMost(0, kMostOres));
    m_pTroops = addRow("");
    addWay({this, [this] { open("TroopGroupLayer"); }});
    refresh();
}

void RoleInfoLayer::refreshLevel() {
    const int level = m_pRole->getLevel();
    m_pLevel->setText(std::to_string(level));
    const BaseRoleCfg* next = level < kHighestLordLevel ? rowsOf<BaseRoleCfg>().find(level + 1) : nullptr;
    m_pBar->setPercent(next != nullptr ? getExperiencePercentage() : 0);
    m_pExperience->setText(next != nullptr ? formatStr("%d/%d", m_pRole->getExperience(), int{next->getExperience()})
                                           : "");
    m_pVip->setFrame(pictures().find(formatStr("SecondUIBG/vip%d.png", m_pRole->getVipInForce())));
}

void RoleInfoLayer::refresh() {
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(m_pRole->getLevel());
    if (grants == nullptr) return;
    refreshLevel();
    m_pExploitAnd->setText(std::to_string(m_pRole->getExploitAnd()));
    m_pExploit->setText(std::to_string(m_pRole->getExploit()));
    m_pSouls->setText(std::to_string(m_pRole->getSoulCount()));
    m_pAlliance->setText(asWritten(m_pRole->getAllianceName()));
    addLand(m_pAlliance->getParent(), *m_pRole, *m_pAlliance);
    const auto heroes = static_cast<int64_t>(DataModel::sharedInstance()->getHeroArray().size());
    m_pHeroes->setText(ofMost(heroes, getMostHeroes()));
    m_pWilds->setText(ofMost(countOccupiedWilds(), grants->getOccupyWildCount()));
    m_pTroops->setText(ofMost(TroopHelper::getAllNormalTroopCount(), grants->getMapTroopMax()));
}

Label* RoleInfoLayer::addRow(const std::string& value) {
    const float foot = BMLayout::toUnits(kRealmHeight);
    const float step = (m_fTilesTop - foot) / kTileRows;
    const Size size{kTileWidth * m_pBoard->getWidth(), step - BMLayout::toUnits(kTileGap)};
    const Point place{(m_iRows % kTilesInRow == 0 ? 0.261f : 0.739f) * m_pBoard->getWidth(),
                      m_fTilesTop - step * (static_cast<float>(m_iRows / kTilesInRow) + 0.5f)};
    m_pTile = m_pBoard->add(NineSlice::create("vista/setting.png", size), {.at = place});
    const Fact& fact = kFacts[m_iRows];
    if (Sprite* emblem = m_pTile->add(Sprite::create(fact.emblem), {.at = m_pTile->at(kEmblemX, 0.5f)}))
        emblem->setScale(BMLayout::toUnits(46) / emblem->getHeight());
    const std::string title = TranslateUI(fact.title);
    const float room = (kWayX - 0.13f - kTileTextX) * size.width;
    const TextStyle style{.size = 24, .color = kOnBoard.caption, .maxWidth = room};
    m_pTile->add(
        Explained::create(Label::create(title, style), title, TranslateUI(Text::HouseDecidesStrengths + m_iRows)),
        {.at = m_pTile->at(kTileTextX, 0.72f), .z = 1, .anchor = {0, 0.5f}});
    ++m_iRows;
    Label* text = uiAddLbl(m_pTile, value, kTileTextX, 0.32f, kOnBoard.value);
    text->setMaxWidth(room);
    return text;
}

void RoleInfoLayer::addWay(const MenuItem::Call& act) {
    setCaption(uiAddButton(m_pTile, makeButton({.normal = "SecondUIBtn/btn_back.png", .pressedOpacity = 178}, act),
                           kWayX, 0.5f),
               TranslateUI(Text::View), 22);
}

ScreenOptions RoleInfoLayer::overMe() {
    return {.in = this, .slide = ExitDirection::Down, .covers = true, .closed = {this, &RoleInfoLayer::refresh}};
}

void RoleInfoLayer::open(const char* screen) {
    openScreen(screen, overMe());
}

void RoleInfoLayer::callAlliance() {
    open(m_pRole->getAllianceId() == 0 ? "AllianceStartLayer" : "AllianceMainLayer");
}

void RoleInfoLayer::callChangeName() {
    openScreen("ChangeNameLayer", m_pRole, {.in = this});
}

void RoleInfoLayer::eventChangeName(const NameChange& change) {
    m_pName->setText(change.now);
    placeCrown();
}

void RoleInfoLayer::reqGetRoleInfo() {
    request(this, "getRoleInfo", {getMyRoleId(), getMyRoleId()}, &RoleInfoLayer::respGetRoleInfo);
}

void RoleInfoLayer::respGetRoleInfo(const getRoleInfo& result) {
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(m_pRole->getLevel());
    if (grants == nullptr || result.roleinfo().empty()) {
        LOG_DEBUG("The answer names no lord");
        return;
    }
    const getRoleInfo::RoleInfo& info = result.roleinfo(0);
    m_pPower->setText(std::to_string(info.powertotal()));
    m_pRank->setText(std::to_string(info.rank()));
    m_pCities->setText(ofMost(info.occupycitycount(), grants->getOccupyCityCount()));
    m_pOres->setText(ofMost(info.occupydiamondcount(), kMostOres));
}

#include "city/RoleInfoLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/text/Marks.h"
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
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"

namespace {

constexpr float kLordWidth = 0.25f;

constexpr int kMostOres = 2;
constexpr int kOccupationPage = 3;

// Where things stand, as fractions of the window.
constexpr float kPageHeaderX = 0.3f;
constexpr float kPageHeaderValueX = 0.45f;
constexpr float kButtonX = 0.86f;
constexpr float kNameY = 0.84f;
constexpr float kLevelY = 0.77f;
constexpr float kVipY = 0.7f;
constexpr float kPageTitleX = 0.1f;
constexpr float kPageValueX = 0.5f;
/// Leaves room for a badge and a button.
constexpr float kValueWidth = 0.17f;
constexpr float kFirstRowY = 0.6f;
constexpr float kPageRowHeight = 0.0404f;
/// The first two rows with a button, one below the other, leave each its place for a finger.
constexpr float kBetweenButtons = 0.0185f;

/// Each with its explanation in the texts from Text::HouseDecidesStrengths on.
constexpr Text kRowTitles[] = {Text::LordHouse,    Text::LordAlliance, Text::HeroesBefore, Text::LordPower,
                               Text::TotalExploit, Text::ExploitLeft,  Text::RankBefore,   Text::SoulsBefore,
                               Text::LordWildLand, Text::LordCities,   Text::LordOres,     Text::LordTroops};

int countOccupiedWilds() {
    const City* city = getMyCity();
    if (city == nullptr) return 0;
    const auto& wilds = city->getWildNodeArray();
    return static_cast<int>(std::ranges::count_if(wilds, [](const auto& wild) { return wild->getIsOccupied(); }));
}

float getRowY(int row) {
    constexpr int kHeroes = 2;
    return kFirstRowY - static_cast<float>(row) * kPageRowHeight - (row >= kHeroes ? kBetweenButtons : 0);
}

std::string ofMost(int64_t count, int64_t most) {
    return formatStr("%lld / %lld", count, most);
}

}  // namespace

bool RoleInfoLayer::init() {
    if (!Layer::init()) return false;
    m_pRole = Ref<Role>(getMyRole());
    uiAddPage(this, {.title = TranslateUI(Text::LordTitle), .help = Text::HelpOnLord});
    const BaseRoleCfg* grants = m_pRole != nullptr ? rowsOf<BaseRoleCfg>().find(m_pRole->getLevel()) : nullptr;
    if (grants == nullptr) {
        LOG_DEBUG("The lord or the row of his level is missing");
        return true;
    }
    if (const Ref<Sprite> lord = Sprite::create(getLordPicture(*m_pRole)))
        add(lord, {.at = at(0.165f, 0.643f), .anchor = {0.5f, 0}, .scale = kLordWidth * getWidth() / lord->getWidth()});
    addName();
    addLevel();
    addVip();
    add(Sprite::create("SecondUIBG/fengexianlan02.png"), {.at = at(0.5f, 0.64f)});
    addRows(*grants);
    uiAddButton(this, TranslateUI(Text::RealmOfLord), 0.5f, 0.07f, {this, [this] { open("OvMainLayer"); }});
    observe(this, "event_change_self_name", &RoleInfoLayer::eventChangeName);
    observe(this, "event_alliance_changed", &RoleInfoLayer::refresh);
    observe(this, "event_refresh_role_info", &RoleInfoLayer::refresh);
    keepLoaded(this, &RoleInfoLayer::reqGetRoleInfo);
    return true;
}

void RoleInfoLayer::addName() {
    m_pName = uiAddValue(this, TranslateUI(Text::NameOfLord), asWritten(m_pRole->getName()), kPageHeaderX, kNameY,
                         kOnBoard, kPageHeaderValueX);
    placeCrown();
    nameThing(
        *uiAddButton(this, TranslateUI(Text::RenameLord), kButtonX, kNameY, {this, &RoleInfoLayer::callChangeName}),
        Thing::Rename);
}

void RoleInfoLayer::placeCrown() {
    m_pName->setMaxWidth(kValueWidth * getWidth());
    addCrown(this, m_pRole->getIsShuHu(), *m_pName);
}

void RoleInfoLayer::addLevel() {
    m_pLevel = uiAddValue(this, TranslateUI(Text::LevelBefore), "", kPageHeaderX, kLevelY, kOnBoard, kPageHeaderValueX);
    Sprite* groove = add(Sprite::create("SecondUIBG/jindutiaodi03.png"), {.at = at(0.75f, kLevelY)});
    m_pBar = groove->add(ProgressBar::create("SecondUIBG/jindutiao03.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pExperience =
        groove->add(Label::create("", {.font = "Helvetica", .size = 20, .maxWidth = 0.9f * groove->getWidth()}),
                    {.at = groove->at(0.5f, 0.5f)});
}

void RoleInfoLayer::addVip() {
    uiAddValue(this, TranslateUI(Text::MemberVip), "", kPageHeaderX, kVipY, kOnBoard, kPageHeaderValueX);
    m_pVip = add(Sprite::create("SecondUIBG/vip0.png"), {.at = at(kPageHeaderValueX, kVipY), .anchor = {0, 0.5f}});
    uiAddButton(this, TranslateUI(Text::Vip), kButtonX, kVipY, {this, [this] { open("VipManagerLayer"); }});
}

void RoleInfoLayer::addRows(const BaseRoleCfg& grants) {
    addRow(getRaceNameByType(m_pRole->getRaceType()));
    m_pAlliance = addRow("");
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
    addLand(this, *m_pRole, *m_pAlliance);
    const auto heroes = static_cast<int64_t>(DataModel::sharedInstance()->getHeroArray().size());
    m_pHeroes->setText(ofMost(heroes, getMostHeroes()));
    m_pWilds->setText(ofMost(countOccupiedWilds(), grants->getOccupyWildCount()));
    m_pTroops->setText(ofMost(TroopHelper::getAllNormalTroopCount(), grants->getMapTroopMax()));
}

Label* RoleInfoLayer::addRow(const std::string& value) {
    const float y = getRowY(m_iRows);
    const TextStyle style{
        .size = 26, .color = kOnBoard.caption, .maxWidth = (kPageValueX - kPageTitleX - 0.02f) * getWidth()};
    const std::string title = TranslateUI(kRowTitles[m_iRows]);
    add(Explained::create(Label::create(title, style), title, TranslateUI(Text::HouseDecidesStrengths + m_iRows)),
        {.at = at(kPageTitleX, y), .z = 1, .anchor = {0, 0.5f}});
    ++m_iRows;
    Label* text = uiAddLbl(this, value, kPageValueX, y, kOnBoard.value);
    text->setMaxWidth(kValueWidth * getWidth());
    return text;
}

void RoleInfoLayer::addWay(const MenuItem::Call& act) {
    const float y = getRowY(m_iRows - 1);
    MenuItem* button =
        uiAddButton(this, makeButton({.normal = "SecondUIBtn/btn_back.png", .pressedOpacity = 178}, act), kButtonX, y);
    setCaption(button, TranslateUI(Text::View), 22);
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

/*
 * Builds the page about the player's own lord: a vista with name, level and VIP, and below it
 * boxes with facts, some of which are buttons to other screens. init lays everything out from
 * local data, refresh rewrites what the client knows itself, and respGetRoleInfo fills in power,
 * rank, cities and ores from the server. The boxes are made by addFact, which counts through
 * kFacts, so the calls in addFacts must keep the order of that table. The second and third groups
 * of boxes share one place, and callDetails shows one or the other.
 */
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
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/panels/Explained.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/LordParts.h"

namespace {

constexpr int kMostOres = 2;
constexpr int kWildPage = 4;

// On the vista's plate.
constexpr float kLordLeft = 0.035f;
constexpr float kNameY = 0.785f;
constexpr float kLevelY = 0.2f;
constexpr float kBarX = 0.51f;
constexpr float kBarScale = 1;
constexpr float kButtonX = 0.885f;
/// Leaves room for the crown and the button.
constexpr float kNameWidth = 0.62f;

// Below the vista, in pixels.
constexpr float kRealmHeight = 90;
constexpr float kFactGap = 10;
/// Of the board.
constexpr float kFactsWidth = 0.95f;

/// How the facts of a group stand. The first ones are what a lord is proud of, then come the ways to what is his. The
/// last ones take the place of the ways when he asks for them.
struct Group {
    size_t facts;
    size_t columns;
    /// Of the room for all: its upper edge, and how high it is.
    float top;
    float height;
    float valueSize;
    /// Of the width, for the first column.
    float first;
};
// The facts add up to 2 + 4 + 6 = 12, as many as kFacts holds. The last two groups have the same
// top and height because they are shown in turn. A group needs at least two columns, since addFact
// divides by the columns without the first.
constexpr Group kGroups[] = {{2, 2, 0, 0.3f, 58, 0.62f}, {4, 2, 0.3f, 0.7f, 35, 0.5f}, {6, 2, 0.3f, 0.7f, 38, 0.5f}};
constexpr float kRealmX = 0.28f;
constexpr float kDetailsX = 0.72f;
/// What he is known for.
constexpr float kPowerSize = 78;
/// A name is longer than numbers.
constexpr float kAllianceSize = 27;

// Of a way's box.
constexpr float kFactTextX = 0.4f;
constexpr float kFactTextWidth = 0.57f;
constexpr Point kArrow{0.93f, 0.73f};

// Of a detail's box, and its sign's height in pixels.
constexpr float kSignX = 0.15f;
constexpr float kDetailX = 0.6f;
constexpr float kDetailWidth = 0.7f;
constexpr float kSign = 64;

/// Each with its explanation.
struct Fact {
    Text title;
    Text explanation;
    /// On its left side: what a way leads to, or the sign of a detail.
    const char* picture = nullptr;
};
// Relies on the explanations standing one after another in Text, beginning with
// HouseDecidesStrengths; a text put between them would shift those that follow.
constexpr Text explanation(int number) {
    return Text::HouseDecidesStrengths + number;
}
// The order is that of the groups and of the calls in addFacts: two without a picture, four ways,
// six details. A way's picture is completed with the number of the house, a detail's names an
// emblem. "house" only tells that there is a sign, as tell takes the house's own picture for it.
constexpr Fact kFacts[] = {{Text::LordPower, explanation(3)},
                           {Text::RankBefore, explanation(6)},
                           {Text::LordAlliance, explanation(1), "way_alliance"},
                           {Text::LordWildLand, explanation(8), "way_wilds"},
                           {Text::HeroesBefore, explanation(2), "way_heroes"},
                           {Text::LordTroops, explanation(11), "way_troops"},
                           {Text::LordHouse, explanation(0), "house"},
                           {Text::LordCities, explanation(9), "banner"},
                           {Text::TotalExploit, explanation(4), "merit"},
                           {Text::LordOres, explanation(10), "diamond"},
                           {Text::ExploitLeft, explanation(5), "merit"},
                           {Text::SoulsBefore, explanation(7), "soul"}};

/// Its name stands below the number, and above it on a way, which is the button that it lies on.
Label* tell(Node* box, const Fact& fact, const std::string& value, const Group& group, MenuItem* way = nullptr) {
    // On a way the picture is the button's face already, so only a detail gets a sign here, and
    // its text moves from the middle to 0.6 to make room.
    const bool hasSign = way == nullptr && fact.picture != nullptr;
    const float x = way != nullptr ? kFactTextX : hasSign ? kDetailX : 0.5f;
    const float width = (way != nullptr ? kFactTextWidth : hasSign ? kDetailWidth : 0.93f) * box->getWidth();
    if (hasSign) {
        const bool isHouse = fact.title == Text::LordHouse;
        box->add(Sprite::create(isHouse ? getHouseSign(getMyHouse()) : formatStr("emblem/%s.png", fact.picture)),
                 {.at = box->at(kSignX, 0.43f), .height = BMLayout::toUnits(kSign)});
    }
    // Text on a way begins at x, while in other boxes it is centred there. Caption and number lie
    // one above the other, so they differ only in height.
    const auto put = [&](float height) {
        return Place{.at = box->at(x, height), .z = 1, .anchor = {way != nullptr ? 0 : 0.5f, 0.5f}};
    };
    std::string title = TranslateUI(fact.title);
    // Nothing follows it there.
    if (way == nullptr && title.ends_with(':')) title.pop_back();
    const TextStyle style{.size = 24, .color = kOnPanel.caption, .maxWidth = width};
    Explained* caption = box->add(Explained::create(Label::create(title, style), title, TranslateUI(fact.explanation)),
                                  put(way == nullptr ? 0.17f : 0.73f));
    // The caption lies on the button and takes taps for its explanation. On a way they are handed
    // to the button, so that tapping the words opens the page too.
    if (way != nullptr) caption->setTapped({way, &MenuItem::activate});
    return box->add(
        Label::create(value, {.font = "Title", .size = group.valueSize, .color = kOnPanel.value, .maxWidth = width}),
        put(way == nullptr ? 0.6f : 0.3f));
}

// Counts only what is occupied, not all that the city lists. Without a city it is 0.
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
    // The page still opens, but with an empty board. Leaving before anything is observed or
    // requested matters: refresh and the server's answer write to labels that don't exist in this
    // case.
    if (grants == nullptr) {
        LOG_DEBUG("The lord or the row of his level is missing");
        return true;
    }
    // Before his castle, among men of his house.
    Vista* vista = Vista::addOnTop(m_pBoard, formatStr("lord/land_%d_%d.png", BMLayout::choose(500, 680, 404),
                                                       static_cast<int>(m_pRole->getRaceType())));
    vista->addFigure(getLordPicture(*m_pRole));
    m_pPlate = vista->getPlate();
    // Needed before addFacts, which measures the room for all boxes from here down to the band
    // with the two buttons.
    m_fFactsTop = vista->getBoundingBox().y;
    addName();
    addLevel();
    addVip();
    addFacts(*grants);
    // The middle of the buttons, 45 + 6 = 51 pixels above the board's lower edge, as a share of
    // its height, which uiAddButton takes.
    const float foot = BMLayout::toUnits(kRealmHeight / 2 + 6) / m_pBoard->getHeight();
    uiAddButton(m_pBoard, TranslateUI(Text::MyRealm), kRealmX, foot, {this, [this] { open("OvMainLayer"); }},
                ButtonSize::LL);
    m_pMore = uiAddButton(m_pBoard, TranslateUI(Text::Details), kDetailsX, foot, {this, &RoleInfoLayer::callDetails},
                          ButtonSize::LL, ButtonRank::Quiet);
    // A new name changes only the name and its crown; the other two events rewrite all that is
    // known locally.
    observe(this, "event_change_self_name", &RoleInfoLayer::eventChangeName);
    observe(this, "event_alliance_changed", &RoleInfoLayer::refresh);
    observe(this, "event_refresh_role_info", &RoleInfoLayer::refresh);
    // Comes last because the answer writes to labels that addFacts has made.
    keepLoaded(this, &RoleInfoLayer::reqGetRoleInfo);
    return true;
}

void RoleInfoLayer::addName() {
    const TextStyle style{.font = "Title", .size = 48, .color = kOnPanel.value};
    m_pName = m_pPlate->add(Label::create(asWritten(m_pRole->getName()), style),
                            {.at = m_pPlate->at(kLordLeft, kNameY), .anchor = {0, 0.5f}});
    placeCrown();
    nameThing(
        *uiAddButton(m_pPlate, TranslateUI(Text::RenameLord), kButtonX, kNameY, {this, &RoleInfoLayer::callChangeName}),
        Thing::Rename);
}

// Also called after each change of name, because the crown is placed by the name's label. The
// width is limited first, so that the crown is set beside the name as it is finally shown.
void RoleInfoLayer::placeCrown() {
    m_pName->setMaxWidth(kNameWidth * m_pPlate->getWidth());
    addCrown(m_pPlate, m_pRole->getIsShuHu(), *m_pName);
}

// The labels stay empty and the bar unset until refreshLevel, which addFacts reaches through
// refresh. So this and addVip must run before addFacts.
void RoleInfoLayer::addLevel() {
    m_pLevel = uiAddValue(m_pPlate, TranslateUI(Text::LevelBefore), "", kLordLeft, kLevelY);
    Sprite* groove =
        m_pPlate->add(Sprite::create("vista/gain.png"), {.at = m_pPlate->at(kBarX, kLevelY), .scale = kBarScale});
    m_pBar = groove->add(ProgressBar::create("vista/gain_has.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pExperience =
        groove->add(Label::create("", {.font = "Helvetica", .size = 23, .maxWidth = 0.9f * groove->getWidth()}),
                    {.at = groove->at(0.5f, 0.5f)});
}

void RoleInfoLayer::addVip() {
    MenuItem* way = uiAddButton(m_pPlate, "", kButtonX, kLevelY, {this, [this] { open("VipManagerLayer"); }});
    // Hidden rather than left out, because refreshLevel sets the picture on it in either case.
    way->setVisible(isVipKnown());
    m_pVip = way->add(Sprite::create("SecondUIBG/vip0.png"), {.at = way->at(0.5f, 0.5f)});
}

void RoleInfoLayer::addFacts(const BaseRoleCfg& grants) {
    // Both are as large as the board and start at its corner, so a place reckoned for the board
    // holds in them as well.
    for (Node** part : {&m_pWays, &m_pDetails}) {
        *part = m_pBoard->add(Node::create());
        (*part)->setContentSize(m_pBoard->getContentSize());
    }
    m_pDetails->setVisible(false);
    m_pPower = addFact(std::to_string(m_pRole->getPower()));
    m_pPower->setFontSize(kPowerSize);
    // Rank, cities and ores begin with 0 until the server has answered; the power begins with what
    // the client knows.
    m_pRank = addFact("0");
    m_pAlliance = addFact("", {this, &RoleInfoLayer::callAlliance});
    // The land that it rules stands behind its name.
    m_pAlliance->setFontSize(kAllianceSize);
    // tell allowed 0.57 of the box; 0.82 of that leaves the name about 0.47.
    m_pAlliance->setMaxWidth(0.82f * m_pAlliance->getStyle().maxWidth);
    m_pWilds = addFact("", {this, [this] { openScreen("OvMainLayer", kWildPage, overMe()); }});
    m_pHeroes = addFact("", {this, [this] { open("TavernMainLayer"); }});
    m_pTroops = addFact("", {this, [this] { open("TroopMainLayer"); }});
    // Its label isn't kept, as nothing rewrites it later.
    addFact(getRaceNameByType(m_pRole->getRaceType()));
    m_pCities = addFact(ofMost(0, grants.getOccupyCityCount()));
    m_pExploitAnd = addFact("");
    m_pOres = addFact(ofMost(0, kMostOres));
    m_pExploit = addFact("");
    m_pSouls = addFact("");
    // Only now do all the labels exist that refresh writes to.
    refresh();
}

void RoleInfoLayer::callDetails() {
    const bool areShown = m_pDetails->isVisible();
    m_pDetails->setVisible(!areShown);
    m_pWays->setVisible(areShown);
    // The caption names what the next tap brings: Back while the details are shown, Details while
    // the ways are.
    setCaption(m_pMore, TranslateUI(areShown ? Text::Details : Text::Back));
}

void RoleInfoLayer::refreshLevel() {
    const int level = m_pRole->getLevel();
    m_pLevel->setText(std::to_string(level));
    // The row of the next level holds the experience that is needed for it: at level 9 it is row
    // 10. On the highest level, or where that row is missing, the bar is empty and no numbers are
    // shown.
    const BaseRoleCfg* next = level < kHighestLordLevel ? rowsOf<BaseRoleCfg>().find(level + 1) : nullptr;
    m_pBar->setPercent(next != nullptr ? getExperiencePercentage() : 0);
    m_pExperience->setText(next != nullptr ? formatStr("%d/%d", m_pRole->getExperience(), int{next->getExperience()})
                                           : "");
    m_pVip->setFrame(pictures().find(formatStr("SecondUIBG/vip%d.png", m_pRole->getVipInForce())));
}

// Leaves power, rank, cities and ores alone, so that what the server told isn't overwritten with
// local values. Without a row for his level everything stays as it was.
void RoleInfoLayer::refresh() {
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(m_pRole->getLevel());
    if (grants == nullptr) return;
    refreshLevel();
    m_pExploitAnd->setText(std::to_string(m_pRole->getExploitAnd()));
    m_pExploit->setText(std::to_string(m_pRole->getExploit()));
    m_pSouls->setText(std::to_string(m_pRole->getSoulCount()));
    // The name must be set before addLand, which is given its label to find the place behind it.
    m_pAlliance->setText(asWritten(m_pRole->getAllianceName()));
    addLand(m_pAlliance->getParent(), *m_pRole, *m_pAlliance);
    const auto heroes = static_cast<int64_t>(DataModel::sharedInstance()->getHeroArray().size());
    m_pHeroes->setText(ofMost(heroes, getMostHeroes()));
    m_pWilds->setText(ofMost(countOccupiedWilds(), grants->getOccupyWildCount()));
    m_pTroops->setText(ofMost(TroopHelper::getAllNormalTroopCount(), grants->getMapTroopMax()));
}

// Each call takes the next entry of kFacts and works out its group, column and row from the number
// alone. There are twelve entries, so it may be called twelve times.
Label* RoleInfoLayer::addFact(const std::string& value, const MenuItem::Call& act) {
    const Fact& fact = kFacts[m_iFacts];
    auto cell = static_cast<size_t>(m_iFacts++);
    const float room = m_fFactsTop - BMLayout::toUnits(kRealmHeight);
    const Group* group = kGroups;
    // Takes off whole groups until the number falls into one. Number 7: 7 - 2 = 5, 5 - 4 = 1, so
    // it is cell 1 of the third group, in the upper row on the right.
    for (; cell >= group->facts; ++group) cell -= group->facts;
    const float top = m_fFactsTop - group->top * room;
    // In the order of kGroups: the first group is always seen, the others lie in the nodes that
    // callDetails switches.
    Node* parts[] = {m_pBoard, m_pWays, m_pDetails};
    Node* part = parts[group - kGroups];
    const float gap = BMLayout::toUnits(kFactGap);
    // One gap more than the boxes fill, because each cell gives one up. On a board 1000 wide with
    // gaps of 10 it is 960; with first at 0.62 the cells are 595.2 and 364.8, the boxes 585.2 and
    // 354.8, and with the gap between them they fill 950.
    const float width = kFactsWidth * m_pBoard->getWidth() + gap;
    const size_t column = cell % group->columns;
    const float others = (1 - group->first) * width / static_cast<float>(group->columns - 1);
    const float left = column == 0 ? 0 : group->first * width + static_cast<float>(column - 1) * others;
    const float step = column == 0 ? group->first * width : others;
    const float rowHeight = group->height * room / static_cast<float>(group->facts / group->columns);
    const Size size{step - gap, rowHeight - gap};
    // The middle of the box. In the same example the first one is at 25 - 5 + 297.6 = 317.6, so
    // its left edge lies at 25, the board's margin.
    const Point place{(1 - kFactsWidth) / 2 * m_pBoard->getWidth() - gap / 2 + left + step / 2,
                      top - (static_cast<float>(cell / group->columns) + 0.5f) * rowHeight - gap / 2};
    if (!act) {
        Node* box = part->add(Node::create(), {.at = place, .anchor = {0.5f, 0.5f}});
        box->setContentSize(size);
        return tell(box, fact, value, *group);
    }
    const Ref<Sprite> picture =
        Sprite::create(formatStr("vista/%s_%d.png", fact.picture, static_cast<int>(getMyHouse())));
    // Where the house has no such picture, an empty node as large as the cell is the button's
    // face, so the way can still be tapped.
    const Ref<Node> face = picture != nullptr ? Ref<Node>(picture) : Ref<Node>(Node::create());
    if (picture == nullptr) face->setContentSize(size);
    MenuItem* way = uiAddButton(part, makeButton({.normal = face, .pressedOpacity = 178}, act), 0, 0);
    // The place is in units, but uiAddButton takes shares of the parent, so it is set afterwards.
    way->setPosition(place);
    way->add(Sprite::create("vista/arrow.png"), {.at = way->at(kArrow.x, kArrow.y), .scale = 0.7f});
    return tell(way, fact, value, *group, way);
}

// Used for the screens behind the ways, the realm and VIP: what the player did there shows as soon
// as he comes back, by way of refresh.
ScreenOptions RoleInfoLayer::overMe() {
    return {.in = this, .slide = ExitDirection::Down, .covers = true, .closed = {this, &RoleInfoLayer::refresh}};
}

void RoleInfoLayer::open(const char* screen) {
    openScreen(screen, overMe());
}

void RoleInfoLayer::callAlliance() {
    // An alliance id of 0 means that he has none, so he is led to where one begins.
    open(m_pRole->getAllianceId() == 0 ? "AllianceStartLayer" : "AllianceMainLayer");
}

void RoleInfoLayer::callChangeName() {
    // Opened without overMe, as the new name arrives with event_change_self_name.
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
    // After a failure the labels keep what they showed before.
    if (result.operatestatus() != iSUCCESS) return alertRespInfo(result.operatestatus());
    // Looked up anew, since his level may have risen since the page was built and the most he may
    // hold depends on it.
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

#include "shop/VipManagerLayer.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "shop/VipProgress.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

constexpr float kTurnSeconds = 0.3f;

// Of the window.
constexpr float kPagesHeight = 0.675f;

constexpr float kRechargeScale = 0.82f;
/// Above the lines, in the pixels of pictures.
constexpr float kHead = 162;
/// Where the badge stands on a page, and how far away the buttons on its sides, clear of the picture.
constexpr float kBadgeX = 0.73f;
constexpr float kBadgeDown = 38;
constexpr float kTurnAway = 0.175f;
constexpr float kTurnBelow = 14;
// Between the groups of privileges, and of their lines and signs, in the pixels of pictures.
constexpr float kGroupGap = 6;
constexpr float kHighestLine = 56;
constexpr float kSignSize = 76;
constexpr float kNameHeight = 26;
// Of a group.
constexpr float kSignX = 0.11f;
constexpr float kIconX = 0.26f;
constexpr float kTextX = 0.31f;
/// Lines keep off the edges.
constexpr float kInner = 0.94f;
constexpr float kValueX = 0.96f;
/// In a text, between what grows and by how much.
constexpr const char* kBeforeValue = "|";

/// Of a page.
Point getBadgePlace(Size page) {
    return {kBadgeX * page.width, page.height - BMLayout::toUnits(kBadgeDown)};
}

struct Privilege {
    /// Of its picture.
    int number;
    std::string text;
    /// The levels that bring it, or more of it; on the first page all is new.
    std::vector<int> newAt = {};
};
/// What they have in common, and what stands beside them.
struct PrivilegeGroup {
    const char* picture;
    Text name;
    std::vector<Privilege> privileges;
};

std::vector<PrivilegeGroup> listPrivileges(const BaseVip& vip) {
    const auto tell = [](Text text, const auto&... values) { return formatStr(TranslateUI(text), values...); };
    const auto tellIf = [](bool isGranted, Text text) { return isGranted ? TranslateUI(text) : std::string(); };
    const bool growsMore = vip.getIronIncrease() != 0 || vip.getGrainIncrease() != 0;
    std::vector<PrivilegeGroup> groups{
        {"SecondUIIcon/box_gold.png",
         Text::VipGoods,
         {{8, tell(Text::VipCoinsFromLevies, vip.getAdditionLevy() / 100)},
          {7, tell(Text::VipExploitFromWishes, vip.getAdditionExploit() / 100)},
          {1,
           growsMore ? tell(Text::VipIronAndGrain, vip.getIronIncrease() / 100, vip.getGrainIncrease() / 100) : "",
           {5, 6}}}},
        {"emblem/swords.png",
         Text::VipTries,
         {{12, tell(Text::VipAttemptsAndLevies, vip.getCountCopy(), vip.getCountLevy())},
          {11, tell(Text::VipDraws, vip.getCountLottery(), vip.getCountLotteryKing())},
          {9, tell(Text::VipHeroes, vip.getCountHero())},
          {6, tell(Text::VipQueues, vip.getCountQueueBuild(), vip.getCountQueueTech()), {2}},
          {10, tell(Text::VipFriendsAndEnemies, vip.getCountFriend(), vip.getCountEnemy())}}},
        {"emblem/crown.png",
         Text::VipComfort,
         {{5, tellIf(vip.getAutoChallengeCopy(), Text::VipSweep), {2}},
          {4, tellIf(vip.getAutoDailyMission(), Text::VipFinishDailies), {3}},
          {3, tellIf(vip.getWorship(), Text::VipWorship), {4}},
          {2, tellIf(vip.getNotify(), Text::VipAnnounced), {5}}}},
    };
    for (PrivilegeGroup& group : groups)
        std::erase_if(group.privileges, [](const Privilege& privilege) { return privilege.text.empty(); });
    std::erase_if(groups, [](const PrivilegeGroup& group) { return group.privileges.empty(); });
    return groups;
}

bool isNew(const Privilege& privilege, int level) {
    return std::ranges::find(privilege.newAt, level) != privilege.newAt.end();
}

/// One or two of a kind, side by side: "Friends|+60|Enemies|+60". The first one tells that they are new.
void addPrivilege(Node* board, const std::string& text, float height, bool isFresh) {
    const std::vector<std::string> parts = splitStr(text, kBeforeValue);
    const size_t count = (parts.size() + 1) / 2;
    const float gap = BMLayout::toUnits(12);
    const float room = (kValueX - kTextX) * board->getWidth() / static_cast<float>(count);
    for (size_t i = 0; i < count; ++i) {
        const Point left = board->at(kTextX, height) + Point{static_cast<float>(i) * room, 0};
        const std::string value = 2 * i + 1 < parts.size() ? parts[2 * i + 1] : "";
        const auto number = Label::create(value, {.font = "Helvetica-Bold", .size = 26, .color = kOnCloth.caption});
        const float valueRight = room - (i + 1 < count ? 2 * gap : 0);
        board->add(number, {.at = left + Point{valueRight, 0}, .anchor = {1, 0.5f}});
        const TextStyle mark{.font = "Title", .size = 21, .color = kOnBoard.good};
        const auto fresh = Label::create(isFresh && i == 0 ? TranslateUI(Text::NewSkill) : "", mark);
        const float width = valueRight - number->getWidth() - fresh->getWidth() - (isFresh ? 2 : 1) * gap;
        const Color color = isFresh ? kOnBoard.good : kOnBoard.value;
        const auto words = Label::create(parts[2 * i], {.size = 24, .color = color, .maxWidth = width});
        board->add(words, {.at = left, .anchor = {0, 0.5f}});
        board->add(fresh, {.at = left + Point{words->getWidth() + gap, 0}, .anchor = {0, 0.5f}});
    }
}

/// Its sign and name on the left, and a line for each privilege.
void addGroup(Node* board, const PrivilegeGroup& group, int level) {
    const float signX = kSignX * board->getWidth();
    const auto sign = Sprite::create(group.picture);
    const float room = board->getHeight() - BMLayout::toUnits(kNameHeight);
    const float scale = std::min(0.8f * room, BMLayout::toUnits(kSignSize)) / sign->getHeight();
    const float middle = board->getHeight() / 2;
    board->add(sign, {.at = {signX, middle + BMLayout::toUnits(kNameHeight) / 2}, .scale = scale});
    const TextStyle name{.font = "Title", .size = 22, .color = kOnCloth.caption, .maxWidth = 1.8f * signX};
    board->add(Label::create(TranslateUI(group.name), name),
               {.at = {signX, middle - scale * sign->getHeight() / 2 - BMLayout::toUnits(2)}});
    const auto lines = static_cast<float>(group.privileges.size());
    float row = lines - 0.5f;
    for (const Privilege& privilege : group.privileges) {
        const bool isFresh = isNew(privilege, level);
        const float height = 0.5f + kInner * (row-- / lines - 0.5f);
        board->add(Sprite::create(formatStr("privilege/%d.png", privilege.number)),
                   {.at = board->at(kIconX, height), .scale = 0.9f});
        addPrivilege(board, privilege.text, height, isFresh);
    }
}

}  // namespace

bool VipManagerLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_VIP);
    uiAddPage(this, {.title = TranslateUI(Text::VipTitle)});
    const std::string recharge = TranslateUI(Text::RechargeForVip);
    MenuItem* button =
        uiAddButton(this, recharge, 0.77f, 0.85f, {this, &VipManagerLayer::callRecharge}, ButtonSize::LLL);
    button->setScale(kRechargeScale);
    add(VipProgress::create());
    addPages();
    addTurns();
    showPage(std::clamp(getMyRole()->getVipLevel(), 1, kHighestVip), 0);
    takeTouches();
    return true;
}

void VipManagerLayer::addTurns() {
    // Above the pages, which are above the other buttons.
    Node* sides = add(Node::create());
    sides->setContentSize(getContentSize());
    const auto addTurn = [this, sides](const char* name, float side, int step) {
        const std::string picture = std::string("SecondUIBtn/") + name;
        const auto turn = [this, step] { showPage(std::clamp(m_iLevel + step, 1, kHighestVip), kTurnSeconds); };
        MenuItem* button = uiAddButton(
            sides, makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"}, {this, turn}), 0, 0);
        const Point badge = m_pPages->getPosition() + getBadgePlace(m_pPages->getContentSize());
        button->setPosition(badge + Point{side * kTurnAway * getWidth(), -BMLayout::toUnits(kTurnBelow)});
        return button;
    };
    m_pBack = addTurn("turn_back", -1, -1);
    m_pOn = addTurn("turn_on", 1, 1);
}

void VipManagerLayer::addPages() {
    const float width = Sprite::create("SecondUIBG/fengexianlan02.png")->getWidth();
    // Between two pages a tenth of their room stays free.
    const Size page{0.9f * width, kPagesHeight * getHeight()};
    const auto pages = Node::create();
    pages->setContentSize({width * kHighestVip, page.height});
    for (int level = 1; level <= kHighestVip; ++level) {
        const BaseVip* vip = rowsOf<BaseVip>().find(level);
        if (vip != nullptr) pages->add(makePage(*vip, page), {.at = {static_cast<float>(level - 1) * width, 0}});
    }
    const Ref<Sprite> banner = Sprite::create("vista/strip_vip.png");
    add(banner, {.at = at(0.5f, 0.037f) + Point{0, page.height}, .anchor = {0.5f, 1}});
    m_pPages = add(ScrollView::create({.size = page, .direction = Direction::Horizontal, .container = pages}),
                   {.at = at(0.5f, 0.037f) - Point{page.width / 2, 0}});
    // It never follows a finger: a swipe turns a whole page.
    m_pPages->setTouchEnabled(false);
}

Ref<Node> VipManagerLayer::makePage(const BaseVip& vip, Size size) const {
    auto page = Node::create();
    page->setContentSize(size);
    addHead(page.get(), vip);
    const std::vector<PrivilegeGroup> groups = listPrivileges(vip);
    const float gap = BMLayout::toUnits(kGroupGap);
    const float room = size.height - BMLayout::toUnits(kHead) - gap * static_cast<float>(groups.size() - 1);
    size_t lines = 0;
    for (const PrivilegeGroup& group : groups) lines += group.privileges.size();
    const float line = std::min(room / static_cast<float>(lines), BMLayout::toUnits(kHighestLine));
    float top = size.height - BMLayout::toUnits(kHead);
    for (const PrivilegeGroup& group : groups) {
        const Size board{size.width, line * static_cast<float>(group.privileges.size())};
        Node* ground = page->add(NineSlice::create("vista/setting.png", board), {.at = {0, top}, .anchor = {0, 1}});
        top -= board.height + gap;
        addGroup(ground, group, vip.getVipLevel());
    }
    return page;
}

void VipManagerLayer::addHead(Node* page, const BaseVip& vip) const {
    const Point badge = getBadgePlace(page->getContentSize());
    page->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", vip.getVipLevel())), {.at = badge, .scale = 1.4f});
    const auto addLine = [&](const Ref<Node>& text, float below) {
        page->add(text, {.at = badge - Point{0, BMLayout::toUnits(below)}});
    };
    addLine(Label::create(TranslateUI(Text::Privileges), {.font = "Title", .size = 24, .maxWidth = 0.3f * getWidth()}),
            44);
    const auto sum = ResTagLayer::create(RsType::Diamond, vip.getDiamond(), 26);
    const TextStyle style{.size = 24, .color = kOnBoard.caption, .maxWidth = 0.3f * getWidth()};
    const auto caption = Label::create(TranslateUI(Text::RechargedInAll), style);
    const float gap = BMLayout::toUnits(10);
    const auto line = Node::create();
    line->setContentSize({caption->getWidth() + gap + sum->getWidth(), caption->getHeight()});
    line->setAnchor({0.5f, 0.5f});
    line->add(caption, {.at = line->at(0, 0.5f), .anchor = {0, 0.5f}});
    line->add(sum, {.at = {caption->getWidth() + gap + sum->getAnchor().x * sum->getWidth(), line->getHeight() / 2}});
    // The badge's side of the page, up to its frame.
    const float room = 1.9f * (1 - kBadgeX) * page->getWidth();
    line->setScale(std::min(1.0f, room / line->getWidth()));
    addLine(line, 82);
}

void VipManagerLayer::showPage(int level, float seconds) {
    m_iLevel = level;
    const float width = m_pPages->getContainer()->getWidth() / kHighestVip;
    m_pPages->setOffset({static_cast<float>(1 - level) * width, 0}, seconds);
    m_pBack->setVisible(level > 1);
    m_pOn->setVisible(level < kHighestVip);
}

bool VipManagerLayer::touchBegan(const Touch& /*touch*/) {
    return true;
}

void VipManagerLayer::touchEnded(const Touch& touch) {
    const float moved = (isMirrored(*this) ? -1.0f : 1.0f) * touch.movedSinceStart().x;
    if (std::abs(moved) <= Touch::kTapLength) return;
    showPage(std::clamp(m_iLevel + (moved < 0 ? 1 : -1), 1, kHighestVip), kTurnSeconds);
}

void VipManagerLayer::callRecharge() {
    // Either one opens over the other, and leads back to it.
    if (getParent()->getTag() == iTAG_RECHARGE) return closeScreen(this, ExitDirection::Down);
    openScreen("RechargeLayer", {.in = this, .slide = ExitDirection::Down, .covers = true});
}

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
/// Above the lines, in the pixels of pictures: the banner, and the badges above the columns.
constexpr float kHead = 196;
constexpr float kColumnHeads = 40;
/// Where the badge stands on a page, and how far away the buttons on its sides, clear of the picture.
constexpr float kBadgeX = 0.7f;
constexpr float kBadgeDown = 56;
constexpr float kBadgeScale = 2;
constexpr float kTurnAway = 0.2f;
// Between the groups of privileges, and of their lines, in the pixels of pictures.
constexpr float kGroupGap = 5;
constexpr float kHighestLine = 52;
// Of a group: the pictures, the texts, and the right edges of what the level brings and of what the next one does.
constexpr float kIconX = 0.05f;
constexpr float kTextX = 0.1f;
constexpr float kValueX = 0.79f;
constexpr float kLastX = 0.96f;
constexpr float kValue = 0.155f;
constexpr float kTick = 0.07f;
/// Lines keep off the edges.
constexpr float kInner = 0.95f;
/// In a text, between what grows and by how much.
constexpr const char* kBeforeValue = "|";

/// Of a page.
Point getBadgePlace(Size page) {
    return {kBadgeX * page.width, page.height - BMLayout::toUnits(kBadgeDown)};
}

struct Privilege {
    /// Of its picture.
    int number;
    /// Empty where the level lacks it.
    std::string text;
    /// The levels that bring it, or more of it; on the first page all is new.
    std::vector<int> newAt = {};
};
using PrivilegeGroup = std::vector<Privilege>;

std::vector<PrivilegeGroup> listPrivileges(const BaseVip& vip) {
    const auto tell = [](Text text, const auto&... values) { return formatStr(TranslateUI(text), values...); };
    const auto tellIf = [](bool isGranted, Text text) { return isGranted ? TranslateUI(text) : std::string(); };
    const bool growsMore = vip.getIronIncrease() != 0 || vip.getGrainIncrease() != 0;
    return {
        {{8, tell(Text::VipCoinsFromLevies, vip.getAdditionLevy() / 100)},
         {7, tell(Text::VipExploitFromWishes, vip.getAdditionExploit() / 100)},
         {1,
          growsMore ? tell(Text::VipIronAndGrain, vip.getIronIncrease() / 100, vip.getGrainIncrease() / 100) : "",
          {5, 6}}},
        {{12, tell(Text::VipAttemptsAndLevies, vip.getCountCopy(), vip.getCountLevy())},
         {11, tell(Text::VipDraws, vip.getCountLottery(), vip.getCountLotteryKing())},
         {9, tell(Text::VipHeroes, vip.getCountHero())},
         {6, tell(Text::VipQueues, vip.getCountQueueBuild(), vip.getCountQueueTech()), {2}},
         {10, tell(Text::VipFriendsAndEnemies, vip.getCountFriend(), vip.getCountEnemy())}},
        {{5, tellIf(vip.getAutoChallengeCopy(), Text::VipSweep), {2}},
         {4, tellIf(vip.getAutoDailyMission(), Text::VipFinishDailies), {3}},
         {3, tellIf(vip.getWorship(), Text::VipWorship), {4}},
         {2, tellIf(vip.getNotify(), Text::VipAnnounced), {5}}},
    };
}

/// What a level brings, and behind it what the next one does.
struct Line {
    Privilege now;
    std::string next;
};

/// A group in each. The last level has no next one.
std::vector<std::vector<Line>> listLines(const BaseVip& vip, const BaseVip* next) {
    std::vector<std::vector<Line>> lines;
    const std::vector<PrivilegeGroup> later = next != nullptr ? listPrivileges(*next) : std::vector<PrivilegeGroup>();
    for (const PrivilegeGroup& group : listPrivileges(vip)) {
        std::vector<Line> shown;
        for (size_t i = 0; i < group.size(); ++i) {
            const std::string more = next != nullptr ? later[lines.size()][i].text : "";
            if (!group[i].text.empty() || !more.empty()) shown.push_back({group[i], more});
        }
        lines.push_back(std::move(shown));
    }
    return lines;
}

bool isNew(const Privilege& privilege, int level) {
    return std::ranges::find(privilege.newAt, level) != privilege.newAt.end();
}

/// What grows, one or two of a kind, and by how much: "Friends|+60|Enemies|+60".
struct Gain {
    std::vector<std::string> names;
    std::vector<std::string> values;
};
Gain readGain(const std::string& text) {
    Gain gain;
    const std::vector<std::string> parts = splitStr(text, kBeforeValue);
    for (size_t i = 0; i < parts.size(); ++i) (i % 2 == 0 ? gain.names : gain.values).push_back(parts[i]);
    return gain;
}

std::string join(const std::vector<std::string>& parts) {
    return parts.size() == 2 ? parts[0] + " / " + parts[1] : parts.empty() ? "" : parts[0];
}

/// How much of it there is, or a tick for what needs no number.
void addValue(Node* board, const std::string& text, Point right, Color color, bool isReadFromRight) {
    if (text.empty()) return;
    std::vector<std::string> values = readGain(text).values;
    if (values.empty()) {
        board->add(Sprite::create("state/there.png"), {.at = right, .anchor = {1, 0.5f}});
        return;
    }
    if (values.size() == 2 && values[0] == values[1]) values.pop_back();
    if (isReadFromRight) std::ranges::reverse(values);
    const TextStyle style{.font = "Helvetica-Bold", .size = 26, .color = color, .maxWidth = kValue * board->getWidth()};
    board->add(Label::create(join(values), style), {.at = right, .anchor = {1, 0.5f}});
}

void addLine(Node* board, const Line& line, float height, int level) {
    const float valueX = level < kHighestVip ? kValueX : kLastX;
    const Gain gain = readGain(line.now.text.empty() ? line.next : line.now.text);
    const TextStyle style{.size = 25,
                          .color = isNew(line.now, level) ? kOnCloth.caption : kOnBoard.value,
                          .maxWidth = (valueX - (gain.values.empty() ? kTick : kValue) - kTextX) * board->getWidth()};
    board->add(Sprite::create(formatStr("privilege/%d.png", line.now.number)), {.at = board->at(kIconX, height)});
    const Label* name =
        board->add(Label::create(join(gain.names), style), {.at = board->at(kTextX, height), .anchor = {0, 0.5f}});
    const bool isReadFromRight = name->isReadFromRight();
    addValue(board, line.now.text, board->at(valueX, height), kOnBoard.value, isReadFromRight);
    const Color color = line.next != line.now.text ? kOnBoard.good : kOnBoard.caption;
    addValue(board, line.next, board->at(kLastX, height), color, isReadFromRight);
}

/// The badges of this level and of the next one.
void addColumnHeads(Node* page, int level, float height) {
    for (const auto& [x, shown] : {std::pair{kValueX, level}, {kLastX, level + 1}}) {
        page->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", shown)),
                  {.at = {x * page->getWidth(), height}, .anchor = {1, 0.5f}, .scale = 0.9f});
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
        button->setPosition(badge + Point{side * kTurnAway * getWidth(), 0});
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
    const int level = vip.getVipLevel();
    const BaseVip* next = level < kHighestVip ? rowsOf<BaseVip>().find(level + 1) : nullptr;
    const std::vector<std::vector<Line>> groups = listLines(vip, next);
    float top = size.height - BMLayout::toUnits(kHead);
    if (next != nullptr) {
        const float heads = BMLayout::toUnits(kColumnHeads);
        addColumnHeads(page.get(), level, top - heads / 2);
        top -= heads;
    }
    size_t count = 0;
    for (const auto& group : groups) count += group.size();
    const float gap = BMLayout::toUnits(kGroupGap);
    const float room = top - gap * static_cast<float>(groups.size() - 1);
    const float line = std::min(room / static_cast<float>(count), BMLayout::toUnits(kHighestLine));
    for (const auto& group : groups) {
        if (group.empty()) continue;
        const auto lines = static_cast<float>(group.size());
        Node* board = page->add(NineSlice::create("vista/setting.png", {size.width, line * lines}),
                                {.at = {0, top}, .anchor = {0, 1}});
        top -= board->getHeight() + gap;
        float row = lines - 0.5f;
        for (const Line& one : group) addLine(board, one, 0.5f + kInner * (row-- / lines - 0.5f), level);
    }
    return page;
}

void VipManagerLayer::addHead(Node* page, const BaseVip& vip) const {
    const Point badge = getBadgePlace(page->getContentSize());
    page->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", vip.getVipLevel())),
              {.at = badge, .scale = kBadgeScale});
    const auto addLine = [&](const Ref<Node>& text, float below) {
        page->add(text, {.at = badge - Point{0, BMLayout::toUnits(below)}});
    };
    addLine(Label::create(TranslateUI(Text::Privileges), {.font = "Title", .size = 26, .maxWidth = 0.3f * getWidth()}),
            60);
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
    addLine(line, 102);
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

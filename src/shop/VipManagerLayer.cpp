#include "shop/VipManagerLayer.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <string>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/ColorLayer.h"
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
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

constexpr float kTurnSeconds = 0.3f;

// Of the window.
constexpr float kPagesHeight = 0.675f;
/// From a page to the next one, of its width.
constexpr float kPageStep = 1.1f;

constexpr float kRechargeScale = 0.82f;
// In the pixels of pictures.
constexpr float kPageWidth = 690;
/// The throne's room above the privileges.
constexpr float kHead = 320;
constexpr float kTurnX = 14;
constexpr float kTurnDown = 190;
constexpr float kGap = 8;
/// The strips that name the columns, and tell what the levels cost.
constexpr float kColumns = 62;
constexpr float kSums = 46;
constexpr float kLeastRow = 55;
// The middles of the columns: what the level brings, and what the next one does.
constexpr float kNowX = 440;
constexpr float kArrowX = 518;
constexpr float kNextX = 598;
/// Of a value.
constexpr float kValueWidth = 136;
/// In a text, between what grows and by how much.
constexpr const char* kBeforeValue = "|";

struct Privilege {
    /// Of its picture.
    int number;
    /// Empty where the level lacks it.
    std::string text;
    /// The levels that bring it, or more of it; on the first page all is new.
    std::vector<int> newAt = {};
};

std::vector<Privilege> listPrivileges(const BaseVip& vip) {
    const auto tell = [](Text text, const auto&... values) { return formatStr(TranslateUI(text), values...); };
    const auto tellIf = [](bool isGranted, Text text) { return isGranted ? TranslateUI(text) : std::string(); };
    // One of two that a text names together.
    const auto half = [](const std::string& both, size_t index) {
        const std::vector<std::string> parts = splitStr(both, kBeforeValue);
        return parts.size() == 4 ? parts[2 * index] + kBeforeValue + parts[2 * index + 1] : both;
    };
    const bool growsMore = vip.getIronIncrease() != 0 || vip.getGrainIncrease() != 0;
    const std::string attempts = tell(Text::VipAttemptsAndLevies, vip.getCountCopy(), vip.getCountLevy());
    const std::string draws = tell(Text::VipDraws, vip.getCountLottery(), vip.getCountLotteryKing());
    return {
        {8, tell(Text::VipCoinsFromLevies, vip.getAdditionLevy() / 100)},
        {9, tell(Text::VipHeroes, vip.getCountHero())},
        {6, tell(Text::VipQueues, vip.getCountQueueBuild(), vip.getCountQueueTech()), {2}},
        {1,
         growsMore ? tell(Text::VipIronAndGrain, vip.getIronIncrease() / 100, vip.getGrainIncrease() / 100) : "",
         {5, 6}},
        {12, half(attempts, 0)},
        {13, half(attempts, 1)},
        {7, tell(Text::VipExploitFromWishes, vip.getAdditionExploit() / 100)},
        {11, half(draws, 0)},
        {14, half(draws, 1)},
        {10, tell(Text::VipFriendsAndEnemies, vip.getCountFriend(), vip.getCountEnemy())},
        {5, tellIf(vip.getAutoChallengeCopy(), Text::VipSweep), {2}},
        {4, tellIf(vip.getAutoDailyMission(), Text::VipFinishDailies), {3}},
        {3, tellIf(vip.getWorship(), Text::VipWorship), {4}},
        {2, tellIf(vip.getNotify(), Text::VipAnnounced), {5}},
    };
}

/// What a level brings, and behind it what the next one does.
struct Line {
    Privilege now;
    std::string next;
};

/// The last level has no next one.
std::vector<Line> listLines(const BaseVip& vip, const BaseVip* next) {
    std::vector<Line> lines;
    const std::vector<Privilege> later = next != nullptr ? listPrivileges(*next) : std::vector<Privilege>();
    for (const Privilege& privilege : listPrivileges(vip)) {
        const std::string more = next != nullptr ? later[lines.size()].text : "";
        lines.push_back({privilege, more});
    }
    std::erase_if(lines, [](const Line& line) { return line.now.text.empty() && line.next.empty(); });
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

std::string writeValue(const std::string& text, bool isReadFromRight) {
    std::vector<std::string> values = readGain(text).values;
    if (values.size() == 2 && values[0] == values[1]) values.pop_back();
    if (isReadFromRight) std::ranges::reverse(values);
    return join(values);
}

/// What the level brings comes first, then what the next one adds to.
void sortByWorth(std::vector<Line>& lines, int level) {
    std::ranges::stable_sort(lines, std::greater(), [level](const Line& line) {
        if (level > 1 && !line.now.text.empty() && isNew(line.now, level)) return 2;
        return !line.next.empty() && line.next != line.now.text ? 1 : 0;
    });
}

/// An amount, or a tick for what is simply there, or a dash.
Ref<Node> makeValue(const std::string& text, Color color, bool isReadFromRight) {
    if (!text.empty() && readGain(text).values.empty()) return Sprite::create("state/there.png");
    return Label::create(text.empty() ? "–" : writeValue(text, isReadFromRight),
                         {.font = "Title", .size = 30, .color = color, .maxWidth = BMLayout::toUnits(kValueWidth)});
}

/// The middle of a column in a row.
Point inColumn(const Node& row, float x) {
    return {BMLayout::toUnits(x), row.getHeight() / 2};
}

/// The last level's alone; of others also what the next one brings.
void addValues(Node* row, const Line& line, int level, bool isReadFromRight) {
    const auto write = [&](const std::string& text, float x, Color color) {
        row->add(makeValue(text, color, isReadFromRight), {.at = inColumn(*row, x), .anchor = {0.5f, 0.5f}});
    };
    if (level == kHighestVip) return write(line.now.text, kArrowX, kOnPanel.value);
    write(line.now.text, kNowX, kOnPanel.value);
    const bool isMore = line.next != line.now.text;
    if (isMore) row->add(Sprite::create("vista/arrow.png"), {.at = inColumn(*row, kArrowX), .scale = 0.5f});
    write(line.next, kNextX, isMore ? kOnPanel.good : kOnPanel.value);
}

Ref<Label> makeName(const Line& line, int level, TextStyle style) {
    style.color = isNew(line.now, level) ? kOnPanel.rare[2] : kOnPanel.value;
    return Label::create(join(readGain(line.now.text.empty() ? line.next : line.now.text).names), style);
}

void fillRow(Node* row, const Line& line, int level) {
    constexpr float kPicture = 50;
    row->add(Sprite::create(formatStr("privilege/%d.png", line.now.number)),
             {.at = inColumn(*row, 2 * kGap + kPicture / 2), .width = BMLayout::toUnits(kPicture)});
    const float left = 4 * kGap + kPicture;
    const float room = kNowX - kValueWidth / 2 - left;
    const Label* name = row->add(
        makeName(line, level,
                 {.size = 27, .color = kOnPanel.value, .align = Align::Left, .maxWidth = BMLayout::toUnits(room)}),
        {.at = inColumn(*row, left), .anchor = {0, 0.5f}});
    addValues(row, line, level, name->isReadFromRight());
}

/// A strip of the table, below so much of its page.
Node* addStrip(Node* page, float down, float height) {
    Node* strip = page->add(Node::create(), {.at = {0, page->getHeight() - BMLayout::toUnits(down + height)}});
    strip->setContentSize({page->getWidth(), BMLayout::toUnits(height)});
    return strip;
}

void addColumns(Node* page, int level) {
    Node* strip = addStrip(page, kHead, kColumns);
    const auto addBadge = [strip](int ofLevel, Point at, Point anchor) {
        return strip->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", ofLevel)),
                          {.at = at, .anchor = anchor, .scale = 1.5f});
    };
    Point end = inColumn(*strip, 2 * kGap);
    if (const Sprite* badge = addBadge(level, end, {0, 0.5f}))
        end.x += 1.5f * badge->getWidth() + BMLayout::toUnits(kGap);
    strip->add(Label::create(TranslateUI(Text::Privileges), {.font = "Title",
                                                             .size = 34,
                                                             .color = kOnPanel.caption,
                                                             .maxWidth = inColumn(*strip, kArrowX - kGap).x - end.x}),
               {.at = end, .anchor = {0, 0.5f}});
    if (level < kHighestVip) addBadge(level + 1, inColumn(*strip, kNextX), {0.5f, 0.5f});
}

/// What one buys to reach a level, and the next one.
void addSums(Node* page, const BaseVip& vip, const BaseVip* next) {
    Node* strip = addStrip(page, kHead + kColumns, kSums);
    strip->add(
        Label::create(
            TranslateUI(Text::RechargedInAll),
            {.size = 25, .color = kOnPanel.caption, .maxWidth = BMLayout::toUnits(kNowX - kValueWidth / 2 - 2 * kGap)}),
        {.at = inColumn(*strip, 2 * kGap), .anchor = {0, 0.5f}});
    const auto addSum = [strip](const BaseVip& one, float x) {
        const auto sum = ResTagLayer::create(RsType::Diamond, one.getDiamond(), 25);
        sum->setColor(kOnPanel.value);
        strip->add(sum, {.at = inColumn(*strip, x) + Point{(sum->getAnchor().x - 0.5f) * sum->getWidth(), 0}});
    };
    addSum(vip, next != nullptr ? kNowX : kArrowX);
    if (next != nullptr) addSum(*next, kNextX);
}

void addList(Node* page, const std::vector<Line>& lines, int level, Size size) {
    const Size row{size.width, MoreBelow::fitRow(size.height, BMLayout::toUnits(kLeastRow))};
    const auto rows = Node::create();
    rows->setContentSize({size.width, std::max(row.height * static_cast<float>(lines.size()), size.height)});
    for (size_t i = 0; i < lines.size(); ++i) {
        const uint8_t shade = i % 2 == 0 ? 40 : 12;
        fillRow(rows->add(ColorLayer::create({120, 74, 30, shade}, row),
                          {.at = {0, rows->getHeight() - static_cast<float>(i + 1) * row.height}}),
                lines[i], level);
    }
    ScrollView* list = page->add(ScrollView::create({.size = size, .container = rows}));
    list->scrollToTop();
    MoreBelow::addTo(*list, MoreBelow::kMist);
}

Ref<Node> makePage(const BaseVip& vip, Size size) {
    auto page = Node::create();
    page->setContentSize(size);
    const int level = vip.getVipLevel();
    const BaseVip* next = level < kHighestVip ? rowsOf<BaseVip>().find(level + 1) : nullptr;
    addColumns(page.get(), level);
    addSums(page.get(), vip, next);
    std::vector<Line> lines = listLines(vip, next);
    sortByWorth(lines, level);
    addList(page.get(), lines, level, {size.width, size.height - BMLayout::toUnits(kHead + kColumns + kSums)});
    return page;
}

}  // namespace

bool VipManagerLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_VIP);
    uiAddPage(this, {.title = TranslateUI(Text::VipTitle), .board = Board::None, .ground = "throne/wall.png"});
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
    const Size page = m_pPages->getContentSize();
    const auto addTurn = [&](const char* name, float x, int step) {
        const std::string picture = std::string("SecondUIBtn/") + name;
        const auto turn = [this, step] { showPage(std::clamp(m_iLevel + step, 1, kHighestVip), kTurnSeconds); };
        MenuItem* button = uiAddButton(
            sides, makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"}, {this, turn}), 0, 0);
        button->setPosition(m_pPages->getPosition() + Point{x, page.height - BMLayout::toUnits(kTurnDown)});
        return button;
    };
    const float side = BMLayout::toUnits(kTurnX);
    m_pBack = addTurn("turn_back", side, -1);
    m_pOn = addTurn("turn_on", page.width - side, 1);
}

void VipManagerLayer::addPages() {
    const Size page{BMLayout::toUnits(kPageWidth), kPagesHeight * getHeight()};
    const float width = kPageStep * page.width;
    const auto pages = Node::create();
    pages->setContentSize({width * kHighestVip, page.height});
    for (int level = 1; level <= kHighestVip; ++level) {
        const BaseVip* vip = rowsOf<BaseVip>().find(level);
        if (vip != nullptr) pages->add(makePage(*vip, page), {.at = {static_cast<float>(level - 1) * width, 0}});
    }
    add(Sprite::create("throne/room.png"), {.at = at(0.5f, 0.037f) + Point{0, page.height}, .anchor = {0.5f, 1}});
    m_pPages = add(ScrollView::create({.size = page, .direction = Direction::Horizontal, .container = pages}),
                   {.at = at(0.5f, 0.037f) - Point{page.width / 2, 0}});
    // It never follows a finger: a swipe turns a whole page.
    m_pPages->setTouchEnabled(false);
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

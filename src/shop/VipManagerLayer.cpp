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
/// From a page to the next one, of its width.
constexpr float kPageStep = 1.1f;

constexpr float kRechargeScale = 0.82f;
/// The banner above the privileges, in the pixels of pictures.
constexpr float kHead = 198;
/// Where the badge stands on a page, and how far away the buttons on its sides, clear of the picture.
constexpr float kBadgeX = 0.68f;
constexpr float kBadgeDown = 56;
constexpr float kBadgeScale = 2;
constexpr float kTurnAway = 0.2f;
// Two privileges stand side by side, in the pixels of pictures.
constexpr float kGap = 8;
constexpr float kHighestTile = 130;
constexpr float kIconX = 44;
constexpr float kTextX = 82;
constexpr float kInner = 14;
constexpr float kTick = 40;
constexpr float kBadge = 76;
constexpr float kAmountGap = 10;
// Of a privilege's height.
constexpr float kNameRow = 0.73f;
constexpr float kValueRow = 0.33f;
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

std::vector<Privilege> listPrivileges(const BaseVip& vip) {
    const auto tell = [](Text text, const auto&... values) { return formatStr(TranslateUI(text), values...); };
    const auto tellIf = [](bool isGranted, Text text) { return isGranted ? TranslateUI(text) : std::string(); };
    const bool growsMore = vip.getIronIncrease() != 0 || vip.getGrainIncrease() != 0;
    return {
        {8, tell(Text::VipCoinsFromLevies, vip.getAdditionLevy() / 100)},
        {7, tell(Text::VipExploitFromWishes, vip.getAdditionExploit() / 100)},
        {12, tell(Text::VipAttemptsAndLevies, vip.getCountCopy(), vip.getCountLevy())},
        {11, tell(Text::VipDraws, vip.getCountLottery(), vip.getCountLotteryKing())},
        {9, tell(Text::VipHeroes, vip.getCountHero())},
        {10, tell(Text::VipFriendsAndEnemies, vip.getCountFriend(), vip.getCountEnemy())},
        {6, tell(Text::VipQueues, vip.getCountQueueBuild(), vip.getCountQueueTech()), {2}},
        {1,
         growsMore ? tell(Text::VipIronAndGrain, vip.getIronIncrease() / 100, vip.getGrainIncrease() / 100) : "",
         {5, 6}},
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

/// How much of it there is, and how much there will be on the next level.
void addValues(Node* tile, const Line& line, float room, bool isReadFromRight) {
    const auto values = Node::create();
    float right = 0;
    const auto append = [&](const Ref<Node>& part, float scale = 1) {
        if (right > 0) right += BMLayout::toUnits(kAmountGap);
        values->add(part, {.at = {right, 0}, .anchor = {0, 0.5f}, .scale = scale});
        right += scale * part->getWidth();
    };
    const auto write = [&](const std::string& text, Color color) {
        append(Label::create(writeValue(text, isReadFromRight), {.font = "Title", .size = 31, .color = color}));
    };
    write(line.now.text, kOnBoard.value);
    if (!line.next.empty() && line.next != line.now.text) {
        append(Sprite::create("vista/arrow.png"), 0.5f);
        write(line.next, kOnBoard.good);
    }
    values->setContentSize({right, 0});
    tile->add(values, {.at = {BMLayout::toUnits(kTextX), kValueRow * tile->getHeight()},
                       .anchor = {0, 0},
                       .scale = std::min(1.0f, room / right)});
}

/// What is there has its amount, or a tick; what isn't yet, the badge of the level that brings it.
void fillTile(Node* tile, const Line& line, int level) {
    const bool isThere = !line.now.text.empty();
    const Gain gain = readGain(isThere ? line.now.text : line.next);
    const bool hasAmount = isThere && !gain.values.empty();
    const float sign = hasAmount ? 0 : isThere ? kTick : kBadge;
    const float middle = tile->getHeight() / 2;
    const float left = BMLayout::toUnits(kTextX);
    const float room = tile->getWidth() - left - BMLayout::toUnits(kInner + sign);
    tile->add(Sprite::create(formatStr("privilege/%d.png", line.now.number)),
              {.at = {BMLayout::toUnits(kIconX), middle}});
    TextStyle style{.size = hasAmount ? 23.0f : 22.0f,
                    .color = isNew(line.now, level) ? kOnCloth.caption : kOnBoard.value};
    if (hasAmount) {
        style.maxWidth = room;
    } else {
        style.box = {room, 0};
        style.align = Align::Left;
    }
    const Label* name =
        tile->add(Label::create(join(gain.names), style),
                  {.at = {left, hasAmount ? kNameRow * tile->getHeight() : middle}, .anchor = {0, 0.5f}});
    if (hasAmount) return addValues(tile, line, room, name->isReadFromRight());
    const Point place{tile->getWidth() - BMLayout::toUnits(kInner + sign / 2), middle};
    const std::string badge = formatStr("SecondUIBG/vip%d.png", level + 1);
    tile->add(Sprite::create(isThere ? "state/there.png" : badge), {.at = place, .scale = isThere ? 1.2f : 0.85f});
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
    const Ref<Sprite> banner = Sprite::create("vista/strip_vip.png");
    const Size page{banner->getWidth(), kPagesHeight * getHeight()};
    const float width = kPageStep * page.width;
    const auto pages = Node::create();
    pages->setContentSize({width * kHighestVip, page.height});
    for (int level = 1; level <= kHighestVip; ++level) {
        const BaseVip* vip = rowsOf<BaseVip>().find(level);
        if (vip != nullptr) pages->add(makePage(*vip, page), {.at = {static_cast<float>(level - 1) * width, 0}});
    }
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
    const std::vector<Line> lines = listLines(vip, next);
    const float gap = BMLayout::toUnits(kGap);
    const float top = size.height - BMLayout::toUnits(kHead);
    const size_t rows = (lines.size() + 1) / 2;
    const float row = std::min((top + gap) / static_cast<float>(rows), BMLayout::toUnits(kHighestTile));
    const float half = (size.width - gap) / 2;
    for (size_t i = 0; i < lines.size(); ++i) {
        const bool isAlone = i % 2 == 0 && i + 1 == lines.size();
        const Point corner{i % 2 == 0 ? 0 : half + gap, top - static_cast<float>(i / 2) * row};
        Node* tile = page->add(NineSlice::create("vista/setting.png", {isAlone ? size.width : half, row - gap}),
                               {.at = corner, .anchor = {0, 1}});
        fillTile(tile, lines[i], level);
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
    const float room = 1.85f * (1 - kBadgeX) * page->getWidth();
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

#include "shop/VipManagerLayer.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <iterator>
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
constexpr float kHead = 168;
/// Where the badge stands on a page, and how far away the buttons on its sides, clear of the picture.
constexpr float kBadgeX = 0.68f;
constexpr float kBadgeDown = 42;
constexpr float kBadgeScale = 1.8f;
constexpr float kTurnAway = 0.2f;
// In the pixels of pictures.
constexpr float kGap = 8;
/// A great privilege: so much of what the banner leaves, and no lower than its texts need.
constexpr float kGreatShare = 0.32f;
constexpr float kLowestGreat = 166;
constexpr float kHighestGreat = 215;
constexpr float kHighestTile = 130;
constexpr float kInner = 12;
constexpr float kTick = 40;
constexpr float kBadge = 76;
constexpr float kAmountGap = 10;
/// Of its picture.
constexpr float kSmallIcon = 0.54f;
/// In a text, between what grows and by how much.
constexpr const char* kBeforeValue = "|";

/// Of a page.
Point getBadgePlace(Size page) {
    return {kBadgeX * page.width, page.height - BMLayout::toUnits(kBadgeDown)};
}

/// The more a privilege is worth, the larger it stands.
enum class Rank : uint8_t { Great, Amount, Comfort };

struct Privilege {
    /// Of its picture.
    int number;
    Rank rank;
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
        {8, Rank::Great, tell(Text::VipCoinsFromLevies, vip.getAdditionLevy() / 100)},
        {9, Rank::Great, tell(Text::VipHeroes, vip.getCountHero())},
        {6, Rank::Great, tell(Text::VipQueues, vip.getCountQueueBuild(), vip.getCountQueueTech()), {2}},
        {1,
         Rank::Great,
         growsMore ? tell(Text::VipIronAndGrain, vip.getIronIncrease() / 100, vip.getGrainIncrease() / 100) : "",
         {5, 6}},
        {12, Rank::Amount, half(attempts, 0)},
        {13, Rank::Amount, half(attempts, 1)},
        {7, Rank::Amount, tell(Text::VipExploitFromWishes, vip.getAdditionExploit() / 100)},
        {11, Rank::Amount, half(draws, 0)},
        {14, Rank::Amount, half(draws, 1)},
        {10, Rank::Amount, tell(Text::VipFriendsAndEnemies, vip.getCountFriend(), vip.getCountEnemy())},
        {5, Rank::Comfort, tellIf(vip.getAutoChallengeCopy(), Text::VipSweep), {2}},
        {4, Rank::Comfort, tellIf(vip.getAutoDailyMission(), Text::VipFinishDailies), {3}},
        {3, Rank::Comfort, tellIf(vip.getWorship(), Text::VipWorship), {4}},
        {2, Rank::Comfort, tellIf(vip.getNotify(), Text::VipAnnounced), {5}},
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

/// How much of it there is, and how much there will be on the next level. They end where the room does.
Ref<Node> makeValues(const Line& line, float size, float room, bool isReadFromRight) {
    auto values = Node::create();
    float right = 0;
    const auto append = [&](const Ref<Node>& part, float scale = 1) {
        if (right > 0) right += BMLayout::toUnits(kAmountGap);
        values->add(part, {.at = {right, 0}, .anchor = {0, 0.5f}, .scale = scale});
        right += scale * part->getWidth();
    };
    const auto write = [&](const std::string& text, Color color) {
        append(Label::create(writeValue(text, isReadFromRight), {.font = "Title", .size = size, .color = color}));
    };
    write(line.now.text, kOnBoard.value);
    if (!line.next.empty() && line.next != line.now.text) {
        append(Sprite::create("vista/arrow.png"), 0.5f);
        write(line.next, kOnBoard.good);
    }
    values->setContentSize({right, 0});
    values->setScale(std::min(1.0f, room / right));
    return values;
}

Ref<Sprite> makePicture(const Line& line) {
    return Sprite::create(formatStr("privilege/%d.png", line.now.number));
}

/// Of the level that brings what isn't there yet.
Ref<Sprite> makeNextBadge(int level) {
    return Sprite::create(formatStr("SecondUIBG/vip%d.png", level + 1));
}

Color getNameColor(const Line& line, int level) {
    return isNew(line.now, level) ? kOnCloth.caption : kOnBoard.value;
}

/// The picture above, how much of it in large digits, and its name.
void fillGreat(Node* tile, const Line& line, int level) {
    // In the pixels of pictures, from below.
    constexpr float kName = 26;
    constexpr float kValue = 65;
    constexpr float kBelowPicture = 84;
    const bool isThere = !line.now.text.empty();
    const float room = tile->getWidth() - BMLayout::toUnits(kInner);
    const auto above = [tile](float pixels) { return Point{tile->getWidth() / 2, BMLayout::toUnits(pixels)}; };
    const float free = tile->getHeight() - BMLayout::toUnits(kBelowPicture + kInner / 2);
    if (const Ref<Sprite> picture = makePicture(line))
        tile->add(picture, {.at = above(kBelowPicture) + Point{0, free / 2}, .scale = free / picture->getHeight()});
    const Label* name = tile->add(Label::create(join(readGain(isThere ? line.now.text : line.next).names),
                                                {.size = 23, .color = getNameColor(line, level), .maxWidth = room}),
                                  {.at = above(kName)});
    if (!isThere) {
        tile->add(makeNextBadge(level), {.at = above(kValue)});
        return;
    }
    const Ref<Node> values = makeValues(line, 38, room, name->isReadFromRight());
    tile->add(values, {.at = above(kValue) - Point{values->getScaleX() * values->getWidth() / 2, 0},
                       .anchor = {0, 0},
                       .scale = values->getScaleX()});
}

void fillAmount(Node* tile, const Line& line, int level) {
    constexpr float kNameRow = 0.72f;
    constexpr float kValueRow = 0.32f;
    const float left = BMLayout::toUnits(70);
    const float room = tile->getWidth() - left - BMLayout::toUnits(kInner);
    tile->add(makePicture(line), {.at = {BMLayout::toUnits(35), tile->getHeight() / 2}, .scale = kSmallIcon});
    const Label* name = tile->add(Label::create(join(readGain(line.now.text).names),
                                                {.size = 22, .color = getNameColor(line, level), .maxWidth = room}),
                                  {.at = {left, kNameRow * tile->getHeight()}, .anchor = {0, 0.5f}});
    const Ref<Node> values = makeValues(line, 32, room, name->isReadFromRight());
    tile->add(values, {.at = {left, kValueRow * tile->getHeight()}, .anchor = {0, 0}, .scale = values->getScaleX()});
}

/// What is there has a tick; what isn't yet, the badge of the level that brings it.
void fillComfort(Node* tile, const Line& line, int level) {
    const bool isThere = !line.now.text.empty();
    const float sign = isThere ? kTick : kBadge;
    const float middle = tile->getHeight() / 2;
    const float left = BMLayout::toUnits(80);
    const float room = tile->getWidth() - left - BMLayout::toUnits(kInner + sign);
    tile->add(makePicture(line), {.at = {BMLayout::toUnits(44), middle}, .scale = kSmallIcon + 0.06f});
    tile->add(Label::create(isThere ? line.now.text : line.next,
                            {.size = 22, .color = getNameColor(line, level), .box = {room, 0}, .align = Align::Left}),
              {.at = {left, middle}, .anchor = {0, 0.5f}});
    tile->add(
        isThere ? Sprite::create("state/there.png") : makeNextBadge(level),
        {.at = {tile->getWidth() - BMLayout::toUnits(kInner + sign / 2), middle}, .scale = isThere ? 1.2f : 0.85f});
}

/// How many stand side by side.
size_t countColumns(Rank rank, size_t lines) {
    return rank == Rank::Great ? lines : rank == Rank::Amount ? 3 : 2;
}

}  // namespace

bool VipManagerLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_VIP);
    uiAddPage(this, {.cover = Cover::Trade, .title = TranslateUI(Text::VipTitle)});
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
    float top = size.height - BMLayout::toUnits(kHead);
    const float great =
        std::clamp(kGreatShare * top, BMLayout::toUnits(kLowestGreat), BMLayout::toUnits(kHighestGreat)) + gap;
    const auto listOf = [&lines](Rank rank) {
        std::vector<Line> such;
        std::ranges::copy_if(lines, std::back_inserter(such), [rank](const Line& one) { return one.now.rank == rank; });
        return such;
    };
    const auto countRows = [&](Rank rank) {
        const size_t count = listOf(rank).size();
        const size_t columns = std::max<size_t>(countColumns(rank, count), 1);
        return static_cast<float>((count + columns - 1) / columns);
    };
    const float row = std::min((top + gap - great) / (countRows(Rank::Amount) + countRows(Rank::Comfort)),
                               BMLayout::toUnits(kHighestTile));
    const auto addRows = [&](Rank rank, float height, void (*fill)(Node*, const Line&, int)) {
        const std::vector<Line> such = listOf(rank);
        const size_t columns = countColumns(rank, such.size());
        for (size_t i = 0; i < such.size(); ++i) {
            // The last ones share a row.
            const size_t column = i % columns;
            const size_t beside = std::min(columns, such.size() - (i - column));
            const float width = (size.width + gap) / static_cast<float>(beside);
            Node* tile = page->add(NineSlice::create("vista/setting.png", {width - gap, height - gap}),
                                   {.at = {static_cast<float>(column) * width, top}, .anchor = {0, 1}});
            fill(tile, such[i], level);
            if (column + 1 == beside) top -= height;
        }
    };
    addRows(Rank::Great, great, fillGreat);
    addRows(Rank::Amount, row, fillAmount);
    addRows(Rank::Comfort, row, fillComfort);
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
            45);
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
    addLine(line, 83);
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

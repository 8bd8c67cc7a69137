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
// In the pixels of pictures.
constexpr float kPageWidth = 690;
/// The plate above the privileges that tells whose they are.
constexpr float kHead = 104;
constexpr float kTurnX = 50;
constexpr float kBadgeX = 164;
constexpr float kHeadTextX = 238;
constexpr float kGap = 8;
constexpr float kInner = 12;
constexpr float kBadge = 76;
constexpr float kAmountGap = 10;
constexpr float kHighestGreat = 150;
/// So many privileges stand large on a page, beside the greatest.
constexpr size_t kGreats = 3;
/// How much of the page's width the greatest has.
constexpr float kGreatestWidth = 0.44f;
/// How high tiles are beside one another.
constexpr float kGreatShare = 1;
constexpr float kComfortShare = 0.72f;
/// Of its picture.
constexpr float kSmallIcon = 0.54f;
/// In a text, between what grows and by how much.
constexpr const char* kBeforeValue = "|";

/// How a privilege stands on its page.
enum class Rank : uint8_t { Greatest, Great, Amount, Comfort };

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
        {8, Rank::Amount, tell(Text::VipCoinsFromLevies, vip.getAdditionLevy() / 100)},
        {9, Rank::Amount, tell(Text::VipHeroes, vip.getCountHero())},
        {6, Rank::Amount, tell(Text::VipQueues, vip.getCountQueueBuild(), vip.getCountQueueTech()), {2}},
        {1,
         Rank::Amount,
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

/// What the level brings stands large; where that is little, also what is worth most.
void chooseGreats(std::vector<Line>& lines, int level) {
    size_t greats = 0;
    const auto raise = [&](bool isForAll) {
        for (Line& line : lines) {
            if (greats > kGreats) return;
            const bool isFree = !line.now.text.empty() && line.now.rank >= Rank::Amount;
            if (!isFree || (!isForAll && (level == 1 || !isNew(line.now, level)))) continue;
            line.now.rank = greats++ == 0 ? Rank::Greatest : Rank::Great;
        }
    };
    raise(false);
    raise(true);
}

/// The picture above, how much of it in large digits, and its name.
void fillGreatest(Node* tile, const Line& line, int level) {
    // In the pixels of pictures, from below.
    constexpr float kName = 36;
    constexpr float kValue = 88;
    constexpr float kBelowPicture = 112;
    const float room = tile->getWidth() - BMLayout::toUnits(kInner);
    const auto above = [tile](float pixels) { return Point{tile->getWidth() / 2, BMLayout::toUnits(pixels)}; };
    const float free = tile->getHeight() - BMLayout::toUnits(kBelowPicture + kInner / 2);
    const Point middle = above(kBelowPicture) + Point{0, free / 2};
    if (const Ref<Sprite> rays = Sprite::create("moment/rays.png"))
        tile->add(rays, {.at = middle, .scale = std::min(1.25f * free, tile->getWidth()) / rays->getHeight()});
    if (const Ref<Sprite> picture = makePicture(line))
        tile->add(picture, {.at = middle, .scale = free / picture->getHeight()});
    const std::vector<std::string> names = readGain(line.now.text).names;
    const Label* name =
        tile->add(Label::create(join(names), {.size = 24, .color = getNameColor(line, level), .box = {room, 0}}),
                  {.at = above(kName)});
    if (readGain(line.now.text).values.empty()) {
        tile->add(Sprite::create("state/there.png"), {.at = above(kValue), .scale = 1.3f});
        return;
    }
    const Ref<Node> values = makeValues(line, 44, room, name->isReadFromRight());
    tile->add(values, {.at = above(kValue) - Point{values->getScaleX() * values->getWidth() / 2, 0},
                       .anchor = {0, 0},
                       .scale = values->getScaleX()});
}

/// The picture beside the name, and below that how much of it.
void fillBeside(Node* tile, const Line& line, int level, float icon, float letters) {
    const float side = BMLayout::toUnits(icon);
    const float left = side + BMLayout::toUnits(kInner);
    const float room = tile->getWidth() - left - BMLayout::toUnits(kInner / 2);
    if (const Ref<Sprite> picture = makePicture(line))
        tile->add(picture, {.at = {BMLayout::toUnits(kInner / 2) + side / 2, tile->getHeight() / 2},
                            .scale = side / picture->getWidth()});
    const bool isThere = !line.now.text.empty();
    const Gain gain = readGain(isThere ? line.now.text : line.next);
    const Color color = getNameColor(line, level);
    if (gain.values.empty()) {
        tile->add(Label::create(join(gain.names), {.size = 22, .color = color, .box = {room, 0}, .align = Align::Left}),
                  {.at = {left, tile->getHeight() / 2}, .anchor = {0, 0.5f}});
        return;
    }
    Label* name = tile->add(Label::create(join(gain.names), {.size = 22, .color = color, .maxWidth = room}));
    const float high = BMLayout::toUnits(letters);
    const float edge = std::max(tile->getHeight() - name->getHeight() - high, 0.0f) / 2;
    name->setAnchor({0, 1});
    name->setPosition({left, tile->getHeight() - edge});
    const Point below{left, edge + high / 2};
    if (!isThere) {
        tile->add(makeNextBadge(level), {.at = below, .anchor = {0, 0.5f}});
        return;
    }
    const Ref<Node> values = makeValues(line, letters, room, name->isReadFromRight());
    tile->add(values, {.at = below, .anchor = {0, 0}, .scale = values->getScaleX()});
}

void fillGreat(Node* tile, const Line& line, int level) {
    fillBeside(tile, line, level, 84, 42);
}

void fillAmount(Node* tile, const Line& line, int level) {
    fillBeside(tile, line, level, 50, 32);
}

/// What is there has a tick; what isn't yet, the badge of the level that brings it.
void fillComfort(Node* tile, const Line& line, int level) {
    const bool isThere = !line.now.text.empty();
    const float middle = tile->getHeight() / 2;
    const float left = BMLayout::toUnits(78);
    const float badge = BMLayout::toUnits(kBadge);
    const float room = tile->getWidth() - left - BMLayout::toUnits(kInner / 2) - (isThere ? 0 : badge);
    tile->add(makePicture(line), {.at = {BMLayout::toUnits(38), middle}, .scale = kSmallIcon});
    tile->add(Label::create(isThere ? line.now.text : line.next,
                            {.size = 22, .color = getNameColor(line, level), .box = {room, 0}, .align = Align::Left}),
              {.at = {left, middle}, .anchor = {0, 0.5f}});
    if (isThere) {
        tile->add(Sprite::create("state/there.png"), {.at = {BMLayout::toUnits(60), middle - BMLayout::toUnits(16)}});
    } else {
        tile->add(makeNextBadge(level),
                  {.at = {tile->getWidth() - BMLayout::toUnits(kInner / 2) - badge / 2, middle}, .scale = 0.85f});
    }
}

/// How many stand side by side.
constexpr size_t countColumns(Rank rank) {
    return rank == Rank::Amount ? 3 : rank == Rank::Comfort ? 2 : 1;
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
    const Size page = m_pPages->getContentSize();
    const auto addTurn = [&](const char* name, float x, int step) {
        const std::string picture = std::string("SecondUIBtn/") + name;
        const auto turn = [this, step] { showPage(std::clamp(m_iLevel + step, 1, kHighestVip), kTurnSeconds); };
        MenuItem* button = uiAddButton(
            sides, makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"}, {this, turn}), 0, 0);
        button->setPosition(m_pPages->getPosition() + Point{x, page.height - BMLayout::toUnits(kHead / 2)});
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
    add(NineSlice::create("vista/way.png", {page.width, BMLayout::toUnits(kHead - kGap)}),
        {.at = at(0.5f, 0.037f) + Point{0, page.height}, .anchor = {0.5f, 1}});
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
    std::vector<Line> lines = listLines(vip, level < kHighestVip ? rowsOf<BaseVip>().find(level + 1) : nullptr);
    chooseGreats(lines, level);
    const auto listOf = [&lines](Rank rank) {
        std::vector<Line> such;
        std::ranges::copy_if(lines, std::back_inserter(such), [rank](const Line& one) { return one.now.rank == rank; });
        return such;
    };
    const auto countRows = [&](Rank rank) {
        const size_t columns = countColumns(rank);
        return static_cast<float>((listOf(rank).size() + columns - 1) / columns);
    };
    const float gap = BMLayout::toUnits(kGap);
    float top = size.height - BMLayout::toUnits(kHead);
    const float small = countRows(Rank::Amount) + kComfortShare * countRows(Rank::Comfort);
    const float greats = kGreatShare * countRows(Rank::Great);
    const float great = std::min(kGreatShare * (top + gap) / (greats + small), BMLayout::toUnits(kHighestGreat));
    const float row = (top + gap - great * countRows(Rank::Great)) / small;
    const auto addTile = [&](const Line& line, const Rect& place, void (*fill)(Node*, const Line&, int)) {
        fill(page->add(NineSlice::create("vista/setting.png", place.size()), {.at = place.origin(), .anchor = {0, 1}}),
             line, level);
    };
    const auto addRows = [&](Rank rank, float left, float height, void (*fill)(Node*, const Line&, int)) {
        const std::vector<Line> such = listOf(rank);
        const size_t columns = countColumns(rank);
        for (size_t i = 0; i < such.size(); ++i) {
            // The last ones share a row.
            const size_t column = i % columns;
            const size_t beside = std::min(columns, such.size() - (i - column));
            const float width = (size.width - left + gap) / static_cast<float>(beside);
            addTile(such[i], {left + static_cast<float>(column) * width, top, width - gap, height - gap}, fill);
            if (column + 1 == beside) top -= height;
        }
    };
    const float greatest = kGreatestWidth * size.width;
    for (const Line& line : listOf(Rank::Greatest))
        addTile(line, {0, top, greatest - gap, great * countRows(Rank::Great) - gap}, fillGreatest);
    addRows(Rank::Great, greatest, great, fillGreat);
    addRows(Rank::Amount, 0, row, fillAmount);
    addRows(Rank::Comfort, 0, kComfortShare * row, fillComfort);
    return page;
}

void VipManagerLayer::addHead(Node* page, const BaseVip& vip) const {
    const float middle = page->getHeight() - BMLayout::toUnits((kHead - kGap) / 2);
    const auto place = [middle](float x, float up) {
        return Point{BMLayout::toUnits(x), middle + BMLayout::toUnits(up)};
    };
    page->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", vip.getVipLevel())),
              {.at = place(kBadgeX, 0), .scale = 1.5f});
    const float room = page->getWidth() - BMLayout::toUnits(kHeadTextX + 2 * kTurnX);
    page->add(Label::create(TranslateUI(Text::Privileges),
                            {.font = "Title", .size = 30, .color = kOnCloth.caption, .maxWidth = room}),
              {.at = place(kHeadTextX, 20), .anchor = {0, 0.5f}});
    const auto sum = ResTagLayer::create(RsType::Diamond, vip.getDiamond(), 26);
    const float gap = BMLayout::toUnits(10);
    const auto caption =
        Label::create(TranslateUI(Text::RechargedInAll),
                      {.size = 24, .color = kOnBoard.caption, .maxWidth = room - gap - sum->getWidth()});
    page->add(caption, {.at = place(kHeadTextX, -20), .anchor = {0, 0.5f}});
    page->add(sum, {.at = place(kHeadTextX, -20) +
                          Point{caption->getWidth() + gap + sum->getAnchor().x * sum->getWidth(), 0}});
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

#include "shop/VipManagerLayer.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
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
#include "uikit/panels/ResTagLayer.h"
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
/// The plate above the privileges that tells whose they are.
constexpr float kHead = 240;
constexpr float kTurnX = 50;
constexpr float kTurnDown = 140;
// In it, from above: the levels before the throne, and the strip for texts.
constexpr float kBadgeDown = 166;
constexpr float kBadgeScale = 0.56f;
constexpr float kNeighbourX = 190;
constexpr float kNeighbourScale = 0.5f;
constexpr float kHeadTextDown = 209;
constexpr float kHeadTextX = 24;
constexpr float kGap = 8;
/// So many privileges stand in niches above the list of the others.
constexpr size_t kGreats = 3;
constexpr float kNiche = 264;
/// The strip that names the columns.
constexpr float kColumns = 54;
constexpr float kLeastRow = 56;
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

/// Where a line's values stand in its holder, and how large they are.
struct ValueLook {
    Point now;
    Point arrow;
    Point next;
    float size;
    float width;
};

/// An amount, or a tick for what is simply there, or a dash.
Ref<Node> makeValue(const std::string& text, const ValueLook& look, Color color, bool isReadFromRight) {
    if (!text.empty() && readGain(text).values.empty()) return Sprite::create("state/there.png");
    return Label::create(text.empty() ? "–" : writeValue(text, isReadFromRight),
                         {.font = "Title", .size = look.size, .color = color, .maxWidth = look.width});
}

/// The last level's alone; of others also what the next one brings.
void addValues(Node* holder, const Line& line, int level, const ValueLook& look, bool isReadFromRight) {
    const auto write = [&](const std::string& text, Point at, Color color) {
        holder->add(makeValue(text, look, color, isReadFromRight), {.at = at, .anchor = {0.5f, 0.5f}});
    };
    if (level == kHighestVip) return write(line.now.text, look.arrow, kOnBoard.value);
    write(line.now.text, look.now, kOnBoard.value);
    const bool isMore = line.next != line.now.text;
    if (isMore) holder->add(Sprite::create("vista/arrow.png"), {.at = look.arrow, .scale = 0.5f});
    write(line.next, look.next, isMore ? kOnBoard.good : kOnBoard.value);
}

Ref<Label> makeName(const Line& line, int level, TextStyle style) {
    style.color = isNew(line.now, level) ? kOnCloth.caption : kOnBoard.value;
    return Label::create(join(readGain(line.now.text.empty() ? line.next : line.now.text).names), style);
}

void fillNiche(Node* niche, const Line& line, int level) {
    niche->add(Sprite::create(formatStr("privilege/%d.png", line.now.number)),
               {.at = niche->at(0.5f, 0.7f), .height = 0.42f * niche->getHeight()});
    const Label* name =
        niche->add(makeName(line, level, {.size = 26, .box = {0.9f * niche->getWidth(), 0}, .align = Align::Center}),
                   {.at = niche->at(0.5f, 0.35f)});
    addValues(niche, line, level,
              {niche->at(0.25f, 0.13f), niche->at(0.5f, 0.13f), niche->at(0.75f, 0.13f), 34, 0.37f * niche->getWidth()},
              name->isReadFromRight());
}

void fillRow(Node* row, const Line& line, int level) {
    constexpr float kPicture = 46;
    const auto place = [row](float x) { return Point{BMLayout::toUnits(x), row->getHeight() / 2}; };
    row->add(Sprite::create(formatStr("privilege/%d.png", line.now.number)),
             {.at = place(2 * kGap + kPicture / 2), .width = BMLayout::toUnits(kPicture)});
    const float left = 4 * kGap + kPicture;
    const float room = kNowX - kValueWidth / 2 - left;
    const Label* name =
        row->add(makeName(line, level, {.size = 25, .align = Align::Left, .maxWidth = BMLayout::toUnits(room)}),
                 {.at = place(left), .anchor = {0, 0.5f}});
    addValues(row, line, level, {place(kNowX), place(kArrowX), place(kNextX), 28, BMLayout::toUnits(kValueWidth)},
              name->isReadFromRight());
}

void addColumns(Node* page, int level, float top) {
    const auto place = [&](float x) { return Point{BMLayout::toUnits(x), top - BMLayout::toUnits(kColumns / 2)}; };
    const auto addBadge = [&](int ofLevel, float x) {
        page->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", ofLevel)), {.at = place(x), .scale = 1.3f});
    };
    addBadge(level, level < kHighestVip ? kNowX : kArrowX);
    if (level == kHighestVip) return;
    page->add(Sprite::create("vista/arrow.png"), {.at = place(kArrowX), .scale = 0.6f});
    addBadge(level + 1, kNextX);
}

void addList(Node* page, const std::vector<Line>& lines, int level, Size size) {
    // Whole rows, so that none is cut.
    const float shown = std::max(std::floor(size.height / BMLayout::toUnits(kLeastRow)), 1.0f);
    const Size row{size.width, size.height / shown};
    const auto rows = Node::create();
    rows->setContentSize({size.width, std::max(row.height * static_cast<float>(lines.size()), size.height)});
    for (size_t i = 0; i < lines.size(); ++i) {
        const uint8_t shade = i % 2 == 0 ? 70 : 30;
        fillRow(rows->add(ColorLayer::create({0, 0, 0, shade}, row),
                          {.at = {0, rows->getHeight() - static_cast<float>(i + 1) * row.height}}),
                lines[i], level);
    }
    ScrollView* list = page->add(ScrollView::create({.size = size, .container = rows}));
    list->scrollToTop();
    MoreBelow::addTo(*list);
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

Ref<Node> VipManagerLayer::makePage(const BaseVip& vip, Size size) const {
    auto page = Node::create();
    page->setContentSize(size);
    addHead(page.get(), vip);
    const int level = vip.getVipLevel();
    std::vector<Line> lines = listLines(vip, level < kHighestVip ? rowsOf<BaseVip>().find(level + 1) : nullptr);
    sortByWorth(lines, level);
    float top = size.height - BMLayout::toUnits(kHead);
    const size_t greats = std::min(kGreats, lines.size());
    for (size_t i = 0; i < greats; ++i) {
        const Point at{size.width * (static_cast<float>(i) + 0.5f) / kGreats, top};
        fillNiche(page->add(Sprite::create("throne/shelf.png"), {.at = at, .anchor = {0.5f, 1}}), lines[i], level);
    }
    top -= BMLayout::toUnits(kNiche);
    addColumns(page.get(), level, top);
    top -= BMLayout::toUnits(kColumns);
    lines.erase(lines.begin(), lines.begin() + static_cast<std::ptrdiff_t>(greats));
    addList(page.get(), lines, level, {size.width, top});
    return page;
}

void VipManagerLayer::addHead(Node* page, const BaseVip& vip) const {
    const auto place = [page](float x, float down) {
        return Point{BMLayout::toUnits(x), page->getHeight() - BMLayout::toUnits(down)};
    };
    // The level lies on the steps of the throne, between those before and after it.
    const int level = vip.getVipLevel();
    for (int one = std::max(level - 1, 1); one <= std::min(level + 1, kHighestVip); ++one) {
        const auto side = static_cast<float>(one - level);
        page->add(Sprite::create(formatStr("badge/vip%d.png", one)),
                  {.at = place(kPageWidth / 2 + side * kNeighbourX, kBadgeDown),
                   .anchor = {0.5f, 0.5f},
                   .scale = one == level ? kBadgeScale : kNeighbourScale});
    }
    const float room = page->getWidth() - 2 * BMLayout::toUnits(kHeadTextX);
    const float gap = BMLayout::toUnits(10);
    const Sprite* whose = page->add(Sprite::create(formatStr("SecondUIBG/vip%d.png", level)),
                                    {.at = place(kHeadTextX, kHeadTextDown), .anchor = {0, 0.5f}, .scale = 1.1f});
    const float left = BMLayout::toUnits(kHeadTextX) + 1.1f * whose->getWidth() + gap;
    const TextStyle great{.font = "Title", .size = 28, .color = kOnCloth.caption, .maxWidth = 0.3f * room};
    const Label* title = page->add(Label::create(TranslateUI(Text::Privileges), great),
                                   {.at = {left, place(0, kHeadTextDown).y}, .anchor = {0, 0.5f}});
    const auto sum = ResTagLayer::create(RsType::Diamond, vip.getDiamond(), 26);
    const auto caption = Label::create(TranslateUI(Text::RechargedInAll),
                                       {.size = 24,
                                        .color = kOnBoard.caption,
                                        .maxWidth = room - 2 * gap - sum->getWidth() - left - title->getWidth()});
    const Point end = place(kPageWidth - kHeadTextX, kHeadTextDown);
    page->add(sum, {.at = end - Point{(1 - sum->getAnchor().x) * sum->getWidth(), 0}});
    page->add(caption, {.at = end - Point{sum->getWidth() + gap, 0}, .anchor = {1, 0.5f}});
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

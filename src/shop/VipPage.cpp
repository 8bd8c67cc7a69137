/*
 * Builds the page of one VIP level as a table under an empty head: a strip with badges, a strip
 * with the diamonds needed, and a scrolling list with a row per privilege. createVipPage looks up
 * the next level's row and hands it to addSums and listPrivileges, whose lines pair this level's
 * text with the next one's. The parts share the column positions kNowX, kArrowX and kNextX, so
 * that values, sums and badges stand under one another; at the highest level the single value
 * moves to the arrow's column.
 */
#include "shop/VipPage.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "model/role/RoleInfoMgr.h"
#include "shop/Privileges.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

// In the pixels of pictures.
/// The throne's room above the privileges.
constexpr float kHead = 320;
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

// No parts give an empty text and two are joined by a slash; of three or more only the first is
// kept.
std::string join(const std::vector<std::string>& parts) {
    return parts.size() == 2 ? parts[0] + " / " + parts[1] : parts.empty() ? "" : parts[0];
}

// Two equal values are written once: 5 and 5 give "5", while 5 and 8 give "5 / 8", or "8 / 5" next
// to a name that is read from the right.
std::string writeValue(const std::string& text, bool isReadFromRight) {
    std::vector<std::string> values = readPrivilege(text).values;
    if (values.size() == 2 && values[0] == values[1]) values.pop_back();
    if (isReadFromRight) std::ranges::reverse(values);
    return join(values);
}

/// An amount, or a tick for what is simply there, or a dash.
Ref<Node> makeValue(const std::string& text, Color color, bool isReadFromRight) {
    // Text in which readPrivilege finds no value still means that the privilege is granted; only
    // empty text means that it isn't, and gets the dash.
    if (!text.empty() && readPrivilege(text).values.empty()) return Sprite::create("state/there.png");
    return Label::create(text.empty() ? "–" : writeValue(text, isReadFromRight),
                         {.font = "Title", .size = 30, .color = color, .maxWidth = BMLayout::toUnits(kValueWidth)});
}

/// The middle of a column in a row.
Point inColumn(const Node& row, float x) {
    return {BMLayout::toUnits(x), row.getHeight() / 2};
}

/// The last level's alone; of others also what the next one brings.
void addValues(Node* row, const PrivilegeLine& line, int level, bool isReadFromRight) {
    const auto write = [&](const std::string& text, float x, Color color) {
        row->add(makeValue(text, color, isReadFromRight), {.at = inColumn(*row, x), .anchor = {0.5f, 0.5f}});
    };
    if (level == kHighestVip) return write(line.now.text, kArrowX, kOnPanel.value);
    write(line.now.text, kNowX, kOnPanel.value);
    // The whole texts are compared, not their numbers: a difference of any kind counts as more and
    // brings the arrow and the good colour.
    const bool isMore = line.next != line.now.text;
    if (isMore) row->add(Sprite::create("vista/arrow.png"), {.at = inColumn(*row, kArrowX), .scale = 0.5f});
    write(line.next, kNextX, isMore ? kOnPanel.good : kOnPanel.value);
}

Ref<Label> makeName(const PrivilegeLine& line, int level, TextStyle style) {
    style.color = isNew(line.now, level) ? kOnPanel.rare[2] : kOnPanel.value;
    // A privilege that this level lacks has no text here yet, so its name is read from the next
    // level's.
    return Label::create(join(readPrivilege(line.now.text.empty() ? line.next : line.now.text).names), style);
}

void fillRow(Node* row, const PrivilegeLine& line, int level) {
    constexpr float kPicture = 50;
    row->add(Sprite::create(formatStr("privilege/%d.png", line.now.number)),
             {.at = inColumn(*row, 2 * kGap + kPicture / 2), .width = BMLayout::toUnits(kPicture)});
    const float left = 4 * kGap + kPicture;
    // From the name's left edge at 82 pixels (4 * 8 + 50) to the value's at 372 (440 - 136 / 2),
    // which leaves 290 for the name.
    const float room = kNowX - kValueWidth / 2 - left;
    const Label* name = row->add(
        makeName(line, level,
                 {.size = 27, .color = kOnPanel.value, .align = Align::Left, .maxWidth = BMLayout::toUnits(room)}),
        {.at = inColumn(*row, left), .anchor = {0, 0.5f}});
    addValues(row, line, level, name->isReadFromRight());
}

/// A strip of the table, below so much of its page.
Node* addStrip(Node* page, float down, float height) {
    // Heights count up from the page's foot, so the strip's lower edge is reckoned from the top:
    // the strip of the columns ends 320 + 62 = 382 pixels below it.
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
    // The caption starts after the badge, whose width counts 1.5 times because of its scale.
    // Without a badge it starts at the margin.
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
        // Centres the tag on its column whatever its anchor: at anchor 0 it moves left by half its
        // width, at 0.5 not at all.
        strip->add(sum, {.at = inColumn(*strip, x) + Point{(sum->getAnchor().x - 0.5f) * sum->getWidth(), 0}});
    };
    addSum(vip, next != nullptr ? kNowX : kArrowX);
    if (next != nullptr) addSum(*next, kNextX);
}

void addList(Node* page, const std::vector<PrivilegeLine>& lines, int level, Size size) {
    const Size row{size.width, MoreBelow::fitRow(size.height, BMLayout::toUnits(kLeastRow))};
    const auto rows = Node::create();
    // Never lower than the view, so that a few rows start at its upper edge and not at its foot.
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

}  // namespace

Ref<Node> createVipPage(const BaseVip& vip, Size size) {
    auto page = Node::create();
    page->setContentSize(size);
    const int level = vip.getVipLevel();
    // Null at the highest level, whose own sum then stands alone in the middle.
    const BaseVip* next = level < kHighestVip ? rowsOf<BaseVip>().find(level + 1) : nullptr;
    addColumns(page.get(), level);
    addSums(page.get(), vip, next);
    addList(page.get(), listPrivileges(vip, next), level,
            {size.width, size.height - BMLayout::toUnits(kHead + kColumns + kSums)});
    return page;
}

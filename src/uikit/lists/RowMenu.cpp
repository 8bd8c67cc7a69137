/*
 * Opens a bubble of action buttons beside a row of a screen and darkens what lies around that row.
 * open() closes the menu that the screen already has, scrolls the row into sight, has init() lay
 * out the buttons and then places the bubble, because its place depends on both the row's position
 * and the bubble's size. ButtonLines does the measuring for the bubble and its buttons. A touch
 * beside the bubble or a pressed button ends in close(), which tells the owner through m_oClosed.
 */
#include "uikit/lists/RowMenu.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Ground.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/ListAround.h"

namespace {

constexpr int kRowMenuTag = 998'802;
/// In the pixels of pictures: between two buttons, and around all of them.
constexpr float kBetweenActions = 16;
constexpr float kAroundActions = 22;
constexpr Size kTile{166, 112};
/// Where no more than two stand side by side.
constexpr Size kWideTile{214, 130};
constexpr float kBetweenTiles = 10;
constexpr float kWindowEdge = 14;
constexpr float kTitle = 48;
/// What is grave lies below a line, so many margins away.
constexpr float kApart = 2;
constexpr float kQuietScale = 0.85f;
/// Of the pointer, so much lies on the bubble's edge.
constexpr float kPointerInside = 6;

/// How buttons stand in a bubble: in lines below its title. Where they are tiles, what is grave stands apart at its
/// foot.
struct ButtonLines {
    // The first action decides for all whether they are tiles, so there must be one; init() checks
    // that before.
    explicit ButtonLines(const RowMenuOptions& options) : hasTiles(options.actions.front().emblem != nullptr) {
        const auto isApart = [this](const RowMenuOptions::Action& one) { return standsApart(one); };
        const auto apart = static_cast<size_t>(std::ranges::count_if(options.actions, isApart));
        others = options.actions.size() - apart;
        // At least 1, as lines are counted by dividing by it and all actions may stand apart.
        inLine = std::max<size_t>(std::min(others, options.inLine), 1);
        // Rounded up: 5 buttons, 3 in a line, make 2 lines.
        const size_t lines = (others + inLine - 1) / inLine;
        const Size& pixels = options.inLine <= 2 ? kWideTile : kTile;
        button = makeButton(looksOf(ButtonRank::Act, ButtonSize::M), {})->getContentSize();
        cell = hasTiles ? Size{BMLayout::toUnits(pixels.width), BMLayout::toUnits(pixels.height)} : button;
        gap = BMLayout::toUnits(hasTiles ? kBetweenTiles : kBetweenActions);
        title = options.title.empty() ? 0 : BMLayout::toUnits(kTitle);
        const Size all{static_cast<float>(inLine) * (cell.width + gap) - gap,
                       static_cast<float>(lines) * (cell.height + gap) - gap};
        foot = apart > 0 ? kApart * margin + button.height : 0;
        bubble = {all.width + 2 * margin, all.height + 2 * margin + title + foot};
    }

    bool standsApart(const RowMenuOptions::Action& action) const { return hasTiles && action.isGrave; }
    Point getPlaceApart() const { return {bubble.width / 2, margin + button.height / 2}; }
    /// A last line with fewer has wider ones.
    Size getCell(size_t index) const {
        // Counted from the line's first button on: of 5 with 3 in a line, index 3 begins a line of
        // 2. With 320 of inner width and a gap of 10, those are 155 wide instead of 100.
        const auto inThis = static_cast<float>(std::min(inLine, others - index / inLine * inLine));
        return {(bubble.width - 2 * margin + gap) / inThis - gap, cell.height};
    }
    Point getPlace(size_t index) const {
        // A step holds a cell and its gap, so half a gap is taken off to reach the cell's middle.
        // Heights are counted down from the title.
        const float step = getCell(index).width + gap;
        return {margin + (static_cast<float>(index % inLine) + 0.5f) * step - gap / 2,
                bubble.height - margin - title - static_cast<float>(index / inLine) * (cell.height + gap) -
                    cell.height / 2};
    }

    const bool hasTiles;
    const float margin = BMLayout::toUnits(kAroundActions);
    float gap = 0;
    size_t others = 0;
    size_t inLine = 1;
    Size button;
    Size cell;
    Size bubble;
    float title = 0;
    /// For what stands apart.
    float foot = 0;
};

/// A row that lies partly beyond an end of its list comes into it.
void showWhole(const Node& row) {
    ScrollView* list = findListAround(row);
    if (list == nullptr || list->getDirection() != Direction::Vertical) return;
    const float foot = list->toNode(row.toWorld({})).y;
    const float above = std::max(foot + row.getHeight() - list->getHeight(), 0.0f);
    // Below the foot this is negative and the list moves up; above the top it moves down. The foot
    // wins where a row sticks out at both.
    const float beyond = foot < 0 ? foot : above;
    if (beyond != 0) list->setOffset({list->getOffset().x, list->getOffset().y - beyond});
}

}  // namespace

RowMenu* RowMenu::of(const Node& screen) {
    return screen.child<RowMenu>(kRowMenuTag);
}

void RowMenu::closeOf(const Node& screen) {
    if (RowMenu* menu = of(screen)) menu->close();
}

RowMenu* RowMenu::open(Node* screen, const Node& row, const RowMenuOptions& options) {
    closeOf(*screen);
    showWhole(row);
    RowMenu* menu = screen->add(make<RowMenu>(options), {.z = iZ_BARS, .tag = kRowMenuTag});
    if (menu != nullptr) menu->putBeside(row, options);
    return menu;
}

bool RowMenu::init(const RowMenuOptions& options) {
    if (!Layer::init() || options.actions.empty()) return false;
    m_oClosed = options.closed;
    addButtons(options);
    setModal(true);
    takeTouches(iTOUCH_BESIDE_OPEN_LIST);
    return true;
}

void RowMenu::addButtons(const RowMenuOptions& options) {
    const ButtonLines lines(options);
    const Size& size = lines.bubble;
    addBubble(options.title, size, size.height - lines.margin - 0.4f * lines.title, size.width - 2 * lines.margin);
    // Drawn in the middle of the two margins that keep the grave action apart.
    if (const Ref<Sprite> line = lines.foot > 0 ? Sprite::create("SecondUIBG/fengexianhuang01.png") : nullptr) {
        m_pBubble->add(line, {.at = {size.width / 2, lines.margin + lines.button.height + kApart * lines.margin / 2},
                              .width = size.width - 2 * lines.margin});
    }
    size_t placed = 0;
    for (const RowMenuOptions::Action& action : options.actions) {
        // The action may open a screen or end this one: the bubble goes first.
        const MenuItem::Call act{this, [this, act = action.act] {
                                     // The closed function thus runs before the action.
                                     close();
                                     act();
                                 }};
        const bool isTile = action.emblem != nullptr && !lines.standsApart(action);
        const size_t index = placed;
        // placed counts the buttons in lines, so one that stands apart leaves no hole among them.
        const Point place = lines.standsApart(action) ? lines.getPlaceApart() : lines.getPlace(placed++);
        const float x = place.x / size.width;
        const float y = place.y / size.height;
        const ButtonRank rank = action.isGrave ? ButtonRank::Grave : ButtonRank::Act;
        m_vecButtons.push_back(
            isTile ? uiAddButton(m_pBubble, makeTile(action.emblem, action.caption, lines.getCell(index), act), x, y)
                   : uiAddButton(m_pBubble, action.caption, x, y, act, ButtonSize::M, rank));
        if (lines.standsApart(action)) m_vecButtons.back()->setScale(kQuietScale);
        refuse(*m_vecButtons.back(), action.missing);
    }
    evenTiles(m_vecButtons);
    m_vecButtons.front()->getParent()->setTouchPriority(iTOUCH_OPEN_LIST);
}

void RowMenu::addBubble(std::string_view title, Size size, float titleY, float titleWidth) {
    const Ref<NineSlice> bubble = NineSlice::create("SecondUIBG/tanchuqipao.png", size);
    // Without the picture a plain node takes its place, since the buttons need a parent of this
    // size.
    m_pBubble = bubble != nullptr ? add(bubble) : add(Node::create());
    m_pBubble->setContentSize(size);
    m_pBubble->add(Label::create(title, {.font = "Title", .size = 34, .maxWidth = titleWidth}),
                   {.at = {size.width / 2, titleY}});
}

void RowMenu::putBeside(const Node& row, const RowMenuOptions& options) {
    // Two opposite corners are turned into this layer's coordinates. On a mirrored row they may
    // swap sides, hence min and abs below.
    const Point first = toNode(row.toWorld(row.at(0, 0)));
    const Point second = toNode(row.toWorld(row.at(1, 1)));
    const Rect place{std::min(first.x, second.x), std::min(first.y, second.y), std::abs(second.x - first.x),
                     std::abs(second.y - first.y)};
    // A button has no straight edges that light could end at.
    addDusk(dynamic_cast<const MenuItem*>(&row) != nullptr ? Rect{} : place);
    m_pBubble->setAnchor({0.5f, 0.5f});
    // In a mirrored row the place to point to is counted from the other side: 0.2 becomes 0.8.
    const float middle = toNode(row.toWorld(row.at(isMirrored(row) ? 1 - options.pointsTo : options.pointsTo, 0.5f))).x;
    const float edge = BMLayout::toUnits(kWindowEdge);
    const Point half{m_pBubble->getWidth() / 2, m_pBubble->getHeight() / 2};
    const Ref<Sprite> pointer = createGround("SecondUIBG/qipaojiantou.png");
    const float gap = pointer->getHeight() - BMLayout::toUnits(kPointerInside);
    const ScrollView* list = findListAround(row);
    // The bubble may reach up to the list's upper edge, or to the layer's where there is no list.
    const float limit = list != nullptr ? toNode(list->toWorld(list->at(0, 1))).y : getHeight();
    // What stands high on a list matters more than what follows.
    const bool fitsAbove = place.top() + gap + 2 * half.y <= limit && place.y < getHeight() / 2;
    // The upper bound is kept from falling below the lower, which std::clamp requires, when the
    // bubble is wider than the screen.
    const float x = std::clamp(middle, half.x + edge, std::max(half.x + edge, getWidth() - half.x - edge));
    showAt(*m_pBubble, toWorld({x, fitsAbove ? place.top() + gap + half.y : place.y - gap - half.y}));
    pointer->setFlipY(fitsAbove);
    // The pointer keeps aiming at the row when the bubble was pushed aside: with middle 50, x 120
    // and half a width of 110 it stands at 40. In a mirrored bubble the shift is reversed.
    m_pBubble->add(pointer, {.at = {half.x + (isMirrored(*m_pBubble) ? x - middle : middle - x),
                                    fitsAbove ? -gap / 2 : 2 * half.y + gap / 2},
                             .z = 1});
}

void RowMenu::addDusk(const Rect& row) {
    // A menu is small: one still sees where one is.
    constexpr ColorAlpha kDusk{8, 11, 24, 115};
    // Four parts around the row leave it bright. For an empty rect the first covers everything and
    // the others have no area.
    const Rect parts[] = {{0, row.top(), getWidth(), getHeight() - row.top()},
                          {0, 0, getWidth(), row.y},
                          {0, row.y, row.x, row.height},
                          {row.right(), row.y, getWidth() - row.right(), row.height}};
    for (const Rect& part : parts) {
        // A row that reaches beyond the screen gives parts of negative size.
        if (part.width <= 0 || part.height <= 0) continue;
        Node* dusk = add(ColorLayer::create(kDusk, part.size()), {.z = -1});
        showAt(*dusk, toWorld(part.origin()));
    }
}

void RowMenu::close() {
    // A second call finds no parent, so m_oClosed isn't called again.
    if (getParent() == nullptr) return;
    // The screen's may be the last reference, and m_oClosed is still needed after the removal.
    const Ref<RowMenu> held(this);
    removeFromParent();
    m_oClosed();
}

bool RowMenu::touchBegan(const Touch& touch) {
    if (m_pBubble->containsWorldPoint(touch.location)) return true;
    close();
    return false;
}

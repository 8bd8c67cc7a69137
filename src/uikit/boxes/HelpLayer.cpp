/*
 * Lays a modal explanation over a screen: an adviser slides in from the left, then a panel with a
 * title, the points and a closing button from the right. The static functions make the layer, give
 * it its text, add it to the screen and only then start the movement. That order matters, because
 * the panel takes its title from the layer's parent and its points from the stored text. The close
 * button removes the layer.
 */
#include "uikit/boxes/HelpLayer.h"

#include <algorithm>
#include <vector>

#include "base/NumberText.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/controls/Menu.h"
#include "engine/render/Sprite.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MoreBelow.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/TapBeside.h"

namespace {

constexpr int kPanelZOrder = 5;
constexpr int kAdviserZOrder = 6;
// In pixels.
constexpr float kPanelWidth = 690;
constexpr float kAdviserSize = 380;
constexpr float kHead = 94;
constexpr float kFoot = 44;
constexpr float kPointRoom = 34;
constexpr float kPointGap = 16;
/// Of the panel.
constexpr float kTextWidth = 0.86f;
// Of the screen.
constexpr float kMostText = 0.44f;
constexpr float kAdviserHeight = 0.33f;

/// Of the page or the window that she explains.
std::string findTitle(const Node& screen) {
    // The screen's own title wins, then the first one found in a direct child; deeper nodes are
    // not searched.
    if (const auto* title = screen.child<Label>(PanelTitle::kTag)) return title->getText();
    for (const Ref<Node>& panel : screen.getChildren()) {
        if (const auto* title = panel->child<Label>(PanelTitle::kTag)) return title->getText();
    }
    return TranslateUI(Text::AdviserName);
}

}  // namespace

void HelpLayer::show(Node* screen, Text text) {
    show(screen, TranslateUI(text));
}

void HelpLayer::show(Node* screen, std::string_view text) {
    const auto help = create();
    help->setDesc(checkStrEnter(std::string(text)));
    screen->add(help, {.z = iZ_HELP});
    help->beginAction();
}

void HelpLayer::warn(Node* screen, std::string_view text) {
    const auto help = create();
    // Has to be set before beginAction, which makes the sprite from it.
    help->m_pAdviser = "AdrMain/merisse/worried.pvr.ccz";
    help->setDesc(text);
    screen->add(help, {.z = iZ_HELP});
    help->beginAction();
}

// The text is translated only when the button is tapped.
MenuItem* HelpLayer::addButtonTo(Node* panel, Node* screen, Text text) {
    const MenuItemLooks looks{.normal = "SecondUIBtn/yuananniun.png", .pressedOpacity = 127};
    MenuItem* button =
        uiAddButton(panel, makeButton(looks, {screen, [screen, text] { show(screen, text); }}), 0.1f, 0.856f);
    button->setScale(0.45f);
    return button;
}

bool HelpLayer::init() {
    if (!Layer::init()) return false;
    setModal(true);
    takeTouches(iTOUCH_HELP);
    return true;
}

void HelpLayer::beginAction() {
    uiDim(this);
    Node* adviser = add(Sprite::create(m_pAdviser),
                        {.z = kAdviserZOrder, .anchor = {0, 0}, .height = BMLayout::toUnits(kAdviserSize)});
    // Without her picture the text comes at once, since no movement would call for it.
    if (adviser == nullptr) return showText();
    // Her anchor is the lower left corner, so minus her own width puts her just outside the left
    // edge.
    adviser->setPositionX(-adviser->getBoundingBox().width);
    adviser->run(sequence(moveTo(0.5f, {0, 0}), call({this, &HelpLayer::showText})));
}

// A first pass makes the labels and adds up their heights, a second places them from the top down,
// as the column's size must be known first. With labels of 30 and 60 and a gap of 16 the column is
// 122 high; the first hangs from 122, the second from 76, and one gap is left below.
Ref<Node> HelpLayer::makePoints(float width) const {
    const float left = BMLayout::toUnits(kPointRoom);
    std::vector<Ref<Label>> points;
    float height = 0;
    for (const std::string& line : splitStr(m_oStrText, "\n")) {
        // Blank lines between paragraphs give no point.
        if (line.empty()) continue;
        points.push_back(Label::create(
            line,
            {.font = "Arial", .size = 26, .color = kOnBoard.value, .box = {width - left, 0}, .align = Align::Left}));
        height += points.back()->getHeight() + BMLayout::toUnits(kPointGap);
    }
    const auto column = Node::create();
    column->setContentSize({width, height});
    for (const Ref<Label>& point : points) {
        // The height of one line, so that the mark sits beside the first line: a label of 90 with
        // three lines has it 15 below its upper edge.
        const float line = point->getHeight() / static_cast<float>(point->getLines().size());
        column->add(Sprite::create("vista/point.png"), {.at = {left / 2, height - line / 2}});
        column->add(point, {.at = {left, height}, .anchor = {0, 1}});
        height -= point->getHeight() + BMLayout::toUnits(kPointGap);
    }
    return column;
}

void HelpLayer::showText() {
    loadPanels();
    const Ref<NineSlice> picture = NineSlice::create("tanchukuang02.png");
    const float width = BMLayout::toUnits(kPanelWidth);
    const Ref<Node> points = makePoints(kTextWidth * width);
    const float head = BMLayout::toUnits(kHead);
    const float foot = BMLayout::toUnits(kFoot);
    // Longer text than this share of the screen is scrolled further down instead of making the
    // panel grow.
    const Size room{kTextWidth * width, std::min(points->getHeight(), kMostText * getHeight())};
    const Size size{width, head + room.height + foot};
    if (picture != nullptr) {
        picture->setInsets({foot, foot, foot, head});
        picture->setContentSize(size);
    }
    Node* panel = add(Node::create(), {.z = kPanelZOrder, .anchor = {0.5f, 0.5f}});
    panel->setContentSize(size);
    panel->add(picture, {.at = panel->at(0.5f, 0.5f)});
    followReading(panel);
    // Turns pixels below the panel's upper edge into a share of its height: 40 units down in a
    // panel of 400 give 0.9.
    const auto down = [&](float pixels) { return 1 - BMLayout::toUnits(pixels) / size.height; };
    uiAddTitleSub(panel, findTitle(*getParent()), 0.5f, down(40));
    auto* buttons = panel->add(Menu::create({.priority = iTOUCH_HELP_BUTTONS}));
    MenuItem* close =
        buttons->add(MenuItem::create({.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"},
                                      {this, &HelpLayer::callClose}),
                     {.at = panel->at(0.93f, down(21))});
    nameThing(*close, Thing::CloseHelp);
    // One less than the layer's own priority, so that it hears a touch before the layer does.
    TapBeside::addTo(*this, {panel}, *close, iTOUCH_HELP - 1);
    const Point corner{(width - room.width) / 2, foot};
    if (points->getHeight() > room.height) {
        const auto view = ScrollView::create({.size = room, .container = points, .priority = iTOUCH_HELP_BUTTONS});
        panel->add(view, {.at = corner, .anchor = {0, 0}});
        view->scrollToTop();
        MoreBelow::addTo(*view);
    } else {
        panel->add(points, {.at = corner, .anchor = {0, 0}});
    }

    // The adviser looks over its lower edge.
    const float height = kAdviserHeight * getHeight() + size.height / 2;
    // It starts with its left edge on the screen's right edge, out of sight.
    panel->setPosition({getWidth() + width / 2, height});
    panel->run(moveTo(0.52f, {getWidth() / 2, height}));
}

void HelpLayer::callClose() {
    AudioMgr::sharedInstance().musicButtonClick();
    removeFromParent();
}

/*
 * Builds the frames that screens stand in: full pages, windows and scenes. Each builder adds its
 * parts from the ground up, then gives back the node on which the caller places contents by
 * fractions of its size. The look of an ordinary window comes from one table, read by size and
 * tone. Where no action for closing is named, the button closes the whole screen.
 */
#include "uikit/panels/Frames.h"

#include <array>

#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/panels/BackButton.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/WindowMedal.h"
#include "uikit/widgets/CardTaps.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/TapBeside.h"

namespace {

// The rows below follow the order of WindowSize, the pictures that of WindowTone, as both serve as
// bare indices. A new size or tone needs its entry at the same position: Tall with War reads row
// 3, picture 1, window/tall_war.png.
struct WindowLook {
    /// By its tone.
    std::array<const char*, 3> pictures;
    float titleHeight;
    Point close;
    float edge;
};
/// By its size.
constexpr WindowLook kWindows[] = {
    {{"tanchukuang01.png", "window/war.png", "window/gift.png"}, 0.815f, {0.91f, 0.856f}, 0.863f},
    {{"window/low.png", "window/low_war.png", "window/low_gift.png"}, 0.755f, {0.91f, 0.81f}, 0.819f},
    {{"tanchukuang02.png", "window/small_war.png", "window/small_gift.png"}, 0.904f, {0.93f, 0.95f}, 1},
    {{"window/tall.png", "window/tall_war.png", "window/tall_gift.png"}, 0.845f, {0.91f, 0.88f}, 0.8855f}};

/// Between a caption and its value.
constexpr float kButtonGap = 10;

MenuItem::Call orClose(const MenuItem::Call& act, Layer* screen) {
    return act ? act : MenuItem::Call(screen, [screen] { closeScreen(screen); });
}

// Without a board the screen itself comes back, so contents then use fractions of the whole
// screen. Otherwise the strip shortens the board from the top only, and its lower edge stays on
// the foot.
Node* addBoard(Layer* screen, const PageOptions& options) {
    if (options.board == Board::None) return screen;
    const bool isWhole = options.board == Board::Whole;
    const float head = kPageHead + (isWhole ? 0 : BMLayout::toUnits(kPageStrip));
    const float foot = BMLayout::toUnits(kPageFoot);
    const Size size{screen->getWidth(), screen->getHeight() - head - foot};
    Node* board = screen->add(Node::create(), {.at = {0, foot}});
    board->setContentSize(size);
    // Paper is calm by itself.
    if (options.ground != std::string_view(kPaperGround))
        board->add(NineSlice::create(isWhole ? "SecondUIBG/didi02.pvr.ccz" : "SecondUIBG/didi01.pvr.ccz", size),
                   {.at = board->at(0.5f, 0.5f)});
    return board;
}

/// As a fraction of the screen.
float getTitleHeight(const Node& screen) {
    return 1 - kPageTitleDown / screen.getHeight();
}

/// A long title stands further from the button that leads back.
void giveWay(Node& title, const MenuItem& back) {
    constexpr float kGap = 12;
    // The button reaches left of its position by its whole width, and the title is placed by its
    // middle. With the button at 640 and 100 wide, the title must end at 528: if it is 400 wide,
    // its middle moves from 360 to 328. A short title stays where it is.
    const float end = back.getPosition().x - back.getWidth() - kGap;
    const Point middle = title.getPosition();
    title.setPosition({std::min(middle.x, end - title.getWidth() / 2), middle.y});
}

void addHelp(Layer* screen, const MenuItem::Call& explain) {
    const auto help = makeButton({.normal = "SecondUIBtn/yuananniun.png", .pressedOpacity = 127}, explain);
    help->setAnchor({0, 0.5f});
    help->setScale(0.43f);
    uiAddButton(screen, help, 0.02f, getTitleHeight(*screen));
}

}  // namespace

Page uiAddPage(Layer* screen, const PageOptions& options) {
    uiAddSpBgFull(screen, options.ground);
    Node* board = addBoard(screen, options);
    followReading(screen);
    PanelTitle* title = uiAddTitleBig(screen, options.title);
    if (options.help != Text::None)
        addHelp(screen, {screen, [screen, text = options.help] { HelpLayer::show(screen, text); }});
    if (options.explain) addHelp(screen, options.explain);
    MenuItem* back = uiAddBack(screen, orClose(options.back, screen), options.leave);
    giveWay(*title, *back);
    CardTaps::addTo(*board);
    return {board, back};
}

Node* uiAddWholeBoard(Node* board) {
    const float foot = BMLayout::toUnits(kPageFoot);
    // Moved down by the foot and made higher by as much, it keeps its upper edge level with the
    // board's.
    Node* whole = board->add(Node::create(), {.at = {0, -foot}});
    whole->setContentSize({board->getWidth(), board->getHeight() + foot});
    whole->setClipping(true);
    return whole;
}

Point getTitleFoot(const Node& panel) {
    // Windows of all heights have the same head.
    constexpr float kOfWidth = 0.2475f;
    // Measured down from the top by the width, whatever the height: 178.2 on a panel 720 wide.
    return {panel.getWidth() / 2, panel.getHeight() - kOfWidth * panel.getWidth()};
}

PanelWindow uiAddWindow(Layer* screen, const WindowOptions& options) {
    const WindowLook& look = kWindows[static_cast<size_t>(options.size)];
    const MenuItemLooks close{.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"};
    uiDim(screen);
    Sprite* panel = uiAddPanel(screen, look.pictures[static_cast<size_t>(options.tone)]);
    followReading(panel);
    uiAddTitleSub(panel, options.title, 0.5f, look.titleHeight);
    MenuItem* button =
        uiAddButton(panel, makeButton(close, orClose(options.close, screen)), look.close.x, look.close.y);
    nameThing(*button, Thing::Close);
    const Ref<Sprite> emblem = options.emblem != nullptr ? Sprite::create(options.emblem) : nullptr;
    if (options.size == WindowSize::Small) {
        uiStandOnBox(panel, emblem);
    } else {
        uiAddMedal(panel, emblem, look.edge);
    }
    CardTaps::addTo(*panel);
    TapBeside::addTo(*screen, {panel, look.edge}, *button);
    return {panel, button};
}

float getStretch(float panelHeight, float screenHeight) {
    // Of the panel.
    constexpr float kMargins = 0.045f;
    // More would push the sides of a scene out of sight.
    constexpr float kMost = 1.14f;
    // A screen of 1080 over a panel of 980 is 1.102, and less the margins 1.057. A screen lower
    // than the panel still gives 1, so the panel never shrinks.
    return std::clamp(screenHeight / panelHeight - kMargins, 1.0f, kMost);
}

Node* uiAddSceneWindow(Layer* screen, std::string_view title, std::string_view scene) {
    constexpr Size kPanel{720, 980};
    const float stretch = getStretch(BMLayout::toUnits(kPanel.height), screen->getHeight());
    uiDim(screen);
    loadPanels();
    Node* panel = screen->add(Node::create(), {.at = screen->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    panel->setContentSize({BMLayout::toUnits(kPanel.width), stretch * BMLayout::toUnits(kPanel.height)});
    followReading(panel);
    // The scene is scaled alike both ways to keep its shape, while the panel grows in height only,
    // so distances across the panel don't change with the screen.
    panel->add(Sprite::create(scene), {.at = panel->at(0.5f, 0.5f), .scale = stretch});
    panel->add(makeSceneTitle(title, panel->getWidth()), {.at = panel->at(0.5f, 0.943f), .tag = PanelTitle::kTag});
    const MenuItemLooks close{.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"};
    MenuItem* button = uiAddButton(panel, makeButton(close, orClose({}, screen)), 0.947f, 0.9735f);
    nameThing(*button, Thing::Close);
    TapBeside::addTo(*screen, {panel}, *button);
    return panel;
}

Label* uiAddValue(Node* panel, std::string_view caption, std::string_view value, float x, float y, ValueLook look,
                  float column) {
    const float gap = BMLayout::toUnits(kButtonGap);
    Label* first = uiAddLbl(panel, caption, x, y, look.caption);
    // With a column the caption has to end before it: from 0.05 to 0.4 on a panel 720 wide it gets
    // 252 less the gap. Without one the column follows from where the caption really ends, so the
    // caption is made first: an end at 170 and a gap of 10 give 180 / 720 = 0.25.
    if (column > 0) {
        first->setMaxWidth((column - x) * panel->getWidth() - gap);
    } else {
        column = (first->getBoundingBox().right() + gap) / panel->getWidth();
    }
    Label* second = uiAddLbl(panel, value, column, y, look.value);
    second->setFont("Helvetica-Bold", second->getStyle().size);
    return second;
}

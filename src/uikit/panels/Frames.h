#pragma once

#include <string>

#include "engine/controls/MenuItem.h"
#include "localdb/Texts.h"
#include "uikit/TextLook.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/Buttons.h"

class Layer;

// The frames that screens have in common. Places are fractions of the panel's size, everywhere.
//
//     const Page page = uiAddPage(this, {.title = TranslateUI(Text::TownHall), .help = Text::HelpOnTownHall});
//     uiAddValue(page.board, TranslateUI(Text::CityBefore), city->getName(), 0.05f, 0.9f);
//     uiAddButton(page.board, TranslateUI(Text::Rename), 0.8f, 0.9f, {this, &HallMainLayer::callCityRename});

/// Where the contents of a full screen lie. Below the strip that tells a building's level the board is lower.
enum class Board : uint8_t { Whole, BelowStrip, None };

// In the pixels of pictures: what is free below a page's board, and the strip between title and board.
inline constexpr float kPageFoot = 20;
inline constexpr float kPageStrip = 180;

struct PageOptions {
    std::string title;
    /// What the adviser behind the question mark says, by its number; without one there is no such button.
    Text help{};
    /// Where that depends on the chosen tab, what the button does.
    MenuItem::Call explain = {};
    /// What the back button does instead of closing the screen.
    MenuItem::Call back = {};
    /// What that button says then, if it doesn't lead back.
    Text leave{};
    Board board = Board::Whole;
    /// The place that fills the page below its title. Its foot stands at the screen's, where few rows leave it free.
    const char* ground = kPaperGround;
};
struct Page {
    /// The screen itself where it has no board.
    Node* board;
    MenuItem* back;
};
/// What fills a board is cut off at the screen's foot, not at the board's. It stands behind all that comes later.
Node* uiAddWholeBoard(Node* board);
/// Fills the window: a place, the board on it and the title, and the buttons for back and help.
Page uiAddPage(Layer* screen, const PageOptions& options);

/// The colour of a window's head.
enum class WindowTone : uint8_t { Plain, War, Gift };

/// Low has room for a scene and a few lines, Small for a question, and Tall for a large scene above a decision. Places
/// are fractions of the window's own height.
enum class WindowSize : uint8_t { Full, Low, Small, Tall };

struct WindowOptions {
    std::string title;
    /// What it is about, on a medal above the title: the crown only for ranks. Null has none yet.
    const char* emblem = "emblem/scroll.png";
    WindowTone tone = WindowTone::Plain;
    /// What the close button does instead of closing the screen.
    MenuItem::Call close;
    WindowSize size = WindowSize::Full;
};
struct PanelWindow {
    Sprite* panel;
    MenuItem* close;
};
/// Dims what is there, and shows a panel with a title and a close button in the middle.
PanelWindow uiAddWindow(Layer* screen, const WindowOptions& options);
/// So many times its own height a panel before a scene takes on a screen, which phones leave more room on.
float getStretch(float panelHeight, float screenHeight);
/// A scene that fills the screen in place of a window, with a great title and a close button. What stands before it has
/// its places on the panel in its middle, whose height follows the screen's.
Node* uiAddSceneWindow(Layer* screen, std::string_view title, std::string_view scene);
/// In the middle of a window, right below its title: a scene that begins there hangs from it.
Point getTitleFoot(const Node& panel);

/// A caption with its value behind it, or at a column of its own. Gives back the value.
Label* uiAddValue(Node* panel, std::string_view caption, std::string_view value, float x, float y,
                  ValueLook look = kOnPanel, float column = 0);

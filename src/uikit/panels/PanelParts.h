#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/ResourceIcons.h"

class ColorLayer;

// What panels of all screens are built with. Places are fractions of the panel's size, everywhere.

/// The pictures of panels and rows lie on one sheet. Loading it again is harmless.
void loadPanels();

/// Where no other place is named, a full screen lies on bright parchment, for the dark letters of `kOnPanel`.
inline constexpr const char* kPaperGround = "SecondUIBG/dididi_tex.pvr.ccz";
/// The background of a full screen: a place, whose foot stands at the screen's, and above it the cloth for a title.
Node* uiAddSpBgFull(Node* screen, std::string_view place = kPaperGround);
/// The panel of half a screen.
Sprite* uiAddSpBgHalf(Node* screen);
/// A line across the panel.
Sprite* uiAddSpSpliter(Node* panel, float height);

/// Lets dusk fall on what is there while a window lies over it.
ColorLayer* uiDim(Node* screen);
/// A golden light on what is there so far, and a frame around the whole row: it is chosen, or the best choice.
void uiLightUp(Node* row);
/// A panel of the shared sheet in the middle of the screen.
Sprite* uiAddPanel(Node* screen, std::string_view picture);

/// A text that begins at the place and stays on the panel; null without panel.
Label* uiAddLbl(Node* panel, std::string_view text, float x, float y, Color color);
// On parchment: a caption, a value, and what is in danger or missing.
Label* uiAddCaption(Node* panel, std::string_view text, float x, float y);
Label* uiAddPlainText(Node* panel, std::string_view text, float x, float y);
Label* uiAddAlarm(Node* panel, std::string_view text, float x, float y);
/// An icon with a text behind it. The text's user data is the icon.
Label* uiAddSpIconText(Node* panel, IconType icon, std::string_view text, float x, float y);
/// Moves the second text behind the first one.
void putItRight(const Node* first, Node* second, float gap);
/// The rectangle scaled about its centre; its corner comes to whole units.
Rect rectToScale(const Rect& rect, float factor);

/// A button of two pictures; an opacity below 1 makes the pressed one paler.
Ref<MenuItem> uiAddMis(std::string_view normal, std::string_view pressed, float opacity = 1);

/// Greys a button out and switches it off; the other one undoes it.
void ashing(MenuItem* item);
void deashing(MenuItem* item);
void setUsable(MenuItem* item, bool isUsable);
/// A pale button looks as if it were off, but it hears touches, and tells why nothing comes of them.
void setPale(MenuItem& item, bool isPale);

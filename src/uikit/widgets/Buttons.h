#pragma once

#include <vector>

#include "engine/controls/MenuItem.h"

class Label;

// What the buttons of all screens have in common.

/// Clicks, then acts.
Ref<MenuItem> makeButton(const MenuItemLooks& looks, const MenuItem::Call& act);
/// Adds a button to those of the panel, at a fraction of its size.
MenuItem* uiAddButton(Node* panel, const Ref<MenuItem>& button, float x, float y);

/// How wide a button is: the pictures "tongyonganniusn.png" to "tongyonganniullln.png".
enum class ButtonSize : uint8_t { S, M, L, LL, LLL };
/// What a button is for, whatever it costs. A page has one main button, green and the widest: what one has come for.
/// The others act, in blue; those that refuse, close or lead back are quiet, and brown; what ends something, gives it
/// away or is bound to lose soldiers is grave, and red. What can't be done now is grey, and says why: see setPale.
enum class ButtonRank : uint8_t { Act, Main, Quiet, Grave };
/// The same for one with a caption.
MenuItem* uiAddButton(Node* panel, std::string_view caption, float x, float y, const MenuItem::Call& act,
                      ButtonSize size = ButtonSize::M, ButtonRank rank = ButtonRank::Act);
/// Changes the looks of a button of this size. Gives it back.
MenuItem* setRank(MenuItem* button, ButtonRank rank, ButtonSize size = ButtonSize::M);
/// Those in sight that one has come for, whatever they risk: nothing may lie over them.
std::vector<const Node*> findMainButtons();
/// The looks of a button.
MenuItemLooks looksOf(ButtonRank rank, ButtonSize size);

/// The button spends or ends something: only a tap on itself counts, none on the card around it. See CardTaps.
void setAimed(MenuItem& button);
bool isAimed(const MenuItem& button);

/// The button opens a page where the player decides: an arrow behind its words tells so. Gives it back.
MenuItem* leadOn(MenuItem* button);

/// Of a button's caption.
inline constexpr int kCaptionTag = 998'800;
/// Of the picture beside the caption.
inline constexpr int kButtonSignTag = 998'810;
/// Writes in the middle of a button, in the place of what stood there; smaller where the words are too long. The size
/// is for a screen of 768 x 1024.
Label* setCaption(MenuItem* button, std::string_view text, float size = 26);

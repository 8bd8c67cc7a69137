#pragma once

#include "engine/controls/EditBox.h"
#include "engine/visuals/NineSlice.h"

class Layer;
class Vista;

// What the screens have in common on which players log in and register.

/// The panel of those before a game: parchment, with a title and a button that closes the screen.
Node* addLoginPanel(Layer* screen, std::string_view title, bool isTall = false);
/// What a tall one begins with, and a word about it.
Vista* addLoginScene(Node* panel, std::string_view picture, std::string_view text);
/// Parchment between two rods, for what is signed or proclaimed.
Ref<NineSlice> createScroll(Size size);
/// Takes a name or a password. The height is a fraction of the panel's.
EditBox* addAccountBox(Node* panel, const EditBoxOptions& options, float height);

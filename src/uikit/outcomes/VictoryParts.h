#pragma once

#include <string_view>

#include "engine/render/Sprite.h"
#include "uikit/maps/WildLook.h"

// What victory and defeat are shown with.

/// Lies before whoever has won, behind a word, so high in the pixels of pictures. Its ends leave the screen.
Ref<Sprite> createRibbon(float height = 184);

/// Somebody leaps for joy, so high in the pixels of pictures; those beside him do it in turns.
void leapForJoy(Node& man, int place, float height);

/// Flames break out of a place's picture, if it is a camp that burns.
void setOnFire(Node* place, FieldLook land);

// Such words, for a screen that keeps them. What is added at -1 stands between their light and their letters.

Ref<Node> createVictoryWord(std::string_view word);
/// Its counterpart: the word in steel before a dark glow.
Ref<Node> createDefeatWord(std::string_view word);

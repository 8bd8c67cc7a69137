#pragma once

#include <string_view>

#include "engine/render/Sprite.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/HeroLook.h"

// What victory and defeat are shown with.

/// Whoever has won, as the number of his variant, stands below his flag. He is as high as told, ends at his belt, sits
/// by the middle of it, and passes his opacity on.
Ref<Node> createWinner(int hero, const Ref<Sprite>& flag, float height,
                       HeroLook::Mood mood = HeroLook::Mood::Triumphant);

/// Lies before him, behind a word. Its ends leave the screen.
Ref<Sprite> createRibbon();

/// Flames break out of a place's picture, if it is a camp that burns.
void setOnFire(Node* place, FieldLook land);

// Such words, for a screen that keeps them. What is added at -1 stands between their light and their letters.

Ref<Node> createVictoryWord(std::string_view word);
/// Its counterpart: the word in steel before a dark glow.
Ref<Node> createDefeatWord(std::string_view word);

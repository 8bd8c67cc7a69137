#pragma once

#include <string_view>

#include "engine/scene/Layer.h"

// The screens by the names of their classes, so that they can open one another without knowing each other.

using ScreenMaker = Ref<Layer> (*)();
void registerScreen(std::string_view name, ScreenMaker maker);
/// registerScreen<LoadingPicLayer>("LoadingPicLayer")
template <class Screen>
void registerScreen(std::string_view name) {
    registerScreen(name, [] { return Ref<Layer>(Screen::create()); });
}

/// Null when there is no screen of this name, or when it refuses.
Ref<Layer> makeScreen(std::string_view name);
/// A new scene that holds the screen takes the place of the running one. False, and nothing changes, when there is none
/// of this name, or when it refuses.
bool showRoot(std::string_view name);
/// What comes before a game: the server list, or the platform's login where the build uses that.
bool showLoginScene();

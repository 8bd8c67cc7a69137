#pragma once

#include <string_view>

#include "engine/core/Callback.h"
#include "engine/scene/Layer.h"
#include "model/faces/Faces.h"
#include "uikit/ScreenSlides.h"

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
/// The same, as one of its faces: makeScreen<MarketFace>("MarketMainLayer"). The holder keeps the screen alive.
template <class Face>
Face* makeScreen(std::string_view name, Ref<Layer>& holder) {
    holder = makeScreen(name);
    return dynamic_cast<Face*>(holder.get());
}

/// How a screen opens over the others.
struct ScreenOptions {
    /// What it shows: its user data.
    Ref<Object> data = nullptr;
    /// Where it goes; the root layer when it isn't given.
    Node* in = nullptr;
    int z = 0;
    int tag = Node::kNoTag;
    /// The side that it slides in from, and out to.
    ExitDirection slide = ExitDirection::None;
    /// Hears no touches while the screen is open.
    Node* rests = nullptr;
    /// What lies beside it isn't drawn while it is open.
    bool covers = false;
    /// Runs when the screen has gone.
    Callback<> closed = {};
};

/// Makes a screen and opens it. Null when it isn't there or refuses; then nothing was switched off.
///
///     openScreen("MarketMainLayer", {.data = building, .z = 2, .tag = 110000001, .rests = this});
Node* openScreen(std::string_view name, const ScreenOptions& options = {});
/// Opens one that is made already.
Node* openScreen(const Ref<Layer>& screen, const ScreenOptions& options = {});
/// Closes an open screen and undoes all that opening it did. A second call changes nothing.
void closeScreen(Node* screen);

/// A new scene that holds the screen takes the place of the running one. False, and nothing changes, when there is none
/// of this name, or when it refuses.
bool showRoot(std::string_view name);
/// What comes before a game: the server list, or the platform's login where the build uses that.
bool showLoginScene();

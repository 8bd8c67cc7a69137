#pragma once

#include "engine/controls/EditBox.h"
#include "engine/visuals/NineSlice.h"

class Layer;

// What the screens have in common on which players log in and register.

/// What the fields before the castle stand on: dark glass, or parchment where something is signed.
enum class GateSheet : uint8_t { Glass, Parchment };
/// A lord before his castle, and below him a sheet for the fields: up to this height of the panel, where it begins with
/// a word about the screen. The title may be empty.
Node* addLoginGate(Layer* screen, std::string_view title, std::string_view text, float height,
                   GateSheet sheet = GateSheet::Glass);
/// Parchment between two rods, for what is signed or proclaimed.
Ref<NineSlice> createScroll(Size size);
/// Takes a name or a password. The height is a fraction of the panel's.
EditBox* addAccountBox(Node* panel, const EditBoxOptions& options, float height, GateSheet sheet = GateSheet::Glass);

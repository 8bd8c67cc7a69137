#pragma once

#include <cstdint>

/// What layers learn of the on-screen keyboard.
struct KeyboardNotice {
    /// In units, from the lower edge of the window.
    float height = 0;
    /// How long the keyboard takes to come or go.
    float seconds = 0;
};

enum class KeyboardPhase : uint8_t { WillShow, WillHide, HasHidden };

/// Tells all layers on stage.
void notifyKeyboard(KeyboardPhase phase, const KeyboardNotice& notice = {});

#pragma once

#include "engine/controls/MenuItem.h"

class Layer;
enum class Text : int;

/// The button that leads back, at the same place of all screens. It says something else where it doesn't lead back.
MenuItem* uiAddBack(Layer* screen, const MenuItem::Call& act, Text leave = {});

#pragma once

/// Makes the screens that send troops out known by their names.
void registerActionScreens();

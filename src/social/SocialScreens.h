#pragma once

/// Makes the screens about other players known by their names.
void registerSocialScreens();

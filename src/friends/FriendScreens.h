#pragma once

/// Makes the screens of this folder known by their names.
void registerFriendScreens();

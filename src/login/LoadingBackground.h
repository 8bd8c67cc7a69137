#pragma once

#include <string_view>

#include "engine/render/Sprite.h"

// What the scenes before the game share.

/// Keeps the animated logo title loaded where the build shows it.
class LogoTitle {
public:
    LogoTitle();
    ~LogoTitle();
    LogoTitle(const LogoTitle&) = delete;
    LogoTitle& operator=(const LogoTitle&) = delete;

private:
    bool m_bLoaded;
};

/// The painted land behind these scenes, as large as each screen needs it, and in the middle of the window.
Sprite* addTitlePicture(Node& screen);
/// The same with the game's name.
Sprite* addLoadingBackground(Node& screen);
/// Twelve pictures of a sheet that go round without end.
void addLoop(Node& background, std::string_view sheet, const Place& place);
void addVersionLabel(Node& screen);

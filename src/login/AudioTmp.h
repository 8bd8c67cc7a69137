#pragma once

#include "engine/core/Ref.h"

/// The sounds of the screens before a game, which come before all others are loaded.
class AudioTmp final : public Object {
public:
    static Ref<AudioTmp> create();
    bool init();

    void musicBgLogin();

private:
    bool m_bBgMusicOn = false;
};

/*
 * Reads the music setting once, in init(), which also turns both volumes full up; musicBgLogin()
 * goes by that reading.
 */
#include "login/AudioTmp.h"

#include "engine/sound/Sound.h"
#include "localdb/Settings.h"

Ref<AudioTmp> AudioTmp::create() {
    return make<AudioTmp>();
}

bool AudioTmp::init() {
    m_bBgMusicOn = Settings::sharedInstance().getBoolForKey("isBgMusicOn");
    sound().setMusicVolume(1);
    sound().setEffectsVolume(1);
    return true;
}

void AudioTmp::musicBgLogin() {
    if (m_bBgMusicOn) sound().playMusic("bg_view_login.mp3");
}

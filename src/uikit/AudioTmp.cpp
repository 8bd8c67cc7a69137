/*
 * Plays the login music and the button click without AudioMgr, whose constructor preloads nearly
 * every sound. The switches are read once in init(), so a later change doesn't reach an object
 * already made.
 */
#include "uikit/AudioTmp.h"

#include "engine/sound/Sound.h"
#include "localdb/Settings.h"

Ref<AudioTmp> AudioTmp::create() {
    return make<AudioTmp>();
}

bool AudioTmp::init() {
    m_bBgMusicOn = Settings::sharedInstance().getBoolForKey("isBgMusicOn");
    m_bFgEffectOn = Settings::sharedInstance().getBoolForKey("isFgEffectOn");
    sound().setMusicVolume(1);
    sound().setEffectsVolume(1);
    return true;
}

void AudioTmp::musicBgLogin() {
    if (m_bBgMusicOn) sound().playMusic("bg_view_login.mp3");
}

void AudioTmp::musicButtonClick() {
    if (m_bFgEffectOn) sound().playEffect("fg_button_click.mp3");
}

/*
 * Puts the two switches of the player between the game and the sound engine. The constructor reads
 * them from the settings and preloads the sounds; each later request passes through
 * controlledPlayBgMusic() or controlledPlayFgMusic(), which drop it when their switch is off.
 * Dropped music isn't remembered, so funcRecoveryMusicBg() works out from the root layer what
 * should play.
 */
#include "uikit/AudioMgr.h"

#include "base/BMLog.h"
#include "base/SceneTable.h"
#include "engine/scene/Stage.h"
#include "engine/sound/Sound.h"
#include "localdb/Settings.h"

namespace {

constexpr const char* kMusicSwitch = "isBgMusicOn";
constexpr const char* kEffectSwitch = "isFgEffectOn";

}  // namespace

AudioMgr& AudioMgr::sharedInstance() {
    static auto* manager = new AudioMgr;
    return *manager;
}

AudioMgr::AudioMgr()
    : m_bBgMusicOn(Settings::sharedInstance().getBoolForKey(kMusicSwitch)),
      m_bFgEffectOn(Settings::sharedInstance().getBoolForKey(kEffectSwitch)) {
    sound().setMusicVolume(1);
    sound().setEffectsVolume(1);
#define PRELOAD_MUSIC(function, file) sound().preloadMusic(file);
#define PRELOAD_EFFECT(function, file) sound().preloadEffect(file);
    // The same tables that declare the methods in the header are read here for their files alone.
    // RARE_EFFECTS_OF_THE_GAME isn't among them, so those two aren't preloaded.
    MUSIC_OF_THE_GAME(PRELOAD_MUSIC)
    EFFECTS_OF_THE_GAME(PRELOAD_EFFECT)
#undef PRELOAD_MUSIC
#undef PRELOAD_EFFECT
}

void AudioMgr::controlledPlayBgMusic(const std::string& file) {
    if (m_bBgMusicOn) sound().playMusic(file);
}

void AudioMgr::controlledPlayFgMusic(const std::string& file) {
    if (m_bFgEffectOn) sound().playEffect(file);
}

void AudioMgr::stopAllEffects() {
    sound().stopAllEffects();
}

void AudioMgr::stopPlayingBgMusic(bool release) {
    sound().stopMusic(release);
}

void AudioMgr::switchBgMusic(bool on) {
    if (on == m_bBgMusicOn) return;
    // Must be set before funcRecoveryMusicBg(), whose music goes through controlledPlayBgMusic()
    // and would be dropped while the flag is still false.
    m_bBgMusicOn = on;
    if (on) {
        funcRecoveryMusicBg();
    } else {
        stopPlayingBgMusic(false);
    }
    Settings::sharedInstance().setValueForKey(on ? "1" : "0", kMusicSwitch);
}

void AudioMgr::switchFgEffect(bool on) {
    if (on == m_bFgEffectOn) return;
    // Counts for effects asked for from now on; those that already sound aren't stopped.
    m_bFgEffectOn = on;
    Settings::sharedInstance().setValueForKey(on ? "1" : "0", kEffectSwitch);
}

void funcRecoveryMusicBg() {
    LOG_DEBUG("begin");
    AudioMgr& audio = AudioMgr::sharedInstance();
    const auto play = [&audio](void (AudioMgr::*music)()) {
        // Effects begun in the scene before would otherwise sound on over the new music.
        audio.stopAllEffects();
        (audio.*music)();
    };
    const Node* root = stage().getRootLayer();
    switch (root != nullptr ? root->getTag() : Node::kNoTag) {
        case iTAG_LAYER_INNER_CITY:
            play(&AudioMgr::musicBgInner);
            break;
        case iTAG_LAYER_OUTER_CITY:
            play(&AudioMgr::musicBgWild);
            break;
        case iTAG_LAYER_BATTLE_MAP:
            play(&AudioMgr::musicBgBattle);
            break;
        case iTAG_LAYER_WORLD_MAP:
            play(&AudioMgr::musicBgWorld);
            break;
        case iTAG_LAYER_PROLOGUE:
            audio.stopPlayingBgMusic(false);
            break;
        default:
            // A root with none of these tags leaves the music as it is.
            break;
    }
    LOG_DEBUG("end");
}

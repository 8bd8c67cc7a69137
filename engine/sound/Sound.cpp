/*
 * Plays looping music and one-shot effects through SDL_mixer. The device opens at the first
 * preload or play; pausing, stopping and setting volumes never open it. Device owns the loaded
 * sounds, so close() frees them with it, while the volumes outlive it and are applied again when
 * it next opens.
 */
#include "engine/sound/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <string>
#include <utility>

#include "engine/core/Closer.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace {

constexpr int kRate = 44100;
constexpr int kSamplesAtOnce = 2048;
constexpr int kEffectsAtOnce = 32;

/// Sounds by the names of their files, loaded when they are first asked for.
template <class T, T* (*load)(SDL_RWops* source, int closes), auto close>
class Store {
public:
    /// Null when there is no such file, or it is broken.
    T* find(std::string_view file) {
        const auto found = m_mapSounds.find(file);
        if (found != m_mapSounds.end()) return found->second.get();
        const std::string path = files().find(file);
        SDL_RWops* source = path.empty() ? nullptr : SDL_RWFromFile(path.c_str(), "rb");
        // The 1 lets the loader close the source, also when loading fails. A failure isn't stored,
        // so the next request for the file tries again.
        T* sound = source != nullptr ? load(source, 1) : nullptr;
        if (sound != nullptr) m_mapSounds.emplace(file, sound);
        return sound;
    }
    // Finds the sound by its address. Null matches nothing, since find() stores no null.
    void drop(const T* sound) {
        std::erase_if(m_mapSounds, [sound](const auto& entry) { return entry.second.get() == sound; });
    }

private:
    std::map<std::string, std::unique_ptr<T, Closer<close>>, std::less<>> m_mapSounds;
};

// With MIX_MAX_VOLUME at 128, 0.5 becomes 64, and 1.7 is cut to 1 and gives 128.
int toVolume(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

}  // namespace

struct Sound::Device {
    Device() { Mix_AllocateChannels(kEffectsAtOnce); }
    // The stores are emptied by hand because members are destroyed only after this body, and
    // sounds have to be freed before Mix_CloseAudio().
    ~Device() {
        Mix_HaltMusic();
        Mix_HaltChannel(-1);
        m_oMusic = {};
        m_oEffects = {};
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;

    Store<Mix_Music, Mix_LoadMUS_RW, Mix_FreeMusic> m_oMusic;
    Store<Mix_Chunk, Mix_LoadWAV_RW, Mix_FreeChunk> m_oEffects;
    const Mix_Music* m_pPlaying = nullptr;
};

Sound& sound() {
    static auto* sound = new Sound;
    return *sound;
}

Sound::Sound() = default;
Sound::~Sound() = default;

Sound::Device* Sound::device() {
    // The flag is set before the attempt, so a failure is neither repeated nor logged again until
    // close() resets it.
    if (std::exchange(m_bHasLooked, true)) return m_pDevice.get();
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        if (Mix_OpenAudio(kRate, MIX_DEFAULT_FORMAT, 2, kSamplesAtOnce) == 0) {
            m_pDevice = std::make_unique<Device>();
            // The setters reach the mixer only once m_pDevice is set, so volumes chosen earlier
            // take effect here.
            setMusicVolume(m_fMusicVolume);
            setEffectsVolume(m_fEffectsVolume);
            return m_pDevice.get();
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    engineWarning("No sound: {}", SDL_GetError());
    return nullptr;
}

void Sound::preloadMusic(std::string_view file) {
    if (Device* device = this->device()) device->m_oMusic.find(file);
}

void Sound::playMusic(std::string_view file) {
    Device* device = this->device();
    if (device == nullptr) return;
    // The old music stops even when the new file is missing; then there is silence.
    Mix_HaltMusic();
    Mix_Music* music = device->m_oMusic.find(file);
    device->m_pPlaying = music;
    if (music != nullptr) Mix_PlayMusic(music, -1);
}

void Sound::pauseMusic() {
    if (m_pDevice != nullptr) Mix_PauseMusic();
}

void Sound::resumeMusic() {
    if (m_pDevice != nullptr) Mix_ResumeMusic();
}

void Sound::stopMusic(bool dropsData) {
    if (m_pDevice == nullptr) return;
    Mix_HaltMusic();
    // Without dropsData, m_pPlaying stays, so a later call can still free that music.
    if (dropsData) m_pDevice->m_oMusic.drop(std::exchange(m_pDevice->m_pPlaying, nullptr));
}

void Sound::setMusicVolume(float volume) {
    m_fMusicVolume = volume;
    if (m_pDevice != nullptr) Mix_VolumeMusic(toVolume(volume));
}

void Sound::preloadEffect(std::string_view file) {
    if (Device* device = this->device()) device->m_oEffects.find(file);
}

void Sound::playEffect(std::string_view file) {
    Device* device = this->device();
    Mix_Chunk* effect = device != nullptr ? device->m_oEffects.find(file) : nullptr;
    // -1 takes the first free channel; while all 32 are busy, the effect is left out.
    if (effect != nullptr) Mix_PlayChannel(-1, effect, 0);
}

void Sound::pauseAllEffects() {
    if (m_pDevice != nullptr) Mix_Pause(-1);
}

void Sound::resumeAllEffects() {
    if (m_pDevice != nullptr) Mix_Resume(-1);
}

void Sound::stopAllEffects() {
    if (m_pDevice != nullptr) Mix_HaltChannel(-1);
}

void Sound::setEffectsVolume(float volume) {
    m_fEffectsVolume = volume;
    if (m_pDevice != nullptr) Mix_Volume(-1, toVolume(volume));
}

void Sound::close() {
    m_pDevice = nullptr;
    m_bHasLooked = false;
}

#pragma once

#include <memory>
#include <string_view>

/// One piece of music that plays over and over, and effects that play once, by the names of their files. What is
/// missing, be it a file or the device, is silent.
class Sound {
public:
    Sound();
    ~Sound();

    void preloadMusic(std::string_view file);
    /// Replaces the music that plays.
    void playMusic(std::string_view file);
    void pauseMusic();
    /// Nothing happens unless it was paused.
    void resumeMusic();
    void stopMusic(bool dropsData = false);
    /// From 0 to 1, as for the effects.
    void setMusicVolume(float volume);

    void preloadEffect(std::string_view file);
    void playEffect(std::string_view file);
    /// Those that play now; one that starts later is heard.
    void pauseAllEffects();
    void resumeAllEffects();
    void stopAllEffects();
    void setEffectsVolume(float volume);

    /// Stops everything and lets go of the device. The next sound opens it again.
    void close();

private:
    struct Device;

    /// Null when there is none. Looked for once.
    Device* device();

    std::unique_ptr<Device> m_pDevice;
    bool m_bHasLooked = false;
    float m_fMusicVolume = 1;
    float m_fEffectsVolume = 1;
};

Sound& sound();

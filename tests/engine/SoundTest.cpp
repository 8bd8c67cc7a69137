/*
 * Checks the engine's sound through the state that SDL_mixer reports: which music plays or is
 * paused, how many channels are busy and how loud they are. The fixture chooses SDL's dummy driver
 * and writes two files of silence to a temporary folder, which serves as the package root. The
 * driver is named after the stage has opened but before the first call to sound(), and the last
 * test names another one in its body, so the device has to be opened on first use.
 */
#include "engine/sound/Sound.h"

#include <SDL_mixer.h>

#include <cstdlib>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "tests/TestFolder.h"
#include "tests/engine/StageTest.h"

namespace {

/// Sounds on a device that nobody hears.
class SoundTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        files().setPackageRoot(m_oFolder.path());
        for (const char* name : {"a.mp3", "b.mp3"}) files().write(m_oFolder / name, tone());
    }
    void TearDown() override {
        StageTest::TearDown();
        unsetenv("SDL_AUDIODRIVER");
        files().setPackageRoot("");
    }

    /// Ten seconds of nothing.
    static std::string tone() {
        // The length is given because the bytes contain zeros, at the first of which the string
        // would otherwise end. The files hold this data under names ending in .mp3, so playing
        // cannot depend on the ending.
        std::string bytes(
            "RIFF\xa4\x3e\1\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x40\x1f\0\0\1\0\x08\0data\x80\x38\1\0", 44);
        return bytes + std::string(80'000, '\x80');
    }

    const TestFolder m_oFolder;
};

}  // namespace

TEST_F(SoundTest, OnePieceOfMusicPlaysAndOnlyAPausedOneIsResumed) {
    sound().playMusic("a.mp3");
    EXPECT_EQ(Mix_PlayingMusic(), 1);
    sound().pauseMusic();
    EXPECT_EQ(Mix_PausedMusic(), 1);
    // New music starts unpaused even though the piece before it was paused.
    sound().playMusic("b.mp3");
    EXPECT_EQ(Mix_PausedMusic(), 0);
    sound().stopMusic();
    sound().resumeMusic();
    EXPECT_EQ(Mix_PlayingMusic(), 0);
    sound().playMusic("b.mp3");
    // A file that cannot be found still ends the music that was playing.
    sound().playMusic("missing.mp3");
    EXPECT_EQ(Mix_PlayingMusic(), 0);
}

TEST_F(SoundTest, StoppedMusicKeepsItsDataUnlessItIsDropped) {
    sound().playMusic("a.mp3");
    sound().preloadMusic("b.mp3");
    // With the files gone, whatever still plays comes from memory: "a.mp3" from having been
    // played, "b.mp3" from the preload. stopMusic(true) drops the data of the current piece only,
    // so "b.mp3" still plays at the end.
    std::filesystem::remove_all(m_oFolder.path());
    sound().stopMusic();
    sound().playMusic("a.mp3");
    EXPECT_EQ(Mix_PlayingMusic(), 1);
    sound().stopMusic(true);
    sound().playMusic("a.mp3");
    EXPECT_EQ(Mix_PlayingMusic(), 0);
    sound().playMusic("b.mp3");
    EXPECT_EQ(Mix_PlayingMusic(), 1);
}

TEST_F(SoundTest, AnEffectThatStartsAfterAPauseIsHeard) {
    // SDL_mixer begins with 8 channels, so 20 effects at once need more to be allocated. The
    // missing file takes none.
    for (int i = 0; i < 20; ++i) sound().playEffect("a.mp3");
    sound().playEffect("missing.mp3");
    EXPECT_EQ(Mix_Playing(-1), 20);
    sound().pauseAllEffects();
    sound().playEffect("b.mp3");
    // Mix_Playing() counts paused channels too: 20 paused and one that is heard.
    EXPECT_EQ(Mix_Playing(-1), 21);
    EXPECT_EQ(Mix_Paused(-1), 20);
    sound().resumeAllEffects();
    EXPECT_EQ(Mix_Paused(-1), 0);
    sound().stopAllEffects();
    EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST_F(SoundTest, VolumesHoldForWhatComesLater) {
    sound().setMusicVolume(0.5f);
    // 7 is limited to full volume. Reading channel 31 also requires at least 32 channels; the -1
    // asks for the volume without changing it.
    sound().setEffectsVolume(7);
    sound().playMusic("a.mp3");
    EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME / 2);
    EXPECT_EQ(Mix_Volume(31, -1), MIX_MAX_VOLUME);
    sound().setMusicVolume(1);
    EXPECT_EQ(Mix_VolumeMusic(-1), MIX_MAX_VOLUME);
}

TEST_F(SoundTest, WithoutADeviceAllIsSilent) {
    setenv("SDL_AUDIODRIVER", "there is no such driver", 1);
    int lines = 0;
    setEngineLog([&lines](LogLevel, const std::string&) { ++lines; });
    for (int i = 0; i < 3; ++i) {
        sound().playMusic("a.mp3");
        sound().playEffect("a.mp3");
        sound().pauseMusic();
        sound().resumeMusic();
        sound().stopMusic(true);
        sound().pauseAllEffects();
        sound().stopAllEffects();
        sound().setMusicVolume(1);
    }
    // The handler refers to a local variable, so it has to go before the test returns. The 24
    // calls may log a single line between them.
    setEngineLog(nullptr);
    EXPECT_EQ(lines, 1);
}

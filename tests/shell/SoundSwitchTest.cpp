/*
 * Switches music and effects on and off and asks the SDL mixer itself what is playing. The fixture
 * starts the client in the inner city with both switches off, so a test hears only what it
 * switches on. From there the tests go through the switches, the way to the background and back,
 * and the close of a battle screen.
 */
#include <SDL_mixer.h>

#include "base/SceneTable.h"
#include "localdb/Settings.h"
#include "shell/LaunchTest.h"
#include "uikit/AudioMgr.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Screens.h"

namespace {

class SoundSwitchTest : public LaunchTest {
protected:
    void SetUp() override {
        LaunchTest::SetUp();
        start();
        stage().getRootLayer()->setTag(iTAG_LAYER_INNER_CITY);
        audio().switchBgMusic(false);
        audio().switchFgEffect(false);
    }
    static AudioMgr& audio() { return AudioMgr::sharedInstance(); }
};

}  // namespace

TEST_F(SoundSwitchTest, PlaysWhatIsSwitchedOn) {
    audio().musicBgWild();
    audio().musicGetCoins();
    EXPECT_EQ(Mix_PlayingMusic(), 0);
    EXPECT_EQ(Mix_Playing(-1), 0);

    audio().switchBgMusic(true);
    // Switching on is enough: the music starts without being asked for again.
    EXPECT_EQ(Mix_PlayingMusic(), 1);
    EXPECT_TRUE(Settings::sharedInstance().getBoolForKey("isBgMusicOn"));
    audio().switchBgMusic(false);
    EXPECT_EQ(Mix_PlayingMusic(), 0);

    audio().switchFgEffect(true);
    audio().musicGetCoins();
    audio().switchFgEffect(false);
    // An effect that has begun plays to its end, so one channel is still busy after the switch
    // went off.
    EXPECT_EQ(Mix_Playing(-1), 1);
    EXPECT_FALSE(Settings::sharedInstance().getBoolForKey("isFgEffectOn"));
}

TEST_F(SoundSwitchTest, SoundsRestWhileTheClientIsAway) {
    audio().switchBgMusic(true);
    stage().enterBackground();
    EXPECT_EQ(Mix_PausedMusic(), 1);
    stage().enterForeground();
    EXPECT_EQ(Mix_PausedMusic(), 0);

    // Switched off while it was away, for example by another program that changed the settings. An effect that rested
    // keeps no place from others.
    audio().switchFgEffect(true);
    audio().musicGetCoins();
    stage().enterBackground();
    EXPECT_EQ(Mix_Paused(-1), 1);
    // Written past AudioMgr, so the return to the foreground has to read the setting again.
    Settings::sharedInstance().setValueForKey("0", "isBgMusicOn");
    stage().enterForeground();
    EXPECT_EQ(Mix_PausedMusic(), 1);
    EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST_F(SoundSwitchTest, WhatFollowsABattleIsHeard) {
    audio().switchFgEffect(true);
    openScreen("BattleRepLayer", ReplayOrder(), {.closed = {stage().getRootLayer(), [] { audio().musicGetCoins(); }}});
    m_oRobot.tap("Back");
    EXPECT_EQ(Mix_Playing(-1), 1);
}

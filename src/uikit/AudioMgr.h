#pragma once

#include <string>

// Every sound of the game: the function that plays it, and its file.
#define MUSIC_OF_THE_GAME(ROW)                          \
    ROW(musicBgInner, "bg_map_1st.mp3")                 \
    ROW(musicBgWild, "bg_map_2nd.mp3")                  \
    ROW(musicBgBattle, "bg_map_3rd.mp3")                \
    ROW(musicBgWorld, "bg_map_4th.mp3")                 \
    ROW(musicBgReplay, "bg_view_replay.mp3")            \
    ROW(musicBgCopyOutline, "bg_view_copy_outline.mp3") \
    ROW(musicBgCopyItem, "bg_view_copy_item.mp3")       \
    ROW(musicBgVillage, "bg_view_village.mp3")          \
    ROW(musicBgIntroduce, "bg_view_introduce.mp3")      \
    ROW(musicBgHighmarch, "bg_view_high_march.mp3")
#define EFFECTS_OF_THE_GAME(ROW)                      \
    ROW(musicButtonClick, "fg_button_click.mp3")      \
    ROW(musicBattleFailed, "fg_battle_lose.mp3")      \
    ROW(musicBattleWin, "fg_battle_win.mp3")          \
    ROW(musicRoleLevelUp, "fg_upgrade_role.mp3")      \
    ROW(musicHeroLevelUp, "fg_upgrade_hero.mp3")      \
    ROW(musicSkillLevelUp, "fg_upgrade_skill.mp3")    \
    ROW(musicBuildLevelUp, "fg_upgrade_build.mp3")    \
    ROW(musicMoreStarSuccess, "fg_more_star_suc.mp3") \
    ROW(musicMoreStarFailed, "fg_more_star_fail.mp3") \
    ROW(musicFarm, "fg_farmland.mp3")                 \
    ROW(musicMarket, "fg_market.mp3")                 \
    ROW(musicCardCollide, "fg_card_collide.mp3")      \
    ROW(musicSwordCollide, "fg_sword_collide.mp3")    \
    ROW(musicGetCoins, "fg_get_coins.mp3")            \
    ROW(musicShots, "fg_shots.mp3")                   \
    ROW(musicFallen, "fg_fallen.mp3")                 \
    ROW(musicFlight, "fg_flight.mp3")                 \
    ROW(musicCheer, "fg_cheer.mp3")                   \
    ROW(musicJeer, "fg_jeer.mp3")                     \
    ROW(musicDrumRoll, "fg_drum_roll.mp3")            \
    ROW(musicHeroJoins, "fg_hero_joins.mp3")          \
    ROW(musicTroopReady, "fg_troop_ready.mp3")        \
    ROW(musicResearchDone, "fg_research_done.mp3")    \
    ROW(musicWonderWon, "fg_wonder_won.mp3")          \
    ROW(musicLaughter, "fg_laughter.mp3")             \
    ROW(musicGrumble, "fg_grumble.mp3")               \
    ROW(musicBirds, "fg_birds.mp3")                   \
    ROW(musicBleat, "fg_bleat.mp3")                   \
    ROW(musicMeow, "fg_meow.mp3")                     \
    ROW(musicSplash, "fg_splash.mp3")
#define RARE_EFFECTS_OF_THE_GAME(ROW)                   \
    ROW(musicWeaponAdv, "zhuangbei_yinxiao_jinjie.mp3") \
    ROW(musicWeaponStreng, "zhuangbei_yinxiao_qianghua.mp3")

/// Plays the sounds of the game as far as the player has them switched on.
class AudioMgr {
public:
    /// Made by the loading scene: its sounds are loaded then.
    static AudioMgr& sharedInstance();

#define MUSIC(function, file)        \
    void function() {                \
        controlledPlayBgMusic(file); \
    }
#define EFFECT(function, file)       \
    void function() {                \
        controlledPlayFgMusic(file); \
    }
    MUSIC_OF_THE_GAME(MUSIC)
    EFFECTS_OF_THE_GAME(EFFECT)
    RARE_EFFECTS_OF_THE_GAME(EFFECT)
#undef MUSIC
#undef EFFECT

    /// Looped, in the place of the music that plays.
    void controlledPlayBgMusic(const std::string& file);
    void controlledPlayFgMusic(const std::string& file);
    void stopAllEffects();
    /// Can also let go of the music's data.
    void stopPlayingBgMusic(bool release);

    bool getBgMusicOn() const {
        return m_bBgMusicOn;
    }
    bool getFgEffectOn() const {
        return m_bFgEffectOn;
    }
    /// Both are kept at once. Switched on, the music of the current scene begins.
    void switchBgMusic(bool on);
    void switchFgEffect(bool on);

private:
    AudioMgr();

    bool m_bBgMusicOn;
    bool m_bFgEffectOn;
};

/// Begins the music that belongs to the current root layer.
void funcRecoveryMusicBg();

#pragma once

#include <string>

#include "engine/scene/Layer.h"

class Label;
class SpacingText;
class Sprite;

/// Somebody speaks in the prologue, letter by letter.
class ProlusionTalk final : public Layer {
public:
    /// The player, before the battle.
    static Ref<ProlusionTalk> createPlayers() { return make<ProlusionTalk>(true); }
    /// The adviser, after it.
    static Ref<ProlusionTalk> createAdvisers() { return make<ProlusionTalk>(false); }
    bool init(bool isPlayer);
    /// Shows the rest at once. False when all of it is there.
    bool finish();

private:
    void showPlayer();
    void showAdviser();
    /// He has saved the flag, and comes along.
    void addBoy();
    void addSpeaker(const char* picture);
    /// At a blow.
    void flinch();
    /// Below the speaker, where the scene sinks into the dark.
    void write(const std::string& speaker, const std::string& text);
    void showNextLetter();

    Sprite* m_pSpeaker = nullptr;
    SpacingText* m_pSubtitle = nullptr;
    int m_iLetters = 0;
};

#pragma once

#include <string>

#include "engine/scene/Layer.h"

class SpacingText;

/// Somebody speaks in the prologue, letter by letter.
class ProlusionTalk final : public Layer {
public:
    /// The player, before the battle.
    static Ref<ProlusionTalk> createPlayers() { return make<ProlusionTalk>(true); }
    /// The adviser, after it.
    static Ref<ProlusionTalk> createAdvisers() { return make<ProlusionTalk>(false); }
    bool init(bool isPlayer);

private:
    struct Speech {
        std::string name;
        std::string text;
        Color color;
    };
    void showPlayer();
    void showAdviser();
    /// On a plate of this size, from its top.
    void write(Node& plate, const Speech& speech);
    void showNextLetter();

    SpacingText* m_pSubtitle = nullptr;
    int m_iLetters = 0;
};

#pragma once

#include "replay/BattleField.h"

class BaseSkill;
class HeroCut;
struct Arrival;

/// Tells above the field what happens there. Places are those of the window.
class Herald final : public Node {
public:
    struct Options {
        BattleSide own;
        /// Of the words, up in the sky, as a share of the window.
        float high;
        /// Somebody begins to speak, or ends.
        Callback<bool> speaks = {};
    };
    static Ref<Herald> create(const Options& options) { return make<Herald>(options); }
    bool init(const Options& options);

    /// Beside the picture of whoever shouts it, or of what it is about.
    void shout(BattleSide side, const char* sign, Text words, float wait);
    /// What somebody shouts makes way for something greater.
    void hush();
    bool isSpeaking() const { return m_iVoices > 0; }
    /// A leader is seen large who has come with his men. False when nobody knows him.
    bool tellArrival(const Arrival& arrival, const ItemPiece& team, float seconds);
    /// The same for one whose skill decides the round.
    void tellSkill(BattleSide side, const ItemPiece& team, const BaseSkill& skill, float wait, float seconds);
    /// Whether somebody has touched him there (a world point): then all see the fight again.
    bool burst(Point world);
    /// So many who have waited take the place of others: for so many seconds.
    void tellReserve(BattleSide side, int men, float seconds);
    /// Of a side, one after the other as they fall.
    void countLosses(BattleSide side, int lost);
    /// How it went: for so many seconds.
    void tellEnd(const std::string& text, const char* sign, Colours colours, float seconds);
    /// The same, but it isn't true: after so many seconds it falls down.
    void tellTooEarly(const std::string& text, const char* sign, Colours colours, float seconds);

private:
    struct Entrance {
        BattleSide side;
        const ItemPiece& team;
        std::string title;
        std::string text;
        std::string sign;
        float wait = 0;
        float seconds;
    };
    /// The field lies in the dusk meanwhile.
    void present(const Entrance& entrance);
    Sprite* addEnd(const std::string& text, const char* sign, Colours colours);
    void speak(float wait, float seconds);
    /// So that all look at whoever is seen above them.
    void dimField(float wait, float seconds);

    BattleSide m_eOwn = BattleSide::Attack;
    float m_fHigh = 0;
    Callback<bool> m_oSpeaks;
    /// One may begin before another one ends.
    int m_iVoices = 0;
    /// What somebody shouts.
    Weak<Node> m_pCall;
    /// Who is seen large, and the dusk below him.
    Weak<HeroCut> m_pCut;
    Weak<Node> m_pDusk;
};

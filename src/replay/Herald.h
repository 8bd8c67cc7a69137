#pragma once

#include <optional>
#include <vector>

#include "replay/BattleField.h"

class BaseSkill;
class HeroCut;
struct Arrival;

/// Tells above the field what happens there. All of it stands in one strip, one thing at a time, and each until it has
/// been read. Places are those of the window.
class Herald final : public Node {
public:
    struct Options {
        BattleSide own;
        /// Of the strip, up in the sky, as a share of the window.
        float high;
        /// Those who wait are seen below it.
        bool hasQueues = false;
        /// Somebody begins to speak, or ends.
        Callback<bool> speaks = {};
    };
    static Ref<Herald> create(const Options& options) { return make<Herald>(options); }
    bool init(const Options& options);

    /// Beside the picture of whoever shouts it, or of what it is about.
    void shout(BattleSide side, const char* sign, Text words);
    /// So many of the player's men are saved, or would have been, in the colours of whoever is glad of it.
    void tellHowMany(Colours colours, const std::string& sign, int men, Text words);
    /// Stays there until the player has answered, and what he gains may stand below it. All else that is shouted waits.
    void ask(BattleSide side, const char* sign, Text words, const std::string& gain = "");
    /// What came of his answer. He may have to try again.
    void answer(BattleSide side, const char* sign, Text words, bool isOver);
    bool isSpeaking() const { return m_iVoices > 0; }
    /// Where all of it is read.
    Point getStrip() const { return at(0.5f, m_fHigh); }
    /// A leader is seen large who has come with his men. False when nobody knows him.
    bool tellArrival(const Arrival& arrival, const ItemPiece& team, float seconds);
    /// Of a leader, and what it does.
    void tellSkill(BattleSide side, const ItemPiece& team, const BaseSkill& skill);
    /// Whether somebody has touched him there (a world point): then all see the fight again.
    bool burst(Point world);
    /// So many who have waited take the place of others: for so many seconds.
    void tellReserve(BattleSide side, int men, float seconds);
    /// Of a side, one after the other as they fall, or all at once.
    void countLosses(BattleSide side, int lost, bool atOnce);
    /// How it went, at once.
    void tellEnd(const std::string& text, const char* sign, Colours colours);
    /// The same, but it isn't true: after so many seconds it falls down.
    void tellTooEarly(const std::string& text, const char* sign, Colours colours, float seconds);

private:
    struct Call {
        BattleSide side;
        Colours colours;
        Ref<Sprite> sign;
        /// Of the strip's height.
        float signHeight;
        std::string words;
        /// Smaller, below them; most have none.
        std::string meaning = {};
    };
    /// As soon as what stands there has been read.
    void say(const Call& call);
    void sayNext();
    void sayNow(const Call& call);
    /// In the place of whatever stands there.
    Sprite* show(const Call& call);
    void showEnd(const std::string& text, const char* sign, Colours colours);
    /// Where is told how many of a side have come or fallen.
    Point getTally(BattleSide side) const;
    void speak(float seconds);
    void countVoices(int more);
    /// So that all look at whoever is seen above them.
    void dimField(float seconds);

    BattleSide m_eOwn = BattleSide::Attack;
    float m_fHigh = 0;
    bool m_bHasQueues = false;
    Callback<bool> m_oSpeaks;
    /// One may begin before another one ends.
    int m_iVoices = 0;
    std::vector<Call> m_vecWaiting;
    bool m_bIsRead = true;
    /// The picture of what the player has answered last; swords where nobody has asked him.
    const char* m_pCause = "battle/front.png";
    /// As long as all wait for the answer.
    std::optional<Call> m_oQuestion;
    /// What stands in the strip.
    Weak<Node> m_pCall;
    /// Who is seen large, and the dusk below him.
    Weak<HeroCut> m_pCut;
    Weak<Node> m_pDusk;
};

#pragma once

#include <limits>
#include <string>
#include <string_view>

#include "engine/scene/Node.h"

class Sprite;
class TalkText;

/// Somebody speaks: he stands in the frame with his words. It is as wide as the window, and sits by its
/// lower left corner.
class SpeechBox final : public Node {
public:
    struct Speaker {
        std::string name;
        std::string picture;
        /// He looks to the left then.
        bool isOnRight = false;
        float secondsPerCharacter = 0;
    };
    /// Sizes are pixels of the widest device, the others parts of the portrait's width.
    struct Look {
        Size portrait;
        float boxHeight;
        float textBegins;
        float padding;
        float size;
        float nameSize;
        /// How much of the portrait is seen, from its top, and how far it rises above the box's own place.
        float shown = 1;
        float rise = 0;
        /// His name stands on the portrait, and not above his words.
        bool bearsName = false;
    };
    /// The adviser, who looks as her words are meant. Whoever is busy sees only her head, and two lines.
    static Ref<SpeechBox> create();
    /// Somebody in a story, in all his size.
    static Ref<SpeechBox> create(const Speaker& speaker);
    bool init(const Speaker& speaker, const Look& look);

    /// Types a text in place of the last one; an empty one leaves the box empty. With the flag a sign tells that the
    /// player shall tap to go on.
    void say(std::string_view text, bool isWaiting);
    /// Once more, please.
    void nod();
    /// Null while nothing is said.
    TalkText* getText() const { return m_pText; }
    /// However tall she is, her head stays below this height of the box.
    void stayBelow(float height);
    /// Whether she or her words lie over a place in the window.
    bool hides(const Rect& place) const;

private:
    void showPortrait(const std::string& picture);

    Speaker m_oSpeaker;
    Look m_oLook;
    Sprite* m_pPortrait = nullptr;
    std::string m_oStrPortrait;
    float m_fHighest = std::numeric_limits<float>::max();
    Node* m_pBox = nullptr;
    /// How much of the box the portrait hides.
    float m_fHidden = 0;
    /// Where the text begins on the box.
    float m_fTextLeft = 0;
    Node* m_pSign = nullptr;
    TalkText* m_pText = nullptr;
};

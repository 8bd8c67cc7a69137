#pragma once

#include <string_view>

#include "engine/scene/Node.h"

class Sprite;
class TalkText;

/// The adviser speaks: her portrait rises behind the box with her words, and looks as they are meant. It is as wide as
/// the window, and sits by its lower left corner.
class SpeechBox final : public Node {
public:
    static Ref<SpeechBox> create() { return make<SpeechBox>(); }
    bool init() override;

    /// Types a text in place of the last one; an empty one leaves the box empty. With the flag a sign tells that the
    /// player shall tap to go on.
    void say(std::string_view text, bool isWaiting);
    /// Null while she says nothing.
    TalkText* getText() const { return m_pText; }

private:
    Sprite* m_pPortrait = nullptr;
    Node* m_pBox = nullptr;
    Node* m_pSign = nullptr;
    TalkText* m_pText = nullptr;
};

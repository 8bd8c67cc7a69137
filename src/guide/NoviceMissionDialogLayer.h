#pragma once

#include <string_view>

#include "engine/scene/Layer.h"

class Sprite;
class TalkText;

/// The adviser's box, in which she types what she has to say.
class NoviceMissionDialogLayer final : public Layer {
public:
    static Ref<NoviceMissionDialogLayer> create() { return make<NoviceMissionDialogLayer>(); }
    bool init() override;

    /// Its lower edge.
    void setPoint(float height);
    /// Replaces what she says; an empty text takes it away and leaves the box. With the flag a sign tells that the
    /// player shall tap to go on.
    void setString(std::string_view text, bool isExplanation = false);
    /// Null while she says nothing.
    TalkText* getTalkText() const { return m_pText; }
    /// In the window.
    Rect getBox() const;

private:
    Node* m_pPanel = nullptr;
    Node* m_pSign = nullptr;
    TalkText* m_pText = nullptr;
    float m_fTextLeft = 0;
};

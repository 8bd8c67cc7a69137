#pragma once

#include <string_view>

#include "engine/scene/Layer.h"

class SpeechBox;
class TalkText;

/// What the adviser says on the way through the missions.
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
    TalkText* getTalkText() const;
    /// In the window.
    Rect getBox() const;

private:
    SpeechBox* m_pBox = nullptr;
};

#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Layer.h"

class SpeechBox;
class TalkText;

/// What the adviser says on the way through the missions.
class NoviceMissionDialogLayer final : public Layer {
public:
    static Ref<NoviceMissionDialogLayer> create() { return make<NoviceMissionDialogLayer>(); }
    bool init() override;

    /// Puts her lower edge there. False when she hides one of these places in the window then.
    bool speakAt(float height, const std::vector<Rect>& places);
    float getHeightOfBox() const;
    /// Whether she speaks there.
    bool covers(Point world) const;
    void nod();
    /// She speaks on a strip of the page that she covers as a whole, so that nothing looks out half hidden.
    void takeStrip(float bottom, float height);
    /// Replaces what she says; an empty text takes it away and leaves the box. With the flag a sign tells that the
    /// player shall tap to go on.
    void setString(std::string_view text, bool isExplanation = false);
    /// Null while she says nothing.
    TalkText* getTalkText() const;

private:
    SpeechBox* m_pBox = nullptr;
    /// Covers the bar at the window's foot, where she speaks in front of it.
    Node* m_pGround = nullptr;
    /// The same on a page, as one of its boards.
    Node* m_pBoard = nullptr;
};

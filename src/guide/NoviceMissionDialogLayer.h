#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/Texts.h"

class SpeechBox;
class TalkText;
enum class Thing : uint8_t;

/// What the adviser says on the way through the missions, and where she stands meanwhile.
class NoviceMissionDialogLayer final : public Layer {
public:
    static Ref<NoviceMissionDialogLayer> create() { return make<NoviceMissionDialogLayer>(); }
    bool init() override;

    /// Replaces what she says; an empty text takes it away and leaves the box. With the flag a sign tells that the
    /// player shall tap to go on.
    void setString(std::string_view text, bool isExplanation = false);
    /// What is to be done now, None for silence. A reason takes the place of the words.
    void advise(Text line, const std::string& reason, bool waitsForTap);
    Text getAdvice() const { return m_eAdvice; }
    /// Null while she says nothing.
    TalkText* getTalkText() const;
    /// Whether she speaks there.
    bool covers(Point world) const;
    void nod();

    /// She speaks at the foot, unless that would hide one of these places in the window; or above the foot first, where
    /// its buttons shall stay free. The lord's portrait stays free, too. Among the cards of a page she has a strip of
    /// her own.
    void findPlace(Thing shown, const std::vector<Rect>& places, bool leavesFoot);

private:
    /// Puts her lower edge there. False when she hides one of the places then.
    bool speakAt(float height, const std::vector<Rect>& places);
    /// She speaks on a strip of the page that she covers as a whole, so that nothing looks out half hidden.
    void takeStrip(float bottom, float height);
    bool speakAmongCards(Thing shown);

    SpeechBox* m_pBox = nullptr;
    /// Covers the bar at the window's foot, where she speaks in front of it.
    Node* m_pGround = nullptr;
    /// The same on a page, as one of its boards.
    Node* m_pBoard = nullptr;
    Text m_eAdvice = Text::None;
};

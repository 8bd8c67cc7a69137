#pragma once

#include "engine/text/Label.h"

/// The title of a panel or a screen: letters that darken from white to gold, with a black outline. Great words look
/// forged.
class PanelTitle final : public Label {
public:
    static constexpr int kTag = 998'704;

    static Ref<PanelTitle> create(std::string_view text, TextStyle style) {
        style.font = "Title";
        return make<PanelTitle>(text, style);
    }
    /// What its letters darken to.
    void setMetal(Color metal) { m_oMetal = metal; }

protected:
    void draw(Renderer& renderer, const Affine& seen, float opacity) override;

private:
    Color m_oMetal{220, 165, 63};
};

/// Letters that tell of a defeat.
inline constexpr Color kSteelLetters{112, 134, 168};

/// For a scene that fills the screen; the room is that of its panel.
Ref<PanelTitle> makeSceneTitle(std::string_view text, float room);
/// A panel's title. The place is a fraction of the panel's size.
PanelTitle* uiAddTitleSub(Node* panel, std::string_view text, float x, float y);
/// From a screen's upper edge to the middle of its title and of the buttons beside it.
inline constexpr float kPageTitleDown = 37;
/// A screen's title, at its top.
PanelTitle* uiAddTitleBig(Node* screen, std::string_view text, float size = 48);

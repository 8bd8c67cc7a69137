#pragma once

#include <string>
#include <vector>

#include "engine/controls/Menu.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/text/Label.h"
#include "uikit/boxes/PriceText.h"
#include "uikit/widgets/Buttons.h"

/// What the modal boxes have in common: a dimmed screen, and in its middle a panel with a title, a text and buttons.
/// While one is open the player can touch nothing behind it. Fractions are of the panel's size.
class PanelBox : public Layer {
public:
    bool init() override;
    bool hearsTouchesWhileHidden() const override { return false; }

protected:
    static constexpr float kTextWidth = 0.8f;
    /// Above the buttons.
    static constexpr float kTextBottom = 0.2f;

    Sprite* getPanel() const { return m_pPanel; }
    Menu* getMenu() const { return m_pMenu; }

    MenuItem* addButton(std::string_view caption, float fontSize, float x, const MenuItem::Call& act,
                        ButtonRank rank = ButtonRank::Act);
    MenuItem* addCloseButton(const MenuItem::Call& act);

    // Without a text the title says "Notice".

    void addTitle(std::string_view text = {});
    void addPlainTitle(std::string_view text, const TextStyle& style);
    /// A long text is wrapped, a longer one makes the panel higher, and what is longer still scrolls.
    Label* addText(std::string_view text, const TextStyle& style, float height);
    /// Those whom it is about look over it, and their names stand below the text, with a line of facts for each.
    /// Where something else stands there, it says who they are.
    void addLords(const std::vector<std::string>& names, const std::vector<std::string>& facts = {},
                  bool areNamed = true);
    /// Where a long text leaves its height it stays between the title and the lowest place that it may take.
    void addPrice(const PriceText& price, float height, float lowest = kTextBottom);

private:
    void stretch();

    Sprite* m_pPanel = nullptr;
    Menu* m_pMenu = nullptr;
};

#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"

class MenuItem;

/// The adviser explains a screen.
class HelpLayer final : public Layer {
public:
    /// Opens one over a screen.
    static void show(Node* screen, Text text);
    static void show(Node* screen, std::string_view text);
    /// She tells of a danger, and looks so.
    static void warn(Node* screen, std::string_view text);
    /// Puts the button that does so beside the title of a window.
    static MenuItem* addButtonTo(Node* panel, Node* screen, Text text);

    static Ref<HelpLayer> create() { return make<HelpLayer>(); }
    bool init() override;

    void setDesc(std::string_view text) { m_oStrText = text; }
    /// The adviser comes in from the left, then the text from the right.
    void beginAction();

private:
    /// Each paragraph is a point of its own.
    Ref<Node> makePoints(float width) const;
    void showText();
    void callClose();

    std::string m_oStrText;
    const char* m_pAdviser = "AdrMain/merisse.pvr.ccz";
};

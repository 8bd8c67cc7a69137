#pragma once

#include <algorithm>

#include "engine/text/Label.h"

class Sprite;

/// The name of what stands on a map, on a plate that fits it. It sits by its middle.
class NamePlate : public Node {
public:
    static Ref<NamePlate> create(std::string_view text, TextStyle style) {
        style.font = "Name";
        return make<NamePlate>(text, style);
    }
    bool init(std::string_view text, const TextStyle& style);

    const std::string& getText() const { return m_pLabel->getText(); }
    void setText(std::string_view text);
    /// Another ground for it, as large as the usual one.
    void setGround(std::string_view picture);
    /// A picture before the name, as high as it; empty for none.
    void setSign(std::string_view picture);
    /// Shows a number in a round badge before the name, or alone where there is none.
    void setLevel(int level);
    /// Stands below the name, on the same plate; null takes away what stood there.
    void setSecondLine(const Ref<Node>& line);
    /// Makes it smaller where it is wider.
    void fit(float width) { setScale(std::min(1.0f, width / getWidth())); }

private:
    void stretchPlate();
    float getSignRoom() const;
    /// The name, behind its sign.
    void placeName(float height);

    Sprite* m_pPlate = nullptr;
    Label* m_pLabel = nullptr;
    Sprite* m_pSign = nullptr;
    Node* m_pBadge = nullptr;
    Node* m_pSecondLine = nullptr;
};

/// Draws a black edge around a text, for names that stand on the open map. Again after the text has changed.
void addOutline(Label& label);

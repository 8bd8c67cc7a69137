#pragma once

#include <string>
#include <vector>

#include "engine/render/SpriteFrame.h"
#include "engine/scene/Node.h"
#include "engine/text/TextDrawing.h"
#include "engine/text/TextStyle.h"

class TextLayout;

/// A text. Its size is exact as soon as text, font or box is set, without being drawn.
class Label : public Node {
public:
    Label();
    ~Label() override;
    static Ref<Label> create(std::string_view text, const TextStyle& style = {});
    bool init(std::string_view text, const TextStyle& style);

    const std::string& getText() const { return m_oStrText; }
    void setText(std::string_view text);
    const TextStyle& getStyle() const { return m_oStyle; }
    void setFont(std::string_view font, float size);
    void setFontSize(float size);
    void setBox(Size box);
    void setMaxWidth(float width);
    /// The text as it is broken into lines.
    std::vector<std::string> getLines() const;
    /// Arabic and its kin; the first letters decide.
    bool isReadFromRight() const;
    /// How far from the left a caret stands before the letter at this byte.
    float getCaretPlace(size_t index) const;
    void setAlign(Align align, AlignY alignY = AlignY::Top);
    void setColor(Color color) override;
    /// A black copy behind the text: where it lies from there, how far its edges fade, and its opacity from 0 to 1.
    void setShadow(Point offset, float blur, float opacity);
    /// The text's picture, white, for further sprites such as outlines. It stays as it is when the text changes.
    Ref<SpriteFrame> getPicture();

protected:
    void draw(Renderer& renderer, const Affine& seen, float opacity) override;
    Ref<Node> copyAlone() const override;

private:
    struct Shadow {
        Point offset;
        float blur = 0;
        float opacity = 0;
    };

    void layOut();
    /// For a text that is wider than it may be, by this factor.
    Ref<TextLayout> layOutSmaller(float scale) const;

    std::string m_oStrText;
    TextStyle m_oStyle;
    Ref<TextLayout> m_pLayout;
    Shadow m_oShadow;
    TextSharpness m_oSharpness;
};

#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/text/TextDrawing.h"
#include "engine/text/TextStyle.h"

class Sprite;
class TextLayout;

/// What a rich text is made of: pieces of text, pictures that stand in the line, and line breaks.
struct RichPiece {
    std::string text;
    std::string font = "Helvetica";
    /// As in a TextStyle.
    float size = 20;
    Color color = kWhite;
    uint8_t opacity = 255;
};
/// Its middle stands beside the middle of the letters before it.
struct RichPicture {
    std::string name;
    float scaleX = 1;
    float scaleY = 1;
    uint8_t opacity = 255;
};
struct RichBreak {};
using RichElement = std::variant<RichPiece, RichPicture, RichBreak>;

struct RichStyle {
    /// Width 0 never wraps; height 0 grows with the text.
    Size box{0, 0};
    float lineSpacing = 0;
    Align align = Align::Left;
    bool keepsWords = false;
};

/// A text of several fonts and colours with pictures in it. Its size is exact as soon as it has its elements.
class RichText : public Node {
public:
    RichText();
    ~RichText() override;
    static Ref<RichText> create(std::vector<RichElement> elements, const RichStyle& style = {});
    bool init(std::vector<RichElement> elements, const RichStyle& style);

    const std::vector<RichElement>& getElements() const { return m_vecElements; }
    void setElements(std::vector<RichElement> elements);
    /// All text in one, without pictures.
    std::string getText() const;
    void setBox(Size box);
    void setLineSpacing(float units);
    /// On: a line breaks between words only. Off: between any two characters.
    void setCheckNewLineWords(bool keepsWords);
    /// The width of the laid-out line, the longest one where there are several.
    float getRealLineWidth() const;

protected:
    void draw(Renderer& renderer, const Affine& seen, float opacity) override;
    Ref<Node> copyAlone() const override;

private:
    void layOut();

    std::vector<RichElement> m_vecElements;
    RichStyle m_oStyle;
    Ref<TextLayout> m_pLayout;
    /// Drawn by the text, but no children of it.
    std::vector<Ref<Sprite>> m_vecPictures;
    TextSharpness m_oSharpness;
};

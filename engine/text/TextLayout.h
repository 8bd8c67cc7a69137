#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/render/SpriteFrame.h"
#include "engine/text/Fonts.h"
#include "engine/text/PangoTools.h"
#include "engine/text/TextStyle.h"

/// A part of a text that looks the same all over, or room for a picture.
struct TextPiece {
    std::string_view text;
    std::string_view font;
    float size = 0;
    ColorAlpha color;
    Size picture{0, 0};
    /// How far the picture reaches below the baseline.
    float drop = 0;
};

/// How pieces become lines.
struct TextFlow {
    /// Width 0 never wraps; height 0 grows with the text.
    Size box{0, 0};
    Align align = Align::Left;
    AlignY alignY = AlignY::Top;
    /// Between two lines, in units.
    float lineSpacing = 0;
    /// Off: a line may break between any two characters.
    bool keepsWords = true;
    /// Off: what doesn't fit the box shows below it.
    bool cutsOff = true;
    /// Off: the picture is white.
    bool hasColors = false;
};

/// Of Arabic and its kin.
bool hasLettersFromRight(std::string_view text);
/// The language of the interface is read from the right. A text with such letters is laid out so, whatever foreign name
/// it begins with.
void readFromRight(bool isOn);
bool isReadingFromRight();

/// A text, measured and broken into lines. Those who show the same text share it, and with it the picture.
class TextLayout : public Object {
public:
    TextLayout(std::span<const TextPiece> pieces, const TextFlow& flow);

    const TextFlow& getFlow() const { return m_oFlow; }
    /// The box, where it has a width or a height, else the text's own size. How high a line is depends on its fonts and
    /// pictures, not on its letters.
    Size getSize() const { return m_oSize; }
    /// Where something of it may be seen, from the lower left corner: letters reach beyond their lines.
    Rect getReach() const;
    /// The width of the longest line.
    float getLineWidth() const;
    /// What stands in each line.
    std::vector<std::string> getLineTexts() const;
    /// A line ends inside a word that was wider than the box.
    bool hasBrokenWords() const;
    /// See readFromRight; otherwise the first letters decide.
    bool isReadFromRight() const;
    /// How far from the left a caret stands before the letter at this byte.
    float getCaretPlace(size_t index) const;
    /// The lower left corner of a piece that is room for a picture.
    Point getPicturePlace(size_t piece) const;
    /// As large as the layout, in pixels per unit. The last few are kept.
    Ref<SpriteFrame> getPicture(float resolution, float blur = 0);
    /// Who showed the text in this resolution needs it no longer.
    void dropPictures(float resolution);

private:
    struct Extent {
        float ascent = 0;
        float descent = 0;
    };
    /// Where a piece stands within the whole text, and what it needs above and below the baseline.
    struct Part {
        int begin;
        int end;
        Extent extent;
    };
    struct Line {
        PangoLayoutLine* line;
        float x;
        /// From the top.
        float baseline;
    };
    struct Picture {
        float resolution;
        float blur;
        Ref<SpriteFrame> frame;
    };

    void setPieces(std::span<const TextPiece> pieces);
    void addAttributes(PangoAttrList* list, const TextPiece& piece, Script script, const Part& part) const;
    float toUnits(int pango) const;
    int toPango(float units) const;
    /// In a text that stands in the middle no word is left alone on the last line: all are about as long.
    void evenLines();
    void placeLines();
    static Extent extentOf(const TextPiece& piece);
    Extent extentOf(const PangoLayoutLine& line) const;
    Rect findInk() const;
    Ref<SpriteFrame> paint(float resolution, float blur) const;

    TextFlow m_oFlow;
    /// From the size in which the text is laid out to its own.
    float m_fScale;
    PangoPtr<PangoLayout> m_pLayout;
    std::vector<Part> m_vecParts;
    std::vector<Line> m_vecLines;
    /// Between two lines, beside what the flow asks for.
    float m_fLeading = 0;
    /// How much further in lines begin that were made even.
    float m_fAside = 0;
    Size m_oSize;
    float m_fTextHeight = 0;
    /// The text is higher than its box.
    bool m_bCut = false;
    /// The last painted comes last.
    std::vector<Picture> m_vecPictures;
};

#pragma once

#include <string>

#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

enum class Align : uint8_t { Left, Center, Right };
enum class AlignY : uint8_t { Top, Center, Bottom };

struct TextStyle {
    std::string font = "Helvetica";
    float size = 24;
    Color color = kWhite;
    /// Width 0 never wraps; height 0 grows with the text.
    Size box{0, 0};
    Align align = Align::Center;
    AlignY alignY = AlignY::Top;
};

/// A text. Its size is exact as soon as text, font or box is set, without being drawn.
class Label : public Node {
public:
    static Ref<Label> create(std::string_view text, const TextStyle& style = {});
    bool init(std::string_view text, const TextStyle& style);

    const std::string& getText() const { return m_oStrText; }
    void setText(std::string_view text);
    const TextStyle& getStyle() const { return m_oStyle; }
    void setFont(std::string_view font, float size);
    void setFontSize(float size);
    void setBox(Size box);
    void setAlign(Align align, AlignY alignY = AlignY::Top);
    void setShadow(Point offset, float blur, float opacity);
    /// The text's picture, white, for further sprites such as outlines. It stays as it is when the text changes.
    Ref<Texture> getPicture();

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    std::string m_oStrText;
    TextStyle m_oStyle;
};

#pragma once

#include "engine/text/Label.h"
#include "engine/views/Widget.h"

/// A text. It is as large as the text until it is given a size, in which the text is then laid out.
class LabelWidget : public Widget {
public:
    static Ref<LabelWidget> create();
    bool init() override;

    const std::string& getText() const { return m_pLabel->getText(); }
    void setText(std::string_view text);
    const TextStyle& getStyle() const { return m_pLabel->getStyle(); }
    /// The box in it doesn't count.
    void setStyle(const TextStyle& style);

    void setContentSize(Size size) override;
    void setColor(Color color) override;

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
    Ref<Widget> makeSame() const override { return create(); }
    void copyLooks(const Widget& from) override;

private:
    void fit();

    Label* m_pLabel = nullptr;
    bool m_bSized = false;
};

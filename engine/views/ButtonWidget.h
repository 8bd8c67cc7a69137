#pragma once

#include "engine/text/Label.h"
#include "engine/views/ImageWidget.h"

/// A picture with a title that shows when it is pressed. Its touches go to the listener like those of every widget.
class ButtonWidget : public ImageWidget {
public:
    static Ref<ButtonWidget> create();
    bool init() override;

    // Without a picture for a state, the normal one shows it as well as it can.

    void loadFiles(std::string_view normal, std::string_view pressed = {}, std::string_view dull = {});
    void loadFrames(std::string_view normal, std::string_view pressed = {}, std::string_view dull = {});

    std::string getTitle() const { return m_pTitle->getText(); }
    void setTitle(std::string_view text);
    void setTitleStyle(const TextStyle& style);
    /// A dull button still takes touches.
    bool isBright() const { return m_bBright; }
    void setBright(bool bright);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
    Ref<Widget> makeSame() const override { return create(); }
    void copyLooks(const Widget& from) override;
    Color getTint() const override;

private:
    void loadOthers(const Ref<SpriteFrame>& pressed, const Ref<SpriteFrame>& dull);

    NineSlice* m_pPressed = nullptr;
    NineSlice* m_pDull = nullptr;
    Label* m_pTitle = nullptr;
    bool m_bBright = true;
};

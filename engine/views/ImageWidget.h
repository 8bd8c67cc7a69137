#pragma once

#include <memory>

#include "engine/views/Widget.h"
#include "engine/visuals/NineSlice.h"

class Stirring;

/// A picture. It is as large as the picture until it is given a size, which pictures then fill.
class ImageWidget : public Widget {
public:
    static Ref<ImageWidget> create();
    bool init() override;

    // False, and the old picture stays, when there is none of this name.

    /// A picture file.
    bool loadFile(std::string_view picture);
    /// A frame of a sheet.
    bool loadFrame(std::string_view frame);
    /// One that is there already.
    bool load(const Ref<SpriteFrame>& frame);
    const Ref<SpriteFrame>& getPicture() const { return m_pFrame; }
    /// On: the corners keep their size when the picture is stretched.
    void setNineSlice(bool nineSlice);

    void setContentSize(Size size) override;
    void setColor(Color color) override;

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
    Ref<Widget> makeSame() const override { return create(); }
    void copyLooks(const Widget& from) override;
    /// Shows a picture in a part that fills the widget.
    void setPicture(NineSlice*& part, const Ref<SpriteFrame>& frame);
    /// What the pictures are tinted with.
    virtual Color getTint() const { return getColor(); }
    void updateParts();

private:
    NineSlice* m_pPicture = nullptr;
    Ref<SpriteFrame> m_pFrame;
    /// Null where nothing stirs.
    std::shared_ptr<Stirring> m_pStirring;
    bool m_bNineSlice = false;
    bool m_bSized = false;
};

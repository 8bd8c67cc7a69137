#pragma once

#include <string_view>

#include "engine/render/SpriteFrame.h"
#include "engine/scene/Node.h"

/// How far the corners of a nine-slice picture reach in from its edges, in units.
struct Insets {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    static Insets all(float inset) { return {inset, inset, inset, inset}; }
};

/// A picture that grows to any size while its corners keep theirs. It sits by its centre.
class NineSlice : public Node {
public:
    /// At the picture's own size, with insets of a third. Null when there is no picture of this name.
    static Ref<NineSlice> create(std::string_view picture);
    /// Something stands on it: without a picture it is an empty place of this size.
    static Ref<NineSlice> create(std::string_view picture, Size size);
    static Ref<NineSlice> create(std::string_view picture, Size size, const Insets& insets);
    static Ref<NineSlice> create(const Ref<SpriteFrame>& frame);
    bool init(const Ref<SpriteFrame>& frame);
    bool init(Size size);

    /// The size stays.
    void setFrame(const Ref<SpriteFrame>& frame);
    const Ref<SpriteFrame>& getFrame() const { return m_pFrame; }
    /// Insets may meet or cover the whole picture.
    void setInsets(const Insets& insets) { m_oInsets = insets; }

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
    Ref<Node> copyAlone() const override;

private:
    Ref<SpriteFrame> m_pFrame;
    Insets m_oInsets;
};

#pragma once

#include <string_view>

#include "engine/render/SpriteFrame.h"
#include "engine/scene/Node.h"

/// Shows as much of a picture as its percentage says. It sits by its centre.
class ProgressBar : public Node {
public:
    /// On a mirrored node the left is the right.
    enum class Fill : uint8_t { FromLeft, Clockwise };

    /// Null when there is no picture of this name. At first the bar is empty.
    static Ref<ProgressBar> create(std::string_view picture, Fill fill = Fill::FromLeft);
    static Ref<ProgressBar> create(const Ref<SpriteFrame>& frame, Fill fill = Fill::FromLeft);
    bool init(const Ref<SpriteFrame>& frame, Fill fill);

    float getPercent() const { return m_fPercent; }
    /// Kept between 0 and 100.
    void setPercent(float percent);
    void setFrame(const Ref<SpriteFrame>& frame);
    const Ref<SpriteFrame>& getFrame() const { return m_pFrame; }

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
    Ref<Node> copyAlone() const override;

private:
    Ref<SpriteFrame> m_pFrame;
    float m_fPercent = 0;
    Fill m_eFill = Fill::FromLeft;
};

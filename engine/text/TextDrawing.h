#pragma once

#include "engine/core/Color.h"
#include "engine/render/Blend.h"
#include "engine/render/SpriteFrame.h"

class Renderer;
class TextLayout;

/// Keeps the picture of a text sharp: one of its pixels falls on one of the screen. While the text zooms it keeps the
/// picture that it has, and gets a new one when it rests.
class TextSharpness {
public:
    /// The pixels per unit that the picture should have for this frame.
    float choose(const Affine& toPixels, TextLayout& text);

private:
    float m_fChosen = 0;
    float m_fLast = 0;
};

/// Where a text of this width is drawn. Where all else is seen as in a mirror it can still be read.
Affine keepReadable(const Affine& toWorld, float width);

/// Draws the picture of a text, moved onto whole pixels where that makes it sharp.
void drawText(Renderer& renderer, const SpriteFrame& picture, const Affine& toWorld, ColorAlpha tint, Blend blend);

#pragma once

#include <functional>
#include <string>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "engine/render/Bitmap.h"

struct SDL_Texture;

/// A picture that can be drawn. Its pixels reach the graphics memory when it is first drawn, and again after the
/// graphics context was lost.
class Texture : public Object {
public:
    /// Pixels made at run time measure the units they were made for.
    static Ref<Texture> create(Bitmap bitmap, float pixelsPerUnit);
    ~Texture() override;

    int getPixelsWide() const { return m_oBitmap.width; }
    int getPixelsHigh() const { return m_oBitmap.height; }
    /// In units.
    Size getSize() const;
    float getPixelsPerUnit() const { return m_fPixelsPerUnit; }

private:
    friend class Renderer;

    Bitmap m_oBitmap;
    SDL_Texture* m_pTexture = nullptr;
    float m_fPixelsPerUnit = 1;
};

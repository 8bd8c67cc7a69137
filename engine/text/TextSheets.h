#pragma once

#include <vector>

#include "engine/render/Texture.h"

/// The pictures of texts lie side by side on a few large textures, so that those of a screen are drawn in one call. A
/// sheet is filled anew once no text on it is left.
class TextSheets {
public:
    struct Place {
        Ref<Texture> texture;
        int x = 0;
        int y = 0;
    };
    /// Empty room of so many pixels. Large pictures, and those of texts that are zoomed, get a texture of their own.
    Place reserve(int width, int height, float resolution);

private:
    void openSheet(float resolution);

    /// The last one is being filled.
    std::vector<Ref<Texture>> m_vecSheets;
    // The row that is being filled, from the top.
    int m_iRow = 0;
    int m_iRowHeight = 0;
    int m_iRowWidth = 0;
};

TextSheets& textSheets();

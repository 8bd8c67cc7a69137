#pragma once

#include <array>
#include <functional>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Halves.h"
#include "engine/render/Outline.h"

struct SDL_Texture;
class GraphicsMemory;

/// Four points of a texture, in its pixels from the upper left corner: what a rectangle shows at its lower left, lower
/// right, upper right and upper left corner.
using Texels = std::array<Point, 4>;

/// A picture that can be drawn. Its pixels reach the graphics memory when it is first drawn, and again after the
/// graphics context was lost.
class Texture : public Object {
public:
    /// Makes the same pixels once more. Then they are not kept beside the graphics memory.
    struct Source {
        std::function<Bitmap()> read;
        /// Has them made in the background, and tells whether they are there: then reading takes no time. Sources
        /// without it are always that quick.
        std::function<bool()> readAhead;

        explicit operator bool() const { return read != nullptr; }
    };

    /// Pixels made at run time measure the units they were made for. Null when there are none.
    static Ref<Texture> create(Bitmap bitmap, Size units);
    static Ref<Texture> create(Bitmap bitmap, float pixelsPerUnit, Source source = {});
    ~Texture() override;

    /// Other pixels for all who show this texture.
    void setBitmap(Bitmap bitmap, Size units);
    void setBitmap(Bitmap bitmap, float pixelsPerUnit, Source source = {});
    /// Without pixels while only the graphics memory holds them.
    const Bitmap& getBitmap() const { return m_oBitmap; }
    /// The pixels, to change those of this part (from the upper left corner).
    Bitmap& changePart(const Rect& part);
    /// The same for a part that nobody shows yet.
    Bitmap& fillPart(const Rect& part);
    int getPixelsWide() const { return m_oBitmap.width; }
    int getPixelsHigh() const { return m_oBitmap.height; }
    /// The part that is drawn, in pixels from the upper left corner: of pictures from files all but their transparent
    /// margins.
    const Rect& getVisible() const { return m_oVisible; }
    /// A large part in which nothing shines through, as shares of the picture. Only pictures from files have one.
    Rect getOpaque() {
        study();
        // Copies with fewer pixels mix those at its edges with what lies beside it, unless that is all of the picture.
        return m_fFineness == 1 || m_oOpaque == kWhole ? m_oOpaque : Rect{};
    }
    /// Only pictures from files have one, and only if much of them is transparent.
    const Outline& getOutline() {
        study();
        return m_oOutline;
    }
    /// In units.
    Size getSize() const { return m_oSize; }
    /// How much a part of so many pixels measures.
    Size toUnits(Size pixels) const;
    float getPixelsPerUnit() const { return m_oPixelsPerUnit.width; }

    /// Sprites that show a part beyond its edges tile it.
    void setRepeating(bool repeating) { m_bRepeating = repeating; }
    bool isRepeating() const { return m_bRepeating; }
    /// Graphics memory keeps it only as fine as it is shown, as it does with all very large pictures.
    void keepAsShown() { m_bKeptAsShown = true; }
    bool isKeptAsShown() const;
    /// Lets go of pixels that can be made again: of many that have never been drawn, and of those of which a smaller
    /// copy is all that anybody sees.
    void forgetUnseen();
    /// The same picture without colours.
    Texture& getGrey();

private:
    friend class GraphicsMemory;
    /// As a share of the picture.
    static constexpr Rect kWhole{0, 0, 1, 1};

    bool hasPixels() const { return !m_oBitmap.pixels.empty(); }
    /// Finds out where it is opaque, and its outline: many pictures of a screen are never drawn.
    void study() {
        if (!m_bStudied && hasPixels()) study(m_oBitmap);
    }
    /// From its pixels or those of a smaller copy, which tell it sooner but less closely.
    void study(const Bitmap& pixels);
    /// Once the graphics memory has them, those that can be made again aren't kept.
    void forgetPixels();
    /// False when they can't be made again.
    bool restorePixels();
    /// Whether restoring them would take no time; they are made in the background until then.
    bool restoreAhead() const { return hasPixels() || !m_oSource.readAhead || m_oSource.readAhead(); }

    Bitmap m_oBitmap;
    Source m_oSource;
    Rect m_oVisible;
    bool m_bStudied = false;
    Rect m_oOpaque;
    Outline m_oOutline;
    Size m_oSize;
    Size m_oPixelsPerUnit{1, 1};
    Ref<Texture> m_pGrey;
    /// The copy in graphics memory, which owns it.
    SDL_Texture* m_pUploaded = nullptr;
    Halves m_oHalves;
    /// What that copy lacks.
    Rect m_oChanged;
    /// That copy's pixels for each one of ours, across and upwards: some are kept only as fine as they are shown.
    float m_fFineness = 1;
    /// What the last frame would have needed.
    float m_fWanted = 0;
    /// What the frame that is being uploaded needs.
    float m_fShown = 0;
    /// What shows the same number looks the same.
    int64_t m_lEdition = 0;
    bool m_bLooksNew = true;
    GraphicsMemory* m_pMemory = nullptr;
    bool m_bRefused = false;
    bool m_bStaysCoarse = false;
    /// Its details are being loaded.
    bool m_bGetsFiner = false;
    bool m_bRepeating = false;
    bool m_bKeptAsShown = false;
};

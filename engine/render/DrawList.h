#pragma once

#include <span>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"
#include "engine/render/Blend.h"
#include "engine/render/Texture.h"
#include "engine/render/Triangles.h"

class Covers;

/// What a frame or picture shows, in the order in which it will be painted. It is collected first: then all textures
/// reach the graphics memory at once, and a frame that shows the same as the last one need not be painted.
class DrawList {
public:
    /// Triangles that are drawn in one call.
    struct Batch {
        /// Null: they are plain.
        Ref<Texture> texture;
        Blend blend;
        /// In pixels; nothing shows outside.
        Rect clip;
        /// It only enlivens the picture.
        bool isDecoration = false;
        Triangles triangles;
        /// Tells the texture's pixels from all others; 0 when they can't be shown.
        int64_t edition = 0;
        /// The copy of the texture that it is drawn with.
        SDL_Texture* picture = nullptr;

        bool looksLike(const Batch& other) const;
        /// The same, whatever its triangles are.
        bool isPaintedLike(const Batch& other) const;
    };

    /// Room for triangles of this kind, on top of all others.
    Triangles& add(Texture* texture, Blend blend, const Rect& clip, bool isDecoration);
    std::span<Batch> batches() { return {m_vecBatches.data(), m_uCount}; }
    std::span<const Batch> batches() const { return {m_vecBatches.data(), m_uCount}; }
    /// The numbers of the batches in an order that looks the same and goes less often from one picture to another,
    /// which takes graphics drivers time and memory.
    std::vector<size_t> findOrder() const;
    /// Keeps what it looks like, but not the textures.
    void letGo();
    void clear();

    /// Whether both show the same, decorations aside.
    bool isStillLike(const DrawList& other) const;
    /// Decorations that have moved or faded less than anybody sees stay as they are shown.
    void calm(const DrawList& shown);
    /// The parts of the frame that look different, in whole pixels. None overlap. What others cover doesn't count.
    std::vector<Rect> findChanges(const Covers& covers, const DrawList& shown, const Covers& shownCovers) const;

private:
    /// Those beyond the count are empty, and keep their memory for the next frame.
    std::vector<Batch> m_vecBatches;
    size_t m_uCount = 0;
};

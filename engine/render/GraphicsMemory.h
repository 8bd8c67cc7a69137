#pragma once

#include <cstdint>
#include <span>
#include <unordered_set>

#include "engine/render/Bitmap.h"
#include "engine/render/DrawList.h"

struct SDL_Rect;
struct SDL_Renderer;
struct SDL_Texture;

/// In pixels.
Size sizeOf(const Texture& texture);
Size sizeOf(SDL_Texture* picture);
SDL_Rect toPixels(const Rect& part);

/// The textures in graphics memory: which of them are there, in which sizes, and what of them has changed.
class GraphicsMemory {
public:
    /// When large pictures that come nearer get more detail. At rest it is loaded in the background, while the coarse
    /// ones still show.
    enum class Detail : uint8_t { OnceAtRest, AtOnce };

    void open(SDL_Renderer* renderer, bool software);
    /// Brings the list's textures there, as far as they or parts of them aren't there but can be seen.
    void upload(DrawList& list, Detail detail);
    bool upload(Texture& texture);
    void forget(Texture& texture);
    void clear();
    /// What was there has gone with the window.
    void abandon();

private:
    /// Those that others hide need not be there before they come to light.
    void uploadInSight(std::span<DrawList::Batch> batches);
    /// Where no pixel is a mixture of several texels, none are looked up: texts are painted in less time.
    static void chooseFilters(std::span<const DrawList::Batch> batches);
    /// How large these triangles show its pixels.
    static void measure(Texture& texture, const Triangles& triangles);
    void refine(Texture& texture, float shown, Detail detail);
    /// With which the batch shows its texture best. Null when there is none.
    SDL_Texture* findPicture(const DrawList::Batch& batch);
    /// A small copy alone, as long as nobody has needed more. Its pixels are kept for then.
    SDL_Texture* findSmall(Texture& texture, float shown);
    /// The texture is there now, in whatever size.
    void keep(Texture& texture);
    bool create(Texture& texture);
    void sendChanges(Texture& texture);
    /// What is opaque or multiplied already is ready to go as it is.
    void send(Texture& texture, Bitmap& pixels, const Rect& changed, bool isReady) const;

    SDL_Renderer* m_pRenderer = nullptr;
    bool m_bSoftware = false;
    std::unordered_set<Texture*> m_setUploaded;
    int64_t m_lEditions = 0;
};

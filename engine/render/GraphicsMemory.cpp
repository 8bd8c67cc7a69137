/*
 * Gives the batches of a draw list the SDL textures they are painted with. upload(list) first
 * measures how large certain pictures are shown, then refine decides how much of their detail to
 * hold, and uploadInSight asks findPicture for each batch that needs one. A texture gets there
 * either as a small copy alone or through upload, create, sendChanges and send. Both ways pass
 * keep, which enters it in m_setUploaded; forget and abandon take it out again. open has to come
 * first, as its renderer makes the textures.
 */
#include "engine/render/GraphicsMemory.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

#include "engine/core/Log.h"
#include "engine/render/Covers.h"
#include "engine/render/Texture.h"

Size sizeOf(const Texture& texture) {
    return {static_cast<float>(texture.getPixelsWide()), static_cast<float>(texture.getPixelsHigh())};
}

Size sizeOf(SDL_Texture* picture) {
    SDL_Point size{0, 0};
    SDL_QueryTexture(picture, nullptr, nullptr, &size.x, &size.y);
    return {static_cast<float>(size.x), static_cast<float>(size.y)};
}

SDL_Rect toPixels(const Rect& part) {
    return {static_cast<int>(part.x), static_cast<int>(part.y), static_cast<int>(part.width),
            static_cast<int>(part.height)};
}

void GraphicsMemory::open(SDL_Renderer* renderer, bool software) {
    m_pRenderer = renderer;
    m_bSoftware = software;
}

// The loop ends because forget takes each texture out of the set. Walking over the set instead
// would lose the iterator on the way.
void GraphicsMemory::clear() {
    while (!m_setUploaded.empty()) forget(**m_setUploaded.begin());
}

// Destroys nothing: only the pointers to SDL textures are dropped. m_bLooksNew makes keep hand out
// a new edition when a texture comes back.
void GraphicsMemory::abandon() {
    for (Texture* texture : m_setUploaded) {
        texture->m_pUploaded = nullptr;
        texture->m_oHalves.abandon();
        texture->m_pMemory = nullptr;
        texture->m_bLooksNew = true;
    }
    m_setUploaded.clear();
}

void GraphicsMemory::upload(DrawList& list, Detail detail) {
    const std::span<DrawList::Batch> batches = list.batches();
    // One picture may be shown in several sizes. What stirs in it is drawn out a little here and there.
    for (const DrawList::Batch& batch : batches) {
        const bool counts = batch.texture != nullptr && batch.texture->isKeptAsShown() && !batch.isDecoration;
        if (counts) measure(*batch.texture, batch.triangles);
    }
    for (const DrawList::Batch& batch : batches) {
        if (batch.texture == nullptr) continue;
        Texture& texture = *batch.texture;
        // Taking the size resets it for the next list, and a texture that several batches share is
        // refined just once, at the largest size. As measure leaves at least 0.25, a 0 means not
        // measured or done already.
        const float shown = std::exchange(texture.m_fShown, 0.0f);
        if (shown > 0 && texture.m_oSource && !texture.m_bStaysCoarse) refine(texture, shown, detail);
    }
    uploadInSight(batches);
}

void GraphicsMemory::uploadInSight(std::span<DrawList::Batch> batches) {
    const auto isNew = [](const DrawList::Batch& batch) {
        return batch.texture != nullptr && batch.texture->m_pMemory == nullptr;
    };
    const bool hasNew = std::ranges::any_of(batches, isNew);
    // From the top down: it is known by then what hides a picture.
    Covers covers;
    for (size_t i = batches.size(); i-- > 0;) {
        DrawList::Batch& batch = batches[i];
        // Only what isn't in memory yet is skipped when covered. The others go on to findPicture
        // even if something hides them.
        if (batch.texture == nullptr || (isNew(batch) && covers.hide(i, batch))) continue;
        batch.picture = findPicture(batch);
        if (batch.picture == nullptr) continue;
        batch.edition = batch.texture->m_lEdition;
        if (hasNew) covers.add(i, batch);
    }
    if (!m_bSoftware) chooseFilters(batches);
}

void GraphicsMemory::chooseFilters(std::span<const DrawList::Batch> batches) {
    const auto choose = [](SDL_Texture* picture, SDL_ScaleMode mode) {
        SDL_ScaleMode old = SDL_ScaleModeLinear;
        SDL_GetTextureScaleMode(picture, &old);
        if (mode == old) return;
        SDL_SetTextureScaleMode(picture, mode);
        // The library forgets that this has taken the place of the picture that it drew last.
        SDL_GL_UnbindTexture(picture);
    };
    std::vector<SDL_Texture*> mixed;
    for (const DrawList::Batch& batch : batches) {
        // keep counts editions from 1, so 0 stands for a batch without a picture.
        if (batch.texture == nullptr || batch.edition == 0) continue;
        if (isPixelForPixel(batch.triangles, sizeOf(batch.picture))) {
            choose(batch.picture, SDL_ScaleModeNearest);
        } else {
            mixed.push_back(batch.picture);
        }
    }
    // A picture has one filter for the whole list. Setting linear last lets it win where one batch
    // shows the picture pixel for pixel and another one scales it.
    for (SDL_Texture* picture : mixed) choose(picture, SDL_ScaleModeLinear);
}

SDL_Texture* GraphicsMemory::findPicture(const DrawList::Batch& batch) {
    Texture& texture = *batch.texture;
    // What is made at run time is made for its size, and what tiles has no other one.
    const bool hasCopies = texture.m_oSource && !texture.isKeptAsShown() && !texture.isRepeating();
    if (!hasCopies) return upload(texture) ? texture.m_pUploaded : nullptr;
    // What stirs is as sharp as what rests around it, however far it is drawn out.
    const auto measure = batch.isDecoration ? getUsualTexelSize : getTexelSize;
    const float shown = measure(batch.triangles, sizeOf(texture));
    // Tried first, since a small copy spares the whole picture its place in graphics memory. Once
    // the whole one is there, findSmall returns null and the renderer makes the copies from it.
    if (SDL_Texture* copy = findSmall(texture, shown)) return copy;
    return upload(texture) ? texture.m_oHalves.find(m_pRenderer, texture.m_pUploaded, shown) : nullptr;
}

SDL_Texture* GraphicsMemory::findSmall(Texture& texture, float shown) {
    if (m_bSoftware || texture.m_pUploaded != nullptr || texture.m_bRefused) return nullptr;
    if (SDL_Texture* copy = texture.m_oHalves.findMade(shown)) return copy;
    if (!texture.restorePixels()) return nullptr;
    Bitmap made;
    SDL_Texture* copy = texture.m_oHalves.make(m_pRenderer, texture.getBitmap(), shown, made);
    if (!made.isEmpty()) texture.study(made);
    if (copy != nullptr) keep(texture);
    return copy;
}

void GraphicsMemory::keep(Texture& texture) {
    texture.m_pMemory = this;
    m_setUploaded.insert(&texture);
    if (std::exchange(texture.m_bLooksNew, false)) texture.m_lEdition = ++m_lEditions;
}

void GraphicsMemory::measure(Texture& texture, const Triangles& triangles) {
    constexpr float kLeast = 0.25f;
    // What stands between two pixels would look soft without more than it shows.
    const float spare = texture.m_bKeptAsShown ? 1.25f : 1;
    // Shown at half its size, a texture with m_bKeptAsShown asks for 1.25 x 0.5 = 0.625 of its
    // pixels; at a tenth, 0.125 is raised to 0.25.
    texture.m_fShown = std::max({texture.m_fShown, spare * getTexelSize(triangles, sizeOf(texture)), kLeast});
}

void GraphicsMemory::refine(Texture& texture, float shown, Detail detail) {
    // So little more or less can't be seen.
    constexpr float kNearly = 1.01f;
    if (texture.m_pUploaded == nullptr) {
        // What isn't there yet can take any fineness: 0.6 stays 0.6, while 0.995 x 1.01 exceeds 1
        // and the whole picture is taken.
        texture.m_fFineness = shown * kNearly < 1 ? shown : 1;
        texture.m_bGetsFiner = false;
        return;
    }
    // What was loaded for somebody who has gone away again is shown, too, rather than kept beside the coarse one.
    if (texture.m_fFineness == 1 || (shown <= texture.m_fFineness * kNearly && !texture.m_bGetsFiner)) return;
    // Resting means that the size is exactly that of the call before. Under OnceAtRest this sets
    // m_bGetsFiner, which lets later calls past the check above even if the picture has shrunk
    // again, until restoreAhead returns true.
    const bool isResting = std::exchange(texture.m_fWanted, shown) == shown;
    if (detail == Detail::OnceAtRest) {
        texture.m_bGetsFiner |= isResting;
        if (!isResting || !texture.restoreAhead()) return;
    }
    texture.m_bGetsFiner = false;
    // Coarse is better than gone.
    texture.m_bStaysCoarse = !texture.restorePixels();
    if (texture.m_bStaysCoarse) return engineWarning("A large picture can't be loaded again to show its details");
    // The coarse one is given up only now that the pixels are back. uploadInSight then finds the
    // texture new and creates it in full within the same call, unless it is covered.
    forget(texture);
    // Who comes nearer may come nearer still.
    texture.m_fFineness = 1;
}

bool GraphicsMemory::upload(Texture& texture) {
    if (texture.m_bRefused || (texture.m_pUploaded == nullptr && !create(texture))) return false;
    if (texture.m_oChanged.width > 0) sendChanges(texture);
    return true;
}

bool GraphicsMemory::create(Texture& texture) {
    const bool hasPixels = texture.restorePixels();
    const auto kept = [&texture](int pixels) {
        // Rounded up, so that no side shrinks to 0: 101 pixels at a fineness of 0.5 become 51.
        return static_cast<int>(std::ceil(static_cast<float>(pixels) * texture.m_fFineness));
    };
    const int width = kept(texture.getPixelsWide());
    const int height = kept(texture.getPixelsHigh());
    SDL_Texture* uploaded =
        hasPixels ? SDL_CreateTexture(m_pRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height)
                  : nullptr;
    if (uploaded == nullptr) {
        engineWarning("A picture of {} x {} pixels can't be drawn: {}", width, height,
                      hasPixels ? SDL_GetError() : "it can't be loaded again");
        texture.m_bRefused = true;
        return false;
    }
    SDL_SetTextureScaleMode(uploaded, SDL_ScaleModeLinear);
    texture.m_pUploaded = uploaded;
    // A small copy has told less.
    texture.m_bStudied = false;
    // Everything counts as changed, so upload goes straight on to send the whole picture.
    texture.m_oChanged = {0, 0, static_cast<float>(width), static_cast<float>(height)};
    return true;
}

void GraphicsMemory::sendChanges(Texture& texture) {
    keep(texture);
    const Rect changed = std::exchange(texture.m_oChanged, {});
    texture.study();
    const bool isOpaque = texture.m_oOpaque == Texture::kWhole;
    // The graphics card gets multiplied colours, the software renderer plain ones. A reduced
    // picture is therefore multiplied for the mixing and, for software, turned back afterwards;
    // either way it reaches send ready.
    if (texture.m_fFineness < 1) {
        // What is transparent has a colour, too, which must not mix with the others.
        if (!isOpaque) texture.m_oBitmap.multiply();
        Bitmap kept = texture.m_oBitmap.reduced(static_cast<int>(changed.width), static_cast<int>(changed.height));
        if (m_bSoftware) {
            kept.unmultiply();
            kept.spreadColours();
        }
        send(texture, kept, changed, true);
    } else {
        if (m_bSoftware && texture.m_oSource) texture.m_oBitmap.spreadColours();
        send(texture, texture.m_oBitmap, changed, m_bSoftware || isOpaque);
    }
    texture.forgetPixels();
}

void GraphicsMemory::send(Texture& texture, Bitmap& pixels, const Rect& changed, bool isReady) const {
    SDL_Rect part = toPixels(changed);
    const int bottom = part.y + part.h;
    // In strips that fit into the processor's cache.
    constexpr int kStripPixels = 32 * 1024;
    // A part 1024 pixels wide goes in strips of 32 rows. Beyond 32768 the quotient is 0, and one
    // row is sent at a time. The width must not be 0 here.
    const int rows = std::clamp(kStripPixels / part.w, 1, part.h);
    const auto update = [&](const uint8_t* first, int width) {
        SDL_UpdateTexture(texture.m_pUploaded, &part, first, width * 4);
    };
    for (; part.y < bottom; part.y += part.h) {
        part.h = std::min(rows, bottom - part.y);
        // Without a source this bitmap stays the only original. Multiplying it in place would
        // darken it once more with each later change, so a copy of the strip is multiplied
        // instead.
        if (!isReady && !texture.m_oSource) {
            Bitmap strip = Bitmap::unwritten(part.w, part.h);
            for (int y = 0; y < part.h; ++y)
                std::memcpy(strip.at(0, y), pixels.at(part.x, part.y + y), static_cast<size_t>(part.w) * 4);
            strip.multiply();
            update(strip.pixels.data(), part.w);
            continue;
        }
        // Those that can be made again aren't kept, and need no copy.
        if (!isReady) pixels.multiply(part.y, part.h);
        update(pixels.at(part.x, part.y), pixels.width);
    }
}

void GraphicsMemory::forget(Texture& texture) {
    texture.m_oHalves.clear();
    SDL_DestroyTexture(std::exchange(texture.m_pUploaded, nullptr));
    texture.m_pMemory = nullptr;
    texture.m_bLooksNew = true;
    m_setUploaded.erase(&texture);
}

/*
 * Draws lists of batches through an SDL renderer, on the graphics card or in software, into a
 * window or a bitmap. The ways to draw a list meet in drawSeen, which asks Covers what stays
 * visible of each batch and draws only that. On the card, a frame is kept in a texture while
 * changes are small, so that only they are painted anew. Opening another renderer first closes the
 * old one together with its textures. An event watch notes a lost context, and recover acts on it
 * later.
 */
#include "engine/render/Device.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <string_view>
#include <utility>

#include "engine/core/Log.h"
#include "engine/render/Covers.h"
#include "engine/render/Texture.h"

namespace {

constexpr std::string_view kCard = "opengles2";
constexpr std::string_view kSoftware = "software";
constexpr const char* kNoScreen = "offscreen";
/// Less than this share of the window is a small change, and so many frames with one are worth keeping the frame for:
/// to show the kept one takes as long as it does to paint the rest.
constexpr float kSmallChange = 0.85f;
constexpr int kCalmFrames = 2;
/// The graphics card is called anew for each part, which takes as long as it does to paint this share of the window.
constexpr float kCallsOfPart = 0.04f;

int driverIndex(std::string_view name) {
    for (int i = 0; i < SDL_GetNumRenderDrivers(); ++i) {
        SDL_RendererInfo info;
        if (SDL_GetRenderDriverInfo(i, &info) == 0 && name == info.name) return i;
    }
    return -1;
}

// SDL's software renderer takes its preset modes, not composed ones. A blend that isn't named here
// is drawn like Normal.
SDL_BlendMode softwareMode(Blend blend) {
    if (blend == Blend::Add) return SDL_BLENDMODE_ADD;
    if (blend == Blend::Multiply) return SDL_BLENDMODE_MUL;
    if (blend == Blend::None) return SDL_BLENDMODE_NONE;
    return SDL_BLENDMODE_BLEND;
}

SDL_BlendMode cardMode(Blend blend) {
    // The casts hold because BlendFactor has the numbers of SDL_BlendFactor, from Zero = 1 to
    // OneMinusDestinationAlpha = 10. A factor inserted between them would shift the rest.
    const auto source = static_cast<SDL_BlendFactor>(blend.source);
    const auto destination = static_cast<SDL_BlendFactor>(blend.destination);
    return SDL_ComposeCustomBlendMode(source, destination, SDL_BLENDOPERATION_ADD, source, destination,
                                      SDL_BLENDOPERATION_ADD);
}

/// What reaches beyond the view is cut there, and the window rounds what was cut differently than a texture does. While
/// this lives, the view is so wide that hardly anything is cut.
class WideView {
public:
    explicit WideView(SDL_Renderer* renderer) : m_pRenderer(renderer) {
        constexpr int kWide = 4096;
        // Software sets no limit, and needs no wide view.
        SDL_RendererInfo info{};
        SDL_GetRendererInfo(renderer, &info);
        SDL_Rect view{};
        SDL_GetRendererOutputSize(renderer, &view.w, &view.h);
        // With a target 1280 wide and textures of up to 8192, the view becomes 4096 wide; a limit
        // of 0 leaves 1280. It begins at 0, 0, so positions stay the same.
        view.w = std::max(view.w, std::min(info.max_texture_width, kWide));
        view.h = std::max(view.h, std::min(info.max_texture_height, kWide));
        SDL_RenderSetViewport(renderer, &view);
    }
    // Null means the whole of the present target, so the view has to end before the target is
    // changed.
    ~WideView() { SDL_RenderSetViewport(m_pRenderer, nullptr); }
    WideView(const WideView&) = delete;
    WideView& operator=(const WideView&) = delete;

private:
    SDL_Renderer* m_pRenderer;
};

}  // namespace

void Device::openFor(SDL_Window* window, bool software) {
    close();
    if (!createRenderer(window, software)) engineError("Can't draw into the window: {}", SDL_GetError());
    // The graphics library may have made the window anew: nobody hid it.
    SDL_FilterEvents(
        [](void*, SDL_Event* event) {
            return event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_HIDDEN ? 0 : 1;
        },
        nullptr);
}

void Device::openOffscreen(bool software) {
    close();
    m_bOffscreen = true;
    // The hint is set only while video starts, so that it doesn't decide for whoever starts it
    // later.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, kNoScreen, SDL_HINT_OVERRIDE);
    const bool hasVideo = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (hasVideo) {
        m_pHidden = SDL_CreateWindow("", 0, 0, 64, 64, SDL_WINDOW_HIDDEN);
        if (m_pHidden != nullptr && createRenderer(m_pHidden, software)) return;
    }
    // Without a video driver or a renderer for the hidden window, a surface in memory does. Its
    // size doesn't limit paint, which has a canvas of its own.
    m_pSurface = SDL_CreateRGBSurfaceWithFormat(0, 64, 64, 32, SDL_PIXELFORMAT_RGBA32);
    setRenderer(SDL_CreateSoftwareRenderer(m_pSurface));
}

bool Device::createRenderer(SDL_Window* window, bool software) {
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    // Otherwise what the processor paints goes to the window through the graphics card after all.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    for (const std::string_view driver : {kCard, kSoftware}) {
        const int index = !software || driver == kSoftware ? driverIndex(driver) : -1;
        SDL_Renderer* renderer = index >= 0 ? SDL_CreateRenderer(window, index, SDL_RENDERER_TARGETTEXTURE) : nullptr;
        if (renderer == nullptr) continue;
        setRenderer(renderer);
        return true;
    }
    return false;
}

void Device::setRenderer(SDL_Renderer* renderer) {
    m_pRenderer = renderer;
    SDL_RendererInfo info;
    if (renderer == nullptr || SDL_GetRendererInfo(renderer, &info) != 0) return;
    m_bSoftware = (info.flags & SDL_RENDERER_SOFTWARE) != 0;
    m_oMemory.open(renderer, m_bSoftware);
    SDL_AddEventWatch(watch, this);
}

void Device::close() {
    // Textures go before the renderer, the renderer before the window or surface it draws to, and
    // video last. SDL destroys a renderer's textures along with it, which would leave the pointers
    // here dangling. Pointers are null afterwards, so a second call finds nothing to destroy.
    forgetAll();
    SDL_DelEventWatch(watch, this);
    if (m_pRenderer != nullptr) SDL_DestroyRenderer(std::exchange(m_pRenderer, nullptr));
    if (m_pHidden != nullptr) SDL_DestroyWindow(std::exchange(m_pHidden, nullptr));
    SDL_FreeSurface(std::exchange(m_pSurface, nullptr));
    if (std::exchange(m_bOffscreen, false)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    m_bLost = false;
}

void Device::abandon() {
    // The renderer, the frame and the canvas are forgotten without being destroyed. This has to
    // come before close, which skips null pointers and clears up the rest, such as the hidden
    // window.
    m_oMemory.abandon();
    m_oStamps.abandon();
    m_pFrame = nullptr;
    m_pCanvas = nullptr;
    m_pRenderer = nullptr;
    close();
}

int Device::watch(void* device, SDL_Event* event) {
    // SDL calls a watch on whichever thread adds the event, so this only sets a flag; textures are
    // dropped in recover.
    if (event->type == SDL_RENDER_DEVICE_RESET || event->type == SDL_RENDER_TARGETS_RESET) {
        static_cast<Device*>(device)->m_bLost = true;
    }
    return 0;
}

bool Device::recover() {
    if (!m_bLost.exchange(false)) return false;
    engineWarning("The graphics context was lost; all pictures are loaded again");
    forgetAll();
    return true;
}

void Device::prepare(Texture& texture) {
    if (m_pRenderer != nullptr && !m_bOffscreen && !texture.isKeptAsShown()) m_oMemory.upload(texture);
}

void Device::forgetAll() {
    dropFrame();
    dropCanvas();
    m_oStamps.clear();
    m_oMemory.clear();
}

void Device::setBlend(SDL_Texture* texture, Blend blend) const {
    const SDL_BlendMode mode = m_bSoftware ? softwareMode(blend) : cardMode(blend);
    if (texture != nullptr) {
        SDL_SetTextureBlendMode(texture, mode);
    } else {
        SDL_SetRenderDrawBlendMode(m_pRenderer, mode);
    }
}

void Device::show(ColorAlpha background, const DrawList& list, const Covers& covers) {
    // A kept frame wouldn't get this picture and would be out of date.
    dropFrame();
    draw(background, list, covers);
    present();
}

void Device::show(ColorAlpha background, const DrawList& list, const Covers& covers, std::span<const Rect> changes) {
    int width = 0;
    int height = 0;
    SDL_GetRendererOutputSize(m_pRenderer, &width, &height);
    const float window = static_cast<float>(width) * static_cast<float>(height);
    // In a window of 1000 x 1000, a change of 800 x 1000 counts 800000 + 40000 on the card, less
    // than 850000, and is painted alone. Two of 400 x 1000 count 880000, so everything is painted.
    float changed = m_bSoftware ? 0 : kCallsOfPart * window * static_cast<float>(changes.size());
    for (const Rect& part : changes) changed += part.width * part.height;
    if (changed > kSmallChange * window) return show(background, list, covers);
    // The software renderer paints into a surface that keeps its pixels from frame to frame. The
    // card promises no such thing after presenting, hence the kept frame.
    if (m_bSoftware) {
        draw(background, list, covers, changes);
        return present();
    }
    // Of small changes in a row, the first frame is painted whole into the window. The second goes
    // whole into a new kept frame; from the third on, only the changes are painted into it. Either
    // way it is then copied to the window.
    if (m_pFrame != nullptr) {
        SDL_SetRenderTarget(m_pRenderer, m_pFrame);
        draw(background, list, covers, changes);
    } else if (++m_iCalmFrames < kCalmFrames || !keepFrame(width, height)) {
        draw(background, list, covers);
        return present();
    } else {
        draw(background, list, covers);
    }
    SDL_SetRenderTarget(m_pRenderer, nullptr);
    // A clip left from earlier drawing would cut the copy.
    SDL_RenderSetClipRect(m_pRenderer, nullptr);
    SDL_RenderCopy(m_pRenderer, m_pFrame, nullptr, nullptr);
    present();
}

// On success the new frame is the render target, which show relies on. On failure the count is
// back at 0, so the second calm frame from then on tries again.
bool Device::keepFrame(int width, int height) {
    m_pFrame = SDL_CreateTexture(m_pRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height);
    if (m_pFrame == nullptr || SDL_SetRenderTarget(m_pRenderer, m_pFrame) != 0) {
        dropFrame();
        return false;
    }
    SDL_SetTextureBlendMode(m_pFrame, SDL_BLENDMODE_NONE);
    return true;
}

void Device::dropFrame() {
    m_iCalmFrames = 0;
    if (m_pFrame != nullptr) SDL_DestroyTexture(std::exchange(m_pFrame, nullptr));
}

void Device::present() {
    // layCanvas sets the flag to false. The first present after a paint turns it to true and
    // leaves the canvas; a second one without a paint between them finds it true and frees the
    // canvas.
    if (std::exchange(m_bCanvasRests, true)) dropCanvas();
    m_oStamps.endFrame();
    SDL_RenderPresent(m_pRenderer);
    const char* driver = SDL_GetCurrentVideoDriver();
    if (driver == nullptr || std::string_view(driver) != kNoScreen) return;
    // Where no screen takes the frames, the graphics driver piles up what they were made of until somebody looks.
    const SDL_Rect corner{0, 0, 1, 1};
    uint32_t pixel = 0;
    SDL_RenderReadPixels(m_pRenderer, &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
}

Bitmap Device::paint(int width, int height, ColorAlpha background, DrawList& list) {
    if (list.batches().empty() && background.alpha == 0) return Bitmap(width, height);
    if (!layCanvas(width, height)) {
        engineWarning("Can't paint {} x {} pixels: {}", width, height, SDL_GetError());
        return {};
    }
    // Comes before Covers and draw, as both pass over textured batches with edition 0.
    m_oMemory.upload(list, GraphicsMemory::Detail::AtOnce);
    const Rect whole{0, 0, static_cast<float>(width), static_cast<float>(height)};
    // The canvas may be larger, left from an earlier paint; given as a part, the area limits
    // clearing and drawing to what is read back.
    draw(background, list, Covers(list), std::span(&whole, 1));
    Bitmap bitmap(width, height);
    SDL_RenderSetClipRect(m_pRenderer, nullptr);
    const SDL_Rect pixels = toPixels(whole);
    SDL_RenderReadPixels(m_pRenderer, &pixels, SDL_PIXELFORMAT_RGBA32, bitmap.pixels.data(), width * 4);
    bitmap.unmultiply();
    SDL_SetRenderTarget(m_pRenderer, nullptr);
    return bitmap;
}

bool Device::layCanvas(int width, int height) {
    SDL_Point size{0, 0};
    if (m_pCanvas != nullptr) SDL_QueryTexture(m_pCanvas, nullptr, nullptr, &size.x, &size.y);
    // A canvas of 300 x 200 serves for 100 x 150 too, while 400 x 100 needs a new one.
    if (size.x < width || size.y < height) {
        dropCanvas();
        m_pCanvas = SDL_CreateTexture(m_pRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height);
    }
    m_bCanvasRests = false;
    return m_pCanvas != nullptr && SDL_SetRenderTarget(m_pRenderer, m_pCanvas) == 0;
}

void Device::dropCanvas() {
    if (m_pCanvas != nullptr) SDL_DestroyTexture(std::exchange(m_pCanvas, nullptr));
}

void Device::draw(ColorAlpha background, const DrawList& list, const Covers& covers) {
    const WideView view(m_pRenderer);
    SDL_SetRenderDrawColor(m_pRenderer, background.red, background.green, background.blue, background.alpha);
    // Clears the whole target whatever the clip is, so none has to be lifted first, unlike for the
    // filled rectangles below.
    SDL_RenderClear(m_pRenderer);
    int width = 0;
    int height = 0;
    SDL_GetRendererOutputSize(m_pRenderer, &width, &height);
    const Rect whole{0, 0, static_cast<float>(width), static_cast<float>(height)};
    drawSeen(list, covers, std::span(&whole, 1));
}

void Device::draw(ColorAlpha background, const DrawList& list, const Covers& covers, std::span<const Rect> parts) {
    const WideView view(m_pRenderer);
    for (const Rect& part : parts) {
        const SDL_Rect pixels = toPixels(part);
        SDL_RenderSetClipRect(m_pRenderer, nullptr);
        // Without mixing, so that a transparent background replaces the old picture instead of
        // leaving it there.
        SDL_SetRenderDrawBlendMode(m_pRenderer, SDL_BLENDMODE_NONE);
        SDL_SetRenderDrawColor(m_pRenderer, background.red, background.green, background.blue, background.alpha);
        SDL_RenderFillRect(m_pRenderer, &pixels);
    }
    drawSeen(list, covers, parts);
}

void Device::drawSeen(const DrawList& list, const Covers& covers, std::span<const Rect> parts) {
    const auto batches = list.batches();
    // A batch is finished in all parts before the next one, which keeps the painting order. The
    // parts must not overlap, or a translucent picture would be mixed in twice there.
    for (const size_t i : list.findOrder()) {
        const DrawList::Batch& batch = batches[i];
        for (const Rect& part : parts) {
            const Rect sight = batch.clip.intersection(part);
            if (sight.width <= 0 || sight.height <= 0) continue;
            for (const Rect& open : findOpen(covers, i, sight)) {
                if (open == batch.clip) {
                    draw(batch, open, batch.triangles.indices);
                } else {
                    draw(batch, open, findInSight(batch.triangles, open));
                }
            }
        }
    }
}

std::vector<Rect> Device::findOpen(const Covers& covers, size_t batch, const Rect& sight) const {
    if (!m_bSoftware) return covers.findOpen(batch, sight);
    // Software cuts pictures at other places when it sees less of them, and moves them to whole pixels.
    const Rect wider{sight.x - 1, sight.y - 1, sight.width + 2, sight.height + 2};
    return covers.findOpen(batch, wider).empty() ? std::vector<Rect>() : std::vector{sight};
}

void Device::draw(const DrawList::Batch& batch, const Rect& sight, std::span<const int> indices) {
    const Texture* texture = batch.texture;
    if (indices.empty() || (texture != nullptr && batch.edition == 0)) return;
    const SDL_Rect clip = toPixels(sight);
    SDL_RenderSetClipRect(m_pRenderer, &clip);
    if (texture != nullptr && m_bSoftware) return drawInSoftware(batch, sight, indices);
    draw(batch, batch.triangles.corners, indices);
}

void Device::drawInSoftware(const DrawList::Batch& batch, const Rect& sight, std::span<const int> indices) {
    Texture& texture = *batch.texture;
    const std::span<const Corner> corners = batch.triangles.corners;
    const Stamps::Picture picture{batch.picture, batch.edition, sizeOf(batch.picture), texture.getOpaque()};
    // Indices before this one are done with. Triangles between stamped quads gather behind it and
    // are painted before the next quad, so that the order stays.
    size_t drawn = 0;
    const auto drawUpTo = [&](size_t end) {
        const Triangles cut = cutForSoftware(corners, indices.subspan(drawn, end - drawn), sight, picture.size);
        draw(batch, cut.corners, cut.indices);
    };
    constexpr size_t kQuad = 6;
    for (size_t i = 0; i + kQuad <= indices.size();) {
        const auto quad = Stamps::findQuad(corners, indices.subspan(i).first<kQuad>(), picture);
        if (!quad) {
            i += 3;
            continue;
        }
        drawUpTo(i);
        // With a quad at index 3, indices 0 to 2 have just been painted and i moves on to 9. A
        // quad that is stamped or out of sight takes drawn to 9; otherwise drawn stays at 3, and
        // the quad is painted with the triangles that follow.
        drawn = i;
        i += kQuad;
        const Size seen = quad->area.intersection(sight).size();
        const bool isInSight = seen.width > 0 && seen.height > 0;
        if (!isInSight || m_oStamps.draw(m_pRenderer, picture, *quad, softwareMode(batch.blend))) drawn = i;
    }
    drawUpTo(indices.size());
}

void Device::draw(const DrawList::Batch& batch, std::span<const Corner> corners, std::span<const int> indices) const {
    Texture* texture = batch.texture;
    if (texture == nullptr) return draw(corners, indices, nullptr, batch.blend);
    // What nothing shines through needn't be mixed with what is there. Mostly that is the ground, which comes first.
    const size_t ground = batch.blend == Blend::Normal ? countOpaque(corners, indices, texture->getOpaque()) : 0;
    // Where alpha is 1, Normal gives 1 * source + 0 * destination, the same as None. These are the
    // first indices, so the order is kept.
    draw(corners, indices.first(ground), batch.picture, Blend::None);
    const std::span<const int> others = indices.subspan(ground);
    // Software has cut them already, and keeps them as they are shown.
    if (m_bSoftware || batch.blend != Blend::Normal || texture->getOutline().isEmpty())
        return draw(corners, others, batch.picture, batch.blend);
    // Under Normal a transparent pixel leaves the ground as it is and can be cut away;
    // Blend::None, for one, would write it.
    const Triangles seen = cutToOutline(corners, others, texture->getOutline(), sizeOf(*texture));
    draw(seen.corners, seen.indices, batch.picture, batch.blend);
}

void Device::draw(std::span<const Corner> corners, std::span<const int> indices, SDL_Texture* texture,
                  Blend blend) const {
    if (indices.empty()) return;
    setBlend(texture, blend);
    // SDL reads positions, colours and texels straight from the corners, one stride apart. So x
    // and y must lie side by side, and color must have the layout of SDL_Color.
    const Corner& first = corners.front();
    constexpr int kStride = sizeof(Corner);
    SDL_RenderGeometryRaw(m_pRenderer, texture, &first.pixel.x, kStride,
                          reinterpret_cast<const SDL_Color*>(&first.color), kStride, &first.texel.x, kStride,
                          static_cast<int>(corners.size()), indices.data(), static_cast<int>(indices.size()),
                          sizeof(int));
}

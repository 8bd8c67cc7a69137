#include "engine/render/Pictures.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Missing.h"
#include "engine/io/Files.h"
#include "engine/render/Renderer.h"
#include "engine/render/SheetFile.h"
#include "engine/scene/Stage.h"

namespace {

/// The file beside the list with the list's name.
std::string pictureOf(std::string_view list) {
    return std::string(list.substr(0, list.rfind('.'))) + ".png";
}

bool liesInside(const Rect& texels, const Texture& texture) {
    return texels.x >= 0 && texels.y >= 0 && texels.right() <= static_cast<float>(texture.getPixelsWide()) &&
           texels.top() <= static_cast<float>(texture.getPixelsHigh());
}

/// "road.png" for "road~2.png" where nobody has drawn that.
std::string fileOf(std::string_view name) {
    std::string file(name);
    const size_t mark = file.rfind('~');
    // The erased piece reaches from the mark to the last dot, here "~2".
    if (mark != file.npos && !files().exists(file)) file.erase(mark, file.rfind('.') - mark);
    return file;
}

bool beginsLikeAny(std::string_view name, const std::vector<std::string>& begins) {
    return std::ranges::any_of(begins, [name](const std::string& begin) { return name.starts_with(begin); });
}

}  // namespace

Pictures& pictures() {
    // Never deleted, so no destructor runs at exit, when what it relies on may be gone.
    static auto* pictures = new Pictures;
    return *pictures;
}

Pictures::File Pictures::open(const std::string& name) {
    const std::string drawn = fileOf(name);
    File file{files().read(drawn)};
    const std::string list = drawn + ".stirs";
    if (file.bytes && files().exists(list)) file.stirs = files().read(list).value_or("");
    return file;
}

Bitmap Pictures::decode(std::string_view name, const File& file) const {
    const auto& [bytes, stirs] = file;
    Bitmap bitmap = bytes ? Bitmap::decode(*bytes) : Bitmap();
    if (bytes && bitmap.isEmpty()) engineWarning("The picture {} is broken", name);
    // The painter also steps in for a file that is there but broken. Such a file is logged, yet
    // not noted as missing.
    if (bitmap.isEmpty() && m_pStandIn != nullptr) bitmap = m_pStandIn->paint(name);
    if (!bytes && bitmap.isEmpty()) engineWarning("There is no picture {}", name);
    // A painter that doesn't know the name guesses, and so does the layout.
    const bool isPainted = m_pStandIn != nullptr && m_pStandIn->hasFrame(name);
    if (!bytes && !isPainted) noteMissing("picture " + std::string(name));
    if (!stirs.empty()) bitmap.stirs = readStirs(stirs);
    return bitmap;
}

Bitmap Pictures::take(const std::string& name) {
    // Taking the entry out hands each bitmap over once; whoever asks again reads the file anew. If
    // the thread is still at work, get waits for it.
    auto ahead = m_mapAhead.extract(name);
    return ahead.empty() ? decode(name, open(name)) : ahead.mapped().get();
}

bool Pictures::isReadAhead(const std::string& name) {
    startReading(name);
    return m_mapAhead[name].wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

Texture::Source Pictures::sourceOf(std::string_view name) {
    // The name is copied, because the texture may call these long after the view's text has gone.
    return {.read = [this, name = std::string(name)] { return take(name); },
            .readAhead = [this, name = std::string(name)] { return isReadAhead(name); }};
}

float Pictures::getPixelsPerUnit(std::string_view name) const {
    const float fineness = m_pStandIn != nullptr ? m_pStandIn->getFineness(name) : 1;
    // The painter's fineness counts only where no file exists. With a scale factor of 2 and a
    // fineness of 3, a painted picture has 6 pixels per unit and a drawn one 2.
    return stage().getContentScaleFactor() * (fineness == 1 || files().exists(fileOf(name)) ? 1 : fineness);
}

std::string Pictures::getVariantOf(std::string_view name) const {
    std::string variant(name);
    // With variant 2, "road.png" becomes "road~2.png". A varied name needs an extension: without a
    // dot, insert throws. The variant is asked for on each call, so the same name may lead to
    // another texture later.
    if (beginsLikeAny(name, m_vecVaried)) variant.insert(variant.rfind('.'), "~" + std::to_string(m_oVariant()));
    return variant;
}

Ref<Texture> Pictures::texture(std::string_view name) {
    const std::string variant = getVariantOf(name);
    const auto found = m_mapTextures.find(variant);
    if (found != m_mapTextures.end()) return found->second;
    Ref<Texture> texture = Texture::create(take(variant), getPixelsPerUnit(variant), sourceOf(variant));
    // A failure isn't cached, so the next call tries again.
    if (texture == nullptr) return nullptr;
    m_mapTextures.emplace(variant, texture);
    // The name without its variant is kept, so that nameOf returns what callers ask for.
    m_mapNames.insert_or_assign(texture.get(), std::string(name));
    return texture;
}

void Pictures::readAhead(const std::string& name) {
    const std::string variant = getVariantOf(name);
    if (!m_mapTextures.contains(variant)) startReading(variant);
}

bool Pictures::isAtHand(const std::string& name) {
    const std::string variant = getVariantOf(name);
    return m_mapTextures.contains(variant) || isReadAhead(variant);
}

void Pictures::awaitAhead() const {
    // The results stay in the map for take.
    for (const auto& [name, bitmap] : m_mapAhead) bitmap.wait();
}

void Pictures::startReading(const std::string& name) {
    if (m_mapAhead.contains(name)) return;
    // The file is read here, on the caller's thread, before the new one starts; only decoding or
    // painting happens in the background.
    m_mapAhead[name] = std::async(std::launch::async, [this, name, file = open(name)] { return decode(name, file); });
}

void Pictures::setStandIn(StandInPainter* painter) {
    // What is still being painted is awaited.
    m_mapAhead.clear();
    // Only after the clearing, whose futures block until their threads are done: those may still
    // be using the old painter.
    m_pStandIn = painter;
}

Ref<SpriteFrame> Pictures::frame(std::string_view name) {
    const auto found = m_mapFrames.find(name);
    if (found != m_mapFrames.end()) return found->second;
    if (m_pStandIn == nullptr || !m_pStandIn->hasFrame(name)) {
        engineWarning("There is no frame {}", name);
        return nullptr;
    }
    // A painted frame isn't entered in m_mapFrames. Each call wraps it anew, while the texture
    // comes from the cache.
    return SpriteFrame::create(texture(name));
}

Ref<SpriteFrame> Pictures::find(std::string_view name) {
    const auto found = m_mapFrames.find(name);
    Ref<SpriteFrame> picture = found != m_mapFrames.end() ? found->second : SpriteFrame::create(texture(name));
    if (picture != nullptr) picture->setHasSides(beginsLikeAny(name, m_vecSided));
    return picture;
}

bool Pictures::loadSheet(std::string_view list, std::string_view texture) {
    // Without a list the frames are painted.
    if (m_pStandIn != nullptr && !files().exists(list)) {
        for (const std::string& name : m_pStandIn->listFrames(list)) this->texture(name);
        return true;
    }
    return loadSheet(list, this->texture(texture.empty() ? pictureOf(list) : std::string(texture)));
}

bool Pictures::loadSheet(std::string_view list, const Ref<Texture>& texture) {
    if (texture == nullptr) return false;
    const auto loaded = m_mapSheets.find(list);
    // Loading a sheet twice costs nothing. With another texture the list is read again, and its
    // frames replace those of the same names.
    if (loaded != m_mapSheets.end() && loaded->second.texture == texture) return true;
    const auto text = files().read(list);
    if (!text) {
        engineWarning("There is no sheet {}", list);
        return false;
    }
    Sheet sheet{texture, {}};
    for (const SheetFile::Frame& frame : SheetFile::parse(*text, list)) {
        if (!liesInside(frame.packed.texels, *texture)) {
            engineWarning("The frame {} of {} lies outside its picture", frame.name, list);
            continue;
        }
        m_mapFrames[frame.name] = SpriteFrame::create(texture, frame.packed);
        sheet.frames.push_back(frame.name);
    }
    if (sheet.frames.empty()) return false;
    m_mapSheets[std::string(list)] = std::move(sheet);
    return true;
}

void Pictures::dropSheet(std::string_view list) {
    const auto sheet = m_mapSheets.find(list);
    if (sheet == m_mapSheets.end()) return;
    for (const std::string& name : sheet->second.frames) {
        const auto frame = m_mapFrames.find(name);
        // Another sheet may have brought a picture of the same name since.
        const bool own = frame != m_mapFrames.end() && frame->second->getTexture() == sheet->second.texture;
        if (own) m_mapFrames.erase(frame);
    }
    m_mapSheets.erase(sheet);
}

void Pictures::dropTexture(std::string_view name) {
    const auto found = m_mapTextures.find(getVariantOf(name));
    if (found == m_mapTextures.end()) return;
    // Goes first, while the texture is still at hand as the key. A leftover entry could give its
    // name to a new texture at the same address.
    m_mapNames.erase(found->second.get());
    m_mapTextures.erase(found);
}

void Pictures::dropFolder(std::string_view folder) {
    // This compares beginnings only: "forest" would match "forest2/a.png" as well, so end the
    // folder with a slash. Frames and sheets stay.
    const auto isThere = [folder](const auto& known) { return known.first.starts_with(folder); };
    std::erase_if(m_mapAhead, isThere);
    std::erase_if(m_mapTextures, isThere);
    std::erase_if(m_mapNames, [folder](const auto& named) { return named.second.starts_with(folder); });
}

void Pictures::dropAll() {
    m_mapAhead.clear();
    m_mapTextures.clear();
    m_mapNames.clear();
    m_mapFrames.clear();
    m_mapSheets.clear();
}

void Pictures::prepareAll() {
    for (const auto& [name, texture] : m_mapTextures) stage().renderer().prepare(*texture);
}

void Pictures::forgetUnseen() {
    for (const auto& [name, texture] : m_mapTextures) texture->forgetUnseen();
}

void Pictures::reloadAll() {
    m_mapAhead.clear();
    for (const auto& [name, texture] : m_mapTextures) {
        Bitmap bitmap = decode(name, open(name));
        // The texture object stays and gets new pixels, so sprites and frames that hold it show
        // them. Where nothing can be read or painted, the old ones remain.
        if (!bitmap.isEmpty()) texture->setBitmap(std::move(bitmap), getPixelsPerUnit(name), sourceOf(name));
    }
}

std::string Pictures::nameOf(const SpriteFrame& picture) const {
    // Frames go first, because several share a texture and only their texels tell them apart.
    for (const auto& [name, frame] : m_mapFrames) {
        if (frame->getTexture() == picture.getTexture() && frame->getTexels() == picture.getTexels()) return name;
    }
    const auto named = m_mapNames.find(picture.getTexture().get());
    return named != m_mapNames.end() ? named->second : std::string();
}

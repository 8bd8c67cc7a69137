#pragma once

#include <functional>
#include <future>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/render/SpriteFrame.h"

/// Paints pictures that have no file. Sizes are pixels of a screen of 768 x 1024.
class StandInPainter {
public:
    virtual ~StandInPainter() = default;
    /// An empty bitmap means that it has none either. Several threads may ask at once: nobody waits for a large picture
    /// that is painted in the background.
    virtual Bitmap paint(std::string_view name) = 0;
    /// How many pixels it paints, across and down, for each one of the picture's size.
    virtual float getFineness(std::string_view /*name*/) const { return 1; }
    /// Whether the name is one of a sheet's frames; those of sheets without a list are painted one by one.
    virtual bool hasFrame(std::string_view name) = 0;
    /// The frames that a sheet without a list brings: those not named here are painted when they are first looked up.
    virtual std::vector<std::string> listFrames(std::string_view /*sheet*/) { return {}; }
};

/// All pictures by name: textures from files, and the frames of sheets.
class Pictures {
public:
    /// The picture of this name, looked up among the frames, then among the files. Null and a log line when missing.
    Ref<SpriteFrame> find(std::string_view name);
    /// A file's texture, cached by name. Null and a log line when it is missing or broken.
    Ref<Texture> texture(std::string_view name);
    /// A frame of a sheet, by its exact name.
    Ref<SpriteFrame> frame(std::string_view name);

    /// Decodes or paints a picture on a thread of its own, for whoever asks for its texture next.
    void readAhead(const std::string& name);
    /// Whether its texture takes no time any more; it is read ahead until then.
    bool isAtHand(const std::string& name);
    /// Until nothing is being read ahead any more.
    void awaitAhead() const;

    /// Adds the frames that a .plist lists; they belong to the texture, or to the file named like the list.
    bool loadSheet(std::string_view list, std::string_view texture = {});
    bool loadSheet(std::string_view list, const Ref<Texture>& texture);
    void dropSheet(std::string_view list);
    /// Sprites keep the texture that they have.
    void dropTexture(std::string_view name);
    /// All of a folder, also those that were read ahead in vain.
    void dropFolder(std::string_view folder);
    void dropAll();
    /// Brings what was loaded into graphics memory, so that no frame has to wait for it later.
    void prepareAll();
    /// Large pictures that nobody has seen yet needn't stay in memory: they are read again when they come into sight.
    void forgetUnseen();
    /// Reads the files again after the graphics context was lost or the search paths changed.
    void reloadAll();

    /// The name under which a picture is known here; empty when it was made at run time or dropped.
    std::string nameOf(const SpriteFrame& picture) const;

    /// How the names of those begin that tell left from right, as arrows do.
    void setSided(std::vector<std::string> names) { m_vecSided = std::move(names); }

    /// There are several of those whose names begin like these: "road.png" is "road~2.png" while the variant is 2, or
    /// itself where nobody has drawn that.
    void setVaried(std::vector<std::string> names, const std::function<int()>& variant) {
        m_vecVaried = std::move(names);
        m_oVariant = variant;
    }

    void setStandIn(StandInPainter* painter);

private:
    std::string getVariantOf(std::string_view name) const;
    /// Of a picture as it is read.
    float getPixelsPerUnit(std::string_view name) const;
    struct Sheet {
        Ref<Texture> texture;
        std::vector<std::string> frames;
    };

    /// What an artist has drawn, and his list of what moves in it.
    struct File {
        std::optional<std::string> bytes;
        std::string stirs = {};
    };
    static File open(const std::string& name);
    Bitmap decode(std::string_view name, const File& file) const;
    /// What was read ahead, or else reads it now.
    Bitmap take(const std::string& name);
    bool isReadAhead(const std::string& name);
    void startReading(const std::string& name);
    Texture::Source sourceOf(std::string_view name);

    StandInPainter* m_pStandIn = nullptr;
    std::vector<std::string> m_vecSided;
    std::vector<std::string> m_vecVaried;
    std::function<int()> m_oVariant;
    std::map<std::string, Ref<Texture>, std::less<>> m_mapTextures;
    /// Of these textures.
    std::map<const Texture*, std::string> m_mapNames;
    std::map<std::string, Ref<SpriteFrame>, std::less<>> m_mapFrames;
    std::map<std::string, Sheet, std::less<>> m_mapSheets;
    std::map<std::string, std::future<Bitmap>, std::less<>> m_mapAhead;
};

Pictures& pictures();

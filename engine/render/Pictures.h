#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/render/SpriteFrame.h"

/// Paints pictures that have no file. An empty bitmap means that it has none either.
class StandInPainter {
public:
    virtual ~StandInPainter() = default;
    virtual Bitmap paint(std::string_view name) = 0;
    /// The frames of a sheet whose list has no file, by name; empty when the frames are painted one by one.
    virtual bool hasFrame(std::string_view name) = 0;
};

/// All pictures by name: textures from files, and the frames of sheets.
class Pictures {
public:
    /// The picture of this name, looked up among the frames, then among the files. Null and a log line when missing.
    Ref<SpriteFrame> find(std::string_view name);
    /// A file's texture, cached by name.
    Ref<Texture> texture(std::string_view name);
    /// A frame of a sheet, by its exact name.
    Ref<SpriteFrame> frame(std::string_view name);

    /// Adds the frames that a .plist lists; they belong to the texture, or to the file named like the list.
    bool loadSheet(std::string_view list, std::string_view texture = {});
    void dropSheet(std::string_view list);
    /// Sprites keep the texture that they have.
    void dropTexture(std::string_view name);
    void dropAll();
    /// Reads the files again after the graphics context was lost or the search paths changed.
    void reloadAll();

    void setStandIn(StandInPainter* painter) { m_pStandIn = painter; }

private:
    StandInPainter* m_pStandIn = nullptr;
    std::map<std::string, Ref<Texture>, std::less<>> m_mapTextures;
    std::map<std::string, Ref<SpriteFrame>, std::less<>> m_mapFrames;
};

Pictures& pictures();

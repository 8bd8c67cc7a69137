/*
 * Keeps one animation per file name and counts its registrations. The first add loads it, later
 * ones just count, and the remove that brings the count to zero drops the entry. Lookups by find
 * read the same map.
 */
#include "engine/visuals/SkeletalFiles.h"

#include <json/json.h>

#include <filesystem>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"

namespace {

constexpr float kSecondsPerFrame = 0.1f;

// Both "a/run.json" and "b/run.json" give "run", so files of one name in different folders share
// an entry and its count.
std::string nameOf(std::string_view file) {
    return std::filesystem::path(file).stem().string();
}

/// A file may list pictures that lie beside it; else it is one picture of its own name.
Ref<Animation> load(const std::filesystem::path& file) {
    std::vector<std::string> pictures;
    const Json::Value json = parseJson(files().read(file.string()).value_or(""));
    if (json.isObject()) {
        for (const Json::Value& name : json["frames"]) {
            if (name.isString()) pictures.push_back((file.parent_path() / name.asString()).string());
        }
    }
    // Also reached when the JSON is no object or lists no strings: "a/run.json" then falls back to
    // "a/run.png".
    if (pictures.empty()) pictures.push_back(std::filesystem::path(file).replace_extension(".png").string());
    return Animation::create(pictures, kSecondsPerFrame);
}

}  // namespace

SkeletalFiles& skeletalFiles() {
    // Never deleted, so it stays usable while other statics are destroyed at exit.
    static auto* files = new SkeletalFiles;
    return *files;
}

void SkeletalFiles::add(std::string_view file) {
    Entry& entry = m_mapEntries[nameOf(file)];
    if (entry.registrations++ == 0) entry.animation = load(file);
}

void SkeletalFiles::remove(std::string_view file) {
    const auto found = m_mapEntries.find(nameOf(file));
    if (found != m_mapEntries.end() && --found->second.registrations == 0) m_mapEntries.erase(found);
}

Ref<Animation> SkeletalFiles::find(std::string_view name) const {
    const auto found = m_mapEntries.find(name);
    if (found != m_mapEntries.end()) return found->second.animation;
    engineWarning("There is no skeletal animation {}", name);
    return nullptr;
}

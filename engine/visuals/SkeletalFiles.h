#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/visuals/Animation.h"

/// Animation files that were drawn with a skeleton. They are known by the name of the file without its folder and
/// ending. Each one stays while one registration remains.
class SkeletalFiles {
public:
    void add(std::string_view file);
    void remove(std::string_view file);
    /// Null while no file of this name is registered.
    Ref<Animation> find(std::string_view name) const;

private:
    struct Entry {
        Ref<Animation> animation;
        int registrations = 0;
    };

    std::map<std::string, Entry, std::less<>> m_mapEntries;
};

SkeletalFiles& skeletalFiles();

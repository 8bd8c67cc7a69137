#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/visuals/Animation.h"

/// All frame animations by name.
class AnimationCache {
public:
    /// A later animation of the same name takes the earlier one's place.
    void add(std::string_view name, const Ref<Animation>& animation);
    void remove(std::string_view name);
    void clear() { m_mapAnimations.clear(); }
    bool contains(std::string_view name) const { return m_mapAnimations.contains(name); }
    /// A copy for the caller, who may set its seconds and times; null and a log line when there is none.
    Ref<Animation> find(std::string_view name) const;

private:
    std::map<std::string, Ref<Animation>, std::less<>> m_mapAnimations;
};

AnimationCache& animations();

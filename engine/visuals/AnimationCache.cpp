/*
 * Keeps animations by name and copies them both on the way in and on the way out, so a caller that
 * changes its own never alters the stored one.
 */
#include "engine/visuals/AnimationCache.h"

#include "engine/core/Log.h"

AnimationCache& animations() {
    // Made at the first call and never deleted, so it outlives other statics.
    static auto* cache = new AnimationCache;
    return *cache;
}

void AnimationCache::add(std::string_view name, const Ref<Animation>& animation) {
    if (animation != nullptr) m_mapAnimations.insert_or_assign(std::string(name), animation->copy());
}

void AnimationCache::remove(std::string_view name) {
    const auto found = m_mapAnimations.find(name);
    if (found != m_mapAnimations.end()) m_mapAnimations.erase(found);
}

Ref<Animation> AnimationCache::find(std::string_view name) const {
    const auto found = m_mapAnimations.find(name);
    if (found != m_mapAnimations.end()) return found->second->copy();
    engineWarning("There is no animation {}", name);
    return nullptr;
}

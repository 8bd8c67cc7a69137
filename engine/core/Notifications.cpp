/*
 * Keeps a list of observers for each name and calls them in turn when the name is posted. Removing
 * only marks an observer; tidy() takes out the marked and the ownerless once no post of that name
 * is running, so the indexes of a running loop stay valid. What it takes out goes back to the
 * caller and is destroyed last, as a handler's destructor may call in here again.
 */
#include "engine/core/Notifications.h"

#include <utility>

#include "engine/core/TakeOut.h"

Notifications& notifications() {
    static auto* center = new Notifications;
    return *center;
}

inline Notifications::Recent& Notifications::recentAt(std::string_view name) {
    // Texts that start 1024 bytes apart share one of the 64 slots, so a hit counts only when the
    // name matches, too.
    return m_arrRecent[reinterpret_cast<uintptr_t>(name.data()) / 16 % m_arrRecent.size()];
}

Notifications::Name* Notifications::find(std::string_view name) {
    const auto found = m_mapNames.find(name);
    if (found == m_mapNames.end()) return nullptr;
    // Refers to the map's own key, not to the caller's text, which may not last. Keys and entries
    // stay in place when the map grows.
    recentAt(name) = {found->first, &found->second};
    return &found->second;
}

void Notifications::observe(std::string_view name, Handler handler) {
    const Object* owner = handler.owner();
    if (owner == nullptr) return;
    Name* known = find(name);
    Name& entry = known != nullptr ? *known : m_mapNames[std::string(name)];
    for (Observer& observer : entry.observers) {
        if (!observer.isFor(owner)) continue;
        // The old handler leaves with the parameter, after the list is in order.
        std::swap(observer.handler, handler);
        return;
    }
    Observers over;
    if (entry.observers.size() >= entry.tidyAt) {
        over = tidy(entry);
        // If 10 of 16 are left, the next search comes at 20; if all 16 are left, at 32.
        entry.tidyAt = std::max<size_t>(16, entry.observers.size() * 2);
    }
    entry.observers.push_back({std::move(handler), owner});
    ++m_mapCounts[owner];
}

template <class Condition>
void Notifications::removeWhere(Name& entry, const Condition& condition) {
    for (Observer& observer : entry.observers) {
        if (!condition(observer)) continue;
        observer.isRemoved = true;
        entry.hasRemoved = true;
    }
}

Notifications::Observers Notifications::tidy(Name& entry) {
    // hasRemoved stays set, so the outermost post of this name tidies up when it ends.
    if (entry.posting > 0) return {};
    entry.hasRemoved = false;
    Observers over = takeOut(entry.observers, [](const Observer& observer) { return observer.isOver(); });
    for (const Observer& observer : over) {
        // Looked up by the stored address, because the handler of a gone owner no longer tells
        // whose it was.
        const auto count = m_mapCounts.find(observer.counted);
        if (--count->second == 0) m_mapCounts.erase(count);
    }
    return over;
}

void Notifications::unobserve(const Object* owner, std::string_view name) {
    Name* entry = find(name);
    if (entry == nullptr) return;
    removeWhere(*entry, [&](const Observer& observer) { return observer.isFor(owner); });
    const Observers over = tidy(*entry);
}

void Notifications::unobserveAll(const Object* owner) {
    m_oFarewell(owner);
    if (!m_mapCounts.contains(owner)) return;
    // Lives until the loop is done, so that no handler is destroyed while the map is being walked.
    std::vector<Observers> over;
    for (auto& [name, entry] : m_mapNames) {
        removeWhere(entry, [owner](const Observer& observer) { return observer.handler.owner() == owner; });
        if (entry.hasRemoved) over.push_back(tidy(entry));
    }
}

void Notifications::removeAllObserverBM() {
    m_oFarewell(nullptr);
    std::vector<Observers> over;
    for (auto& [name, entry] : m_mapNames) {
        removeWhere(entry, [](const Observer&) { return true; });
        over.push_back(tidy(entry));
    }
}

void Notifications::post(std::string_view name, Object* object) {
    const Recent& recent = recentAt(name);
    Name* known = recent.name == name ? recent.entry : find(name);
    if (known == nullptr) return;
    Name& entry = *known;
    const Ref<Object> held(object);
    ++entry.posting;
    const std::string_view outer = std::exchange(m_oPosted, name);
    // The list only grows while a post is running, so the first ones stay where they are.
    const size_t count = entry.observers.size();
    // Observers added by a handler lie behind count and first hear the next post. A handler
    // returns false when its owner is gone, which marks the list for tidying.
    for (size_t i = 0; i < count; ++i) {
        const Observer& observer = entry.observers[i];
        if (!observer.isRemoved && !observer.handler(object)) entry.hasRemoved = true;
    }
    m_oPosted = outer;
    --entry.posting;
    if (entry.hasRemoved) const Observers over = tidy(entry);
}

bool Notifications::isObservedBy(const Object* owner, std::string_view name) const {
    const auto found = m_mapNames.find(name);
    return found != m_mapNames.end() && std::any_of(found->second.observers.begin(), found->second.observers.end(),
                                                    [=](const Observer& observer) { return observer.isFor(owner); });
}

#include "engine/core/Notifications.h"

#include <algorithm>

Notifications& notifications() {
    static auto* center = new Notifications;
    return *center;
}

void Notifications::observe(std::string_view name, Handler handler, int64_t slot) {
    const Object* owner = handler.owner();
    if (owner == nullptr) return;
    auto found = m_mapNames.find(name);
    if (found == m_mapNames.end()) found = m_mapNames.emplace(name, Name()).first;
    Name& entry = found->second;
    for (const Ref<Observer>& observer : entry.m_vecObservers) {
        if (observer->m_bRemoved || observer->m_lSlot != slot || observer->m_oHandler.owner() != owner) continue;
        observer->m_oHandler = std::move(handler);
        return;
    }
    if (entry.m_vecObservers.size() >= entry.m_iTidyAt) {
        tidy(entry);
        entry.m_iTidyAt = std::max<size_t>(16, entry.m_vecObservers.size() * 2);
    }
    auto observer = Ref<Observer>::adopt(new Observer);
    observer->m_oHandler = std::move(handler);
    observer->m_lSlot = slot;
    entry.m_vecObservers.push_back(std::move(observer));
    std::vector<Name*>& names = m_mapByOwner[owner];
    if (std::find(names.begin(), names.end(), &entry) == names.end()) names.push_back(&entry);
}

void Notifications::remove(Name& entry, Observer& observer) {
    observer.m_bRemoved = true;
    entry.m_bChanged = true;
}

void Notifications::tidy(Name& entry) {
    if (entry.m_iPosting > 0) return;
    std::erase_if(entry.m_vecObservers, [](const Ref<Observer>& observer) {
        return observer->m_bRemoved || observer->m_oHandler.owner() == nullptr;
    });
    entry.m_bChanged = false;
}

void Notifications::unobserve(const Object* owner, std::string_view name, int64_t slot) {
    const auto found = m_mapNames.find(name);
    if (found == m_mapNames.end()) return;
    for (const Ref<Observer>& observer : found->second.m_vecObservers) {
        if (observer->m_lSlot == slot && observer->m_oHandler.owner() == owner) remove(found->second, *observer);
    }
    tidy(found->second);
}

void Notifications::unobserveAll(const Object* owner) {
    const auto found = m_mapByOwner.find(owner);
    if (found == m_mapByOwner.end()) return;
    for (Name* entry : found->second) {
        for (const Ref<Observer>& observer : entry->m_vecObservers) {
            if (observer->m_oHandler.owner() == owner) remove(*entry, *observer);
        }
        tidy(*entry);
    }
    m_mapByOwner.erase(found);
}

void Notifications::removeAllObserverBM() {
    for (auto& [name, entry] : m_mapNames) {
        for (const Ref<Observer>& observer : entry.m_vecObservers) remove(entry, *observer);
        tidy(entry);
    }
    m_mapByOwner.clear();
}

void Notifications::post(std::string_view name, Object* object) {
    const auto found = m_mapNames.find(name);
    if (found == m_mapNames.end()) return;
    Name& entry = found->second;
    const Ref<Object> held(object);
    ++entry.m_iPosting;
    // The list only grows while a post is running, so the first ones stay where they are.
    const size_t count = entry.m_vecObservers.size();
    bool gone = false;
    for (size_t i = 0; i < count; ++i) {
        const Ref<Observer> observer = entry.m_vecObservers[i];
        if (!observer->m_bRemoved && !observer->m_oHandler(object)) gone = true;
    }
    --entry.m_iPosting;
    if (gone || entry.m_bChanged) tidy(entry);
}

bool Notifications::isObserved(std::string_view name) const {
    const auto found = m_mapNames.find(name);
    return found != m_mapNames.end() &&
           std::any_of(found->second.m_vecObservers.begin(), found->second.m_vecObservers.end(),
                       [](const auto& observer) { return !observer->m_bRemoved && observer->m_oHandler.owner(); });
}

bool Notifications::isObservedBy(const Object* owner, std::string_view name, int64_t slot) const {
    const auto found = m_mapNames.find(name);
    return found != m_mapNames.end() &&
           std::any_of(found->second.m_vecObservers.begin(), found->second.m_vecObservers.end(), [=](const auto& observer) {
               return !observer->m_bRemoved && observer->m_lSlot == slot && observer->m_oHandler.owner() == owner;
           });
}

/*
 * Lets code point to an object that may go before it does. The watchers of an object share one
 * Watch, which WatchHolder counts and deletes with the last of them. Weak asks it whether the
 * object is still there before it gives out its own typed pointer.
 */
#pragma once

#include "engine/core/Ref.h"

/// Counts the watchers of one object.
class WatchHolder {
public:
    WatchHolder() = default;
    explicit WatchHolder(const Object* object) : m_pWatch(object != nullptr ? object->watch() : nullptr) { take(); }
    WatchHolder(const WatchHolder& other) : m_pWatch(other.m_pWatch) { take(); }
    // The count stays as it is, because the other holder gives up its share.
    WatchHolder(WatchHolder&& other) noexcept : m_pWatch(std::exchange(other.m_pWatch, nullptr)) {}
    // The parameter is a copy already, so its destructor drops the old watch, and assigning to
    // itself does no harm.
    WatchHolder& operator=(WatchHolder other) noexcept {
        std::swap(m_pWatch, other.m_pWatch);
        return *this;
    }
    ~WatchHolder() {
        if (m_pWatch != nullptr) drop(m_pWatch);
    }

    Object* object() const { return m_pWatch != nullptr ? m_pWatch->object : nullptr; }

    static void drop(Watch* watch) {
        if (--watch->watchers == 0) delete watch;
    }

private:
    void take() const {
        if (m_pWatch != nullptr) ++m_pWatch->watchers;
    }

    Watch* m_pWatch = nullptr;
};

/// Watches an object without holding it: null as soon as the object starts to go.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : m_oWatch(object), m_pObject(object) {}
    template <std::derived_from<T> U>
    Weak(const Ref<U>& ref) : Weak(ref.get()) {}

    // m_pObject keeps its old address after the object has gone, so it must be read through here.
    T* get() const { return m_oWatch.object() != nullptr ? m_pObject : nullptr; }
    Ref<T> lock() const { return Ref<T>(get()); }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }
    friend bool operator==(const Weak& left, const T* right) { return left.get() == right; }

private:
    WatchHolder m_oWatch;
    T* m_pObject = nullptr;
};

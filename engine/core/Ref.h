/*
 * A counting pointer for Object and what derives from it: each Ref that isn't null accounts for
 * one reference and gives it back when it goes. Copies add a reference, moves pass it on. New
 * objects start with a reference of their own, so they come in through adopt() or make().
 */
#pragma once

#include <concepts>
#include <cstddef>
#include <functional>
#include <utility>

#include "engine/core/Object.h"

/// Holds an object. The only way to own one.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    // Adds a reference. A fresh object put in here instead of into adopt() would count 2 and never
    // be deleted.
    Ref(T* object) : m_pObject(object) {
        if (m_pObject != nullptr) m_pObject->retain();
    }
    Ref(const Ref& other) : Ref(other.m_pObject) {}
    Ref(Ref&& other) noexcept : m_pObject(std::exchange(other.m_pObject, nullptr)) {}
    template <std::derived_from<T> U>
    Ref(const Ref<U>& other) : Ref(other.get()) {}
    template <std::derived_from<T> U>
    Ref(Ref<U>&& other) noexcept : m_pObject(other.detach()) {}
    ~Ref() {
        if (m_pObject != nullptr) m_pObject->release();
    }
    // Taking the argument by value serves copies and moves alike. The former object is released
    // with the parameter, when this Ref already holds the new one, so assigning a Ref to itself is
    // harmless.
    Ref& operator=(Ref other) noexcept {
        std::swap(m_pObject, other.m_pObject);
        return *this;
    }

    /// Takes over the reference that the caller has.
    static Ref adopt(T* object) {
        Ref ref;
        ref.m_pObject = object;
        return ref;
    }
    /// Gives the reference to the caller.
    T* detach() { return std::exchange(m_pObject, nullptr); }

    T* get() const { return m_pObject; }
    T* operator->() const { return m_pObject; }
    T& operator*() const { return *m_pObject; }
    explicit operator bool() const { return m_pObject != nullptr; }
    operator T*() const& { return m_pObject; }

    friend bool operator==(const Ref& left, const Ref& right) { return left.m_pObject == right.m_pObject; }
    friend bool operator==(const Ref& left, std::nullptr_t) { return left.m_pObject == nullptr; }
    template <std::convertible_to<const T*> U>
    friend bool operator==(const Ref& left, U right) {
        return left.m_pObject == right;
    }

private:
    T* m_pObject = nullptr;
};

/// Makes an object and initialises it with the arguments; null when init() refuses.
template <class T, class... Arguments>
Ref<T> make(Arguments&&... arguments) {
    auto object = Ref<T>::adopt(new T);
    // On refusal the local Ref drops the only reference, which deletes the half-made object unless
    // init() has shared it.
    if (!object->init(std::forward<Arguments>(arguments)...)) return nullptr;
    return object;
}

template <class T>
struct std::hash<Ref<T>> {
    // Goes by the address, as the comparison does.
    size_t operator()(const Ref<T>& ref) const { return std::hash<T*>()(ref.get()); }
};

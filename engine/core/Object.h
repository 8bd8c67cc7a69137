#pragma once

#include <cstdint>

class Object;

/// What a Weak sees of an object: cleared when the object goes.
struct Watch {
    Object* object = nullptr;
    int watchers = 0;
};

/// The base of everything that the engine counts. Objects live on the main thread.
///
/// An object starts with one reference, which make() hands to the first Ref. Objects on the stack or inside others
/// keep that reference for ever: they can own callbacks and be watched, but are never deleted by a Ref.
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    void retain() const { ++m_iReferences; }
    void release() const {
        if (--m_iReferences == 0) destroy();
    }
    /// Whether nobody holds the object but the one who asks.
    bool isHeldOnce() const { return m_iReferences == 1; }
    /// Whether it is being destroyed: a reference taken now holds it no longer.
    bool isGoing() const { return m_bDying; }

    /// The shared watch of this object; one that is already dead while the object is being destroyed.
    Watch* watch() const;

private:
    void destroy() const;
    void stopBeingWatched() const;

    mutable int32_t m_iReferences = 1;
    mutable bool m_bDying = false;
    mutable Watch* m_pWatch = nullptr;
};

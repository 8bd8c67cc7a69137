#include "engine/core/Object.h"

#include "engine/core/Weak.h"

namespace {

// Destructors may hand out references to the object they destroy; none of them may delete it again.
constexpr int32_t kReferencesOfTheDying = 1 << 30;

Watch* watchOfTheDead() {
    static Watch watch{nullptr, 1};
    return &watch;
}

}  // namespace

Object::~Object() {
    stopBeingWatched();
}

void Object::destroy() const {
    m_iReferences = kReferencesOfTheDying;
    stopBeingWatched();
    delete this;
}

Watch* Object::watch() const {
    if (m_bDying) return watchOfTheDead();
    if (m_pWatch == nullptr) m_pWatch = new Watch{const_cast<Object*>(this), 1};
    return m_pWatch;
}

void Object::stopBeingWatched() const {
    m_bDying = true;
    if (m_pWatch == nullptr) return;
    m_pWatch->object = nullptr;
    WatchHolder::drop(m_pWatch);
    m_pWatch = nullptr;
}

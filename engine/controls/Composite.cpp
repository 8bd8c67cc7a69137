#include "engine/controls/Composite.h"

#include "engine/core/FramePool.h"
#include "engine/core/Log.h"

Composite::~Composite() {
    for (const Ref<Node>& part : m_vecParts) part->m_pParent = nullptr;
}

bool Composite::exchangePart(Node* old, Node* part) {
    if (part != nullptr && part->m_pParent != nullptr) {
        engineWarning("A node with a parent can't be part of a control (tag {})", part->getTag());
        return false;
    }
    if (old != nullptr) {
        const Ref<Node> held(old);
        keep(held);
        if (old->isRunning()) old->onExit();
        old->m_pParent = nullptr;
        std::erase(m_vecParts, held);
    }
    if (part != nullptr) {
        part->m_pParent = this;
        m_vecParts.emplace_back(part);
        if (isRunning()) part->onEnter();
    }
    return true;
}

void Composite::centerPart(Node* part) const {
    if (part == nullptr) return;
    const Rect box = part->getBoundingBox();
    const Point middle{box.x + box.width / 2, box.y + box.height / 2};
    part->setPosition(part->getPosition() + Point{getWidth() / 2, getHeight() / 2} - middle);
}

void Composite::onEnter() {
    Node::onEnter();
    for (const Ref<Node>& part : std::vector(m_vecParts)) {
        if (!part->isRunning()) part->onEnter();
    }
}

void Composite::onExit() {
    for (const Ref<Node>& part : std::vector(m_vecParts)) {
        if (part->isRunning()) part->onExit();
    }
    Node::onExit();
}

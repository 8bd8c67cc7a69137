/*
 * Keeps parts that have this node as parent without being its children, and passes entering,
 * leaving and the end of calls on to them.
 */
#include "engine/controls/Composite.h"

#include "engine/core/Log.h"

Composite::~Composite() {
    // Others may still hold a part, which must not point to a parent that is gone.
    for (const Ref<Node>& part : m_vecParts) part->m_pParent = nullptr;
}

bool Composite::exchangePart(Node* old, Node* part) {
    // Checked before the old part goes, so a refusal changes nothing.
    if (part != nullptr && part->m_pParent != nullptr) {
        engineWarning("A node with a parent can't be part of a control (tag {})", part->getTag());
        return false;
    }
    if (old != nullptr) {
        old->depart();
        std::erase(m_vecParts, old);
    }
    if (part != nullptr) {
        part->m_pParent = this;
        m_vecParts.emplace_back(part);
        if (isStaying()) part->enter();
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
    // Entering may exchange parts, hence the copy, or take this node off stage, hence the check
    // for each part.
    for (const Ref<Node>& part : std::vector(m_vecParts)) {
        if (isStaying()) part->enter();
    }
}

void Composite::onExit() {
    for (const Ref<Node>& part : std::vector(m_vecParts)) part->leave();
    Node::onExit();
}

void Composite::endAllCalls() {
    Node::endAllCalls();
    for (const Ref<Node>& part : std::vector(m_vecParts)) part->endAllCalls();
}

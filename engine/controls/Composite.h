#pragma once

#include <type_traits>

#include "engine/scene/Node.h"

/// A node with parts of its own that are not its children: a button's pictures, a slider's thumb. They come on stage
/// with it and are drawn by it.
class Composite : public Node {
public:
    ~Composite() override;

    const std::vector<Ref<Node>>& getParts() const { return m_vecParts; }
    void onEnter() override;
    void onExit() override;

protected:
    /// Puts a part in the place of another; either may be null. A node that has a parent is refused with a log line.
    /// The old part lives at least until the frame ends.
    template <class T>
    void setPart(T*& place, const std::type_identity_t<Ref<T>>& part) {
        if (exchangePart(place, part)) place = part.get();
    }
    /// Puts the middle of a part into the middle of this node.
    void centerPart(Node* part) const;
    void endAllCalls() override;

private:
    bool exchangePart(Node* old, Node* part);

    std::vector<Ref<Node>> m_vecParts;
};

#pragma once

#include <string>

#include "engine/render/SpriteFrame.h"
#include "engine/scene/Node.h"

/// What a part of a control looks like: a picture by name, a frame, or any node, such as a label or a sprite with
/// something on it.
class Look {
public:
    Look() = default;
    Look(const char* picture) : m_oStrPicture(picture != nullptr ? picture : "") {}
    Look(std::string_view picture) : m_oStrPicture(picture) {}
    Look(std::string picture) : m_oStrPicture(std::move(picture)) {}
    Look(const Ref<SpriteFrame>& frame) : m_pFrame(frame) {}
    template <std::derived_from<Node> T>
    Look(const Ref<T>& node) : m_pNode(node) {}

    /// The node to show, a picture as a sprite; null when there is nothing to see.
    Ref<Node> asSprite() const;
    /// The node to show, a picture so that it can grow to any size.
    Ref<Node> asNineSlice() const;

private:
    std::string m_oStrPicture;
    Ref<SpriteFrame> m_pFrame;
    Ref<Node> m_pNode;
};

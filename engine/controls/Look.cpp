/*
 * Turns a look into a node from the first source that is set: the node itself, then the frame,
 * then the picture's name; without any, null.
 */
#include "engine/controls/Look.h"

#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"

Ref<Node> Look::asSprite() const {
    if (m_pNode != nullptr) return m_pNode;
    if (m_pFrame != nullptr) return Sprite::create(m_pFrame);
    return m_oStrPicture.empty() ? nullptr : Ref<Node>(Sprite::create(m_oStrPicture));
}

Ref<Node> Look::asNineSlice() const {
    if (m_pNode != nullptr) return m_pNode;
    if (m_pFrame != nullptr) return NineSlice::create(m_pFrame);
    return m_oStrPicture.empty() ? nullptr : Ref<Node>(NineSlice::create(m_oStrPicture));
}

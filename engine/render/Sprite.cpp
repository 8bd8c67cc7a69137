/*
 * Shows a frame, or a part of it, as textured rectangles. What changes the frame, the part or the
 * flips ends in layOut, which fills m_vecPieces anew through addPiece; draw goes through these
 * pieces and works out no places itself. Places in the picture count from its upper left corner,
 * those in the sprite from its lower left one, and addPiece turns the one into the other.
 */
#include "engine/render/Sprite.h"

#include <cmath>
#include <utility>

#include "engine/render/Pictures.h"
#include "engine/render/Renderer.h"
#include "engine/render/Stirring.h"
#include "engine/scene/Mirror.h"

Ref<Sprite> Sprite::create(std::string_view picture) {
    return create(pictures().find(picture));
}
Ref<Sprite> Sprite::create(const Ref<SpriteFrame>& frame) {
    return make<Sprite>(frame);
}
Ref<Sprite> Sprite::create(const Ref<Texture>& texture) {
    return make<Sprite>(SpriteFrame::create(texture));
}
Ref<Sprite> Sprite::create() {
    return make<Sprite>();
}

bool Sprite::init() {
    setAnchor({0.5f, 0.5f});
    return Node::init();
}

bool Sprite::init(const Ref<SpriteFrame>& frame) {
    if (frame == nullptr || !init()) return false;
    setFrame(frame);
    return true;
}

bool Sprite::setPicture(std::string_view name) {
    const Ref<SpriteFrame> frame = pictures().find(name);
    if (frame != nullptr) setFrame(frame);
    return frame != nullptr;
}

void Sprite::setTexture(const Ref<Texture>& texture) {
    setFrame(SpriteFrame::create(texture));
}

void Sprite::setFrame(const Ref<SpriteFrame>& frame) {
    if (frame == nullptr) return;
    m_pFrame = frame;
    // It is made anew for the frame that is set, so the stirring begins afresh and isn't shared
    // with other sprites.
    m_pStirring = Stirring::of(*frame->getTexture());
    const Size size = frame->getSize();
    setTextureRect({0, 0, size.width, size.height});
}

void Sprite::setTextureRect(const Rect& part) {
    m_oPart = part;
    setContentSize(part.size());
    layOut();
}

void Sprite::setFlipX(bool flip) {
    m_bFlipX = flip;
    layOut();
}

void Sprite::setFlipY(bool flip) {
    m_bFlipY = flip;
    layOut();
}

void Sprite::layOut() {
    m_vecPieces.clear();
    if (m_pFrame == nullptr) return;
    const Size tile = m_pFrame->getSize();
    const bool repeats = m_pFrame->getTexture()->isRepeating() && tile.width > 0 && tile.height > 0;
    if (!repeats) return addPiece(m_oPart, {0, 0});
    // It rounds down, also left of zero: with tiles 100 wide, a part from -30 to 120 takes the
    // columns -1, 0 and 1, and the first of them shows its tile from 70 on.
    const auto tileAt = [](float place, float length) { return static_cast<int>(std::floor(place / length)); };
    for (int row = tileAt(m_oPart.y, tile.height); row <= tileAt(m_oPart.top(), tile.height); ++row) {
        for (int column = tileAt(m_oPart.x, tile.width); column <= tileAt(m_oPart.right(), tile.width); ++column) {
            const Point corner{static_cast<float>(column) * tile.width, static_cast<float>(row) * tile.height};
            const Rect shown = Rect{corner.x, corner.y, tile.width, tile.height}.intersection(m_oPart);
            addPiece({shown.x - corner.x, shown.y - corner.y, shown.width, shown.height},
                     shown.origin() - m_oPart.origin());
        }
    }
}

/// Shows a part of the picture at a place in the sprite; both count from the upper left corner.
void Sprite::addPiece(const Rect& part, Point at) {
    const Rect trimmed = m_pFrame->getTrimmedRect();
    // The trimmed rectangle counts from below: 60 high and 10 above the bottom of a picture of
    // 100, it begins 100 - 70 = 30 from above.
    const Rect there{trimmed.x, m_pFrame->getSize().height - trimmed.top(), trimmed.width, trimmed.height};
    const Rect shown = part.intersection(there);
    // Nothing is left of a trimmed margin, or of a tile that merely touches the part's edge.
    if (shown.width <= 0 || shown.height <= 0) return;

    const Rect& packed = m_pFrame->getTexels();
    const auto texel = [&](float x, float y) {
        const Point share{(x - there.x) / there.width, (y - there.y) / there.height};
        // The picture's upper left corner, 0 and 0, lies at the upper right of its turned place, 1
        // and 0.
        const Point turned = m_pFrame->isRotated() ? Point{1 - share.y, share.x} : share;
        return Point{packed.x + turned.x * packed.width, packed.y + turned.y * packed.height};
    };
    // Lower left, lower right, upper right, upper left: the swaps below rely on this order.
    Texels texels{texel(shown.x, shown.top()), texel(shown.right(), shown.top()), texel(shown.right(), shown.y),
                  texel(shown.x, shown.y)};
    at += shown.origin() - part.origin();
    Rect target{at.x, m_oPart.height - at.y - shown.height, shown.width, shown.height};
    // A flip mirrors the place within the whole part as well as the texels, so that tiles and
    // trimmed margins change sides too.
    if (m_bFlipX) {
        target.x = m_oPart.width - target.right();
        std::swap(texels[0], texels[1]);
        std::swap(texels[2], texels[3]);
    }
    if (m_bFlipY) {
        target.y = m_oPart.height - target.top();
        std::swap(texels[0], texels[3]);
        std::swap(texels[1], texels[2]);
    }
    m_vecPieces.push_back({texels, target});
}

void Sprite::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    if (m_vecPieces.empty() || opacity <= 0) return;
    const ColorAlpha tint = faded(getColor(), opacity);
    const Affine place = m_pFrame->hasSides() ? turnSides(*this, toWorld) : toWorld;
    Texture& texture = *m_pFrame->getTexture();
    Texture& shown = m_bGrey ? texture.getGrey() : texture;
    for (const Piece& piece : m_vecPieces) {
        const auto& [texels, target] = piece;
        const bool stirs = m_pStirring != nullptr && !m_bGrey;
        // It declines while out of sight or not yet stirring; then the plain quad follows.
        if (stirs && m_pStirring->draw(renderer, texture, {texels, target, place, tint, getBlend()})) continue;
        renderer.turnedQuad(shown, texels, target, place, tint, getBlend());
    }
}

Ref<Node> Sprite::copyAlone() const {
    auto copy = create();
    copy->setFrame(m_pFrame);
    // Comes after setFrame, which would set the part back to the whole picture.
    copy->setTextureRect(m_oPart);
    copy->setFlipX(m_bFlipX);
    copy->setFlipY(m_bFlipY);
    copy->m_bGrey = m_bGrey;
    copy->m_lMillisProtectEnd = m_lMillisProtectEnd;
    return copy;
}

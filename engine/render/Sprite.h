#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/render/SpriteFrame.h"
#include "engine/scene/Node.h"

class Stirring;

/// A picture in the scene. It sits by its centre. What stirs in it moves a little, as flags and flames do.
class Sprite : public Node {
public:
    /// The picture of this name: a frame of a sheet or a file. Null when there is none.
    static Ref<Sprite> create(std::string_view picture);
    static Ref<Sprite> create(const Ref<SpriteFrame>& frame);
    static Ref<Sprite> create(const Ref<Texture>& texture);
    /// A sprite without a picture yet.
    static Ref<Sprite> create();
    bool init() override;
    bool init(const Ref<SpriteFrame>& frame);

    /// Changes the picture; the size follows it. False, and the old picture stays, when there is none of this name.
    bool setPicture(std::string_view name);
    void setFrame(const Ref<SpriteFrame>& frame);
    void setTexture(const Ref<Texture>& texture);
    const Ref<SpriteFrame>& getFrame() const { return m_pFrame; }
    /// Shows only this part (units from the upper left corner of the picture) and takes its size. A part larger than a
    /// repeating texture tiles it.
    void setTextureRect(const Rect& part);

    void setFlipX(bool flip);
    void setFlipY(bool flip);
    bool isFlipX() const { return m_bFlipX; }
    void setGrey(bool grey) { m_bGrey = grey; }
    bool isGrey() const { return m_bGrey; }

    /// A time of the game that a sprite carries: until when the place it shows is protected.
    int64_t getMillisProtectEnd() const { return m_lMillisProtectEnd; }
    void setMillisProtectEnd(int64_t millis) { m_lMillisProtectEnd = millis; }

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
    Ref<Node> copyAlone() const override;

private:
    /// A rectangle of the sprite and what it shows.
    struct Piece {
        Texels texels;
        Rect target;
    };

    void layOut();
    void addPiece(const Rect& part, Point at);

    Ref<SpriteFrame> m_pFrame;
    /// The part that is shown, in units from the upper left corner of the picture.
    Rect m_oPart;
    std::vector<Piece> m_vecPieces;
    /// Null where nothing stirs.
    std::shared_ptr<Stirring> m_pStirring;
    int64_t m_lMillisProtectEnd = 0;
    bool m_bFlipX = false;
    bool m_bFlipY = false;
    bool m_bGrey = false;
};
